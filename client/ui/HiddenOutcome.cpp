#include "client/ui/HiddenOutcome.h"

#include <cstdint>
#include <optional>
#include <utility>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

// The server has told all about the character, and nothing has taken the messages away since.
bool isInPlay = false;

const TakeOver::Step beginTelling(TakeOver::Outcomes, [](const MyActorDetailInfoPacket&, Arrival) { isInPlay = true; });
const HaltZone::Step haltTelling(HaltZone::Outcomes, [] { isInPlay = false; });
const ClearZone::Step endTelling(ClearZone::Outcomes, [](eZoneChangeType) { isInPlay = false; });

int64_t PlayedCharacter() {
    return Client::Account().CurrentSelectCharacterID();
}

Routine WaitAndTell(int64_t character, std::function<void()> tell) {
    co_await Until([] {
        // On arrival the windows appear a little later, and no messages are seen during a dialogue.
        const UIManager& windows = UIManager::Instance();
        return isInPlay && NetworkManager::Instance().IsConnected() && !GameScenes::Get().IsInLoadingSequence() &&
               windows.IsShowingCanvas(eUIDrawType::Popup) && windows.IsShowingCanvas(eUIDrawType::Message);
    });
    // It is no news to another one.
    if (character == PlayedCharacter()) tell();
}

void TellWhenPlaying(int64_t character, std::function<void()> tell) {
    UIManager* windows = UIManager::Existing();
    if (tell && windows) windows->StartRoutine(WaitAndTell(character, std::move(tell)));
}

}

struct HiddenOutcome::Untold {
    std::function<void()> tell;
    int64_t character = PlayedCharacter();
    std::optional<double> seenSince;

    ~Untold() {
        // Sooner no touch closes what has appeared.
        bool isSeen = seenSince && Clock::RealTime() - *seenSince >= PointerEvents::DoubleTapTime;
        if (!isSeen) TellWhenPlaying(character, std::move(tell));
    }
};

HiddenOutcome::HiddenOutcome(std::function<void()> tell) : _untold(new Untold{std::move(tell)}) {}

void HiddenOutcome::TellInPlay(std::function<void()> tell) {
    TellWhenPlaying(PlayedCharacter(), std::move(tell));
}

void HiddenOutcome::OnSeen() const {
    if (_untold && !_untold->seenSince) _untold->seenSince = Clock::RealTime();
}

}
