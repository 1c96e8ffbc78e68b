#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

// Experience is counted in thousandths of what is shown.
class LoaderGuildLevel : public BaseLoader {
public:
    Row<GuildLevel> GetGuildLevelData(int level) const { return _byLevel[level]; }
    // What it takes to leave the level: from its start, and from the start of the first one.
    int64_t GetGuildExp(int level) const { return CellOf(_byLevel[level], &GuildLevel::Exp); }
    int64_t GetGuildAccumExp(int level) const { return _accumulated[level]; }

    // That of the last row. Throws std::logic_error if there is none.
    int GetGuildMaxLevel() const;
    // From the first level to the last. Throws std::logic_error if no level can be left.
    int64_t GetGuildMaxExp() const;

private:
    void ReadStream() override;

    RowMap<int, GuildLevel> _byLevel;
    Lookup<int, int64_t> _accumulated;
};

}
