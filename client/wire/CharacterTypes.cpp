/*
 * Gives the messages about characters, cheats, quick slots, skills, buffs and stat bonuses the
 * numeric keys under which DataProtoModel finds them. Each entry pairs a key with functions that
 * write, read and create its type, and the WireTypes constructor enters them in the shared tables.
 */
#include "client/protocol/Actor.h"
#include "client/protocol/Buff.h"
#include "client/protocol/Character.h"
#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Cheat.h"
#include "client/protocol/MyActor.h"
#include "client/protocol/Position.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Skill.h"
#include "client/protocol/StatBonus.h"
#include "client/wire/Codec.h"

namespace vanta {

// A key must differ from those in the other lists too: the constructor throws std::logic_error on
// a repeated one, which ends the program before it reaches main. A type that no list names cannot
// be looked up, and FindType throws for it.
static const WireTypes CharacterTypes = {
    KeyedType<CS_SearchCharacterName>(45),
    KeyedType<SC_SearchCharacterName>(46),
    KeyedType<CS_SearchOfflineCharacterName>(47),
    KeyedType<SC_SearchOfflineCharacterName>(48),
    KeyedType<CS_Cheat>(65),
    KeyedType<SC_Cheat>(66),
    KeyedType<SC_Cheat_Data>(67),
    KeyedType<ZelkPositionPacket>(68),
    KeyedType<SC_Cheat_SyncTest>(69),
    KeyedType<SC_Cheat_StatValuePer>(70),
    KeyedType<SC_Cheat_DropLimit>(71),
    KeyedType<SC_Cheat_CraftLimit>(72),
    KeyedType<CS_QuickSlotInfo>(260),
    KeyedType<SC_QuickSlotInfo>(261),
    KeyedType<CS_QuickSlotAction>(262),
    KeyedType<SC_QuickSlotAction>(263),
    KeyedType<CS_SkillLevelUp>(281),
    KeyedType<SC_SkillLevelUp>(282),
    KeyedType<UserActorPacket>(364),
    KeyedType<CS_StatBonus>(385),
    KeyedType<SC_StatBonus>(386),
    KeyedType<BuffPacket>(425),
    KeyedType<ActorSyncPacket>(429),
    KeyedType<ProfilePacket>(430),
    KeyedType<CharacterPacket>(431),
    KeyedType<OtherCharacterPacket>(432),
    KeyedType<SearchCharacterProfilePacket>(433),
    KeyedType<CheatBattleInfoPacketData>(437),
    KeyedType<aggroMeterInfo>(438),
    KeyedType<CheatPacketData>(439),
    KeyedType<CustomPacket>(445),
    KeyedType<QuickSlotPacket>(486),
    KeyedType<SkillPacket>(490),
    KeyedType<MyActorDetailInfoPacket>(499),
};

}
