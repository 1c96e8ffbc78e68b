// Frames in which a window is open at its full size and being scrolled, against the same frames of the village alone,
// and the longest frame while it opens. The graphics card's share is left out.

#include <algorithm>
#include <memory>
#include <utility>

#include "client/combat/SkillBuffControl.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/achievements/UIAchievementWindow.h"
#include "client/features/bmstore/UIPopupBMAdvert.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/buffs/UIWidgetBuff.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/events/UIEventListPopup.h"
#include "client/features/friends/UIWidgetFriend.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/joining/UIGuildListWindow.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/party/PartyManager.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/rankings/UIRankingWindow.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/protocol/CashStore.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/MyActor.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Teleport.h"
#include "client/ui/UIManager.h"
#include "demo/server/Mailbox.h"
#include "demo/server/Market.h"
#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/LongJournal.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

// Four seconds of play, used both for an opening and for a round of scrolling.
constexpr int Frames = 4 * bench::VillageRun::FramesPerSecond;
// More than a screen in a second, in units a frame.
constexpr float Speed = 30;
constexpr int BagSize = 300;
constexpr int MailCount = 100;
constexpr int FriendCount = 50;
constexpr int Battles = 100;
constexpr int GuildCount = 500;
constexpr int MemberCount = 100;
constexpr int WayPointCount = 100;
constexpr int OfferCount = 1000;
// They are all of one item at one enchant level.
constexpr int OfferedItem = 121;
constexpr int OfferedLevel = 3;
// In seconds.
constexpr double Patience = 5;

// A running village whose player owns enough of everything to make the lists long. Some of it is
// sent to the client as packets, some is put into the demo server's world for the client to ask
// for, and some is handed to the client's managers directly. LongJournal stands first among the
// bases because its path is passed to VillageRun, and bases are built in this order.
class Windows : bench::LongJournal, public bench::VillageRun {
public:
    // The village runs by the time the body starts, which the steps below need: they send packets
    // to the client and reach for its player and managers. What they leave behind is shared by all
    // the windows measured later.
    Windows() : VillageRun(LongJournal::path) {
        Gather({});
        FillBag();
        FillWarehouse();
        FillMailbox();
        MakeFriends();
        JoinGuild();
        GiveBuffs();
        CountPurchases();
        OfferItems();
        GivePets();
        RememberBattles();
        SavePlaces();
        // Quests and achievements go straight to their managers, without a packet through the
        // server.
        QuestManager::Instance().SetReceiveQuest(Held(Missions), 0);
        MyActorDetailInfoPacket info;
        info.achievementPacketList = HeldAchievements();
        AchievementManager::Instance().SetReceiveAchievement(info);
    }

    // Opens a window several times, the first time from its template, then scrolls its list and compares. `turn` leads
    // to that list.
    template <class T>
    void Measure(const char* name, std::string_view list, void (*turn)(T&) = [](T&) {}) {
        // What it shows has been loaded before, as in play.
        std::printf("%s: the longest frame is %.1f ms at its first opening,", name, LongestOpening<T>(turn));
        // The window was closed after the first measurement, so this opens it once more, now that
        // its template and data have been used before.
        std::printf(" %.1f ms at later ones\n", LongestOpening<T>(turn));
        bench::Compare((std::string(name) + "-against-none").c_str(),
                       [&] {
                           // The window is shown and turned to its list within the timed part, so
                           // a round is one showing plus the scrolled frames.
                           Ref<T> window = UIManager::Instance().ShowUI<T>();
                           turn(*window);
                           Scroll(*window->template Element<ScrollView>(list));
                       },
                       [&] {
                           // The window has to be out of sight here, or the frames of the village
                           // alone would carry its cost too. Both sides play the same number of
                           // frames, so the difference is the window's.
                           UIManager::Instance().HideUI<T>();
                           Play(Frames);
                       });
    }

private:
    // Seven kinds of item take turns, singly and in pairs, in the slots 0 to 299. Serials count up
    // from `firstSerial`. The bag starts at 1000 and the warehouse at 2000, so the two do not
    // share a serial as long as BagSize stays at 1000 or less.
    static std::vector<ItemPacket> ManyItems(int64_t firstSerial) {
        constexpr int Ids[] = {111, 401, 121, 201, 301, 501, 202};
        std::vector<ItemPacket> items;
        for (int i = 0; i < BagSize; ++i) {
            items.push_back(
                {.itemId = Ids[i % std::size(Ids)], .count = 1 + i % 2, .serial = firstSerial + i, .slotIndex = i});
        }
        return items;
    }

