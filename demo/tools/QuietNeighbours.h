/*
 * Gives five interfaces of the game implementations with neutral answers: nothing is loading,
 * there is no character, counts are zero and commands are ignored. A derived struct overrides just
 * the calls that its test depends on, as SamplePlayer does to supply a character. What it leaves
 * alone keeps the answers given here.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/ui/UINeighbours.h"

// Neighbours that do nothing. A tool or a test derives from one of them what is to replace a part of the game.
namespace vanta {

// Requests to load are dropped, so the scene stays None after LoadLobby or LoadZone. A test that
// needs a certain scene has to report it itself, as SampleScenes does with its field.
struct QuietScenes : GameScenes {
    eCurrentSceneType CurrentSceneType() override { return eCurrentSceneType::None; }
    int CurrentZoneId() override { return 0; }
    bool IsLoading() override { return false; }
    bool IsInLoadingSequence() override { return false; }
    bool IsBeforeContent() override { return false; }
    void LoadLogin() override {}
    void LoadLobby() override {}
    void LoadZoneFromLobby(const SC_ZoneEnter&) override {}
    void LoadZone(const SC_ZoneEnter&) override {}
    void OnZoneEnterRefused(ePacketCommonResult) override {}
    void OnConnectedServer(bool) override {}
};

// Character returns null and View an empty reference, so code that uses either without a check
// needs a struct that overrides it. IsMe is false for every id.
struct QuietPlayer : GamePlayer {
    CharacterInfo* Character() override { return nullptr; }
    bool IsInZone() override { return false; }
    bool IsMe(int32_t) override { return false; }
    eCharacterClass CharacterClass() override { return eCharacterClass::None; }
    eEquipSetType EquipSet() override { return eEquipSetType::Set_1; }
    int64_t LevelExp() override { return 0; }
    std::string StatText(eStatType) override { return {}; }
    bool IsDead() override { return false; }
    bool IsActing() override { return false; }
    bool IsAutoBattle() override { return false; }
    int TopLevel() override { return 0; }
    void StopPCAction() override {}
    void PlayEffect(int) override {}
    Ref<SceneObject> View() override { return {}; }
};

// ShowsMyName is the one question here that is answered with true. FineGraphics raises the shadow
// level from 0 to 2 to get shadows.
struct QuietPlatform : GamePlatform {
    SoundOptions GetSoundOptions() override { return {}; }
    int ShadowLevel() override { return 0; }
    bool ShowsMyName() override { return true; }
};

// Every item counts as absent, yet the bag does not overflow. Using or locking an item changes
// nothing.
struct QuietInventory : GameInventory {
    int64_t GetItemStackCount(int) override { return 0; }
    bool IsInBackpack(int64_t) override { return false; }
    bool Overflows() override { return false; }
    bool IsInOverBackpack(int64_t) override { return false; }
    void UseItem(const std::shared_ptr<InstanceItem>&) override {}
    void ItemLock(const std::shared_ptr<InstanceItem>&, bool) override {}
    void ShowItemDetail(const std::shared_ptr<InstanceItem>&, const ItemDetailRequest&) override {}
    void ShowBagExpansion() override {}
};

struct QuietHUD : GameHUD {
    void DeleteQuickslots() override {}
    void OnMenuButton(eMenuType) override {}
    void OnChangedContentsOnOff() override {}
    void RefreshRedDot(eRedDotFlag) override {}
};

}
