#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Achievement.h"
#include "client/protocol/Buff.h"
#include "client/protocol/CashStore.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Collection.h"
#include "client/protocol/Dungeon.h"
#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/protocol/GuildSkill.h"
#include "client/protocol/GuildSummary.h"
#include "client/protocol/Item.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Mail.h"
#include "client/protocol/Morph.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Position.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Quest.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/Trade.h"
#include "client/protocol/Tutorial.h"
#include "client/protocol/UserEvent.h"
#include "client/protocol/enums/Friend.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

// What outlasts the server. A member may be added at any time, with a number that its record has never had.
namespace vanta::demo {

// How much there is of each currency, by its item type.
using Purse = OrderedMap<eItemType, int64_t>;

// What a character has made of its main stats.
struct GrowthRecord {
    // Points that are left to give.
    int32_t points = 0;
    // Given to each stat, those of elixirs included.
    OrderedMap<eStatType, int32_t> given;
    // How many elixirs it has drunk: for a point, for a stat, and for the limit of all stats.
    int32_t pointElixirs = 0;
    OrderedMap<eStatType, int32_t> statElixirs;
    int32_t limitElixirs = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "points", &GrowthRecord::points);
        member(2, "given", &GrowthRecord::given);
        member(3, "pointElixirs", &GrowthRecord::pointElixirs);
        member(4, "statElixirs", &GrowthRecord::statElixirs);
        member(5, "limitElixirs", &GrowthRecord::limitElixirs);
    }
};

struct QuestRecord {
    // By their ids, in the order in which they came. Those that are over stay.
    OrderedMap<int32_t, QuestPacket> quests;
    // How far the character is towards the reward of each group.
    OrderedMap<int32_t, QuestStatisticsPacket> groups;
    // When the missions began anew.
    DateTime renewed;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "quests", &QuestRecord::quests);
        member(2, "groups", &QuestRecord::groups);
        member(3, "renewed", &QuestRecord::renewed);
    }
};

struct AchievementRecord {
    // By their ids, in the order in which they came.
    OrderedMap<int32_t, AchievementPacket> held;
    // The RewardStep of the last count reward that was taken.
    int64_t step = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "held", &AchievementRecord::held);
        member(2, "step", &AchievementRecord::step);
    }
};

struct PetsRecord {
    // By their ids, in the order in which they came.
    OrderedMap<int32_t, PetPacket> owned;
    // Drawn pets that are not accepted yet, by their idx.
    OrderedMap<int64_t, PetChangePacket> exchanges;
    int64_t lastExchange = 0;
    // Combinations of rare and of epic pets that have not earned a pick yet.
    int64_t rareMixes = 0;
    int64_t epicMixes = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "owned", &PetsRecord::owned);
        member(2, "exchanges", &PetsRecord::exchanges);
        member(3, "lastExchange", &PetsRecord::lastExchange);
        member(4, "rareMixes", &PetsRecord::rareMixes);
        member(5, "epicMixes", &PetsRecord::epicMixes);
    }
};

// What deaths have cost of one kind, experience or items.
struct LossListRecord {
    std::vector<ItemPacket> kept;
    // Above the number that every list has.
    int32_t moreSlots = 0;
    // How many restores were free today.
    int32_t freeRestores = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "kept", &LossListRecord::kept);
        member(2, "moreSlots", &LossListRecord::moreSlots);
        member(3, "freeRestores", &LossListRecord::freeRestores);
    }
};

struct LossesRecord {
    LossListRecord experience;
    LossListRecord items;
    // The day for which free restores are counted.
    DateTime day;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "experience", &LossesRecord::experience);
        member(2, "items", &LossesRecord::items);
        member(3, "day", &LossesRecord::day);
    }
};

struct MailboxRecord {
    std::vector<MailPacket> mails;
    // How many the character has sent on the day of the last one, and when that was.
    int32_t sent = 0;
    DateTime lastSent;
    // The same for those to guilds.
    int32_t sentToGuilds = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "mails", &MailboxRecord::mails);
        member(2, "sent", &MailboxRecord::sent);
        member(3, "lastSent", &MailboxRecord::lastSent);
        member(4, "sentToGuilds", &MailboxRecord::sentToGuilds);
    }
};

// What a character has to do with another one, which has the counterpart.
struct FriendRecord {
    eFriendReserveType relation{};
    // Only the character itself sees it.
    Text memo;
    DateTime regDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "relation", &FriendRecord::relation);
        member(2, "memo", &FriendRecord::memo);
        member(3, "regDate", &FriendRecord::regDate);
    }
};

