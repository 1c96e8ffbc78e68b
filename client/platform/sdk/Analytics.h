#pragma once

#include <cstdint>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Platform.h"
#include "engine/base/Json.h"

namespace vanta::orrin {

// Analytics events for the publisher. None of them has a callback.
struct Analytics {
    static void sendEvent(std::string_view eventName);
    static bool sendAnalyticsLog(Json logData);
    static void sendUserEntryFunnelsLogs(std::string_view funnelTrack, std::string_view optionTag = {});
    static void sendTutorialComplete();
    static void setEnableTracker(TrackingType trackingType, bool isEnable);
    static void setEnableTracker(std::string_view name, bool isEnable);
    static uint32_t getRemainAnalyticsLogCount();
};

}

namespace vanta {

// How far a new player has come.
enum class FunnelStep {
    ServerListClosed = 2003,
    LobbyEntered = 2004,
    CharacterAdded = 2005,
    CustomizingOpened = 2006,
    Customized = 2007,
    NameConfirmed = 2008,
    GameEntered = 2009,
    TutorialStarted = 2010,
    TutorialCompleted = 2011,
};

void SendFunnelLog(FunnelStep step, int32_t customNo = 0);

}
