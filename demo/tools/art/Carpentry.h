#pragma once

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"

// What houses are made of.
namespace engine::art {

constexpr Color Beam = palette::Rgb(0x6B4A33);
// Windows and lanterns with light in them.
constexpr Color Warm = palette::Rgb(0xFFDD8E);

// A tone that differs from piece to piece.
Color Varied(Color color, Vector3 place, float much = 0.12f);
Solid Box(Vector3 at, Vector3 size, Color color, Vector3 angles = {}, float bevel = 0);

// Two slopes of overlapping rows of tiles, with the ridge along z.
Solid Roof(float halfWidth, float rise, float length, Color tile);
// Walls with a gable at both ends.
Solid Gabled(float halfWidth, float wall, float rise, float length, Color color);
// Seen from the front, which is +z.
Solid Window(float width, float height);
Solid Door(float width, float height);
// With its middle at the origin.
Solid Lantern();
// The same on a bracket, a little before a wall.
Solid WallLantern();
Solid Chimney(Vector3 at, float height);
Solid Battlements(float length, float depth, Color color);

}
