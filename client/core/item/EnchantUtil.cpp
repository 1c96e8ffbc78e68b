#include "client/core/item/EnchantUtil.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"

namespace vanta {

Color EnchantUtil::GetStatColor(eStatColorType type) {
    constexpr uint32_t Colors[] = {0xABABABFF, 0xABABABFF, 0x5B7E23FF, 0x3E78C7FF, 0xB94135FF, 0x8F47B8FF};
    auto index = static_cast<size_t>(type);
    return index < std::size(Colors) ? Color::FromRgba(Colors[index]) : Color();
}

Color EnchantUtil::GetItemAttachOptionStatColor(int statGroupTableID) {
    return GetStatColor(DataManager::Get<LoaderItemAttachOptionStat>().GetStatColorType(statGroupTableID));
}

}
