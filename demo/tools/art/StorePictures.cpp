/*
 * Paints the pictures of the cash store from one table of products. MakeStorePictures walks the
 * table and calls DrawStage once for each picture wanted, at its own size and scale. DrawStage
 * paints wall, beams, glow, floor and sparkles, then lays the goods on top. Their icons come from
 * IconOf, which looks among the items first and then has PetIcon look among the pets, so a name
 * that neither knows stops the run with an exception.
 */
#include "demo/tools/art/StorePictures.h"

#include <algorithm>
#include <stdexcept>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

// The table fills these by position, so a new field belongs at the end, with a default, or every
// row must change.
struct Product {
    std::string name;
    Paint wall;
    Color light;
    // By the names of their icons or models: up to five, the first in the middle.
    std::vector<std::string> goods;
    bool hasAdvert = false;
    bool hasBanner = false;
};

// Built on the first call and kept until the program ends, so callers may hold the reference.
const std::vector<Product>& Products() {
    static const std::string Sharpness = "WeaponEnchantScrollBlessed", Hardness = "ArmorEnchantScrollBlessed";
    // These must stand before All, which copies them as it is built. The local Wood is a paint and
    // hides any outer colour of that name.
    static const Paint Blood{DarkRed, Night}, Sea{DeepBlue, Night}, Wood{DeepLeaf, Night}, Dusk{DeepViolet, Night},
        Feast{DarkRed, DeepViolet}, Amber{Bronze, DarkLeather}, Lake{Teal, DeepBlue}, Fog{Slate, Night};
    static const std::vector<Product> All = {
        {"Starter", Sea, Sky, {"PackageBox", "Potion", "Potion", "TeleportStone", "BuffPotion"}, true, true},
        {"Growth",
         Wood,
         PaleGold,
         {"RandomBox", "BuffPotion", "PotionGreat", "BlessingScroll", "BlessingScroll"},
         true},
        {"Festival", Feast, Orange, {"Lantern", "Feast", "Feast", "ItemToken", "ItemToken"}, true, true},
        {"Potions", Blood, Pink, {"Potion", "PotionBlue", "PotionBlue", "BuffPotion", "BuffPotion"}, false, true},
        {"Weekly",
         Dusk,
         Violet,
         {"RandomBox", "PotionGreat", "PotionGreat", "WeaponEnchantScroll", "WeaponEnchantScroll"},
         false,
         true},
        {"Diamonds100", Sea, Sky, {"Dia"}},
        {"Diamonds550", Sea, Sky, {"DiaPile", "Dia", "Dia"}},
        {"Diamonds1200", Sea, Sky, {"DiaHeap", "DiaPile", "DiaPile", "Dia", "Dia"}},
        {"DiamondsDouble", Lake, Sky, {"Dia", "Dia"}},
        {"GoldSack", Amber, PaleGold, {"GoldPile", "Gold", "Gold", "Gold", "Gold"}},
        {"Hero", Blood, PaleGold, {"SelectBox", "PlateArmor", "ElixirAmbition", Sharpness, Hardness}},
        {"Monthly", Wood, PaleGold, {"SelectBox", "ElixirGrowth", Sharpness, "GuardSword", "OakShield"}},
        {"Season", Lake, PaleGold, {"SelectBox", "RandomBox", "RandomBox", "RandomBox", "RandomBox"}},
        {"Anniversary", Feast, PaleGold, {"SelectBox", "SelectBox", "SelectBox", "GuardSword", "Necklace"}},
        {"NewYear", Sea, PaleGold, {"RandomBox", "Feast", "Feast", "RandomBox", "RandomBox"}},
        {"Harvest", Amber, Orange, {"Feast"}},
        {"HarvestFeast", Amber, Orange, {"Feast", "Feast", "Feast", "Feast", "Feast"}},
        {"RoadPass", Wood, PaleGold, {"GoldenLeaf", "GoldenLeaf", "GoldenLeaf"}},
        {"FirstPet", Wood, PaleGold, {"PetCall", "pet_wolf_grey"}},
        {"Pets", Lake, PaleGold, {"pet_fox_sand", "pet_slime_blue", "pet_owl_green"}},
        {"PetOfTheWeek", Dusk, Pink, {"PetDraw", "pet_bat_brown"}},
        {"GreatPets",
         Feast,
         PaleGold,
         {"pet_drake_gold", "pet_wolf_frost", "pet_fox_flame", "pet_owl_violet", "pet_slime_orange"}},
        {"PotionCrate", Blood, Pink, {"Potion", "Potion", "Potion", "Potion", "Potion"}},
        {"TonicCrate", Wood, Green, {"BuffPotion", "BuffPotion", "BuffPotion"}},
        {"WeaponScrolls", Blood, Orange, {Sharpness, Sharpness}},
        {"ArmorScrolls", Sea, Sky, {Hardness, Hardness}},
        {"SentinelGear", Fog, Steel, {"PlateHelmet", "PlateGloves", "PlateBoots"}},
        {"SkillBook", Fog, PaleGold, {"BookToughness"}},
        {"Wardrobe", Lake, Cloud, {"Tshirt", "Cape"}},
        {"Parcel", Amber, PaleGold, {"PackageBox", "Potion", "Potion"}},
        {"FirstSteps", Wood, PaleGold, {"Potion", "RandomBox", "RandomBox", "BuffPotion", "BuffPotion"}},
        {"Slimes", Sea, Green, {"DiaPile", "RandomBox", "RandomBox"}},
        {"Bag", Amber, Sky, {"InvenSlotExpansion", "TeleportStone"}}};
    return All;
}

