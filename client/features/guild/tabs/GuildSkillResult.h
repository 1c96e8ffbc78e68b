#pragma once

#include <functional>

#include "client/features/guild/GuildSkills.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Whether the player's attempt to raise a skill of the guild has succeeded, over the whole screen.
class GuildSkillResult : public UICard {
public:
    std::function<void()> onClose;

    bool IsPanelShown() { return Element("obj_passiveskill_enchantresult")->IsActiveSelf(); }
    void ClosePanel();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void ShowPassiveSkillEnchantResult(const GuildSkills::Attempt& attempt, const HiddenOutcome& outcome);
    void ShowPanel(bool isShown);

    HiddenOutcome _outcome;
};

}
