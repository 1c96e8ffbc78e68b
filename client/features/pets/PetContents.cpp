/*
 * Keeps the player's pets and pending exchanges in step with the server and sends the requests
 * about them. A full list replaces both maps, while other replies and notices change single
 * entries; then OnChanged tells the listeners. The last gift, combination and choice are held as
 * awaited replies, so that callers can ask whether one is still open. Changes of favourites wait
 * in a queue that moves on with the reply to each. Results that the player should see go on to
 * popups, some of them through HiddenOutcome.
 */
#include "client/features/pets/PetContents.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/PopupParam.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetDraw.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/pets/UIWidgetPetFavorite.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/LateWindow.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZonePet.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<PetContents> petContents;
const EnterGame::Step askPets(EnterGame::Pets, [] { PetContents::Instance().ReqPetList(); });
const Renew::Step renewPets(Renew::Pets, [] { PetContents::Instance().RenewPetList(); });

// After which the player may choose the candidates.
constexpr int MostRedraws = 5;

// The key holds both account and character, so that characters on one device do not overwrite each
// other's last pet.
std::string LastSummonKey() {
    const AccountInfo& account = Client::Account();
    return Format("{0}_{1}_{2}", account.UID(), account.CurrentSelectCharacterID(), "LastPetSummon");
}

AwaitedReply Send(const auto& request) {
    return NetworkManager::Instance().Send(request);
}

// SendPetAwaken compares this count before and after, to learn whether the server has taken the
// stones.
int64_t StonesFor(const PetData& row) {
    return InventoryManager::Instance().GetItemStackCount(row.TranscendNeedItemId);
}

// A pet that the player does not have gives 0, so callers need no check of their own.
int32_t SkillOf(int32_t petId) {
    const PetPacket* pet = PetContents::Instance().FindPet(petId);
    return pet ? pet->selectedBuffId : 0;
}

void TellSkill(int32_t petId, int32_t buffId) {
    Row<SkillBuff> skill = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
    if (skill) TellOfPet(petId, Localization::Get(skill->skillBuffName));
}

CachedIcons LoadIcons() {
    CachedIcons icons;
    for (const PetData& row : DataManager::Get<LoaderPetData>().GetPetDataList()) icons.Preload(row.PetIconId);
    return icons;
}

}

const PacketHandlers<PetContents> PetContents::Handlers = {
    &PetContents::Process_SC_PetInfo,        &PetContents::Process_SC_PetFavorites, &PetContents::Process_SC_PetCancel,
    &PetContents::Process_SC_PetItemAction,  &PetContents::Process_SC_PetComposite, &PetContents::Process_SC_PetChange,
    &PetContents::Process_SC_PetSpecialPick, &PetContents::Process_SC_PetDrawList,
};

void PetContents::OnCleanup() {
    // Callbacks and queued changes that still wait are dropped, so that none of them runs after
    // the cleanup.
    _onOpened = nullptr;
    _tellGift = nullptr;
    _favoriteChanges.Clear();
    ContentsBase::OnCleanup();
}

PetUIData PetContents::ViewOf(const PetData& row) const {
    const PetPacket* own = FindPet(row.Id);
    return own ? PetUIData(row, *own) : PetUIData(row);
}

std::vector<PetUIData> PetContents::Favorites() const {
    std::vector<PetUIData> favorites;
    for (const auto& [petId, pet] : _pets) {
        Row<PetData> row = PetRow(petId);
        // Position 0 means that the pet is no favourite. A kind without a row in the table is left
        // out, since a view needs its row.
        if (row && pet.favoritePos > 0) favorites.emplace_back(*row, pet);
    }
    std::ranges::sort(favorites, {}, [](const PetUIData& pet) { return std::tuple(pet.pk.favoritePos, pet.PetId()); });
    return favorites;
}

PetContents::Places PetContents::FavoritePlaces() const {
    Places places;
    size_t next = 0;
    for (const PetUIData& pet : Favorites()) {
        // Positions count from 1, places from 0. With positions 1, 1 and 2 the first pet gets
        // place 0, the second is pushed to 1, and the third, whose own place is 1, moves on to 2.
        // What is pushed past the last place is left out.
        next = std::max(next, static_cast<size_t>(pet.pk.favoritePos - 1));
        if (next < places.size()) places[next++] = pet;
    }
    return places;
}

