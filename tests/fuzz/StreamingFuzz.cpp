/*
 * Reads any bytes as streaming data and checks that it survives being written and read again,
 * beginning with one small sound file.
 */
#include "client/zone/streaming/StreamingData.h"
#include "tests/fuzz/FileForm.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    StreamingData data;
    data.lightmaps = {"Light.png"};
    data.templates = {"Tree.prefab", "Rock.prefab"};
    data.objects = {{{.loadPoints = {{1, 2}, {3, 4}}}}, {{.templateKey = 1}, {.lightMapIndex = 0}}};
    return {ToFile(data)};
}

void vanta::ReadInput(std::string_view bytes) {
    ReadAnyFile<StreamingData>(bytes);
}
