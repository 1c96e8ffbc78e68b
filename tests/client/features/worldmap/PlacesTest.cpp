/*
 * Checks what a player can do with a place on the world map: walk or travel there, pay for it,
 * bookmark it and look up its monsters and their drops. Most tests open the card of a place with
 * Select(), press its buttons, and then compare the screen with the requests that reached the
 * server. Taking those requests also clears them, so a later count covers just what happened
 * since. Prices and limits come from the data tables, which some tests change before opening a
 * card.
 */
#include <gtest/gtest.h>

#include "client/combat/SkillInfoManager.h"
#include "client/core/CurrencyHelper.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/UICardAreaRewardInfo.h"
#include "client/features/worldmap/places/UICardMapPlace.h"
#include "client/features/worldmap/places/UICardZoneSpot.h"
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"
#include "client/features/worldmap/waypoints/UIPopupWayPointMove.h"
#include "client/protocol/Battle.h"
#include "client/protocol/Teleport.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

class PlacesTest : public BagWorld {
protected:
    // Rows of TeleportLinkData.
    static constexpr int32_t Village = 1;
    static constexpr int32_t Lake = 7;
    static constexpr int32_t NorthMeadow = 28;
    static constexpr int32_t Grotto = 26;

    // The id must exist in the client's table, as the row is dereferenced unchecked.
    static const TeleportLinkData& Place(int32_t linkId) {
        return *DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(linkId);
    }
    // As if its icon had been touched on the map.
    UICardMapPlace& Select(int32_t linkId) {
        // The card is returned by reference after the local Ref is gone, so it can be used for as
        // long as the UI manager keeps it.
        Ref<UICardMapPlace> card = UIManager::Instance().ShowUI<UICardMapPlace>();
        card->SetData(Place(linkId), UIManager::Instance().GetCanvas(eUIDrawType::Popup));
        Me().Wait(0.3);
        return *card;
    }
    template <class Card>
    static std::vector<Ref<Card>> CardsIn(std::string_view list) {
        // The popup with the monsters and drops has to be open already.
        std::vector<Ref<Card>> cards = UIManager::Instance()
                                           .GetActiveUI<UIPopupMapAreaInfo>()
                                           ->Element<ReusableScrollRect>(list)
                                           ->reusableContent()
                                           .template GetSlotObjectList<Card>();
        // The list reuses its slots, and those it does not need at the moment are inactive.
        // Counting them would report entries the player cannot see.
        std::erase_if(cards, [](const Ref<Card>& card) { return !card->IsActive(); });
        return cards;
    }
    static std::vector<std::string> Drops() {
        std::vector<std::string> names;
        for (const auto& card : CardsIn<UICardAreaRewardInfo_Item>("scrollviewItem")) {
            names.push_back(TextIn(*card, "lbl_itemname"));
        }
        return names;
    }
};

TEST_F(PlacesTest, OnlyWhatIsPossibleCanBePressed) {
    struct Case {
        int32_t linkId;
        bool hasMonsters;
        bool isInReach;
    };
    // The three places keep the two buttons apart: the Village can be reached but has no monsters,
    // the Grotto has monsters but cannot be walked to, and the NorthMeadow has both.
    for (const auto& [linkId, hasMonsters, isInReach] :
         {Case{Village, false, true}, Case{NorthMeadow, true, true}, Case{Grotto, true, false}}) {
        UICardMapPlace& card = Select(linkId);
        EXPECT_EQ(card.Element<Button>("btn_info")->IsInteractable(), hasMonsters) << linkId;
        EXPECT_EQ(card.Element<Button>("btn_move")->IsInteractable(), isInReach) << linkId;
    }
}

