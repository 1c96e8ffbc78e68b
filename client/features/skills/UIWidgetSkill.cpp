/*
 * Lists skills by owner tab and rank tab, and keeps the cards, the quickslots and the detail panel
 * in step with the selected one. Every change of tab ends in ShowSkills, which rebuilds `_skills`,
 * hands it to the list and selects the first entry through SelectSkill. While the widget is shown,
 * skill use, quickslot replies and inventory changes lead to UpdateSkillslot or UpdateUI, which
 * redraw as little as they can. Positions in `_skills` are used as positions in the list, so the
 * two have to change together.
 */
#include "client/features/skills/UIWidgetSkill.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "client/combat/SkillInfoManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/skills/UICardSkillSlot.h"
#include "client/features/skills/UIWidgetSkillDetail.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIWidgetSkill, "UI/Skill/UIWidgetSkill.prefab");

namespace {

struct SkillOwnerTab {
    UIWidgetSkill::eSkillOwnerType type;
    const char* toggle;
};
// GetSkillCard searches the tabs in this order.
constexpr SkillOwnerTab SkillOwnerTabs[] = {
    {UIWidgetSkill::eSkillOwnerType::Specific, "tab_Class_Specific"},
    {UIWidgetSkill::eSkillOwnerType::Common, "tab_Class_Common"},
    {UIWidgetSkill::eSkillOwnerType::Item, "tab_Class_Item"},
};

std::string RankToggle(eItemRank rank) {
    return Format("tab_Rank_{0}", rank);
}

Row<CharacterBase> OwnCharacter() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->CharacterData : nullptr;
}

// The base class first. Empty without a character.
std::vector<eCharacterClass> GetLowClassList() {
    int32_t own = CellOf(OwnCharacter(), &CharacterBase::Id);
    Row<ClassData> row = DataManager::Get<LoaderClassData>().GetClassData(own);
    if (!row) return {};
    std::vector<eCharacterClass> line;
    // Stops at the character's own class. If that is the first class, the result is base and
    // first, and the second class stays out, together with its skills.
    for (int32_t id : {row->BaseClassId, row->FirstClassId, row->SecondClassId}) {
        line.push_back(DataManager::Get<LoaderCharacterBase>().GetCharacterClass(id));
        if (id == own) break;
    }
    return line;
}

}

void UIWidgetSkill::SelectSkill(int32_t skillId) {
    // Set before the cards refresh, because they compare their own id with the selection while
    // they redraw.
    _selectedSkill = skillId;
    RefreshCards();
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    // 0 means no selection. It ends the picking for the quickslots but leaves the detail panel as
    // it is; ShowSkills closes that itself.
    if (skillId == 0) {
        if (slots) slots->ClearQuickslotPicking(true);
        return;
    }
    // Must be set before ShowDetail, whose callback reads this field and not an argument.
    _detailedSkill = skillId;
    ShowDetail();
    if (!slots) return;
    SkillInfo skill = SkillInfoManager::Instance().GetSkillInfo(skillId);
    // Only an active skill is offered to the quickslots; choosing any other ends a picking that
    // may be under way.
    skill.IsActiveSkill() ? slots->SetQuickslotPicking(skill) : slots->ClearQuickslotPicking(false);
}

void UIWidgetSkill::UpdateSkillslot(int32_t skillId) {
    if (!IsActive()) return;
    for (const Ref<UICardSkillSlot>& card : Cards()) {
        if (card->SkillBaseID() == skillId) card->RefreshSkillCard();
    }
    Ref<UIWidgetSkillDetail> detail = UIManager::Instance().GetActiveUI<UIWidgetSkillDetail>();
    const SkillInfo* shown = detail ? detail->CurSkillInfo() : nullptr;
    // The panel may be showing another skill than the one that changed, and is then left alone.
    if (shown && shown->SkillBaseId() == skillId)
        detail->UpdateSkillData(SkillInfoManager::Instance().GetSkillInfo(skillId));
}

void UIWidgetSkill::UpdateUI() {
    // Only the item tab is compared anew, as its skills come from SkillInfoManager and not from
    // the class tables. ShowSkills scrolls to the top and selects the first skill, so it runs only
    // if the list really differs; otherwise the player keeps place and selection.
    bool isOutdated = _curSkillOwnerTab == eSkillOwnerType::Item && GetListedSkills() != _skills;
    isOutdated ? ShowSkills() : RefreshCards();
}

void UIWidgetSkill::ShowItemSkillDetaillInfo(int32_t skillId) {
    // Comes first, because IndexOf searches the list now shown. It also drops the rank filter,
    // which could hide the skill.
    ShowOwner(eSkillOwnerType::Item);
    int index = IndexOf(skillId);
    // If the skill is not there, the item tab stays open with its first skill selected.
    if (index < 0) return;
    MoveTo(index);
    SelectSkill(skillId);
}

