/*
 * Manages a character's pets: gaining, raising and summoning them. Draw adds common pets at once
 * and puts rarer ones up for exchange, from where Accept or AcceptExpired pass them on to Add. A
 * summoned pet exists as a set of buffs on the player's body, which Accompany replaces as a whole
 * whenever the pet or its effect changes. Adding and raising work without a player and then only
 * change the record, but whatever touches the summoning needs one.
 */
#include "demo/server/Pets.h"

#include <algorithm>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/pet/LoaderPetRewardGroupData.h"
#include "client/data/loaders/pet/LoaderPetRewardListData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "demo/server/Chance.h"
#include "demo/server/Collections.h"
#include "demo/server/Deeds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

constexpr int32_t SummonBuff = 901;
constexpr int64_t ExchangeDays = 7;
// From this level on a pet is grown, whatever its highest one.
constexpr int32_t GrownLevel = 15;
constexpr int32_t LevelsOfTheAwakened = 5;

template <class Entry>
const Entry& Draw(const std::vector<Entry>& entries, int32_t Entry::* rate, Random& dice) {
    // `rate` names the field that holds the weight, so the same draw serves for lists and for
    // pets.
    return entries.at(DrawPlace(dice, entries, rate));
}

// The pets of a group of the reward tables, by chance.
std::vector<int32_t> DrawPets(int32_t groupId, Random& dice) {
    std::vector<int32_t> drawn;
    Row<PetRewardGroupInfo> group = Tables::Get<LoaderPetRewardGroupData>().GetPetRewardListInfoData(groupId);
    // An unknown group yields no pets instead of an error; Pets::Draw refuses if nothing at all
    // was drawn. For each pet, chance picks a list first and then a pet from it.
    for (int32_t i = 0; group && i < group->petRewardCount; ++i) {
        int32_t listId = Draw(group->petRewardList, &PetRewardListInfo::petRewardListRate, dice).petRewardListId;
        const auto& pets = *Tables::Get<LoaderPetRewardListData>().GetPetRewardListData(listId);
        drawn.push_back(Draw(pets, &PetRewardInfo::petRate, dice).petId);
    }
    return drawn;
}

int32_t HighestLevel(const PetPacket& pet) {
    int32_t group = Pets::RowOf(pet.petId).PetLevelGroupId;
    Row<PetLevelData> level = Tables::Get<LoaderPetLevelData>().GetLevelData(group, pet.level);
    // An awakened pet whose row says 15 can reach 20. Without a row the present level counts as
    // the highest, which stops any raising.
    return level ? level->MaxLevel + (pet.isAwakening ? LevelsOfTheAwakened : 0) : pet.level;
}

// With so much the pet has completed the level.
int64_t ExpOfLevel(const PetPacket& pet, int32_t level) {
    int32_t group = Pets::RowOf(pet.petId).PetLevelGroupId;
    return CellOf(Tables::Get<LoaderPetLevelData>().GetLevelData(group, level), &PetLevelData::AccumulateExp);
}

int32_t EffectOf(const PetPacket& pet) {
    const PetData& row = Pets::RowOf(pet.petId);
    // At level 14 it is still the first effect. From 15 on, awakening decides between the other
    // two.
    if (pet.level < GrownLevel) return row.PetStatusEffectId;
    return pet.isAwakening ? row.TranscendStatusEffectId : row.MaxLevelStatusEffectId;
}

}

const PetData& Pets::RowOf(int32_t petId) {
    if (Row<PetData> row = Tables::Get<LoaderPetData>().GetPetData(petId)) return *row;
    throw Refusal(Result::NotFoundPetEntity);
}

PetPacket& Pets::Add(int32_t petId) {
    // Looked up before anything changes, so an unknown pet throws and leaves the record as it was.
    const PetData& row = RowOf(petId);
    PetPacket* pet = Find(petId);
    if (pet) {
        ++pet->stack;
    } else {
        pet = &_pets.owned.Add(petId, {.petId = petId, .level = 1});
        // Only the first of its kind is collected. Further ones raise the stack, though each
        // counts as a deed.
        Collect(petId);
    }
    if (_player) Deeds(*_player).GainPet(row.PetRank);
    return *pet;
}

PetChangePacket& Pets::AddExchange(int32_t petId) {
    int64_t id = ++_pets.lastExchange;
    return _pets.exchanges.Add(id, {.idx = id,
                                    .petId = petId,
                                    .regDate = _world.now,
                                    .expireDate = _world.now + TimeSpan::FromDays(ExchangeDays)});
}

PetPacket& Pets::Accept(int64_t exchangeId) {
    // Read before the removal, which destroys the entry.
    int32_t petId = _pets.exchanges.At(exchangeId).petId;
    _pets.exchanges.Remove(exchangeId);
    return Add(petId);
}

void Pets::AcceptExpired() {
    std::vector<int64_t> expired;
    for (const auto& [id, exchange] : _pets.exchanges) {
        Row<PetData> row = Tables::Get<LoaderPetData>().GetPetData(exchange.petId);
        // Gathered first, since Accept removes entries from the map. An exchange whose pet has no
        // row is left alone: Accept would remove it before Add throws.
        if (row && exchange.expireDate <= _world.now) expired.push_back(id);
    }
    for (int64_t id : expired) Accept(id);
}

