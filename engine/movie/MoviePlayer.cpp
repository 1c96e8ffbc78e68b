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
    Stop();
    _picture = nullptr;
    _decoder = nullptr;
    StartRoutine(_preparing, Guard(Load()));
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

Routine MoviePlayer::Load() {
    std::string address = source;
    std::optional<std::string> downloaded;
    if (address.starts_with("http://") || address.starts_with("https://")) {
        HttpRequest request = HttpRequest::Get(address);
        co_await request;
        if (request.Now() != HttpRequest::State::Done) throw DataError(request.Error());
        downloaded = request.Body();
    }
    auto opened = std::make_shared<std::shared_ptr<MovieDecoder>>();
    WorkerTask opening = WorkerTask::Run([opened, address, bytes = std::move(downloaded)]() mutable {
        *opened = std::make_shared<MovieDecoder>(bytes ? std::move(*bytes) : ReadFile(address));
        if (!(*opened)->ReadNext()) throw DataError("it has no pictures");
    });
    co_await NextFrame();
    co_await opening;
    _decoder = *opened;
    _decoding = {};
    _picture = std::make_shared<Texture>(_decoder->Current());
}

Routine MoviePlayer::ShowPictures() {
    co_await _decoding;
    double began = Clock::GameTime() - _decoder->Time();
    while (true) {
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
        if (*hasEnded) began += _decoder->Length();
        while (!Clock::HasReached(began + _decoder->Time())) co_await NextFrame();

        const engine::Picture& next = _decoder->Current();
        _picture->Write({0, 0, next.Width(), next.Height()}, reinterpret_cast<const uint8_t*>(next.Pixels().data()));
        // What is lost beyond a few pictures is not made up for in a rush.
        began = std::max(began, Clock::GameTime() - _decoder->Time() - 0.1);
    }
}

}