TEST_F(PlacesTest, TheCharacterWalksThere) {
    constexpr int32_t ShieldBash = 1011;
    SkillInfoManager::Instance().AddSkill(ShieldBash, 1);
    // The skill is given a cooldown of 2 before it is used, so the order to use it is still around
    // when the walk begins.
    SkillInfoManager::Instance().GetPlayerSkill(ShieldBash)->ReComputeCoolTime(2);
    // The wolf stands at z 46, only 4 beyond the point at z 42 where the walk is expected to end.
    // A character inclined to fight would find it.
    Summon(Wolf, {-14, 0, 46});
    Select(NorthMeadow);
    Controller().UseActiveSkill(ShieldBash);
    Me().Push("btn_move");
    Me().Await("the arrival", [] { return DistanceXZ(Hero().Position(), {-14, 0, 42}) <= 3; });
    // The extra second shows that the character has really stopped and does not turn on the wolf
    // after arriving.
    Me().Wait(1);
    EXPECT_TRUE(Hero().Loco.IsStop());
    EXPECT_TRUE(TakeSent<CS_BattleEvent>().empty()) << "a fight with a stranger";
}

TEST_F(PlacesTest, TheJourneyIsPaidInGold) {
    Select(Lake);
    Me().Push("btn_teleport");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_LT(DistanceXZ(Hero().Position(), {64, 0, -104}), 5);
    // Taking the request here also empties the list, so the check at the end covers both refused
    // attempts.
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 1u);

    // 9 gold is less than the journey costs, so the client has to refuse by itself without asking
    // the server.
    CurrencyHelper::SetGold(9, eItemFromType::None);
    Me().Push("btn_teleport");
    Me().Push("btn_yes");
    AwaitText("SystemMessage_311");
    UIManager::Instance().ClosePopupUI();
    // Opens the confirmation directly, past the card and its own check. The popup must refuse as
    // well; its text "돈없음" means that there is no money.
    UIManager::Instance().ShowUI<UIPopupWayPointMove>()->SetData(Place(Lake));
    Me().Push("btn_yes");
    AwaitText("돈없음");
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 0u);
}

TEST_F(PlacesTest, AJourneyForDiamondsTakesNoGold) {
    // The client and the demo server read separate tables. Both are changed, or the server would
    // still charge gold.
    for (const TeleportLinkData* place :
         {&Place(Lake), &*demo::Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(Lake)}) {
        tables.Set(place->MoveCostType, eMoveCostType::Cash);
    }
    // Without any gold, the journey can succeed only if it is paid in diamonds.
    CurrencyHelper::SetGold(0, eItemFromType::None);
    int64_t diamonds = CurrencyHelper::Currency().Cash;
    Select(Lake);
    Me().Push("btn_teleport");
    Me().Push("btn_yes");
    Me().Wait(2);
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 1u);
    // Exactly the price is taken, and once.
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds - Place(Lake).CostValue);

    CurrencyHelper::SetCash(0);
    // Now the other way round: plenty of gold must not make up for missing diamonds, neither on
    // the card nor in the popup.
    CurrencyHelper::SetGold(1000, eItemFromType::None);
    Me().Push("btn_teleport");
    Me().Push("btn_yes");
    AwaitText("PVPAchive_CurrencyLack_PopUp_Title");
    UIManager::Instance().ClosePopupUI();
    UIManager::Instance().ShowUI<UIPopupWayPointMove>()->SetData(Place(Lake));
    Me().Push("btn_yes");
    AwaitText("돈없음");
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 0u);
}

TEST_F(PlacesTest, ThereIsALimitToBookmarks) {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    // With a limit of 1, the bookmark on the Lake below already uses up the allowance.
    tables.Set(constants.Expect("AreaBookMarkMaxCount").Value1, 1);
    UICardMapPlace& open = Select(Lake);
    Me().Push("btn_bookmark");
    EXPECT_TRUE(open.Element("obj_bookmark_on")->IsActive());

    Ref<UICardZoneSpot> card = UIManager::Instance().CreateUI<UICardZoneSpot>();
    // The card normally lives in a list. Created alone, it needs a parent on the canvas before its
    // button can be pressed.
    card->Object().SetParent(UIManager::Instance().GetCanvas(eUIDrawType::Popup), Placing::KeepLocal);
    // Gives the one card another place, as a list does with its slots, touches the star and
    // returns whether it is lit afterwards.
    auto touchStar = [&](int32_t linkId) {
        card->UpdateItemData(Row<TeleportLinkData>(&Place(linkId)));
        Me().Push("btn_favorite");
        return card->Element("obj_favorite")->IsActive();
    };
    EXPECT_FALSE(touchStar(Grotto));
    AwaitText("SystemMessage_2061");
    // False has another meaning here than for the Grotto above: the Lake was bookmarked, so the
    // touch removes it. That frees the place which the Grotto then takes.
    EXPECT_FALSE(touchStar(Lake));
    EXPECT_FALSE(open.Element("obj_bookmark_on")->IsActive()) << "the other card follows";
    EXPECT_TRUE(touchStar(Grotto));
}

