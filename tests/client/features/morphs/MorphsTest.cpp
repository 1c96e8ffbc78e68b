// The player's morphs, from the scroll to the character's new look, with the windows that list them.

#include <gmock/gmock.h>

#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/morphs/UIMorphWindow.h"
#include "client/features/morphs/UIWidgetMorphFavorite.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/zone/objects/ZoneCharacterView.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "demo/server/Zone.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using enum eFavoritesType;

// The hero starts with two morphs, 1 and 2, and a stock of scrolls. The tests work through the
// picker that a scroll opens or the larger window behind it, then compare what the cards show with
// the server's record and the hero's look. Several of them slow the network down, so that a reply
// arrives after the player's next step.
class MorphsTest : public BagWorld {
protected:
    static constexpr int32_t Scroll = 722;
    static constexpr int32_t SunHeraldCard = 753;
    // The veteran lacks the last one, and has fixed the second.
    static constexpr int32_t Stone = 1;
    static constexpr int32_t Shadow = 2;
    static constexpr int32_t SunHerald = 3;

    // Finds a window that is already on the screen and does not open one. Without an active one
    // there is nothing to refer to.
    template <class Window>
    static Window& Open() {
        return *UIManager::Instance().GetActiveUI<Window>();
    }
    // Using a scroll spends nothing yet. It is taken when a morph is chosen and confirmed.
    void OpenPicker() {
        Use(First(Scroll));
        Me().Await("UIWidgetMorphFavorite");
        Me().Wait(0.5);
    }
    // The window is reached through the picker, which closes as the window opens.
    void OpenWindow() {
        OpenPicker();
        Push("btn_openui");
        Me().Await("UIMorphWindow");
        Me().Wait(0.5);
    }
    void Push(const std::string& key) {
        Me().Push(key);
        Me().Wait(0.3);
    }

    static std::vector<Ref<UICardMorphSlot>> Cards() {
        Ref<ReusableScrollRect> list = SceneObject::FindActive("morphcardscroll")->Get<ReusableScrollRect>();
        std::vector<Ref<UICardMorphSlot>> cards = list->reusableContent().GetSlotObjectList<UICardMorphSlot>();
        // The list keeps cards that it does not use at the moment. They are inactive and would
        // otherwise be counted as places.
        std::erase_if(cards, [](const Ref<UICardMorphSlot>& card) { return !card->IsActive(); });
        return cards;
    }
    // Empty places are 0.
    static std::vector<int32_t> Listed() {
        std::vector<int32_t> morphs;
        for (const Ref<UICardMorphSlot>& card : Cards()) morphs.push_back(card->Morph().GetMorphGroupId());
        return morphs;
    }
    static UICardMorphSlot& Card(int32_t morphId) {
        for (const Ref<UICardMorphSlot>& card : Cards()) {
            if (card->Morph().GetMorphGroupId() == morphId) return *card;
        }
        // Throws, so that a test fails at the missing card instead of going on with a wrong one.
        throw std::runtime_error("no such card");
    }
    void Choose(int32_t morphId) {
        Me().Tap(Card(morphId).RectTransform());
        Me().Wait(0.3);
    }
    static int32_t Chosen() {
        for (const Ref<UICardMorphSlot>& card : Cards()) {
            if (card->Element("obj_select")->IsActive()) return card->Morph().GetMorphGroupId();
        }
        return 0;
    }
    // By their groups.
    std::string Marks() {
        // Taken from the server's record, with the client's copy compared on the way. The number
        // adds up two marks: 1 for a favourite and 2 for the fixed one, so 3 is both and 0
        // neither.
        std::string marks;
        for (const auto& [id, morph] : Record().morphs) {
            const MorphPacket* mine = MorphContents::Instance().DicMorphInstance().Find(id);
            EXPECT_TRUE(mine && mine->favoritesType == morph.favoritesType) << "the client knows of it";
            marks += Format("{0}:{1} ", id, morph.favoritesType);
        }
        return marks;
    }
    bool IsScrollAutomatic() {
        for (const QuickSlotPacket& slot : Record().quickSlots) {
            if (slot.entityId == Scroll) return slot.isAuto;
        }
        return false;
    }
};

