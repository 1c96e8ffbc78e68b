#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/navigation/MarloNavMesh.h"

namespace vanta {

// A mesh from a picture in which each character is a square of ground, the last row at z = 0:
//
//     .  ground        ~  water        ^  higher ground        /  a slope between the two
//     1 to 9  ground behind the gate with that trigger, a region of its own        all others: nothing
//
// `wobble` moves the corners in between at random, by at most that share of a square.
NavMeshFile DrawMesh(const std::vector<std::string>& rows, float squareSize = 1, float wobble = 0);

// A random picture of ground with houses, ponds, hills and gates.
std::vector<std::string> DrawLand(int size, uint64_t seed);

}
