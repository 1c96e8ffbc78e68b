/*
 * Edits a guild's settings on a local copy and sends the differences in one action. Three copies
 * share the work: _settingInfo is what the guild has, _displayInfo takes the edits, and _sentInfo
 * remembers what went out last. Input handlers check a value, write it to _displayInfo and call
 * ShowSettings, which redraws the popup and enables Apply only if IsOptionChanged. OnBtnApply
 * sends, and a successful reply reaches TakeOverSaved, which brings the copies together again
 * without losing newer edits.
 */
#include "client/features/guild/popups/UIGuildOptionsPopup.h"

#include <utility>

#include "client/core/text/PlainText.h"
#include "client/data/VantaCommon.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/joining/AskPassword.h"
#include "client/features/guild/popups/GuildTexts.h"
#include "client/features/guild/popups/UIGuildPositionInfoPopup.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIGuildOptionsPopup, "UI/Guild/UIGuildOptionsPopup.prefab");

namespace {

// The keypad hands over an int, in which leading zeros are lost: 0042 is 42 and is turned down,
// and the lowest password taken is 1000.
constexpr int LeastPassword = 1000;

// In letters: of ASCII alone, and of others alone.
struct TextLimits {
    int mostAscii;
    int mostOther;
    int leastAscii;
    int leastOther;

    bool Allow(std::string_view text) const {
        return VantaCommon::IsStringLengthValid(text, mostAscii, mostOther, leastAscii, leastOther);
    }
};

// Up to 32 ASCII letters or 16 others, and at least 2 or 1. Titles below allow 4 to 16 ASCII
// letters or 2 to 8 others, so in both one other letter takes the room of two ASCII ones.
constexpr TextLimits IntroductionLimits{32, 16, 2, 1};
constexpr TextLimits TitleLimits{16, 8, 4, 2};

struct JoinTypeKeys {
    eGuildJoinType type;
    std::string_view toggle;
    std::string_view label;
    // Marks the one that the guild has.
    std::string_view current;
};

constexpr JoinTypeKeys JoinTypes[] = {
    {eGuildJoinType::AutoJoin, "AutoJoin", "txt_autojoin", "obj_current_autojoin"},
    {eGuildJoinType::NeedAccept, "NeedAccept", "txt_needaccept", "obj_current_needaccept"},
    {eGuildJoinType::Password, "Password", "txt_password", "obj_current_password"},
    {eGuildJoinType::Disable, "Disable", "txt_disable", "obj_current_disable"},
};

void AskForText(std::string_view body, std::string_view placeholder, int byteLengthLimit,
                std::function<void(const std::string&)> onText) {
    PopupInputFieldParam question;
    question.title = "UI_MainMenu_Guild";
    question.body = body;
    question.placehold = placeholder;
    question.byteLengthLimit = byteLengthLimit;
    question.onYesWithString = std::move(onText);
    UIManager::Instance().ShowPopup(std::move(question));
}

void Warn(std::string_view body, std::function<void()> onYes, std::string_view yes = {}, std::string_view no = {}) {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "OBRANTIX_IVENTORY_BAG_WARNING",
                                                    .body = std::string(body),
                                                    .yes = std::string(yes),
                                                    .no = std::string(no),
                                                    .onYes = std::move(onYes)});
}

void Tell(std::string_view key) {
    UIManager::Instance().ShowSystemMessageLocalized(key);
}

}

void UIGuildOptionsPopup::RefreshContents() {
    _settingInfo = GuildManager::Instance().GetMyGuild().GetSettingInfo();
    // All three copies become equal, so nothing counts as changed, whether or not a save is still
    // awaited.
    _sentInfo = _displayInfo = _settingInfo;
    ShowSettings();
}

void UIGuildOptionsPopup::TakeOverSaved() {
    _settingInfo = GuildManager::Instance().GetMyGuild().GetSettingInfo();
    auto renew = [this](auto GuildSettingInfo::* setting) {
        // A field that still shows what was sent takes the guild's new value. If B was sent and
        // the player has typed C since, C differs from B and stays, to be applied later.
        if (_displayInfo.*setting != _sentInfo.*setting) return;
        _displayInfo.*setting = _sentInfo.*setting = _settingInfo.*setting;
    };
    // Each setting is listed by hand, here and in OnBtnApply; one that is missing there would not
    // be sent.
    renew(&GuildSettingInfo::JoinType);
    renew(&GuildSettingInfo::Introduce);
    renew(&GuildSettingInfo::masterTitle);
    renew(&GuildSettingInfo::viceTitle);
    renew(&GuildSettingInfo::memberTitle);
    renew(&GuildSettingInfo::tempPassword);
    ShowSettings();
}

