#pragma once

#include "client/features/mail/UICardMailBase.h"

namespace vanta {

// A mail that a player has written, to the character or to its guild.
class UICardMail : public UICardMailBase {
protected:
    void Set(const InstanceMail& mail) override;
};

}
