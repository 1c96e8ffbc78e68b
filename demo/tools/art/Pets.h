#pragma once

#include <array>
#include <string>
#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// The colours of one pet. Some are of the same kind, and differ only in these.
struct Coat {
    Color fur;
    // Belly, cheeks and the like.
    Color light;
    // Paws, and the tips of the ears.
    Color dark;
    // Of a slime, the cheeks.
    Color eyes;
};

// The skin between an arm and its four fingers, for a wing that follows one bone.
Solid SpreadWing(int bone, Vector3 shoulder, Vector3 elbow, const std::array<Vector3, 4>& tips, const Coat& coat);

enum class Cub { Wolf, Fox, Drake };

// They are as large as they walk beside a hero, whose knees they reach.
Model MakeCub(std::string name, Cub kind, const Coat& coat);
Model MakePetSlime(std::string name, const Coat& coat);
Model MakePetBat(std::string name, const Coat& coat);
Model MakeOwl(std::string name, const Coat& coat);

struct Pet {
    // Its name is that by which the tables know it: pet_wolf_grey.
    Model model;
    // The arguments for the light and the sparks around it, which only rare ones have.
    std::string aura;
};

std::vector<Pet> MakePets();
// What pets come out of when they are drawn: a plain one, and one for rare pets that the player opens.
std::vector<Model> MakePetMarbles();
// The ring on which drawn pets appear.
Model MakePetRing();

}
