#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/platform/sdk/ORRINEnginePlugin.h"

namespace vanta::orrin {

struct PlatformShare {
    enum class ShareType { TEXT = 1, MEDIA = 2 };

    ShareType shareType = ShareType::TEXT;
    std::string shareSubject;
    std::string shareText;
    std::vector<std::string> shareMedia;
};

// What the device's system does for the game.
struct PlatformHelper {
    // Each permission as its JSON text.
    using onRequestUserPermissions = std::function<void(const ResultAPI&, const std::vector<std::string>& granted,
                                                        const std::vector<std::string>& denied)>;

    static void share(const PlatformShare& platformShare, onResult listener);
    static void requestUserPermissions(const std::vector<std::string>& requests, onRequestUserPermissions listener);

    // Returns the file's path. Throws DataError if the bytes are not an image or cannot be written.
    static std::string saveQrcodeToPng(std::string bytes);
    // As far as there are pairs of hexadecimal digits.
    static std::string StringToByteArray(std::string_view hex);
};

}
