/*
 * Loads a file by its address, has the MoviePlayer prepare it, and connects the resulting texture
 * to the RawImage. The address doubles as the state: while it is set, something is loading or
 * shown, and Clear empties it.
 */
#include "engine/movie/AnimatedImage.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/RawImage.h"

namespace engine {

void AnimatedImage::Play(const std::string& address) {
    if (address == _address) return;
    Clear();
    // Set after Clear, which empties it. For the same reason an address that failed can be tried
    // again.
    _address = address;
    StartRoutine(_loading, Load());
}

bool AnimatedImage::IsShown() const {
    return Surface().IsEnabled();
}

void AnimatedImage::OnCreated() {
    // An address that Play has already set is kept.
    if (_address.empty()) Clear();
    Player().loop = true;
    Player().Failed.Add([this](const std::string& reason) {
        Log::Error(reason);
        Clear();
    });
}

void AnimatedImage::OnEnabled() {
    if (IsShown()) {
        Player().Play();
    } else if (!_address.empty()) {
        // Loading had not finished, so it begins again from the start.
        StartRoutine(_loading, Load());
    }
}

Routine AnimatedImage::Load() {
    Asset<FileContent> file = co_await Content::Instance().Load<FileContent>(_address);
    if (!file) co_return Clear();
    // The bytes are handed over below; the source only names the movie in a failure message.
    Player().source = _address;
    Player().Prepare(file->bytes);
    co_await While([this] { return Player().IsPreparing(); });
    if (!Player().IsPrepared()) co_return;
    Surface().SetTexture(Player().Picture());
    Surface().SetEnabled(true);
    Player().Play();
}

void AnimatedImage::Clear() {
    _address.clear();
    _loading.Stop();
    Player().Stop();
    Surface().SetEnabled(false);
    Surface().SetTexture(nullptr);
}

MoviePlayer& AnimatedImage::Player() const {
    return *Object().Get<MoviePlayer>();
}

RawImage& AnimatedImage::Surface() const {
    return *Object().Get<RawImage>();
}

}
