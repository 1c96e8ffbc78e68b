/*
 * Turns the loot rules, ranks and classes of a party into texts, colours and icons. The texts come
 * from Localization or UIUtil, and values without a case of their own fall back to a default.
 */
#include "client/features/party/PartyLook.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

// The ending that the keys of both distribution texts share: InTurn gives
// UI_Party_PopUp_SequentialAcquisition as the name and
// UI_Party_PopUp_Setting_Desc_SequentialAcquisition as the setting. None ends up with Free.
std::string_view Acquisition(ePartyDistributionType type) {
    using enum ePartyDistributionType;
    switch (type) {
        case InTurn:
            return "SequentialAcquisition";
        case Random:
            return "RandomAcquisition";
        case Leader:
            return "PartyLeaderAcquisition";
        default:
            return "FreeAcquisition";
    }
}

}

void PartyLook::ShowClass(Ref<DynamicIcon> icon, eCharacterClass characterClass) {
    bool isKnown = characterClass != eCharacterClass::None;
    icon->ShowIcon(isKnown ? UIUtil::GetClassFillterIconId(characterClass) : 0);
}

std::string PartyLook::DistributionName(ePartyDistributionType type) {
    return Localization::Get(Format("UI_Party_PopUp_{0}", Acquisition(type)));
}

std::string PartyLook::DistributionSetting(ePartyDistributionType type) {
    return Localization::Get(Format("UI_Party_PopUp_Setting_Desc_{0}", Acquisition(type)));
}

std::string PartyLook::RankName(eItemRank rank) {
    // Lifts None to Normal, so that it has a name.
    return UIUtil::ToItemGradeString(std::max(rank, eItemRank::Normal));
}

std::string PartyLook::LootText(eItemRank rank) {
    switch (rank) {
        case eItemRank::Quality:
            return Localization::Get("UI_SettingMenu_ItemLoot_08");
        case eItemRank::Rare:
            return Localization::Get("UI_SettingMenu_ItemLoot_09");
        // Covers Normal and None, but also ranks above Rare.
        default:
            return Localization::Get("UI_SettingMenu_ItemLoot_24");
    }
}

Color PartyLook::RankColor(eItemRank rank) {
    switch (rank) {
        case eItemRank::Normal:
            return Color::FromBytes(0x9C, 0x9C, 0x9C);
        case eItemRank::Quality:
            return Color::FromBytes(0x81, 0xA1, 0x4D);
        case eItemRank::Rare:
            return Color::FromBytes(0x89, 0xA0, 0xD4);
        // Ranks without a colour here, None among them, get a default Color.
        default:
            return {};
    }
}

}
