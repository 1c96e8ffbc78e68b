#include "client/platform/sdk/AuthV4.h"

#include "engine/base/Strings.h"

namespace vanta::orrin {
namespace {

Json CallAuthV4(std::string_view method, Json::Object parameters = {}, Listener listener = {}) {
    return ORRINEnginePlugin::callNative("AuthV4", method, std::move(parameters), std::move(listener));
}

Listener PlayerAnswer(AuthV4::onAuthV4SignIn listener) {
    return Answer(std::move(listener), ReadOptional<PlayerInfo>("playerInfo"));
}

void CallHelper(std::string_view method, Json::Object parameters, AuthV4::onAuthV4SignIn listener) {
    ORRINEnginePlugin::callNative("AuthV4Helper", method, std::move(parameters), PlayerAnswer(std::move(listener)));
}

Json Configure(std::string_view method, Json::Object parameters = {}) {
    return ORRINEnginePlugin::callNative("Configuration", method, std::move(parameters));
}

Json::Object Of(ProviderType providerType) {
    return {{"providerType", EnumName(providerType)}};
}

std::vector<ProviderType> ReadProviders(const Json& names) {
    std::vector<ProviderType> providers;
    for (const Json& name : names.Items()) providers.push_back(AuthV4::getProviderType(name));
    return providers;
}

Listener NoticesAnswer(AuthV4::onAuthV4Maintenance listener) {
    return Answer(std::move(listener), ReadList<AuthV4MaintenanceInfo>("AuthV4MaintenanceInfoList"));
}

Listener DismissAnswer(AuthV4::onAuthV4DialogDismiss listener) {
    if (!listener) return {};
    return {[listener](const Json& answer) { listener(answer["isDismiss"].AsBool()); }};
}

}

void AuthV4::setup(onAuthV4Setup listener) {
    auto isAuto = [](const Json& answer) { return answer["isAutoSignIn"].AsBool(); };
    auto did = [](const Json& answer) { return answer["did"].AsText(); };
    auto providers = [](const Json& answer) { return ReadProviders(answer["providerTypeList"]); };
    CallAuthV4("setup", {}, Answer(listener, isAuto, did, providers));
}

bool AuthV4::isAutoSignIn() {
    return CallAuthV4("isAutoSignIn")["isAutoSignIn"].AsBool();
}

void AuthV4::signIn(ProviderType providerType, onAuthV4SignIn listener) {
    CallAuthV4("signIn", Of(providerType), PlayerAnswer(listener));
}

void AuthV4::showSignIn(onAuthV4SignIn listener) {
    CallAuthV4("showSignIn", {}, PlayerAnswer(listener));
}

void AuthV4::signOut(onResult listener) {
    CallAuthV4("signOut", {}, Answer(listener));
}

PlayerInfo AuthV4::getPlayerInfo() {
    return PlayerInfo::Read(CallAuthV4("getPlayerInfo")["getPlayerInfo"]);
}

bool AuthV4::getAgeGateU13() {
    return CallAuthV4("getAgeGateU13")["ageGateU13"].AsBool();
}

void AuthV4::reset() {
    CallAuthV4("reset");
}

void AuthV4::connect(ProviderType providerType, onAuthV4SignIn listener) {
    CallAuthV4("connect", Of(providerType), Answer(listener, ReadOptional<PlayerInfo>("conflictPlayer")));
}

void AuthV4::disconnect(ProviderType providerType, onResult listener) {
    CallAuthV4("disconnect", Of(providerType), Answer(listener));
}

void AuthV4::checkProvider(ProviderType providerType, onDeviceProviderInfo listener) {
    CallAuthV4("checkProvider", Of(providerType), Answer(listener, ReadOne<ProviderInfo>("providerInfo")));
}

void AuthV4::setProviderChangedListener(onDeviceProviderInfo listener) {
    Listener changes = Answer(listener, ReadOne<ProviderInfo>("providerInfo"));
    changes.stays = true;
    CallAuthV4("setProviderChangedListener", {}, changes);
}

void AuthV4::getProviderFriendsList(ProviderType providerType, onGetProviderFriendsList listener) {
    auto provider = [](const Json& answer) { return getProviderType(answer["providerType"]); };
    auto friends = [](const Json& answer) {
        OrderedMap<std::string, int64_t> ids;
        for (const auto& [userId, playerId] : answer["providerUserIdList"].Members()) {
            ids.Set(userId, playerId.AsInt64());
        }
        return ids;
    };
    CallAuthV4("getProviderFriendsList", Of(providerType), Answer(listener, provider, friends));
}

void AuthV4::selectConflict(int64_t selectedPlayerId, onAuthV4SignIn listener) {
    CallAuthV4("selectConflict", {{"selectedPlayerId", selectedPlayerId}}, PlayerAnswer(listener));
}

void AuthV4::showConflictSelection(Json currentPlayerData, Json conflictPlayerData, onAuthV4SignIn listener) {
    CallAuthV4("showConflictSelection",
               {{"currentPlayerData", currentPlayerData}, {"conflictPlayerData", conflictPlayerData}},
               PlayerAnswer(listener));
}

void AuthV4::resolveConflict(onResult listener) {
    CallAuthV4("resolveConflict", {}, Answer(listener));
}

void AuthV4::checkMaintenance(bool isShow, onAuthV4Maintenance listener) {
    CallAuthV4("checkMaintenance", {{"isShow", isShow}}, NoticesAnswer(listener));
}

void AuthV4::checkBlacklist(bool isShow, onAuthV4Maintenance listener) {
    CallAuthV4("checkBlacklist", {{"isShow", isShow}}, NoticesAnswer(listener));
}

void AuthV4::getProfile(const std::vector<int64_t>& playerIdList, onAuthV4GetProfile listener) {
    Json::List ids;
    for (int64_t id : playerIdList) ids.push_back(std::to_string(id));
    CallAuthV4("getProfile", {{"playerIdList", ids}}, Answer(listener, ReadList<ProfileInfo>("profileInfoList")));
}

void AuthV4::requestPermissionViewData(onAuthV4RequestPermissionViewData listener) {
    CallAuthV4("requestPermissionViewData", {}, Answer(listener, ReadOptional<PermissionViewData>("data")));
}

void AuthV4::showProfile(int64_t playerId, onResult listener) {
    CallAuthV4("showProfile", {{"playerId", playerId}}, Answer(listener));
}

void AuthV4::showInquiry(onResult listener) {
    CallAuthV4("showInquiry", {}, Answer(listener));
}

void AuthV4::showMyInquiry(onResult listener) {
    CallAuthV4("showMyInquiry", {}, Answer(listener));
}

void AuthV4::showChatbotInquiry(std::string_view additionalInfo, onResult listener) {
    CallAuthV4("showChatbotInquiry", {{"additionalInfo", ReplaceAll(additionalInfo, "\"", "\\\"")}}, Answer(listener));
}

void AuthV4::showTerms(onResult listener) {
    CallAuthV4("showTerms", {}, Answer(listener));
}

void AuthV4::showAdultConfirm(onResult listener) {
    CallAuthV4("showAdultConfirm", {}, Answer(listener));
}

void AuthV4::showDeviceManagement(onResult listener) {
    CallAuthV4("showDeviceManagement", {}, Answer(listener));
}

void AuthV4::showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener) {
    CallAuthV4("showGameCenterLoginCancelDialog", {}, DismissAnswer(listener));
}

