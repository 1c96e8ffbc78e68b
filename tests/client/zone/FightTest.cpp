// What the client makes of the server's results of a fight, sound or not.

#include "client/combat/ProjectileManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/core/util/StringHash.h"
#include "client/data/VantaConst.h"
#include "client/player/PlayerInfo.h"
#include "client/protocol/Battle.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Sync.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/motion/ClipPlayer.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using Flag = eBattleDamageActionFlag;

constexpr int32_t Wizard = 6;
// Two ids, so that a wolf and another player can be in the zone at the same time.
constexpr int32_t WolfZid = 90001;
constexpr int32_t OtherZid = 90002;
constexpr int32_t Sword = 21002;

// The tests send packets through the game server to a running client and look at what its zone
// makes of them. Hits name an attacker, a chart and an event in it, so most tests first need a
// character whose action script is loaded.
class FightTest : public PlayWorld {
protected:
    // The switch is static and would otherwise stay on for the tests that follow.
    ~FightTest() override { ZoneManager::new_hit_sync = false; }

    // Wraps one result in a successful event. The wait lets the client receive and handle it, and
    // its 0.1 seconds count towards the times in the tests.
    void Tell(const BattleActionResultPacket& action) {
        SC_BattleEvent event{.result = ePacketCommonResult::Success, .battleActionList = {action}};
        servers->game.Notify(event);
        Me().Wait(0.1);
    }
    template <class Packet>
    void TellPacket(const Packet& packet) {
        servers->game.Notify(packet);
        Me().Wait(0.1);
    }

    // The first hit in the attacker's script.
    static BattleActionResultPacket HitBy(const ZoneBattleCharacter& attacker, int32_t target, Flag flag,
                                          float stiffenTime) {
        BattleActionResultPacket hit{.actionType = eBattleActionType::Damage,
                                     .senderZid = attacker.zId,
                                     .receiverZid = target,
                                     .flag = static_cast<int32_t>(flag),
                                     .stiffenTime = stiffenTime};
        // Takes the first normal attack in script order. Chart hash and event index together tell
        // the client which blow this was, and so when and how to show it.
        for (const ActionChart& chart : attacker.BattleControl()->GetActionData()->LstGetActionChart()) {
            for (const auto& event : chart.lstFrameEvent) {
                if (!event->As<FrameEventAttackNormal>()) continue;
                hit.actionDataHash = chart.dwHashcode;
                hit.fEventIndex = event->_frameEventIndex;
                return hit;
            }
        }
        // A script without such an attack leaves hash and index at their defaults.
        return hit;
    }

    // Gives a name even when nothing plays, so it can be compared without a check.
    static std::string Playing(const ZoneBattleCharacter& character) {
        const ActionChart* chart = character.BattleControl()->GetCurrentChart();
        return chart ? chart->strActionName : "(none)";
    }
    // Of the playing clip.
    static double ClipSpeed(const ZoneBattleCharacter& character) {
        // Needs a loaded body and a running chart. A speed of 0 means that the pose is frozen.
        const ActionChart* chart = character.BattleControl()->GetCurrentChart();
        return character.Model()->Object().Find<ClipPlayer>()->Find(chart->strAnimationFilename)->speed;
    }
    // States such as stone or hiding put other materials on the renderer, while the model keeps
    // its own list. The two are equal again when the state is over.
    static bool HasOwnMaterials(const ZoneBattleCharacter& character) {
        const ModelRenderer& body = character.Model()->ModelRendererList().at(0);
        return body.renderer->materials == body.materials;
    }
    Ref<ZoneBattleCharacter> SummonWolf(int32_t zid = WolfZid) {
        Ref<ZoneBattleCharacter> wolf = Summon(Wolf, here + Vector3{3, 0, 0}, zid);
        // A model may be set while its parts are still loading, so both are waited for. The half
        // second after that lets it settle in its first action.
        Me().Await("its body", [&] { return wolf->Model() && !wolf->BattleModel()->IsLoading(); }, 5);
        Me().Wait(0.5);
        return wolf;
    }

