/*
 * Lends out packet buffers, ten from a fixed pool and further ones from the heap when that is
 * empty. Each frame's deleter carries the pool or null, so its buffer is requeued or deleted
 * accordingly.
 */
#include "client/net/PacketBuilder_Client.h"

#include "client/data/DataManager.h"

namespace vanta {

PacketBuilder_Client::PacketBuilder_Client() {
    for (PacketData& buffer : _buffers) _packetDataQueue.Push(&buffer);
}

PacketBuilder_Client::Frame PacketBuilder_Client::GetPacketData() {
    std::optional<PacketData*> pooled = _packetDataQueue.Pop();
    return pooled ? Frame(*pooled, {this}) : Frame(new PacketData, {nullptr});
}

void PacketBuilder_Client::Encrypt(PacketData& data) {
    data.Encrypt(DataManager::Instance().GetRSAKey());
}

void PacketBuilder_Client::Restore::operator()(PacketData* data) const {
    if (pool) {
        pool->_packetDataQueue.Push(data);
    } else {
        delete data;
    }
}

}
