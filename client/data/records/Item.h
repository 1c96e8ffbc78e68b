/*
 * Describes items as rows of plain data: the item itself, how it is shown, where it is gained, how
 * it drops, what a box gives and which sets it belongs to. Each row is a struct of public values
 * with defaults, and its static Members hands a visitor the number, name and member pointer of
 * each field in turn. Code that fills, prints or searches rows can therefore be written once,
 * against the visitor. Rows point to one another by int32_t ids rather than pointers, so following
 * a link is a lookup done elsewhere. There is no shared state.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Text.h"

namespace vanta {

// A kind of item, from equipment to currency.
struct ItemData {
    // The numbers and flags here have defaults, so a row that a visitor fills in part holds 0 and
    // false in the rest, not leftover memory. The price is that a stored 0 looks the same as a
    // field that was never set.
    int32_t ItemId = 0;
    Text ItemName;
    Text ItemDescription;
    int32_t IconId = 0;
    bool OperateNotProvide = false;
    // The empty braces give the enum its zero value, whether or not an enumerator has that value.
    // A switch on a row that was not fully filled has to cope with it.
    eItemCategory ItemCategory{};
    eItemType ItemType{};
    // Inside ItemData this name means the field and hides the struct ItemViewType declared below.
    // Code in this struct that needs the type has to write vanta::ItemViewType.
    int32_t ItemViewType = 0;
    eEquipSlotType EquipSlotType{};
    // A plain number here, while MorphData holds its ClassType as eCharacterClass. Comparing the
    // two takes a cast, and nothing in the types shows that the values agree.
    int32_t ClassType = 0;
    eItemRank ItemRank{};
    int32_t UseLvLimit = 0;
    int32_t Stack = 0;
    int32_t MoveType = 0;
    bool Lock = false;
    eItemAdMessage ItemAdMessage{};
    int32_t ItemSell = 0;
    int32_t GoldRestoreCost = 0;
    int32_t DiaRestoreCost = 0;
    // The one float in this row. A visitor that handles whole numbers, flags, enums and Text still
    // fails to compile on ItemData unless it takes float too.
    float ItemWeight = 0;
    bool QuickSlotUse = false;
    bool AutoUse = false;
    eShowObtainUI ShowObtainUI{};
    int32_t UseGroup = 0;
    int32_t UseDelay = 0;
    // ItemGroupDelayData has a GroupDelay as well. Both are bare int32_t values with no unit in
    // the type, so check the unit before comparing or adding them.
    int32_t GroupDelay = 0;
    int32_t EquipModelId = 0;
    int32_t CharacterBaseId = 0;
    int32_t StatGroupId = 0;
    int32_t DisassembleId = 0;
    int32_t ItemSkill = 0;
    int32_t EnchantGroup = 0;
    int32_t AttachOptionSlot = 0;
    int32_t OptionGroupId = 0;
    eLinkDataTable LinkDataTable{};
    int32_t ItemFunction = 0;
    // A number, not a reference to a set. Reaching the set takes a separate lookup by
    // ItemSetData::ItemSetId, which has to allow for 0, the default, and for an id that no row
    // has.
    int32_t ItemSet = 0;
    int32_t AlchemyPoint = 0;
    bool StorageAuto = false;
    eTimePeriodType TimePeriodType{};
    Text TimePeriodDescription;
    int32_t BrokenItem = 0;
    bool Remove = false;

    // Calls the visitor once for each field, in order of declaration, and ignores what it returns,
    // so a visitor cannot stop the walk early. No ItemData is passed in: the visitor applies each
    // pointer to an object of its own, as in row.*pointer. The pointer types differ from field to
    // field, so the visitor needs a templated or overloaded call operator. It is called by name
    // and never forwarded, so one visitor keeps its state through the whole walk, even if passed
    // as a temporary.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbers begin at 1, not 0, so a visitor that uses them as an array index has to subtract
        // 1. The name is a string literal, which lives as long as the program, so a visitor may
        // keep the pointer to it.
        member(1, "ItemId", &ItemData::ItemId);
        member(2, "ItemName", &ItemData::ItemName);
        member(3, "ItemDescription", &ItemData::ItemDescription);
        member(4, "IconId", &ItemData::IconId);
        member(5, "OperateNotProvide", &ItemData::OperateNotProvide);
        member(6, "ItemCategory", &ItemData::ItemCategory);
        member(7, "ItemType", &ItemData::ItemType);
        member(8, "ItemViewType", &ItemData::ItemViewType);
        member(9, "EquipSlotType", &ItemData::EquipSlotType);
        member(10, "ClassType", &ItemData::ClassType);
        member(11, "ItemRank", &ItemData::ItemRank);
        member(12, "UseLvLimit", &ItemData::UseLvLimit);
        member(13, "Stack", &ItemData::Stack);
        member(14, "MoveType", &ItemData::MoveType);
        member(15, "Lock", &ItemData::Lock);
        member(16, "ItemAdMessage", &ItemData::ItemAdMessage);
        member(17, "ItemSell", &ItemData::ItemSell);
        member(18, "GoldRestoreCost", &ItemData::GoldRestoreCost);
        member(19, "DiaRestoreCost", &ItemData::DiaRestoreCost);
        member(20, "ItemWeight", &ItemData::ItemWeight);
        member(21, "QuickSlotUse", &ItemData::QuickSlotUse);
        member(22, "AutoUse", &ItemData::AutoUse);
        member(23, "ShowObtainUI", &ItemData::ShowObtainUI);
        member(24, "UseGroup", &ItemData::UseGroup);
        member(25, "UseDelay", &ItemData::UseDelay);
        member(26, "GroupDelay", &ItemData::GroupDelay);
        member(27, "EquipModelId", &ItemData::EquipModelId);
        member(28, "CharacterBaseId", &ItemData::CharacterBaseId);
        member(29, "StatGroupId", &ItemData::StatGroupId);
        member(30, "DisassembleId", &ItemData::DisassembleId);
        member(31, "ItemSkill", &ItemData::ItemSkill);
        member(32, "EnchantGroup", &ItemData::EnchantGroup);
        member(33, "AttachOptionSlot", &ItemData::AttachOptionSlot);
        member(34, "OptionGroupId", &ItemData::OptionGroupId);
        member(35, "LinkDataTable", &ItemData::LinkDataTable);
        member(36, "ItemFunction", &ItemData::ItemFunction);
        member(37, "ItemSet", &ItemData::ItemSet);
        member(38, "AlchemyPoint", &ItemData::AlchemyPoint);
        member(39, "StorageAuto", &ItemData::StorageAuto);
        member(40, "TimePeriodType", &ItemData::TimePeriodType);
        member(41, "TimePeriodDescription", &ItemData::TimePeriodDescription);
        member(42, "BrokenItem", &ItemData::BrokenItem);
        // The last of 43 calls for 43 fields. Nothing makes the compiler compare this list with
        // the declarations: a field added above without a call here still builds, but visitors
        // never see it and it keeps its default.
        member(43, "Remove", &ItemData::Remove);
    }
};

// A category under which items are shown.
struct ItemViewType {
    int32_t Id = 0;
    Text ViewTypeName;
    // ItemGainRoute uses the same enum, so the two rows can be compared on it without a cast.
    eLootType LootType{};

    // Within this struct ItemViewType is the type itself, so these pointers belong to this row.
    // The field that shares the name is reached as ItemData::ItemViewType.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemViewType::Id);
        member(2, "ViewTypeName", &ItemViewType::ViewTypeName);
        member(3, "LootType", &ItemViewType::LootType);
    }
};

// The place where the rewards of a range of ids, both ends included, are gained.
struct ItemGainRoute {
    int32_t Id = 0;
    // The test for an id is Min <= id and id <= Max. With 5 and 7 the row covers 5, 6 and 7; with
    // 5 and 5 it covers one id; with 7 and 5 it covers none. A row left at its defaults covers the
    // id 0.
    int32_t RewardConfirmRangeMin = 0;
    int32_t RewardConfirmRangeMax = 0;
    Text LocationName;
    eLootType LootType{};

    // Passes the two ends as separate fields and does not compare them, so their order has to be
    // checked by whoever uses the row.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemGainRoute::Id);
        member(2, "RewardConfirmRangeMin", &ItemGainRoute::RewardConfirmRangeMin);
        member(3, "RewardConfirmRangeMax", &ItemGainRoute::RewardConfirmRangeMax);
        member(4, "LocationName", &ItemGainRoute::LocationName);
        member(5, "LootType", &ItemGainRoute::LootType);
    }
};

// A cool-down that items share.
struct ItemGroupDelayData {
    int32_t Id = 0;
    // Kept apart from the items so that one row can serve many of them: a change here reaches each
    // item that refers to the row, without touching ItemData.
    int32_t GroupDelay = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemGroupDelayData::Id);
        member(2, "GroupDelay", &ItemGroupDelayData::GroupDelay);
    }
};

// An item that death does not take.
struct ItemNotLossData {
    // Id numbers this row and ItemId names the item. Both are int32_t, so swapping them in a
    // lookup compiles and quietly finds the wrong row or none.
    int32_t Id = 0;
    int32_t ItemId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemNotLossData::Id);
        member(2, "ItemId", &ItemNotLossData::ItemId);
    }
};

// What an item looks like on each group of classes.
struct ItemEquipModelData {
    int32_t EquipModelId = 0;
    // One column for each class group instead of one row for each. The caller has to choose the
    // field by class, and a new class group means a new field, a new call in Members and a new
    // branch in that choice.
    int32_t KnightModelId = 0;
    int32_t WarriorModelId = 0;
    int32_t AssassinModelId = 0;
    int32_t ArcherModelId = 0;
    int32_t ClericModelId = 0;
    int32_t WizardModelId = 0;

    // The class groups come in the same order as in ItemBoxClassHub, but one number earlier:
    // Knight is 2 here and 3 there, Wizard is 7 here and 8 there. Numbers cannot be carried from
    // one row to the other.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "EquipModelId", &ItemEquipModelData::EquipModelId);
        member(2, "KnightModelId", &ItemEquipModelData::KnightModelId);
        member(3, "WarriorModelId", &ItemEquipModelData::WarriorModelId);
        member(4, "AssassinModelId", &ItemEquipModelData::AssassinModelId);
        member(5, "ArcherModelId", &ItemEquipModelData::ArcherModelId);
        member(6, "ClericModelId", &ItemEquipModelData::ClericModelId);
        member(7, "WizardModelId", &ItemEquipModelData::WizardModelId);
    }
};

// What an item looks like on the ground.
struct ItemDropModel {
    int32_t Index = 0;
    // The row holds no item id. Rank and type are what it has to match an item by, so items that
    // agree in both cannot be given different looks here.
    eItemRank ItemRank{};
    eItemType ItemType{};
    float NamePlateHeight = 0;
    // The model is given as Text, unlike the numeric model ids of ItemEquipModelData, while the
    // effect next to it is a number. The two are resolved in different ways.
    Text DropModel;
    int32_t DropModelEffect = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Index", &ItemDropModel::Index);
        member(2, "ItemRank", &ItemDropModel::ItemRank);
        member(3, "ItemType", &ItemDropModel::ItemType);
        member(4, "NamePlateHeight", &ItemDropModel::NamePlateHeight);
        member(5, "DropModel", &ItemDropModel::DropModel);
        member(6, "DropModelEffect", &ItemDropModel::DropModelEffect);
    }
};

// How often an item may drop.
struct ItemDropLimit {
    int32_t Id = 0;
    int32_t LimitItemData = 0;
    eLimitGainType LimitGainType{};
    int32_t ResetDay = 0;
    // The default is 0, so a limit of zero drops and a limit that was never filled in look alike.
    // Code that enforces it has to decide which one it means.
    int32_t LimitDropCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemDropLimit::Id);
        member(2, "LimitItemData", &ItemDropLimit::LimitItemData);
        member(3, "LimitGainType", &ItemDropLimit::LimitGainType);
        member(4, "ResetDay", &ItemDropLimit::ResetDay);
        member(5, "LimitDropCount", &ItemDropLimit::LimitDropCount);
    }
};

// What a box holds for each group of classes.
struct ItemBoxClassHub {
    int32_t Id = 0;
    // This flag sits between the id and the class columns, which is why those start at 3 in
    // Members.
    bool NoneInvenBox = false;
    int32_t KnightRewardConfirmId = 0;
    int32_t WarriorRewardConfirmId = 0;
    int32_t AssassinRewardConfirmId = 0;
    int32_t ArcherRewardConfirmId = 0;
    int32_t ClericRewardConfirmId = 0;
    int32_t WizardRewardConfirmId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ItemBoxClassHub::Id);
        member(2, "NoneInvenBox", &ItemBoxClassHub::NoneInvenBox);
        member(3, "KnightRewardConfirmId", &ItemBoxClassHub::KnightRewardConfirmId);
        member(4, "WarriorRewardConfirmId", &ItemBoxClassHub::WarriorRewardConfirmId);
        member(5, "AssassinRewardConfirmId", &ItemBoxClassHub::AssassinRewardConfirmId);
        member(6, "ArcherRewardConfirmId", &ItemBoxClassHub::ArcherRewardConfirmId);
        member(7, "ClericRewardConfirmId", &ItemBoxClassHub::ClericRewardConfirmId);
        member(8, "WizardRewardConfirmId", &ItemBoxClassHub::WizardRewardConfirmId);
    }
};

// A set: its parts, and the stats for wearing a number of them.
struct ItemSetData {
    int32_t ItemSetId = 0;
    Text ItemSetName;
    // The two digits tie the columns together: name 03, slot type 03 and group id 03 describe the
    // same part. Keep the three blocks in step when changing one, since no type binds them. A set
    // with fewer than six parts leaves the later columns at their defaults, so loops over 01 to 06
    // should expect empty ones.
    Text ItemSetEquipGroupName01;
    Text ItemSetEquipGroupName02;
    Text ItemSetEquipGroupName03;
    Text ItemSetEquipGroupName04;
    Text ItemSetEquipGroupName05;
    Text ItemSetEquipGroupName06;
    eEquipSlotType ItemSetEquipGroupSlotType01{};
    eEquipSlotType ItemSetEquipGroupSlotType02{};
    eEquipSlotType ItemSetEquipGroupSlotType03{};
    eEquipSlotType ItemSetEquipGroupSlotType04{};
    eEquipSlotType ItemSetEquipGroupSlotType05{};
    eEquipSlotType ItemSetEquipGroupSlotType06{};
    // Each id leads to an ItemSetEquipGroup row, which lists the items that count as this part.
    // The set does not name items directly.
    int32_t ItemSetEquipGroupId01 = 0;
    int32_t ItemSetEquipGroupId02 = 0;
    int32_t ItemSetEquipGroupId03 = 0;
    int32_t ItemSetEquipGroupId04 = 0;
    int32_t ItemSetEquipGroupId05 = 0;
    int32_t ItemSetEquipGroupId06 = 0;
    // Three steps, each paired by digit with an ItemSetOptionStat. If the counts were 2, 4 and 6,
    // wearing four parts would reach steps 01 and 02 but not 03. A step left at 0 would be met by
    // wearing nothing, so test for 0 first.
    int32_t EquipGroupCount01 = 0;
    int32_t EquipGroupCount02 = 0;
    int32_t EquipGroupCount03 = 0;
    int32_t ItemSetOptionStat01 = 0;
    int32_t ItemSetOptionStat02 = 0;
    int32_t ItemSetOptionStat03 = 0;

    // The numbers follow the digits block by block: name nn is 2 + nn, slot type nn is 8 + nn,
    // group id nn is 14 + nn, count nn is 20 + nn and stat nn is 23 + nn. Slot type 04, for
    // example, is 12. Adding a seventh part in the middle would shift each number after it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ItemSetId", &ItemSetData::ItemSetId);
        member(2, "ItemSetName", &ItemSetData::ItemSetName);
        member(3, "ItemSetEquipGroupName01", &ItemSetData::ItemSetEquipGroupName01);
        member(4, "ItemSetEquipGroupName02", &ItemSetData::ItemSetEquipGroupName02);
        member(5, "ItemSetEquipGroupName03", &ItemSetData::ItemSetEquipGroupName03);
        member(6, "ItemSetEquipGroupName04", &ItemSetData::ItemSetEquipGroupName04);
        member(7, "ItemSetEquipGroupName05", &ItemSetData::ItemSetEquipGroupName05);
        member(8, "ItemSetEquipGroupName06", &ItemSetData::ItemSetEquipGroupName06);
        member(9, "ItemSetEquipGroupSlotType01", &ItemSetData::ItemSetEquipGroupSlotType01);
        member(10, "ItemSetEquipGroupSlotType02", &ItemSetData::ItemSetEquipGroupSlotType02);
        member(11, "ItemSetEquipGroupSlotType03", &ItemSetData::ItemSetEquipGroupSlotType03);
        member(12, "ItemSetEquipGroupSlotType04", &ItemSetData::ItemSetEquipGroupSlotType04);
        member(13, "ItemSetEquipGroupSlotType05", &ItemSetData::ItemSetEquipGroupSlotType05);
        member(14, "ItemSetEquipGroupSlotType06", &ItemSetData::ItemSetEquipGroupSlotType06);
        member(15, "ItemSetEquipGroupId01", &ItemSetData::ItemSetEquipGroupId01);
        member(16, "ItemSetEquipGroupId02", &ItemSetData::ItemSetEquipGroupId02);
        member(17, "ItemSetEquipGroupId03", &ItemSetData::ItemSetEquipGroupId03);
        member(18, "ItemSetEquipGroupId04", &ItemSetData::ItemSetEquipGroupId04);
        member(19, "ItemSetEquipGroupId05", &ItemSetData::ItemSetEquipGroupId05);
        member(20, "ItemSetEquipGroupId06", &ItemSetData::ItemSetEquipGroupId06);
        member(21, "EquipGroupCount01", &ItemSetData::EquipGroupCount01);
        member(22, "EquipGroupCount02", &ItemSetData::EquipGroupCount02);
        member(23, "EquipGroupCount03", &ItemSetData::EquipGroupCount03);
        member(24, "ItemSetOptionStat01", &ItemSetData::ItemSetOptionStat01);
        member(25, "ItemSetOptionStat02", &ItemSetData::ItemSetOptionStat02);
        member(26, "ItemSetOptionStat03", &ItemSetData::ItemSetOptionStat03);
    }
};

// The items that can be one part of a set, and their broken forms.
struct ItemSetEquipGroup {
    int32_t ItemSetEquipGroupId = 0;
    eItemRank ItemSetEquipGroupRank{};
    // Alternatives for one part, not a list of things to wear together. When checking a worn item,
    // skip columns that hold 0, or an empty slot whose id is 0 would seem to match.
    int32_t RequierEquipItemId01 = 0;
    int32_t RequierEquipItemId02 = 0;
    int32_t RequierEquipItemId03 = 0;
    int32_t RequierEquipItemId04 = 0;
    int32_t RequierEquipItemId05 = 0;
    int32_t RequierEquipItemId06 = 0;
    int32_t RequierEquipItemId07 = 0;
    int32_t RequierEquipItemId08 = 0;
    int32_t RequierEquipItemId09 = 0;
    int32_t RequierEquipItemId10 = 0;
    // Broken forms line up with the items above by digit, so BrokenEquipItemId04 belongs to
    // RequierEquipItemId04. Reordering one block without the other pairs items with the wrong
    // broken form.
    int32_t BrokenEquipItemId01 = 0;
    int32_t BrokenEquipItemId02 = 0;
    int32_t BrokenEquipItemId03 = 0;
    int32_t BrokenEquipItemId04 = 0;
    int32_t BrokenEquipItemId05 = 0;
    int32_t BrokenEquipItemId06 = 0;
    int32_t BrokenEquipItemId07 = 0;
    int32_t BrokenEquipItemId08 = 0;
    int32_t BrokenEquipItemId09 = 0;
    int32_t BrokenEquipItemId10 = 0;

    // Item nn has the number 2 + nn and its broken form 12 + nn, so the two are always 10 apart:
    // item 07 is 9 and its broken form is 19. The name strings repeat the fields' spelling letter
    // for letter, and a rename has to change both.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ItemSetEquipGroupId", &ItemSetEquipGroup::ItemSetEquipGroupId);
        member(2, "ItemSetEquipGroupRank", &ItemSetEquipGroup::ItemSetEquipGroupRank);
        member(3, "RequierEquipItemId01", &ItemSetEquipGroup::RequierEquipItemId01);
        member(4, "RequierEquipItemId02", &ItemSetEquipGroup::RequierEquipItemId02);
        member(5, "RequierEquipItemId03", &ItemSetEquipGroup::RequierEquipItemId03);
        member(6, "RequierEquipItemId04", &ItemSetEquipGroup::RequierEquipItemId04);
        member(7, "RequierEquipItemId05", &ItemSetEquipGroup::RequierEquipItemId05);
        member(8, "RequierEquipItemId06", &ItemSetEquipGroup::RequierEquipItemId06);
        member(9, "RequierEquipItemId07", &ItemSetEquipGroup::RequierEquipItemId07);
        member(10, "RequierEquipItemId08", &ItemSetEquipGroup::RequierEquipItemId08);
        member(11, "RequierEquipItemId09", &ItemSetEquipGroup::RequierEquipItemId09);
        member(12, "RequierEquipItemId10", &ItemSetEquipGroup::RequierEquipItemId10);
        member(13, "BrokenEquipItemId01", &ItemSetEquipGroup::BrokenEquipItemId01);
        member(14, "BrokenEquipItemId02", &ItemSetEquipGroup::BrokenEquipItemId02);
        member(15, "BrokenEquipItemId03", &ItemSetEquipGroup::BrokenEquipItemId03);
        member(16, "BrokenEquipItemId04", &ItemSetEquipGroup::BrokenEquipItemId04);
        member(17, "BrokenEquipItemId05", &ItemSetEquipGroup::BrokenEquipItemId05);
        member(18, "BrokenEquipItemId06", &ItemSetEquipGroup::BrokenEquipItemId06);
        member(19, "BrokenEquipItemId07", &ItemSetEquipGroup::BrokenEquipItemId07);
        member(20, "BrokenEquipItemId08", &ItemSetEquipGroup::BrokenEquipItemId08);
        member(21, "BrokenEquipItemId09", &ItemSetEquipGroup::BrokenEquipItemId09);
        member(22, "BrokenEquipItemId10", &ItemSetEquipGroup::BrokenEquipItemId10);
    }
};

}
