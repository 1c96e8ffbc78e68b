/*
 * Gives a character a prepared set of relations: one to a scripted hero, the others to travellers
 * who exist only as records. The travellers are created once per world, when the first character
 * needs them, and are shared by those that come later. Introduce then writes each relation with a
 * date in the past.
 */
#include "demo/server/Acquaintances.h"

#include <string>
#include <string_view>

#include "client/protocol/enums/Character.h"
#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Relation = Friends::Relation;

struct Acquaintance {
    // None for one who is watched.
    Relation relation;
    std::string_view memo;
    int daysAgo;
};

// The order of the table matters: the travellers are created in it, and later matched to their
// acquaintance by index.
struct Traveller {
    std::string_view name;
    eCharacterClass type;
    int64_t exp;
    Acquaintance acquaintance;
};

// With Tamsin, who is online. No scripted player is watched: that would put them on the list of targets.
constexpr Acquaintance OldFriend{Relation::Completed, "Our healer", 40};

// Nobody plays these. They belong to an account with which nobody can sign in.
constexpr int64_t Nobody = -100;
constexpr int32_t TheirGroup = 1;
constexpr Traveller Travellers[] = {
    {"Maren", eCharacterClass::Cleric, 900, {Relation::Completed, "Fishing", 30}},
    {"나래", eCharacterClass::Archer, 2500, {Relation::Completed, "아침마다 접속", 12}},
    {"Hollis", eCharacterClass::Knight, 150, {Relation::Invite, "", 3}},
    {"여우비", eCharacterClass::Assassin, 700, {Relation::Invite, "", 1}},
    {"Isolde", eCharacterClass::Wizard, 1200, {Relation::Accept, "", 2}},
    {"도윤", eCharacterClass::Warrior, 400, {Relation::Accept, "", 0}},
    {"Rook", eCharacterClass::Assassin, 3000, {Relation::None, "Steals loot", 20}},
};

void CreateTravellers(World& world) {
    // A temporary player stands for the account while characters are added. Its group id has to be
    // that of the household created below.
    Player nobody(world, Nobody);
    nobody.place.groupId = TheirGroup;
    world.realm.accounts.Add(Nobody, {.uId = Nobody}).households.GetOrAdd(TheirGroup);
    for (const Traveller& who : Travellers) {
        CharacterRecord& character = AddCharacter(nobody, FindFreeName(world, who.name), who.type);
        Goods(world, nobody.Household(), character).Give(ExperienceItem, who.exp);
    }
}

// Someone watched gets an entry in watched only, without Relate. For the rest, this side's entry
// is set after Relate, so that it ends with the memo and the earlier date: 40 days ago means now
// less 40 days.
void Introduce(World& world, CharacterRecord& character, CharacterRecord& other, const Acquaintance& how) {
    int64_t charId = other.info.charProfile.charId;
    DateTime then = world.now - TimeSpan::FromDays(how.daysAgo);
    if (how.relation == Relation::None) {
        character.watched.Set(charId, {how.memo, then});
    } else {
        Relate(world, character, other, how.relation);
        character.friends.Set(charId, {how.relation, how.memo, then});
    }
}

}

void GiveAcquaintances(World& world, CharacterRecord& character) {
    Introduce(world, character, ScriptedHero(world, Tamsin), OldFriend);
    // The account's existence is the sign that the travellers are there. It must come before At
    // below.
    if (!world.realm.accounts.Has(Nobody)) CreateTravellers(world);
    std::vector<CharacterRecord>& others = world.realm.accounts.At(Nobody).households.At(TheirGroup).characters;
    for (size_t i = 0; i < others.size(); ++i) Introduce(world, character, others[i], Travellers[i].acquaintance);
}

}
