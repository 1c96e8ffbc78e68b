/*
 * Wraps the SDK's Promotion class: requests leave through CallPromotion, and the Read functions
 * turn the JSON that comes back into records. Views use ViewAnswers, whose listener is called once
 * per expected event, and queries use a listener that is called for one answer. A few calls need
 * no listener because they use the immediate reply. The engagement listener is the exception that
 * stays registered and receives events for as long as it is not replaced.
 */
#include "client/platform/sdk/Promotion.h"

#include "client/platform/sdk/PlatformHelper.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta::orrin {
namespace {

Json CallPromotion(std::string_view method, Json::Object parameters = {}, Listener listener = {}) {
    return ORRINEnginePlugin::callNative("Promotion", method, std::move(parameters), std::move(listener));
}

// The SDK escapes addresses once too often.
std::string ReadUrl(const Json& text) {
    // Removes each backslash, not just those before a slash: a\/b becomes a/b.
    return ReplaceAll(text.AsText(), "\\", "");
}

// The events decide how long the listener is kept, since popHandler removes it only after each of
// them has arrived. The names must be upper case, as popHandler converts the incoming name before
// it looks for it here.
Listener ViewAnswers(Promotion::onPromotionView listener,
                     std::set<std::string> events = {"OPEN", "CLOSE", "START_PLAYBACK", "FINISH_PLAYBACK"}) {
    Listener view = Answer(std::move(listener), [](const Json& answer) {
        // ReadName compares exactly, so the text is converted to upper case first; a name that the
        // enum lacks counts as OPEN.
        return ReadName(ToUpper(answer["promotionEventType"].AsText()), PromotionEventType::OPEN);
    });
    view.events = std::move(events);
    return view;
}

void AskForBanners(std::string_view method, std::string_view campaignType, std::string_view bannerType,
                   Promotion::onPromotionBannerInfo listener) {
    Listener banners = Answer(std::move(listener), ReadList<PromotionBannerInfo>("bannerInfoList"));
    // Both banner requests are answered under this one name. Without it, popHandler would expect
    // getBannerInfoString for the second and reject its answer.
    banners.answeredAs = {"getBannerInfo"};
    CallPromotion(method, {{"campaignType", campaignType}, {"bannerType", bannerType}}, banners);
}

}

PromotionViewInfo PromotionViewInfo::Read(const Json& json) {
    return {json["url"].AsText(), json["postString"].AsText()};
}

PromotionBadgeInfo PromotionBadgeInfo::Read(const Json& json) {
    // The target is matched without a change of case, and an unknown one becomes CUSTOMBOARD.
    return {ReadName(json["target"], PromotionBadgeTarget::CUSTOMBOARD), json["contentsKey"].AsText(),
            json["badgeType"].AsText()};
}

PromotionBannerInfo PromotionBannerInfo::Read(const Json& json) {
    std::string interworkData = json["interworkData"].AsText();
    return {.pid = json["pid"].AsInt(),
            .imageUrl = ReadUrl(json["imageUrl"]),
            .linkUrl = ReadUrl(json["linkUrl"]),
            .displayStartDate = json["displayStartDate"].AsText(),
            .displayEndDate = json["displayEndDate"].AsText(),
            .utcStartDate = json["utcStartDate"].AsInt64(),
            .utcEndDate = json["utcEndDate"].AsInt64(),
            .typeLink = json["typeLink"].AsText(),
            .typeBanner = json["typeBanner"].AsText(),
            .interworkData = EqualsIgnoringCase(interworkData, "null") ? "" : interworkData};
}

AppInvitationCampaign AppInvitationCampaign::Read(const Json& json) {
    return {.title = json["title"].AsText(),
            .description = json["description"].AsText(),
            .imageUrl = ReadUrl(json["imageUrl"]),
            .order = json["order"].AsInt(),
            .item = json["item"],
            .count = json["count"].AsInt(),
            .limit = json["limit"].AsInt()};
}

// Uses the same member names as Read, so a campaign can be read back. The image address is written
// as stored, without the backslashes that Read has removed.
Json AppInvitationCampaign::toJson() const {
    return Json::Object{{"title", title},       {"description", description},
                        {"imageUrl", imageUrl}, {"order", order},
                        {"item", item},         {"count", count},
                        {"limit", limit}};
}

AppInvitationCampaignStage AppInvitationCampaignStage::Read(const Json& json) {
    // The members of the base and the two goals lie side by side in one object, so the same JSON
    // is read for both.
    return {AppInvitationCampaign::Read(json), json["goalCount"].AsInt(), json["goalTotal"].AsInt()};
}

Json AppInvitationCampaignStage::toJson() const {
    // The qualified name is necessary: a plain toJson would call this function again without end.
    Json json = AppInvitationCampaign::toJson();
    json.Set("goalCount", goalCount);
    json.Set("goalTotal", goalTotal);
    return json;
}

AppInvitationData AppInvitationData::Read(const Json& json) {
    // Arrives as hexadecimal text and is stored as raw bytes, the form that
    // PlatformHelper::saveQrcodeToPng takes.
    return {.qrcode = PlatformHelper::StringToByteArray(json["qrcode"].AsText()),
            .inviteCommonLink = ReadUrl(json["inviteCommonLink"]),
            .inviteOrrinmsgLink = ReadUrl(json["inviteOrrinmsgLink"]),
            .inviteFacebookLink = ReadUrl(json["inviteFacebookLink"]),
            .eachCampaignList = ReadList<AppInvitationCampaign>("eachCampaignList")(json),
            .stageCampaignList = ReadList<AppInvitationCampaignStage>("stageCampaignList")(json),
            .inviteMessage = json["inviteMessage"].AsText()};
}

