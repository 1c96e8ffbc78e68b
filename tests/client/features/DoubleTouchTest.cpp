// The player touches again and again what costs something, while the network stalls: it is asked for once.

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "client/data/VantaConst.h"
#include "client/features/achievements/UIAchievementWindow.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/bosses/HiddenBossContents.h"
#include "client/features/bosses/PunitiveContents.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/features/losses/PKDropContents.h"
#include "client/features/losses/UIWidgetPKDrop.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/wire/DataProtoModel.h"
#include "demo/server/Events.h"
#include "demo/server/Guilds.h"
#include "demo/server/Losses.h"
#include "engine/base/Lists.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Rows of ItemData.
enum SampleItem {
    Sword = 141,
    BrokenSword = 142,
    Potion = 401,
    Scroll = 416,
    Herb = 503,
    Iron = 510,
    Feather = 511,
    Seal = 525,
    Rune = 661,
    Letter = 671,
    PetScroll = 721,
};

// The pet that the scroll test puts into the server's record and then summons twice.
constexpr int32_t Owl = 11003;

// Opens the windows in which something is paid for, and counts the requests that leave the client
// while replies are held back. The openers below lay in what the request costs and stop short of
// its button. They and Case are public because the table of cases, which stands outside the class,
// takes their addresses.
class DoubleTouchTest : public BagWorld {
public:
    struct Case {
        const char* name;
        // Only frames with this id are counted, so whatever else a window asks for meanwhile does
        // no harm.
        ePacketId request;
        // Runs while the network is still fast, since many openers wait for the server before
        // their window can show.
        void (DoubleTouchTest::*open)();
        // One after the other, as far as they are shown. Some change what is asked for, so that no request is like the
        // last.
        std::vector<const char*> buttons;
        // Closes the window, and opens it again for something else.
        void (DoubleTouchTest::*reopen)() = nullptr;
    };

