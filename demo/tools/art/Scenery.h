#pragma once

#include <vector>

#include "demo/tools/art/Surfaces.h"

namespace engine::art {

Model MakeLobbyGround();
// The soft blob below a character of radius 0.5.
Model MakeShadowDisc();
// What is above the ground: the dome, and the clouds before it.
std::vector<Model> MakeSky();
// The glow around a lamp.
Model MakeLampLight();
// Trees and rocks that stand on any ground.
std::vector<Model> MakeScenery();
std::vector<Model> MakePlants();
std::vector<Model> MakeBuildings();
std::vector<Model> MakeVillageHouses();
// Its tower, and its sails, which turn.
std::vector<Model> MakeWindmill();
std::vector<Model> MakeVillageGoods();
std::vector<Model> MakeAutumn();
std::vector<Model> MakeBridges();
std::vector<Model> MakeRuin();
std::vector<Model> MakeCavern();
std::vector<Model> MakeGuildHall();
// Apart from the hall, since it is gone while the player is inside.
Model MakeGuildHallRoof();

// A model of one piece that stands on the ground. Corners darken within `reach`.
Model Standing(const char* name, Solid solid, float reach, const Material& material = surfaces::Scenery);
// The same, with lanterns on its front, whose middles are given.
Model Inhabited(const char* name, Solid house, float reach, const std::vector<Vector3>& lanterns);
// What lies or grows there in small pieces: it neither blocks the way nor casts a shadow.
Model Strewn(const char* name, Solid solid, const Material& material = surfaces::Scenery);

}
