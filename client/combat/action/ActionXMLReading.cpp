// The form in which scripts are written. docs/characters.md tells how.

#include <array>
#include <optional>

#include "client/combat/action/ActionData.h"
#include "client/combat/action/ActionXMLValues.h"
#include "client/combat/action/FrameEventKinds.h"
#include "client/core/util/StringHash.h"
#include "engine/base/DataError.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace vanta {
namespace {

using TroskUtil::GetCrcHashCode;

// False, with the value as it is, if the attribute is absent.
template <class T>
bool ReadAttribute(const XmlElement& node, std::string_view name, T&& value) {
    const std::string* text = node.attributes.Find(name);
    if (!text) return false;
    try {
        FromNodeString(*text, value);
    } catch (const DataError& failure) {
        throw DataError(Format("{0}: {1}", name, failure.what()));
    }
    return true;
}

// A record within another one has its attributes in the same element.
template <class Record>
void ReadMembers(const XmlElement& node, Record& record) {
    Record::Members([&]<class Class, class Value>(std::string_view name, Value Class::* member) {
        if constexpr (requires(Value& value) { FromNodeString(name, value); }) {
            if (!name.empty()) ReadAttribute(node, name, record.*member);
        } else if constexpr (requires { Value::Members([](auto...) {}); }) {
            ReadMembers(node, record.*member);
        }
    });
}

void Require(const XmlElement& node, std::string_view attribute) {
    if (!node.attributes.Has(attribute)) throw DataError(Format("{0} lacks {1}", node.name, attribute));
}

const std::string& RequiredText(const XmlElement& node) {
    if (node.text.empty()) throw DataError(node.name + " names no action");
    return node.text;
}

// What the list of a record's members cannot tell.
void ReadRest(const XmlElement&, FrameEvent&) {}

void ReadRest(const XmlElement& node, FrameEventAttackRange& shot) {
    ReadAttribute(node, "BowAngle", std::array{&shot.BowAngleX, &shot.BowAngleY});
    if (shot.Radius <= 0) shot.Radius = 0.1f;
    if (shot.vecBowEffectScale == Vector3()) shot.vecBowEffectScale = {1, 1, 1};
    if (shot.fEndEffectScale <= 0) shot.fEndEffectScale = 1;
}

void ReadRest(const XmlElement&, FrameEventEffect& effect) {
    if (effect._vecScale == Vector3()) effect._vecScale = {1, 1, 1};
}

void ReadRest(const XmlElement& node, FrameEventEffectRemove& removal) {
    if (removal._strEffectFile.empty()) throw DataError(node.name + " lacks EffectFile");
}

void ReadRest(const XmlElement& node, FrameEventMeshSlotShow& slot) {
    if (std::string name; ReadAttribute(node, "SlotIndex", name)) slot._iSlotHashCode = GetCrcHashCode(name);
}

void ReadRest(const XmlElement& node, FrameEventPlayerValue& value) {
    if (ReadAttribute(node, "Name", value._strName)) value._dwNameHashCode = GetCrcHashCode(value._strName);
}

// "MOVE+CANCEL". None if a word is not known.
std::optional<int64_t> ReadInput(std::string_view text) {
    using namespace ActionConstants;
    static const OrderedMap<std::string, int64_t> bits = {
        {"NONE", CI_NONE},           {"MOVE", CI_MOVE},         {"SKILLCANCEL", CI_SKILLCANCEL},
        {"HITCANCEL", CI_HITCANCEL}, {"CANCEL", CI_MOVECANCEL}, {"TARGETDEAD", CI_TARGETDEAD}};
    if (text.empty()) return std::nullopt;
    int64_t input = 0;
    for (std::string_view word : Split(text, "+")) {
        if (!bits.Has(word)) return std::nullopt;
        input |= bits.At(word);
    }
    return input;
}

std::optional<ActionBranch> ReadBranch(const XmlElement& node) {
    std::string words;
    ReadAttribute(node, "Input", words);
    std::optional<int64_t> input = ReadInput(words);
    if (!input) return std::nullopt;
    ActionBranch branch{.strTargetAction = node.text, .TargetActionCode = GetCrcHashCode(node.text), .Input = *input};
    ReadMembers(node, branch);
    return branch;
}

void ReadActionEnd(const XmlElement& node, ActionChart& chart) {
    chart.strEndActionName = RequiredText(node);
    chart.dwEndActionCode = GetCrcHashCode(chart.strEndActionName);
    ReadAttribute(node, "BlendTime", chart.BlendTime);
    ReadAttribute(node, "End", chart.ActionEnd);
    ReadAttribute(node, "Cancelable", chart.Cancelable);
}

// None for a type without a record.
std::unique_ptr<FrameEvent> ReadEvent(const XmlElement& node) {
    Require(node, "Type");
    FrameEventType type{};
    ReadAttribute(node, "Type", type);
    std::unique_ptr<FrameEvent> event = FrameEvent::Create_FrameEvent(type);
    if (event) event->LoadXML(node);
    return event;
}

void ReadInfo(const XmlElement& node, ActionDataInfo& info) {
    ReadMembers(node, info);
    const XmlElement* values = node.Child("PlayerValueInfo");
    if (!values) return;
    for (const XmlElement* entry : values->Children("PValue")) {
        std::string name;
        int32_t value = 0;
        ReadAttribute(*entry, "Name", name);
        if (!name.empty() && ReadAttribute(*entry, "Value", value)) info.AddPlayerValue(GetCrcHashCode(name), value);
    }
}

}

void FrameEvent::LoadXML(const XmlElement& node) {
    // A blow that is due at any frame needs none.
    if (!As<FrameEventAttackNormal>()) Require(node, "Frame");
    ReadAttribute(node, "Description", _description);
    WithRecord(*this, [&](auto& record) {
        ReadMembers(node, record);
        ReadRest(node, record);
    });
}

void ActionChart::LoadXML(const XmlElement& node, bool isServer) {
    strActionName = RequiredText(node);
    dwHashcode = GetCrcHashCode(strActionName);
    Require(node, "AnimationName");
    ReadMembers(node, *this);
    AnimationHashCode = GetCrcHashCode(strAnimationFilename);
    ReadAttribute(node, "FrameMoveSpeed",
                  std::array{&FrameMoveSpeedStartFrame, &FrameMoveSpeedEndFrame, &FrameMoveDistance});
    if (const XmlElement* end = node.Child("ActionEnd")) ReadActionEnd(*end, *this);
    for (const XmlElement* child : node.Children("ActionBranch")) {
        if (std::optional<ActionBranch> branch = ReadBranch(*child)) lstActionBranch.push_back(*branch);
    }
    std::vector<std::unique_ptr<FrameEvent>> events;
    for (const XmlElement* child : node.Children("FrameEvent")) events.push_back(ReadEvent(*child));
    FinishLoad(std::move(events), isServer);
}

void ActionData::LoadXML(const XmlElement& document, bool isServer) {
    const XmlElement* info = document.Child("ActionDataInfo");
    if (!info) throw DataError("it lacks ActionDataInfo");
    ReadInfo(*info, _info);
    for (const XmlElement* action : document.Children("Action")) {
        ActionChart& chart = _lstActionChart.emplace_back();
        chart.AnimationSpeed = _info._fAnimationSpeed;
        chart.SmoothRotate = _info._fSmoothRotate;
        try {
            chart.LoadXML(*action, isServer);
        } catch (const DataError& failure) {
            throw DataError(Format("{0}: {1}", action->text, failure.what()));
        }
    }
    MakeIndexes();
}

}
