#pragma once

#include <string>

#include "client/features/mail/MailContents.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

class ReusableScrollRect;

// The mailbox: a tab for the mails of the game, and one for those that players have written. It shows what MailContents
// holds, and asks the server for it whenever it is opened.
class MailWindow : public UIBase, public ITopBar {
public:
    enum class eMailMenu { System, User };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }
    void Refresh() override;

    void OnClickTopMenu(eMailMenu menu);
    // To whom may be empty.
    void WriteMail(const std::string& sender, eMailType type);

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;

private:
    void OnClickCategory(eMailMenu menu);
    // Until the list arrives.
    void SetMailLoading(bool isLoading);
    void ShowCallFail();
    void ShowQuantity();
    // Those of the tab, with what needs the player's attention first.
    MailContents::Mails CurrentMails() const;

    eMailMenu _currentMenu = eMailMenu::System;
    bool _isLoading = true;
    MailContents::Mails _currentMailList;
    // How many mails of players the mailbox takes.
    int _userMaxMail = 0;
    Color _quantityColor;
};

}