std::vector<ProviderType> AuthV4::Helper::getIDPList() {
    return ReadProviders(ORRINEnginePlugin::callNative("AuthV4Helper", "getIDPList")["idpList"]);
}

void AuthV4::Helper::syncAccount(ProviderType providerType, onAuthV4Helper listener) {
    CallHelper("syncAccount", Of(providerType), listener);
}

void AuthV4::Helper::connect(ProviderType providerType, onAuthV4Helper listener) {
    CallHelper("connect", Of(providerType), listener);
}

void AuthV4::Helper::disconnect(ProviderType providerType, onAuthV4Helper listener) {
    CallHelper("disconnect", Of(providerType), listener);
}

void AuthV4::Helper::signIn(onAuthV4Helper listener) {
    CallHelper("signIn", {}, listener);
}

void AuthV4::Helper::signOut(onAuthV4Helper listener) {
    CallHelper("signOut", {}, listener);
}

void AuthV4::Helper::switchAccount(onAuthV4Helper listener) {
    CallHelper("switchAccount", {}, listener);
}

void AuthV4::Helper::showConflict(onAuthV4Helper listener) {
    CallHelper("showConflict", {}, listener);
}

void AuthV4::Helper::showConflict(const ConflictSingleViewInfo& viewInfo, onAuthV4Helper listener) {
    CallHelper("showConflict", {{"playerData", viewInfo.ToJSONObject()}}, listener);
}

