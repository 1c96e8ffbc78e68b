#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/features/mail/MailContents.h"
#include "client/ui/UIView.h"

namespace engine {
class InputField;
}

namespace vanta {

// The form in which the player writes a mail, to a character or to a guild. Sending takes two steps: the server looks
// for the receiver, and the player confirms that it is the right one.
class MailWriteView : public UIView {
public:
    // To whom may be empty.
    void Write(const std::string& sender, eMailType type);
    void Reply(const MailContents::MailPtr& mail);

protected:
    void OnInitalize() override;
    void OnActive() override { Show(true); }
    void OnDeactive() override { Show(false); }
    void OnRefresh(bool) override;

private:
    void Show(bool isShown);
    void OnChangeSenderType(const std::string& sender, eMailType type);
    std::string_view Receiver() const;
    std::string_view ReceiverGuide() const;
    void ShowSendCost();
    bool IsBannedWord() const;

    void OnSendMail();
    void FindSenderInfoResult(MailContents::Result result, const FoundSenderInfo& info, eMailType type);
    void SendMail(const std::string& receiver, eMailType type);
    void SendMailResult(MailContents::Result result);
    bool IsWaiting() const { return _search.IsAwaited() || MailContents::Instance().IsSending(); }

    Ref<InputField> _inputUserName;
    Ref<InputField> _inputTitle;
    Ref<InputField> _inputContents;
    eMailType _mailRecievedType = eMailType::None;
    int64_t _sendGoldCost = 0;
    // What the player replies to, or null.
    MailContents::MailPtr _replied;
    // What this form has asked for, and sent.
    AwaitedReply _search;
    AwaitedReply _mail;
};

}
