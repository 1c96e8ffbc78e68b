// The stats of items as text.

#include <cstdlib>

#include "client/core/item/EnchantUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr std::string_view New = "e7bb23";
constexpr std::string_view Lost = "grey";

// An item may have a stat twice: by itself, and by its enchant level. Flat values come first.
struct StatSums {
    OrderedMap<eStatType, int64_t> flat;
    OrderedMap<eStatType, int64_t> rates;

    StatSums() = default;
    // Adds up options of the same stat, so 10 from the item and 2 from its enchant level become
    // one entry of 12. Options without a stat row are skipped, since the row decides between flat
    // and rate. The sums are 64-bit, so adding 32-bit values does not overflow.
    explicit StatSums(const InstanceItem& item) {
        for (const StatOption& option : item.GetModuleList()) {
            if (!option.Data) continue;
            auto& sums = VantaCommon::IsCalculationAs_Per(option.Data) ? rates : flat;
            sums.GetOrAdd(option.Data->StatType) += option.Value;
        }
    }
};

// From hundredths of a percent: 250 is "2.5".
std::string ToPercent(int64_t value) {
    // Dividing as a double keeps the decimals; in integers 250 would end up as 2.
    return Format("{0}", static_cast<double>(value) / 100);
}

// Lost is a colour name and goes into the tag as it is, whereas the other colours are hex digits
// and need the '#'.
std::string Colored(std::string_view color, std::string_view text) {
    return Format(color == Lost ? "<color={0}>{1}</color>" : "<color=#{0}>{1}</color>", color, text);
}

// The break goes in front of a line, never after it, so callers need not know which line is the
// last.
void AddLine(std::string& lines, std::string_view line) {
    if (!lines.empty()) lines += '\n';
    lines += line;
}

// The arrow stands for the sign, so a drop is negated before it is written: -30 with ToPercent
// gives "▼0.3", without a unit. Equal values give an empty text, which callers can append
// unconditionally.
std::string Difference(int64_t value, std::string (*toText)(int64_t)) {
    if (value == 0) return {};
    return value > 0 ? Format("<color=#34e652>  ▲{0}</color>", toText(value))
                     : Format("<color=#e53636>  ▼{0}</color>", toText(-value));
}

std::string ToNumber(int64_t value) {
    return Format("{0}", value);
}

// What the item's enchant level adds to a stat, or 0.
int32_t EnchantBonus(const InstanceItem& item, eStatType stat) {
    int group = CellOf(item.itemData(), &ItemData::EnchantGroup);
    Row<StatOptions> options =
        DataManager::Get<LoaderItemEnchantData>().GetItemEnchantStatList(group, item.enchantLevel);
    int32_t bonus = 0;
    // Without a list for this group and level the loop runs over an empty one, and the bonus stays
    // 0.
    for (const StatOption& option : options ? *options : StatOptions()) {
        if (option.Data && option.Data->StatType == stat) bonus = option.Value;
    }
    return bonus;
}

// "Strength +5". A negative value brings its own sign.
std::string StatLine(std::string_view name, std::string_view plus, std::string_view value) {
    // `plus` carries its own spacing, and a negative value replaces all of it with one space: " +
    // " and "-5" give "Strength -5". The sign is looked for in the first character, so a value
    // must not begin with a colour tag.
    return Format("{0}{1}{2}", name, value.starts_with('-') ? " " : plus, value);
}

// The value is the sum from StatSums and already contains the bonus: "12(+2)" means 12 in total, 2
// of them from the enchant level. The number comes first, as StatLine needs it to find a minus
// sign.
std::string WithBonus(const InstanceItem& item, eStatType stat, int64_t value) {
    int32_t bonus = EnchantBonus(item, stat);
    return bonus > 0 ? Format("{0}<color=#FFB82F>(+{1})</color>", value, bonus) : ToNumber(value);
}

}

std::string UIUtil::GetStatName(eStatType stat) {
    return Localization::Get(CellOf(DataManager::Get<LoaderStatData>().GetStatDataByType(stat), &StatData::Name));
}

OrderedMap<eStatType, float> UIUtil::GetItemStat(const InstanceItem& item) {
    OrderedMap<eStatType, float> stats;
    StatSums sums(item);
    // Flat values are entered before rates, the order in which the texts list them too.
    for (const auto* part : {&sums.flat, &sums.rates}) {
        for (const auto& [stat, value] : *part) stats.Set(stat, static_cast<float>(value));
    }
    return stats;
}

