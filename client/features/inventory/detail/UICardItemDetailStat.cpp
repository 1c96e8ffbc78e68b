/*
 * Fills a title and two texts side by side, and keeps the tooltip that the handler from Init reads
 * at each touch. A later SetData thus changes the tooltip without binding again.
 */
#include "client/features/inventory/detail/UICardItemDetailStat.h"

#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailStat, "UI/Inventory/UICardItemDetailStat.prefab");

void UICardItemDetailStat::SetData(std::string_view title, std::string_view name, std::string_view values,
                                   std::string tooltip) {
    SetText("labeltitle", title);
    SetText("labelname", name);
    SetText("labelvalue", values);
    // The parameter is still whole here; the move comes after.
    UIUtil::Interactable(Element<Button>("labelname"), !tooltip.empty());
    _tooltip = std::move(tooltip);
}

void UICardItemDetailStat::Init() {
    SetButtonClickHandler("labelname", [this] { UITooltip::ShowTooltip(_tooltip, Element<Rectangle>("labelname")); });
}

}
