#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A step of a set's bonus: how many parts it takes, and up to three stats. It is lit once enough of them are worn.
class UICardSetItemStat : public UICard {
public:
    void SetData(int setCount, int statGroupId, int equipSetCount);
    // The character wears another number of parts.
    void UpdateUI(int equipSetCount);

private:
    int _setCount = 0;
};

}
