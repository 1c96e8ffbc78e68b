// The pets: what they eat and learn, what becomes of three of them, and which of the drawn ones the player keeps. How
// they come is in ItemUse.cpp and CashStore.cpp.
//
// A test presets `world.dice` for each chance that is taken: awakening succeeds below its share; a skill, a pet and the
// outcome of a combination are drawn from their lists, 0 being the first.

#include "demo/server/Pets.h"

#include <algorithm>
#include <iterator>
#include <set>

#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/pet/LoaderPetMixData.h"
#include "client/data/loaders/pet/LoaderPetMixdrawData.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/pet/LoaderPetSpecialdrawData.h"
#include "demo/server/Chance.h"
#include "demo/server/Deeds.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// Favorite places run from 1 to 9. A pet with 0 has none.
constexpr int32_t LastFavorite = 9;
// The lowest level at which a pet's skill can be changed.
constexpr int32_t SkillLevel = 10;
// Scales a share from the dice to the per cent in which the tables give the chance of awakening.
constexpr int32_t WholeShare = 100;
// Has two uses that must agree: Redraw stops at this count, and PickInstead demands it.
constexpr int32_t RedrawsForPick = 5;
// What one pick costs, in combinations of one rank.
constexpr int64_t MixesForPick = 20;

SC_PetInfo TellPets(Player& player, const CS_PetInfo&) {
    Pets pets(player);
    // Done before the list is made, so that the reply already shows the outcome. The request is
    // also taken at Stage::Game, where the player may not be in a zone yet, and then this step is
    // skipped.
    if (player.IsAt(Stage::Zone)) pets.AcceptExpired();
    return pets.List();
}

// The reference leads into the player's record. Callers change the pet through it, and the change
// stays.
PetPacket& FindPet(Player& player, int32_t petId) {
    PetPacket* pet = Pets(player).Find(petId);
    if (!pet) throw Refusal(Result::NotFoundPetEntity);
    return *pet;
}

// All of them, or none. Two may change places.
SC_PetFavorites MoveFavorites(Player& player, const CS_PetFavorites& request) {
    for (const PetFavoriteData& move : request.favoritePacketList) {
        // Only a move that sets a place needs a valid one. For a removal the position is ignored.
        bool isPlace = move.favoritePos >= 1 && move.favoritePos <= LastFavorite;
        if (!move.isRemove && !isPlace) throw Refusal(Result::InvalidPetFavoritePosition);
        // Each move is written without a look at the other pets. Were clashes refused here, two
        // pets could never swap places 1 and 2, since the first move lands on a place that is
        // still taken.
        FindPet(player, move.favoritePetId).favoritePos = move.isRemove ? 0 : move.favoritePos;
    }
    // Judged once all moves are written, over all owned pets and not only the moved ones. After a
    // swap of 1 and 2 both places are taken once, and it passes. A pet moved to 3 while another
    // one stays there is refused.
    std::set<int32_t> taken;
    for (const auto& [id, pet] : player.Hero().pets.owned) {
        // Places of 0 are skipped, as many pets may have none. The second part of insert's result
        // is false if the place was in the set before.
        if (pet.favoritePos != 0 && !taken.insert(pet.favoritePos).second) {
            throw Refusal(Result::DuplicatedFavoritePosition);
        }
    }
    return {Result::Success, request.favoritePacketList};
}

SC_PetCancel Dismiss(Player& player, const CS_PetCancel&) {
    return {Pets(player).Dismiss() ? Result::Success : Result::NotSummonedPet};
}

