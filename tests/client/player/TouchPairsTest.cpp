// Two touches, one soon after the other, whatever the character is doing: the later one has its effect.

#include <functional>

#include "client/combat/SkillInfoManager.h"
#include "client/core/util/Ground.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/map/UICardMapNpcList.h"
#include "client/protocol/Battle.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "engine/base/Random.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using eState = ZonePlayer::eState;

// Play runs one pair: StartAnew resets client and server, the state begins, and the two touches
// follow with a pause between them. Meanwhile Pass looks every tenth of a second whether the
// expected effect has come, and gathers the battle events that were sent in `asked`, from which
// the effects of blows and skills are read.
class TouchPairsTest : public PlayWorld {
protected:
    // For an enemy, the character itself, and an ally.
    static constexpr int32_t ShieldBash = 1011;
    static constexpr int32_t Guard = 1014;
    static constexpr int32_t Oath = 1015;

    // A skill only waits for an errand that is touched after it.
    enum class eKind { Other, Errand, Skill };

    struct Touch {
        std::string name;
        // Play reads it to decide whether the first touch still has to have its effect after the
        // second.
        eKind kind;
        std::function<void()> run;
        // What it has to bring about. Without it, whatever was touched before still counts.
        std::function<bool()> hasEffect;
        // Whoever is steered goes nowhere else.
        bool isWalk = false;
    };
    // `begin` runs after StartAnew and may itself wait for seconds until the state is reached; the
    // first touch follows at once.
    struct State {
        std::string name;
        std::function<void()> begin;
    };
    struct Fighter {
        int32_t tableId;
        // From where the character begins.
        Vector2 place;
        Ref<ZoneBattleCharacter> character;
    };

    TouchPairsTest() {
        // The places of the fighters count from here, so it has to be set before Join is called.
        home = ToVector2(sage->Position()) + Vector2{0, -7};
        for (int32_t skill : {ShieldBash, Guard, Oath}) {
            Skills().AddSkill(skill, 1);
            // The server's copy of the character has to know the skill as well as the client's
            // list does.
            ServerPlayer().Body().skills.push_back(SkillPacket::MakeSkillData(skill, 1, 0));
        }
        // By pointer, because Join writes the character it finds into the member; in a copy it
        // would be lost.
        for (Fighter* fighter : {&wolf, &other, &ally}) Join(*fighter);
    }

    static PlayerAutoPlay& AutoPlay() { return Controller().AutoPlay(); }
    static SkillInfoManager& Skills() { return SkillInfoManager::Instance(); }

    // It outlasts all blows.
    void Join(Fighter& fighter) {
        demo::Actor actor({._tableId = fighter.tableId, .name = "Foe", .level = 1});
        // The order matters: UpdateStats takes the gear into maxHP, and HP is filled from that
        // afterwards.
        actor.gear.Set(eStatType::MaxHP, 1000000);
        actor.UpdateStats();
        actor.HP = actor.maxHP;
        int32_t zId = ServerPlayer().CurrentZone().Add(std::move(actor), home + fighter.place, 0).zId;
        // The client learns of the newcomer from the server, so it is looked up until it is there.
        // The lookup also fills `fighter.character`, which StartAnew and the touches rely on.
        auto isSeen = [&] {
            fighter.character = ZoneObjectManager::Instance().FindBattleCharacterByZid(zId);
            return static_cast<bool>(fighter.character);
        };
        Me().Await("the fighter", isSeen, 5);
    }