    void FillBag() {
        SC_InventoryItem bag{.result = ePacketCommonResult::Success, .itemList = ManyItems(1000)};
        // The room for 300 items is announced before the items that need it.
        Notify(SC_InventorExpand{.result = ePacketCommonResult::Success, .currentInventoryCount = BagSize});
        Notify(bag);
        // Waits until the client holds them all, so that no window is measured with a half-filled
        // bag.
        player.Await("the bag", [] { return InventoryManager::Instance().Backpack().Size() == BagSize; });
    }

    void FillWarehouse() {
        SC_NotifyGoods goods;
        for (const ItemPacket& item : ManyItems(2000)) {
            // The warehouse is filled by additions, one for an item, that name it as their target.
            // They all travel in one packet.
            goods.notifyItemPacketList.push_back(
                {.notifyItem = item, .status = eNotifyItemStatus::Add, .notifyTarget = eItemState::Warehouse});
        }
        Notify(goods);
        player.Await("the warehouse", [] { return StorageContents::Instance().StorageItems().Size() == BagSize; });
    }

    void FillMailbox() {
        // Writes into the server's mailbox; nothing is sent to the client here.
        demo::Mailbox mailbox(Veteran());
        for (int i = 0; i < MailCount; ++i) {
            // Mails 0, 3, 6 and so on have no attachment, which makes 34 of the 100. The others
            // carry item 401 in growing numbers, so the list shows rows of both kinds.
            mailbox.Add({.title = "The lanterns of the village",
                         .message = "They are lit until the end of the week, and whoever brings oil gets one to keep.",
                         .attachedItemId = i % 3 == 0 ? 0 : 401,
                         .attachedItemCount = 1 + i,
                         .mailType = static_cast<int32_t>(eMailType::System)});
        }
    }

    // All of them are online.
    void MakeFriends() {
        SC_FriendInfoNotify friends{.friendInfoType = eFriendInfoType::All};
        for (int i = 0; i < FriendCount; ++i) {
            // The ids start at 91000 and those of the guild members at 92000, so no companion is
            // in both lists. The table ids run through 1 to 6.
            friends.friendInfoList.push_back({.charId = 91000 + i,
                                              .charName = "Companion" + std::to_string(i),
                                              .charTableId = 1 + i % 6,
                                              .isConnected = true,
                                              .reserveType = static_cast<uint8_t>(eFriendReserveType::Completed)});
        }
        Notify(friends);
        // The server knows none of them, and no more than some of the guilds and their members.
        Veteran().world.conditions.ignored.insert(
            {ePacketId::CS_FriendAction, ePacketId::CS_GuildSearch, ePacketId::CS_GuildMemberInfo});
    }

    // Every third is away.
    void JoinGuild() {
        SC_GuildMemberInfo members{.result = ePacketCommonResult::Success};
        for (int i = 0; i < MemberCount; ++i) {
            // Members 0, 3, 6 and so on are offline, so the list mixes both states.
            members.guildMemberList.push_back({.charId = 92000 + i,
                                               .charName = "Companion" + std::to_string(i),
                                               .charTableId = 1 + i % 6,
                                               .grade = static_cast<int32_t>(eGuildMemberGrade::Member),
                                               .introduce = "Late hours, good company",
                                               .totalContribution = 1'234'567 + i,
                                               .isLogin = i % 3 != 0});
        }
        Notify(members);
    }

