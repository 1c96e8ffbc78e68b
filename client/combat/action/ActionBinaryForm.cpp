// The form in which scripts are shipped, to the client and the servers alike. No record tells its length, so all of
// each is read.

#include <cmath>

#include "client/combat/action/ActionData.h"
#include "client/combat/action/FrameEventKinds.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr uint32_t Version = 1;

template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;

template <class T>
concept List = std::same_as<T, std::vector<typename T::value_type>>;

// One below 0 counts nothing as well. Whatever is counted takes four bytes at least.
size_t ReadCount(ByteReader& reader) {
    if (ByteReader(reader).Read<int32_t>() >= 0) return reader.ReadCount(4);
    reader.Read<int32_t>();
    return 0;
}

void WriteCount(ByteWriter& writer, size_t count) {
    writer.Write<int32_t>(static_cast<int32_t>(count));
}

template <class T>
void Read(ByteReader& reader, T& value) {
    if constexpr (std::same_as<T, float>) {
        value = reader.Read<float>();
        if (!std::isfinite(value)) throw DataError(Format("there is no number before byte {0}", reader.Position()));
    } else if constexpr (Number<T>) {
        value = reader.Read<T>();
    } else if constexpr (std::same_as<T, std::string>) {
        value = reader.ReadText();
    } else if constexpr (std::same_as<T, Vector3>) {
        for (float* part : {&value.x, &value.y, &value.z}) Read(reader, *part);
    } else if constexpr (List<T>) {
        for (size_t left = ReadCount(reader); left > 0; --left) Read(reader, value.emplace_back());
    } else {
        T::Members([&](const char*, auto member) { Read(reader, value.*member); });
    }
}

template <class T>
void Write(ByteWriter& writer, const T& value) {
    if constexpr (Number<T>) {
        writer.Write<T>(value);
    } else if constexpr (std::same_as<T, std::string>) {
        writer.WriteText(value);
    } else if constexpr (std::same_as<T, Vector3>) {
        for (float part : {value.x, value.y, value.z}) Write(writer, part);
    } else if constexpr (List<T>) {
        WriteCount(writer, value.size());
        for (const auto& entry : value) Write(writer, entry);
    } else {
        T::Members([&](const char*, auto member) { Write(writer, value.*member); });
    }
}

}

void FrameEvent::LoadBinary(ByteReader& reader) {
    WithRecord(*this, [&](auto& record) { Read(reader, record); });
}

void FrameEvent::SaveBinary(ByteWriter& writer) const {
    WithRecord(*this, [&](const auto& record) { Write(writer, record); });
}

void ActionChart::LoadBinary(ByteReader& reader, bool isServer) {
    Read(reader, *this);
    std::vector<std::unique_ptr<FrameEvent>> events;
    for (size_t left = ReadCount(reader); left > 0; --left) {
        auto type = reader.Read<FrameEventType>();
        events.push_back(FrameEvent::Create_FrameEvent(type));
        if (!events.back()) throw DataError(Format("{0} has an event of the unknown type {1}", strActionName, type));
        events.back()->LoadBinary(reader);
    }
    FinishLoad(std::move(events), isServer);
}

void ActionChart::SaveBinary(ByteWriter& writer) const {
    Write(writer, *this);
    WriteCount(writer, lstFrameEvent.size());
    for (const auto& event : lstFrameEvent) {
        Write(writer, event->_type);
        event->SaveBinary(writer);
    }
}

void ActionData::LoadBin(ByteReader& reader, bool isServer) {
    if (auto version = reader.Read<uint32_t>(); version != Version) {
        throw DataError(Format("it is of version {0}, not {1}", version, Version));
    }
    Read(reader, _info);
    for (size_t left = ReadCount(reader); left > 0; --left) {
        auto key = reader.Read<int32_t>();
        _info.AddPlayerValue(key, reader.Read<int32_t>());
    }
    for (size_t left = ReadCount(reader); left > 0; --left) _lstActionChart.emplace_back().LoadBinary(reader, isServer);
    MakeIndexes();
}

void ActionData::SaveBin(ByteWriter& writer) const {
    Write(writer, Version);
    Write(writer, _info);
    WriteCount(writer, _info._dicPlayerValue.Size());
    for (const auto& [key, value] : _info._dicPlayerValue) {
        Write(writer, key);
        Write(writer, value);
    }
    WriteCount(writer, _lstActionChart.size());
    for (const ActionChart& chart : _lstActionChart) chart.SaveBinary(writer);
}

}
