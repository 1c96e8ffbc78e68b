/*
 * Shows attached options as numbered lines, each with a text and a coloured mark. EnchantUtil
 * makes both from the ids, and the card keeps no copy.
 */
#include "client/features/inventory/detail/UICardItemDetailAttachOptionStat.h"

#include "client/core/item/EnchantUtil.h"
#include "client/core/text/Localization.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailAttachOptionStat, "UI/Inventory/UICardItemDetailAttachOptionStat.prefab");

void UICardItemDetailAttachOptionStat::UiSetData(const std::vector<int32_t>& ids) {
    SetText("attachOptionTitle", Localization::Get("UI_ItemDetail_AttachOption_Desc_Title"));
    std::vector<EnchantUtil::OptionLine> lines = EnchantUtil::GetItemAllAttachOptionsProperty(ids);
    for (size_t i = 0; i < EnchantUtil::UI_ATTACHOPTION_SLOT_MAX_COUNT; ++i) {
        // The keys count from 1 and the list from 0, so lines[0] goes to attachOptionText1 and
        // attachOptionColor1. Slots past the end of the list are hidden.
        std::string text = Format("attachOptionText{0}", i + 1);
        SetActive(text, i < lines.size());
        if (i >= lines.size()) continue;
        SetText(text, lines[i].text);
        SetImageColor(Format("attachOptionColor{0}", i + 1), lines[i].color);
    }
}

}
