/*
 * Puts a hero's preview together from pieces of several models, and makes a ring and a graph of
 * stats. The preview begins as the body mesh with that body's bones. Numbered heads are added to
 * it, then what the hands hold, and last four clips under new names. Hold looks for the hand among
 * the preview's bones and climbs their parents, so the body has to come first.
 */
#include "demo/tools/art/Lobby.h"

#include <algorithm>
#include <map>

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"
#include "engine/base/Format.h"

namespace engine::art {
namespace {

using namespace palette;

// The right hand's, and the left one's.
std::pair<std::string, std::string> WeaponsOf(Arms arms) {
    // An empty name stands for a free hand. Arms that are missing here make `at` throw.
    const std::map<Arms, std::pair<std::string, std::string>> held = {
        {Arms::SwordAndShield, {"Dawnbringer", "Dawnwall"}},
        {Arms::GreatSword, {"Kilnheart", ""}},
        {Arms::Daggers, {"Duskneedle", "Duskneedle"}},
        {Arms::Bow, {"", "Starstring"}},
        {Arms::Wand, {"Lanternbloom", ""}},
        {Arms::Staff, {"Thunderglass", ""}}};
    return held.at(arms);
}

void Hold(Model& hero, std::string_view boneName, const std::string& weaponName) {
    static const std::vector<HeldItem> weapons = MakeWeapons();
    auto weapon = std::ranges::find(weapons, weaponName, &HeldItem::name);
    if (weapon == weapons.end()) return;
    auto hand = static_cast<int>(std::ranges::find(hero.bones, boneName, &Bone::name) - hero.bones.begin());
    Model model = HeldModel(*weapon);
    for (Model::Part part : model.Parts()) {
        // The part starts out in the space of the hand. Each step takes it into the space of the
        // next bone up, until the root, whose parent is below 0, so the nearest bone has to come
        // first.
        for (int bone = hand; bone >= 0; bone = hero.bones[bone].parent) {
            part.solid.Place(hero.bones[bone].rest.position, hero.bones[bone].rest.rotation.EulerAngles());
        }
        // Bound to the hand alone, it follows that bone. Two daggers share their materials, so
        // `Add` joins them.
        hero.Add("arms", part.material, part.solid.Bind(hand));
    }
}

void AddMesh(Model& model, const std::string& name, const Model& from, std::string_view mesh) {
    for (const Model::Part& part : from.Parts()) {
        // The vertices keep their bone numbers, so a look must number its bones as the body does.
        if (part.mesh == mesh) model.Add(name, part.material, part.solid);
    }
}

}

Model MakePreview(const Model& whole, const Model& body, const std::vector<Model>& looks, Arms arms) {
    Model preview = body.Piece(whole.Name(), "body");
    for (size_t i = 0; i < looks.size(); ++i) {
        for (auto mesh : {"face", "hair"}) AddMesh(preview, Format("{0}_{1}", mesh, i + 1), looks[i], mesh);
    }
    Hold(preview, "Weapon_Bone_R", WeaponsOf(arms).first);
    Hold(preview, "Weapon_Bone_L", WeaponsOf(arms).second);

    const std::map<std::string, std::string> names = {
        {"WAIT", "Idle"}, {"DRAW", "Draw"}, {"ATTACK1", "Strike"}, {"VICTORY", "Victory"}};
    for (const Clip& clip : whole.clips) {
        if (names.contains(clip.name)) preview.clips.push_back({names.at(clip.name), clip.loops, clip.frames});
    }
    return preview;
}

Model MakeSelectionRing() {
    Model ring("SelectionRing");
    ring.castsShadow = false;
    ring.Add("ring", {"gold"}, Turned({{0.72f, 0.04f}, {0.7f, 0.09f}, {0.63f, 0.09f}, {0.61f, 0.04f}}, 48, PaleGold));
    return ring;
}

Drawing DrawStatGraph(const Json& row) {
    constexpr float Reach = 47;
    constexpr float HighestStat = 20;
    auto hexagon = [](auto shareOf) {
        std::vector<Vector2> corners;
        for (auto stat : {"STR", "DEX", "INT", "CON", "WIS", "FOC"}) {
            float angle = Pi / 3 * static_cast<float>(corners.size());
            // Sine for x and cosine for y start at the top and go clockwise: the second corner, at
            // 60 degrees, is at (40.7, 23.5) for a full share.
            corners.push_back(Vector2{std::sin(angle), std::cos(angle)} * (Reach * shareOf(stat)));
        }
        return Polygon(corners);
    };
    // Some drivers compile shaders anew for a picture whose sides are no powers of two.
    Drawing graph(256, 256, 2.56f);
    graph.Fill(hexagon([](auto) { return 1.0f; }), Ink);
    for (float share : {1.0f, 0.66f, 0.33f}) graph.Fill(hexagon([share](auto) { return share; }).Line(0.8f), Slate);
    // A stat of 10 reaches half of 47, which is 23.5. Nothing is clamped, so one above 20 would
    // pass the outermost line.
    Shape stats = hexagon([&](auto stat) { return row[stat].AsFloat() / HighestStat; });
    graph.Fill(stats, Color{Gold.r, Gold.g, Gold.b, 0.45f}).Fill(stats.Line(1.4f), PaleGold);
    return graph;
}

}
