/*
 * Turns a mail into label text. Sender, title and message of a player's mail go through PlainText,
 * while other mails keep their text as it is.
 */
#include "client/features/mail/MailText.h"

#include <vector>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/text/StringExtension.h"
#include "client/core/util/ServerTime.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// Each line is cleaned on its own and the breaks are put back by Join, so the line structure never
// passes through PlainText.
std::string PlainLines(std::string_view typed) {
    std::vector<std::string> lines;
    for (std::string_view line : Split(typed, "\n")) lines.push_back(PlainText(line));
    return Join(lines, "\n");
}

}

std::string MailText::Sender(const InstanceMail& mail) {
    return mail.IsByPlayer() ? PlainText(mail.fromCharName) : mail.fromCharName.Value();
}

std::string MailText::Title(const InstanceMail& mail) {
    return mail.IsByPlayer() ? PlainText(mail.title) : mail.title.Value();
}

std::string MailText::Message(const InstanceMail& mail) {
    return mail.IsByPlayer() ? PlainLines(mail.message) : mail.message.Value();
}

std::string MailText::MessageInLine(const InstanceMail& mail) {
    std::string text = Message(mail);
    // Empty pieces are dropped so that blank lines leave no double spaces: "a\n\nb" becomes "a b".
    return Join(Split(text, "\n", EmptyPieces::Drop), " ");
}

std::string MailText::RemainTime(const InstanceMail& mail) {
    constexpr int LeastMinutes = 10;
    constexpr std::string_view Red = "#FF0000";
    // The largest unit that fits wins: 1 day 5 hours reads as 1 day, 5 hours 30 minutes as 5
    // hours. With 9 minutes left, or a date already past, the last text is shown.
    TimeSpan left = mail.expireDate - TroskUtil::ServerTime();
    if (left.Days() >= 1) return Faded(mail, Localization::Format("UI_Mail_HoldingDay", left.Days()));
    if (left.Hours() >= 1) {
        return StringExtension::Color(Localization::Format("UI_Mail_HoldingTime", left.Hours()), Red);
    }
    if (left.Minutes() >= LeastMinutes) {
        return StringExtension::Color(Localization::Format("UI_Mail_HourBelow", left.Minutes()), Red);
    }
    return StringExtension::Color(Localization::Get("UI_Mail_ToDelete"), Red);
}

std::string MailText::Faded(const InstanceMail& mail, std::string_view text) {
    return mail.bReceivedItem() ? StringExtension::Color(text, "#808080") : std::string(text);
}

}
