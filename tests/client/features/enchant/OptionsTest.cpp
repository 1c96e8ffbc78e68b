// An item gets new options, which come on reels.

#include <algorithm>
#include <numeric>

#include "client/core/text/Localization.h"
#include "client/features/enchant/UICardAttachOption.h"
#include "client/features/enchant/UICardAttachOptionRoll.h"
#include "client/features/enchant/UIViewEnchantModeAttachOption.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Strings.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Checks first the shortened list of options that a reel runs through, then the enchant window
// that attaches options to a sword. The first test needs no window: it shuffles plain numbers and
// looks at the length, both ends and what lies between. The others send requests from the window
// and compare Shown, which is what the player reads on the reels, with Texts of Options, which is
// what the client's bag holds. The two differ while reels are running and must agree once the
// window has stopped directing.
TEST(OptionReelTest, ItsListLeadsFromTheFormerOptionToTheNewOne) {
    struct Case {
        int options;
        std::optional<int> front;
        int back;
        int count;
        size_t expected;
    };
    // The list normally gets the length asked for, and options repeat if there are too few: with
    // four options, 1 in front and 2 at the back, 0 and 3 fill the 18 places between. If the same
    // option stands at both ends, one entry is added, 21 instead of 20. Without another option to
    // pass, only the ends remain. A count of 0 or less leaves all five options in.
    for (auto [options, front, back, count, expected] : std::vector<Case>{
             {.options = 50, .front = 49, .back = 0, .count = 20, .expected = 20},
             {.options = 50, .front = 0, .back = 49, .count = 21, .expected = 21},
             {.options = 4, .front = 1, .back = 2, .count = 20, .expected = 20},
             {.options = 50, .front = 7, .back = 7, .count = 20, .expected = 21},
             {.options = 50, .back = 7, .count = 20, .expected = 20},
             {.options = 3, .back = 0, .count = 20, .expected = 20},
             // There is nothing to pass.
             {.options = 2, .front = 1, .back = 0, .count = 20, .expected = 2},
             {.options = 1, .front = 0, .back = 0, .count = 20, .expected = 2},
             {.options = 1, .back = 0, .count = 20, .expected = 1},
             // No length is asked for.
             {.options = 5, .front = 1, .back = 2, .count = 0, .expected = 5},
             {.options = 5, .back = 2, .count = -1, .expected = 5},
         }) {
        SCOPED_TRACE(Format("{0} options, {1} to {2}", options, front.value_or(-1), back));
        std::vector<int> reel(options);
        // Every entry equals its first position, so front and back can be compared directly with
        // the numbers in the case.
        std::iota(reel.begin(), reel.end(), 0);
        front ? EnchantUtil::TrickRandomShuffle_MoveFrontAndMoveBack(reel, *front, back, count)
              : EnchantUtil::TrickRandomShuffle_MoveBack(reel, back, count);
        EXPECT_EQ(reel.size(), expected);
        EXPECT_EQ(reel.back(), back);
        // Without a former option the front may be anything; the entry is then compared with
        // itself.
        EXPECT_EQ(reel.front(), front.value_or(reel.front()));
        // Cuts off the last entry, and the first one too if it was prescribed. Neither end may
        // turn up in between, or the reel would seem to stop at the result too early.
        auto between = std::span(reel).subspan(front ? 1 : 0, reel.size() - (front ? 2 : 1));
        EXPECT_TRUE(std::ranges::none_of(between, [&](int entry) { return entry == back || entry == front; }));
    }
}

class OptionsTest : public BagWorld {
protected:
    static constexpr int32_t Sword = 121;
    static constexpr int32_t Scroll = 416;
    static constexpr int32_t Rune = 661;
    static constexpr int32_t GreaterRune = 662;

    OptionsTest() {
        Give(Sword);
        Give(Scroll, 10);
        Give(Rune, 100);
        Give(GreaterRune, 100);
        Open();
    }

    void Open() {
        UIManager::Instance().ShowUI<UIWindowEnchant>();
        Me().Wait(1);
        // Looked up at every opening, because after a reconnect the tests need the item that is in
        // the bag now.
        _sword = Bag().GetItemsByItemID(Sword).back();
        Insert(Rune);
        Window().SetItem(_sword, false);
        Me().Wait(0.5);
    }

