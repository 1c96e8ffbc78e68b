/*
 * Checks the search that lists characters near the player as cards, and the choice of targets that
 * goes with it. Put brings characters in through the game server, Search presses the key, and
 * Cards and Listed read the result in the order on screen. The tests cover who is listed and in
 * which order, how the list follows deaths, attacks and hiding, and what a touch on a card means
 * when its occupant has changed. The last ones cover skills that wait for a target. Cards, party
 * buttons and options are shared state, so many checks ask whether anything is left over from a
 * former occupant.
 */
#include <algorithm>

#include "client/combat/SkillInfoManager.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/hud/search/SearchPriority.h"
#include "client/features/hud/search/UIHUDSearchCard.h"
#include "client/features/quests/QuestManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Party.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

constexpr int32_t Bat = 1003;
constexpr int32_t Overlord = 1101;
constexpr int32_t Warrior = 2;
// Serves two checks: the tag must be stripped from the card, and the rest is too long for it and
// has to scroll.
constexpr const char* LongName = "<size=90>A name that no server should have let anybody choose";

class SearchTest : public PlayWorld {
protected:
    using Options = Setting_ExplorationOptions;
    using Names = std::vector<std::string>;

    // Nobody is an enemy of its guild.
    SearchTest() : PlayWorld("guildless") {}
    // The options are shared by the whole process, so changes made by one test would otherwise
    // reach the next.
    ~SearchTest() override { VantaOptions::exploration.Cancel(); }

    // Someone at that distance from the player's character.
    Ref<ZoneBattleCharacter> Put(int32_t tableId, float distance, std::string name = "") {
        // The number is raised first, so the first character gets 90001 and none gets the same
        // twice within a test.
        ActorSyncPacket actor = Appearing(tableId, Hero().Position() + Vector3{-distance, 0, 0}, ++_lastZid);
        const Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(tableId);
        // The charId equals the zid, which lets the tests use zId in party and watch list packets.
        actor.profilePacket.charId = _lastZid;
        actor.profilePacket.name = name.empty() ? std::string(row->CharacterName) : name;
        SC_SyncEvent event;
        event.actorSyncList = {actor};
        servers->game.Notify(event);
        Me().Wait(0.1);
        return ZoneObjectManager::Instance().FindBattleCharacterByZid(_lastZid);
    }

    void Search() {
        Me().Hit(Key::Tab);
        Me().Wait(0.5);
    }
    // Leaves out the inactive cards and sorts the others by their place among the siblings, so
    // that index 0 is the top of the list.
    static std::vector<Ref<UIHUDSearchCard>> Cards() {
        std::vector<Ref<UIHUDSearchCard>> cards = Scenes::FindAllLive<UIHUDSearchCard>();
        std::erase_if(cards, [](const auto& card) { return !card->IsActive(); });
        std::ranges::sort(cards, {}, [](const auto& card) { return card->Object().Order(); });
        return cards;
    }
    static Names Listed() {
        Names names;
        for (const auto& card : Cards()) names.push_back(card->Element<Label>("name")->Text());
        return names;
    }
    // An index beyond the list throws, so a missing card fails the test at the touch.
    void Touch(size_t card) {
        Me().Tap(Cards().at(card)->RectTransform());
        Me().Wait(0.1);
    }

private:
    int32_t _lastZid = 90000;
};

