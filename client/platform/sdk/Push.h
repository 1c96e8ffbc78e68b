#pragma once

#include <functional>
#include <string>

#include "client/platform/sdk/ORRINEnginePlugin.h"

namespace vanta::orrin {

// Whether the player wants push notifications, and whether at night too.
struct RemotePush {
    bool isAgreeNotice = false;
    bool isAgreeNight = false;

    static RemotePush Read(const Json& json);
    Json TOJSON() const;
};

struct PushSetting {
    bool useForegroundRemotePush = false;
    bool useForegroundLocalPush = false;

    static PushSetting Read(const Json& json);
    Json TOJSON() const;
};

// A local notification that the device shows by itself.
struct LocalPush {
    int32_t noticeId = 0;
    std::string title;
    std::string msg;
    int64_t after = 0;
    std::string bigmsg;
    std::string ticker;
    std::string type;
    std::string icon;
    std::string sound;
    std::string active;
    std::string broadcastAction;
    int32_t buckettype = 0;
    int32_t bucketsize = 0;
    std::string bigpicture;
    // JSON itself.
    std::string icon_color;

    static LocalPush Read(const Json& json);
    Json TOJSON() const;
};

struct Push {
    using onRemotePush = std::function<void(const ResultAPI&, const RemotePush&)>;
    using onLocalPush = std::function<void(const ResultAPI&, const LocalPush&)>;
    using onPushSetting = std::function<void(const ResultAPI&, const PushSetting&)>;

    static void getRemotePush(onRemotePush listener);
    static void setRemotePush(const RemotePush& remotePush, onRemotePush listener);

    // The device shows it after `after` seconds, unless it is taken back.
    static void registerLocalPush(const LocalPush& localPush, onLocalPush listener);
    static void unregisterLocalPush(int32_t noticeId, onLocalPush listener);

    // Whether notifications show while the game is in the foreground.
    static void getForegroundPush(onPushSetting listener);
    static void setForegroundPush(const PushSetting& setting, onPushSetting listener);
};

}
