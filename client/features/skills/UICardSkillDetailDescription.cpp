/*
 * Turns one aspect of a skill into the text of a card. UiSetData hands the type to Describe, which
 * picks a helper for it; the helpers read the data tables through DataManager, localize what they
 * find and join it into lines. Whatever a helper has nothing for comes back as an empty string,
 * and UiSetData switches off the objects that would show it, down to the whole card. The card
 * keeps no fields of its own, so a further call overwrites all that the last one showed.
 */
#include "client/features/skills/UICardSkillDetailDescription.h"

#include <algorithm>
#include <string>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {

REGISTER_KIND(UICardSkillDetailDescription, "UI/Skill/UICardSkillDetailDescription.prefab");

namespace {

using Lines = std::vector<std::string>;

// What is empty is not shown.
struct SkillDescription {
    // A title alone does not keep the card visible; it needs text or columns below it.
    std::string title;
    std::string text;
    // Two labels side by side, in which line n of the names belongs to line n of the values.
    StatColumns columns;
};

// RequiredSkill takes an empty result to mean that there is no required skill.
std::string NameOfSkill(int32_t skillId) {
    return Localization::Get(
        CellOf(DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId), &SkillBaseData::SkillName));
}

std::string RequiredSkill(const SkillBaseData& skill) {
    std::string name = NameOfSkill(skill.LearningRequireSkillId);
    // An empty name is passed on as it is. Formatted, it would become a sentence without a skill
    // in it, and the card would no longer hide.
    return name.empty() ? name : Localization::Format("UI_SKILL_LearningRequire", name);
}

std::string FactionName(eSkillfactionType faction) {
    switch (faction) {
        case eSkillfactionType::neutrality:
            return Localization::Get("UI_SKILL_SkillApplyCharacterOnly");
        case eSkillfactionType::party:
            return Localization::Get("UI_SKILL_SkillApplyPartyOnly");
        case eSkillfactionType::Guild:
            return Localization::Get("UI_SKILL_SkillApplyGuildOnly");
        case eSkillfactionType::Friendly:
            return Localization::Get("UI_SKILL_SkillApplyFriendly");
        case eSkillfactionType::Enemy:
            return Localization::Get("UI_SKILL_SkillApplyEnemy");
        default:
            return {};
    }
}

std::string WhomItIsFor(const SkillBaseData& skill) {
    std::string faction = FactionName(skill.SkillfactionType);
    // Party and guild decide before the target type does: a party skill with InstantTarget gives
    // the party text alone, without the part for the player.
    if (skill.SkillfactionType == eSkillfactionType::party || skill.SkillfactionType == eSkillfactionType::Guild) {
        return faction;
    }
    switch (skill.SkillApplyTargetType) {
        case eSkillApplyTargetType::Self:
            return Localization::Get("UI_SKILL_SkillApplySelf");
        case eSkillApplyTargetType::InstantTarget:
            // Names both: a Friendly skill gives the friendly text, " / " and the text for
            // oneself.
            return Format("{0} / {1}", faction, Localization::Get("UI_SKILL_SkillApplySelf"));
        default:
            return faction;
    }
}

std::string BuffTexts(const SkillBaseData& skill) {
    auto buffs = DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(skill.skillBuffSetID);
    Lines lines;
    // Without a buff set the loop runs over an empty list, and the result is an empty string.
    for (const BuffSet& buff : buffs ? *buffs : LoaderSkillbuffset::Buffs()) {
        // An entry can lack its buff row; it is skipped, as there is no description to read.
        if (buff.data) lines.push_back(Localization::Get(buff.data->Desc));
    }
    return Join(lines, "\n");
}

// Of all buffs, one below the other.
StatColumns BuffStats(const SkillBaseData& skill) {
    auto buffs = DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(skill.skillBuffSetID);
    Lines names;
    Lines values;
    for (const BuffSet& buff : buffs ? *buffs : LoaderSkillbuffset::Buffs()) {
        int32_t group = CellOf(buff.data, &SkillBuff::StatGroupId);
        Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(group);
        for (const StatOption& option : options ? *options : StatOptions()) {
            // Every option adds one name and one value. Skipping one of the two would shift the
            // columns against each other.
            names.push_back(Localization::Get(option.Data->Name));
            bool isRate = VantaCommon::IsCalculationAs_Per(option.Data);
            // Rates are stored in hundredths of a percent: 1250 / 100.0 gives 12.5, shown with a
            // percent sign. Dividing by 100 in whole numbers would lose the half. Other values are
            // shown as stored.
            values.push_back(isRate ? Format("{0}%", option.Value / 100.0) : Format("{0}", option.Value));
        }
    }
    return {Join(names, "\n"), Join(values, "\n")};
}

