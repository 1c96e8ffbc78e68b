/*
 * Drives an item card as a player would and reads what it shows and what it asks of the inventory.
 * Set chooses the functions of the card and gives it an item, Marks lists the visible signs as
 * text, and the replaced bag notes each use, lock and request for details, which Happened hands
 * out once. Further tests cover reused cards in a list and icons that load late.
 */
#include "client/core/item/EnchantUtil.h"
#include "client/core/util/ServerTime.h"
#include "client/ui/CachedIcons.h"
#include "client/ui/UITooltip.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "demo/tools/QuietNeighbours.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using Slot = UICardItemSlot;
using ItemPtr = Slot::ItemPtr;

// Stands in for the inventory and writes down what the card asks for. With the items made below,
// whose serial is their id, 501 is the one that lies in the extra part of the bag.
struct NotingBag : QuietInventory {
    bool overflows = false;

    bool IsInBackpack(int64_t serial) override { return serial > 0; }
    bool Overflows() override { return overflows; }
    bool IsInOverBackpack(int64_t serial) override { return serial == 501; }
    void UseItem(const ItemPtr& item) override { Note(Format("use:{0}", item->itemId)); }
    void ItemLock(const ItemPtr&, bool isLock) override { Note(Format("lock:{0}", isLock)); }
    void ShowItemDetail(const ItemPtr& item, const ItemDetailRequest&) override {
        Note(Format("detail:{0}", item->itemId));
    }
};

// Its serial is its id.
ItemPtr Item(int id, int64_t count = 1, const std::function<void(InstanceItem&)>& change = nullptr) {
    // The change runs on the finished item, before a card has seen it.
    auto item = std::make_shared<InstanceItem>(ItemPacket{.itemId = id, .count = count, .serial = id});
    if (change) change(*item);
    return item;
}

void Lock(InstanceItem& item) {
    item.isLocked = true;
}

class ItemSlotTest : public UIWorld {
protected:
    // All functions are switched off first, or those of the previous case would stay on. The data
    // comes after the switches.
    void Set(int32_t functions, ItemPtr item) {
        card->UseFunctions(Slot::All, false);
        card->UseFunctions(functions, true);
        card->SetData(std::move(item));
        Settle();
    }

    // All that is shown besides icon and frame, texts by what they say.
    std::string Marks() {
        std::vector<std::string> marks;
        for (const Ref<Graphic>& graphic : card->Object().FindAll<Graphic>()) {
            const std::string& key = graphic->Object().Name();
            // These belong to the basic look of a card and would only lengthen each expected text.
            if (Contains(std::array<std::string_view, 5>{"tgl_select", "img_grade", "dimg_icon", "txt", "img_sign"},
                         key) ||
                key.starts_with("attachOptionColor"))
                continue;
            Ref<Label> text = graphic->Object().Get<Label>();
            marks.push_back(text ? text->Text() : key);
        }
        return Join(marks, " ");
    }

    // Declared before the card, so the replacement is in place when the card is created.
    GameInventory::Replaced<NotingBag> bag;
    Ref<Slot> card = Show("card use=UI/Inventory/UICardItemSlot.prefab")->Get<Slot>();
};

