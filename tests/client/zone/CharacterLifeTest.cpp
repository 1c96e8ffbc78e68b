/*
 * Takes a zone character through its life: spawn, model load, death, revival, shadows, lobby
 * poses, skill clips and stats taken from packets. A typical test builds an actor packet, spawns a
 * character from it, lets simulated time pass with run, and reads the outcome from the scene
 * objects. Bodies and clips arrive some frames after the spawn, so a look at the model has to
 * follow a run, a RunUntil or Stand. The fixture adds a camera and a shadow option that tests
 * change on the way.
 */
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/objects/ZoneNonBattleCharacter.h"
#include "client/zone/visual/EffectManager.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/motion/Animator.h"
#include "engine/world/Camera.h"
#include "tests/client/CharacterWorld.h"

namespace vanta {
namespace {

// ShadowLevel reads the field anew at every call, so a test can change the option in the middle of
// a character's life.
struct Options : QuietPlatform {
    int shadow = 0;
    int ShadowLevel() override { return shadow; }
};

// The flag decides which clips are loaded: the lobby test finds the kneeling pose but no attack
// clip.
class LobbyCharacter : public ZoneCharacterPC {
protected:
    eLoadLevelFlag GetLoadLevelFlag() const override { return eLoadLevelFlag::LoadLobbyAnimation; }
};

class CharacterLifeTest : public CharacterWorld {
protected:
    // Member initialisers run before this body, so the camera already exists here.
    CharacterLifeTest() { camera->SetPosition({0, 1, -5}); }

    // The shadow child must exist: this fits a character that stands in the zone, not one whose
    // object has been emptied for the pool.
    static bool HasBlob(const Ref<ZoneCharacter>& character) {
        return character->Object().Child("FX_DecalShadow")->IsActive();
    }
    // Needs a loaded model. A body that is fading in or out is told by this property on its first
    // material.
    static bool Dissolves(const Ref<ZoneCharacter>& character) {
        return character->Model()->MainSMR()->materials[0]->Has("_DissolveAmount");
    }
    // The parent is tested first because an object at the top of the scene has none.
    static bool IsPooled(const Ref<ZoneCharacter>& character) {
        return character->Object().Parent() && character->Object().Parent()->Name() == "PoolRoot";
    }

    // Counts by object name over all characters, so an arrival portal that still plays adds to the
    // one of a departure.
    static size_t Portals() {
        return std::ranges::count(Scenes::FindAllLive<EffectComponent>(), "FX_PotalEF01",
                                  [](const Ref<EffectComponent>& effect) { return effect->Object().Name(); });
    }

