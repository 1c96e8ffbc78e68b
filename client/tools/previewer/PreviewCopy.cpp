/*
 * Moves values between a frame event and its flat copy, and compares two copies, by walking the
 * copy's Fields list. For each entry ValueIn finds the event's value, and Convert changes its form
 * where the two sides differ. The attack move has its own SetData, which clears values first and
 * then takes the same path.
 */
#include "client/tools/previewer/PreviewCopy.h"

#include <type_traits>

#include "client/tools/previewer/PreviewData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// The value that a copy's field stands for.
template <class Event, class Value, class Part>
auto& ValueIn(Event& event, Value Part::* member) {
    // The class of the member pointer picks the part: attackRange of FrameEventAttackValue is
    // found in event.AttackValue.
    if constexpr (std::is_same_v<Part, FrameEventAttackValue>) {
        return event.AttackValue.*member;
    } else if constexpr (std::is_same_v<Part, FrameEventAttackEffect>) {
        return event.AttackEffect.*member;
    } else {
        return event.*member;
    }
}

// In either direction.
template <class From, class To>
void Convert(const From& from, To& to) {
    if constexpr (std::is_same_v<To, Color>) {
        to = Color::FromArgb(from);
    } else if constexpr (std::is_same_v<From, Color>) {
        to = from.ToArgb();
    } else if constexpr (std::is_same_v<To, eCacheBoneType>) {
        to = BoneStringToEnum(from);
    } else if constexpr (std::is_same_v<From, eCacheBoneType>) {
        // Custom covers many names, so a name that already has the wanted type is kept and only
        // another type replaces it.
        if (BoneStringToEnum(to) != from) to = BoneEnumToString(from);
    } else {
        // Cuts off a fraction where the target is an integer: frame 12.7 is read as 12.
        to = static_cast<To>(from);
    }
}

}

template <class Copy, class Event>
Copy PreviewCopy<Copy, Event>::GetData(const Event& event) {
    Copy copy;
    // Read-only fields are read too, since the trailing pack takes the owner and ignores it.
    Copy::Fields([&](const char*, auto field, auto member, auto...) { Convert(ValueIn(event, member), copy.*field); });
    return copy;
}

template <class Copy, class Event>
void PreviewCopy<Copy, Event>::SetData(Event& event, const Copy& copy) {
    Copy::Fields([&](const char*, auto field, auto member, PreviewOwner owner = PreviewOwner::Nobody) {
        if (owner != PreviewOwner::ReadOnly) Convert(copy.*field, ValueIn(event, member));
    });
}

template <class Copy, class Event>
bool PreviewCopy<Copy, Event>::AreEqual(const Copy& a, const Copy& b, std::initializer_list<PreviewOwner> owners) {
    bool areEqual = true;
    Copy::Fields([&](const char*, auto field, auto, PreviewOwner owner = PreviewOwner::Nobody) {
        // Entries without an owner count as Nobody's, so they are compared only if Nobody is asked
        // for.
        if (Contains(owners, owner)) areEqual = areEqual && a.*field == b.*field;
    });
    return areEqual;
}

// The bodies above are visible only here, so a new kind of copy needs its own line to link.
template struct PreviewCopy<PreviewCameraShakeData, FrameEventCameraShake>;
template struct PreviewCopy<PreviewSoundData, FrameEventSound>;
template struct PreviewCopy<PreviewChainEffectData, FrameEventChainEffect>;
template struct PreviewCopy<PreviewEffectData, FrameEventEffect>;
template struct PreviewCopy<PreviewMaterialFXData, FrameEventMaterialFX>;
template struct PreviewCopy<PreviewAttackMoveData, FrameEventAttackMove>;
template struct PreviewCopy<PreviewAttackNormalData, FrameEventAttackNormal>;
template struct PreviewCopy<PreviewAttackRangeData, FrameEventAttackRange>;

void PreviewAttackMoveData::SetData(Event& event, PreviewAttackMoveData& copy) {
    // MoveTargetBack loses both values, as it is not MoveBack either: velocity 3 and distance 1
    // become 0 and 0.
    if (copy.actDestType == ActDestType::MoveTargetBack) copy.moveVelocity = 0;
    if (copy.actDestType != ActDestType::MoveBack) copy.moveDistance = 0;
    Base::SetData(event, copy);
}

}
