/*
 * Reads any bytes as a glTF model, where a DataError counts as a proper refusal, beginning with
 * the sample's smallest models.
 */
#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/world/Model.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    return SampleFiles(".glb");
}

void vanta::ReadInput(std::string_view bytes) {
    engine::Log::PrintFrom(engine::LogKind::Exception);
    try {
        engine::Model::ReadGltf(std::string(bytes), "Art/Model.glb");
    } catch (const engine::DataError&) {
    }
}
