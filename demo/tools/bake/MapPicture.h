#pragma once

#include "engine/graphics/Picture.h"

namespace engine {
class SteppedRun;
}

namespace vanta {

struct NavMeshFile;

// The scene from straight above, north up and without fog: the square of the mesh's map.
engine::Picture TakeMapPicture(engine::SteppedRun& run, const NavMeshFile& mesh);

}
