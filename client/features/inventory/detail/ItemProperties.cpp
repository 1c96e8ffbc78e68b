/*
 * Shows the fixed properties of an item as a row of signs that are lit or faint, and explains each
 * by a tooltip when it is touched. Init ties the tooltips to the buttons once, and SetItem then
 * sets the look of the signs for each item. Both walk the same table, so a new property needs just
 * another entry there and its elements in the layout. The safe enchant level is handled apart,
 * because its sign carries a number.
 */
#include "client/features/inventory/detail/ItemProperties.h"

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(ItemProperties);

namespace {

const Color LitWord = *Color::Parse("#E6E1D6");
const Color FaintWord = *Color::Parse("#9AA3B2");

// A sign, and which items have that property.
struct PropertySign {
    std::string_view button;
    std::string_view icon;
    std::string_view select;
    std::string_view text;
    bool (*has)(const ItemData& row);
};

// One reason is enough: a period with an end time, not being equipment, or an entry in the table.
// The table is asked only for equipment without such an end time.
bool StaysAtDeath(const ItemData& row) {
    return row.TimePeriodType == eTimePeriodType::EndTime || !VantaCommon::IsEquipment(row.ItemCategory) ||
           DataManager::Get<LoaderItemNotLossData>().IsItemNotLossData(row.ItemId);
}

constexpr PropertySign propertySigns[] = {
    {"btn_nowarehouseicon", "obj_nowarehouseicon", "obj_nowarehouseselect", "OBRANTIX_IVENTORY_POPUP_STORAGE_AVAILABLE",
     [](const ItemData& row) { return (row.MoveType & static_cast<int32_t>(eItemMoveType::Warehouse)) != 0; }},
    {"btn_deaddropitemicon", "obj_deaddropitemicon", "obj_deaddropitemselect", "OBRANTIX_IVENTORY_POPUP_DEATH_DROP",
     StaysAtDeath},
    {"btn_nolockitemicon", "obj_nolockitemicon", "obj_nolockitemselect", "OBRANTIX_IVENTORY_POPUP_CANNOT_LOCKED",
     [](const ItemData& row) { return row.Lock; }},
    {"btn_noautoitemicon", "obj_noautoitemicon", "obj_noatoitemselect", "OBRANTIX_IVENTORY_POPUP_UNABLE_AUTO",
     [](const ItemData& row) { return row.AutoUse; }},
    {"btn_noremoveitem", "obj_noremoveitemicon", "obj_noremoveitemselect", "OBRANTIX_IVENTORY_POPUP_NOT_REMOVEITEM",
     [](const ItemData& row) { return !row.Remove; }},
};

}

void ItemProperties::Init() {
    // The text is passed as a function and built at the touch, so the tooltip of the safe level
    // tells the value of the item set last.
    auto explain = [this](std::string_view button, auto text) {
        SetButtonClickHandler(button,
                              [this, button, text] { UITooltip::ShowTooltip(text(), Element<Rectangle>(button)); });
    };
    explain("btn_safetyenchanticon",
            [this] { return Localization::Format("OBRANTIX_IVENTORY_POPUP_ENHANCED_SAFETY", _safeLevel); });
    for (const PropertySign& sign : propertySigns) {
        // Keeping a reference is fine here, as the table lasts as long as the program.
        explain(sign.button, [&sign] { return Localization::Get(sign.text); });
    }
}

void ItemProperties::SetItem(const InstanceItem& item) {
    const ItemData& row = *item.itemData();
    // A broken item hides the enchant sign even if its row has an enchant group.
    bool isEnchantable = row.EnchantGroup != 0 && !item.IsBrokenItem();
    _safeLevel = DataManager::Get<LoaderItemEnchantData>().GetMaxSafetyEnchantLevel(row.EnchantGroup);
    SetActive("btn_safetyenchanticon", isEnchantable);
    SetText("txt_safetyenchant", Format("{0}", _safeLevel));
    for (const PropertySign& sign : propertySigns) {
        bool isLit = sign.has(row);
        UIUtil::Interactable(Element<Button>(sign.button), isLit);
        UIUtil::SetUIColor(Element<Image>(sign.icon), isLit);
        SetActive(sign.select, isLit);
        // The label is searched for with inactive ones included, so its colour is right even if it
        // is hidden at the moment.
        UIBaseFunction::SetColor(Element(sign.button)->Find<Label>(Search::WithInactive), isLit ? LitWord : FaintWord);
    }
}

}
