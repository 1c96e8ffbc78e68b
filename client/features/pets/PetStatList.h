#pragma once

#include <functional>
#include <vector>

#include "client/data/StatOption.h"
#include "client/features/pets/PetUIData.h"
#include "client/ui/cards/UICardSEModule.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What a pet adds to its owner's stats, a line for each.
class PetStatList {
public:
    explicit PetStatList(Ref<SceneObject> content) : _cards(content) {}

    // Those that a young one of its kind does not give are highlighted.
    void Show(const PetUIData& pet);
    // With what its next level adds, or its awakening, if that changes anything.
    void ShowNext(const PetUIData& pet, bool awaken);

private:
    using Fill = std::function<void(UICardSEModule&)>;

    void Add(const StatOption& option, bool isHighlighted);
    void Reload();

    std::vector<Fill> _lines;
    CachedCards<UICardSEModule> _cards;
};

}
