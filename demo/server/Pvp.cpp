/*
 * Keeps track of who hurts whom and turns a death into a record for those who took part. NoteWound
 * collects damage on the victim's body and settles who began. EndDuel empties that collection,
 * makes the killer answer for an unprovoked fight, and stores through Tell and Remember how each
 * participant saw it. FindBattle later finds such a record by its serial, and Taunt tells those
 * concerned about it.
 */
#include "demo/server/Pvp.h"

#include "client/core/util/BitFlag.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderAreaLatticeData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/Contents.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Propensity.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

constexpr size_t RememberedBattles = 50;
constexpr TimeSpan WoundTime(60 * TimeSpan::TicksPerSecond);

// Others see for a while that it attacks players who have done it nothing.
void Mark(Actor& attacker, const Actor& victim, DateTime now) {
    // The victim's grade sets how long the mark lasts, and 0 means that striking such a victim
    // leaves none. A further blow counts the time from now again.
    Row<PropensityGradeData> grade = GradeOf(victim.profile);
    if (grade->DuelstateTimeSec == 0) return;
    attacker.duelEnd = now + TimeSpan::FromSeconds(grade->DuelstateTimeSec);
    BitFlag::Set(attacker.news.changes, eUserActorDirtyFlag::PurpleMan);
}

bool IsFriend(const CharacterRecord& character, int64_t charId) {
    const FriendRecord* other = character.friends.Find(charId);
    return other && other->relation == eFriendReserveType::Completed;
}

bool IsInGuildOf(const CharacterRecord& character, const CharacterRecord& other) {
    return character.guild.id != 0 && character.guild.id == other.guild.id;
}

// None for those whom the two do not concern. The loser may have been deleted since.
eTauntTargetType SideOf(const CharacterRecord& character, const CharacterRecord& winner, int64_t loserId,
                        const CharacterRecord* loser) {
    using enum eTauntTargetType;
    // The first match wins, so the order ranks the ties. A guild mate of the winner who is also
    // the loser's friend gets WinnerGuild. A loser who is null matches nobody here, but its
    // friends are still found by the id.
    if (&character == &winner) return Winner;
    if (&character == loser) return Loser;
    if (IsInGuildOf(character, winner)) return WinnerGuild;
    if (IsFriend(character, winner.info.charProfile.charId)) return WinnerFriend;
    if (loser && IsInGuildOf(character, *loser)) return LoserGuild;
    return IsFriend(character, loserId) ? LoserFriend : None;
}

}

bool IsProtected(const Zone& zone, const Actor& actor) {
    int area = Tables::Get<LoaderAreaLatticeData>().GetAreaId(zone.data.Id, ToVector3(actor.position));
    eAreaType type = CellOf(zone.data.AreaSettings[area], &AreaSettingData::AreaType);
    return type == eAreaType::Town || type == eAreaType::Safety;
}

bool CanDuel(const Zone& zone, const Actor& one, const Actor& other) {
    if (&one == &other || IsProtected(zone, one) || IsProtected(zone, other)) return false;
    // Whoever has left the game may still stand there.
    auto player = zone.world.players.find(one.profile.uId);
    // One look is enough, as a party that holds both is found from either side. Without a player
    // there is no party that could forbid the fight.
    const Party* party = player == zone.world.players.end() ? nullptr : zone.world.parties.Of(player->second);
    return !party || !party->Find(other.profile.charId);
}

void ForgetOldWounds(Actor& actor, DateTime now) {
    // A wound whose last blow is exactly 60 seconds old still counts.
    std::erase_if(actor.wounds, [now](const auto& entry) { return now > entry.second.last + WoundTime; });
}

void NoteWound(Zone& zone, Actor& attacker, Actor& victim, int32_t damage) {
    if (!attacker.IsPlayer() || !victim.IsPlayer() || &attacker == &victim) return;
    DateTime now = zone.world.now;
    // Old wounds on both sides must go first, or a fight long over would make a new attack look
    // like an answer.
    ForgetOldWounds(attacker, now);
    ForgetOldWounds(victim, now);
    auto [found, isFirst] = victim.wounds.try_emplace(attacker.profile.charId);
    Wound& wound = found->second;
    // Settled once, with the first blow of this attacker. If A strikes B, B's entry for A is
    // unprovoked; when B strikes back, A's entry for B is not, because B already bears a wound
    // from A.
    if (isFirst) wound.isUnprovoked = !attacker.wounds.contains(victim.profile.charId);
    wound.damage += damage;
    // A miss with a damage of 0 also keeps the fight alive.
    wound.last = now;
    if (wound.isUnprovoked) Mark(attacker, victim, now);
}

