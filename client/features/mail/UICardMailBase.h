#pragma once

#include "client/features/mail/MailContents.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A mail in a list of the mailbox. A touch opens it.
class UICardMailBase : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
    // What only this kind of card shows of it.
    virtual void Set(const InstanceMail& mail) = 0;

    const MailContents::MailPtr& Mail() const { return _mailData; }

private:
    MailContents::MailPtr _mailData;
};

}
