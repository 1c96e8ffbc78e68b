#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Picture.h"

namespace engine {

// Decodes the video frames of an MP4 file, or those of an animated PNG with their transparency, one after the other.
// Any thread may use it, one at a time. Corrupt data throws DataError.
class MovieDecoder {
public:
    explicit MovieDecoder(std::string bytes);
    ~MovieDecoder();

    // False after the last frame, which stays current.
    bool ReadNext();
    void Rewind();

    // The frame that was read last, and its presentation time in seconds from the start.
    const Picture& Current() const { return _picture; }
    double Time() const { return _time; }
    // Of an animated PNG it is known once its last frame has been read.
    double Length() const;

private:
    struct Library;

    void TakeFrame();

    std::unique_ptr<Library> _library;
    Picture _picture;
    double _time = 0;
    double _end = 0;
};

}
