#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Action.h"

namespace engine {
class ByteReader;
class ByteWriter;
struct XmlElement;
}

namespace vanta {

struct ActionChart;

// Something that happens at a frame of a chart. Its kinds are in AttackEvents.h and ShowEvents.h.
//
// The records of a script list their stored members once: in the order of the binary form, each with its attribute in
// the XML form, or with none if that form does not have it or has it in a special way.
struct FrameEvent {
    static constexpr int32_t NeedsNothing = std::numeric_limits<int32_t>::max();

    const FrameEventType _type;
    float _frame = 0;
    int32_t _id = 0;
    // The event waits until the attack with this id has hit.
    int32_t _needId = NeedsNothing;
    // The author's note, which the binary form does not have.
    std::string _description;

    // Of its chart.
    int32_t _actionCode = 0;
    // The servers' index for it: it counts the chart's server events. -1 for all others.
    int32_t _frameEventIndex = 0;
    // Counts all events of the chart's file, also those that are not kept.
    int32_t _sortingIndex = 0;
    // From the start of the chart.
    float TimeSec = 0;

    // Null for a type without a record.
    static std::unique_ptr<FrameEvent> Create_FrameEvent(FrameEventType type);
    virtual ~FrameEvent() = default;

    // Null if it is of another kind.
    template <class Record>
    const Record* As() const {
        return dynamic_cast<const Record*>(this);
    }

    // The servers decide its outcome.
    bool IsServerEvent() const { return _type <= FrameEventType::CFE_AttackMove; }
    // Whether it is due when playback goes from one frame to another, both included.
    bool Executable(double preFrame, float nowFrame) const;
    // Adds the files that are worth preloading.
    virtual void GetEffectFileName(std::vector<std::string>& /*files*/) const {}

    // Computes the values that are derived from the stored values.
    virtual void DoAfterLoad(const ActionChart& chart);

    // Without the type, which comes before the record. Those that read throw DataError.
    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;
    void LoadXML(const XmlElement& node);

    // For editors. False, with nothing written, for a kind that they do not edit.
    bool CreateXMLNode(XmlElement& node) const;
    // Whether an element of the source stands for this event.
    bool IsEqual(const XmlElement& node) const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Frame", &FrameEvent::_frame);
        member("ID", &FrameEvent::_id);
        member("NeedID", &FrameEvent::_needId);
    }

protected:
    explicit FrameEvent(FrameEventType type) : _type(type) {}

    // Due at once, whatever its frame.
    virtual bool IsCheckAllFrame() const { return false; }
};

// Picks an effect's file by quality: grade 2 takes the high one and grade 0 the low one, where there is one.
const std::string& FileOfGrade(int grade, const std::string& high, const std::string& middle, const std::string& low);

}
