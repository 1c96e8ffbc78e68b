#pragma once

#include "client/features/party/PartyRecords.h"
#include "client/features/party/hud/UIHUDPartyBuff.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Another member of the party in the HUD: health, mana and buffs. A touch aims the skill at it that waits for a target,
// if it is near. Or somebody who is invited, with the time that is left for an answer.
class UIHUDPartyCard : public UICard, public PoolableUI {
public:
    int64_t CharacterId() const { return _charId; }
    void SetData(const InstancePartyMember& member);
    void SetData(const InviteWaitData& invitation);
    void SyncHPMP(const InstancePartyMember& member);

    void OnPush() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    void Set(int64_t charId, std::string_view name, eCharacterClass characterClass, bool isLeader);
    void AimSkill() const;
    // Whether the member is near.
    Routine Watch();

    int64_t _charId = 0;
    Ref<UIHUDPartyBuff> _buffs;
    RoutineHandle _watching;
    RoutineHandle _countdown;
};

}
