/*
 * Decodes a movie held in memory with FFmpeg and keeps the latest video frame as an RGBA picture.
 * The constructor opens the container, then the codec. ReadNext asks the codec for a frame, feeds
 * it packets while it wants more, and lets TakeFrame convert the result and note its times.
 * Library owns the FFmpeg objects, and Checked turns their error codes into DataError.
 */
#include "engine/movie/MovieDecoder.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

#include "engine/base/DataError.h"

namespace engine {
namespace {

constexpr int ReadSize = 32 << 10;

int Checked(int result) {
    // Results that are not negative pass through, so a returned stream index can be used directly.
    if (result >= 0) return result;
    char reason[AV_ERROR_MAX_STRING_SIZE];
    av_strerror(result, reason, sizeof reason);
    throw DataError(reason);
}

}

struct MovieDecoder::Library {
    std::string bytes;
    size_t at = 0;
    AVIOContext* source = nullptr;
    AVFormatContext* file = nullptr;
    AVStream* stream = nullptr;
    AVCodecContext* codec = nullptr;
    SwsContext* colors = nullptr;
    AVPacket* packet = av_packet_alloc();
    AVFrame* frame = av_frame_alloc();
    AVFrame* converted = av_frame_alloc();

    // Also runs when opening fails halfway, as these functions accept null. The stream is not
    // freed here, because it belongs to the file.
    ~Library() {
        av_frame_free(&converted);
        av_frame_free(&frame);
        av_packet_free(&packet);
        sws_freeContext(colors);
        avcodec_free_context(&codec);
        avformat_close_input(&file);
        // Closing the file leaves a caller's own source alone. Its buffer is freed through the
        // context, since FFmpeg may have replaced the one it was given.
        if (source) av_freep(&source->buffer);
        avio_context_free(&source);
    }

    static int Read(void* opaque, uint8_t* into, int size) {
        Library& self = *static_cast<Library*>(opaque);
        // Seek keeps the position within the size, beyond which copy would throw. At the size
        // itself it copies 0 bytes, which is reported as the end.
        size_t count = self.bytes.copy(reinterpret_cast<char*>(into), size, self.at);
        self.at += count;
        return count > 0 ? static_cast<int>(count) : AVERROR_EOF;
    }

    static int64_t Seek(void* opaque, int64_t to, int whence) {
        Library& self = *static_cast<Library*>(opaque);
        // A question for the size, which must not move the position.
        if (whence == AVSEEK_SIZE) return std::ssize(self.bytes);
        if (whence != SEEK_SET || to < 0 || to > std::ssize(self.bytes)) return AVERROR(EINVAL);
        self.at = to;
        return to;
    }

    // Only these two: other forms can name further files and addresses.
    void OpenFile() {
        // FFmpeg keeps this pointer for its callbacks, so a Library must stay at its address. The
        // buffer has to come from av_malloc.
        source = avio_alloc_context(static_cast<uint8_t*>(av_malloc(ReadSize)), ReadSize, 0, this, Read, nullptr, Seek);
        file = avformat_alloc_context();
        file->pb = source;
        Checked(avformat_open_input(&file, nullptr, av_find_input_format(Picture::IsPicture(bytes) ? "apng" : "mp4"),
                                    nullptr));
    }

    void OpenCodec() {
        const AVCodec* kind = nullptr;
        stream = file->streams[Checked(av_find_best_stream(file, AVMEDIA_TYPE_VIDEO, -1, -1, &kind, 0))];
        codec = avcodec_alloc_context3(kind);
        Checked(avcodec_parameters_to_context(codec, stream->codecpar));
        // Set before the codec opens, and limits the area only: a frame twice LargestSide wide and
        // half as high passes. TakeFrame checks the sides.
        codec->max_pixels = int64_t{Picture::LargestSide} * Picture::LargestSide;
        Checked(avcodec_open2(codec, kind, nullptr));
    }

    void FeedCodec() {
        do {
            av_packet_unref(packet);
            // Any failure to read counts as the end of the file. The null packet makes the codec
            // hand out the frames it still holds back, and then report the end.
            if (av_read_frame(file, packet) < 0) return void(Checked(avcodec_send_packet(codec, nullptr)));
        } while (packet->stream_index != stream->index);
        Checked(avcodec_send_packet(codec, packet));
    }

    double ToSeconds(int64_t time) const {
        return time == AV_NOPTS_VALUE ? 0 : static_cast<double>(time) * av_q2d(stream->time_base);
    }
};

MovieDecoder::MovieDecoder(std::string bytes) : _library(std::make_unique<Library>()) {
    // The log level is global to the process, so it is set once, with the first decoder.
    [[maybe_unused]] static const bool isQuiet = (av_log_set_level(AV_LOG_QUIET), true);
    _library->bytes = std::move(bytes);
    _library->OpenFile();
    _library->OpenCodec();
}

MovieDecoder::~MovieDecoder() = default;

bool MovieDecoder::ReadNext() {
    // A packet may yield no frame yet or several, so the codec is asked first and fed only when it
    // wants more.
    int result;
    while ((result = avcodec_receive_frame(_library->codec, _library->frame)) == AVERROR(EAGAIN)) _library->FeedCodec();
    if (result == AVERROR_EOF) return false;
    Checked(result);
    TakeFrame();
    return true;
}

void MovieDecoder::Rewind() {
    Checked(av_seek_frame(_library->file, _library->stream->index, 0, AVSEEK_FLAG_BACKWARD));
    // After its end the codec accepts no packets until it is flushed; frames from before the seek
    // go too.
    avcodec_flush_buffers(_library->codec);
}

double MovieDecoder::Length() const {
    int64_t duration = _library->stream->duration;
    // Without a duration in the file, it is the furthest end of the frames read so far.
    return duration > 0 ? _library->ToSeconds(duration) : _end;
}

// All pictures get the size of the first.
void MovieDecoder::TakeFrame() {
    const AVFrame& frame = *_library->frame;
    AVFrame& rgba = *_library->converted;
    if (_picture.Pixels().empty()) {
        if (std::max(frame.width, frame.height) > Picture::LargestSide) throw DataError("the movie is too large");
        rgba.width = frame.width;
        rgba.height = frame.height;
        rgba.format = AV_PIX_FMT_RGBA;
        Checked(av_frame_get_buffer(&rgba, 0));
        _picture = Picture(frame.width, frame.height);
    }
    // The context is reused while the frame's size and format stay the same, and replaced when
    // they change. Later frames are scaled to the first one's size.
    _library->colors =
        sws_getCachedContext(_library->colors, frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
                             rgba.width, rgba.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!_library->colors) throw DataError("the movie's colours are of an unknown kind");
    Checked(sws_scale(_library->colors, frame.data, frame.linesize, 0, frame.height, rgba.data, rgba.linesize));
    for (int y = 0; y < rgba.height; ++y) {
        // Copied row by row, because FFmpeg may pad its rows, and turned upside down: of 100 rows,
        // row 0 goes to row 99.
        std::memcpy(&_picture.At(0, rgba.height - 1 - y), rgba.data[0] + y * rgba.linesize[0],
                    rgba.width * sizeof(ColorBytes));
    }
    _time = _library->ToSeconds(frame.best_effort_timestamp);
    // A last frame at 0.9 that lasts 0.1 gives 1.0. The maximum keeps this when the movie is read
    // again after Rewind.
    _end = std::max(_end, _time + _library->ToSeconds(frame.pkt_duration));
}

}