// The last place a good is looked for, which is why the error speaks of icons and pets alike.
Icon PetIcon(const std::string& name) {
    static const std::vector<Pet> Pets = MakePets();
    auto pet = std::ranges::find(Pets, name, [](const Pet& one) { return one.model.Name(); });
    if (pet == Pets.end()) throw std::runtime_error("there is no icon or pet " + name);
    Solid all;
    // Takes each part by value, because the next loop recolours it. The pets are kept between
    // calls, and tinting them in place would darken them further with every picture.
    for (Model::Part part : pet->model.Parts()) {
        // The parts merge into one solid that carries no materials, so each material's colour has
        // to go into its vertices first.
        for (Vertex& vertex : part.solid.vertices) vertex.color = Times(vertex.color, part.material.color);
        all.Add(part.solid);
    }
    return Icon().Part(LikenessOf(all.Place({}, {8, 22, 0}), 94));
}

Icon IconOf(const std::string& good) {
    static const std::vector<NamedIcon> Icons = ItemIcons();
    // Item icons carry a folder in their names: "Potion" is sought as "item/Potion".
    // "pet_fox_sand" finds nothing here and goes on to the pets.
    auto icon = std::ranges::find(Icons, "item/" + good, &NamedIcon::name);
    return icon == Icons.end() ? PetIcon(good) : icon->icon;
}

