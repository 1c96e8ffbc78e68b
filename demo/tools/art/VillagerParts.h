#pragma once

#include "demo/tools/art/Hero.h"

// What villagers wear and look like, apart from their clothes.
namespace engine::art {

// The finished model, and how it stands for its picture.
Model Sit(const Hero& hero, const Clay& hair, const Pose& pose);
Pose AtEase();

// A cape that lies on the shoulders: (radius, height) from the neck down.
Solid Shawl(const Hero& hero, Color color, Color hem);
// The round ends of wide sleeves.
void RoundShoulders(Hero& hero, Color color);
// Lines at the corners of the eyes and of the mouth.
Solid Wrinkles(const Hero& hero, Color color);
Solid Moustache(const Hero& hero, float length, float thickness);
Solid Glasses(const Hero& hero, Color color);

}
