#pragma once

#include <cstdint>

#include "client/features/quickslots/UIQuickslotView.h"

namespace vanta {

class SkillInfo;

// A skill in a quick slot: whether it can be used, and when again.
class UIQuickslotSkill : public UIQuickslotView {
public:
    void Refresh() override;

    // Also one that the player has not learned.
    void SetData(const SkillInfo& skill);
    // 0 for none.
    int32_t GetSkillId() const { return _skillID; }
    // As a touch does: reserves it, or first waits for its target. Then a second touch aims it at the player's own
    // character.
    void UseSkill();

    // It may have begun to cool down. False if it is another skill, or the view is hidden.
    bool SetCooldown(int32_t skillId);
    // A skill is on its way to the server, or is not any more. All slots are told of each.
    void SetSkillReserve(int32_t skillId) { ShowOnItsWay(skillId == _skillID); }
    void SetSkillReserveClear() { ShowOnItsWay(false); }
    void SetSkillStart(int32_t skillId);

    // Looks again whether it can be used.
    void OnSkillUsableChange();

    void OnPush() override { _skillID = 0; }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { _status = {}; }
    std::optional<Cooldown> GetCooldown() const override;

private:
    void ShowOnItsWay(bool shown) { SetActive("skillready", shown); }
    void ShowWaiting();

    int32_t _skillID = 0;
    // Of the present cooldown; buffs may change that of the next one meanwhile.
    float _coolTime = 0;
    Subscription _status;
};

}
