/*
 * Looks up how the client treats a quest's goals in a constant table with one row for each
 * sub-type it knows. Of returns a reference to a row, or to one shared default if there is none,
 * so the result stays valid and needs no null test.
 */
#include "client/data/QuestGoalKind.h"

#include "client/Namespace.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using enum eSubType;
using enum QuestGoalKind::eTargets;
using enum QuestGoalKind::ePlay;

// A row names only what differs from the defaults of the struct: without play the character just
// approaches, and without the flags the targets are neither marked nor speak. KillZoneMonster, for
// instance, fights like KillMonster but marks nobody. The initializers must keep the order of the
// fields.
constexpr QuestGoalKind Kinds[] = {
    {.type = InteractionNPC, .targets = Partners, .play = Talk, .marksTargets = true, .isSpokenOf = true},
    {.type = InteractionProp, .targets = Partners, .play = Talk, .marksTargets = true},
    {.type = KillMonster, .targets = Victims, .play = Fight, .marksTargets = true, .isSpokenOf = true},
    {.type = KillObject, .targets = Victims, .play = Break, .marksTargets = true, .isSpokenOf = true},
    {.type = PlayerKill, .targets = Victims},
    {.type = AllKillMonster, .targets = Victims, .play = Fight},
    {.type = KillZoneMonster, .targets = Victims, .play = Fight},
    {.type = killPunitiveMonster, .targets = Victims},
    {.type = KillSDungeonMonster, .targets = Victims},
    {.type = ItemGain, .targets = Victims, .play = Fight, .marksTargets = true, .isSpokenOf = true},
    {.type = VisitZone, .targets = Partners},
    {.type = VisitTrigger, .targets = Partners, .play = Visit},
    {.type = VisitGuard, .targets = Partners},
    {.type = ProtectionNPC, .targets = Partners},
    {.type = ProtectionObject, .targets = Partners},
    {.type = GuildDonation, .targets = Partners},
    {.type = ItemCrafting, .targets = Partners},
    {.type = ItemEnchant, .targets = Partners},
    {.type = ItemResolve, .targets = Partners},
    {.type = ItemUse, .targets = Partners},
    {.type = PetMix, .targets = Partners},
    {.type = DailyDungeon, .targets = Partners},
    {.type = BuyItem, .targets = Partners},
};

}

const QuestGoalKind& QuestGoalKind::Of(eSubType type) {
    // Its type is the zero value, not the one that was asked for.
    static constexpr QuestGoalKind other;
    const QuestGoalKind* kind = FindBy(Kinds, type, &QuestGoalKind::type);
    return kind ? *kind : other;
}

}
