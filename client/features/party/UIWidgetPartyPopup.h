#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

class PartyInviteTab;
class PartyMemberTab;
class PartyRequestTab;

// The party window: the members with the rules for loot, whom the player can invite, and who has invited the player. It
// opens with the requests if there are new ones.
class UIWidgetPartyPopup : public UIBase {
public:
    enum class ePartyPopupTabType { Party, Invite, Request };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::LeftNext; }

protected:
    void Init() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void ShowTab(ePartyPopupTabType tab);

    Ref<PartyMemberTab> _members;
    Ref<PartyInviteTab> _invite;
    Ref<PartyRequestTab> _requests;
};

}
