// What an editor needs to put an event into a script's source, and to find it there again.

#include <initializer_list>

#include "client/combat/action/ActionXMLValues.h"
#include "client/combat/action/FrameEventKinds.h"
#include "engine/base/Parse.h"
#include "engine/base/Xml.h"

namespace vanta {
namespace {

using Attributes = OrderedMap<std::string, std::string>;

struct Attribute {
    std::string_view name;
    // It is left out when it reads like this.
    const char* usual = nullptr;

    Attribute(const char* name, const char* usual = nullptr) : name(name), usual(usual) {}
};

constexpr const char* Zero = "0 0 0";
constexpr const char* One = "1 1 1";

// What is written of each kind, in this order. None for those that are not edited.
std::vector<Attribute> WrittenOf(FrameEventType type) {
    using enum FrameEventType;
    // clang-format off
    std::vector<Attribute> blow = {
        "ScopeType", "ScopePosType", "AttackRange", "ScopeRange", "ScopeRange1", "DelayFrame", "ApplySE", "DamageIndex",
        {"ScopeOffset", Zero}, "AttackEffectHigh", "AttackEffect", "AttackEffectLow", "DamageEffectAttachBone",
        "AttackEffectDuration", {"EffectScale", One}, {"EffectRotation", Zero}, {"EffectPosition", Zero},
        "AttackSoundId", "AttackSoundCId", "DamageType", "ReactDirType", "DamageVelocity", "ReactDistance",
        "NoiseType", "ShakeType", "NoiseCType", "ShakeCType"};
    switch (type) {
        case CFE_AttackNormal:
            return blow;
        case CFE_AttackRange:
            blow.insert(blow.end(), {
                "BowEffectFileHigh", "BowEffectFile", "BowEffectFileLow", "EndEffectFile", "EndEffectFileLow",
                "FireBoneName", "EndBoneName", "RayCount", "RayAngle", "BowEffectLoop", "BowEffectDuration",
                "BowEndEffectDuration", {"BowFireOffset", Zero}, "FlyType", "FireType", "Radius", "AttackSpeed",
                {"AttackHeight", "0"}, {"Surface", "False"}, {"BowEffectScale", One}, {"EndEffectScaleRate", "1"}});
            return blow;
        case CFE_AttackMove:
            return {"ActDestType", "MoveVelocity", "MoveDistance", "LookAtTarget"};
        case CFE_Effect:
            return {"EffectFileHigh", "EffectFile", "EffectFileLow", {"Bone", ""}, {"Scale", One}, {"Rotation", Zero},
                    {"LocalPosition", Zero}, {"TrackingPosition", "False"}, {"TrackingRotation", "False"},
                    {"TrackingScale", "False"}, {"CharAniSpeed", "True"}, {"Surface", "False"}, {"Duration", "1"}};
        case CFE_ChainEffect:
            return {"FireBoneName", "EndBoneName", "HeadEffectFile", "ChainEffectFile", "EndEffectFile",
                    {"AttackOffset", Zero}, "AttackFrame", "MaxRange", "Duration"};
        case CFE_CameraShake:
            return {"ShakeTime", "ShakeScale", "ShakeCount", "ShowAll", "ShakeType"};
        case CFE_MaterialFX:
            return {"FX", "InEase", "OutEase", "StartValue", "TargetValue", "EndValue", {"Count", "1"}, "InTime",
                    "KeepTime", "OutTime", "Color", "ColorE", "ColorS", "SrcPath"};
        case CFE_Sound:
            return {"DataId", "Rate", "PlayerOnly"};
        default:
            return {};
    }
    // clang-format on
}

// What tells two events of one kind, frame and description apart.
std::vector<Attribute> ComparedOf(FrameEventType type) {
    using enum FrameEventType;
    switch (type) {
        case CFE_AttackNormal:
            return {{"ScopeType"}, {"ScopePosType"}};
        case CFE_AttackRange:
            return {"BowEffectFile", "EndEffectFile", {"FlyType", "Normal"}, {"FireType", "Single"}};
        case CFE_Effect:
            return {"EffectFile", "EffectFileHigh", "EffectFileLow"};
        case CFE_ChainEffect:
            return {"HeadEffectFile", "ChainEffectFile", "EndEffectFile"};
        case CFE_CameraShake:
            return WrittenOf(type);
        case CFE_MaterialFX:
            return {"FX"};
        case CFE_Sound:
            return {"DataId"};
        default:
            return {};
    }
}

template <class Record>
void AddMembers(const Record& record, Attributes& attributes) {
    Record::Members([&]<class Class, class Value>(const char* name, Value Class::* member) {
        if constexpr (requires { Value::Members([](auto...) {}); }) {
            AddMembers(record.*member, attributes);
        } else if constexpr (!std::same_as<Value, std::vector<int32_t>>) {
            attributes.Set(name, ToNodeString(record.*member));
        }
    });
}

Attributes AttributesOf(const FrameEvent& event) {
    Attributes attributes = {{"Type", ToNodeString(event._type)}, {"Description", event._description}};
    WithRecord(event, [&](const auto& record) { AddMembers(record, attributes); });
    return attributes;
}

// An absent attribute stands for its usual text, or else for nothing and for 0.
bool CheckFile(const XmlElement& node, const Attribute& attribute, const std::string& text) {
    if (const std::string* given = node.attributes.Find(attribute.name)) return *given == text;
    return attribute.usual ? text == attribute.usual : text.empty() || text == "0";
}

}

bool FrameEvent::CreateXMLNode(XmlElement& node) const {
    std::vector<Attribute> written = WrittenOf(_type);
    if (written.empty()) return false;
    written.insert(written.begin(), {"Type", "Frame", "Description"});
    Attributes own = AttributesOf(*this);
    for (const auto& [name, usual] : written) {
        const std::string& text = own.At(name);
        if (usual && text == usual) {
            node.attributes.Remove(name);
        } else {
            node.attributes.Set(std::string(name), text);
        }
    }
    return true;
}

bool FrameEvent::IsEqual(const XmlElement& node) const {
    const std::string* frame = node.attributes.Find("Frame");
    if (!frame || Parse<float>(*frame) != _frame) return false;
    std::vector<Attribute> compared = ComparedOf(_type);
    compared.insert(compared.end(), {{"Type"}, {"Description", ""}});
    Attributes own = AttributesOf(*this);
    return std::ranges::all_of(compared, [&](const Attribute& one) { return CheckFile(node, one, own.At(one.name)); });
}

}
