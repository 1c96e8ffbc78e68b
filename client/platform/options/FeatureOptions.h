#pragma once

#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/platform/options/Options.h"
#include "engine/base/OrderedMap.h"

// What single features remember. Their lists are kept as strings, each entry followed by a space; an entry that is
// invalid, or whose row is gone, is skipped when they are read.
namespace vanta {

struct TeleportLinkData;
struct TradeItemData;

struct MiniMapOptions : Options {
    MiniMapOptions() : Options("MiniMapOptions", OptionSaveType::eAccount) {}

    OPTION(float, alpha, 0, 0, 1);
    OPTION(bool, isInit, false);
    OPTION(float, savedRadarScale, 0, 0.1f, 100);
    OPTION(bool, dragable, false);

protected:
    void DefaultValues() override;
};

// What the character says after a fight with a player.
struct PvpHistoryOptions : Options {
    PvpHistoryOptions() : Options("PvpHistoryOptions", OptionSaveType::eAccount) {}

    OPTION(bool, isUse, false);
    OPTION(std::string, Victory, "");
    OPTION(std::string, Defeat, "");

protected:
    void DefaultValues() override;
};

struct TradeOptions : Options {
    TradeOptions() : Options("TradeOptions", OptionSaveType::eCharacter) {}

    OPTION(std::string, BookMark, "");

    // In the player's order, each once.
    RowList<TradeItemData> GetBookMark() const;
    void SetBookMark(const RowList<TradeItemData>& items);
};

struct WorldMapOptions : Options {
    using LinksByZone = OrderedMap<int32_t, RowList<TeleportLinkData>>;

    WorldMapOptions() : Options("WorldMapOptions", OptionSaveType::eCharacter) {}

    OPTION(std::string, BookMark, "");

    LinksByZone GetBookMark() const;
    void SetBookMark(const LinksByZone& links);
};

// What is bought and sold with one tap, in all shops.
struct NpcShopSaveOptions : Options {
    // By the ids of the shop's items.
    using Counts = OrderedMap<int32_t, int32_t>;

    NpcShopSaveOptions() : Options("NpcShopSaveOptions", OptionSaveType::eDevice) {}

    // Up to which step of the penalty for weight is bought, from 0.
    OPTION(int32_t, LimitWeightIndex, 0);
    // "SHOP:ITEM:COUNT ", and "SHOP:ITEM ".
    OPTION(std::string, AutoBuyLists, "");
    OPTION(std::string, AutoSellLists, "");

    Counts GetBuyList(int32_t shopId) const;
    void SetAutoBuyList(int32_t shopId, const Counts& counts);
    std::vector<int32_t> GetSellList(int32_t shopId) const;
    void SetAutoSellList(int32_t shopId, const std::vector<int32_t>& items);
};

}
