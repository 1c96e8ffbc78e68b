#pragma once

#include <cstdint>
#include <functional>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct TeleportLinkData;

// A place on the map of a zone.
class UIMapPointIcon : public UICard {
public:
    std::function<void(const TeleportLinkData&)> onClick;

    Row<TeleportLinkData> LinkData() const { return _place; }
    void SetData(const TeleportLinkData& place);
    // The selected one has its name on the card beside it.
    void SetSelect(bool isSelected);
    void ShowName(bool show) { SetActive("obj_name", show); }

protected:
    void Init() override;

private:
    Row<TeleportLinkData> _place;
};

}
