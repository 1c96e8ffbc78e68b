#pragma once

#include <string>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A long text about a product or a purchase.
class UIPopupBMProductSummary : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::CenterSub; }

    // By text keys. Without a title it has one of its own.
    static void Open(std::string_view textKey, std::string_view titleKey = {});

protected:
    void Init() override { SetCloseButton("btn_close", eUISoundType::buttonClick); }
};

}
