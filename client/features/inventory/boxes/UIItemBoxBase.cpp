/*
 * Lays out a grid of items in a popup and keeps track of the single one that is picked. A derived
 * popup calls SetUpItems from its Init, then ShowItems for each new set of items; touches come
 * back through OnClickSlot, which picks unless overridden. ShowItems and Pick need the list that
 * SetUpItems stores.
 */
#include "client/features/inventory/boxes/UIItemBoxBase.h"

#include <algorithm>

#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

void UIItemBoxBase::Init() {
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] { OnItemSelectConfirmed(); });
}

void UIItemBoxBase::SetUpSlot(UICardItemSlot& slot, int32_t functions, bool hasDetailButtons) {
    slot.UseFunctions(UICardItemSlot::All, false);
    slot.UseFunctions(functions, true);
    slot.detail = {.posType = ItemDetailRequest::PosType::Right, .isDisabledButton = !hasDetailButtons};
}

void UIItemBoxBase::SetUpItems(std::string_view listKey, int32_t functions, bool hasDetailButtons) {
    _list = Element<ReusableScrollRect>(listKey);
    _list->SetSlotSetup<UICardItemSlotReusable>([this, functions, hasDetailButtons](UICardItemSlotReusable& slot) {
        SetUpSlot(slot, functions, hasDetailButtons);
        slot.OverrideUseFunction([this](const ItemPtr& item) { OnClickSlot(item); }, {});
    });
}

void UIItemBoxBase::ShowItems(const Items& items) {
    constexpr int Columns = 5;
    constexpr int maxScrollCount = 2 * Columns;
    _picked = nullptr;
    // Columns follow the count up to 5: 3 items give 3 columns and 1 line, 7 give 5 columns and 2
    // lines, and 12 keep that size but scroll. An empty grid still has the size of one cell.
    int count = static_cast<int>(items.size());
    int columns = std::clamp(count, 1, Columns);
    int lines = count > Columns ? 2 : 1;
    const ReusableContent& grid = _list->reusableContent();
    Vector2 room{BothSides(grid.padding, Axis::Horizontal), BothSides(grid.padding, Axis::Vertical)};
    // Each cell is counted with its spacing, and one spacing is taken off again because n cells
    // have only n - 1 gaps.
    _list->Element().SetSizeDelta({room.x + columns * (grid.cellSize.x + grid.spacing.x) - grid.spacing.x,
                                   room.y + lines * (grid.cellSize.y + grid.spacing.y) - grid.spacing.y});
    _list->vertical = count > maxScrollCount;
    _list->SetData(items);
    _list->MoveToScroll(0);
}

bool UIItemBoxBase::Pick(const ItemPtr& item) {
    if (!item || item == _picked) return false;
    ItemPtr former = std::exchange(_picked, item);
    // Both flags are set before the redraw, so the two icons never show a tick at the same time.
    item->checkTarget = true;
    if (former) former->checkTarget = false;
    for (const ItemPtr& changed : {former, item}) _list->UpdateData(_list->reusableContent().IndexOf(changed));
    return true;
}

}
