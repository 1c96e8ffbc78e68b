#pragma once

#include <memory>

#include "engine/motion/AnimationClip.h"
#include "engine/object/Ref.h"

namespace engine {

class BoundClip;
class SceneObject;

// The playback state of a clip in one player. Changes take effect in the next frame.
class ClipState {
public:
    explicit ClipState(Asset<AnimationClip> clip) : clip(std::move(clip)) {}

    const Asset<AnimationClip> clip;
    AtEnd atEnd = AtEnd::Default;
    bool enabled = false;
    // How far it has played, in seconds at normal speed. Runs on beyond the length while the clip loops or holds its
    // last pose, and goes back to 0 when the clip stops.
    double time = 0;
    // Negative plays backwards, 0 holds the pose.
    float speed = 1;
    // Its blend weight among the other enabled clips of its layer.
    float weight = 1;
    // A higher layer overrides the lower ones, as far as its weights add up to 1.
    int layer = 0;

    // The clip animates only this object and its descendants; with null, all of its targets.
    void LimitTo(Ref<SceneObject> part);

    bool Loops() const { return WhatAtEnd() == AtEnd::Loop; }

private:
    friend class ClipPlayer;

    void Start();
    void FadeTo(float weight, float seconds);
    void Stop();
    void GoOn(float seconds);
    void Apply(SceneObject& object, float share);
    // Fires the clip's events of this frame, and stops the clip if it has reached its end.
    void Finish();

    AtEnd WhatAtEnd() const { return atEnd == AtEnd::Default ? clip->GetAtEnd() : atEnd; }
    bool HasEnded() const;

    Ref<SceneObject> _part;
    std::shared_ptr<BoundClip> _bound;
    double _timeBefore = 0;
    // The change of weight per second.
    float _fade = 0;
    // The frame that starts a clip shows its first pose, however long that frame has taken.
    bool _starting = false;
};

}
