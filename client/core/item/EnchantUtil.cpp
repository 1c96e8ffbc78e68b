#include "client/core/item/EnchantUtil.h"

#include <cstdlib>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// "Defence +12", "Evasion -2.5%"
std::string ToOptionText(EnchantUtil::OptionStat option) {
    Row<StatData> stat = DataManager::Get<LoaderStatData>().GetStatDataByType(option.stat);
    std::string name = Localization::Get(CellOf(stat, &StatData::Name));
    std::string_view sign = option.value < 0 ? "-" : "+";
    int64_t magnitude = std::abs(int64_t{option.value});
    return VantaCommon::IsCalculationAs_Per(stat)
               ? Format("{0} {1}{2}%", name, sign, static_cast<double>(magnitude) / 100)
               : Format("{0} {1}{2}", name, sign, magnitude);
}

}

EnchantUtil::OptionStat EnchantUtil::GetItemAttachOptionStat(int statGroupTableID) {
    Row<StatGroupData> group = DataManager::Get<LoaderStatGroupData>().GetStatGroupData(statGroupTableID);
    if (!group) return {};
    Row<StatData> stat = DataManager::Get<LoaderStatData>().GetStatDataByName(group->StatData01);
    return stat ? OptionStat{stat->StatType, group->StatValue01} : OptionStat{};
}

std::vector<EnchantUtil::OptionLine> EnchantUtil::GetItemAllAttachOptionsProperty(
    const std::vector<int32_t>& statGroupTableIDs) {
    std::vector<OptionLine> lines;
    for (int32_t id : statGroupTableIDs) {
        if (lines.size() == UI_ATTACHOPTION_SLOT_MAX_COUNT) break;
        lines.push_back({ToOptionText(GetItemAttachOptionStat(id)), GetItemAttachOptionStatColor(id)});
    }
    return lines;
}

Color EnchantUtil::GetStatColor(eStatColorType type) {
    constexpr uint32_t Colors[] = {0xABABABFF, 0xABABABFF, 0x5B7E23FF, 0x3E78C7FF, 0xB94135FF, 0x8F47B8FF};
    auto index = static_cast<size_t>(type);
    return index < std::size(Colors) ? Color::FromRgba(Colors[index]) : Color();
}

Color EnchantUtil::GetItemAttachOptionStatColor(int statGroupTableID) {
    return GetStatColor(DataManager::Get<LoaderItemAttachOptionStat>().GetStatColorType(statGroupTableID));
}

}
