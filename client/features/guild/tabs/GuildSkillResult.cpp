/*
 * Shows the result of one attempt to raise a guild skill, in a success or a failure layout. While
 * the card is shown it listens to GuildManager's attempt event. Each event fills one layout,
 * restarts the panel, keeps the outcome that came with it and plays a sound. Opening and closing
 * both run through ShowPanel, which also switches the canvas of the top bar, so the two never
 * drift apart. ClosePanel tells the owner through onClose, while hiding the card does not.
 */
#include "client/features/guild/tabs/GuildSkillResult.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(GuildSkillResult);

namespace {

constexpr int SkillRaisedSound = 100035;
constexpr int SkillKeptSound = 100099;

}

void GuildSkillResult::ClosePanel() {
    ShowPanel(false);
    onClose();
}

void GuildSkillResult::Init() {
    SetButtonClickHandler("btn_passiveskill_enchantresultclose", [this] { ClosePanel(); });
    SetButtonClickHandler("btn_passiveskill_enchantfailedclose", [this] { ClosePanel(); });
}

void GuildSkillResult::OnShow() {
    ListenWhileShown(GuildManager::Instance().OnSkillAttempt,
                     [this](const GuildSkills::Attempt& attempt, const HiddenOutcome& outcome) {
                         ShowPassiveSkillEnchantResult(attempt, outcome);
                     });
}

void GuildSkillResult::OnHide() {
    if (IsPanelShown()) ShowPanel(false);
}

void GuildSkillResult::ShowPassiveSkillEnchantResult(const GuildSkills::Attempt& attempt,
                                                     const HiddenOutcome& outcome) {
    const auto& skills = DataManager::Get<LoaderGuildSkill>();
    // For an attempt at level 3 these are the rows of levels 3 and 2. At level 1 the lower bound
    // makes both of them row 1.
    Row<GuildSkillEnchant> after = skills.GetGuildSkillEnchant(attempt.skillId, attempt.level);
    Row<GuildSkillEnchant> before = skills.GetGuildSkillEnchant(attempt.skillId, std::max(1, attempt.level - 1));
    Row<SkillBuff> buff = GuildSkills::BuffOf(after);
    // Without these rows nothing changes: no panel, no sound, and the outcome is not marked as
    // seen.
    if (!buff || !before) return;

    std::string name = GuildSkills::NameOf(after);
    if (attempt.hasSucceeded) {
        Element<DynamicIcon>("img_passiveskill_enchantsuccess_skillicon")->ShowIcon(buff->BuffIconId);
        Element<DynamicIcon>("img_passiveskill_enchantsuccess_levelicon1")->ShowIcon(before->EnchantIcon);
        Element<DynamicIcon>("img_passiveskill_enchantsuccess_levelicon2")->ShowIcon(after->EnchantIcon);
        SetText("txt_passiveskill_enchantsuccess", Localization::Format("System_GuildSkill_EnchantSuccess", name));
    } else {
        Element<DynamicIcon>("img_passiveskill_enchantfailed_skillicon")->ShowIcon(buff->BuffIconId);
        SetText("txt_passiveskill_enchantfailed", name);
    }
    // Hidden first, so that its clip plays again for the next attempt.
    ShowPanel(false);
    SetActive("obj_passiveskill_enchantsuccess", attempt.hasSucceeded);
    SetActive("obj_passiveskill_enchantfailed", !attempt.hasSucceeded);
    ShowPanel(true);
    // Has to follow ShowPanel(false), which clears the stored outcome.
    _outcome = outcome;
    _outcome.OnSeen();
    UIBaseFunction::PlayUISound(attempt.hasSucceeded ? SkillRaisedSound : SkillKeptSound);
}

void GuildSkillResult::ShowPanel(bool isShown) {
    // A closed panel holds no outcome, whichever way it was closed.
    if (!isShown) _outcome = {};
    SetActive("obj_passiveskill_enchantresult", isShown);
    UITopStateBar::HideCanvas(isShown);
}

}