TEST_F(SearchTest, TheOptionsSayWhoIsListed) {
    struct Case {
        const char* what;
        Ref<ZoneBattleCharacter> zc;
        // The options to flip from their defaults; an empty list tests the defaults themselves.
        std::vector<bool Options::*> changed;
        bool isListed;
        SearchPriority priority;
    };
    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 5);
    Ref<ZoneBattleCharacter> overlord = Put(Overlord, 6);
    Ref<ZoneBattleCharacter> stranger = Put(Warrior, 7);
    Ref<ZoneBattleCharacter> attacker = Put(Warrior, 8);
    // Being hit is what makes this stranger an attacker; the one before stays a plain stranger.
    Controller().Battles().OnDamaged(*attacker);
    Ref<ZoneBattleCharacter> member = Put(Warrior, 9);
    Tell(SC_PartyNotify{.partyId = 1, .leaderCharId = member->zId, .memberList = {{.charId = member->zId}}});
    Ref<ZoneBattleCharacter> watched = Put(Warrior, 10);
    Tell(SC_ObservationInfoNotify{{{.charId = watched->zId}}, eObservationActionType::InfoAll});
    EXPECT_EQ(GetSearchPriority(*wolf), SearchPriority::QuestMonster) << "the veteran is to hunt wolves";
    // Without its quest the wolf falls back to the priority of a monster that attacks first, as
    // the cases expect.
    QuestManager::Instance().SetReceiveQuest({}, 0);

    const Case cases[] = {
        {"a wolf", wolf, {}, true, SearchPriority::FirstBatMonster},
        {"it is refused as one that attacks first",
         wolf,
         {&Options::monsterAggressive},
         false,
         SearchPriority::FirstBatMonster},
        {"a boss is listed as such", overlord, {&Options::monsterAggressive}, true, SearchPriority::FirstBatMonster},
        {"no bosses",
         overlord,
         {&Options::monsterAggressive, &Options::monsterBoss},
         false,
         SearchPriority::FirstBatMonster},
        {"no monsters", wolf, {&Options::monsterSearch}, false, SearchPriority::MAX},
        {"a stranger", stranger, {}, false, SearchPriority::MAX},
        {"all players", stranger, {&Options::player}, true, SearchPriority::Normal},
        {"an attacker", attacker, {}, true, SearchPriority::PCBattle},
        {"all players but attackers",
         attacker,
         {&Options::player, &Options::playerAttacker},
         false,
         SearchPriority::Normal},
        {"a member of the party", member, {}, false, SearchPriority::MAX},
        {"members of the party", member, {&Options::playerParty}, true, SearchPriority::Party},
        {"one on the watch list", watched, {}, true, SearchPriority::Observation},
        {"all players but those on the watch list",
         watched,
         {&Options::player, &Options::playerWarnningPlayer},
         false,
         SearchPriority::Normal},
    };
    for (const Case& one : cases) {
        // Back to the defaults for each case, so that none depends on the one before. The XOR then
        // turns each named option to its opposite, on or off.
        VantaOptions::exploration.SetDefault();
        for (bool Options::* option : one.changed) VantaOptions::exploration.*option ^= true;
        // Both are checked because they differ: a wolf refused by an option still has
        // FirstBatMonster, and an attacker refused as such has Normal while all players are on.
        EXPECT_EQ(IsSearchedFor(*one.zc), one.isListed) << one.what;
        EXPECT_EQ(GetSearchPriority(*one.zc), one.priority) << one.what;
    }
}

TEST_F(SearchTest, TheNearestAreListedAndTheListKeepsUp) {
    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 16);
    std::vector<Ref<ZoneBattleCharacter>> slimes;
    // The slimes stand at 14, 13 and so on down to 4, the last being the nearest.
    for (int i = 0; i < 11; ++i) slimes.push_back(Put(Slime, 14.0f - static_cast<float>(i)));
    Search();
    // Twelve are near and ten are listed: the wolf, first in spite of its distance, and the nine
    // slimes from 4 to 12. Card 1 is therefore the last slime put there.
    ASSERT_EQ(Cards().size(), 10u);
    EXPECT_EQ(Listed().front(), wolf->GetDisplayName());
    Touch(1);
    EXPECT_EQ(Controller().currentPickingZC(), slimes.back());

    // The one that the player fights moves up.
    Controller().SetCurEnemy(slimes.at(5), false);
    // This slime stands at 14 - 5 = 9. The names of the slimes are alike, so the name shows only
    // that a slime is on top, and attackTarget shows that it is the one fought.
    Controller().Battles().OnDamaged(*slimes.at(5));
    Me().Wait(0.4);
    EXPECT_EQ(Listed().front(), slimes.front()->GetDisplayName());
    EXPECT_TRUE(Cards().front()->Element("attackTarget")->IsActive());

    // But not before the players who are a danger.
    Ref<ZoneBattleCharacter> attacker = Put(Warrior, 15, LongName);
    Controller().Battles().OnDamaged(*attacker);
    // A new search is possible only after a while, and the attacker came too late for the first.
    Me().Wait(3);
    Search();
    EXPECT_EQ(Listed().at(0), PlainText(LongName));
    EXPECT_TRUE(Cards().front()->Element<UITextInfiniteAutoScrollHelper>("obj_mask_name")->IsPlaying());
    // Fighting lifts the wolf to second place, below the attacking player.
    Controller().Battles().OnDamaged(*wolf);
    Controller().SetCurEnemy(wolf, false);
    Me().Wait(0.4);
    EXPECT_EQ(Listed().at(1), wolf->GetDisplayName());

    wolf->SetDead(true);
    Me().Wait(0.4);
    // The dead wolf leaves a list of nine. More characters stand nearby, but the gap is not filled
    // from outside.
    EXPECT_EQ(Cards().size(), 9u);
    EXPECT_EQ(Listed().at(1), slimes.front()->GetDisplayName());

    Me().Tap("btnClear");
    Me().Wait(0.5);
    EXPECT_TRUE(Cards().empty() && Me().Sees("emptyMessage") && !Me().Sees("btnClear"));
}

