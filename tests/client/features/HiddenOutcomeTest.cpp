// What an attempt has brought is told once, also to who could not look at it in its window.

#include <functional>
#include <string>

#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/trade/TradeContents.h"
#include "demo/server/GuildSkills.h"
#include "demo/server/Guilds.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Brings an attempt to the point where its outcome is known but not yet looked at, takes the
// window away, and counts the messages that tell of it. Some attempts run through the demo server
// with preset dice, others are just told to the client. LoseReplyTo covers the harder case, in
// which the client never hears the reply and has to find out after reconnecting.
class HiddenOutcomeTest : public BagWorld {
protected:
    static constexpr int Sword = 141, BrokenSword = 142, Scroll = 416, Rune = 661, Wolf = 13003;
    static constexpr int PotionRecipe = 410101;
    static constexpr auto Success = ePacketCommonResult::Success;

    template <class Window>
    Window& Open() {
        UIManager::Instance().ShowUI<Window>(nullptr);
        Me().Await("the window", [] { return static_cast<bool>(Shown<Window>()); });
        Me().Wait(0.5);
        return *Shown<Window>();
    }
    // Up to the touch on the button.
    void LayIn(int32_t level, int material) {
        demo::Goods(ServerPlayer()).Give({.itemId = Sword, .count = 1, .enchantLevel = level});
        Give(material, 10);
        UIWindowEnchant& window = Open<UIWindowEnchant>();
        // Swords of earlier rounds may still be in the bag, so the last of the list is taken.
        window.SetItem(Bag().GetItemsByItemID(Sword).back(), true);
        window.SetItem(First(material), true);
        Me().Wait(0.1);
    }
    void Break() {
        LayIn(7, Scroll);
        // A throw close to 1 makes the attempt fail, and 0 lets it succeed, as in Restore below.
        // It is preset just before the touch, so that nothing else uses it up.
        servers->game.world.dice.Preset({0.9999});
        Me().Tap("btnEnchant");
        Me().Await("resultPage");
    }
    void AttachOptions() {
        LayIn(5, Rune);
        Me().Tap("btnAttachOption");
        Me().Await("lockClicker");
    }
    void Restore(bool succeeds) {
        // Clears away what earlier attempts have left, so that First finds the sword given next,
        // with its level and recipe.
        for (const ItemPtr& item : Bag().GetItemsByItemID(BrokenSword)) Lose(item);
        demo::Goods(ServerPlayer()).Give({.itemId = BrokenSword, .count = 1, .enchantLevel = 3, .renewedId = 1});
        Give(510, 12);
        Give(511, 3);
        Give(1, 1'000'000);
        Open<UIRenewedWindow>().SetData(First(BrokenSword));
        servers->game.world.dice.Preset({succeeds ? 0 : 0.9999});
        Me().Push("btn_Restore");
        Me().Push("btn_yes");
        // The skip button is awaited but not pushed, so the outcome is still untold when the test
        // goes on.
        Me().Await("btn_Skip");
    }
    // The client gets a finished result from Tell. Nothing is crafted on the server, so no
    // ingredients are needed.
    void Craft() {
        Open<UIScreenCraft>();
        // One after the other.
        Tell(SC_ItemCraft{.result = Success, .craftingId = PotionRecipe, .successCount = 5});
        Me().Wait(1);
    }
    void DrawPets() {
        UIPopupPetDraw::Show({.pets = {Wolf}});
        Me().Await("btn_Skip");
    }
    // The reply as a whole is a success, but its single entry has failed. The failure count in the
    // message is therefore 1.
    void BuyInVain() { Tell(SC_TradeBuy{Success, {{ePacketCommonResult::AlreadySelled, {.itemId = Sword}}}}); }

    // The server carries it out, but its reply is still under way when the connection is lost.
    void LoseReplyTo(const std::function<void()>& make) {
        // The request arrives after 1 second and its reply would be back after 2. The cut at 1.5
        // falls between them: the server has acted, and the client doesn't know it.
        servers->network.delay = 1;
        make();
        Me().Wait(1.5);
        // The delay ends before the cut, so that it doesn't slow down the reconnection.
        servers->network.delay = 0;
        servers->network.Cut();
        Me().Wait(1);
        AwaitReconnection();
    }

