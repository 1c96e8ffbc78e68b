#pragma once

#include <array>
#include <cstdint>

#include "client/features/quickslots/UIQuickslotCoolingView.h"

namespace vanta {

class SkillInfo;

// A skill in a quick slot: whether it can be used, and when again.
class UIQuickslotSkill : public UIQuickslotCoolingView {
public:
    void Refresh() override;

    void SetContent(const QuickInfos& content) override;
    // Also one that the player has not learned.
    void SetData(const SkillInfo& skill);
    // 0 for none.
    int32_t GetSkillId() const { return _skillID; }
    // It reserves the skill, or first waits for its target. Then a second touch aims it at the player's own character.
    void Use() override;
    bool CanUse() const override;
    void OnItemChanged(const InstanceItem& item) override;

    // It may have begun to cool down. False if it is another skill, or the view is hidden.
    bool SetCooldown(int32_t skillId);

    void OnPush() override { _skillID = 0; }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { _character = {}; }
    std::optional<Cooldown> GetCooldown() const override;

private:
    // On its way to the server, or waiting for its target.
    void ShowWaiting();
    // Whether it can be used now.
    void ShowUsable();
    bool IsUsedBySkill(const InstanceItem& item) const;

    int32_t _skillID = 0;
    // Of the present cooldown; buffs may change that of the next one meanwhile.
    float _coolTime = 0;
    // To the changes of the player's character.
    std::array<Subscription, 2> _character;
};

}
