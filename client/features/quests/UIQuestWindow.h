#pragma once

#include <memory>
#include <vector>

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/QuestListView.h"
#include "client/features/quests/QuestSummaryView.h"
#include "client/features/quests/UICardQuestMenu.h"
#include "client/protocol/enums/Quest.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The journal of quests: a tab with a summary, and one for each category. The menu at the left divides what a tab shows
// by episodes or by days, weeks and months.
class UIQuestWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }
    void Refresh() override;

    void OnClickTopbar(eQuestTopbarList menu);
    // Those of all tabs and of the menu.
    void UpdateRedDotVisible();
    // Those of the rewards for groups of quests.
    void UpdateRedDotVisibleSummary();
    // Groups of quests have changed.
    void RefreshSummary();

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowMenu();
    void OnMenuClick(int index);
    void ShowChosen(int index);
    bool IsMenuLocked(int index) const;
    void UpdateLocks();
    void SetMenuRedDot(int index, bool visible);
    void OnQuestStateChange(const InstanceQuest::Ptr& quest);

    eQuestTopbarList _currMenu = eQuestTopbarList::None;
    std::vector<std::shared_ptr<QuestMenuEntry>> _menus;
    Ref<ReusableScrollRect> _menuList;
    std::shared_ptr<QuestSummaryView> _summary;
    std::shared_ptr<QuestListView> _quests;
};

}
