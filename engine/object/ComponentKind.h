#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/object/Component.h"
#include "engine/object/Field.h"
#include "engine/object/FieldValue.h"
#include "engine/object/Placer.h"

namespace engine {

enum class FrameCallback { EarlyFrame, FixedStep, Frame, LateFrame };

// Reflection data of a component class: its name, its fields, its operations and the callbacks that it uses. A class
// lists its fields and operations in one place, its base class' first:
//
//     template <class Visitor>
//     static void Members(Visitor&& member) {
//         member("speed", &Spinner::speed);                       // a field
//         member("color", &Spinner::Color, &Spinner::SetColor);   // a getter and a setter
//         member("look", &Spinner::SetLook);                      // set only by templates; not copied
//         member("StopAt", &Spinner::StopAt);                     // an operation: void (), void (int) or
//                                                                 // void (std::string_view)
//     }
//
// A class that requires another component on its object declares it: `using Needs = Rectangle;`.
//
// A class that has such a list, its own or inherited, or that templates name, is registered in its source:
// `REGISTER_KIND(Spinner);`. A class that has a template of its own gives its address there as well,
// `REGISTER_KIND(Spinner, "Parts/Spinner.prefab");`; derived classes do not inherit the address.
class ComponentKind {
public:
    // Throws if T has a member list and is not registered.
    template <class T>
    static const ComponentKind& Of();
    // By class name without namespace; null when no such class is registered.
    static const ComponentKind* Find(std::string_view name);
    // The registered ones, in the order of their names.
    static std::vector<const ComponentKind*> All();
    // Throws if another class of that name is registered, which before `main` ends the program.
    template <class T>
    static void Register(std::string_view address = {}) {
        Register(Made<T>(), address);
    }

    const std::string& Name() const { return _name; }
    // The address of this class's template; empty when it has none of its own.
    const std::string& Address() const { return _address; }
    std::type_index Type() const { return _type; }
    std::unique_ptr<Component> Create() const { return _create(); }
    // Whether a component is of this class or one derived from it.
    bool Fits(const Component& component) const { return _fits(component); }
    bool Uses(FrameCallback callback) const { return _callbacks & 1 << static_cast<int>(callback); }
    bool UsesStarted() const { return _usesStarted; }
    bool UsesMoved() const { return _usesMoved; }
    bool UsesChildrenChanged() const { return _usesChildrenChanged; }
    // The component that this class requires on its object; it is added before a component of this class.
    const ComponentKind* Needs() const { return _needs ? &_needs() : nullptr; }
    // Whether in a template all descendants of an element with such a component get one as well.
    bool IsForWholeTree() const { return _forWholeTree; }
    // Whether it defines an element's type, as an image or a button does, so that no components are implied by the
    // element's key.
    bool MakesElement() const { return _makesElement; }
    // Null unless the component positions its object.
    Placer* PlacerOf(Component& component) const { return _placerOf ? _placerOf(component) : nullptr; }

    const std::vector<std::unique_ptr<Field>>& Fields() const { return _fields; }
    const Field* FindField(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;

private:
    template <class T>
    struct Collector;

    template <class T>
    static constexpr bool HasMembers = requires(Collector<T>& collector) { T::Members(collector); };

    template <class T>
    static ComponentKind& Made();
    static const ComponentKind& Registered(const std::type_info& type);
    static void Register(ComponentKind& kind, std::string_view address);

    ComponentKind(const std::type_info& type, std::unique_ptr<Component> (*create)());

    std::string _name;
    std::string _address;
    std::type_index _type;
    std::unique_ptr<Component> (*_create)();
    bool (*_fits)(const Component&) = nullptr;
    std::vector<std::unique_ptr<Field>> _fields;
    std::vector<std::unique_ptr<Operation>> _operations;
    unsigned _callbacks = 0;
    bool _usesStarted = false;
    bool _usesMoved = false;
    bool _usesChildrenChanged = false;
    bool _forWholeTree = false;
    bool _makesElement = false;
    const ComponentKind& (*_needs)() = nullptr;
    Placer* (*_placerOf)(Component&) = nullptr;
};

// A macro, because each registration needs a name of its own: several sources are compiled as one.
#define REGISTER_KIND(Class, ...)                               \
    [[maybe_unused]] static const bool KIND_NAME(__COUNTER__) = \
        (::engine::ComponentKind::Register<Class>(__VA_ARGS__), true)
#define KIND_NAME(number) KIND_NAME_JOINED(number)
#define KIND_NAME_JOINED(number) registeredKind##number

namespace detail {

// Sees T's protected callbacks and detects which of them T or a base of it has overridden. Because of it no component
// class can be final.
template <class T>
struct CallbackProbe : T {
    using Plain = void (Component::*)();

