/*
 * Translates between the option strings and the lists that features work with. Getters parse with
 * ReadEntries and look rows up where needed; setters rebuild the string. The two shop lists share
 * one string among all shops, so their setters replace one shop's entries and carry the others
 * over. Setters change the option in memory only; Options::Apply saves it.
 */
#include "client/platform/options/FeatureOptions.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "engine/base/Lists.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The entries that consist of so many numbers.
std::vector<std::vector<int32_t>> ReadEntries(std::string_view text, size_t numbers) {
    std::vector<std::vector<int32_t>> entries;
    for (std::string_view entry : Split(text, " ", EmptyPieces::Drop)) {
        std::vector<std::string_view> parts = Split(entry, ":");
        std::vector<int32_t> values;
        for (std::string_view part : parts) {
            if (std::optional<int32_t> value = Parse<int32_t>(part)) values.push_back(*value);
        }
        // Both sizes are needed. For two numbers "5:7" passes; "5:x" has two parts but one value,
        // and "5:x:7" has two values but three parts, so both are dropped.
        if (parts.size() == numbers && values.size() == numbers) entries.push_back(std::move(values));
    }
    return entries;
}

std::string EntriesOfOtherShops(std::string_view text, int32_t shopId) {
    std::string others;
    for (std::string_view entry : Split(text, " ", EmptyPieces::Drop)) {
        // Only the text before the first colon is compared, and the rest is copied as it stands.
        // An entry whose shop cannot be parsed equals no id and is therefore kept. For shop 5,
        // "5:7:2 8:1:3 " leaves "8:1:3 ".
        if (Parse<int32_t>(entry.substr(0, entry.find(':'))) != shopId) others += Format("{0} ", entry);
    }
    return others;
}

}

void MiniMapOptions::DefaultValues() {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    // The table holds a percentage: 70 becomes an alpha of 0.7.
    alpha = static_cast<float>(constants.Expect("DefaultTransparency").Value1) * 0.01f;
    savedRadarScale = static_cast<float>(constants.Expect("MiniMapScaleStep1").Value1);
}

void PvpHistoryOptions::DefaultValues() {
    // The texts are copied in the language that is current during this call, and Init then records
    // them as the defaults.
    Victory = Localization::Get("PVP_message_Default_Win");
    Defeat = Localization::Get("PVP_message_Default_Lose");
}

RowList<TradeItemData> TradeOptions::GetBookMark() const {
    RowList<TradeItemData> items;
    for (const auto& entry : ReadEntries(BookMark, 1)) {
        if (Row<TradeItemData> item = DataManager::Get<LoaderTradeData>().GetTradeData(entry[0])) AddOnce(items, item);
    }
    return items;
}

void TradeOptions::SetBookMark(const RowList<TradeItemData>& items) {
    BookMark.clear();
    for (Row<TradeItemData> item : items) BookMark += Format("{0} ", item->ItemId);
}

WorldMapOptions::LinksByZone WorldMapOptions::GetBookMark() const {
    LinksByZone links;
    for (const auto& entry : ReadEntries(BookMark, 1)) {
        Row<TeleportLinkData> link = DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(entry[0]);
        // Links are grouped by zone, in stored order within each. Ids 1, 2, 3 in zones 10, 20, 10
        // give {1, 3} and {2}, so a list read and set again may be written in another order. A
        // zone without a valid link gets no group.
        if (link) links.GetOrAdd(link->ZoneId).push_back(link);
    }
    return links;
}

void WorldMapOptions::SetBookMark(const LinksByZone& links) {
    BookMark.clear();
    for (const auto& [zoneId, ofZone] : links) {
        for (Row<TeleportLinkData> link : ofZone) {
            if (link) BookMark += Format("{0} ", link->Id);
        }
    }
}

NpcShopSaveOptions::Counts NpcShopSaveOptions::GetBuyList(int32_t shopId) const {
    Counts counts;
    for (const auto& entry : ReadEntries(AutoBuyLists, 3)) {
        if (entry[0] == shopId) counts.TryAdd(entry[1], entry[2]);
    }
    return counts;
}

void NpcShopSaveOptions::SetAutoBuyList(int32_t shopId, const Counts& counts) {
    std::string entries;
    for (const auto& [item, count] : counts) entries += Format("{0}:{1}:{2} ", shopId, item, count);
    // This shop's entries go first. Setting item 7 with count 2 for shop 5 turns "5:1:9 8:1:3 "
    // into "5:7:2 8:1:3 "; empty counts just remove the shop's entries.
    AutoBuyLists = entries + EntriesOfOtherShops(AutoBuyLists, shopId);
}

std::vector<int32_t> NpcShopSaveOptions::GetSellList(int32_t shopId) const {
    std::vector<int32_t> items;
    for (const auto& entry : ReadEntries(AutoSellLists, 2)) {
        // An item that is stored twice for the shop is listed once.
        if (entry[0] == shopId) AddOnce(items, entry[1]);
    }
    return items;
}

void NpcShopSaveOptions::SetAutoSellList(int32_t shopId, const std::vector<int32_t>& items) {
    std::string entries;
    for (int32_t item : items) entries += Format("{0}:{1} ", shopId, item);
    // As with the buy list, an empty selection removes this shop and leaves the others.
    AutoSellLists = entries + EntriesOfOtherShops(AutoSellLists, shopId);
}

}
