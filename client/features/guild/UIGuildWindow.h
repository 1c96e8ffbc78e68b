#pragma once

#include "client/ui/UITopStateBar.h"

namespace vanta {

enum class eSkillTabType;

// The player's guild, in six tabs, each with a class of its own. Only officers see who wants to join.
class UIGuildWindow : public UIBase, public ITopBar {
public:
    enum class eGuildWindowMenu { None, Info, Member, Ranking, JoinRequest, Skill, Place };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Guild, this); }
    void OnClose() override;

    void ShowTab(eGuildWindowMenu tab);
    void ShowSkills(eSkillTabType type);

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void ValidateTopBarPermission();

    eGuildWindowMenu _topbarMenu{};
};

}
