/*
 * Works on the list of mails in a character's record and tells the owner about new ones.
 * Constructing a Mailbox drops the mails that have expired; after that it reads and changes the
 * record itself. Add completes a mail, stores it and ends with Announce, which reaches the owner
 * only while it is in a zone with this character.
 */
#include "demo/server/Mailbox.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/protocol/Contents.h"
#include "client/protocol/enums/Mail.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

eMailType TypeOf(const MailPacket& mail) {
    return static_cast<eMailType>(mail.mailType);
}

bool IsByPlayer(const MailPacket& mail) {
    return TypeOf(mail) == eMailType::User || TypeOf(mail) == eMailType::Guild;
}

bool IsNew(const MailPacket& mail) {
    auto state = static_cast<eMailState>(mail.state);
    // A mail that has been read still counts as new while an item is attached to it.
    return state == eMailState::UnRead || (state == eMailState::Read && mail.attachedItemId > 0);
}

Row<MailData> RulesOf(eMailType type) {
    // What a game master sends is kept as long as what the system sends.
    return Tables::Get<LoaderMailData>().GetMailData(type == eMailType::GM ? eMailType::System : type);
}

}

Mailbox::Mailbox(World& world, CharacterRecord& owner)
    : _world(world), _ownerId(owner.info.charProfile.charId), _mails(owner.mailbox.mails) {
    std::erase_if(_mails, [&world](const MailPacket& mail) { return mail.expireDate <= world.now; });
}

MailPacket* Mailbox::Find(int64_t mailId) {
    return FindBy(_mails, mailId, &MailPacket::mailId);
}

bool Mailbox::IsFull() const {
    return std::ranges::count_if(_mails, IsByPlayer) >= RulesOf(eMailType::User)->KeepMaxAmount;
}

void Mailbox::Add(MailPacket mail) {
    mail.mailId = ++_world.realm.lastMailId;
    if (mail.regDate == DateTime()) mail.regDate = _world.now;
    // Has to come after regDate is set, since the holding time counts from that date.
    if (mail.expireDate == DateTime()) {
        mail.expireDate = VantaCommon::AddDays(mail.regDate, RulesOf(TypeOf(mail))->HoldingTime);
    }
    _mails.push_back(std::move(mail));
    Announce();
}

void Mailbox::Remove(const MailPacket& mail) {
    // The position comes from the address, so the mail must be an element of this list, such as
    // Find returns, and not a copy.
    _mails.erase(_mails.begin() + (&mail - _mails.data()));
}

void Mailbox::Announce() const {
    if (std::ranges::none_of(_mails, IsNew)) return;
    for (const auto& [uId, player] : _world.players) {
        bool isOwner = player.IsAt(Stage::Zone) && player.place.charId == _ownerId;
        if (isOwner) player.Send(SC_ContentNotify{{{.type = eContentNotifyType::MailReceived}}});
    }
}

}
