#pragma once

#include <functional>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A help text. A touch outside closes it.
class UIHelpPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Without a title the template's is kept. With `onResult`, yes runs that and leaves the popup open.
    void SetData(std::string_view msg, std::string_view title = {}, std::function<void()> onResult = nullptr);

protected:
    void Init() override;
    void OnFrame() override;
};

}
