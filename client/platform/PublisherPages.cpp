/*
 * Opens pages of the SDK over the game and handles what they report back: a first-time event for
 * device management, and the end of a promotion view for the client's IsOpenEventPromotion flag.
 */
#include "client/platform/PublisherPages.h"

#include "client/core/Client.h"
#include "client/platform/AdjustManager.h"
#include "client/platform/sdk/AuthV4.h"
#include "client/platform/sdk/Promotion.h"

namespace vanta {
namespace {

void onPromotionViewCB(const orrin::ResultAPI& result, PromotionEventType eventType) {
    // A failure clears the flag as well as CLOSE does; other events of a successful view leave it.
    if (!result.isSuccess() || eventType == PromotionEventType::CLOSE) Client::Instance().IsOpenEventPromotion = false;
}

}

void PublisherPages::ShowDeviceManagement() {
    orrin::AuthV4::showDeviceManagement([](const orrin::ResultAPI&) {
        if (AdjustManager::TakeFirstTime(eAdjustType::security)) AdjustManager::SendEvent(eAdjustType::security);
    });
}

void PublisherPages::ShowContents(PromotionCustomType type, std::string_view sandboxKey, std::string_view liveKey) {
    bool isSandbox = orrin::Configuration::getZone() == ZoneType::SANDBOX;
    orrin::Promotion::showCustomContents(type, isSandbox ? sandboxKey : liveKey, onPromotionViewCB);
}

}
