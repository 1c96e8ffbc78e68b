#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

Model MakeLobbyGround();
// The soft blob below a character of radius 0.5.
Model MakeShadowDisc();
// Rain and blown sand, for the camera to look through.
std::vector<Model> MakeWeather();
// A spark that floats in the air.
Model MakeMote();
// Trees and rocks that stand on any ground.
std::vector<Model> MakeScenery();
std::vector<Model> MakePlants();
std::vector<Model> MakeBuildings();
std::vector<Model> MakeVillageHouses();
// Its tower, and its sails, which turn.
std::vector<Model> MakeWindmill();
std::vector<Model> MakeVillageGoods();
std::vector<Model> MakeBridges();
std::vector<Model> MakeRuin();
std::vector<Model> MakeCavern();

// A model of one piece that stands on the ground. Corners darken within `reach`.
Model Standing(const char* name, Solid solid, float reach);

}