    // The item goes in before the material. The last sword of the list is taken, and 20 pieces are
    // given so that the stock is not down to a single piece.
    void OpenEnchant(SampleItem material) {
        Give(Sword);
        Give(material, 20);
        UIWindowEnchant& window = Open<UIWindowEnchant>();
        window.SetItem(Bag().GetItemsByItemID(Sword).back(), true);
        window.SetItem(First(material), true);
    }
    void EnchantItem() { OpenEnchant(Scroll); }
    void AttachOption() { OpenEnchant(Rune); }
    void Craft() {
        constexpr int PotionRecipe = 410101;
        Give(Herb, 10);
        Open<UIScreenCraft>().ShowLinkCraft(PotionRecipe);
    }
    // The popup gets the whole list of swords in the bag, so both new ones go into one request.
    void TakeApart() {
        Give(Sword, 2);
        ResolveContents::Instance().ShowPopupNotiDecomposition(Bag().GetItemsByItemID(Sword));
    }
    void Appraise() {
        Give(BrokenSword);
        Give(Letter, 5);
        Open<UIRenewedWindow>().SetData(Bag().GetItemsByItemID(BrokenSword).back());
    }
    // The broken sword gets its recipe straight in the server's record, because giving it sets
    // none. 24 iron and 6 feathers are twice the 12 and 3 of one restoration, so a second request
    // would not be held back merely for want of material.
    void Restore() {
        constexpr int32_t TwelveIronAndThreeFeathers = 1;
        Give(BrokenSword);
        Give(Iron, 24);
        Give(Feather, 6);
        for (ItemPacket& item : Record().items) {
            if (item.itemId == BrokenSword) item.renewedId = TwelveIronAndThreeFeathers;
        }
        // The client does not notice a change made in the record. Without asking anew, the window
        // would be given the sword as it was before, without its recipe.
        InventoryManager::AskInventoryData();
        Me().Wait(0.1);
        Open<UIRenewedWindow>().SetData(Bag().GetItemsByItemID(BrokenSword).back());
    }
    // The shop opens by speaking to its keeper, not through Open, so its window has to be awaited
    // before it is used. The card is touched twice to get the potion ready for the buttons of the
    // case.
    void Buy() {
        constexpr int Grocer = 2002;
        Controller().CommandInteraction(FindByRow(Grocer), true, false);
        Me().Await("the shop", [] { return static_cast<bool>(Shown<UIWindowShop>()); });
        for (int touch = 0; touch < 2; ++touch) {
            Shown<UIWindowShop>()->OnSelectCard(Potion);
        }
    }
    void OpenStorage() {
        constexpr int Keeper = 2008;
        Controller().CommandInteraction(FindByRow(Keeper), true, false);
        Me().Await("the warehouse", [] { return static_cast<bool>(Shown<UIWindowStorage>()); });
    }
    // Gives no potion itself: the bag must already hold one, or there is no slot to tap.
    void Store() {
        OpenStorage();
        UIWindowStorage& window = *Shown<UIWindowStorage>();
        Me().Tap(window.Element<ItemScrollView>("ivenscroll")->GetItemSlot(First(Potion))->RectTransform());
    }
    // Two losses are kept, so that one is left to ask for after the first. The list is fetched
    // before the window opens, with a short wait for the reply.
    void OpenLosses() {
        for (int loss = 0; loss < 2; ++loss) {
            demo::Losses(ServerPlayer()).Keep({.itemId = demo::ExperienceItem, .count = 1000}, 0);
        }
        PKDropContents::ReqPKDropItemList();
        Me().Wait(0.2);
        Open<UIWidgetPKDrop>();
    }
    // The table needs a method without arguments. The type of Case::open picks this overload
    // rather than the one that takes a bool.
    void ExtendBag() { ExtendBag(false); }
    // Opens the popup with true where the first opening had false. The second request would thus
    // differ from the first, and a guard that merely compares requests would let it through.
    void ExtendBagAnew() {
        UIManager::Instance().CloseUI<UIPopupInventoryextend>();
        Me().Wait(0.3);
        ExtendBag(true);
    }
    void ExtendBag(bool useScroll) {
        UIManager::Instance().ShowUI<UIPopupInventoryextend>(
            [useScroll](UIPopupInventoryextend& popup) { popup.SetData(useScroll); });
    }
    void ShowAchievement() {
        Open<UIAchievementWindow>();
        Me().Push("tab_menu2");
    }
    // The reference leads into the server's own record, so the edits count there too. Tell then
    // passes the same event to the client, and both sides agree on what may be collected when the
    // calendar opens.
    void ShowCalendar() {
        UserEventPacket& attendance =
            demo::Events(ServerPlayer()).Find(UserEventType::Attend, VantaConst::ATTEND_SYSTEM_ID);
        attendance.premiumCount = 11;
        attendance.currentCount = 1;
        attendance.clearCount = {10001};
        Tell(SC_UserEventList{{attendance}});
        Open<UIAttendance90Popup>();
    }
    // Only the client is told that the group is complete, while the server's record stays as it
    // is. That is enough here, as the test counts requests and not rewards. The tab is tapped
    // after the message, so that its page is built with the finished group.
    void ShowMissions() {
        constexpr int32_t DailyGroup = 31;
        constexpr int Missions = 3;
        UIQuestWindow& window = Open<UIQuestWindow>();
        Tell(SC_QuestStatistics{
            ePacketCommonResult::Success, 0, {{DailyGroup, eQuestStatState::RewardAndComplete, 99}}});
        Me().Tap(*window.Element<ReusableScrollRect>("sr_lefttab")->GetSlot(Missions));
    }
    void ShowMails() { Open<MailWindow>(); }
    void ShowPlaces() { Me().Push("btn_waypoint"); }
    void ShowDonations() { Open<UIGuildDonationPopup>(); }
    void AddPoints() {
        for (const char* button : {"btn_OpenCharacterDetail", "toggle_stat_CON"}) Me().Push(button);
    }
    // Spends a point on another stat before the buttons of the case come again, so that the next
    // request would not equal the first. It ends on the CON tab because those buttons begin with
    // btnStatUp_CON.
    void AddPointsAnew() {
        UIManager::Instance().CloseUI<UIWidgetStatEquips>();
        Me().Wait(0.3);
        AddPoints();
        for (const char* button : {"toggle_stat_STR", "btnStatUp_STR", "toggle_stat_CON"}) Me().Push(button);
    }

protected:
    // Shows the window and waits until it is really there, as the result is dereferenced at once.
    // The further half second lets it settle before it is touched. Don't keep the reference beyond
    // the closing of the window.
    template <class T>
    T& Open() {
        UIManager::Instance().ShowUI<T>();
        Me().Await("the window", [] { return static_cast<bool>(Shown<T>()); });
        Me().Wait(0.5);
        return *Shown<T>();
    }
    void Touch(const std::vector<const char*>& buttons) {
        for (const char* button : buttons) {
            // A hidden button ends the whole round, even if later ones can be seen. With
            // btn_Restore and btn_yes, a missing btn_Restore means that btn_yes is not touched
            // either. This is no failure in itself, since a window may well hide its button while
            // it waits.
            if (!Me().Sees(button)) return;
            Me().Tap(button);
            Me().Wait(0.3);
        }
    }
    // How many of the requests that `act` leads to are counted.
    int CountWhileStalled(const std::function<bool(std::string_view)>& counts, const std::function<void()>& act) {
        int asked = 0;
        // A match adds true, that is 1, to the count. The callback refers to the local counter and
        // has to be taken away before this method returns.
        Conditions().overhear = [&](std::string_view frame) { asked += counts(frame); };
        // The delay holds for each direction: a request needs 2 seconds to the server and its
        // reply another 2, so what `act` does within 4 seconds happens before the first reply.
        servers->network.delay = 2;
        act();
        // Longer than the 4 seconds of a round trip, so that a request sent late or set free by
        // the reply is still counted.
        Me().Wait(6);
        servers->network.delay = 0;
        Conditions().overhear = {};
        return asked;
    }
};