// Fills the full lines and, in step with them, the columns of names and values. The value goes
// into statValueAfter, as in a comparison; statValueBefore and strCompared stay empty because
// there is no other item.
ItemStatTexts UIUtil::GetItemStatTexts(const InstanceItem& item) {
    StatSums sums(item);
    ItemStatTexts texts;
    auto add = [&](eStatType stat, std::string_view value) {
        std::string name = GetStatName(stat);
        AddLine(texts.strStat, StatLine(name, " +", value));
        AddLine(texts.statNames, name);
        AddLine(texts.statValueAfter, value);
    };
    for (const auto& [stat, value] : sums.flat) add(stat, ToNumber(value));
    for (const auto& [stat, value] : sums.rates) add(stat, ToPercent(value) + "%");
    return texts;
}

// Lists the item's own flat stats, then its rates, then what only the other item has, again flat
// before rates. Each stat passes through `add` once, which extends all the columns together, so a
// new kind of line should go through it as well.
ItemStatTexts UIUtil::GetCompareItemStat(const InstanceItem& item, const InstanceItem* compared) {
    StatSums mine(item);
    StatSums theirs = compared ? StatSums(*compared) : StatSums();
    ItemStatTexts texts;
    auto add = [&](std::string_view line, std::string_view name, std::string_view after, std::string_view before,
                   std::string_view labelKey) {
        AddLine(texts.strStat, line);
        AddLine(texts.statNames, name);
        AddLine(texts.statValueAfter, after);
        // With nothing to compare, the column of old values and the labels stay empty, whatever
        // the caller passed for them.
        if (!compared) return;
        AddLine(texts.statValueBefore, before);
        if (!texts.strCompared.empty()) texts.strCompared += '\n';
        if (!labelKey.empty()) texts.strCompared += Localization::Get(labelKey);
    };

    for (const auto& [stat, value] : mine.flat) {
        std::string name = GetStatName(stat);
        const int64_t* other = theirs.flat.Find(stat);
        if (other) {
            // With 12 here, 2 of them from the enchant level, and 10 on the other item, the line
            // ends in "+12(+2)  ▲2" and the columns get "12" and "10".
            add(StatLine(name, " +", WithBonus(item, stat, value)) + Difference(value - *other, ToNumber), name,
                ToNumber(value), ToNumber(*other), {});
        } else if (compared) {
            // A stat the other item lacks is marked by colour and label instead of an arrow, and
            // its old value counts as 0.
            add(Colored(New, StatLine(name, " +", ToNumber(value))), Colored(New, name), ToNumber(value), "0",
                "UI_Featured_ItemOption_New");
        } else {
            add(StatLine(name, " + ", WithBonus(item, stat, value)), name, ToNumber(value), {}, {});
        }
    }
    for (const auto& [stat, value] : mine.rates) {
        std::string name = GetStatName(stat);
        const int64_t* other = theirs.rates.Find(stat);
        // Rates have this colour in every case, even without another item, so for them only the
        // label tells that a stat is new.
        std::string line = Colored(New, StatLine(name, " +", ToPercent(value) + "%"));
        // The difference is taken in table units and converted afterwards: 250 against 300 gives
        // "+2.5%  ▼0.5".
        if (other) line += Difference(value - *other, ToPercent);
        add(line, Colored(New, name), ToPercent(value) + "%", ToPercent(other ? *other : 0) + "%",
            other ? "" : "UI_Featured_ItemOption_New");
    }
    // Flat values and rates are checked each against their own kind, so a stat that changed from
    // one to the other shows up as both new and lost. The line shows the old value, and the column
    // of new values gets "0" or "0%".
    auto addLost = [&](const auto& stats, const auto& kept, std::string (*toText)(int64_t), std::string_view unit) {
        for (const auto& [stat, value] : stats) {
            if (kept.Has(stat)) continue;
            std::string name = GetStatName(stat);
            std::string before = Format("{0}{1}", toText(value), unit);
            add(Colored(Lost, StatLine(name, " +", before)), Colored(Lost, name), Colored(Lost, Format("0{0}", unit)),
                Colored(Lost, before), "UI_Featured_ItemOption_Delete");
        }
    };
    addLost(theirs.flat, mine.flat, ToNumber, "");
    addLost(theirs.rates, mine.rates, ToPercent, "%");

    if (item.IsBrokenItem()) {
        // Only the full text gets this notice; the columns keep to the stats.
        texts.strStat += "\n" + Colored("cc4024", Localization::Get("UI_Item_BrokenI_Equipment_Fail"));
    }
    return texts;
}