void UIGuildOptionsPopup::Init() {
    IsUseBackButton = true;
    for (const JoinTypeKeys& keys : JoinTypes) {
        SetToggleChangeHandler(keys.toggle, [this, type = keys.type](bool isOn) {
            if (isOn) OnJoinType(type);
        });
    }
    SetButtonClickHandler("btn_introduce", [this] { OnBtnIntroduce(); });
    SetButtonClickHandler("btn_title_master", [this] { OnBtnTitle(&GuildSettingInfo::masterTitle); });
    SetButtonClickHandler("btn_title_vicemaster", [this] { OnBtnTitle(&GuildSettingInfo::viceTitle); });
    SetButtonClickHandler("btn_title_member", [this] { OnBtnTitle(&GuildSettingInfo::memberTitle); });
    SetButtonClickHandler("MemberTipBut", [] { UIManager::Instance().ShowUI<UIGuildPositionInfoPopup>(nullptr); });
    SetButtonClickHandler("OptionApplyBut", [this] { OnBtnApply(); });
    SetButtonClickHandler("OptionRevertBut", [this] { OnBtnRevert(); });
    SetButtonClickHandler("DissolveBut", [this] { OnBtnDismiss(); });
    SetButtonClickHandler("btn_close", [this] { OnBtnClose(); }, eUISoundType::closeBtnClick);
}

void UIGuildOptionsPopup::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildUpdate, [] {
        // The player may have handed the guild over. What this popup has asked goes with it.
        if (!GuildManager::Instance().AmI_Master()) UIManager::Instance().ClosePopupUI();
    });
    ListenWhileShown(guild.OnGuildAction, [this](const SC_GuildAction& action) {
        // After a failure the edits stay. Once _saving is no longer awaited they are compared with
        // _settingInfo again, which brings Apply back for another try.
        if (action.result != ePacketCommonResult::Success) return ShowSettings();
        if (action.type == eGuildActionType::SettingChange) TakeOverSaved();
    });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { ShowSettings(); });
    RefreshContents();
}

// As the close button does: what is not saved is not dropped without a question.
void UIGuildOptionsPopup::OnStackBackBtn(BackButton& back) {
    back = {false, false};
    OnBtnClose();
}

void UIGuildOptionsPopup::ShowSettings() {
    ShowJoinTypes();
    SetText("txt_introduce", PlainText(_displayInfo.Introduce));
    SetActive("obj_introduce_nointroduce", _displayInfo.Introduce.empty());
    SetText("txt_title_master", PlainText(_displayInfo.masterTitle));
    SetText("txt_title_vicemaster", PlainText(_displayInfo.viceTitle));
    SetText("txt_title_member", PlainText(_displayInfo.memberTitle));
    Element<Button>("OptionApplyBut")->SetInteractable(IsOptionChanged());
}

void UIGuildOptionsPopup::ShowJoinTypes() {
    const Color Chosen = Color::FromBytes(255, 225, 161);
    const Color Other = Color::FromBytes(159, 159, 159);
    for (const JoinTypeKeys& keys : JoinTypes) {
        bool isCurrent = keys.type == _settingInfo.JoinType;
        bool isChosen = keys.type == _displayInfo.JoinType;
        // Set silently so that a redraw does not run the handler from Init, which with Password
        // chosen would open the keypad again.
        if (isChosen) Element<Toggle>(keys.toggle)->SetOnSilently(true);
        SetActive(keys.current, isCurrent);
        // The guild's own type keeps the default color even when it is also the chosen one; only a
        // choice not saved yet gets the highlight.
        Element<Label>(keys.label)->SetColor(isCurrent ? Color() : isChosen ? Chosen : Other);
    }
}

void UIGuildOptionsPopup::OnJoinType(eGuildJoinType type) {
    if (type == eGuildJoinType::Password) {
        AskPassword(Guarded([this](int input) { OnPWKeypadEnd(input); }));
        // It is chosen once there is a password: the keypad may close without one.
        return ShowJoinTypes();
    }
    _displayInfo.JoinType = type;
    // Drops a password typed before, or OnBtnApply would send it along with a type that has no use
    // for it.
    _displayInfo.tempPassword = 0;
    ShowSettings();
}

void UIGuildOptionsPopup::OnPWKeypadEnd(int input) {
    bool isValid = input >= LeastPassword;
    if (!isValid) Tell("UI_GuildFound_password_WrongWord");
    // A bad entry goes back to the type the guild has, not to the last choice: if that is
    // NeedAccept and the player had picked Disable before, 12 on the keypad leaves NeedAccept
    // chosen.
    _displayInfo.JoinType = isValid ? eGuildJoinType::Password : _settingInfo.JoinType;
    _displayInfo.tempPassword = isValid ? input : 0;
    ShowSettings();
}

