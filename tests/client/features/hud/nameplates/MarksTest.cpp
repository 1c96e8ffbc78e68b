/*
 * Checks what stands on the nameplates of monsters, NPCs and dropped items: names, titles, icons,
 * and the marks set by quests, the party or the daily dungeon. Tests either call a plate directly
 * or change the quests in QuestManager and watch the plates follow. Marks load after they are
 * asked for, hence the waits before they are counted; hiding them takes effect at once. Plates are
 * used again for other characters, so nothing may remain on them from the former owner.
 */
#include "client/features/hud/nameplates/UINameplateMonster.h"
#include "client/features/hud/nameplates/UINameplateNPC.h"
#include "client/features/hud/nameplates/UINameplateObject.h"
#include "client/features/quests/QuestManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class MarksTest : public PlayWorld {
protected:
    // No quest marks anybody yet.
    MarksTest() { Hold({}); }

    static constexpr int32_t Bat = 1003;
    static constexpr int32_t Overlord = 1101;
    // Quests: the elder is sought, wolves are hunted for the story and for a change of class.
    enum { Stranger = 1, Howls = 3, Trial = 202 };

    // Puts the monster six units from the player and returns its plate, which must exist by then.
    // A second monster in the same test needs a zid of its own.
    Ref<UINameplateMonster> Meet(int32_t tableId, int32_t zid = 90001) {
        return Plate<UINameplateMonster>(Summon(tableId, Hero().Position() + Vector3{-6, 0, 0}, zid));
    }
    // The cast to a reference throws std::bad_cast for a plate of another kind, so a wrong type
    // fails here and not later.
    template <class T>
    static Ref<T> Plate(const Ref<ZoneCharacter>& zc) {
        return &dynamic_cast<T&>(*zc->Nameplate);
    }
    // The positions of all cards of one type on the plate; the size of the result also serves as
    // their count.
    template <class T>
    static std::vector<Vector2> Places(UIBase& plate) {
        std::vector<Vector2> places;
        for (const Ref<T>& card : plate.Object().template FindAll<T>())
            places.push_back(card->RectTransform().AnchoredPosition());
        return places;
    }
    // Counts by the common base, so quest, assist and dungeon marks all add up. The info icons are
    // counted apart, through Places.
    static size_t Marks(UIBase& plate) { return plate.Object().FindAll<UIMarkerBase>().size(); }
    static QuestPacket Quest(int32_t id, eQuestState state = eQuestState::Proceeding) {
        return {id, state, {0, 0}, {0, 0}, eQuestTalkState::TalkEnd};
    }
    // Hands over the complete list of quests, so an empty one takes all marks away.
    static void Hold(const std::vector<QuestPacket>& quests) { QuestManager::Instance().SetReceiveQuest(quests, 0); }
    static bool ShowsName(UIBase& plate) { return plate.Element<Label>("txt_name")->IsActiveAndEnabled(); }
};

TEST_F(MarksTest, AMonsterIsNamedWhileThePlayerCares) {
    Ref<UINameplateMonster> plate = Meet(Bat);
    EXPECT_EQ(Places<UINameplateMonsterInfoIcon>(*plate).size(), 1u) << "it is one of the night";
    EXPECT_FALSE(ShowsName(*plate));
    // Picking and fighting are two separate reasons to show the name. Releasing the pick leaves
    // the fight, and the name goes only when both have ended.
    Controller().Picking(plate->ZC());
    Controller().SetCurEnemy(plate->ZC(), false);
    EXPECT_TRUE(ShowsName(*plate));
    Controller().ReleasePick();
    EXPECT_TRUE(ShowsName(*plate)) << "it is fought";
    Controller().ResetCurEnemy();
    EXPECT_FALSE(ShowsName(*plate));
}

