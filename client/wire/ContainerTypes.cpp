/*
 * Registers lists, a map and key-value pairs as messages in their own right, so that they can be
 * written and read without a record around them.
 */
#include "client/protocol/Buff.h"
#include "client/protocol/Login.h"
#include "client/protocol/Trade.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/Stat.h"
#include "client/protocol/enums/Trade.h"
#include "client/wire/Codec.h"

namespace vanta {

// A pair of numbers is written with both its fields even where they are 0: (5, 0) gives field 1
// with 5 and field 2 with 0.
static const WireTypes ContainerTypes = {
    KeyedType<std::vector<CharacterSummaryData>>(171),
    KeyedType<std::vector<BuffPacket>>(427),
    KeyedType<OrderedMap<int32_t, int32_t>>(440),
    KeyedType<std::pair<int32_t, int32_t>>(441),
    KeyedType<std::pair<eStatType, float>>(683),
    KeyedType<std::pair<int32_t, std::vector<CharacterSummaryData>>>(707),
    KeyedType<std::pair<eTradePricePeriod, TradePriceInfoPacket>>(735),
    KeyedType<std::pair<eStatType, int32_t>>(747),
    KeyedType<std::pair<int32_t, std::vector<BuffPacket>>>(753),
    KeyedType<std::pair<eStatType, int64_t>>(756),
    KeyedType<std::pair<eBattleStatType, float>>(761),
    KeyedType<std::pair<int32_t, OrderedMap<int32_t, int32_t>>>(762),
};

}
