/*
 * Fills the panel for one skill: a fixed head with icon, name, cooldown and class icons, and under
 * it a list of pooled cards. UpdateSkillData stores a copy of the skill, its text and the kinds of
 * its description lines, then gives the list one card kind per row. The list calls back into
 * FillCard, which finds the content by row number in those stored members, so they have to be set
 * before the reload. The panel and the skill book are tied together: closing from here closes the
 * book.
 */
#include "client/features/skills/UIWidgetSkillDetail.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/skills/UICardSkillDetailDescription.h"
#include "client/features/skills/UICardSkillDetailExplain.h"
#include "client/features/skills/UICardSkillSlot.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(UIWidgetSkillDetail, "UI/Skill/UIWidgetSkillDetail.prefab");

namespace {

// Those that an item fires by itself count as well.
bool IsUIPassiveSkillType(const SkillBaseData& skill) {
    using enum eSkillType;
    // The answer decides the passive or active mark, whether a cooldown is given, and which
    // description lines appear, so a new skill type has to be placed on one side here.
    return skill.SkillType == PassiveSkill || skill.SkillType == ItemSkillOnHit || skill.SkillType == ItemSkillOnDamage;
}

// None stands for all of them.
std::vector<eCharacterClass> ClassesOf(const SkillInfo& skill) {
    // An empty list and a list with only None differ: the first hides all class icons, the second
    // shows the one symbol for all classes.
    if (skill.IsItemSkill()) return {};
    if (skill.IsCommonSkill()) return {eCharacterClass::None};
    return UIWidgetSkillDetail::ToUseClassTypes(static_cast<int>(skill.Skill().BaseClassType));
}

int SymbolOf(eCharacterClass type) {
    if (type == eCharacterClass::None) return ClientConst::CLASS_ICON_START;
    return DataManager::Get<LoaderClassData>().GetClassSymbolId(static_cast<int>(type));
}

}

// A base class gives itself and all its changes. Any other class gives itself, and its second
// class only if it is the first class of its row. If the row of 11 has FirstClassId 11 and
// SecondClassId 21, then 11 gives 11 and 21, while 21, with the same FirstClassId, gives just 21.
// An id that is in neither table gives an empty list.
std::vector<eCharacterClass> UIWidgetSkillDetail::ToUseClassTypes(int classId) {
    const auto& table = DataManager::Get<LoaderClassData>();
    std::vector<eCharacterClass> classes;
    auto add = [&](int id) {
        Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(id);
        // An id without a character row is left out, and a class that comes up twice is listed
        // once.
        if (row) AddOnce(classes, row->CharacterClass);
    };
    if (Contains(table.GetBaseClassIdList(), classId)) {
        add(classId);
        for (int change : table.GetClassChangeIds(classId)) add(change);
    } else if (Row<ClassData> row = table.GetClassChangeData(classId)) {
        add(classId);
        if (row->FirstClassId == classId) add(row->SecondClassId);
    }
    return classes;
}

std::vector<SkillDescType> UIWidgetSkillDetail::ToDisplaySkillDescs(const SkillBaseData& skill) {
    bool isActive = !IsUIPassiveSkillType(skill);
    // Both columns must be set; a faction without a target type, or the reverse, gives no target
    // line.
    bool hasTarget =
        skill.SkillfactionType != eSkillfactionType::none && skill.SkillApplyTargetType != eSkillApplyTargetType::none;
    bool hasCosts = skill.UseSkillRequireHP != 0 || skill.UseSkillRequireMp != 0 || skill.UseSkillitemID != 0;
    std::vector<SkillDescType> types;
    auto addIf = [&](bool applies, SkillDescType type) {
        if (applies) types.push_back(type);
    };
    // The order of these calls is the order of the cards. An active skill with a target, an MP
    // cost and SetTableQuickSlot, but no other value set, gives ST_ApplyTarget, ST_AutoUse and
    // ST_Cost. A passive one gets three lines at most, and may get none.
    addIf(skill.LearningRequireSkillId != 0, SkillDescType::ST_LearnSkill);
    addIf(hasTarget, SkillDescType::ST_ApplyTarget);
    addIf(skill.skillBuffSetID != 0, isActive ? SkillDescType::ST_ActiveDesc : SkillDescType::ST_PassiveDesc);
    addIf(isActive && skill.ReuseGroupId != 0, SkillDescType::ST_CooltimeGroup);
    // The flag is negated: the line is there for active skills that do not have it.
    addIf(isActive && !skill.SetTableQuickSlot, SkillDescType::ST_QuickSlot);
    addIf(isActive, SkillDescType::ST_AutoUse);
    addIf(isActive && hasCosts, SkillDescType::ST_Cost);
    return types;
}

