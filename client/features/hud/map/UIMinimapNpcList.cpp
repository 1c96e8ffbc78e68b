/*
 * Joins an area's navigation rows with its spawn rows into a list of NPCs, shows it as cards, and
 * turns a touched card into a walk. A walk that is accepted marks its NPC as selected; when it
 * ends the mark goes and, on arrival, the interaction begins. The cards read _npcs by index, so
 * the list is filled before they are reloaded.
 */
#include "client/features/hud/map/UIMinimapNpcList.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderNpcNaviData.h"
#include "client/data/loaders/zone/LoaderSpawnNPCData.h"
#include "client/data/records/Zone.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {

REGISTER_KIND(UIMinimapNpcList);

void UIMinimapNpcList::SetData(Row<AreaSettingData> data) {
    if (!data) return;
    _npcs.clear();
    const auto& places = DataManager::Get<LoaderSpawnNPCData>().GetNPCDatas(data->ZoneId, data->AreaId);
    // The navigation rows decide which NPCs appear and in what order, while the spawn rows supply
    // their positions. An NPC without a spawn row is left out.
    for (Row<NpcNaviData> row : DataManager::Get<LoaderNpcNaviData>().GetNpcDataList(data->ZoneId, data->AreaId)) {
        if (auto place = FindRow(places, &SpawnNPCData::npcId, row->NpcActorId)) _npcs.push_back(place);
    }
    _cards->Reload(static_cast<int>(_npcs.size()));
}

void UIMinimapNpcList::Init() {
    _cards.emplace(Element("gridContents"), false, CardKind());
    _cards->OnReloaded = [this](int index, UICardMapNpcList& card) {
        card.SetData(_npcs[index], [this](int32_t npcId) { OnClickCardSelect(npcId); });
        // Applied here as well as in Select, so that a card filled later still shows the current
        // selection.
        card.SetSelect(_selectedNpcId);
    };
}

void UIMinimapNpcList::Select(int32_t npcId) {
    _selectedNpcId = npcId;
    for (const Ref<UICardMapNpcList>& card : _cards->Cards()) card->SetSelect(npcId);
}

void UIMinimapNpcList::OnClickCardSelect(int32_t npcId) {
    if (npcId == _selectedNpcId) {
        ZonePlayer::Instance().AutoPlay().ClearAutoPlay(false, true, StopsAction());
        return Select(Nobody);
    }
    if (Row<SpawnNPCData> npc = FindRow(_npcs, &SpawnNPCData::npcId, npcId)) WalkTo(*npc);
}

void UIMinimapNpcList::WalkTo(const SpawnNPCData& npc) {
    constexpr float LeastDistance = 3;
    Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(npc.npcId);
    // The radius counts only above 3: a radius of 1.5 gives 3, one of 5 gives 5.
    float arriveDistance = std::max(LeastDistance, CellOf(row, &CharacterBase::InteractionRadius));
    ZonePlayer& player = ZonePlayer::Instance();
    // A walk would lead into the NPC before it is first asked whether it has arrived.
    bool isThere = player.PC() && DistanceXZ(player.PC()->Position(), npc.center) <= arriveDistance;
    if (isThere) return OnWalkEnded(npc.npcId, true);
    // The id is captured by value, because the walk can end after the reference to npc is gone.
    auto onEnd = Guarded([this, npcId = npc.npcId](bool hasArrived) { OnWalkEnded(npcId, hasArrived); });
    // The card is marked only if the walk is accepted.
    if (player.AutoPlay().SendToArea(npc.center, arriveDistance, StopsAction(), onEnd)) Select(npc.npcId);
}

void UIMinimapNpcList::OnWalkEnded(int32_t npcId, bool hasArrived) {
    Select(Nobody);
    ZonePlayer& player = ZonePlayer::Instance();
    if (!hasArrived) return player.AutoPlay().ClearAutoPlay(false, true, true);
    // As if the player touched the NPC only now: whatever the character is at, it is still wanted afterwards.
    if (Ref<ZoneCharacter> npc = ZoneObjectManager::Instance().FindCharacterByTableId(npcId)) {
        player.TryInteraction(npc, true, false);
    }
}

}
