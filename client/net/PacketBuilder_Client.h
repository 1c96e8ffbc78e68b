#pragma once

#include <array>
#include <memory>

#include "client/wire/PacketData.h"
#include "engine/base/ConcurrentQueue.h"

namespace vanta {

// Serialises packets into frames, using a small pool of buffers. It must outlive its frames.
class PacketBuilder_Client {
    struct Restore {
        // Null for an extra buffer, allocated because all pooled ones were in flight.
        PacketBuilder_Client* pool;
        void operator()(PacketData* data) const;
    };

public:
    // Its buffer returns to the pool when it is destroyed, on any thread.
    using Frame = std::unique_ptr<PacketData, Restore>;

    PacketBuilder_Client();

    // Main thread only.
    template <Packet T>
    Frame Build(const T& item) {
        Frame frame = GetPacketData();
        frame->Serialize(item);
        if constexpr (T::Info.isEncrypt == ePacketEncrypt::Encrypt) Encrypt(*frame);
        return frame;
    }

private:
    Frame GetPacketData();
    static void Encrypt(PacketData& data);

    std::array<PacketData, 10> _buffers;
    ConcurrentQueue<PacketData*> _packetDataQueue;
};

}
