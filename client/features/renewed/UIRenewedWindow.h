#pragma once

#include <string_view>
#include <vector>

#include "client/combat/CoolTime.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/InventoryScrollView.h"
#include "client/features/renewed/UICardRenewedSlot.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// In it the player appraises and restores broken items. The chosen one is in the middle, and around it are the
// materials that it needs, in a layout for each number of them.
//
// From the request to restore it until the result is open, the window does not show what has changed in the bag.
class UIRenewedWindow : public UIBase, public ITopBar {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;
    enum class eMenuTab { All, Equip, Consume, Etc };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Renewed, this); }
    void OnClose() override { Close(); }

    // Chooses an item, if it is broken.
    void SetData(const ItemPtr& item);
    void UpdateInventory(const Items& changedItems);

    // This item has its materials now.
    void ProcessItemAppraisal(const ItemPtr& item);
    // Shows how it is done, and then the result.
    void ProcessItemRenewed(bool isRenewed);
    // Its buttons can be touched unless a request is under way.
    void ShowWhetherFree();
    // While it is on, the window takes no touch.
    void SetCollider(bool enable) { SetActive("obj_collider", enable); }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    struct Layout {
        Ref<SceneObject> group;
        std::vector<Ref<SceneObject>> slots;
        // What shines at a material of which the player has enough.
        std::vector<Ref<SceneObject>> markers;
    };

    // What appraising the chosen item takes. One that is not in the tables costs nothing, and the server decides.
    struct AppraisalCost {
        int gold = 0;
        int64_t heldLetters = 0;
        bool hasLetter = true;
        std::string letterName;
    };

    void InitList();
    void InitLayouts();

    void OnChangedInvenMenu(eMenuTab tab, bool isOn);
    void RefreshInventoryItemDatas(const Items& changedItems = {});
    void UpdateListCard(const ItemPtr& item);

    void ChooseItem(const ItemPtr& item);
    // It has changed in the bag, or is gone.
    void UpdateChosen();
    // Nothing is chosen any more.
    void Clear();
    void ShowChosen();
    AppraisalCost GetAppraisalCost() const;
    int GetRestoreCost() const;
    void ShowCosts();
    void ShowLetterGrade();

    void ShowMaterials();
    void ClearMaterials();
    Routine PresentMaterials();
    void PlayLayout(std::string_view clipEnding);

    void OnEstimate();
    void PauseAppraisal();
    void OnRestore();
    // From the request until the result is open.
    bool IsRestoring() const;
    Routine Restore(bool isRenewed);
    Routine TakeChangesAfterRestoring();

    Ref<InventoryScrollView> _grid;
    eMenuTab _tab = eMenuTab::All;

    // The bag's own; null if none is chosen.
    ItemPtr _item;
    Ref<UICardItemSlot> _itemCard;
    std::vector<Ref<UICardRenewedSlot>> _materialCards;
    // By the number of materials, from 1 on.
    std::vector<Layout> _layouts;
    // Null if no materials are shown.
    const Layout* _layout = nullptr;
    // Its id, or 0.
    int32_t _shownSet = 0;
    RoutineHandle _coMaterials;

    std::string_view _letterSprite;
    Color _payableColor;
    Color _unpayableColor;
    CoolTime _appraisalPause;
    bool _hasToldOfPause = false;

    // While the effect plays and the result loads.
    bool _isResultHidden = false;
    // Until the result is closed.
    bool _isPresenting = false;
    RoutineHandle _coRestore;
    Items _heldChanges;
    RoutineHandle _coHeldChanges;
};

}
