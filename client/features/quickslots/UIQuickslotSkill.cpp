#include "client/features/quickslots/UIQuickslotSkill.h"

#include <algorithm>
#include <cmath>

#include "client/combat/SkillInfoManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIQuickslotSkill, "UI/Quickslots/UIQuickslotSkill.prefab");

void UIQuickslotSkill::Refresh() {
    if (_skillID == 0) return;
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    _coolTime = skill ? skill->CoolTime() : 0;
    UpdateCooldown();
    ShowWaiting();
    OnSkillUsableChange();
    // A character that enters a zone has lost its listeners.
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC(); pc && IsActive()) {
        _status = pc->CharacterStatus.OnPCStatEvent.Subscribe(
            Guarded([this](const CharacterStatus&) { OnSkillUsableChange(); }));
    }
}

void UIQuickslotSkill::SetData(const SkillInfo& skill) {
    _skillID = skill.SkillBaseId();
    Element<DynamicIcon>("img_icon")->SetIcon(skill.Skill().SkillIconId);
    ShowOnItsWay(false);
    Refresh();
}

void UIQuickslotSkill::UseSkill() {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.GetPlayerSkill(_skillID);
    if (!skill) return;
    if (!skill->IsInstanceTargetSkill()) {
        // If it cannot begin yet, the player learns why; it does as soon as it can.
        skill->CheckSkillAvailableForMessage();
        skills.SetReserveSkill(_skillID);
    } else if (skill->CheckSkillCycle(false)) {
        skills.TouchInstanceSkill(_skillID);
    }
}

bool UIQuickslotSkill::SetCooldown(int32_t skillId) {
    if (skillId != _skillID || !IsActive()) return false;
    Refresh();
    return true;
}

void UIQuickslotSkill::SetSkillStart(int32_t skillId) {
    if (skillId == _skillID) ShowOnItsWay(false);
}

void UIQuickslotSkill::OnSkillUsableChange() {
    constexpr Color Unusable{1, 0.35f, 0.3f, 1};
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (skill && !pc) return;
    bool isUsable = skill && skill->IsValid() && skill->CanSkill() && skill->CheckSkillCost(pc->CharacterStatus, false);
    SetImageColor("img_icon", isUsable ? Color() : Unusable);
}

void UIQuickslotSkill::Init() {
    SetButtonClickHandler("img_icon", [this] { UseSkill(); });
}

void UIQuickslotSkill::OnShow() {
    ListenWhileShown(SkillInfoManager::Instance().EventOnInstanceSkill, [this](int32_t) { ShowWaiting(); });
    ShowOnItsWay(false);
    Refresh();
}

std::optional<UIQuickslotView::Cooldown> UIQuickslotSkill::GetCooldown() const {
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    float left = skill ? skill->RemainCoolTime() : 0;
    if (left <= 0) return std::nullopt;
    std::string text = left > 1 ? std::to_string(static_cast<int>(std::ceil(left))) : Format("{0:F1}", left);
    return Cooldown{left / std::max(left, _coolTime), std::move(text)};
}

void UIQuickslotSkill::ShowWaiting() {
    SetActive("selftext", _skillID != 0 && SkillInfoManager::Instance().InstanceSkill() == _skillID);
}

}
