#include "client/platform/sdk/Analytics.h"

#include "client/platform/sdk/ORRINEnginePlugin.h"

namespace vanta::orrin {
namespace {

Json CallAnalytics(std::string_view method, Json::Object parameters = {}) {
    return ORRINEnginePlugin::callNative("Analytics", method, std::move(parameters));
}

}

void Analytics::sendEvent(std::string_view eventName) {
    CallAnalytics("sendEvent", {{"eventName", eventName}});
}

bool Analytics::sendAnalyticsLog(Json logData) {
    return CallAnalytics("sendAnalyticsLog", {{"logData", logData}})["sendAnalyticsLog"].AsBool();
}

void Analytics::sendUserEntryFunnelsLogs(std::string_view funnelTrack, std::string_view optionTag) {
    CallAnalytics("sendUserEntryFunnelsLogs", {{"funnelTrack", funnelTrack}, {"optionTag", optionTag}});
}

void Analytics::sendTutorialComplete() {
    CallAnalytics("sendTutorialComplete");
}

void Analytics::setEnableTracker(TrackingType trackingType, bool isEnable) {
    CallAnalytics("setEnableTracker", {{"trackingType", EnumName(trackingType)}, {"isEnable", isEnable}});
}

void Analytics::setEnableTracker(std::string_view name, bool isEnable) {
    CallAnalytics("setEnableTrackerWithName", {{"name", name}, {"isEnable", isEnable}});
}

uint32_t Analytics::getRemainAnalyticsLogCount() {
    return static_cast<uint32_t>(CallAnalytics("getRemainAnalyticsLogCount")["getRemainAnalyticsLogCount"].AsInt64());
}

}

void vanta::SendFunnelLog(FunnelStep step, int32_t customNo) {
    orrin::Analytics::sendAnalyticsLog(Json::Object{
        {"category", "pelund_brisa_funnel"}, {"FunnelStepNo", static_cast<int>(step)}, {"funnelCustomNo", customNo}});
}
