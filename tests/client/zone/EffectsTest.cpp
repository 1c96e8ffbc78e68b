/*
 * Checks the effect manager, which plays prefabs on request and keeps finished objects for reuse.
 * PlayEffect returns a ticket at once while the prefab loads later; the ticket then finds or stops
 * the effect until it has ended. Further tests play effects from table rows on a character, and
 * through a UI element that starts them when it is enabled. Many checks count live components,
 * either just the active ones or those idle in the pool as well.
 */
#include "client/zone/visual/EffectManager.h"
#include "client/zone/visual/UIEffectObject.h"
#include "engine/content/ContentFaults.h"
#include "engine/ui/Rectangle.h"
#include "tests/Near.h"
#include "tests/client/CharacterWorld.h"

namespace vanta {
namespace {

constexpr std::string_view Spark = "Skill/Spark.prefab";

class EffectsTest : public CharacterWorld {
protected:
    // The scale of 2 differs from the usual 1, so it shows whether a reused object really returns
    // to the state of its prefab.
    EffectsTest() {
        Write(std::string(Spark), "Spark ParticleSystem scale=2,2,2 rotation=0,90,0");
        Write("UI/Sparkle.prefab", "Sparkle Rectangle ParticleSystem");
    }

    static EffectManager& Effects() { return EffectManager::Instance(); }
    // Waits until the effect exists, so the durations in the tests count from its start and not
    // from the request.
    int64_t Play(float duration, bool isLoop = false, std::string_view file = Spark) {
        int64_t ticket = Effects().PlayEffect(file, {1, 2, 3}, isLoop, duration);
        run.RunUntil([&] { return Effects().GetEffectComponent(ticket).Get() != nullptr; });
        return ticket;
    }
    static size_t Playing() { return Scenes::FindAllLive<EffectComponent>().size(); }
    // Idle objects in the pool are inactive, so this count includes them and Playing() does not.
    static size_t Kept() { return Scenes::FindAllLive<EffectComponent>(Search::WithInactive).size(); }
};

TEST_F(EffectsTest, EffectsEndByThemselvesOrByTheirTicketsAndThreeWaitForTheNextPlay) {
    int64_t brief = Play(0.5f);
    int64_t loop = Play(0.5f, true);
    Ref<EffectComponent> effect = Effects().GetEffectComponent(brief);
    EXPECT_EQ(effect->Object().Position(), (Vector3{1, 2, 3}));
    // Spoilt on purpose: the next play from the pool must be back at the 2 of the prefab.
    effect->Object().SetLocalScale({5, 5, 5});
    effect->SetEffectEvent([&](int64_t ticket, int32_t number) { Note(Format("{0}:{1}", ticket == brief, number)); },
                           7);
    // Beyond the 0.5 that both were given. The loop ignores it, as the StopEffect below still
    // finds it.
    run.Run(0.6);
    EXPECT_EQ(Happened(), "True:7");
    EXPECT_FALSE(effect->Object().IsActive());
    EXPECT_FALSE(Effects().StopEffect(brief));

    EXPECT_TRUE(Effects().StopEffect(loop));
    // A stopped loop fades for about half a second: its ticket is good at 0.4 and void at 0.6.
    run.Run(0.4);
    EXPECT_TRUE(Effects().GetEffectComponent(loop)) << "it fades";
    run.Run(0.2);
    EXPECT_FALSE(Effects().GetEffectComponent(loop));

    std::vector<int64_t> tickets;
    // Two come from the pool and two are new. When all four are stopped, three are kept and the
    // fourth goes.
    for (int i = 0; i < 4; ++i) tickets.push_back(Play(9));
    EXPECT_EQ(effect->Object().LocalScale(), (Vector3{2, 2, 2})) << "nothing is left of the last play";
    for (int64_t ticket : tickets) Effects().StopEffect(ticket);
    EXPECT_EQ(Kept(), 3u);

    // Not even the time that was left of it.
    int64_t usual = Play(0);
    // A duration of 0 means the effect's own length, about 1 second here, and not the 9 that its
    // object was last given.
    run.Run(0.9);
    EXPECT_TRUE(Effects().GetEffectComponent(usual));
    run.Run(0.2);
    EXPECT_FALSE(Effects().GetEffectComponent(usual));
}

TEST_F(EffectsTest, AnEffectThatIsStoppedWhileItLoadsNeverPlays) {
    auto note = [](const Ref<EffectComponent>& effect) { Note(effect ? "plays" : "fails"); };
    auto request = [&] { return Effects().PlayEffect(Spark, {}, true, 1, note); };
    // StopEffect says false because nothing plays yet, but the request is dropped all the same.
    // Release and clear must do so too, and none of the three may call back.
    EXPECT_FALSE(Effects().StopEffect(request()));
    Effects().ReleaseEffectImmediately(request());
    request();
    Effects().ClearEffectPools(false);
    run.Run(0.2);
    EXPECT_EQ(Happened(), "");
    EXPECT_EQ(Kept(), 0u);

    for (int i = 0; i < 3; ++i) {
        Effects().PlayEffect("Skill/None.prefab", {}, true, 1, note);
        run.Run(0.1);
    }
    // Every request for a missing prefab calls back with no effect, while the log holds one line
    // for all three.
    EXPECT_EQ(Happened(), "fails fails fails");
    EXPECT_THAT(Logged(),
                testing::AllOf(testing::HasSubstr("Skill/None.prefab"), testing::Not(testing::HasSubstr("\n"))));
}

TEST_F(EffectsTest, WhatIsDestroyedOrClearedIsMadeAnew) {
    int64_t lost = Play(9);
    // Destroyed behind the manager's back, once while it plays and once while it waits in the
    // pool. Later plays must not be handed either object.
    Effects().GetEffectComponent(lost)->Object().Destroy();
    EXPECT_FALSE(Effects().StopEffect(lost));
    Effects().StopEffect(Play(9));
    Scenes::FindAllLive<EffectComponent>(Search::WithInactive).front()->Object().Destroy();

    int64_t loop = Play(9, true);
    int64_t idle = Play(9);
    Effects().StopEffect(idle);
    // Frees idle objects but leaves the running loop, while ClearEffectPools below takes that as
    // well.
    device.LowMemory();
    EXPECT_TRUE(Effects().GetEffectComponent(loop));
    EXPECT_EQ(Kept(), 1u) << "only what is idle goes";

    Effects().ClearEffectPools(false);
    EXPECT_EQ(Kept(), 0u);
    EXPECT_FALSE(Effects().StopEffect(loop));
    // Loads ahead without playing; the Play that follows leaves one object in all.
    Effects().PrevLoadEffect(Spark);
    run.Run(0.1);
    EXPECT_EQ(Playing(), 0u);
    Play(9);
    EXPECT_EQ(Kept(), 1u);
}

// Adds three table rows that differ in how they hold on to a character, to compare them side by
// side.
class CommonEffectsTest : public EffectsTest {
protected:
    // By their numbers: bound to the head, following the position, and left where they began.
    CommonEffectsTest() {
        // Puts the rows in front of those already in the table, which stay. The last one therefore
        // ends with a comma.
        ChangeTable("CommonEffectData", R"("CommonEffectData": [)", R"("CommonEffectData": [
            {"index": 101, "filename": "Skill/Spark.prefab", "isLoop": true, "pos": [0, 0, 1], "scale": [3, 3, 3],
             "trackingPosition": true, "trackingRotation": true, "boneString": "Bip001 Head"},
            {"index": 102, "filename": "Skill/Spark.prefab", "isLoop": true, "pos": [0, 0, 1], "trackingPosition": true},
            {"index": 103, "filename": "Skill/Spark.prefab", "duration": 9, "rot": [0, 30, 0], "boneString": "Nose"},)");
    }
};

TEST_F(CommonEffectsTest, ACharacterWearsThemUntilItLeaves) {
    ActorSyncPacket actor = characters.Actor(Knight);
    // Heading 90 turns the offset of 1 along z into +x, so row 102 begins at 4 + 1 = 5.
    actor.characterPacket.position = {{4, 0, 0}, 90};
    Ref<ZoneCharacterPC> pc = Stand(actor);
    std::vector<Ref<EffectComponent>> effects;
    for (int id : {101, 102, 103}) {
        int64_t ticket = Effects().PlayCEOnAdd(id, pc);
        run.Run(0.1);
        effects.push_back(Effects().GetEffectComponent(ticket));
        ASSERT_TRUE(effects.back());
    }
    EXPECT_EQ(effects[0]->Object().Parent(), pc->Model()->FindBone(eCacheBoneType::Head));
    // The scale of the row replaces the 2 of the prefab; multiplied they would make 6.
    EXPECT_NEAR(effects[0]->Object().Scale().x, 3, 0.001f);
    ExpectNear(effects[1]->Object().Position(), {5, 0, 0});
    // The 30 degrees of row 103 come on top of 90. Its bone "Nose" does not keep it from playing.
    EXPECT_NEAR(effects[2]->Object().Rotation().EulerAngles().y, 120, 0.01f);

    pc->SetPosition({4, 0, 8});
    run.Run(1);
    ExpectNear(effects[1]->Object().Position(), {5, 0, 8});
    ExpectNear(effects[2]->Object().Position(), {4, 0, 0});

    // Still loading when the character leaves, so it must neither appear nor stay on the object.
    int64_t late = Effects().PlayCEOnAdd(101, pc);
    pc->Despawn(0);
    run.Run(0.1);
    EXPECT_EQ(pc->Object().ChildCount(), 0u);
    EXPECT_FALSE(Effects().GetEffectComponent(late));
    // Row 103 follows nobody, so it plays out its 9 seconds where it began.
    EXPECT_EQ(Playing(), 1u) << "only the one that ends by itself";
}

TEST_F(CommonEffectsTest, OneThatLoadsForACharacterThatLeavesIsDropped) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    Effects().PlayCEOnAdd(102, pc);
    pc->Despawn(0);
    run.Run(0.2);
    EXPECT_EQ(Playing(), 0u);
    // An id of 0 or a missing character gives ticket 0, for no effect.
    for (int64_t ticket : {Effects().PlayCEOnAdd(0, pc), Effects().PlayCEOnAdd(102, nullptr)}) EXPECT_EQ(ticket, 0);
}

TEST_F(EffectsTest, AnElementShowsItsEffectsWheneverItIsEnabled) {
    Ref<SceneObject> window = SceneObject::Create("Window");
    // Inactive first, so the element has its paths and settings before it is enabled for the first
    // time.
    window->SetActive(false);
    Ref<UIEffectObject> element = window->Add<UIEffectObject>();
    element->Paths = {"UI/Sparkle.prefab", "UI/Sparkle.prefab"};
    element->ActiveType = eActiveType::Active;
    element->IsLoop = true;
    element->Offset = {5, 6, 0};
    for (int i = 0; i < 3; ++i) {
        window->SetActive(true);
        run.Run(0.1);
        // Still two in every round: the disabled ones went away instead of piling up.
        EXPECT_EQ(window->ChildCount(), 2u) << "from the pool too";
        EXPECT_EQ(window->Child(size_t{0})->Get<Rectangle>()->AnchoredPosition(), (Vector2{5, 6}));
        window->SetActive(false);
    }
    window->SetActive(true);
    element->ActiveEffect(1);
    // The call with 1 ended the effects, and an unknown number such as 7 must not bring them back.
    element->ActiveEffect(7);
    run.Run(0.1);
    EXPECT_EQ(Playing(), 0u);

    element->ActiveEffect(0);
    // Takes the effects away from under the element, whose next call and destruction then meet
    // tickets that are void.
    Effects().ClearEffectPools(true);
    element->ActiveEffect(1);
    window->Destroy();
    run.Run(0.2);
    EXPECT_EQ(Playing(), 0u);
}

}
}
