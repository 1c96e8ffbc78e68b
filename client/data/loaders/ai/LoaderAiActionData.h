/*
 * Keys the AI actions by Id; LoaderAiPatternData uses the lookup to resolve the action slots of
 * its patterns.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Ai.h"

namespace vanta {

class LoaderAiActionData : public BaseLoader {
public:
    Row<AiActionData> GetAiActionData(int id) const { return _actions[id]; }

private:
    void ReadStream() override { _actions = KeyRows(GetDataObjects<AiActionData>(), &AiActionData::Id); }

    RowMap<int, AiActionData> _actions;
};

}
