/*
 * Exercises scrolling lists, the rows and cards shown in them, and the pool that cards come from,
 * with a simulated player and clock. Small slot and card types record what reaches them. Note
 * collects events as text, and Happened returns those since it was last asked, so one check also
 * clears the way for the next. The fixture writes templates as text and registers kinds before
 * anything is shown. Layout, movement and loading need run.Step, run.Run or Settle, which is why
 * these stand between an action and its check.
 */
#include <numeric>

#include "client/core/text/L10NTextManager.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/InfiniteContent.h"
#include "client/ui/lists/LoopScrollRect.h"
#include "client/ui/lists/MultipleCachedCards.h"
#include "client/ui/lists/NestedScrollRect.h"
#include "client/ui/lists/UIVerticalRoller.h"
#include "engine/base/Random.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

// A slot that is its own selection toggle. Binding stores the entry's number, which Seen in the
// fixture reads back.
class NumberSlot : public Toggle, public IReusableItem {
public:
    // Shared by the slots of all lists, so a test that counts sets it to 0 right before the action
    // it measures.
    static inline int bindings = 0;
    // Entries are as high as their number says.
    static inline bool stretches = false;
    // Empty before the first binding and when a slot is bound without an int. This tells places
    // past the end of the data from the entry 0.
    std::optional<int> number;

    Ref<Toggle> selectToggle() override { return this; }
    void UpdateItemData(const ListData& data) override {
        ++bindings;
        number = data.Is<int>() ? std::optional(*data.Get<int>()) : std::nullopt;
        // Heights repeat as 40, 100 and 160: entry 4 gives 40 + 1 * 60 = 100. An empty slot counts
        // as 0 and is 40 high.
        if (stretches) Element().SetSize(Axis::Vertical, 40 + number.value_or(0) % 3 * 60.0f);
    }

protected:
    void OnCreated() override {
        Changed.Add([this](bool on) { ToggleChange(on); });
    }
};

// The letter makes otherwise equal cards distinct types, so that they can be registered with
// different templates. OnReloaded serves cards filled by key and notes 1=a for key 1.
template <char Letter>
class Card : public UICard, public PoolableUI {
public:
    void OnReloaded(int key, const std::string& value) { Note(Format("{0}={1}", key, value)); }
};

// Show uses the label that Init looked up, so Init has to have run before a price is set.
class PriceTag : public Card<'P'> {
public:
    void Show(int price) { _price->SetText(std::to_string(price)); }

protected:
    void Init() override { _price = Element<Label>("txt_price"); }

private:
    Ref<Label> _price;
};

// Passes one price on to both tags. An entry that is not empty has to hold an int, since the
// result of Get is dereferenced; an empty one shows 0.
class OfferRow : public Card<'O'>, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override {
        for (const Ref<PriceTag>& tag : _tags) tag->Show(data ? *data.Get<int>() : 0);
    }

protected:
    void Init() override {
        SetText("txt_name", "offer");
        SetText("txt_soldOut", "gone");
        // The second tag is inactive in the template. The binding right after this runs Show on
        // both, so their own Init must be done while this one is still running.
        _tags = {Element("tag")->Get<PriceTag>(), Element<PriceTag>("hiddenTag")};
        UpdateItemData({});
    }

private:
    std::vector<Ref<PriceTag>> _tags;
};

// The height is dropped; what matters is that it is asked for as early as Init.
class SizeReader : public Card<'S'> {
protected:
    void Init() override { RectTransform().Height(); }
};

using CardA = Card<'A'>;
using CardB = Card<'B'>;

REGISTER_KIND(NumberSlot);
REGISTER_KIND(CardA, "Test/A");
REGISTER_KIND(CardB, "Test/B");

std::vector<int> Numbers(int count) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

class ListsTest : public UIWorld {
protected:
    ListsTest() {
        // Static, so the value from a test with stretched slots would otherwise carry over.
        NumberSlot::stretches = false;
        Write("Test/A", "A Rectangle");
        Write("Test/B", "B Rectangle");
        ComponentKind::Register<PriceTag>({});
        ComponentKind::Register<OfferRow>("Test/Offer");
        // Both texts have a localisation key, while the row's Init writes its own words into them.
        // Tests can thus see whether localisation overwrites those words.
        Write("Test/Offer",
              "offer OfferRow size=300,100\n"
              "  txt_name Label UILocalize key=UI_Btn_Cancel\n"
              "  txt_soldOut Label UILocalize key=UI_Btn_Cancel active=false\n"
              "  tag PriceTag\n    txt_price\n"
              "  hiddenTag PriceTag active=false\n    txt_price");
    }

