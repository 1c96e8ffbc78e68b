/*
 * Opens a movie and writes its frames to a texture, with the decoding done on worker tasks.
 * Prepare runs Load, which creates the decoder and the texture; Play runs ShowPictures, which
 * decodes the next frame while the current one is on show. Both run inside Guard, which reports an
 * exception through Failed. The decoder serves one thread at a time, so _decoding is awaited
 * before its frame is touched.
 */
#include "engine/movie/MoviePlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/graphics/Texture.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/net/HttpRequest.h"
#include "engine/object/ComponentKind.h"

namespace engine {

REGISTER_KIND(MoviePlayer);

namespace {

std::string ReadFile(const std::string& path) {
    std::optional<std::string> bytes = Files::Exists(path) ? Files::Read(path) : std::nullopt;
    if (!bytes) throw DataError("there is no such file");
    return std::move(*bytes);
}

}

void MoviePlayer::Prepare() {
    Prepare(std::nullopt);
}

void MoviePlayer::Prepare(std::string bytes) {
    Prepare(std::optional(std::move(bytes)));
}

void MoviePlayer::Prepare(std::optional<std::string> bytes) {
    Stop();
    _picture = nullptr;
    // A worker that is still decoding holds its own reference, so the old decoder lives until that
    // is done.
    _decoder = nullptr;
    StartRoutine(_preparing, Guard(Load(std::move(bytes))));
}

void MoviePlayer::Play() {
    if (IsPrepared() && !IsPlaying()) StartRoutine(_playing, Guard(ShowPictures()));
}

Routine MoviePlayer::Guard(Routine work) {
    try {
        co_await std::move(work);
    } catch (const std::exception& failure) {
        Failed(source + ": " + failure.what());
    }
}

Routine MoviePlayer::Load(std::optional<std::string> bytes) {
    // A copy, as the source may change while the routine waits.
    std::string address = source;
    if (!bytes && (address.starts_with("http://") || address.starts_with("https://"))) {
        HttpRequest request = HttpRequest::Get(address);
        co_await request;
        if (request.Now() != HttpRequest::State::Done) throw DataError(request.Error());
        bytes = request.Body();
    }
    // The worker writes into this shared slot, which stays valid even if the routine is stopped
    // meanwhile.
    auto opened = std::make_shared<std::shared_ptr<MovieDecoder>>();
    WorkerTask opening = WorkerTask::Run([opened, address, bytes = std::move(bytes)]() mutable {
        *opened = std::make_shared<MovieDecoder>(bytes ? std::move(*bytes) : ReadFile(address));
        // The first frame is read here because the texture and ShowPictures need a current one.
        if (!(*opened)->ReadNext()) throw DataError("it has no pictures");
    });
    co_await NextFrame();
    co_await opening;
    _decoder = *opened;
    _decoding = {};
    _picture = std::make_shared<Texture>(_decoder->Current());
}

Routine MoviePlayer::ShowPictures() {
    // A run that was stopped may have left a worker reading from this decoder.
    co_await _decoding;
    // The game time at which the movie's 0 falls. At 10 with a frame of time 2 it is 8, so the
    // frame of time 3 is due at 11.
    double began = Clock::GameTime() - _decoder->Time();
    while (true) {
        const engine::Picture& current = _decoder->Current();
        // Must come before the next decoding starts, which overwrites the current picture.
        _picture->Write({0, 0, current.Width(), current.Height()},
                        reinterpret_cast<const uint8_t*>(current.Pixels().data()));

        auto hasEnded = std::make_shared<bool>();
        _decoding = WorkerTask::Run([decoder = _decoder, hasEnded, loops = loop] {
            *hasEnded = !decoder->ReadNext();
            if (!*hasEnded || !loops) return;
            decoder->Rewind();
            decoder->ReadNext();
        });
        co_await NextFrame();
        co_await _decoding;
        if (*hasEnded && !loop) co_return;
        // The next round starts where this one ends: with a length of 4, a beginning at 8 moves to
        // 12.
        if (*hasEnded) began += _decoder->Length();
        while (!Clock::HasReached(began + _decoder->Time())) co_await NextFrame();
        // What is lost beyond a few pictures is not made up for in a rush.
        began = std::max(began, Clock::GameTime() - _decoder->Time() - 0.1);
    }
}

}
