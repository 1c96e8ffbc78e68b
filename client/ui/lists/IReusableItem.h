#pragma once

#include "client/Namespace.h"
#include "client/ui/lists/ListData.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// A component that is a slot of a ReusableScrollRect, and shows now one entry and now another.
class IReusableItem {
public:
    // Raised by the slot, whenever its toggle has been switched.
    Event<bool> ToggleChange;

    // None if it cannot be selected.
    virtual Ref<Toggle> selectToggle() { return {}; }
    // None leaves it empty.
    virtual void UpdateItemData(const ListData& data) = 0;

protected:
    ~IReusableItem() = default;
};

}
