/*
 * Compares quests, tutorial lessons and achievements. The server's lists come from small helpers
 * built around the player at each use, the client's from its managers. Since the lines are sorted
 * before they are compared, it does not matter that the client spreads its achievements over
 * several lists while the server returns one.
 */
#include "demo/server/Quests.h"

#include <utility>

#include "client/features/achievements/AchievementManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "demo/server/Achievements.h"
#include "demo/server/Tutorial.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding quests("quests", [](demo::Player& player, Lines& client, Lines& server) {
    const QuestManager& quests = QuestManager::Instance();
    client.AddEach("quest", quests.GetQuests());
    server.AddEach("quest", demo::Quests(player).List());
    client.Add("main quest", quests.mainQuestId);
    server.Add("main quest", demo::Quests(player).MainQuestId());
    for (const QuestStatisticsPacket& group : demo::Quests(player).Groups()) {
        const QuestStatisticsPacket* known = quests.Statistics().GetQuestStatictics(group.groupRewardId);
        if (known) client.Add("group", *known);
        // Unlike the client's line, this one does not depend on the lookup: a group that the
        // client lacks is left without a partner and shows as a difference.
        server.Add("group", group);
    }
});

const Holding tutorial("tutorial", [](demo::Player& player, Lines& client, Lines& server) {
    for (const auto& step : TutorialContents::Instance().GetTutorialList()) {
        // The server forgets those that are over.
        if (step->state != eTutorialState::Completed) client.Add("lesson", *step);
    }
    server.AddEach("lesson", demo::Tutorial(player).List());
});

const Holding achievements("achievements", [](demo::Player& player, Lines& client, Lines& server) {
    const AchievementManager& achievements = AchievementManager::Instance();
    // Together, the three lists of all categories have to yield each achievement exactly once. One
    // that stood in two of them would give two lines against the server's one, and the second
    // would be reported.
    for (eAchievementCategory category : EnumValues<eAchievementCategory>()) {
        client.AddEach("achievement", achievements.GetSortCompletedAchievementByCategory(category));
        client.AddEach("achievement", achievements.GetSortProceedingAchievementByCategory(category));
        client.AddEach("achievement", achievements.GetSortRewadCompleteAchievementByCategory(category));
    }
    server.AddEach("achievement", demo::Achievements(player).List());
    // Both numbers share a line, so 50 with step 2 against 50 with step 3 gives one difference for
    // each side.
    client.Add("points", std::pair(achievements.achievementPoint(), achievements.achievementStepPoint()));
    server.Add("points", std::pair(demo::Achievements(player).Points(), player.Hero().achievements.step));
});

}
}
