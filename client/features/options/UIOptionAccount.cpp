/*
 * Fills the account page and carries out what its buttons ask for. A request to the SDK is
 * answered in a callback that may come after the page is gone, so the callbacks for linking and
 * unlinking hold the player's id instead of the view. ChangeSignedInPlayer compares that id before
 * it touches the stored login, and RefreshOpenView then updates whichever option window is open.
 * Signing out and unlinking are counted in login.requests from before the call until its reply, so
 * that each can take account of the other.
 */
#include "client/features/options/UIOptionAccount.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/options/UIOptionGradePopup.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/platform/PublisherPages.h"
#include "client/platform/sdk/AuthV4.h"
#include "client/platform/sdk/Promotion.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Account.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

using orrin::AuthV4;
using orrin::ResultAPI;

// Ids of system messages. The enumeration is unscoped so that they convert to the int that
// TellOfAccount takes.
enum AccountMessage {
    NotWhileFighting = 328,
    Linked = 2141,
    LinkedToAnother = 2142,
    LinkFailed = 2143,
    Unlinked = 2145,
    UnlinkFailed = 2148,
};

// These two are text keys and not ids, so they go through ShowSystemMessageLocalized.
constexpr std::string_view AccountIsChanging = "SystemMessage_AccountLink_Changing";
constexpr std::string_view GuestStays = "SystemMessage_Logout_Guest";

struct ProviderLook {
    ProviderType type;
    std::string_view name;
    std::string_view mark;
};
// Both Apple types share one name and one mark, which is why SetOrrinData goes through the table
// twice.
constexpr ProviderLook ProviderLooks[] = {
    {ProviderType::GUEST, "UI_SettingMenu_Guest", "btn_guest"},
    {ProviderType::FACEBOOK, "UI_SettingMenu_Facebook", "btn_facebook"},
    {ProviderType::GOOGLE, "UI_SettingMenu_Google", "btn_google"},
    {ProviderType::APPLE, "UI_SettingMenu_Apple", "btn_apple"},
    {ProviderType::SIGNIN_APPLE, "UI_SettingMenu_Apple", "btn_apple"},
};

void LogOut() {
    UIManager& ui = UIManager::Instance();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Asked on the answer and not on the click, as a fight may start while the popup is open.
    // Without a character there is no fight to wait for.
    if (pc && pc->IsBattleState()) return ui.ShowSystemMessage(NotWhileFighting);
    // While the question was open, the player may have become a guest.
    const LoginInfo& login = PermissionManager::Instance().GetLogininfo();
    if (!login.HasWayBack()) {
        // The same refusal has two reasons: while an unlinking is still unanswered the account is
        // changing, otherwise the player is a guest who has to stay.
        return ui.ShowSystemMessageLocalized(login.requests->unlinkings > 0 ? AccountIsChanging : GuestStays);
    }
    // Raised before the call, so that the count is right even if the reply comes at once.
    ++login.requests->signOuts;
    // The reply lowers the very counter that was raised here, without looking up the login again,
    // which may be another one by then.
    AuthV4::Helper::signOut([player = Ref<ZonePlayer>(ZonePlayer::Existing()), account = login.requests](
                                const ResultAPI& result, const auto&) {
        // Comes before the test of the result: a failed sign-out must not go on counting as one
        // under way.
        --account->signOuts;
        if (!result.isSuccess()) return;
        // Noted even if the player object is gone and the scene change below is skipped.
        account->isSignedOut = true;
        // Null once the zone was left by another way, also if the next one has been entered.
        if (player) SceneLoader::Instance().LogOut();
    });
}

void OnClickLogout() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_Logout", .body = "UI_Logout_1", .yes = "UI_Btn_Confirm", .no = "UI_Btn_Cancel", .onYes = LogOut});
}

void OnClickLobby() {
    if (Ref<UIOptionWindow> window = UIManager::Instance().GetActiveUI<UIOptionWindow>()) window->Close();
    HUDMenu::OnBtnLobby();
}

// The reply is handled by SceneLoader.
void OnClickSecession() {
    // The request leaves only on the confirming button. Nothing on this page changes by it.
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "UI_Account_delete_Title",
                        .body = "UI_Account_delete_Check",
                        .yes = "UI_Account_delete_Button",
                        .no = "UI_Btn_Cancel",
                        .onYes = [] { NetworkManager::Instance().Send(CS_ReserveLeaveAccount()); }});
}

void OnClickCommunity() {
    PublisherPages::ShowContents(PromotionCustomType::VIEW, "300071", "360364");
}

