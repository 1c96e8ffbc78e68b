#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/features/crafting/UICardCraftItemList.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// Recipes that the main page suggests: the first one with its materials, and the others in a list.
class CraftSuggestions : public UICard {
public:
    using Recipes = std::vector<InstanceCraftingData>;

    // On the first one.
    std::function<void(int recipeId)> onClick;
    // Sets up a card of the list.
    std::function<void(UICardCraftItemList&)> setUp;

    void Show(Recipes recipes);
    // The marks of the cards may have changed.
    void ShowMarks();

protected:
    void Init() override;

private:
    void OpenFirst();
    void ShowFirst();

    Recipes _recipes;
    std::optional<ItemRow> _materials;
    std::optional<CachedCards<UICardCraftItemList>> _others;
};

}