    // All stand in their places, and nobody wants anything.
    void StartAnew() {
        // The delay goes first, so that what the last pair left under way arrives during the wait
        // below and not after the reset.
        servers->network.delay = 0;
        AutoPlay().ClearAutoPlay(true, true, true);
        Controller().StopTouchMove(true);
        Controller().ReleasePick();
        Controller().ResetCurEnemy();
        Drops().clear();
        Me().Wait(2);
        // Health, mana, cooldowns and place are kept by the server and by the client, so both are
        // reset here; with one of them left out the two would disagree when the next pair begins.
        demo::Actor& body = ServerPlayer().Body();
        body.HP = body.maxHP;
        body.MP = body.maxMP;
        body.cooldowns.clear();
        body.JumpTo(home, 180);
        for (const Fighter& fighter : {wolf, other, ally}) {
            demo::Actor& actor = ServerPlayer().CurrentZone().actors.at(fighter.character->zId);
            // Without this a fighter that was hunting or walking would leave its place again right
            // after the jump.
            actor.hunt.reset();
            actor.path.clear();
            actor.JumpTo(home + fighter.place, 0);
        }
        Hero().CharacterStatus.SetHP(body.maxHP);
        Hero().CharacterStatus.SetMP(body.maxMP);
        Hero().SetPosition(ToVector3(home));
        Controller().ReportPlace();
        for (int32_t skill : {ShieldBash, Guard, Oath}) Skills().GetPlayerSkill(skill)->SetCoolTimeZero();
        // The numbers go on, so no thing shares one with a thing of an earlier pair. The first
        // time these are 78 and 79, and `lastThing` is 79, the one further aside.
        for (float aside : {0.0f, 1.5f}) lastThing = LayDown(++lastDrop, {2.5f + aside, 2});
        // Blows from the last pair or from the reset are thrown away, or they would count as
        // effects of the next touch.
        TakeSent<CS_BattleEvent>();
        asked.clear();
    }

    // The pause goes through Pass, which reads the expected touch, so Expect has to come before a
    // touch that runs this.
    void TouchTwice(const Ref<ZoneCharacter>& character, double pause) {
        Controller().Picking(character);
        Pass(pause);
        Controller().Picking(character);
    }

    // On the list beside the map, where it may have to be scrolled into sight.
    static Ref<Button> FindCardOf(const Ref<ZoneCharacter>& npc) {
        std::string name = Localization::Get(npc->CharacterData->CharacterName);
        for (const Ref<UICardMapNpcList>& card : SceneObject::FindActive("gridContents")->FindAll<UICardMapNpcList>()) {
            // Part of the label's text is enough, and the first card that contains the name is
            // taken.
            bool isIts = card->Element<Label>("lbl_titlename")->Text().find(name) != std::string::npos;
            if (isIts) return card->Element<Button>("btn_select");
        }
        throw std::runtime_error("no card: " + name);
    }

    bool HasAskedFor(const Ref<ZoneBattleCharacter>& target, int32_t skillId) const {
        return std::ranges::any_of(asked, [&](const CS_BattleEvent& event) {
            return event.targetZid == target->zId && event.skillId == skillId;
        });
    }

    void Expect(const Touch& touch) {
        // The address is kept, so the touch has to outlive the waiting; the touches of the test
        // stand in an array that does. Pass calls its `hasEffect`, so that must not be empty.
        _expected = &touch;
        _hasCome = false;
    }
    // Its effect may come and go.
    void Pass(double seconds) {
        constexpr double Step = 0.1;
        // A pause is rounded up to whole steps: 0.05 s becomes one step of 0.1 s, and 0.25 s
        // becomes three.
        for (double passed = 0; passed < seconds; passed += Step) {
            Me().Wait(Step);
            // The events are gathered before the effect is looked at, because effects such as
            // HasAskedFor read them from `asked`.
            for (const CS_BattleEvent& event : TakeSent<CS_BattleEvent>()) asked.push_back(event);
            _hasCome = _hasCome || _expected->hasEffect();
        }
    }
    void ExpectEffect() {
        constexpr int Longest = 15;
        // If the effect came during an earlier Pass, no more time goes by here. Otherwise it has
        // fifteen rounds of about a second to come.
        for (int i = 0; i < Longest && !_hasCome; ++i) Pass(1);
        EXPECT_TRUE(_hasCome) << _expected->name;
    }
    void Play(const Touch& first, double pause, const Touch& second, const State& state, double delay) {
        StartAnew();
        servers->network.delay = delay;
        state.begin();
        // This stands before the first touch because TouchTwice already lets time pass. If the
        // second touch has no effect of its own, the first stays expected to the end, and what it
        // has brought about so far counts.
        Expect(second.hasEffect ? second : first);
        first.run();
        Pass(pause);
        // Asked directly and not through `_hasCome`, which may be following the second touch by
        // now.
        bool isFirstToCome = first.hasEffect && !first.hasEffect();
        if (second.hasEffect) {
            // Begins anew: an effect that was there before the second touch, such as blows at the
            // same enemy, does not prove that the touch did anything.
            Expect(second);
            asked.clear();
        }
        second.run();
        Pass(0.2);
        // In the steered state the stick is still held out while both touches are made, and is let
        // go a moment after the second.
        Controller().joystickDir = {};
        ExpectEffect();
        // A skill that has not been asked for yet must outlast the errand, so both effects are
        // awaited. `asked` is not cleared in between: a skill that was sent while the errand was
        // being carried out counts.
        if (first.kind != eKind::Skill || second.kind != eKind::Errand || !isFirstToCome) return;
        Expect(first);
        ExpectEffect();
    }