    // How often a message with this text appears within so many seconds.
    int CountMessages(const std::string& text, double seconds = 8) {
        int count = 0;
        bool wasShown = false;
        constexpr std::string_view lines[] = {"txt_toast1", "txt_toast2", "txt_battle"};
        // Looks at the three lines every 0.05 seconds and counts only the change from absent to
        // present. A text that stays for 2 seconds is seen some 40 times but counts once. The same
        // text in two lines at once also counts once. The loop runs its full time even after a
        // find, or a repetition would go unnoticed.
        for (double time = 0; time < seconds; time += 0.05) {
            bool isShown = std::ranges::any_of(
                lines, [&](std::string_view line) { return TextOf(line).find(text) != std::string::npos; });
            if (isShown && !wasShown) ++count;
            wasShown = isShown;
            Me().Wait(0.05);
        }
        return count;
    }
    static std::string Broken() { return Localization::Get("UIPK_DestoryItemByEnchant"); }
};

// The sword breaks anew for each interruption, with the result page still open. The expected text
// begins with +7 because Break lays in a sword of that level.
TEST_F(HiddenOutcomeTest, HoweverItsWindowCloses) {
    struct Interruption {
        const char* name;
        std::function<void()> happen;
    };
    for (const auto& [name, happen] : std::initializer_list<Interruption>{
             {"lost connection", [&] { Reconnect(); }},
             {"journey", [&] { GoToTheCave(); }},
             {"lobby",
              [&] {
                  Me().ReturnToLobby();
                  Me().Push("btnJoin");
                  Me().AwaitZone();
              }},
             {"death", [&] { Die(); }},
         }) {
        SCOPED_TRACE(name);
        Break();
        happen();
        EXPECT_EQ(CountMessages("+7 " + InstanceItem(Sword, 1).GetNameLocalized()), 1);
    }
}

// Here the interruption stays the same, a death, and the kind of attempt changes. The +5 of the
// first text is the level that AttachOptions gives its sword.
TEST_F(HiddenOutcomeTest, OfEveryKind) {
    struct Attempt {
        const char* name;
        std::function<void()> make;
        std::string text;
    };
    auto nameOf = [](int itemId) { return InstanceItem(itemId, 1).GetNameLocalized(); };
    for (const auto& [name, make, text] : std::initializer_list<Attempt>{
             {"options", [&] { AttachOptions(); }, "+5 " + nameOf(Sword)},
             {"restored", [&] { Restore(true); }, nameOf(Sword)},
             {"not restored", [&] { Restore(false); }, Localization::Get("SystemMessage_2134")},
             {"craft", [&] { Craft(); }, nameOf(401)},
             {"pets", [&] { DrawPets(); }, Localization::Get("Pet_13003")},
             {"purchase", [&] { BuyInVain(); }, Localization::Format("UI_Trade_BuyFailCount", 1)},
         }) {
        SCOPED_TRACE(name);
        make();
        Die();
        EXPECT_EQ(CountMessages(text), 1);
        // The next attempt needs a living hero, so the test returns to the field before it goes
        // on.
        Me().Push("btn_respawn");
        Me().Await("btn_attack");
        Me().Wait(1);
    }
}

// The enchant reply never arrives. After the reconnection the missing sword is the only sign that
// it broke, and the message has to be drawn from that.
TEST_F(HiddenOutcomeTest, AlsoIfOnlyTheBagTellsIt) {
    LayIn(7, Scroll);
    servers->game.world.dice.Preset({0.9999});
    LoseReplyTo([&] { Me().Tap("btnEnchant"); });
    EXPECT_EQ(CountMessages(Broken()), 1);
}

// In each row `gain` is the item whose name must be told once after the reply is lost. In "both",
// two requests are open at the same time, and the gain of the box must still be told.
TEST_F(HiddenOutcomeTest, AlsoWhatHasComeIntoTheBagUnheard) {
    constexpr int TravelBox = 403, HomeStone = 402, MoonSilver = 515, Potion = 401, Herb = 503;
    struct Attempt {
        const char* name;
        std::function<void()> make;
        int gain;
    };
    auto open = [&] { Bag().UseItem(First(TravelBox), false); };
    auto takeApart = [&] {
        ResolveContents::Instance().ShowPopupNotiDecomposition({Bag().GetItemsByItemID(Sword).back()});
        Me().Push("btn_yes");
    };
    auto craft = [&] {
        UIScreenCraft& window = Open<UIScreenCraft>();
        window.ShowLinkCraft(PotionRecipe);
        // Skips the bar, so that the request doesn't wait for it while LoseReplyTo measures its
        // time.
        window.Element<CraftPanel>("obj_rightcontents")->SetProgressbarSkip(true);
        Me().Wait(0.5);
        Me().Tap(*window.Element<Rectangle>("btn_craftingbutton"));
        Me().Wait(0.5);
    };
    auto doBoth = [&] {
        open();
        takeApart();
    };
    for (const auto& [name, make, gain] : std::initializer_list<Attempt>{
             {"box", open, HomeStone},
             {"disassembly", takeApart, MoonSilver},
             {"both", doBoth, HomeStone},
             {"craft", craft, Potion},
         }) {
        SCOPED_TRACE(name);
        while (Bag().GetItemStackCount(TravelBox) > 0) Lose(First(TravelBox), First(TravelBox)->count);
        Give(TravelBox);
        Give(Sword);
        Give(Herb);
        // Lets messages about the things just given go by before the count begins.
        Me().Wait(4);
        LoseReplyTo(make);
        EXPECT_EQ(CountMessages(InstanceItem(gain, 1).GetNameLocalized()), 1);
    }
}

