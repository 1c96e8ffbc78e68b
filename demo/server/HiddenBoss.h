#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "client/protocol/HiddenBoss.h"
#include "demo/server/BossZone.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// A boss of the table HiddenBossData, which appears now and then in a zone of its own and is gone some time later. It
// comes by itself, or for the kills in its target zone. Players go there from a town.
class HiddenBoss {
public:
    explicit HiddenBoss(World& world) : _world(world), _zone(world) {}

    // At once, whatever the conditions are, for so many seconds or as long as the table says. Without effect while
    // there is one.
    void Summon(std::optional<double> seconds = {});
    // What the player is told of it. Whoever cannot go there yet is told anew once that changes.
    SC_HiddenBossInfo Describe(const Player& player);
    // Throws a Refusal if the player cannot go there now.
    void Admit(Player& player) const;
    void CountKill(const Zone& zone, const Actor& victim);
    void Step();

private:
    // What players have done for one of them.
    struct HuntingDay {
        DateTime begin;
        int32_t kills = 0;
        int32_t visits = 0;
    };

    void Appear(const HiddenBossData& boss, double seconds);
    void Leave(eHiddenBossStatusType how);
    void TellAll();
    void InviteTheReady();
    bool IsReady(const Player& player) const;

    World& _world;
    BossZone _zone;
    Row<HiddenBossData> _boss;
    eHiddenBossStatusType _status{};
    // When it leaves, and once that is decided, when the players are sent back.
    DateTime _end;
    // When it comes by itself.
    DateTime _next;
    // The characters who know of it and could not go there.
    std::set<int64_t> _excluded;
    // By boss.
    std::map<int32_t, HuntingDay> _today;
};

}
