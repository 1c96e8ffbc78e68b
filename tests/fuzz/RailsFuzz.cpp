/*
 * Reads any bytes as rails and walks with those that are not refused over one sound mesh.
 */
#include "tests/fuzz/FileForm.h"
#include "tests/fuzz/Fuzzing.h"
#include "tests/fuzz/SmallZone.h"

std::vector<std::string> vanta::SoundInputs() {
    return {ToFile(SoundRails())};
}

void vanta::ReadInput(std::string_view bytes) {
    static const NavMeshFile mesh = SoundMesh();
    if (auto rails = ReadAnyFile<LinePath>(bytes)) WalkEverywhere(mesh, *rails);
}
