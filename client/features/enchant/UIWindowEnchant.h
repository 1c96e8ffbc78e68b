#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "client/features/inventory/InventoryManager.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/enums/Item.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIViewGroup.h"
#include "client/zone/streaming/SceneryPause.h"

namespace vanta {

class UICardItemSlot;
class UIViewEnchantInventory;
class UIViewEnchantModeAttachOption;
class UIViewEnchantModeBase;
class UIViewEnchantModeNormal;
class UIViewEnchantResult;
class UIViewEnchantSlots;

// Here an item gets a higher level by a scroll, or new options by a material. It consists of views: the items of the
// bag, the two slots, what one of its two modes shows of them, and the result that covers all.
//
// While a request and the presentation of its outcome run, the window is in its direction: it cannot be left, and
// changes of the bag wait.
class UIWindowEnchant : public UIBase, public ITopBar, public IFiresCloseEvent {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }

    // Into the slot that it belongs to, which also selects the mode; nothing happens for null. With `invenTabChange`
    // the list turns to what goes into the other slot.
    void SetItem(const ItemPtr& item, bool invenTabChange);
    void UiSet_WindowMode(eWindowMode mode);
    eWindowMode WindowMode() const;
    void UiRefresh();

    // These have changed in the bag, or are gone with a count of 0.
    void UpdateItemList(const Items& items);
    void ShowEnchantResult(const SC_EnchantItem& reply, const HiddenOutcome& outcome);
    // The item has its new options already.
    void ShowAttachOptionResult(ePacketCommonResult result, const ItemPtr& item, const HiddenOutcome& outcome);
    // The card in the list of an item of the same kind. Null if it is not in sight.
    Ref<UICardItemSlot> GetScrollCard(const InstanceItem& item);
    // The popup beside the guide has closed.
    void CloseGuideDetailTooltip();

    void UiStart_Direction();
    void UiEnd_Direction();
    bool IsDirecting() const { return _direction.has_value(); }

    // These stay for as long as the window.
    UIViewEnchantInventory& ViewInventory() const { return *_viewInventory; }
    UIViewEnchantSlots& ViewSlots() const { return *_viewSlots; }
    UIViewEnchantResult& ViewResult() const { return *_viewResult; }
    UIViewEnchantModeBase& SelectedMode() const;
    UIViewEnchantModeNormal& ModeNormal() const;
    UIViewEnchantModeAttachOption& ModeAttachOption() const;

    void SetTopBar() override;
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    // What the player or the bag changes meanwhile has to wait.
    bool IsBusy() const;
    // The buttons wait for the reply to the last attempt, which may come after its direction.
    void ShowWhetherFree();
    Routine PlaceLater(ItemPtr item, bool invenTabChange);
    Routine ApplyLater();
    void ApplyChanges();

    // Both views of the modes, by eWindowMode.
    std::shared_ptr<UIViewGroup> _viewGroup;
    std::shared_ptr<UIViewEnchantInventory> _viewInventory;
    std::shared_ptr<UIViewEnchantSlots> _viewSlots;
    std::shared_ptr<UIViewEnchantResult> _viewResult;
    std::optional<SceneryPause> _direction;
    // Those that changed in the bag while the window was busy.
    Items _changedItems;
    RoutineHandle _applying;
};

}
