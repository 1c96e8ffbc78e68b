/*
 * Loads guild levels and adds up the experience needed to leave each, counted from the first.
 */
#include "client/data/loaders/guild/LoaderGuildLevel.h"

#include <stdexcept>

namespace vanta {

int LoaderGuildLevel::GetGuildMaxLevel() const {
    if (_byLevel.Empty()) throw std::logic_error("guilds have no levels");
    return _byLevel.Keys().back();
}

int64_t LoaderGuildLevel::GetGuildMaxExp() const {
    if (_accumulated.Empty()) throw std::logic_error("guilds cannot rise in level");
    return _accumulated.Values().back();
}

void LoaderGuildLevel::ReadStream() {
    _byLevel = KeyRows(GetDataObjects<GuildLevel>(), &GuildLevel::Level);
    int64_t sum = 0;
    for (const auto& [level, row] : _byLevel) {
        // The first level that cannot be left ends the sums. With Exp 100 and 200 before it, the
        // totals are 100 and 300, and it has none itself.
        if (!row->NextlevelUp) break;
        if (__builtin_add_overflow(sum, row->Exp, &sum)) Fail(*row, "the experience adds up to more than 64 bits hold");
        _accumulated.Add(level, sum);
    }
}

}
