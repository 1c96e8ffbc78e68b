/*
 * Turns enumeration values and data rows into what the interface shows for them: colours, sprite
 * names, localized texts, icon ids and asset paths. Item ranks go through one table, GradeOf, from
 * which the grade getters take the field they need. Several other enumerations are looked up by
 * position through Pick and PickText, so the order of those lists has to follow the order of the
 * enumerators. The functions keep no state of their own; they read the localization, the data
 * loaders and the current player when called.
 */
#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"
#include "client/data/records/Effect.h"
#include "client/data/records/Item.h"
#include "client/data/records/Quest.h"
#include "client/data/records/Zone.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"

namespace vanta {

namespace {

constexpr uint32_t White = 0xFFFFFF;

// Colours are 0xRRGGBB without alpha. The defaults are what a rank gets for the fields it leaves
// out.
struct Grade {
    uint32_t itemColor = White;
    uint32_t petColor = White;
    std::string_view key;
    std::string_view box = "Card_Box";
    std::string_view itemSlot = "itemslot_normal";
    std::string_view petSlot = "petslot_normal";
};

// The values fill the fields of Grade in their declared order, so a new or moved field there
// shifts the entries here. Myth stops after its box and therefore keeps itemslot_normal and
// petslot_normal. A rank that is not listed gets white, an empty key and the normal sprites.
Grade GradeOf(eItemRank rank) {
    using enum eItemRank;
    switch (rank) {
        case None:
            return {.key = "UI_Iventory_Tab_All"};
        case Normal:
            return {0xABABAB, 0x404040, "UI_ItemRank_Normal"};
        case Quality:
            return {0x5B7E23,           0x2F4515,           "UI_ItemRank_Quality",
                    "Card_Box_Quality", "itemslot_quality", "petslot_quality"};
        case Rare:
            return {0x3E78C7, 0x23446A, "UI_ItemRank_Rare", "Card_Box_Rare", "itemslot_rare", "petslot_rare"};
        case Epic:
            return {0xB94135, 0x601F18, "UI_ItemRank_Epic", "Card_Box_Epic", "itemslot_epic", "petslot_epic"};
        case Legendary:
            return {0x8F47B8,           0x491B64, "UI_ItemRank_Legendary", "Card_Box_Legendary", "itemslot_legendary",
                    "petslot_legendary"};
        case Myth:
            return {0xBA9E3C, 0x493F00, "UI_ItemRank_Myth", "Card_Box_Myth"};
        case Special:
            return {0xE296D8, White, "UI_ItemRank_Special", "Card_Box_Special", "itemslot_special", "petslot_special"};
        default:
            return {};
    }
}

// Moves the colour up by one byte and fills the lowest with full alpha: 0xABABAB becomes
// 0xABABABFF.
Color Opaque(uint32_t rgb) {
    return Color::FromRgba(rgb << 8 | 0xFF);
}

// For enumerations that count from 1.
template <class Value>
Value Pick(auto which, std::initializer_list<Value> values, Value otherwise = {}) {
    // The value 1 picks the first entry. For 0 the unsigned subtraction wraps round to the largest
    // size_t, so the single comparison below turns away zero, negative values and values past the
    // end.
    auto index = static_cast<size_t>(which) - 1;
    return index < values.size() ? values.begin()[index] : otherwise;
}

// A value without an entry makes Pick return an empty view, so the lookup is then made with an
// empty key.
std::string PickText(auto which, std::initializer_list<std::string_view> keys) {
    return Localization::Get(Pick(which, keys));
}

// Steps count from 0 but Pick counts from 1, hence the added one: step 0 gives
// LocalizationQuestIDStep1 and step 4 gives the last. Other steps give an empty key.
std::string_view DialogKey(int step, const DialogueData& row) {
    return Pick<std::string_view>(
        step + 1, {row.LocalizationQuestIDStep1, row.LocalizationQuestIDStep2, row.LocalizationQuestIDStep3,
                   row.LocalizationQuestIDStep4, row.LocalizationQuestIDStep5});
}

}

Color UIUtil::GetItemGradeColor(eItemRank rank) {
    return Opaque(GradeOf(rank).itemColor);
}

// Six hexadecimal digits without a leading #, which the caller adds: Normal gives ABABAB.
std::string UIUtil::GetItemGradeColorString(eItemRank rank) {
    return Format("{0:X6}", GradeOf(rank).itemColor);
}

// The colour becomes part of the text as a rich-text tag, so the result suits only labels that
// interpret such tags.
std::string UIUtil::GetColoredName(eItemRank rank, std::string_view name) {
    return Format("<color=#{0}>{1}</color>", GetItemGradeColorString(rank), name);
}

std::string UIUtil::GetColoredName(const ItemData& item) {
    return GetColoredName(item.ItemRank, Localization::Get(item.ItemName));
}

// Here the colour is handed over beside the text instead of being written into it.
void UIUtil::ShowItemName(Ref<Label> label, const InstanceItem& item) {
    UIBaseFunction::SetText(label, item.GetNameWithLevel(),
                            GetItemGradeColor(CellOf(item.itemData(), &ItemData::ItemRank)));
}

Color UIUtil::GetPetGradeColor(eItemRank rank) {
    return Opaque(GradeOf(rank).petColor);
}

std::string UIUtil::ToItemGradeString(eItemRank rank) {
    return Localization::Get(GradeOf(rank).key);
}

// The loader supplies a localization key for the type, not the finished text, so it still has to
// be translated.
std::string UIUtil::GetItemGradeAndType(const ItemData& item) {
    const std::string& type = DataManager::Get<LoaderItemConfigData>().GetItemViewTypeString(item.ItemViewType);
    return Format("[{0}] / {1}", ToItemGradeString(item.ItemRank), Localization::Get(type));
}

std::string_view UIUtil::ToItemGradeBGSprite(eItemRank rank) {
    return GradeOf(rank).box;
}

std::string_view UIUtil::GetItemBGSpriteName(eItemRank rank) {
    return GradeOf(rank).itemSlot;
}

std::string_view UIUtil::ToPetGradeBGSprite(eItemRank rank) {
    return GradeOf(rank).petSlot;
}

// Despite its name, exceptAngleBracket removes the first part in round brackets. The blank before
// it stays: "Sword (A)" becomes "Sword " before any level is added. Levels below 1 add no prefix,
// and level 3 puts "[+3] " in front.
std::string UIUtil::GetItemName(std::string_view itemName, int enchant, bool useRichFormat, bool exceptAngleBracket) {
    std::string name = Localization::Get(itemName);
    size_t open = name.find('(');
    // The search starts at the opening bracket, so an earlier closing one is ignored. Without an
    // opening bracket it starts at npos and finds nothing, which leaves the name whole.
    size_t close = name.find(')', open);
    if (exceptAngleBracket && close != std::string::npos) name.erase(open, close - open + 1);
    if (enchant < 1) return name;
    return Format(useRichFormat ? "<color=#FFF666>[+{0}] </color>{1}" : "[+{0}] {1}", enchant, name);
}

std::string UIUtil::ParseColorTag(std::string_view message, const Color& color) {
    // Clamping keeps each channel within two digits, as the format of the tag requires. The cast
    // cuts the fraction off: 0.5 gives 127, written 7F. Alpha is not carried over.
    auto byte = [](float share) { return static_cast<int>(std::clamp(share, 0.0f, 1.0f) * 255); };
    return StringExtension::Color(message, Format("#{0:X2}{1:X2}{2:X2}", byte(color.r), byte(color.g), byte(color.b)));
}

Color UIUtil::GetZoneAreaTypeColor(eAreaType areaType) {
    // Types 2 and 5 share one colour. A type outside 1 to 5 is white.
    return Opaque(Pick<uint32_t>(areaType, {0xBB2222, 0x1A7A18, 0x8D2F9E, 0xC3962A, 0x1A7A18}, White));
}

Color UIUtil::GetDungeonStayTimeChargingResetCycleColor(eResetCycle cycle) {
    // Listed in the same order as the names in the next function, since one cycle indexes both.
    return Opaque(Pick<uint32_t>(cycle, {0xE7BA4F, 0x3DA8D5, 0xA261C4}, White));
}

std::string UIUtil::GetDungeonStayTimeChargingResetCycleName(eResetCycle cycle) {
    return PickText(cycle, {"UI_Dungeon_ResetTime_01", "UI_Dungeon_ResetTime_02", "UI_Dungeon_ResetTime_03"});
}

int UIUtil::GetIconIDByPriceType(ePriceType priceType) {
    // Type 3 gives icon 9 and type 5 gives icon 8. The 0 for type 4 keeps type 5 in its place, and
    // equals the result for a type that is not listed.
    return Pick(priceType, {1, 2, 9, 0, 8});
}

std::string UIUtil::GetStringByPriceType(ePriceType priceType) {
    // Only the first three price types have a text of their own.
    return PickText(priceType, {"UI_ItemType_Gold", "UI_ItemType_Dia", "UI_ItemType_Milesage"});
}

std::string UIUtil::GetSkillTypeString(eSkillType type) {
    return PickText(type, {"UI_UISkillDetailPopup_ActiveSkill", "UI_UISkillDetailPopup_PassiveSkill"});
}

std::string UIUtil::ToLocalString(eResetRechargeType type, int current, int limit) {
    // The type chooses only the pattern; both numbers are filled in by the localized text.
    return Localization::Format(
        Pick<std::string_view>(
            type, {"UI_Featured_LimitCount_Daliy", "UI_Featured_LimitCount_Week", "UI_Featured_LimitCount_Monthly"}),
        current, limit);
}

int UIUtil::GetClassFillterIconId(eCharacterClass characterClass) {
    bool hasIcon = !EnumName(characterClass).empty() && characterClass < eCharacterClass::NpcClass;
    // The icon ids run parallel to the enumeration: a class with the value 3 has the icon
    // CLASS_ICON_START + 3. Values without a name, and those from NpcClass on, give 0.
    return hasIcon ? ClientConst::CLASS_ICON_START + static_cast<int>(characterClass) : 0;
}

std::string UIUtil::GetClassName(eCharacterClass characterClass) {
    // The key contains the class as Format writes it, so a change of that spelling needs a
    // matching key in the localization data. The sprite names below depend on it in the same way.
    return Localization::Get(characterClass == eCharacterClass::None ? "UI_Iventory_Tab_All"
                                                                     : Format("Character_Name_{0}", characterClass));
}

std::string UIUtil::GetClassSpriteName(eCharacterClass characterClass) {
    return Format("{0}", characterClass);
}

std::string UIUtil::GetClassGroupSpriteName(eCharacterClass group) {
    return Format("Affiliation_{0}", group);
}

std::string UIUtil::GetUseClass(const std::vector<eCharacterClass>& classes, eCharacterClass myClass) {
    // An empty list and a list of None alone both stand for no restriction.
    if (classes.empty() || classes == std::vector{eCharacterClass::None}) return Localization::Get("ClassNone");
    std::vector<std::string> names;
    for (eCharacterClass each : classes) names.push_back(GetClassName(each));
    std::string text = Join(names, ", ");
    // Without a class to compare with, the list keeps its normal colour. Otherwise the whole list
    // turns red if it lacks the player's class, not just single names.
    return myClass == eCharacterClass::None || Contains(classes, myClass) ? text : StringExtension::Color(text, "red");
}

std::string UIUtil::ToAreaFullName(const TeleportLinkData& link) {
    std::string name = Localization::Get(link.TeleportAreaName);
    return link.AreaPreName.Empty() ? name : Localization::Get(link.AreaPreName) + " " + name;
}

std::string UIUtil::ToMergeStatTooltip(const UiStatInfoMerge& row) {
    auto merged = DataManager::Get<LoaderUiStatInfoData>().MakeStatMergeInfoData(row.UistatInfoMergeID);
    // Without merge data or a character the tooltip is empty.
    if (!merged || !GamePlayer::Get().Character()) return {};
    std::string text;
    // The lists are written out in this order, one stat to a line, and the last line ends with a
    // break too.
    for (const std::vector<eStatType>& stats : {merged->addStatList, merged->perStatList, merged->applyStatList}) {
        for (eStatType stat : stats) {
            text += Format("{0} {1}\n", GetStatName(stat), GamePlayer::Get().StatText(stat));
        }
    }
    return text;
}

std::string UIUtil::GetCombatFloatingPath(Row<CombatFloatingData> row) {
    // A missing row gives an empty path instead of one with no file name in it.
    return row ? Format("UI/Nameplate/{0}.prefab", row->FloatingFileName) : std::string();
}

std::string UIUtil::GetSkillMoviePath(int skillId) {
    return Format("{0}/SkillMovie/{1}.mp4", Folders::Get().shipped, skillId);
}

std::string UIUtil::GetDialogCurrentMsg(int step, const DialogueData& dialogue) {
    return Localization::Get(DialogKey(step, dialogue));
}

// The voices stand in the same order as the texts in DialogKey, so one step selects a line and its
// voice together.
int UIUtil::GetDialogCurrentVoice(int step, const DialogueData& dialogue) {
    return Pick(step + 1,
                {dialogue.VoiceSoundDataIDStep1, dialogue.VoiceSoundDataIDStep2, dialogue.VoiceSoundDataIDStep3,
                 dialogue.VoiceSoundDataIDStep4, dialogue.VoiceSoundDataIDStep5});
}

// Counts the steps whose text is valid, not the position of the last one: texts at steps 0, 1 and
// 3 give 3. The bound has to match the number of entries in DialogKey.
int UIUtil::GetDialogMaxLineCount(const DialogueData& dialogue) {
    int count = 0;
    for (int step = 0; step < 5; ++step) count += VantaCommon::IsValidDataAssetString(DialogKey(step, dialogue));
    return count;
}

}
