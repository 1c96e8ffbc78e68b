/*
 * Lists the message types used in a zone together with the number that stands for each on the
 * wire. It covers teleports, entering and leaving, movement, battle, notices and the world map.
 * Besides whole messages it holds types that travel inside others, such as
 * BattleActionResultPacket, which fills the action list of SC_BattleEvent.
 */
#include "client/protocol/Battle.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Sync.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/WorldMap.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/ZoneNotice.h"
#include "client/wire/Codec.h"

namespace vanta {

// The numbers rise but have gaps: 363 is followed by 365, and 294 by 348. A number therefore can't
// be worked out from an entry's place in the list, and adding or removing an entry must leave the
// others' numbers alone. Where a CS_ type has an SC_ type of the same name, that one has the next
// number, as with CS_Teleport at 291 and SC_Teleport at 292.
static const WireTypes ZoneTypes = {
    KeyedType<CS_TeleportList>(283),
    KeyedType<SC_TeleportList>(284),
    KeyedType<CS_AddTeleportPos>(285),
    KeyedType<SC_AddTeleportPos>(286),
    KeyedType<CS_UpdateTeleportPos>(287),
    KeyedType<SC_UpdateTeleportPos>(288),
    KeyedType<CS_RemoveTeleportPos>(289),
    KeyedType<SC_RemoveTeleportPos>(290),
    KeyedType<CS_Teleport>(291),
    KeyedType<SC_Teleport>(292),
    KeyedType<CS_TeleportFollow>(293),
    KeyedType<SC_TeleportFollow>(294),
    KeyedType<SC_AreaWeatherNotify>(348),
    KeyedType<CS_ZoneEnter>(349),
    KeyedType<SC_ZoneEnter>(350),
    KeyedType<SC_ZoneEnterSub>(351),
    KeyedType<CS_ZoneMySpawn>(352),
    KeyedType<SC_ZoneMySpawn>(353),
    KeyedType<CS_ZoneLeave>(354),
    KeyedType<SC_ZoneLeave>(355),
    KeyedType<SC_ZoneForceChange>(356),
    KeyedType<CS_ZonePlayReady>(357),
    KeyedType<SC_ZonePlayReady>(358),
    KeyedType<SC_ZonePlayReadyForFastLogin>(359),
    KeyedType<UserMoveInfo>(360),
    KeyedType<CS_UserMove>(361),
    KeyedType<SC_UserMove>(362),
    KeyedType<SC_SyncEvent>(363),
    KeyedType<SC_SyncFieldObject>(365),
    KeyedType<CS_BattleEvent>(366),
    KeyedType<SC_BattleEvent>(367),
    KeyedType<CS_BattleCancel>(368),
    KeyedType<SC_BattleCancel>(369),
    KeyedType<CS_Resurrection>(370),
    KeyedType<SC_Resurrection>(371),
    KeyedType<SC_DeadInfo>(372),
    KeyedType<CS_GetDropItem>(373),
    KeyedType<SC_GetDropItem>(374),
    KeyedType<CS_PickupItem>(375),
    KeyedType<SC_PickupItem>(376),
    KeyedType<CS_EventAction>(377),
    KeyedType<SC_EventAction>(378),
    KeyedType<SC_SystemMessage>(379),
    KeyedType<SC_NotifyMessage>(380),
    KeyedType<NotifyMessageInfo>(381),
    KeyedType<CS_CinemaEnd>(382),
    KeyedType<SC_CinemaStart>(383),
    KeyedType<SC_ZoneTimeAttackStart>(384),
    KeyedType<CS_WorldMapSync>(387),
    KeyedType<SC_WorldMapSync>(388),
    KeyedType<SC_ZoneDropEventNotify>(412),
    KeyedType<BattleActionResultPacket>(426),
    KeyedType<QuestActionPacket>(428),
    KeyedType<ActorPosPacket>(434),
    KeyedType<FieldObjectPacket>(448),
    KeyedType<MovePath>(472),
    KeyedType<MoveSyncPacket>(473),
    KeyedType<TeleportPacket>(491),
};

}