TEST_F(ItemSlotTest, MarksFollowTheItemAndTheSwitches) {
    auto worn = [](InstanceItem& item) {
        item.equipSlot = {1, 0};
        item.enchantLevel = 7;
        item.newItem = true;
    };
    constexpr int32_t Bag = Slot::INVEN_SLOT_ITEM;
    // Some cases come in pairs: the same worn item shows fewer signs on a display card, an unknown
    // id looks like no item, and a lock takes the place of the time sign. A count of 150 is shown
    // as 15.0% for item 101, and two options are marked, but not one option beside a 0.
    const std::tuple<int32_t, ItemPtr, const char*> cases[] = {
        {Bag, Item(111, 1, worn), "+7 equipped newItem"},
        {Slot::DISPLAY_ITEM_SLOT_ATTR, Item(111, 1, worn), "+7"},
        {Bag, nullptr, "empty"},
        {Bag, Item(12345), "empty"},
        {Bag, Item(401, 2), "2"},
        {Bag, Item(101, 150), "15.0%"},
        {Bag, Item(114), "canNotUse"},
        {Bag, Item(122), "brokenItemIcon appraisalItemIcon"},
        {Bag, Item(302), "img_timePeriod"},
        {Bag, Item(302, 1, Lock), "lockOn locked"},
        {Slot::LockButton, Item(111), "lockButton"},
        {Slot::QUICK_SLOT_ITEM, Item(111, 0), "quickempty btn_select"},
        {Bag, Item(111, 1, [](auto& item) { item.optionStatList = {601, 0}; }), ""},
        {Bag, Item(111, 1, [](auto& item) { item.optionStatList = {601, 603}; }),
         "attachOptionSlot1 attachOptionSlot2"},
    };
    for (const auto& [functions, item, marks] : cases) {
        Set(functions, item);
        EXPECT_EQ(Marks(), marks);
    }
    // Relies on the last case of the loop, whose item with two options is still on the card.
    EXPECT_EQ(card->Element<Image>("attachOptionColor2")->GetColor(),
              EnchantUtil::GetStatColor(eStatColorType::StatColor02));
    Set(Bag, Item(121));
    EXPECT_EQ(card->Element<Image>("img_grade")->GetSprite()->name, "itemslot_rare");
}

TEST_F(ItemSlotTest, AFirstTapSelectsASecondUsesAndAHoldShowsTheDetails) {
    Set(Slot::INVEN_SLOT_ITEM, Item(401));
    Tap("card");
    // The first tap selects and opens the tooltip; nothing is noted between the two texts, so
    // nothing was used.
    EXPECT_EQ(Marks() + Happened() + ", " + TextOf("lbl_tooltip"), "btn_select Use, Healing Potion");
    Tap("card");
    EXPECT_EQ(Happened(), "use:401");
    // Half a second is too short for the details, a whole one is enough. The hold does not count
    // as a tap either.
    player.Hold("card", 0.5);
    EXPECT_EQ(Happened(), "");
    player.Hold("card", 1);
    EXPECT_EQ(Happened(), "detail:401");

    // A card that cannot be selected any more is still touched.
    Set(Slot::REWARD_ITEM_SLOT_ATTR, Item(111));
    Tap("card");
    player.Hold("card", 1);
    EXPECT_EQ(Happened(), "detail:111");

    Set(Slot::LockButton, Item(111));
    // Two taps in quick succession ask for one lock; a second request would be too many.
    for (int i = 0; i < 2; ++i) player.Tap("lockButton");
    EXPECT_EQ(Happened(), "lock:True");
}

TEST_F(ItemSlotTest, ADoubleTapDoesNotTakeOffWhatItHasPutOn) {
    Set(Slot::INVEN_SLOT_ITEM, Item(111));
    // In the first round the card is not selected, so the first tap selects and the second uses.
    // In the second round it is selected already: the first tap uses, and the second must be
    // ignored.
    for (const char* first : {"selects it", "uses it"}) {
        for (int i = 0; i < 2; ++i) player.Tap("card");
        EXPECT_EQ(Happened(), "use:111") << "the first half " << first;
        Settle();
    }
}

TEST_F(ItemSlotTest, ATouchAsTheReplyComesDoesNotTakeOffWhatItWasToPutOn) {
    auto wear = [](InstanceItem& item) { item.equipSlot = {1, 0}; };
    // The third value is what a tap does right after the reply. It is ignored just in the case
    // where the item itself is now worn, since the player still meant to put it on. An item still
    // not worn, or another item, is used at once.
    const std::tuple<const char*, ItemPtr, const char*> cases[] = {
        {"it has been put on", Item(111, 1, wear), ""},
        {"it has got an option", Item(111, 1, [](auto& item) { item.optionStatList = {601}; }), "use:111"},
        {"another one that is worn has its place", Item(121, 1, wear), "use:121"},
    };
    for (const auto& [what, reply, happens] : cases) {
        Set(Slot::QUICK_SLOT_ITEM, Item(111));
        Settle();
        // Set is avoided here, as it would let time pass between the reply and the touch.
        card->SetData(reply);
        Tap("card");
        EXPECT_EQ(Happened(), happens) << what;
        player.Wait(0.1);
        Tap("card");
        // A tenth of a second later the player has seen the reply, and the tap counts in all three
        // cases.
        EXPECT_EQ(Happened(), Format("use:{0}", reply->itemId)) << what;
    }
}

