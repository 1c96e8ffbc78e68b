/*
 * Reads any bytes as an area file and, when they are not refused, asks each area whether two
 * points lie in its figure.
 */
#include "client/navigation/AreaFile.h"
#include "tests/fuzz/FileForm.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    AreaFile file;
    for (FigureType type : {FigureType::Rectangle, FigureType::Circle, FigureType::Polymesh}) {
        file.areas.emplace_back().figureMetaData = {
            .name = "Village",
            .figure =
                Figure{.type = type, .center = {1, 2}, .scale = {3, 4}, .Pointers = {{0, 0}, {0, 5}, {5, 5}, {2, 2}}}};
    }
    file.triggers.emplace_back();
    return {ToFile(file)};
}

void vanta::ReadInput(std::string_view bytes) {
    std::optional<AreaFile> file = ReadAnyFile<AreaFile>(bytes);
    if (!file) return;
    for (const AreaData& area : file->areas) {
        // Both points are edge cases for the sound polymesh: (0, 0) is one of its corners, and
        // (2.5, 2.5) is on the line between its corners (5, 5) and (2, 2).
        for (float place : {0.0f, 2.5f}) area.IsInFigure({place, place});
    }
}
