#pragma once

#include <functional>

#include "client/features/collections/InstanceCollectionData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A collection in the list of a CollectionBrowser. Its template uses UI/Collection/Card.frame, in which the cards of
// items and of pets show what they need.
class CollectionCard : public UICard, public IReusableItem {
public:
    std::function<void(int collectionId, bool isMarked)> onBookmark;

    // An InstanceCollectionData.
    void UpdateItemData(const ListData& data) override;
    // Null while it is empty.
    const CollectionPtr& Collection() const { return _collection; }

    virtual void ShowNeeds() = 0;
    void ShowBookmark();

protected:
    void Init() override;

private:
    void ShowPeriod();

    CollectionPtr _collection;
};

}
