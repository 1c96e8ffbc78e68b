#pragma once

#include <functional>
#include <optional>

#include "client/features/crafting/CraftSuggestions.h"
#include "client/features/crafting/CraftingState.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The first page of the crafting screen: the bookmarks, and what would improve the player's equipment: for each slot
// the rarest of all, and the first that is rarer than what is worn there.
class CraftMainPage : public UICard {
public:
    std::function<void(int recipeId)> onClick;

    void SetState(CraftingState& state) { _state = &state; }
    void SetMainPage();

protected:
    void Init() override;

private:
    void CreateBookmarkList();
    void ShowSuggestions();
    void SetUpCard(UICardCraftItemList& card);

    CraftingState* _state = nullptr;
    std::optional<CachedCards<UICardCraftItemList>> _bookmarks;
    Ref<CraftSuggestions> _best;
    Ref<CraftSuggestions> _recommended;
};

}
