/*
 * Builds one list that pairs record types for the store, collections, crafting, items and shops
 * with a number each. The record structs come from the included headers, and this code adds only
 * the pairing.
 */
#include "client/data/TableRecord.h"
#include "client/data/records/CashStore.h"
#include "client/data/records/Collection.h"
#include "client/data/records/Crafting.h"
#include "client/data/records/Item.h"
#include "client/data/records/ItemGrowth.h"
#include "client/data/records/Shop.h"

namespace vanta {

// Being static, the list can't be named from another source file, and nothing else here uses it,
// so whatever effect it has comes from its construction. The language sets no order between that
// and the dynamic initialisation of globals in other source files. The numbers rise down the list
// with gaps, such as 507 to 512, and no number or type appears twice, so check both before adding
// an entry.
static const RecordTypes EconomyRecords = {
    TableRecord<AlchemyAccumulateData>(506),
    TableRecord<AlchemyData>(507),
    TableRecord<BMStoreData>(512),
    TableRecord<PopUpStoreData>(513),
    TableRecord<BMAdvertisementData>(514),
    TableRecord<BMExchangeData>(515),
    TableRecord<BMCategoryViewData>(516),
    TableRecord<CollectionData>(534),
    TableRecord<CollectionItemData>(535),
    TableRecord<CraftingCategory>(540),
    TableRecord<CraftingData>(541),
    TableRecord<CraftingMaterial>(542),
    TableRecord<ItemAttachOption>(571),
    TableRecord<ItemAttachOptionGroup>(572),
    TableRecord<ItemAttachOptionStat>(573),
    TableRecord<ItemBoxClassHub>(574),
    TableRecord<ItemGainRoute>(575),
    TableRecord<ItemViewType>(576),
    TableRecord<ItemData>(577),
    TableRecord<ItemDisassemble>(578),
    TableRecord<DisassembleCountGroupData>(579),
    TableRecord<DisassembleMaterialGroupData>(580),
    TableRecord<ItemDropLimit>(581),
    TableRecord<ItemDropModel>(582),
    TableRecord<ItemEnchantData>(583),
    TableRecord<FailItemGroup>(584),
    TableRecord<ItemEquipModelData>(585),
    TableRecord<ItemGroupDelayData>(586),
    TableRecord<ItemNotLossData>(587),
    TableRecord<ItemRenewedData>(588),
    TableRecord<IdentifyMaterialGroupData>(589),
    TableRecord<RenewedMaterialGroupData>(590),
    TableRecord<RenewedRateData>(591),
    TableRecord<ItemSetData>(592),
    TableRecord<ItemSetEquipGroup>(593),
    TableRecord<RuneEnchantData>(631),
    TableRecord<ShopData>(634),
    TableRecord<ShopItemAutoSellGroup>(635),
    TableRecord<StuffGroup>(636),
    TableRecord<ShopItemData>(637),
    TableRecord<TradeData>(657),
    TableRecord<TradeItemData>(658),
    TableRecord<TradeCategoryString>(659),
};

}
