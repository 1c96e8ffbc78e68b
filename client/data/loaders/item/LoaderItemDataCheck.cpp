/*
 * Checks the item rows against the reward, stat, set and config tables they refer to. The first
 * pass takes each row by itself and follows a box from its hub through reward confirm and reward
 * group to the reward list. The second pass runs four checks for particular kinds of item, each
 * over the whole sheet until it first fails. The checks change nothing and only report, but they
 * read other loaders, so those must be filled beforehand.
 */
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// The sum that the list rates of a drawn reward group must reach exactly.
constexpr int64_t WholeBoxRate = 10'000'000;
// The largest number of reward groups a SelectBox may offer; 10 passes and 11 is reported.
constexpr size_t MostChoices = 10;
constexpr int StatPointItemId = 9;

bool IsBox(eItemType type) {
    using enum eItemType;
    return type == RandomBox || type == PackageBox || type == SelectBox || type == AutoOpenBox;
}

}

// One group of what a box gives to one class group.
struct LoaderItemData::BoxReward {
    // A reference to the row, not a copy, so a BoxReward must not outlive the item sheet.
    const ItemData& box;
    int confirmId;
    int groupId;
    // Null when the group id has no row. CheckBoxGroup tests this first, and the later steps
    // dereference it without asking again.
    Row<RewardGroupInfo> group;

    // The ids that lead to this group, put into one text for the reports about a missing row.
    std::string Place() const {
        return Format("ItemId:{0}, ItemFunction:{1}, RewardConfirmId:{2}, GroupId:{3}", box.ItemId, box.ItemFunction,
                      confirmId, groupId);
    }
};

void LoaderItemData::Check() const {
    const auto& statGroups = Get<LoaderStatGroupData>();
    for (const ItemData& item : _rows) {
        // When CheckBox returns false, the broken item and stat group tests are skipped for that
        // box as well.
        if (IsBox(item.ItemType) && !CheckBox(item)) continue;
        if (item.BrokenItem > 0) CheckBrokenItem(item);
        if (item.StatGroupId > 0 && !statGroups.GetStatGroupData(item.StatGroupId)) {
            Report(item, "Invalid StatGroupId. ItemId:{0}, StatGroupId:{1}", item.ItemId, item.StatGroupId);
        }
    }
    // The break leaves only the inner loop. Each check therefore reports at most one item, and the
    // next check starts again at the first row.
    for (auto check : {&LoaderItemData::CheckStatElixirData, &LoaderItemData::CheckFixElixirData,
                       &LoaderItemData::CheckTimePeriodItemData, &LoaderItemData::CheckItemSetData}) {
        for (const ItemData& item : _rows) {
            if (!(this->*check)(item)) break;
        }
    }
}

bool LoaderItemData::CheckBox(const ItemData& box) const {
    // A box linked to another table is passed over without a report.
    if (box.LinkDataTable != eLinkDataTable::ItemBoxClassHubData) return false;
    Row<ItemBoxClassHubData> hub = Get<LoaderItemBoxClassHub>().GetItemBoxClassHubData(box.ItemFunction);
    if (!hub) {
        return Refuse(box, "{0}. Not found ItemBoxClassHubData. ItemId:{1}, ItemFunction:{2}", box.ItemType, box.ItemId,
                      box.ItemFunction);
    }
    // Class groups whose confirm id is 0 are absent here. Two groups with the same confirm id have
    // it checked twice.
    for (auto [classGroup, confirmId] : hub->rewardConfirmIdByClassGroup) CheckBoxReward(box, confirmId);
    return true;
}

// An elixir of this type must lead to exactly one reward: ItemFunction names a confirm with one
// group, that group has one list, and that list holds one item, the stat point item. Each step
// relies on the count tested before it, so the order matters.
bool LoaderItemData::CheckStatElixirData(const ItemData& item) const {
    if (item.ItemType != eItemType::StatPointElixir) return true;
    if (item.LinkDataTable != eLinkDataTable::RewardConfirm) {
        return Refuse(item, "Invalid LinkDataTable. item(id: {0}, LinkDataTable: {1}", item.ItemId, item.LinkDataTable);
    }
    const std::vector<int>& groupIds = Get<LoaderRewardConfirm>().GetRewardGroupData(item.ItemFunction);
    if (groupIds.size() != 1) {
        return Refuse(item, "StatPointElixir rewardgroup count error. RewardConfirmId: {0}, count: {1}",
                      item.ItemFunction, groupIds.size());
    }
    const auto& lists =
        CellOf(Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupIds[0]), &RewardGroupInfo::rewardList);
    if (lists.size() != 1) {
        return Refuse(item, "StatPointElixir rewardList count error. RewardGroupId: {0}, count: {1}", groupIds[0],
                      lists.size());
    }
    Row<std::vector<RewardItemInfo>> rewards = Get<LoaderRewardList>().GetRewardItemData(lists[0].listId);
    // A missing list counts as 0 and is refused here, which also keeps the front() below from
    // running on null.
    if (size_t count = rewards ? rewards->size() : 0; count != 1) {
        return Refuse(item, "StatPointElixir rewardItem count error. RewardListId: {0}, count: {1}", lists[0].listId,
                      count);
    }
    int rewardId = rewards->front().itemId;
    // Refuse runs only when the id differs, and its false becomes the result.
    return rewardId == StatPointItemId ||
           Refuse(item, "StatPointElixir rewardItemId is invalid. RewarditemId({0}", rewardId);
}