std::string SkillsOfReuseGroup(const SkillBaseData& skill) {
    std::vector<int> ids = DataManager::Get<LoaderSkillBaseData>().GetReuseGroupSkillIdList(skill.ReuseGroupId);
    // Puts the names in order of skill id, whatever order the loader gives: 30, 10, 20 is listed
    // as 10, 20, 30.
    std::ranges::sort(ids);
    Lines names;
    for (int id : ids) names.push_back(NameOfSkill(id));
    return Join(names, "\n");
}

std::string Costs(const SkillBaseData& skill) {
    Lines lines;
    // A cost of zero gets no line. With HP 0, MP 30 and two of one item the text has two lines,
    // "MP 30" and the item name followed by 2.
    if (skill.UseSkillRequireHP > 0) lines.push_back(Format("HP {0}", skill.UseSkillRequireHP));
    if (skill.UseSkillRequireMp > 0) lines.push_back(Format("MP {0}", skill.UseSkillRequireMp));
    auto items = DataManager::Get<LoaderUseSkillItem>().GetSkillItemUseList(skill.UseSkillitemID);
    for (const ItemUseCount& used : items ? *items : std::vector<ItemUseCount>()) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(used.itemId);
        // An item that is not in the item table is left out, since its name comes from there.
        if (item) lines.push_back(Format("{0} {1}", Localization::Get(item->ItemName), used.itemCount));
    }
    return Join(lines, "\n");
}

// Each case fills in only the parts it has. The others stay empty through the initializer, which
// is what makes UiSetData hide them.
SkillDescription Describe(SkillDescType type, const SkillBaseData& skill) {
    switch (type) {
        case SkillDescType::ST_LearnSkill:
            return {.text = RequiredSkill(skill)};
        case SkillDescType::ST_ApplyTarget:
            return {.text = Localization::Format("UI_SKILL_SkillApplyTarget", WhomItIsFor(skill))};
        case SkillDescType::ST_ActiveDesc:
            return {.title = Localization::Get("UI_SKILL_skillbuff_Desc"), .text = BuffTexts(skill)};
        case SkillDescType::ST_PassiveDesc:
            return {.title = Localization::Get("UI_SKILL_skillbuff_Desc"), .columns = BuffStats(skill)};
        case SkillDescType::ST_CooltimeGroup:
            return {.title = Localization::Get("UI_SKILL_ReuseGroupId"), .text = SkillsOfReuseGroup(skill)};
        case SkillDescType::ST_QuickSlot:
            return {.text = Localization::Get("UI_SKILL_QuickSlotFalse")};
        case SkillDescType::ST_AutoUse:
            // A single row in the two columns, so the label stands left and the yes or no stands
            // right, as with the stats.
            return {.columns = {Localization::Get("UI_SKILL_SkillautoUse"),
                                Localization::Get(skill.SkillautoUseType ? "UI_SKILL_SkillautoUseTrue"
                                                                         : "UI_SKILL_SkillautoUseFalse")}};
        case SkillDescType::ST_Cost:
            return {.title = Localization::Get("UI_Skill_PopUP_Category_Consume"), .text = Costs(skill)};
        default:
            return {};
    }
}

}

void UICardSkillDetailDescription::UiSetData(SkillDescType type, const SkillBaseData& skill) {
    SkillDescription description = Describe(type, skill);
    // The names can stand for both columns, because BuffStats and the ST_AutoUse case fill names
    // and values together.
    bool hasColumns = !description.columns.names.empty();
    // The title does not count. A skill that costs nothing still gets the title for ST_Cost, but
    // no lines, and the card hides.
    bool isEmpty = description.text.empty() && !hasColumns;
    SetText("lbl_title", description.title);
    SetText("lbl_value0", description.text);
    SetText("lbl_value1", description.columns.names);
    SetText("lbl_value2", description.columns.values);
    SetActive("obj_title", !description.title.empty());
    SetActive("obj_space", !description.title.empty());
    SetActive("lbl_value0", !description.text.empty());
    SetActive("obj_horizontal", hasColumns);
    // Set in both directions, so that a card hidden for one skill comes back for the next.
    Object().SetActive(!isEmpty);
}

}
