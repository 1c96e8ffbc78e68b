// Mails, and the search for those who are to get one.

#include "client/protocol/Mail.h"

#include <algorithm>
#include <string>
#include <unordered_set>
#include <utility>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Guild.h"
#include "client/protocol/enums/Mail.h"
#include "demo/server/Characters.h"
#include "demo/server/Chat.h"
#include "demo/server/Goods.h"
#include "demo/server/Mailbox.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// In UTF-16 units.
constexpr size_t LongestTitle = 40;
// Measured after Lines has tidied the text, with the line breaks counted.
constexpr size_t LongestMessage = 500;
// When a day begins.
constexpr int FirstMailHour = 5;

// With today's counts.
MailboxRecord& CountsOf(const Player& player) {
    // The counts are renewed when they are asked for, not by a timer, so they have to be read
    // through this method. It changes the hero's record and returns a reference into it.
    MailboxRecord& record = player.Hero().mailbox;
    // If it is 06:00, a last mail from 04:00 belongs to yesterday and both counts go back to 0,
    // while one from 05:30 keeps them.
    bool isOfToday = record.lastSent >= VantaCommon::GetLastDailyResetTime(player.world.now, FirstMailHour);
    if (!isOfToday) record.sent = record.sentToGuilds = 0;
    return record;
}

SC_MailList ListMails(Player& player, const CS_MailList&) {
    const MailboxRecord& counts = CountsOf(player);
    return {Result::Success, Mailbox(player).Mails(), counts.sent, counts.sentToGuilds};
}

// The client marks it as read by a request of its own.
SC_MailRead ReadMail(Player& player, const CS_MailRead& request) {
    // A mail that is no longer there is told as deleted.
    const MailPacket* mail = Mailbox(player).Find(request.mailId);
    return mail ? SC_MailRead{Result::Success, *mail} : SC_MailRead{Result::AlreadyDeletedMail};
}

// Gives the attached item once. The state is what remembers it, so the order of its values
// matters: from ReceivedAttachItem on there is nothing left to take.
Result TakeAttachment(Player& player, MailPacket& mail) {
    bool hasItem = mail.attachedItemId > 0 && mail.state < static_cast<int32_t>(eMailState::ReceivedAttachItem);
    if (!hasItem) return Result::InvalidMailItemCount;
    Result result = Goods(player).GiveAll({{.itemId = mail.attachedItemId, .count = mail.attachedItemCount}});
    // Moved on only when the item has been given. After a failure the state stays, and the player
    // can try again.
    if (result == Result::Success) mail.state = static_cast<int32_t>(eMailState::ReceivedAttachItem);
    return result;
}

// Does one action of the list for Act. The state that the client asks for says what to do, and
// those without a case are refused.
Result Apply(Player& player, Mailbox& mailbox, const MailActionData& action) {
    MailPacket* mail = mailbox.Find(action.mailId);
    switch (static_cast<eMailState>(action.state)) {
        using enum eMailState;
        case Read:
            if (!mail) return Result::AlreadyDeletedMail;
            // The state can't go back. If reading could lower it after the item was taken,
            // TakeAttachment would give the item a second time.
            mail->state = std::max(mail->state, action.state);
            return Result::Success;
        case ReceivedAttachItem:
            return mail ? TakeAttachment(player, *mail) : Result::AlreadyDeletedMail;
        case Deleted:
            // It may have expired since the client has listed it.
            if (mail) mailbox.Remove(*mail);
            return Result::Success;
        default:
            return Result::FailedUpdateMail;
    }
}

// As many as possible, and each mail once. The result tells why the first of the others has failed.
SC_MailAction Act(Player& player, const CS_MailAction& request) {
    SC_MailAction reply{.result = Result::Success};
    Mailbox mailbox(player);
    std::unordered_set<int64_t> named;
    for (const MailActionData& action : request.actionList) {
        // A repeated mail is skipped without a word in either list. If Read and then Deleted are
        // asked for mail 7, it is read and stays.
        if (!named.insert(action.mailId).second) continue;
        Result result = Apply(player, mailbox, action);
        if (result == Result::Success) {
            reply.successMailList.push_back(action);
        } else {
            reply.failedMailIds.push_back(action.mailId);
            // Later failures add their ids but leave the result of the first one in place.
            if (reply.result == Result::Success) reply.result = result;
        }
    }
    return reply;
}

// Tidies each line by itself, so the breaks between them survive, which OneLine on the whole text
// would not promise. The final Trim works on the joined text, so blank lines at either end go too.
std::string Lines(std::string_view typed) {
    std::vector<std::string> lines;
    for (std::string_view line : Split(typed, "\n")) lines.push_back(OneLine(line));
    return std::string(Trim(Join(lines, "\n")));
}

// Throws the refusal if it is empty or too long.
std::string Checked(std::string text, size_t longest, Result refusal) {
    // The limit itself still fits: with 40, a title of 40 units passes and one of 41 doesn't.
    if (text.empty() || Utf16View(text).Length() > longest) throw Refusal(refusal);
    return text;
}

