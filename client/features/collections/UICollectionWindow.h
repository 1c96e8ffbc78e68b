#pragma once

#include "client/features/collections/CollectionBrowser.h"
#include "client/features/collections/CollectionMaterials.h"
#include "client/features/collections/UICardCollectionList.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// The collections of items, which take them from the bag.
class UICollectionWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Collection, this); }
    void OnClose() override { Close(); }

    // Lists only those that need the item.
    void SetCollectionSearch(int itemId);
    // The bag has changed.
    void UpdateInventory();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    // The filter closes before the window.
    void OnStackBackBtn(BackButton& back) override;

private:
    void BindCards();
    void Select(const CollectionMaterial& material);

    CollectionMaterials _materials;
    // The item that is shown beside the list, if any.
    CollectionMaterial _selected;

    Ref<CollectionBrowser> _browser;
    // The items on all cards, of which one can be selected.
    Ref<ToggleGroup> _items;
};

}
