#pragma once

#include <optional>

#include "client/features/quests/QuestLists.h"
#include "client/ui/UIView.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// All about one quest, beside the list: what it is about, its goals, and what it brings.
class QuestDetailView : public UIView {
public:
    void Show(const QuestListEntry& entry);
    void Clear();

protected:
    void OnInitalize() override;

private:
    void ShowGoal(int index, const QuestGoal& goal);

    int _questId = 0;
    std::optional<ItemRow> _rewards;
};

}