    // Taken once when the test is set up: it stays the starting place even if the hero is moved
    // later.
    Vector3 here = Hero().Position();
};

TEST_F(FightTest, AKillingHitKillsEvenIfItCannotBeShown) {
    // Each case damages one part of an otherwise sound hit. The client may then fail to show the
    // blow, but the death and the place still have to count.
    struct Case {
        const char* what;
        std::function<void(BattleActionResultPacket&)> spoil;
    };
    const Case cases[] = {{"sound", [](auto&) {}},
                          {"without stiffening", [](auto& hit) { hit.stiffenTime = 0; }},
                          {"by one who is gone", [](auto& hit) { hit.senderZid = 404; }},
                          {"by itself", [](auto& hit) { hit.senderZid = hit.receiverZid; }},
                          {"of an unknown chart", [](auto& hit) { hit.actionDataHash = 404; }},
                          {"of an unknown event", [](auto& hit) { hit.fEventIndex = 404; }},
                          {"of a negative event", [](auto& hit) { hit.fEventIndex = -1; }}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        Ref<ZoneBattleCharacter> wolf = SummonWolf();
        // Sent first without the Dead flag: the same hit, spoilt in the same way, must not kill on
        // its own.
        BattleActionResultPacket hit = HitBy(Hero(), WolfZid, Flag::None, 0.5f);
        each.spoil(hit);
        Tell(hit);
        EXPECT_FALSE(wolf->Dead());
        hit.flag = static_cast<int32_t>(Flag::Dead);
        // The wolf stands at 3 and the server has it at 5, so the killing hit must also move it.
        hit.targetPos = {here + Vector3{5, 0, 0}, 0};
        Tell(hit);
        EXPECT_TRUE(wolf->Dead());
        EXPECT_EQ(Playing(*wolf), "DEAD");
        EXPECT_LT(DistanceXZ(wolf->Position(), here + Vector3{5, 0, 0}), 0.01f) << "where the server has it";
        // Frees the id for the wolf of the next round.
        ZoneObjectManager::Instance().DespawnCharacter(WolfZid, 0);
    }
}

TEST_F(FightTest, AHitStiffensAndTheFlinchLastsAsLong) {
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    // 0.8 seconds of stiffness: 0.1 pass in Tell and 0.5 in the wait, so at 0.6 the wolf still
    // flinches. At 1.1 it is free again.
    Tell(HitBy(Hero(), WolfZid, Flag::None, 0.8f));
    EXPECT_EQ(Playing(*wolf), "DAMAGEF");
    EXPECT_TRUE(wolf->IsRestriction());
    Me().Wait(0.5);
    EXPECT_EQ(Playing(*wolf), "DAMAGEF");
    Me().Wait(0.5);
    EXPECT_NE(Playing(*wolf), "DAMAGEF");
    EXPECT_FALSE(wolf->IsRestriction());
    // A critical hit shows another flinch, DAMAGE instead of DAMAGEF.
    Tell(HitBy(Hero(), WolfZid, Flag::Critical, 0.5f));
    EXPECT_EQ(Playing(*wolf), "DAMAGE");
}

