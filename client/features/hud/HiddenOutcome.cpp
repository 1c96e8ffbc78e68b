#include "client/features/hud/HiddenOutcome.h"

#include <cstdint>
#include <utility>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// The server has told all about the character, and neither has the zone been cleared since nor the connection lost.
// Both take the messages away.
bool isInPlay = false;

const TakeOver::Step beginTelling(TakeOver::Outcomes, [](const MyActorDetailInfoPacket&, Arrival) { isInPlay = true; });
const ClearZone::Step endTelling(ClearZone::Outcomes, [](eZoneChangeType) { isInPlay = false; });

int64_t PlayedCharacter() {
    return Client::Account().CurrentSelectCharacterID();
}

Routine TellInPlay(int64_t character, std::function<void()> tell) {
    co_await Until([character] {
        if (!NetworkManager::Instance().IsConnected()) isInPlay = false;
        // On arrival the windows appear a little later, and no messages are seen during a dialogue.
        const UIManager& windows = UIManager::Instance();
        return isInPlay && character == PlayedCharacter() && !GameScenes::Get().IsInLoadingSequence() &&
               windows.IsShowingCanvas(eUIDrawType::Popup) && windows.IsShowingCanvas(eUIDrawType::Message);
    });
    tell();
}

}

HiddenOutcome::HiddenOutcome(std::function<void()> tell)
    : _tell(new std::function(std::move(tell)), [character = PlayedCharacter()](std::function<void()>* untold) {
          std::unique_ptr<std::function<void()>> owned(untold);
          UIManager* windows = UIManager::Existing();
          if (*owned && windows) windows->StartRoutine(TellInPlay(character, std::move(*owned)));
      }) {}

}
