/*
 * Pairs the data of a menu entry with the card that draws it; the owner changes the entry's flags
 * and has the slot updated.
 */
#pragma once

#include <functional>
#include <string>

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An entry of the quest window's menu.
struct QuestMenuEntry {
    // Position in the menu, handed back by onClickCB. UIQuestWindow fills index, name and isLock
    // by position, so these three must stay first and in this order.
    int index = 0;
    std::string name;
    bool isLock = false;
    bool isSelected = false;
    bool hasRedDot = false;
};

class UICardQuestMenu : public UICard, public IReusableItem {
public:
    std::function<void(int index)> onClickCB;

    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    int _index = 0;
};

}
