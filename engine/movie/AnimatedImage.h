#pragma once

#include <string>

#include "engine/movie/MoviePlayer.h"

namespace engine {

class RawImage;

// Plays an animated PNG of the content on its object's RawImage, in a loop. The RawImage is disabled while there is
// nothing to show: until the first frame is there, and when the file is missing or damaged, which is logged. Hiding the
// object stops loading and decoding; they go on when it is shown again.
class AnimatedImage : public Component {
public:
    using Needs = MoviePlayer;

    // Nothing changes for the address that it plays already.
    void Play(const std::string& address);
    bool IsShown() const;

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    Routine Load();
    void Clear();
    MoviePlayer& Player() const;
    RawImage& Surface() const;

    std::string _address;
    RoutineHandle _loading;
};

}