    static void GiveBuffs() {
        // Needs the player's character to be in the zone already.
        ZoneCharacterPC& hero = *ZonePlayer::Instance().PC();
        // Up to 29 buffs. Ids without a row in the table are passed over, so the number depends on
        // the data.
        for (int32_t id = 11; id < 40; ++id) {
            Row<SkillBuff> row = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(id);
            // The end lies 3,600 past the real clock, and the buffs run out at nearly the same
            // time.
            SkillBuffInstance buff{.id = id, .seData = row, .endRealTime = Clock::RealTime() + 3600};
            if (row) hero.seControl.OnSkillBuff(buff, eOnSkillBuffType::addNew);
        }
    }

    // The server does not know the products that have been added.
    void CountPurchases() {
        const auto& table = DataManager::Get<LoaderBMStoreData>();
        SC_BM_BuyList counts{.result = ePacketCommonResult::Success};
        // Gives a purchase count of zero to all the packages the store window will list, those of
        // the grown tables included.
        for (Row<BMStoreData> product : table.GetBMStoreDatas(eStoreCategory::Package, eStoreSubCategory::All)) {
            counts.buyList.push_back({product->ID, 0, TroskUtil::ServerTime()});
        }
        Notify(counts);
    }

    void OfferItems() {
        for (int i = 0; i < OfferCount; ++i) {
            // The offers share item and level, so they all belong to the one entry that is opened
            // in the exchange. Since 7919 and 1000 have no common factor, the thousand prices all
            // differ and lie between 500 and 1,499 in no obvious order: 500, 1,419, 1,338 and so
            // on. The serials start at 100,000, clear of those in the bag and the warehouse.
            Veteran().world.market.Offer(0, {.itemId = OfferedItem,
                                             .count = 1,
                                             .serial = 100'000 + i,
                                             .enchantLevel = OfferedLevel,
                                             .optionStatList = {601, 602, 603},
                                             .price = 500 + i * 7919 % 1000});
        }
    }

    void GivePets() {
        Notify(SC_PetInfo{.petPacketList = HeldPets()});
        // Waits until the client knows all the pets, as with the bag.
        player.Await("the pets", [] { return PetContents::Instance().DicPetInfoData().Size() == Pets; });
    }

    void RememberBattles() {
        for (int i = 0; i < Battles; ++i) {
            demo::BattleRecord battle;
            // A fight ends one minute before the one added ahead of it, so the first is the newest
            // although its serial is the lowest. Wins and losses take turns.
            battle.summary = {.historySerial = 100'000 + i,
                              .BattleEndTime = TroskUtil::ServerTime() - TimeSpan::FromMinutes(i),
                              .name = "Rival" + std::to_string(i),
                              .classType = 1 + i % 6,
                              .guildName = "Silver Tide",
                              .crestId = 2,
                              .battleResult = i % 2 == 0 ? eBattleResult::Win : eBattleResult::Lose,
                              .reactionCount = 3};
            // Kept with the hero on the server; nothing is sent to the client here.
            Veteran().Hero().pvp.battles.push_back(std::move(battle));
        }
    }

    void SavePlaces() {
        SC_TeleportList places{.result = ePacketCommonResult::Success};
        for (int i = 0; i < WayPointCount; ++i) {
            // The numbering starts at 1, and a place is one minute older than the one before it.
            // All of them are in zone 1.
            places.teleportList.push_back({.idx = 1 + i,
                                           .zoneId = 1,
                                           .title = "A quiet place " + std::to_string(i),
                                           .regDate = TroskUtil::ServerTime() - TimeSpan::FromMinutes(i)});
        }
        Notify(places);
    }