void OnClickCoupon() {
    orrin::Promotion::setAdditionalInfo(Format("{0}", Client::Account().ServerGroupId()));
    PublisherPages::ShowContents(PromotionCustomType::DIRECT, "204182", "272013");
}

// Stricter than the test in LogOut: a result that calls itself a success but has another code
// counts as a failure for linking and unlinking.
bool HasSucceeded(const ResultAPI& result) {
    return result.isSuccess() && result.code == orrin::Code::Success;
}

// Its button is hidden.
void OnClickGameGrade() {
    UIManager::Instance().ShowUI<UIOptionGradePopup>();
}

// Of what the SDK has answered. Whoever is back at the login by then has left the account, and the texts may be
// loading.
void TellOfAccount(int message) {
    if (!SceneLoader::Instance().IsLogin()) UIManager::Instance().ShowSystemMessage(message);
}

// What the next reconnect signs in with. False when somebody else has signed in meanwhile.
bool ChangeSignedInPlayer(int64_t playerId, const std::function<void(orrin::PlayerInfo&)>& change) {
    // Works on a copy, so the stored login changes only by SetLoginInfo, and stays untouched when
    // the ids differ.
    LoginInfo login = PermissionManager::Instance().GetLogininfo();
    if (login.orrinPlayerInfo.playerId != playerId) return false;
    change(login.orrinPlayerInfo);
    PermissionManager::Instance().SetLoginInfo(std::move(login));
    return true;
}

// It need not be the one that has asked.
void RefreshOpenView() {
    Ref<UIOptionWindow> window = UIManager::Find<UIOptionWindow>();
    // The same condition as in Init: a page that was not filled there is not refreshed here.
    if (window && UIOptionWindow::CanApply()) window->Account()->SetOrrinData();
}

}

void UIOptionAccount::Init() {
    FindPages<eAccountSubMenu>("account");
    // The pages are found in either case, but the buttons get their handlers and the labels their
    // data only when options can be applied.
    if (UIOptionWindow::CanApply()) InitAccount();
}

void UIOptionAccount::InitAccount() {
    // Handlers that need the view capture it, the others are free functions. The empty callbacks
    // of the terms and the inquiry mean that their results are ignored.
    const std::pair<std::string_view, std::function<void()>> Buttons[] = {
        {"btn_orrinplayidcopy", [this] { OnClickOrrinIDCopy(); }},
        {"btn_googlelogin", [this] { OnClickAccountLink(ProviderType::GOOGLE); }},
        {"btn_applelogin", [this] { OnClickAccountLink(ProviderType::SIGNIN_APPLE); }},
        {"btn_facebooklogin", [this] { OnClickAccountLink(ProviderType::FACEBOOK); }},
        {"btn_disconnect", [this] { OnClickDisconnect(); }},
        {"btn_coupon", OnClickCoupon},
        {"btn_community", OnClickCommunity},
        {"btn_policy", [] { AuthV4::showTerms([](const ResultAPI&) {}); }},
        {"btn_helpDesk", [] { AuthV4::showInquiry([](const ResultAPI&) {}); }},
        {"btn_security", PublisherPages::ShowDeviceManagement},
        {"btn_lobby", OnClickLobby},
        {"btn_logout", OnClickLogout},
        {"btn_accountdelete", OnClickSecession},
        {"btn_gamegrade", OnClickGameGrade},
    };
    // What most of them open takes a while to appear.
    for (const auto& [key, onClick] : Buttons) {
        OwnerUI()->SetButtonClickHandler(key, UIBaseFunction::OncePerDoubleTap(onClick));
    }
    SetData();
}

// SetOrrinData is a step of its own because a link or an unlinking changes only that part;
// RefreshOpenView calls it alone.
void UIOptionAccount::SetData() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    OwnerUI()->SetText("lbl_name", pc ? pc->GetDisplayName() : "-");
    OwnerUI()->SetText("lbl_serverName", Client::Account().ServerName());
    OwnerUI()->SetText("lbl_version", PermissionManager::Instance().ClientVersion);
    SetOrrinData();
}

