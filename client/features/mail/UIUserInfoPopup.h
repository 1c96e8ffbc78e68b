#pragma once

#include <functional>

#include "client/features/mail/MailContents.h"
#include "client/ui/UIBase.h"

namespace vanta {

// To whom a mail is about to go: the character or the guild that the server has found. The player agrees, or closes it.
class UIUserInfoPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void Set(const FoundSenderInfo& info, std::function<void()> onYes, eMailType type);

protected:
    void Init() override;

private:
    void OnYes();

    std::function<void()> _onYes;
};

}
