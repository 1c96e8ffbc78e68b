/*
 * Shapes the flesh and clothing of one figure as solids fitted to its joints. Tables of outlines
 * give the width and depth of trunk, limbs and skirt at places along them, and bands tell how far
 * a garment stands off. Closed garments go through Wrap, while the cloak and the skirt panels are
 * laid out as rows of points for Drape. Follow or HangFromHips then ties the vertices to bones by
 * their position, so the shape must be final by then. Gloves, shoes and the head are modelled in
 * clay instead, and Features needs the clay from Face, not a mesh of it.
 */
#include "demo/tools/art/Tailor.h"

#include <algorithm>
#include <functional>

#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

// The body's own outline at one place along a limb.
struct Outline {
    float along;
    float width;
    float depth;
    // How far its middle lies in front.
    float ahead = 0;
};

static Outline At(const std::vector<Outline>& outlines, float along) {
    size_t next = 1;
    while (next + 1 < outlines.size() && outlines[next].along < along) next++;
    const Outline &a = outlines[next - 1], &b = outlines[next];
    float share = std::clamp((along - a.along) / (b.along - a.along), 0.0f, 1.0f);
    return {along, Lerp(a.width, b.width, share), Lerp(a.depth, b.depth, share), Lerp(a.ahead, b.ahead, share)};
}

// A garment follows the body between its bands. It is closed at both ends.
static Solid Wrap(const std::vector<Outline>& body, const std::vector<Band>& bands, int sides, float lining,
                  const std::function<Vector3(float)>& middle) {
    constexpr Vector3 front{0, 0, 1};
    std::vector<Hoop> hoops;
    // Radii stop at zero, so a looseness of -1 shrinks a hoop to a single point. That is how both
    // ends get closed.
    auto add = [&](float along, float loose, Color color) {
        Outline outline = At(body, along);
        Vector2 radii{std::max(outline.width + loose, 0.0f), std::max(outline.depth + loose, 0.0f)};
        hoops.push_back({middle(along) + front * outline.ahead, radii, color});
    };
    // The last band only marks the end, so the lining takes its colour from the one before it.
    // This needs at least two bands.
    Color inside = Times(bands[bands.size() - 2].color, Rgb(0x707888));
    add(bands[0].along, -1, bands[0].color);
    for (size_t i = 0; i + 1 < bands.size(); i++) {
        const Band &band = bands[i], &next = bands[i + 1];
        // Two hoops meet at a border between bands: the end of one and the start of the next.
        // Where their looseness differs, the step between them becomes a ring of its own.
        add(band.along, band.loose, band.color);
        for (const Outline& outline : body) {
            // The body's outlines within a band keep the cloth on its curves. Those closer than
            // 0.02 to a border are skipped, because the hoops there already take the body's shape
            // and a near double would only add slivers.
            if (outline.along <= band.along + 0.02f || outline.along >= next.along - 0.02f) continue;
            // The flare grows evenly along the band. From 0.5 to 0.9 with loose 0.01 and flare
            // 0.04, the outline at 0.62 has a share of 0.3 and stands off by 0.022.
            float share = (outline.along - band.along) / (next.along - band.along);
            add(outline.along, band.loose + band.flare * share, band.color);
        }
        add(next.along, band.loose + band.flare, i + 2 == bands.size() ? inside : next.color);
    }
    // What is seen from below is its lining.
    add(std::max(bands.back().along - lining, bands.front().along), -1, inside);
    return Tube(hoops, sides, front);
}

// Each joint hands over from the bone above it to the one below it, within `reach` on both sides.
static void Follow(Solid& solid, const Figure& figure, const std::vector<int>& bones, float reach) {
    for (Vertex& vertex : solid.vertices) {
        vertex.bones = {};
        // All weight starts at the first bone and is handed down the chain, so the sum stays 1
        // after each joint. Four weights allow four bones at most, listed from the top of the
        // chain down.
        vertex.weights = {1, 0, 0, 0};
        for (size_t i = 0; i < bones.size(); i++) vertex.bones[i] = static_cast<uint8_t>(bones[i]);
        for (size_t i = 1; i < bones.size(); i++) {
            Vector3 joint = figure.at[bones[i]], way = (joint - figure.at[bones[i - 1]]).Normalized();
            // At a joint with a bone after it, the dividing plane halves the bend between both
            // bones. The last joint has only the direction that leads to it.
            if (i + 1 < bones.size()) way = (way + (figure.at[bones[i + 1]] - joint).Normalized()).Normalized();
            // The share is 0 at `reach` before the joint, 0.5 at it and 1 at `reach` past it. With
            // a reach of 0.07, a vertex 0.035 past the joint gets 0.75, which the smoothing below
            // turns into about 0.84.
            float share = std::clamp(Dot(vertex.position - joint, way) / reach / 2 + 0.5f, 0.0f, 1.0f);
            share = share * share * (3 - 2 * share);
            // The lower bone takes its share out of what the upper one still holds. Shares of 1
            // and 0.5 at two joints give the weights 0, 0.5 and 0.5.
            vertex.weights[i] = vertex.weights[i - 1] * share;
            vertex.weights[i - 1] -= vertex.weights[i];
        }
    }
}

