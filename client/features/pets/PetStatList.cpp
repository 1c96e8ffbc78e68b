/*
 * Turns the stats of a pet's buff into lines, where a line is a function that fills one card. Show
 * and ShowNext build the lines anew, and Reload then lets the card list call them by index, so
 * _lines must stay as it is until the next reload.
 */
#include "client/features/pets/PetStatList.h"

#include "client/combat/StatUtil.h"
#include "engine/base/Lists.h"

namespace vanta {

using StatUtil::StatsOfBuff;

namespace {

// Null if it is not among them.
const StatOption* FindStat(const StatOptions& options, const StatOption& like) {
    return FindBy(options, like.Data, &StatOption::Data);
}

}

void PetStatList::Show(const PetUIData& pet) {
    _lines.clear();
    bool isYoung = pet.PetStatusEffectId() == pet.petData->PetStatusEffectId;
    const StatOptions& young = StatsOfBuff(pet.petData->PetStatusEffectId);
    for (const StatOption& option : StatsOfBuff(pet.PetStatusEffectId())) {
        const StatOption* known = FindStat(young, option);
        // A stat stays plain if the young buff has it too and both values are above 0: 5 then and
        // 8 now is plain, 0 then and 8 now is highlighted.
        Add(option, !isYoung && !(known && known->Value > 0 && option.Value > 0));
    }
    Reload();
}

void PetStatList::ShowNext(const PetUIData& pet, bool awaken) {
    int32_t nextId = pet.PetStatusEffectNextId(awaken);
    // Levels that share a buff, such as 3 and 4, leave nothing to compare.
    if (nextId == 0 || nextId == pet.PetStatusEffectId()) return Show(pet);
    _lines.clear();
    const StatOptions& present = StatsOfBuff(pet.PetStatusEffectId());
    const StatOptions& next = StatsOfBuff(nextId);
    for (const StatOption& option : present) {
        const StatOption* later = FindStat(next, option);
        // The line runs later, so it holds copies. A stat that the next buff lacks gets no line.
        if (later) _lines.emplace_back([option, to = later->Value](UICardSEModule& card) { card.Set(option, to); });
    }
    for (const StatOption& option : next) {
        if (!FindStat(present, option)) Add(option, true);
    }
    Reload();
}

void PetStatList::Add(const StatOption& option, bool isHighlighted) {
    _lines.emplace_back([=](UICardSEModule& card) { card.Set(option, isHighlighted); });
}

void PetStatList::Reload() {
    _cards.OnReloaded = [this](int index, UICardSEModule& card) { _lines[index](card); };
    _cards.Reload(static_cast<int>(_lines.size()));
}

}