TEST_F(MarksTest, TheRowIsCentredAndMakesRoomForATitle) {
    Ref<UINameplateMonster> plate = Meet(Overlord);
    // With a title the row stands at obj_iconpos. Without one it moves to the place of the title,
    // so both heights are read before anything changes.
    float titled = plate->Element<Rectangle>("obj_iconpos")->AnchoredPosition().y;
    float untitled = plate->Element<Rectangle>("txt_title")->AnchoredPosition().y;
    EXPECT_EQ(Places<UINameplateMonsterInfoIcon>(*plate), (std::vector<Vector2>{{0, titled}}));

    plate->ShowMarkerPartyAssist();
    // The same icon is asked for twice and must appear once, which makes two with the one that the
    // Overlord has already.
    plate->CreateMonsterInfoIcon(1003);
    plate->CreateMonsterInfoIcon(1003);
    plate->ShowMarkerQuest(eUIMarkerQuestType::Main);
    Me().Wait(0.3);
    // 36 + 4 + 32 + 4 + 32, the marks first.
    EXPECT_EQ(Places<UINameplateMonsterInfoIcon>(*plate), (std::vector<Vector2>{{2, titled}, {38, titled}}));
    // The row is 108 wide and starts at -54. The mark is centred at -54 + 18 = -36, the first icon
    // at -54 + 40 + 16 = 2, the second 36 further at 38.
    EXPECT_EQ(Places<UIQuestMarkerMonster>(*plate), (std::vector<Vector2>{{-36, titled}}));
    // The assist mark takes no part in the row, so it neither widens it nor moves with it.
    EXPECT_EQ(Places<UIMarkerAssist>(*plate), (std::vector<Vector2>{{0, titled}}));

    plate->HideMarkerQuest();
    plate->ClearDetailShowCondition();
    // Without the mark the row is 32 + 4 + 32 = 68 wide, from -34 to 34, with centres at -18 and
    // 18.
    EXPECT_EQ(Places<UINameplateMonsterInfoIcon>(*plate), (std::vector<Vector2>{{-18, untitled}, {18, untitled}}));
    EXPECT_EQ(Places<UIMarkerAssist>(*plate), (std::vector<Vector2>{{0, titled}}));
}

TEST_F(MarksTest, AMarkThatArrivesLateIsShownOnceOrNotAtAll) {
    Ref<UINameplateMonster> plate = Meet(Wolf);
    // All of this is asked for before anything has loaded. The repeated requests must end in a
    // single mark with the last look, and the daily dungeon, already hidden, must get none.
    plate->ShowMarkerQuest(eUIMarkerQuestType::Main);
    plate->HideMarkerQuest();
    plate->ShowMarkerQuest(eUIMarkerQuestType::Main);
    plate->ShowMarkerQuest(eUIMarkerQuestType::ClassChange);
    plate->ShowMarkerDailyDungeon();
    plate->HideMarkerDailyDungeon();
    EXPECT_EQ(Marks(*plate), 0u) << "they load";
    Me().Wait(0.3);
    EXPECT_EQ(Marks(*plate), 1u);
    EXPECT_TRUE(plate->IsQuestTargetMonster());
    Ref<UIQuestMarkerMonster> quest = plate->Object().Find<UIQuestMarkerMonster>();
    EXPECT_TRUE(quest->Element("obj_classchange")->IsActive() && !quest->Element("obj_main")->IsActive());

    // The monster leaves right after the assist mark is asked for. Neither that mark nor the quest
    // mark may pass to the next owner of the plate.
    plate->ShowMarkerPartyAssist();
    plate->ZC()->Despawn(0);
    Ref<UINameplateMonster> next = Meet(Wolf, 90002);
    // An ASSERT, because the checks below mean something only if the plate is really used again.
    ASSERT_EQ(next, plate) << "the same plate for another monster";
    EXPECT_EQ(Marks(*plate), 0u);
    EXPECT_FALSE(plate->IsQuestTargetMonster());
}