// Hips scale the lower outlines, shoulders the width of the upper ones, and girth the depths, the
// waist and the neck. The places must stay in rising order for At.
static std::vector<Outline> TrunkOf(const Build& build, bool woman) {
    float chest = build.shoulders, hips = build.hips, girth = build.girth;
    return {
        {0, 0.1f * hips, 0.08f * girth},
        {0.14f, 0.158f * hips, 0.118f * girth, -0.008f},
        {0.3f, 0.142f * hips, 0.105f * girth},
        {0.46f, (woman ? 0.108f : 0.13f) * girth, 0.09f * girth, 0.005f},
        {0.62f, (woman ? 0.128f : 0.15f) * chest, 0.108f * girth, 0.008f},
        {0.76f, (woman ? 0.142f : 0.17f) * chest, (woman ? 0.128f : 0.122f) * girth, woman ? 0.018f : 0.006f},
        {0.88f, 0.158f * chest, 0.1f * girth, 0},
        {0.95f, 0.118f * chest, 0.075f * girth, -0.006f},
        {1, 0.062f * girth, 0.058f * girth, -0.006f},
        {1.08f, 0.052f * girth, 0.052f * girth, 0},
    };
}

// The axis is a straight upright line at x = 0 and z = 0. It starts 0.1 below the hip joint, and
// the lean of the body comes from `ahead` in the outlines instead.
Vector3 Tailor::TrunkAxis(float along) const {
    return {0, Lerp(_at[Hips].y - 0.1f, _at[Neck].y, along), 0};
}

// Goes around the same ellipse that Wrap uses, so a ribbon and a trunk garment with equal
// looseness lie at the same distance. At place {0.3, 90} with loose 0.01, the point is in front at
// a depth of 0.105 * girth + 0.01.
Vector3 Tailor::OnTrunk(Vector2 place, float loose) const {
    Outline outline = At(TrunkOf(_figure.build, _woman), place.x);
    float angle = place.y * DegreesToRadians;
    return TrunkAxis(place.x) + Vector3{std::cos(angle) * (outline.width + loose), 0,
                                        std::sin(angle) * (outline.depth + loose) + outline.ahead};
}

Solid Tailor::Trunk(const std::vector<Band>& bands) const {
    Solid trunk = Wrap(TrunkOf(_figure.build, _woman), bands, 14, 0.25f, [&](float along) { return TrunkAxis(along); });
    // Ribbon uses the same bones and reach. They must stay alike, or a ribbon would slide through
    // the cloth below it when the figure bends.
    Follow(trunk, _figure, {Hips, Spine, Chest}, 0.07f);
    return trunk;
}

Solid Tailor::Ribbon(const std::vector<Vector2>& places, float width, float loose, Color color) const {
    constexpr int Steps = 5;
    std::vector<Vector3> middle, out;
    for (size_t i = 0; i + 1 < places.size(); i++) {
        // Every stretch after the first leaves out step 0, since the stretch before it ended
        // there. Three places give 11 points. Fewer than two places give an empty ribbon.
        for (int step = i == 0 ? 0 : 1; step <= Steps; step++) {
            Vector2 place = places[i] + (places[i + 1] - places[i]) * (static_cast<float>(step) / Steps);
            middle.push_back(OnTrunk(place, loose));
            // A point slightly closer to the body shows which way is outwards here.
            out.push_back((middle.back() - OnTrunk(place, loose - 0.02f)).Normalized());
        }
    }
    Solid ribbon;
    std::vector<std::array<Vector3, 4>> rows;
    for (size_t i = 0; i < middle.size(); i++) {
        // The direction runs from the previous point to the next one, which rounds the corners. At
        // the two ends the point itself stands in for the missing neighbour.
        Vector3 way = middle[std::min(i + 1, middle.size() - 1)] - middle[i == 0 ? 0 : i - 1];
        Vector3 aside = Cross(out[i], way).Normalized() * (width / 2);
        Vector3 in = out[i] * -0.015f;
        // Each row goes from the inner edge on one side over the outer surface to the inner edge
        // on the other. This gives three faces per step, two thin sides and the front. The back
        // lies towards the body and gets none.
        rows.push_back({middle[i] - aside + in, middle[i] - aside, middle[i] + aside, middle[i] + aside + in});
    }
    for (size_t i = 0; i + 1 < rows.size(); i++) {
        for (size_t k = 0; k < 3; k++)
            ribbon.Face({rows[i][k], rows[i + 1][k], rows[i + 1][k + 1], rows[i][k + 1]}, color);
    }
    Follow(ribbon, _figure, {Hips, Spine, Chest}, 0.07f);
    return ribbon;
}

