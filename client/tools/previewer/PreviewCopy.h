#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>

#include "client/Namespace.h"

namespace vanta {

// Who edits a field of an attack: what IsDesignDataEqual and IsEffectDataEqual look at.
enum class PreviewOwner {
    // Only == compares it.
    Nobody,
    Designer,
    Artist,
    Both,
    // It is never written back, nor compared.
    ReadOnly,
};

// An editor's flat copy of a frame event. A copy lists its fields once, each with the event's member that it stands
// for:
//
//     template <class Visitor>
//     static constexpr void Fields(Visitor&& field) {
//         Base::Fields(field);
//         field("duration", &PreviewCameraShakeData::duration, &Event::_fTime);
//     }
//
// Those of an attack end with their owner.
template <class Copy, class FrameEventRecord>
struct PreviewCopy {
    using Base = PreviewCopy;
    using Event = FrameEventRecord;

    std::string description;
    // The event's, without its fraction.
    int32_t frame = 0;

    static Copy GetData(const Event& event);
    static void SetData(Event& event, const Copy& copy);

    friend bool operator==(const Copy& a, const Copy& b) {
        using enum PreviewOwner;
        return AreEqual(a, b, {Nobody, Designer, Artist, Both});
    }

    template <class Visitor>
    static constexpr void Fields(Visitor&& field) {
        field("description", &Copy::description, &Event::_description);
        field("frame", &Copy::frame, &Event::_frame);
    }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        int number = 0;
        Copy::Fields([&](const char* name, auto field, auto...) { member(++number, name, field); });
    }

protected:
    // In the fields of these owners.
    static bool AreEqual(const Copy& a, const Copy& b, std::initializer_list<PreviewOwner> owners);
};

}