int32_t PetContents::FirstFixedPetID() const {
    int32_t latest = 0;
    DateTime date;
    for (const auto& [petId, pet] : _pets) {
        // A pet whose date is not later than a default DateTime is passed over. Of two with the
        // same date, the one that comes first in the map stays.
        if (pet.lastSummonDate <= date) continue;
        date = pet.lastSummonDate;
        latest = petId;
    }
    if (latest != 0) return latest;
    std::vector<PetUIData> favorites = Favorites();
    return favorites.empty() ? 0 : favorites.front().PetId();
}

int32_t PetContents::AutoSummonPetID() const {
    int32_t chosen = DevicePrefs::GetInt(LastSummonKey());
    // Before the first list has come, FindPet cannot confirm the saved choice, so it is taken as
    // it is. Once the list is there, a saved pet that is missing from it gives way to the
    // favourites.
    if (chosen != 0 && (FindPet(chosen) || !_isListed)) return chosen;
    std::vector<PetUIData> favorites = Favorites();
    return favorites.empty() ? FirstFixedPetID() : favorites.front().PetId();
}

int32_t PetContents::CurrentPetID() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->CurrentPetID : 0;
}

bool PetContents::PetChangeIsRedrawMode(const PetChangePacket& change) {
    Row<PetData> row = PetRow(change.petId);
    // The table is asked for the next draw: after 2 redraws there has to be a row for number 3 at
    // the pet's rank. Without such a row it cannot be drawn anew, even below the limit.
    return row && change.redrawCount <= MostRedraws &&
           DataManager::Get<LoaderPetRedrawData>().GetPetRedrawData(static_cast<int>(row->PetRank),
                                                                    change.redrawCount + 1);
}

bool PetContents::PetChangeIsSpecialMode(const PetChangePacket& change) {
    // A change whose reward has been given no longer qualifies, however often it was redrawn.
    return change.redrawCount >= MostRedraws && !change.isRewarded;
}

int64_t PetContents::GetCompositeCount(eItemRank rank) const {
    if (rank == eItemRank::Rare) return _rareCompositeCount;
    return rank == eItemRank::Epic ? _epicCompositeCount : 0;
}

void PetContents::ShowPetWIndow(std::function<void(UIPetWindow&)> onResult) {
    _onOpened = std::move(onResult);
    // Has to be set before the request goes out: isTold holds the window back until
    // Process_SC_PetInfo clears the flag. Any list that arrives clears it, also one that was asked
    // for elsewhere.
    _awaitsList = true;
    UIManager::Instance().ShowLate({
        .requests = {[] { return Send(CS_PetInfo()); }},
        .isTold = [this] { return !_awaitsList; },
        .loadIcons = LoadIcons,
        .show = [this](const CachedIcons& icons) { ShowWindow(icons); },
    });
}

void PetContents::ShowWindow(const CachedIcons& icons) {
    UIManager::Instance().ShowUI<UIPetWindow>([this, icons](UIPetWindow& window) {
        window.KeepIcons(icons);
        // The callback is taken out before it is called, so that it runs for one opening and a
        // later one does not repeat it.
        if (auto onOpened = std::exchange(_onOpened, nullptr)) onOpened(window);
    });
}

void PetContents::ReqPetList() {
    Send(CS_PetInfo());
}

void PetContents::RenewPetList() {
    // Without an earlier list there is nothing to compare with, and every pet in the reply would
    // be told as new.
    _isRenewing = _isListed;
    ReqPetList();
}

void PetContents::ReqPetCancel() {
    Send(CS_PetCancel());
}

void PetContents::ReqPet(int32_t petId) {
    InventoryManager& bag = InventoryManager::Instance();
    if (InventoryManager::ItemPtr scroll = bag.GetNextToUse(eItemType::PetCall)) bag.SendUseItem(scroll, 1, petId);
}

void PetContents::SaveLastSelectPetSummon(int32_t petId) {
    // The choice is stored whether or not a scroll is found, so that the next automatic summon
    // uses it.
    DevicePrefs::SetInt(LastSummonKey(), petId);
    ReqPet(petId);
}

