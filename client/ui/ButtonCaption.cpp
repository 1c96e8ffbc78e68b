/*
 * Changes what a button says or which of two buttons is shown, and calls ChangeMeaning when the
 * player could already see the former one.
 */
#include "client/ui/ButtonCaption.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIBase.h"

namespace vanta {

void ShowCaption(UIBase& view, std::string_view button, std::string_view label, std::string_view textKey) {
    std::string text = Localization::Get(textKey);
    Ref<Label> caption = view.Element<Label>(label);
    Ref<Button> shown = view.Element<Button>(button);
    // An empty caption said nothing before, so the first text is no change of meaning.
    bool saidElse = !caption->Text().empty() && caption->Text() != text;
    if (saidElse && shown->Object().IsActive()) shown->ChangeMeaning();
    caption->SetText(text);
}

void ShowOneOf(UIBase& view, bool isFirst, std::string_view first, std::string_view second) {
    std::string_view former = isFirst ? second : first;
    std::string_view button = isFirst ? first : second;
    // Must be read before the former button is hidden, or it would always be false.
    bool isExchanged = view.Element(former)->IsActive();
    view.SetActive(former, false);
    view.SetActive(button, true);
    if (isExchanged) view.Element<Button>(button)->ChangeMeaning();
}

}
