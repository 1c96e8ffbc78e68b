#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// What a product is in general. Nothing opens it.
class UIPopupBMProductDesc : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Center; }

protected:
    void Init() override { SetCloseButton("btn_close"); }
};

}
