#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/mail/InstanceMail.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"

namespace vanta {

struct SC_SearchGuildName;
struct SC_SearchOfflineCharacterName;

// A mail that the player has written. Of the two names, the other one stays empty.
struct MailInfo {
    std::string reciver;
    std::string guildName;
    std::string title;
    std::string message;
    eMailType mailType{};
};

// To whom a mail would go: a character, or a guild with its crest.
struct FoundSenderInfo {
    std::string name;
    int level = 0;
    eCharacterClass characterClass{};
    int crestId = 0;
};

// The mailbox of the player's character, as the server has last told it. Windows hold none of it.
class MailContents : public ContentsBase<MailContents> {
public:
    using Result = ePacketCommonResult;
    using MailPtr = std::shared_ptr<InstanceMail>;
    using Mails = std::vector<MailPtr>;

    static constexpr ContentsType Type = ContentsType::Mail;
    static const PacketHandlers<MailContents> Handlers;

    // The server has a new mail, which the list lacks.
    Event<> OnMailReceived;
    // The whole list has arrived.
    Event<> OnReceiveMailList;
    // Some mail has changed, or all.
    Event<> OnUpdateMailList;
    Event<Result> OnSendMailResult;
    // The info is empty unless the search has succeeded.
    Event<Result, const FoundSenderInfo&, eMailType> OnFindSenderInfoResult;

    // As the server has sorted them. Deleted ones stay, and are not shown.
    const Mails& mailList() const { return _mailList; }
    // How many the player has sent today.
    int SentCount(eMailType type) const { return type == eMailType::Guild ? _sendGuildMailCount : _sendMailCount; }
    // A copy of the one that is open, or null.
    const MailPtr& readingMail() const { return _readingMail; }

    void ReqReceiveMailList();
    // Asks for the list if a day has begun since it came: the first mails of a day cost less.
    void FollowDay();
    // Nothing is sent while the servers have closed the mailbox.
    AwaitedReply ReqSendMail(const MailInfo& info);
    // The next one may cost more.
    bool IsSending() const { return _sending.IsAwaited(); }
    // The reply opens the mail.
    void ReqMailRead(int64_t mailId);
    AwaitedReply ReqSearchCharacterByName(std::string_view name);
    AwaitedReply ReqSearchGuildByName(std::string_view name);
    // Takes what is attached to them and has not been taken.
    void GetItem(const Mails& mails);
    // Asks first if one of them is unread, or has something left to take.
    void DeleteMail(const Mails& mails);

    bool IsNewMail() const;
    bool IsNewMailByType(std::initializer_list<eMailType> types) const;

    void Clear() { _mailList.clear(); }
    void ClearReadingMail() { _readingMail = nullptr; }

private:
    void ReqActionMail(eMailState state, const Mails& mails);
    MailPtr FindMail(int64_t mailId) const;

    void Process_SC_MailList(const SC_MailList& packet);
    void Process_SC_MailSend(const SC_MailSend& packet);
    void Process_SC_MailAction(const SC_MailAction& packet);
    void Process_SC_MailRead(const SC_MailRead& packet);
    void Process_SC_SearchOfflineCharacterName(const SC_SearchOfflineCharacterName& packet);
    void Process_SC_SearchGuildName(const SC_SearchGuildName& packet);
    void RecieveMailRead(const MailPacket& mail);
    void UpdateBadge() const;
    void ShowTaken(const std::vector<MailActionData>& entries) const;

    Mails _mailList;
    AwaitedReply _listReply;
    DateTime _listTime;
    int _sendMailCount = 0;
    int _sendGuildMailCount = 0;
    AwaitedReply _sending;
    MailPtr _readingMail;
};

}