bool PetContents::QuickPetSummon(bool usedByAuto) {
    int32_t petId = AutoSummonPetID();
    if (!usedByAuto || petId == 0) {
        UIManager::Instance().ShowUI<UIWidgetPetFavorite>(nullptr);
        return false;
    }
    // If the pet is out already, no scroll is spent, but the result is still true.
    if (!IsSummonPet(petId)) SaveLastSelectPetSummon(petId);
    return true;
}

void PetContents::SendFavoritesType(std::vector<PetFavoriteData> list) {
    // The list is filtered when its turn comes, not when it is added, because replies to earlier
    // requests may have moved the pets meanwhile. If no wish is left, an empty reply is returned
    // and nothing is sent.
    _favoriteChanges.Add([this, list = std::move(list)]() mutable {
        // Some may be where they are to be by now.
        std::erase_if(list, [this](const PetFavoriteData& wish) {
            const PetPacket* pet = FindPet(wish.favoritePetId);
            return !pet || pet->favoritePos == (wish.isRemove ? 0 : wish.favoritePos);
        });
        return list.empty() ? AwaitedReply() : Send(CS_PetFavorites{list});
    });
}

void PetContents::MoveFavorite(int32_t petId, int32_t place) {
    _favoriteChanges.Add([=, this] {
        const PetPacket* pet = FindPet(petId);
        if (!pet || pet->favoritePos == place) return AwaitedReply();
        // If a pet at position 2 goes to 5 and another is at 5, both moves are sent together: the
        // first to 5, the other to 2.
        std::vector<PetFavoriteData> moves = {{petId, place, false}};
        for (const auto& [otherId, other] : _pets) {
            if (other.favoritePos != place) continue;
            // The pet has no place to give in exchange, and the other one would end up at position
            // 0. So nothing is sent at all.
            if (pet->favoritePos == 0) return AwaitedReply();
            moves.push_back({otherId, pet->favoritePos, false});
        }
        return Send(CS_PetFavorites{std::move(moves)});
    });
}

AwaitedReply PetContents::SendPetExpUp(int32_t petId, int32_t itemId, int32_t count) {
    return _gift = Send(CS_PetItemAction{petId, itemId, count, ePetItemActionType::Exp});
}

void PetContents::SendPetAwaken(const PetData& row) {
    _gift = Send(
        CS_PetItemAction{row.Id, row.TranscendNeedItemId, row.TranscendRequireCount, ePetItemActionType::Transcend});
    // The stones are counted now, before the reply can change the bag. If there are fewer later,
    // the attempt took place, and isAwakening tells how it ended. The row is held by reference and
    // has to outlive this callback, so pass one from the table, not a temporary copy.
    _tellGift = [&row, before = StonesFor(row)] {
        const PetPacket* pet = Instance().FindPet(row.Id);
        if (pet && StonesFor(row) < before) UIPopupPetResult::TellAwakening(row.Id, pet->isAwakening);
    };
}

void PetContents::SendPetSkillUp(const PetData& row) {
    _gift =
        Send(CS_PetItemAction{row.Id, row.SkillNeedItemId, row.SkillNeedItemCount, ePetItemActionType::SkillChange});
    // Here the skill itself is compared, so a draw that gave the same skill again is not told.
    _tellGift = [petId = row.Id, before = SkillOf(row.Id)] {
        if (SkillOf(petId) != before) TellSkill(petId, SkillOf(petId));
    };
}

AwaitedReply PetContents::SendPetCombine(std::vector<PetCompositeUnit> units) {
    // Units of the wrong size are dropped and the others still go out: of units with 3, 2 and 3
    // pets, two are sent. If none is left, _combination keeps its former value.
    std::erase_if(units, [](const PetCompositeUnit& unit) { return unit.petIdList.size() != PetsPerUnit; });
    if (units.empty()) return {};
    return _combination = Send(CS_PetComposite{std::move(units)});
}

AwaitedReply PetContents::SendPetChange(int64_t idx, std::vector<int32_t> exceptedIds) {
    return _choice = Send(CS_PetChange{idx, std::move(exceptedIds), ePetChangeActionType::Change});
}

void PetContents::SendPetChangeCommand(int64_t idx) {
    // The reply to a confirmation is not kept in _choice, so ChoiceUnderWay does not report it.
    if (!_choice.IsAwaited()) Send(CS_PetChange{idx, {}, ePetChangeActionType::Confirm});
}

