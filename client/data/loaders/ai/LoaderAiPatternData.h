#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Ai.h"

namespace vanta {

// A pattern with the actions of its slots.
struct AiPatternGroupData {
    Row<vanta::AiPatternData> AiPatternData;
    RowList<AiActionData> ActionDataList;
};

class LoaderAiPatternData : public BaseLoader {
public:
    // The one of the lowest HpConditionRate that is not below `hpRate`; of equal ones the last.
    Row<AiPatternGroupData> GetAiPatternGroup(int groupId, int hpRate) const;

private:
    void ReadStream() override;
    void Connect() override;

    Sheet<AiPatternData> _rows;
    Lookup<int, std::vector<AiPatternGroupData>> _groups;
};

}
