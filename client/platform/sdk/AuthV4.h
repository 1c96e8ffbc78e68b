/*
 * Declares the account calls of the SDK, a remnant of an older login and a few settings as static
 * functions in structs without data, so callers need no object and these types keep no state.
 * Operations with an outcome to wait for take a std::function and deliver it there, beginning with
 * a ResultAPI in each listener but the dialog's, which gets a single bool. Plain questions and
 * settings have no listener and return directly. After an operation of the first kind, the caller
 * continues in its listener and not on the next line.
 */
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/platform/sdk/AuthRecords.h"
#include "client/platform/sdk/ORRINEnginePlugin.h"

namespace vanta::orrin {

// The SDK's sign-in, and its screens about the account. A call that fails still calls its listener.
struct AuthV4 {
    using onAuthV4Setup = std::function<void(const ResultAPI&, bool isAutoSignIn, const std::string& did,
                                             const std::vector<ProviderType>& providerTypeList)>;
    using onAuthV4SignIn = std::function<void(const ResultAPI&, const std::optional<PlayerInfo>&)>;
    using onAuthV4GetProfile = std::function<void(const ResultAPI&, const std::vector<ProfileInfo>&)>;
    using onDeviceProviderInfo = std::function<void(const ResultAPI&, const ProviderInfo&)>;
    using onAuthV4Maintenance = std::function<void(const ResultAPI&, const std::vector<AuthV4MaintenanceInfo>&)>;
    // With the players' ids by their ids at the provider.
    using onGetProviderFriendsList =
        std::function<void(const ResultAPI&, ProviderType, const OrderedMap<std::string, int64_t>&)>;
    using onAuthV4RequestPermissionViewData =
        std::function<void(const ResultAPI&, const std::optional<PermissionViewData>&)>;
    using onAuthV4DialogDismiss = std::function<void(bool isDismiss)>;

    // GUEST for any text that is not exactly a name.
    static ProviderType getProviderType(const Json& name) { return ReadName(name, ProviderType::GUEST); }

    // The id and the provider list are passed by reference, so a listener that needs them after it
    // returns has to copy them.
    static void setup(onAuthV4Setup listener);
    // Answers directly, while setup hands a flag of the same name to its listener.
    static bool isAutoSignIn();
    // The player is an optional: the listener has to check that there is one before it reads it.
    static void signIn(ProviderType providerType, onAuthV4SignIn listener);
    static void showSignIn(onAuthV4SignIn listener);
    static void signOut(onResult listener);
    // Returned by value and not as an optional, so the type alone cannot tell a caller that there
    // is no player.
    static PlayerInfo getPlayerInfo();
    // The setter of the same name belongs to Configuration.
    static bool getAgeGateU13();
    static void reset();

    // The listener gets the player who has that provider already, if there is one.
    static void connect(ProviderType providerType, onAuthV4SignIn listener);
    // Reports a result only, whereas Helper::disconnect hands its listener an optional player as
    // well.
    static void disconnect(ProviderType providerType, onResult listener);
    static void checkProvider(ProviderType providerType, onDeviceProviderInfo listener);
    // The listener is notified of every change from now on.
    static void setProviderChangedListener(onDeviceProviderInfo listener);
    // The map leads from the provider's textual id to the player's 64-bit number; the opposite
    // lookup has to walk through it.
    static void getProviderFriendsList(ProviderType providerType, onGetProviderFriendsList listener);
    static void selectConflict(int64_t selectedPlayerId, onAuthV4SignIn listener);
    static void showConflictSelection(Json currentPlayerData, Json conflictPlayerData, onAuthV4SignIn listener);
    static void resolveConflict(onResult listener);

    // With `isShow` the SDK shows the notice by itself.
    static void checkMaintenance(bool isShow, onAuthV4Maintenance listener);
    // Shares the listener type of checkMaintenance, so its entries also arrive as
    // AuthV4MaintenanceInfo.
    static void checkBlacklist(bool isShow, onAuthV4Maintenance listener);
    static void getProfile(const std::vector<int64_t>& playerIdList, onAuthV4GetProfile listener);
    static void requestPermissionViewData(onAuthV4RequestPermissionViewData listener);

    static void showProfile(int64_t playerId, onResult listener);
    static void showInquiry(onResult listener);
    static void showMyInquiry(onResult listener);
    static void showChatbotInquiry(std::string_view additionalInfo, onResult listener);
    static void showTerms(onResult listener);
    static void showAdultConfirm(onResult listener);
    static void showDeviceManagement(onResult listener);
    static void showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener);

    // Links and unlinks identity providers, and talks to their own services.
    struct Helper {
        using onAuthV4Helper = onAuthV4SignIn;

        static std::vector<ProviderType> getIDPList();
        static void syncAccount(ProviderType providerType, onAuthV4Helper listener);
        static void connect(ProviderType providerType, onAuthV4Helper listener);
        static void disconnect(ProviderType providerType, onAuthV4Helper listener);
        // Takes no provider, unlike AuthV4::signIn.
        static void signIn(onAuthV4Helper listener);
        static void signOut(onAuthV4Helper listener);
        static void switchAccount(onAuthV4Helper listener);
        static void showConflict(onAuthV4Helper listener);
        static void showConflict(const ConflictSingleViewInfo& viewInfo, onAuthV4Helper listener);
        static void resolveConflict(onAuthV4Helper listener);
        static void showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener);

        static void showLeaderboard(onAuthV4Helper listener);
        // The default listener is an empty std::function, which throws std::bad_function_call when
        // invoked, so it must be tested before use. The default lets a caller send a score without
        // handling the result.
        static void leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score,
                                            onAuthV4Helper listener = {});
        static void showAchievements(onAuthV4Helper listener);
        static void achievementsReveal(std::string_view achievementId, onAuthV4Helper listener = {});
        static void achievementsUnlock(std::string_view achievementId, onAuthV4Helper listener = {});
        static void achievementsIncrement(std::string_view achievementId, int32_t value, onAuthV4Helper listener = {});
    };
};

// What is still used of the first generation.
struct Auth {
    using onAuthLogin =
        std::function<void(const ResultAPI&, LoginType, const Account& currentAccount, const Account& usedAccount)>;

    // Both accounts have the same type, so a listener that swaps them still compiles: the current
    // one comes first, then the used one.
    static void showLoginSelection(Json currentData, Json selectData, onAuthLogin listener);
};

// Settings pass as plain values, with no listener that could report a failure.
struct Configuration {
    static std::string getAppId();
    static ZoneType getZone();
    static void setOrrinCertificationKey(std::string_view key);
    static void setServerId(std::string_view serverId);
    // Returns a text, unlike the other setters here.
    static std::string setGameLanguage(std::string_view language);
    static void setAgeGateU13(bool isAgeGateU13);
};

}