TEST_F(MorphsTest, AScrollOffersTheMorphsAndTurnsThePlayerIntoTheChosenOne) {
    int64_t scrolls = Bag().GetItemStackCount(Scroll);
    OpenPicker();
    EXPECT_THAT(Listed(), ElementsAre(Shadow, Stone, SunHerald)) << "the fixed one first, and the unknown one last";
    EXPECT_EQ(Chosen(), Shadow);
    Choose(Stone);
    Push("btn_morph");
    EXPECT_EQ(Hero().GetMorphGroupId(), Stone);
    // Counted from before the picker was opened: opening it and turning into the morph cost one
    // scroll together.
    EXPECT_EQ(Bag().GetItemStackCount(Scroll), scrolls - 1);
    EXPECT_TRUE(Card(Stone).Element("obj_morphing")->IsActive());
    EXPECT_EQ(Chosen(), Stone) << "it stays open, as it was";

    // The cancel button has just taken the place of the other one and ignores touches for a
    // moment, so an earlier push could be lost.
    Me().Wait(Button::NoticeTime);
    Push("btn_morphcancel");
    EXPECT_EQ(Hero().GetMorphGroupId(), 0);
    EXPECT_FALSE(Card(Stone).Element("obj_morphing")->IsActive());
    EXPECT_TRUE(Newcomer::Sees("btn_morph"));
}

TEST_F(MorphsTest, ALateReplyLeavesTheChoiceAlone) {
    OpenPicker();
    // Longer than the pause in Choose(), so the reply about the favourite comes after Stone has
    // been chosen. It has to switch the star on without moving the choice back to the fixed
    // Shadow.
    servers->network.delay = 0.4;
    Me().Tap(Card(Shadow).Element<Toggle>("toggle_favorite")->Element());
    Choose(Stone);
    Me().Wait(1);
    EXPECT_TRUE(Card(Shadow).Element<Toggle>("toggle_favorite")->IsOn());
    EXPECT_EQ(Chosen(), Stone);
    Push("btn_morph");
    Me().Wait(1);
    EXPECT_EQ(Hero().GetMorphGroupId(), Stone);
}

TEST_F(MorphsTest, AnImpatientTouchTakesNothingBack) {
    OpenPicker();
    Choose(Stone);
    int64_t scrolls = Bag().GetItemStackCount(Scroll);
    // Held as a place on the screen, because the button for morphing and the one for cancelling
    // take turns there. The second round touches the same spot to cancel.
    Player::Place button = "btn_morph";
    servers->network.delay = 0.4;
    for (int32_t morph : {Stone, 0}) {
        Me().Tap(button);
        Me().Await("the morph", [&] { return Hero().GetMorphGroupId() == morph; });
        Me().Wait(0.1);
        // A touch 0.1 seconds after the change, meant for the button that was there before. If it
        // counted, the first round would end with the morph cancelled and the second with another
        // scroll spent.
        Me().Tap(button);
        Me().Wait(2);
        EXPECT_EQ(Hero().GetMorphGroupId(), morph);
    }
    EXPECT_EQ(Bag().GetItemStackCount(Scroll), scrolls - 1);
}

TEST_F(MorphsTest, TheFormLastsUntilDeath) {
    MorphContents::ReqMorph(Stone);
    Me().Wait(1);
    // The form has to come back from the server, which still holds it after the connection was
    // lost.
    Reconnect();
    EXPECT_EQ(Hero().GetMorphGroupId(), Stone);

    Die();
    Me().Await("btn_respawn");
    EXPECT_EQ(Hero().GetMorphGroupId(), Stone) << "it falls as it stood";
    Me().Push("btn_respawn");
    Me().Await("btn_attack");
    Me().Wait(1);
    EXPECT_EQ(Hero().GetMorphGroupId(), 0);
    // The model must be that of the armour again. A morph id of 0 alone would not prove that the
    // look has changed back.
    EXPECT_EQ(Hero().BattleModel()->ModelData()->Id, Hero().GetArmorModelID());
}

