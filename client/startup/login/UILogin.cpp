/*
 * Switches the login's panels, fills in progress and server details, and binds the buttons.
 * Control runs both ways: the public setters change what is shown, while clicks call LoginManager
 * to connect, enter the lobby, list servers or sign out. Init binds the handlers and sets the
 * starting state, and OnShow fills in the stored user id. The class has no fields; what it shows
 * is held by the widgets, which are found by their string keys.
 */
#include "client/startup/login/UILogin.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/net/PermissionManager.h"
#include "client/platform/PublisherPages.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/StartupPopups.h"
#include "client/startup/login/LocalVersionInfo.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/login/LoginServerConnector.h"
#include "client/startup/login/UIServerList.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"

namespace vanta {

REGISTER_KIND(UILogin);

namespace {

using eProduct = LocalVersionInfo::eProduct;

// None has no entry, so SetShowType(None) hides all of these panels.
constexpr std::pair<UILogin::eShowType, std::string_view> Panels[] = {
    {UILogin::eShowType::GameRating, "obj_gamerating"},
    {UILogin::eShowType::DownLoading, "obj_Loading"},
    {UILogin::eShowType::ConnectServer, "objConnectGroup"},
    {UILogin::eShowType::JoinLobby, "objJoinLobbyGroup"},
    {UILogin::eShowType::Real_ConnectServer, "obj_realconnetserver"},
};

// With the product that has each, besides that of the developers.
constexpr std::pair<std::string_view, eProduct> DevelopmentServers[] = {
    {"btnConnectDeveloperServer", eProduct::Develop},
    {"btnConnectQAServer", eProduct::QA},
    {"btnConnectInternalServer", eProduct::Internal},
    {"btnConnectDemoServer", eProduct::Stage},
};

// Empty input still connects, with an empty id and the default address and port.
void Connect(std::string_view input) {
    LoginManager::Instance().ConnectServer(LoginServerConnector::MakeLoginInfo(input));
}

void OnBtnJoinLobby() {
    SendFunnelLog(FunnelStep::LobbyEntered);
    LoginManager::Instance().JoinLobby();
}

void OnBtnSetting() {
    // A click does nothing until LoginManager reports that the resources are ready.
    if (LoginManager::Instance().IsReadyResource()) UIManager::Instance().ToggleUI<UIOptionWindow>();
}

// A guest has no way back into the account.
void OnBtnAccountChange() {
    // May run long after the click, once the player has confirmed. Existing can give null, in
    // which case there is nothing to sign out of.
    auto signOut = [] {
        if (LoginManager* login = LoginManager::Existing()) login->RealServerLogout();
    };
    // An account that can be recovered signs out at once; any other must first have the phrase
    // typed in.
    if (PermissionManager::Instance().GetLogininfo().HasWayBack()) return signOut();
    // The body is passed as localised text, unlike the title, phrase and button caption, which are
    // passed as keys.
    ShowTypedConfirmation({.title = "UI_LOGIN_GUEST_Delete_Title",
                           .body = Localization::Get("UI_LOGIN_GUEST_Delete_Desc"),
                           .phrase = "UI_LOGIN_GUEST_Delete_Typing",
                           .ignored = " .",
                           .yes = "UI_Common_Confirm",
                           .onConfirmed = signOut});
}

}

void UILogin::SetShowType(eShowType type) {
    // One pass shows the matching panel and hides the others, so two are never left on together.
    for (auto [panel, key] : Panels) SetActive(key, panel == type);
}

void UILogin::SetGameRatingAlpha(float alpha) {
    // Values outside the range are allowed: 1.3 is shown as 1 and -0.2 as 0.
    Element<FadeGroup>("obj_gamerating")->SetAlpha(std::clamp(alpha, 0.0f, 1.0f));
}

void UILogin::SetSlideInfo(float value, std::string_view text) {
    Element<Slider>("obj_downloadSlider")->SetValue(value);
    SetText("obj_downloadPer", text);
}

void UILogin::SetTotalSlideInfo(float value, std::string_view text, std::string_view percentText) {
    Element<Slider>("obj_downloadSliderTotal")->SetValue(value);
    SetText("obj_downloadText", text);
    SetText("obj_downloadPerTotal", percentText);
}

// The flag governs only the lobby button; the server's name is refreshed either way.
void UILogin::SetRealServer(bool show) {
    SetActive("btn_lobby", show);
    const AccountInfo& account = Client::Account();
    // Ids below 1 mean that no group is chosen. The placeholder is shown, and the busy marks stay
    // as they were.
    if (account.ServerGroupId() < 1) return SetText("txt_lastservername", Localization::Get("추천없음"));
    SetText("txt_lastservername", account.ServerName());
    // A group that is not in the list still has its name shown, but the busy marks are left alone.
    if (const ServerInfo* group = account.ServerGroups().Find(account.ServerGroupId())) ShowBusyType(group->busyType);
}

void UILogin::SetServerName(std::string_view name) {
    if (name.empty()) return;
    // Two labels carry the name; SetRealServer writes only the second.
    SetText("txtServerList", name);
    SetText("txt_lastservername", name);
}

void UILogin::SetEnableAccountChange(bool enable) {
    Element<Button>("btn_accountchange")->SetInteractable(enable);
}

void UILogin::Init() {
    // Builds a click handler for one tab. The tab is captured by value because the handler runs
    // after Init has returned.
    auto showList = [](UIServerList::eShowType tab) {
        return [tab] { LoginManager::Instance().ShowServerList(static_cast<int>(tab)); };
    };
    InitDevelopmentButtons();
    for (auto key : {"btnJoinLobby", "btn_lobby"}) SetButtonClickHandler(key, OnBtnJoinLobby);
    for (auto key : {"btnServerList", "btn_severlist"}) {
        SetButtonClickHandler(key, showList(UIServerList::eShowType::All));
    }
    for (auto key : {"btnSetting", "btnSettingReal"}) SetButtonClickHandler(key, OnBtnSetting);
    SetButtonClickHandler("btn_mysever", showList(UIServerList::eShowType::Character));
    SetButtonClickHandler("btn_security", PublisherPages::ShowDeviceManagement);
    SetButtonClickHandler("btn_accountchange", OnBtnAccountChange);

    // Until the setters say otherwise, the option and lobby buttons are hidden, the server counts
    // as idle and no connecting mark is shown.
    ShowOptionButton(false);
    SetActive("btn_lobby", false);
    ShowBusyType(eServerBusyType::Idle);
    SetServerConnecting(false);
}

void UILogin::OnShow() {
    // Runs at each showing, so text typed earlier is replaced by the stored id.
    Element<InputField>("inputID")->SetText(LoginServerConnector::GetIDAddress());
}

// Which server it is follows from the text alone.
void UILogin::InitDevelopmentButtons() {
    // The field is read at the click, not here, so the handler uses what has been typed by then.
    auto connectAsTyped = [this] { Connect(Element<InputField>("inputID")->Text()); };
    SetButtonClickHandler("btnConnectServer", connectAsTyped);
    for (auto [key, product] : DevelopmentServers) {
        // A QA build shows only btnConnectQAServer, while a Develop build shows all four.
        SetActive(key, LocalVersionInfo::ProductType == product || LocalVersionInfo::ProductType == eProduct::Develop);
        SetButtonClickHandler(key, connectAsTyped);
    }
    // The number only forms the button's key. Each handler reads playerName at the click and
    // passes it on as if it had been typed.
    for (int server = 1; server <= 4; ++server) {
        SetButtonClickHandler(Format("btn_Server{0}", server),
                              [] { Connect(LoginManager::Instance().GetOrrinInfo().playerName); });
    }
}

void UILogin::ShowOptionButton(bool show) {
    SetActive("btnSetting", show);
    SetActive("btnSettingReal", show);
}

void UILogin::ShowBusyType(eServerBusyType busyType) {
    // Any value other than Normal and Busy counts as idle, so exactly one of the three marks is
    // on.
    SetActive("obj_serveridle", busyType != eServerBusyType::Normal && busyType != eServerBusyType::Busy);
    SetActive("obj_servernomal", busyType == eServerBusyType::Normal);
    SetActive("obj_serverbusy", busyType == eServerBusyType::Busy);
}

}
