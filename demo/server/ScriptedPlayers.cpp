// Players whom the server itself plays: company for whoever is alone in the village.

#include "demo/server/ScriptedPlayers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "client/navigation/GroundPlane.h"
#include "client/protocol/enums/Character.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Spawning.h"
#include "demo/server/Travel.h"
#include "demo/server/Undo.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

constexpr int32_t HomeGroup = 1;
constexpr int32_t HomeZone = 1;

// The square and what surrounds it.
const SpawnData Square{.center = {0, 0, 2}, .shape = eSpawnerShapes::Circle, .width = 44};
// Between the river and the road to the lake, where nobody passes.
const SpawnData Meadow{.center = {72, 0, -42}, .shape = eSpawnerShapes::Circle, .width = 16};

// The haunt is a reference, so it must name something that outlives the list, as Square and Meadow
// do; a temporary would dangle. Alaric leaves out the last two fields and so gets the square and
// an empty guild.
struct Role {
    int64_t uId;
    std::string_view name;
    eCharacterClass type;
    CustomPacket looks;
    int64_t exp;
    // They wear these.
    std::vector<int32_t> items;
    const SpawnData& haunt = Square;
    GuildSummaryInfoPacket guild = {};
};

// Built at the first call and not at start-up, so it does not depend on the order in which globals
// of other sources are initialized.
const std::vector<Role>& Roles() {
    static const std::vector<Role> roles = {
        {Brannon, "Brannon", eCharacterClass::Warrior, {1, 0, 2, 0x6B4226FF}, 1000, {162, 221, 202}, Square, AshenOath},
        {Odile, "Odile", eCharacterClass::Archer, {1, 0, 1, 0x2B2118FF}, 450, {134, 201}, Square, SilverTide},
        {Corvin,
         "Corvin",
         eCharacterClass::Assassin,
         {2, 0, 0, 0x2B2118FF},
         2000,
         {163, 212, 202, 301},
         Square,
         BlackPines},
        {Tamsin, "Tamsin", eCharacterClass::Cleric, {1, 0, 1, 0x6B4226FF}, 150, {135, 201}, Square, SilverTide},
        {Alaric, "Alaric", eCharacterClass::Wizard, {2, 0, 2, 0x2B2118FF}, 1700, {166, 222, 202, 301}},
        {Garrick,
         "Garrick",
         eCharacterClass::DarkSlayer,
         {2, 0, 1, 0x2B2118FF},
         20000,
         {132, 221, 202, 301},
         Meadow,
         BlackPines},
    };
    return roles;
}

// The id must belong to a role, since the result of the search is dereferenced unchecked. That
// holds for GoHome and HomeOf too, which must not be called for a player who signs in.
const Role& RoleOf(int64_t uId) {
    return *std::ranges::find(Roles(), uId, &Role::uId);
}

// Works through a temporary Player that is not in world.players: it just carries the account and
// group by which the household is found. That household is therefore created before the character
// is added.
void CreateHero(World& world, const Role& role) {
    Player player(world, role.uId);
    player.place.groupId = HomeGroup;
    world.realm.accounts.Add(role.uId, {.uId = role.uId}).households.GetOrAdd(HomeGroup);
    CharacterRecord& hero = AddCharacter(player, FindFreeName(world, role.name), role.type, role.looks);
    if (GuildRecord* guild = world.guilds.Find(role.guild.id)) world.guilds.Add(*guild, hero);
    Goods goods(world, player.Household(), hero);
    goods.Give(ExperienceItem, role.exp);
    for (int32_t item : role.items) {
        goods.Give(item);
        goods.Wear(item);
    }
}

// Keep comes last, so that if creating the hero or entering the zone throws, the changes to the
// realm are not kept.
void Join(World& world, const Role& role) {
    Undo undo(world.realm);
    Player& player = world.players.try_emplace(role.uId, world, role.uId).first->second;
    // This replaces the whole place, so the character id is set after it, and both before GoHome,
    // which enters the zone with them.
    player.place = {.stage = Stage::Lobby, .groupId = HomeGroup};
    player.place.charId = ScriptedHero(world, role.uId).info.charProfile.charId;
    GoHome(player);
    undo.Keep();
}

bool IsHome(const Player& player) {
    // The zone is compared before Body() is called, because Join sends a player here who is still
    // in the lobby.
    if (player.place.zoneId != HomeZone || player.Body().IsDead()) return false;
    return (player.Body().position - HomeOf(player)).Length() < RoleOf(player.uId).haunt.radius();
}

// Scripted players do not count, or the first of them would be company enough for the rest.
bool HasCompany(const World& world) {
    return std::ranges::any_of(world.players, [](const auto& entry) {
        const Player& player = entry.second;
        return !player.IsScripted() && player.IsAt(Stage::Zone) && player.place.zoneId == HomeZone;
    });
}

// Whoever is already in world.players is skipped before HasCompany searches all players, so the
// search is spared once all have joined. They stay when the last visitor leaves, as nothing here
// removes them.
const Tick keepCompany([](World& world) {
    for (const Role& role : Roles()) {
        if (!world.players.contains(role.uId) && HasCompany(world)) Join(world, role);
    }
});

}

CharacterRecord& ScriptedHero(World& world, int64_t uId) {
    // An account stands for a finished hero, since CreateHero makes both. The hero is the first
    // character of the home group.
    if (!world.realm.accounts.Has(uId)) CreateHero(world, RoleOf(uId));
    return world.realm.accounts.At(uId).households.At(HomeGroup).characters.front();
}

// Who is alive and within his haunt stays where he stands and merely starts to stroll. All others,
// the dead included, enter the zone at a random place of the haunt, or at the default Vector2 if
// no ground is found there.
void GoHome(Player& player) {
    const SpawnData& haunt = RoleOf(player.uId).haunt;
    Random& random = player.world.random;
    if (!IsHome(player)) {
        Vector2 place = player.world.zones.At(HomeZone).FindGround(AnyPlaceIn(haunt, random)).value_or(Vector2());
        Actor& body = EnterZone(player, {HomeZone, place});
        body.angle = random.Between(0.0f, 360.0f);
        body.isHidden = false;
    }
    // Otherwise he would go on with the chase from before his death.
    player.Body().hunt.reset();
    player.Body().stroll.emplace(haunt, random);
}

// The middle of the haunt and not where he stands, so a limit measured from it, such as that of a
// chase, does not move along with him.
Vector2 HomeOf(const Player& player) {
    return ToVector2(RoleOf(player.uId).haunt.center);
}

}
