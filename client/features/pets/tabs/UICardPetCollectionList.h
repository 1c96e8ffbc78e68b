#pragma once

#include <vector>

#include "client/features/collections/CollectionCard.h"
#include "client/features/pets/UICardPetSlot.h"

namespace vanta {

// A collection with the pets that it needs. Those that are not registered yet are dimmed.
class UICardPetCollectionList : public CollectionCard {
public:
    void ShowNeeds() override;

protected:
    void Init() override;

private:
    std::vector<Ref<UICardPetSlot>> _slots;
};

}