AwaitedReply PetContents::SendPetSpecialChange(int64_t idx, std::vector<int32_t> selectedIds) {
    return _choice = Send(CS_PetSpecialPick{idx, std::move(selectedIds), ePetSpecialPickActionType::Change});
}

AwaitedReply PetContents::SendAccumulateReward(eItemRank rank, std::vector<int32_t> selectedIds) {
    using enum ePetSpecialPickActionType;
    if (rank != eItemRank::Rare && rank != eItemRank::Epic) return {};
    // 0 stands where the other picks pass the id of an exchange; here the action type says which
    // reward is meant.
    return _choice = Send(
               CS_PetSpecialPick{0, std::move(selectedIds), rank == eItemRank::Rare ? CompositeRare : CompositeEpic});
}

void PetContents::SendConfirmPetDraw(int32_t petId) {
    Send(CS_ConfirmPetDraw{petId});
}

void PetContents::Redraw(const std::shared_ptr<InstanceItem>& item) {
    InventoryManager::Instance().SendUseItem(item);
}

void PetContents::InquireRedraw(std::shared_ptr<InstanceItem> item) {
    std::string name = item->GetNameLocalized();
    // The popup's callback holds a share in the item, so the item stays alive until the player has
    // answered.
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = Localization::Format("UI_ItemUse_PopUp_Title", name),
                                                    .body = Localization::Format("UI_ItemUse_PopUp_Desc", name),
                                                    .yes = "UI_Btn_Confirm",
                                                    .no = "UI_Btn_Cancel",
                                                    .onYes = [item] { Redraw(item); }});
}

void PetContents::AddCard(const ItemData& item) {
    Row<PetData> row = PetRow(item.ItemFunction);
    // The card's ItemFunction is the id of its pet. If the table does not know it, nothing is
    // added or confirmed.
    if (!row) return;
    AddPet(row->Id);
    RedDotManager::RefreshMenuUI(eRedDotFlag::Pet);
    if (row->PetRank >= eItemRank::Rare) SendConfirmPetDraw(row->Id);
    OnChanged();
}

void PetContents::ShareExp(int64_t exp) {
    int32_t petId = CurrentPetID();
    // Without a character or a pet that is out, the id is 0 and no entry is found. Experience that
    // does not lead to a new level is kept, but OnChanged is not called for it.
    PetPacket* pet = _pets.Find(petId);
    if (!pet || !PetLevelUP(*pet, exp)) return;
    OnChanged();
    // The character exists here, because the id of its pet has just been read from it.
    Ref<ZonePet> body = ZonePlayer::FindPC()->GetPetInfo();
    if (!body) return;
    constexpr float LevelUpTime = 3;
    // PetLevelUP returned true, which it does only after finding the row, so the row can be used
    // unchecked.
    EffectManager::Instance().PlayEffect(Format("Skill/Command/{0}", PetRow(petId)->PetStartEffectId),
                                         body->Object().Position(), false, LevelUpTime);
}

// The server's next list corrects it.
bool PetContents::PetLevelUP(PetPacket& pet, int64_t exp) const {
    Row<PetData> row = PetRow(pet.petId);
    if (!row) return false;
    PetUIData view(*row, pet);
    // A pet at its highest level, or one without levels, gains nothing; its experience stays as it
    // was.
    if (view.IsMaxLevel() || view.GetMaxLevel() == 0) return false;
    int64_t percentage = DataManager::Get<LoaderConstantConfig>().Expect("PetExpRate").Value1;
    // The division rounds down, and at least 1 is given: at a rate of 30, 250 become 75, while 2
    // would become 0 and are raised to 1.
    int64_t gain = std::max<int64_t>(exp * percentage / 100, 1);
    // Decided before the pet is changed, so that the gain is not counted twice. However large it
    // is, one call raises the level by one at most.
    bool rises = gain >= view.NeededExp();
    pet.exp += gain;
    if (rises) ++pet.level;
    return rises;
}