// No more than it can still use.
void Feed(Player& player, PetPacket& pet, const CS_PetItemAction& request) {
    Row<ItemData> food = Tables::Get<LoaderItemData>().GetItemData(request.itemId);
    if (!food || food->ItemType != eItemType::PetLevelMaterial) throw Refusal(Result::InvalidPetMaterial);
    // A count below 1 would make the eaten amount below zero or negative, and experience would be
    // taken away.
    if (request.itemCount < 1) throw Refusal(Result::InvalidAmount);
    // A pet that needs nothing more is refused before any food is taken. The rounding below also
    // relies on at least 1 missing.
    int64_t missing = Pets(player).MissingExp(pet);
    if (missing <= 0) throw Refusal(Result::CannotAcquireExpPet);
    // The food's ItemFunction is the key of the row that says how much experience one piece gives.
    int64_t exp = Tables::Get<LoaderPetLevelData>().GetExpData(food->ItemFunction)->ExpAmount;
    // Divides and rounds up. With 250 missing and 100 per piece, 249 / 100 + 1 is 3; with 200
    // missing it is 2. Of 10 offered pieces only these are taken, and of 1 offered just that one.
    int64_t eaten = std::min<int64_t>(request.itemCount, (missing - 1) / exp + 1);
    if (!Goods(player).TakeAny(request.itemId, eaten)) throw Refusal(Result::NotEnoughMaterial);
    // The last piece may give more than is missing: 3 pieces of 100 raise by 300 where 250 were
    // needed.
    Pets(player).Raise(pet, eaten * exp);
}

// Returns whether it has succeeded. The stones are gone either way.
bool Awaken(Player& player, PetPacket& pet, const CS_PetItemAction& request) {
    const PetData& row = Pets::RowOf(pet.petId);
    if (!row.PetTranscend) throw Refusal(Result::NotAwakeningPet);
    if (pet.isAwakening) throw Refusal(Result::AlreadyAwakenPet);
    if (pet.level < row.TranscendLevel) throw Refusal(Result::CannotAwakenPetByLevel);
    if (request.itemId != row.TranscendNeedItemId) throw Refusal(Result::InvalidPetMaterial);
    // Taken after the checks of pet and item, but before the dice, so a failed try costs the same
    // as a successful one.
    if (!Goods(player).TakeAny(row.TranscendNeedItemId, row.TranscendRequireCount)) {
        throw Refusal(Result::NotEnoughMaterial);
    }
    // A share of 0.25 gives 25, which succeeds if TranscendProp is 30. An equal value fails: 0.5
    // against 50 is no success.
    pet.isAwakening = player.world.dice.Share() * WholeShare < row.TranscendProp;
    // Renew is needed only if the pet has changed; after a failed try it is as before.
    if (pet.isAwakening) Pets(player).Renew(pet);
    return pet.isAwakening;
}

// Another one than it has.
void TeachSkill(Player& player, PetPacket& pet, const CS_PetItemAction& request) {
    const PetData& row = Pets::RowOf(pet.petId);
    // Pets without a list of skills have nothing to draw from, whatever their level.
    if (row.PetSkill.empty() || pet.level < SkillLevel) throw Refusal(Result::CannotChangeSkillPet);
    if (request.itemId != row.SkillNeedItemId) throw Refusal(Result::InvalidPetSkillChangeItem);
    if (!Goods(player).TakeAny(row.SkillNeedItemId, row.SkillNeedItemCount)) {
        throw Refusal(Result::NotEnoughPetSkillChangeItemCount);
    }
    // A copy, because the next step sets one chance to 0, and the table's row must stay as it is
    // for others.
    std::vector<float> chances = row.PetSkillProp;
    auto known = std::ranges::find(row.PetSkill, pet.selectedBuffId);
    // The present skill cannot be drawn again: with chances of 50, 30 and 20 and the second skill
    // known, the draw runs on 50, 0 and 20. If there is only one skill, its chance stays, or
    // nothing could be drawn. A pet whose skill is not in the list draws from all.
    if (known != row.PetSkill.end() && row.PetSkill.size() > 1) chances.at(known - row.PetSkill.begin()) = 0;
    // The drawn place is an index into both lists, so PetSkill and PetSkillProp must have the same
    // order.
    pet.selectedBuffId = row.PetSkill.at(DrawPlace(player.world.dice, chances));
    Pets(player).Renew(pet);
}

