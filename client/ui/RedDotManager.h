#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "client/core/Singleton.h"
#include "client/core/util/BitFlag.h"
#include "client/protocol/enums/Achievement.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Ui.h"

namespace vanta {

// Tracks what is new for the player: a flag bit for each kind, and for some kinds the keys of what is new. Features set
// and clear them; menus and windows show them as red dots. Adding sets the kind's bit, and removing the last key clears
// it. The menus are notified only where a comment says so.
class RedDotManager : public SceneSingleton<RedDotManager> {
public:
    enum class TradeMenuType { Sell, Account };
    enum class CharacterRedDot { AbillityPoint };

    // The bits that are set.
    eRedDotFlag flag() const { return static_cast<eRedDotFlag>(_flag); }
    // All of its bits are set.
    bool IsDirty(eRedDotFlag flag) const { return (_flag & Bits(flag)) == Bits(flag); }
    bool HasAnyOne() const { return _flag != 0; }
    void SetDirty(eRedDotFlag flag, bool refreshUI);
    // Also clears the keys of these kinds, except for those of quests, item skills and the trade's tabs.
    void ClearFlag(eRedDotFlag flag);
    // The same, and notifies the menus.
    void RemoveDirty(eRedDotFlag flag);
    void Clear() { ClearFlag(eRedDotFlag::All); }
    static void RefreshMenuUI(eRedDotFlag flag);

    void AddSkill(int skillId) { Add(_skills, skillId, eRedDotFlag::Skill); }
    void AddItemSkill(int skillId) { Add(_itemSkills, skillId, eRedDotFlag::Skill); }
    void RemoveSkill(int skillId);
    void RemoveItemSkill(int skillId);
    // Notifies the menus.
    void ClearDirtySkill();
    // The bit stays.
    void ClearDirtyItemSkill() { _itemSkills.clear(); }
    bool IsDirtySkill(int skillId) const { return _skills.contains(skillId); }
    bool IsDirtyItemSkill(int skillId) const { return _itemSkills.contains(skillId); }
    bool IsDirtyItemSkill() const { return !_itemSkills.empty(); }

    void AddItem(int64_t serial, eItemCategory inCategory);
    // Its category stays.
    void RemoveItem(int64_t serial) { Remove(_items, serial, eRedDotFlag::Inventory); }
    void RemoveItemCategory(eItemCategory inCategory) { _itemCategories.erase(inCategory); }
    bool IsDirtyItems(int64_t serial) const { return _items.contains(serial); }
    const std::set<eItemCategory>& IsDirtyItemCategory() const { return _itemCategories; }

    void AddPet(int petId) { Add(_pets, petId, eRedDotFlag::Pet); }
    void AddChangePet(int petId) { Add(_changePets, petId, eRedDotFlag::Pet); }
    // 0 matches any pet.
    bool IsDirtyPet(int petId) const { return petId == 0 ? !_pets.empty() : _pets.contains(petId); }
    bool IsDirtyChangePet(int petId) const { return petId == 0 ? !_changePets.empty() : _changePets.contains(petId); }

    // Listings and tabs share a bit, which goes out with the last of both.
    void AddTrade(int64_t serial) { Add(_trades, serial, eRedDotFlag::Trade); }
    void RemoveTrade(int64_t serial);
    bool IsDirtyTrade(int64_t serial) const { return _trades.contains(serial); }
    // Notifies the menus.
    void AddTrade(TradeMenuType type);
    void RemoveTrade(TradeMenuType type);
    bool IsDirtyTrade(TradeMenuType type) const { return _tradeMenus.contains(type); }

    // Notifies the menus.
    void AddCharacter(CharacterRedDot reddot);
    void RemoveCharacter(CharacterRedDot reddot) { Remove(_character, reddot, eRedDotFlag::Character); }
    bool IsDirtyCharacter(CharacterRedDot reddot) const { return _character.contains(reddot); }

    // Achievements of the store's offers get no dot.
    void AddAchievement(eAchievementCategory category, int id);
    void RemoveAchievement(eAchievementCategory category, int id) {
        Remove(_achievements, {category, id}, eRedDotFlag::Achievement);
    }
    int GetCountDirtyAchievement() const { return static_cast<int>(_achievements.size()); }
    bool IsDirtyAchievement(eAchievementCategory category) const;

    // Adding a new one notifies the menus; removing the last one notifies only the menu bar.
    void AddRewardQuest(int id) { AddReward(_rewardQuests, id); }
    void AddRewardQuestStat(int rewardQuestGroupId) { AddReward(_rewardQuestStats, rewardQuestGroupId); }
    void RemoveRewardQuest(int id);
    void RemoveRewardQuestStat(int rewardQuestGroupId);
    void CheckAndRefreshRedDot();
    const std::set<int>& RewardQuestList() const { return _rewardQuests; }
    const std::set<int>& RewardQuestStatList() const { return _rewardQuestStats; }

    // All events with something to collect; they have no bit. False if nothing changes, else the menus are notified.
    bool SetEventsWithRewards(std::set<int> eventIds);
    bool IsDirtyEventPopup(int eventId) const { return _eventsWithRewards.contains(eventId); }
    bool IsDirtyEventPopupAnyone() const { return !_eventsWithRewards.empty(); }

    // Notifies the menus.
    void AddGuid(eGuildReddot inCategory);
    // The bit stays.
    void RemoveGuild() { _guild.clear(); }
    bool IsDirtyGuild(eGuildReddot inCategory) const { return _guild.contains(inCategory); }

private:
    static constexpr int32_t Bits(eRedDotFlag flag) { return static_cast<int32_t>(flag); }

    template <class Key>
    void Add(std::set<Key>& keys, Key key, eRedDotFlag kind) {
        keys.insert(key);
        BitFlag::Set(_flag, kind);
    }
    template <class Key>
    void Remove(std::set<Key>& keys, std::type_identity_t<Key> key, eRedDotFlag kind) {
        keys.erase(key);
        if (keys.empty()) BitFlag::Reset(_flag, kind);
    }
    void CheckSkills();
    void CheckTrades();
    void AddReward(std::set<int>& rewards, int id);

    int32_t _flag = 0;
    std::set<int> _skills;
    std::set<int> _itemSkills;
    std::set<int64_t> _items;
    std::set<eItemCategory> _itemCategories;
    std::set<int> _pets;
    std::set<int> _changePets;
    std::set<int64_t> _trades;
    std::set<TradeMenuType> _tradeMenus;
    std::set<CharacterRedDot> _character;
    std::set<std::pair<eAchievementCategory, int>> _achievements;
    std::set<int> _rewardQuests;
    std::set<int> _rewardQuestStats;
    std::set<int> _eventsWithRewards;
    std::set<eGuildReddot> _guild;
};

}