TEST_F(SearchTest, AnEyeMarksThoseOnTheWatchList) {
    Ref<ZoneBattleCharacter> rook = Put(Warrior, 5);
    // The wolf is the control: it is not on the watch list, so its card must have no eye.
    Put(Wolf, 6);
    Tell(SC_ObservationInfoNotify{{{.charId = rook->zId}}, eObservationActionType::InfoAll});
    auto hasEye = [](size_t card) { return Cards().at(card)->Element("obj_observation")->IsActive(); };
    Search();
    EXPECT_TRUE(hasEye(0) && !hasEye(1));
    // The first card now shows the wolf and must lose the eye that it had for its former occupant.
    ZoneObjectManager::Instance().DespawnCharacter(rook->zId, 0);
    Me().Wait(0.4);
    EXPECT_FALSE(hasEye(0)) << "the wolf has moved up";
}

TEST_F(SearchTest, ASecondTouchAttacks) {
    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 9);
    Search();
    // The first touch only picks the wolf. The second, on the same card, starts the attack.
    Touch(0);
    EXPECT_EQ(Controller().currentPickingZC(), wolf);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::None);
    Touch(0);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack);
    EXPECT_TRUE(Cards().front()->Element("objTargetEff")->IsActive());
}

TEST_F(SearchTest, ATouchMeansWhoWasThereWhenItBegan) {
    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 9);
    Put(Bat, 10);
    Search();
    // The finger goes down on the wolf and comes up on the bat, because the list moves in between.
    // Such a touch must pick neither.
    Me().Press(Cards().front()->RectTransform());
    wolf->SetDead(true);
    Me().Wait(0.4);
    Me().Release();
    EXPECT_EQ(Cards().size(), 1u);
    EXPECT_FALSE(Controller().currentPickingZC()) << "the bat has moved up";
}

TEST_F(SearchTest, WhoeverTapsOnMeansNoPlayerWhoHasMovedThere) {
    for (int32_t kind : {Wolf, Warrior}) {
        Ref<ZoneBattleCharacter> former = Put(kind, 9);
        Ref<ZoneBattleCharacter> next = Put(kind, 10);
        // Puts the players on the list, since strangers are not listed by default. The wolves
        // would be there without it.
        Tell(SC_ObservationInfoNotify{{{.charId = former->zId}, {.charId = next->zId}},
                                      eObservationActionType::InfoAll});
        Search();
        former->SetDead(true);
        Me().Wait(0.4);
        Touch(0);
        // Soon after the change, a touch picks the next wolf but not the next player, so that
        // quick tapping aims at no player by accident.
        EXPECT_EQ(Controller().currentPickingZC() == next, kind == Wolf);
        Me().Wait(1);
        // One second later the list has stood still long enough, and the touch counts for both
        // kinds.
        Touch(0);
        EXPECT_EQ(Controller().currentPickingZC(), next);
        // Until one can search again.
        Me().Wait(3);
    }
}

TEST_F(SearchTest, WhoHidesLeavesTheListAndThePlayerKeepsTheTarget) {
    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 9);
    Ref<ZoneBattleCharacter> bat = Put(Bat, 10);
    Search();
    Controller().SetCurEnemy(wolf, false);
    // Only the list drops the hidden bat. The enemy is kept apart from the list and stays the
    // wolf.
    bat->SetUpdatableAbnTime(UpdatableAbnType::Hide, 10);
    Me().Wait(0.4);
    EXPECT_EQ(Listed(), Names{wolf->GetDisplayName()});
    EXPECT_EQ(Controller().curEnemy(), wolf);
}