    GamePlatform::Replaced<Options> options;
    Ref<SceneObject> camera = &SceneObject::Create("Camera")->Add<Camera>()->Object();
};

// One object serves two lives here. Whatever the first leaves behind, be it handle, battle state,
// queued skill or child objects, must not reach the second.
TEST_F(CharacterLifeTest, APlayerArrivesAndLeavesAndTheObjectServesTheNext) {
    ActorSyncPacket actor = characters.Actor(Knight);
    // A heading of 90 turns forward from +z to +x, which is why Forward().x is expected near 1.
    actor.characterPacket.position = {{1, 0, 2}, 90};
    Ref<ZoneCharacterPC> pc = characters.Spawn(actor, true);
    run.Run(0.4);
    EXPECT_EQ(Portals(), 1u);
    EXPECT_EQ(Playing(pc), "SPAWN");
    EXPECT_TRUE(Clip(pc, "pc_knight_spawn")->enabled);
    EXPECT_EQ(pc->Object().Position(), (Vector3{1, 0, 2}));
    EXPECT_NEAR(pc->Object().Forward().x, 1, 0.001f);

    // Taken while the first life lasts. It must give nothing as soon as the despawn begins, and
    // still nothing once the object is in use again.
    ZCCRef handle;
    handle.Set(pc);
    // Left over on purpose: the next life has to start in plain WAIT and with an empty skill
    // queue.
    pc->SetBattleState(eBattleState::Battle);
    pc->BattleControl()->PushNextSkill(1003);
    pc->OnDisapperEvent.Add(Noting("gone"));
    pc->Despawn(1);
    // No time has run since Despawn(1), so the event, the dissolve and the second portal belong to
    // the call itself and not to the end of its delay.
    EXPECT_EQ(Happened(), "gone");
    EXPECT_TRUE(Dissolves(pc));
    EXPECT_EQ(Portals(), 2u);
    EXPECT_FALSE(handle.GetZC());
    // After 0.9 of the 1 second the body must still be there; 0.2 more passes the end.
    run.Run(0.9);
    EXPECT_TRUE(pc->Model() && !IsPooled(pc));
    run.Run(0.2);
    EXPECT_TRUE(IsPooled(pc));
    EXPECT_EQ(pc->Object().ChildCount(), 0u);

    // Even under the same zone id it is someone else.
    actor.profilePacket._tableId = 6;
    pc->Object().SetParent(nullptr);
    // Handing over the object makes the pc reference stand for the second life. Without a new
    // spawn it goes to WAIT and skips SPAWN.
    characters.Spawn(actor, false, &pc->Object());
    run.Run(0.4);
    EXPECT_FALSE(handle.GetZC());
    EXPECT_EQ(Playing(pc), "WAIT");
    EXPECT_TRUE(Clip(pc, "pc_wizard_wait")->enabled);
    EXPECT_FALSE(pc->BattleControl()->PopNextSkill());
    pc->Escape(0);
    EXPECT_TRUE(IsPooled(pc));
}

// Tries 8 frame counts with 3 ways to leave, so that the departure falls between different steps
// of the load. A delay of -1 stands for destroying the object outright.
TEST_F(CharacterLifeTest, LeavingOrBeingDestroyedAtAnyMomentOfTheLoadLeavesNothing) {
    for (int frames = 0; frames < 8; ++frames) {
        for (float delay : {-1.0f, 0.0f, 0.2f}) {
            // Otherwise later rounds could find the action data of earlier ones, and their loads
            // would have fewer steps to interrupt.
            ActionDataManager::Instance().ClearSharedDataAll();
            Ref<ZoneCharacterPC> pc = characters.Spawn(characters.Actor(Knight));
            for (int i = 0; i < frames; ++i) run.Step();
            pc->GetCameraObjectContainer();
            delay < 0 ? pc->Object().Destroy() : pc->Despawn(delay);
            for (bool active : {false, true}) {
                // Asked on both passes, since the reference is empty once the object is destroyed.
                // Switching a leaving object off and on must not revive its load.
                if (pc) pc->Object().SetActive(active);
            }
            // The next one gets the same control.
            Ref<ZoneCharacterPC> next = Stand(characters.Actor(6));
            // Shows that a load begun for the knight did not end up in the control of the wizard.
            EXPECT_EQ(next->BattleControl()->GetActionData()->scriptFileName, "Wizard");
            next->Object().Destroy();
            // Pooled effects have renderers of their own and would spoil the count of zero below.
            EffectManager::Instance().ClearEffectPools(false);
            EXPECT_EQ(Scenes::FindAllLive<Renderer>(Search::WithInactive).size(), 0u) << frames << " " << delay;
        }
    }
}

TEST_F(CharacterLifeTest, TheDeadOfOthersVanishAndAreSeenAgainWhenRevived) {
    Ref<ZoneCharacterPC> mine = Stand(Mine(characters.Actor(Knight)));
    Ref<ZoneCharacterPC> other = Stand(characters.Actor(Knight));
    other->OnDeadEvent.Add(Noting("dead"));
    // The other one dies twice, yet its event may be noted just once.
    for (const auto& pc : {mine, other, other}) pc->SetDead(true);
    EXPECT_EQ(Happened(), "dead");
    // The body of another player stays for about 5 seconds: still seen at 4.9, gone at 5.1.
    run.Run(4.9);
    EXPECT_TRUE(other->Model()->Object().IsActive() && HasBlob(other));
    run.Run(0.2);
    EXPECT_FALSE(other->Model()->Object().IsActive() || HasBlob(other));
    EXPECT_TRUE(mine->Model()->Object().IsActive());

    for (const auto& pc : {mine, other}) pc->Respawn({.HP = 1, .position = {{4, 0, 0}, 0}});
    // Longer than those 5 seconds, so a timer left from the death would have hidden the body again
    // by now.
    run.Run(6);
    EXPECT_TRUE(other->Model()->Object().IsActive() && HasBlob(other));
    EXPECT_TRUE(Clip(other, "pc_knight_wait")->enabled);
    EXPECT_NEAR(other->Object().Forward().z, 1, 0.001f);
    // Both got heading 0, but the player's own turns to -z while the other follows the packet to
    // +z.
    EXPECT_NEAR(mine->Object().Forward().z, -1, 0.001f);
}

TEST_F(CharacterLifeTest, AnotherPlayerWhoComesIntoViewDeadIsNotSeenUntilRevived) {
    auto isSeen = [](const Ref<ZoneCharacterPC>& pc) { return pc->Model()->Object().IsActive() || HasBlob(pc); };
    auto dead = [&] {
        ActorSyncPacket actor = characters.Actor(Knight);
        actor.characterPacket.HP = 0;
        return actor;
    };
    // The second one finds its clips loaded.
    for (bool newSpawn : {false, false, true}) {
        Ref<ZoneCharacterPC> other = characters.Spawn(dead(), newSpawn);
        // RunUntil gives false when the second passes without the condition. The model is asked
        // for first because isSeen uses it.
        EXPECT_FALSE(run.RunUntil([&] { return other->Model() && isSeen(other); }, 1));
        other->SetModel(other->CharacterData->ModelId);
        run.Run(0.3);
        other->ApplyShadow(false);
        EXPECT_FALSE(isSeen(other)) << "neither a new body nor the shadow option shows it";

        other->Respawn({.HP = 1});
        run.Run(6);
        EXPECT_TRUE(other->Model()->Object().IsActive() && HasBlob(other));
        EXPECT_TRUE(Clip(other, "pc_knight_wait")->enabled);
    }
    Ref<ZoneCharacterPC> mine = Stand(Mine(dead()));
    EXPECT_TRUE(isSeen(mine));
    EXPECT_EQ(Playing(mine), "DEAD");
}

TEST_F(CharacterLifeTest, ShadowsFollowTheOption) {
    Ref<ZoneCharacterPC> mine = Stand(Mine(characters.Actor(Knight)));
    Ref<ZoneCharacterPC> other = Stand(characters.Actor(Knight));
    // Gives the number of shadow-casting parts, then "+blob" if the decal is on: "5" means five
    // parts and no decal.
    auto shadows = [](const Ref<ZoneCharacterPC>& pc) {
        auto casting =
            std::ranges::count(pc->Object().FindAll<Renderer>(), true, [](auto part) { return part->castsShadow; });
        return Format("{0}{1}", casting, HasBlob(pc) ? "+blob" : "");
    };
    // The option goes 0, 1, 2 with these rows: decals for both, then real shadows for the player's
    // own, then for both.
    for (const char* expected : {"0+blob 0+blob", "5 0+blob", "5 5"}) {
        for (const auto& pc : {mine, other}) pc->ApplyShadow(false);
        EXPECT_EQ(shadows(mine) + " " + shadows(other), expected);
        ++options.shadow;
    }
    // Half transparent, it loses real shadow and decal alike, without another ApplyShadow and
    // whatever the option says.
    other->SetModelAlpha(0.5f);
    EXPECT_EQ(shadows(other), "0");
}

TEST_F(CharacterLifeTest, AMonsterThatSpawnsDissolvesIntoSight) {
    Ref<ZoneCharacterNPC> wolf = characters.Spawn<ZoneCharacterNPC>(characters.Actor(1002), true);
    run.RunUntil([&] { return wolf->Model().Get() != nullptr; });
    // The body is loaded but kept hidden until the dissolve is ready, or it would flash up whole
    // for a moment.
    EXPECT_FALSE(wolf->Model()->MainSMR()->IsEnabled());
    run.RunUntil([&] { return wolf->Model()->MainSMR()->IsEnabled(); });
    EXPECT_TRUE(Dissolves(wolf));
    EXPECT_EQ(Playing(wolf), "SPAWN");
}

TEST_F(CharacterLifeTest, AFieldObjectNeedsNoRowBeforeItsSpawn) {
    Ref<ZoneNonBattleCharacter> portal = SceneObject::Create("Portal")->Add<ZoneNonBattleCharacter>();
    portal->Spawn(characters.Actor(1001), false);
    EXPECT_EQ(portal->Loco.Radius, 0.5f);

    Ref<Animator> animator = portal->Object().Add<Animator>();
    portal->Object().Get<ClipPlayer>()->Add(AnimationClip::Decode("- length=1", "Interaction.anim"));
    portal->CharacterControl()->ResetAnimator(animator);
    // The second trigger, 99, has no clip here and must leave the running one alone.
    for (int trigger : {static_cast<int>(eAnimatorTrigger::Interaction), 99}) {
        portal->CharacterControl()->SetActiveActionChart(trigger, false);
    }
    EXPECT_TRUE(portal->Object().Get<ClipPlayer>()->IsPlaying("Interaction"));
}

TEST_F(CharacterLifeTest, ALobbyCharacterHasItsPosesAndLooksAtTheCamera) {
    Ref<ZoneCharacterPC> pc = SceneObject::Create("Lobby")->Add<LobbyCharacter>();
    pc->CreateCharacterInfo(Knight);
    pc->CharacterInfo.SetCharId(5);
    pc->CharacterInfo.SetCustomizeInfo({});
    pc->Spawn(Knight);
    // The test itself drives this character, with one UpdateDelta per fixed step.
    Subscription steps = FrameLoop::At(Phase::FixedStep).Subscribe([&] { pc->UpdateDelta(Clock::FixedStep); });
    run.Run(0.3);
    EXPECT_TRUE(Clip(pc, "pc_knight_kneel") && !Clip(pc, "pc_knight_attack1"));
    SampleCharacters::Play(*pc, "WAIT");
    // Equal x and z put the camera at 45 degrees from +z. CreateAim alone leaves the head at 0; it
    // turns after AimOn.
    camera->SetPosition({4, 1.6f, 4});
    auto headYaw = [&] { return GetAngle(pc->Model()->FindBone(eCacheBoneType::Head)->Forward()); };
    pc->CreateAim(camera);
    run.Run(0.5);
    EXPECT_NEAR(headYaw(), 0, 5);
    pc->AimOn(true);
    run.Step();
    EXPECT_NEAR(headYaw(), 45, 5);
    // Half the weight, reached over 1 second, gives about 22.5 of the 45 degrees.
    pc->AimWeight(0.5f, 1);
    run.Run(1.1);
    EXPECT_NEAR(headYaw(), 22, 5);

    // The callback uses pc, which is gone after the despawn, so it has to leave first.
    steps.Leave();
    pc->Despawn(0);
    EXPECT_FALSE(pc);
    EXPECT_EQ(camera->ChildCount(), 0u);
}

TEST_F(CharacterLifeTest, OnlyTheClipsOfSkillsThatItHasAreLoaded) {
    ActorSyncPacket actor = characters.Actor(Knight);
    // The same skill twice: the first entry counts, so the level stays 1.
    actor.skillSlotPacket = {{1003, 1}, {1003, 2}};
    Ref<ZoneCharacterPC> pc = Stand(actor);
    EXPECT_EQ(pc->SkillSlotDic().At(1003).level, 1);
    EXPECT_TRUE(Clip(pc, "pc_knight_attack1") && Clip(pc, "pc_knight_damage") && !Clip(pc, "pc_knight_cast"));

    // It may be used before its clip has come.
    pc->AddSkill(1007, 1);
    SampleCharacters::Play(*pc, "Critical5");
    run.Run(0.5);
    // The clip stands at 0.5 after 0.5 seconds, so the time spent on loading it is made up for.
    EXPECT_NEAR(Clip(pc, "pc_knight_cast")->time, 0.5, 0.04);
}

TEST_F(CharacterLifeTest, SpeedsAndLevelsAreTakenFromTheServer) {
    ActorSyncPacket actor = characters.Actor(Knight);
    // A running speed of 5 raised by 0.2 gives 6. The later 9 would give 50, but the speed ends at
    // 15.
    actor.otherAdditionalStatPerDic = {{eStatType::IncreaseMoveSpeedPer, 0.2f}};
    Ref<ZoneCharacterPC> other = Stand(actor);
    EXPECT_FLOAT_EQ(other->GetRunSpeed(), 6);
    other->ApplyChangedInfo({.flag = BitFlag::Of(eUserActorDirtyFlag::MoveSpeed, eUserActorDirtyFlag::Levelup),
                             .level = 4,
                             .changedStatDic = {{eStatType::IncreaseMoveSpeedPer, 9}}});
    EXPECT_FLOAT_EQ(other->Loco.Speed, 15);
    EXPECT_EQ(other->Level(), 4);

    Ref<ZoneCharacterPC> mine = Stand(Mine(characters.Actor(Knight)));
    mine->CharacterStatus.OnPCStatEvent.Add(
        [](const CharacterStatus& now) { Note(Format("{0}/{1}", now.HP(), now.MP())); });
    // Changes nothing and raises no event. The next call keeps health at 100 through Unchanged, so
    // the one note reads "100/30".
    EXPECT_FALSE(mine->SetLevel(1, 1, 5, 5));
    EXPECT_TRUE(mine->SetLevel(1, 2, ZoneCharacterPC::Unchanged, 30));
    EXPECT_EQ(Happened(), "100/30");
}

}
}
