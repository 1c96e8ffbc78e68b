#pragma once

#include <optional>

#include "client/features/mail/MailItemSlot.h"
#include "client/features/mail/UICardMailBase.h"

namespace vanta {

// A mail of the game itself, with what is attached and a button that takes it.
class UICardMailSystem : public UICardMailBase {
protected:
    void Init() override;
    void Set(const InstanceMail& mail) override;

private:
    std::optional<MailItemSlot> _itemSlot;
};

}
