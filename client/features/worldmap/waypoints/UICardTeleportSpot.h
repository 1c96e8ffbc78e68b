#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "client/features/worldmap/InstanceTeleport.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An entry in the list of saved places.
struct WayPointEntry {
    WayPoint place;
    bool isSelected = false;

    int64_t ListKey() const { return place->idx; }
};

// A touch selects the place; its button, or a second touch at once, takes the player there.
class UICardTeleportSpot : public UICard, public IReusableItem {
public:
    std::function<void(int64_t idx)> onSelect;

    // The entry is a WayPointEntry.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnClickSelect();

    int64_t _idx = 0;
    // Of the last touch, unless it was the second one, in game time.
    std::optional<double> _touchTime;
};

}
