#pragma once

#include "demo/tools/art/Model.h"

namespace engine::art {

Model MakeSlime();
Model MakeWolf();
Model MakeBat();
Model MakeSkeleton();
// The boss.
Model MakeOverlord();
// The mount.
Model MakeHorse();

}
