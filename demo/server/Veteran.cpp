#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/StartState.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

constexpr int32_t Village = 1;
constexpr int32_t Gold = 1;
constexpr int32_t Dia = 2;
constexpr int32_t Experience = 101;
constexpr int32_t CaptainBlade = 121;
constexpr int32_t LeatherArmor = 201;
constexpr int32_t LeatherBoots = 202;
constexpr int32_t HunterRing = 301;
constexpr int32_t Potion = 401;

// Has what it takes to try every feature at once.
const StartState veteran("veteran", [](Player& player) {
    std::string name;
    for (int number = 1; name.empty() || IsNameTaken(player.world, name); ++number) name = Format("Veteran{0}", number);
    CharacterRecord& character = AddCharacter(player, name, eCharacterClass::Knight);
    character.info.lastZoneId = Village;
    character.info.lastAreaId = 1;
    Goods goods(player.world, player.Household(), character);
    goods.Give(Experience, 2000);
    goods.Give(Gold, 1'000'000);
    goods.Give(Dia, 10'000);
    goods.Give(Potion, 200);
    for (int32_t item : {CaptainBlade, LeatherArmor, LeatherBoots, HunterRing}) {
        goods.Give(item);
        goods.Wear(item);
    }
});

}
}
