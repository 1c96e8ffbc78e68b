/*
 * Holds the records of the SDK's promotions and invitations, and the calls that fetch them or open
 * the matching views. Each record has a static Read that builds it from one JSON object, which the
 * reader templates of the bridge rely on: ReadOne and ReadList call T::Read by that name. Records
 * that can be passed on as JSON also have a toJson. The functions of Promotion are static and keep
 * nothing here; their listeners are held by the bridge.
 */
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/platform/sdk/ORRINEnginePlugin.h"
#include "client/protocol/enums/Platform.h"

namespace vanta::orrin {

// Filled by position in Read, so the order of the two fields matters: both are texts, and a swap
// would still compile.
struct PromotionViewInfo {
    std::string url;
    std::string postString;

    static PromotionViewInfo Read(const Json& json);
};

struct PromotionBadgeInfo {
    // The same value that Read falls back to for an unknown name.
    PromotionBadgeTarget target = PromotionBadgeTarget::CUSTOMBOARD;
    std::string contentsKey;
    std::string badgeType;

    static PromotionBadgeInfo Read(const Json& json);
};

// Read names the fields in the order of their declaration, which designated initializers require
// in C++, so a field that moves here has to move there too.
struct PromotionBannerInfo {
    int32_t pid = 0;
    std::string imageUrl;
    std::string linkUrl;
    std::string displayStartDate;
    std::string displayEndDate;
    // The period is given twice, as text above and as 64-bit numbers here; Read copies both and
    // does not compare them.
    int64_t utcStartDate = 0;
    int64_t utcEndDate = 0;
    std::string typeLink;
    std::string typeBanner;
    // Empty also when the SDK sends the word null.
    std::string interworkData;

    static PromotionBannerInfo Read(const Json& json);
};

struct AppInvitationCampaign {
    std::string title;
    std::string description;
    std::string imageUrl;
    int32_t order = 0;
    // Free JSON, as its form is not fixed by this record.
    Json item;
    int32_t count = 0;
    int32_t limit = 0;

    static AppInvitationCampaign Read(const Json& json);
    Json toJson() const;
};

// Its toJson hides that of the base and is not virtual. Called through a reference to
// AppInvitationCampaign, the base version runs and the two goals are left out.
struct AppInvitationCampaignStage : AppInvitationCampaign {
    int32_t goalCount = 0;
    int32_t goalTotal = 0;

    static AppInvitationCampaignStage Read(const Json& json);
    Json toJson() const;
};

struct AppInvitationData {
    // The bytes of an image.
    std::string qrcode;
    std::string inviteCommonLink;
    std::string inviteOrrinmsgLink;
    std::string inviteFacebookLink;
    // The two lists hold different types: only the campaigns of the second have goals.
    std::vector<AppInvitationCampaign> eachCampaignList;
    std::vector<AppInvitationCampaignStage> stageCampaignList;
    std::string inviteMessage;

    static AppInvitationData Read(const Json& json);
};

struct AppInvitationSenderInfo {
    std::string vid;

    static AppInvitationSenderInfo Read(const Json& json) { return {json["vid"].AsText()}; }
    Json toJson() const { return Json::Object{{"vid", vid}}; }
};

// The SDK's notices, promotions and invitations, and the events that it pushes into the game.
struct Promotion {
    // It is notified of each kind of event of its view once.
    using onPromotionView = std::function<void(const ResultAPI&, PromotionEventType)>;
    using onPromotionViewInfo = std::function<void(const ResultAPI&, const std::vector<PromotionViewInfo>&)>;
    using onPromotionBadgeInfo = std::function<void(const ResultAPI&, const std::vector<PromotionBadgeInfo>&)>;
    using onPromotionBannerInfo = std::function<void(const ResultAPI&, const std::vector<PromotionBannerInfo>&)>;
    using onAppInvitationData = std::function<void(const ResultAPI&, const AppInvitationData&)>;
    using onAppInvitationSenderInfo = std::function<void(const ResultAPI&, const AppInvitationSenderInfo&)>;
    using onEngagement =
        std::function<void(const ResultAPI&, EngagementEventType, EngagementEventState, const Json& param)>;

    static void showPromotion(PromotionType promotionType, bool isForced, onPromotionView listener);
    static void showCustomContents(PromotionCustomType customType, std::string_view contentsKey,
                                   onPromotionView listener);
    static void showNews(std::string_view menu, onPromotionView listener);
    static void showOfferwall(onPromotionView listener);
    static void showExit(onPromotionView listener);
    static void showNativeReview();
    static void showUAShare(std::string_view inviteMessage, std::string_view inviteLink, onResult listener);

    // Returns the state directly, while the queries below answer through their listeners.
    static OfferwallState getOfferwallState();
    static void getViewInfo(PromotionCustomType customType, std::string_view contentsKey, onPromotionViewInfo listener);
    static void getBadgeInfo(onPromotionBadgeInfo listener);
    static void getBannerInfo(PromotionCampaignType campaignType, PromotionBannerType bannerType,
                              onPromotionBannerInfo listener);
    // For campaign and banner types given as text; they are sent unchanged, so the caller has to
    // spell them as the SDK does.
    static void getBannerInfoString(std::string_view campaignType, std::string_view bannerType,
                                    onPromotionBannerInfo listener);
    static void getAppInvitationData(onAppInvitationData listener);
    static void getAppInvitationSenderInfo(onAppInvitationSenderInfo listener);

    static void setAdditionalInfo(std::string_view additionalInfo);
    // Returns the SDK's result at once; the engagement events themselves go to the listener set
    // below.
    static ResultAPI setEngagementReady(bool isReady);
    // The listener is notified of every event from now on.
    static void setEngagementListener(onEngagement listener);
    static bool processURI(std::string_view uri);
    static void updatePromotionData();
};

}
