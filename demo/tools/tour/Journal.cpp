// Who speaks of quests, the journal that lists them, and what offers them. The story itself is in Quests.cpp.

#include "client/features/events/pages/UICardEventMission.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UICardQuestList.h"
#include "client/features/quests/UIQuestAcceptPopup.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "demo/server/Quests.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// Rows of CharacterBase, of QuestData and of DialogueData.
constexpr int32_t JournalElder = 2001;
constexpr int32_t OfferedQuest = 102;
constexpr int OtherSpeakers[] = {42, 62, 72, 1012, 1032, 91};

void TalkToTheElder(Guide& guide) {
    guide.Tap(Guide::OnScreen(Guide::FindCharacter(JournalElder).Position() + Vector3{0, 1, 0}));
    guide.Await("btn_skip");
    guide.Reach("elder", 0.5);
    guide.Tap("btn_talkboxbg");
    guide.Reach("her-next-line", 0.3);
    guide.Push("btn_skip");
    guide.Wait(1);
}

// Those whom the story leads to, without the way there.
void HearTheOthers(Guide& guide) {
    for (int dialogue : OtherSpeakers) {
        UIManager::Instance().CreateUIAsync<UIScreenQuestTalkPortrait>([=](UIScreenQuestTalkPortrait& screen) {
            screen.ShowCheatPortrait(*QuestManager::Instance().GetCurrentMainQuest(), dialogue);
        });
        guide.Await("btn_skip");
        guide.Reach(Format("speaker-{0}", dialogue), 1);
        guide.Push("btn_skip");
        guide.Wait(0.5);
    }
}

ReusableScrollRect& JournalList(std::string_view key) {
    return *UIManager::Instance().GetActiveUI<UIQuestWindow>()->Element<ReusableScrollRect>(key);
}

void TurnTo(Guide& guide, int tab, int entry, std::string_view stage) {
    guide.Tap(Format("tab_menu{0}", tab));
    guide.Wait(0.3);
    guide.Tap(*JournalList("sr_lefttab").GetSlot(entry));
    guide.Reach(stage, 0.7);
}

void ReadTheJournal(Guide& guide) {
    guide.OpenFromMenu("Quest");
    guide.Await("the journal", [] { return UIManager::Instance().GetActiveUI<UIQuestWindow>() != nullptr; });
    guide.Reach("summary", 1);
    TurnTo(guide, 0, 1, "summary-story");
    TurnTo(guide, 0, 3, "summary-missions");
    TurnTo(guide, 1, 0, "story");
    guide.Tap(*JournalList("sr_questlist").GetSlot(2));
    guide.Reach("story-later", 0.5);
    TurnTo(guide, 2, 0, "sub-quests");
    TurnTo(guide, 3, 0, "daily-missions");
    auto first = JournalList("sr_questlist").GetSlot(0)->Object().Get<UICardQuestList>();
    guide.Tap(first->Element<Button>("btn_reward")->Element());
    guide.Reach("claimed", 1);
    TurnTo(guide, 3, 3, "calling");
    TurnTo(guide, 3, 4, "nothing");
    TurnTo(guide, 4, 0, "guild");
    guide.Push("btn_close");
    guide.Wait(0.5);
}

void TakeAnOffer(Guide& guide) {
    demo::Quests(guide.ServerPlayer()).Give(OfferedQuest);
    guide.Wait(0.5);
    UIManager::Instance().ShowUI<UIQuestAcceptPopup>(
        [](UIQuestAcceptPopup& popup) { popup.SetAcceptData(QuestManager::Instance().FindMyQuest(OfferedQuest)); });
    guide.Await("btn_ok");
    guide.Reach("offer", 0.5);
    guide.Push("btn_ok");
    guide.Reach("accepted", 1);
    Guide::Expect("the quest is under way",
                  QuestManager::Instance().FindMyQuest(OfferedQuest)->state == eQuestState::Proceeding);
}

// The events will have pages for them.
void ShowMissions(Guide& guide) {
    static const EventMission mission{.SubType = eSubType::KillMonster,
                                      .MissionCompleteCount = 1500,
                                      .Reward = 5002,
                                      .EventMissionTitle = "Quest_DailyVale"};
    float y = 160;
    for (auto [count, isRewarded] : {std::pair{600, false}, {1500, false}, {1500, true}}) {
        Ref<UICardQuestMissionList> card;
        UIManager::Instance().PopPoolObjectAsync<UICardQuestMissionList>(
            {.parent = UIManager::Instance().GetCanvas(eUIDrawType::Widget)},
            [&](UICardQuestMissionList& arrived) { card = &arrived; });
        guide.Await("a card", [&] { return card != nullptr; });
        card->RectTransform().SetAnchor(Anchor::Center);
        card->RectTransform().SetSizeDelta({800, card->Height()});
        card->RectTransform().SetAnchoredPosition({0, y});
        card->UiInit(&mission, count, isRewarded);
        y -= 160;
    }
    guide.Reach("event-missions", 0.5);
}

const Tour journal(
    "journal",
    [](Guide& guide) {
        guide.Push("btn_minimap");
        guide.Reach("marks", 1);
        TalkToTheElder(guide);
        HearTheOthers(guide);
        ReadTheJournal(guide);
        TakeAnOffer(guide);
        ShowMissions(guide);
    },
    Tour::Begin::InZone);

}
}
