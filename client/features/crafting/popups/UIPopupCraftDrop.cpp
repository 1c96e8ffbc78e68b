/*
 * Shows a material's icon and name and, below them, one card for each source the item
 * configuration lists for it. Init has to run before SetData, since it creates the card list.
 */
#include "client/features/crafting/popups/UIPopupCraftDrop.h"

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardCraftDrop, "UI/Craft/UICardCraftDrop.prefab");
REGISTER_KIND(UIPopupCraftDrop, "UI/Craft/UIPopupCraftDrop.prefab");

void UIPopupCraftDrop::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("icon");
    icon->SetUp(LongPressDetailInfo | SimpleTooltip | GradeBackground);
    SetCloseButton("btn_close");
    _cards.emplace(Element("obj_content"));
}

void UIPopupCraftDrop::SetData(int materialItemId) {
    auto material = std::make_shared<InstanceItem>(materialItemId, 1);
    // The name is read before the item is moved into the icon, after which the pointer is empty.
    SetText("txt_itemname", material->GetNameLocalized());
    Element<UICardItemSlot>("icon")->SetData(std::move(material));
    std::vector<std::string> sources = DataManager::Get<LoaderItemConfigData>().GetItemGainRoute(materialItemId);
    // The callback stays in the card list after SetData returns, so it holds its own copy of the
    // sources.
    _cards->OnReloaded = [sources](int index, UICardCraftDrop& card) {
        card.SetData(Localization::Get(sources[index]));
    };
    _cards->Reload(static_cast<int>(sources.size()));
}

}