TEST_F(MarksTest, QuestsMarkThoseWhomTheyAskFor) {
    Ref<UINameplateMonster> wolf = Meet(Wolf);
    Ref<Image> headIcon = Plate<UINameplateNPC>(FindByRow(Elder))->Element<Image>("img_icon");
    // Remembers the elder's usual icon before any quest replaces it, to compare with later.
    std::string own = headIcon->GetSprite()->name;
    EXPECT_FALSE(wolf->IsQuestTargetMonster());

    Hold({Quest(Stranger), Quest(Howls), Quest(Trial)});
    Me().Wait(0.3);
    EXPECT_EQ(headIcon->GetSprite()->name, "Quest");
    // Looks the mark up anew on each call, as it may have been replaced or be gone; no mark counts
    // as not showing.
    auto shows = [&](const char* look) {
        Ref<UIQuestMarkerMonster> mark = wolf->Object().Find<UIQuestMarkerMonster>();
        return mark && mark->Element(look)->IsActive();
    };
    // Howls and Trial both ask for wolves, and the story comes before the change of class.
    EXPECT_TRUE(shows("obj_main"));
    // Both quests no longer ask for anyone once their state is RewardAndComplete. Trial goes on,
    // so the wolf keeps a mark but changes its look.
    for (int32_t quest : {Stranger, Howls}) {
        servers->game.Notify(
            SC_QuestAction{ePacketCommonResult::Success, Quest(quest, eQuestState::RewardAndComplete)});
    }
    Me().Wait(0.3);
    EXPECT_EQ(headIcon->GetSprite()->name, own);
    EXPECT_TRUE(shows("obj_classchange")) << "the other quest still asks for it";

    // The plate has lost its wolf when the quests change, so the new list must pass it by.
    wolf->ZC()->Despawn(0);
    Hold({Quest(Howls)});
    EXPECT_FALSE(wolf->IsQuestTargetMonster()) << "the plate belongs to nobody";
}

TEST_F(MarksTest, ADeadMonsterHasNone) {
    Ref<UINameplateMonster> plate = Meet(Overlord);
    plate->ShowMarkerQuest(eUIMarkerQuestType::Event);
    plate->ShowMarkerDailyDungeon();
    Me().Wait(0.3);
    // The quest mark, the dungeon mark and the Overlord's own icon must all go at once, without a
    // wait.
    plate->ZC()->SetDead(true);
    EXPECT_EQ(Marks(*plate) + Places<UINameplateMonsterInfoIcon>(*plate).size(), 0u);
}

TEST_F(MarksTest, ATouchOnItsIconPicksAnNpc) {
    Ref<ZoneCharacter> elder = FindByRow(Elder);
    Ref<UINameplateNPC> plate = Plate<UINameplateNPC>(elder);
    EXPECT_TRUE(plate->Element<Label>("txt_title")->IsActiveAndEnabled());
    // From afar the panels at the top lie over it.
    Controller().CommandMove(eMoveMethod::Normal, elder->Position() + Vector3{0, 0, -6});
    // Time to walk up to the elder before the touch.
    Me().Wait(3);
    Me().Tap(*plate->Element<Rectangle>("img_icon"));
    EXPECT_EQ(Controller().currentPickingZC(), elder);
}

TEST_F(MarksTest, ATouchOnItsNamePicksAnItemUpUnlessItIsSomeoneElses) {
    constexpr int64_t SomebodyElse = 12345;
    auto touch = [&](const Ref<ZoneCharacter>& drop) {
        Me().Tap(*Plate<UINameplateObject>(drop)->Element<Rectangle>("txt_name"));
    };
    // Another player's drop brings a message, and the character does not set out for it.
    touch(LayDown(77, {3, 0}, SomebodyElse));
    AwaitText("SystemMessage_Featured_NotGetItem");
    EXPECT_TRUE(Controller().IsWaitState());
    // Owner 0 means that anyone may take it. The limit of 10 leaves time to walk there.
    touch(LayDown(78, {3, 2}, 0));
    Me().Await("the item", [&] { return !Drops().contains(78); }, 10);
    EXPECT_TRUE(Drops().contains(77));
}

}
}
