/*
 * Decodes any bytes as a picture, where a DataError counts as a proper refusal.
 */
#include "engine/base/DataError.h"
#include "engine/graphics/Picture.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    return SampleFiles(".png");
}

void vanta::ReadInput(std::string_view bytes) {
    try {
        engine::Picture::Decode(std::string(bytes), "");
    } catch (const engine::DataError&) {
    }
}