// It may have got later steps of the player's, which were taken before the push was seen.
TEST_F(FightTest, TheServerLearnsWhereAPushOrADashHasEnded) {
    Ref<ZoneBattleCharacter> knight = Summon(1, here, OtherZid);
    // The last field is the number of moves that the client must report to the server after the
    // blow.
    struct Case {
        const char* action;
        eBattleActionType type;
        int32_t sender;
        size_t reports;
    };
    // ShieldBash pushes the hero and Charge is the hero's own dash, so both end elsewhere and are
    // reported once. Attack1 moves nobody, so it must send nothing.
    for (auto [action, type, sender, reports] : {Case{"ShieldBash", eBattleActionType::Damage, OtherZid, 1},
                                                 Case{"Charge", eBattleActionType::Move, Hero().zId, 1},
                                                 Case{"Attack1", eBattleActionType::Damage, OtherZid, 0}}) {
        SCOPED_TRACE(action);
        int32_t chart = TroskUtil::GetCrcHashCode(action);
        // Worked out anew in each round from where the hero stands by then, 2 units back along x.
        ZelkPositionPacket end(Hero().Position() + Vector3{-2, 0, 0}, 0);
        BattleActionResultPacket result{.actionDataHash = chart,
                                        .actionType = type,
                                        .senderZid = sender,
                                        .receiverZid = type == eBattleActionType::Damage ? Hero().zId : OtherZid,
                                        .hpValue = 100,
                                        .curPos = end,
                                        .targetPos = end,
                                        .stiffenTime = 0.2f};
        // With no break, the last server event of the chart is the one that is kept.
        for (const auto& event : knight->BattleControl()->FindActionChart(chart)->lstFrameEvent) {
            if (event->IsServerEvent()) result.fEventIndex = event->_frameEventIndex;
        }
        Tell(result);
        EXPECT_TRUE(Hero().IsRestriction());
        // Outlasts the 0.2 seconds of stiffness, so the push or dash is over before the reports
        // are counted.
        Me().Wait(1);
        EXPECT_EQ(TakeSent<CS_UserMove>().size(), reports);
        // Whatever was sent, server and client must agree in the end to within a hundredth of a
        // unit.
        EXPECT_LT((ServerPlayer().Body().position - Hero().Position2D()).Length(), 0.01f);
    }
}

TEST_F(FightTest, AnotherPlayersBlowIsSeenUntilThatWalksAwayFromIt) {
    Vector3 place = here + Vector3{3, 0, 0};
    Ref<ZoneBattleCharacter> knight = Summon(1, place, OtherZid);
    Me().Await("its body", [&] { return knight->Model() && !knight->BattleModel()->IsLoading(); }, 5);
    struct Case {
        const char* blow;
        eMoveType move;
        Vector3 goal;
        const char* seen;
    };
    // A step away cuts Attack1 short and the knight runs. Guard stays although the goal is 3 units
    // off, and a stop on the spot does not end ChargeHit.
    for (auto [blow, move, goal, seen] :
         {Case{"Attack1", eMoveType::Move, here, "RUN"},
          // Its player cannot walk away: the step was taken before.
          Case{"Guard", eMoveType::Move, here, "Guard"}, Case{"ChargeHit", eMoveType::Stop, place, "ChargeHit"}}) {
        // Undoes the walk of the round before, so that each blow begins 3 units from the goal.
        knight->SetPosition(place);
        knight->BattleControl()->SetActiveActionChart(TroskUtil::GetCrcHashCode(blow), true);
        TellPacket(SC_SyncEvent{.moveCharList = {{OtherZid, move, {goal, 0}}}});
        EXPECT_EQ(Playing(*knight), seen) << blow;
    }
}