    Ref<ZoneCharacter> sage = FindByRow(Sage);
    Vector2 home;
    Fighter wolf{Wolf, {-3, -2}};
    Fighter other{Wolf, {-5, 1}};
    // Out of reach.
    Fighter ally{Slime, {1, -14}};
    int32_t lastDrop = 77;
    Ref<ZoneCharacter> lastThing;

    // Since the last touch.
    std::vector<CS_BattleEvent> asked;

private:
    const Touch* _expected = nullptr;
    bool _hasCome = false;
};

// Fifty taps with 0.2 s between them last at least ten seconds. The count of blows shows that
// there was something to break off, as an absence of cancels alone would also hold for a character
// who stands idle.
TEST_F(TouchPairsTest, WhoTapsOnAndOnAtAnEnemyBreaksNoBlowOff) {
    const std::function<void()> taps[] = {
        [this] { Controller().Picking(wolf.character); },
        [this] {
            UIManager::Instance().GetActiveUI<UIAttackButton>()->RefreshCounterBtn(wolf.character->zId);
            Me().Tap("btn_counter");
        },
    };
    for (const std::function<void()>& tap : taps) {
        StartAnew();
        // Cancels that StartAnew caused are not the taps' doing.
        TakeSent<CS_BattleCancel>();
        for (int i = 0; i < 50; ++i) {
            tap();
            Me().Wait(0.2);
        }
        EXPECT_GT(std::ranges::count(TakeSent<CS_BattleEvent>(), wolf.character->zId, &CS_BattleEvent::targetZid), 5);
        EXPECT_TRUE(TakeSent<CS_BattleCancel>().empty());
    }
}