Ref<UICardSkillSlot> UIWidgetSkill::GetSkillCard(int32_t skillId) {
    if (!IsActive()) return {};
    for (const SkillOwnerTab& tab : SkillOwnerTabs) {
        if (!FindRow(GetSkillListBySkillOwnerType(tab.type), &SkillBaseData::SkillId, skillId)) continue;
        // The search above ignores the rank filter, but `_skills` does not. ShowOwner resets the
        // filter, so that the skill found can be found in the shown list, too. If the right tab is
        // open without a filter, nothing is rebuilt.
        if (tab.type != _curSkillOwnerTab || _curSkillRankTab != eItemRank::None) ShowOwner(tab.type);
        int index = IndexOf(skillId);
        // The list reuses its slots, so the row is scrolled to before its slot is requested. There
        // may still be none, which gives null.
        MoveTo(index);
        SetAllDeselect();
        Ref<Rectangle> slot = _list->GetSlot(index);
        return slot ? slot->Object().Get<UICardSkillSlot>() : nullptr;
    }
    return {};
}

void UIWidgetSkill::Init() {
    SetCloseButton("btn_close");
    _list = Element<ReusableScrollRect>("skillscrollview");
    _list->SetSlotSetup<UICardSkillSlot>([this](UICardSkillSlot& card) { card.SetBook(this); });
    for (const SkillOwnerTab& tab : SkillOwnerTabs) {
        SetToggleChangeHandler(tab.toggle, [this, type = tab.type](bool on) {
            // The toggle that goes off reports a change as well; only the one that goes on may
            // switch the list.
            if (on) ToggleSkillOwnerCategory(type);
        });
    }
    for (eItemRank rank : EnumValues<eItemRank>()) {
        // Special gets no tab handler. Skills of that rank are listed under None, which does not
        // filter.
        if (rank == eItemRank::Special) continue;
        SetToggleChangeHandler(RankToggle(rank), [this, rank](bool on) {
            if (on) ToggleSkillRankCategory(rank);
        });
    }
}

void UIWidgetSkill::OnShow() {
    ShowClass();
    SetActive("obj_reddot_item", RedDotManager::Instance().IsDirtyItemSkill());
    // Over the character sheet there are no slots.
    SetActive("txt_slothelp", UIManager::Instance().IsShowingCanvas(eUIDrawType::HUD));
    ListenWhileShown(SkillInfoManager::Instance().EventOnSkillUse,
                     [this](int32_t skillId) { UpdateSkillslot(skillId); });
    ListenWhileShown(QuickslotContents::Instance().OnReplied, [this] { UpdateSkillslot(_selectedSkill); });
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) slots->NotifyQuickslot(true, false);
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateUI(); });
    // Every opening starts with the class skills, unfiltered and with the first one selected,
    // which also opens the detail panel.
    ShowOwner(eSkillOwnerType::Specific);
    Object().SetLast();
}

void UIWidgetSkill::OnHide() {
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) slots->NotifyQuickslot(false, false);
    // Existing() may give null here, so hiding also works when a manager is already gone.
    if (UIManager* manager = UIManager::Existing()) manager->CloseUI<UIWidgetSkillDetail>();
    RedDotManager* dots = RedDotManager::Existing();
    if (!dots) return;
    // Item skills count as seen only if their tab is open at closing; ToggleSkillOwnerCategory
    // handles leaving the tab earlier. The marks of the other skills are cleared at every closing.
    if (_curSkillOwnerTab == eSkillOwnerType::Item) dots->ClearDirtyItemSkill();
    dots->ClearDirtySkill();
}

UIWidgetSkill::Skills UIWidgetSkill::GetSkillListBySkillOwnerType(eSkillOwnerType ownerType) {
    Skills skills;
    if (ownerType == eSkillOwnerType::Item) {
        // Item skills are those the player has now. The other tabs list table rows, learned or
        // not.
        for (const SkillInfo* skill : SkillInfoManager::Instance().GetItemSkill()) skills.push_back(skill->SkillRow());
        return skills;
    }
    bool isCommon = ownerType == eSkillOwnerType::Common;
    // Common skills are stored under the class None. Class skills are gathered along the
    // character's line, base class first, and without a character there are none.
    for (eCharacterClass owner : isCommon ? std::vector{eCharacterClass::None} : GetLowClassList()) {
        std::ranges::copy_if(
            DataManager::Get<LoaderSkillBaseData>().GetSkillBaseDataList(owner, eSkillCharacterType::PC),
            std::back_inserter(skills), [isCommon](Row<SkillBaseData> skill) {
                // A common skill without an icon is left out; class skills are not tested for one.
                bool isSeen = !isCommon || skill->SkillIconId > 0;
                return isSeen && !SkillInfo(skill).IsItemSkill() && !VantaCommon::IsNormalAttack(*skill);
            });
    }
    return skills;
}

