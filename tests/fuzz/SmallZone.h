#pragma once

#include "client/navigation/LinePath.h"
#include "client/navigation/NavMeshFile.h"

namespace vanta {

// A small zone with a house, a pond, a hill and a gate, and rails around the house.
NavMeshFile SoundMesh();
LinePath SoundRails();

// Makes a mesh of both and goes all ways over it, on foot and through the air.
void WalkEverywhere(const NavMeshFile& file, const LinePath& rails);

}
