#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Picture.h"

namespace engine {

// Reads the pictures of an MP4 file, one after the other. Any thread may use it, one at a time. Whatever is wrong with
// the bytes throws DataError.
class MovieDecoder {
public:
    explicit MovieDecoder(std::string bytes);
    ~MovieDecoder();

    // False behind the last one, which stays.
    bool ReadNext();
    void Rewind();

    // The one that was read last, and when it is due: in seconds from the start.
    const Picture& Current() const { return _picture; }
    double Time() const { return _time; }
    double Length() const;

private:
    struct Library;

    void TakeFrame();

    std::unique_ptr<Library> _library;
    Picture _picture;
    double _time = 0;
};

}