Solid Tailor::Sleeves(const std::vector<Band>& bands, std::vector<int> sides) const {
    float girth = _figure.build.girth * _figure.build.arms;
    // The outlines begin before the shoulder, at -0.25, so that a sleeve can start further in than
    // the joint.
    std::vector<Outline> body{{-0.25f, 0.03f * girth, 0.03f * girth},  {0, 0.055f * girth, 0.058f * girth},
                              {0.3f, 0.054f * girth, 0.056f * girth},  {0.7f, 0.045f * girth, 0.046f * girth},
                              {0.9f, 0.041f * girth, 0.041f * girth},  {1.1f, 0.042f * girth, 0.042f * girth},
                              {1.35f, 0.043f * girth, 0.043f * girth}, {2, 0.03f * girth, 0.03f * girth}};
    Solid sleeves;
    for (int side : sides) {
        // One unit of `along` is one bone, whatever its length, so the elbow is at 1 for each
        // figure. Places in the outlines and bands therefore are shares of a bone, not distances.
        auto middle = [&](float along) {
            return along < 1 ? Lerp(_at[UpperArm + side], _at[Forearm + side], along)
                             : Lerp(_at[Forearm + side], _at[Hand + side], along - 1);
        };
        Solid sleeve = Wrap(body, bands, 10, 0.25f, middle);
        // `side` is added to the number of a right bone to reach its left counterpart, as in the
        // other methods with pairs.
        Follow(sleeve, _figure, {UpperArm + side, Forearm + side}, 0.045f);
        sleeves.Add(sleeve);
    }
    return sleeves;
}

Solid Tailor::Trousers(const std::vector<Band>& bands) const {
    float girth = _figure.build.girth;
    // The negative `ahead` at 1.35 moves the calf backwards, and the small positive one at 1
    // brings the knee forwards.
    std::vector<Outline> body{
        {0, 0.074f * girth, 0.09f * girth, -0.01f}, {0.4f, 0.076f * girth, 0.085f * girth},
        {0.85f, 0.058f * girth, 0.06f * girth},     {1, 0.056f * girth, 0.06f * girth, 0.004f},
        {1.15f, 0.053f * girth, 0.055f * girth},    {1.35f, 0.056f * girth, 0.062f * girth, -0.012f},
        {1.8f, 0.04f * girth, 0.042f * girth},      {2, 0.04f * girth, 0.044f * girth}};
    Solid trousers;
    for (int side : {0, Left}) {
        auto middle = [&](float along) {
            return along < 1 ? Lerp(_at[Thigh + side], _at[Calf + side], along)
                             : Lerp(_at[Calf + side], _at[Foot + side], along - 1);
        };
        Solid leg = Wrap(body, bands, 10, 0.25f, middle);
        // The foot is in the chain too, so the lowest part of a leg turns with the ankle.
        Follow(leg, _figure, {Thigh + side, Calf + side, Foot + side}, 0.055f);
        trousers.Add(leg);
    }
    return trousers;
}

// Starts with the width and depth that TrunkOf has at 0.46, the height that Skirt and Panel take
// as the waist. Changing one of them without the others would open a gap or a step there.
static std::vector<Outline> SkirtOf(const Build& build, bool woman) {
    float hips = build.hips, girth = build.girth;
    return {{0, (woman ? 0.108f : 0.13f) * girth, 0.09f * girth},
            {0.14f, 0.158f * hips, 0.118f * girth},
            {0.25f, 0.17f * hips, 0.13f * girth},
            {0.4f, 0.176f * hips, 0.135f * girth},
            {0.55f, 0.175f * hips, 0.135f * girth},
            {0.75f, 0.18f * hips, 0.14f * girth},
            {1, 0.18f * hips, 0.14f * girth}};
}