TEST_F(FightTest, EachHitOfAnArcherWaitsForItsOwnArrow) {
    constexpr int32_t Archer = 4;
    Ref<ZoneBattleCharacter> archer = Summon(Archer, here, OtherZid);
    Me().Await("its body", [&] { return archer->Model() && !archer->BattleModel()->IsLoading(); }, 5);
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    // As long a flight as it can have.
    wolf->SetPosition(here + Vector3{11, 0, 0});
    // Set before the shot, so that the arrow has somebody to fly to.
    archer->TargetRef.Set(wolf);
    // A reference to the manager's own list, so size() gives the present number each time it is
    // asked.
    const std::vector<ShootElement*>& arrows = ProjectileManager::Instance().Flying();
    int32_t shot = TroskUtil::GetCrcHashCode("Attack1");
    // The stiffness is shorter than two calls of Tell. After the first, at 0.1 seconds, the wolf
    // is still held; after the second, at 0.2, it is free unless the second hit came too early.
    BattleActionResultPacket hit = HitBy(*archer, WolfZid, Flag::None, 0.12f);
    // HitBy gives the first attack of the script, whichever that is, so the hit is pointed at the
    // shot that is played here.
    hit.actionDataHash = shot;
    hit.fEventIndex = archer->BattleControl()->FindActionChart(shot)->lstFrameEvent.at(0)->_frameEventIndex;

    archer->BattleControl()->SetActiveActionChart(shot, true);
    Me().Await("the first arrow", [&] { return arrows.size() == 1; }, 2);
    // The archer begins its second shot while the first arrow is in the air. The first hit belongs
    // to that arrow and must not be put off by the new action.
    archer->BattleControl()->SetActiveActionChart(shot, true);
    Tell(hit);
    EXPECT_TRUE(wolf->IsRestriction()) << "whatever its archer does meanwhile";
    // Long enough to tell the second hit from the first, which holds for 0.12 seconds.
    hit.stiffenTime = 1;
    Tell(hit);
    EXPECT_EQ(arrows.size(), 1u);
    EXPECT_FALSE(wolf->IsRestriction()) << "the second arrow has not left yet";
    Me().Await("the second hit", [&] { return wolf->IsRestriction(); }, 1);
    Me().Wait(0.1);
    ASSERT_EQ(arrows.size(), 1u);
    // The second arrow is marked as having its server hit, which ties that hit to it and not to
    // the first.
    EXPECT_TRUE(arrows[0]->_hittedServer);
}

TEST_F(FightTest, WithTheOtherTimingAHitWaitsForTheAttackersEvent) {
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    BattleActionResultPacket hit = HitBy(Hero(), WolfZid, Flag::None, 0.8f);
    // From here on a hit that arrives is put aside until the attacker's own chart reaches the
    // event it names.
    ZoneManager::new_hit_sync = true;
    Tell(hit);
    EXPECT_FALSE(wolf->IsRestriction());
    // The hero now plays that chart, and the waiting hit lands when its event comes.
    Hero().BattleControl()->SetActiveActionChart(hit.actionDataHash, true);
    Me().Await("the hit", [&] { return wolf->IsRestriction(); }, 2);

    Ref<ZoneBattleCharacter> knight = Summon(1, here, OtherZid);
    hit = HitBy(*knight, WolfZid, Flag::Dead, 0.8f);
    // The knight does not play the chart, so this hit would wait for an event that does not come.
    Tell(hit);
    EXPECT_FALSE(wolf->Dead());
    ZoneObjectManager::Instance().DespawnCharacter(OtherZid, 0);
    // Checked without any wait: the despawn itself carries out what is still pending, or the wolf
    // would live on although the server has it dead.
    EXPECT_TRUE(wolf->Dead()) << "even if that leaves";
}

TEST_F(FightTest, AStunLastsUntilItsLatestEnd) {
    Ref<ZoneBattleCharacter> wizard = Summon(Wizard, here, OtherZid);
    wizard->SetSpecialAbnormal(eSkillBuffType::StunDeBuff, true, 1);
    // The shorter stun comes second and must not cut the first: at 0.7 seconds the 0.2 are long
    // over, but the 1 is not.
    wizard->SetSpecialAbnormal(eSkillBuffType::StunDeBuff, true, 0.2f);
    Me().Wait(0.7);
    EXPECT_EQ(Playing(*wizard), "GROGGY");
    // Compared as a whole, so no other restriction may be set besides the stun.
    EXPECT_EQ(wizard->restrict, eRestrictionFlag::Stun);
    // Taking the state away ends it at once, without waiting for the time that is left.
    wizard->SetSpecialAbnormal(eSkillBuffType::StunDeBuff, false, 0);
    Me().Wait(0.1);
    EXPECT_NE(Playing(*wizard), "GROGGY");
    EXPECT_FALSE(wizard->IsRestriction());
}

