// The form in which scripts are shipped, to the client and the servers alike. No record tells its length, so all of
// each is read.

#include "client/combat/action/ActionData.h"
#include "client/combat/action/FrameEventKinds.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// SaveBin writes it first and LoadBin checks it before anything else. The data does not describe
// its own layout, so a file of another layout under the same number would be misread.
constexpr uint32_t Version = 1;

// One below 0 counts nothing as well.
constexpr Counts Rule = Counts::NegativeIsNone;

void WriteCount(ByteWriter& writer, size_t count) {
    writer.Write<int32_t>(static_cast<int32_t>(count));
}

}

void FrameEvent::LoadBinary(ByteReader& reader) {
    // The members are those of the event's concrete type, which is why the type has to be known
    // before its data can be read.
    WithRecord(*this, [&](auto& record) { ReadMembers<Rule>(reader, record); });
}

void FrameEvent::SaveBinary(ByteWriter& writer) const {
    WithRecord(*this, [&](const auto& record) { WriteMembers(writer, record); });
}

void ActionChart::LoadBinary(ByteReader& reader, bool isServer) {
    ReadMembers<Rule>(reader, *this);
    std::vector<std::unique_ptr<FrameEvent>> events;
    for (size_t left = ReadCount<Rule>(reader); left > 0; --left) {
        auto type = reader.Read<FrameEventType>();
        events.push_back(FrameEvent::Create_FrameEvent(type));
        // The load cannot skip such an event: without its length, the start of the next one is
        // unknown.
        if (!events.back()) throw DataError(Format("{0} has an event of the unknown type {1}", strActionName, type));
        events.back()->LoadBinary(reader);
    }
    // A server too reads every event first; only here are those it does not keep dropped.
    FinishLoad(std::move(events), isServer);
}

void ActionChart::SaveBinary(ByteWriter& writer) const {
    WriteMembers(writer, *this);
    // Counts the events that were kept, so a chart loaded for a server writes only the servers'
    // events.
    WriteCount(writer, lstFrameEvent.size());
    for (const auto& event : lstFrameEvent) {
        WriteBinary(writer, event->_type);
        event->SaveBinary(writer);
    }
}

void ActionData::LoadBin(ByteReader& reader, bool isServer) {
    if (auto version = reader.Read<uint32_t>(); version != Version) {
        throw DataError(Format("it is of version {0}, not {1}", version, Version));
    }
    ReadBinary<Rule>(reader, _info);
    for (size_t left = ReadCount<Rule>(reader); left > 0; --left) {
        auto key = reader.Read<int32_t>();
        // The key is read in a statement of its own because the order in which arguments are
        // evaluated is not fixed.
        _info.AddPlayerValue(key, reader.Read<int32_t>());
    }
    for (size_t left = ReadCount<Rule>(reader); left > 0; --left)
        _lstActionChart.emplace_back().LoadBinary(reader, isServer);
    // Comes after the loop so that it finds all charts in place.
    MakeIndexes();
}

// Mirrors LoadBin step by step: version, info, counted pairs, counted charts. A change of order on
// one side needs the same on the other.
void ActionData::SaveBin(ByteWriter& writer) const {
    WriteBinary(writer, Version);
    WriteBinary(writer, _info);
    WriteCount(writer, _info._dicPlayerValue.Size());
    for (const auto& [key, value] : _info._dicPlayerValue) {
        WriteBinary(writer, key);
        WriteBinary(writer, value);
    }
    WriteCount(writer, _lstActionChart.size());
    for (const ActionChart& chart : _lstActionChart) chart.SaveBinary(writer);
}

}