TEST_F(SearchTest, TheOpenTabPutsThePanelAway) {
    const Rectangle& panel = *SceneObject::FindActive("panels")->Get<Rectangle>();
    float start = panel.AnchoredPosition().x;
    // The first touch merely changes to the search tab, so the panel stays. The second hits the
    // tab that is open and pushes the panel out by its own width.
    Me().Tap("tapSearch");
    Me().Wait(1);
    EXPECT_TRUE(Me().Sees("UIHUDSearch"));
    EXPECT_EQ(panel.AnchoredPosition().x, start);
    Me().Tap("tapSearch");
    Me().Wait(1);
    EXPECT_EQ(panel.AnchoredPosition().x, start + panel.Width());
    EXPECT_FALSE(SceneObject::FindActive("tapSearch")->Get<Toggle>()->IsOn());
    // The search brings it back, also from halfway.
    Me().Tap("tapSearch");
    Me().Wait(1);
    Me().Tap("tapSearch");
    // Comes while the panel is still sliding, and must end at the start all the same.
    Search();
    Me().Wait(1);
    EXPECT_EQ(panel.AnchoredPosition().x, start);
    Me().Tap("tapQuest");
    Me().Wait(1);
    EXPECT_FALSE(Me().Sees("UIHUDSearch"));
}

TEST_F(SearchTest, ASkillIsNotAimedAtWhoeverTakesAnothersPlaceInTheParty) {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    int64_t anna = Put(Warrior, 5)->zId;
    int64_t bert = Put(Warrior, 7)->zId;
    Tell(SC_PartyNotify{.partyId = 1, .leaderCharId = bert, .memberList = {{.charId = anna}, {.charId = bert}}});
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    // The press falls on Anna, first in the party. She leaves before the release, and Bert moves
    // up to the same button, so the skill gets no target.
    Me().Press("btn_pick_p1");
    Tell(SC_PartyNotify{.partyId = 1, .leaderCharId = bert, .memberList = {{.charId = bert}}});
    Me().Release();
    EXPECT_FALSE(skills.instanceTarget.GetZC());
    // A new touch, begun when Bert was already there, does aim at him.
    Me().Tap("btn_pick_p1");
    EXPECT_EQ(skills.instanceTarget.GetZC()->zId, bert);
}

TEST_F(SearchTest, ASkillGetsTheTargetThatItWaitsFor) {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // From here the skill waits for a target, and the pick buttons take the place of the attack
    // button.
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    EXPECT_FALSE(Me().Sees("btn_attack"));
    Me().Tap("btn_pick_p1");
    // The button without a member behind it gives no target, and the skill goes on waiting.
    EXPECT_FALSE(skills.instanceTarget.GetZC()) << "there is no party";
    Me().Tap("btn_pick_target");
    // Without an enemy or a pick, the skill falls to the player's own character, and the attack
    // button returns.
    EXPECT_TRUE(skills.instanceTarget.Is(&Hero()));
    EXPECT_FALSE(Me().Sees("btn_pick_target"));
    EXPECT_TRUE(Me().Sees("btn_attack"));

    Ref<ZoneBattleCharacter> wolf = Put(Wolf, 9);
    Ref<ZoneCharacter> thing = LayDown(77, {-9, 0});
    for (const Ref<ZoneCharacter>& target : {Ref<ZoneCharacter>(wolf), thing}) {
        Controller().SetCurEnemy(target, false);
        skills.SetInstanceSkill(skills.NormalAttackSkillId());
        Me().Tap("btn_pick_target");
        // The wolf is taken as the target. A thing on the ground cannot be, so the skill falls to
        // the player's own character.
        EXPECT_TRUE(skills.instanceTarget.Is(target == thing ? Ref<ZoneCharacter>(&Hero()) : target));
    }

    // While a quest leads the character, a touch on another player makes him no target.
    Controller().ResetCurEnemy();
    Controller().AutoPlay().StartAutoPlay(eAutoPlayType::QuestMove, Hero().Position(), 0);
    Ref<ZoneBattleCharacter> stranger = Put(Warrior, 5);
    Controller().Picking(stranger);
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    Me().Tap("btn_pick_target");
    EXPECT_TRUE(skills.instanceTarget.Is(stranger));
    // Ends the led walk and the pick, so that neither influences the steps below.
    Controller().AutoPlay().ClearAutoPlay(true, true, true);
    Controller().ReleasePick();

    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    Me().Tap({FreeSpot.x, FreeSpot.y});
    // A skill number of 0 means that none is waiting any more.
    EXPECT_EQ(skills.InstanceSkill(), 0) << "the player has touched the ground";
    EXPECT_TRUE(Me().Sees("btn_attack"));

    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    Me().Wait(0.1);
    // The key gives the skill up just as a touch on the ground does, and the attack button
    // returns.
    Me().Hit(Key::Escape);
    EXPECT_EQ(skills.InstanceSkill(), 0);
    EXPECT_TRUE(Me().Sees("btn_attack"));
}

}
}