// Somebody on a watch list, who does not know of it.
struct WatchRecord {
    Text memo;
    DateTime regDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "memo", &WatchRecord::memo);
        member(2, "regDate", &WatchRecord::regDate);
    }
};

// Of one product, since its limit began anew.
struct PurchaseRecord {
    int32_t count = 0;
    DateTime begun;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "count", &PurchaseRecord::count);
        member(2, "begun", &PurchaseRecord::begun);
    }
};

// What is at the exchange: an offer, or what waits for its seller.
struct TradeRecord {
    // The seller. Ids below 0 are those of traders whom the server itself plays.
    int64_t charId = 0;
    TradeItemPacket item;

    bool IsPlayers() const { return charId > 0; }
    bool Is(eTradeItemState state) const { return item.state == static_cast<uint8_t>(state); }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &TradeRecord::charId);
        member(2, "item", &TradeRecord::item);
    }
};

// A fight between players that ended in a death, as one of them remembers it.
struct BattleRecord {
    // Name, class and guild are those of the other one.
    PvpHistoryListPacket summary;
    int64_t otherCharId = 0;
    // The dead one, the killer, and who has helped.
    std::vector<PvpHistoryPacket> fighters;
    std::vector<PvpItemHistoryPacket> drops;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "summary", &BattleRecord::summary);
        member(2, "otherCharId", &BattleRecord::otherCharId);
        member(3, "fighters", &BattleRecord::fighters);
        member(4, "drops", &BattleRecord::drops);
    }
};

struct PvpCounts {
    int32_t kills = 0;
    int32_t deaths = 0;
    int32_t assists = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "kills", &PvpCounts::kills);
        member(2, "deaths", &PvpCounts::deaths);
        member(3, "assists", &PvpCounts::assists);
    }
};

// How a character has fared against other players.
struct PvpRecord {
    PvpCounts counts;
    // Only the last ones, the oldest first.
    std::vector<BattleRecord> battles;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "counts", &PvpRecord::counts);
        member(2, "battles", &PvpRecord::battles);
    }
};

struct GuildRecord {
    // What depends on the members is left out, and so is the password: nothing that is sent has it.
    GuildPacket info;
    int32_t password = 0;
    // By character id, in the order in which they came. Those of champions are below 0.
    OrderedMap<int64_t, GuildMemberPacket> members;
    // Who has asked to join, the first one first.
    std::vector<GuildRecruitPacket> requests;
    // A guild that is an ally, or is to be one, has the counterpart.
    std::vector<GuildRelationPacket> relations;
    // The day for which the members' contributions and donations are counted.
    DateTime day;
    // Its hall, and until when it is the guild's. 0 without one.
    int32_t placeId = 0;
    DateTime rentEnd;
    std::vector<GuildSkillPacket> skills;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "info", &GuildRecord::info);
        member(2, "password", &GuildRecord::password);
        member(3, "members", &GuildRecord::members);
        member(4, "requests", &GuildRecord::requests);
        member(5, "relations", &GuildRecord::relations);
        member(6, "day", &GuildRecord::day);
        member(7, "placeId", &GuildRecord::placeId);
        member(8, "rentEnd", &GuildRecord::rentEnd);
        member(9, "skills", &GuildRecord::skills);
    }
};

// An entry into a daily dungeon that is not used up.
struct MissionRecord {
    // Since the character first was there. It goes on while the character is away.
    std::optional<DateTime> start;
    int32_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "start", &MissionRecord::start);
        member(2, "count", &MissionRecord::count);
    }
};

struct DungeonRecord {
    // What is left for each group of special dungeons in which the character has been.
    OrderedMap<int32_t, DungeonTimeLimitPacket> times;
    // By daily dungeon: the entries of the last day on which they have changed, and the mission, if one has begun.
    OrderedMap<int32_t, DailyDungeonPacket> entries;
    OrderedMap<int32_t, MissionRecord> missions;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "times", &DungeonRecord::times);
        member(2, "entries", &DungeonRecord::entries);
        member(3, "missions", &DungeonRecord::missions);
    }
};