TEST_F(MorphsTest, AutomaticScrollsTakeTheFixedMorph) {
    VantaOptions::control.AutoBuffWithControl = false;
    UIQuickslot& slot = *UIQuickslotManager::Find()->FindSlot(31);
    slot.OnAutoChanged(true);
    // Until the next one can be read.
    Me().Wait(4);
    // Nobody has chosen anything: the automatic scroll takes the morph that is fixed.
    EXPECT_EQ(Hero().GetMorphGroupId(), Shadow);

    int64_t scrolls = Bag().GetItemStackCount(Scroll);
    OpenPicker();
    // Cancelling by hand must also keep the automatic scroll from undoing it. The five seconds are
    // longer than the wait that was enough for a scroll above.
    Push("btn_morphcancel");
    Me().Wait(5);
    EXPECT_EQ(Hero().GetMorphGroupId(), 0);
    EXPECT_EQ(Bag().GetItemStackCount(Scroll), scrolls) << "it is not taken again";

    // Removes the fixed mark from Shadow, the card chosen when the picker opened. Without a fixed
    // morph an automatic scroll has nothing to turn into, so switching it on must fail.
    Push("toggle_morph");
    slot.OnAutoChanged(true);
    Me().Wait(1);
    EXPECT_FALSE(IsScrollAutomatic()) << "none is fixed";
}

TEST_F(MorphsTest, AnAutomaticScrollWithoutAFixedMorphIsSwitchedOff) {
    VantaOptions::control.AutoBuffWithControl = false;
    auto turnOn = [] {
        // Sends the request directly and not through the slot, so the server's record becomes
        // automatic even when no morph is fixed.
        UIQuickslotManager::SendSetQuickslot(31, UIQuickslotManager::Find()->FindSlot(31)->Content(),
                                             eQuickSlotActionType::AutoOn);
    };
    turnOn();
    // Until the next one can be read.
    Me().Wait(4);
    ASSERT_EQ(Hero().GetMorphGroupId(), Shadow);
    OpenWindow();
    Choose(Shadow);
    servers->network.delay = 0.5;
    // Shadow is no longer fixed, and the reply is still half a second away. While the window is
    // open the scroll stays automatic, and closing the window is what settles it.
    Push("toggle_morph");
    Me().Wait(2);
    EXPECT_TRUE(IsScrollAutomatic()) << "another one may be fixed in the window";
    Open<UIMorphWindow>().Close();
    Me().Wait(3);
    EXPECT_FALSE(IsScrollAutomatic());

    // As the server may have it from before, or if the reply comes after the window was closed.
    servers->network.delay = 0;
    // Turns the hero back first, so that a form still being worn cannot be the reason why no
    // scroll is used below.
    MorphContents::ReqMorphCancel();
    Me().Wait(1);
    TakeSent<CS_UseItem>();
    turnOn();
    // The client has to notice the automatic slot without a fixed morph and switch it off, and
    // must not use a scroll in the meantime.
    Me().Wait(3);
    EXPECT_FALSE(IsScrollAutomatic());
    EXPECT_THAT(TakeSent<CS_UseItem>(), testing::IsEmpty());
}

TEST_F(MorphsTest, OnlyOneIsFixedAndScrollsAreAutomaticOnlyWithIt) {
    UIQuickslotManager::SendSetQuickslot(31, UIQuickslotManager::Find()->FindSlot(31)->Content(),
                                         eQuickSlotActionType::AutoOn);
    OpenPicker();
    EXPECT_TRUE(IsScrollAutomatic());
    // Marks Stone as a favourite. Shadow keeps its 2, because favourites and the fixed morph are
    // separate marks.
    Me().Tap(Card(Stone).Element<Toggle>("toggle_favorite")->Element());
    Me().Wait(0.3);
    EXPECT_EQ(Marks(), "1:1 2:2 ");
    Choose(Stone);
    // Fixing Stone adds 2 to its 1 and takes the 2 from Shadow in the same step. One morph is
    // fixed throughout, so the scroll stays automatic.
    Push("toggle_morph");
    EXPECT_EQ(Marks(), "1:3 2:0 ");
    EXPECT_THAT(Listed(), ElementsAre(Stone, Shadow, SunHerald));
    EXPECT_TRUE(IsScrollAutomatic());

    // Takes the favourite's 1 away, 3 - 1 = 2. The next push removes the fixed mark too, and with
    // it the automatic scroll.
    Push("btn_delfavorite");
    EXPECT_EQ(Marks(), "1:2 2:0 ");
    Push("toggle_morph");
    EXPECT_EQ(Marks(), "1:0 2:0 ");
    EXPECT_FALSE(IsScrollAutomatic());

    // The hero does not own this one, so nothing may be fixed, and the record must gain no entry
    // for it.
    Choose(SunHerald);
    Push("toggle_morph");
    EXPECT_EQ(Marks(), "1:0 2:0 ") << "it has no card";
}

