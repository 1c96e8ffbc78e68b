#pragma once

#include <string_view>

#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"

namespace engine {

// One of the classes in its finest gear, with its first face and hair.
Ref<SceneObject> PlaceHero(std::string_view type);

// Takes those who speak, from the waist up and on a clear ground: Art/Portrait_RuntimeLoad. No scene may be loaded.
void TakePortraits(SteppedRun& run);
// The classes, on a dark ground, for the first places of a board.
void TakeHeroes(SteppedRun& run);
// The bosses whose coming is announced, each before a light of its own.
void TakeBosses(SteppedRun& run);
// The icons of all pets.
void TakePets(SteppedRun& run);

}
