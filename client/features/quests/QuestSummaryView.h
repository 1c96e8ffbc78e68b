#pragma once

#include <vector>

#include "client/features/quests/UICardQuestGraph.h"
#include "client/protocol/enums/Quest.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// How far the player is: with all quests of each category, or with each group of one category.
class QuestSummaryView : public UIView {
public:
    // Those that the entry shows; none for the total.
    static std::vector<QuestGroup> GroupsOf(eSummaryMenu menu);

    void Show(eSummaryMenu menu);

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    void OnDeactive() override;

private:
    void RefreshSummaryTotalGraph() const;

    eSummaryMenu _menu = eSummaryMenu::Total;
    Ref<ReusableScrollRect> _graphs;
};

}
