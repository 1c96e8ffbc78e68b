/*
 * Pins the bytes of packets for items, the bag, crafting, stores and trade. ExpectBytes compares
 * each one as written and again after it was read. Many cases hold a zero, a default date or an
 * empty entry, where the choice between sending and leaving out matters.
 */
#include "client/protocol/Alchemy.h"
#include "client/protocol/CashStore.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/LossList.h"
#include "client/protocol/Shop.h"
#include "client/protocol/Trade.h"
#include "client/protocol/Warehouse.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(ItemBytes, Items) {
    ExpectBytes(ItemPacket(), "4A 04 08 01 10 0F 6A 04 08 01 10 0F");
    // The serial 1001 is E9 07: 0x69 + 7 * 128. The 0 in the option list is kept, as its place in
    // the list counts.
    ExpectBytes(ItemPacket{.itemId = 3, .count = 2, .serial = 1001, .optionStatList = {5, 0}},
                "08 03 10 02 18 E9 07 4A 04 08 01 10 0F 50 05 50 00 6A 04 08 01 10 0F");
    ExpectBytes(ItemIdCountPacket{{3, 2}}, "08 03 10 02");
    // 91 4E is 17 + 78 * 128 = 10001, the number of Gold.
    ExpectBytes(GemStone{3, 2, eItemType::Gold}, "08 03 10 02 18 91 4E");
}

TEST(ItemBytes, Bag) {
    // Zeros are left out within an entry, but the entry itself remains: {0, 0} is 0A 00.
    ExpectBytes(CS_InventorySlotIndex{{{1001, 5}, {1002, 0}, {0, 0}}}, "0A 05 08 E9 07 10 05 0A 03 08 EA 07 0A 00");
    ExpectBytes(CS_EquipItem{.serial = 1001}, "08 E9 07");
    ExpectBytes(CS_UseItem{.serial = 1001, .count = 1}, "08 E9 07 10 01");
    ExpectBytes(SC_UseItem(), "22 04 08 01 10 0F");
    // Only addExp is sent, isChanged is not.
    ExpectBytes(SC_NotifyGoods{.addExp = 5, .isChanged = true}, "18 05");
    ExpectBytes(NotifyCurrencyPacket(), "0A 06 1A 04 08 01 10 0F");
    ExpectBytes(CS_PkDropItemAction{1001, ePkDropCurrencyType::Gold}, "08 E9 07");
    ExpectBytes(CS_WarehouseAction{eWareHouseActionType::Expand}, "08 03");
}

TEST(ItemBytes, ChangesOfItems) {
    // The id 1 << 32 does not fit into 32 bits, so this also shows that the member is read at full
    // width.
    ExpectBytes(SC_EnchantItem{.materialItemId = 1LL << 32, .failedItemList = {{7, 0}}},
                "20 80 80 80 80 10 2A 02 08 07");
    ExpectBytes(CS_ItemCraft{1, 2, {0, 7}}, "08 01 10 02 18 00 18 07");
    ExpectBytes(CS_AlchemyAction{{{1001, 2}}, eAlchemyActionType::Normal}, "0A 05 08 E9 07 10 02 10 01");
}

TEST(ItemBytes, Stores) {
    ExpectBytes(ShopPacket(), "1A 04 08 01 10 0F");
    // The entry with key 0 sends only its value, 10 03.
    ExpectBytes(CS_ShopBuy{.buyItemDic = {{1001, 2}, {0, 3}}}, "1A 05 08 E9 07 10 02 1A 02 10 03");
    ExpectBytes(CS_BM_BuyList{{5, 0}}, "08 05 08 00");
    ExpectBytes(SC_BM_Buy(), "12 06 1A 04 08 01 10 0F");
}

TEST(ItemBytes, Trade) {
    ExpectBytes(TradeItemPacket{.state = 145}, "4A 04 08 01 10 0F 52 04 08 01 10 0F 58 91 01");
    ExpectBytes(TradeSummaryPacket{.itemId = 7}, "10 07");
    ExpectBytes(TradeHistoryPacket{.itemId = 7}, "10 07 52 04 08 01 10 0F");
    ExpectBytes(CS_TradeSell{1001, 7, 2, 500}, "08 E9 07 10 07 18 02 28 F4 03");
    // The empty value of priceInfo is sent as 12 00, while the 0 in avgPriceInfo is left out with
    // its key.
    ExpectBytes(
        SC_TradeItemPriceCheck{.priceInfo = {{eTradePricePeriod::Weekly, {}}}, .avgPriceInfo = {{7, 1.5}, {0, 0}}},
        "12 04 08 07 12 00 1A 0B 08 07 11 00 00 00 00 00 00 F8 3F 1A 00");
}

}
}
