/*
 * Leaves the whole panel to a CollectionBrowser, which is set up here for pet collections and
 * their cards.
 */
#include "client/features/pets/tabs/UISubPanel_PetCollection.h"

#include "client/features/pets/tabs/UICardPetCollectionList.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetCollection);

void UISubPanel_PetCollection::Init() {
    _browser = Element<CollectionBrowser>("obj_collections");
    _browser->SetUp<UICardPetCollectionList>(eCollectionType::Pet);
}

}