    static UIWindowEnchant& Window() { return *UIManager::Instance().GetActiveUI<UIWindowEnchant>(); }
    void Insert(int32_t itemId) {
        Window().SetItem(First(itemId), true);
        Me().Wait(0.3);
    }
    // The bag has the new options as soon as the reply is in, well before the reels show them.
    std::vector<int32_t> Options() const { return _sword->optionStatList; }

    // What the player reads in each slot, at the middle of its window.
    static std::vector<std::string> Shown() {
        std::vector<std::string> lines;
        for (const Ref<UICardAttachOption>& card : Window().Element("optionContent")->FindAll<UICardAttachOption>()) {
            for (const Ref<UICardAttachOptionRoll>& line : card->Object().FindAll<UICardAttachOptionRoll>()) {
                // A reel has several lines, and the one that covers the middle of its card is the
                // one being read. If none does at that moment the slot adds nothing, and the
                // result is shorter than the number of slots.
                if (!line->RectTransform().Contains(Player::Place(card->RectTransform()).point)) continue;
                std::string value = line->Element<Label>("attachOptionValueText")->Text();
                lines.push_back(line->Element<Label>("attachOptionNameText")->Text() + (value.empty() ? "" : " ") +
                                value);
                break;
            }
        }
        return lines;
    }
    static std::vector<std::string> Texts(const std::vector<int32_t>& options) {
        std::vector<std::string> lines;
        for (int32_t id : options) {
            // The id 0 stands for a slot without an option, which has a text of its own and no
            // value.
            lines.push_back(id == 0 ? Localization::Get("UI_AttachOption_EmptySlot")
                                    : EnchantUtil::ToOptionText(EnchantUtil::GetItemAttachOptionStat(id)));
        }
        return lines;
    }
    // The window can be left, and takes the next request.
    static void ExpectReady() {
        EXPECT_FALSE(Window().IsDirecting());
        EXPECT_FALSE(Window().SelectedMode().IsRunningDirection());
        EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0);
        EXPECT_TRUE(Window().Element<Button>("btnAttachOption")->IsInteractable());
        EXPECT_FALSE(Window().Element("lockClicker")->IsActive());
    }

    ItemPtr _sword;
};

TEST_F(OptionsTest, NothingTellsTheNewOptionsBeforeTheirReels) {
    // A new sword has three empty slots, so the first round starts from those and the second from
    // real options.
    std::vector<std::string> former = Texts({0, 0, 0});
    ASSERT_EQ(Shown(), former);
    for (int32_t rune : {Rune, GreaterRune}) {
        Insert(rune);
        TakeSent<CS_ItemOptionAttach>();
        std::vector<int32_t> before = Options();
        Me().Tap("btnAttachOption");
        Me().Tap("btnAttachOption");
        Me().Await("the reply", [&] { return Options() != before; });
        // The reply is in and the bag has changed, but the reels must still stand on the former
        // options. A refresh, which reads the item again, must not give the new ones away either.
        EXPECT_EQ(Shown(), former);
        Window().UiRefresh();
        EXPECT_EQ(Shown(), former);

        Me().Wait(0.3);
        EXPECT_TRUE(Window().Element("lockClicker")->IsActive());
        Me().Wait(2);
        EXPECT_TRUE(Window().IsDirecting());
        Me().Await("the last reel", [] { return !Window().IsDirecting(); }, 6);
        EXPECT_EQ(Shown(), Texts(Options()));
        EXPECT_EQ(TakeSent<CS_ItemOptionAttach>().size(), 1u);
        ExpectReady();
        // The options just revealed are the former ones for the next rune.
        former = Shown();
    }
    ExpectTheServersBag();
}

TEST_F(OptionsTest, ATouchStopsTheReels) {
    // The three moments lie early, midway and late in the run of the reels, all before they stop
    // by themselves.
    for (double seconds : {1.3, 3.0, 6.5}) {
        Me().Tap("btnAttachOption");
        Me().Wait(seconds);
        ASSERT_TRUE(Window().IsDirecting());
        // One touch ends all the reels at once: the result is compared with no wait in between.
        // The second comparison, a second later, finds a reel that went on after the touch.
        Me().Tap({300, 600});
        EXPECT_EQ(Shown(), Texts(Options()));
        ExpectReady();
        Me().Wait(1);
        EXPECT_EQ(Shown(), Texts(Options()));
    }
}

