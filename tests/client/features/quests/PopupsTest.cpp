// What is said of a quest when it is offered, and when it is over.

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/features/quests/UIQuestAcceptPopup.h"
#include "client/features/quests/UIQuestCompletePopup.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "demo/server/Quests.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using enum eQuestAction;

// The demo server answers here, so quests are changed on its side through OnServer and reach the
// client as they would in play.
class PopupsTest : public QuestWorld {
protected:
    enum { Stranger = 1, Slimes = 2, Lake = 102 };

    // Keeps the order of the cards, so a comparison with RewardsOf checks the order of the rewards
    // too.
    static std::vector<int> RewardsOn(UIBase& window) {
        std::vector<int> ids;
        for (const Ref<UICardItemSlot>& card : window.Element("obj_rewards")->FindAll<UICardItemSlot>()) {
            ids.push_back(card->Item()->itemId);
        }
        return ids;
    }
    static std::vector<int> RewardsOf(int questId) {
        std::vector<int> ids;
        for (const auto& item : Quests().FindMyQuest(questId)->GetRewards()) ids.push_back(item->itemId);
        return ids;
    }
    void OnServer(const std::function<void(demo::Quests&)>& change) {
        demo::Quests quests(ServerPlayer());
        change(quests);
        // Gives the client time to hear of the change before the test goes on.
        Me().Wait(0.2);
    }
    // Fulfils the goals on the server, then lets the client claim the reward. The notice counts as
    // shown only once its background is fully opaque.
    void Complete(int questId) {
        OnServer([=](demo::Quests& quests) { quests.Fulfil(questId); });
        Quests().CheckAndReqRewardAndComplete(questId);
        Me().Await("the notice", [] { return Shown<UIQuestCompletePopup>() && ShowsNotice(); });
    }
    // The popup must exist, which is why Complete asks for it first in the same condition.
    static bool ShowsNotice() { return Shown<UIQuestCompletePopup>()->Element<FadeGroup>("img_bg")->Alpha() == 1; }
};

TEST_F(PopupsTest, AnOfferShowsWhatItBringsAndIsAccepted) {
    OnServer([](demo::Quests& quests) { quests.Give(Lake); });
    InstanceQuest::Ptr quest = Quests().FindMyQuest(Lake);
    ASSERT_EQ(quest->state, eQuestState::NeedAccept);
    // Clears earlier requests, so that the one for the reward can be counted.
    Asked();
    UIManager::Instance().ShowUI<UIQuestAcceptPopup>([&](UIQuestAcceptPopup& popup) { popup.SetAcceptData(quest); });
    Me().Await("btn_ok");
    // Setting the same quest again in an open popup must not ask for its rewards a second time.
    Shown<UIQuestAcceptPopup>()->SetAcceptData(quest);
    Me().Wait(0.3);
    EXPECT_THAT(Asked(), ElementsAre(ReqRewardInfo)) << "once for an opening";
    EXPECT_EQ(RewardsOn(*Shown<UIQuestAcceptPopup>()), RewardsOf(Lake));

    Me().Push("btn_ok");
    Me().Wait(0.3);
    EXPECT_FALSE(Shown<UIQuestAcceptPopup>());
    // The pointer was taken before the offer was accepted: the held quest is updated in place, not
    // replaced.
    EXPECT_EQ(quest->state, eQuestState::Proceeding);
}

TEST_F(PopupsTest, TheNoticeOfACompletedQuestPassesWhileThePlayerPlaysOn) {
    Complete(Stranger);
    EXPECT_EQ(RewardsOn(*Shown<UIQuestCompletePopup>()), RewardsOf(Stranger));
    // The next quest introduces itself.
    if (Me().Sees("btn_skip")) Me().Push("btn_skip");
    Vector3 before = Hero().Position();
    // The tap must reach the ground although the notice is on the screen.
    Me().Tap({FreeSpot.x, FreeSpot.y});
    Me().Wait(1);
    EXPECT_NE(Hero().Position(), before);
    ASSERT_TRUE(Shown<UIQuestCompletePopup>());
    // Untouched, the notice outlasts the first second and is gone by the fifth.
    Me().Wait(4);
    EXPECT_FALSE(Shown<UIQuestCompletePopup>());

    const UIConfig& entry = *DataManager::Get<LoaderUIConfig>().GetUIConfigData(eMenuType::Collection);
    TableChanges tables;
    // Ties the Collection menu to the Slimes quest, so that completing it unlocks the menu. The
    // text about this is awaited after the notice has been closed by hand.
    tables.Set(entry.UILockType, eUILockType::Mission);
    tables.Set(entry.UILockTypeValue, Slimes);
    Complete(Slimes);
    Me().Push("btn_close");
    EXPECT_FALSE(Shown<UIQuestCompletePopup>());
    AwaitText("UI_ContentsUnlock_Collection");
}

TEST_F(PopupsTest, NoNoticeAppearsOverTheLogin) {
    OnServer([=](demo::Quests& quests) { quests.Fulfil(Stranger); });
    Quests().CheckAndReqRewardAndComplete(Stranger);
    // It waits until the next quest has introduced itself.
    Me().Await("btn_skip");
    // Leaves while the notice is still held back, so it would have its chance to appear over the
    // login.
    SceneLoader::ReturnToLogin();
    Me().Await("the login", [] { return SceneLoader::Instance().IsLogin(); });
    // Looks once a second, because a notice that came and passed would be missed by a single look
    // at the end.
    for (int i = 0; i < 5; ++i) {
        Me().Wait(1);
        EXPECT_FALSE(Shown<UIQuestCompletePopup>());
    }
}

TEST_F(PopupsTest, LongRunsOfQuestsAreTriedWithoutTouches) {
    Complete(Stranger);
    if (Me().Sees("btn_skip")) Me().Push("btn_skip");
    // The notice closes by itself after this call, and the offer of the next main quest follows
    // without a tap.
    Shown<UIQuestCompletePopup>()->EditorTestClose(true);
    Me().Wait(2.2);
    EXPECT_FALSE(Shown<UIQuestCompletePopup>());
    Me().Await("btn_ok");
    EXPECT_EQ(Shown<UIQuestAcceptPopup>()->Element<Label>("txt_title")->Text(),
              Quests().GetCurrentMainQuest()->GetTitle());

    OnServer([](demo::Quests& quests) { quests.Give(Lake); });
    // The open popup is given another quest, and the automatic accept must take that one and not
    // the quest it was opened with.
    Shown<UIQuestAcceptPopup>()->SetAcceptData(Quests().FindMyQuest(Lake));
    Shown<UIQuestAcceptPopup>()->EditorTestAccept();
    Me().Wait(2.4);
    EXPECT_FALSE(Shown<UIQuestAcceptPopup>());
    EXPECT_EQ(Quests().FindMyQuest(Lake)->state, eQuestState::Proceeding);
}

}
}