// The lower it hangs, the more it follows the legs, each half its own.
static void HangFromHips(Solid& solid, const std::vector<Vector3>& at) {
    float hip = at[Thigh].y, knee = at[Calf].y;
    for (Vertex& vertex : solid.vertices) {
        float y = vertex.position.y;
        // The legs begin to pull 0.06 above the hip joint and have full hold before the knee. With
        // the hip at 0.9 and the knee at 0.5, the share is 0 at a height of 0.96 and 1 at about
        // 0.725.
        float legs = std::clamp((hip + 0.06f - y) / (hip - knee) * 1.7f, 0.0f, 1.0f);
        float calves = std::clamp((knee + 0.06f - y) / (knee * 0.6f), 0.0f, 1.0f) * 0.95f;
        // Tells how far a vertex belongs to the right leg, with 0.5 in the middle. The blend is
        // 0.13 wide at the hip and widens to 0.45 at the ground, where the cloth hangs across both
        // legs.
        float right = std::clamp(vertex.position.x / Lerp(0.45f, 0.13f, y / hip) + 0.5f, 0.0f, 1.0f);
        vertex.bones = {Hips, static_cast<uint8_t>(right > 0.5f ? Thigh : Thigh + Left),
                        static_cast<uint8_t>(right > 0.5f ? Calf : Calf + Left),
                        static_cast<uint8_t>(right > 0.5f ? Thigh + Left : Thigh)};
        // A vertex has room for only one calf, that of the nearer leg. In the middle both thighs
        // weigh the same and the line below brings the calf to 0, so changing sides causes no
        // jump.
        float own = legs * std::max(right, 1 - right), other = legs - own;
        // In the middle it hangs between the knees.
        calves *= std::min(std::abs(right - 0.5f) * 5, 1.0f);
        // The sum is 1, because `own` and `other` add up to `legs`. With legs 1, right 0.6 and
        // calves 0.475, the weights are 0, 0.315, 0.285 and 0.4.
        vertex.weights = {1 - legs, own * (1 - calves), own * calves, other};
    }
}

Solid Tailor::Skirt(const std::vector<Band>& bands) const {
    float waist = TrunkAxis(0.46f).y;
    // The lining length of 1 is the whole way from waist to ground, so the inside normally closes
    // only at the height of the first band.
    Solid skirt = Wrap(SkirtOf(_figure.build, _woman), bands, 18, 1,
                       [&](float along) { return Vector3{0, waist * (1 - along), 0}; });
    HangFromHips(skirt, _at);
    return skirt;
}

Solid Tailor::Panel(const std::vector<Band>& bands, float middle, float spread, float tip) const {
    std::vector<Outline> body = SkirtOf(_figure.build, _woman);
    float waist = TrunkAxis(0.46f).y, top = bands.front().along, length = bands.back().along - top;
    // The number is even in each case, so one column runs down the exact middle, where the tip
    // hangs lowest.
    int columns = spread > 60 ? 6 : spread > 25 ? 4 : 2;
    std::vector<std::vector<Vector3>> rows;
    std::vector<Color> colors;
    auto add = [&](float along, float loose) {
        Outline outline = At(body, along);
        rows.emplace_back();
        for (int column = 0; column <= columns; column++) {
            float aside = static_cast<float>(column) / static_cast<float>(columns) * 2 - 1;
            float angle = (middle + aside * spread / 2) * DegreesToRadians;
            // The tip grows from nothing at the top row and at both edges. With top 0, length 0.5
            // and tip 0.1, the middle of the row at 0.25 hangs at 0.3.
            float lower = along + tip * (1 - std::abs(aside)) * (along - top) / length;
            rows.back().push_back({std::cos(angle) * (outline.width + loose), waist * (1 - lower),
                                   std::sin(angle) * (outline.depth + loose)});
        }
    };
    // The first row comes without a colour and each later one brings its own, so there is one
    // colour for each stretch between two rows.
    add(top, bands.front().loose);
    for (size_t i = 0; i + 1 < bands.size(); i++) {
        const Band &band = bands[i], &next = bands[i + 1];
        for (const Outline& outline : body) {
            if (outline.along <= band.along + 0.05f || outline.along >= next.along - 0.05f) continue;
            float share = (outline.along - band.along) / (next.along - band.along);
            add(outline.along, band.loose + band.flare * share);
            colors.push_back(band.color);
        }
        // Bands share this row, unlike the hoops in Wrap. It keeps the looseness that the upper
        // band ends with.
        add(next.along, band.loose + band.flare);
        colors.push_back(band.color);
    }
    Solid panel = Drape(rows, colors, Times(bands.front().color, Rgb(0x707888)));
    HangFromHips(panel, _at);
    return panel;
}

