/*
 * Encodes numbered pictures into an H.264 MP4 or an animated PNG by way of FFmpeg. WriteMovie asks
 * its callback for picture 0 first, because the encoder takes its size from it and must be open
 * before the file's header can be written. Each picture then becomes a frame, each frame goes to
 * the encoder, and the packets that come back go to the file, until the trailer closes it.
 */
#include "demo/tools/studio/MovieFile.h"

#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace engine {
namespace {

// FFmpeg tells of failure by a negative number. Zero and above are good results, such as the count
// of rows that sws_scale returns.
void Check(int result) {
    if (result < 0) throw std::runtime_error("the movie cannot be written: error " + std::to_string(result));
}

AVCodecContext* OpenEncoder(MovieForm form, const Picture& first, int perSecond) {
    bool isMp4 = form == MovieForm::Mp4;
    const AVCodec* kind = avcodec_find_encoder(isMp4 ? AV_CODEC_ID_H264 : AV_CODEC_ID_APNG);
    AVCodecContext* codec = avcodec_alloc_context3(kind);
    codec->width = first.Width();
    codec->height = first.Height();
    // One tick is one picture, so a frame's number serves as its time: at 24 a second, picture 48
    // comes at 2 seconds.
    codec->time_base = {1, perSecond};
    codec->pix_fmt = isMp4 ? AV_PIX_FMT_YUV420P : AV_PIX_FMT_RGBA;
    codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    if (isMp4) {
        av_opt_set(codec->priv_data, "crf", "27", 0);
        av_opt_set(codec->priv_data, "preset", "slow", 0);
    } else {
        codec->compression_level = 9;
        av_opt_set(codec->priv_data, "pred", "mixed", 0);
    }
    Check(avcodec_open2(codec, kind, nullptr));
    return codec;
}

// Pictures lie from the bottom up, frames from the top down.
AVFrame* ToFrame(const Picture& picture, AVPixelFormat colors, int number) {
    AVFrame* frame = av_frame_alloc();
    frame->width = picture.Width();
    frame->height = picture.Height();
    frame->format = colors;
    frame->pts = number;
    Check(av_frame_get_buffer(frame, 0));
    SwsContext* scaler = sws_getContext(frame->width, frame->height, AV_PIX_FMT_RGBA, frame->width, frame->height,
                                        colors, SWS_BILINEAR, nullptr, nullptr, nullptr);
    // Starts at the last row and steps backwards by a negative stride, which turns the picture
    // over without a copy.
    const uint8_t* rows[4] = {reinterpret_cast<const uint8_t*>(&picture.At(0, frame->height - 1))};
    int steps[4] = {-4 * frame->width};
    Check(sws_scale(scaler, rows, steps, 0, frame->height, frame->data, frame->linesize));
    sws_freeContext(scaler);
    return frame;
}

}

void WriteMovie(MovieForm form, const std::string& path, int count, int perSecond,
                const std::function<Picture(int)>& picture) {
    av_log_set_level(AV_LOG_ERROR);
    Picture first = picture(0);
    AVCodecContext* codec = OpenEncoder(form, first, perSecond);
    AVFormatContext* file = nullptr;
    Check(avformat_alloc_output_context2(&file, nullptr, form == MovieForm::Mp4 ? "mp4" : "apng", nullptr));
    AVStream* stream = avformat_new_stream(file, nullptr);
    Check(avcodec_parameters_from_context(stream->codecpar, codec));
    Check(avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE));
    // Zero plays means that it repeats without end. The header holds this number, so it is set
    // before the header is written.
    if (form == MovieForm::AnimatedPng) av_opt_set(file->priv_data, "plays", "0", 0);
    Check(avformat_write_header(file, nullptr));

    AVPacket* packet = av_packet_alloc();
    // One round more than there are pictures: with 36, rounds 0 to 35 send frames and round 36
    // sends null, which makes the encoder give out what it still holds back.
    for (int number = 0; number <= count; ++number) {
        AVFrame* frame =
            number == count ? nullptr : ToFrame(number == 0 ? first : picture(number), codec->pix_fmt, number);
        Check(avcodec_send_frame(codec, frame));
        av_frame_free(&frame);
        // A frame may yield no packet or several, since the encoder can wait for later frames.
        while (avcodec_receive_packet(codec, packet) == 0) {
            packet->duration = 1;
            // The muxer may choose another time base when it writes the header, so times and
            // duration are converted from the encoder's.
            av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
            Check(av_interleaved_write_frame(file, packet));
        }
    }
    Check(av_write_trailer(file));
    av_packet_free(&packet);
    avio_closep(&file->pb);
    avformat_free_context(file);
    avcodec_free_context(&codec);
}

}