TEST_F(FightTest, StoneHoldsAnyBodyAndLetsItGo) {
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    for (eSkillBuffType type : {eSkillBuffType::StoneDeBuff, eSkillBuffType::FreezingDeBuff}) {
        // Laid on twice but lifted once below. The second time must neither need a second release
        // nor take the stone for the body's own materials.
        for (int i = 0; i < 2; ++i) {
            wolf->SetSpecialAbnormal(type, true, 5);
            Me().Wait(0.2);
        }
        EXPECT_EQ(ClipSpeed(*wolf), 0);
        EXPECT_FALSE(HasOwnMaterials(*wolf));
        // Replaces the body while the state lasts; the new one has to be frozen and covered as
        // well.
        wolf->SetModel(wolf->CharacterData->ModelId);
        Me().Wait(0.5);
        EXPECT_EQ(ClipSpeed(*wolf), 0);
        EXPECT_FALSE(HasOwnMaterials(*wolf)) << "a new body is of stone, too";

        wolf->SetSpecialAbnormal(type, false, 0);
        Me().Wait(0.2);
        EXPECT_GT(ClipSpeed(*wolf), 0);
        EXPECT_TRUE(HasOwnMaterials(*wolf));
        EXPECT_FALSE(wolf->IsRestriction());
    }
    wolf->SetSpecialAbnormal(eSkillBuffType::StoneDeBuff, true, 5);
    Me().Wait(0.2);
    // Death ends the stone long before its 5 seconds, or the wolf could not play its fall.
    wolf->Die();
    Me().Wait(0.2);
    EXPECT_GT(ClipSpeed(*wolf), 0) << "it falls";
    EXPECT_TRUE(HasOwnMaterials(*wolf));
}

TEST_F(FightTest, WhoeverLeavesInTheMiddleOfAStateHandsOverACleanObject) {
    using enum eSkillBuffType;
    // All of these leave some mark on the body, the clip or the restrictions that a reused object
    // could inherit.
    for (eSkillBuffType type : {StiffenDeBuff, StunDeBuff, StoneDeBuff, FreezingDeBuff, SleepDeBuff, HideBuff}) {
        SCOPED_TRACE(EnumName(type));
        Ref<ZoneBattleCharacter> wolf = SummonWolf();
        // 9 seconds, so the state is surely in force when the wolf is despawned.
        wolf->SetSpecialAbnormal(type, true, 9);
        Me().Wait(0.2);
        // The next one gets the same object.
        SceneObject& object = wolf->Object();
        ZoneObjectManager::Instance().DespawnCharacter(WolfZid, 0);
        Ref<ZoneBattleCharacter> next;
        // Spawns and despawns until the very same object comes back, as the pool may hand out
        // others first. The limit of 300 keeps the loop from running forever.
        for (int i = 0; !next || &next->Object() != &object; ++i) {
            ASSERT_LT(i, 300);
            if (next) ZoneObjectManager::Instance().DespawnCharacter(OtherZid, 0);
            ZoneObjectManager::Instance().SpawnCharacter(Appearing(Wolf, here, OtherZid), false, false);
            next = ZoneObjectManager::Instance().FindBattleCharacterByZid(OtherZid);
        }
        // A late end of the old state would show within this second, too.
        Me().Wait(1);
        EXPECT_FALSE(next->IsRestriction());
        EXPECT_TRUE(HasOwnMaterials(*next));
        EXPECT_GT(ClipSpeed(*next), 0);
        EXPECT_NE(Playing(*next), "GROGGY");
        ZoneObjectManager::Instance().DespawnCharacter(OtherZid, 0);
    }
}