std::string UIWidgetSkillDetail::GetCooltimeText(const SkillBaseData& skill) {
    if (IsUIPassiveSkillType(skill) || skill.ReuseCycleTime == 0) return "-";
    return Localization::Format("UI_Basic_Time_06", Format("{0:N0}", skill.ReuseCycleTime));
}

void UIWidgetSkillDetail::Close() {
    UIManager::Instance().CloseUI<UIWidgetSkill>();
    UIBase::Close();
}

void UIWidgetSkillDetail::UpdateSkillData(const SkillInfo& info) {
    // Read before _info is replaced, or it would match the new id every time. 0 means that nothing
    // has been shown yet.
    int32_t shownId = _info ? _info->SkillBaseId() : 0;
    _info = info;
    // The icon is updated on every call, even if the check below ends the method early, since the
    // info can differ for the same skill.
    Element<UICardSkillSlot>("obj_icon")->UpdateData(info);
    // ExplainText reads _info, so it comes after the assignment. Its result is compared along with
    // the id because the text of an item's skill holds a rate that follows the enchant level: the
    // same skill may need new cards.
    std::string explanation = ExplainText();
    // The rest is the same as long as the skill is.
    if (shownId == info.SkillBaseId() && explanation == _explanation) return;

    const SkillBaseData& skill = info.Skill();
    _explanation = std::move(explanation);
    _descriptions = ToDisplaySkillDescs(skill);
    SetActive("spr_passive", IsUIPassiveSkillType(skill));
    SetActive("spr_active", !IsUIPassiveSkillType(skill));
    SetText("lbl_name", Localization::Get(skill.SkillName), UIUtil::GetItemGradeColor(skill.SkillRank));
    SetText("cooltime_text", GetCooltimeText(skill));
    ShowClasses();

    // One row for the explanation and one for each description. With three descriptions, four rows
    // are made of the description kind, and the first is then replaced. FillCard relies on this
    // layout.
    MultipleCachedCards::Kinds cards(_descriptions.size() + 1, &ComponentKind::Of<UICardSkillDetailDescription>());
    cards.front() = &ComponentKind::Of<UICardSkillDetailExplain>();
    _skillDescCards->Reload(std::move(cards));
}

void UIWidgetSkillDetail::SetVisible(bool visible) {
    // Only the alpha changes, so the cards can be filled while the panel is not seen.
    Element<FadeGroup>("_canvasGroup")->SetAlpha(visible ? 1 : 0);
}

void UIWidgetSkillDetail::SetSkillWindowMode(bool skillwindow) {
    SetActive("txt_title", !skillwindow);
    SetActive("btn_close", !skillwindow);
    SetActive("obj_skillwindowtitle", skillwindow);
}

