#pragma once

#include <optional>
#include <string>

#include "demo/tools/art/FightingStyles.h"
#include "demo/tools/art/Heroes.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Surfaces.h"
#include "demo/tools/art/Tailor.h"

namespace engine::art {

// Skin and hair are white where they are made, and dyed by their materials.
constexpr Color Bare = palette::White;

struct Looks {
    Color skin = palette::Rgb(0xF2C6A2);
    Color hair;
    Color eyes;
    Color brows;
    // Of war paint.
    Color accent;
};

// What all heroes have in common: their layers, from the skin outwards, and the other looks that a player may choose.
class Hero {
public:
    Hero(std::string name, const Build& build, bool woman, const Looks& looks);

    const Figure figure;
    const Tailor tailor;

    Vector3 At(int bone, Vector3 shift = {}) const { return figure.at[bone] + shift; }
    // Beside the middle of the head.
    Vector3 Head(float x, float y, float z) const { return tailor.Skull() + Vector3{x, y, z} * tailor.Size(); }

    void Skin(Solid solid) { _model.Add("body", {"cmm_body", _looks.skin}, std::move(solid)); }
    void Wear(Solid solid) { _model.Add("body", surfaces::Gear, std::move(solid)); }
    void Wear(Solid solid, int bone) { Wear(solid.Bind(bone)); }
    // On the left side, or on both, given for the right one.
    void WearLeft(Solid solid, int bone) { Wear(solid.Place({}, {}, {-1, 1, 1}), bone + Left); }
    void WearPair(const Solid& solid, int bone);
    // Over any hair.
    void WearHat(Solid hat);
    // A dome with a rim, for the right shoulder.
    Solid Pauldron(float size, Color plate, Color rim) const;
    // A cap of hair that leaves the face free, to which locks are added.
    Clay Scalp(float brow) const;

    HeroModels Finish(const Clay& hair, Arms arms);
    // For somebody who never changes. With half the grain the surfaces of face and hair are twice as fine.
    Model FinishOne(const Clay& hair, float grain) const { return WithHead(0, hair, grain); }

private:
    Clay ShortHair() const;
    Clay TiedHair() const;
    Solid Marks(int look) const;
    // The clothes of this moment, with one of the three heads.
    Model WithHead(int look, Clay hair, float grain = 1) const;

    Model _model;
    bool _woman;
    Looks _looks;
    Clay _face;
    std::optional<Solid> _hat;
};

}