SC_PetItemAction UseOnPet(Player& player, const CS_PetItemAction& request) {
    PetPacket& pet = FindPet(player, request.targetPetId);
    // Stays false for food and skills. For an awakening it tells the client whether the dice were
    // kind, since a failed one is still a Success.
    bool hasAwakened = false;
    switch (request.actionType) {
        case ePetItemActionType::Exp:
            Feed(player, pet, request);
            break;
        case ePetItemActionType::Transcend:
            hasAwakened = Awaken(player, pet, request);
            break;
        case ePetItemActionType::SkillChange:
            TeachSkill(player, pet, request);
            break;
        default:
            throw Refusal(Result::InvalidPetItemActionType);
    }
    return {Result::Success, pet, request.actionType, hasAwakened};
}

// Takes a spare copy of each. Returns the rank that all of them have.
eItemRank TakeCopies(Player& player, const std::vector<PetCompositeUnit>& units) {
    // The first pet sets the rank, and all later ones, in every unit, must match it. If no pet is
    // named, the rank keeps its initial value.
    eItemRank rank{};
    for (const PetCompositeUnit& unit : units) {
        for (int32_t petId : unit.petIdList) {
            const PetData& row = Pets::RowOf(petId);
            if (rank == eItemRank::None) rank = row.PetRank;
            if (!row.PetMix || row.PetRank != rank) throw Refusal(Result::InvalidComposePetRank);
            // Lowers the stack before looking at it, so a pet that is named several times is
            // counted each time. With a stack of 1 and two mentions it goes to 0, then to -1, and
            // is refused.
            if (--FindPet(player, petId).stack < 0) throw Refusal(Result::NotEnoughMaterial);
        }
    }
    return rank;
}

SC_PetComposite Combine(Player& player, const CS_PetComposite& request) {
    const std::vector<PetCompositeUnit>& units = request.petCompositeUnitList;
    eItemRank rank = TakeCopies(player, units);
    Row<PetMixData> mix = Tables::Get<LoaderPetMixData>().GetPetMixData(rank);
    // An empty request has no rank and so ends here, too. It gets the refusal about the count, the
    // others that about the rank.
    if (!mix) throw Refusal(units.empty() ? Result::InvalidComposePetCount : Result::InvalidComposePetRank);
    PetsRecord& pets = player.Hero().pets;
    // Counts units, not pets: three combinations of rare pets add 3. Only these two ranks are
    // counted, and PickForMixes spends what has been gathered here.
    if (rank == eItemRank::Rare) pets.rareMixes += std::ssize(units);
    if (rank == eItemRank::Epic) pets.epicMixes += std::ssize(units);

    SC_PetComposite reply{.result = Result::Success,
                          .accPetCompositeRareCount = pets.rareMixes,
                          .accPetCompositeEpicCount = pets.epicMixes,
                          .petCompositeUnitList = units,
                          .materialRank = static_cast<int32_t>(rank)};
    for (const PetCompositeUnit& unit : units) {
        // Each unit must have exactly the number of pets that the row of this rank asks for.
        if (std::ssize(unit.petIdList) != mix->MaterialItemCount) throw Refusal(Result::InvalidComposePetCount);
        // The place drawn by the rates picks the group at the same index, so the two lists belong
        // together.
        int32_t group = mix->RewardMixGroupId.at(DrawPlace(player.world.dice, mix->MixSelectRate));
        // What is drawn comes in one of two forms. Pets that the player has still to decide on are
        // in changeList and are passed on as they are. Otherwise petList names the pets that came.
        SC_PetDrawList drawn = Pets(player).Draw(group);
        std::ranges::copy(drawn.changeList, std::back_inserter(reply.changeList));
        if (!drawn.changeList.empty()) continue;
        // The reply needs whole packets, not ids. They are looked up among the owned pets, so Draw
        // must have added them by now.
        for (int32_t petId : drawn.petList) reply.rewardPetList.push_back(FindPet(player, petId));
    }
    // Told once for the whole request with the number of units, after all of them have been drawn.
    Deeds(player).CombinePets(rank, static_cast<int32_t>(units.size()));
    return reply;
}

