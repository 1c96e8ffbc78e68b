/*
 * Keeps the dialogues by Id, and answers null for id 0 without looking into the map.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

class LoaderDialogueData : public BaseLoader {
public:
    // 0 stands for no dialogue, whatever the table holds.
    Row<DialogueData> GetDialogData(int id) const { return id != 0 ? _byId[id] : nullptr; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<DialogueData>(), &DialogueData::Id); }

    RowMap<int, DialogueData> _byId;
};

}
