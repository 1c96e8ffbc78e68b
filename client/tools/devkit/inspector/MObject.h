#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Tools.h"
#include "engine/base/Members.h"
#include "engine/object/Ref.h"

namespace vanta {

// A member of something, or an entry of a list, as long as the call lasts that shows it. One that must stay secret
// appears as a text of stars.
struct MMember {
    // In lists the index, in maps the key.
    std::string_view name;
    AnyValue value;
    // A getter stands for it.
    bool isProperty = false;
    // Whatever is changed within it is lost.
    bool isCopy = false;
    // False if the text is no such value. Empty for what can only be read.
    std::function<bool(std::string_view)> change;
};

using MMemberVisitor = std::function<void(const MMember&)>;

// Anything that can be watched or inspected: an object of the world, a record, what a class has by itself, or a part of
// one of these. It is looked up anew with each use, so it may be gone at any time, and never dangles.
class MObject {
public:
    MObject() = default;
    // A scene object or a component.
    template <std::derived_from<Tracked> T>
    MObject(const Ref<T>& object) : _object(object) {}
    template <std::derived_from<Tracked> T>
    MObject(T* object) : _object(object) {}
    // A record, which lives on at least as long as it is watched.
    template <Record T>
    MObject(std::shared_ptr<T> record) : _record{record.get(), &KindOf<T>}, _kept(std::move(record)) {}
    // A record that lives as long as its owner.
    template <Record T>
    MObject(T& record, Ref<Tracked> owner) : _object(owner), _record{&record, &KindOf<T>} {}
    // The static members of a class.
    static MObject StaticsOf(std::string_view className);

    // A member by its name, an entry by its index or key. It need not be there yet.
    MObject Part(std::string_view name) const;
    // What it is a part of; for anything else, itself.
    MObject Owner() const;
    // What a part refers to, if that is an object of the world; else the part itself.
    MObject Target() const;

    // If it is an object of the world. Null for anything else.
    Ref<Tracked> Object() const { return _path.empty() && !_record.kind ? _object : nullptr; }

    bool IsThere() const;
    // OBJECT for what is not there.
    ObjectType Type() const;
    // Of its class. Empty for what is not there.
    std::string TypeName() const;
    // What developers call it.
    std::string Name() const;

    void VisitMembers(const MMemberVisitor& visitor) const;
    // As a member of what it is a part of. False if there is no such part (any more).
    bool View(const MMemberVisitor& visitor) const;

    // The same object or part.
    bool operator==(const MObject& other) const;

private:
    bool IsRootThere() const;
    void VisitRoot(const MMemberVisitor& visitor) const;
    // The members of the part at the end of the path. False if it is not there.
    bool VisitAlong(std::span<const std::string> path, const MMemberVisitor& visitor) const;

    Ref<Tracked> _object;
    AnyValue _record;
    std::shared_ptr<void> _kept;
    std::string _class;
    std::vector<std::string> _path;
};

// "null" for none.
std::string ValueText(AnyValue value);
std::string ValueTypeName(AnyValue value);

}