PetChangePacket& FindExchange(Player& player, int64_t id) {
    PetChangePacket* exchange = player.Hero().pets.exchanges.Find(id);
    if (!exchange) throw Refusal(Result::NotFoundPetChangeEntity);
    return *exchange;
}

// Those which the player has chosen from the offered ones. Throws the refusal if there are others among them, or the
// same twice, or another number of them.
std::set<int32_t> CheckChoice(const std::vector<int32_t>& chosen, const std::vector<int32_t>& offered, int32_t count,
                              Result refusal) {
    // The set drops repeated ids, so both sizes are compared with the count. For a count of 2, the
    // ids 3, 3 fail by the set, which holds one, and 3, 3, 5 fail by the list, which holds three.
    std::set<int32_t> choice(chosen.begin(), chosen.end());
    bool isOffered = std::ranges::all_of(choice, [&](int32_t petId) { return Contains(offered, petId); });
    if (!isOffered || std::ssize(chosen) != count || std::ssize(choice) != count) throw Refusal(refusal);
    return choice;
}

// The list must not be empty. Each entry is one index for the dice, so the callers decide by its
// content which pets can come.
int32_t DrawAny(const std::vector<int32_t>& petIds, Random& dice) {
    return petIds.at(dice.Below(static_cast<int>(petIds.size())));
}

void Pay(Player& player, int32_t diamonds) {
    // Both callers check the choice first and pay before they touch the exchange. Without enough
    // diamonds it stays as it was.
    if (!Goods(player).Pay(eItemType::Dia, diamonds)) throw Refusal(Result::NotEnoughPetRedrawDia);
}

void Redraw(Player& player, PetChangePacket& exchange, const std::vector<int32_t>& excepted) {
    // The moment of expiry itself already counts as too late.
    if (exchange.expireDate <= player.world.now) throw Refusal(Result::ExpiredPetChangeDate);
    int32_t rank = static_cast<int32_t>(Pets::RowOf(exchange.petId).PetRank);
    // The row is that of the coming redraw: with a count of 0 it is row 1, with 4 it is row 5. At
    // 5 the limit refuses, even if the table had a further row.
    Row<PetRedrawData> row = Tables::Get<LoaderPetRedrawData>().GetPetRedrawData(rank, exchange.redrawCount + 1);
    if (!row || exchange.redrawCount >= RedrawsForPick) throw Refusal(Result::ExceedPetRedrawCount);
    // The player must name exactly as many pets to leave out as the row says, no fewer.
    std::set<int32_t> without =
        CheckChoice(excepted, row->PetId, row->ExceptCount, Result::NotMatchedExceptedPetListCount);
    Pay(player, row->NeedDiaCount);
    // Only the named pets are left out. The present one may come again, if it is in the row and
    // was not excepted.
    std::vector<int32_t> left;
    std::ranges::copy_if(row->PetId, std::back_inserter(left), [&](int32_t petId) { return !without.contains(petId); });
    exchange.petId = DrawAny(left, player.world.dice);
    ++exchange.redrawCount;
}

// What has expired can still be accepted while it is there.
SC_PetChange ChangeDrawn(Player& player, const CS_PetChange& request) {
    // An unknown id is refused here for either action, before the kind of action matters.
    PetChangePacket& exchange = FindExchange(player, request.petChangeId);
    SC_PetChange reply{Result::Success, request.actionType, request.petChangeId};
    switch (request.actionType) {
        case ePetChangeActionType::Change:
            Redraw(player, exchange, request.exceptedPetIdList);
            // Copied after the redraw, so the client gets the new pet and the raised count.
            reply.petChangePacket = exchange;
            return reply;
        case ePetChangeActionType::Confirm:
            reply.rewardPet = Pets(player).Accept(request.petChangeId);
            return reply;
        default:
            throw Refusal(Result::InvalidPetChangeActionType);
    }
}

