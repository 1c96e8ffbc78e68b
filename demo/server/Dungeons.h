#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "client/protocol/Dungeon.h"
#include "demo/server/Player.h"

namespace vanta::demo {

struct Actor;

// What a character may do in dungeons, and what it does there: the only code that changes its DungeonRecord. Special
// dungeons have a time for each group, which passes only inside. Daily ones have a mission, and entries for each day.
// What players ask for throws a Refusal, as always, and leads into the dungeon if it is an entry.
class Dungeons {
public:
    explicit Dungeons(Player& player) : _player(player) {}

    std::vector<DungeonTimeLimitPacket> Times() const;
    // By a row of DungeonData.
    void EnterSpecial(int32_t dungeonId);
    // Adds what an item with that row of DungeonStayTimeCharging gives.
    void Charge(int32_t chargeId);

    std::vector<DailyDungeonPacket> Entries() const;
    // Also after each change: the client counts none by itself.
    void TellEntries();
    void EnterDaily(int32_t dungeonId);
    void BuyEntry(int32_t dungeonId);

    // It may count for the mission.
    void CountKill(const Actor& victim);
    // While it is connected. Whose time there is over is sent out.
    void Step();
    // After a lost connection. No time has passed, and its client knows nothing any more.
    void Resume();

private:
    // As they are now.
    DungeonTimeLimitPacket TimeOf(int32_t group) const;
    DailyDungeonPacket EntryOf(const DailyDungeon& dungeon) const;

    // Throws a Refusal if the character cannot go there now, whatever it costs.
    void CheckWay(int32_t zoneId) const;
    // The instance of a special dungeon, which a party shares.
    int64_t ChooseVisit(int32_t zoneId) const;

    void EndMissionsElsewhere(Row<DailyDungeon> here);
    void SpendTime(int32_t group);
    void FollowMission(const DailyDungeon& dungeon);
    void Count(const DailyDungeon& dungeon, MissionRecord& mission);
    void Finish(const DailyDungeon& dungeon, bool isSuccess);
    void RunTrial(const DungeonData& dungeon);
    void SendOut();

    Player& _player;
};

}
