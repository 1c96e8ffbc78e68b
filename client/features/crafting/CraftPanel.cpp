/*
 * Shows one recipe with its product, its materials and the amount to make. ShowCraftingItem
 * rebuilds the list of materials and then leaves the rest to the amount picker, whose onChanged
 * redraws the material cards and decides whether the craft button can be used. Replacing a
 * material by a substitute goes through a popup and ends at the same picker. During a craft the
 * recipe and its materials stay fixed.
 */
#include "client/features/crafting/CraftPanel.h"

#include <algorithm>

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/features/crafting/popups/UIPopupItemChange.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(CraftPanel);

namespace {

// Up to this chance it may fail.
constexpr int MayFail = 99;

// For other ranks the name is empty and matches none of the backgrounds, so each of them is
// hidden.
std::string_view BackgroundOf(eItemRank rank) {
    switch (rank) {
        using enum eItemRank;
        case Normal:
        case Quality:
            return "obj_uifxcraftbgnomal";
        case Rare:
            return "obj_uifxcraftbgrare";
        case Epic:
            return "obj_uifxcraftbghero";
        case Legendary:
        case Myth:
            return "obj_uifxcraftbglegend";
        default:
            return {};
    }
}

}

void CraftPanel::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_craftingicon");
    icon->SetUp(LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground);
    _uiCraftMaterial.emplace(Element("obj_materialcontent"));
    _uiCraftMaterial->OnReloaded = [this](int index, UICardCraftMaterial& card) { ShowMaterialCard(index, card); };
    SetButtonClickHandler("btn_closematerial", [this] { CloseMaterialButtonGroup(); }, eUISoundType::closeBtnClick);
    _amount = Element<AmountPicker>("obj_amount");
    // The picker asks for both bounds when it needs them, so they follow the recipe and the
    // materials of the moment.
    _amount->most = [this] { return LimitLeft(); };
    _amount->possible = [this] { return GetCanMaxCraftCount(); };
    _amount->onChanged = [this] { ShowMaterials(); };
    SetButtonClickHandler("btn_craftingbutton", [this] {
        // The second tap of a double tap must not start another craft.
        if (!IsSecondTap()) OnBtnDoCraft();
    });
    SetButtonClickHandler("btn_craftingcancel", [this] {
        if (!IsSecondTap()) OnBtnCraftingCancel();
    });
    SetStateEffect(eCraftingState::None);
}

void CraftPanel::ShowCraftingItem(Row<CraftingData> recipe) {
    if (IsCrafting()) return;
    CloseMaterialButtonGroup();
    // Compared before the recipe is overwritten. Showing the same recipe again refreshes the
    // amount, and another one resets it.
    bool isOther = recipe != _currentSelectCraftData;
    _currentSelectCraftData = recipe;
    _materials.clear();
    _currentCraftingMaterialList.clear();
    _limitItemCraftCount.reset();
    SetActive("obj_Middle", static_cast<bool>(recipe));
    SetActive("obj_MaterialList", static_cast<bool>(recipe));
    // Also those that are still loading.
    if (!recipe) return _uiCraftMaterial->Reload(0);
    for (Row<CraftingMaterial> line :
         DataManager::Get<LoaderCraftingMaterial>().GetMaterialItemList(recipe->MaterialGroupId)) {
        // The choice stays 0, so each line starts with its main item.
        _materials.push_back({line});
        _currentCraftingMaterialList.push_back(_materials.back().ItemId());
    }
    ShowProduct();
    ShowLimit();
    isOther ? _amount->Reset() : _amount->Refresh();
    UIExtension::MoveToTop(Element<ScrollView>("scroll_materials"));
}

void CraftPanel::UpdateCount() {
    if (_currentSelectCraftData) _amount->Refresh();
}

