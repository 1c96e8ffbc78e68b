// Windows that open when the server has told what they show.

#include <string_view>

#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/guild/joining/UIGuildCreateWindow.h"
#include "client/features/guild/joining/UIGuildListWindow.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/mail/UIMailPopup.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Asks the server for a window, lets the player do something before the reply comes, and checks
// whether the window still opens. The rows of All pair a way to ask with a check for the window
// that should follow. Where the delay is set to 0.8, the player turns away, dies or asks again
// sooner than that, and the test then waits far longer. Opens ends a round by taking the result
// and clearing the screen, so other checks have to come before it.
class LateWindowTest : public PlayWorld {
protected:
    LateWindowTest() : PlayWorld("guildless") {}

    struct Asked {
        std::string_view name;
        void (LateWindowTest::*ask)();
        bool (*isOpen)();
    };

    void AskForDungeons() { DungeonContents::Instance().OpenDungeonUI(); }
    void AskForPets() { PetContents::Instance().ShowPetWIndow(); }
    void AskForWarehouse() { StorageContents::Instance().ReqStorageInfo(); }
    void AskForShop() {
        constexpr int32_t Grocer = 2002;
        constexpr int32_t Groceries = 1;
        NpcShopContents::Instance().ReqNpcShopInfo(FindByRow(Grocer)->zId, Groceries);
    }
    void AskForCalendar() { AttendanceCheckContents::Instance().ReqAllSystemReward(); }
    void AskToFoundAGuild() {
        Windows().ShowUI<UIGuildListWindow>();
        Me().Push("CreateGuildBut");
    }

    template <class T>
    static bool IsShown() {
        return static_cast<bool>(Shown<T>());
    }
    static UIManager& Windows() { return UIManager::Instance(); }

    // Sees what has opened when all replies have come, and closes it.
    bool Opens(const Asked& asked) {
        // With a delay of 0.8, a wait of 5 leaves room for several trips to the server and back.
        Me().Wait(5);
        bool isOpen = asked.isOpen();
        Windows().CloseScreenAndWidgetAndPopup();
        Me().Wait(0.5);
        return isOpen;
    }

    // The order matters to two tests: one takes the first two rows by index, the other pairs each
    // row with the one before it and starts from the last.
    static constexpr Asked All[] = {
        {"dungeons", &LateWindowTest::AskForDungeons, IsShown<UIWindowDungeon>},
        {"pets", &LateWindowTest::AskForPets, IsShown<UIPetWindow>},
        {"warehouse", &LateWindowTest::AskForWarehouse, IsShown<UIWindowStorage>},
        {"shop", &LateWindowTest::AskForShop, IsShown<UIWindowShop>},
        {"calendar", &LateWindowTest::AskForCalendar, IsShown<UIAttendance90Popup>},
        {"founding a guild", &LateWindowTest::AskToFoundAGuild, IsShown<UIGuildCreateWindow>},
    };
};

// What the player does after asking wins: the window must neither open nor disturb it. Four turns
// and six windows make 24 rounds.
TEST_F(LateWindowTest, TheyLeaveAloneWhatThePlayerHasTurnedToMeanwhile) {
    struct {
        std::string_view name;
        void (*turn)();
        bool (*isLeft)();
    } cases[] = {
        {"a letter is begun",
         [] {
             Windows().ShowUI<MailWindow>();
             Windows().ShowUI<UIMailPopup>()->WriteMail({}, eMailType::User);
             // The title tells this letter from a new, empty one, so a popup that was closed and
             // opened again would not pass.
             Shown<UIMailPopup>()->Element<InputField>("inputTitle")->SetText("Tomorrow");
         },
         [] {
             Ref<UIMailPopup> letter = Shown<UIMailPopup>();
             return letter && letter->Element<InputField>("inputTitle")->Text() == "Tomorrow";
         }},
        {"a basket is filled",
         [] {
             Windows().ShowUI<UITradeWindow>();
             TradeItemPacket offer{.itemId = Potion, .count = 1, .serial = 5};
             TradeContents::Instance().AddToBasket(std::make_shared<InstanceTradeItem>(offer));
         },
         [] { return IsShown<UITradeWindow>() && TradeContents::Instance().IsInBasket(5); }},
        {"the bag is opened", [] { Windows().ShowUI<UIWidgetInventory>(); }, IsShown<UIWidgetInventory>},
        {"a question is shown", [] { Windows().ShowPopup(PopupYesNoParam{.title = "?", .body = "?"}); },
         [] { return Newcomer::Sees("btn_yes"); }},
    };
    servers->network.delay = 0.8;
    for (const auto& [name, turn, isLeft] : cases) {
        for (const Asked& asked : All) {
            SCOPED_TRACE(Format("{0}, {1}", asked.name, name));
            (this->*asked.ask)();
            Me().Wait(0.2);
            turn();
            Me().Wait(0.5);
            // About 0.7 has passed, still less than 0.8, so it is the player's turning away that
            // has lifted the lock and not the reply.
            EXPECT_FALSE(LockProgressScreenForNonPacket::IsActiveLock());
            Me().Wait(4);
            EXPECT_TRUE(isLeft());
            // Opens closes what the player turned to, so isLeft has to be asked before it.
            EXPECT_FALSE(Opens(asked));
        }
    }
}

