/*
 * Shows one quest in a slot of a reusable list and turns its buttons into requests. UpdateItemData
 * copies the list's entry into _entry, and the texts, badges and click handlers all read that
 * copy. A change of the quest's state therefore shows only after the slot has been given its entry
 * again. Which quest is selected is kept by the list, not by the card, so SetList has to come
 * before a selection can show.
 */
#include "client/features/quests/UICardQuestList.h"

#include "client/core/text/Localization.h"
#include "client/features/quests/QuestListView.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/QuestStyle.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardQuestList, "UI/Quest/UICardQuestList.prefab");

void UICardQuestList::UpdateItemData(const ListData& data) {
    const QuestListEntry* entry = data.Get<QuestListEntry>();
    Object().SetActive(entry != nullptr);
    // An empty slot drops its old quest, so that GetQuestId gives 0 and the card no longer holds
    // on to it.
    _entry = entry ? *entry : QuestListEntry();
    if (!entry) return;
    ShowQuest(_entry.quest->Data());
    ShowState();
    RefreshSelection();
}

void UICardQuestList::RefreshSelection() {
    // The test for a quest matters: without it an empty slot, with id 0, would look selected if
    // the list reported 0 for no selection.
    SetActive("obj_select", _list && _entry.quest && _list->SelectedQuest() == GetQuestId());
}

void UICardQuestList::Init() {
    SetButtonClickHandler("btn_click", [this] { Select(); });
    SetButtonClickHandler("btn_move", [this] { OnClickMove(); });
    SetButtonClickHandler("btn_reward", [this] { OnClickReward(); });
}

void UICardQuestList::ShowQuest(const QuestData& data) {
    QuestStyle::ShowCategoryBadge(*this, data.QuestCategory);
    SetText("txt_title", QuestStyle::GetTitleWithColoredTag(data));
    SetText("txt_description", Localization::Get(data.QuestListDecs.Value()));
}

void UICardQuestList::ShowState() {
    // One button serves two states: it accepts an offered quest and leads to one in progress. It
    // is hidden in the others, where OnClickMove has nothing to do.
    bool isOffered = State() == eQuestState::NeedAccept;
    SetActive("btn_move", isOffered || State() == eQuestState::Proceeding);
    SetText("txt_move", Localization::Get(isOffered ? "UI_GuildApply_ApplyOkButton" : "UI_QuestCommon_Move"));
    SetActive("btn_reward", State() == eQuestState::RewardAndComplete);
    SetActive("obj_lock", IsLock());
    SetActive("obj_bg_disable", IsLock());
    SetActive("obj_bg_enable", !IsLock());
    SetActive("obj_complete", State() == eQuestState::Completed);
    SetActive("obj_ongoing", State() == eQuestState::Proceeding);
    SetActive("obj_reddot", State() == eQuestState::RewardAndComplete);
}

void UICardQuestList::Select() {
    // Choosing the selected quest again does nothing, which spares the list a needless change.
    if (_list && _list->SelectedQuest() != GetQuestId()) _list->SelectQuest(GetQuestId());
}

void UICardQuestList::OnClickMove() {
    if (!TutorialContents::CheckCompleted()) return;
    QuestManager& quests = QuestManager::Instance();
    if (State() == eQuestState::NeedAccept) {
        quests.RequestQuestAction(GetQuestId(), eQuestAction::ReqAccept);
        // After accepting, the window closes without waiting for the answer.
        return UIManager::Instance().CloseUI<UIQuestWindow>();
    }
    // The callback keeps its own pointer, because this slot may hold another quest by the time it
    // runs.
    InstanceQuest::Ptr quest = _entry.quest;
    quests.ProcessQuestAction(quest->Data().AutoQuestActiveType, quest,
                              [quest] { ZonePlayer::Instance().SendQuestTeleport(quest->Data(), nullptr); });
}

void UICardQuestList::OnClickReward() {
    // Selects first, so that the list's selection is on the quest whose reward is being claimed.
    Select();
    QuestManager::Instance().CheckAndReqRewardAndComplete(GetQuestId());
}

}
