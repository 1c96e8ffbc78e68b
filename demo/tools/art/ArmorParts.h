#pragma once

#include "demo/tools/art/Hero.h"
#include "demo/tools/art/Surfaces.h"

// What armour is put together from, beside the clothes of a Tailor. Where nothing else is said it is for the right
// side, to be worn by Hero::WearPair.
namespace engine::art {

// The arms from the shoulder (0) past the elbow (1) on, and the hands.
void BareArms(Hero& hero, float from);

// Bands that end in a hem, for a skirt or a panel.
std::vector<Band> Hemmed(float from, float to, float loose, float flare, Color color, Color hem);
// A sleeve or a leg with a plate that has a rim at both ends.
std::vector<Band> Guarded(Band sleeve, float from, float to, float loose, Color plate, Color rim);

// Plates that overlap from the shoulder down the arm.
Solid ShoulderPlates(const Hero& hero, int count, float size, Color plate, Color rim);
// Through points to its tip: a horn, a fang, a feather. `radii` are those of its root, to the side and to the front.
Solid Horn(const std::vector<Vector3>& points, Vector2 radii, Color color, int sides = 5, Vector3 front = {0, 0, 1});
// Stands up around the neck, open in front, `spread` degrees wide.
Solid HighCollar(const Hero& hero, float height, float spread, float flare, Color color, Color rim);
// Around the neck, over the shoulders.
Solid FurCollar(const Hero& hero, float size, Color light, Color dark);
// On the chest: (how far up the trunk, the angle around it), as Tailor::Ribbon has it.
Solid Jewel(const Hero& hero, Vector2 place, float loose, Vector2 size, Color color);
// Over the knee.
Solid KneePlate(const Hero& hero, float size, Color plate, Color rim);
// A band on the forehead, over any hair.
Solid Circlet(const Hero& hero, Color metal, Color jewel);
// Up to the mouth.
Solid Scarf(const Hero& hero, Color color);

struct HatColors {
    Color cloth;
    Color brim;
    Color band;
    Color tip;
};
// Its tip bends over.
void WearPointedHat(Hero& hero, float brim, float height, const HatColors& colors);

}