void PetContents::TellNewPets(const SC_PetInfo& list) const {
    // It has been told as it was drawn, and was kept since.
    auto isKept = [&](int32_t petId) {
        // An exchange that is known here but missing from the new list has ended. If it was for
        // this pet, the pet comes from there and is no news.
        return std::ranges::any_of(_changes, [&](const auto& entry) {
            return entry.second.petId == petId &&
                   std::ranges::count(list.petChangePacketList, entry.first, &PetChangePacket::idx) == 0;
        });
    };
    std::vector<int32_t> fresh;
    for (const PetPacket& pet : list.petPacketList) {
        const PetPacket* known = _pets.Find(pet.petId);
        // A higher stack counts as new too. A kind is told once, even if several of it have come.
        if ((!known || pet.stack > known->stack) && !isKept(pet.petId)) fresh.push_back(pet.petId);
    }
    for (const PetChangePacket& change : list.petChangePacketList) {
        const PetChangePacket* known = _changes.Find(change.idx);
        // The same exchange with another pet means that it was redrawn while the connection was
        // lost.
        if (!known || change.petId != known->petId) fresh.push_back(change.petId);
    }
    if (!fresh.empty()) HiddenOutcome::TellInPlay([fresh] { UIPopupPetDraw::Tell(fresh); });
}

void PetContents::Process_SC_PetInfo(const SC_PetInfo& packet) {
    // Has to come first: it compares the list with the maps, which are overwritten below.
    if (std::exchange(_isRenewing, false)) TellNewPets(packet);
    _isListed = true;
    SetCompositeCount(packet.accPetCompositeRareCount, packet.accPetCompositeEpicCount);
    _pets.Clear();
    for (const PetPacket& pet : packet.petPacketList) _pets.Set(pet.petId, pet);
    _changes.Clear();
    for (const PetChangePacket& change : packet.petChangePacketList) _changes.Set(change.idx, change);
    _awaitsList = false;
    OnChanged();
    // A gift's own reply clears _tellGift. If it is still set and nothing is awaited, that reply
    // was lost, and the callback compares the new state with the old. It therefore has to run
    // after the maps are filled.
    if (!IsGiving()) HiddenOutcome::TellInPlay(std::exchange(_tellGift, nullptr));
}

void PetContents::Process_SC_PetFavorites(const SC_PetFavorites& packet) {
    if (packet.result == Result::Success) {
        for (const PetFavoriteData& favorite : packet.favoritePacketList) {
            PetPacket* pet = _pets.Find(favorite.favoritePetId);
            if (pet) pet->favoritePos = favorite.isRemove ? 0 : favorite.favoritePos;
        }
    }
    // Called after a refusal too, or the queue would stand still. It comes after the new positions
    // are stored, because the next change in the queue compares itself with them.
    _favoriteChanges.Continue();
    OnChanged();
}

void PetContents::Process_SC_PetItemAction(const SC_PetItemAction& packet) {
    // The reply is here, so the outcome need not be worked out from the next list.
    _tellGift = nullptr;
    bool isDone = packet.result == Result::Success && packet.petData;
    if (isDone) TakePet(*packet.petData);
    OnChanged();
    if (!isDone) return;
    const PetPacket& pet = *packet.petData;
    if (packet.actionType == ePetItemActionType::Transcend) {
        UIPopupPetResult::ShowAwakening(pet.petId, packet.isRewarded);
    } else if (packet.actionType == ePetItemActionType::SkillChange) {
        // The ids are copied, since the message may be told after the packet is gone. Listeners
        // get the outcome along with the pet, so that a tab can show it in its own way.
        OnSkillDrawn(pet.petId,
                     HiddenOutcome([petId = pet.petId, buffId = pet.selectedBuffId] { TellSkill(petId, buffId); }));
    }
}

