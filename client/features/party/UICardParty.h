#pragma once

#include "client/features/party/PartyRecords.h"
#include "client/features/party/UICardPartyBase.h"

namespace vanta {

// A member of the party, somebody who has been invited, or the place for somebody to invite.
class UICardParty : public UICardPartyBase {
public:
    void SetData(const InstancePartyMember& member);
    void SetData(const InviteWaitData& invitation);
    // A button asks whom to invite.
    void SetInviteMode();

protected:
    void Init() override;
    void OnShow() override;

private:
    void Set(int64_t charId, std::string_view name, eCharacterClass characterClass, bool isLeader);
    // Whether that character is near, far or offline.
    Routine Watch();
    void ShowConnection();

    RoutineHandle _watching;
};

}