    // Its view is 300 wide and 550 high, and its slots are 100 square.
    void MakeList(std::string_view settings, int count) {
        // Tests call this repeatedly and drag the list by its name, so the former one has to go
        // first.
        if (list) list->Object().Destroy();
        // The settings come last on the content's line and can override what stands before them,
        // as constraint=Flexible does.
        list = Show(Format("list ReusableScrollRect size=300,550 baseItem=slot\n"
                           "  content ReusableContent spacing=0,0 constraint=FixedCount {0}\n"
                           "  slot Image NumberSlot active=false",
                           settings))
                   ->Get<ReusableScrollRect>();
        // Reads entries as int, so a test with entries of another type has to set its own handler.
        list->reusableContent().OnSelectChanged = [](const ListData& data, bool on) {
            Note(Format("{0}{1}", on ? "+" : "-", *data.Get<int>()));
        };
        list->SetData(Numbers(count));
    }

    void ScrollTo(float distance) {
        // Scrolling forward moves the content up in a vertical list and to the left in a
        // horizontal one, hence the minus sign.
        list->Content()->SetAnchoredPosition(list->vertical ? Vector2{0, distance} : Vector2{-distance, 0});
        run.Step();
    }

    // What a player reads in the view, line by line. Those that are selected have a star, empty ones are dots.
    std::string Seen() {
        // Corner 0 is the lower left and corner 2 the upper right. A slot has to reach at least 2
        // units into the view to count, so small inaccuracies at an edge do not matter.
        std::array<Vector3, 4> view = list->Element().Corners();
        std::map<std::pair<float, float>, std::string> texts;
        for (const Ref<NumberSlot>& slot : list->Object().FindAll<NumberSlot>()) {
            std::array<Vector3, 4> at = slot->Element().Corners();
            if (at[0].y > view[2].y - 2 || at[2].y < view[0].y + 2 || at[0].x > view[2].x - 2 ||
                at[2].x < view[0].x + 2)
                continue;
            // The negated top edge sorts from top to bottom, then the left edge from left to
            // right. Two slots at one place join their texts, so a doubled 3 reads 33 and fails
            // the check.
            texts[{-at[2].y, at[0].x}] +=
                (slot->number ? std::to_string(*slot->number) : ".") + (slot->IsOn() ? "*" : "");
        }
        std::string seen;
        for (const auto& [place, text] : texts) seen += (seen.empty() ? "" : " ") + text;
        return seen;
    }

    static std::string Names(const Ref<SceneObject>& parent) {
        std::string names;
        for (const Ref<SceneObject>& child : parent->Children()) names += child->Name();
        return names;
    }

    Ref<ReusableScrollRect> list;
};

