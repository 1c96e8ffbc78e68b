#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/content/Asset.h"
#include "engine/object/Component.h"

namespace engine {

class MovieDecoder;
class Texture;

// Plays the frames of an MP4 movie or an animated PNG into a texture, without sound. They are decoded on a worker;
// where that cannot keep up, the movie slows down. Hiding the object stops loading and playback.
class MoviePlayer : public Component {
public:
    // A file path or URL.
    std::string source;
    bool loop = false;

    // Raised with the reason when playback cannot start or continue, in a later frame than Prepare.
    Event<const std::string&> Failed;

    // Stops the previous movie and loads this one. Its first frame is available once it is prepared.
    void Prepare();
    // The same with a file that is in memory already. `source` only names it.
    void Prepare(std::string bytes);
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
    void Prepare(std::optional<std::string> bytes);
    Routine Load(std::optional<std::string> bytes);
    Routine ShowPictures();

    std::shared_ptr<MovieDecoder> _decoder;
    // Has exclusive use of the decoder while it runs.
    WorkerTask _decoding;
    Asset<Texture> _picture;
    RoutineHandle _preparing;
    RoutineHandle _playing;
};

}
