#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// One class of the game, whole and in the pieces from which the game puts a character together.
struct HeroModels {
    // In the armour of guards, with all clips.
    Model whole{""};
    // In all that it may wear.
    std::vector<Model> bodies;
    std::vector<Model> faces;
    std::vector<Model> hairs;
    // For the stage of creation: in its finest gear, with all its faces and hair as face_1, hair_1 ... and the clips of
    // that stage.
    Model preview{""};
};

std::vector<HeroModels> MakeHeroes();

}
