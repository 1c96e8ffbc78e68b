// What may lie in the slots of the enchant window, and that they always show what the bag has.

#include "client/features/enchant/UIViewEnchantInventory.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"
#include "engine/content/RenderSettings.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

constexpr int32_t Sword = 121;
constexpr int32_t Armour = 201;
constexpr int32_t Scroll = 416;
constexpr int32_t ArmourScroll = 417;
constexpr int32_t DarkScroll = 602;
constexpr int32_t RuneDust = 661;
constexpr int32_t BrokenSword = 142;
constexpr int32_t HealingPotion = 401;
constexpr int32_t GreyPup = 11003;

// Every test starts with its own sword in the bag and the window already open. The helpers reach
// the window through UIManager on each call, so they also work on one that a test has closed and
// opened again.
class EnchantWindowTest : public BagWorld {
protected:
    EnchantWindowTest() {
        Give(Sword);
        _sword = Bag().GetItemsByItemID(Sword).back();
        Open();
    }

    void Open() {
        UIManager::Instance().ShowUI<UIWindowEnchant>();
        // Window() dereferences the active window without a check, so it has to be up before
        // another helper runs.
        Me().Wait(0.3);
    }
    static UIWindowEnchant& Window() { return *UIManager::Instance().GetActiveUI<UIWindowEnchant>(); }
    static UIViewEnchantSlots& Slots() { return Window().ViewSlots(); }
    static int32_t IdOf(const ItemPtr& item) { return item ? item->itemId : 0; }
    // The sword is the record kept in _sword, not the first of its kind in the bag, so a level
    // that a test writes to _sword is the level of what lies in the slot.
    void Place(int32_t itemId) { Window().SetItem(itemId == Sword ? _sword : First(itemId), false); }
    void Empty() {
        Slots().SetEquipmentSlot(nullptr);
        Slots().SetMaterialSlot(nullptr);
    }
    // The server ignores the request, so the attempt lasts until the client's own time-out. One
    // second is enough for the request to have gone out: the closing test below finds it sent
    // after 0.9 seconds, but not after 0.4.
    void TryWithoutReply() {
        Conditions().ignored = {ePacketId::CS_EnchantItem};
        Place(Sword);
        Place(Scroll);
        Me().Wait(0.1);
        Me().Push("btnEnchant");
        Me().Wait(1);
    }
    // Taken from the data of the scroll view, not from its cards, so that entries outside the
    // visible part count too.
    static std::vector<ItemPtr> Listed() {
        std::vector<ItemPtr> items;
        for (const ListData& entry : Window().Element<ReusableScrollRect>("inventoryScrollView")->GetDataList()) {
            items.push_back(entry.Shared<InstanceItem>());
        }
        return items;
    }

    ItemPtr _sword;
};

// The item placed last keeps its slot, and the other stays only if the two go together. So the
// sword and the armour scroll end differently in each order: scroll alone, or sword alone.
TEST_F(EnchantWindowTest, TheNewcomerPushesOutWhatItDoesNotGoWith) {
    struct Case {
        int32_t first;
        int32_t second;
        int32_t equipment;
        int32_t material;
        eWindowMode mode = eWindowMode::Normal;
    };
    for (auto [first, second, equipment, material, mode] : std::vector<Case>{
             {Sword, Scroll, Sword, Scroll},
             {Sword, ArmourScroll, 0, ArmourScroll},
             {ArmourScroll, Sword, Sword, 0},
             // It has no level to lose.
             {Sword, DarkScroll, 0, DarkScroll},
             {DarkScroll, Sword, Sword, 0},
             {Sword, RuneDust, Sword, RuneDust, eWindowMode::AttachOption},
             {RuneDust, Scroll, 0, Scroll},
             {Scroll, RuneDust, 0, RuneDust, eWindowMode::AttachOption},
             {BrokenSword, HealingPotion, 0, 0},
         }) {
        SCOPED_TRACE(Format("{0}, then {1}", first, second));
        Empty();
        // Rune dust leaves the window in AttachOption. The mode is set back by hand, so that a
        // case which expects Normal does not depend on the one before it.
        Window().UiSet_WindowMode(eWindowMode::Normal);
        Place(first);
        Place(second);
        EXPECT_EQ(IdOf(Slots().EquipmentItem()), equipment);
        EXPECT_EQ(IdOf(Slots().MaterialItem()), material);
        EXPECT_EQ(Window().WindowMode(), mode);
        // Exactly the items in the slots are marked. One that was pushed out must lose its mark,
        // and after the broken sword and the potion nothing in the bag has one.
        for (const auto& [serial, item] : Bag().Backpack()) {
            EXPECT_EQ(item->checkTarget, item == Slots().EquipmentItem() || item == Slots().MaterialItem());
        }
    }
}

