/*
 * Shows the outcome of one fight in a popup: who died, up to four who brought that about, and up
 * to five lost items. Init creates the two lists that SetData fills, so it has to run first.
 * SetData filters, sorts and cuts its own copy of the participants, which leaves the caller's list
 * as it was.
 */
#include "client/features/pvp/UIPopupPvpHistoryDetail.h"

#include <algorithm>
#include <utility>

#include "client/features/pvp/PvpHistoryContents.h"
#include "client/ui/cards/UIGuildAndClassSet.h"

namespace vanta {

REGISTER_KIND(UIPopupPvpHistoryDetail, "UI/PvpHistory/UIPopupPvpHistoryDetail.prefab");

namespace {

// The popup has room for no more.
constexpr size_t MostAttackers = 4;
constexpr size_t MostDrops = 5;

// The killer first, then those who have done the most damage.
bool CompareAttacker(const PvpHistoryPacket& a, const PvpHistoryPacket& b) {
    // The killer comes first only as long as Win is declared before Assist in eBattleResult.
    // Within the same result, 500 damage stands before 300.
    return a.battleResult == b.battleResult ? a.damage > b.damage : a.battleResult < b.battleResult;
}

}

void UIPopupPvpHistoryDetail::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_ok");
    _attackers.emplace(Element("obj_recordlist"));
    _drops.emplace(Element("obj_itemlist"));
}

void UIPopupPvpHistoryDetail::SetData(const PvpHistoryListPacket& data, std::vector<PvpHistoryPacket> userHistoryList,
                                      const std::vector<PvpItemHistoryPacket>& itemHistoryList) {
    SetActive("obj_victory", data.battleResult == eBattleResult::Win);
    SetActive("obj_defeat", data.battleResult == eBattleResult::Lose);
    SetActive("obj_assist", data.battleResult == eBattleResult::Assist);
    ShowDead(data);

    // Losers have to go before the cut below, or they would take up places and their cards would
    // show the kill mark.
    std::erase_if(userHistoryList,
                  [](const PvpHistoryPacket& fighter) { return fighter.battleResult == eBattleResult::Lose; });
    std::ranges::stable_sort(userHistoryList, CompareAttacker);
    // Without the minimum, resize would fill a shorter list with blank participants: two stay two,
    // six become four.
    userHistoryList.resize(std::min(userHistoryList.size(), MostAttackers));
    _attackers->Reload(userHistoryList);

    ItemUtil::Items drops;
    for (const PvpItemHistoryPacket& drop : itemHistoryList) {
        if (drops.size() < MostDrops)
            drops.push_back(std::make_shared<InstanceItem>(drop.itemId, 1, drop.enchantLevel));
    }
    // This has to be asked before the next line moves the items away.
    SetActive("obj_drops", !drops.empty());
    _drops->Show(std::move(drops));
}

void UIPopupPvpHistoryDetail::ShowDead(const PvpHistoryListPacket& data) {
    auto who = Element<UIGuildAndClassSet>("obj_who");
    // After a defeat the one who died is the player, so the class, name and guild come from the
    // player's own summary instead of the record.
    if (data.battleResult != eBattleResult::Lose) {
        return who->SetData(data.classType, data.name, data.crestId, data.guildName);
    }
    InstancePvpHistoryRanking player = PvpHistoryContents::Instance().MySummary();
    who->SetData(player.characterClass, player.name, player.values.crestId, player.values.guildName);
}

}
