/*
 * Tests entries one at a time, where each kind in the bit mask has to pass and a kind left out is
 * ignored, with rank and level limits shared by all filters and names and class held by each.
 */
#include "client/features/trade/TradeFilter.h"

#include <algorithm>
#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"

namespace vanta {

void TradeFilter::SetNames(std::vector<AutocomplateObject> names, std::string text) {
    _names = std::move(names);
    _searchString = std::move(text);
}

const std::string& TradeFilter::NameText() const {
    return _names.size() == 1 ? _names.front().name : _searchString;
}

// A rank of value 3 gives 1 << 2, so 4. The range test keeps other ranks away from the shift.
int32_t TradeFilter::GetRankFlag(eItemRank rank) {
    bool hasFlag = rank >= eItemRank::Normal && rank <= eItemRank::Myth;
    return hasFlag ? 1 << (static_cast<int>(rank) - 1) : 0;
}

bool TradeFilter::IsNamed(int itemId) const {
    bool isSearching = !_names.empty() || !_searchString.empty();
    return !isSearching || std::ranges::count(_names, itemId, &AutocomplateObject::itemId) > 0;
}

bool TradeFilter::Passes(int itemId, Row<ItemData> item, int enchantLevel, int kinds) const {
    const SearchOption& option = searchOption;
    if ((kinds & Rank) != 0 && (GetRankFlag(CellOf(item, &ItemData::ItemRank)) & option.rankFlag) == 0) return false;
    // With the maximum at 10 an item of level 12 still passes; at 9 one of level 10 is dropped.
    bool isAbove = option.maxEnchantLevel < SearchOption::HighestLevel && enchantLevel > option.maxEnchantLevel;
    if ((kinds & Enchant) != 0 && (enchantLevel < option.minEnchantLevel || isAbove)) return false;
    if ((kinds & Name) != 0 && !IsNamed(itemId)) return false;
    return (kinds & Class) == 0 || characterClass == eCharacterClass::None ||
           DataManager::Get<LoaderUseClassData>().IsEnableUse(CellOf(item, &ItemData::ClassType), characterClass);
}

}