void UIOptionAccount::SetOrrinData() {
    const LoginInfo& login = PermissionManager::Instance().GetLogininfo();
    int64_t playerId = login.orrinPlayerInfo.playerId;
    // Kept for the click handlers: OnClickAccountLink refuses by it, and onOrrinDisconnect passes
    // it to the SDK. It has to be read again after each change of the login.
    _providerType = login.GetProviderType();
    bool isGuest = _providerType == ProviderType::GUEST;
    // Ids count from 1, so 0 or a negative one is shown as a dash.
    OwnerUI()->SetText("lbl_uid", playerId < 1 ? "-" : Format("{0}", playerId));
    OwnerUI()->SetText("obj_guestguide",
                       Localization::Get(isGuest ? "SettingMenu_AcountLink_OFF" : "SettingMenu_AcountLink_ON"));
    // Without a provider a guest could not sign in again.
    for (auto key : {"btn_disconnect", "btn_logout"}) OwnerUI()->SetActive(key, !isGuest);

    // The dash remains only for a type that has no entry in ProviderLooks; a guest has one.
    OwnerUI()->SetText("txt_linkinfo", "-");
    // All marks go off before one goes on. In a single pass, APPLE would light btn_apple, and the
    // entry of SIGNIN_APPLE right after it would put it out again.
    for (const ProviderLook& look : ProviderLooks) Element<Button>(look.mark)->SetInteractable(false);
    for (const ProviderLook& look : ProviderLooks) {
        if (look.type != _providerType) continue;
        OwnerUI()->SetText("txt_linkinfo", Localization::Get(look.name));
        Element<Button>(look.mark)->SetInteractable(true);
    }
}

void UIOptionAccount::OnClickAccountLink(ProviderType provider) {
    // Compares by the order of the enumeration: what lies above GUEST is a linked provider, and a
    // second one is refused.
    if (_providerType > ProviderType::GUEST) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_AccountLink_Overlap");
    }
    // Remembered before the request, to tell in the reply whether the same player is still signed
    // in.
    int64_t playerId = PermissionManager::Instance().GetLogininfo().orrinPlayerInfo.playerId;
    AuthV4::Helper::connect(
        provider, [playerId](const ResultAPI& result, const std::optional<orrin::PlayerInfo>& linked) {
            // Tested before the general failure, which would otherwise swallow it and show the
            // vaguer message.
            if (result.code == orrin::Code::AuthV4ConflictPlayer) {
                return TellOfAccount(LinkedToAnother);
            }
            // A link must leave the player the same. A reply without a player, or with another id,
            // is treated as failed.
            if (!HasSucceeded(result) || !linked || linked->playerId != playerId) {
                return TellOfAccount(LinkFailed);
            }
            // Takes over the SDK's player as a whole, with its new provider. If someone else has
            // signed in, the reply is dropped without a message, since it would not concern them.
            if (!ChangeSignedInPlayer(playerId, [&](orrin::PlayerInfo& player) { player = *linked; })) return;
            RefreshOpenView();
            TellOfAccount(Linked);
        });
}

void UIOptionAccount::OnClickDisconnect() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_AccountLink_Disconnect_Title",
                                                    .body = "UI_AccountLink_Disconnect",
                                                    .yes = "UI_AccountLink_Disconnect_Button",
                                                    .no = "UI_Btn_Cancel",
                                                    .onYes = Guarded([this] { onOrrinDisconnect(); })});
}

void UIOptionAccount::onOrrinDisconnect() {
    const LoginInfo& login = PermissionManager::Instance().GetLogininfo();
    // A second question may stay open after the first one's answer, and would now be about the guest.
    if (login.GetProviderType() == ProviderType::GUEST) return TellOfAccount(Unlinked);
    // Signed out as a guest, the player would have lost the account.
    if (login.requests->IsLeaving()) return UIManager::Instance().ShowSystemMessageLocalized(AccountIsChanging);
    // Copied out now, since login refers to the stored one, which may have changed by the time of
    // the reply.
    int64_t playerId = login.orrinPlayerInfo.playerId;
    ++login.requests->unlinkings;
    AuthV4::Helper::disconnect(
        _providerType, [playerId, account = login.requests](const ResultAPI& result, const auto&) {
            // Lowered on failure too, or the unlinking would seem to be under way from then on.
            --account->unlinkings;
            if (!HasSucceeded(result)) return TellOfAccount(UnlinkFailed);
            // Its token and device id stay: a reconnect needs them.
            if (!ChangeSignedInPlayer(playerId, [](orrin::PlayerInfo& player) { player.providerInfoData.Clear(); }))
                return;
            RefreshOpenView();
            TellOfAccount(Unlinked);
        });
}

void UIOptionAccount::OnClickOrrinIDCopy() {
    // Copies the label's text, which is just what the player sees.
    Device::Instance().writeClipboard(Element<Label>("lbl_uid")->Text());
    UIManager::Instance().ShowPopup(
        PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_CopyToClipboard", "UI_Btn_Confirm", nullptr));
}

}
