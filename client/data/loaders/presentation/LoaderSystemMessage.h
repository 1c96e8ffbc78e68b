/*
 * Offers the system messages both as a whole sheet and by Id. Both views come from the same rows.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Texts.h"

namespace vanta {

class LoaderSystemMessage : public BaseLoader {
public:
    // A miss is logged.
    Row<SystemMessageData> GetMessage(int id) const {
        Row<SystemMessageData> message = _byId[id];
        if (!message) PrintLogError(Format("LoaderSystemMEssage :: 없는 메시지 인덱스 - {0}", id));
        return message;
    }
    Sheet<SystemMessageData> GetAllSystemMessageData() const { return _rows; }

private:
    void ReadStream() override {
        // The sheet is kept before the map is built, because the map is made from it.
        _rows = GetDataObjects<SystemMessageData>();
        _byId = KeyRows(_rows, &SystemMessageData::Id);
    }

    Sheet<SystemMessageData> _rows;
    RowMap<int, SystemMessageData> _byId;
};

}
