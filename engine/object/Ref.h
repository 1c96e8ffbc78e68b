#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

// The lifetime of an object or a component, as a generational handle. A slot is reused with a new generation once its
// last lifetime has ended.
class Life {
public:
    Life() = default;
    static Life Begin();
    void End();

    bool Lasts() const { return _generations[_slot] == _generation; }
    bool operator==(const Life&) const = default;
    size_t Hash() const { return (static_cast<size_t>(_generation) << 32) ^ _slot; }

private:
    // Slot 0 is reserved: its generation never matches a handle.
    static const uint32_t* _generations;

    uint32_t _slot = 0;
    uint32_t _generation = 0;
};

// The base class of everything that a Ref can point to. All Refs to it become null when it is destroyed.
class Tracked {
public:
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked() { _life.End(); }

    Life GetLife() const { return _life; }
    // For developers, in logs and tools.
    virtual std::string DebugName() const;

    // Wraps a callback that may run in a later frame, so that it may capture `this`: once this object is destroyed, the
    // result does nothing.
    //
    //     loading.Then(Guarded([this](Asset<Sprite> sprite) { _icon->SetSprite(sprite); }));
    template <class Callback>
    auto Guarded(Callback callback) const {
        return [life = _life, callback = std::move(callback)]<class... Args>(Args&&... args) -> void
                   requires std::invocable<const Callback&, Args...>
        {
            if (life.Lasts()) callback(std::forward<Args>(args)...);
        };
    }

protected:
    Tracked() = default;
    void EndLife() { _life.End(); }

private:
    Life _life = Life::Begin();
};

class EmptyRef : public std::logic_error {
public:
    explicit EmptyRef(const std::type_info& type);
};

// A weak reference to an object, a component or one of its interfaces. It becomes null as soon as its target is
// destroyed; dereferencing it then throws. Holding, copying, comparing and testing it are always safe.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    // A template, so that T may be incomplete wherever no pointer is given.
    template <std::derived_from<Tracked> Target>
        requires std::convertible_to<Target*, T*>
    Ref(Target* target) : _target(target), _life(target ? target->GetLife() : Life()) {}
    Ref(T* target, Life life) : _target(target), _life(life) {}
    template <class Other>
        requires std::convertible_to<Other*, T*>
    Ref(const Ref<Other>& other) : _target(other.Get()), _life(other.GetLife()) {}

    // For use within a call: null when the target is gone.
    T* Get() const { return _life.Lasts() ? _target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_life.Lasts()) throw EmptyRef(typeid(T));
        return *_target;
    }
    explicit operator bool() const { return _life.Lasts(); }

    Life GetLife() const { return _life; }

    // For reflection (base/Members.h).
    Tracked* Target() const {
        if constexpr (std::is_polymorphic_v<T>) {
            return dynamic_cast<Tracked*>(Get());
        } else {
            return nullptr;
        }
    }
    void AppendTo(std::string& text) const {
        const Tracked* target = Target();
        text += target ? target->DebugName() : "null";
    }

    template <class Other>
    bool operator==(const Ref<Other>& other) const {
        return Get() == other.Get();
    }
    bool operator==(std::nullptr_t) const { return !_life.Lasts(); }

private:
    T* _target = nullptr;
    Life _life;
};

template <class T>
Ref(T*) -> Ref<T>;

}

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return ref.GetLife().Hash(); }
};
