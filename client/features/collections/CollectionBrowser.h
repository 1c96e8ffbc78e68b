#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "client/data/Lookup.h"
#include "client/features/collections/CollectionCard.h"
#include "client/features/collections/CollectionMaterials.h"
#include "client/features/collections/UICollectionCategory.h"
#include "client/features/collections/UICollectionEffectFilter.h"
#include "client/features/collections/UICollectionInfo.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Lists collections of items or of pets: by category, by how far they are, by what they add, or by something that they
// need. It comes with UI/Collection/Browser.frame, and begins anew whenever it is shown.
class CollectionBrowser : public UICard {
public:
    // What the player could add to a collection; nothing if this is null. Such collections come first, and their
    // categories have a red dot.
    std::function<CollectionMaterials::eRegister(const InstanceCollectionData&)> onCheck;

    // For the owner's Init. Card is a CollectionCard.
    template <class Card>
    void SetUp(eCollectionType type, std::function<void(Card&)> setup = nullptr) {
        _type = type;
        _list->LoadBaseItem<Card>([this, setup = std::move(setup)](Card& card) {
            card.onBookmark = [this](int id, bool isMarked) { AppendOrRemoveBookmark(id, isMarked); };
            if (setup) setup(card);
        });
    }
    UICollectionInfo& Info() const { return *_info; }

    // Lists only those that need the item or pet.
    void Search(int id, std::string_view name);
    // What the player could add has changed.
    void Refresh() override;
    // False if it was closed already.
    bool CloseFilter();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    using SubType = eCollectionSubCategoryType;

    void BindSubTabs();
    void BindFilter();
    void BindInfo();
    void CreateMainCategory();
    void OnCategory(eCategoryType category);
    void OnSubCategoryEvent(SubType subType);
    // Another category or tab.
    void ShowChosen();
    void OnFilter(int filterId);
    void SetCategory(eCategoryType category, SubType subType);
    // What is open for a time only is neither marked nor of failures, and no pet is of failures.
    bool HasSubTab(eCategoryType category, SubType subType) const;

    // All categories again, with one filter or search, or neither.
    void ShowAllOf(int filterId, std::vector<int> searchedIds);
    void SetFilter(int filterId);
    void ShowCollectionEffectFilter(bool isShown);

    void CollectionItemList();
    bool Passes(const InstanceCollectionData& collection) const;
    void FindRegistrable();
    // Which one is chosen, and where something could be added.
    void ShowCategories();
    // The server has told of some collections.
    void UpdateDisplayCollectionData();
    std::vector<Ref<CollectionCard>> Cards() const;
    void SubTapBookMarkText();
    void AppendOrRemoveBookmark(int collectionId, bool isMarked);

    eCollectionType _type = eCollectionType::Item;
    std::vector<CollectionPtr> _collections;
    // By the id of the collection.
    Lookup<int, CollectionMaterials::eRegister> _registrable;
    eCategoryType _currentMainCategory{};
    SubType _currentSubItemType{};
    int _currentFilterId = UICollectionEffectFilter::ALLEFFECT_INDEX;
    // Empty unless something is searched for.
    std::vector<int> _searchItemIdList;

    std::optional<CachedCards<UICollectionCategory>> _uiMainCategory;
    Ref<ReusableScrollRect> _list;
    Ref<UICollectionInfo> _info;
    Ref<UICollectionEffectFilter> _filter;
};

}
