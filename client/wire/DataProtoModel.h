#pragma once

#include <any>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/wire/WireReader.h"
#include "client/wire/WireWriter.h"

namespace vanta {

struct WireType;

// Serialises and deserialises packets, records and enumerations. Stateless and thread-safe.
class DataProtoModel {
public:
    template <class T>
    static void Write(const T& value, WireWriter& writer) {
        Write(TypeOf<T>(), &value, writer);
    }

    // Fields in the message replace those of the value, lists are appended to. Throws DataError.
    template <class T>
    static void Read(T& value, std::string_view bytes) {
        WireReader reader(bytes);
        Read(TypeOf<T>(), &value, reader);
    }
    template <class T>
    static T Read(std::string_view bytes) {
        T value;
        Read(value, bytes);
        return value;
    }

    // A list is a message with a field for each item, such as the rows of a table.
    template <class T>
    static void Write(const std::vector<T>& items, WireWriter& writer) {
        for (const T& item : items) {
            size_t start = writer.StartMessage(1);
            Write(item, writer);
            writer.EndMessage(start);
        }
    }
    template <class T>
    static void Read(std::vector<T>& items, std::string_view bytes) {
        WireReader reader(bytes);
        while (int number = reader.NextField()) {
            if (number == 1) {
                T& item = reader.AddTo(items);
                WireReader::Outer outer = reader.StartMessage();
                Read(TypeOf<T>(), &item, reader);
                reader.EndMessage(outer);
            } else {
                reader.SkipField();
            }
        }
        reader.ExpectEnd();
    }

    // The key of a registered type, or -1.
    static int GetKeyImpl(const std::type_info& type);
    // Of the packet with this id, or null if there is none.
    static const PacketInfo* FindPacket(ePacketId id);

    // Like Write and Read for a type that is known by its key alone. A value of another type throws std::bad_any_cast;
    // for a key without a type nothing is written or read.
    static void Serialize(int key, const std::any& value, WireWriter& writer);
    static std::any Deserialize(int key, std::any value, std::string_view bytes);

private:
    template <class T>
    static const WireType& TypeOf() {
        static const WireType& type = FindType(typeid(T));
        return type;
    }
    static const WireType& FindType(const std::type_info& type);
    static void Write(const WireType& type, const void* value, WireWriter& writer);
    static void Read(const WireType& type, void* value, WireReader& reader);
};

}
