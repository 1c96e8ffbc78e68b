/*
 * Groups AI patterns and picks one by the rate of hit points. ReadStream only keeps the rows and
 * checks their ids; Connect then joins them with the rows of LoaderAiActionData, which therefore
 * have to be read before.
 */
#include "client/data/loaders/ai/LoaderAiPatternData.h"

#include "client/data/Columns.h"
#include "client/data/loaders/ai/LoaderAiActionData.h"

namespace vanta {

Row<AiPatternGroupData> LoaderAiPatternData::GetAiPatternGroup(int groupId, int hpRate) const {
    Row<AiPatternGroupData> chosen;
    for (const AiPatternGroupData& pattern : _groups[groupId]) {
        int rate = pattern.AiPatternData->HpConditionRate;
        // With rates 30, 60 and 100, an hpRate of 45 passes over 30 and settles on 60. Above 100
        // nothing qualifies and the result stays empty.
        if (rate >= hpRate && (!chosen || rate <= chosen->AiPatternData->HpConditionRate)) chosen = &pattern;
    }
    return chosen;
}

void LoaderAiPatternData::ReadStream() {
    _rows = GetDataObjects<AiPatternData>();
    RequireUnique(_rows, &AiPatternData::Id);
}

void LoaderAiPatternData::Connect() {
    auto slots = NumberedColumns<int32_t, AiPatternData>("Action{0:D2}");
    for (const AiPatternData& row : _rows) {
        // Points into _rows, which therefore has to be kept as long as the groups.
        AiPatternGroupData pattern{&row};
        for (const auto& slot : slots) {
            // 0 marks an unused slot. Skipped slots leave no gap, so a position in ActionDataList
            // is not a slot number.
            if (slot(row) == 0) continue;
            if (Row<AiActionData> action = Get<LoaderAiActionData>().GetAiActionData(slot(row))) {
                pattern.ActionDataList.push_back(action);
            } else {
                Report(
                    row,
                    "LoaderAiPatternData() AiActionData in AiPatternData is null - Id({0}), Group({1}), ActionId({2})",
                    row.Id, row.Group, slot(row));
            }
        }
        _groups.GetOrAdd(row.Group).push_back(std::move(pattern));
    }
}

}
