#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "client/features/trade/Autocomplate.h"
#include "client/features/trade/TradeItems.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// The ranks and enchant levels that the player wants to see.
struct TradeSearchOption {
    static constexpr int HighestLevel = 10;

    // A bit for each rank.
    int32_t rankFlag = std::numeric_limits<int32_t>::max();
    int minEnchantLevel = 0;
    // The highest one sets no limit.
    int maxEnchantLevel = HighestLevel;
};

// What narrows the lists of the buy menu.
class TradeFilter {
public:
    using SearchOption = TradeSearchOption;
    enum Kind : int { Rank = 1, Enchant = 2, Name = 4, Class = 8, All = 15 };

    // It applies until the game ends.
    static inline SearchOption searchOption;
    // None lets everything pass.
    eCharacterClass characterClass{};

    // The names that the player has chosen from, and what was typed.
    void SetNames(std::vector<AutocomplateObject> names, std::string text);
    void ClearNames() { SetNames({}, {}); }
    // What is searched for, or empty.
    const std::string& NameText() const;

    // Removes what does not pass.
    template <class Entry>
    void Apply(std::vector<std::shared_ptr<Entry>>& entries, int kinds) const {
        std::erase_if(entries, [&](const std::shared_ptr<Entry>& entry) {
            return !Passes(entry->itemId, entry->itemData, entry->enchantLevel, kinds);
        });
    }

    // 0 for None and Special, which no option lets pass.
    static int32_t GetRankFlag(eItemRank rank);

private:
    bool Passes(int itemId, Row<ItemData> item, int enchantLevel, int kinds) const;
    // Nothing has a name that was searched for in vain.
    bool IsNamed(int itemId) const;

    std::vector<AutocomplateObject> _names;
    std::string _searchString;
};

}
