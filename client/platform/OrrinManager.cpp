/*
 * Starts the SDK as a chain of callbacks: OnStarted configures it and calls Setup, a successful
 * setup leads to the maintenance check, and a successful check sets the state to AUTHV4_FINISH.
 * _orrinAuthV4Type holds the step that was reached, and CanOrrinLogin is derived from it. A failed
 * setup breaks the chain, while a network failure of the check, or an invalid response, leads to a
 * popup that runs the check again.
 */
#include "client/platform/OrrinManager.h"

#include "client/core/ClientSettings.h"
#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/platform/sdk/AuthV4.h"
#include "client/platform/sdk/Promotion.h"

namespace vanta {

REGISTER_KIND(OrrinManager);

namespace {

using namespace orrin;

Json Describe(const Json& account, std::string_view name, int level) {
    return Json::Object{{"vid", Account::Read(account).vid}, {"data", Json::Object{{"Name", name}, {"Level", level}}}};
}

void onEngagementCB(const ResultAPI&, EngagementEventType eventType, EngagementEventState, const Json& param) {
    if (eventType != EngagementEventType::AUTH_LOGIN_VIEW || param["loginType"].AsText() != "SELECT") return;
    Auth::showLoginSelection(Describe(param["currentAccount"], "currentName", 10),
                             Describe(param["usedAccount"], "usedName", 11), [](const auto&...) {});
}

}

// NONE and AUTHV4_FINISH both give true. A failed setup leaves the state at AUTHV4_SETUP, so the
// answer then stays false.
bool OrrinManager::CanOrrinLogin() const {
    return _orrinAuthV4Type != OrrinAuthV4::AUTHV4_SETUP && _orrinAuthV4Type != OrrinAuthV4::AUTHV4_CHECKMAINTENANCE;
}

void OrrinManager::Setup() {
    _orrinAuthV4Type = OrrinAuthV4::AUTHV4_SETUP;
    _hasSetupFailed = false;
    AuthV4::setup(Guarded([this](const ResultAPI& result, const auto&...) { onAuthV4Setup(result); }));
}

void OrrinManager::CheckMaintenance() {
    AuthV4::checkMaintenance(true,
                             Guarded([this](const ResultAPI& result, const auto&) { OnMaintenanceChecked(result); }));
}

void OrrinManager::OnCreated() {
    ORRINEnginePlugin::InitPlugin();
}

void OrrinManager::OnStarted() {
    Configuration::setOrrinCertificationKey(ClientSettings::Instance().certificationKey);
    Configuration::setServerId(ORRIN_SERVER_ID);
    Configuration::setAgeGateU13(false);
    Configuration::setGameLanguage(targetLanguage);
    Promotion::setEngagementListener(onEngagementCB);
    Setup();
}

void OrrinManager::onAuthV4Setup(const ResultAPI& result) {
    _hasSetupFailed = !result.isSuccess();
    if (_hasSetupFailed) return;
    _orrinAuthV4Type = OrrinAuthV4::AUTHV4_CHECKMAINTENANCE;
    CheckMaintenance();
}

// Of any other failure the SDK has shown a notice of its own.
void OrrinManager::OnMaintenanceChecked(const ResultAPI& result) {
    // After a failure the state stays at AUTHV4_CHECKMAINTENANCE, which keeps CanOrrinLogin false
    // until a later check succeeds.
    if (result.isSuccess()) {
        _orrinAuthV4Type = OrrinAuthV4::AUTHV4_FINISH;
    } else if (result.code == Code::AuthV4NetworkError || result.code == Code::AuthV4InvalidResponseData) {
        StartRoutine(OfferRetry(result));
    }
}

// The result is taken by value because the routine outlives the callback that started it; a
// reference could dangle once the first co_await has suspended.
Routine OrrinManager::OfferRetry(ResultAPI failure) {
    co_await Until([] { return GameWindows::Get().Initialized() && !GameScenes::Get().IsBeforeContent(); });
    // A repeated check that fails in the same way ends up here again, so the offer recurs until
    // one succeeds or fails otherwise.
    auto retry = Guarded([this] { CheckMaintenance(); });
    // A popup that cannot be shown is dismissed at once.
    auto retrySoon = Guarded([this, retry] { CallLater("retry", 1, retry); });
    // Both codes follow the message: code 3 with errorCode 7 gives "(QX3-7)" after it.
    std::string body = Format("{0}(QX{1}-{2})", Localization::Get("SystemMessage_OrrinStore_Fail_Network_Error"),
                              static_cast<int>(failure.code), static_cast<int>(failure.errorCode));
    GameWindows::Get().ShowPopup(PopupOKParam{.title = Localization::Get("UI_Orrin_Basic_PopUp_Title"),
                                              .body = body,
                                              .OK = Localization::Get("UI_Btn_Confirm"),
                                              .onOK = retry,
                                              .onDismissed = retrySoon});
}

}