// ItemFunction is a stat group id here. The group must hold exactly one stat, and its type must be
// one that IsPcStatBalance accepts.
bool LoaderItemData::CheckFixElixirData(const ItemData& item) const {
    if (item.ItemType != eItemType::FixStatElixir) return true;
    if (item.LinkDataTable != eLinkDataTable::StatGroupData) {
        return Refuse(item, "FixElixir LinkDataTable. item(id: {0}, LinkDataTable: {1}", item.ItemId,
                      item.LinkDataTable);
    }
    Row<StatOptions> stats = Get<LoaderStatGroupData>().GetStatListByGroupId(item.ItemFunction);
    // A missing group is treated as an empty one, so the access to the first stat below is reached
    // only with one present.
    if (size_t count = stats ? stats->size() : 0; count != 1) {
        return Refuse(item, "FixElixir statList count error. StatGroupId: {0}, count: {1}", item.ItemFunction, count);
    }
    eStatType type = CellOf(stats->front().Data, &StatData::StatType);
    return VantaCommon::IsPcStatBalance(type) ||
           Refuse(item, "FixElixir invalid statType.. StatGroupId: {0}, statType: {1}", item.ItemFunction, type);
}

// An item with a time period must leave four columns at zero: MoveType, Lock, ItemSell and
// DisassembleId.
bool LoaderItemData::CheckTimePeriodItemData(const ItemData& item) const {
    if (item.TimePeriodType == eTimePeriodType::None) return true;
    auto isUnset = [&](std::string_view column, auto value) {
        return !value ||
               Refuse(item, "Invalid {0} for TimePeriodItem. item(id: {1}, {0}: {2}", column, item.ItemId, value);
    };
    // The chain stops at the first column that is set: if both Lock and ItemSell are set, only
    // Lock is reported.
    return isUnset("MoveType", item.MoveType) && isUnset("Lock", item.Lock) && isUnset("ItemSell", item.ItemSell) &&
           isUnset("DisassembleId", item.DisassembleId);
}

bool LoaderItemData::CheckItemSetData(const ItemData& item) const {
    // Zero or less means that the item belongs to no set.
    if (item.ItemSet <= 0) return true;
    const auto& sets = Get<LoaderItemSetData>();
    if (!sets.GetItemSetData(item.ItemSet)) {
        return Refuse(item, "Invalid ItemSetId. ItemId : {0}, ItemSet : {1}", item.ItemId, item.ItemSet);
    }
    // The set and the item's slot together select a group; 0 means that the set has none for this
    // slot.
    int groupId = sets.GetItemSetEquipGroupId(item.ItemSet, item.EquipSlotType);
    if (groupId == 0) {
        return Refuse(item, "Invalid ItemSetEquipGroupId. ItemId : {0}, ItemSetEquipGroupId : {1}", item.ItemId,
                      groupId);
    }
    // The link must also hold the other way round: the group found through the slot has to list
    // this very item.
    return sets.GetEquipItemId(groupId, item.ItemId) ||
           Refuse(item, "아이템 세트 그룹 구성에 존재하지 않는 아이템 : {0}, ItemSetEquipGroupId : {1}", item.ItemId,
                  groupId);
}

void LoaderItemData::CheckBoxReward(const ItemData& box, int confirmId) const {
    const std::vector<int>& groupIds = Get<LoaderRewardConfirm>().GetRewardGroupData(confirmId);
    if (groupIds.empty()) {
        return Report(box, "{0}. Not found RewardConfirm. ItemId:{1}, ItemFunction:{2}, RewardConfirmId:{3}",
                      box.ItemType, box.ItemId, box.ItemFunction, confirmId);
    }
    // A SelectBox may have up to MostChoices groups and an AutoOpenBox must have exactly one. A
    // wrong count does not end the check, so the groups are still examined below.
    if ((box.ItemType == eItemType::SelectBox && groupIds.size() > MostChoices) ||
        (box.ItemType == eItemType::AutoOpenBox && groupIds.size() != 1)) {
        Report(box, "{0} rewardgroup count error. RewardConfirmId: {1}, count: {2}", box.ItemType, confirmId,
               groupIds.size());
    }
    for (int groupId : groupIds) {
        // The braces fill BoxReward in the order of its fields. The temporary lives until the call
        // returns, which is long enough for the reference parameter.
        CheckBoxGroup({box, confirmId, groupId, Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupId)});
    }
}

