#pragma once

#include <array>
#include <functional>
#include <stdexcept>
#include <string>

#include "client/Namespace.h"
#include "client/core/Filling.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/TypeName.h"

// What the features do when the game as a whole changes state, and in which order. The core runs the steps; each
// feature fills in its own from its own source:
//
//     const LeaveGame::Step leaveParty(LeaveGame::Party, [] { PartyManager::Instance().Clear(); });
namespace vanta {

struct MyActorDetailInfoPacket;
struct SC_ZonePlayReadyForFastLogin;

// `Order` lists the steps, and `Count` behind them. An exception from one ends the run and propagates to the caller.
template <class Order, class... Args>
class GameSteps : public Order {
    using Action = std::function<void(Args...)>;

public:
    // Throws if the step is filled already, which before `main` ends the program.
    struct Step : Filling<Action> {
        Step(typename Order::Name name, Action action) : Filling<Action>(Unfilled(name), std::move(action)) {}
    };
    // For tests: replaces whatever fills the step, for as long as it lives.
    struct Replaced : Filling<Action> {
        Replaced(typename Order::Name name, Action action) : Filling<Action>(Actions()[name], std::move(action)) {}
    };

    // Throws if a step is not filled.
    static void Run(Args... args) {
        for (size_t name = 0; name < Order::Count; ++name) {
            if (!Actions()[name]) throw Misfilled(name, "not filled");
            Actions()[name](args...);
        }
    }

private:
    static Action& Unfilled(typename Order::Name name) {
        Action& action = Actions()[name];
        if (action) throw Misfilled(name, "filled twice");
        return action;
    }
    static std::logic_error Misfilled(size_t name, const std::string& how) {
        return std::logic_error(ShortTypeName(typeid(Order)) + ": step " + std::to_string(name) + " is " + how);
    }

    static std::array<Action, Order::Count>& Actions() {
        static std::array<Action, Order::Count> actions;
        return actions;
    }
};

// Once, when the first login scene starts.
struct InitializeOrder {
    enum Name { Sound, ZoneObjects, MemoryPools, Count };
};
using InitializeClient = GameSteps<InitializeOrder>;

// In every fixed step.
struct TickWorldOrder {
    enum Name { ZoneObjects, Projectiles, Count };
};
using TickWorld = GameSteps<TickWorldOrder>;

// A character has come from the lobby into its first zone.
struct EnterGameOrder {
    enum Name {
        ClientTrigger,
        Currency,
        Friends,
        Observation,
        Guild,
        Party,
        CharacterOptions,
        GameOptions,
        ChatServer,
        Whispers,
        Morphs,
        Losses,
        Pets,
        TradeBookmarks,
        WayPoints,
        HiddenBoss,
        Ranking,
        Passes,
        BlockedContents,
        Count
    };
};
using EnterGame = GameSteps<EnterGameOrder>;

// How the player's character has come to stand in its zone.
struct Arrival {
    // After a lost connection: how the character has fared meanwhile. Null on entering the zone.
    const SC_ZonePlayReadyForFastLogin* resumed = nullptr;
};

// The server has told all about the player's character: on entering each zone, and after a lost connection. Each step
// may use what those before it have taken over.
struct TakeOverOrder {
    enum Name {
        Character,
        Account,
        Player,
        Bag,
        Stats,
        Zone,
        Tutorial,
        Quests,
        Party,
        Achievements,
        Quickslots,
        Outcomes,
        Count
    };
};
using TakeOver = GameSteps<TakeOverOrder, const MyActorDetailInfoPacket&, Arrival>;

// The server lets the player go back to the lobby, which is loaded next.
struct ReturnToLobbyOrder {
    enum Name { AttackInfo, InstanceMenu, Count };
};
using ReturnToLobby = GameSteps<ReturnToLobbyOrder>;

// The zone is left for the lobby or the login.
struct LeaveGameOrder {
    enum Name {
        Weather,
        LockWindows,
        ZoneStreaming,
        Quests,
        Party,
        Chat,
        Tutorial,
        PKDrop,
        EventPopup,
        RedDots,
        Buffs,
        BMStore,
        ExitTrigger,
        Contents,
        Messages,
        Count
    };
};
using LeaveGame = GameSteps<LeaveGameOrder>;

// Clears the zone's state: whenever one is left, and before the server resends it after a lost connection.
struct ClearZoneOrder {
    enum Name {
        Journeys,
        Pathfinding,
        Projectiles,
        ZoneObjects,
        Sound,
        Effects,
        CloseWindows,
        DeleteWindows,
        Player,
        Outcomes,
        Count
    };
};
using ClearZone = GameSteps<ClearZoneOrder, eZoneChangeType>;

// The connection was lost in a zone, and the player is about to be notified.
struct HaltZoneOrder {
    enum Name { Tutorial, Player, Party, Trade, HiddenBoss, Punitive, Windows, Outcomes, Count };
};
using HaltZone = GameSteps<HaltZoneOrder>;

// The player is back in the zone after a lost connection. Whatever was on its way is gone, so each feature asks anew
// for what it is otherwise told on entering, and tells the server again what that has to know.
struct RenewOrder {
    enum Name {
        Currency,
        BlockedContents,
        GameOptions,
        Guild,
        Collections,
        Pets,
        Morphs,
        Losses,
        Punitive,
        HiddenBoss,
        Dungeons,
        Ranking,
        WayPoints,
        Passes,
        Friends,
        Observation,
        Events,
        Mail,
        Chat,
        Count
    };
};
using Renew = GameSteps<RenewOrder>;

}
