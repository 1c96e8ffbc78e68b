/*
 * Decides which crests a guild may use, from its level or its ranking, and loads and checks the
 * crest table. The default list for new guilds goes through the same rule as any other crest, so
 * the two cannot drift apart.
 */
#include "client/data/loaders/guild/LoaderGuildCrest.h"

#include <algorithm>

namespace vanta {

bool LoaderGuildCrest::IsUseableCrest(int crestId, int guildLevel, int guildRanking) const {
    Row<GuildCrest> crest = _byId[crestId];
    if (!crest) return false;
    if (crest->CrestGetType == eGetType::GuildLevel) return guildLevel >= crest->CrestGetTypeValue;
    // With a value of 3, rankings 1 to 3 may use the crest. The test above 0 keeps out unranked
    // guilds, which would otherwise pass as the best.
    return crest->CrestGetType == eGetType::Rank && guildRanking > 0 && guildRanking <= crest->CrestGetTypeValue;
}

bool LoaderGuildCrest::HasOpenCrestByLevel(int guildLevel) const {
    return std::ranges::any_of(_rows, [&](const GuildCrest& crest) {
        return crest.CrestGetType == eGetType::GuildLevel && crest.CrestGetTypeValue == guildLevel;
    });
}

RowList<GuildCrest> LoaderGuildCrest::GetGuildCreateDefaultCrestList() const {
    // Level 1 and no ranking leave just the level crests with a value of 1 or less.
    return _rows.Where([&](const GuildCrest& crest) { return IsUseableCrest(crest.Id, 1, 0); });
}

void LoaderGuildCrest::ReadStream() {
    _rows = GetDataObjects<GuildCrest>();
    _byId = KeyRows(_rows, &GuildCrest::Id);
}

void LoaderGuildCrest::Check() const {
    for (const GuildCrest& crest : _rows) {
        // A crest from an item needs a group, as 0 stands for none.
        if (crest.CrestGetType == eGetType::Item && crest.CrestGroup == 0) {
            Report(crest, " 아이템 획득 방식에서 crestGroup가 0이 존재 guildCrest id:{0}", crest.Id);
        }
    }
}

}
