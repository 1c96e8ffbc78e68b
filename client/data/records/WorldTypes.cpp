/*
 * Builds the list that pairs the record types of arenas, dungeons, guilds, spawns, zones and the
 * like with their numbers. The headers are included because TableRecord is instantiated with each
 * struct here.
 */
#include "client/data/TableRecord.h"
#include "client/data/records/Arena.h"
#include "client/data/records/Dungeon.h"
#include "client/data/records/Guild.h"
#include "client/data/records/Npc.h"
#include "client/data/records/Schedule.h"
#include "client/data/records/Social.h"
#include "client/data/records/Spawn.h"
#include "client/data/records/Zone.h"

namespace vanta {

// The list has internal linkage, so no other source file can name it; what it does for the program
// starts with its construction. Numbers rise with gaps and none occurs twice, which makes a clash
// easy to spot. They do not follow the headers: InvasionEventData has 570, while its neighbours in
// Zone.h have 669 to 672.
static const RecordTypes WorldRecords = {
    TableRecord<ArenaRoundRule>(508),
    TableRecord<ArenaWaitRoom>(509),
    TableRecord<DungeonData>(544),
    TableRecord<DungeonStayTimeCharging>(545),
    TableRecord<DailyDungeon>(546),
    TableRecord<GuildBenefit>(557),
    TableRecord<GuildCrest>(558),
    TableRecord<GuildGive>(559),
    TableRecord<GuildLevel>(560),
    TableRecord<GuildOption>(561),
    TableRecord<GuildPlace>(562),
    TableRecord<GuildSkill>(563),
    TableRecord<GuildSkillEnchant>(564),
    TableRecord<HiddenBossData>(567),
    TableRecord<InvasionEventData>(570),
    TableRecord<MailData>(597),
    TableRecord<MonsterSpawnData>(599),
    TableRecord<NpcData>(602),
    TableRecord<TeleportLinkGroupData>(603),
    TableRecord<NpcNaviData>(604),
    TableRecord<Picking>(616),
    TableRecord<PropensityData>(617),
    TableRecord<PropensityGradeData>(618),
    TableRecord<PunitiveData>(619),
    TableRecord<RankingData>(625),
    TableRecord<ServerEventTask>(632),
    TableRecord<ServerScheduleData>(633),
    TableRecord<SpawnerGroupData>(646),
    TableRecord<SummonData>(650),
    TableRecord<TeleportLinkData>(652),
    TableRecord<WaveMonster>(668),
    TableRecord<ZoneDropEvent>(669),
    TableRecord<ZoneSettingData>(670),
    TableRecord<AreaSettingData>(671),
    TableRecord<AreaEvent>(672),
};

}