Solid Tailor::Cloak(float length, float spread, float flare, Color color, Color lining, Color hem, float room) const {
    constexpr int Columns = 8;
    // The namespace is needed here, since the plain name would find this method and not the bone.
    Vector3 top = _at[art::Cloak] + Vector3{0, 0.02f, 0.1f * _figure.build.girth};
    float width = 0.185f * _figure.build.shoulders, depth = 0.158f * _figure.build.girth;
    std::vector<std::vector<Vector3>> rows;
    // The last stretch, from 0.94 to 1, is the hem and gets its own colour below.
    for (float down : {0.0f, 0.12f, 0.3f, 0.5f, 0.72f, 0.94f, 1.0f}) {
        rows.emplace_back();
        for (int column = 0; column <= Columns; column++) {
            float angle = (static_cast<float>(column) / Columns - 0.5f) * spread * DegreesToRadians;
            Vector3 out{std::sin(angle), 0, -std::cos(angle)};
            // `length` is a share of the height of the top, so 1 would end at the ground and 0.5
            // halfway. Flare widens the cloak sideways, while `room` moves it further back as it
            // falls.
            Vector3 position = top + Vector3{out.x * width * (1 + flare * down), -down * length * top.y,
                                             out.z * (depth + (0.05f + room) * down) - 0.05f * down * down};
            // Over the shoulders it lies closer to the neck.
            if (down == 0) position += {-out.x * width * 0.25f, 0.035f, -out.z * depth * 0.3f};
            // Folds grow towards the hem.
            rows.back().push_back(position + out * (down * 0.022f * (column % 2 ? 1.0f : -1.0f)));
        }
    }
    std::vector<Color> colors(rows.size() - 1, color);
    colors.back() = hem;
    Solid cloak = Drape(rows, colors, lining, 0.006f);
    // The chain runs from the chest through three cloak bones, which uses up all four weights of a
    // vertex.
    Follow(cloak, _figure, {Chest, art::Cloak, art::Cloak + 1, art::Cloak + 2}, 0.12f);
    return cloak;
}

// Adds the same thickness on every axis, where scaling would make a shoe thicker at its long end.
static Vector3 Grown(Vector3 radii, float loose) {
    return radii + Vector3{loose, loose, loose};
}

Solid Tailor::Gloves(Color color, float loose) const {
    Solid gloves;
    float size = 1.12f * _figure.build.arms;
    for (int side : {0, Left}) {
        Vector3 wrist = _at[Hand + side], palm = _at[Weapon + side];
        // For a hanging arm `in` points towards the body. The cross product alone would point the
        // same way for both hands, so the left one is turned around.
        Vector3 out = (palm - wrist).Normalized(), in = Cross(out, {0, 0, 1}) * (side == Left ? -1.0f : 1.0f);
        auto finger = [&](float from, float to) {
            // Curled around what the hand holds.
            return Limb(palm + (out * 0.022f - in * 0.022f) * size + Vector3{0, 0, from}, 0.02f * size + loose,
                        palm + (out * 0.022f + in * 0.014f) * size + Vector3{0, 0, to}, 0.019f * size + loose);
        };
        Clay hand;
        hand.On(Hand + side, color).Add(Limb(wrist, 0.03f * size + loose, palm - in * 0.014f, 0.036f * size + loose));
        hand.Add(finger(0.022f, 0.022f), 0.012f).Add(finger(-0.016f, -0.016f), 0.012f);
        // The thumb starts near the wrist and ends further to the front than both fingers.
        hand.Add(Limb(wrist + out * 0.03f + Vector3{0, 0, 0.022f}, 0.018f * size + loose,
                      palm + in * 0.02f + Vector3{0, 0, 0.04f}, 0.015f * size + loose),
                 0.015f);
        gloves.Add(hand.Mesh(0.026f));
    }
    return gloves;
}

