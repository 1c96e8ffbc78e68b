#include "client/features/guild/tabs/GuildSkillResult.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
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
                     [this](const SC_GuildAction& attempt, const HiddenOutcome& outcome) {
                         ShowPassiveSkillEnchantResult(attempt, outcome);
                     });
}

void GuildSkillResult::OnHide() {
    if (IsPanelShown()) ShowPanel(false);
}

void GuildSkillResult::ShowPassiveSkillEnchantResult(const SC_GuildAction& action, const HiddenOutcome& outcome) {
    auto skillId = static_cast<int>(GuildParams::ValueOf(action.paramList, eGuildParamType::GuildSkillId));
    auto level = static_cast<int>(GuildParams::ValueOf(action.paramList, eGuildParamType::GuildSkillEnchantLevel));
    const auto& skills = DataManager::Get<LoaderGuildSkill>();
    Row<GuildSkillEnchant> after = skills.GetGuildSkillEnchant(skillId, level);
    Row<GuildSkillEnchant> before = skills.GetGuildSkillEnchant(skillId, std::max(1, level - 1));
    Row<SkillBuff> buff = GuildSkills::BuffOf(after);
    if (!buff || !before) return;

    bool hasSucceeded = GuildSkills::HasRaised(action);
    std::string name = GuildSkills::NameOf(after);
    if (hasSucceeded) {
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
    SetActive("obj_passiveskill_enchantsuccess", hasSucceeded);
    SetActive("obj_passiveskill_enchantfailed", !hasSucceeded);
    ShowPanel(true);
    _outcome = outcome;
    _outcome.OnSeen();
    UIBaseFunction::PlayUISound(hasSucceeded ? SkillRaisedSound : SkillKeptSound);
}

void GuildSkillResult::ShowPanel(bool isShown) {
    if (!isShown) _outcome = {};
    SetActive("obj_passiveskill_enchantresult", isShown);
    UITopStateBar::HideCanvas(isShown);
}

}
