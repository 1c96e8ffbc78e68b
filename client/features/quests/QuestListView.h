#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "client/features/quests/QuestDetailView.h"
#include "client/features/quests/QuestLists.h"
#include "client/protocol/enums/Quest.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The quests of one entry of the quest window's menu, and all about the one that is selected. Its elements are those of
// UI/Quest/QuestList.frame.
class QuestListView : public UIView {
public:
    // Each replaces the list, and selects its first quest.
    void ShowMain(int episode);
    void ShowSub(int episode);
    void ShowMission(eMissionMenu menu);
    void ShowGuild(eGuildMenu menu);
    void Clear();

    // The quest has changed; it may be in another list.
    void UpdateQuest(const InstanceQuest::Ptr& quest);

    // 0 for none.
    int SelectedQuest() const { return _selectedQuest; }
    // One that is not listed selects none.
    void SelectQuest(int questId);

protected:
    void OnInitalize() override;
    // Quests have come or gone: the list is gathered anew, and keeps its selection.
    void OnRefresh(bool refreshBody) override;

private:
    using Gather = std::function<QuestLists::Entries()>;

    void Show(Gather gather, std::string_view emptyText = {});
    void ShowEntries();
    // Null if it is not listed.
    QuestLists::EntryPtr* Find(int questId);

    Gather _gather = [] { return QuestLists::Entries(); };
    // As they have been gathered; the list shows them sorted.
    QuestLists::Entries _entries;
    int _selectedQuest = 0;
    Ref<ReusableScrollRect> _list;
    std::shared_ptr<QuestDetailView> _detail;
};

}