TEST_F(MorphsTest, TheWindowListsThemByGrade) {
    OpenWindow();
    EXPECT_FALSE(Newcomer::Sees("UIWidgetMorphFavorite"));
    // The window fills up to nine places, here three morphs and six empty ones. The order goes by
    // grade, and unlike in the picker the fixed morph has no precedence.
    EXPECT_THAT(Listed(), ElementsAre(Shadow, Stone, SunHerald, 0, 0, 0, 0, 0, 0));
    Push("btn_sortinc");
    // The two owned morphs change places, but the one that the hero lacks stays behind them in
    // both directions.
    EXPECT_THAT(Listed(), ElementsAre(Stone, Shadow, SunHerald, 0, 0, 0, 0, 0, 0));
    Me().Tap(Cards().back()->RectTransform());
    EXPECT_EQ(Chosen(), Stone) << "an empty place is no choice";
    // The filter leaves a single grade, so there is nothing to sort by and the button for sorting
    // is hidden.
    Push("tgl_grade1");
    EXPECT_THAT(Listed(), ElementsAre(SunHerald, 0, 0, 0, 0, 0, 0, 0, 0));
    EXPECT_FALSE(Newcomer::Sees("btn_sortdec"));
    Push("tgl_grade5");
    EXPECT_THAT(Listed(), ElementsAre(0, 0, 0, 0, 0, 0, 0, 0, 0));
    // Lists the morphs of each grade again, which the next step needs in order to find Shadow.
    Push("tgl_grade0");

    Choose(Shadow);
    Push("btn_morph");
    // Unlike the picker, the window closes once the morph is confirmed.
    EXPECT_FALSE(Newcomer::Sees("UIMorphWindow"));
    EXPECT_EQ(Hero().GetMorphGroupId(), Shadow);
}

TEST_F(MorphsTest, OneWithoutACharacterIsListedWithoutAPicture) {
    const auto& rows = DataManager::Get<LoaderMorphData>();
    // Points the morph at a character that does not exist. This is done before the window opens,
    // so that the window works with the changed row.
    tables.Set(rows.GetMorphData(SunHerald, eCharacterClass::Knight)->CharacterBaseId, 404);
    OpenWindow();
    Choose(SunHerald);
    EXPECT_EQ(Chosen(), SunHerald);
    // The card can still be chosen, but no view may be made for it. Choosing Shadow next must
    // bring the picture back.
    EXPECT_TRUE(Scenes::FindAllLive<ZoneCharacterView>().empty());
    Choose(Shadow);
    EXPECT_EQ(Scenes::FindAllLive<ZoneCharacterView>().size(), 1u);
}

TEST_F(MorphsTest, ANewClassTakesItsOwnForm) {
    constexpr int32_t TempleKnight = 11;
    constexpr int32_t StoneWizard = 4106;
    const auto& rows = DataManager::Get<LoaderMorphData>();
    // Gives Stone a different character for the Temple Knight than for the class the hero starts
    // with, so that a form left over from the old class would show.
    tables.Set(rows.GetMorphData(Stone, eCharacterClass::TempleKnight)->CharacterBaseId, StoneWizard);
    MorphContents::ReqMorph(Stone);
    Me().Wait(1);
    Controller().ClassChange(TempleKnight);
    Me().Wait(1);
    // Both the actions and the model have to follow the new class, while the morph itself stays
    // on.
    EXPECT_EQ(Hero().BattleControl()->GetActionDataId(), StoneWizard);
    EXPECT_EQ(Hero().BattleModel()->ModelData()->Id, StoneWizard);
}

TEST_F(MorphsTest, CardsAddMorphs) {
    for (int count : {1, 2}) {
        Give(SunHeraldCard);
        Use(First(SunHeraldCard));
        // The first card brings the morph with a stack of 0, and the second raises it to 1, so the
        // stack counts the cards beyond the first.
        EXPECT_EQ(MorphContents::Instance().DicMorphInstance().At(SunHerald).stack, count - 1);
        EXPECT_EQ(Record().morphs.At(SunHerald).stack, count - 1);
        Me().Wait(5);
    }
}

TEST_F(MorphsTest, AMorphThatCameWhileTheConnectionWasLostIsKnownAfterwards) {
    // Added on the server without telling the client, so the client can learn of it only from what
    // it receives on connecting again.
    Record().morphs.Add(SunHerald, {.morphGroupId = SunHerald});
    Reconnect();
    EXPECT_TRUE(MorphContents::Instance().DicMorphInstance().Has(SunHerald));
}

}
}