// In place of a pet that has been redrawn five times. Returns the pet that comes.
int32_t PickInstead(Player& player, const CS_PetSpecialPick& request) {
    const PetChangePacket& exchange = FindExchange(player, request.petChangeId);
    if (exchange.expireDate <= player.world.now) throw Refusal(Result::ExpiredPetChangeDate);
    if (exchange.redrawCount < RedrawsForPick) throw Refusal(Result::NotEnoughPetRedrawCount);
    int32_t rank = static_cast<int32_t>(Pets::RowOf(exchange.petId).PetRank);
    const PetSpecialdrawData& row = *Tables::Get<LoaderPetSpecialdrawData>().GetPetSpecialdrawData(rank);
    // Called for its refusal alone. The draw below uses the list of the request, which by then has
    // no repeated ids and so favors none.
    CheckChoice(request.selectedPetIdList, row.PetId, row.SelectCount, Result::InvalidSelectedPetList);
    Pay(player, row.NeedDiaCount);
    // The exchange ends without its pet being accepted. The reference to it must not be used from
    // here on.
    player.Hero().pets.exchanges.Remove(request.petChangeId);
    return DrawAny(request.selectedPetIdList, player.world.dice);
}

// For combinations of one rank, a pet of the next.
int32_t PickForMixes(Player& player, const CS_PetSpecialPick& request, eItemRank rank, int64_t& mixes) {
    if (mixes < MixesForPick) throw Refusal(Result::NotEnoughPetMixPoint);
    // The row is found under the next rank, the one that the new pet has, while the counter
    // belongs to the rank that was combined.
    const PetMixdrawData& row = *Tables::Get<LoaderPetMixdrawData>().GetPetMixdrawData(static_cast<int32_t>(rank) + 1);
    CheckChoice(request.selectedPetIdList, row.PetId, row.SelectCount, Result::InvalidSelectedPetList);
    // Lowers the counter in the player's record, which comes by reference. It happens after the
    // choice has passed, and the rest is kept: 23 becomes 3.
    mixes -= MixesForPick;
    return DrawAny(request.selectedPetIdList, player.world.dice);
}

SC_PetSpecialPick Pick(Player& player, const CS_PetSpecialPick& request) {
    PetsRecord& pets = player.Hero().pets;
    int32_t petId = 0;
    switch (request.actionType) {
        case ePetSpecialPickActionType::Change:
            petId = PickInstead(player, request);
            break;
        case ePetSpecialPickActionType::CompositeRare:
            petId = PickForMixes(player, request, eItemRank::Rare, pets.rareMixes);
            break;
        case ePetSpecialPickActionType::CompositeEpic:
            petId = PickForMixes(player, request, eItemRank::Epic, pets.epicMixes);
            break;
        default:
            throw Refusal(Result::InvalidPetSpecialPickType);
    }
    // The counters are read after the pick, so they show what is left. The drawn pet is added only
    // here, whichever of the three ways it came.
    return {Result::Success, request.petChangeId,     pets.rareMixes,
            pets.epicMixes,  Pets(player).Add(petId), request.actionType};
}

// The player has seen it. Nothing depends on that.
void ConfirmDraw(Player&, const CS_ConfirmPetDraw&) {}

const Requests petRequests = {
    {Stage::Game, TellPets}, {Stage::Zone, MoveFavorites}, {Stage::Zone, Dismiss}, {Stage::Zone, UseOnPet},
    {Stage::Zone, Combine},  {Stage::Zone, ChangeDrawn},   {Stage::Zone, Pick},    {Stage::Zone, ConfirmDraw},
};

}
}
