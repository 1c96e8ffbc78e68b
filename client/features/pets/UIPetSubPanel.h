#pragma once

#include <functional>

#include "client/features/pets/PetUIData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// A tab of the pet window. It is active while it is shown.
class UIPetSubPanel : public UICard {
public:
    // The pet that is chosen in the list, or something about it has changed. Null if none is, and for tabs without the
    // list.
    virtual void UpdateUI(const PetUIData* /*pet*/) {}
    // Items of the bag have changed.
    virtual void UpdateItems() {}
    // The list shows only pets of this rank; None stands for all. UpdateUI comes next.
    virtual void OnChangeGradeMenu(eItemRank) {}
    // The back key closes something in the tab before the window. False if nothing is open.
    virtual bool OnBack() { return false; }

    // What the list tells of the pets depends on the tab, and has changed. The tab is updated with the list.
    std::function<void()> onListChanged;
    // The window's model of the chosen pet is wanted, or in the way.
    std::function<void(bool)> onShowModel;
};

}
