/*
 * Passes clicks to onClick, which the owner must set beforehand, and writes the name for both
 * looks.
 */
#include "client/ui/cards/UICardCategory.h"

namespace vanta {

void UICardCategory::Init() {
    SetButtonClickHandler("btn_category", [this] { onClick(); });
}

void UICardCategory::ShowName(std::string_view name) {
    SetText("txt_name_select", name);
    SetText("txt_name_unselect", name);
}

}
