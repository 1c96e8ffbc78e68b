#pragma once

#include <algorithm>

#include "client/protocol/Mail.h"
#include "client/protocol/enums/Mail.h"

namespace vanta {

// A mail of the player's mailbox.
class InstanceMail : public MailPacket {
public:
    explicit InstanceMail(const MailPacket& mail) : MailPacket(mail) {}

    int64_t ListKey() const { return mailId; }
    eMailState State() const { return static_cast<eMailState>(state); }
    eMailType Type() const { return static_cast<eMailType>(mailType); }
    bool IsByPlayer() const { return Type() == eMailType::User || Type() == eMailType::Guild; }
    // States only rise.
    void UpdateState(int32_t newState) { state = std::max(state, newState); }

    bool bAttachItem() const { return attachedItemId > 0; }
    bool HasItemToTake() const { return bAttachItem() && State() < eMailState::ReceivedAttachItem; }
    // It is read, and nothing is left to take.
    bool bReceivedItem() const;
    // Unread, or read with something left to take.
    bool IsNew() const { return State() == eMailState::UnRead || (State() == eMailState::Read && bAttachItem()); }
    // What needs the player's attention comes first.
    int sortOrder() const;
};

}