SC_PetInfo Pets::List() const {
    SC_PetInfo list{.accPetCompositeRareCount = _pets.rareMixes, .accPetCompositeEpicCount = _pets.epicMixes};
    for (const auto& [id, pet] : _pets.owned) list.petPacketList.push_back(pet);
    for (const auto& [id, exchange] : _pets.exchanges) list.petChangePacketList.push_back(exchange);
    return list;
}

SC_PetDrawList Pets::Draw(int32_t groupId, int32_t times) {
    SC_PetDrawList draw;
    for (int32_t i = 0; i < times; ++i) {
        for (int32_t petId : DrawPets(groupId, _world.dice)) {
            draw.petList.push_back(petId);
            if (RowOf(petId).PetRank < eItemRank::Rare) {
                Add(petId);
            } else {
                draw.changeList.push_back(AddExchange(petId));
            }
        }
    }
    if (draw.petList.empty()) throw Refusal(Result::InvalidLinkDataTable);
    return draw;
}

int64_t Pets::MissingExp(const PetPacket& pet) const {
    int32_t highest = HighestLevel(pet);
    // The level before the highest is the last to be completed. If its row says 1000 and the pet
    // has 400, 600 are missing.
    return pet.level < highest ? ExpOfLevel(pet, highest - 1) - pet.exp : 0;
}

void Pets::Raise(PetPacket& pet, int64_t exp) {
    // Whatever exceeds the need for the highest level is lost.
    pet.exp += std::min(exp, MissingExp(pet));
    int32_t before = pet.level;
    while (pet.level < HighestLevel(pet) && pet.exp >= ExpOfLevel(pet, pet.level)) ++pet.level;
    if (pet.level == before || !_player) return;
    // Counts levels, not calls: from 13 to 16 are 3. That also crosses level 15, where the effect
    // changes, so a pet that is out needs its buffs anew.
    Deeds(*_player).RaisePet(pet.level - before);
    if (before < GrownLevel && pet.level >= GrownLevel) Renew(pet);
}

void Pets::Train(int64_t exp) {
    const Buff* summon = FindSummon();
    PetPacket* pet = summon ? Find(summon->petId) : nullptr;
    if (!pet) return;
    int32_t share = Tables::Get<LoaderConstantConfig>().Expect("PetExpRate").Value1;
    // A percentage, but at least 1: with a share of 2, 30 exp would round down to 0.
    Raise(*pet, std::max<int64_t>(exp * share / 100, 1));
}

void Pets::Summon(int32_t petId) {
    PetPacket* pet = Find(petId);
    if (!pet) throw Refusal(Result::CannotSummonPetByNotAdded);
    pet->lastSummonDate = _world.now;
    int32_t seconds = Tables::Get<LoaderSkillBuff>().GetSkillBuff(SummonBuff)->UseApplyTimeMax;
    Accompany(*pet, _world.now + TimeSpan::FromSeconds(seconds));
    Deeds(*_player).SummonPet();
}

// With any of them the client lets the pet go.
bool Pets::Dismiss() {
    if (!FindSummon()) return false;
    for (eSkillBuffType type : {eSkillBuffType::PetSummon, eSkillBuffType::PetPassive, eSkillBuffType::PetBuff}) {
        EndBuffs(_player->CurrentZone(), _player->Body(), type);
    }
    return true;
}

void Pets::Renew(const PetPacket& pet) {
    const Buff* summon = FindSummon();
    // Keeps the end of the running summoning, so that renewing does not prolong it. The end is
    // passed by value, as Accompany ends the buff it comes from.
    if (summon && summon->petId == pet.petId) Accompany(pet, summon->end);
}

const Buff* Pets::FindSummon() const {
    const std::vector<Buff>& buffs = _player->Body().buffs;
    return FindIf(buffs, [](const Buff& buff) { return buff.petId != 0; });
}

// The summoning comes last, since the client lets a pet go with whatever ends of the one before.
void Pets::Accompany(const PetPacket& pet, DateTime end) {
    Dismiss();
    for (int32_t buffId : {EffectOf(pet), pet.selectedBuffId, SummonBuff}) {
        Row<SkillBuff> row = Tables::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
        if (!row) continue;
        // Only the summoning carries the pet's id. FindSummon relies on that to tell it from the
        // effects.
        GiveBuff(_player->CurrentZone(), _player->Body(),
                 {.row = row, .end = end, .petId = buffId == SummonBuff ? pet.petId : 0});
    }
}

void Pets::Collect(int32_t petId) {
    SC_RegisterPetCollectionNotify notice{Result::Success, eCollectionType::Pet, petId};
    for (Row<CollectionData> row :
         Tables::Get<LoaderCollectionData>().GetCollectionDataList(eCollectionType::Pet, petId)) {
        const CollectionPacket* progress = _character.collections.Find(row->Id);
        // Skips collections that are not open now and those that already have this pet.
        if (!IsOpen(*row, _world.now) || (progress && Contains(progress->collectionList, petId))) continue;
        notice.collectionList.push_back(demo::Collect(_character, *row, {.itemId = petId}));
    }
    // Progress is on record by now, with or without a player. The notice goes out only if
    // something was entered, and then includes the complete lists of the character's collections.
    if (!_player || notice.collectionList.empty()) return;
    SC_CollectionInfo all = CollectionsOf(_character);
    notice.completedCollectionIdList = std::move(all.completedCollectionIdList);
    notice.materialCountList = std::move(all.materialCountList);
    _player->Send(notice);
}

}
