#pragma once

#include <cstdint>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/object/SceneObject.h"

namespace engine {

// A clip together with what it moves on one object, found once for as long as it plays. What is missing does not move.
class BoundClip {
public:
    // With a `part`, only that and what hangs on it moves.
    BoundClip(Asset<AnimationClip> clip, SceneObject& object, Ref<SceneObject> part = {});

    // What a path names below an object; an empty one names the object itself.
    static Ref<SceneObject> FindTarget(SceneObject& object, std::string_view path);

    // Takes the pose of a time within the clip. With a share below 1 everything goes only so far towards it from where
    // it is: clips are blended by applying one after the other.
    void Apply(double time, float share = 1);

    // Calls what the clip has to call on the way between two times of playing, which for a looping clip run on beyond
    // its length.
    void CallEvents(double from, double to, bool loops);

private:
    // Between which keys of a row of times the pose is.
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
    // For each target, row of times and named track of the clip.
    std::vector<Ref<SceneObject>> _targets;
    std::vector<Place> _places;
    std::vector<NamedValue> _named;
};

}
