// The pass of an event: free rewards, the pass that opens the others, steps for diamonds, and the missions.

#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/events/pass/BattlePassUIData.h"
#include "client/features/events/pass/UIBattlePass.h"
#include "client/features/events/pass/UICardBattlePassList.h"
#include "client/ui/UIManager.h"
#include "demo/server/Events.h"
#include "demo/tools/tour/EventPage.h"

namespace vanta {
namespace {

// Identifies the event among those of type BattlePass.
constexpr int WardensRoad = 2;
// What currentCount has to be, exactly, once the steps are bought.
constexpr int PointsOfAll = 1700;

// Gives a copy of the server's record as it is now. The conditions below therefore call it anew at
// each check instead of keeping one result.
UserEventPacket Pass(Guide& guide) {
    return demo::Events(guide.ServerPlayer()).Find(UserEventType::BattlePass, WardensRoad);
}

// The page must be open, since neither the object nor its component is checked.
UIBattlePass& PassPage() {
    return *SceneObject::FindActive("page_EventPass")->Get<UIBattlePass>();
}

// The first step in view on which this button is shown.
void PushStep(Guide& guide, std::string_view button) {
    for (const Ref<UICardBattlePassList>& card : PassPage().Object().FindAll<UICardBattlePassList>()) {
        // The visible button decides which step is meant, so the same call can lead to another
        // step once a reward is claimed.
        if (card->Element(button)->IsActive()) return guide.PushIn(*card, button);
    }
    guide.Expect(button, false);
}

void ClaimFreeReward(Guide& guide) {
    PushStep(guide, "btn_normalReward");
    guide.Reach("question", 0.3);
    guide.Push("btn_yes");
    // The comparison is exact, so it rests on the counts with which the demo server starts this
    // event.
    guide.Await("the reward", [&guide] { return Pass(guide).clearCount.front() == 3; });
    guide.Reach("claimed", 0.5);
}

// Tries the reward of the pass twice: the first push comes before the purchase and shows the
// refusal, the second one claims it.
void BuyThePass(Guide& guide) {
    PushStep(guide, "btn_premiumReward");
    guide.Reach("refused", 0.3);
    guide.PushIn(PassPage(), "btn_buypass");
    UIPopupBMStoreBuy& popup = guide.AwaitWindow<UIPopupBMStoreBuy>();
    guide.Reach("store", 0.3);
    guide.PushIn(popup, "btn_yes");
    // Waits for the page and not for the popup, because the next push needs a page that knows of
    // the pass.
    guide.Await("the pass", [] { return PassPage().Element("obj_hasPass")->IsActive(); });
    guide.Reach("bought", 0.5);
    PushStep(guide, "btn_premiumReward");
    guide.Await("the reward of the pass", [&guide] { return Pass(guide).premiumCount == 1; });
    guide.Reach("premium", 0.5);
}

const Tour pass(
    "pass",
    [](Guide& guide) {
        OpenEvent(guide, EventPage::Pass);
        guide.Reach("steps", 0.5);
        ClaimFreeReward(guide);
        BuyThePass(guide);
        PushStep(guide, "btn_buyPassTicket");
        guide.Reach("price", 0.3);
        guide.Push("btn_yes");
        guide.Await("the steps", [&guide] { return Pass(guide).currentCount == PointsOfAll; });
        guide.Reach("further", 0.5);
        guide.PushIn(PassPage(), "tgl_mission");
        guide.Reach("missions", 0.5);
        // Brings the first mission into view for which IsComplited holds; the member function
        // serves as the condition.
        guide.ScrollToEntry<BattlePassMissionUIData>(PassPage(), "scroll_viewMission",
                                                     &BattlePassMissionUIData::IsComplited);
        guide.Reach("finished-mission", 0.5);
    },
    Tour::Begin::InZone);

}
}