TEST_F(PlacesTest, TheyAreStillThereAtTheNextEntry) {
    // Collects the bookmarks first and the waypoints after them, always in the order the client
    // keeps them, so that comparing two results also compares the order.
    auto places = [] {
        std::vector<int32_t> ids;
        for (const auto& [zoneId, links] : WorldMapContents::Instance().DicBookMarkAreas()) {
            for (Row<TeleportLinkData> link : links) ids.push_back(link->Id);
        }
        for (const WayPoint& place : WorldMapContents::Instance().LstWayPoints()) {
            ids.push_back(static_cast<int32_t>(place->idx));
        }
        return ids;
    };
    for (int32_t linkId : {Lake, Grotto}) WorldMapContents::Instance().ToggleBookMark(Place(linkId));
    std::vector<int32_t> before = places();
    // The two bookmarks just set, plus the waypoints in the server's record of the character.
    EXPECT_EQ(before.size(), 2 + Record().wayPoints.size());
    auto enterAnew = [this] {
        Me().ReturnToLobby();
        EnterZone();
        Me().Wait(0.5);
    };
    enterAnew();
    EXPECT_EQ(places(), before);
    // The list of waypoints is not answered this time. An empty list shows that the old entries
    // are cleared on entry and not merely overwritten by the reply.
    Conditions().ignored = {ePacketId::CS_TeleportList};
    enterAnew();
    EXPECT_TRUE(WorldMapContents::Instance().LstWayPoints().empty()) << "those of the last character";
}

TEST_F(PlacesTest, EachMonsterShowsWhatItDrops) {
    Select(Lake);
    Me().Push("btn_info");
    Me().Wait(0.5);
    auto monsters = CardsIn<UICardAreaRewardInfo_Monster>("scrollviewMonster");
    // An ASSERT, since the second monster is accessed by index below.
    ASSERT_EQ(monsters.size(), 2u);
    // The first monster is selected without a touch, so the drops shown at the start are its own.
    EXPECT_TRUE(monsters[0]->Element<Toggle>("toggle")->IsOn());
    std::vector<std::string> ofSlime = Drops();
    EXPECT_FALSE(ofSlime.empty());
    // The second touch falls on the monster that is already selected. It must stay selected,
    // unlike an ordinary toggle that would switch off.
    for (int touch = 0; touch < 2; ++touch) {
        Me().Tap(monsters[1]->RectTransform());
        Me().Wait(0.3);
        EXPECT_TRUE(monsters[1]->Element<Toggle>("toggle")->IsOn()) << touch;
        EXPECT_FALSE(monsters[0]->Element<Toggle>("toggle")->IsOn());
        EXPECT_NE(Drops(), ofSlime);
    }
}

TEST_F(PlacesTest, ACardForBothShowsEither) {
    Ref<UICardAreaRewardInfo> card = UIManager::Instance().CreateUI<UICardAreaRewardInfo>();
    Row<CharacterBase> wolf = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(Wolf);
    // The same card is given a monster first and an item after it. Each update has to hide the
    // other half, or a reused slot would show both.
    card->UpdateItemData(ListData(AreaMonster{wolf}));
    // Looks at the object's own flag, as this card has not been placed under a canvas.
    EXPECT_TRUE(card->Element("obj_monster")->IsActiveSelf());
    EXPECT_FALSE(card->Element("obj_item")->IsActiveSelf());
    card->UpdateItemData(DataManager::Get<LoaderItemData>().GetItemData(401));
    EXPECT_FALSE(card->Element("obj_monster")->IsActiveSelf());
    EXPECT_TRUE(card->Element("obj_item")->IsActiveSelf());
}

}
}
