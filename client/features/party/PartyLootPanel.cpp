/*
 * Lets the player choose loot rules and confirm them. _chosen holds only what differs from the
 * current rules; Shown lays it over them, and ShowChoice draws the result. Confirm sends the
 * differences to the party, or stores them if there is none. A sent choice stays in _chosen until
 * the party's change arrives and TakeOver drops it.
 */
#include "client/features/party/PartyLootPanel.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyLook.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(PartyLootPanel);

namespace {

// Init ties a handler to each of these toggles, and ShowChoice sets them, so a new rule needs just
// an entry here and its toggle in the panel.
constexpr std::pair<const char*, ePartyDistributionType> Distributions[] = {
    {"tgl_distributionfree", ePartyDistributionType::Free},
    {"tgl_distributioninturn", ePartyDistributionType::InTurn},
    {"tgl_distributionrandom", ePartyDistributionType::Random},
    {"tgl_distributionleader", ePartyDistributionType::Leader},
};
constexpr std::pair<const char*, eItemRank> Ranks[] = {
    {"tgl_itemranknormal", eItemRank::Normal},
    {"tgl_itemrankquality", eItemRank::Quality},
    {"tgl_itemrankrare", eItemRank::Rare},
};

// Too much weight counts as full even while slots are free.
bool IsBagFull() {
    const InventoryManager& bag = InventoryManager::Instance();
    return bag.GetEmptySlotCount() < 1 || bag.IsOverWeight(false);
}

}

void PartyLootPanel::Init() {
    SetText("txt_qualitycondition", PartyLook::LootText(eItemRank::Quality),
            UIUtil::GetItemGradeColor(eItemRank::Quality));
    SetText("txt_rarecondition", PartyLook::LootText(eItemRank::Rare), UIUtil::GetItemGradeColor(eItemRank::Rare));
    for (const char* key : {"btn_settingclose", "btn_settingcancel"}) {
        SetButtonClickHandler(key, [this] { Object().SetActive(false); }, eUISoundType::closeBtnClick);
    }
    SetButtonClickHandler("btn_settingconfirm", [this] { Confirm(); });
    for (auto [key, type] : Distributions) {
        SetToggleChangeHandler(key, [this, type](bool isOn) {
            // Switching from one toggle to another also reports the one that goes off, which is no
            // choice.
            if (isOn) ChooseDistribution(type);
        });
    }
    for (auto [key, rank] : Ranks) {
        SetToggleChangeHandler(key, [this, rank](bool isOn) {
            if (!isOn) return;
            _chosen.itemRank = rank;
            ShowChoice();
        });
    }
}

void PartyLootPanel::OnShow() {
    ListenWhileShown(PartyManager::Instance().OnMyPartyMemberChange, [this] { TakeOver(); });
    // A choice that was never confirmed doesn't outlive the closing of the panel.
    _chosen = {};
    ShowChoice();
}

void PartyLootPanel::TakeOver() {
    PartyLoot current = PartyManager::Instance().CheckCurrentDistributionAndItemRank();
    if (!PartyManager::Instance().MayDecide()) _chosen = {};
    // What the party now has is no longer a change. If Random and Rare were chosen and the party
    // turns to Random and Normal, Rare alone is left to confirm.
    if (_chosen.distributionType == current.distributionType) _chosen.distributionType = {};
    if (_chosen.itemRank == current.itemRank) _chosen.itemRank = {};
    ShowChoice();
}

// With Free and Normal in force and only Rare chosen, this gives Free and Rare.
PartyLoot PartyLootPanel::Shown() const {
    PartyLoot shown = PartyManager::Instance().CheckCurrentDistributionAndItemRank();
    if (_chosen.distributionType != ePartyDistributionType::None) shown.distributionType = _chosen.distributionType;
    if (_chosen.itemRank != eItemRank::None) shown.itemRank = _chosen.itemRank;
    return shown;
}

void PartyLootPanel::ChooseDistribution(ePartyDistributionType type) {
    // A leader who is to receive the loot needs room for it. With a full bag the choice becomes
    // Free, and ShowChoice moves the mark from the tapped toggle.
    if (type == ePartyDistributionType::Leader && PartyManager::Instance().AmILeader() && IsBagFull()) {
        PartyManager::Tell("SystemMessage_Featured_Party_LeaderNoInven");
        type = ePartyDistributionType::Free;
    }
    _chosen.distributionType = type;
    ShowChoice();
}

void PartyLootPanel::ShowChoice() {
    PartyLoot shown = Shown();
    bool mayDecide = PartyManager::Instance().MayDecide();
    for (auto [key, type] : Distributions) {
        // Silently, as the handlers would call ShowChoice again.
        Element<Toggle>(key)->SetOnSilently(type == shown.distributionType);
        UIUtil::Interactable(Element<Toggle>(key), mayDecide);
    }
    for (auto [key, rank] : Ranks) {
        Element<Toggle>(key)->SetOnSilently(rank == shown.itemRank);
        UIUtil::Interactable(Element<Toggle>(key), mayDecide);
    }
    // Compares the outcome, not whether something was tapped: choosing Rare and then going back to
    // the current rank leaves nothing to confirm.
    bool hasChanged = shown != PartyManager::Instance().CheckCurrentDistributionAndItemRank();
    UIUtil::Interactable(Element<Button>("btn_settingconfirm"), mayDecide && hasChanged);
}

void PartyLootPanel::Confirm() {
    PartyManager& party = PartyManager::Instance();
    PartyLoot current = party.CheckCurrentDistributionAndItemRank();
    PartyLoot shown = Shown();
    if (!party.HaveParty()) {
        party.UpdateNoPartyDistributionTypeAndItemRank(shown);
        // Storing the rules raises OnLootChange, not the event this panel listens to, so the
        // choice is taken over directly.
        return TakeOver();
    }
    // Each changed rule goes out as a command of its own. The field left at None is filled in by
    // SendPartyLeaderCommand with the party's present rule.
    if (shown.distributionType != current.distributionType) {
        party.SendPartyLeaderCommand(ePartyLeaderCommand::Distribution, party.LeaderCharacterId(),
                                     {.distributionType = shown.distributionType});
    }
    if (shown.itemRank != current.itemRank) {
        party.SendPartyLeaderCommand(ePartyLeaderCommand::LootOption, party.LeaderCharacterId(),
                                     {.itemRank = shown.itemRank});
    }
}

}