    // In milliseconds.
    template <class T>
    double LongestOpening(void (*turn)(T&)) {
        // `turn` is passed along to be run on the window once there is one, so its cost counts
        // towards the opening, whether it falls into this call or into a later frame.
        auto open = [turn] { UIManager::Instance().ShowUI<T>([turn](T& window) { turn(window); }); };
        auto play = [this] { Play(1); };
        // Timed by itself, then added to the first frame below, because a player waits for both
        // together. An opening of 12 ms before a frame of 5 ms counts as a frame of 17 ms.
        double opening = bench::Seconds(open);
        double longest = 0;
        for (int frame = 0; frame < Frames; ++frame) {
            // Stepped time waits for workers, which a frame of the game does not.
            Answers::WaitForDue(Patience);
            // The exchange leaves zero behind, so the later frames count for themselves. Waiting
            // for the workers happens before the clock starts.
            longest = std::max(longest, std::exchange(opening, 0) + bench::Seconds(play));
        }
        // Closed instead of hidden, and given one frame to go, so that the next measurement has to
        // open it again.
        UIManager::Instance().CloseUI<T>();
        Play(1);
        return longest * 1000;
    }

    void Scroll(ScrollView& view) {
        for (int frame = 0; frame < Frames; ++frame) {
            // The part of the list that does not fit into the view. It is worked out anew for each
            // frame, as the height of the content may change while the list fills.
            float end = view.Content()->Height() - view.Element().Height();
            float at = view.Position(Axis::Vertical) * end;
            // Turns round before an end would be passed. With 1,000 units to scroll, 980 reached
            // and a step of 30, the step becomes -30 and the list goes back to 950, which is the
            // position 0.95.
            if (at + _step < 0 || at + _step > end) _step = -_step;
            // Positions are shares of the way, so a list that fits into its view has nothing to
            // divide by. It stays where it is and the frame is still played, which keeps the
            // number of frames equal.
            if (end > 0) view.SetPosition(Axis::Vertical, (at + _step) / end);
            Play(1);
        }
    }

    // Units a frame, negative on the way back. It outlives a call to Scroll, so a new round goes
    // on in the direction of the last.
    float _step = Speed;
};

// An answer to a guild search, made up here because the server ignores that request. Level, crest,
// number of members and way of joining vary from row to row.
GuildManager::Guilds ManyGuilds() {
    GuildManager::Guilds guilds;
    for (int i = 0; i < GuildCount; ++i) {
        guilds.push_back({.id = 100'000 + i,
                          .name = "Guild" + std::to_string(i),
                          .level = 1 + i % 10,
                          .masterCharId = 1 + i,
                          .masterName = "Companion" + std::to_string(i),
                          .masterCharTableId = 1 + i % 6,
                          .memberCount = 1 + i % 30,
                          .joinType = static_cast<uint8_t>(1 + i % 4),
                          .crestId = 1 + i % 10,
                          .introduce = "Late hours, good company"});
    }
    return guilds;
}

template <eEventType Type>
void ShowEvent(UIEventListPopup& window) {
    // Turns to the first event of the type in the table. As a template it has the plain signature
    // Measure expects, where a lambda that captured the type's value could not be passed.
    window.ShowPage(DataManager::Get<LoaderEventHubPage>().GetEventDatas().First(&EventHubPageInfo::EventType, Type));
}

}

