#include "client/protocol/Guild.h"
#include "client/protocol/GuildPlace.h"
#include "client/protocol/GuildRelation.h"
#include "client/protocol/GuildSkill.h"
#include "client/protocol/GuildSummary.h"
#include "client/wire/Codec.h"

namespace vanta {

static const WireTypes GuildTypes = {
    KeyedType<CS_GuildCreate>(84),
    KeyedType<SC_GuildCreate>(85),
    KeyedType<CS_GuildJoin>(86),
    KeyedType<SC_GuildJoin>(87),
    KeyedType<CS_GuildInvite>(88),
    KeyedType<SC_GuildInvite>(89),
    KeyedType<SC_GuildInviteNotify>(90),
    KeyedType<CS_GuildRejoinCoolTimeAction>(91),
    KeyedType<SC_GuildRejoinCoolTimeAction>(92),
    KeyedType<CS_GuildAction>(93),
    KeyedType<SC_GuildAction>(94),
    KeyedType<CS_GuildSearch>(95),
    KeyedType<SC_GuildSearch>(96),
    KeyedType<CS_SearchGuildName>(97),
    KeyedType<SC_SearchGuildName>(98),
    KeyedType<CS_GuildInfo>(99),
    KeyedType<SC_GuildInfo>(100),
    KeyedType<CS_GuildMemberInfo>(101),
    KeyedType<SC_GuildMemberInfo>(102),
    KeyedType<CS_GuildRecruitInfo>(103),
    KeyedType<SC_GuildRecruitInfo>(104),
    KeyedType<CS_GuildRelationInfo>(105),
    KeyedType<SC_GuildRelationInfo>(106),
    KeyedType<SC_GuildRelationSyncNotify>(107),
    KeyedType<CS_GuildCrestInfo>(108),
    KeyedType<SC_GuildCrestInfo>(109),
    KeyedType<CS_GuildSkillInfo>(110),
    KeyedType<SC_GuildSkillInfo>(111),
    KeyedType<CS_SaveGuildSkillSlot>(112),
    KeyedType<CS_GuildSkillSlotInfo>(113),
    KeyedType<SC_GuildSkillSlotInfo>(114),
    KeyedType<SC_GuildNotify>(115),
    KeyedType<SC_AddGuildSkill>(116),
    KeyedType<SC_EnchantGuildSkill>(117),
    KeyedType<CS_GuildPlaceRent>(118),
    KeyedType<SC_GuildPlaceRent>(119),
    KeyedType<CS_GuildPlaceEnterZone>(120),
    KeyedType<SC_GuildPlaceEnterZone>(121),
    KeyedType<CS_GuildPlaceTeleportInfo>(122),
    KeyedType<SC_GuildPlaceTeleportInfo>(123),
    KeyedType<GuildEnermyInfoPacket>(449),
    KeyedType<GuildPacket>(450),
    KeyedType<GuildSummaryInfoPacket>(451),
    KeyedType<GuildSearchInfoPacket>(452),
    KeyedType<GuildMemberPacket>(453),
    KeyedType<GuildRecruitPacket>(454),
    KeyedType<GuildRelationPacket>(455),
    KeyedType<GuildCrestPacket>(456),
    KeyedType<GuildParam>(457),
    KeyedType<GuildSkillPacket>(458),
    KeyedType<GuildSkillSlotPacket>(459),
    KeyedType<GuildPlacePacket>(460),
};

}
