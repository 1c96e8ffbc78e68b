#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/pets/PetUIData.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/net/RequestsInTurn.h"
#include "client/ui/HiddenOutcome.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class CachedIcons;
class InstanceItem;
class UIPetWindow;
struct ItemData;
struct PetDraw;

// The player's pets, as the server has told of them, and those that it has drawn and can still exchange. One at a time
// walks beside the player's character: it comes with a buff, and goes with it.
class PetContents : public ContentsBase<PetContents> {
public:
    static constexpr ContentsType Type = ContentsType::Pet;
    static const PacketHandlers<PetContents> Handlers;

    // So many are combined into one.
    static constexpr size_t PetsPerUnit = 3;

    // Anything about them, also which one is out, or that a request about them has been refused.
    Event<> OnChanged;
    // A pet has got another skill by chance. Unless its tab shows that, a message tells it.
    Event<int32_t, const HiddenOutcome&> OnSkillDrawn;
    // The stage on which new pets appear has closed.
    Event<> OnDrawSeen;

    // By their kinds.
    const OrderedMap<int32_t, PetPacket>& DicPetInfoData() const { return _pets; }
    // Null if the player has none of that kind.
    const PetPacket* FindPet(int32_t petId) const { return _pets.Find(petId); }
    PetUIData ViewOf(const PetData& row) const;
    // By favourite position. Of two at the same one, the lower id comes first.
    std::vector<PetUIData> Favorites() const;
    // The same on their nine places. Of two at the same one, the second takes the next.
    using Places = std::array<std::optional<PetUIData>, 9>;
    Places FavoritePlaces() const;
    // The one that was summoned last, else the first favourite. 0 if there is neither.
    int32_t FirstFixedPetID() const;
    // The one that a scroll calls by itself: the player's last choice on this device if it is still there, else the
    // first favourite, else the one that was summoned last. 0 without any.
    int32_t AutoSummonPetID() const;
    // Since the game was entered, the server has told of the pets.
    bool IsListed() const { return _isListed; }

    // The one that is out, or 0.
    static int32_t CurrentPetID();
    static bool IsSummonPet(int32_t petId) { return petId != 0 && petId == CurrentPetID(); }

    // Drawn pets that can still be exchanged, by the ids of their exchanges.
    const OrderedMap<int64_t, PetChangePacket>& DicPetChangeData() const { return _changes; }
    // It can be drawn anew,
    static bool PetChangeIsRedrawMode(const PetChangePacket& change);
    // or has been so often that the player may choose the candidates.
    static bool PetChangeIsSpecialMode(const PetChangePacket& change);
    // Combinations of rare and of epic pets since the last reward for them; 0 for other ranks.
    int64_t GetCompositeCount(eItemRank rank) const;

    // Asks for all pets anew, and then opens their window. If that is under way already, the new `onResult` replaces
    // the former.
    void ShowPetWIndow(std::function<void(UIPetWindow&)> onResult = {});
    void ReqPetList();
    // The same after a lost connection. What chance has brought the player meanwhile is told then.
    void RenewPetList();
    static void ReqPetCancel();
    // Without a scroll that calls pets nothing happens.
    static void ReqPet(int32_t petId);
    // The quick slots will summon the same one.
    static void SaveLastSelectPetSummon(int32_t petId);
    // The player's use of a scroll lets it choose among the favourites, and returns false; so does automatic use
    // without a pet for it. Otherwise that one is summoned, unless it is out.
    bool QuickPetSummon(bool usedByAuto);
    // Each of these waits for the reply to the one before it (RequestsInTurn).
    void SendFavoritesType(std::vector<PetFavoriteData> list);
    // One that has that place by then takes the pet's own, which has to be a favourite for it.
    void MoveFavorite(int32_t petId, int32_t place);
    AwaitedReply SendPetExpUp(int32_t petId, int32_t itemId, int32_t count);
    void SendPetAwaken(const PetData& row);
    void SendPetSkillUp(const PetData& row);
    // One of these three. Until the reply has come, the player can give nothing more.
    bool IsGiving() const { return _gift.IsAwaited(); }
    // Only of three pets each.
    AwaitedReply SendPetCombine(std::vector<PetCompositeUnit> units);
    bool IsCombining() const { return _combination.IsAwaited(); }
    AwaitedReply SendPetChange(int64_t idx, std::vector<int32_t> exceptedIds);
    // Not while an exchange is under way: it would take a pet that the player has not seen.
    void SendPetChangeCommand(int64_t idx);
    AwaitedReply SendPetSpecialChange(int64_t idx, std::vector<int32_t> selectedIds);
    // For combinations of that rank, which is rare or epic.
    AwaitedReply SendAccumulateReward(eItemRank rank, std::vector<int32_t> selectedIds);
    // Of these three the last one, while its reply is awaited. It may change the price of the next.
    AwaitedReply ChoiceUnderWay() const { return _choice.IsAwaited() ? _choice : AwaitedReply(); }
    static void SendConfirmPetDraw(int32_t petId);
    // Another draw with such an item.
    static void Redraw(const std::shared_ptr<InstanceItem>& item);
    // The same, but asks first.
    static void InquireRedraw(std::shared_ptr<InstanceItem> item);

    // The card of a pet has been used.
    void AddCard(const ItemData& item);
    // The pet that is out gets its share of what the player gains.
    void ShareExp(int64_t exp);

protected:
    void OnReset() override { _isListed = _isRenewing = false; }
    void OnCleanup() override;

private:
    void Process_SC_PetInfo(const SC_PetInfo& packet);
    void Process_SC_PetFavorites(const SC_PetFavorites& packet);
    void Process_SC_PetCancel(const SC_PetCancel&) {}
    void Process_SC_PetItemAction(const SC_PetItemAction& packet);
    void Process_SC_PetComposite(const SC_PetComposite& packet);
    void Process_SC_PetChange(const SC_PetChange& packet);
    void Process_SC_PetSpecialPick(const SC_PetSpecialPick& packet);
    void Process_SC_PetDrawList(const SC_PetDrawList& packet);

    // What the list has more than is known.
    void TellNewPets(const SC_PetInfo& list) const;
    // The player has one more of that kind.
    void AddPet(int32_t petId);
    // One that the player did not have is new.
    void TakePet(const PetPacket& pet);
    void SetCompositeCount(int64_t rare, int64_t epic);
    bool PetLevelUP(PetPacket& pet, int64_t exp) const;
    void ShowWindow(const CachedIcons& icons);

    OrderedMap<int32_t, PetPacket> _pets;
    OrderedMap<int64_t, PetChangePacket> _changes;
    int64_t _rareCompositeCount = 0;
    int64_t _epicCompositeCount = 0;
    AwaitedReply _gift;
    // Tells what has come of it by what the server has told since, should its reply be lost.
    std::function<void()> _tellGift;
    AwaitedReply _combination;
    AwaitedReply _choice;
    RequestsInTurn _favoriteChanges;
    bool _isListed = false;
    bool _isRenewing = false;
    // The window opens when the server has told of all pets,
    bool _awaitsList = false;
    // and is passed to this.
    std::function<void(UIPetWindow&)> _onOpened;
};

}
