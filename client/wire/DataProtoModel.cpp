/*
 * Keeps the tables of registered message types and hands each value to the functions of its type.
 * WireTypes constructors fill the tables by key, by type and by packet id; afterwards FindType
 * serves callers that know the type at compile time, while Serialize and Deserialize start from a
 * key. An unregistered type throws, whereas an unknown key does nothing.
 */
#include "client/wire/DataProtoModel.h"

#include <string>
#include <typeindex>
#include <unordered_map>

#include "client/wire/Codec.h"
#include "engine/base/TypeName.h"

namespace vanta {

namespace {

struct Types {
    // These point into byType, as the elements of an unordered_map keep their addresses when it
    // grows.
    std::unordered_map<int, const WireType*> byKey;
    std::unordered_map<std::type_index, WireType> byType;
    std::unordered_map<ePacketId, const PacketInfo*> packets;
};

// Filled before `main`, and only read from then on.
Types& AllTypes() {
    // Made on first use, because the lists in other sources may be constructed in any order, and
    // not deleted, so that it can still be used while static objects are destroyed.
    static Types& types = *new Types;
    return types;
}

const WireType* FindByKey(int key) {
    auto found = AllTypes().byKey.find(key);
    return found == AllTypes().byKey.end() ? nullptr : found->second;
}

}

WireTypes::WireTypes(std::initializer_list<WireType> types) {
    for (const WireType& type : types) {
        const WireType*& known = AllTypes().byKey[type.key];
        if (known) throw std::logic_error("two types have the key " + std::to_string(type.key));
        // A type listed under a second key keeps its first entry: both keys find it, but
        // GetKeyImpl returns the first key.
        known = &AllTypes().byType.emplace(type.type, type).first->second;
        if (type.packet) AllTypes().packets.emplace(type.packet->packetType, type.packet);
    }
}

int DataProtoModel::GetKeyImpl(const std::type_info& type) {
    auto found = AllTypes().byType.find(type);
    return found == AllTypes().byType.end() ? -1 : found->second.key;
}

const PacketInfo* DataProtoModel::FindPacket(ePacketId id) {
    auto found = AllTypes().packets.find(id);
    return found == AllTypes().packets.end() ? nullptr : found->second;
}

const WireType& DataProtoModel::FindType(const std::type_info& type) {
    auto found = AllTypes().byType.find(type);
    if (found == AllTypes().byType.end()) throw std::logic_error("no message can be made of a " + TypeName(type));
    return found->second;
}

void DataProtoModel::Write(const WireType& type, const void* value, WireWriter& writer) {
    type.write(writer, value);
}

void DataProtoModel::Read(const WireType& type, void* value, WireReader& reader) {
    type.read(reader, value);
}

void DataProtoModel::Serialize(int key, const std::any& value, WireWriter& writer) {
    const WireType* type = FindByKey(key);
    if (!type) return;
    const void* held = type->find(const_cast<std::any&>(value));
    if (!held) throw std::bad_any_cast();
    type->write(writer, held);
}

std::any DataProtoModel::Deserialize(int key, std::any value, std::string_view bytes) {
    const WireType* type = FindByKey(key);
    if (!type) return {};
    // A value that is passed in is read into, so the members of a record that the message leaves
    // out stay as they were.
    if (!value.has_value()) value = type->create();
    void* held = type->find(value);
    if (!held) throw std::bad_any_cast();
    WireReader reader(bytes);
    type->read(reader, held);
    return value;
}

}