void CraftPanel::ShowProduct() {
    const CraftingData& recipe = *_currentSelectCraftData;
    auto product = std::make_shared<InstanceItem>(recipe.CraftingItemID, recipe.CraftingItemCount);
    // Rank and name are read before the product is moved into the slot.
    eItemRank rank = CellOf(product->itemData(), &ItemData::ItemRank);
    UIUtil::ShowItemName(Element<Label>("txt_craftingname"), *product);
    Element<UICardItemSlot>("obj_craftingicon")->SetData(std::move(product));
    for (std::string_view background :
         {"obj_uifxcraftbgnomal", "obj_uifxcraftbgrare", "obj_uifxcraftbghero", "obj_uifxcraftbglegend"}) {
        SetActive(background, background == BackgroundOf(rank));
    }
    // A sum of 80 + 19 shows the notice, 80 + 20 hides it.
    SetActive("obj_craftfailnotice", recipe.CraftingProp + recipe.CraftingGreatProp <= MayFail);
    SetActive("obj_materialmsg", _materials.empty());
}

void CraftPanel::ShowMaterials() {
    // The gold has a card of its own.
    _uiCraftMaterial->Reload(static_cast<int>(_materials.size()) + 1);
    // A recipe without materials passes, as all_of is true for an empty list. With 4 needed per
    // craft and an amount of 3, a material needs 12.
    bool hasAll = std::ranges::all_of(_materials, [this](const CraftMaterial& material) {
        return material.Held(_state->stock).Total() >= material.CountFor(_amount->Amount());
    });
    UIUtil::Interactable(Element<Button>("btn_craftingbutton"), hasAll, Element("btn_craftingbuttondisable"));
}

void CraftPanel::ShowMaterialCard(int index, UICardCraftMaterial& card) {
    card.onOpenGroup = [this] { CloseMaterialButtonGroup(); };
    // The card after the last material is the gold: with three materials, that is index 3.
    if (index == std::ssize(_materials)) {
        // Multiplied in 64 bits, because 50,000 times 50,000 would already overflow an int.
        return card.SetGold(int64_t{_currentSelectCraftData->CraftingNeedGold} * _amount->Amount());
    }
    card.onLink = [this](int recipeId) { onLink(recipeId); };
    // Passes on the index, not the material, since the entry at that place may be replaced later.
    card.onChange = [this, index](const CraftMaterial&) { OnMaterialChange(index); };
    card.onExchange = [this](int itemId) { onExchange(itemId); };
    card.SetData(_materials[index], _state->stock, _amount->Amount());
}

void CraftPanel::CloseMaterialButtonGroup() {
    for (const Ref<UICardCraftMaterial>& card : _uiCraftMaterial->Cards()) card->CloseButtonGroup();
}

void CraftPanel::OnMaterialChange(size_t index) {
    UIManager::Instance().ShowUI<UIPopupItemChange>(Guarded([this, index](UIPopupItemChange& popup) {
        // It may have taken until the craft began.
        if (IsCrafting() || index >= _materials.size()) return popup.Close();
        popup.SetData(_materials[index], _state->stock, _amount->Amount());
        popup.onSelect =
            Guarded([this, index](const CraftMaterial& material) { ChangeItemMaterialList(index, material); });
        popup.onLink = Guarded([this](int recipeId) { onLink(recipeId); });
    }));
}

void CraftPanel::ChangeItemMaterialList(size_t index, const CraftMaterial& material) {
    // The old id has to be found before the entry is overwritten. One occurrence is removed, so
    // another line with the same item keeps its own: replacing the first of 11, 12, 11 by 15
    // leaves 12, 11, 15. The order therefore does not follow _materials.
    auto before = std::ranges::find(_currentCraftingMaterialList, _materials[index].ItemId());
    if (before != _currentCraftingMaterialList.end()) _currentCraftingMaterialList.erase(before);
    _materials[index] = material;
    _currentCraftingMaterialList.push_back(material.ItemId());
    // The substitute may be held in another number, so the possible amount is worked out again.
    _amount->Refresh();
}

}