TEST_F(ListsTest, TheSettingsDecideWhatIsSeen) {
    // The columns are settings, count, scroll distance, what is seen and content length. With 4
    // looping entries, -250 puts row -3 at the top, which wraps to entry 1. Flexible takes as many
    // columns as fit: 145 + 10 + 145 = 300 gives two, so 9 entries need five rows of 300, or 1500.
    // The horizontal list fills columns of two, so after 200 it begins with 4 above 5.
    const std::tuple<const char*, int, float, const char*, float> cases[] = {
        {"", 3, 0, "0 1 2 . . .", 300},
        {"", 10'000, 99'950, "999 1000 1001 1002 1003 1004", 1'000'000},
        {"itemCountMax=4", 2, 0, "0 1 . .", 200},
        {"itemCountMax=20 showAllSlot=true", 12, 1000, "10 11 . . . .", 2000},
        {"infiniteLoop=true itemCountMax=10", 10, 800, "8 9 0 1 2 3", 1000},
        {"infiniteLoop=true", 4, -250, "1 2 3 0 1 2", 400},
        {"constraint=Flexible cellSize=100,300", 100, 300, "3 4 5 6 7 8", 10'200},
        {"constraint=Flexible cellSize=145,300 spacing=10,0", 9, 0, "0 1 2 3", 1500},
        {"scrollDirection=Horizontal constraintCount=2", 50, 200, "4 6 8 5 7 9", 2500},
    };
    for (auto [settings, count, distance, seen, length] : cases) {
        MakeList(settings, count);
        ScrollTo(distance);
        EXPECT_EQ(Seen(), seen) << settings;
        EXPECT_EQ(Along(list->Content()->Size(), list->reusableContent().ScrollAxis()), length) << settings;
    }
}

TEST_F(ListsTest, ScrollingBindsOnlyWhatComesIntoSight) {
    MakeList("", 10'000);
    // Six slots can be in sight and two are spare, however many entries there are.
    EXPECT_EQ(list->Content()->Object().ChildCount(), 8u);
    NumberSlot::bindings = 0;
    player.Drag("list", {0, 240});
    EXPECT_EQ(NumberSlot::bindings, 1);
    // Far past the last entry, so the list stops at its end with 9994 half in sight. The eight
    // slots are bound anew, which with the one before makes 9.
    list->MoveToScroll(20'000);
    EXPECT_EQ(Seen(), "9994 9995 9996 9997 9998 9999");
    EXPECT_EQ(NumberSlot::bindings, 9);

    // Ten entries fit now, more than the eight slots at hand, so the list has to add some.
    list->Element().SetSize(Axis::Vertical, 1000);
    run.Step();
    list->MoveToScroll(5);
    EXPECT_EQ(Seen(), "5 6 7 8 9 10 11 12 13 14");
}

TEST_F(ListsTest, AnyMixOfChangesShowsTheEntriesThatThereAre) {
    MakeList("selectCount=3", 30);
    list->reusableContent().OnSelectChanged = nullptr;
    // Keeps the content from overshooting its ends, as the expected rows are worked out from its
    // position.
    list->movement = ScrollMovement::Clamped;
    std::vector<int> model = Numbers(30);
    std::vector<int> selected;
    // Applies the same random change to the list and to a plain vector, then compares them. The
    // index may equal the size, which adds at the end or else falls through to scrolling. New
    // entries start at 100 and differ by step, so finding them by value is unambiguous.
    for (int step = 0; step < 1500; ++step) {
        int size = static_cast<int>(model.size());
        int index = Random::Shared().Below(size + 1);
        int what = Random::Shared().Below(4);
        if (what == 0) {
            list->AddData(index, ListData(100 + step));
            model.insert(model.begin() + index, 100 + step);
        } else if (what == 1 && index < size) {
            list->RemoveData(index);
            // Reads model[index], so it has to come before the model loses that entry.
            std::erase(selected, model[index]);
            model.erase(model.begin() + index);
        } else if (what == 2 && index < size && list->GetSlot(index) && AddOnce(selected, model[index])) {
            // AddOnce stands last in the condition because it changes selected, which must not
            // happen for an entry without a slot. With selectCount=3 a fourth selection drops the
            // oldest.
            list->GetSlot(index)->Object().Get<Toggle>()->SetOn(true);
            if (selected.size() > 3) selected.erase(selected.begin());
        } else {
            list->MoveToScroll(index);
        }
        run.Step();
        std::vector<std::string> expected;
        // Allows for the same 2 units as Seen: at 299, row 2 has 1 unit left in sight, and 301 /
        // 100 gives 3.
        int first = static_cast<int>(list->Content()->AnchoredPosition().y + 2) / 100;
        for (size_t i = first; i < first + 6u; ++i) {
            expected.push_back(
                i >= model.size() ? "." : std::to_string(model[i]) + (Contains(selected, model[i]) ? "*" : ""));
        }
        ASSERT_EQ(Seen(), Join(expected, " ")) << step;
    }
}

TEST_F(ListsTest, AFirstReplacementFillsTheSlotsThatAreThere) {
    list = Show(
               "list ReusableScrollRect size=300,550 baseItem=slot\n"
               "  content ReusableContent spacing=0,0 constraint=FixedCount\n"
               "  slot Image NumberSlot active=false")
               ->Get<ReusableScrollRect>();
    // Slots exist before any data was given, and the replacement has to bind these.
    ASSERT_GT(list->Content()->Object().ChildCount(), 0u);
    list->reusableContent().ReplaceData({ListData(7), ListData(8)});
    EXPECT_EQ(Seen(), "7 8 . . . .");
}

TEST_F(ListsTest, ListsOfIndicesAreTakenInTurn) {
    MakeList("", 3);
    // Indices apply one after another to the list as it then is. 7 goes in at 0 and 8 at the end
    // of four entries; 6 lies past the five there are by then, so 9 is dropped. Removing works
    // alike: 0 takes 7, 1 then takes entry 1, and 3 finds nothing.
    list->AddData({{0, ListData(7)}, {4, ListData(8)}, {6, ListData(9)}});
    EXPECT_EQ(Seen(), "7 0 1 2 8 .");
    list->RemoveData({0, 1, 3});
    EXPECT_EQ(Happened() + ", " + Seen(), "-7 -1, 0 2 8 . . .");
    NumberSlot::bindings = 0;
    list->UpdateData({0, 2, 50});
    EXPECT_EQ(NumberSlot::bindings, 2);
}

TEST_F(ListsTest, ADoubleTapSelectsAnEntry) {
    MakeList("", 5);
    // The second tap follows at once and must not undo the selection made by the first.
    for (int i = 0; i < 2; ++i) player.Tap(*list->GetSlot(1));
    EXPECT_EQ(list->reusableContent().GetSelectCount(), 1);
}

TEST_F(ListsTest, TheOwnerHearsOfTheSelectionOnce) {
    MakeList("selectCount=2", 5);
    // Two may be selected, so entry 2 pushes out 0, the oldest. Slot 5 exists but is empty, and
    // tapping it tells the owner nothing.
    for (int index : {0, 1, 2, 5}) Tap(*list->GetSlot(index));
    EXPECT_EQ(Happened(), "+0 +1 -0 +2");
    // Removes by entry, from the end and by index. Entry 4 is reported with a minus though it was
    // not selected; index 9 has no entry and is ignored.
    list->RemoveData(list->GetDataList()[1]);
    list->RemoveLastData();
    list->RemoveData(9);
    EXPECT_EQ(Happened(), "-1 -4");
    // The selection stays with the place: place 1 was selected while it held 2, and after the swap
    // it holds 0, which is then reported.
    list->reusableContent().SwapObject(0, 1);
    EXPECT_EQ(Seen() + Happened(), "2 0* 3 . . .+0");
    list->ToggleForceSet(false);
    EXPECT_EQ(Seen() + Happened(), "2 0 3 . . .-0");
}

TEST_F(ListsTest, AClickIsForTheEntryThatTheFingerCameDownOn) {
    MakeList("", 9);
    std::vector<ListData> entries = list->GetDataList();
    auto clickDuring = [&](const std::function<void()>& change) {
        // Waits so that the press is not taken for the second tap of a double tap.
        run.Run(PointerEvents::DoubleTapTime);
        player.Press(*list->GetSlot(2));
        change();
        player.Release();
        return Happened();
    };
    // Place 2 holds another entry after the reversal and none after the cut, so the release
    // selects nothing. Setting the same entries again keeps the click.
    EXPECT_EQ(clickDuring([&] { list->SetData(std::vector(entries.rbegin(), entries.rend())); }), "");
    EXPECT_EQ(clickDuring([&] { list->SetData(std::vector(entries.begin(), entries.begin() + 2)); }), "");
    list->SetData(entries);
    EXPECT_EQ(clickDuring([&] { list->SetData(entries); }), "+2");

    struct Letter {
        int64_t id;
        // Gives an entry its identity. New objects with an equal key count as the same entry, so a
        // click survives replaceBy(2) but not replaceBy(3).
        int64_t ListKey() const { return id; }
    };
    list->reusableContent().OnSelectChanged = [](const ListData& data, bool) {
        Note(std::to_string(data.Get<Letter>()->id));
    };
    auto replaceBy = [&](int64_t third) { list->SetData(std::array{Letter{0}, Letter{1}, Letter{third}}); };
    replaceBy(2);
    EXPECT_EQ(clickDuring([&] { replaceBy(2); }), "2");
    EXPECT_EQ(clickDuring([&] { replaceBy(3); }), "");
}

TEST_F(ListsTest, SlotsOfTheirOwnHeightsFollowEachOtherToBothEnds) {
    // Has to be set before the list is made, because a slot takes its height when it is bound.
    NumberSlot::stretches = true;
    MakeList("constraint=Stretchable", 50);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5");
    // The drags add up to 7500, more than the 4940 that the 50 entries take, so the end is
    // reached.
    for (int i = 0; i < 15; ++i) player.Drag("list", {0, 500});
    run.Run(1);
    EXPECT_EQ(Seen(), "44 45 46 47 48 49");
    // This entry is far above the view, so the way back has to end flush with the top although the
    // heights before it have changed.
    list->RemoveData(1);
    for (int i = 0; i < 15; ++i) player.Drag("list", {0, -500});
    run.Run(1);
    EXPECT_EQ(Seen(), "0 2 3 4 5 6 7");
    EXPECT_NEAR(list->GetSlot(0)->Corners()[1].y, list->Element().Corners()[1].y, 0.01);
}

TEST_F(ListsTest, EachSlotIsSetUpOnceAndNewOnesBeforeTheirFirstEntry) {
    MakeList("", 100);
    // Existing slots are set up at once, with their entries in them. A view of 750 needs eight in
    // sight and two spare, so two are added, and these are set up before binding, while number is
    // still empty.
    list->SetSlotSetup<NumberSlot>([](NumberSlot& slot) { Note(slot.number ? std::to_string(*slot.number) : "new"); });
    EXPECT_EQ(Happened(), "0 1 2 3 4 5 6 7");
    list->Element().SetSize(Axis::Vertical, 750);
    run.Step();
    list->MoveToScroll(50);
    list->SetData(Numbers(3));
    EXPECT_EQ(Happened(), "new new");
}

TEST_F(ListsTest, AListLoadsItsRowAndShowsWhatItWasGivenMeanwhile) {
    auto makeList = [&] {
        list = Show("list ReusableScrollRect size=300,550\n  content ReusableContent useBaseItemCellSize=true")
                   ->Get<ReusableScrollRect>();
    };
    Write("Test/Number", "slot Image size=300,200");
    makeList();
    // Makes the first row arrive after the second one. The later request has to win, so the offers
    // must not replace the numbers. Five slots are set up: three of 200 touch the view of 550, and
    // two are spare.
    content.Faults().Hold("Test/Offer");
    list->LoadBaseItem<OfferRow>();
    list->LoadBaseItem<NumberSlot>([](NumberSlot&) { Note("slot"); }, "Test/Number").Then([&] { Note(Seen()); });
    list->SetData(std::array{4});
    list->AddData(std::array{5, 6});
    Settle();
    content.Faults().Clear();
    Settle();
    EXPECT_EQ(Happened(), "slot slot slot slot slot 4 5 6");
    EXPECT_EQ(Seen(), "4 5 6");

    // Neither a list that has gone nor a template that is missing does harm.
    list->LoadBaseItem<OfferRow>();
    list->Object().Destroy();
    makeList();
    list->LoadBaseItem<OfferRow>(nullptr, "Test/Missing");
    Settle();
    EXPECT_FALSE(list->reusableContent().IsLoadedObject());
    EXPECT_THAT(Logged(), testing::HasSubstr("Test/Missing"));
}

TEST_F(ListsTest, LoadingTheSameRowAgainKeepsTheSlotsAndAnotherRowReplacesThem) {
    list = Show("list ReusableScrollRect size=300,100\n  content ReusableContent useBaseItemCellSize=true")
               ->Get<ReusableScrollRect>();
    Write("Test/Number", "slot Image size=300,200");
    auto loadNumbers = [&](const char* note) {
        list->LoadBaseItem<NumberSlot>([note](NumberSlot&) { Note(note); }, "Test/Number");
    };
    auto baseItems = [&] { return Names(list->Object().Child("BaseObjectContainer")); };
    list->SetData(std::array{4});
    // The second request overtakes the first before loading is done, so a is not noted. The third
    // finds its row in place and runs its set-up on the same three slots.
    loadNumbers("a");
    loadNumbers("b");
    Settle();
    Ref<Rectangle> first = list->GetSlot(0);
    loadNumbers("c");
    Settle();
    EXPECT_EQ(Happened(), "b b b c c c");
    EXPECT_TRUE(first);
    EXPECT_EQ(baseItems(), "slot");

    ASSERT_NO_THROW(list->LoadBaseItem<OfferRow>([](OfferRow&) { Note("offer"); }));
    Settle();
    EXPECT_EQ(Happened() + " " + TextOf("txt_price"), "offer offer offer 4");
    EXPECT_EQ(baseItems(), "offer");

    // The set-up of the former row goes with it.
    list->LoadBaseItem<NumberSlot>(nullptr, "Test/Number");
    Settle();
    EXPECT_EQ(Happened() + Seen(), "4");
}

TEST_F(ListsTest, ALoadedRowIsWrittenInTheFontOfTheLanguage) {
    list = Show("list ReusableScrollRect size=300,550\n  content ReusableContent")->Get<ReusableScrollRect>();
    list->LoadBaseItem<OfferRow>();
    list->SetData(std::array{4});
    Settle();
    EXPECT_EQ(SceneObject::FindActive("txt_name")->Get<Label>()->GetFont(), L10NTextManager::Instance().CurFont());
}

TEST_F(ListsTest, TheStandInOfAMissingCardHasRunItsInit) {
    Ref<PriceTag> tag = UI().CreateUI<CardA>()->Element<PriceTag>("gone");
    EXPECT_NO_THROW(tag->Show(1));
    EXPECT_THAT(Logged(), testing::HasSubstr("lacks gone"));
}

TEST_F(ListsTest, ALoadedTemplateGivesCardsThatAreReadyEvenWhileHidden) {
    Asset<Template> source;
    UIManager::LoadUI<OfferRow>([&](Asset<Template> loaded) { source = loaded; });
    Settle();
    // The holder is inactive when the entry arrives, so the row has to be ready without being
    // shown. Activating it later must not put the price back to 0.
    Ref<SceneObject> holder = Show("holder Rectangle active=false");
    UIManager::Instantiate<OfferRow>(*source, holder)->UpdateItemData(ListData(7));
    UIManager::UnloadUI(source);
    holder->SetActive(true);
    EXPECT_EQ(TextOf("txt_price") + " " + TextOf("txt_name"), "7 offer");
}

TEST_F(ListsTest, ARowFindsItsCardsReadyAndKeepsTheTextsOfItsInit) {
    list = Show(
               "list ReusableScrollRect size=300,550 baseItem=row\n"
               "  content ReusableContent\n"
               "  row use=Test/Offer active=false")
               ->Get<ReusableScrollRect>();
    list->SetData(std::array{7});
    // Inactive until now; its localisation must not replace the word from Init when it is first
    // shown.
    list->Object().Find<OfferRow>()->SetActive("txt_soldOut", true);
    EXPECT_EQ(TextOf("txt_price") + " " + TextOf("txt_name") + " " + TextOf("txt_soldOut"), "7 offer gone");
}

TEST_F(ListsTest, TheKeysOfAWindowDoNotReachIntoItsRows) {
    for (bool isActive : {true, false}) {
        // The row stands before the window's own txt_name and has one too, so taking the first
        // match would give the wrong text. A window that starts inactive has to behave the same.
        Write(Format("Test/Shop{0}", isActive), Format("shop Rectangle active={0}\n"
                                                       "  list ReusableScrollRect size=300,550 baseItem=row\n"
                                                       "    content ReusableContent\n"
                                                       "    row use=Test/Offer active=false\n"
                                                       "  txt_name",
                                                       isActive ? "true" : "false"));
        Ref<UIBase> shop = UI().CreateUI(ComponentKind::Of<CardA>(), Format("Test/Shop{0}", isActive), true);
        EXPECT_EQ(shop->Element("txt_name")->Parent()->Name(), "shop");
        EXPECT_FALSE(shop->HasEventObject("txt_price"));
    }
}

TEST_F(ListsTest, TheRollerStopsAtItsEntry) {
    MakeList("", 0);
    UIVerticalRoller roller(list);
    roller.OnFinish = [](const ListData& data) { Note(std::to_string(*data.Get<int>())); };
    roller.SetData(Numbers(5), 2);
    // Takes 0.2 + 1 seconds, so nothing is told after the first second. The drag that follows must
    // not move the list: 3300 is row 33, and 33 % 5 = 3.
    roller.Roll({.startIndex = 1, .stopIndex = 3, .delay = 0.2f, .duration = 1});
    run.Run(1);
    EXPECT_EQ(Happened(), "");
    run.Run(1);
    player.Drag("list", {0, 200});
    EXPECT_EQ(Happened() + ": " + Seen(), "3: 3 4 0 1 2 3");
    EXPECT_EQ(list->Content()->AnchoredPosition().y, 3300);
    EXPECT_EQ(roller.GetCurrentIndex(), 3);
    // 99 is brought back to the last entry, 4. Without a duration the roll ends within the call,
    // and replaceAllSlots puts that entry into each slot in sight.
    roller.Roll({.stopIndex = 99, .replaceAllSlots = true});
    EXPECT_EQ(Happened() + ": " + Seen(), "4: 4 4 4 4 4 4");

    roller.Roll({.startIndex = 0, .stopIndex = 3, .duration = 1});
    run.Run(0.5);
    // Leaves the content where it is, in the middle of the roll, and OnFinish is not called.
    roller.Stop();
    Vector2 stopped = list->Content()->AnchoredPosition();
    run.Run(1);
    EXPECT_EQ(list->Content()->AnchoredPosition(), stopped);
    EXPECT_EQ(Happened(), "");
}

TEST_F(ListsTest, EndlessContentsRunOnInBothDirections) {
    Ref<InfiniteContent> endless =
        Show(
            "view ScrollView movement=Endless\n"
            "  content InfiniteContent itemPrototype=item cellSize=100,100 constraintCount=2\n"
            "    item")
            ->Find<InfiniteContent>();
    run.Step();
    endless->OnUpdateItem.Add([](int number, SceneObject& item) {
        Note(Format("{0}@{1}", number, item.Get<Rectangle>()->AnchoredPosition().y));
    });
    // A row holds two items. At 201 the first row is reused as row 5, with items 10 and 11; going
    // back to 101 moves nothing. At -1 rows 0 and -1 are filled in descending order, so numbers
    // run on below zero.
    const std::pair<float, const char*> moves[] = {
        {200, ""}, {201, "10@-500 11@-500"}, {101, ""}, {-1, "1@0 0@0 -1@100 -2@100"}};
    for (auto [distance, told] : moves) {
        endless->Element().SetAnchoredPosition({0, distance});
        run.Step();
        EXPECT_EQ(Happened(), told);
    }

    Ref<SceneObject> view = Show("view LoopVerticalScrollRect size=100,200\n  content\n  item active=false");
    Ref<LoopScrollRect> loop = view->Get<LoopScrollRect>();
    loop->OnItemUpdateEvent = [](int index, int real, SceneObject&) { Note(Format("{0}:{1}", index, real)); };
    loop->SetBaseItem(view->Child("item"));
    loop->Resize(7, true);
    // The first number noted runs on below zero, while the second is wrapped into the 7 items, so
    // -1 goes with 6.
    loop->ScrollTo(-1, 0);
    EXPECT_EQ(Happened(), "0:0 1:1 2:2 -1:6");
}

TEST_F(ListsTest, ADragAcrossAnInnerViewMovesTheOuterOne) {
    Ref<SceneObject> outer = Show(
        "outer ScrollView size=400,400 vertical=false\n"
        "  pages anchor=FillLeft size=2000,0\n"
        "    inner NestedScrollRect anchor=FillLeft size=400,0 horizontal=false\n"
        "      lines GridLayout anchor=FillTop columns=3 spacing=10,10");
    Ref<NestedScrollRect> inner = outer->Find<NestedScrollRect>();
    // 28 items in three columns need ten rows: 10 * 100 + 9 * 10 = 1090.
    inner->PrepareContentsSpaceSize(28);
    EXPECT_EQ(inner->Content()->Height(), 1090);
    // The inner position is 1 at the top and falls as the view scrolls, hence the check for less
    // than 1.
    auto moved = [&] { return std::pair(outer->Get<ScrollView>()->Position().x > 0, inner->Position().y < 1); };
    player.Press("inner");
    // The first moves go sideways and give the gesture to the outer view, which keeps it even when
    // the finger then moves 100 along the inner view's axis.
    for (Vector2 step : {Vector2{-30, 5}, {-30, 5}, {0, 100}}) player.Move(step);
    player.Release();
    EXPECT_EQ(moved(), std::pair(true, false));
    player.Drag("outer", {-10, 100});
    EXPECT_EQ(moved(), std::pair(true, true));
}

TEST_F(ListsTest, CardsComeFromTheirPoolAndGoBack) {
    Ref<SceneObject> row = Show("row Rectangle");
    std::optional<CachedCards<CardA>> cards(row);
    cards->OnReloaded = [](int index, CardA&) { Note(std::to_string(index)); };
    cards->OnRemoved = [](int index, CardA&) { Note(Format("-{0}", index)); };
    cards->OnCompleted = Noting("done");
    cards->Reload(9);
    // Comes before the cards of the first call are there; the later count holds, so four are made
    // and not nine.
    cards->Reload(4);
    Settle();
    EXPECT_EQ(Names(row) + Happened(), "AAAA0 1 2 3 done");
    Ref<CardA> third = cards->Cards()[2];
    // Cards leave from the end, last one first, and go back to the pool, from which the next
    // Reload gets the same third card.
    cards->Reload(2);
    EXPECT_EQ(Happened(), "-3 -2");
    EXPECT_FALSE(third->IsActive());
    run.Step();
    cards->Reload(3);
    EXPECT_EQ(Happened(), "0 1 done 0 1 2 done");
    EXPECT_EQ(cards->Cards()[2], third);
    // Clearing the events as a reload starts silences the rest of it, including the note for the
    // card that it removes.
    cards->OnStarted = [&] { cards->ClearAllEvents(); };
    cards->Reload(2);
    Settle();
    EXPECT_EQ(Names(row) + Happened(), "AA");

    cards.reset();
    EXPECT_EQ(Names(row), "");
    // This card has already gone back. A second push must not enter it twice, or two of the five
    // keys below would share one card.
    UI().PushPoolObject(third);
    CachedCardDictinary<CardA, int, std::string> byKey(row);
    byKey.Reload(std::map<int, std::string>{{1, "a"}, {2, "b"}, {3, "c"}, {4, "d"}, {5, "e"}});
    EXPECT_EQ(Names(row) + Happened(), "AAAAA1=a 2=b 3=c 4=d 5=e");
    // Here the cards are destroyed, so the reference to the reused card becomes empty.
    byKey.Dispose(true);
    EXPECT_FALSE(third);
}

TEST_F(ListsTest, ACardThatReadsItsSizeAtOnceStillGetsItsPlaceInAColumn) {
    ComponentKind::Register<SizeReader>("Test/Size");
    Write("Test/Size", "S SizeReader size=100,40");
    CachedCards<SizeReader> cards(Show("column ColumnLayout size=100,300 spacing=10 alignment=Top"));
    cards.Reload(3);
    Settle();
    std::vector<float> places;
    for (const Ref<SizeReader>& card : cards.Cards()) places.push_back(card->RectTransform().AnchoredPosition().y);
    // Positions are those of the centres: half of 40 is 20, followed by steps of 40 + 10.
    EXPECT_EQ(places, (std::vector<float>{-20, -70, -120}));
}

TEST_F(ListsTest, CardsThatComeTooLateOrNeverLeaveNoOrphanAndNobodyWaiting) {
    Ref<SceneObject> row = Show("row Rectangle");
    CachedCards<CardA> orphans(row);
    orphans.OnCompleted = Noting("orphans");
    orphans.Reload(3);
    // The cards above and this single request are both under way when their parent goes. Neither
    // may call back or leave a card behind, not even an inactive one.
    UI().PopPoolObjectAsync<CardA>({.parent = row}, [](CardA&) { Note("orphan"); });
    row->Destroy();

    content.Faults().Fail("Test/B");
    CachedCards<CardB> missing(Show("row Rectangle"));
    missing.Reload(3);
    Settle();
    EXPECT_EQ(Happened(), "");
    EXPECT_TRUE(Scenes::FindAllLive<CardA>(Search::WithInactive).empty());
    // A failed load counts as finished, and a later Reload can still succeed.
    EXPECT_TRUE(missing.IsLoaded());

    content.Faults().Clear();
    missing.Reload(3);
    Settle();
    EXPECT_EQ(missing.Count(), 3);
}

TEST_F(ListsTest, AMixedRowKeepsItsOrder) {
    Ref<SceneObject> row = Show("row Rectangle");
    MultipleCachedCards cards(row);
    cards.OnReloaded = [](int index, UIBase& card) { Note(Format("{0}{1}", index, card.Object().Name())); };
    const ComponentKind* a = &ComponentKind::Of<CardA>();
    const ComponentKind* b = &ComponentKind::Of<CardB>();
    // The two kinds have separate templates, yet the cards have to stand in the order asked for.
    // The second Reload changes the kind at place 0.
    cards.Reload({a, b, a});
    run.Run(0.5);
    EXPECT_EQ(Names(row) + Happened(), "ABA0A 1B 2A");
    cards.Reload({b, b, a});
    run.Run(0.5);
    EXPECT_EQ(Names(row) + Happened(), "BBA0B 1B 2A");
}

}
}