UIWidgetSkill::Skills UIWidgetSkill::GetListedSkills() const {
    Skills skills = GetSkillListBySkillOwnerType(_curSkillOwnerTab);
    if (_curSkillRankTab == eItemRank::None) return skills;
    std::erase_if(skills, [this](Row<SkillBaseData> skill) { return skill->SkillRank != _curSkillRankTab; });
    return skills;
}

void UIWidgetSkill::ShowClass() {
    Row<CharacterBase> own = OwnCharacter();
    int32_t symbol = DataManager::Get<LoaderClassData>().GetClassSymbolId(CellOf(own, &CharacterBase::Id));
    if (symbol > 0) Element<DynamicIcon>("img_ClassIcon")->SetIcon(symbol);
    if (own) SetText("lbl_ClassName", Localization::Get(own->CharacterName));
}

void UIWidgetSkill::ToggleSkillOwnerCategory(eSkillOwnerType type) {
    if (type == _curSkillOwnerTab) return;
    // Leaving the item tab clears its marks. This has to happen before ShowOwner overwrites the
    // current tab.
    if (_curSkillOwnerTab == eSkillOwnerType::Item) {
        SetActive("obj_reddot_item", false);
        RedDotManager::Instance().ClearDirtyItemSkill();
    }
    ShowOwner(type);
}

void UIWidgetSkill::ToggleSkillRankCategory(eItemRank rank) {
    if (rank == _curSkillRankTab) return;
    _curSkillRankTab = rank;
    ShowSkills();
}

void UIWidgetSkill::ShowOwner(eSkillOwnerType type) {
    _curSkillOwnerTab = type;
    // A new owner tab starts unfiltered, so a rank chosen on the last tab does not carry over.
    _curSkillRankTab = eItemRank::None;
    for (const SkillOwnerTab& tab : SkillOwnerTabs) {
        // The toggle follows the field without running its handler, since ShowSkills is called
        // below anyway.
        if (tab.type == type) Element<Toggle>(tab.toggle)->SetOnSilently(true);
    }
    Element<Toggle>(RankToggle(eItemRank::None))->SetOnSilently(true);
    ShowSkills();
}

void UIWidgetSkill::ShowSkills() {
    // Kept as a copy of what the list shows: IndexOf searches it, and UpdateUI compares it with a
    // new list.
    _skills = GetListedSkills();
    _list->SetData(_skills);
    UIExtension::MoveToTop(_list);
    SetActive("item_skill_empty_text", _skills.empty());
    SetText("item_skill_empty_text", Localization::Get(_curSkillOwnerTab == eSkillOwnerType::Item
                                                           ? "UI_ItemDetail_Skill_Empty"
                                                           : "UI_SKILL_NO_LIST_BEFORE_CLASSCHANGE_NO_LIST"));
    // After SetData, so that the cards refreshed by the selection already belong to the new list.
    SelectSkill(_skills.empty() ? 0 : _skills.front()->SkillId);
    if (_skills.empty()) UIManager::Instance().CloseUI<UIWidgetSkillDetail>();
}

void UIWidgetSkill::RefreshCards() {
    for (const Ref<UICardSkillSlot>& card : Cards()) card->RefreshSkillCard();
}

std::vector<Ref<UICardSkillSlot>> UIWidgetSkill::Cards() const {
    return _list->reusableContent().GetSlotObjectList<UICardSkillSlot>();
}

int UIWidgetSkill::IndexOf(int32_t skillId) const {
    auto found = std::ranges::find(_skills, skillId, [](Row<SkillBaseData> skill) { return skill->SkillId; });
    return found == _skills.end() ? -1 : static_cast<int>(found - _skills.begin());
}

void UIWidgetSkill::MoveTo(int index) {
    _list->MoveToScroll(index / _list->reusableContent().constraintCount);
}

void UIWidgetSkill::ShowDetail() {
    // It may have been loading while the player went on to another skill.
    UIManager::Instance().ShowUI<UIWidgetSkillDetail>(Guarded([this](UIWidgetSkillDetail& detail) {
        detail.SetSkillWindowMode(true);
        detail.SetVisible(true);
        // If skill 10 is chosen and then 20 before the panel is ready, both callbacks show 20.
        detail.UpdateSkillData(SkillInfoManager::Instance().GetSkillInfo(_detailedSkill));
        detail.Object().SetLast();
    }));
}

}
