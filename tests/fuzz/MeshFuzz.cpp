/*
 * Reads any bytes as a navigation mesh and walks over those that are not refused, with the same
 * sound rails each time.
 */
#include "tests/fuzz/FileForm.h"
#include "tests/fuzz/Fuzzing.h"
#include "tests/fuzz/SmallZone.h"

std::vector<std::string> vanta::SoundInputs() {
    NavMeshFile withoutTree = SoundMesh();
    withoutTree.fileVersion = 0;
    return {ToFile(SoundMesh()), ToFile(withoutTree)};
}

void vanta::ReadInput(std::string_view bytes) {
    static const LinePath rails = SoundRails();
    if (auto mesh = ReadAnyFile<NavMeshFile>(bytes)) WalkEverywhere(*mesh, rails);
}
