// How the characters stand on the stage of selection.

#include "client/combat/BattleCharacterControl.h"
#include "client/core/Client.h"
#include "client/core/util/SceneSearch.h"
#include "client/data/VantaConst.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/LobbyStages.h"
#include "client/startup/lobby/ZoneCharacterLobby.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Log.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {
namespace {

using namespace ActionConstants;

// The slots as they stand side by side: the first is in the middle.
constexpr int SlotCycle[] = {1, 6, 3, 5, 2, 4};

}

// Searches only the characters whose model has finished loading, so one that CreateCharacter has
// placed but that is still loading gives null.
Ref<ZoneCharacterLobby> LobbyManager::GetCharacter(int64_t charId) const {
    auto found = _loadedLobbyCharacters.find(charId);
    return found == _loadedLobbyCharacters.end() ? nullptr : found->second;
}

Ref<ZoneCharacterLobby> LobbyManager::GetCharacterBySlot(int slot) const {
    const lobbyCharacterInfo* info = GetCharacterInfoBySlotIndex(slot);
    return info ? GetCharacter(info->charProfile.charId) : nullptr;
}

// Goes through the placed characters, loading ones included, and compares the SlotIndex that
// CreateCharacter gave them. So a slot can have an info here while GetCharacterBySlot still
// returns null for it.
const lobbyCharacterInfo* LobbyManager::GetCharacterInfoBySlotIndex(int slot) const {
    for (const auto& [charId, character] : _placedCharacters) {
        if (character->SlotIndex == slot) return GetCharacterInfo(charId);
    }
    return nullptr;
}

// The lock is asked first and wins over whatever stands in the slot. Dead means that the character
// is reserved for deletion; a state other than that and None counts as Empty.
eLobbySlot LobbyManager::GetSlotState(int slot) const {
    auto marker = _slotSelectObjects.find(slot);
    if (marker != _slotSelectObjects.end() && marker->second && marker->second->IsActiveSelf()) return eLobbySlot::Lock;
    if (IsLiveSlot(slot)) return eLobbySlot::Live;
    const lobbyCharacterInfo* info = GetCharacterInfoBySlotIndex(slot);
    return info && info->charState == eCharacterState::ReserveDelete ? eLobbySlot::Dead : eLobbySlot::Empty;
}

bool LobbyManager::IsLiveSlot(int slot) const {
    const lobbyCharacterInfo* info = GetCharacterInfoBySlotIndex(slot);
    return info && info->charState == eCharacterState::None;
}

// Walks SlotCycle from the selected character to the nearest slot with a loaded one. From slot 6
// it tries 3, 5, 2, 4, 1, and in reverse 1, 4, 2, 5, 3. The selected character itself is never
// returned, so null means that there is no other.
Ref<ZoneCharacterLobby> LobbyManager::GetNextCharacter(bool reverse) const {
    constexpr int Count = std::size(SlotCycle);
    Ref<ZoneCharacterLobby> selected = GetCharacter(_selectCharId);
    // Without a loaded selection the search is for 0, which is not in the cycle; start then equals
    // Count and the loop doesn't run.
    int start = static_cast<int>(std::ranges::find(SlotCycle, selected ? selected->SlotIndex : 0) - SlotCycle);
    for (int step = 1; start < Count && step < Count; ++step) {
        int slot = SlotCycle[WrapIndex(start + (reverse ? -step : step), Count)];
        if (Ref<ZoneCharacterLobby> next = GetCharacterBySlot(slot)) return next;
    }
    return {};
}

// An id of 0 means all loaded characters. Without bForce an action that is already running is left
// alone instead of starting over.
void LobbyManager::SetLobbyCharacterAnimation(int64_t charId, bool bForce) {
    for (const auto& [id, character] : _loadedLobbyCharacters) {
        const lobbyCharacterInfo* info = GetCharacterInfo(id);
        if (!info || (charId != 0 && id != charId)) continue;
        int32_t action = LobbyActionOf(*character, *info);
        BattleCharacterControl& control = *character->BattleControl();
        if (bForce || action != control.ActionCode()) control.SetActiveActionChart(action, true);
    }
}

