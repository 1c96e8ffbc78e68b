// Frames in which 100 players fight 100 monsters in the village, against the same crowd standing: a ratio of 0.5 says
// that a fight doubles a frame's cost. Before that, how long the longest frame is in which a skill is seen for the
// first time. The graphics card's share is left out.

#include <algorithm>
#include <limits>

#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "demo/tools/SampleCharacters.h"
#include "tests/bench/Allocations.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

constexpr int FramesPerSecond = bench::VillageRun::FramesPerSecond;
constexpr int Pairs = 100;
constexpr int32_t FirstPlayer = 90001;
constexpr int32_t FirstMonster = 91001;
constexpr int SkillsOfClass = 4;

int32_t ClassOf(int pair) {
    return 1 + pair % 6;
}

class Fight : public bench::VillageRun {
public:
    void Gather(int pairs) {
        _pairs = pairs;
        SC_SyncEvent event;
        for (int pair = 0; pair < pairs; ++pair) {
            Vector3 place =
                middle + Vector3{static_cast<float>(pair % 10 * 3 - 15), 0, static_cast<float>(pair / 10 * 3 - 15)};
            event.actorSyncList.push_back(Somebody(FirstPlayer + pair, ClassOf(pair), place));
            event.actorSyncList.push_back(Somebody(FirstMonster + pair, 1001 + pair % 4, place + Vector3{1.2f, 0, 0}));
        }
        VillageRun::Gather(event);
    }

    // Each strikes once a second, the players with all of their skills in turn.
    void Strike(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            Play(FramesPerSecond / 4);
            Begin();
            Play(FramesPerSecond / 4);
            Land();
            Play(FramesPerSecond / 2);
            ++_round;
        }
    }

    // Of one skill, by a player of its class.
    void Cast(int32_t pair, int skill) {
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        event.battleActionList.push_back(Attack(pair, skill));
        Notify(event);
    }

private:
    static ActorSyncPacket Somebody(int32_t zid, int32_t kind, Vector3 place) {
        ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
        actor.profilePacket = {._tableId = kind, .name = "Someone", .level = 1};
        actor.characterPacket = {.zId = zid, .HP = 1000, .maxHP = 1000, .position = {place, 0}};
        return actor;
    }

    static int32_t SkillId(int pair, int skill) { return SampleCharacters::SkillOf(ClassOf(pair), skill + 1); }

    static BattleActionResultPacket Attack(int pair, int skill) {
        return {.skillGroupId = SkillId(pair, skill),
                .actionType = eBattleActionType::Attack,
                .senderZid = FirstPlayer + pair,
                .receiverZid = FirstMonster + pair};
    }

    void Begin() {
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        for (int pair = 0; pair < _pairs; ++pair)
            event.battleActionList.push_back(Attack(pair, _round % SkillsOfClass));
        Notify(event);
    }

    // All land, each on the other, and some of them well.
    void Land() {
        const auto& skills = DataManager::Get<LoaderSkillBaseData>();
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        for (int pair = 0; pair < _pairs; ++pair) {
            Row<SkillBaseData> skill = skills.GetSkillBaseData(SkillId(pair, _round % SkillsOfClass));
            BattleActionResultPacket hit{
                .actionDataHash = TroskUtil::GetCrcHashCode(CellOf(skill, &SkillBaseData::ActionName).Value()),
                .actionType = eBattleActionType::Damage,
                .senderZid = FirstPlayer + pair,
                .receiverZid = FirstMonster + pair,
                .flag = pair % 3 == 0 ? static_cast<int32_t>(eBattleDamageActionFlag::Critical) : 0,
                .stiffenTime = 0.3f};
            event.battleActionList.push_back(hit);
        }
        Notify(event);
    }

    int _pairs = 0;
    int _round = 0;
};

void MeasureFirstCasts(Fight& fight) {
    constexpr int Classes = 6;
    fight.Gather(Classes);
    std::vector<double> frames;
    double longest = 0;
    for (int skill = 0; skill < SkillsOfClass; ++skill) {
        for (int pair = 0; pair < Classes; ++pair) {
            fight.Cast(pair, skill);
            for (int frame = 0; frame < FramesPerSecond * 2; ++frame) {
                auto play = [&] { fight.Play(1); };
                frames.push_back(bench::Seconds(play));
                longest = std::max(longest, frames.back());
            }
        }
    }
    std::ranges::nth_element(frames, frames.begin() + frames.size() / 2);
    std::printf("first casts: longest frame %.2f ms, median %.2f ms\n", longest * 1000,
                frames[frames.size() / 2] * 1000);
}

void MeasureFight(Fight& fight) {
    constexpr int Rounds = 5;
    constexpr int Seconds = SkillsOfClass;
    fight.Gather(Pairs);
    fight.Strike(Seconds);
    double standing = std::numeric_limits<double>::max();
    double fighting = standing;
    for (int round = 0; round < Rounds; ++round) {
        auto stand = [&] { fight.Play(Seconds * FramesPerSecond); };
        auto strike = [&] { fight.Strike(Seconds); };
        fighting = std::min(fighting, bench::Seconds(strike));
        fight.Play(3 * FramesPerSecond);
        standing = std::min(standing, bench::Seconds(stand));
    }
    std::printf("a frame of %d against %d: standing %.3f ms, fighting %.3f ms\n", Pairs, Pairs,
                standing * 1000 / (Seconds * FramesPerSecond), fighting * 1000 / (Seconds * FramesPerSecond));
    std::printf("ratio fight-against-standing %.2f\n", standing / fighting);
    long before = bench::allocations;
    fight.Strike(Seconds);
    std::printf("%.1f allocations in a frame\n", (bench::allocations - before) / double(Seconds * FramesPerSecond));
}

}

int main() {
    Fight fight;
    MeasureFirstCasts(fight);
    MeasureFight(fight);
}
