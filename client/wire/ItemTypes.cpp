#include "client/protocol/Alchemy.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/Item.h"
#include "client/protocol/ItemGrowth.h"
#include "client/protocol/LossList.h"
#include "client/protocol/Warehouse.h"
#include "client/wire/Codec.h"

namespace vanta {

static const WireTypes ItemTypes = {
    KeyedType<AlchemyMaterialInfo>(14),
    KeyedType<CS_AlchemyAction>(15),
    KeyedType<SC_AlchemyAction>(16),
    KeyedType<CS_InventoryItem>(124),
    KeyedType<SC_InventoryItem>(125),
    KeyedType<CS_PkDropItemInfo>(126),
    KeyedType<SC_PkDropItemInfo>(127),
    KeyedType<CS_PkDropItemAction>(128),
    KeyedType<SC_PkDropItemAction>(129),
    KeyedType<CS_InventorySlotIndex>(130),
    KeyedType<SC_InventorySlotIndex>(131),
    KeyedType<CS_EquipItem>(132),
    KeyedType<SC_EquipItem>(133),
    KeyedType<CS_EquipSwitching>(134),
    KeyedType<SC_EquipSwitching>(135),
    KeyedType<CS_UseItem>(136),
    KeyedType<SC_UseItem>(137),
    KeyedType<NotifyItemPacket>(138),
    KeyedType<NotifyCurrencyPacket>(139),
    KeyedType<SC_NotifyGoods>(140),
    KeyedType<CS_CurrencyInfo>(141),
    KeyedType<SC_CurrencyInfo>(142),
    KeyedType<CS_EnchantItem>(143),
    KeyedType<SC_EnchantItem>(144),
    KeyedType<CS_ConfirmEnchantItem>(145),
    KeyedType<CS_InventorExpand>(146),
    KeyedType<SC_InventorExpand>(147),
    KeyedType<CS_LossListExpand>(148),
    KeyedType<SC_LossListExpand>(149),
    KeyedType<CS_ItemCraft>(150),
    KeyedType<SC_ItemCraft>(151),
    KeyedType<CS_CraftingLimit>(152),
    KeyedType<SC_CraftingLimit>(153),
    KeyedType<CS_ItemLock>(154),
    KeyedType<SC_ItemLock>(155),
    KeyedType<CS_ItemDelete>(156),
    KeyedType<SC_ItemDelete>(157),
    KeyedType<CS_ResolveItem>(158),
    KeyedType<SC_ResolveItem>(159),
    KeyedType<CS_ItemOptionAttach>(160),
    KeyedType<SC_ItemOptionAttach>(161),
    KeyedType<CS_ItemRenewed>(162),
    KeyedType<SC_ItemRenewed>(163),
    KeyedType<CS_ItemAppraisal>(164),
    KeyedType<SC_ItemAppraisal>(165),
    KeyedType<CS_WarehouseInfo>(342),
    KeyedType<SC_WarehouseInfo>(343),
    KeyedType<CS_WarehouseAction>(344),
    KeyedType<SC_WarehouseAction>(345),
    KeyedType<CS_WarehousePartialInfo>(346),
    KeyedType<SC_WarehousePartialInfo>(347),
    KeyedType<CurrencyPacket>(444),
    KeyedType<GemStone>(462),
    KeyedType<ItemPacket>(463),
    KeyedType<OtherItemPacket>(464),
    KeyedType<ItemIdCountPacket>(465),
    KeyedType<ItemIdCount>(466),
    KeyedType<WarehouseItemPacket>(467),
};

}
