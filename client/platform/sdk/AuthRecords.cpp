#include "client/platform/sdk/AuthRecords.h"

#include "client/platform/sdk/ORRINEnginePlugin.h"

namespace vanta::orrin {

ProfileInfo ProfileInfo::Read(const Json& json) {
    return {json["playerId"].AsInt64(), json["playerName"].AsText(), json["playerImageUrl"].AsText()};
}

ProviderInfo ProviderInfo::Read(const Json& json) {
    return {static_cast<ProviderType>(json["providerType"].AsInt()), json["providerUserId"].AsText()};
}

PlayerInfo PlayerInfo::Read(const Json& json) {
    PlayerInfo player{ProfileInfo::Read(json), json["playerToken"].AsText(), json["did"].AsText()};
    for (const ProviderInfo& provider : ReadList<ProviderInfo>("providerInfoData")(json)) {
        player.providerInfoData.TryAdd(provider.providerType, provider);
    }
    return player;
}

ProviderType PlayerInfo::GetProviderType() const {
    return providerInfoData.Empty() ? ProviderType::GUEST : providerInfoData.begin()->first;
}

AuthV4MaintenanceInfo AuthV4MaintenanceInfo::Read(const Json& json) {
    return {.title = json["title"].AsText(),
            .message = json["message"].AsText(),
            .button = json["button"].AsText(),
            .action = static_cast<AuthV4MaintenanceActionType>(json["action"].AsInt()),
            .url = json["url"].AsText(),
            .remainingTime = json["remainingTime"].AsInt(),
            .startDate = json["startDate"].AsText(),
            .endDate = json["endDate"].AsText()};
}

PermissionViewUnitData PermissionViewUnitData::Read(const Json& json) {
    return {json["title"].AsText(), json["contents"].AsText(), json["nativePermissionName"].AsText(),
            static_cast<PermissionViewPermissionCategory>(json["permissionCategory"].AsInt())};
}

PermissionViewData PermissionViewData::Read(const Json& json) {
    return {json["contents"].AsText(), ReadList<PermissionViewUnitData>("permissions")(json),
            ReadList<PermissionViewUnitData>("commons")(json)};
}

Json ConflictSingleViewInfo::ToJSONObject() const {
    Json::Object data;
    for (const auto& [key, value] : playerData) data.push_back({key, value});
    return Json::Object{{"player_id", playerId}, {"game_data", std::move(data)}};
}

Account Account::Read(const Json& json) {
    return {json["vid"].AsText(), json["uid"].AsText(), json["did"].AsText(), json["accessToken"].AsText()};
}

AuthInitResult AuthInitResult::Read(const Json& json) {
    return {.isAuthorized = json["isAuthorized"].AsBool(),
            .loginType = FindEnumAnyCase<LoginType>(json["loginType"].AsText()).value_or(LoginType::GUEST),
            .did = json["did"].AsText(),
            .isPGSLogin = json["isPGSLogin"].AsBool(),
            .playerName = json["playerName"].AsText(),
            .playerId = json["playerId"].AsText()};
}

AuthMaintenanceInfo AuthMaintenanceInfo::Read(const Json& json) {
    return {.title = json["title"].AsText(),
            .message = json["message"].AsText(),
            .button = json["button"].AsText(),
            .action = ReadName(json["action"], AuthMaintenanceActionType::DONE),
            .url = json["url"].AsText(),
            .remainingTime = json["remainingTime"].AsInt()};
}

}