TEST_F(FightTest, OneWhoHidesIsNoTargetAndIsSeenAgainInTheEnd) {
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    // Chosen before it hides, to see that an existing target is dropped and not merely refused.
    Controller().SetCurEnemy(wolf, false);
    wolf->SetSpecialAbnormal(eSkillBuffType::HideBuff, true, 5);
    Me().Wait(0.7);
    EXPECT_FALSE(Controller().curEnemy());
    // Hiding swaps the materials; lifting it brings the body's own back within 0.1 seconds.
    EXPECT_FALSE(HasOwnMaterials(*wolf));
    wolf->SetSpecialAbnormal(eSkillBuffType::HideBuff, false, 0);
    Me().Wait(0.1);
    EXPECT_TRUE(HasOwnMaterials(*wolf));
}

TEST_F(FightTest, TheProvokedPlayerCannotWalkUntilItIsOver) {
    // 0.5 seconds: walking is barred at once and allowed again by 0.7.
    Hero().SetSpecialAbnormal(eSkillBuffType::ProvokeDeBuff, true, 0.5f);
    EXPECT_FALSE(Controller().EnableMoveInput);
    Me().Wait(0.7);
    EXPECT_TRUE(Controller().EnableMoveInput);
    Hero().SetSpecialAbnormal(eSkillBuffType::ProvokeDeBuff, true, 5);
    // Death has to give the controls back although nearly all of the 5 seconds are left.
    Hero().Die();
    Me().Wait(0.1);
    EXPECT_TRUE(Controller().EnableMoveInput);
}

TEST_F(FightTest, OnlyThePlayersOwnHealthAndLevelAreTakenOver) {
    Ref<ZoneBattleCharacter> wolf = SummonWolf();
    int32_t wolfsHealth = wolf->CharacterStatus.HP();
    BattleActionResultPacket heal{.actionType = eBattleActionType::Heal, .hpValue = 7, .mpValue = 3};
    // The last id, 404, belongs to nobody and must simply be passed over.
    for (int32_t zid : {WolfZid, Hero().zId, 404}) {
        heal.receiverZid = zid;
        Tell(heal);
    }
    EXPECT_EQ(wolf->CharacterStatus.HP(), wolfsHealth);
    // The value is the new health and not a sum to add: 7 in the packet makes 7.
    EXPECT_EQ(Hero().CharacterStatus.HP(), 7);
    heal.receiverZid = Hero().zId;
    // The same packet as damage over time leaves the health at 7, though it says 1.
    heal.actionType = eBattleActionType::DotDamage;
    heal.hpValue = 1;
    Tell(heal);
    EXPECT_EQ(Hero().CharacterStatus.HP(), 7);

    int32_t level = Hero().Level();
    int32_t exp = static_cast<int32_t>(PlayerInfo::Instance().Exp());
    // Here the sender is the one who rises. Sent for the wolf first, it must not touch the level
    // or experience of the player.
    BattleActionResultPacket rise{.actionType = eBattleActionType::LevelUp,
                                  .senderZid = WolfZid,
                                  .exp = exp + 5,
                                  .level = level + 1,
                                  .statPoint = 4};
    Tell(rise);
    EXPECT_EQ(Hero().Level(), level);
    EXPECT_EQ(PlayerInfo::Instance().Exp(), exp);
    rise.senderZid = Hero().zId;
    Tell(rise);
    EXPECT_EQ(Hero().Level(), level + 1);
    EXPECT_EQ(PlayerInfo::Instance().Exp(), exp + 5);
    EXPECT_EQ(PlayerInfo::Instance().AbilityPoint(), 4);
    // The best level reached goes up along with the present one.
    EXPECT_EQ(PlayerInfo::Instance().TopLevel, level + 1);
}

