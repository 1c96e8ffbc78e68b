#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

class LoaderGuildCrest : public BaseLoader {
public:
    Row<GuildCrest> GetGuildCrestData(int crestId) const { return _byId[crestId]; }
    // 0 without a crest.
    int GetIconId(int crestId) const { return CellOf(_byId[crestId], &GuildCrest::IconDataId); }
    // False for one that comes from an item. Ranking 0 means unranked.
    bool IsUseableCrest(int crestId, int guildLevel, int guildRanking) const;
    // Whether exactly this level opens one.
    bool HasOpenCrestByLevel(int guildLevel) const;

    // Those that a new guild may choose from.
    RowList<GuildCrest> GetGuildCreateDefaultCrestList() const;
    RowList<GuildCrest> GetGuildCrestList(eView crestViewType) const {
        return _rows.Where(&GuildCrest::View, static_cast<int>(crestViewType));
    }
    RowList<GuildCrest> GetGuildCrestByCrestGroupId(int crestGroupId) const {
        return _rows.Where(&GuildCrest::CrestGroup, crestGroupId);
    }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<GuildCrest> _rows;
    RowMap<int, GuildCrest> _byId;
};

}