    static constexpr bool started = !std::is_same_v<decltype(&CallbackProbe::OnStarted), Plain>;
    static constexpr bool moved = !std::is_same_v<decltype(&CallbackProbe::OnMoved), Plain>;
    static constexpr bool children = !std::is_same_v<decltype(&CallbackProbe::OnChildrenChanged), Plain>;
    static constexpr unsigned frame = !std::is_same_v<decltype(&CallbackProbe::OnEarlyFrame), Plain> << 0 |
                                      !std::is_same_v<decltype(&CallbackProbe::OnFixedStep), Plain> << 1 |
                                      !std::is_same_v<decltype(&CallbackProbe::OnFrame), Plain> << 2 |
                                      !std::is_same_v<decltype(&CallbackProbe::OnLateFrame), Plain> << 3;
};

template <class Class, class Value>
class MemberField : public Field {
public:
    MemberField(std::string_view name, Value Class::* value) : Field(name), _value(value) {}

    void Copy(const Component& from, Component& to, const Copies& copies) const override {
        static_cast<Class&>(to).*_value = copies.Of(static_cast<const Class&>(from).*_value);
    }
    bool Read(Component& component, std::string_view text, const FieldReferences& references) const override {
        return ReadFieldValue(text, static_cast<Class&>(component).*_value, references);
    }
    void View(Component& component, const std::function<void(AnyValue)>& view) const override {
        view({&(static_cast<Class&>(component).*_value), &KindOf<Value>});
    }
    int NumberCount() const override { return engine::NumberCount<Value>; }
    Vector4 Numbers(const Component& component) const override {
        return ToNumbers(static_cast<const Class&>(component).*_value);
    }
    void SetNumbers(Component& component, Vector4 numbers) const override {
        if constexpr (engine::NumberCount<Value> > 0) {
            static_cast<Class&>(component).*_value = FromNumbers<Value>(numbers);
        }
    }

private:
    Value Class::* _value;
};

template <class Class, class Getter, class Setter>
class PropertyField : public Field {
public:
    PropertyField(std::string_view name, Getter get, Setter set) : Field(name), _get(get), _set(set) {}

    void Copy(const Component& from, Component& to, const Copies& copies) const override {
        (static_cast<Class&>(to).*_set)(copies.Of((static_cast<const Class&>(from).*_get)()));
    }
    bool Read(Component& component, std::string_view text, const FieldReferences& references) const override {
        Class& target = static_cast<Class&>(component);
        auto value = (target.*_get)();
        if (!ReadFieldValue(text, value, references)) return false;
        (target.*_set)(value);
        return true;
    }
    bool IsProperty() const override { return true; }
    void View(Component& component, const std::function<void(AnyValue)>& view) const override {
        Value value = (static_cast<const Class&>(component).*_get)();
        view({&value, &KindOf<Value>});
    }
    int NumberCount() const override { return engine::NumberCount<Value>; }
    Vector4 Numbers(const Component& component) const override {
        return ToNumbers((static_cast<const Class&>(component).*_get)());
    }
    void SetNumbers(Component& component, Vector4 numbers) const override {
        if constexpr (engine::NumberCount<Value> > 0) {
            (static_cast<Class&>(component).*_set)(FromNumbers<Value>(numbers));
        }
    }

private:
    using Value = std::remove_cvref_t<std::invoke_result_t<Getter, const Class&>>;

