#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;

// A sign and a word for each property that an item may have. Those that it has are lit, and a touch on one tells what
// it means.
class ItemProperties : public UICard {
public:
    // The item has a row.
    void SetItem(const InstanceItem& item);

protected:
    void Init() override;

private:
    int _safeLevel = 0;
};

}