void PetContents::Process_SC_PetComposite(const SC_PetComposite& packet) {
    if (packet.result != Result::Success) return OnChanged();
    PetDraw draw{.type = ePetDrawResultType::Composite};
    SetCompositeCount(packet.accPetCompositeRareCount, packet.accPetCompositeEpicCount);
    for (const PetCompositeUnit& unit : packet.petCompositeUnitList) {
        for (int32_t petId : unit.petIdList) {
            // Each id takes off one, so three pets of the same kind lower its stack by 3.
            if (PetPacket* pet = _pets.Find(petId)) --pet->stack;
            draw.materials.push_back(petId);
        }
    }
    // Rewards come after the materials: if a reward is of a kind that was also used up, the
    // server's entry replaces the count that was lowered here.
    for (const PetPacket& pet : packet.rewardPetList) {
        TakePet(pet);
        draw.pets.push_back(pet.petId);
    }
    for (const PetChangePacket& change : packet.changeList) {
        _changes.Set(change.idx, change);
        draw.pets.push_back(change.petId);
    }
    // The highest rank comes first. Within a rank the order stays, so pets that are owned already
    // stand before those that can still be exchanged.
    std::ranges::stable_sort(draw.pets, std::greater(),
                             [](int32_t petId) { return CellOf(PetRow(petId), &PetData::PetRank); });
    OnChanged();
    UIPopupPetDraw::Show(std::move(draw));
}

void PetContents::Process_SC_PetChange(const SC_PetChange& packet) {
    if (packet.result != Result::Success) return OnChanged();
    if (packet.actionType == ePetChangeActionType::Change && packet.petChangePacket) {
        // A redrawn pet replaces the former one under the same exchange id.
        _changes.Set(packet.petChangePacket->idx, *packet.petChangePacket);
        UIPopupPetDraw::Show({.type = ePetDrawResultType::Change,
                              .pets = {packet.petChangePacket->petId},
                              .pickType = ePetSpecialPickActionType::Change});
    }
    if (packet.actionType == ePetChangeActionType::Confirm && packet.rewardPet) {
        _changes.Remove(packet.petChangeId);
        TakePet(*packet.rewardPet);
        // TakePet marks only a kind that the player did not have; this marks the pet also if it
        // was owned before.
        RedDotManager::Instance().AddPet(packet.rewardPet->petId);
        SendConfirmPetDraw(packet.rewardPet->petId);
    }
    OnChanged();
}

void PetContents::Process_SC_PetSpecialPick(const SC_PetSpecialPick& packet) {
    if (packet.result != Result::Success || !packet.rewardPet) return OnChanged();
    _changes.Remove(packet.petChangeId);
    TakePet(*packet.rewardPet);
    // The server sends the new totals, so they are set and not counted down here.
    SetCompositeCount(packet.accPetCompositeRareCount, packet.accPetCompositeEpicCount);
    OnChanged();
    UIPopupPetDraw::Show(
        {.type = ePetDrawResultType::SpecialChange, .pets = {packet.rewardPet->petId}, .pickType = packet.actionType});
}

void PetContents::Process_SC_PetDrawList(const SC_PetDrawList& packet) {
    for (int32_t petId : packet.petList) {
        // A drawn pet that can still be exchanged is not owned yet. Of pets 10, 11 and 12 with an
        // exchange for 12, the first two are added and 12 goes to _changes.
        bool isPending = std::ranges::count(packet.changeList, petId, &PetChangePacket::petId) > 0;
        if (!isPending) AddPet(petId);
    }
    for (const PetChangePacket& change : packet.changeList) {
        RedDotManager::Instance().AddChangePet(change.petId);
        _changes.Set(change.idx, change);
    }
    RedDotManager::RefreshMenuUI(eRedDotFlag::Pet);
    OnChanged();
    // The notice has only their kinds.
    if (packet.changeList.size() < packet.petList.size()) ReqPetList();
    UIPopupPetDraw::Show(
        {.pets = packet.petList, .drawItemId = packet.drawItemId, .drawBMStoreId = packet.drawBMStoreId});
}

void PetContents::AddPet(int32_t petId) {
    // A further pet of a known kind raises its stack and leaves level and experience alone; a new
    // kind starts at level 1.
    if (PetPacket* own = _pets.Find(petId)) {
        ++own->stack;
    } else {
        _pets.Add(petId, {.petId = petId, .level = 1});
    }
    RedDotManager::Instance().AddPet(petId);
}

void PetContents::TakePet(const PetPacket& pet) {
    // Asked before Set, after which every kind would seem to be owned.
    if (!_pets.Has(pet.petId)) RedDotManager::Instance().AddPet(pet.petId);
    _pets.Set(pet.petId, pet);
}

void PetContents::SetCompositeCount(int64_t rare, int64_t epic) {
    _rareCompositeCount = rare;
    _epicCompositeCount = epic;
}

}
