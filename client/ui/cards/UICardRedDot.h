#pragma once

#include <functional>

#include "client/ui/UIBase.h"

namespace vanta {

// A red dot for an element whose template has none.
class UICardRedDot : public UICard {
public:
    // The card is created in a later frame, if the widget still exists.
    static void CreateCard(Ref<Rectangle> widget, std::function<void(UICardRedDot&)> onResult = nullptr);
};

}