TEST_F(TouchPairsTest, TheLaterTouchHasItsEffect) {
    using enum eKind;
    Vector2 place = home + Vector2{6, 3};
    Vector2 farPlace = home + Vector2{-13, 4};
    // Not with a single blow.
    auto isOtherFought = [&] {
        return std::ranges::count(asked, other.character->zId, &CS_BattleEvent::targetZid) >= 2;
    };
    auto isAtSage = [&] {
        return DistanceXZ(Hero().Position(), sage->Position()) < sage->CharacterData->InteractionRadius;
    };
    Ref<Button> sagesCard = FindCardOf(sage);
    // The functions refer to the fixture and the locals and read them when they run, so "a thing"
    // means the one that StartAnew has just laid down. Entries without an effect are there to
    // disturb or to be overruled.
    const Touch touches[] = {
        {"an enemy", Other, [&] { Controller().Picking(other.character); }},
        {"an enemy, twice", Other, [&] { TouchTwice(other.character, 0.1); }, isOtherFought},
        {"an enemy, twice and slowly", Other, [&] { TouchTwice(other.character, 0.6); }},
        {"its card", Other, [&] { AutoPlay().SetBattleSearchTarget(other.character); }, isOtherFought},
        {"the counter-attack", Other,
         [&] {
             UIManager::Instance().GetActiveUI<UIAttackButton>()->RefreshCounterBtn(other.character->zId);
             Me().Tap("btn_counter");
         },
         isOtherFought},
        {"the party's assistance", Other, [&] { AutoPlay().SetPartyTarget(other.character); }, isOtherFought},
        {"automatic play", Other, [&] { Me().Tap("btn_auto"); }, [] { return AutoPlay().IsBattleAutoPlay(); }},
        {"a thing", Errand, [&] { Controller().TryInteraction(lastThing, true, false); },
         [&] { return !Drops().contains(lastDrop); }},
        {"the looting button", Errand, [&] { Me().Tap("btnLooting"); }, [&] { return Drops().size() < 2; }},
        {"the ground", Errand,
         [&] { Controller().TouchGround(Me().OnScreen(TroskUtil::GetGroundPosition(ToVector3(place))).point); },
         [&] { return (Hero().Loco.Position2D() - place).Length() < 0.7f; }, true},
        {"a villager", Other, [&] { Controller().TryInteraction(sage, true, false); }, isAtSage},
        {"a villager's card beside the map", Other, [&] { sagesCard->Clicked(); }, isAtSage, true},
        {"a place on the map", Other, [&] { AutoPlay().SendToArea(ToVector3(farPlace), 3, false, nullptr); },
         [&] { return (Hero().Loco.Position2D() - farPlace).Length() <= 3; }, true},
        {"a skill for an enemy", Skill, [&] { Controller().UseActiveSkill(ShieldBash); },
         [&] {
             // The call names no target, so whichever fighter the client chooses will do.
             return HasAskedFor(wolf.character, ShieldBash) || HasAskedFor(other.character, ShieldBash) ||
                    HasAskedFor(ally.character, ShieldBash);
         }},
        {"a skill for himself", Skill, [&] { Controller().UseActiveSkill(Guard); },
         [&] { return HasAskedFor(&Hero(), Guard); }},
        {"a skill for an ally", Skill, [&] { Controller().UseInstanceSkill(Oath, ally.character); },
         [&] { return HasAskedFor(ally.character, Oath); }},
    };
    auto awaitBlow = [this] { Me().Await("the blow", [] { return Controller().currentState() == eState::Skill; }, 8); };
    const State states[] = {
        {"idle", [] {}},
        {"amid a blow",
         [&] {
             AutoPlay().SetBattleSearchTarget(wolf.character);
             awaitBlow();
         }},
        {"carrying out a quest",
         [&] {
             AutoPlay().StartAutoTask({.kind = AutoTask::eKind::Fight,
                                       .zoneId = SceneLoader::Instance().CurrentZoneId(),
                                       .place = ToVector3(home),
                                       .targets = {wolf.character->CharacterData}});
             awaitBlow();
         }},
        {"fighting automatically",
         [&] {
             AutoPlay().StartAutoBattle();
             awaitBlow();
         }},
        {"amid a pick-up",
         [&] {
             Me().Tap("btnLooting");
             Me().Await("the grasp", [] { return Controller().currentState() == eState::Interaction; }, 8);
         }},
        {"steered",
         [&] {
             // Thirty steps of 24 degrees are two full turns in three seconds, so the character
             // runs in circles and not away from home. The stick stays out afterwards, and Play
             // lets it go.
             for (int i = 0; i < 30; ++i) {
                 Controller().joystickDir = ToVector2(RotateY({1, 0, 0}, 24.0f * static_cast<float>(i)));
                 Me().Wait(0.1);
             }
         }},
    };
    // Sorts out pairs where nothing can be expected. "An enemy" after "an enemy" falls out because
    // neither has an effect, while "an enemy" after "a thing" stays, and the thing has to be
    // picked up.
    auto canHaveEffect = [](const Touch& first, const Touch& second, const State& state) {
        const Touch& last = second.hasEffect ? second : first;
        // What is touched again ends: a pick-up, or automatic play.
        bool endsFirst = &first == &second || (first.name == "a thing" && second.name == "the looting button");
        bool isAuto = state.name == "carrying out a quest" || state.name == "fighting automatically";
        bool endsAuto = isAuto && (first.name == "automatic play" || second.name == "automatic play");
        bool isSteeredAway = last.isWalk && state.name == "steered";
        return last.hasEffect && !endsFirst && !endsAuto && !isSteeredAway;
    };

    // The seed is fixed, so each run plays the same pairs in the same states and a failure can be
    // repeated.
    Random random(5);
    for (const Touch& first : touches) {
        for (const Touch& second : touches) {
            // State, delay and pause are drawn before the pair may be skipped, so a change to
            // canHaveEffect does not shift what the other pairs draw.
            const State& state = states[random.Below(static_cast<int>(std::size(states)))];
            // This is the delay of one way, 0 or 0.4 s; the trace names both ways together, 0 or
            // 0.8 s.
            double delay = random.Below(2) * 0.4;
            double pause = random.Between(0.05f, 0.8f);
            if (!canHaveEffect(first, second, state)) continue;
            SCOPED_TRACE(Format("{0}, and after {1:F2} s {2}, {3}, with replies after {4} s", first.name, pause,
                                second.name, state.name, 2 * delay));
            Play(first, pause, second, state, delay);
        }
    }
}

}
}
