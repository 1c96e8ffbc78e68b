#pragma once

#include "demo/tools/art/Model.h"

namespace engine::art {

Model MakeSlime();
Model MakeWolf();
Model MakeBat();
Model MakeSkeleton();
Model MakeBoneCaptain();
// The bosses. They share the overlord's build, and so his motions.
Model MakeOverlord();
Model MakePaleWarden();
Model MakeEmberKing();
// The mount.
Model MakeHorse();

}
