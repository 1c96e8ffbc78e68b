#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

struct ItemData;

// The stats that every item of a kind has.
class UIPopupCraftInfo : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const ItemData& resultItem);

protected:
    void Init() override { SetCloseButton("btnCloseSub"); }
};

}