struct CharacterRecord {
    // Who it is, and what others see of it.
    lobbyCharacterInfo info;
    // The currencies that belong to the character, such as experience.
    Purse purse;
    // Those for which the bag has no slots have an index beyond them.
    std::vector<ItemPacket> items;
    // Above the number that every bag has.
    int32_t moreSlots = 0;
    eEquipSetType equipSet{};
    // When an item can be used again: by its id, and by its group.
    OrderedMap<int32_t, DateTime> itemCooldowns;
    OrderedMap<int32_t, DateTime> groupCooldowns;
    GrowthRecord growth;
    // What it has learned from books.
    std::vector<int32_t> skills;
    // Those that hold something.
    std::vector<QuickSlotPacket> quickSlots;
    // Where it stood last, in the zone that `info` names. Without one it begins where travellers arrive.
    std::optional<ZelkPositionPacket> position;
    // Of that zone, if there are many of its kind.
    int64_t instance = 0;
    QuestRecord quests;
    // The step that is under way. Without one the tutorial is over.
    std::optional<TutorialPacketData> tutorial;
    AchievementRecord achievements;
    // Those whose words it does not want.
    std::vector<UserChatBlockPacket> chatBlocks;
    MailboxRecord mailbox;
    // By character id: friends, and those with whom a request is pending.
    OrderedMap<int64_t, FriendRecord> friends;
    OrderedMap<int64_t, WatchRecord> watched;
    // By product: from NPCs, and from the cash store.
    OrderedMap<int32_t, PurchaseRecord> shopPurchases;
    OrderedMap<int32_t, PurchaseRecord> storePurchases;
    // At the exchange, in the order in which they were bought or collected, the last first.
    std::vector<TradeHistoryPacket> tradePurchases;
    std::vector<TradeHistoryPacket> tradeSales;
    // Those that have been begun, by their ids.
    OrderedMap<int32_t, CollectionPacket> collections;
    // How often it has used each recipe that is limited for a character.
    OrderedMap<int32_t, int32_t> crafts;
    PetsRecord pets;
    // By the group of their rows.
    OrderedMap<int32_t, MorphPacket> morphs;
    // As others see it. Its id is 0 without one. Only Guilds changes it.
    GuildSummaryInfoPacket guild;
    PvpRecord pvp;
    LossesRecord losses;
    // Whoever has left a guild can join none before that.
    DateTime guildWaitEnd;
    // The places that it has saved, in the order in which it did.
    std::vector<TeleportPacket> wayPoints;
    // The number of the newest one, which is never given again.
    int64_t lastWayPoint = 0;
    DungeonRecord dungeons;
    // How far it is in events and in their missions. Events.cpp has the keys.
    OrderedMap<int64_t, UserEventPacket> events;
    // What it will bear in the next zone, while it is in none.
    std::vector<BuffPacket> buffs;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "info", &CharacterRecord::info);
        member(2, "purse", &CharacterRecord::purse);
        member(3, "items", &CharacterRecord::items);
        member(4, "position", &CharacterRecord::position);
        member(5, "moreSlots", &CharacterRecord::moreSlots);
        member(6, "equipSet", &CharacterRecord::equipSet);
        member(7, "itemCooldowns", &CharacterRecord::itemCooldowns);
        member(8, "groupCooldowns", &CharacterRecord::groupCooldowns);
        member(9, "growth", &CharacterRecord::growth);
        member(10, "skills", &CharacterRecord::skills);
        member(11, "quickSlots", &CharacterRecord::quickSlots);
        member(12, "quests", &CharacterRecord::quests);
        member(13, "tutorial", &CharacterRecord::tutorial);
        member(14, "achievements", &CharacterRecord::achievements);
        member(15, "chatBlocks", &CharacterRecord::chatBlocks);
        member(16, "mailbox", &CharacterRecord::mailbox);
        member(17, "friends", &CharacterRecord::friends);
        member(18, "watched", &CharacterRecord::watched);
        member(19, "shopPurchases", &CharacterRecord::shopPurchases);
        member(20, "storePurchases", &CharacterRecord::storePurchases);
        member(21, "tradePurchases", &CharacterRecord::tradePurchases);
        member(22, "tradeSales", &CharacterRecord::tradeSales);
        member(23, "collections", &CharacterRecord::collections);
        member(24, "crafts", &CharacterRecord::crafts);
        member(25, "pets", &CharacterRecord::pets);
        member(26, "morphs", &CharacterRecord::morphs);
        member(27, "guild", &CharacterRecord::guild);
        member(28, "pvp", &CharacterRecord::pvp);
        member(29, "losses", &CharacterRecord::losses);
        member(30, "guildWaitEnd", &CharacterRecord::guildWaitEnd);
        member(31, "instance", &CharacterRecord::instance);
        member(32, "wayPoints", &CharacterRecord::wayPoints);
        member(33, "lastWayPoint", &CharacterRecord::lastWayPoint);
        member(34, "dungeons", &CharacterRecord::dungeons);
        member(35, "events", &CharacterRecord::events);
        member(36, "buffs", &CharacterRecord::buffs);
    }
};

