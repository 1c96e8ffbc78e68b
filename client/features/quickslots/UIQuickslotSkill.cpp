/*
 * Shows one skill in a quick slot and starts it when touched. SetData stores the skill's base id
 * in _skillID, and Refresh then redraws the cooldown, the waiting signs and the tint of the icon,
 * all from what SkillInfoManager holds at that moment. While the view is shown, the manager's
 * events lead to a full refresh or just to new waiting signs. Changes of the player's character
 * arrive through _character, which Refresh fills and OnHide empties.
 */
#include "client/features/quickslots/UIQuickslotSkill.h"

#include <algorithm>
#include <cmath>

#include "client/combat/SkillInfoManager.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIQuickslotSkill, "UI/Quickslots/UIQuickslotSkill.prefab");

void UIQuickslotSkill::Refresh() {
    if (_skillID == 0) return;
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    // Set before the cooldown is drawn, because GetCooldown measures the time left against it. A
    // skill the player has not learned gives 0.
    _coolTime = skill ? skill->CoolTime() : 0;
    UpdateCooldown();
    ShowWaiting();
    ShowUsable();
    // A character that enters a zone has lost its listeners.
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A hidden view takes no subscriptions; OnShow calls Refresh again and makes up for it.
    if (!pc || !IsActive()) return;
    // The new pair replaces the old one, so repeated refreshes do not pile up listeners.
    _character = {
        pc->CharacterStatus.OnPCStatEvent.Subscribe(Guarded([this](const CharacterStatus&) { ShowUsable(); })),
        pc->onCanUseChanged.Subscribe(Guarded([this](bool) { ShowUsable(); }))};
}

void UIQuickslotSkill::SetContent(const QuickInfos& content) {
    SetData(SkillInfoManager::Instance().GetSkillInfo(content.entityId));
}

void UIQuickslotSkill::SetData(const SkillInfo& skill) {
    // The id must be in place before Refresh, which returns at once while it is 0.
    _skillID = skill.SkillBaseId();
    Element<DynamicIcon>("img_icon")->SetIcon(skill.Skill().SkillIconId);
    Refresh();
}

void UIQuickslotSkill::Use() {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    const SkillInfo* skill = skills.GetPlayerSkill(_skillID);
    // It would wait until it has cooled down, and then begin again.
    if (!skill || skills.HasJustBegun(_skillID)) return;
    // If it cannot begin yet, the player learns why; it does as soon as it can.
    skill->CheckSkillAvailableForMessage();
    // A skill of the first kind is reserved whatever the check above found. The other kind goes on
    // only if its cycle allows it; otherwise the touch ends here.
    if (!skill->IsInstanceTargetSkill()) {
        skills.SetReserveSkill(_skillID);
    } else if (skill->CheckSkillCycle(false)) {
        skills.TouchInstanceSkill(_skillID);
    }
}

bool UIQuickslotSkill::CanUse() const {
    return SkillInfoManager::Instance().IsLearnedSkill(_skillID);
}

void UIQuickslotSkill::OnItemChanged(const InstanceItem& item) {
    if (IsUsedBySkill(item)) ShowUsable();
}

bool UIQuickslotSkill::SetCooldown(int32_t skillId) {
    if (skillId != _skillID || !IsActive()) return false;
    Refresh();
    return true;
}

void UIQuickslotSkill::Init() {
    SetButtonClickHandler("img_icon", [this] { Use(); });
}

void UIQuickslotSkill::OnShow() {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // These events change nothing but the signs, and ShowWaiting reads the manager's ids afresh,
    // so the id they carry is not needed.
    for (Event<int32_t>* event :
         {&skills.EventOnInstanceSkill, &skills.EventOnSkillReserve, &skills.EventOnSkillReserveClear,
          &skills.EventOnSkillReady, &skills.EventOnSkillReadyClear}) {
        ListenWhileShown(*event, [this] { ShowWaiting(); });
    }
    ListenWhileShown(skills.EventOnSkillUse, [this](int32_t skillId) { SetCooldown(skillId); });
    ListenWhileShown(skills.OnSkillsChanged, [this] { Refresh(); });
    Refresh();
}

std::optional<UIQuickslotCoolingView::Cooldown> UIQuickslotSkill::GetCooldown() const {
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    float left = skill ? skill->RemainCoolTime() : 0;
    if (left <= 0) return std::nullopt;
    // Above one second the time is rounded up to whole seconds, below that it has one decimal: 3.2
    // gives "4", 1 gives "1.0".
    std::string text = left > 1 ? std::to_string(static_cast<int>(std::ceil(left))) : Format("{0:F1}", left);
    // The larger of the two as divisor keeps the share at 1 or less: 3 left of 12 gives 0.25,
    // while 5 left with a _coolTime of 4 gives 1.
    return Cooldown{left / std::max(left, _coolTime), std::move(text)};
}

void UIQuickslotSkill::ShowWaiting() {
    const SkillInfoManager& skills = SkillInfoManager::Instance();
    // Without the test for 0, an empty slot would match whenever the manager holds 0 as an id.
    auto isThis = [this](int32_t skillId) { return _skillID != 0 && skillId == _skillID; };
    SetActive("skillready", isThis(skills.reservedSkillID) || isThis(skills.readySkillID));
    SetActive("selftext", isThis(skills.InstanceSkill()));
}

void UIQuickslotSkill::ShowUsable() {
    constexpr Color Unusable{1, 0.35f, 0.3f, 1};
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(_skillID);
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // The cost of a learned skill cannot be judged without the character, so the icon keeps its
    // tint. Without a skill it goes on and turns to Unusable.
    if (skill && !pc) return;
    bool isUsable = skill && skill->IsValid() && skill->CanSkill() && skill->CheckSkillCost(pc->CharacterStatus, false);
    SetImageColor("img_icon", isUsable ? Color() : Unusable);
}

bool UIQuickslotSkill::IsUsedBySkill(const InstanceItem& item) const {
    // An item matters in two ways: its own row names this skill, or it stands in the list of items
    // that the skill's row refers to.
    if (CellOf(item.itemData(), &ItemData::ItemSkill) == _skillID) return true;
    int32_t list = CellOf(QuickInfos{eQuickSlotEntityType::Skill, _skillID}.SkillRow(), &SkillBaseData::UseSkillitemID);
    Row<std::vector<ItemUseCount>> used = DataManager::Get<LoaderUseSkillItem>().GetSkillItemUseList(list);
    return used && std::ranges::count(*used, item.itemId, &ItemUseCount::itemId) > 0;
}

}