int main() {
    // One village serves all the windows, so what one of them changes is still there for the next.
    Windows windows;
    windows.Measure<UIWidgetInventory>("bag", "scrollview");
    windows.Measure<UIWindowEnchant>("enchanting", "inventoryScrollView");
    windows.Measure<UIWindowStorage>("warehouse", "storageScroll");
    windows.Measure<UIWidgetSkill>("skill book", "skillscrollview");
    windows.Measure<UIWidgetBuff>("buffs", "scrollbuff");
    windows.Measure<UIQuestWindow>("quests", "sr_questlist",
                                   [](UIQuestWindow& window) { window.OnClickTopbar(eQuestTopbarList::Mission); });
    windows.Measure<UIAchievementWindow>("achievements", "sr_achievements", [](UIAchievementWindow& window) {
        window.OnClickTopbar(eAchievementTopbarList::hunt);
    });
    windows.Measure<MailWindow>("mails", "mailListsystem");
    windows.Measure<UIWidgetFriend>("friends", "friendscrollrect");
    windows.Measure<UIGuildWindow>("guild", "MemberScroll", [](UIGuildWindow& window) {
        window.ShowTab(UIGuildWindow::eGuildWindowMenu::Member);
    });
    // Hands in the 500 guilds whenever the window is turned to its list, as if a search had just
    // been answered.
    windows.Measure<UIGuildListWindow>("guilds", "ScrollList", [](UIGuildListWindow&) {
        GuildManager::Instance().OnReceiveGuildSearchList(eGuildSearchType::Ranking, ManyGuilds(), {});
    });
    windows.Measure<UIWidgetPartyPopup>(
        "party", "scr_friend", [](UIWidgetPartyPopup& window) { window.Element<Toggle>("tgl_invite")->SetOn(true); });
    windows.Measure<UIWidgetTeleportSave>("saved places", "scroll_places");
    windows.Measure<UIWindowShop>("shop", "obj_listcontainer",
                                  [](UIWindowShop& window) { window.SetData(1, eShopMenuType::All); });
    // The advertisement is closed in the same step, so that the store is measured without it.
    windows.Measure<UIWindowBMStore>("store", "scroll_Product", [](UIWindowBMStore& window) {
        window.ToggleSpecificSubCategory(eStoreCategory::Package, eStoreSubCategory::All);
        UIManager::Instance().CloseUI<UIPopupBMAdvert>();
    });
    // Goes past the list of items to the offers of a single one, the item and level that
    // OfferItems has put up a thousand times.
    windows.Measure<UITradeWindow>("exchange", "itemScrolView", [](UITradeWindow& window) {
        auto offered = std::make_shared<InstanceTradeSummary>(OfferedItem, OfferedLevel);
        window.Element<TradeBuyMenu>("obj_buy")->SelectMainItem(offered);
    });
    windows.Measure<UIPvpHistoryWindow>("fights", "scroll_history", [](UIPvpHistoryWindow& window) {
        window.Element<Toggle>("toggle_menu_MyHistory")->SetOn(true);
    });
    windows.Measure<UICollectionWindow>("collections", "obj_listcontainer");
    windows.Measure<UIPetWindow>("pets", "petcardscroll");
    // The list depends on the chosen range, so the entry at index 3 is selected before scrolling.
    windows.Measure<UIRankingWindow>("ranking", "rankScroll", [](UIRankingWindow& window) {
        constexpr int LongestRange = 3;
        window.Element<Dropdown>("Dropdown")->SetValue(LongestRange);
    });
    windows.Measure<UIScreenCraft>("crafting", "obj_listmenu",
                                   [](UIScreenCraft& window) { window.Element<Toggle>("tab_menu4")->SetOn(true); });
    windows.Measure<UIWorldMapWindow>("map", "scrollview", [](UIWorldMapWindow& window) { window.SetData(1); });
    // The event windows share one class and one list and differ in the page shown. They follow one
    // another, so the first opening is from the template for the event pass, while the later ones
    // find the class used before.
    windows.Measure<UIEventListPopup>("event pass", "scroll_menu", ShowEvent<eEventType::EventPass>);
    windows.Measure<UIEventListPopup>("event attendance", "scroll_menu", ShowEvent<eEventType::EventCheck>);
    windows.Measure<UIEventListPopup>("event time", "scroll_menu", ShowEvent<eEventType::EventLoginKeep>);
    windows.Measure<UIEventListPopup>("event exchange", "scroll_menu", ShowEvent<eEventType::EventExchange>);
    windows.Measure<UIEventListPopup>("event missions", "scroll_menu", ShowEvent<eEventType::EventMission>);
    windows.Measure<UIEventListPopup>("event days", "scroll_menu", ShowEvent<eEventType::EventDailyMission>);
}
