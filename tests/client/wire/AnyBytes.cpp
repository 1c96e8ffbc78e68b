/*
 * Turns arbitrary bytes into a round-trip check of the codec. The first two bytes pick the type
 * and the rest is its message, which is decoded and written again. What was written, not the
 * input, must come back unchanged from a second pass, since the input may use forms the writer
 * would not choose.
 */
#include "tests/client/wire/AnyBytes.h"

#include <stdexcept>

#include "client/Namespace.h"
#include "client/protocol/EventTracking.h"
#include "client/protocol/ZoneEntry.h"
#include "client/wire/DataProtoModel.h"
#include "engine/base/DataError.h"

namespace vanta {
namespace {

// What is 0 or false does not travel, and is read as what it starts as.
bool StartsAsSomething(int key) {
    return key == DataProtoModel::GetKeyImpl(typeid(SC_AdjustEventTrackingInfo)) ||
           key == DataProtoModel::GetKeyImpl(typeid(SC_ZoneMySpawn));
}

std::string Rewritten(int key, std::string_view message) {
    WireWriter writer;
    DataProtoModel::Serialize(key, DataProtoModel::Deserialize(key, {}, message), writer);
    return std::string(writer.Bytes());
}

}

std::string WithKey(int key, std::string_view message) {
    return std::string{static_cast<char>(key), static_cast<char>(key >> 8)}.append(message);
}

void ReadAnyBytes(std::string_view bytes) {
    if (bytes.size() < 2) return;
    // The casts keep bytes from 0x80 up from being sign-extended into a negative key: F4 01 gives
    // 500.
    int key = static_cast<uint8_t>(bytes[0]) | static_cast<uint8_t>(bytes[1]) << 8;
    std::string message;
    try {
        message = Rewritten(key, bytes.substr(2));
    } catch (const DataError&) {
        return;
    } catch (const std::out_of_range&) {
        // Some numbers can be read, but not written.
        return;
    }
    // Outside the try, so a refusal of bytes the writer itself made reaches the caller.
    if (!StartsAsSomething(key) && Rewritten(key, message) != message) {
        throw std::logic_error("type " + std::to_string(key) + " is read as something else than was written");
    }
}

}
