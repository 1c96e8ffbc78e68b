#pragma once

#include <map>
#include <memory>
#include <string_view>

#include "client/features/character/UIStatLists.h"
#include "client/features/character/UIStatPoints.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/Item.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

// The character sheet: what the player's character wears, its stats, and the points that it can give to them. It takes
// the place of the HUD, and shows the character through a camera of its own.
class UIWidgetStatEquips : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Center; }
    int OrderInHierachy() const override { return 10; }

    // All of it.
    void UpdateUI();
    void UpdateEquipSlot();
    // Made before the lists, which use it.
    const std::shared_ptr<UIStatPoints>& Points() const { return _points; }
    void SetStatToggleOffAll() { _lists->SetStatToggleOffAll(); }

    // Requests the other equipment set. False, with a message, if the last request was too short a time ago.
    static bool EquipSwitching(eEquipSetType equipSet);

protected:
    void Init() override;
    void OnLoadAfter() override;
    void OnShow() override;
    void OnHide() override;
    void OnDelete() override;

private:
    template <class Page>
    using SlotCards = std::map<Page, Ref<UICardItemSlot>>;

    void InitTopBar();
    void InitSets();
    Routine coOpen();
    bool IsShowingUI() const;

    template <class Page>
    void InitEquipSlotPage(SlotCards<Page>& dicPage);
    void Place(UICardItemSlot& card, std::string_view slot);
    static void OnItemToggleChanged(bool enable);
    void OnChangedPage(int page);

    void OnBtnSwitch(eEquipSetType equipSet);
    Routine coSwitchCooldown();
    void ShowCooldown(float done);

    void UpdateInventoryFillRate();

    // Both are active while the sheet is shown.
    std::shared_ptr<UIStatPoints> _points;
    std::shared_ptr<UIStatLists> _lists;
    Ref<FadeGroup> _fade;
    SlotCards<UIEquipSlotPage1> _dicEquipSlotCards1;
    SlotCards<UIEquipSlotPage2> _dicEquipSlotCards2;
    RoutineHandle _coSwitchCooldown;
    float _inventoryFillRate = 0;
};

}
