/*
 * Holds the records behind shops, one-tap selling and the exchange. A shop reaches its articles
 * through a group id: ShopData::ShopItemGroupId is the counterpart of ShopItemData::GroupId, so
 * one group can hold many articles. The exchange records place items under a group and a subgroup,
 * and IsOf filters on that pair. The static Members functions walk the fields for generic code and
 * are independent of any one record's values.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Shop.h"
#include "client/protocol/enums/Trade.h"
#include "engine/base/Text.h"

namespace vanta {

// An NPC's shop.
struct ShopData {
    int32_t Id = 0;
    eShopType ShopType{};
    int32_t ShopItemGroupId = 0;
    bool Tax = false;

    // No object is needed, because the pointers name fields and not values; the visitor applies
    // one to a record of its choice, as in record.*pointer, to read or write it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ShopData::Id);
        member(2, "ShopType", &ShopData::ShopType);
        member(3, "ShopItemGroupId", &ShopData::ShopItemGroupId);
        member(4, "Tax", &ShopData::Tax);
    }
};

// An article of a shop. Its currency is an item.
struct ShopItemData {
    int32_t Id = 0;
    // Articles of the same group share this value, so it cannot serve as a key; Id is the field
    // that tells the rows apart.
    int32_t GroupId = 0;
    int32_t ItemId = 0;
    int32_t AutoSellGroupId = 0;
    int32_t LimitedAbleCount = 0;
    eBelongType BelongType{};
    eResetRechargeType ResetRechargeType{};
    // Refers to an item, which is why it is a plain integer and not an enum like BelongType.
    // Together with CurrencyCount it forms the price.
    int32_t CurrencyType = 0;
    int32_t CurrencyCount = 0;
    int32_t AutoBuyCount = 0;
    int32_t GroupSaleCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ShopItemData::Id);
        member(2, "GroupId", &ShopItemData::GroupId);
        member(3, "ItemId", &ShopItemData::ItemId);
        member(4, "AutoSellGroupId", &ShopItemData::AutoSellGroupId);
        member(5, "LimitedAbleCount", &ShopItemData::LimitedAbleCount);
        member(6, "BelongType", &ShopItemData::BelongType);
        member(7, "ResetRechargeType", &ShopItemData::ResetRechargeType);
        member(8, "CurrencyType", &ShopItemData::CurrencyType);
        member(9, "CurrencyCount", &ShopItemData::CurrencyCount);
        member(10, "AutoBuyCount", &ShopItemData::AutoBuyCount);
        member(11, "GroupSaleCount", &ShopItemData::GroupSaleCount);
    }
};

// A category of items that can be sold with one tap.
struct ShopItemAutoSellGroup {
    int32_t Id = 0;
    int32_t AutoSellType = 0;
    int32_t AutoSellValue = 0;
    int32_t ItemRank = 0;
    int32_t IconId = 0;
    Text NameKey;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ShopItemAutoSellGroup::Id);
        member(2, "AutoSellType", &ShopItemAutoSellGroup::AutoSellType);
        member(3, "AutoSellValue", &ShopItemAutoSellGroup::AutoSellValue);
        member(4, "ItemRank", &ShopItemAutoSellGroup::ItemRank);
        member(5, "IconId", &ShopItemAutoSellGroup::IconId);
        member(6, "NameKey", &ShopItemAutoSellGroup::NameKey);
    }
};

// A material of such a category.
struct StuffGroup {
    int32_t Id = 0;
    int32_t StuffGroupID = 0;
    int32_t ItemID = 0;

    // The strings repeat the field names letter for letter, including ID in StuffGroupID and
    // ItemID against Id in the first field. A visitor that matches names by case must use these
    // exact spellings.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &StuffGroup::Id);
        member(2, "StuffGroupID", &StuffGroup::StuffGroupID);
        member(3, "ItemID", &StuffGroup::ItemID);
    }
};

// Where the exchange lists one type of item for one use class.
struct TradeData {
    int32_t Id = 0;
    eTradeGroup TradeGroup{};
    eTradeSubGroup TradeSubGroup{};
    // A flag of its own, so whether the class id counts is not derived here from UseClassId being
    // zero or not.
    bool UseClassIdAble = false;
    int32_t UseClassId = 0;
    eItemType ItemType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &TradeData::Id);
        member(2, "TradeGroup", &TradeData::TradeGroup);
        member(3, "TradeSubGroup", &TradeData::TradeSubGroup);
        member(4, "UseClassIdAble", &TradeData::UseClassIdAble);
        member(5, "UseClassId", &TradeData::UseClassId);
        member(6, "ItemType", &TradeData::ItemType);
    }
};

// Where it lists one item; no table holds it.
struct TradeItemData {
    // There is no Id in this record. Number 1 is the group, which many items can share, so code
    // that takes the first field as a unique key does not fit it.
    eTradeGroup TradeGroup{};
    eTradeSubGroup TradeSubGroup{};
    int32_t ItemId = 0;

    // Both halves must hold, and All in an argument switches off its half. For a record in group G
    // and subgroup S, (G, All), (All, S) and (All, All) give true, while another group gives false
    // whatever the subgroup. The wildcard works on the arguments only: a record whose own
    // TradeGroup is All is found by asking for All, not by asking for G.
    bool IsOf(eTradeGroup group, eTradeSubGroup subGroup) const {
        return (group == eTradeGroup::All || TradeGroup == group) &&
               (subGroup == eTradeSubGroup::All || TradeSubGroup == subGroup);
    }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "TradeGroup", &TradeItemData::TradeGroup);
        member(2, "TradeSubGroup", &TradeItemData::TradeSubGroup);
        member(3, "ItemId", &TradeItemData::ItemId);
    }
};

// The name of a category of the exchange.
struct TradeCategoryString {
    int32_t Id = 0;
    Text TradeCategoryNameKey;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &TradeCategoryString::Id);
        member(2, "TradeCategoryNameKey", &TradeCategoryString::TradeCategoryNameKey);
    }
};

}