// Level 0 stands for a skill the guild doesn't have yet, so its list stays empty and the message
// is that of a first acquisition. The other two steps start from level 2 and differ only in the
// throw.
TEST_F(HiddenOutcomeTest, AlsoOfAGuildSkill) {
    constexpr int Hearts = 8, Seal = 525;
    Give(Seal, 100);
    // A reference into the server's record: the assignments in the loop change the guild itself.
    auto& skills = ServerPlayer().world.guilds.Of(ServerPlayer().Hero())->skills;
    std::string name = GuildSkills::NameOf(DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(Hearts, 1));
    struct Step {
        int level;
        double chance;
        std::string_view text;
    };
    for (auto [level, chance, text] :
         {Step{0, 0, "System_GuildSkill_GetSelf"}, Step{2, 0, "System_GuildSkill_EnchantSuccess"},
          Step{2, 0.9999, "System_GuildSkill_EnchantFail"}}) {
        SCOPED_TRACE(text);
        skills.clear();
        if (level > 0) skills = {demo::GuildSkillAt(Hearts, level)};
        // The client has to know the prepared level before it asks, or it would have nothing right
        // to compare with after the reconnection.
        GuildManager::SendSkillInfo();
        Me().Wait(0.2);
        servers->game.world.dice.Preset({chance});
        LoseReplyTo([] { GuildManager::Instance().AddOrEnchantGuildSkill(Hearts); });
        EXPECT_EQ(CountMessages(Localization::Format(text, name)), 1);
    }
}

// The steps build on each other: the second draws a pet that may be exchanged, and the third keeps
// it. Since that pet has been told of already, keeping it must bring no further message, hence the
// 0. The high throw doesn't mean failure here, it picks the rare pet.
TEST_F(HiddenOutcomeTest, AlsoOfPetsThatWereDrawnUnheard) {
    constexpr int CompanionCall = 701, Companions = 16;
    Give(CompanionCall);
    struct Draw {
        std::function<void()> make;
        double chance;
        const char* pet;
        int messages = 1;
    };
    auto keepAll = [] {
        PetContents& pets = PetContents::Instance();
        for (const auto& [id, exchange] : pets.DicPetChangeData()) pets.SendPetChangeCommand(id);
    };
    for (const auto& [make, chance, pet, messages] : std::initializer_list<Draw>{
             {[&] { Bag().UseItem(First(CompanionCall), false); }, 0, "Pet_11001"},
             // A rare one, which may be exchanged.
             {[] { BMStoreContents::Instance().ReqBuy(Companions, 1); }, 0.9999, "Pet_15003"},
             {keepAll, 0, "Pet_15003", 0},
         }) {
        SCOPED_TRACE(pet);
        servers->game.world.dice.Preset({chance, chance});
        LoseReplyTo(make);
        EXPECT_EQ(CountMessages(Localization::Get(pet)), messages);
    }
}

// The page with the failure counts as seen only after it has stood for a moment. Closed at once,
// it leaves the message due; after half a second the message would be a repetition.
TEST_F(HiddenOutcomeTest, NotToWhoHasSeenItForAMoment) {
    for (bool hasSeen : {false, true}) {
        SCOPED_TRACE(hasSeen);
        Break();
        Me().Tap("resultPage");
        Me().Await("resultPageFail2");
        if (hasSeen) Me().Wait(0.5);
        UIManager::Instance().CloseUI<UIWindowEnchant>();
        EXPECT_EQ(CountMessages(Broken()), hasSeen ? 0 : 1);
    }
}

}
}
