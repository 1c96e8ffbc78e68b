/*
 * Puts a hero together in layers: clothes gather in _model, and WithHead adds a face and one of
 * three heads of hair to a copy of it, leaving _model without a head. Finish does so for each look
 * and each outfit, and cuts the results into separate pieces for faces, hair and bodies. Since any
 * face may meet any hair, the face is made to fit all three. A hat is remembered apart from the
 * clothes, because it changes the hair as well.
 */
#include "demo/tools/art/Hero.h"

#include "demo/tools/art/HeroMotions.h"
#include "demo/tools/art/Lobby.h"
#include "demo/tools/art/Wardrobe.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"

namespace engine::art {

using namespace palette;

// The order of the members matters: tailor is made from figure, and _face by tailor, so both have
// to be declared ahead of it.
Hero::Hero(std::string name, const Build& build, bool woman, const Looks& looks)
    : figure(build),
      tailor(figure, woman),
      _model(std::move(name)),
      _woman(woman),
      _looks(looks),
      _face(tailor.Face(Bare)) {}

void Hero::WearPair(const Solid& solid, int bone) {
    Wear(solid, bone);
    WearLeft(solid, bone);
}

// Kept as well as worn, because WithHead cuts the hair when there is a hat. Finish does not clear
// it between outfits, so it holds for the later ones too.
void Hero::WearHat(Solid hat) {
    _hat = hat.Bind(FigureBone::Head);
    Wear(*_hat);
}

Solid Hero::Pauldron(float size, Color plate, Color rim) const {
    Solid dome = Turned({{0, 0.075f}, {0.05f, 0.062f}, {0.085f, 0.025f}, {0.094f, -0.012f}}, 10, plate);
    // The rim begins at the last point of the dome, (0.094, -0.012), so that the two meet without
    // a gap.
    dome.Add(Turned({{0.094f, -0.012f}, {0.103f, -0.012f}, {0.1f, -0.032f}, {0.06f, -0.03f}}, 10, rim));
    return dome.Place(At(UpperArm, {0.018f, 0.012f, 0}), {0, 0, -28}, {size, size, size});
}

Clay Hero::Scalp(float brow) const {
    Clay hair;
    hair.On(FigureBone::Head, Bare)
        .Add(Ball(Head(0, 0.032f, -0.014f), Vector3{0.118f, 0.122f, 0.128f} * tailor.Size()));
    // The cut runs aslant through the height of the brow, so a higher brow leaves a smaller cap.
    hair.Cut(Behind(Head(0, brow, 0.06f), {0, 1, -0.9f}), 0.02f);
    return hair;
}

HeroModels Hero::Finish(const Clay& hair, Arms arms) {
    std::string prefix = "pc_" + ToLower(_model.Name());
    std::vector<Outfit> outfits = OutfitsOf(arms);
    // Heads go with any armour, so plain clothes shade them.
    outfits.front().wear(*this);
    std::vector<Model> looks{WithHead(0, hair), WithHead(1, ShortHair()), WithHead(2, TiedHair())};
    HeroModels models;
    for (size_t i = 0; i < looks.size(); ++i) {
        models.faces.push_back(
            looks[i].Piece(Format("{0}_face{1:00}", prefix, i + 1), "face", {Neck, FigureBone::Head}));
        models.hairs.push_back(looks[i].Piece(Format("{0}_hair{1:00}", prefix, i + 1), "hair", {FigureBone::Head}));
    }
    for (const auto& [name, wear] : outfits) {
        // Starts anew, or each outfit would lie on top of the one before. What was worn to shade
        // the heads goes too.
        _model = Model(_model.Name());
        wear(*this);
        Model dressed = WithHead(0, hair);
        models.bodies.push_back(dressed.Piece(prefix + "_" + name, "body"));
        // Has to follow the call of Piece, which still needs the model that is moved away here.
        if (name == "guard") models.whole = std::move(dressed);
    }
    models.whole.clips = HeroMotions(figure, arms);
    models.preview = MakePreview(models.whole, models.bodies.back(), looks, arms);
    return models;
}

// A bob, or a crop that stands up in front.
Clay Hero::ShortHair() const {
    Clay hair = Scalp(_woman ? 0.04f : 0.058f);
    for (float side : {-1.0f, 1.0f}) {
        if (_woman) {
            hair.Add(Limb(Head(side * 0.08f, 0.05f, 0), 0.045f, Head(side * 0.1f, -0.09f, 0), 0.04f), 0.04f);
            hair.Add(Limb(Head(side * 0.04f, 0.03f, -0.08f), 0.07f, Head(side * 0.05f, -0.085f, -0.08f), 0.06f), 0.04f);
            hair.Add(Limb(Head(side * 0.025f, 0.11f, 0.07f), 0.03f, Head(side * 0.04f, 0.072f, 0.1f), 0.02f), 0.03f);
        } else {
            hair.Add(Limb(Head(side * 0.04f, 0.11f, 0.05f), 0.035f, Head(side * 0.05f, 0.175f, 0.1f), 0.008f), 0.02f);
            hair.Add(Limb(Head(side * 0.05f, 0.11f, -0.03f), 0.04f, Head(side * 0.07f, 0.185f, 0), 0.008f), 0.02f);
        }
    }
    return hair;
}

// Two tails, or a knot and a beard.
Clay Hero::TiedHair() const {
    Clay hair = Scalp(0.056f);
    if (!_woman) hair.Add(Ball(Head(0, 0.16f, -0.06f), {0.05f, 0.05f, 0.05f}), 0.015f);
    for (float side : {-1.0f, 1.0f}) {
        if (_woman) {
            hair.Add(Ball(Head(side * 0.115f, 0.085f, -0.055f), {0.04f, 0.04f, 0.04f}), 0.02f);
            // Ends where the next limb begins and with the same radius, 0.046, so the tail bends
            // without a step.
            hair.Add(Limb(Head(side * 0.14f, 0.08f, -0.06f), 0.03f, Head(side * 0.175f, -0.02f, -0.07f), 0.046f));
            hair.Add(Limb(Head(side * 0.175f, -0.02f, -0.07f), 0.046f, Head(side * 0.16f, -0.15f, -0.07f), 0.015f));
        } else {
            hair.Add(Limb(Head(side * 0.094f, 0, 0.015f), 0.016f, Head(side * 0.055f, -0.1f, 0.058f), 0.026f));
            hair.Add(Limb(Head(side * 0.055f, -0.1f, 0.058f), 0.026f, Head(0, -0.125f, 0.072f), 0.032f));
        }
    }
    return hair;
}

// Nothing; freckles or a scar; war paint.
Solid Hero::Marks(int look) const {
    Solid marks;
    auto mark = [&](float x, float y, Vector2 radii, Color color, float roll = 0) {
        marks.Add(_face.Patch(Head(x, y, 0.15f), {0, 0, 1}, radii * tailor.Size(), color, 0.002f, roll));
    };
    if (look == 1 && !_woman) mark(0.05f, -0.042f, {0.022f, 0.003f}, Rgb(0x9C4A44), 65);
    for (float side : {-1.0f, 1.0f}) {
        // Three freckles a side, at 0.032, 0.044 and 0.056 from the middle, the second one lower.
        // For men and for other looks the condition fails at once.
        for (int i = 0; look == 1 && _woman && i < 3; ++i) {
            auto along = static_cast<float>(i);
            mark(side * (0.032f + 0.012f * along), i == 1 ? -0.041f : -0.033f, {0.003f, 0.003f}, Rgb(0x8A5232));
        }
        if (look != 2) continue;
        for (float y : {-0.031f, -0.044f}) mark(side * 0.048f, y, {0.017f, 0.0035f}, _looks.accent, side * 12);
    }
    return marks;
}

Model Hero::WithHead(int look, Clay hair, float grain) const {
    const Color eyes[] = {_looks.eyes, Bronze, Teal};
    if (_hat) hair.Cut(Behind(Head(0, 0.1f, 0), {0, -1, 0}));
    // What is hidden by any hair is left out.
    Clay scalp = Scalp(0.065f);
    Model model = _model;
    model.bones = figure.bones;
    // The cap at 0.065 is smaller than those of ShortHair and TiedHair, whose brows are at 0.058
    // at most. So no hole shows in the face when their hair is exchanged.
    model.Add("face", {"skin", _looks.skin}, _face.Mesh(0.027f * grain * tailor.Size(), {&scalp}));
    model.Add("hair", {"hair", _looks.hair}, hair.Mesh(0.031f * grain * tailor.Size(), {&_face}, 0.03f));
    model.Shade(0.2f, 0.5f);
    // Nose, eyes and marks come after Shade, so they take no part in its shading.
    model.Add("face", {"skin", _looks.skin}, tailor.Nose(Bare));
    model.Add("face", {"eye"}, tailor.Features(_face, eyes[look], _looks.brows).Add(Marks(look)));
    return model;
}

}
