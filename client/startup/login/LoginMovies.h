#pragma once

#include <string>
#include <vector>

#include "client/Namespace.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/RawImage.h"

namespace vanta {

// The movies behind the login, shown on its object's image. A movie that cannot be played leaves the image transparent.
class LoginMovies : public Component {
public:
    using Needs = MoviePlayer;

    static constexpr const char* TitleMovie = "VantaTitle_F";
    static constexpr const char* DownloadMovie = "VantaDownload_F";

    // Those whose copy on the device has turned out stale or missing.
    std::vector<std::string> movieDownloadList;

    // Plays one that the program ships with, or else the device's copy, or else the server's. Each of these two
    // replaces the previous one, and finishes when the movie has started or has failed.
    RoutineHandle PrepareVideo(std::string fileName, bool useStreamingAssets);
    RoutineHandle VideoFade(bool isIn, float fadeTime);

protected:
    void OnCreated() override;

private:
    Routine Prepare(std::string fileName, bool useStreamingAssets);
    Routine FindCurrentCopy(std::string fileName);
    Routine Fade(bool isIn, float fadeTime);
    MoviePlayer& videoPlayer() const { return *Object().Get<MoviePlayer>(); }
    RawImage& screen() const { return *Object().Get<RawImage>(); }

    RoutineHandle _preparing;
    RoutineHandle _fading;
};

}