TEST_F(OptionsTest, WithoutNewOptionsTheWindowIsAsItWas) {
    std::vector<std::string> former = Shown();
    auto locked = [&](bool isLocked) {
        // Changes the server's record and not the client's item, so the request is sent and
        // refused by the server.
        std::ranges::find(Record().items, _sword->serial, &ItemPacket::serial)->isLocked = isLocked;
    };
    locked(true);
    Me().Tap("btnAttachOption");
    Me().Wait(0.3);
    ExpectReady();
    EXPECT_EQ(Shown(), former);

    locked(false);
    Conditions().ignored = {ePacketId::CS_ItemOptionAttach};
    servers->network.delay = 3;
    Me().Tap("btnAttachOption");
    // Without a reply the window gives up between 4.8 and 5.2 seconds. The button stays off after
    // that, until the reply itself is given up, since the server might still have attached
    // something.
    Me().Wait(4.8);
    EXPECT_TRUE(Window().IsDirecting());
    Me().Wait(0.4);
    EXPECT_FALSE(Window().IsDirecting());
    EXPECT_FALSE(Window().Element<Button>("btnAttachOption")->IsInteractable());
    servers->network.delay = 0;
    GiveUpReplies();
    ExpectReady();
    EXPECT_EQ(Shown(), former);
}

// Of a request that had timed out, while the other mode waits for its own one.
TEST_F(OptionsTest, ALateReplyLeavesTheOtherModeAlone) {
    Conditions().ignored = {ePacketId::CS_ItemOptionAttach, ePacketId::CS_EnchantItem};
    // Each mode waits for its own reply while the reply of the other one arrives, once as a
    // success and once as a refusal.
    for (auto [material, button] : {std::pair(Scroll, "btnEnchant"), {Rune, "btnAttachOption"}}) {
        SCOPED_TRACE(button);
        Insert(material);
        Me().Tap(button);
        Me().Wait(1);
        ItemPtr result = Window().ViewSlots().ResultItem();
        for (auto outcome : {ePacketCommonResult::Success, ePacketCommonResult::CannotDoItByItemLock}) {
            if (material == Scroll) {
                Tell(SC_ItemOptionAttach{.result = outcome, .itemSerial = _sword->serial});
            } else {
                Tell(SC_EnchantItem{.result = outcome,
                                    .sourceItemSerial = _sword->serial,
                                    .enchantLevel = 1,
                                    .materialItemId = Scroll});
            }
            Me().Wait(1);
            EXPECT_TRUE(Window().IsDirecting());
            // The same item must still lie in the slot: the foreign reply may neither clear it nor
            // put another in its place.
            EXPECT_EQ(Window().ViewSlots().ResultItem(), result);
        }
        // About three seconds have passed since the tap, so the time-out at around five falls
        // within this limit. That it comes at all shows that the foreign replies have not ended
        // the wait.
        Me().Await("the time-out", [] { return !Window().IsDirecting(); }, 3);
        GiveUpReplies();
        EXPECT_TRUE(Window().Element<Button>(button)->IsInteractable());
    }
}

TEST_F(OptionsTest, NothingIsLeftBehindByACutConnectionOrAClosedWindow) {
    // Cuts off soon after the request, early in the reels and late in them.
    for (double seconds : {0.2, 1.3, 4.5}) {
        for (bool isCut : {true, false}) {
            Me().Tap("btnAttachOption");
            Me().Wait(seconds);
            isCut ? Reconnect() : Window().Close();
            Open();
            ExpectReady();
            // Whether or not the new options had been revealed, the window opened again shows
            // those of the bag at once, without reels.
            EXPECT_EQ(Shown(), Texts(Options()));
        }
    }
    Conditions().ignored = {ePacketId::CS_ItemOptionAttach};
    Me().Tap("btnAttachOption");
    // Here the window closes while its request is still unanswered, so the wait has to end without
    // a window to tell.
    Window().Close();
    GiveUpReplies();
    Open();
    ExpectReady();
}

}
}