// Adds the parameter in a subclass, so that the TEST_F tests below can use the plain fixture
// without one. It has to derive from DoubleTouchTest for the method pointers of a Case to be
// called on it.
class EachDoubleTouchTest : public DoubleTouchTest, public testing::WithParamInterface<DoubleTouchTest::Case> {};

// Three rounds of touches fall before the first reply. With one button that stays visible they
// come at about 0, 0.3 and 5.1 seconds, while the reply is due at 10. The wait of 8 seconds then
// reaches past it, to about 13.4, so that a request that was only put off is found as well.
TEST_P(EachDoubleTouchTest, IsAskedForOnce) {
    const Case& test = GetParam();
    (this->*test.open)();
    Me().Wait(1.2);
    int asked = 0;
    // Set after the window has opened, because opening may send requests with the same id, which
    // must not be counted.
    Conditions().overhear = [&](std::string_view frame) { asked += PacketHeader::Read(frame).id == test.request; };
    // The reply comes after ten seconds.
    servers->network.delay = 5;
    Touch(test.buttons);
    Touch(test.buttons);
    // A fresh window has no memory of the request under way, so the last round shows whether the
    // lock outlives the window that set it.
    if (test.reopen) (this->*test.reopen)();
    Me().Wait(4.5);
    Touch(test.buttons);
    Me().Wait(8);
    // Exactly one: none at all would mean that the buttons were not reached and the case has
    // tested nothing.
    EXPECT_EQ(asked, 1);
    servers->network.delay = 0;
    // The callback refers to a local variable, which ends with this test.
    Conditions().overhear = {};
}

