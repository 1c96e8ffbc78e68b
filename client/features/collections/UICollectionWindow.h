#pragma once

#include <optional>
#include <vector>

#include "client/data/Lookup.h"
#include "client/features/collections/CollectionMaterials.h"
#include "client/features/collections/UICardCollectionList.h"
#include "client/features/collections/UICollectionCategory.h"
#include "client/features/collections/UICollectionEffectFilter.h"
#include "client/features/collections/UICollectionInfo.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The collections of items: by category, by how far they are, by what they add, or by an item that they need.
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
    using SubType = eCollectionSubCategoryType;

    void BindSubTabs();
    void BindCards();
    void BindInfo();
    void CreateMainCategory();
    void OnCategory(eCategoryType category);
    void OnSubCategoryEvent(SubType subType);
    void SetCategory(eCategoryType category, SubType subType);

    // All categories again, with one filter or search, or neither.
    void ShowAllOf(int filterId, std::vector<int> searchedIds);
    void ShowCollectionEffectFilter(bool isShown);

    void CollectionItemList();
    bool Passes(const InstanceCollectionData& collection) const;
    // What could be added now.
    void FindMaterials();
    // Which one is chosen, and where something could be added.
    void ShowCategories();
    // The server has told of some collections.
    void UpdateDisplayCollectionData();
    std::vector<Ref<UICardCollectionList>> Cards() const;
    void SubTapBookMarkText();
    void AppendOrRemoveBookmark(int collectionId, bool isMarked);
    static void ShowBookmark(UICardCollectionList& card);
    void Select(const CollectionMaterial& material);

    std::vector<CollectionPtr> _collections;
    CollectionMaterials _materials;
    // By the id of the collection.
    Lookup<int, CollectionMaterials::eRegister> _registrable;
    eCategoryType _currentMainCategory{};
    SubType _currentSubItemType{};
    int _currentFilterId = UICollectionEffectFilter::ALLEFFECT_INDEX;
    // Empty unless something is searched for.
    std::vector<int> _searchItemIdList;
    // The item that is shown beside the list, if any.
    CollectionMaterial _selected;

    std::optional<CachedCards<UICollectionCategory>> _uiMainCategory;
    Ref<ReusableScrollRect> _list;
    // The items on all cards, of which one can be selected.
    Ref<ToggleGroup> _items;
    Ref<UICollectionInfo> _info;
    Ref<UICollectionEffectFilter> _filter;
};

}
