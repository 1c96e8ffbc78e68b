/*
 * Fills one line of the reel with the name and the value of an option, or with the text for an
 * empty slot.
 */
#include "client/features/enchant/UICardAttachOptionRoll.h"

#include "client/core/item/EnchantUtil.h"
#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Label.h"

namespace vanta {

REGISTER_KIND(UICardAttachOptionRoll, "UI/Enchant/UICardItemAttachOptionRoll.prefab");

void UICardAttachOptionRoll::UpdateItemData(const ListData& data) {
    // Entries of another type are ignored, and the line keeps what it showed.
    if (!data.Is<EnchantUtil::AttachableOption>()) return;
    const auto& entry = *data.Get<EnchantUtil::AttachableOption>();
    if (entry.option.stat == eStatType::None) {
        _attachOptionNameText->SetText(Localization::Get("UI_AttachOption_EmptySlot"));
        // Lines are reused while the reel turns, so the value of the entry before has to be wiped.
        // The color needs no reset, since the next real option sets its own.
        _attachOptionValueText->SetText("");
        return;
    }
    _attachOptionNameText->SetText(UIUtil::GetStatName(entry.option.stat));
    _attachOptionValueText->SetText(EnchantUtil::ToValueText(entry.option));
    _attachOptionValueText->SetColor(EnchantUtil::GetStatColor(entry.color));
}

void UICardAttachOptionRoll::Init() {
    _attachOptionNameText = Element<Label>("attachOptionNameText");
    _attachOptionValueText = Element<Label>("attachOptionValueText");
}

}