void AuthV4::Helper::resolveConflict(onAuthV4Helper listener) {
    CallHelper("resolveConflict", {}, listener);
}

void AuthV4::Helper::showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener) {
    ORRINEnginePlugin::callNative("AuthV4Helper", "showGameCenterLoginCancelDialog", {}, DismissAnswer(listener));
}

void AuthV4::Helper::showLeaderboard(onAuthV4Helper listener) {
    CallHelper("showLeaderboard", {}, listener);
}

void AuthV4::Helper::leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score, onAuthV4Helper listener) {
    CallHelper("leaderboardsSubmitScore", {{"leaderboardId", leaderboardId}, {"score", score}}, listener);
}

void AuthV4::Helper::showAchievements(onAuthV4Helper listener) {
    CallHelper("showAchievements", {}, listener);
}

void AuthV4::Helper::achievementsReveal(std::string_view achievementId, onAuthV4Helper listener) {
    CallHelper("achievementsReveal", {{"achievementId", achievementId}}, listener);
}

void AuthV4::Helper::achievementsUnlock(std::string_view achievementId, onAuthV4Helper listener) {
    CallHelper("achievementsUnlock", {{"achievementId", achievementId}}, listener);
}

void AuthV4::Helper::achievementsIncrement(std::string_view achievementId, int32_t value, onAuthV4Helper listener) {
    const char* idName = listener ? "incrementalAchievementId" : "achievementId";
    CallHelper("achievementsIncrement", {{idName, achievementId}, {"value", value}}, listener);
}

void Auth::showLoginSelection(Json currentData, Json selectData, onAuthLogin listener) {
    auto type = [](const Json& answer) { return ReadName(answer["loginType"], LoginType::GUEST); };
    ORRINEnginePlugin::callNative(
        "Auth", "showLoginSelection", {{"currentData", currentData}, {"selectData", selectData}},
        Answer(listener, type, ReadOne<Account>("currentAccount"), ReadOne<Account>("usedAccount")));
}

std::string Configuration::getAppId() {
    return Configure("getAppId")["getAppId"].AsText();
}

ZoneType Configuration::getZone() {
    return ReadName(Configure("getZone")["getZone"], ZoneType::SANDBOX);
}

void Configuration::setOrrinCertificationKey(std::string_view key) {
    Configure("setOrrinCertificationKey", {{"appKey", key}});
}

void Configuration::setServerId(std::string_view serverId) {
    Configure("setServerId", {{"setServerId", serverId}});
}

std::string Configuration::setGameLanguage(std::string_view language) {
    return Configure("setGameLanguage", {{"setGameLanguage", language}})["setGameLanguage"].AsText();
}

void Configuration::setAgeGateU13(bool isAgeGateU13) {
    Configure("setAgeGateU13", {{"setAgeGateU13", isAgeGateU13}});
}

}
