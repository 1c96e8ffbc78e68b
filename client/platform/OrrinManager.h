#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "client/platform/sdk/ResultAPI.h"
#include "client/protocol/enums/Platform.h"

namespace vanta {

// Starts the publisher's SDK with the login scene: configures it, sets its sign-in up, and asks whether the game is
// under maintenance.
class OrrinManager : public SceneSingleton<OrrinManager> {
public:
    static constexpr std::string_view ORRIN_SERVER_ID = "KR1";

    std::string targetLanguage = "ko";

    OrrinAuthV4 OrrinAuthV4Type() const { return _orrinAuthV4Type; }
    // Also before it has started.
    bool CanOrrinLogin() const;
    // Nothing proceeds then until Setup is called again.
    bool HasSetupFailed() const { return _hasSetupFailed; }

    void Setup();
    void CheckMaintenance();

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("targetLanguage", &OrrinManager::targetLanguage);
    }

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void onAuthV4Setup(const orrin::ResultAPI& result);
    void OnMaintenanceChecked(const orrin::ResultAPI& result);
    Routine OfferRetry(orrin::ResultAPI failure);

    OrrinAuthV4 _orrinAuthV4Type = OrrinAuthV4::NONE;
    bool _hasSetupFailed = false;
};

}
