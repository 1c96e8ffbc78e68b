#pragma once

#include "client/protocol/Guild.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A guild that the player can join, in the way in which it takes members.
class UICardGuildList : public UICard, public IReusableItem {
public:
    // The entry is a GuildSearchInfoPacket.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    bool IsRequested() const { return _info.joinRequest || _info.joinRequestTime != DateTime(); }
    void ShowGuild();
    void ShowJoining();
    void OnBtnJoin() const;

    GuildSearchInfoPacket _info;
};

}
