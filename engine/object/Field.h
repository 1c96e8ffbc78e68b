#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Members.h"
#include "engine/object/Component.h"
#include "engine/object/Copies.h"

namespace engine {

class AssetKind;

// Resolves the references in a template's text.
class FieldReferences {
public:
    virtual ~FieldReferences() = default;
    virtual Ref<SceneObject> Find(std::string_view name) const = 0;
    virtual std::shared_ptr<void> FindAsset(const AssetKind& /*kind*/, std::string_view /*address*/) const {
        return nullptr;
    }
};

// A value of a component that templates set by name and that is copied with the component.
class Field {
public:
    explicit Field(std::string_view name) : _name(name) {}
    virtual ~Field() = default;

    const std::string& Name() const { return _name; }
    virtual void Copy(const Component& from, Component& to, const Copies& copies) const = 0;
    // False when the text is not a valid value for this field; the field then keeps its value.
    virtual bool Read(Component& component, std::string_view text, const FieldReferences& references) const = 0;

    // Whether a getter and a setter stand for it.
    virtual bool IsProperty() const { return false; }
    // Shows its value, which lasts as long as the call; a property's is a copy. Does nothing for one that is only set.
    virtual void View(Component& /*component*/, const std::function<void(AnyValue)>& /*view*/) const {}

    // Animation and tweens access values as numbers (base/Numbers.h). A count of 0 means that this field cannot be
    // animated.
    virtual int NumberCount() const { return 0; }
    virtual Vector4 Numbers(const Component& /*component*/) const { return {}; }
    virtual void SetNumbers(Component& /*component*/, Vector4 /*numbers*/) const {}

private:
    std::string _name;
};

// A method of a component that is called by name, from an animation clip, a template's event or a developers' tool.
class Operation {
public:
    explicit Operation(std::string_view name) : _name(name) {}
    virtual ~Operation() = default;

    const std::string& Name() const { return _name; }
    virtual void Call(Component& component, int argument) const = 0;
    // One that takes a text gets a number as its digits; one that takes a number gets 0 for a text that is none.
    virtual bool TakesText() const { return false; }
    virtual void Call(Component& component, std::string_view argument) const = 0;

private:
    std::string _name;
};

}
