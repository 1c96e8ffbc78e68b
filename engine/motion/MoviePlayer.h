#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/content/Asset.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class Texture;

// Plays a movie into a texture.
//
// There is no decoder yet: every movie is reported as one that cannot be played, so that whoever waits for it goes on
// without it.
class MoviePlayer : public Component {
public:
    // A file or a web address.
    std::string source;
    // In seconds.
    double time = 0;

    // Told why the movie cannot be played, in a later frame than Prepare.
    Event<const std::string&> Failed;

    // Loads as much as Play needs. The picture is there from then on.
    void Prepare();
    bool IsPrepared() const { return _picture != nullptr; }
    const Asset<Texture>& Picture() const { return _picture; }

    // Nothing happens before the movie is prepared.
    void Play() {}
    void Stop() {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("source", &MoviePlayer::source);
    }

private:
    Asset<Texture> _picture;
};

}
