// How many the player wants to make, and how many can be made.

#include <algorithm>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/crafting/CraftPanel.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

// Only World, Sever and Account have a text of their own. Every other type, None included, gets
// the one for a character, so a new type shows that text until it has a case here.
std::string_view LimitText(eLimitedType type) {
    switch (type) {
        using enum eLimitedType;
        case World:
            return "UI_Craft_LimitemCount_WorldMax";
        case Sever:
            return "UI_Craft_LimitemCount_SeverMax";
        case Account:
            return "UI_Craft_LimitemCount_AccountMax";
        default:
            return "UI_Craft_LimitemCount_CharacterMax";
    }
}

}

// Starts from the loader's maximum and lowers it for the gold and then for each material, so the
// scarcest one decides. With 5000 gold at 1200 each, 4 can be made; a material of which 7 are held
// and 2 are needed brings that down to 3.
int CraftPanel::GetCanMaxCraftCount() const {
    if (!_currentSelectCraftData) return 0;
    const CraftingData& recipe = *_currentSelectCraftData;
    int64_t most = LoaderCraftingData::GetCraftMaxCount(
        &recipe, DataManager::Get<LoaderItemData>().GetItemData(recipe.CraftingItemID));
    auto limit = [&most](int64_t held, int64_t needed) {
        // What costs nothing sets no bound, and skipping it also avoids a division by zero.
        if (needed > 0) most = std::min(most, held / needed);
    };
    limit(CurrencyHelper::Currency().Gold, recipe.CraftingNeedGold);
    for (const CraftMaterial& material : _materials) limit(material.Held(_state->stock).Total(), material.CountFor(1));
    return static_cast<int>(most);
}

// A recipe must be chosen, since it is read without a check.
void CraftPanel::ShowLimit() {
    const CraftingData& recipe = *_currentSelectCraftData;
    bool isCounted = LoaderCraftingData::IsCounted(recipe);
    SetActive("obj_limitcraft", recipe.LimitedType != eLimitedType::None);
    SetActive("txt_limitlocationname", isCounted);
    SetActive("txt_limitlocationcount", isCounted);
    const DateTime& end = recipe.CraftEndDate;
    SetText("txt_limitlocationterm", Format("~ {0}-{1}-{2}", end.Year(), end.Month(), end.Day()));
    if (!isCounted) return;
    SetText("txt_limitlocationname", Localization::Get(LimitText(recipe.LimitedType)));
    // Blank until TakeLimit has the answer, so that the number of the recipe shown before does not
    // stay.
    SetText("txt_limitlocationcount", "");
    NetworkManager::Instance().Send(CS_CraftingLimit{recipe.Id});
}

void CraftPanel::TakeLimit(const SC_CraftingLimit& packet) {
    if (packet.result != ePacketCommonResult::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result, false);
    }
    // The player may have gone on to another recipe while the answer was under way.
    bool isMeant = _currentSelectCraftData && _currentSelectCraftData->Id == packet.craftingId;
    if (!isMeant || !LoaderCraftingData::IsCounted(*_currentSelectCraftData)) return;
    // Stored before the picker is refreshed, so that LimitLeft already gives the new number.
    _limitItemCraftCount = packet.remainCraftingCount;
    SetText("txt_limitlocationcount",
            Localization::Format("UI_Craft_LimitemCount_Max", packet.remainCraftingCount,
                                 _currentSelectCraftData->CraftingCount),
            packet.remainCraftingCount == 0 ? UIUtil::GetImpossibleColor() : Color::FromBytes(196, 188, 173));
    _amount->Refresh();
}

// An unknown limit is no limit here. With 0 instead, FindObstacle would refuse every craft until
// the server has answered.
int CraftPanel::LimitLeft() const {
    return _limitItemCraftCount.value_or(AmountPicker::AsManyAsPossible);
}

}
