#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "client/features/crafting/CraftMaterial.h"
#include "client/features/crafting/CraftingState.h"
#include "client/features/crafting/UICardCraftMaterial.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/Crafting.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// The chosen recipe: what it makes and takes, how many are to be made, and how that goes.
class CraftPanel : public UICard {
public:
    // The player wants to see the recipe of a material, or to buy one.
    std::function<void(int recipeId)> onLink;
    std::function<void(int itemId)> onExchange;
    // A craft has begun or ended.
    std::function<void(bool isCrafting)> onCraft;

    void SetState(CraftingState& state) { _state = &state; }

    // The recipe (CraftPanel.cpp).

    // Null if there is none.
    Row<CraftingData> Recipe() const { return _currentSelectCraftData; }
    void ShowCraftingItem(Row<CraftingData> recipe);
    // What the player has may have changed.
    void UpdateCount();

    // How many (CraftPanelAmount.cpp).

    // As many as the materials, the gold and a stack allow.
    int GetCanMaxCraftCount() const;
    // How often the recipe can still be used.
    void TakeLimit(const SC_CraftingLimit& packet);

    // The craft itself (CraftPanelProgress.cpp).

    // From its start until its result is shown. The recipe stays the same meanwhile.
    bool IsCrafting() const { return _progressCo.Running(); }
    bool IsAwaitingReply() const { return _reply.IsAwaited(); }
    // Only until the request is sent, and never during a lesson.
    void OnBtnCraftingCancel();
    void TakeResult(const SC_ItemCraft& packet, const HiddenOutcome& outcome);
    // The next ones take only an instant.
    void SetProgressbarSkip(bool skip) { _progressbarSkip = skip; }
    bool IsProgressSkip() const { return _progressbarSkip; }

protected:
    void Init() override;

private:
    enum class eCraftingState { None, CraftStart, Requested, CraftNomalEnd, GreatSuccess };

    void ShowProduct();
    void ShowMaterials();
    void ShowMaterialCard(int index, UICardCraftMaterial& card);
    void CloseMaterialButtonGroup();
    void OnMaterialChange(size_t index);
    void ChangeItemMaterialList(size_t index, const CraftMaterial& material);

    void ShowLimit();
    // How often the recipe can still be used.
    int LimitLeft() const;

    void OnBtnDoCraft();
    // If not, the player is told why.
    bool CheckCraft() const;
    // The key of what forbids it, or empty.
    std::string_view FindObstacle() const;
    // A double tap on the button that was there until now.
    bool IsSecondTap() const;
    void SetStateEffect(eCraftingState state);
    void EndCraft();
    Routine ProgressCo(float craftTime);
    Routine ResultItemViewEvent(SC_ItemCraft result, HiddenOutcome outcome);
    // A bar fills while an effect turns once.
    Routine Fill(std::string_view bar, std::string_view effect, float seconds);
    void SendPacket();
    static void ShowResults(const SC_ItemCraft& result, const HiddenOutcome& outcome);

    CraftingState* _state = nullptr;
    Row<CraftingData> _currentSelectCraftData;
    // In the order of the table.
    std::vector<CraftMaterial> _materials;
    // Their items, as the server gets them: a substitute comes after those that were there before.
    std::vector<int32_t> _currentCraftingMaterialList;
    std::optional<CachedCards<UICardCraftMaterial>> _uiCraftMaterial;

    Ref<AmountPicker> _amount;
    // Unknown until the server has told.
    std::optional<int> _limitItemCraftCount;

    RoutineHandle _progressCo;
    eCraftingState _curCraftingState{};
    // By real time: when the buttons for crafting and cancelling have changed places.
    double _buttonsChangedAt = 0;
    bool _progressbarSkip = false;
    AwaitedReply _reply;
};

}