// The spawn points lie in the lobby's own scene, so the characters outlast the stage.
void LobbyManager::PrepareLoad() {
    std::vector<Ref<LobbyCharacterIdentify>> markers = Scenes::FindAllLive<LobbyCharacterIdentify>();
    // CreateCharacter takes the root at slot - 1, so the roots must be in the order of the keys.
    std::ranges::stable_sort(markers, {}, [](const auto& marker) { return marker->Key; });
    if (_characterSpawnRoots.empty()) {
        Ref<SceneObject> root = SceneObject::Create("LobbyCharacterRoot", &Object());
        for (const auto& marker : markers) {
            Ref<SceneObject> spawn = SceneObject::Create("Spawn" + marker->Object().Name(), root);
            spawn->SetPosition(marker->Object().Position());
            spawn->SetRotation(marker->Object().Rotation());
            _characterSpawnRoots.push_back(spawn);
        }
    }
    // The lock objects belong to the stage's markers, so unlike the spawn points they are
    // collected anew for each stage.
    _slotSelectObjects.clear();
    for (const auto& marker : markers) {
        Ref<ClipPlayer> lock = marker->Object().Find<ClipPlayer>(Search::WithInactive);
        if (!lock) continue;
        lock->Object().SetActive(false);
        // With 4 open slots only the locks of keys 5 and up are kept. They stay inactive until
        // CreateLobbyCharacter decides which to show.
        if (marker->Key > Client::Account().OpenCharSlotCount()) _slotSelectObjects[marker->Key] = &lock->Object();
    }
}

void LobbyManager::CreateLobbyCharacter() {
    std::vector<lobbyCharacterInfo> shown = _lobbyCharInfos.All();
    // A character beyond the last spawn point would have no root to stand on.
    shown.resize(std::min(shown.size(), _characterSpawnRoots.size()));
    // Iterates over a copy, because DespawnCharacter takes entries out of the map.
    for (const auto& [charId, character] : std::map(_placedCharacters)) {
        auto isIt = [&](const lobbyCharacterInfo& info) { return info.charProfile.charId == charId; };
        if (std::ranges::none_of(shown, isIt)) DespawnCharacter(charId);
    }
    // The slot is counted up before CreateCharacter runs, so one that fails still uses its slot
    // and the others keep theirs.
    for (int slot = 1; const lobbyCharacterInfo& info : shown) {
        try {
            CreateCharacter(slot++, info);
        } catch (const std::exception& failure) {
            Log::Exception("a character of the lobby", failure);
            SetSelectCharacter(info.charProfile.charId, true);
        }
    }
    // A locked slot that holds a character shows no lock: with 4 open slots and 5 characters the
    // marker of slot 5 goes off and that of 6 comes on.
    for (const auto& [slot, marker] : _slotSelectObjects) marker->SetActive(slot > std::ssize(shown));
}

// Can be called again for a character that is already placed: that only updates its slot and spawn
// point and shows it if loaded. Equipment and looks are taken from the info at the first creation
// alone.
void LobbyManager::CreateCharacter(int slot, const lobbyCharacterInfo& info) {
    const ProfilePacket& profile = info.charProfile;
    // For an unknown id this inserts a null entry, by which isNew is told.
    Ref<ZoneCharacterLobby>& character = _placedCharacters[profile.charId];
    bool isNew = !character;
    if (isNew) character = SceneObject::Create("LobbyCharacter")->Add<ZoneCharacterLobby>();
    character->SlotIndex = slot;
    PutOn(character->Object(), _characterSpawnRoots.at(slot - 1));
    if (GetCharacter(profile.charId)) ShowCharacter(*character);
    if (!isNew) return;

    character->CreateCharacterInfo(profile._tableId);
    character->CharacterInfo.SetCharId(profile.charId);
    character->CharacterInfo.SetCustomizeInfo(profile.charCustom);
    character->InitVisualEquipList(info.viewItemList);
    // Set before Spawn, so that it is in place however soon the model is ready. It captures its
    // own Ref, not the reference into the map. On the creation stage the character is only
    // registered; a later CreateCharacter finds it loaded and shows it.
    character->onPCModelLoadComplited = [this, character = character](ZoneCharacterPC&) {
        character->SetLayer(VantaConst::idxLayerCharacterMesh());
        _loadedLobbyCharacters.emplace(character->GetCharacterID(), character);
        if (_lobbyType != eLobbyMoveType::Create) ShowCharacter(*character);
        DissolveForEntry(*character);
    };
    character->Spawn(profile._tableId);
}

