#pragma once

#include <memory>

#include "engine/motion/AnimationClip.h"
#include "engine/object/Ref.h"

namespace engine {

class BoundClip;
class SceneObject;

// A clip as one player plays it. What is set here counts from the next frame on.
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
    // How much it counts beside the other enabled clips of its layer.
    float weight = 1;
    // A higher layer covers the lower ones, as far as its weights add up to 1.
    int layer = 0;

    // The clip moves only this object and what hangs on it; with none, all that it names.
    void LimitTo(Ref<SceneObject> part);

    bool Loops() const { return WhatAtEnd() == AtEnd::Loop; }

private:
    friend class ClipPlayer;

    void Start();
    void FadeTo(float weight, float seconds);
    void Stop();
    void GoOn(float seconds);
    void Apply(SceneObject& object, float share);
    // Calls the clip's events of this frame, and stops what has come to its end.
    void Finish();

    AtEnd WhatAtEnd() const { return atEnd == AtEnd::Default ? clip->GetAtEnd() : atEnd; }
    bool HasEnded() const;

    Ref<SceneObject> _part;
    std::shared_ptr<BoundClip> _bound;
    double _timeBefore = 0;
    // What the weight gains in a second.
    float _fade = 0;
    // The frame that starts a clip shows its first pose, however long that frame has taken.
    bool _starting = false;
};

}
