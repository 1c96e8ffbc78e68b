#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/data/Row.h"
#include "client/protocol/enums/CashStore.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Dungeon.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Shop.h"
#include "client/protocol/enums/Skill.h"
#include "client/protocol/enums/Stat.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace vanta {

class InstanceItem;
struct CombatFloatingData;
struct DialogueData;
struct ItemData;
struct StatData;
struct StatOption;
struct TeleportLinkData;
struct UiStatInfoMerge;

// Stats below each other, a line for each.
struct StatColumns {
    std::string names;
    std::string values;
};

// The stats of an item, a line for each, and how they differ from those of another one.
struct ItemStatTexts {
    // With names, values and differences. Empty if there is nothing to tell.
    std::string strStat;
    // Which of them are new, and which the other one alone has.
    std::string strCompared;
    std::string statNames;
    std::string statValueBefore;
    std::string statValueAfter;
};

// Formats the game's values for display. Strings are localised; for a value without an entry they are empty, colours
// are white and icons 0.
class UIUtil {
public:
    // Controls (UIUtil.cpp). A null control is ignored.

    // A disabled control lets touches through.
    static void Interactable(Ref<Button> button, bool enable, Ref<SceneObject> disabledOverlay = {});
    static void Interactable(Ref<Toggle> toggle, bool enable);
    // White or grey, including its visible descendants.
    static void SetUIColor(Ref<Graphic> graphic, bool enable);
    static float CalculateLineHeight(Label& text);
    // The image is hidden until the icon has loaded.
    static void SetClassSpriteIcon(Ref<Image> image, eCharacterClass characterClass);
    // The origin plus sibling clones, `count` in all. `action` sets each up while it is hidden, the origin last.
    template <class T>
    static std::vector<Ref<T>> Duplicate(Ref<T> origin, int count,
                                         std::type_identity_t<std::function<void(T&, int)>> action = nullptr);

    // Text input (UIUtil.cpp).

    // 0 unless it is printable ASCII, Korean or a line feed.
    static char32_t isValidateChar(char32_t ch);
    // The same as the filter of an input field.
    static char32_t FilterInput(const std::string& /*text*/, size_t /*position*/, char32_t letter) {
        return isValidateChar(letter);
    }

    // Numbers and times (UIUtilNumbers.cpp).

    // 0 for what is no currency of the account.
    static int64_t GetBalance(ePriceType priceType);
    static bool CheckBalance(ePriceType priceType, int64_t cost);
    // At most "999,999,999+".
    static std::string GetDisplayCurrencyText(int64_t amount);
    // From ten thousand on, in ten thousands or hundred millions.
    static std::string GetItemStack(int64_t count);
    // The ten thousands, and then the rest; in digits where the language has no word for ten thousand.
    static std::string GetTradePrice(int64_t price);
    static std::string GetTradePriceFormatF2(double price);
    // Below 10 with two decimals, for a graph with four; they are truncated, not rounded.
    static std::string GetTradeUnitPriceFormat(double unitPrice, bool forGraph);
    // If `b` is 0, these return 0 and `a` respectively.
    static int Division(int a, int b) { return b == 0 ? 0 : static_cast<int>(int64_t{a} / b); }
    static int Remainder(int a, int b) { return b == 0 ? a : static_cast<int>(int64_t{a} % b); }

    // At most two non-zero units.
    static std::string GetFormattedTime(TimeSpan span, bool displayRemain);
    // In these a unit is used once the time exceeds one of it. All units as on a clock,
    static std::string GetTimeString(double seconds);
    // the largest alone,
    static std::string GetTimeStringSimple(double seconds);
    // the largest two,
    static std::string GetTimeStringRestore(double seconds);
    // or all down to the minutes.
    static std::string GetTimeString2(double seconds);
    // Hours and minutes of the day.
    static std::string GetTimeString(TimeSpan span);
    // "12/31", by the server's date.
    static void UpdateDayFormattedText(Ref<Label> text, int addDay);
    // 20240507 is "2024.05.07".
    static std::string GetTradeTimeString(int dateIndex);

    // Names, colours and icons (UIUtilNames.cpp).