TEST_F(LateWindowTest, OfSeveralTheLastOneThatWasAskedForOpens) {
    servers->network.delay = 0.8;
    // Starting from the last row gives six pairs: founding a guild then dungeons, dungeons then
    // pets, and so on, so each window is once the former and once the latter.
    const Asked* former = &All[std::size(All) - 1];
    for (const Asked& asked : All) {
        SCOPED_TRACE(Format("{0}, then {1}", former->name, asked.name));
        (this->*former->ask)();
        Me().Wait(0.5);
        (this->*asked.ask)();
        Me().Wait(5);
        EXPECT_FALSE(former->isOpen());
        EXPECT_TRUE(Opens(asked));
        former = &asked;
    }
    // It is wanted more than what has been opened since it was first asked for.
    AskForShop();
    Me().Wait(0.5);
    Windows().ShowUI<UIWidgetInventory>();
    // The bag came after the first request and would keep its window away, but this second request
    // is younger than the bag.
    AskForShop();
    Me().Wait(5);
    EXPECT_TRUE(IsShown<UIWindowShop>());
}

TEST_F(LateWindowTest, ThePlayerIsFreeOnceTheWindowIsThere) {
    for (const Asked& asked : {All[0], All[1]}) {
        SCOPED_TRACE(asked.name);
        (this->*asked.ask)();
        // No wait lies between asking and this check, so the lock must be set by the request
        // itself and not by the reply.
        EXPECT_TRUE(LockProgressScreenForNonPacket::IsActiveLock());
        Me().Await("the end of the lock", [] { return !LockProgressScreenForNonPacket::IsActiveLock(); });
        // Checked without a further wait: the lock may not end before the window is there.
        EXPECT_TRUE(asked.isOpen());
        Windows().CloseScreenAndWidgetAndPopup();
    }
}

TEST_F(LateWindowTest, NoneCoversTheScreenOfTheDead) {
    for (const Asked& asked : All) {
        SCOPED_TRACE(asked.name);
        // Set anew in each round, since the round ends with a delay of 0 to let the return to life
        // go quickly.
        servers->network.delay = 0.8;
        (this->*asked.ask)();
        Die();
        Me().Await("btn_respawn");
        EXPECT_FALSE(LockProgressScreenForNonPacket::IsActiveLock());
        Me().Wait(5);
        EXPECT_FALSE(asked.isOpen());
        servers->network.delay = 0;
        Me().Push("btn_respawn");
        Me().Await("the return", [] { return Controller().IsPlayerReady() && !Hero().Dead(); });
        Me().Wait(1);
    }
}

TEST_F(LateWindowTest, WhatWasOpenBeforeKeepsNoneAway) {
    servers->network.delay = 0.8;
    for (const Asked& asked : All) {
        SCOPED_TRACE(asked.name);
        Windows().ShowUI<UIWidgetInventory>();
        (this->*asked.ask)();
        // A window opened before the request is no turning away, unlike the bag that the first
        // test opens after it. Opens closes the bag too, so the chat is tried without it.
        EXPECT_TRUE(Opens(asked)) << "the bag";
        Windows().ShowUI<UIWidgetChat>();
        (this->*asked.ask)();
        EXPECT_TRUE(Opens(asked)) << "the idle chat";
    }
}

}
}
