#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "client/zone/ZCCRef.h"
#include "engine/object/SceneObject.h"

namespace engine {
class ParticleSystem;
}

namespace vanta {

// How an effect follows an object, and where it is from there.
struct EffectTracking {
    bool position = false;
    bool rotation = false;
    Vector3 localPosition;
    Quaternion localRotation;
};

// Sits on each effect that EffectManager plays, and ends it at its time.
class EffectComponent : public Component {
public:
    // Receives the ticket, and the number that was given with the callback.
    using OnPlayedOnce = std::function<void(int64_t, int32_t)>;

    // In seconds, of an effect that is played without a duration.
    static constexpr float UsualLife = 1;

    int64_t Ticket = 0;
    std::string Filename;
    // It goes back to its pool at the end if there is room, instead of being destroyed.
    bool IsPooling = true;
    // As its template has them.
    Vector3 DefaultScale{1, 1, 1};
    Quaternion DefaultRotation;
    // For how long it fades in the end if it loops, in seconds.
    float DefaultDuration = 0;

    // For a new play, which has nothing of the last one.
    void SetData(int64_t ticket, bool isLoop, float duration);

    bool IsLoop() const { return _isLoop; }
    // A duration of 0 or less keeps the life that is left.
    void SetDuration(bool isLoop, float duration);
    // From the beginning.
    void PlayEffect();
    // How fast its particles run; 1 is as fast as they were made.
    void EffPlayAni(float speed);
    // Nothing new comes, and what is there has so many seconds to vanish.
    void StopLoopingEffect(float duration);

    // Called once, at the end of its first life. Null takes the callback away.
    void SetEffectEvent(OnPlayedOnce onPlayedOnce, int32_t paramInt = INT32_MIN);
    // It follows this character no longer than that is in the zone. One that loops ends then.
    void RegistOwner(Ref<ZoneCharacter> owner);
    // The owner is about to get another zone id.
    void OnChangeZid(int32_t before, int32_t after);
    // Goes to that place at once, and from then on follows in what the tracking says. One that loops ends with the
    // object.
    void SetTrackingPositionRotation(const SceneObject& target, const EffectTracking& tracking);

protected:
    void OnCreated() override;
    // After the animations, so that it is where the bones are.
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    struct Emitter {
        Ref<ParticleSystem> particles;
        float speed;
    };

    void Follow(bool position, bool rotation);

    std::vector<Emitter> _emitters;
    bool _isLoop = false;
    float _life = UsualLife;
    OnPlayedOnce _onPlayedOnce;
    int32_t _paramInt = 0;

    // 0 without an owner.
    int32_t _ownerZid = 0;
    ZCCRef _owner;
    Ref<const SceneObject> _target;
    EffectTracking _tracking;
};

}