// Cases may share a packet id, as Storing and StorageSlots do, since each one runs alone. Donation
// has two different gifts in one round: the second must wait for the reply to the first. The names
// at the end become part of the test names, so they have to be unique and made of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(
    Features, EachDoubleTouchTest,
    testing::ValuesIn(std::vector<DoubleTouchTest::Case>{
        {"Enchant", ePacketId::CS_EnchantItem, &DoubleTouchTest::EnchantItem, {"btnEnchant"}},
        {"Options", ePacketId::CS_ItemOptionAttach, &DoubleTouchTest::AttachOption, {"btnAttachOption"}},
        {"Craft", ePacketId::CS_ItemCraft, &DoubleTouchTest::Craft, {"btn_craftingbutton"}},
        {"Disassembly", ePacketId::CS_ResolveItem, &DoubleTouchTest::TakeApart, {"btn_yes"}},
        {"Appraisal", ePacketId::CS_ItemAppraisal, &DoubleTouchTest::Appraise, {"btn_Estimate"}},
        {"Restoring", ePacketId::CS_ItemRenewed, &DoubleTouchTest::Restore, {"btn_Restore", "btn_yes"}},
        {"Purchase", ePacketId::CS_ShopBuy, &DoubleTouchTest::Buy, {"btn_add10", "btn_execute", "btn_yes"}},
        {"Storing", ePacketId::CS_WarehouseAction, &DoubleTouchTest::Store, {"btn_add10", "btn_storing_or_find"}},
        {"StorageSlots", ePacketId::CS_WarehouseAction, &DoubleTouchTest::OpenStorage, {"btn_expand", "btn_yes"}},
        {"Loss", ePacketId::CS_PkDropItemAction, &DoubleTouchTest::OpenLosses, {"btn_restoration_free", "btn_yes"}},
        {"LossSlots", ePacketId::CS_LossListExpand, &DoubleTouchTest::OpenLosses, {"btn_plus", "btn_yes"}},
        {"BagSlots",
         ePacketId::CS_InventorExpand,
         &DoubleTouchTest::ExtendBag,
         {"btn_change", "btn_yes"},
         &DoubleTouchTest::ExtendBagAnew},
        {"Achievement", ePacketId::CS_AchievementReward, &DoubleTouchTest::ShowAchievement, {"btn_receive"}},
        {"Attendance", ePacketId::CS_AttendReceiveReward, &DoubleTouchTest::ShowCalendar, {"item_obj"}},
        {"QuestGroup", ePacketId::CS_QuestStatistics, &DoubleTouchTest::ShowMissions, {"btn_receive"}},
        {"Mails", ePacketId::CS_MailAction, &DoubleTouchTest::ShowMails, {"btnAllGet"}},
        {"WayPoint", ePacketId::CS_AddTeleportPos, &DoubleTouchTest::ShowPlaces, {"btn_save"}},
        {"Donation",
         ePacketId::CS_GuildAction,
         &DoubleTouchTest::ShowDonations,
         {"Give1", "btn_yes", "Give3", "btn_yes"}},
        {"StatPoints",
         ePacketId::CS_StatBonus,
         &DoubleTouchTest::AddPoints,
         {"btnStatUp_CON", "btnStatApply"},
         &DoubleTouchTest::AddPointsAnew},
    }),
    [](const auto& info) { return std::string(info.param.name); });

// The first draw is complete before the count is read, so that only the second one shows in the
// difference. The three touches take about 0.9 seconds, and the reply needs 2.
TEST_F(DoubleTouchTest, AnotherDrawIsPaidForOnceThoughItIsAskedForAgainBeforeTheReply) {
    constexpr int32_t GreatCall = 723;
    Give(GreatCall, 5);
    Use(First(GreatCall));
    Me().Push("btn_Skip");
    Me().Push("btn_OK");
    Me().Await("btn_Redraw");
    int64_t count = First(GreatCall)->count;
    servers->network.delay = 1;
    Touch({"btn_Redraw", "btn_yes", "btn_Redraw"});
    Me().Wait(3);
    servers->network.delay = 0;
    // Answers the question if the third touch has opened one that still stands after the reply. If
    // there is none, Touch simply returns and nothing is paid.
    Touch({"btn_yes"});
    Me().Wait(1);
    EXPECT_EQ(First(GreatCall)->count, count - 1);
}

// The count is read before the first use, because here it is the first draw that must be paid just
// once. The second use comes as soon as the draw is shown.
TEST_F(DoubleTouchTest, ADrawIsPaidForOnceThoughItsTicketIsTouchedAgainWhileThePetsLoad) {
    constexpr int32_t GreatCall = 723;
    Give(GreatCall, 5);
    int64_t count = First(GreatCall)->count;
    servers->network.delay = 0.8;
    Bag().UseItem(First(GreatCall), false);
    Me().Await("the pets", [] { return GamePets::Get().IsDrawShown(); }, 3);
    Bag().UseItem(First(GreatCall), false);
    Me().Wait(2);
    EXPECT_EQ(First(GreatCall)->count, count - 1);
}

// Looks at both sides of the lock: the question stays away while the request is under way, and it
// comes back once the reply is there. A lock that is never released would fail at the last Await.
TEST_F(DoubleTouchTest, WhatIsOnceEnoughIsNotOfferedAgainBeforeTheReply) {
    constexpr int32_t ResetScroll = 411;
    constexpr int32_t SlotScroll = 418;
    for (int32_t scroll : {ResetScroll, SlotScroll}) {
        SCOPED_TRACE(scroll);
        Give(scroll, 5);
        servers->network.delay = 1;
        Bag().UseItem(First(scroll), false);
        Me().Push("btn_yes");
        Bag().UseItem(First(scroll), false);
        // Gives a question time to appear. Without this wait the check would pass merely because
        // it looked too early.
        Me().Wait(0.3);
        EXPECT_FALSE(Me().Sees("btn_yes"));
        Me().Wait(3);
        servers->network.delay = 0;
        Bag().UseItem(First(scroll), false);
        Me().Await("btn_yes");
        // The question just awaited is left unanswered, and it must not stand in the way of the
        // next scroll.
        UIManager::Instance().CloseScreenAndWidgetAndPopup();
        Me().Wait(0.5);
    }
}

