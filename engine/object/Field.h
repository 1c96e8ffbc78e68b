#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Component.h"

namespace engine {

// Which object or component of a copied tree stands for which of the original.
class Copies {
public:
    void Add(const Tracked& original, Tracked& copy) { _copies[&original] = &copy; }

    // A reference into the copied tree comes to point into the copy; any other stays.
    template <class T>
    Ref<T> Of(const Ref<T>& original) const {
        auto found = _copies.find(static_cast<const Tracked*>(original.Get()));
        return found == _copies.end() ? original : Ref<T>(static_cast<T*>(found->second));
    }
    template <class T>
    std::vector<T> Of(const std::vector<T>& originals) const {
        std::vector<T> copies;
        copies.reserve(originals.size());
        for (const T& original : originals) copies.push_back(Of(original));
        return copies;
    }
    template <class T>
    const T& Of(const T& value) const {
        return value;
    }

private:
    std::unordered_map<const Tracked*, Tracked*> _copies;
};

class AssetKind;

// Finds what a template's text refers to.
class FieldReferences {
public:
    virtual ~FieldReferences() = default;
    virtual Ref<SceneObject> Find(std::string_view name) const = 0;
    virtual std::shared_ptr<void> FindAsset(const AssetKind& /*kind*/, std::string_view /*address*/) const {
        return nullptr;
    }
};

// A value of a component that templates set by name and copies take over.
class Field {
public:
    explicit Field(std::string_view name) : _name(name) {}
    virtual ~Field() = default;

    const std::string& Name() const { return _name; }
    virtual void Copy(const Component& from, Component& to, const Copies& copies) const = 0;
    // False when the text is no value of this field; the field then keeps its value.
    virtual bool Read(Component& component, std::string_view text, const FieldReferences& references) const = 0;

    // What moves values sees them as numbers (base/Numbers.h). A count of 0 says that this one cannot be moved.
    virtual int NumberCount() const { return 0; }
    virtual Vector4 Numbers(const Component& /*component*/) const { return {}; }
    virtual void SetNumbers(Component& /*component*/, Vector4 /*numbers*/) const {}

private:
    std::string _name;
};

// Something that a component does when it is told by name, by an animation clip or a template's event.
class Operation {
public:
    explicit Operation(std::string_view name) : _name(name) {}
    virtual ~Operation() = default;

    const std::string& Name() const { return _name; }
    virtual void Call(Component& component, int argument) const = 0;

private:
    std::string _name;
};

}
