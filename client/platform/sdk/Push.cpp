/*
 * Reads and changes the settings for push messages and registers local ones with the SDK. Each
 * call sends a request of the class Push, with a record written by TOJSON where one is needed, and
 * its listener later gets a record that Read builds from the answer. Nothing is stored here, so
 * the current settings have to be requested from the SDK.
 */
#include "client/platform/sdk/Push.h"

#include "engine/base/DataError.h"

namespace vanta::orrin {
namespace {

// Turns text that itself contains JSON into a value. Text that cannot be parsed becomes a JSON
// null and is not reported.
Json ValueIn(std::string_view text) {
    try {
        return Json::Parse(text);
    } catch (const DataError&) {
        return {};
    }
}

void CallPush(std::string_view method, Json::Object parameters, Listener listener) {
    ORRINEnginePlugin::callNative("Push", method, std::move(parameters), std::move(listener));
}

}

RemotePush RemotePush::Read(const Json& json) {
    // Filled by position: both fields are bools, so a changed order in the struct would mix up the
    // two consents without an error.
    return {json["isAgreeNotice"].AsBool(), json["isAgreeNight"].AsBool()};
}

Json RemotePush::TOJSON() const {
    return Json::Object{{"isAgreeNotice", isAgreeNotice}, {"isAgreeNight", isAgreeNight}};
}

PushSetting PushSetting::Read(const Json& json) {
    // The order matters here as well, remote before local.
    return {json["useForegroundRemotePush"].AsBool(), json["useForegroundLocalPush"].AsBool()};
}

Json PushSetting::TOJSON() const {
    return Json::Object{{"useForegroundRemotePush", useForegroundRemotePush},
                        {"useForegroundLocalPush", useForegroundLocalPush}};
}

// A member with another name in the answer would not be noticed here, so the names have to match
// the SDK's exactly, including the underscore in icon_color.
LocalPush LocalPush::Read(const Json& json) {
    return {.noticeId = json["noticeId"].AsInt(),
            .title = json["title"].AsText(),
            .msg = json["msg"].AsText(),
            .after = json["after"].AsInt64(),
            .bigmsg = json["bigmsg"].AsText(),
            .ticker = json["ticker"].AsText(),
            .type = json["type"].AsText(),
            .icon = json["icon"].AsText(),
            .sound = json["sound"].AsText(),
            .active = json["active"].AsText(),
            .broadcastAction = json["broadcastAction"].AsText(),
            .buckettype = json["buckettype"].AsInt(),
            .bucketsize = json["bucketsize"].AsInt(),
            .bigpicture = json["bigpicture"].AsText(),
            .icon_color = json["icon_color"].AsText()};
}

// The SDK takes the id under another spelling than it gives it.
Json LocalPush::TOJSON() const {
    return Json::Object{{"active", active},
                        {"after", after},
                        {"bigmsg", bigmsg},
                        {"bigpicture", bigpicture},
                        {"broadcastAction", broadcastAction},
                        {"bucketsize", bucketsize},
                        {"buckettype", buckettype},
                        {"icon", icon},
                        {"icon_color", ValueIn(icon_color)},
                        {"msg", msg},
                        {"noticeID", noticeId},
                        {"sound", sound},
                        {"ticker", ticker},
                        {"title", title},
                        {"type", type}};
}

void Push::getRemotePush(onRemotePush listener) {
    CallPush("getRemotePush", {}, Answer(listener, ReadOne<RemotePush>("remotePush")));
}

// The listener gets the settings from the SDK's answer, not a copy of those that were sent, so it
// should show what it receives.
void Push::setRemotePush(const RemotePush& remotePush, onRemotePush listener) {
    CallPush("setRemotePush", {{"remotePush", remotePush.TOJSON()}},
             Answer(listener, ReadOne<RemotePush>("remotePush")));
}

// The answer contains a whole LocalPush; its noticeId is the number that unregisterLocalPush
// takes.
void Push::registerLocalPush(const LocalPush& localPush, onLocalPush listener) {
    CallPush("registerLocalPush", {{"localPush", localPush.TOJSON()}},
             Answer(listener, ReadOne<LocalPush>("localPush")));
}

void Push::unregisterLocalPush(int32_t noticeId, onLocalPush listener) {
    // Uses the same spelling of the id as LocalPush::TOJSON, since this is also a request to the
    // SDK.
    CallPush("unregisterLocalPush", {{"noticeID", noticeId}}, Answer(listener, ReadOne<LocalPush>("localPush")));
}

void Push::getForegroundPush(onPushSetting listener) {
    CallPush("getForegroundPush", {}, Answer(listener, ReadOne<PushSetting>("pushSetting")));
}

// Both values are sent together. To change one alone, fetch the current setting with
// getForegroundPush first and send it back with that value altered.
void Push::setForegroundPush(const PushSetting& setting, onPushSetting listener) {
    CallPush("setForegroundPush", {{"pushSetting", setting.TOJSON()}},
             Answer(listener, ReadOne<PushSetting>("pushSetting")));
}

}
