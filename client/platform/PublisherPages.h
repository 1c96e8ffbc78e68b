#pragma once

#include <string_view>

#include "client/protocol/enums/Platform.h"

namespace vanta {

// The publisher's pages, which its SDK shows over the game.
struct PublisherPages {
    // The milestone of having opened it is reported once.
    static void ShowDeviceManagement();
    // The SDK's sandbox has keys of its own.
    static void ShowContents(PromotionCustomType type, std::string_view sandboxKey, std::string_view liveKey);
};

}
