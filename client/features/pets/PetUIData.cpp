/*
 * Answers what views ask about a pet by joining its table row, the player's packet and the rows of
 * its level group. Experience is a running total over all levels, so what a level takes is the
 * difference between two neighbouring rows. The buff depends on level and awakening alone, and
 * PetProgress turns level and experience into a bar and a text.
 */
#include "client/features/pets/PetUIData.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// By which an awakened pet exceeds the others.
constexpr int AwakenedLevels = 5;
// Where a pet gets the buff of grown ones.
constexpr int GrownLevel = 15;

Row<PetLevelData> LevelOf(const PetUIData& pet, int level) {
    return DataManager::Get<LoaderPetLevelData>().GetLevelData(pet.petData->PetLevelGroupId, level);
}

// The total at which this level is complete, counted from the pet's beginning and not from the
// level's.
int64_t ExpUpTo(const PetUIData& pet, int level) {
    return CellOf(LevelOf(pet, level), &PetLevelData::AccumulateExp);
}

// At level 14 even an awakened pet has the young buff; from 15 on, awakening decides between the
// other two.
int32_t BuffAt(const PetData& row, int level, bool isAwakened) {
    if (level < GrownLevel) return row.PetStatusEffectId;
    return isAwakened ? row.TranscendStatusEffectId : row.MaxLevelStatusEffectId;
}

}

Row<PetData> PetRow(int32_t petId) {
    return DataManager::Get<LoaderPetData>().GetPetData(petId);
}

void TellOfPet(int32_t petId, std::string_view text) {
    Row<PetData> pet = PetRow(petId);
    if (!pet) return;
    std::string name = UIUtil::GetColoredName(pet->PetRank, PetUIData(*pet).Name());
    UIManager::Instance().ShowSystemMessage(Format("{0}: {1}", name, text));
}

std::string PetUIData::Name() const {
    return Localization::Get(petData->PetName);
}

// The maximum is read from the row of the present level: 20 there means 25 for an awakened pet.
// Callers must take 0 as unknown, not as reached.
int PetUIData::GetMaxLevel(bool isAwakened) const {
    Row<PetLevelData> row = LevelOf(*this, pk.level);
    return row ? row->MaxLevel + (isAwakened ? AwakenedLevels : 0) : 0;
}

int64_t PetUIData::NeededExp() const {
    // If the level is complete at 300 and the pet has 250, it needs 50.
    return ExpUpTo(*this, pk.level) - pk.exp;
}

int64_t PetUIData::LevelSpan() const {
    return ExpUpTo(*this, pk.level) - ExpUpTo(*this, pk.level - 1);
}

bool PetUIData::IsReadyToAwaken() const {
    // A TranscendLevel of 0 rules the awakening out, where the comparison alone would let any
    // level pass.
    return CanAwaken() && petData->TranscendLevel > 0 && pk.level >= petData->TranscendLevel &&
           InventoryManager::Instance().GetItemStackCount(petData->TranscendNeedItemId, true) >=
               petData->TranscendRequireCount;
}

int32_t PetUIData::PetStatusEffectId() const {
    return BuffAt(*petData, pk.level, pk.isAwakening);
}

int32_t PetUIData::PetStatusEffectNextId(bool awaken) const {
    // At level 14 this finds the buff of level 15. Later only an awakening changes the result.
    return BuffAt(*petData, pk.level + 1, awaken || pk.isAwakening);
}

PetProgress::PetProgress(const PetUIData& pet, int level, int64_t exp) {
    int maxLevel = pet.GetMaxLevel();
    if (level >= maxLevel && maxLevel > 0) {
        rate = 1;
        text = "MAX";
        return;
    }
    int64_t before = ExpUpTo(pet, level - 1);
    int64_t span = ExpUpTo(pet, level) - before;
    // Leaves the bar at 0 and the text empty, and keeps the division below from a zero span.
    if (span <= 0) return;
    // For a level from 200 to 300, 250 gives a share of 0.5. Experience below the start counts as
    // 0, and the bar stops at 1.
    double share = static_cast<double>(std::max<int64_t>(exp - before, 0)) / static_cast<double>(span);
    rate = static_cast<float>(std::min(share, 1.0));
    text = share > 0 ? Format("{0:N4}%", share * 100) : "0%";
}

}