// The enum goes out under its declared name, so renaming an enumerator changes what the SDK
// receives.
void Promotion::showPromotion(PromotionType promotionType, bool isForced, onPromotionView listener) {
    CallPromotion("showPromotion", {{"promotionType", EnumName(promotionType)}, {"isForced", isForced}},
                  ViewAnswers(listener));
}

void Promotion::showCustomContents(PromotionCustomType customType, std::string_view contentsKey,
                                   onPromotionView listener) {
    CallPromotion("showCustomContents", {{"customType", EnumName(customType)}, {"contentsKey", contentsKey}},
                  ViewAnswers(listener));
}

void Promotion::showNews(std::string_view menu, onPromotionView listener) {
    CallPromotion("showNews", {{"menu", menu}}, ViewAnswers(listener));
}

void Promotion::showOfferwall(onPromotionView listener) {
    CallPromotion("showOfferwall", {}, ViewAnswers(listener));
}

void Promotion::showExit(onPromotionView listener) {
    // This view waits for EXIT in place of the two playback events. With the default set,
    // popHandler would drop the EXIT event and the listener would never hear of it.
    CallPromotion("showExit", {}, ViewAnswers(listener, {"OPEN", "CLOSE", "EXIT"}));
}

void Promotion::showNativeReview() {
    CallPromotion("showNativeReview");
}

void Promotion::showUAShare(std::string_view inviteMessage, std::string_view inviteLink, onResult listener) {
    CallPromotion("showUAShare", {{"inviteMessage", inviteMessage}, {"inviteLink", inviteLink}}, Answer(listener));
}

OfferwallState Promotion::getOfferwallState() {
    // Taken from the immediate reply, so no listener is involved. Without a known state in the
    // reply the result is UNKNOWN.
    return ReadName(ToUpper(CallPromotion("getOfferwallState")["offerwallState"].AsText()), OfferwallState::UNKNOWN);
}

void Promotion::getViewInfo(PromotionCustomType customType, std::string_view contentsKey,
                            onPromotionViewInfo listener) {
    CallPromotion("getViewInfo", {{"customType", EnumName(customType)}, {"contentsKey", contentsKey}},
                  Answer(listener, ReadList<PromotionViewInfo>("viewInfoList")));
}

void Promotion::getBadgeInfo(onPromotionBadgeInfo listener) {
    CallPromotion("getBadgeInfo", {}, Answer(listener, ReadList<PromotionBadgeInfo>("badgeInfoList")));
}

void Promotion::getBannerInfo(PromotionCampaignType campaignType, PromotionBannerType bannerType,
                              onPromotionBannerInfo listener) {
    // The SDK is given the names in lower case here, whereas getBannerInfoString passes the
    // caller's text on as it is.
    AskForBanners("getBannerInfo", ToLower(EnumName(campaignType)), ToLower(EnumName(bannerType)), listener);
}

void Promotion::getBannerInfoString(std::string_view campaignType, std::string_view bannerType,
                                    onPromotionBannerInfo listener) {
    AskForBanners("getBannerInfoString", campaignType, bannerType, listener);
}

void Promotion::getAppInvitationData(onAppInvitationData listener) {
    // The record is built even when the result is a failure, so the listener should look at the
    // ResultAPI before it uses the data.
    CallPromotion("getAppInvitationData", {}, Answer(listener, ReadOne<AppInvitationData>("appInvitationData")));
}

void Promotion::getAppInvitationSenderInfo(onAppInvitationSenderInfo listener) {
    CallPromotion("getAppInvitationSenderInfo", {}, Answer(listener, ReadOne<AppInvitationSenderInfo>("senderInfo")));
}

void Promotion::setAdditionalInfo(std::string_view additionalInfo) {
    // The parameter bears the name of the method, not that of the argument.
    CallPromotion("setAdditionalInfo", {{"setAdditionalInfo", additionalInfo}});
}

ResultAPI Promotion::setEngagementReady(bool isReady) {
    // The result is part of the immediate reply and is returned instead of being handed to a
    // listener.
    return ResultAPI(CallPromotion("setEngagementReady", {{"isReady", isReady}})["resultAPI"]);
}

// The types are read without a change of case, unlike the events of views, and unknown names
// become EVENT_TYPE and BEGIN.
void Promotion::setEngagementListener(onEngagement listener) {
    auto type = [](const Json& answer) {
        return ReadName(answer["engagementEventType"], EngagementEventType::EVENT_TYPE);
    };
    auto state = [](const Json& answer) {
        return ReadName(answer["engagementEventState"], EngagementEventState::BEGIN);
    };
    Listener events = Answer(listener, type, state, [](const Json& answer) { return answer["param"]; });
    // Keeps the listener under Promotion and setEngagementHandler, the method name of the request
    // below, so a later call with another listener replaces it. popHandler passes Promotion events
    // to it only if they carry a handler number.
    events.stays = true;
    CallPromotion("setEngagementHandler", {}, events);
}

bool Promotion::processURI(std::string_view uri) {
    // The answer is found in the immediate reply under the method's own name.
    return CallPromotion("processURI", {{"URI", uri}})["processURI"].AsBool();
}

void Promotion::updatePromotionData() {
    CallPromotion("updatePromotionData");
}

}