// What an account has on one server group.
struct HouseholdRecord {
    // The currencies that its characters share, such as gold.
    Purse purse;
    std::vector<CharacterRecord> characters;
    // The one that was played last.
    int64_t lastCharId = 0;
    // Above the number of characters that everybody can have.
    int32_t moreCharacters = 0;
    // All of its characters have the use of it.
    std::vector<ItemPacket> warehouse;
    // Above the number that every warehouse has.
    int32_t moreWarehouseSlots = 0;
    // Those that belong to all of its characters.
    OrderedMap<int32_t, AchievementPacket> achievements;
    // Those that count for all of its characters.
    OrderedMap<int32_t, PurchaseRecord> shopPurchases;
    OrderedMap<int32_t, PurchaseRecord> storePurchases;
    // What it has bought in the cash store, and not taken out yet.
    std::vector<CashItemStoragePacket> storeStorage;
    // How often it has used each recipe that is limited for an account.
    OrderedMap<int32_t, int32_t> crafts;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "purse", &HouseholdRecord::purse);
        member(2, "characters", &HouseholdRecord::characters);
        member(3, "lastCharId", &HouseholdRecord::lastCharId);
        member(4, "moreCharacters", &HouseholdRecord::moreCharacters);
        member(5, "warehouse", &HouseholdRecord::warehouse);
        member(6, "moreWarehouseSlots", &HouseholdRecord::moreWarehouseSlots);
        member(7, "achievements", &HouseholdRecord::achievements);
        member(8, "shopPurchases", &HouseholdRecord::shopPurchases);
        member(9, "storePurchases", &HouseholdRecord::storePurchases);
        member(10, "storeStorage", &HouseholdRecord::storeStorage);
        member(11, "crafts", &HouseholdRecord::crafts);
    }
};

struct AccountRecord {
    int64_t uId = 0;
    // From then on its deletion can be confirmed.
    std::optional<DateTime> leaveTime;
    // By server group.
    OrderedMap<int32_t, HouseholdRecord> households;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &AccountRecord::uId);
        member(2, "leaveTime", &AccountRecord::leaveTime);
        member(3, "households", &AccountRecord::households);
    }
};

// All of it.
struct Realm {
    int64_t lastCharId = 0;
    int64_t lastItemSerial = 0;
    int64_t lastMailId = 0;
    // Of what waits in the cash store's storages.
    int64_t lastStoreEntry = 0;
    // Of what has been at the exchange.
    int64_t lastTrade = 0;
    // Of the fights that characters remember.
    int64_t lastBattle = 0;
    std::vector<TradeRecord> trades;
    // Each of an item at one enchant level on one day, for the last month.
    std::vector<TradePriceInfoPacket> sales;
    OrderedMap<int64_t, AccountRecord> accounts;
    // How often all players have used each recipe that is limited for them together.
    OrderedMap<int32_t, int32_t> crafts;
    // The same for those of each server group.
    OrderedMap<int32_t, OrderedMap<int32_t, int32_t>> groupCrafts;
    // By their ids. They take members from all server groups.
    OrderedMap<int64_t, GuildRecord> guilds;
    // Of those that players have founded.
    int64_t lastGuildId = 1000;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "lastCharId", &Realm::lastCharId);
        member(2, "lastItemSerial", &Realm::lastItemSerial);
        member(3, "accounts", &Realm::accounts);
        member(4, "lastMailId", &Realm::lastMailId);
        member(5, "lastStoreEntry", &Realm::lastStoreEntry);
        member(6, "lastTrade", &Realm::lastTrade);
        member(7, "trades", &Realm::trades);
        member(8, "sales", &Realm::sales);
        member(9, "crafts", &Realm::crafts);
        member(10, "groupCrafts", &Realm::groupCrafts);
        member(11, "lastBattle", &Realm::lastBattle);
        member(12, "guilds", &Realm::guilds);
        member(13, "lastGuildId", &Realm::lastGuildId);
    }
};

}
