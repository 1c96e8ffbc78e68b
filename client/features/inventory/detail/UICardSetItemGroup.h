#pragma once

#include "client/data/StatOption.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A step of a set's bonus as one text. It is as high as that, and grey while too few parts are worn.
class UICardSetItemGroup : public UICard {
public:
    // It takes one part more than `setCount`.
    void Set(const StatOptions& seGroupList, int setCount, bool isActive);

protected:
    void Init() override;

private:
    Color _bgActiveColor;
    Color _txtActiveColor;
};

}
