/*
 * Answers whether a recipe is still on offer and puts the outcome of a craft into words.
 * ToFailText serves both the result window and TellOutcome, which reports by messages alone. All
 * of it works from the recipe and the reply and keeps no state.
 */
#include "client/features/crafting/CraftUtil.h"

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/protocol/Crafting.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// The item is made only to get at its row. An unknown id or a count of 0 says nothing.
void TellGain(int itemId, int64_t count) {
    Row<ItemData> item = InstanceItem(itemId, 1).itemData();
    if (item && count > 0) UIManager::Instance().ShowItemGetMessage(*item, count);
}

}

bool CraftUtil::IsOpen(const CraftingData& recipe) {
    // Goes by the server's time, so a wrong clock on the device does not open or close a recipe.
    return !LoaderCraftingData::IsOver(recipe, TroskUtil::ServerTime());
}

std::string CraftUtil::ToFailText(const CraftingData& recipe, const SC_ItemCraft& reply) {
    if (reply.failCount <= 0 || recipe.FailCraftingItemID <= 0) return {};
    auto nameOf = [](int itemId) { return InstanceItem(itemId, 1).GetNameLocalized(); };
    return Localization::Format("CraftFailErrorMessage", nameOf(recipe.CraftingItemID),
                                nameOf(recipe.FailCraftingItemID), recipe.FailCraftingItemCount);
}

void CraftUtil::TellOutcome(const SC_ItemCraft& reply) {
    UIManager& windows = UIManager::Instance();
    Row<CraftingData> recipe = DataManager::Get<LoaderCraftingData>().GetCraftingData(reply.craftingId);
    // A recipe that the tables do not have ends here too, even if the craft succeeded, since its
    // items cannot be named.
    if (!recipe || reply.result != ePacketCommonResult::Success) return windows.ShowPacketResultMessage(reply.result);
    // Two great successes at 3 items each are reported as 6. Widened first, so that the product
    // cannot overflow an int.
    TellGain(recipe->GreatCraftingItemID, int64_t{recipe->GreatCraftingItemCount} * reply.greatSuccessCount);
    TellGain(recipe->CraftingItemID, int64_t{recipe->CraftingItemCount} * reply.successCount);
    if (reply.failCount <= 0) return;
    std::string left = ToFailText(*recipe, reply);
    std::string failure = Localization::Get("UI_Craft_Fail");
    // If the failures left nothing, the message names the item that was to be made and says that
    // it failed.
    windows.ShowSystemMessage(
        left.empty() ? Format("{0}: {1}", InstanceItem(recipe->CraftingItemID, 1).GetNameLocalized(), failure) : left);
}

}
