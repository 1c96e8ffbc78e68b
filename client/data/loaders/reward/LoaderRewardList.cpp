/*
 * Turns each reward list row into items with count, rate and enchant, and answers which items a
 * list has and which lists have an item. The four column sets run in step, so one index picks the
 * four values of one item. Check looks the items up in the item loader, which has to be filled by
 * then.
 */
#include "client/data/loaders/reward/LoaderRewardList.h"

#include <algorithm>

#include "client/data/Columns.h"
#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

Row<std::vector<RewardItemInfo>> LoaderRewardList::GetRewardItemData(int64_t rewardListId) const {
    // An absent list gives null, an empty one a pointer to an empty vector.
    const List* list = _lists.Find(rewardListId);
    return list ? &list->items : nullptr;
}

std::vector<int64_t> LoaderRewardList::GetRewardItemDataList(int itemId) const {
    std::vector<int64_t> ids;
    for (const auto& [id, list] : _lists) {
        // The count is only compared with 0, so a list that names the item twice is added once.
        if (std::ranges::count(list.items, itemId, &RewardItemInfo::itemId) > 0) ids.push_back(id);
    }
    return ids;
}

void LoaderRewardList::ReadStream() {
    auto ids = NumberedColumns<int32_t, RewardList>("ItemId{0:D2}");
    auto counts = NumberedColumns<int32_t, RewardList>("ItemId{0:D2}Count");
    auto rates = NumberedColumns<int32_t, RewardList>("ItemId{0:D2}Rate");
    auto enchants = NumberedColumns<int32_t, RewardList>("ItemId{0:D2}Enchant");
    Sheet<RewardList> rows = GetDataObjects<RewardList>();
    _lists.Reserve(rows.Size());
    for (const RewardList& row : rows) {
        std::vector<RewardItemInfo> items(UsedSlots(ids, row));
        for (size_t i = 0; i < items.size(); ++i) {
            // The inner braces fill the ItemIdCount base, the rest the struct's own fields in
            // order. Rate and enchant are both int32_t, so swapping them would still compile.
            items[i] = {{ids[i](row), counts[i](row)}, rates[i](row), enchants[i](row)};
        }
        AddUnique(_lists, row.RewardListId, row, {&row, std::move(items)});
    }
}

void LoaderRewardList::Check() const {
    const auto& items = Get<LoaderItemData>();
    for (const auto& [id, list] : _lists) {
        for (const RewardItemInfo& item : list.items) {
            auto report = [&](std::string_view fault) {
                Report(*list.row, "RewardList({0}) - ItemId({1})의 {2}", id, item.itemId, fault);
            };
            // The three tests are independent: an unknown item with rate 0 and count 0 gives three
            // reports.
            if (!items.GetItemData(item.itemId)) report("데이터가 존재하지 않음.");
            if (item.itemRate == 0) report("Rate가 0 입니다.");
            if (item.count == 0) report("count가 0 입니다.");
        }
    }
}

}
