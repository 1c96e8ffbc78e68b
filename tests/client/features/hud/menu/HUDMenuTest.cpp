// The menus of a zone, by touches and keys.

#include "client/core/BlockContents.h"
#include "client/core/Client.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/PlayerInfo.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "tests/client/TableChanges.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class HUDMenuTest : public PlayWorld {
protected:
    // Pushes the menu button only while the close button is out of sight, so a call with the menu
    // already open leaves it open. The wait gives the menu time to appear.
    void OpenMenu() {
        if (!Me().Sees("btn_menu_Close")) Me().Push("btn_menu_Menu");
        Me().Wait(0.5);
    }
    // Writes the level before sending the notice, so that the locks are judged by the new level
    // when the notice arrives.
    void Rise(int32_t level) {
        PlayerInfo::Instance().TopLevel = level;
        Hero().CharacterInfo.NotifyLevelup();
    }
    // The place among the siblings, counted from 0. The key must belong to an active object, since
    // the result of the search is used at once.
    static size_t PlaceOf(const char* key) { return SceneObject::FindActive(key)->Order(); }
};

TEST_F(HUDMenuTest, TheBackKeyLeadsToTheLobbyUnlessSomethingIsOpenOrThereIsAFight) {
    OpenMenu();
    // With the menu open, the key closes it and asks nothing yet.
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("btn_menu_Close") || Me().Sees("btn_yes"));

    // With nothing open, the key asks whether to leave, and a second stroke takes the question
    // away again.
    Me().Hit(Key::Escape);
    Me().Await("btn_yes");
    Me().Hit(Key::Escape);
    EXPECT_FALSE(Me().Sees("btn_yes"));

    // In a fight the question still comes. It is the yes that is refused, with a message and
    // without a CS_ZoneLeave to the server.
    Controller().Battles().SetBattleState(true);
    Me().Hit(Key::Escape);
    Me().Push("btn_yes");
    AwaitText("SystemMessage_328");
    EXPECT_TRUE(TakeSent<CS_ZoneLeave>().empty());

    Controller().Battles().SetBattleState(false);
    Me().Hit(Key::Escape);
    Me().Push("btn_yes");
    Me().AwaitSelection();
    EXPECT_FALSE(Me().Sees("btn_menu_Menu"));

    // After the return from the lobby the menu must still follow the level. It is open during both
    // changes, so the lock has to go at level 5 without a reopening.
    Me().EnterZone();
    OpenMenu();
    Rise(4);
    EXPECT_TRUE(Me().Sees("lock_menu_Dungeon"));
    Rise(5);
    EXPECT_FALSE(Me().Sees("lock_menu_Dungeon"));
}

TEST_F(HUDMenuTest, EntriesAreLockedByLevelAndByTheServer) {
    OpenMenu();
    Rise(4);
    EXPECT_EQ(TextOf("txt_LockLv_Dungeon"), "Lv.5");
    Me().Push("btn_menu_Dungeon");
    AwaitText(Localization::Format("SystemMessage_321", 5));

    // A closure counts for one group of servers, so it has to name the group of this account to
    // have an effect here.
    int32_t group = Client::Account().ServerGroupId();
    auto close = [&](bool isOff) {
        BlockContents::Instance().UpdateBlockInfo(
            {{eContentsType::Dungeon, group, isOff}, {eContentsType::BMStore, group, isOff}});
    };
    close(true);
    // The level is still 4, so both locks apply at once. The closure by the server wins over
    // "Lv.5", in the label and in the message.
    EXPECT_EQ(TextOf("txt_LockLv_Dungeon"), Localization::Get("UI_Contents_Off"));
    Me().Push("btn_menu_Dungeon");
    AwaitText("UIPK_BlockContents");
    // OpenMenu brings the menu to a known state, whatever the push left behind, so that there is a
    // close button to push. The lock of BMStore is then looked for with the menu closed.
    OpenMenu();
    Me().Push("btn_menu_Close");
    EXPECT_TRUE(Me().Sees("lock_menu_BMStore"));
    close(false);
    EXPECT_FALSE(Me().Sees("lock_menu_BMStore"));
}