std::string UIUtil::GetTradeItemOptionText(const ItemData& itemData, int enchantLevel) {
    // A temporary item of this level lets StatSums and WithBonus treat the table row like an item
    // the player owns.
    InstanceItem item(itemData.ItemId, 1, enchantLevel);
    StatSums sums(item);
    std::string text;
    auto add = [&](eStatType stat, std::string_view value) {
        if (!text.empty()) text += " / ";
        // There is no space before the plus here, to keep the single line short: "Strength+12 /
        // Defense+5".
        text += StatLine(GetStatName(stat), "+", value);
    };
    for (const auto& [stat, value] : sums.flat) add(stat, WithBonus(item, stat, value));
    for (const auto& [stat, value] : sums.rates) add(stat, ToPercent(value) + "%");
    return text;
}

std::string UIUtil::GetTradeItemOptionText(const ItemData& itemData) {
    // Reads the stat group directly, without building an item, so no enchant level plays a part.
    Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(itemData.StatGroupId);
    std::string text;
    for (const StatOption& option : options ? *options : StatOptions()) {
        if (!text.empty()) text += " / ";
        text += Localization::Get(option.Data->Name);
        // ToStatValueString puts a plus before positive flat values but not before percentages, so
        // theirs is added here: 500 becomes "+5%".
        if (VantaCommon::IsCalculationAs_Per(option.Data) && option.Value >= 0) text += '+';
        text += ToStatValueString(*option.Data, option.Value);
    }
    return text;
}

// Names and values are added in pairs, so line n of one column belongs to line n of the other. An
// unknown group gives two empty columns.
StatColumns UIUtil::GetItemStaticModuleToString(int statGroupId) {
    Row<StatOptions> options = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(statGroupId);
    StatColumns columns;
    for (const StatOption& option : options ? *options : StatOptions()) {
        AddLine(columns.names, Localization::Get(option.Data->Name));
        AddLine(columns.values, ToBonusString(option));
    }
    return columns;
}

StatColumns UIUtil::GetModuleToStrings(const std::vector<int32_t>& statGroupIds) {
    StatColumns all;
    for (int32_t statGroupId : statGroupIds) {
        StatColumns group = GetItemStaticModuleToString(statGroupId);
        // An empty group would otherwise leave a blank line between its neighbours.
        if (group.names.empty()) continue;
        AddLine(all.names, group.names);
        AddLine(all.values, group.values);
    }
    return all;
}

std::string UIUtil::ToTooltipString(const StatData& stat, int32_t value) {
    return Format("{0} {1}", Localization::Get(stat.Name), ToStatValueString(stat, value));
}

std::string UIUtil::ToStatValueString(const StatData& stat, int32_t value) {
    // The P0 format multiplies by 100 itself, hence the factor: 500 * 0.0001 is 0.05, shown as 5
    // percent.
    if (VantaCommon::IsCalculationAs_Per(&stat)) return Format("{0:P0}", value * 0.0001);
    // The number format writes a minus but no plus, so only positive values need one added; 0
    // stays bare.
    return Format(value > 0 ? "+{0:N0}" : "{0:N0}", value);
}

std::string UIUtil::ToBonusString(const StatOption& option) {
    return EnchantUtil::ToValueText({CellOf(option.Data, &StatData::StatType), option.Value});
}

// Writes the number as it comes, so a rate must be converted from table units beforehand. The
// arrow replaces the sign: -3 becomes "▼3".
std::string UIUtil::DiffValues(float value) {
    if (value == 0) return {};
    return value > 0 ? Format("<color=#0100ffff>▲{0}</color>", value) : Format("<color=#ff0000ff>▼{0}</color>", -value);
}

// Categories not listed here count as not equipped, so a new one that can be worn has to be added.
bool UIUtil::IsEquipedCategoryItem(Row<ItemData> itemData) {
    switch (CellOf(itemData, &ItemData::ItemCategory)) {
        case eItemCategory::Weapon:
        case eItemCategory::Defense:
        case eItemCategory::Accessory:
        case eItemCategory::Rune:
            return true;
        default:
            return false;
    }
}

}