// Replaces the colour's alpha rather than scaling it.
Color Thin(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

// Of a good, from the middle of the stage.
struct Place {
    float x;
    float y;
    float size;
};

constexpr Place Alone[] = {{0, -25, 430}};
constexpr Place Pair[] = {{-170, -45, 385}, {170, -45, 385}};
// The order matches a product's goods: the largest in the middle, then a pair beside it, then a
// smaller pair outside. Three goods take the first three places. There are no more than these
// five, and nothing checks the index.
constexpr Place Group[] = {{0, -45, 370}, {-190, -100, 245}, {190, -100, 245}, {-340, -65, 205}, {340, -65, 205}};

// Each unit of the stage becomes `pixels`, and its middle stands at `middle`.
Drawing DrawStage(const Product& product, int width, int height, float pixels, Vector2 middle = {}) {
    Drawing drawing(width, height, pixels);
    // Whatever belongs to the stage goes through this, so that a banner can shift it. The wall
    // does not, as it fills the whole ground.
    auto at = [middle](const Shape& shape) { return shape.Moved(middle.x, middle.y); };
    Color light = product.light;
    drawing.Fill(Rectangle(0, 0, 2000, 2000), product.wall);
    // Eighteen beams, 20 degrees apart. They are repeated and turned while their foot is at the
    // origin, and moved only then; the other way round they would circle the wrong point.
    drawing.Fill(at(Wedge({0, 0}, 2, {0, 2400}, 240).Around(18).Turned(7).Moved(0, -30)), Thin(light, 0.16f));
    drawing.Glow(at(Disc(0, -20, 60)), Thin(light, 0.75f), 330);
    Shape floor = at(Oval(0, -205, 430, 62));
    // The wall's lower colour, drawn 55 and 20 percent towards the light, so the floor suits each
    // product.
    drawing.Fill(floor, {Lerp(product.wall.bottom, light, 0.55f), Lerp(product.wall.bottom, light, 0.2f)});
    drawing.Fill(floor.Line(5), Gold);
    for (int i = 0; i < 26; ++i) {
        // Spread evenly enough, and the same each time.
        float x = static_cast<float>(i * 379 % 940 - 470), y = static_cast<float>(i * 211 % 400 - 130);
        drawing.Fill(at(Star(4, 7 + 3.0f * static_cast<float>(i % 4), 2).Moved(x, y)), Thin(White, 0.75f));
    }
    auto lay = [&](const std::string& good, Place place) {
        Vector2 center = middle + Vector2{place.x, place.y};
        float half = place.size / 2;
        drawing.Glow(Oval(center.x, center.y - half * 0.84f, half * 0.6f, half * 0.08f), {0, 0, 0, 0.4f}, half * 0.25f);
        // The icon is drawn at its final size in pixels. In a store picture the middle one of a
        // group gets 370 * 0.56, cut to 207.
        auto size = static_cast<int>(place.size * pixels);
        // Lay wants a corner, not a centre. For that same icon x is (500 - 207) / 2 = 146, and y
        // is 36 - 25 = 11.
        drawing.Lay(IconOf(good).Draw(size), (width - size) / 2 + static_cast<int>(center.x * pixels),
                    (height - size) / 2 + static_cast<int>(center.y * pixels));
    };
    const std::vector<std::string>& goods = product.goods;
    const Place* places = goods.size() == 1 ? Alone : goods.size() == 2 ? Pair : Group;
    // From the back to the front.
    for (size_t i = goods.size(); i-- > 0;) lay(goods[i], places[i]);
    return drawing;
}

}

std::vector<StorePicture> MakeStorePictures() {
    std::vector<StorePicture> pictures;
    for (const Product& product : Products()) {
        // At 0.56 the picture shows about 893 by 500 units of the stage, a little less than an
        // advert's 1000 by 560.
        pictures.push_back({"store/" + product.name, DrawStage(product, 500, 280, 0.56f)});
        if (product.hasAdvert) {
            Drawing advert = DrawStage(product, 1000, 560, 1);
            // The ground reaches 500 and 280 from its middle. A line of 6 along 497 and 277 ends
            // right at that edge, and it is drawn last to lie over the goods.
            advert.Fill(Rectangle(0, 0, 497, 277).Line(6), Gold);
            pictures.push_back({"advert/" + product.name, advert});
        }
        if (product.hasBanner) {
            // On a ground that is as wide as the screen.
            Drawing banner = DrawStage(product, 1200, 188, 0.46f, {410, 30});
            // The rectangle begins at 1600 - 2000 = -400, while the ground reaches about 1304 to
            // the left. The goods stand right of that line: the outermost begins near 410 - 340 -
            // 102 = -32.
            banner.Clip(Rectangle(1600, 0, 2000, 2000), 900);
            pictures.push_back({"store/" + product.name + "Banner", banner});
        }
    }
    return pictures;
}

}
