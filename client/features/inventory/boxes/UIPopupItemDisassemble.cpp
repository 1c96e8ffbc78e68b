/*
 * Shows the yield of a disassembly as one grid, with a title that tells how many items were taken
 * apart. The main button of the base, like the other close buttons, only closes it.
 */
#include "client/features/inventory/boxes/UIPopupItemDisassemble.h"

#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIPopupItemDisassemble, "UI/Inventory/UIPopupItemDisassemble.prefab");

void UIPopupItemDisassemble::Init() {
    UIItemBoxBase::Init();
    SetCloseButton("btn_close");
    SetCloseButton("bg_block");
    using enum UICardItemSlot::Functions;
    SetUpItems("scroll_itemresults", Usable | LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground, false);
}

void UIPopupItemDisassemble::ReadySettingData(const std::vector<ItemPacket>& gains, int itemCount) {
    SetText("txt_result", Localization::Get("UI_ItemDisassemble_Confirm_Title") + '\n' +
                              Localization::Format("UI_ItemDisassemble_Result_Desc_1", itemCount));
    // An item may come several times.
    OrderedMap<int32_t, int64_t> counts;
    // Gains are merged by item id, so two packets of 3 and 4 of the same item make one icon. The
    // sum goes through ItemUtil::AddCounts.
    for (const ItemPacket& gain : gains) {
        int64_t& count = counts.GetOrAdd(gain.itemId);
        count = ItemUtil::AddCounts(count, gain.count);
    }
    Items items;
    for (const auto& [itemId, count] : counts) items.push_back(std::make_shared<InstanceItem>(itemId, count));
    ShowItems(items);
}

}
