/*
 * Draws one skill and keeps the drawing current. UpdateData copies the skill and draws what stays
 * the same, such as icon and rank; RefreshSkillCard redraws the rest and asks SkillInfoManager
 * anew for the player's own skill each time. OnShow starts the repeated refresh only if a book is
 * set, so SetBook has to come before the card is shown. A click runs through OnSelectSkill, which
 * may use the skill and then tells the open book.
 */
#include "client/features/skills/UICardSkillSlot.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"

namespace vanta {

REGISTER_KIND(UICardSkillSlot, "UI/Skill/UICardSkillSlot.prefab");

void UICardSkillSlot::UpdateData(const SkillInfo& skill) {
    _skill = skill;
    Element<DynamicIcon>("spr_icon")->SetIcon(skill.Skill().SkillIconId);
    ShowRank();
    SetActive("spr_passive", skill.IsPassiveSkill());
    SetActive("spr_active", !skill.IsPassiveSkill());
    SetActive("spr_self", !skill.IsPassiveSkill() && skill.IsSelfSkill());
    RefreshSkillCard();
}

void UICardSkillSlot::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    if (data) UpdateData(SkillInfo(data.Get<SkillBaseData>()));
}

void UICardSkillSlot::RefreshSkillCard() {
    // There is no skill before the first UpdateData, and the routine may already be running then.
    if (!_skill) return;
    const SkillInfo* learned = Learned();
    const RedDotManager& dots = RedDotManager::Instance();
    SetActive("obj_reddot",
              _skill->IsItemSkill() ? dots.IsDirtyItemSkill(SkillBaseID()) : dots.IsDirtySkill(SkillBaseID()));
    SetActive("spr_auto", learned && learned->IsAuto());
    SetActive("spr_locked", _book && !learned);
    RefreshSkillCoolTime();
}

void UICardSkillSlot::SetUseSkill(bool usable) {
    Element<Button>("btn_skill")->SetInteractable(usable);
}

const SkillInfo* UICardSkillSlot::SkillInfoRef() const {
    const SkillInfo* learned = Learned();
    // The pointer may lead into `_skill`, which the next UpdateData replaces, so it should not be
    // kept.
    return learned || !_skill ? learned : &*_skill;
}

void UICardSkillSlot::Init() {
    SetButtonClickHandler("btn_skill", [this] { OnSelectSkill(); });
}

void UICardSkillSlot::OnShow() {
    if (_book) StartRoutine(coUpdateSkillCoolTimeAndUseable());
}

const SkillInfo* UICardSkillSlot::Learned() const {
    return SkillInfoManager::Instance().GetPlayerSkill(SkillBaseID());
}

bool UICardSkillSlot::IsSelected() const {
    return _book && _skill && _book->SelectedSkill() == SkillBaseID();
}

void UICardSkillSlot::OnSelectSkill() {
    // Has to be asked before SelectSkill below, which makes this card the selected one; the other
    // way round, the first touch would already use the skill.
    if (IsSelected()) UseSkillByIcon();
    // The panel beside the book has a card, too.
    Ref<UIWidgetSkill> book = UIManager::Instance().GetActiveUI<UIWidgetSkill>();
    if (book && _skill) book->SelectSkill(SkillBaseID());
}

void UICardSkillSlot::UseSkillByIcon() {
    const SkillInfo* learned = Learned();
    if (!learned || !learned->IsActiveSkill() || learned->IsCoolTime() || !learned->CanSkill()) return;
    if (learned->IsInstanceTargetSkill()) return SkillInfoManager::Instance().TouchInstanceSkill(SkillBaseID());
    ZonePlayer::Instance().Use_PlayerSkill(SkillBaseID());
    // Shows the cooldown at once instead of at the next round of the routine.
    RefreshSkillCoolTime();
}

void UICardSkillSlot::ShowRank() {
    // There is no frame for `None`.
    eItemRank rank = std::max(_skill->Skill().SkillRank, eItemRank::Normal);
    std::string name = "skillslot_" + ToLower(EnumName(rank));
    // Stores the new name and compares the old one, so the same rank is not loaded twice.
    if (std::exchange(_rankSprite, name) == name) return;
    // The sprite may arrive after the card has moved on to another skill. If A is requested and
    // then B, a late A no longer matches `_rankSprite` and is dropped.
    auto show = Guarded([this, name](Asset<Sprite> sprite) {
        if (sprite && _rankSprite == name) SetImage("spr_rank", std::move(sprite));
    });
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Skill, name, show);
}

void UICardSkillSlot::RefreshSkillCoolTime() {
    const SkillInfo* learned = Learned();
    bool isUsable = learned && learned->IsActiveSkill();
    float left = _book && isUsable ? std::max(0.0f, learned->RemainCoolTime()) : 0;
    SetActive("spr_cooldown", left > 0);
    if (left > 0) {
        // 3 seconds left of 12 fill 0.25. The larger of the two as divisor keeps the result at 1
        // or below, even if the cooldown is given as 0.
        Element<Image>("spr_cooldown")->SetFill(left / std::max(left, learned->CoolTime()));
        // Rounded up, so 0.1 seconds still show as 1 and not as 0.
        SetText("lbl_cooldown", Format("{0}", static_cast<int>(std::ceil(left))));
    }

    bool usesItself = isUsable && learned->IsAuto() && left <= 0;
    SetActive("obj_use", IsSelected() && usesItself);
    SetActive("obj_select", IsSelected() && !usesItself);

    Ref<Button> button = Element<Button>("btn_skill");
    Color color = button->normalColor;
    // An unlearned skill is greyed. One that is learned, active and off cooldown, but cannot be
    // used now, gets the impossible color; during the cooldown the normal color stays.
    if (_book && !learned) color = button->disabledColor;
    if (_book && isUsable && left <= 0 && !learned->CanSkill()) color = UIUtil::GetImpossibleColor();
    SetImageColor("spr_icon", color);
}

Routine UICardSkillSlot::coUpdateSkillCoolTimeAndUseable() {
    constexpr float Interval = 0.1f;
    while (true) {
        RefreshSkillCard();
        co_await Seconds(Interval);
    }
}

}