// Each level takes one scroll, and the toggles stand for +2 and +3. From +0, two scrolls reach
// only +2 and three reach both. At +2 a single scroll leads to +3, while the toggle for +2 is of
// no use any more. At +3 even nine scrolls lead nowhere.
TEST_F(EnchantWindowTest, AStackLeadsStraightToASafeLevelIfItIsLargeEnough) {
    auto usable = [](std::string_view key) { return Window().Element<Toggle>(key)->IsInteractable(); };
    ItemPtr scroll = First(Scroll);
    struct Case {
        int level;
        int scrolls;
        bool leadsToTwo;
        bool leadsToThree;
    };
    for (auto [level, scrolls, leadsToTwo, leadsToThree] : std::vector<Case>{{0, 1, false, false},
                                                                             {0, 2, true, false},
                                                                             {0, 3, true, true},
                                                                             {2, 1, false, true},
                                                                             {3, 9, false, false}}) {
        SCOPED_TRACE(Format("{0} scrolls at +{1}", scrolls, level));
        _sword->enchantLevel = level;
        scroll->count = scrolls;
        Place(Sword);
        Place(Scroll);
        EXPECT_EQ(usable("enchantSafeMaxMinusOne"), leadsToTwo);
        EXPECT_EQ(usable("enchantSafeMax"), leadsToThree);
        EXPECT_EQ(Slots().ResultItem()->enchantLevel, level + 1);
        // Only the stacks that reach +3 go on: three scrolls at +0, and one at +2.
        if (!leadsToThree) continue;
        Window().Element<Toggle>("enchantSafeMax")->SetOn(true);
        EXPECT_EQ(Slots().ResultItem()->enchantLevel, 3);
        // It is used up meanwhile.
        scroll->count = 0;
        // Writing the count tells nobody, so the window hears of it here. The toggle goes off and
        // the preview returns to the next level: from 3 to 1 for the sword at +0. At +2 the
        // preview is 3 either way, and only the toggle shows the difference.
        InventoryManager::UpdateUI({scroll});
        EXPECT_FALSE(Slots().IsOnSafeMax());
        EXPECT_EQ(Slots().ResultItem()->enchantLevel, level + 1);
    }
}

TEST_F(EnchantWindowTest, TheListBeginsWithWhatFitsAndLacksNothing) {
    // Counted while both slots are empty. The same number is expected after the scroll is placed,
    // since a placed item changes the order of the list and hides nothing.
    size_t listedAtFirst = Listed().size();
    Place(ArmourScroll);
    std::vector<ItemPtr> listed = Listed();
    size_t expected = 0;
    for (const auto& [serial, item] : Bag().Backpack()) {
        bool belongs =
            !item->IsBrokenItem() && (item->IsEquipment() || item->IsEnchantScroll() || item->IsAttachOptionMaterial());
        expected += belongs;
        EXPECT_EQ(Contains(listed, item), belongs) << item->itemId;
    }
    // Looking for each item of the bag would not notice one that is listed twice; the size does.
    EXPECT_EQ(listed.size(), expected);
    EXPECT_EQ(listedAtFirst, expected);
    auto fits = [](const ItemPtr& item) {
        return item->IsEquipment() && UIViewEnchantSlots::GoTogether(*item, *First(ArmourScroll));
    };
    // A list in which nothing fits would count as partitioned too, so the first entry must be one
    // that fits.
    EXPECT_TRUE(fits(listed.front()));
    EXPECT_TRUE(std::ranges::is_partitioned(listed, fits));
}

TEST_F(EnchantWindowTest, OptionsTakeThePlaceOfStatsBelowEachOther) {
    Place(Sword);
    Place(Scroll);
    Me().Wait(0.3);
    Place(RuneDust);
    Me().Wait(0.3);
    // Positions fall below zero towards the bottom, and a card's position is taken as its middle.
    // A card of height 40 at -20 reaches from 0 to -40, so the next one must have its upper edge
    // at -40 or lower.
    float bottom = 0;
    for (const Ref<SceneObject>& card : Window().Element("optionContent")->Children()) {
        const Rectangle& place = *card->Get<Rectangle>();
        float middle = place.AnchoredPosition().y;
        EXPECT_LE(middle + place.Height() / 2, bottom);
        bottom = middle - place.Height() / 2;
    }
    // Fails if there were no cards at all, for the loop would then have checked nothing.
    EXPECT_LT(bottom, 0);
}

TEST_F(EnchantWindowTest, TheCostIsRedOnlyWhileGoldIsShort) {
    Place(Sword);
    Place(Scroll);
    auto isRed = [] { return Window().Element<Label>("lblCost")->GetColor() == Color{1, 0, 0, 1}; };
    int64_t gold = UIUtil::GetBalance(ePriceType::Gold);
    // The whole balance goes and later comes back on the server's side. Nothing is placed again in
    // between, so the label has to follow the balance by itself.
    demo::Goods(ServerPlayer()).Charge(eItemType::Gold, gold);
    Me().Wait(0.2);
    EXPECT_TRUE(isRed());
    demo::Goods(ServerPlayer()).AddCurrency(eItemType::Gold, gold);
    Me().Wait(0.2);
    EXPECT_FALSE(isRed());
}

