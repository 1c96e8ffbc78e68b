#pragma once

#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/content/Asset.h"
#include "engine/object/Component.h"

namespace engine {

class MovieDecoder;
class Texture;

// Plays the pictures of an MP4 movie into a texture, without its sound. They are decoded on a worker; where that cannot
// keep up, the movie slows down. Hiding the object ends whatever is under way.
class MoviePlayer : public Component {
public:
    // A file or a web address.
    std::string source;
    bool loop = false;

    // Told why the movie cannot be played or cannot go on, in a later frame than Prepare.
    Event<const std::string&> Failed;

    // Stops the former movie and loads this one. Its first picture is there from then on.
    void Prepare();
    bool IsPreparing() const { return _preparing.Running(); }
    bool IsPrepared() const { return _picture != nullptr; }
    const Asset<Texture>& Picture() const { return _picture; }

    // From where it was stopped. Nothing happens before the movie is prepared.
    void Play();
    void Stop() { _playing.Stop(); }
    bool IsPlaying() const { return _playing.Running(); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("source", &MoviePlayer::source);
        member("loop", &MoviePlayer::loop);
    }

private:
    Routine Guard(Routine work);
    Routine Load();
    Routine ShowPictures();

    std::shared_ptr<MovieDecoder> _decoder;
    // The decoder is its alone while it runs.
    WorkerTask _decoding;
    Asset<Texture> _picture;
    RoutineHandle _preparing;
    RoutineHandle _playing;
};

}
