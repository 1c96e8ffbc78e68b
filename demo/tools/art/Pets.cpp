/*
 * Lists every pet with its colours and, for the rare ones, the settings of its glow and sparks.
 * Several pets share a maker and differ in their coat, so a new variant needs only another line
 * here. The result holds the finished models, not recipes for them.
 */
#include "demo/tools/art/Pets.h"

#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

std::vector<Pet> MakePets() {
    std::vector<Pet> pets;
    // The model and the text are moved into the list, so nothing is copied from these large
    // temporaries. A pet added without an aura gets an empty one.
    auto add = [&](Model model, std::string aura = "") { pets.push_back({std::move(model), std::move(aura)}); };
    // Fur or skin, belly, paws, eyes.
    add(MakePetSlime("pet_slime_green", {Rgb(0x8ED66A), Rgb(0xDDF7A8), Rgb(0x3F9A4C), Rgb(0xF29AA8)}));
    add(MakePetSlime("pet_slime_blue", {Rgb(0x78C4F2), Rgb(0xDDF6FF), Rgb(0x3478C8), Rgb(0xF2A0C0)}));
    add(MakePetSlime("pet_slime_orange", {Rgb(0xFF9A3C), Rgb(0xFFEB8A), Rgb(0xCC3A22), Rgb(0xE8403A)}));
    add(MakePetBat("pet_bat_brown", {Rgb(0x946A4A), Rgb(0xE8CBA0), Rgb(0x4E3426), Rgb(0xE0A030)}));
    add(MakePetBat("pet_bat_violet", {Rgb(0x8A68C0), Rgb(0xDCC4F0), Rgb(0x4A3278), Rgb(0xE88AC0)}));
    add(MakePetBat("pet_bat_crimson", {Rgb(0xB83A48), Rgb(0xF5B8A0), Rgb(0x5E1A2E), Rgb(0xFFC040)}));
    // The pieces of text are joined as they stand, so each piece but the last needs its closing
    // space. Without it 0.25 and rate would run together. Every gone colour ends in 00, which in
    // the usual order of red, green, blue and opacity means that it fades to nothing.
    add(MakePetBat("pet_bat_storm", {Rgb(0x2F6FE0), Rgb(0xA8ECFF), Rgb(0x1C2F80), Rgb(0xFFF060)}),
        "material=Lightning light=#FFFFFF color=#8CE8FF gone=#2F6FE000 glow=#58A8FF50 size=0.1,0.2 life=0.12,0.25 "
        "rate=7");
    add(MakeCub("pet_wolf_grey", Cub::Wolf, {Rgb(0x8A93A1), Rgb(0xF0EFEA), Rgb(0x59616F), Rgb(0x6FA8D8)}));
    add(MakeCub("pet_wolf_red", Cub::Wolf, {Rgb(0xB4603A), Rgb(0xFBE6CC), Rgb(0x6A3424), Rgb(0xE0A040)}));
    add(MakeCub("pet_wolf_frost", Cub::Wolf, {Rgb(0x9CC8EC), Rgb(0xF4FBFF), Rgb(0x4F80B8), Rgb(0x3CA0E8)}));
    add(MakeCub("pet_wolf_silver", Cub::Wolf, {Rgb(0xC4CCE0), Rgb(0xFFFFFF), Rgb(0x6A70A8), Rgb(0xB09CF0)}),
        "material=Star light=#FFFFFF color=#C8B8FF gone=#8070E000 glow=#C8C8FF50");
    // This aura sets its own rate, size, speed and angle, where the silver wolf's gives only a
    // material and colours.
    add(MakeCub("pet_wolf_spirit", Cub::Wolf, {Rgb(0xE4F4FF), Rgb(0xFFFFFF), Rgb(0x8CD8F0), Rgb(0x40D8F0)}),
        "material=Flame light=#FFFFFF color=#8CF0FFC0 gone=#58C8F000 glow=#A0F0FF70 rate=12 size=0.08,0.17 "
        "speed=0.15,0.35 angle=-12,12 spin=0");
    add(MakeCub("pet_fox_sand", Cub::Fox, {Rgb(0xE2A85C), Rgb(0xFFF4DC), Rgb(0x7A4E30), Rgb(0x9A6430)}));
    add(MakeCub("pet_fox_white", Cub::Fox, {Rgb(0xEEF2F8), Rgb(0xFFFFFF), Rgb(0x9AA8C0), Rgb(0x58A8E0)}));
    add(MakeCub("pet_fox_flame", Cub::Fox, {Rgb(0xEE4A22), Rgb(0xFFD860), Rgb(0x6A1420), Rgb(0xFFC030)}),
        "material=Flame light=#FFF0A0 color=#FF7A28 gone=#D0301000 glow=#FF6A2860 rate=14 size=0.1,0.2 speed=0.3,0.6 "
        "life=0.5,0.9 angle=-12,12 spin=0");
    add(MakeOwl("pet_owl_green", {Rgb(0x7FA858), Rgb(0xF0F2CC), Rgb(0x4F7A40), Rgb(0xF0B830)}));
    add(MakeOwl("pet_owl_violet", {Rgb(0x56448C), Rgb(0xC8BCEC), Rgb(0x2E2458), Rgb(0xFFD860)}),
        "material=Star light=#FFF6C8 color=#FFD860 gone=#7B50A800 glow=#9A78E050");
    // Both drakes leave out the material and have the highest rate of all, 18.
    add(MakeCub("pet_drake_gold", Cub::Drake, {Rgb(0xF2BC40), Rgb(0xFFF0C0), Rgb(0xE0702C), Rgb(0x38B0A0)}),
        "light=#FFFFFF color=#FFD860 gone=#F0A02000 glow=#FFC84060 rate=18 size=0.08,0.17");
    // Ranges are written with the lower number first, also below zero: -0.25 comes before -0.05.
    // The sign is the opposite of the flames' speeds.
    add(MakeCub("pet_drake_frost", Cub::Drake, {Rgb(0x78C0EC), Rgb(0xF0FCFF), Rgb(0x3E68C0), Rgb(0x8A60E0)}),
        "light=#FFFFFF color=#B8ECFF gone=#58A0F000 glow=#8CD0FF60 rate=18 size=0.07,0.15 speed=-0.25,-0.05");
    return pets;
}

}
