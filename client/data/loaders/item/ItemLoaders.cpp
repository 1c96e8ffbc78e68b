/*
 * Lists the loaders of the item tables, each tied to its JSON file and to the side that reads it.
 * Most are common; disassembly, drop limits and rune enchanting are for the server only, and
 * equipment models for the client only.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/item/LoaderItemAttachOption.h"
#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemDisassembleData.h"
#include "client/data/loaders/item/LoaderItemDropLimit.h"
#include "client/data/loaders/item/LoaderItemDropModel.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemEquipModelData.h"
#include "client/data/loaders/item/LoaderItemGroupDelayData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/data/loaders/item/LoaderRuneEnchantData.h"

namespace vanta {

std::vector<LoaderKind> ItemLoaders() {
    using enum eReadType;
    // File names are written out because they do not always follow the class:
    // LoaderItemBoxClassHub reads ItemBoxClassHubData.json. The order does not put a table after
    // those it refers to. The attach option loader comes before the group loader it looks up,
    // which works because the lookup is made in Check and not while reading. The three attach
    // option tables depend on each other in that way, so they should keep the same read type.
    return {
        DataLoader<LoaderItemAttachOption>("ItemAttachOption.json", common),
        DataLoader<LoaderItemAttachOptionGroup>("ItemAttachOptionGroup.json", common),
        DataLoader<LoaderItemAttachOptionStat>("ItemAttachOptionStat.json", common),
        DataLoader<LoaderItemBoxClassHub>("ItemBoxClassHubData.json", common),
        DataLoader<LoaderItemConfigData>("ItemConfigData.json", common),
        DataLoader<LoaderItemData>("ItemData.json", common),
        DataLoader<LoaderItemDisassembleData>("ItemDisassembleData.json", serverOnly),
        DataLoader<LoaderItemDropLimit>("ItemDropLimit.json", serverOnly),
        DataLoader<LoaderItemDropModel>("ItemDropModel.json", common),
        DataLoader<LoaderItemEnchantData>("ItemEnchantData.json", common),
        DataLoader<LoaderItemEquipModelData>("ItemEquipModelData.json", clientOnly),
        DataLoader<LoaderItemGroupDelayData>("ItemGroupDelayData.json", common),
        DataLoader<LoaderItemNotLossData>("ItemNotLossData.json", common),
        DataLoader<LoaderItemRenewedData>("ItemRenewedData.json", common),
        DataLoader<LoaderItemSetData>("ItemSetData.json", common),
        DataLoader<LoaderRuneEnchantData>("RuneEnchantData.json", serverOnly),
    };
}

}
