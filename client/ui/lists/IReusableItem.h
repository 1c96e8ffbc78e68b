#pragma once

#include "client/Namespace.h"
#include "client/ui/lists/ListData.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// A recycled slot of a ReusableScrollRect, which is bound to different entries over time.
class IReusableItem {
public:
    // Raised by the slot, whenever its toggle has been switched.
    Event<bool> ToggleChange;

    // Null if it cannot be selected.
    virtual Ref<Toggle> selectToggle() { return {}; }
    // Null data leaves the slot empty.
    virtual void UpdateItemData(const ListData& data) = 0;

protected:
    ~IReusableItem() = default;
};

}