TEST_F(EnchantWindowTest, TheSlotsFollowTheBag) {
    Place(Sword);
    Place(Scroll);
    // It is loaded anew, with other records of the same items.
    std::vector<ItemPacket> items = Record().items;
    std::ranges::find(items, _sword->serial, &ItemPacket::serial)->enchantLevel = 2;
    Tell(SC_InventoryItem{.result = ePacketCommonResult::Success, .itemList = items});
    // Compared with the record that the bag holds now, not with _sword: after a reload the slot
    // must have moved on to the new record, mark included.
    EXPECT_EQ(Slots().EquipmentItem(), Bag().GetItem(_sword->serial));
    EXPECT_EQ(Slots().ResultItem()->enchantLevel, 3);
    EXPECT_TRUE(Slots().EquipmentItem()->checkTarget);

    // It has become something else, then something unknown, and is gone.
    for (int32_t itemId : {HealingPotion, 999'999, 0}) {
        Place(Sword);
        std::ranges::find(items, _sword->serial, &ItemPacket::serial)->itemId = itemId;
        // An id of 0 stands for a sword that is gone, so its entry is left out of the list
        // altogether.
        std::erase_if(items, [](const ItemPacket& item) { return item.itemId == 0; });
        Tell(SC_InventoryItem{.result = ePacketCommonResult::Success, .itemList = items});
        EXPECT_EQ(Slots().EquipmentItem(), nullptr);
        EXPECT_EQ(Slots().ResultItem(), nullptr);
        EXPECT_EQ(IdOf(Slots().MaterialItem()), Scroll);
        // With its entry erased there is no sword to find and restore, so 0 has to be the last of
        // the three.
        if (itemId == 0) break;
        std::ranges::find(items, _sword->serial, &ItemPacket::serial)->itemId = Sword;
        Tell(SC_InventoryItem{.result = ePacketCommonResult::Success, .itemList = items});
    }
}

TEST_F(EnchantWindowTest, DuringAnAttemptItStaysAndChangesNothing) {
    bool hadFog = RenderSettings::Instance().fog.enabled;
    TryWithoutReply();
    ASSERT_TRUE(Window().IsDirecting());
    // Escape, another item and a changed bag all come during the attempt. Escape is dropped, as
    // the window is still open after the time-out. The armour is only held back, and lies in the
    // slot once the attempt is over.
    Me().Hit(Key::Escape);
    Place(Armour);
    Give(Scroll, 5);
    ASSERT_TRUE(Window().IsActive());
    EXPECT_EQ(Slots().EquipmentItem(), _sword);

    Me().Await("the time-out", [] { return !Window().IsDirecting(); }, 6);
    Me().Wait(0.1);
    EXPECT_EQ(IdOf(Slots().EquipmentItem()), Armour);
    EXPECT_EQ(RenderSettings::Instance().fog.enabled, hadFog);
    Me().Hit(Key::Escape);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIWindowEnchant>());
}

TEST_F(EnchantWindowTest, TheZoneComesBackOnceNothingIsStagedAnyMore) {
    // If the fog were off from the start, its return at the end would prove nothing.
    ASSERT_TRUE(RenderSettings::Instance().fog.enabled);
    TryWithoutReply();
    // The server has replied late to a call that the player has used before.
    UIPopupPetDraw::Show({.pets = {GreyPup}});
    Me().Await("the time-out", [] { return !Window().IsDirecting(); }, 6);
    // The attempt is over, but the popup still needs the stage. Whichever ends first must not
    // bring the zone back for both.
    EXPECT_FALSE(RenderSettings::Instance().fog.enabled) << "the pet is still shown";
    UIManager::Instance().CloseUI<UIPopupPetDraw>();
    Me().Wait(0.3);
    EXPECT_TRUE(RenderSettings::Instance().fog.enabled);
}

TEST_F(EnchantWindowTest, WhatItsEndCutsOffIsStillTrue) {
    bool hadFog = RenderSettings::Instance().fog.enabled;
    // The first moment lies before the request is sent, the other two after it.
    for (double seconds : {0.4, 0.9, 1.2}) {
        SCOPED_TRACE(seconds);
        int level = _sword->enchantLevel;
        Place(Sword);
        Place(Scroll);
        Me().Wait(0.1);
        Me().Push("btnEnchant");
        Me().Wait(seconds);
        UIManager::Instance().CloseScreenUI();
        // As long as the other tests allow for the time-out, so whatever the closed window left
        // running has ended before the checks.
        Me().Wait(6);
        EXPECT_EQ(RenderSettings::Instance().fog.enabled, hadFog);
        EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0);
        EXPECT_FALSE(_sword->checkTarget);
        // It may have closed before the request.
        EXPECT_EQ(_sword->enchantLevel, level + (seconds > 0.8));
        ExpectTheServersBag();
        Open();
    }
}

}
}
