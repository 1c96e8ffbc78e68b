#pragma once

#include <string>
#include <string_view>

#include "client/features/mail/InstanceMail.h"

namespace vanta {

// A mail's words as labels show them. Markup works in mails of the game alone, never in what players have typed.
struct MailText {
    static std::string Sender(const InstanceMail& mail);
    static std::string Title(const InstanceMail& mail);
    // With its line breaks, or in one line.
    static std::string Message(const InstanceMail& mail);
    static std::string MessageInLine(const InstanceMail& mail);
    // How long it is kept. Red on its last day.
    static std::string RemainTime(const InstanceMail& mail);

    // Grey once nothing is left to do with the mail.
    static std::string Faded(const InstanceMail& mail, std::string_view text);
};

}
