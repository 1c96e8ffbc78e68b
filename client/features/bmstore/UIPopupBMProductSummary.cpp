/*
 * Looks up the texts before the popup is shown and hands it the finished strings. Without a title
 * key the title label is not touched, so it keeps the text it has.
 */
#include "client/features/bmstore/UIPopupBMProductSummary.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIPopupBMProductSummary, "UI/BMStore/UIPopupBMProductSummary.prefab");

void UIPopupBMProductSummary::Open(std::string_view textKey, std::string_view titleKey) {
    std::string text = UIBaseFunction::ReplaceNewlineString(Localization::Get(textKey));
    std::string title = titleKey.empty() ? std::string() : Localization::Get(titleKey);
    UIManager::Instance().ShowUI<UIPopupBMProductSummary>([text, title](UIPopupBMProductSummary& popup) {
        popup.SetText("txt_summary", text);
        if (!title.empty()) popup.SetText("txt_popupTitle", title);
    });
}

}
