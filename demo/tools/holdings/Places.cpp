#include "client/features/bosses/HiddenBossContents.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/protocol/HiddenBoss.h"
#include "demo/server/Dungeons.h"
#include "demo/server/World.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding wayPoints("saved places", [](demo::Player& player, Lines& client, Lines& server) {
    client.AddEach("place", WorldMapContents::Instance().LstWayPoints());
    server.AddEach("place", player.Hero().wayPoints);
});

// The client asks for them when their window opens, and is told of the one in which the character is.
const Holding dungeons("dungeons", [](demo::Player& player, Lines& client, Lines& server) {
    constexpr int32_t MostUntoldSeconds = 60;
    const DungeonContents& known = DungeonContents::Instance();
    for (const DungeonTimeLimitPacket& time : demo::Dungeons(player).Times()) {
        const SpecialDungeonGroupInfo* group = known.SpecialDungeonGroupInfos().Find(time.dungeonGroup);
        if (!group || group->limitTime == 0) continue;
        // While time passes there, the client is told of it once a minute.
        int32_t untold = time.processTime - group->processTime;
        DungeonTimeLimitPacket told = time;
        if (untold >= 0 && untold <= MostUntoldSeconds) told.processTime = group->processTime;
        client.Add("time", *group, {"lastRefreshDate"});
        server.Add("time", told, {"lastRefreshDate"});
    }
    for (const DailyDungeonPacket& entry : demo::Dungeons(player).Entries()) {
        const DailyDungeonInfo* dungeon = known.DailyDungeonInfos().Find(entry.id);
        if (!dungeon || !dungeon->IsValidData()) continue;
        client.Add("entries", *dungeon, {"lastUpdateTime"});
        server.Add("entries", entry, {"lastUpdateTime"});
    }
});

const Holding hiddenBoss("hidden boss", [](demo::Player& player, Lines& client, Lines& server) {
    const HiddenBossContents& known = HiddenBossContents::Instance();
    SC_HiddenBossInfo boss = player.world.hiddenBoss.Describe(player);
    client.Add("boss", known.RemainBossExpireTimeSec() > 0 ? known.HiddenBossId() : 0);
    server.Add("boss", boss.remainExpireTime > 0 ? boss.hiddenBossId : 0);
    // Nobody is told who becomes able to go there while it is there.
    client.Add("offered", known.IsOffered());
    server.Add("offered", boss.enterable && known.IsOffered());
});

}
}