    Getter _get;
    Setter _set;
};

template <class Class, class Value>
class SetterField : public Field {
public:
    SetterField(std::string_view name, void (Class::*set)(Value)) : Field(name), _set(set) {}

    void Copy(const Component&, Component&, const Copies&) const override {}
    bool Read(Component& component, std::string_view text, const FieldReferences& references) const override {
        std::remove_cvref_t<Value> value{};
        if (!ReadFieldValue(text, value, references)) return false;
        (static_cast<Class&>(component).*_set)(value);
        return true;
    }

private:
    void (Class::*_set)(Value);
};

template <class Class, class Function>
class MemberOperation : public Operation {
public:
    MemberOperation(std::string_view name, Function function) : Operation(name), _function(function) {}

    void Call(Component& component, int argument) const override {
        Class& target = static_cast<Class&>(component);
        if constexpr (std::is_invocable_v<Function, Class&, int>) {
            (target.*_function)(argument);
        } else if constexpr (HasText) {
            (target.*_function)(std::to_string(argument));
        } else {
            (target.*_function)();
        }
    }
    bool TakesText() const override { return HasText; }
    void Call(Component& component, std::string_view argument) const override {
        if constexpr (HasText) {
            (static_cast<Class&>(component).*_function)(argument);
        } else {
            Call(component, Parse<int>(argument).value_or(0));
        }
    }

private:
    static constexpr bool HasText = std::is_invocable_v<Function, Class&, std::string_view>;

    Function _function;
};

}

template <class T>
struct ComponentKind::Collector {
    ComponentKind& kind;

    template <class Class, class Member>
    void operator()(std::string_view name, Member Class::* member) {
        if constexpr (std::is_member_function_pointer_v<Member Class::*>) {
            using Function = Member Class::*;
            kind._operations.push_back(std::make_unique<detail::MemberOperation<Class, Function>>(name, member));
        } else {
            kind._fields.push_back(std::make_unique<detail::MemberField<Class, Member>>(name, member));
        }
    }
    template <class Class, class Value>
        requires(!std::is_same_v<Value, int> && !std::is_same_v<Value, std::string_view>)
    void operator()(std::string_view name, void (Class::*set)(Value)) {
        kind._fields.push_back(std::make_unique<detail::SetterField<Class, Value>>(name, set));
    }
    template <class Getter, class Setter>
    void operator()(std::string_view name, Getter get, Setter set) {
        kind._fields.push_back(std::make_unique<detail::PropertyField<T, Getter, Setter>>(name, get, set));
    }
};

// The code for a member list is slow to compile, so only the source that registers the class instantiates it.
template <class T>
const ComponentKind& ComponentKind::Of() {
    if constexpr (HasMembers<T>) {
        static const ComponentKind& kind = Registered(typeid(T));
        return kind;
    } else {
        return Made<T>();
    }
}

template <class T>
ComponentKind& ComponentKind::Made() {
    static ComponentKind kind = [] {
        ComponentKind made(typeid(T), []() -> std::unique_ptr<Component> { return std::make_unique<T>(); });
        made._fits = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
        made._callbacks = detail::CallbackProbe<T>::frame;
        made._usesStarted = detail::CallbackProbe<T>::started;
        made._usesMoved = detail::CallbackProbe<T>::moved;
        made._usesChildrenChanged = detail::CallbackProbe<T>::children;
        if constexpr (requires { typename T::Needs; }) made._needs = &ComponentKind::Of<typename T::Needs>;
        if constexpr (requires { T::ForWholeTree; }) made._forWholeTree = T::ForWholeTree;
        if constexpr (requires { T::MakesElement; }) made._makesElement = T::MakesElement;
        if constexpr (std::derived_from<T, Placer>) {
            made._placerOf = [](Component& component) -> Placer* { return static_cast<T*>(&component); };
        }
        if constexpr (HasMembers<T>) T::Members(Collector<T>{made});
        return made;
    }();
    return kind;
}

}
