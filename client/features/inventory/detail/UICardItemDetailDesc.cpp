/*
 * Fills a title and a text, and keeps the tooltip for a later touch. Init binds one handler that
 * reads the member when touched, so it tells what the latest SetData stored.
 */
#include "client/features/inventory/detail/UICardItemDetailDesc.h"

#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailDesc, "UI/Inventory/UICardItemDetailDesc.prefab");

void UICardItemDetailDesc::SetData(std::string_view title, std::string_view name, std::string tooltip,
                                   bool inIsDisabled) {
    SetText("labeltitle", title);
    SetText("labelname", name, inIsDisabled ? Color::FromRgba(0x4C4C4CFF) : Color());
    // This has to be tested before the move below takes the string.
    UIUtil::Interactable(Element<Button>("labelname"), !tooltip.empty());
    _tooltip = std::move(tooltip);
}

void UICardItemDetailDesc::Init() {
    SetButtonClickHandler("labelname", [this] { UITooltip::ShowTooltip(_tooltip, Element<Rectangle>("labelname")); });
}

}
