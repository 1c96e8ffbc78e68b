// What it costs the client that a kill counts for the main quest, with 5 quests held and with 500.

#include <algorithm>

#include "client/features/quests/QuestManager.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/LongJournal.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

constexpr int32_t SlimesAndWolves = 3;
constexpr int Kills = 1000;

// LongJournal stands first among the bases, so it is constructed before VillageRun is handed its
// path.
class Hunt : bench::LongJournal, public bench::VillageRun {
public:
    Hunt() : VillageRun(LongJournal::path) {}

    // In microseconds, for one kill in the fastest round.
    double MeasureKill(int held) {
        // One fewer than asked for, because the main quest is added next and makes up the number.
        std::vector<QuestPacket> quests = Held(held - 1);
        quests.push_back(MainQuest(0));
        QuestManager::Instance().SetReceiveQuest(quests, SlimesAndWolves);
        Play(10);
        auto kill = [&] {
            int64_t self = ZonePlayer::Instance().PC()->GetCharacterID();
            for (int i = 0; i < Kills; ++i) {
                // The count of wolves alternates between 1 and 2, so each action differs from the
                // one before. A round has an even number of kills and ends on 2, so the next one
                // begins with a change too.
                QuestManager::Instance().ProcessQuestAction({{self, 0, MainQuest(1 + i % 2)}});
            }
        };
        double best = bench::Seconds(kill);
        for (int round = 0; round < 20; ++round) {
            // Frames between the rounds let the client deal with what the kills have left behind,
            // outside the measured time.
            Play(2);
            best = std::min(best, bench::Seconds(kill));
        }
        // Seconds for 1000 kills become microseconds for one: 0.005 s gives 5 us.
        return best / Kills * 1e6;
    }

private:
    static QuestPacket MainQuest(int wolves) {
        return {SlimesAndWolves, eQuestState::Proceeding, {2, wolves}, {31, 32}, eQuestTalkState::TalkEnd};
    }
};

}

int main() {
    Hunt hunt;
    double few = hunt.MeasureKill(5);
    double many = hunt.MeasureKill(500);
    std::printf("a kill: %.1f us with 5 quests held, %.1f us with 500\n", few, many);
    // Near 1 the number of quests held costs nothing; 2 us against 4 us would give 0.50.
    std::printf("ratio kill-with-500-quests %.2f\n", few / many);
}