TEST_F(FightTest, ADropLiesOnTheGroundUntilItIsGone) {
    FieldObjectPacket info{.zId = 57,
                           .objectState = eFieldObjectState::Appear,
                           .itemId = 1,
                           .posX = here.x + 1,
                           .posZ = here.z,
                           .priorityCharId = 5};
    // The same drop twice in one packet must make a single object, so one Disappear is enough to
    // remove it.
    SC_SyncFieldObject packet{{info, info}};
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    TellPacket(packet);
    Ref<ZoneCharacterDropObject> drop = objects.FindDropObjectById(57);
    ASSERT_TRUE(drop);
    EXPECT_FALSE(objects.FindDropObjectById(-57));
    EXPECT_EQ(drop->GetDropObjectInstanceId(), 57);
    EXPECT_TRUE(drop->HasInteractionBehaviour());
    EXPECT_LT(DistanceXZ(drop->Position(), here + Vector3{1, 0, 0}), 0.1f);
    // The drop belongs to character 5. For character 6 the second number, 5, counts only once
    // priority is given to the party, as the change below shows.
    EXPECT_TRUE(drop->IsOwner(5, 0));
    EXPECT_FALSE(drop->IsOwner(6, 5));
    Me().Await("its model", [&] { return drop->Object().ChildCount() > 0; }, 3);

    packet.fieldObjectList = {info};
    packet.fieldObjectList[0].objectState = eFieldObjectState::ChangePriority;
    packet.fieldObjectList[0].isPartyPriority = true;
    TellPacket(packet);
    EXPECT_TRUE(drop->IsOwner(6, 5));

    packet.fieldObjectList[0].objectState = eFieldObjectState::Disappear;
    TellPacket(packet);
    // It cannot be found any more from this moment, while its object goes on fading for about 2
    // seconds before it is switched off and emptied.
    EXPECT_FALSE(objects.FindDropObjectById(57));
    EXPECT_TRUE(drop->Dead());
    EXPECT_TRUE(drop->Object().IsActive()) << "it fades";
    Me().Wait(2.2);
    EXPECT_FALSE(drop->Object().IsActive());
    EXPECT_EQ(drop->Object().ChildCount(), 0u);
}

TEST_F(FightTest, ATouchedDropIsPickedUp) {
    SC_SyncFieldObject packet{
        {{.zId = 57, .objectState = eFieldObjectState::Appear, .itemId = 1, .posX = here.x + 3, .posZ = here.z}}};
    TellPacket(packet);
    Ref<ZoneCharacterDropObject> drop = ZoneObjectManager::Instance().FindDropObjectById(57);
    // Aims 0.3 above the ground, at the body of the drop instead of the spot beneath it.
    Me().Tap(Me().OnScreen(drop->Object().Position() + Vector3{0, 0.3f, 0}));
    // The server does not know it, so it is gone.
    Me().Await("the reply", [&] { return drop->Dead(); }, 5);
    // The drop lies 3 units away, so the hero must have walked towards it before the request went
    // out.
    EXPECT_LT(DistanceXZ(Hero().Position(), here + Vector3{3, 0, 0}), 2);
}

TEST_F(FightTest, ARefusedDropGoesOnlyIfItIsNotThere) {
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    SC_SyncFieldObject packet{
        {{.zId = 57, .objectState = eFieldObjectState::Appear, .itemId = Sword, .posX = here.x, .posZ = here.z}}};
    TellPacket(packet);
    // The player has turned to somebody else by then.
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, here + Vector3{-9, 0, 0});
    // The answer to the pickup must not change whom the player is facing now.
    ZonePlayer::Instance().SetCurEnemy(wolf, false);
    // This refusal means that the drop still lies there, so it stays.
    TellPacket(SC_PickupItem{ePacketCommonResult::InActiveFieldObject, 57});
    EXPECT_EQ(ZonePlayer::Instance().curEnemy(), wolf);
    EXPECT_TRUE(objects.FindDropObjectById(57));
    // An unknown id must do no harm to the drop that does exist; the next packet names that one
    // and removes it.
    TellPacket(SC_PickupItem{ePacketCommonResult::UnknownFieldObject, 404});
    TellPacket(SC_PickupItem{ePacketCommonResult::UnknownFieldObject, 57});
    EXPECT_FALSE(objects.FindDropObjectById(57));
}

}
}
