/*
 * Finds and shows values by a root and a path of names. The root is an object, a record or a
 * class, and VisitRoot shows its members. VisitAlong goes down the path by visiting one level
 * after another and picking the member that matches the next name. These visits are nested, so a
 * value is used while the visits above it still run, and a part is stored as names instead of a
 * pointer to it. On the way ShowMember puts stars in place of secret values.
 */
#include "client/tools/devkit/inspector/MObject.h"

#include <cctype>
#include <cstring>
#include <exception>

#include "client/core/util/MemberDump.h"
#include "client/tools/devkit/inspector/MClass.h"
#include "engine/base/Color.h"
#include "engine/base/Format.h"
#include "engine/base/Maths.h"
#include "engine/base/TypeName.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/SceneObject.h"

namespace vanta {
namespace {

// Nothing that developers type refers to anything.
struct NoFieldReferences : FieldReferences {
    Ref<SceneObject> Find(std::string_view) const override { return {}; }
};

// All members pass through here.
void ShowMember(const MMember& member, const MMemberVisitor& visitor) {
    if (TroskUtil::IsSecret(member.name)) {
        // The stars come without a change function, so a secret member cannot be edited, and a
        // path that leads through it finds no parts.
        std::string stars = "***";
        visitor({.name = member.name, .value = {&stars, &KindOf<std::string>}, .isProperty = member.isProperty});
    } else {
        visitor(member);
    }
}

void VisitField(Component& component, const Field& field, const MMemberVisitor& visitor) {
    bool hasValue = false;
    try {
        field.View(component, [&](AnyValue value) {
            hasValue = true;
            MMember member{.name = field.Name(), .value = value, .isProperty = field.IsProperty()};
            // A getter yields a copy, so a change to one of its parts would be lost, and
            // VisitPartsOf offers none. The property as a whole can still be set through Read.
            member.isCopy = member.isProperty;
            if (value.kind->read) {
                member.change = [&](std::string_view text) { return field.Read(component, text, NoFieldReferences()); };
            }
            ShowMember(member, visitor);
        });
    } catch (const std::exception& failure) {
        // Once the value has been shown, an exception may come from the visitor or from a change
        // made within it, so it is passed on instead of being taken for a failed getter.
        if (hasValue) throw;
        // Its getter has failed, as some do while a component is not set up.
        std::string reason = Format("({0})", failure.what());
        visitor({.name = field.Name(), .value = {&reason, &KindOf<std::string>}, .isProperty = true});
    }
}

void VisitFields(Component& component, const MMemberVisitor& visitor) {
    Ref<Component> alive = &component;
    for (const auto& field : component.Kind().Fields()) {
        // A setter may have destroyed it.
        if (!alive) return;
        VisitField(component, *field, visitor);
    }
}

void VisitObject(Tracked& object, const MMemberVisitor& visitor) {
    Ref<Tracked> alive = &object;
    MClass::VisitMembers(object, [&](const MMember& member) { ShowMember(member, visitor); });
    // A visitor may have destroyed the object during the visit above, so it is checked before the
    // cast touches it.
    auto* component = alive ? dynamic_cast<Component*>(&object) : nullptr;
    if (component) VisitFields(*component, visitor);
}

// A reference leads on to the members of its object, which can be changed even if the reference
// itself came from a getter. Any other value shows its own parts, and these inherit isCopy, so
// nothing below a copy can be changed, however deep.
void VisitPartsOf(const MMember& whole, const MMemberVisitor& visitor) {
    const ValueKind& kind = *whole.value.kind;
    if (Tracked* object = kind.target(whole.value.value)) return VisitObject(*object, visitor);
    kind.visit(whole.value.value, [&](std::string_view name, AnyValue value) {
        MMember part{.name = name, .value = value, .isCopy = whole.isCopy};
        if (value.kind->read && !whole.isCopy) {
            part.change = [value](std::string_view text) { return value.kind->read(value.value, text); };
        }
        ShowMember(part, visitor);
    });
}

ObjectType TypeOfObject(const Tracked& object) {
    if (dynamic_cast<const SceneObject*>(&object)) return ObjectType::SCENE_OBJECT;
    return dynamic_cast<const Component*>(&object) ? ObjectType::COMPONENT : ObjectType::OBJECT;
}

ObjectType TypeOfValue(AnyValue value) {
    if (const Tracked* object = value.kind->target(value.value)) return TypeOfObject(*object);
    switch (value.kind->shape) {
        case ValueShape::List:
            return ObjectType::LIST;
        case ValueShape::Map:
            return ObjectType::DICTIONARY;
        default:
            return ObjectType::OBJECT;
    }
}

// T must consist of floats alone, as its size gives their number: three for a Vector3. The text
// must be empty at the start, since that is how the first number is known to need no comma.
template <class T>
bool AppendNumbers(std::string& text, AnyValue value) {
    if (value.kind->declaredType != typeid(T)) return false;
    float numbers[sizeof(T) / sizeof(float)];
    std::memcpy(numbers, value.value, sizeof(T));
    for (float number : numbers) text += Format(text.empty() ? "{0}" : ", {0}", number);
    return true;
}

}

MObject MObject::StaticsOf(std::string_view className) {
    MObject statics;
    statics._class = className;
    return statics;
}

MObject MObject::Part(std::string_view name) const {
    MObject part = *this;
    part._path.emplace_back(name);
    return part;
}

MObject MObject::Owner() const {
    MObject owner = *this;
    if (!_path.empty()) owner._path.pop_back();
    return owner;
}

// A null reference, a missing part and a plain value have no object to lead to, so the result is
// then this same MObject.
MObject MObject::Target() const {
    Ref<Tracked> target;
    if (!_path.empty()) View([&](const MMember& part) { target = part.value.kind->target(part.value.value); });
    return target ? MObject(target) : *this;
}

bool MObject::IsThere() const {
    return _path.empty() ? IsRootThere() : View([](const MMember&) {});
}

ObjectType MObject::Type() const {
    ObjectType type = ObjectType::OBJECT;
    // A part still carries the class, record or object of its root, so the path is checked first.
    // Otherwise a static member would pass for the class itself.
    if (!_path.empty()) {
        View([&](const MMember& part) { type = TypeOfValue(part.value); });
    } else if (!_class.empty()) {
        type = ObjectType::CLASS;
    } else if (!_record.kind && _object) {
        type = TypeOfObject(*_object);
    }
    return type;
}

std::string MObject::TypeName() const {
    if (!_path.empty()) {
        std::string name;
        View([&](const MMember& part) { name = ValueTypeName(part.value); });
        return name;
    }
    // Without a class name this returns the empty text for a root that is gone.
    if (!_class.empty() || !IsRootThere()) return _class;
    if (_record.kind) return ValueTypeName(_record);
    const Tracked& object = *_object;
    return ShortTypeName(typeid(object));
}

std::string MObject::Name() const {
    if (_path.empty()) return _object && !_record.kind ? _object->DebugName() : TypeName();
    std::string name;
    for (const std::string& step : _path) {
        // Steps that begin with a letter or an underscore replace the name so far, and others are
        // appended as an index. The path "_slots", "3" gives "_slots[3]", and a further step
        // "count" gives just "count".
        bool isMember = step.empty() || step[0] == '_' || std::isalpha(static_cast<unsigned char>(step[0]));
        name = isMember ? step : name + "[" + step + "]";
    }
    return name;
}

void MObject::VisitMembers(const MMemberVisitor& visitor) const {
    VisitAlong(_path, visitor);
}

bool MObject::View(const MMemberVisitor& visitor) const {
    if (_path.empty()) return false;
    bool isFound = false;
    VisitAlong(std::span(_path).first(_path.size() - 1), [&](const MMember& member) {
        // The visit cannot be stopped early, so the flag makes the first match the only one.
        if (isFound || member.name != _path.back()) return;
        isFound = true;
        visitor(member);
    });
    return isFound;
}

// Compares where both lead, without looking anything up. Two records with equal contents at
// different addresses differ, and a part that is gone still equals itself.
bool MObject::operator==(const MObject& other) const {
    return _object.GetLife() == other._object.GetLife() && _record.value == other._record.value &&
           _record.kind == other._record.kind && _class == other._class && _path == other._path;
}

bool MObject::IsRootThere() const {
    // A class name counts as there even if it has no members to show. A kept record lives through
    // its shared pointer, and for one with an owner, the owner decides.
    return !_class.empty() || _kept || _object;
}

void MObject::VisitRoot(const MMemberVisitor& visitor) const {
    if (!IsRootThere()) return;
    if (!_class.empty()) {
        MClass::VisitStatics(_class, [&](const MMember& member) { ShowMember(member, visitor); });
    } else if (_record.kind) {
        // Checked before the object, which for a record is merely its owner.
        VisitPartsOf({.value = _record}, visitor);
    } else {
        VisitObject(*_object, visitor);
    }
}

// Each call handles the last step and leaves those before it to a nested call. For "_slots", "3"
// the root's members are visited first, then the parts of "_slots", and the parts of entry "3"
// reach the visitor.
bool MObject::VisitAlong(std::span<const std::string> path, const MMemberVisitor& visitor) const {
    if (path.empty()) {
        VisitRoot(visitor);
        return IsRootThere();
    }
    bool isFound = false;
    VisitAlong(path.first(path.size() - 1), [&](const MMember& member) {
        if (isFound || member.name != path.back()) return;
        isFound = true;
        VisitPartsOf(member, visitor);
    });
    return isFound;
}

std::string ValueText(AnyValue value) {
    const std::type_info& type = value.kind->declaredType;
    if (type == typeid(std::string)) return *static_cast<const std::string*>(value.value);
    if (type == typeid(Text)) return *static_cast<const Text*>(value.value);
    std::string text;
    if (AppendNumbers<Vector2>(text, value) || AppendNumbers<Vector3>(text, value) ||
        AppendNumbers<Vector4>(text, value) || AppendNumbers<Quaternion>(text, value) ||
        AppendNumbers<Rect>(text, value) || AppendNumbers<Color>(text, value)) {
        return text;
    }
    // The secret names are handed over because print writes out nested members by itself, without
    // ShowMember.
    value.kind->print(text, value.value, TroskUtil::SecretMembers());
    // Where a kind can be read from text, "none" may be a real value, such as a name in an
    // enumeration, and is kept. MakeLine relies on "null" to tell that there is nothing to
    // inspect.
    if (text == "none" && !value.kind->read) return "null";
    // What has no text, as an asset.
    return text == "?" ? "(" + ValueTypeName(value) + ")" : text;
}

std::string ValueTypeName(AnyValue value) {
    const std::type_info& type = value.kind->declaredType;
    return type == typeid(std::string) || type == typeid(Text) ? "string" : ShortTypeName(type);
}

}