TEST_F(ItemSlotTest, ATooltipGoesWithItsItem) {
    Set(Slot::INVEN_SLOT_ITEM, Item(401));
    Tap("card");
    ASSERT_TRUE(UITooltip::IsVisibleTooltip());
    // Another item on the same card must not keep the tooltip of the potion.
    card->SetData(Item(501));
    Settle();
    EXPECT_FALSE(UITooltip::IsVisibleTooltip());
}

TEST_F(ItemSlotTest, WhatCannotBeUsedSaysWhy) {
    const std::pair<ItemPtr, const char*> cases[] = {{Item(122), "A broken item cannot be worn."},
                                                     {Item(114), "You cannot wear this."},
                                                     {std::make_shared<InstanceItem>(401, 1), "(none)"}};
    for (const auto& [item, message] : cases) {
        Set(Slot::QUICK_SLOT_ITEM, item);
        Tap("card");
        // Message and noted calls are joined, so a use beside the message would show, too.
        EXPECT_EQ(TextOf("txt_toast1") + Happened(), message);
        // Time for the toast to go, as the next case reads the same one.
        run.Run(4);
    }
    // The card's own function replaces the usual one along with its checks: it is called for a
    // broken item and for an empty card, with no item then.
    card->OverrideUseFunction([](const ItemPtr& item) { Note(item ? "own" : "empty"); }, "");
    for (const ItemPtr& item : {Item(122), ItemPtr()}) {
        Set(Slot::QUICK_SLOT_ITEM, item);
        Tap("card");
    }
    EXPECT_EQ(Happened(), "own empty");
}

