/*
 * Shows the mailbox in two tabs, and redraws from MailContents rather than changing mails itself.
 * Opening the window empties the stored list, shows the loading sign, asks the server and starts a
 * timer. The list's arrival ends the loading state, and each update event filters and sorts the
 * mails again through Refresh. The buttons for all mails act on the same filtered list that was
 * last drawn.
 */
#include "client/features/mail/MailWindow.h"

#include <algorithm>
#include <tuple>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/features/mail/UICardMail.h"
#include "client/features/mail/UICardMailSystem.h"
#include "client/features/mail/UIMailPopup.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(MailWindow, "UI/Mail/MailWindow.prefab");

namespace {

// In seconds.
constexpr float LimitTime = 2;
// The key under which the timeout is started, and by which SetMailLoading cancels it.
constexpr std::string_view NoList = "no list";

}

void MailWindow::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::Mail, this);
}

void MailWindow::Refresh() {
    bool isUser = _currentMenu == eMailMenu::User;
    _currentMailList = CurrentMails();
    Element<ReusableScrollRect>(isUser ? "mailList" : "mailListsystem")->SetData(_currentMailList);
    // While the list is still awaited, an empty one doesn't mean that there are no mails, so
    // neither notice appears.
    bool isEmpty = !_isLoading && _currentMailList.empty();
    SetActive("txt_nomail", isEmpty && isUser);
    SetActive("txt_nomailsystem", isEmpty && !isUser);
    if (isUser) ShowQuantity();

    const MailContents& mails = MailContents::Instance();
    // The dots look at the whole mailbox, not at the filtered list, so that a tab also signals new
    // mail while the other one is open.
    SetActive("tab_rdt0", mails.IsNewMailByType({eMailType::System}));
    SetActive("tab_rdt1", mails.IsNewMailByType({eMailType::User, eMailType::Guild}));
    UIUtil::Interactable(Element<Button>("btnAllGet"),
                         std::ranges::any_of(_currentMailList, [](const auto& mail) { return mail->HasItemToTake(); }));
    UIUtil::Interactable(Element<Button>("btnAllDelete"), !_currentMailList.empty());
    UIUtil::Interactable(Element<Button>("btnMailWrite"), isUser);
}

void MailWindow::OnClickTopMenu(eMailMenu menu) {
    // Choosing the open tab again changes nothing, so the list isn't rebuilt.
    if (menu != _currentMenu) OnClickCategory(menu);
}

void MailWindow::WriteMail(const std::string& sender, eMailType type) {
    // The lambda copies the name and type, so it doesn't depend on the caller's string staying
    // alive.
    UIManager::Instance().ShowUI<UIMailPopup>([=](UIMailPopup& popup) { popup.WriteMail(sender, type); });
}

void MailWindow::Init() {
    IsUseBackButton = true;
    Row<MailData> rules = DataManager::Get<LoaderMailData>().GetMailData(eMailType::User);
    _userMaxMail = CellOf(rules, &MailData::KeepMaxAmount);
    _quantityColor = Element<Label>("txt_mail_quantity")->GetColor();
    SetText("_txtNomalMailNotice",
            Localization::Format("UI_Mail_ReceiveMaxOverCount_GuideMessage", _userMaxMail, _userMaxMail));
    SetToggleChangeHandler("tab_menu0", [this](bool on) {
        if (on) OnClickTopMenu(eMailMenu::System);
    });
    SetToggleChangeHandler("tab_menu1", [this](bool on) {
        if (on) OnClickTopMenu(eMailMenu::User);
    });
    SetButtonClickHandler("btnMailWrite", [this] { WriteMail({}, eMailType::User); });
    // The member is read at the click, so this covers the tab as last drawn and leaves the other
    // tab's mails alone.
    SetButtonClickHandler("btnAllGet", [this] { MailContents::Instance().GetItem(_currentMailList); });
    SetButtonClickHandler("btnAllDelete", [this] { MailContents::Instance().DeleteMail(_currentMailList); });
}

void MailWindow::OnShow() {
    MailContents& mails = MailContents::Instance();
    ListenWhileShown(mails.OnReceiveMailList, [this] { SetMailLoading(false); });
    ListenWhileShown(mails.OnUpdateMailList, [this] { Refresh(); });
    // The event brings no mail with it, so the whole list is requested again.
    ListenWhileShown(mails.OnMailReceived, [&mails] { mails.ReqReceiveMailList(); });
    SetTopBar();
    // A list may have come after the window was closed.
    mails.Clear();
    SetMailLoading(true);
    // Called directly, because OnClickTopMenu would do nothing when System is already the current
    // menu.
    OnClickCategory(eMailMenu::System);
    mails.ReqReceiveMailList();
    // Failure only changes the loading sign. The listeners stay, so a list that arrives after the
    // 2 seconds still ends the loading state.
    CallLater(NoList, LimitTime, [this] { ShowCallFail(); });
}

void MailWindow::OnDelete() {
    // Existing may give null, so closing doesn't depend on the mailbox still being there.
    if (MailContents* mails = MailContents::Existing()) mails->Clear();
}

void MailWindow::OnClickCategory(eMailMenu menu) {
    _currentMenu = menu;
    bool isUser = menu == eMailMenu::User;
    SetActive("mailList", isUser);
    SetActive("mailListsystem", !isUser);
    SetActive("_txtNomalMailNotice", isUser);
    SetActive("obj_quantity", isUser);
    Refresh();
}

void MailWindow::SetMailLoading(bool isLoading) {
    _isLoading = isLoading;
    SetActive("mailLoading", isLoading);
    if (!isLoading) CancelCalls(NoList);
}

void MailWindow::ShowCallFail() {
    SetActive("logo", false);
    SetText("mailLoadingText", Localization::Get("SystemMessage_Mail_CallFail"));
}

void MailWindow::ShowQuantity() {
    int count = static_cast<int>(_currentMailList.size());
    // A full mailbox already counts as a warning: with a limit of 100, a count of 99 keeps the
    // label's own colour and 100 changes it.
    SetText("txt_mail_quantity", Localization::Format("UI_Mail_GetMail_Number_1", count, _userMaxMail),
            count < _userMaxMail ? _quantityColor : UIUtil::GetImpossibleColor());
}

MailContents::Mails MailWindow::CurrentMails() const {
    MailContents::Mails mails;
    std::ranges::copy_if(MailContents::Instance().mailList(), std::back_inserter(mails), [this](const auto& mail) {
        return mail->State() != eMailState::Deleted && mail->IsByPlayer() == (_currentMenu == eMailMenu::User);
    });
    std::ranges::stable_sort(mails, {}, [](const auto& mail) {
        // Lower sortOrder goes first, then mails without an attachment, since false sorts before
        // true. The negated ticks put newer mails first: 200 and 100 become -200 and -100. The id
        // settles equal dates, so the order stays the same between redraws.
        return std::tuple(mail->sortOrder(), mail->bAttachItem(), -mail->regDate.Ticks(), mail->mailId);
    });
    return mails;
}

}