Solid Tailor::Shoes(Color color, float loose) const {
    Solid shoes;
    for (int side : {0, Left}) {
        Vector3 ankle = _at[Foot + side];
        Clay shoe;
        shoe.On(Foot + side, color);
        shoe.Add(Limb(ankle + Vector3{0, 0.01f, 0}, 0.046f + loose, {ankle.x, 0.045f, ankle.z + 0.01f}, 0.05f + loose));
        // The ball reaches below the ground, as its middle is at 0.04 and its half height at least
        // 0.05. The cut after it has to come last to leave a flat sole.
        shoe.Add(Ball({ankle.x, 0.04f, ankle.z + 0.085f}, Grown({0.054f, 0.05f, 0.12f}, loose)), 0.05f);
        shoe.Cut(Behind({0, 0.004f, 0}, {0, 1, 0}));
        shoes.Add(shoe.Mesh(0.034f));
    }
    return shoes;
}

Clay Tailor::Face(Color color) const {
    float size = Size(), girth = _figure.build.girth;
    // Measures are given for a head of size 1, from the middle of the skull. Scaling them here
    // keeps the face in proportion.
    auto put = [&](float x, float y, float z) { return Skull() + Vector3{x, y, z} * size; };
    Clay face;
    face.On(Neck, color)
        .Add(Limb(_at[Neck] - Vector3{0, 0.05f, 0}, 0.05f * girth, _at[Head], (_woman ? 0.042f : 0.048f) * girth));
    // What was added before stays with the neck bone, and skull, jaw, chin and ears go to the
    // head.
    face.On(Head, color);
    face.Add(Ball(put(0, 0.02f, -0.005f), Vector3{0.1f, 0.113f, 0.113f} * size));
    face.Add(Ball(put(0, -0.055f, 0.028f), Vector3{_woman ? 0.066f : 0.074f, 0.066f, 0.07f} * size), 0.05f);
    face.Add(Ball(put(0, -0.102f, 0.066f), Vector3{0.026f, 0.02f, 0.024f} * size), 0.04f);
    for (float side : {-1.0f, 1.0f}) {
        face.Add(Ball(put(side * 0.1f, -0.005f, -0.005f), Vector3{0.014f, 0.03f, 0.02f} * size), 0.01f);
    }
    return face;
}

// The nose is a solid apart from the clay of the face, so Features lays its patches on a face
// without it.
Solid Tailor::Nose(Color color) const {
    float size = Size();
    Vector3 bridge = Skull() + Vector3{0, 0, 0.1f} * size, tip = Skull() + Vector3{0, -0.034f, 0.114f} * size;
    Clay nose;
    nose.On(Head, color).Add(Limb(bridge, 0.006f * size, tip, 0.013f * size));
    return nose.Mesh(0.0125f * size);
}

Solid Tailor::Features(const Clay& face, Color iris, Color brow) const {
    float size = Size();
    // Patches start from a plane in front of the face. The skull reaches only about 0.108 ahead of
    // its middle at size 1, so 0.15 is clear of it.
    Vector3 ahead = Skull() + Vector3{0, 0, 0.15f * size};
    auto patch = [&](float x, float y, Vector2 radii, Color color, float lift, float roll = 0, float bend = 0) {
        return face.Patch(ahead + Vector3{x, y, 0} * size, {0, 0, 1}, radii * size, color, lift, roll, bend * size);
    };
    Solid features;
    for (float side : {-1.0f, 1.0f}) {
        // Each layer of the eye lies 0.001 above the one before, from the white up to the lid.
        // Equal lifts would let the layers flicker through each other.
        features.Add(patch(side * 0.041f, -0.002f, {0.0205f, 0.017f}, Cloud, 0.001f));
        features.Add(patch(side * 0.039f, -0.001f, {0.0135f, 0.0165f}, iris, 0.002f));
        features.Add(patch(side * 0.039f, 0, {0.007f, 0.0095f}, Ink, 0.003f));
        // The shift of 0.005 is not mirrored, so the glint sits on the same side in both eyes, as
        // from one light.
        features.Add(patch(side * 0.039f + 0.005f, 0.007f, {0.0045f, 0.0045f}, White, 0.004f));
        // The upper lid casts a line that reaches down at both ends.
        features.Add(patch(side * 0.042f, 0.0165f, {0.0245f, 0.0065f}, Ink, 0.005f, 0, -0.009f));
        features.Add(patch(side * 0.042f, 0.04f, {0.0235f, _woman ? 0.004f : 0.006f}, brow, 0.002f,
                           side * (_woman ? 3.0f : 7.0f), -0.005f));
    }
    features.Add(patch(0, -0.073f, {0.02f, 0.0042f}, Lerp(DarkRed, Pink, _woman ? 0.6f : 0.25f), 0.002f, 0, 0.005f));
    return features;
}

}