// The potion travels in the same kind of packet as the scroll, so it must neither lift the
// scroll's lock nor be taken for it. The serial of the scroll tells the two apart.
TEST_F(DoubleTouchTest, AScrollIsUsedOnceThoughAPotionIsDrunkMeanwhile) {
    Give(PetScroll, 5);
    Give(Potion, 5);
    Record().pets.owned.Set(Owl, {.petId = Owl, .level = 1});
    int64_t serial = First(PetScroll)->serial;
    int asked = CountWhileStalled(
        [&](std::string_view frame) {
            // The id is checked first, so that the body behind the header is read as CS_UseItem
            // only if it is one.
            return PacketHeader::Read(frame).id == ePacketId::CS_UseItem &&
                   DataProtoModel::Read<CS_UseItem>(frame.substr(PacketHeader::HEADER_SIZE)).serial == serial;
        },
        [&] {
            PetContents::SaveLastSelectPetSummon(Owl);
            Bag().UseItem(First(Potion), true);
            PetContents::SaveLastSelectPetSummon(Owl);
        });
    EXPECT_EQ(asked, 1);
}

// A success for skill 2 arrives while the request for skill 1 is still open. It has the same
// action type as the awaited reply, but it must not be mistaken for it and free the button.
TEST_F(DoubleTouchTest, AGuildSkillIsPaidOnceThoughAnotherMemberHasOneMeanwhile) {
    Give(Seal, 500);
    demo::GuildRecord& guild = *ServerPlayer().world.guilds.Of(ServerPlayer().Hero());
    guild.skills = {{1, 0, 4}, {2, 0, 2}};
    // Lets the client learn the skills just written into the server's record. It happens before
    // the counting, as this asks the server too.
    GuildManager::SendSkillInfo();
    Me().Wait(0.2);
    int asked = CountWhileStalled(
        [](std::string_view frame) { return PacketHeader::Read(frame).id == ePacketId::CS_GuildAction; },
        [&] {
            GuildManager::Instance().AddOrEnchantGuildSkill(1);
            Tell(SC_GuildAction{ePacketCommonResult::Success,
                                eGuildActionType::EnchantGuildSkill,
                                {{eGuildParamType::RequestInfo, 4711},
                                 {eGuildParamType::GuildSkillId, 2},
                                 {eGuildParamType::GuildSkillEnchantLevel, 3},
                                 {eGuildParamType::GuildSkillSuccess, 0, "True"}}});
            // Lies between 2 seconds, when even a delayed message has arrived, and 4 seconds, when
            // the player's own reply is due.
            Me().Wait(2.5);
            GuildManager::Instance().AddOrEnchantGuildSkill(1);
        });
    EXPECT_EQ(asked, 1);
}

// The ways to travel share one lock, although they use different packets. Of the eight calls only
// the first may lead to a request, and the second shows that another dungeon of the same kind is
// refused as well.
TEST_F(DoubleTouchTest, OneJourneyIsTakenAtATime) {
    using enum ePacketId;
    int asked = CountWhileStalled(
        [](std::string_view frame) {
            return Contains(std::array{CS_DungeonTimeLimitEnter, CS_EnterDailyDungeon, CS_HiddenBossZoneEnter,
                                       CS_PunitiveZoneEnter, CS_GuildPlaceEnterZone, CS_PvpHistoryRevenge, CS_Teleport},
                            PacketHeader::Read(frame).id);
        },
        [] {
            DungeonContents::Request_EnterTimelimitDungeon(1);
            DungeonContents::Request_EnterTimelimitDungeon(2);
            DungeonContents::Request_EnterDailyDungeon(1);
            HiddenBossContents::ReqEnterHiddenBossZone();
            PunitiveContents::Instance().Request_EnterPunitiveZone();
            GuildManager::SendGuildPlaceEnterZone();
            PvpHistoryContents::Instance().ReqPvpRevenge({});
            Controller().DepartForGoal(eTeleportType::Fixed, 1);
            // A departure that is refused must not leave automatic play paused, for no arrival
            // would follow to resume it.
            EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
        });
    EXPECT_EQ(asked, 1);
}

}
}
