#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/base/Numbers.h"
#include "engine/object/Ref.h"

namespace engine {

// Animates a value of an object or component from its current value to a target, within some seconds of game time:
//
//     Tween::To<&SoundSource::volume>(_music, 0, 1.5f).Then([this] { PlayNext(); });
//     Tween::To<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(_icon, home, 0.5f);
//
// A new tween replaces another one on the same value, and a tween ends with its owner; either way the old one runs no
// more callbacks. Hiding the owner does not stop it.
class Tween {
public:
    // An empty handle: it counts as ended.
    Tween() = default;

    // The value is a member, or a getter and setter pair: a number, a vector, a colour.
    template <auto Get, auto Set = Get, class Owner>
    static Tween To(const Ref<Owner>& owner, std::remove_cvref_t<std::invoke_result_t<decltype(Get), Owner&>> target,
                    float seconds);

    // Maps elapsed time (0..1) to progress (0..1). The default eases out.
    Tween& Ease(std::function<float(float)> easing);
    // Called whenever the value has changed.
    Tween& EachFrame(std::function<void()> call);
    // Called when the value has reached its target.
    Tween& Then(std::function<void()> call);

    bool IsRunning() const;
    void Stop();

private:
    friend class Motion;
    struct State;

    // Its address identifies one value of a class.
    template <auto Get>
    static inline constexpr char Key = 0;

    static Tween Start(Life owner, const void* key, Vector4 from, Vector4 to, float seconds,
                       std::function<void(Vector4)> set);
    bool MovesSameAs(const Tween& other) const;
    void GoOn();

    std::shared_ptr<State> _state;
};

template <auto Get, auto Set, class Owner>
Tween Tween::To(const Ref<Owner>& owner, std::remove_cvref_t<std::invoke_result_t<decltype(Get), Owner&>> target,
                float seconds) {
    using Value = decltype(target);
    if (!owner) return {};
    auto set = [owner](Vector4 numbers) {
        if constexpr (std::is_member_object_pointer_v<decltype(Set)>) {
            (*owner).*Set = FromNumbers<Value>(numbers);
        } else {
            ((*owner).*Set)(FromNumbers<Value>(numbers));
        }
    };
    return Start(owner.GetLife(), &Key<Get>, ToNumbers<Value>(std::invoke(Get, *owner)), ToNumbers(target), seconds,
                 set);
}

}