// No clip plays while it is hidden, so its pose begins anew.
void LobbyManager::ShowCharacter(ZoneCharacterLobby& character) {
    int64_t charId = character.GetCharacterID();
    character.root().SetActive(true);
    SetLobbyCharacterAnimation(charId, true);
    character.CreateAim(_lobbyMainCamera ? &_lobbyMainCamera->Object() : nullptr);
    // The selection may have been made before the model was there, so it is applied again.
    if (charId == _selectCharId) SetSelectCharacter(charId, true);
}

// With an id all others dissolve; with 0 nobody is entering and the effect is taken off everyone.
// A model that loads later gets the same treatment from its load callback.
void LobbyManager::SetEnteringCharacter(int64_t charId) {
    if (std::exchange(_enteringCharId, charId) == charId) return;
    for (const auto& [id, character] : _loadedLobbyCharacters) DissolveForEntry(*character);
}

void LobbyManager::DissolveForEntry(ZoneCharacterLobby& character) {
    bool isLeft = _enteringCharId != 0 && character.GetCharacterID() != _enteringCharId;
    character.BattleModel()->SetFX(isLeft ? MaterialFXType::Dissolve : MaterialFXType::None,
                                   BattleCharacterModel::DissolveOut);
}

void LobbyManager::DespawnCharacter(int64_t charId) {
    _loadedLobbyCharacters.erase(charId);
    // Extracting removes the entry before Despawn runs, and gives an empty node for an unknown id.
    auto placed = _placedCharacters.extract(charId);
    if (placed && placed.mapped()) placed.mapped()->Despawn(0);
}

void LobbyManager::AllHideCharacter() {
    for (const auto& [charId, character] : _loadedLobbyCharacters) {
        character->BattleControl()->SetActiveActionChart(CRC_CODE_ACTION_WAIT, false);
        character->root().SetActive(false);
        character->ClearAim();
    }
}

// Moves the effect at once, but changes the aim only when the character has reached a looping
// clip. Does nothing for a character that isn't loaded or outside the selection stage.
Routine LobbyManager::UpdateSelectEffect(int64_t charId, bool bForceAnimation) {
    Ref<ZoneCharacterLobby> character = GetCharacter(charId);
    if (!character || _lobbyType != eLobbyMoveType::Select) co_return;
    if (_objSelectEffect) {
        PutOn(*_objSelectEffect, character->Object().Parent());
        _objSelectEffect->SetActive(true);
    }
    // The wait also ends when the character is gone, which is why it is checked again below.
    co_await Until([character] { return !character || character->BattleControl()->AniInfo().IsLoop(); });

    for (const auto& [id, other] : _loadedLobbyCharacters) other->AimOn(other == character);
    if (!character || (!bForceAnimation && _prevSelectCharId == charId)) co_return;
    character->AimWeight(1, 0);
    character->AimWeight(0.9f, 0.2f);
}

// Chooses the next action from the character's state, the selection and the action it is playing
// now. Where it returns the current one, an unforced SetLobbyCharacterAnimation changes nothing.
int32_t LobbyManager::LobbyActionOf(ZoneCharacterLobby& character, const lobbyCharacterInfo& info) const {
    int64_t charId = info.charProfile.charId;
    int32_t current = character.BattleControl()->ActionCode();
    bool isDown = current == CRC_CODE_ACTION_LOBBYDELETE_START || current == CRC_CODE_ACTION_LOBBYDELETE_IDLE;
    // Once it is down or falling it stays so; otherwise each update would make it fall again.
    if (info.charState == eCharacterState::ReserveDelete) return isDown ? current : CRC_CODE_ACTION_LOBBYDELETE_START;

    int32_t action = CRC_CODE_ACTION_LOBBYDESELECTIDLE;
    // One whose deletion was called off ends that pose first, even if it is selected. The
    // selection counts again once another action is playing.
    if (isDown || current == CRC_CODE_ACTION_LOBBYDELETE_END) {
        action = CRC_CODE_ACTION_LOBBYDELETE_END;
    } else if (charId == _selectCharId) {
        action = current == CRC_CODE_ACTION_LOBBYSELECTIDLE ? current : CRC_CODE_ACTION_LOBBYSELECTSTART;
    } else if (charId == _prevSelectCharId || current == CRC_CODE_ACTION_LOBBYDESELECTSTART) {
        action = CRC_CODE_ACTION_LOBBYDESELECTSTART;
    }
    // A character without a chart for the lobby action falls back to waiting.
    return character.BattleControl()->HasActionChart(action) ? action : CRC_CODE_ACTION_WAIT;
}

}