void UIGuildOptionsPopup::OnBtnIntroduce() {
    AskForText("UI_GuildList_Intro_Popup_Desc", "UI_GuildCare_IntroTip_Popup_Desc", IntroductionLimits.mostAscii,
               Guarded([this](const std::string& message) { ProcessSaveIntroduce(message); }));
}

void UIGuildOptionsPopup::ProcessSaveIntroduce(const std::string& message) {
    // The question only caps the length, so the least length is checked here. A text that fails
    // either check leaves the shown one as it was.
    if (!IntroductionLimits.Allow(message)) return Tell("UI_GuildCare_IntroTip");
    if (!CheckGuildText(message)) return;
    _displayInfo.Introduce = message;
    ShowSettings();
}

void UIGuildOptionsPopup::OnBtnTitle(Title title) {
    AskForText("UI_GuildCare_PositionCorrection_Popup_Desc", "UI_GuildCare_ReNameTip_Popup_Desc", TitleLimits.mostAscii,
               Guarded([this, title](const std::string& message) { ProcessSaveTitle(message, title); }));
}

void UIGuildOptionsPopup::ProcessSaveTitle(const std::string& message, Title title) {
    if (!TitleLimits.Allow(message)) return Tell("UI_GuildCare_ReNameTip");
    if (!CheckGuildText(message)) return;
    _displayInfo.*title = message;
    ShowSettings();
}

void UIGuildOptionsPopup::OnBtnApply() {
    GuildManager::Params changes;
    // Also what takes back an edit that is still on its way.
    auto isNew = [this](auto GuildSettingInfo::* setting) {
        // If the guild has A, B was sent and the player goes back to A, the value equals
        // _settingInfo but differs from _sentInfo. It is sent, or B would stand once saved.
        return _displayInfo.*setting != _settingInfo.*setting || _displayInfo.*setting != _sentInfo.*setting;
    };
    bool isPasswordNew = _displayInfo.tempPassword != 0;
    // A new password takes the join type with it, even if the guild already is of type Password.
    if (isNew(&GuildSettingInfo::JoinType) || isPasswordNew) {
        changes.push_back({.type = eGuildParamType::JoinType, .value = static_cast<int64_t>(_displayInfo.JoinType)});
    }
    if (isPasswordNew) changes.push_back({.type = eGuildParamType::Password, .value = _displayInfo.tempPassword});
    auto addText = [&](eGuildParamType type, std::string GuildSettingInfo::* text) {
        if (isNew(text)) changes.push_back({.type = type, .strValue = _displayInfo.*text});
    };
    addText(eGuildParamType::Introduce, &GuildSettingInfo::Introduce);
    addText(eGuildParamType::MasterTitle, &GuildSettingInfo::masterTitle);
    addText(eGuildParamType::ViceMasterTitle, &GuildSettingInfo::viceTitle);
    addText(eGuildParamType::MemberTitle, &GuildSettingInfo::memberTitle);
    if (changes.empty()) return;
    // Kept before the redraw: while the save is awaited, IsOptionChanged compares with _sentInfo,
    // finds no difference and turns Apply off until the next edit.
    _sentInfo = _displayInfo;
    _saving = GuildManager::SendGuildAction(eGuildActionType::SettingChange, std::move(changes));
    ShowSettings();
}

void UIGuildOptionsPopup::OnBtnRevert() {
    if (!IsOptionChanged()) return;
    Tell("UI_GuildFound_ApplyOption_Cancle");
    // Goes back to what the guild has, past an edit already sent. As _sentInfo goes back too, a
    // later success lets TakeOverSaved renew the listed fields.
    RefreshContents();
}

void UIGuildOptionsPopup::OnBtnClose() {
    // Edits already on their way do not count, so the popup closes without a question right after
    // Apply.
    if (!IsOptionChanged()) return Close();
    Warn("UI_GuildInfo_Notice_PopUp_Desc_1", Guarded([this] { Close(); }), "UI_GuildInfo_Notice_PopUp_Ok_1",
         "UI_GuildInfo_Notice_PopUp_Cancel_1");
}

void UIGuildOptionsPopup::OnBtnDismiss() {
    // Only a master who is alone can dissolve the guild: a memberCount of 1 brings the question, 2
    // the message.
    if (GuildManager::Instance().GetMyGuild().memberCount > 1) return Tell("UI_GuildDismiss_Message_Fail_01");
    Warn("UI_GuildDismiss_Message_PopUp_Desc_1", Guarded([this] {
             GuildManager::SendGuildAction(eGuildActionType::Dissolve);
             OnBtnClose();
         }));
}

}
