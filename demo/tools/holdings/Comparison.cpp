/*
 * Runs the registered holdings for one player and throws when a difference has lasted too long to
 * be a message on its way. Look sorts the lines of both sides, keeps what only one of them has,
 * and carries the age of each difference over to its next call, so a single call cannot find
 * anything lasting.
 */
#include "demo/tools/holdings/Comparison.h"

#include <iterator>
#include <stdexcept>
#include <tuple>
#include <utility>

#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "demo/server/Actor.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/holdings/Holding.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// The list lives inside a function because the holdings are globals of several source files,
// constructed in no fixed order between them. It is created by the first one that asks, whichever
// that is.
std::vector<const Holding*>& Holdings() {
    static std::vector<const Holding*> holdings;
    return holdings;
}

std::vector<std::string> Without(const std::vector<std::string>& lines, const std::vector<std::string>& others) {
    std::vector<std::string> rest;
    // Needs both inputs sorted, and respects repetition: "a", "a" without "a" leaves one "a".
    std::ranges::set_difference(lines, others, std::back_inserter(rest));
    return rest;
}

}

Holding::Holding(std::string_view name, Write write) : name(name), write(std::move(write)) {
    Holdings().push_back(this);
}

const std::vector<const Holding*>& Holding::All() {
    return Holdings();
}

void Comparison::Look(demo::World& server) {
    // Differences move back into the map only if they are found again, so one look without a
    // difference resets its count. The return below forgets all of them, too.
    std::map<std::string, Seen> former = std::exchange(_differences, {});
    auto player = server.players.find(QuickStart::PlayerId);
    if (player == server.players.end() || !IsPlaying(player->second)) return;
    std::string lasting;
    for (const Holding* holding : Holding::All()) {
        Lines ofClient, ofServer;
        holding->write(player->second, ofClient, ofServer);
        std::vector<std::string> client = std::move(ofClient).Sorted(), server = std::move(ofServer).Sorted();
        for (auto [side, lines, others] : {std::tuple("client", &client, &server), {"server", &server, &client}}) {
            for (const std::string& line : Without(*lines, *others)) {
                std::string difference = Format("{0}: only the {1} has {2}", holding->name, side, line);
                // A new difference starts now with no looks, a known one keeps its start. The
                // entry in former is copied and not counted up, so a text that occurs twice in one
                // look still counts once.
                Seen seen = former.try_emplace(difference, Seen{0, Clock::GameTime()}).first->second;
                ++seen.looks;
                // Both limits must be met: a difference first seen at 100 s is reported from 104 s
                // on, and not before its twelfth look. This has to precede the next line, which
                // moves the text away.
                if (seen.looks >= Looks && Clock::HasReached(seen.since + Seconds)) lasting += "\n" + difference;
                _differences.emplace(std::move(difference), seen);
            }
        }
    }
    if (!lasting.empty()) throw std::runtime_error("client and server do not agree:" + lasting);
}

bool Comparison::IsPlaying(const demo::Player& player) {
    // The dead learn of their losses when they return.
    return player.IsPlaying() && !player.Body().IsDead() && player.IsConnected() &&
           NetworkManager::Instance().IsConnected() && ZonePlayer::FindPC() && ZonePlayer::Instance().IsPlayerReady();
}

}
