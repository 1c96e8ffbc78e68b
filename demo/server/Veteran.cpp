#include <string>
#include <string_view>

#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/StartState.h"
#include "demo/server/Travel.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

constexpr int32_t Village = 1;
constexpr int32_t Gold = 1;
constexpr int32_t Dia = 2;
constexpr int32_t CaptainBlade = 121;
constexpr int32_t LeatherArmor = 201;
constexpr int32_t LeatherBoots = 202;
constexpr int32_t HunterRing = 301;
constexpr int32_t Potion = 401;

constexpr int64_t FightersExperience = 7995;
constexpr Vector2 BesideTheSlimes{-12, 50};

CharacterRecord& AddNamed(Player& player, std::string_view name, eCharacterClass type) {
    std::string free;
    for (int number = 1; free.empty() || IsNameTaken(player.world, free); ++number)
        free = Format("{0}{1}", name, number);
    return AddCharacter(player, free, type);
}

// Has what it takes to try every feature at once.
const StartState veteran("veteran", [](Player& player) {
    CharacterRecord& character = AddNamed(player, "Veteran", eCharacterClass::Knight);
    character.info.lastZoneId = Village;
    character.info.lastAreaId = 1;
    Goods goods(player.world, player.Household(), character);
    goods.Give(ExperienceItem, 2000);
    goods.Give(Gold, 1'000'000);
    goods.Give(Dia, 10'000);
    goods.Give(Potion, 200);
    for (int32_t item : {CaptainBlade, LeatherArmor, LeatherBoots, HunterRing}) {
        goods.Give(item);
        goods.Wear(item);
    }
});

// One of each class, with all of its skills, beside the slimes. The next kill brings a level.
const StartState fighters("fighters", [](Player& player) {
    for (int i = static_cast<int>(eCharacterClass::Knight); i <= static_cast<int>(eCharacterClass::Wizard); ++i) {
        auto type = static_cast<eCharacterClass>(i);
        CharacterRecord& character = AddNamed(player, EnumName(type), type);
        Goods goods(player.world, player.Household(), character);
        goods.Give(ExperienceItem, FightersExperience);
        goods.Give(LeatherArmor);
        goods.Wear(LeatherArmor);
        KeepPlace(character, {Village, BesideTheSlimes});
    }
});

}
}
