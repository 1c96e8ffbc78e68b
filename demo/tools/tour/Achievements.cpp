// The veteran reads what has been achieved, and claims what it brings.

#include "demo/server/Achievements.h"

#include "client/features/achievements/UIAchievementWindow.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// Fulfilled on the server at the end of the tour, to bring up its message.
constexpr int32_t Kingslayer = 200013;

// Asks for the window anew at each call and needs it to be open.
UIAchievementWindow& Achievements() {
    return *UIManager::Instance().GetActiveUI<UIAchievementWindow>();
}

UICardAchievementList& FirstAchievement() {
    return *Achievements()
                .Element<ReusableScrollRect>("sr_achievements")
                ->GetSlot(0)
                ->Object()
                .Get<UICardAchievementList>();
}

// Rewards that wait come first.
void ClaimFirst(Guide& guide) {
    // The number is kept as a copy, while the condition below asks the first slot anew each time.
    // Once the claimed achievement leaves the top, the slot shows another number.
    int32_t claimed = FirstAchievement().GetAchievementId();
    guide.Expect("a reward waits", FirstAchievement().GetAchievementState() == eAchievementState::Completed);
    guide.Tap(*FirstAchievement().Element<Rectangle>("btn_receive"));
    guide.Await("the next achievement", [=] { return FirstAchievement().GetAchievementId() != claimed; });
}

void ClaimPoints(Guide& guide) {
    for (const Ref<SceneObject>& object : Achievements().Element("obj_achievementcountrewardcontent")->Children()) {
        Ref<UICardAchievementCountReward> card = object->Get<UICardAchievementCountReward>();
        // Passes over the cards whose reward is not ready; the first that is ready gets claimed
        // and ends the search.
        if (!card->Element("obj_isreward")->IsActive()) continue;
        guide.Tap(*card->Element<Rectangle>("btn_receive"));
        // The card itself may be gone once the reward is claimed, so its absence counts as success
        // too.
        return guide.Await("the reward", [=] { return !card || !card->Element("obj_isreward")->IsActive(); });
    }
    // Reached only if no card had a reward, and then fails the tour's expectation.
    guide.Expect("a reward for points waits", false);
}

const Tour achievements(
    "achievements",
    [](Guide& guide) {
        guide.OpenFromMenu("Achieve");
        guide.Await("the window", [] { return UIManager::Instance().GetActiveUI<UIAchievementWindow>() != nullptr; });
        guide.Reach("summary", 1.5);
        for (int tab : {1, 2, 3, 4, 5}) {
            guide.Tap(Format("tab_menu{0}", tab));
            guide.Reach(Format("category-{0}", tab), 1);
        }
        // The round through the tabs ended at the fifth, so the list to claim from has to be
        // opened again.
        guide.Tap("tab_menu2");
        guide.Wait(1);
        guide.Tap(FirstAchievement().RectTransform());
        guide.Reach("details", 0.5);
        ClaimFirst(guide);
        guide.Reach("claimed", 0.5);
        guide.Tap("tab_menu0");
        guide.Wait(1.5);
        ClaimPoints(guide);
        guide.Reach("points", 1);
        guide.Push("btn_close");
        // Done on the server's side after the window is closed, so the message appears over the
        // zone.
        demo::Achievements(guide.ServerPlayer()).Fulfil(Kingslayer);
        guide.Await("txt_message");
        guide.Reach("announced", 1);
    },
    Tour::Begin::InZone);

}
}