void EndDuel(Zone& zone, Player& killer, Player& victim) {
    World& world = zone.world;
    // Taking the wounds out of the body leaves the victim with none, while the local map still
    // serves the rest of this method.
    std::map<int64_t, Wound> wounds = std::exchange(victim.Body().wounds, {});
    // If they meet again, that is another fight.
    killer.Body().wounds.erase(victim.place.charId);
    CharacterRecord& winner = killer.Hero();
    CharacterRecord& loser = victim.Hero();
    // If the killer has left no wound, this adds an empty one: no damage, and nothing to answer
    // for.
    const Wound& last = wounds[killer.place.charId];
    if (last.isUnprovoked) AnswerForKill(winner, loser);

    std::vector<CharacterRecord*> helpers;
    BattleRecord battle{.fighters = {Describe(Portray(loser), eBattleResult::Lose, 0),
                                     Describe(Portray(winner), eBattleResult::Win, last.damage)}};
    for (const auto& [charId, wound] : wounds) {
        // Whoever has merely missed did not help, and a character that is no longer found is left
        // out.
        CharacterRecord* helper = wound.damage == 0 ? nullptr : FindCharacter(world, charId);
        if (!helper || helper == &winner) continue;
        helpers.push_back(helper);
        battle.fighters.push_back(Describe(Portray(*helper), eBattleResult::Assist, wound.damage));
    }
    // The victim's lastDeath must be filled before this call, as the drops are copied from it.
    for (const ItemPacket& item : victim.lastDeath.dropItemIds) {
        battle.drops.push_back({item.itemId, item.enchantLevel});
    }
    // Tell takes the battle by value, so everyone gets a copy with the same fighters and drops but
    // a summary of its own. The battle must therefore be complete before the first call.
    auto remember = [&](CharacterRecord& character, eBattleResult part, const CharacterRecord& other) {
        Remember(world, character, Tell(battle, part, Portray(other), world.now));
        // The menu shows that there is something new.
        const Player* player = FindPlayerOf(world, character.info.charProfile.charId);
        if (player) player->Send(SC_ContentNotify{{{.type = eContentNotifyType::PvpHistory}}});
    };
    ++winner.pvp.counts.kills;
    remember(winner, eBattleResult::Win, loser);
    ++loser.pvp.counts.deaths;
    remember(loser, eBattleResult::Lose, winner);
    for (CharacterRecord* helper : helpers) {
        ++helper->pvp.counts.assists;
        // For a helper the other one is the loser, not the killer.
        remember(*helper, eBattleResult::Assist, loser);
    }
}

PvpHistoryPacket Describe(const Champion& fighter, eBattleResult part, double damage) {
    return {.battleResult = part,
            .name = fighter.name,
            .classType = static_cast<int32_t>(fighter.type),
            .guildName = fighter.guild.name,
            .crestId = fighter.guild.crestId,
            .damage = damage};
}

BattleRecord Tell(BattleRecord battle, eBattleResult part, const Champion& other, DateTime end) {
    battle.otherCharId = other.id;
    // This replaces the whole summary, and the serial with it, so Remember has to come after Tell.
    battle.summary = {.BattleEndTime = end,
                      .name = other.name,
                      .classType = static_cast<int32_t>(other.type),
                      .guildName = other.guild.name,
                      .crestId = other.guild.crestId,
                      .battleResult = part};
    // The winner can react once, the loser as often as the constant says. A helper keeps the
    // default.
    if (part == eBattleResult::Win) battle.summary.reactionCount = 1;
    if (part == eBattleResult::Lose) {
        battle.summary.reactionCount =
            static_cast<uint8_t>(Tables::Get<LoaderConstantConfig>().Expect("PVPRevengeCount").Value1);
    }
    return battle;
}

BattleRecord& Remember(World& world, CharacterRecord& character, BattleRecord battle) {
    std::vector<BattleRecord>& battles = character.pvp.battles;
    // New ones go to the end, so the oldest is at the front. With 50 stored, the first goes and
    // the new one is the 50th again. The reference that is returned holds until the list changes.
    if (battles.size() >= RememberedBattles) battles.erase(battles.begin());
    // The counter belongs to the realm, so two characters' records of the same fight have
    // different serials.
    battle.summary.historySerial = ++world.realm.lastBattle;
    return battles.emplace_back(std::move(battle));
}

BattleRecord& FindBattle(CharacterRecord& character, int64_t serial) {
    auto* found =
        FindBy(character.pvp.battles, serial, [](const BattleRecord& battle) { return battle.summary.historySerial; });
    if (!found) throw Refusal(Result::Pvp_NotFoundHistory);
    return *found;
}

// The battle has to be the winner's own record, as its other character is taken for the loser.
// That one's name comes from the summary, which still has it when the character is gone.
void Taunt(World& world, const CharacterRecord& winner, const BattleRecord& battle) {
    const CharacterRecord* loser = FindCharacter(world, battle.otherCharId);
    for (const auto& [uId, player] : world.players) {
        // Hero would throw for a player without a character in the game.
        if (!player.IsInGame()) continue;
        eTauntTargetType side = SideOf(player.Hero(), winner, battle.otherCharId, loser);
        if (side == eTauntTargetType::None) continue;
        player.Send(SC_PvpHistoryTaunt{Result::Success, winner.info.charProfile.name, battle.summary.name, side});
    }
}

}
