#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/enums/PacketId.h"
#include "demo/server/Guilds.h"
#include "demo/server/HiddenBoss.h"
#include "demo/server/Market.h"
#include "demo/server/Parties.h"
#include "demo/server/Player.h"
#include "demo/server/Rankings.h"
#include "demo/server/Records.h"
#include "demo/server/Session.h"
#include "demo/server/Subjugation.h"
#include "demo/server/Weather.h"
#include "demo/server/Zones.h"
#include "engine/base/DateTime.h"
#include "engine/base/Random.h"

namespace vanta::demo {

// How the server behaves. It may change at any time.
struct Conditions {
    bool isUnderMaintenance = false;
    // Above 0, whoever chooses a server group gets this position in a queue, and is let in when it is 0 again.
    int32_t queueLength = 0;
    // What a new account finds on the veteran's server group, by the name of a StartState.
    std::string startState = "veteran";
    // Requests that are received and never answered.
    std::set<ePacketId> ignored;
    // Requests on which the server disconnects, once for each.
    std::set<ePacketId> hangsUpAt;
    // In place of what comes and goes by itself, wherever there is weather.
    std::optional<eWeatherType> weather;
    // Above 0, all players are banned from the chat for so many seconds more.
    int32_t chatBanSeconds = 0;
    // Scripted players now and then invite others to a party, or ask them for friendship.
    bool makesOffers = false;
    // Hidden bosses appear, and players are called to subjugations, without being told to.
    bool holdsEvents = false;
    // The server itself offers goods at the exchange, and buys there.
    bool stocksMarket = true;
    // Receives every frame.
    std::function<void(std::string_view frame)> overhear;
};

// All that the handlers of requests share. The tables are in Tables.h.
class World {
public:
    // What outlasts the server.
    Realm realm;
    Conditions conditions;
    Zones zones{*this};
    Weather weather;
    Parties parties{*this};
    Guilds guilds{*this};
    Market market{*this};
    Rankings rankings{*this};
    HiddenBoss hiddenBoss{*this};
    Subjugation subjugation{*this};
    // Both begin with a fixed seed, so that a stepped run always goes the same way.
    Random random{1};
    // Only for what players gamble on, so that a test can preset the outcome.
    Random dice{2};
    // Of this step. It is the time that clients are told.
    DateTime now;
    Endpoint chatServer;
    // By which a report names a line.
    int32_t lastChatIdx = 0;

    // All who have signed in since the server's start and still have an account, by its id.
    std::map<int64_t, Player> players;
    std::vector<std::unique_ptr<Session>> sessions;

    // To all players who are signed in and connected.
    template <Packet T>
    void Broadcast(const T& packet) const {
        for (const auto& [uId, player] : players) {
            if (player.IsAt(Stage::SignedIn)) player.Send(packet);
        }
    }
};

// Work that a subject does in each step, after the requests. What it does to the records is saved soon; if it can throw
// halfway, it needs an Undo.
//
//     const Tick closeAuctions([](World& world) { ... });
class Tick {
public:
    explicit Tick(std::function<void(World&)> work) { All().push_back(std::move(work)); }

    static std::vector<std::function<void(World&)>>& All();
};

}
