#pragma once

#include <vector>

#include "client/combat/action/ActionDataManager.h"
#include "client/core/util/StringHash.h"
#include "client/protocol/Actor.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/QuietNeighbours.h"
#include "demo/tools/SampleGame.h"
#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

// Stands in for a zone, for characters that are tested without one: spawns them as a server's packets would, and runs
// their fixed updates.
class SampleCharacters {
public:
    static constexpr int32_t RecruitShield = 150;
    static constexpr int32_t LeatherArmor = 201;

    // The scripts have to be in the content.
    SampleCharacters() {
        LoadSampleTables();
        ActionDataManager::Instance().ClearSharedDataAll();
        ActionDataManager::Instance().InitActionData(std::make_unique<ClientDataFactoryAction>(), false);
    }

    static bool IsMonster(int32_t characterId) { return characterId > 1000; }
    // The number counts from 1. Those of monsters are attacks; those of a class come after its attacks.
    static int32_t SkillOf(int32_t characterId, int32_t number) {
        return IsMonster(characterId) ? characterId * 100 + number : characterId * 1000 + 10 + number;
    }
    static int32_t WeaponOf(int32_t classId) { return 110 + classId; }
    static OtherItemPacket Worn(int32_t itemId, eEquipSlotType slot) {
        return {itemId, static_cast<int32_t>(slot), true};
    }

    // One of the six base classes, as it begins, with its attacks.
    ActorSyncPacket Actor(int32_t classId, CustomPacket looks = {}) {
        ActorSyncPacket actor;
        actor.characterPacket = {.zId = ++_lastZid, .HP = 100};
        actor.profilePacket = {._tableId = classId, .name = "Ada", .level = 1, .charId = _lastZid, .charCustom = looks};
        actor.otherEquipItemPacket = {Worn(WeaponOf(classId), eEquipSlotType::MainWeapon)};
        if (classId == 1) actor.otherEquipItemPacket.push_back(Worn(RecruitShield, eEquipSlotType::SubEquip));
        for (int32_t attack = 1; attack <= 7; ++attack) actor.skillSlotPacket.push_back({classId * 1000 + attack, 1});
        return actor;
    }

    // On a new object, or on a reused one.
    template <class Character = ZoneCharacterPC>
    Ref<Character> Spawn(const ActorSyncPacket& actor, bool newSpawn = false, Ref<SceneObject> object = {}) {
        Ref<Character> character = (object ? object : SceneObject::Create("PC"))->template GetOrAdd<Character>();
        character->SetPCState(actor);
        character->CreateCharacterInfo(actor.profilePacket, actor.guildInfo);
        character->InitBattleInfo(actor, false);
        character->Spawn(actor, newSpawn);
        character->CalculateOtherStatus(actor);
        character->InitHPMP(actor.characterPacket);
        if (!object) _all.push_back(character);
        return character;
    }

    static int32_t Play(ZoneBattleCharacter& character, std::string_view action, bool force = true) {
        return character.BattleControl()->SetActiveActionChart(TroskUtil::GetCrcHashCode(action), force);
    }

    // Runs on the spot until it is told to stop: the server has said that it moves, but not where to.
    static void SetRunning(ZoneBattleCharacter& character, bool runs) {
        character.animationMoveState = runs ? eMoveType::Move : eMoveType::Stop;
        character.AnimateMove(runs ? 1 : 0);
    }

    void Step() {
        for (const Ref<ZoneCharacter>& character : _all) {
            if (character && character->Object().IsActive()) character->UpdateDelta(Clock::FixedStep);
        }
    }

private:
    int32_t _lastZid = 0;
    std::vector<Ref<ZoneCharacter>> _all;
    Subscription _steps = FrameLoop::At(Phase::FixedStep).Subscribe([this] { Step(); });
    Subscription _frames = FrameLoop::At(Phase::Timers).Subscribe([this] {
        for (const Ref<ZoneCharacter>& character : _all) {
            if (character && character->Object().IsActive()) character->ShowLocomotion();
        }
    });
};

// All cast shadows.
struct FineGraphics : QuietPlatform {
    int ShadowLevel() override { return 2; }
};

}
