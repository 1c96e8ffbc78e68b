/*
 * Keeps one selected material in step between the cards of the browser and the info view beside
 * them. A card's choice goes through Select, which stores it and passes it to the info view;
 * closing that view clears it again. While the window is shown, a change of the bag refreshes the
 * materials, then the browser, then the selected item.
 */
#include "client/features/collections/UICollectionWindow.h"

#include "client/core/item/InstanceItem.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/RedDotManager.h"

namespace vanta {

REGISTER_KIND(UICollectionWindow, "UI/Collection/UICollectionWindow.prefab");

void UICollectionWindow::Init() {
    IsUseBackButton = true;
    _browser = Element<CollectionBrowser>("obj_browser");
    _browser->onCheck = [this](const InstanceCollectionData& collection) { return _materials.Check(collection); };
    BindCards();
    _browser->Info().onItemClosed = [this] {
        _selected = {};
        _items->SwitchAllOff();
    };
}

void UICollectionWindow::BindCards() {
    _items = Element<ToggleGroup>("obj_collectionlistcontent");
    _browser->SetUp<UICardCollectionList>(eCollectionType::Item, [this](UICardCollectionList& card) {
        card.SetToggleGroup(_items);
        card.onSelect = [this](const CollectionMaterial& material) { Select(material); };
        // Reads the selection when the card asks, not when the cards are set up.
        card.onShowNeeds = [this](UICardCollectionList& shown) { shown.SetCollectionSlotNow(_materials, _selected); };
    });
}

void UICollectionWindow::OnShow() {
    SetTopBar();
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateInventory(); });
    // Changes are not listened for while the window is hidden, so the materials are read again
    // here.
    _materials.Refresh();
}

void UICollectionWindow::OnHide() {
    // The player has seen what could be added.
    if (RedDotManager* dots = RedDotManager::Existing()) dots->RemoveDirty(eRedDotFlag::Collection);
}

void UICollectionWindow::OnStackBackBtn(BackButton& back) {
    if (_browser->CloseFilter()) back = {false, false};
}

void UICollectionWindow::SetCollectionSearch(int itemId) {
    _browser->Search(itemId, InstanceItem(itemId, 1).GetNameLocalized());
}

void UICollectionWindow::UpdateInventory() {
    // This comes before the browser's refresh, whose onCheck asks _materials.
    _materials.Refresh();
    _browser->Refresh();
    // The one that is shown may have come or gone.
    CollectionPtr collection = CollectionContents::Instance().GetCollectionData(_selected.collectionId);
    if (!collection) return;
    CollectionMaterial material = _materials.Find(*collection, _selected.need);
    // Select also stores the new state, so the next change of the bag is compared with that.
    if (material != _selected) Select(material);
}

void UICollectionWindow::Select(const CollectionMaterial& material) {
    _selected = material;
    _browser->Info().SetCollectionItemInfo(material);
}

}
