#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/data/StatOption.h"
#include "client/features/collections/CollectionMaterials.h"
#include "client/features/trade/Autocomplate.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// A stat that complete collections add.
class UICardCollectionEffectInfo : public UICard {
public:
    void SetData(const StatOption& option);
};

// Beside a list of collections: how many are complete, what they add, or one of their items. It also has the buttons
// for the list's search.
class UICollectionInfo : public UICard {
public:
    using Names = std::vector<AutocomplateObject>;

    std::function<void(const Names&)> onSearch;
    std::function<void()> onReset;
    // The item is not shown any more.
    std::function<void()> onItemClosed;

    void SetCollectionType(eCollectionType type);
    // Counts again, and leaves an item that is shown.
    void UpdateUI();
    // Counts again. An item that is shown stays, unless it is what has been registered.
    void OnCollectionsChanged();
    void SetCollectionItemInfo(const CollectionMaterial& material);
    // Shows the counts, and that nothing is searched for.
    void CollectionInfoDefault();
    void SetCollectionInfoSearch(std::string_view name) { SetText("obj_searchtext", name); }

protected:
    void Init() override;

private:
    void ShowView(std::string_view view);
    void SetCollectionStatus();
    void ShowCounts();
    void SetCircleRate(std::string_view key, int value, int total);
    void SetCollectionEffect();
    void OnBtnItemDetailsClose();
    void CollectionItemSearch();
    void OnBtnMaterialItemTradeSearch();
    void OnBtnMaterialItemRegister();

    eCollectionType _collectionType = eCollectionType::Item;
    std::optional<CachedCards<UICardCollectionEffectInfo>> _effects;
    CollectionMaterial _material;
};

}
