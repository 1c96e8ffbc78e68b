#pragma once

#include <array>
#include <optional>

#include "client/features/guild/GuildSkills.h"
#include "client/features/guild/tabs/UICardGuildSkillList.h"
#include "client/features/guild/tabs/UICardGuildSkillStat.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What the guild can learn for its members, attack and defence apart, and the next step with one of these skills. Any
// member may pay for it.
class GuildSkillTab : public UICard {
public:
    void SetPassiveSkillList(eSkillTabType type);
    // What the next step costs, and whether the player can take it.
    void UpdateSkillEnchantInformation();

protected:
    void Init() override;
    void OnShow() override;

private:
    static constexpr int SKILL_SLOT_COUNT_PASSIVE = 6;
    static constexpr size_t MaxStatCount = 4;

    void UpdateCardSkillList();
    void UpdatePassiveSkillStatProgress();
    void UpdateSkillSelection(UICardGuildSkillList& card);
    void OnGuildActionSkill(const SC_GuildAction& action);
    // For the next step with a skill.
    void AskToPay(Row<GuildSkill> skill);
    // Nothing if no skill is selected, or that has reached its highest level.
    std::optional<GuildSkills::Step> NextStep() const;
    // A text key.
    std::string_view StepName() const;

    eSkillTabType _category{};
    GuildSkills::Rows _skills;
    std::array<Ref<UICardGuildSkillList>, SKILL_SLOT_COUNT_PASSIVE> _cards;
    // One of the cards.
    Ref<UICardGuildSkillList> _selected;
    std::optional<CachedCardList<UICardGuildSkillStat, StatOption>> _totals;
    std::optional<CachedCardList<UICardGuildSkillStat, StatOption>> _stats;
};

}
