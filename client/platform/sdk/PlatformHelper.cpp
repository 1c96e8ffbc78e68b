/*
 * Shares content, asks for permissions through the SDK bridge, and turns the bytes of a picture
 * into a PNG file. The first two send a request and get their result later through a Listener,
 * while the picture and hexadecimal helpers work locally and return directly.
 */
#include "client/platform/sdk/PlatformHelper.h"

#include <charconv>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/graphics/Picture.h"

namespace vanta::orrin {
namespace {

auto ReadTexts(const char* name) {
    return [name](const Json& answer) {
        std::vector<std::string> texts;
        for (const Json& item : answer[name].Items()) texts.push_back(item.ToText());
        return texts;
    };
}

}

void PlatformHelper::share(const PlatformShare& platformShare, onResult listener) {
    Listener shared = Answer(listener);
    // The result may come under the name of a more specific method than the one requested;
    // popHandler would reject it if only the default name were listed.
    shared.answeredAs = {"share", "shareText", "shareMedia"};
    const std::vector<std::string>& media = platformShare.shareMedia;
    ORRINEnginePlugin::callNative("PlatformHelper", "share",
                                  {{"shareType", static_cast<int>(platformShare.shareType)},
                                   {"shareSubject", platformShare.shareSubject},
                                   {"shareText", platformShare.shareText},
                                   {"shareMedia", Json::List(media.begin(), media.end())}},
                                  shared);
}

void PlatformHelper::requestUserPermissions(const std::vector<std::string>& requests,
                                            onRequestUserPermissions listener) {
    ORRINEnginePlugin::callNative("PlatformHelper", "requestUserPermissions",
                                  {{"requests", Json::List(requests.begin(), requests.end())}},
                                  Answer(listener, ReadTexts("granted"), ReadTexts("denied")));
}

std::string PlatformHelper::saveQrcodeToPng(std::string bytes) {
    // The name is fixed, so each new picture replaces the previous one at the same path.
    std::string path = Folders::Get().writable + "/ShareImage.png";
    if (!Files::Replace(path, Picture::Decode(std::move(bytes), path)->ToPng())) {
        throw DataError("cannot write " + path);
    }
    return path;
}

// Stops at the first pair that is not fully hexadecimal: 4a6Fzz gives the two bytes 4A and 6F, and
// a single digit left at the end is dropped. A 0x prefix is not understood, so 0x41 gives no
// bytes.
std::string PlatformHelper::StringToByteArray(std::string_view hex) {
    std::string bytes;
    for (; hex.size() >= 2; hex.remove_prefix(2)) {
        uint8_t byte = 0;
        if (std::from_chars(hex.data(), hex.data() + 2, byte, 16).ptr != hex.data() + 2) break;
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

}
