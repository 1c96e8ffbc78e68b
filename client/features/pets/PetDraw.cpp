/*
 * Decides from the ranks of the drawn pets and of the materials how a draw is presented: whether
 * it promises something, whether the player opens a pet and whether it is announced.
 */
#include "client/features/pets/PetDraw.h"

#include <algorithm>

#include "client/features/pets/PetUIData.h"

namespace vanta {
namespace {

eItemRank RankOf(int32_t petId) {
    return CellOf(PetRow(petId), &PetData::PetRank);
}

eItemRank BestRank(const std::vector<int32_t>& pets) {
    eItemRank best{};
    for (int32_t petId : pets) best = std::max(best, RankOf(petId));
    return best;
}

}

bool PetDraw::IsPromising() const {
    if (type == ePetDrawResultType::Change || type == ePetDrawResultType::SpecialChange) {
        return pickType != ePetSpecialPickActionType::Change;
    }
    eItemRank best = BestRank(pets);
    // After a combination, the best result has to outrank the best material: Epic from Rare
    // counts, Epic from Epic does not.
    return best >= eItemRank::Rare && (type == ePetDrawResultType::Draw || BestRank(materials) < best);
}

bool PetDraw::IsOpenedByPlayer(const PetData& pet) const {
    if (pet.PetRank < eItemRank::Rare) return false;
    if (type == ePetDrawResultType::SpecialChange) return pickType != ePetSpecialPickActionType::Change;
    // One lower material is enough here, unlike in IsPromising. A material without a row does not
    // count as lower.
    auto isLower = [&](int32_t material) { return PetRow(material) && RankOf(material) < pet.PetRank; };
    return type == ePetDrawResultType::Draw ||
           (type == ePetDrawResultType::Composite && std::ranges::any_of(materials, isLower));
}

bool PetDraw::IsAnnounced(const PetData& pet) const {
    return pet.PetRank == eItemRank::Rare ||
           (pet.PetRank > eItemRank::Rare && type == ePetDrawResultType::SpecialChange);
}

}
