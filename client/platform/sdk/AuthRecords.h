#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Platform.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

// The records that the SDK's sign-in returns and takes. A member that is absent keeps its default.
namespace vanta::orrin {

struct ProfileInfo {
    // Below 1 there is no player.
    int64_t playerId = 0;
    std::string playerName;
    std::string playerImageUrl;

    static ProfileInfo Read(const Json& json);
};

// An identity provider. Without a user id it is not linked.
struct ProviderInfo {
    ProviderType providerType = ProviderType::GUEST;
    std::string providerUserId;

    static ProviderInfo Read(const Json& json);
};

struct PlayerInfo : ProfileInfo {
    // A secret, for the game's login server.
    std::string playerToken;
    // The device's id.
    std::string did;
    // Of two of a type the first wins.
    OrderedMap<ProviderType, ProviderInfo> providerInfoData;

    static PlayerInfo Read(const Json& json);
    // The first; GUEST without any.
    ProviderType GetProviderType() const;
};

// A notice of maintenance, or that the player is banned.
struct AuthV4MaintenanceInfo {
    std::string title;
    std::string message;
    std::string button;
    AuthV4MaintenanceActionType action{};
    std::string url;
    int32_t remainingTime = 0;
    std::string startDate;
    std::string endDate;

    static AuthV4MaintenanceInfo Read(const Json& json);
};

struct PermissionViewUnitData {
    std::string title;
    std::string contents;
    std::string nativePermissionName;
    PermissionViewPermissionCategory permissionCategory{};

    static PermissionViewUnitData Read(const Json& json);
};

struct PermissionViewData {
    std::string contents;
    std::vector<PermissionViewUnitData> permissions;
    std::vector<PermissionViewUnitData> commons;

    static PermissionViewData Read(const Json& json);
};

// What the screen of a conflict shows about one player.
struct ConflictSingleViewInfo {
    int64_t playerId = 0;
    OrderedMap<std::string, std::string> playerData;

    void setValue(std::string key, FormatValue value) { playerData.Set(std::move(key), Format("{0}", value)); }
    Json ToJSONObject() const;
};

// The rest is of the first generation.
struct Account {
    std::string vid;
    std::string uid;
    std::string did;
    std::string accessToken;

    static Account Read(const Json& json);
};

struct AuthInitResult {
    bool isAuthorized = false;
    LoginType loginType = LoginType::GUEST;
    std::string did;
    bool isPGSLogin = false;
    std::string playerName;
    std::string playerId;

    static AuthInitResult Read(const Json& json);
};

struct AuthMaintenanceInfo {
    std::string title;
    std::string message;
    std::string button;
    AuthMaintenanceActionType action = AuthMaintenanceActionType::DONE;
    std::string url;
    int32_t remainingTime = 0;

    static AuthMaintenanceInfo Read(const Json& json);
};

}
