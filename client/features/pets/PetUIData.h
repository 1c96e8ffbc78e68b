#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/data/Row.h"
#include "client/data/records/Pet.h"
#include "client/protocol/Pet.h"

namespace vanta {

// Null for an id that the table lacks.
Row<PetData> PetRow(int32_t petId);
// A message with its name, and what has become of it.
void TellOfPet(int32_t petId, std::string_view text);

// A kind of pet as views show it, whether the player has it or not.
struct PetUIData {
    Row<PetData> petData;
    // The player's own.
    bool isRegist = false;
    PetPacket pk;

    // One that the player lacks, as it would begin.
    explicit PetUIData(const PetData& row) : petData(&row), pk{.petId = row.Id, .level = 1} {}
    PetUIData(const PetData& row, const PetPacket& pet) : petData(&row), isRegist(true), pk(pet) {}

    int32_t PetId() const { return petData->Id; }
    int64_t ListKey() const { return PetId(); }
    std::string Name() const;

    bool HasLevels() const { return petData->PetLevelGroupId != 0; }
    // The last one that it can reach; one that is awakened gets further. 0 if its group does not know its level.
    int GetMaxLevel(bool isAwakened) const;
    int GetMaxLevel() const { return GetMaxLevel(pk.isAwakening); }
    bool IsMaxLevel() const { return !HasLevels() || (GetMaxLevel() > 0 && pk.level >= GetMaxLevel()); }
    // What it still needs to complete its level.
    int64_t NeededExp() const;
    // All that its level takes.
    int64_t LevelSpan() const;

    // It could be awakened some day,
    bool CanAwaken() const { return petData->TranscendNeedItemId > 0 && !pk.isAwakening; }
    // and the bag has what that takes now.
    bool IsReadyToAwaken() const;

    // The buffs by which it helps its owner: its present one, and that of its next level or of its awakening.
    int32_t PetStatusEffectId() const;
    int32_t PetStatusEffectNextId(bool awaken) const;
};

// How far a pet is into one of its levels.
struct PetProgress {
    // From 0 to 1.
    float rate = 0;
    std::string text;

    PetProgress(const PetUIData& pet, int level, int64_t exp);
};

}
