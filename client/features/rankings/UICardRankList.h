#pragma once

#include <string>

#include "client/data/records/Social.h"
#include "client/protocol/Ranking.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A row of a board: a character, a guild, or a range of places with what it brings. It shows one of its three parts.
class UICardRankList : public UICard, public IReusableItem {
public:
    // "2 - 10"
    static std::string RangeText(const RankingData& range);

    // The entry is a RankingPacket of either kind, or a row of RankingData.
    void UpdateItemData(const ListData& data) override;
    Ref<Toggle> selectToggle() override { return Element<Toggle>("toggle"); }

    void SetPlayer(const RankingPacket& entry);
    // The player's own line beside the list: its place is a number, also among the first three.
    void SetMyRanking(const RankingPacket& entry);
    // One without an owner is a place that no guild holds.
    void SetGuild(const RankingPacket& entry) { SetGuild(entry, entry.UnPackingGuildRanking()); }
    void SetGuild(const RankingPacket& entry, const GuildRankingValues& guild);
    void SetBuff(const RankingData& range);
    // Of a single place, whose range is not known.
    void SetEmptyBuff(int32_t rank);

protected:
    void Init() override;

private:
    void ShowPart(std::string_view part);
    void ShowGuildPlace(const RankingPacket& entry);
};

}