    static Color GetItemGradeColor(eItemRank rank);
    // "RRGGBB"
    static std::string GetItemGradeColorString(eItemRank rank);
    // In the colour of that rank.
    static std::string GetColoredName(eItemRank rank, std::string_view name);
    static std::string GetColoredName(const ItemData& item);
    // In the colour of its grade: "+3 Sword".
    static void ShowItemName(Ref<Label> label, const InstanceItem& item);
    static Color GetPetGradeColor(eItemRank rank);
    static std::string ToItemGradeString(eItemRank rank);
    // "[Rare] / Sword"
    static std::string GetItemGradeAndType(const ItemData& item);
    // Sprites of the common atlas.
    static std::string_view ToItemGradeBGSprite(eItemRank rank);
    static std::string_view GetItemBGSpriteName(eItemRank rank);
    static std::string_view ToPetGradeBGSprite(eItemRank rank);
    // "[+3] Sword". `exceptAngleBracket` omits the text in the first parentheses.
    static std::string GetItemName(std::string_view itemName, int enchant, bool useRichFormat, bool exceptAngleBracket);

    // Items' stats (UIUtilItems.cpp).

    static std::string GetStatName(eStatType stat);
    // In the unit of the tables.
    static OrderedMap<eStatType, float> GetItemStat(const InstanceItem& item);
    // Without colours, bonuses and differences.
    static ItemStatTexts GetItemStatTexts(const InstanceItem& item);
    // `compared` may be null.
    static ItemStatTexts GetCompareItemStat(const InstanceItem& item, const InstanceItem* compared);
    // In one line: with what the enchant level adds, or as the table has them.
    static std::string GetTradeItemOptionText(const ItemData& itemData, int enchantLevel);
    static std::string GetTradeItemOptionText(const ItemData& itemData);
    static StatColumns GetItemStaticModuleToString(int statGroupId);
    static StatColumns GetModuleToStrings(const std::vector<int32_t>& statGroupIds);
    static std::string ToTooltipString(const StatData& stat, int32_t value);
    // "+1,200", or a percentage without its decimals: "5%".
    static std::string ToStatValueString(const StatData& stat, int32_t value);
    // "+1200" or "+2.5%".
    static std::string ToBonusString(const StatOption& option);
    static std::string DiffValues(float value);
    // Runes count as well.
    static bool IsEquipedCategoryItem(Row<ItemData> itemData);

    // Colours, classes and other names (UIUtilNames.cpp).

    static std::string ParseColorTag(std::string_view message, const Color& color);
    // For what the player cannot afford or reach.
    static Color GetImpossibleColor() { return Color::FromBytes(204, 64, 36); }
    static Color GetZoneAreaTypeColor(eAreaType areaType);
    static Color GetDungeonStayTimeChargingResetCycleColor(eResetCycle cycle);
    static std::string GetDungeonStayTimeChargingResetCycleName(eResetCycle cycle);

    static int GetIconIDByPriceType(ePriceType priceType);
    static std::string GetStringByPriceType(ePriceType priceType);
    static int GetPvpHistoryRankingIconId(int rank) { return rank >= 1 && rank <= 3 ? 160010 + rank : 0; }
    static std::string GetSkillTypeString(eSkillType type);
    static std::string ToLocalString(eResetRechargeType type, int current, int limit);

    // `None` means all classes.
    static int GetClassFillterIconId(eCharacterClass characterClass);
    static std::string GetClassName(eCharacterClass characterClass);
    static std::string GetClassSpriteName(eCharacterClass characterClass);
    static std::string GetClassGroupSpriteName(eCharacterClass group);
    // Red unless `myClass` is among them, or None.
    static std::string GetUseClass(const std::vector<eCharacterClass>& classes, eCharacterClass myClass);

    static std::string ToAreaFullName(const TeleportLinkData& link);
    // A line for each contributing stat, with the values of the player's character.
    static std::string ToMergeStatTooltip(const UiStatInfoMerge& row);
    static std::string GetCombatFloatingPath(Row<CombatFloatingData> row);
    static std::string GetSkillMoviePath(int skillId);
    // Steps are 0-based.
    static std::string GetDialogCurrentMsg(int step, const DialogueData& dialogue);
    static int GetDialogCurrentVoice(int step, const DialogueData& dialogue);
    static int GetDialogMaxLineCount(const DialogueData& dialogue);

private:
    static Ref<SceneObject> CopyBeside(SceneObject& origin, int number);
};

template <class T>
std::vector<Ref<T>> UIUtil::Duplicate(Ref<T> origin, int count,
                                      std::type_identity_t<std::function<void(T&, int)>> action) {
    std::vector<Ref<T>> all = {origin};
    bool wasActive = origin->Object().IsActiveSelf();
    auto setUp = [&](int index) {
        if (!action) return;
        action(*all[index], index);
        all[index]->Object().SetActive(wasActive);
    };
    if (action) origin->Object().SetActive(false);
    for (int i = 1; i < count; ++i) {
        all.push_back(CopyBeside(origin->Object(), i)->template Get<T>());
        setUp(i);
    }
    setUp(0);
    return all;
}

}