// Builds the mail without a receiver, so that the same one can go to a single character or to a
// whole guild. Who sent it is taken from the hero's record and not from the request. The title is
// checked before the message, as the fields are filled in order.
MailPacket Sign(const CharacterRecord& sender, const CS_MailSend& typed) {
    auto type = static_cast<eMailType>(typed.mailType);
    // The type arrives as a plain number, so it may be none of the known values.
    if (type != eMailType::User && type != eMailType::Guild) throw Refusal(Result::InvalidMailType);
    return {.fromCharId = sender.info.charProfile.charId,
            .fromCharName = sender.info.charProfile.name,
            .fromTableId = static_cast<int32_t>(ClassOf(sender)),
            .fromGuildName = sender.guild.name,
            .fromCrestId = sender.guild.crestId,
            .title = Checked(OneLine(typed.title), LongestTitle, Result::ExccedMailTitleLength),
            .message = Checked(Lines(typed.message), LongestMessage, Result::ExceedMailContentsLength),
            .mailType = typed.mailType};
}

// Finds the mailbox of a single receiver, or throws the reason why the mail can't get there. The
// mailbox is returned by value, and SendMail adds the mail through it.
Mailbox FindReceiver(World& world, const MailPacket& mail, std::string_view name) {
    CharacterRecord* receiver = FindCharacter(world, name);
    if (!receiver) throw Refusal(Result::NotFoundReceiveUser);
    if (receiver->info.charState != eCharacterState::None) throw Refusal(Result::CannotSendMailToReserveDeleteUser);
    if (HasBlocked(*receiver, mail.fromCharId)) throw Refusal(Result::CannotSendMailToChatBlockUser);
    Mailbox mailbox(world, *receiver);
    if (mailbox.IsFull()) throw Refusal(Result::OverflowMailCount);
    return mailbox;
}

// To all other members who can get one.
void Deliver(World& world, const MailPacket& mail, std::string_view guildName) {
    const GuildRecord* guild = world.guilds.Find(guildName);
    if (!guild) throw Refusal(Result::Mail_NotFoundGuild);
    for (const auto& [charId, member] : guild->members) {
        // The sender is a member too and is passed over by way of the null pointer, just like a
        // member whose character isn't found.
        CharacterRecord* receiver = charId == mail.fromCharId ? nullptr : FindCharacter(world, charId);
        if (!receiver || HasBlocked(*receiver, mail.fromCharId)) continue;
        Mailbox mailbox(world, *receiver);
        // A full mailbox or a block skips this member alone. For a single receiver the same things
        // are refusals in FindReceiver.
        if (!mailbox.IsFull()) mailbox.Add(mail);
    }
}

// Signs the mail, delivers it, charges the fee and counts it. Mails to guilds and to characters
// are counted apart, and each count sets the fee of its own kind.
SC_MailSend SendMail(Player& player, const CS_MailSend& request) {
    MailPacket mail = Sign(player.Hero(), request);
    auto type = static_cast<eMailType>(request.mailType);
    bool isToGuild = type == eMailType::Guild;
    MailboxRecord& own = CountsOf(player);
    // A reference into the record, so that counting up below is kept.
    int32_t& sent = isToGuild ? own.sentToGuilds : own.sent;
    if (isToGuild) {
        Deliver(player.world, mail, request.guildName);
    } else {
        FindReceiver(player.world, mail, request.receiveName).Add(mail);
    }
    // The fee depends on how many were sent before this one today, so it has to be read before the
    // count goes up. The first mail of a day asks for the fee at 0.
    Goods(player).Charge(eItemType::Gold, Tables::Get<LoaderMailData>().GetSendFee(type, sent));
    ++sent;
    // Without this, CountsOf could take the counts for those of an earlier day and clear them the
    // next time.
    own.lastSent = player.world.now;
    return {Result::Success};
}

// Not finding anyone is an ordinary answer here, told in the reply, while FindReceiver throws for
// the same name.
SC_SearchOfflineCharacterName FindByName(Player& player, const CS_SearchOfflineCharacterName& request) {
    const CharacterRecord* found = FindCharacter(player.world, request.findCharName);
    if (!found) return {Result::NotFoundReceiveUser};
    const ProfilePacket& profile = found->info.charProfile;
    return {Result::Success, profile.uId, profile.charId, profile.name, profile.level, ClassOf(*found)};
}

SC_SearchGuildName FindGuildByName(Player& player, const CS_SearchGuildName& request) {
    const GuildRecord* guild = player.world.guilds.Find(request.findGuildName);
    // The type of the request is sent back whether or not a guild is found.
    if (!guild) return {Result::Mail_NotFoundGuild, request.type};
    GuildSearchInfoPacket shown = player.world.guilds.Advertise(*guild);
    return {Result::Success, request.type,     shown.id,      shown.name,
            shown.level,     shown.masterName, shown.crestId, shown.introduce};
}

const Requests mailRequests = {
    {Stage::Zone, ListMails}, {Stage::Zone, ReadMail},   {Stage::Zone, Act},
    {Stage::Zone, SendMail},  {Stage::Zone, FindByName}, {Stage::Zone, FindGuildByName},
};

}
}
