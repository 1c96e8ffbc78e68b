/*
 * Shows a list of quests with one of them selected, and passes the selected one to the detail
 * view. The menu calls and Clear() differ only in the function they hand to Show(), which stores
 * it and runs OnRefresh(): gather, show sorted, settle the selection. Later refreshes run the same
 * stored function again. UpdateQuest() replaces a single entry and gathers nothing.
 */
#include "client/features/quests/QuestListView.h"

#include <utility>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildOption.h"
#include "client/features/quests/UICardQuestList.h"
#include "client/player/PlayerInfo.h"
#include "client/ui/UIExtension.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

bool CanFoundGuild() {
    int level = PlayerInfo::Instance().TopLevel;
    // A level below 1 counts as high enough, and the option table is not read then.
    return level < 1 ||
           level >= CellOf(DataManager::Get<LoaderGuildOption>().GetGuildOptionData(eOptionType::FoundLevel),
                           &GuildOption::OptionValue);
}

}

void QuestListView::ShowMain(int episode) {
    Show([episode] { return QuestLists::GetMain(episode); });
}

void QuestListView::ShowSub(int episode) {
    Show([episode] { return QuestLists::GetSub(episode); });
}

void QuestListView::ShowMission(eMissionMenu menu) {
    Show([menu] { return QuestLists::GetMission(menu); },
         Localization::Get(menu == eMissionMenu::ClassChange ? "UI_QuestClassExchange_infoMessage_1"
                                                             : "UI_QuestMission_infoMessage_1"));
}

void QuestListView::ShowGuild(eGuildMenu menu) {
    Show([menu] { return QuestLists::GetGuild(menu); },
         Localization::Get(CanFoundGuild() ? "UI_QuestGuildMission_infoMessage_2"
                                           : "UI_QuestGuildMission_infoMessage_1"));
}

void QuestListView::Clear() {
    Show([] { return QuestLists::Entries(); });
}

void QuestListView::UpdateQuest(const InstanceQuest::Ptr& quest) {
    QuestLists::EntryPtr* entry = Find(quest->questId);
    if (!entry) return;
    // Entries are const, so a change means a new entry. It takes the old one's place in _entries
    // through the pointer from Find().
    QuestLists::EntryPtr changed = QuestLists::MakeEntry(quest);
    // The list is rebuilt only for another instance or another shown state, since the state
    // decides the sorting.
    if ((*entry)->quest != quest || (*entry)->state != changed->state) {
        *entry = changed;
        ShowEntries();
    }
    // Stands outside the condition because goal counts can change while the state stays the same,
    // and the details show them.
    if (quest->questId == _selectedQuest) _detail->Show(*changed);
}

void QuestListView::SelectQuest(int questId) {
    QuestLists::EntryPtr* entry = Find(questId);
    _selectedQuest = entry ? questId : 0;
    // The id is stored before this loop, so that cards asking SelectedQuest() get the new
    // selection.
    for (const auto& card : _list->reusableContent().GetSlotObjectList<UICardQuestList>()) card->RefreshSelection();
    entry ? _detail->Show(**entry) : _detail->Clear();
}

void QuestListView::OnInitalize() {
    _detail = Create<QuestDetailView>(OwnerUI());
    _list = Element<ReusableScrollRect>("sr_questlist");
    _list->SetSlotSetup<UICardQuestList>([this](UICardQuestList& card) { card.SetList(this); });
}

void QuestListView::OnRefresh(bool) {
    _entries = _gather();
    ShowEntries();
    OwnerUI()->SetActive("txt_noachieve", _entries.empty());
    const std::vector<ListData>& listed = _list->GetDataList();
    // The first quest is taken from the list's own data, which is sorted; _entries may begin with
    // another one. An empty list gives 0, and SelectQuest() then clears the details.
    int first = listed.empty() ? 0 : listed.front().Get<QuestListEntry>()->quest->questId;
    SelectQuest(Find(_selectedQuest) ? _selectedQuest : first);
}

void QuestListView::Show(Gather gather, std::string_view emptyText) {
    _gather = std::move(gather);
    // Dropping the selection makes OnRefresh() choose the first quest of the new list, even if the
    // old selection is in that list too.
    _selectedQuest = 0;
    OwnerUI()->SetText("txt_noachieve", emptyText);
    OnRefresh(true);
    UIExtension::MoveToTop(_list);
}

void QuestListView::ShowEntries() {
    QuestLists::Entries sorted = QuestLists::Sorted(_entries);
    _list->reusableContent().ReplaceData({sorted.begin(), sorted.end()});
}

// The pointer leads into _entries and is valid only until they are gathered again.
QuestLists::EntryPtr* QuestListView::Find(int questId) {
    return FindBy(_entries, questId, [](const auto& entry) { return entry->quest->questId; });
}

}
