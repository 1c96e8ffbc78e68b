/*
 * Changes the health and mana of actors outside of blows, lets them recover, and carries out
 * deaths and returns. ChangeHealth tells the zone of the new values and hands over to Die once no
 * health is left. Die stops whatever the actor was doing and then takes one of two ways: a player
 * suffers losses and hears of them, while any other victim brings experience and a reward if a
 * player has killed it. Revive later refills the actor and moves it to the zone's place of return.
 */
#include "demo/server/Health.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Losses.h"
#include "demo/server/Propensity.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// This share of everything returns each time, while there is no fight.
constexpr float RestingShare = 0.1f;

// What each further member adds to the experience that a party shares.
constexpr float PartyBonus = 0.2f;

// Whoever has left the zone since has none.
Player* PlayerOf(const Zone& zone, const Actor& body) {
    auto player = zone.world.players.find(body.profile.uId);
    // The user may be in the world with another body by now, so the zId has to match, too.
    bool isThere =
        player != zone.world.players.end() && player->second.IsAt(Stage::Zone) && player->second.place.zId == body.zId;
    return isThere ? &player->second : nullptr;
}

Destination PlaceOfReturn(const Zone& zone) {
    return FollowLink(zone.world, zone.data.TeleportLinkId, zone.instance);
}

// The client lets a character die only by a blow; this one belongs to no action.
void TellDeath(Zone& zone, const Actor& actor, int32_t senderZid) {
    zone.Tell({.actionType = eBattleActionType::Damage,
               .senderZid = senderZid,
               .receiverZid = actor.zId,
               .mpValue = actor.MP,
               .flag = static_cast<int32_t>(eBattleDamageActionFlag::Dead),
               .targetPos = actor.ToCharacter().position});
}

void TellOfDeath(Zone& zone, Player& player, const Actor* killer) {
    // First the blow.
    zone.TellResults();
    // Whoever leaves the zone now comes back there, except for those who are on their way to another one.
    if (!player.place.isLeaving) KeepPlace(player.Hero(), PlaceOfReturn(zone));
    SC_DeadInfo news;
    if (killer) news.attackerName = killer->profile.name;
    for (const ItemPacket& loss : LoseByDeath(player, killer)) {
        if (loss.itemId == ExperienceItem) {
            // Experience is listed among the lost items, but is reported as a number with its sign
            // turned: a count of 500 lowers dropExp by 500.
            news.dropExp -= loss.count;
        } else {
            news.dropItemIds.push_back(loss);
        }
    }
    player.lastDeath = news;
    player.Send(news);
}

// It counts for all of them.
void ShareKill(const std::vector<Player*>& killers, const Actor& victim) {
    auto count = static_cast<float>(killers.size());
    // A party gets more in total, but less per head. With a DropExp of 1000, one player gets 1000,
    // while three share 1000 * 1.4 and get about 467 each, before their own rates apply.
    float share = static_cast<float>(victim.body->DropExp) * (1 + PartyBonus * (count - 1)) / count;
    for (Player* player : killers) {
        float gain = Stats(player->Body()).Factor(eStatType::KillGainExpRatePer);
        Goods(*player).Give(ExperienceItem, std::lround(share * gain));
        Atone(player->Hero(), *victim.body);
        if (!player->IsScripted()) Deeds(*player).Kill(victim);
    }
}

}

// Carries the values as they are now, not the change, so it also serves after a loss.
void TellHealth(Zone& zone, const Actor& actor, int32_t senderZid) {
    zone.Tell({.actionType = eBattleActionType::Heal,
               .senderZid = senderZid,
               .receiverZid = actor.zId,
               .hpValue = actor.HP,
               .mpValue = actor.MP});
}

