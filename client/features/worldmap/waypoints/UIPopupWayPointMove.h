#pragma once

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct TeleportLinkData;

// Asks whether to travel to a place of the map, and says what that costs.
class UIPopupWayPointMove : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const TeleportLinkData& place);

protected:
    void Init() override;

private:
    void OnClickYes();

    Row<TeleportLinkData> _place;
};

}