TEST_F(HUDMenuTest, AnEntryIsLockedUntilItsMainQuestIsOver) {
    constexpr int32_t Unlocking = 2;
    // A reference to the row itself, not a copy: the changes below must reach the row that the
    // menu reads.
    const UIConfig& entry = *DataManager::Get<LoaderUIConfig>().GetUIConfigData(eMenuType::Collection);
    TableChanges tables;
    tables.Set(entry.UILockType, eUILockType::Mission);
    tables.Set(entry.UILockTypeValue, Unlocking);
    // Sets the one quest first and opens the menu afterwards, then closes it again, so that each
    // call sees a menu opened under its own quest.
    auto isLocked = [&](int32_t questId, eQuestState state) {
        QuestManager::Instance().SetReceiveQuest(
            {{.questId = questId, .state = state, .talkState = eQuestTalkState::TalkEnd}}, questId);
        OpenMenu();
        bool isLocked = Me().Sees("lock_menu_Collection");
        Me().Push("btn_menu_Close");
        return isLocked;
    };
    // The lock asks for quest 2. Having completed 1 is not enough, nor is 2 in the state
    // RewardAndComplete; 2 Completed opens the entry, and so does 3 under way, since it comes
    // after 2.
    EXPECT_TRUE(isLocked(Unlocking - 1, eQuestState::Completed));
    EXPECT_TRUE(isLocked(Unlocking, eQuestState::RewardAndComplete));
    EXPECT_FALSE(isLocked(Unlocking, eQuestState::Completed));
    EXPECT_FALSE(isLocked(Unlocking + 1, eQuestState::Proceeding));
}

TEST_F(HUDMenuTest, ThePlayerLearnsWhyNothingOpens) {
    TableChanges changes;
    // Each event now starts a day from now, so none is running when the button is pushed.
    for (const EventHubPageInfo& event : DataManager::Get<LoaderEventHubPage>().GetEventDatas()) {
        changes.Set(event.EventStartDate, TroskUtil::ServerTime() + TimeSpan::FromDays(1));
    }
    Me().Push("btn_menu_EventPopup");
    AwaitText("SystemMessage_NoEvent");
    // The callback is called directly, past the button, so the refusal at level 2 comes from the
    // callback itself. Trade needs level 3.
    PlayerInfo::Instance().TopLevel = 2;
    HUDMenu::OnBtnCallback(eMenuType::Trade);
    AwaitText(Localization::Format("SystemMessage_321", 3));
}

TEST_F(HUDMenuTest, TheDeadStayUntilTheyReturnToLife) {
    OpenMenu();
    Hero().SetDead(true);
    // The controller is told apart from SetDead; its answer brings up the respawn button. The menu
    // was open before and must be gone at the end.
    Controller().OnMyPCDead({});
    Me().Await("btn_respawn");
    Me().Hit(Key::Escape);
    Me().Wait(1);
    EXPECT_TRUE(Me().Sees("btn_respawn"));
    EXPECT_FALSE(Me().Sees("btn_yes") || Me().Sees("btn_menu_Close"));
}

TEST_F(HUDMenuTest, TheTableOrdersTheEntries) {
    OpenMenu();
    EXPECT_EQ(PlaceOf("btn_menu_Pet"), 0);
    EXPECT_LT(PlaceOf("btn_menu_Crafting"), PlaceOf("btn_menu_Trade"));
    EXPECT_EQ(SceneObject::FindActive("btn_menu_Exit")->Parent()->Name(), "MenuGroup_Under");
}

TEST_F(HUDMenuTest, RedDotsStandWhereTheNewsIs) {
    RedDotManager& dots = RedDotManager::Instance();
    // Starts without any flags, since those already set would light the same dots.
    dots.Clear();
    dots.SetDirty(eRedDotFlag::Skill, true);
    // Skill has a dot of its own outside the menu, so the menu button stays plain. Mail lies
    // within the menu and therefore marks the button as well as its entry.
    EXPECT_TRUE(Me().Sees("obj_skill_reddot") && !Me().Sees("obj_menu_reddot"));
    dots.SetDirty(eRedDotFlag::Mail, true);
    EXPECT_TRUE(Me().Sees("obj_menu_reddot"));
    OpenMenu();
    EXPECT_TRUE(Me().Sees("obj_reddot_Mail") && !Me().Sees("obj_reddot_Pet"));
    // Mail was the only news inside the menu, so both its dots go out, although Skill is still
    // flagged.
    dots.RemoveDirty(eRedDotFlag::Mail);
    EXPECT_FALSE(Me().Sees("obj_reddot_Mail") || Me().Sees("obj_menu_reddot"));
}

TEST_F(HUDMenuTest, HelpLeavesTheGameToThePublisherUntilItCloses) {
    OpenMenu();
    HUDMenu::OnBtnCallback(eMenuType::Tip);
    // The flag stands as soon as the callback returns, and is cleared within the second that
    // follows.
    EXPECT_TRUE(Client::Instance().IsOpenEventPromotion);
    Me().Wait(1);
    EXPECT_FALSE(Client::Instance().IsOpenEventPromotion);
}

}
}
