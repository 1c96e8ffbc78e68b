/*
 * Keeps the packet messages by id: ReadStream builds the map once from the sheet, and the getter
 * reads from it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Texts.h"

namespace vanta {

class LoaderPacketMessage : public BaseLoader {
public:
    Row<PacketMessageData> GetPacketMessageData(int id) const { return _messages[id]; }

private:
    void ReadStream() override { _messages = KeyRows(GetDataObjects<PacketMessageData>(), &PacketMessageData::id); }

    RowMap<int, PacketMessageData> _messages;
};

}
