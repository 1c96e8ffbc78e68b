/*
 * Holds the stock and the bookmarks together and makes list entries from them, whose craftable
 * flag is a snapshot that later changes do not update.
 */
#pragma once

#include "client/features/crafting/CraftStock.h"
#include "client/features/crafting/InstanceCraftingData.h"
#include "client/ui/BookmarkList.h"

namespace vanta {

// What the parts of the crafting screen share.
struct CraftingState {
    CraftStock stock;
    BookmarkList bookmarks{"CraftBookmarkList", ' ', "UI_MainMenu_Making"};

    InstanceCraftingData EntryOf(Row<CraftingData> recipe) const { return {recipe, stock.SufficesFor(*recipe)}; }
};

}