void LoaderItemData::CheckBoxGroup(const BoxReward& reward) const {
    const ItemData& box = reward.box;
    if (!reward.group) return Report(box, "{0}. Not found RewardGroup. {1}", box.ItemType, reward.Place());
    // A RandomBox may hold several lists, so it gets the draw check alone and neither the limit of
    // one list nor the look into the first one.
    if (box.ItemType == eItemType::RandomBox) return CheckBoxDraw(reward);

    size_t count = reward.group->rewardList.size();
    if (box.ItemType == eItemType::PackageBox) {
        // A PackageBox has to meet the draw rules and the limit of one list, so its single list
        // must carry the whole rate.
        CheckBoxDraw(reward);
        if (count > 1) {
            Report(box, "PackageBox rewardgroup RewardList Count error. RewardConfirmId: {0}, RewardList Count: {1}",
                   reward.confirmId, count);
        }
    } else if (count > 1) {
        Report(box, "{0} rewardList count error. RewardGroupId: {1}, count: {2}", box.ItemType, reward.groupId, count);
    }
    CheckBoxHeadList(reward);
}

// The group must give exactly one draw, and its rates must add up to the whole. The two tests are
// independent, and both can report.
void LoaderItemData::CheckBoxDraw(const BoxReward& reward) const {
    const RewardGroupInfo& group = *reward.group;
    if (group.minCount != 1 || group.maxCount != 1) {
        Report(reward.box, "{0} rewardgroup Min/Max Count error. RewardConfirmId: {1}, MinCount: {2}, MaxCount: {3}",
               reward.box.ItemType, reward.confirmId, group.minCount, group.maxCount);
    }
    // Rates of 2,500,000 and 7,500,000 pass; 2,500,000 and 7,000,000 are reported with a total of
    // 9,500,000.
    if (int64_t total = Sum(group.rewardList, &RewardListInfo::listRate); total != WholeBoxRate) {
        Report(reward.box, "{0} rewardgroup RewardListRate Sum error. RewardConfirmId: {1}, totalRewardListRate: {2}",
               reward.box.ItemType, reward.confirmId, total);
    }
}

void LoaderItemData::CheckBoxHeadList(const BoxReward& reward) const {
    const ItemData& box = reward.box;
    int64_t listId = reward.group->rewardList.front().listId;
    Row<RewardList> list = Get<LoaderRewardList>().GetRewardListData(listId);
    if (!list) return Report(box, "{0}. Not found RewardList. {1}, ListId:{2}", box.ItemType, reward.Place(), listId);
    // A filled second item column means that the list holds more than one item.
    if (list->ItemId02 != 0) {
        Report(box, "{0} Item count error. RewardListId: {1}, count is more than 2", box.ItemType, listId);
    }
    // What lies inside matters only for an AutoOpenBox: its item must exist and must not be an
    // AutoOpenBox too.
    if (box.ItemType != eItemType::AutoOpenBox) return;

    Row<ItemData> inside = _byId[list->ItemId01];
    if (!inside) {
        Report(box, "AutoOpenBox. Not found RewardItemData. {0}, ListId:{1}, RewardItemId:{2}", reward.Place(), listId,
               list->ItemId01);
    } else if (inside->ItemType == eItemType::AutoOpenBox) {
        Report(box, "AutoOpenBox Item error. RewardListId: {0}, itemId :{1}", listId, inside->ItemId);
    }
}

void LoaderItemData::CheckBrokenItem(const ItemData& item) const {
    Row<ItemData> broken = _byId[item.BrokenItem];
    // The missing item is handled first, so the next branch can read the view type without a null
    // test.
    if (!broken) {
        Report(item, "Broken item missing error. ItemId:{0}, BrokenItemId:{1}", item.ItemId, item.BrokenItem);
    } else if (broken->ItemViewType != Get<LoaderConstantConfig>().GetBrokenItemViewType()) {
        Report(item, "Broken item view type error. BrokenItemId:{0}, BrokenItemViewType:{1}", broken->ItemId,
               broken->ItemViewType);
    }
}

}
