#pragma once

#include "client/protocol/Guild.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The master gives a member another grade. Whoever makes somebody else the master steps down.
class UIGuildPositionChangePopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const GuildMemberPacket& member);

protected:
    void Init() override;

private:
    void OnBtnOk();

    GuildMemberPacket _member;
};

}
