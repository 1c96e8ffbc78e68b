#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/core/item/InstanceItem.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemDetailRequest.h"
#include "client/ui/widgets/LongPressButton.h"
#include "client/ui/widgets/LongPressToggle.h"

namespace vanta {

class UICardInventoryGroup;

// An item's icon, wherever one is shown. Its flags select its marks and how it reacts to touch. It never changes the
// item, and except for the cooldown it is refreshed only on request.
//
// It comes out of the pool as its last owner left it, except for the callbacks, the toggle group and the way in which
// its details open.
class UICardItemSlot : public UICard, public PoolableUI {
public:
    using ItemPtr = std::shared_ptr<InstanceItem>;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("OnClickByForce", &UICardItemSlot::OnClickByForce);
    }

    // Bit flags.
    enum Functions : int32_t {
        // A click uses the item; with Selectable, a click on the card that is selected.
        Usable = 1 << 1,
        Selectable = 1 << 2,
        LongPressDetailInfo = 1 << 3,
        Cooldown = 1 << 4,
        SimpleTooltip = 1 << 5,
        StackText = 1 << 10,
        // The selected card shows what a click would do.
        UseableText = 1 << 11,
        NewItemIcon = 1 << 12,
        EquippedIcon = 1 << 13,
        CanNotUseImage = 1 << 14,
        GradeBackground = 1 << 15,
        Locked = 1 << 16,
        // Only without Locked.
        LockButton = 1 << 17,
        EnchantLevel = 1 << 18,
        IconRaycast = 1 << 19,
        CheckTarget = 1 << 20,
        AttachedOption = 1 << 21,
        Broken = 1 << 22,
        GreyEmptyIcon = 1 << 23,
        ApprisalIcon = 1 << 24,
        QuickSlotEmpty = 1 << 25,
        All = INT32_MAX,

        DISPLAY_ITEM_SLOT_ATTR = SimpleTooltip | StackText | GradeBackground | EnchantLevel | AttachedOption | Broken,
        REWARD_ITEM_SLOT_ATTR = DISPLAY_ITEM_SLOT_ATTR | LongPressDetailInfo | IconRaycast | ApprisalIcon,
        QUICK_SLOT_ITEM = Usable | StackText | EquippedIcon | CanNotUseImage | GradeBackground | EnchantLevel |
                          IconRaycast | AttachedOption | Broken | QuickSlotEmpty,
        INVEN_SLOT_ITEM = All & ~(GreyEmptyIcon | QuickSlotEmpty),
    };

    // While the bag overflows, an empty card says so.
    bool IsUseOverSlot = false;
    // Options for the detail popup that a long press opens.
    ItemDetailRequest detail;

    // Display (UICardItemSlotMarks.cpp).

    const ItemPtr& Item() const { return _item; }
    void SetData(ItemPtr data);
    // Outside of a zone it only shows whether there is an item.
    void UpdateData();
    void UseFunctions(int32_t options, bool enable, bool updateImmediately = false);
    // Has these flags and no others, and opens its details in the centre.
    void SetUp(int32_t options);
    // True if any of the flags is set.
    bool Has(int32_t options) const { return (_func & options) != 0; }
    bool IconLoaded();

    // Until the card is refreshed.
    void SetSelectInfo(bool shown) { SetActive("btn_select", shown); }
    void SetCompleteData(bool shown) { SetActive("disabled", shown); }
    void SetRedDot(bool shown) { SetActive("newItem", shown); }
    void SetCollectionComplete(bool shown) { SetActive("obj_collectioncomplete", shown); }
    void SetCollectionRegister(bool shown) { SetActive("obj_collectionregister", shown); }
    void SetCheckIcon(bool shown) { SetActive("check", shown); }
    void SetGreyEmptyIcon(bool shown) { SetActive("enchantEmptyIcon", shown); }
    bool IsCheckIcon() { return Element("check")->IsActiveSelf(); }

    void SetEnchantColor(bool isRed);
    // Of the grade's frame and that of the selection.
    void GradeScale(Vector2 size);
    // The centre of its top edge.
    Vector3 GetWorldTopPos() const;

    // Behaviour (UICardItemSlot.cpp).

    // These override the item's name, the bag's use action, and the class and level check.
    void OverrideTooltip(std::string text) { _customTooltip = std::move(text); }
    // A click on the empty card runs it with null.
    void OverrideUseFunction(std::function<void(const ItemPtr&)> func, std::string text);
    void OverrideCanUseCheckFunction(std::function<bool(const InstanceItem&)> func) { _customCanUse = std::move(func); }
    // Without a group the callback is dropped as well.
    void SetToggleGroup(Ref<ToggleGroup> toggleGroup, std::function<void(UICardItemSlot&, bool)> changeCallback);

    bool IsSelected() const { return _toggle->IsOn(); }
    const Ref<LongPressToggle>& GetSelectToggle() const { return _toggle; }
    const Ref<LongPressButton>& ButtonSelect() const { return _btnSelect; }
    // As a tap does: selects it, or clicks it if it is selected.
    void OnClickByForce();
    void ButtonClick();
    void LongPressShowDetail();

    void OnPush() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    bool HasRow() const { return _item && _item->itemData(); }

    void OnToggleChanged(bool enable);
    void EmptyClick();
    void OnLockButton();
    void ShowSimpleTooltip();
    void ShowNotUseMessage();
    void ShowUseText();
    std::string GetUseText() const;

    // Selects which of its three faces is shown.
    void ShowFace(std::string_view key);
    void ShowMarks();
    void ShowTexts();
    std::string StackString() const;
    void ShowGrade();
    void ShowControls();
    void ShowOptions();
    bool CanUse() const;
    void ShowBagState();
    void AttachOverlay(std::string_view holder, bool isLock);
    void DropOverlay();
    void UpdateCooldown();
    Routine CountDown();
    void ShowCooldown(bool shown);

    ItemPtr _item;
    int32_t _func = All;
    Vector2 _defaultSizeDelta;
    Ref<LongPressToggle> _toggle;
    Ref<LongPressButton> _btnSelect;
    std::string_view _gradeSprite;

    std::string _customTooltip;
    std::string _customUseText;
    std::function<bool(const InstanceItem&)> _customCanUse;
    std::function<void(const ItemPtr&)> _customUse;
    std::function<void(UICardItemSlot&, bool)> _onChangCallback;

    Ref<UICardInventoryGroup> _overlay;
    // Incremented when an overlay is dropped, to detect a stale load.
    int _overlayTurn = 0;
    RoutineHandle _cooldownCo;
};

}
