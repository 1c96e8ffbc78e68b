/*
 * Records which morphs a character has and wears one as a buff on the player's body. Nothing else
 * here says that it is morphed, so EndMorph finds the buff by its non-zero morphGroupId. AddMorph
 * has to come before Morph, which refuses a group that is not on record.
 */
#include "demo/server/Morphs.h"

#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "demo/server/Characters.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

const MorphData& RowFor(const CharacterRecord& character, int32_t groupId) {
    Row<MorphData> row = Tables::Get<LoaderMorphData>().GetMorphData(groupId, ClassOf(character));
    if (!row) throw Refusal(Result::NotFoundMorphEntity);
    return *row;
}

}

void AddMorph(CharacterRecord& character, int32_t groupId) {
    // Called for its Refusal alone, so that a group without a row for this class does not get on
    // record.
    RowFor(character, groupId);
    if (MorphPacket* morph = character.morphs.Find(groupId)) {
        ++morph->stack;
    } else {
        character.morphs.Add(groupId, {.morphGroupId = groupId});
    }
}

void Morph(Player& player, int32_t groupId) {
    if (!player.Hero().morphs.Has(groupId)) throw Refusal(Result::CannotMorphByNotAdded);
    Row<SkillBuff> buff = Tables::Get<LoaderSkillBuff>().GetSkillBuff(RowFor(player.Hero(), groupId).StatusEffectId);
    GiveBuff(player.CurrentZone(), player.Body(), {.row = buff, .morphGroupId = groupId});
}

void EndMorph(Player& player) {
    Actor& body = player.Body();
    auto* buff = FindIf(body.buffs, [](const Buff& each) { return each.morphGroupId != 0; });
    if (!buff) throw Refusal(Result::NotMorphing);
    EndBuffsOfGroup(player.CurrentZone(), body, buff->row->skillBuffGroupID);
}

}
