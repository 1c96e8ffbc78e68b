#pragma once

#include <cstdint>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/object/SceneObject.h"

namespace engine {

// A clip bound to its targets on one object, resolved once for as long as it plays. Missing targets are skipped.
class BoundClip {
public:
    // With a `part`, only that object and its descendants are animated.
    BoundClip(Asset<AnimationClip> clip, SceneObject& object, Ref<SceneObject> part = {});

    // Resolves a path below an object; an empty path is the object itself.
    static Ref<SceneObject> FindTarget(SceneObject& object, std::string_view path);

    // Applies the pose at a time within the clip. With `share` below 1 the current pose is only blended that far
    // towards it: clips are blended by applying one after the other.
    void Apply(double time, float share = 1);

    // Fires the clip's events between two playback times, which for a looping clip run on beyond its length.
    void CallEvents(double from, double to, bool loops);

private:
    // Between which two keyframes of a list of key times the pose is.
    struct Place {
        uint32_t key = 0;
        float share = 0;
    };
    struct NamedValue {
        enum class What { Nothing, Field, Position, Rotation, Scale, Active };

        What what = What::Nothing;
        Ref<Component> component = nullptr;
        const Field* field = nullptr;

        void Set(SceneObject& target, Vector4 to, float share) const;
    };

    static NamedValue FindNamed(SceneObject& object, std::string_view name);
    void FindPlaces(float time);
    Vector4 ValueOf(const AnimationClip::Track& track) const;
    Vector4 SmoothValueOf(const AnimationClip::Track& track) const;

    Asset<AnimationClip> _clip;
    // For each target, list of key times and named track of the clip.
    std::vector<Ref<SceneObject>> _targets;
    std::vector<Place> _places;
    std::vector<NamedValue> _named;
};

}