void ChangeHealth(Zone& zone, Actor& actor, int32_t HP, int32_t MP, int32_t senderZid) {
    // The dead cannot be healed this way. Only Revive brings them back.
    if (actor.IsDead()) return;
    int32_t before = actor.HP;
    actor.HP = std::clamp(actor.HP + HP, 0, actor.maxHP);
    actor.MP = std::clamp(actor.MP + MP, 0, actor.maxMP);
    if (actor.HP < before) {
        auto sender = zone.actors.find(senderZid);
        // What counts is the health really lost. With 30 left, a change of -50 stops at 0 and is
        // noted as a wound of 30. A sender who is no longer in the zone gets no wound noted.
        if (sender != zone.actors.end()) NoteWound(zone, sender->second, actor, before - actor.HP);
        zone.Tell({.actionType = eBattleActionType::DotDamage,
                   .senderZid = senderZid,
                   .receiverZid = actor.zId,
                   .hpValue = actor.HP,
                   .mpValue = actor.MP});
    }
    if (!actor.IsDead()) return TellHealth(zone, actor, senderZid);
    // The zone hears of the death before Die clears up, so the news comes ahead of losses and
    // rewards.
    TellDeath(zone, actor, senderZid);
    Die(zone, actor, senderZid);
}

void Recover(Zone& zone, Actor& actor) {
    DateTime now = zone.world.now;
    if (actor.IsDead() || now < actor.nextRecovery) return;
    // Set even if there is nothing to recover, so an actor hurt right afterwards still waits for
    // the next turn.
    actor.nextRecovery =
        now + TimeSpan::FromSeconds(Tables::Get<LoaderConstantConfig>().Expect("StatRegenTime").Value1);
    if (actor.HP == actor.maxHP && actor.MP == actor.maxMP) return;
    Stats stats(actor);
    bool isResting = !actor.IsFighting(now);
    // Fractions are dropped: a maximum of 1005 returns 100 each time, and one below 10 nothing.
    auto rest = [isResting](int32_t whole) {
        return isResting ? static_cast<int32_t>(static_cast<float>(whole) * RestingShare) : 0;
    };
    // A burden keeps them from returning, and takes nothing.
    actor.HP = std::min(actor.maxHP, actor.HP + std::max(0, stats[eStatType::HpRegen] + rest(actor.maxHP)));
    actor.MP = std::min(actor.maxMP, actor.MP + std::max(0, stats[eStatType::MpRegen] + rest(actor.maxMP)));
    if (actor.IsPlayer()) TellHealth(zone, actor, actor.zId);
}

void Die(Zone& zone, Actor& actor, int32_t killerZid) {
    // Callers need not have brought the health to 0 themselves.
    actor.HP = 0;
    actor.skill.reset();
    actor.hunt.reset();
    actor.path.clear();
    actor.isWalking = false;
    actor.deathTime = zone.world.now;
    EndBuffsOfTheDead(zone, actor);

    auto found = zone.actors.find(killerZid);
    const Actor* killer = found == zone.actors.end() ? nullptr : &found->second;
    // Null if the killer is gone or is not a player. A player who dies still suffers the losses
    // then, but other victims bring nothing.
    Player* player = killer ? PlayerOf(zone, *killer) : nullptr;
    if (Player* victim = PlayerOf(zone, actor)) {
        TellOfDeath(zone, *victim, killer);
        if (player && player != victim) EndDuel(zone, *player, *victim);
        // Comes after the losses and the end of the duel. The same body goes on after Revive, and
        // must not take old wounds or a duel into its next fight.
        actor.wounds.clear();
        actor.duelEnd = {};
        return;
    }
    if (!player) return;
    zone.world.hiddenBoss.CountKill(zone, actor);
    // Experience goes to the party members near the killer, whereas the reward is dropped for the
    // killer.
    ShareKill(zone.world.parties.Near(*player), actor);
    DropReward(zone, actor, *player);
}

void Revive(Zone& zone, Actor& actor) {
    actor.HP = actor.maxHP;
    actor.MP = actor.maxMP;
    // The fight is over, and its client is told so with its return.
    actor.lastBlow = {};
    actor.battleState = eBattleState::Normal;
    // The same place that TellOfDeath has kept for a player who leaves instead of returning, so
    // both ways end there.
    actor.JumpTo(PlaceOfReturn(zone).place, ArrivalAngle);
}

}
