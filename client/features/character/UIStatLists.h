#pragma once

#include <memory>
#include <vector>

#include "client/features/character/StatEquipCardValue.h"
#include "client/ui/UIView.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

class UIStatPoints;

// The right side of the character sheet: the stats of one kind, those that a main stat changes, or all kinds at once.
// They follow the points that are tried out.
class UIStatLists : public UIView {
public:
    void RefreshStatScroll(StatScrollType type, bool init);
    // Deselects the rows of all lists.
    void SetStatToggleOffAll();

protected:
    void OnInitalize() override;
    void OnActive() override { Refresh(); }
    void OnRefresh(bool refreshBody) override;

private:
    struct List {
        Ref<ReusableScrollRect> view;
        std::vector<std::shared_ptr<StatEquipCardValue>> lines;
    };

    List MakeList(std::string_view key, std::string_view groupKey);
    void MakeAllLists();
    void BindTabs();
    void BindPages();
    void ShowAll(bool show);
    void OnChangedPage(int page);
    void UpdateElixirTitle();
    void Fill(List& list, StatScrollType type, bool init);

    std::shared_ptr<UIStatPoints> _points;
    // Of the single list.
    StatScrollType _scrollType = StatScrollType::BATTLE;
    List _summary;
    // Only once they are asked for.
    std::vector<List> _all;
    std::vector<Ref<Toggle>> _tabs;
    Ref<PageSnap> _snapAll;
};

}
