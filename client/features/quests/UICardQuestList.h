#pragma once

#include "client/features/quests/QuestLists.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

class QuestListView;

// A quest in the list of the quest window. Its button accepts the quest, leads to it, or claims its reward.
class UICardQuestList : public UICard, public IReusableItem {
public:
    // Knows which quest is selected.
    void SetList(Ref<QuestListView> list) { _list = list; }
    void UpdateItemData(const ListData& data) override;
    void RefreshSelection();

    // 0 for an empty slot.
    int GetQuestId() const { return _entry.quest ? _entry.quest->questId : 0; }
    eQuestState State() const { return _entry.state; }
    bool IsLock() const { return _entry.IsLocked(); }

protected:
    void Init() override;

private:
    void ShowQuest(const QuestData& data);
    void ShowState();
    void Select();
    // Accepts it, or leads to it.
    void OnClickMove();
    void OnClickReward();

    QuestListEntry _entry;
    Ref<QuestListView> _list;
};

}
