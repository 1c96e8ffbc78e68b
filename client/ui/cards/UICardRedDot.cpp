/*
 * Creates a red dot and hangs it under a widget; if the widget is gone by then, the card is closed
 * and onResult does not run.
 */
#include "client/ui/cards/UICardRedDot.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardRedDot, "UI/Common/UICardRedDot.prefab");

void UICardRedDot::CreateCard(Ref<Rectangle> widget, std::function<void(UICardRedDot&)> onResult) {
    auto place = [widget, onResult = std::move(onResult)](UICardRedDot& card) {
        if (!widget) return card.Close();
        card.Object().SetParent(&widget->Object(), Placing::KeepLocal);
        if (onResult) onResult(card);
    };
    UIManager::Instance().CreateUIAsync<UICardRedDot>(place, false);
}

}
