#pragma once

#include <functional>

#include "client/protocol/Ranking.h"
#include "client/ui/UIBase.h"

namespace vanta {

enum class eSkillTabType;

// The tab with the guild itself: what it is called and how far it has come, its notice, and what the player can do for
// it by rank.
class GuildInfoTab : public UICard {
public:
    // The player wants to see the guild's skills.
    std::function<void(eSkillTabType)> onSkills;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { CancelCalls("ShowRent"); }

private:
    void Refresh() override;
    void ShowLevel();
    void ShowNotice(std::string_view notice);
    void ShowSkills(eSkillTabType type, std::string_view bar, std::string_view text);
    void ShowRent();
    void ShowRanking(const SC_RankingInfo& board);

    void OnBtnNoticeModify();
    void ProcessSaveNotice(const std::string& notice);
};

}
