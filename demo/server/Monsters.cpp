/*
 * Steers monsters through idling, hunting and going home. The state is in `hunt`: without it the
 * monster idles, with a prey's id it pursues, and with id 0 it walks home. StepMonster moves this
 * on, Provoke starts or redirects a hunt, and CallOff ends those of a whole zone without healing.
 */
#include "demo/server/Monsters.h"

#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Whom players guard, however far it is, and else the nearest of those in sight.
const Actor* Notice(const Zone& zone, const Actor& monster) {
    const Actor* nearest = nullptr;
    auto sight = static_cast<float>(monster.body->SightRange);
    for (const auto& [zId, actor] : zone.actors) {
        if (actor.isWard && !actor.IsDead()) return &actor;
        float distance = (actor.position - monster.position).Length();
        if (distance >= sight || !IsPrey(zone, monster, actor)) continue;
        // Narrows the search, so a later actor must be closer than this one.
        sight = distance;
        nearest = &actor;
    }
    return nearest;
}

// Its wounds last until then: whoever strikes it on its way home goes on with the same fight.
void Settle(Actor& monster) {
    monster.HP = monster.maxHP;
    monster.hunt.reset();
}

void GoHome(Zone& zone, Actor& monster) {
    // While it cannot move it keeps its prey, so the next step decides anew.
    if (IsKeptFrom(monster, eBuffConfig::Move)) return;
    monster.hunt->preyZid = 0;
    if (!zone.Walk(monster, monster.hunt->home)) Settle(monster);
}

void GoOn(Zone& zone, Actor& monster) {
    if (monster.hunt->preyZid == 0) {
        if (monster.path.empty()) Settle(monster);
        return;
    }
    if (monster.skill) return;
    bool isTooFar = (monster.position - monster.hunt->home).Length() > static_cast<float>(monster.body->AwayRange);
    if (isTooFar || !Pursue(zone, monster)) GoHome(zone, monster);
}

}

void StepMonster(Zone& zone, Actor& monster) {
    if (!monster.IsMonster()) return;
    if (monster.hunt) return GoOn(zone, monster);
    if (monster.body->AggressiveType != eAggressiveType::FirstAttack) return;
    if (const Actor* prey = Notice(zone, monster)) Provoke(monster, *prey);
}

void Provoke(Actor& actor, const Actor& offender) {
    if (!actor.IsMonster()) return;
    // Home is set only when a hunt starts; a new offender changes the prey but not the place to
    // return to.
    if (!actor.hunt) actor.hunt = {.home = actor.position};
    actor.hunt->preyZid = offender.zId;
}

void CallOff(Zone& zone) {
    for (auto& [zId, actor] : zone.actors) {
        if (actor.IsMonster()) actor.hunt.reset();
    }
}

}
