/*
 * Carries the state of the player's tutorials. The client sends an action for one tutorial or asks
 * about them all, and SC_TutorialAction answers with the action's type and a list of records.
 * SC_TutorialNotify brings the same kind of list without a request of its own.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Tutorial.h"

namespace vanta {

struct TutorialPacketData {
    int32_t tutorialId = 0;
    int32_t proceedingCount = 0;
    eTutorialState state{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "tutorialId", &TutorialPacketData::tutorialId);
        member(2, "proceedingCount", &TutorialPacketData::proceedingCount);
        member(3, "state", &TutorialPacketData::state);
    }
};

struct CS_TutorialAction {
    static constexpr PacketInfo Info{ePacketId::CS_TutorialAction, eThrowPacketType::GatewayToGame};

    eTutorialActionType actionType{};
    // 0 for InfoAll.
    int32_t tutorlalId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_TutorialAction::actionType);
        // The string repeats the member's spelling, which differs from tutorialId in the answer.
        // Code that finds fields by name has to use the spelling of the packet at hand.
        member(2, "tutorlalId", &CS_TutorialAction::tutorlalId);
    }
};

struct SC_TutorialAction {
    static constexpr PacketInfo Info{ePacketId::SC_TutorialAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eTutorialActionType actionType{};
    int32_t tutorialId = 0;
    std::vector<TutorialPacketData> resultTutorialList;
    bool isTutorialActivated = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TutorialAction::result);
        member(2, "actionType", &SC_TutorialAction::actionType);
        member(3, "tutorialId", &SC_TutorialAction::tutorialId);
        member(4, "resultTutorialList", &SC_TutorialAction::resultTutorialList);
        member(5, "isTutorialActivated", &SC_TutorialAction::isTutorialActivated);
    }
};

// Has no actionType or tutorialId, so a handler shared with SC_TutorialAction can rely only on the
// result, the list and the flag. Their numbers differ too: the list is 2 here and 4 there.
struct SC_TutorialNotify {
    static constexpr PacketInfo Info{ePacketId::SC_TutorialNotify, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<TutorialPacketData> resultTutorialList;
    bool isTutorialActivated = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TutorialNotify::result);
        member(2, "resultTutorialList", &SC_TutorialNotify::resultTutorialList);
        member(3, "isTutorialActivated", &SC_TutorialNotify::isTutorialActivated);
    }
};

}
