#pragma once

#include <functional>

#include "client/ui/UIBase.h"

namespace vanta {

// A red dot for an element whose template has none.
class UICardRedDot : public UIBase {
public:
    // It comes in a later frame, if the widget is still there.
    static void CreateCard(Ref<Rectangle> widget, std::function<void(UICardRedDot&)> onResult = nullptr);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
};

}
