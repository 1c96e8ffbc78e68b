#include "client/protocol/CashStore.h"
#include "client/protocol/Shop.h"
#include "client/protocol/Trade.h"
#include "client/wire/Codec.h"

namespace vanta {

static const WireTypes EconomyTypes = {
    KeyedType<CS_BM_Buy>(17),
    KeyedType<SC_BM_Buy>(18),
    KeyedType<CS_BM_BuyList>(19),
    KeyedType<SC_BM_BuyList>(20),
    KeyedType<SC_BMNeedBilling>(21),
    KeyedType<CS_CashItemStorageList>(24),
    KeyedType<SC_CashItemStorageList>(25),
    KeyedType<CS_PopFromCashItemStorage>(26),
    KeyedType<SC_PopFromCashItemStorage>(27),
    KeyedType<CS_EventBMList>(28),
    KeyedType<SC_EventBMList>(29),
    KeyedType<CS_ShopInfo>(275),
    KeyedType<SC_ShopInfo>(276),
    KeyedType<CS_ShopBuy>(277),
    KeyedType<SC_ShopBuy>(278),
    KeyedType<CS_ShopSell>(279),
    KeyedType<SC_ShopSell>(280),
    KeyedType<CS_TradeSummaryList>(295),
    KeyedType<SC_TradeSummaryList>(296),
    KeyedType<CS_TradeDetailList>(297),
    KeyedType<SC_TradeDetailList>(298),
    KeyedType<CS_TradeBuy>(299),
    KeyedType<TradeBuyResult>(300),
    KeyedType<SC_TradeBuy>(301),
    KeyedType<CS_TradeSell>(302),
    KeyedType<SC_TradeSell>(303),
    KeyedType<CS_TradeSellCancel>(304),
    KeyedType<SC_TradeSellCancel>(305),
    KeyedType<CS_TradeItemPriceCheck>(306),
    KeyedType<SC_TradeItemPriceCheck>(307),
    KeyedType<CS_TradeSellList>(308),
    KeyedType<SC_TradeSellList>(309),
    KeyedType<CS_TradeCalculate>(310),
    KeyedType<SC_TradeCalculate>(311),
    KeyedType<CS_TradeHistoryList>(312),
    KeyedType<SC_TradeHistoryList>(313),
    KeyedType<BMPacket>(423),
    KeyedType<CashItemStoragePacket>(424),
    KeyedType<ShopPacket>(489),
    KeyedType<TradeItemPacket>(492),
    KeyedType<TradeSummaryPacket>(493),
    KeyedType<TradePriceInfoPacket>(494),
    KeyedType<TradeHistoryPacket>(495),
};

}
