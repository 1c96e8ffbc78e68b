/*
 * Chooses where a movie comes from, prepares it in the player, shows its picture on the image and
 * fades that image. PrepareVideo starts Prepare, which takes the shipped file or waits for
 * FindCurrentCopy to pick the device's or the server's, then waits for the player. FindCurrentCopy
 * also notes in movieDownloadList the names that need a download. Fading runs as a routine of its
 * own and touches only the colour, so it can overlap with preparing.
 */
#include "client/startup/login/LoginMovies.h"

#include "client/core/Waiters.h"
#include "client/startup/login/BrisaLaunchInfo.h"
#include "client/startup/login/ResourceManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace vanta {

REGISTER_KIND(LoginMovies);

namespace {

// Length of an MD5 digest in raw bytes, not in hexadecimal digits.
constexpr size_t DigestSize = 16;
// In seconds: how long the start waits for a movie.
constexpr double Patience = 15;

}

RoutineHandle LoginMovies::PrepareVideo(std::string fileName, bool useStreamingAssets) {
    StartRoutine(_preparing, Prepare(std::move(fileName), useStreamingAssets));
    return _preparing;
}

RoutineHandle LoginMovies::VideoFade(bool isIn, float fadeTime) {
    StartRoutine(_fading, Fade(isIn, fadeTime));
    return _fading;
}

void LoginMovies::OnCreated() {
    screen().SetEnabled(false);
    videoPlayer().Failed.Add([](const std::string& reason) { Log::Info("no movie: " + reason); });
}

Routine LoginMovies::Prepare(std::string fileName, bool useStreamingAssets) {
    if (useStreamingAssets) {
        videoPlayer().source = Folders::Get().shipped + "/" + fileName + ".mp4";
    } else {
        co_await FindCurrentCopy(fileName);
    }
    videoPlayer().Prepare();
    double givenUp = Clock::RealTime() + Patience;
    // The deadline ends the wait even if the player is still preparing; IsPrepared is then false
    // and the image stays off.
    co_await While([&] { return videoPlayer().IsPreparing() && Clock::RealTime() < givenUp; });

    screen().SetEnabled(videoPlayer().IsPrepared());
    screen().SetTexture(videoPlayer().Picture());
    if (!videoPlayer().IsPrepared()) co_return;
    co_await Waiters::Seconds(1);
    videoPlayer().Play();
}

// The device's if it is intact and its digest is that of the server's; else the server's, which is to be downloaded.
// Without a web folder there is only the device's.
Routine LoginMovies::FindCurrentCopy(std::string fileName) {
    std::string local = ResourceManager::externalDataPath() + fileName;
    if (BrisaLaunchInfo::CONTENTS_BASE_URL.empty()) {
        videoPlayer().source = local + ".mp4";
        co_return;
    }
    std::string remote = BrisaLaunchInfo::CONTENTS_BASE_URL + "Video/" + fileName;
    bool isCurrent = false;
    if (Files::Exists(local + ".mp4") && Files::Exists(local + ".md5")) {
        // Bytes after the sixteenth are ignored; a shorter or unreadable file fails the size test
        // below.
        std::string digest = Files::Read(local + ".md5").value_or("").substr(0, DigestSize);
        HttpRequest request = HttpRequest::Get(remote + ".md5");
        co_await AwaitShortAnswer(request);
        // Without the size test, an empty stored digest would match an empty answer.
        isCurrent =
            request.Now() == HttpRequest::State::Done && digest.size() == DigestSize && request.Body() == digest;
        // Equal digests only show that the stored .md5 is current, so the movie itself is hashed
        // too. The worker shares ownership of the result, which therefore outlives this routine if
        // it is replaced meanwhile.
        if (isCurrent) {
            auto actual = std::make_shared<std::string>();
            co_await WorkerTask::Run([local, actual] { *actual = Md5(Files::Read(local + ".mp4").value_or("")); });
            isCurrent = *actual == digest;
        }
    }
    if (!isCurrent) AddOnce(movieDownloadList, fileName);
    videoPlayer().source = (isCurrent ? local : remote) + ".mp4";
}

Routine LoginMovies::Fade(bool isIn, float fadeTime) {
    // A fadeTime of zero or less starts at 1, which sets the final colour at once and never
    // divides by it. The min makes the last step exactly 1, so the equality test ends the loop:
    // with 0.5 s and frames of 0.25 s, done is 0, 0.5, 1.
    for (float done = fadeTime > 0 ? 0 : 1;; done = std::min(done + Clock::FrameTime() / fadeTime, 1.0f)) {
        screen().SetColor({1, 1, 1, isIn ? done : 1 - done});
        if (done == 1) break;
        co_await NextFrame();
    }
}

}
