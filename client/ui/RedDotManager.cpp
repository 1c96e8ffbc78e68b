/*
 * Keeps a bit for each kind of news and, for many kinds, sets of keys that say what exactly is
 * new. Adding a key sets the bit, and removing one clears it when the sets that count for it are
 * empty. RefreshMenuUI then tells the HUD and the steps of RefreshRedDots, though several methods
 * change only the state and notify nobody.
 */
#include "client/ui/RedDotManager.h"

#include <algorithm>
#include <utility>

#include "client/ui/UINeighbours.h"

namespace vanta {

namespace {

const LeaveGame::Step clearDots(LeaveGame::RedDots, [] {
    if (RedDotManager* dots = RedDotManager::Existing()) dots->Clear();
});

}

void RedDotManager::SetDirty(eRedDotFlag flag, bool refreshUI) {
    BitFlag::Set(_flag, flag);
    if (refreshUI) RefreshMenuUI(flag);
}

void RedDotManager::ClearFlag(eRedDotFlag flag) {
    using enum eRedDotFlag;
    BitFlag::Reset(_flag, flag);
    // `flag` may combine several kinds, as in Clear. Each call below names one kind and the sets
    // that go with it.
    auto clear = [flag](eRedDotFlag kind, auto&... keys) {
        if (BitFlag::Is(flag, kind)) (keys.clear(), ...);
    };
    clear(Skill, _skills);
    clear(Inventory, _items, _itemCategories);
    clear(Pet, _pets, _changePets);
    clear(Trade, _trades);
    clear(Character, _character);
    clear(Achievement, _achievements);
    clear(EventPopup, _eventsWithRewards);
    clear(Guild, _guild);
}

void RedDotManager::RemoveDirty(eRedDotFlag flag) {
    ClearFlag(flag);
    RefreshMenuUI(flag);
}

void RedDotManager::RefreshMenuUI(eRedDotFlag flag) {
    GameHUD::Get().RefreshRedDot(flag);
    RefreshRedDots::Run(flag);
}

void RedDotManager::RemoveSkill(int skillId) {
    _skills.erase(skillId);
    CheckSkills();
}

void RedDotManager::RemoveItemSkill(int skillId) {
    _itemSkills.erase(skillId);
    CheckSkills();
}

void RedDotManager::ClearDirtySkill() {
    _skills.clear();
    // The bit stays if item skills are still marked, but the menus are notified either way.
    CheckSkills();
    RefreshMenuUI(eRedDotFlag::Skill);
}

void RedDotManager::AddItem(int64_t serial, eItemCategory inCategory) {
    Add(_items, serial, eRedDotFlag::Inventory);
    // Categories do not count for the bit: RemoveItem clears it with the last serial, even if
    // categories are left.
    _itemCategories.insert(inCategory);
}

void RedDotManager::RemoveTrade(int64_t serial) {
    _trades.erase(serial);
    CheckTrades();
}

void RedDotManager::RemoveTrade(TradeMenuType type) {
    _tradeMenus.erase(type);
    CheckTrades();
}

void RedDotManager::CheckTrades() {
    // With listing 7 and the Sell tab marked, removing 7 keeps the bit, and removing Sell then
    // clears it.
    if (_trades.empty() && _tradeMenus.empty()) BitFlag::Reset(_flag, eRedDotFlag::Trade);
}

void RedDotManager::AddTrade(TradeMenuType type) {
    _tradeMenus.insert(type);
    SetDirty(eRedDotFlag::Trade, true);
}

void RedDotManager::AddCharacter(CharacterRedDot reddot) {
    _character.insert(reddot);
    SetDirty(eRedDotFlag::Character, true);
}

void RedDotManager::AddAchievement(eAchievementCategory category, int id) {
    if (category != eAchievementCategory::PopUpStore) Add(_achievements, {category, id}, eRedDotFlag::Achievement);
}

bool RedDotManager::IsDirtyAchievement(eAchievementCategory category) const {
    return std::ranges::any_of(_achievements, [&](const auto& achievement) { return achievement.first == category; });
}

void RedDotManager::RemoveRewardQuest(int id) {
    // An id that was not marked changes nothing and refreshes nothing.
    if (_rewardQuests.erase(id)) CheckAndRefreshRedDot();
}

void RedDotManager::RemoveRewardQuestStat(int rewardQuestGroupId) {
    if (_rewardQuestStats.erase(rewardQuestGroupId)) CheckAndRefreshRedDot();
}

void RedDotManager::CheckAndRefreshRedDot() {
    // Both sets share the Quest bit, so either one keeps it.
    if (!_rewardQuests.empty() || !_rewardQuestStats.empty()) return;
    BitFlag::Reset(_flag, eRedDotFlag::Quest);
    GameHUD::Get().RefreshRedDot(eRedDotFlag::Quest);
}

bool RedDotManager::SetEventsWithRewards(std::set<int> eventIds) {
    // Once ClearFlag has emptied the stored set, the same ids count as a change again.
    if (_eventsWithRewards == eventIds) return false;
    _eventsWithRewards = std::move(eventIds);
    RefreshMenuUI(eRedDotFlag::EventPopup);
    return true;
}

void RedDotManager::AddGuid(eGuildReddot inCategory) {
    _guild.insert(inCategory);
    SetDirty(eRedDotFlag::Guild, true);
}

void RedDotManager::CheckSkills() {
    if (_skills.empty() && _itemSkills.empty()) BitFlag::Reset(_flag, eRedDotFlag::Skill);
}

void RedDotManager::AddReward(std::set<int>& rewards, int id) {
    // An id that is already in the set does not notify the menus again.
    if (rewards.insert(id).second) SetDirty(eRedDotFlag::Quest, true);
}

}