TEST_F(ItemSlotTest, ACooldownCountsDownAlsoAfterAPause) {
    // A fixed server time makes the remaining time predictable.
    TroskUtil::SetServerTime(DateTime::FromUnixSeconds(1'700'000'000));
    ItemPtr stone = Item(402);
    stone->SetLimitCooltime(TroskUtil::ServerTime() + TimeSpan::FromSeconds(90.5), 100);
    Set(Slot::Cooldown, stone);
    // Of 90.5 seconds, just the whole minute is shown.
    EXPECT_EQ(Marks(), "fimg_cooldown 1 min");
    card->Object().SetActive(false);
    // The card is inactive meanwhile, so it cannot count by itself; it has to work out the rest
    // from the server time when it returns.
    run.Run(80);
    card->Object().SetActive(true);
    EXPECT_EQ(Marks(), "fimg_cooldown 10");
    // The fill is the remaining share of the 100 seconds, here about 10.2. That is slightly less
    // than 90.5 - 80, as Set takes some time as well.
    EXPECT_NEAR(card->Element<Image>("fimg_cooldown")->Fill(), 0.102f, 0.001f);
    run.Run(11);
    EXPECT_EQ(Marks(), "");
}

TEST_F(ItemSlotTest, OneOverlayAtMostTellsOfTheBag) {
    bag.overflows = true;
    // The first ones come too late.
    for (int i = 0; i < 3; ++i) card->SetData(Item(501));
    // No case shows both overlays together, and 401, which lies in the normal part of the bag, has
    // neither.
    const std::pair<ItemPtr, const char*> cases[] = {{Item(501), "obj_overslot"},
                                                     {Item(998, 1, Lock), "empty obj_overslot"},
                                                     {Item(999, 1, Lock), "obj_locksot"},
                                                     {Item(401), ""}};
    for (const auto& [item, marks] : cases) {
        Set(Slot::DISPLAY_ITEM_SLOT_ATTR, item);
        EXPECT_EQ(Marks(), marks);
    }
}

TEST_F(ItemSlotTest, SelectionAndAHeldFingerFollowAnItemThroughANewList) {
    Ref<ReusableScrollRect> list = Show("bag use=Sample/Bag.prefab")->Find<ReusableScrollRect>();
    ReusableContent& slots = list->reusableContent();
    // Turns the list round as a reply of the server might. Both backups are taken before SetData
    // and restored after it.
    auto reverse = [&] {
        std::vector<int64_t> selected = slots.BackupLastSelectedItems();
        int64_t held = slots.BackupLongPressTarget();
        list->SetData(std::vector(slots.ItemData().rbegin(), slots.ItemData().rend()));
        slots.RestoreLastSelectedItems(selected);
        slots.RestoreLongPressTarget(held);
    };
    list->SetData(std::vector{Item(111), Item(201), Item(401), Item(501)});
    Tap(*list->GetSlot(1));

    player.Press(*list->GetSlot(0));
    player.Wait(0.4);
    // Item 111 moves from slot 0 to slot 3 under the finger, and the selected 201 from slot 1 to
    // slot 2.
    reverse();
    EXPECT_TRUE(list->GetSlot(2)->Object().Get<Slot>()->IsSelected());
    // Neither 0.4 before the change nor 0.4 after it is enough for the details. They appear
    // because the hold goes on, and for the item first pressed, not for the one now under the
    // finger.
    player.Wait(0.4);
    player.Release();
    EXPECT_EQ(Happened(), "detail:111");

    // This time the finger leaves at once. The restored hold must end with it, without details or
    // a progress bar left behind.
    player.Press(*list->GetSlot(0));
    reverse();
    player.Release();
    player.Wait(1);
    EXPECT_EQ(Happened(), "");
    EXPECT_FALSE(IsShown("UIProgressBar"));
    // The selection has followed its item through both changes.
    EXPECT_EQ(slots.GetLastSelect().Get<InstanceItem>()->itemId, 201);
}

TEST_F(ItemSlotTest, TheLastIconThatWasAskedForIsShown) {
    Ref<SceneObject> icons = Show("icons Rectangle\n  dynamic DynamicIcon\n  img_plain");
    Ref<DynamicIcon> dynamic = icons->Find<DynamicIcon>();
    Ref<Image> plain = icons->Child("img_plain")->Get<Image>();
    CachedIcons cached;
    // Holding back this path keeps loading unfinished while the second icon is asked for. Whatever
    // arrives late must not replace icon 2.
    content.Faults().Hold("Art/Icon_RuntimeLoad/item/Gold");
    // Three ways of loading get the same requests: a component, a plain image filled by the UI,
    // and a cache.
    for (int id : {1, 2}) {
        dynamic->SetIcon(id);
        UI().LoadIconSpriteAsync(id, plain);
        cached.Preload(id);
    }
    Settle();
    EXPECT_FALSE(cached.IsLoadedAllIcons());
    content.Faults().Clear();
    Settle();
    ASSERT_TRUE(cached.IsLoadedAllIcons() && cached.Get(2));
    EXPECT_EQ(dynamic->GetSprite(), cached.Get(2));
    EXPECT_EQ(plain->GetSprite(), cached.Get(2));
    dynamic->SetIcon(1);
    // Already loaded once, the icon is there without settling.
    EXPECT_TRUE(dynamic->IsLoaded());

    content.Faults().Fail("Art/");
    cached.Preload(8);
    cached.Preload(eAtlasTypes::Skill, 9);
    Settle();
    // A failed icon counts as done; otherwise whoever waits for all of them would wait forever. A
    // substitute picture is handed out in its place.
    EXPECT_TRUE(cached.IsLoadedAllIcons());
    EXPECT_EQ(cached.Get(8)->Area().width, 128);
}

}
}
