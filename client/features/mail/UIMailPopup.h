#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/features/mail/MailContents.h"
#include "client/features/mail/MailItemSlot.h"
#include "client/ui/UIBase.h"

namespace vanta {

class MailWriteView;

// A mail that the player reads, or writes.
class UIMailPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void ReadMail(const MailContents::MailPtr& mail);
    // To whom may be empty.
    void WriteMail(const std::string& sender, eMailType type);

protected:
    void Init() override;
    void OnDelete() override;

private:
    enum class eShowType { MailWrite, MailRead };

    void SetShowType(eShowType type);
    // With what has been done to the mail since it was opened.
    void RefreshReading();
    void OnReceiveMail();

    MailContents::MailPtr _readingMail;
    std::optional<MailItemSlot> _recievedItemSlot;
    std::shared_ptr<MailWriteView> _write;
};

}
