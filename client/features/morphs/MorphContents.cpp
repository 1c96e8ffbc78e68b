/*
 * Holds the player's morph cards as the server tells of them. The list is asked for on entering
 * the game and on renewal, and its answer replaces everything held before. Used cards and changed
 * marks then alter single entries, and OnChanged follows each such update. The requests change
 * nothing here themselves.
 */
#include "client/features/morphs/MorphContents.h"

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"

namespace vanta {
namespace {

const ContentsManager::Registered<MorphContents> morphContents;
const EnterGame::Step askMorphs(EnterGame::Morphs, [] { MorphContents::Instance().RequireMorphList(); });
const Renew::Step renewMorphs(Renew::Morphs, [] { MorphContents::Instance().RequireMorphList(); });

}

const PacketHandlers<MorphContents> MorphContents::Handlers = {
    &MorphContents::Process_SC_MorphInfo,
    &MorphContents::Process_SC_MorphFavorites,
    &MorphContents::Process_SC_MorphCancel,
};

// Joins a table row with the player's card of the same group. Without a card the packet is empty
// and isRegist is false. The packet is copied, so a view does not follow later changes and has to
// be made again.
InstanceMorphUI MorphContents::ViewOf(const MorphData& row) const {
    const MorphPacket* own = _morphs.Find(row.MorphRecordGroupId);
    return {&row, own ? *own : MorphPacket(), own != nullptr};
}

std::vector<InstanceMorphUI> MorphContents::Morphs() const {
    std::vector<InstanceMorphUI> morphs;
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    for (Row<MorphData> row : DataManager::Get<LoaderMorphData>().GetMorphDataList(own)) {
        morphs.push_back(ViewOf(*row));
    }
    return morphs;
}

int32_t MorphContents::CurrentMorphID() const {
    for (const auto& [morphId, morph] : _morphs) {
        if (BitFlag::Is(morph.favoritesType, eFavoritesType::FirstFavorites)) return morphId;
    }
    return 0;
}

void MorphContents::RequireMorphList() {
    NetworkManager::Instance().Send(CS_MorphInfo());
}

void MorphContents::ReqMorph(int32_t morphId) {
    InventoryManager& bag = InventoryManager::Instance();
    InventoryManager::ItemPtr scroll = bag.GetNextToUse(eItemType::TurnIntoCall);
    if (scroll) bag.SendUseItem(scroll, 1, morphId);
}

void MorphContents::ReqMorphCancel() {
    NetworkManager::Instance().Send(CS_MorphCancel());
}

void MorphContents::SendFavoritesType(int32_t morphId, eFavoritesType type, bool enable) {
    // The flag goes out negated: setting a mark sends false, and taking it off sends true.
    NetworkManager::Instance().Send(CS_MorphFavorites{morphId, type, !enable});
}

// ItemFunction is read as the morph's group, and one without a row for the player's class is
// ignored. A further card of a held morph only raises its stack by one.
void MorphContents::AddCard(const ItemData& item) {
    int32_t morphId = item.ItemFunction;
    if (!DataManager::Get<LoaderMorphData>().GetMorphData(morphId, GamePlayer::Get().CharacterClass())) return;
    if (MorphPacket* own = _morphs.Find(morphId)) {
        ++own->stack;
    } else {
        _morphs.Add(morphId, {.morphGroupId = morphId});
    }
    OnChanged();
}

void MorphContents::Process_SC_MorphInfo(const SC_MorphInfo& packet) {
    // Set before OnChanged, so that listeners already find IsListed true.
    _isListed = true;
    _morphs.Clear();
    for (const MorphPacket& morph : packet.morphPacketList) _morphs.Set(morph.morphGroupId, morph);
    OnChanged();
}

void MorphContents::Process_SC_MorphFavorites(const SC_MorphFavorites& packet) {
    if (packet.result != ePacketCommonResult::Success) return;
    bool isFixed = BitFlag::Is(packet.curType, eFavoritesType::FirstFavorites);
    // Only one morph can be fixed. If 12 is fixed and the packet fixes 30, then 30 takes the new
    // marks and 12 loses FirstFavorites but stays a favourite if it was one. A packet without
    // FirstFavorites touches its own morph alone.
    for (auto& [morphId, morph] : _morphs) {
        if (morphId == packet.favoriteMorphId) {
            morph.favoritesType = packet.curType;
        } else if (isFixed) {
            BitFlag::Reset(morph.favoritesType, eFavoritesType::FirstFavorites);
        }
    }
    OnChanged();
}

}
