#pragma once

#include <string>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Party.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

// How members and the rules for loot are shown. Rules that are None are shown as Free and Normal.
struct PartyLook {
    // Hidden for None.
    static void ShowClass(Ref<DynamicIcon> icon, eCharacterClass characterClass);
    // In a word or two, and as a setting.
    static std::string DistributionName(ePartyDistributionType type);
    static std::string DistributionSetting(ePartyDistributionType type);
    // The rank's name, and from which rank on items are shared.
    static std::string RankName(eItemRank rank);
    static std::string LootText(eItemRank rank);
    static Color RankColor(eItemRank rank);
};

}