void UIWidgetSkillDetail::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_skillwindowtitle_close");
    SetVisible(false);
    SetSkillWindowMode(false);

    // While the cards change, none of them is seen.
    Ref<FadeGroup> contents = Element<FadeGroup>("contents");
    // Both kinds that UpdateSkillData asks for are registered before the pool is created.
    _skillDescCards.emplace(Element("contents"));
    _skillDescCards->AddCardType<UICardSkillDetailExplain>();
    _skillDescCards->AddCardType<UICardSkillDetailDescription>();
    _skillDescCards->CreateUIPool();
    _skillDescCards->OnStarted = [this, contents] {
        // The place reached in the last skill's text is not kept. The alpha set here is that of
        // the contents, apart from the one of SetVisible, so the end of a reload does not reveal a
        // panel that is still hidden.
        Element<ScrollView>("scrollview")->SetPosition(Axis::Vertical, 1);
        contents->SetAlpha(0);
    };
    _skillDescCards->OnReloaded = [this](int index, UIBase& card) { FillCard(index, card); };
    _skillDescCards->OnCompleted = [contents] { contents->SetAlpha(1); };
}

void UIWidgetSkillDetail::OnDelete() {
    // The handlers from Init hold a bare pointer to this widget, so the list must not outlive it.
    _skillDescCards->Dispose(true);
}

void UIWidgetSkillDetail::OnHide() {
    // Back to the title for use alone; the book has to set its mode again each time it shows the
    // panel.
    SetSkillWindowMode(false);
}

void UIWidgetSkillDetail::OnStackBackBtn(BackButton&) {
    UIManager::Instance().CloseUI<UIWidgetSkill>();
}

void UIWidgetSkillDetail::ShowClasses() {
    std::vector<eCharacterClass> classes = ClassesOf(*_info);
    size_t count = 0;
    // The prefab fixes the number of icons, so classes beyond it are not shown. With five icons
    // and three classes, the last two get symbol 0 and are hidden.
    for (const Ref<SceneObject>& icon : Element("obj_classIcon")->Children()) {
        eCharacterClass type = count < classes.size() ? classes[count] : eCharacterClass::None;
        int symbol = count < classes.size() ? SymbolOf(type) : 0;
        ++count;
        icon->SetActive(symbol > 0);
        if (symbol <= 0) continue;
        icon->Get<DynamicIcon>()->SetIcon(symbol);
        // Setting the handler anew matters because the same icon stands for another class with the
        // next skill. It captures copies, as the loop's variables are gone when the button is
        // touched.
        UIBaseFunction::SetButtonClickHandler(icon->Get<Button>(), [icon, type] {
            if (type == eCharacterClass::None) return;
            UITooltip::ShowTooltip(Localization::Get(Format("Class{0}", type)), icon->Get<Rectangle>());
        });
    }
}

std::string UIWidgetSkillDetail::ExplainText() const {
    const SkillBaseData& skill = _info->Skill();
    // Only the two kinds fired by items have a rate in their text; the others use it as it is.
    if (skill.SkillType != eSkillType::ItemSkillOnHit && skill.SkillType != eSkillType::ItemSkillOnDamage) {
        return Localization::Get(skill.SkillDescription);
    }
    InventoryManager::Items items = InventoryManager::Instance().GetItemsByItemID(_info->ownedItemId);
    if (items.empty() || skill.SkillDescription.Empty()) return {};
    // The player may own several of the item. The worn one decides, otherwise the first: with a +2
    // in the bag and a +5 worn, the rate is that of level 5.
    auto* worn = FindIf(items, [](const InventoryManager::ItemPtr& item) { return item->IsEquipedItem(); });
    int level = (worn ? *worn : items.front())->enchantLevel;
    std::optional<int> rate = DataManager::Get<LoaderSkillBaseData>().GetSkillEnchantRate(skill.SkillId, level);
    // A level without a rate is shown as 0.
    return Localization::Format(skill.SkillDescription, rate.value_or(0));
}

void UIWidgetSkillDetail::FillCard(int index, UIBase& card) {
    // Row 0 is the explanation, so row 1 takes the description at 0. A row beyond the list makes
    // at() throw.
    if (index == 0) return static_cast<UICardSkillDetailExplain&>(card).UiSetData(_explanation);
    static_cast<UICardSkillDetailDescription&>(card).UiSetData(_descriptions.at(index - 1), _info->Skill());
}

}
