#pragma once

#include <array>
#include <deque>

#include "client/data/Row.h"
#include "client/features/hud/notices/UIHUDNewItemIcon.h"

namespace vanta {

// Ordinary items that the player has gained, each for a moment. However many come at once, they are shown one by one;
// the last three are seen.
class UIHUDNewItemNotice : public UIBase {
public:
    // When those before it have been shown. While as many wait as there are slots, none of them joins again.
    void ShowItem(Row<ItemData> item);

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

protected:
    static constexpr int MaxSlotCount = 3;

    void Init() override;
    void OnShow() override;
    void OnHide() override;

    // From one item to the next, in seconds.
    virtual float Beat() const { return 0.25f; }
    // To the next slot, in seconds.
    virtual float SlideTime() const { return 0; }
    // The slot for a new one. Slot 0 is free by then.
    virtual int GetSlot() const { return 0; }
    bool IsTaken(int slot) const { return static_cast<bool>(_slots[slot].icon); }

private:
    struct Slot {
        Ref<SceneObject> place;
        Ref<UIHUDNewItemIcon> icon;
    };

    Routine coUpdate();
    void Process(const ItemData& item);
    void MoveItemSlot();
    void PushItem(Ref<UIHUDNewItemIcon> icon);

    std::array<Slot, MaxSlotCount> _slots;
    std::deque<Ref<UIHUDNewItemIcon>> _idleIcons;
    std::deque<Row<ItemData>> _pushItems;
    RoutineHandle _coUpdate;
};

}
