/*
 * Opens a movie whose index is made of any bytes, or a picture in place of a movie, and reads from
 * it before and after rewinding.
 */
#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/movie/MovieDecoder.h"
#include "tests/fuzz/Fuzzing.h"

namespace vanta {
namespace {

const std::string& Title() {
    static const std::string title = *engine::Files::Read("demo/data/movies/VantaTitle_F.mp4");
    return title;
}

// Its index comes last, after all pictures.
size_t IndexStart() {
    // An MP4 box begins with its size in four bytes, and its name follows, so the box starts four
    // bytes before the name.
    return Title().rfind("moov") - 4;
}

}

// Of a movie only the index changes.
std::vector<std::string> SoundInputs() {
    std::vector<std::string> inputs = SampleFiles(".png");
    inputs.push_back(Title().substr(IndexStart()));
    return inputs;
}

void ReadInput(std::string_view bytes) {
    try {
        // The title's front stays whole, so offsets in a sound index still point at its pictures.
        std::string pictures = engine::Picture::IsPicture(bytes) ? "" : Title().substr(0, IndexStart());
        engine::MovieDecoder movie(pictures.append(bytes));
        movie.ReadNext();
        movie.Length();
        movie.Rewind();
        movie.ReadNext();
    } catch (const engine::DataError&) {
    }
}

}
