#pragma once

#include <array>
#include <memory>

#include "client/wire/PacketData.h"
#include "engine/base/ConcurrentQueue.h"

namespace vanta {

// Turns packets into frames, in a few buffers that are used in turn. It outlives its frames.
class PacketBuilder_Client {
    struct Restore {
        // None for a buffer that was made because all others were under way.
        PacketBuilder_Client* pool;
        void operator()(PacketData* data) const;
    };

public:
    // Its buffer goes back when it is dropped, which any thread may do.
    using Frame = std::unique_ptr<PacketData, Restore>;

    PacketBuilder_Client();

    // For the main thread.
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
