/*
 * Lets an inspector list and change members of live objects and statics of classes by name, from a
 * table written by hand. Each entry in AllClasses is a function that, given an object or null for
 * a static, builds an MMember and passes it to the visitor. Variables expose the stored value
 * itself; properties expose a copy and write through a setter. VisitMembers offers an object to
 * all non-static entries, VisitStatics picks one class, and GetTypesByName finds names to ask for.
 * An MMember points at locals of the call that built it, so visitors must not keep it.
 */
#include "client/tools/devkit/inspector/MClass.h"

#include <algorithm>
#include <functional>
#include <set>
#include <type_traits>

#include "client/combat/SkillScopeDraw.h"
#include "client/core/GameConfig.h"
#include "client/features/hud/nameplates/UINameplatePC.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"
#include "engine/object/Scene.h"

namespace vanta {
namespace {

// The member points at the variable itself, so a change is parsed straight into it with no setter
// run. If the type has no read function, change stays unset and the member can only be looked at.
template <class Value>
void ShowVariable(std::string_view name, Value& value, const MMemberVisitor& visitor) {
    MMember member{.name = name, .value = {&value, &KindOf<Value>}};
    if (KindOf<Value>.read) {
        member.change = [&](std::string_view text) { return KindOf<Value>.read(&value, text); };
    }
    visitor(member);
}

// Without a setter it can only be read.
template <class Get, class Set>
void ShowProperty(std::string_view name, const Get& get, const Set& set, const MMemberVisitor& visitor) {
    // The getter runs once per visit, and the copy lives on this stack frame, which both the
    // member's pointer and the change function refer to.
    auto value = get();
    using Value = decltype(value);
    MMember member{.name = name, .value = {&value, &KindOf<Value>}, .isProperty = true, .isCopy = true};
    if constexpr (!std::is_same_v<Set, std::nullptr_t>) {
        member.change = [&](std::string_view text) {
            // The text is parsed into the copy first, so text that does not parse never reaches
            // the setter. After a success the copy holds the new value, which the visitor can go
            // on showing.
            if (!KindOf<Value>.read(&value, text)) return false;
            set(value);
            return true;
        };
    }
    visitor(member);
}

template <class Value>
MClass::Entry StaticVariable(std::string_view name, Value& value) {
    // The variable is captured by reference and the table lives until the program ends, so this
    // suits static variables only. The name is a view and needs the same lifetime, which a literal
    // has.
    return {true, [=, &value](Tracked*, const MMemberVisitor& visitor) { ShowVariable(name, value, visitor); }};
}

template <class Get, class Set = std::nullptr_t>
MClass::Entry Static(std::string_view name, Get get, Set set = nullptr) {
    return {true, [=](Tracked*, const MMemberVisitor& visitor) { ShowProperty(name, get, set, visitor); }};
}

template <class Class, class Value>
MClass::Entry Variable(std::string_view name, Value Class::* value) {
    return {false, [=](Tracked* object, const MMemberVisitor& visitor) {
                // An object of another class is passed over silently, which is why VisitMembers
                // can offer any object to every entry. Objects of derived classes pass the cast
                // too, so they also show the members of their bases.
                if (auto* target = dynamic_cast<Class*>(object)) ShowVariable(name, target->*value, visitor);
            }};
}

template <class Class, class Get, class Set = std::nullptr_t>
MClass::Entry Property(std::string_view name, Get get, Set set = nullptr) {
    return {false, [=](Tracked* object, const MMemberVisitor& visitor) {
                auto* target = dynamic_cast<Class*>(object);
                if (!target) return;
                // std::invoke takes a pointer to a member function as well as a lambda that
                // receives the object, and the table uses both. The target is captured by
                // reference, which is enough because the visitor runs within this call.
                auto read = [&] { return std::invoke(get, *target); };
                // The choice is made at compile time, as invoking a null setter would not compile.
                if constexpr (std::is_same_v<Set, std::nullptr_t>) {
                    ShowProperty(name, read, nullptr, visitor);
                } else {
                    auto write = [&](const auto& value) { std::invoke(set, *target, value); };
                    ShowProperty(name, read, write, visitor);
                }
            }};
}

template <class Value>
MClass::Entry OfTheSystem(std::string_view name, Value Device::Description::* value) {
    return Static(name, [=] {
        // The device is described at the first read and the answer is kept, one copy for each type
        // of field, so a later change to the device's name is not shown.
        static const Device::Description description = Device::Describe();
        return description.*value;
    });
}

MClass DescribeCharacters() {
    using Character = ZoneCharacter;
    // Notify comes after the new value is set, so whatever it triggers sees that value. The setter
    // for MP follows the same order.
    auto setHP = [](Character& character, int32_t hp) {
        character.CharacterStatus.SetHP(hp);
        character.CharacterStatus.Notify();
    };
    auto setMP = [](Character& character, int32_t mp) {
        character.CharacterStatus.SetMP(mp);
        character.CharacterStatus.Notify();
    };
    return {"ZoneCharacter",
            {Variable("zId", &Character::zId), Variable("CharacterData", &Character::CharacterData),
             Property<Character>("Name", &Character::GetDisplayName), Property<Character>("Level", &Character::Level),
             Property<Character>(
                 "HP", [](Character& character) { return character.CharacterStatus.HP(); }, setHP),
             Property<Character>("MaxHP", [](Character& character) { return character.CharacterStatus.MaxHP(); }),
             Property<Character>(
                 "MP", [](Character& character) { return character.CharacterStatus.MP(); }, setMP),
             Property<Character>("MaxMP", [](Character& character) { return character.CharacterStatus.MaxMP(); })}};
}

const std::vector<MClass>& AllClasses() {
    using System = Device::Description;
    // Built at the first call and shared from then on. The order here is the order in which
    // members are shown. A new class needs an entry here for its members to appear, and KindOf
    // must support the type of each value.
    static const std::vector<MClass> classes{
        {"Clock",
         {Static("timeScale", Clock::TimeScale, Clock::SetTimeScale), Static("frameTime", Clock::UnscaledFrameTime),
          Static("gameTime", Clock::GameTime), Static("frame", Clock::Frame)}},
        {"Component",
         {Property<Component>("enabled", &Component::IsEnabled, &Component::SetEnabled),
          Property<Component>("Object", [](Component& component) { return Ref<SceneObject>(&component.Object()); })}},
        {"Device",
         {Static(
             "targetFrameRate", [] { return Device::Instance().targetFrameRate; },
             [](int32_t rate) { Device::Instance().targetFrameRate = rate; })}},
        {"GameConfig", {StaticVariable("showDamage", GameConfig::showDamage)}},
        {"SceneObject",
         {Property<SceneObject>("name", &SceneObject::Name, &SceneObject::SetName),
          Property<SceneObject>("active", &SceneObject::IsActiveSelf, &SceneObject::SetActive),
          Property<SceneObject>("layer", &SceneObject::Layer, &SceneObject::SetLayer),
          Property<SceneObject>("tag", &SceneObject::Tag, &SceneObject::SetTag),
          Property<SceneObject>("position", &SceneObject::Position),
          Property<SceneObject>("localPosition", &SceneObject::LocalPosition),
          Property<SceneObject>("localScale", &SceneObject::LocalScale),
          Property<SceneObject>("parent", &SceneObject::Parent),
          Property<SceneObject>("children", &SceneObject::Children),
          Property<SceneObject>("Components", &SceneObject::Components)}},
        {"SkillScopeDraw", {StaticVariable("IsOn", SkillScopeDraw::IsOn)}},
        {"SystemInfo",
         {OfTheSystem("model", &System::model), OfTheSystem("name", &System::name), OfTheSystem("type", &System::type),
          OfTheSystem("uniqueId", &System::uniqueId), OfTheSystem("system", &System::system),
          OfTheSystem("processor", &System::processor), OfTheSystem("processorCount", &System::processorCount),
          OfTheSystem("megabytes", &System::megabytes),
          Static("graphicsName", [] { return Device::Instance().graphicsName; }),
          Static("largestTexture", [] { return Device::Instance().largestTexture; }),
          Static("screen", [] { return Device::Instance().screen.Size(); }),
          Static("density", [] { return Device::Instance().screen.density; }),
          Static("language", [] { return Device::Instance().language; })}},
        {"UINameplatePC", {StaticVariable("TellsPurpleTime", UINameplatePC::TellsPurpleTime)}},
        DescribeCharacters(),
        {"ZonePlayer",
         {Static("EnableMoveInput", [] { return static_cast<bool>(ZonePlayer::EnableMoveInput); }),
          Property<ZonePlayer>("PC", &ZonePlayer::PC)}},
    };
    return classes;
}

bool HasStatics(const MClass& described) {
    return std::ranges::any_of(described.entries, &MClass::Entry::isStatic);
}

std::vector<Ref<Component>> LiveComponents() {
    // Inactive components are included, so that something switched off can still be found and
    // inspected.
    return Scenes::FindAllLive<Component>(Search::WithInactive);
}

// Null if there are several.
Ref<Component> FindOnly(std::string_view className) {
    // A registered class is matched by its kind's own test. A name without a registered kind is
    // compared with the exact name of each component's kind, which covers the unregistered classes
    // that GetTypesByName also offers.
    const ComponentKind* kind = ComponentKind::Find(className);
    Ref<Component> only;
    for (const Ref<Component>& component : LiveComponents()) {
        if (kind ? !kind->Fits(*component) : component->Kind().Name() != className) continue;
        // A second match makes the answer ambiguous, so the search stops with an empty reference.
        if (only) return {};
        only = component;
    }
    return only;
}

}

void MClass::VisitMembers(Tracked& object, const MMemberVisitor& visitor) {
    // The reference turns null when the object is destroyed, which the plain pointer given to the
    // entries could not show. It is tested before every entry, as any visitor call may run a
    // setter.
    Ref<Tracked> alive = &object;
    for (const MClass& described : AllClasses()) {
        for (const Entry& entry : described.entries) {
            // A setter may have destroyed it.
            if (!alive) return;
            // Static entries ignore the object and would otherwise turn up under every object
            // inspected.
            if (!entry.isStatic) entry.show(&object, visitor);
        }
    }
}

void MClass::VisitStatics(std::string_view className, const MMemberVisitor& visitor) {
    for (const MClass& described : AllClasses()) {
        // The name must match exactly here, while the search in GetTypesByName ignores case and
        // accepts a part.
        if (described.name != className) continue;
        for (const Entry& entry : described.entries) {
            if (entry.isStatic) entry.show(nullptr, visitor);
        }
    }
    Ref<Component> only = FindOnly(className);
    // If exactly one live component has this class, it is offered as "Instance", from which its
    // own members can be reached. It has no change function, so it cannot be replaced.
    if (only) visitor({.name = "Instance", .value = {&only, &KindOf<Ref<Component>>}, .isProperty = true});
}

std::vector<std::string_view> MUtilReflect::GetTypesByName(std::string_view className) {
    // An empty text is found in every name, so without this line it would list all classes.
    if (className.empty()) return {};
    // The set sorts the names and drops repeats: a class with several live components, or one that
    // is both registered and in the table, is listed once. It holds views, so the names must
    // outlive the result.
    std::set<std::string_view> names;
    std::string wanted = ToLower(className);
    auto add = [&](std::string_view name) {
        if (ToLower(name).find(wanted) != std::string::npos) names.insert(name);
    };
    for (const ComponentKind* kind : ComponentKind::All()) add(kind->Name());
    // Not all classes are registered.
    for (const Ref<Component>& component : LiveComponents()) add(component->Kind().Name());
    for (const MClass& described : AllClasses()) {
        // Classes without statics are left out, as VisitStatics has no entry of theirs to show:
        // "device" finds Device here, but "sceneobject" does not add SceneObject, whose entries
        // all need an object.
        if (HasStatics(described)) add(described.name);
    }
    return {names.begin(), names.end()};
}

}
