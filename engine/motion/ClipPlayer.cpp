/*
 * Keeps one playback state per clip name and mixes the enabled ones into a pose. Playing and
 * fading only change states; the work happens in Advance, which moves the times and weights on,
 * applies the pose layer by layer from the lowest up, and then fires events and stops what has
 * ended. Motion calls Advance, so a player has to join it whenever it is enabled.
 */
#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <optional>

#include "engine/base/Clock.h"
#include "engine/motion/BoundClip.h"
#include "engine/motion/Motion.h"

namespace engine {

REGISTER_KIND(ClipPlayer);

void ClipPlayer::SetDefaultClip(Asset<AnimationClip> clip) {
    // Play() finds the default clip by its name, so it has to be in the list. A clip already there
    // keeps its playback state.
    if (clip && !Find(clip->Name())) Add(clip);
    _defaultClip = std::move(clip);
}

void ClipPlayer::Add(Asset<AnimationClip> clip) {
    if (!clip) return;
    // A replaced clip gets a fresh state; one that a caller still holds from Find is no longer
    // advanced.
    auto state = std::make_shared<ClipState>(std::move(clip));
    auto same = std::find_if(_states.begin(), _states.end(),
                             [&](const auto& other) { return other->clip->Name() == state->clip->Name(); });
    if (same == _states.end()) {
        _states.push_back(std::move(state));
    } else {
        *same = std::move(state);
    }
}

void ClipPlayer::Remove(std::string_view name) {
    std::erase_if(_states, [&](const auto& state) { return state->clip->Name() == name; });
}

std::vector<Asset<AnimationClip>> ClipPlayer::Clips() const {
    std::vector<Asset<AnimationClip>> clips;
    for (auto& state : _states) clips.push_back(state->clip);
    return clips;
}

void ClipPlayer::AddClips(const std::vector<Asset<AnimationClip>>& clips) {
    for (const Asset<AnimationClip>& clip : clips) Add(clip);
}

std::shared_ptr<ClipState> ClipPlayer::Find(std::string_view name) const {
    for (auto& state : _states) {
        if (state->clip->Name() == name) return state;
    }
    return nullptr;
}

void ClipPlayer::Play() {
    if (_defaultClip) Play(_defaultClip->Name());
}

void ClipPlayer::Play(std::string_view name) {
    CrossFade(name, 0);
}

void ClipPlayer::CrossFade(std::string_view name, float seconds) {
    std::shared_ptr<ClipState> started = Find(name);
    if (!started || !CanPlay()) return;
    bool isAlone = true;
    for (auto& other : _states) {
        if (other == started || !other->enabled || other->layer != started->layer) continue;
        // Weight 0 must stop at once: its fade would have a rate of 0, and GoOn only ends fades
        // that have a negative one.
        if (seconds > 0 && other->weight > 0) {
            other->FadeTo(0, seconds);
            isAlone = false;
        } else {
            other->Stop();
        }
    }
    // A stopped clip may still have a weight of 1 from before. One that is still fading out keeps
    // its weight and rises from there without a jump.
    if (!started->enabled) started->weight = 0;
    started->Start();
    // With nothing to blend against, the clip gets its full weight at once.
    started->FadeTo(1, isAlone ? 0 : seconds);
}

void ClipPlayer::FadeIn(std::string_view name, float seconds) {
    std::shared_ptr<ClipState> state = Find(name);
    if (!state || !CanPlay()) return;
    state->Start();
    // At full weight this also cancels a fade-out that has just begun.
    state->FadeTo(1, state->weight < 1 ? seconds : 0);
}

void ClipPlayer::FadeOut(std::string_view name, float seconds) {
    std::shared_ptr<ClipState> state = Find(name);
    if (!state || !state->enabled) return;
    seconds > 0 && state->weight > 0 ? state->FadeTo(0, seconds) : state->Stop();
}

void ClipPlayer::Stop() {
    for (auto& state : _states) state->Stop();
}

void ClipPlayer::SetAtEnd(AtEnd atEnd) {
    for (auto& state : _states) state->atEnd = atEnd;
}

bool ClipPlayer::IsPlaying() const {
    return IsActiveAndEnabled() &&
           std::any_of(_states.begin(), _states.end(), [](const auto& state) { return state->enabled; });
}

bool ClipPlayer::IsPlaying(std::string_view name) const {
    std::shared_ptr<ClipState> state = Find(name);
    return state && state->enabled && IsActiveAndEnabled();
}

void ClipPlayer::Sample() {
    std::optional<int> done;
    while (true) {
        std::optional<int> next;
        for (auto& state : _states) {
            // An empty optional is less than any number, so the first round admits all layers.
            // Layers 0, 0 and 5 take two rounds.
            if (state->enabled && state->layer > done) next = std::min(next.value_or(state->layer), state->layer);
        }
        if (!next) return;
        SampleLayer(*next, !done);
        done = next;
    }
}

void ClipPlayer::Sample(std::string_view name, double time) {
    if (std::shared_ptr<ClipState> state = Find(name)) BoundClip(state->clip, Object()).Apply(time);
}

void ClipPlayer::OnEnabled() {
    Motion* motion = Motion::Existing();
    if (!motion) return;
    // Needed even without `automatic`, since Play alone does not make Motion advance the player.
    motion->Add(*this);
    if (automatic) Play();
}

bool ClipPlayer::CanPlay() const {
    return IsActiveAndEnabled() && Motion::Existing();
}

void ClipPlayer::SampleLayer(int layer, bool isLowest) {
    auto counts = [&](const ClipState& state) { return state.enabled && state.layer == layer && state.weight > 0; };
    // What the layers below keep of the pose.
    float weights = isLowest ? 0 : 1;
    for (auto& state : _states) {
        // For one clip of weight 0.4 in an upper layer 0.6 stays below it; weights that add up to
        // 1 or more leave nothing.
        if (counts(*state)) weights = std::max(weights - state->weight, 0.0f);
    }
    // What moves may call back and change the list.
    for (size_t i = 0; i < _states.size(); ++i) {
        if (!counts(*_states[i])) continue;
        std::shared_ptr<ClipState> state = _states[i];
        weights += state->weight;
        // Each share makes up for the blends that follow. In the lowest layer, weights of 0.25 and
        // 0.75 give shares of 1 and 0.75, which leaves the first clip its quarter. A lone clip
        // there gets a share of 1 whatever its weight.
        state->Apply(Object(), state->weight / weights);
    }
}

void ClipPlayer::Advance() {
    for (auto& state : _states) {
        if (state->enabled) state->GoOn(Clock::FrameTime());
    }
    if (!isSeen || isSeen()) Sample();
    // Only after the pose is applied, so that a clip's last pose is shown before it stops. Events
    // fire for unseen objects as well.
    for (size_t i = 0; i < _states.size(); ++i) {
        if (!_states[i]->enabled) continue;
        std::shared_ptr<ClipState> state = _states[i];
        state->Finish();
    }
}

}
