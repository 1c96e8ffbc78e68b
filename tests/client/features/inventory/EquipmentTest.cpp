// What the player's character puts on and takes off.

#include "client/combat/SkillInfoManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "client/startup/scenes/LoadingManager.h"
#include "demo/server/Health.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Puts equipment on and takes it off, and checks the hands, the two sets, the skills and the
// stats. Ask turns a touch into a word for the request that it sends, so a test sees what the
// client decides and not just the outcome. Replies that the server would not give are played with
// Tell, requests are left unanswered through Conditions, and a network delay makes touches
// overlap. Many of the tests end with ExpectTheServersBag, for a reply that is played changes the
// client alone, and the two must agree again at the end.
class EquipmentTest : public BagWorld {
protected:
    static constexpr int Blade = 121;
    static constexpr int GreatSword = 132;
    static constexpr int Shield = 151;
    static constexpr int LeatherArmor = 201;
    static constexpr int PlateArmor = 212;

    // What a touch on the item asks for.
    std::string Ask(const ItemPtr& item) {
        // Requests sent before are taken out first, so only those of this touch are counted. Both
        // none and more than one give "nothing".
        TakeSent<CS_EquipItem>();
        Use(item);
        std::vector<CS_EquipItem> sent = TakeSent<CS_EquipItem>();
        if (sent.size() != 1) return "nothing";
        // This is asked before the hand, which matters only for an item that is put on.
        if (sent.front().equipAction == eEquipActionType::Unequip) return "off";
        return sent.front().slotLR == eEquipSlotLR::Right ? "right" : "left";
    }
};

TEST_F(EquipmentTest, ARingFindsItsHandAndTwoOfAGroupAreNeverWorn) {
    ItemPtr plain = First(301);
    ItemPtr other = First(302);
    ItemPtr grouped = Bag().GetItemsByItemID(309).at(0);
    ItemPtr same = Bag().GetItemsByItemID(309).at(1);
    // Both hands are emptied first; the table below starts from there.
    for (const ItemPtr& worn : Bag().GetEquipedItem(eEquipSlotType::Ring)) EXPECT_EQ(Ask(worn), "off");

    // Traced as left/right: 301/-, 301/309, then -/309 and 302/309, then 302/- and 302/301. With
    // both hands full the next ring replaces the left one: 309/301. Then 309/-, twice the other
    // 309 in the same hand, 309/302 and at last 301/302. A 309 on the right keeps its fellow off
    // even while the left hand is free; a 309 on the left is replaced by it, even while the right
    // hand is free.
    for (auto [item, asked] : {std::pair(plain, "left"),
                               {grouped, "right"},
                               {same, "nothing"},
                               {plain, "off"},
                               {same, "nothing"},
                               {other, "left"},
                               {grouped, "off"},
                               {plain, "right"},
                               {grouped, "left"},
                               {plain, "off"},
                               {same, "left"},
                               {grouped, "left"},
                               {other, "right"},
                               {plain, "left"}}) {
        EXPECT_EQ(Ask(item), asked) << item->itemId;
    }
    EXPECT_TRUE(plain->IsEquipedItem() && other->IsEquipedItem());
    EXPECT_FALSE(grouped->IsEquipedItem() || same->IsEquipedItem());
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, ASecondRingNeedNotWaitForTheFirst) {
    for (const ItemPtr& worn : Bag().GetEquipedItem(eEquipSlotType::Ring)) Use(worn);
    servers->network.delay = 0.8;
    // These touches come while earlier requests can still be under way. Whatever the second touch
    // on 301 does, two rings must be worn in the end.
    for (int ring : {301, 301, 302}) Use(First(ring));
    Me().Wait(4);
    EXPECT_EQ(Bag().GetEquipedItem(eEquipSlotType::Ring).size(), 2u);
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, AWeaponForBothHandsAndAShieldExcludeEachOther) {
    // Builds what others would see of the hero, with 0 for an empty hand, and asks what would have
    // to change. An empty answer means that the hero already looks like that.
    auto looksLike = [](int weapon, int shield) {
        std::vector<OtherItemPacket> seen = {{LeatherArmor, static_cast<int32_t>(eEquipSlotType::Armor)}};
        if (weapon != 0) seen.push_back({weapon, static_cast<int32_t>(eEquipSlotType::MainWeapon)});
        if (shield != 0) seen.push_back({shield, static_cast<int32_t>(eEquipSlotType::SubEquip)});
        return Hero().GetCompareChangeEquipItemList(seen).empty();
    };
    EXPECT_EQ(Ask(First(Shield)), "left");
    EXPECT_TRUE(looksLike(Blade, Shield));
    int32_t shielded = Hero().CharacterStatus.WholeStat(eStatType::PhysicalDefense);

    // A knight cannot wear it, so the server has to be played.
    SC_EquipItem reply{.result = Result::Success, .serial = First(GreatSword)->serial};
    // One request can clear two places: the great sword removes the blade from the main hand and
    // the shield from the other.
    reply.removedMainSerial = First(Blade)->serial;
    reply.removedSubSerial = First(Shield)->serial;
    Tell(reply);
    EXPECT_TRUE(looksLike(GreatSword, 0));
    EXPECT_LT(Hero().CharacterStatus.WholeStat(eStatType::PhysicalDefense), shielded);

    // The shield puts the great sword away but does not bring back the blade, so the main hand
    // stays empty. The defence must return to exactly what it was with the shield.
    Tell(SC_EquipItem{
        .result = Result::Success, .serial = First(Shield)->serial, .removedMainSerial = First(GreatSword)->serial});
    EXPECT_TRUE(looksLike(0, Shield));
    EXPECT_FALSE(First(GreatSword)->IsEquipedItem());
    EXPECT_EQ(Hero().CharacterStatus.WholeStat(eStatType::PhysicalDefense), shielded);

    // The server still has the blade in the hand.
    Reconnect();
    // The played replies never reached the server, so its bag replaces what they have done here.
    EXPECT_TRUE(looksLike(Blade, Shield));
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, ArmourCanBeChangedAgainWhateverBecomesOfARequest) {
    // Proves that a request can be sent and leaves it open: the first touch asks, the second is
    // held back because no reply has come. Each further call therefore also proves that the step
    // before it has ended the open request.
    auto isLeftUnanswered = [this] {
        Conditions().ignored = {ePacketId::CS_EquipItem};
        bool isAsked = Ask(First(PlateArmor)) == "left" && Ask(First(PlateArmor)) == "nothing";
        Conditions().ignored.clear();
        return isAsked;
    };
    ASSERT_TRUE(isLeftUnanswered());
    Tell(SC_EquipItem{.result = Result::NotEnoughEquipLevel});
    ASSERT_TRUE(isLeftUnanswered()) << "refused";
    // The bag has no item with serial 777. Even a success that cannot be carried out must end the
    // waiting.
    Tell(SC_EquipItem{.result = Result::Success, .serial = 777});
    ASSERT_TRUE(isLeftUnanswered()) << "the armour has gone";
    Reconnect();
    ASSERT_TRUE(isLeftUnanswered()) << "the connection was lost";
    Reconnect();
    // Nothing is loaded for another armour that is seen as the same body.
    SetItem(PlateArmor, &ItemData::EquipModelId, First(LeatherArmor)->itemData()->EquipModelId);
    // Since both armours now share one model, no body has to load, and the armour can be taken off
    // again at once.
    EXPECT_EQ(Ask(First(PlateArmor)), "left");
    EXPECT_EQ(Ask(First(PlateArmor)), "off");
    // Without any armour the body is another one; the next piece is put on when that change is
    // over.
    Me().Await("the other body", [] { return !Hero().isEquipItemChange; }, 10);
    EXPECT_EQ(Ask(First(LeatherArmor)), "left");
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, TheSecondSetIsWornAtOnceAndPartsOfASetCount) {
    int32_t before = Hero().CharacterStatus.MaxHP();
    NetworkManager::Instance().Send(CS_EquipSwitching{eEquipSetType::Set_2});
    Me().Wait(0.2);
    ExpectTheServersBag();
    // Only the set in use is emptied. Asked with true, the bag still finds what the first set has
    // on.
    for (const ItemPtr& worn : Bag().GetAllEquipedItem(false)) Use(worn);
    EXPECT_FALSE(Bag().GetAllEquipedItem(true).empty()) << "the first set stays as it was";
    for (int part : {211, 212, 213, 214, 215}) {
        Use(First(part));
        // The stats are compared after each part, so a bonus that comes at the wrong number of
        // parts is noticed where it happens.
        ExpectTheServersStats();
    }
    // A second touch takes this part off again, so the count of the set has to go down as well.
    Use(First(213));
    ExpectTheServersBag();
    NetworkManager::Instance().Send(CS_EquipSwitching{eEquipSetType::Set_1});
    Me().Wait(0.2);
    ExpectTheServersBag();
    EXPECT_EQ(Hero().CharacterStatus.MaxHP(), before);
}

TEST_F(EquipmentTest, WhatIsPutOnDuringASwitchBelongsToTheNewSet) {
    servers->network.delay = 0.8;
    // The reply to the switch is still out when the ring is touched, so the client must already
    // reckon with the second set.
    Bag().ReqEquipSwitching(eEquipSetType::Set_2);
    ItemPtr ring = Bag().GetItemsByItemID(309).front();
    Use(ring);
    Me().Wait(3);
    EXPECT_EQ(Bag().equipSet(), eEquipSetType::Set_2);
    EXPECT_TRUE(ring->IsEquipedItem());
    // Without the delay, what is still under way can arrive before the two bags are compared.
    servers->network.delay = 0;
    Me().Wait(2);
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, WhatTheNewSetHasOnCountsDuringASwitch) {
    auto change = [this](eEquipSetType set) {
        Bag().ReqEquipSwitching(set);
        Me().Wait(0.5);
    };
    // The second set gets one ring on the left and a free right hand, while the first set then
    // gets two other rings. A client that looked at the wrong set would find no free hand.
    change(eEquipSetType::Set_2);
    for (const ItemPtr& worn : Bag().GetEquipedItem(eEquipSlotType::Ring)) Use(worn);
    ItemPtr left = First(301);
    ASSERT_EQ(Ask(left), "left");
    change(eEquipSetType::Set_1);
    for (int ring : {302, 309}) Use(First(ring));
    ItemPtr weapon = Bag().GetEquipedItem(eEquipSlotType::MainWeapon).front();

    servers->network.delay = 0.8;
    Bag().ReqEquipSwitching(eEquipSetType::Set_2);
    TakeSent<CS_EquipItem>();
    // The first of the two rings with this id is on in the second set, so the other one is needed.
    ItemPtr right = Bag().GetItemsByItemID(301).at(1);
    for (const ItemPtr& item : {weapon, right}) Use(item);
    Me().Wait(4);
    EXPECT_TRUE(left->IsEquipedItem() && right->IsEquipedItem()) << "there was a hand for both rings";
    // The weapon is worn in the set that is being left. A touch on it must not ask to take it off
    // in the new one, so only the ring sends a request.
    EXPECT_EQ(TakeSent<CS_EquipItem>().size(), 1u) << "the weapon is not in that set";
    ExpectTheServersBag();
}

TEST_F(EquipmentTest, TheSkillOfAWeaponStaysWithIt) {
    constexpr int Dawnbringer = 141;
    int32_t skill = First(Dawnbringer)->itemData()->ItemSkill;
    // The skill list and the skill slots are also held against each other here, so that each call
    // checks that both tell the same.
    auto has = [&] {
        bool isKnown = SkillInfoManager::Instance().IsLearnedSkill(skill);
        EXPECT_EQ(Hero().SkillSlotDic().Has(skill), isKnown);
        return isKnown;
    };
    EXPECT_FALSE(has());
    Use(First(Dawnbringer));
    EXPECT_TRUE(has());
    Reconnect();
    EXPECT_TRUE(has());
    // In the other set it is worn, too, until it is taken off there.
    auto change = [&](eEquipSetType set) {
        NetworkManager::Instance().Send(CS_EquipSwitching{set});
        Me().Wait(0.2);
        return has();
    };
    EXPECT_TRUE(change(eEquipSetType::Set_2));
    // The sword is worn in both sets, so this touch takes it off in the second one only; the first
    // keeps the skill.
    Use(First(Dawnbringer));
    EXPECT_FALSE(has());
    EXPECT_TRUE(change(eEquipSetType::Set_1));
    EXPECT_FALSE(change(eEquipSetType::Set_2));

    ASSERT_TRUE(SkillInfoManager::Instance().AddSkill(skill, 1));
    // The second set is in use, without the sword: the first touch puts it on, the second takes it
    // off. The learned skill must outlast that.
    for (int i = 0; i < 2; ++i) Use(First(Dawnbringer));
    EXPECT_TRUE(has()) << "the character has learned it itself";
}

TEST_F(EquipmentTest, DeathAndTheWayHomeTakeNothingOfTheStats) {
    // The damage is done on the server, so the client learns of the death as it would in play.
    demo::ChangeHealth(ServerPlayer().CurrentZone(), ServerPlayer().Body(), -9999, 0, 0);
    Me().Push("btn_respawn");
    Me().Await("btn_attack");
    ExpectTheServersBag();

    constexpr int HomeStone = 402;
    // The hero first walks away, so that the way home is a distance that can be measured.
    Controller().CommandMove(eMoveMethod::Normal, Hero().Position() + Vector3{-20, 0, 0});
    Me().Wait(2);
    Vector3 away = Hero().Position();
    Use(First(HomeStone));
    Me().Await("the way home", [&] { return DistanceXZ(Hero().Position(), away) > 5; }, 10);
    Me().Await("btn_attack");
    ExpectTheServersBag();
}

class FightersBagTest : public BagWorld {
protected:
    FightersBagTest() : BagWorld("fighters") {}
};

TEST_F(FightersBagTest, EachCharacterHasItsOwnStats) {
    ExpectTheServersBag();
    // The stats of the character played before must not be left over when the next one enters.
    for (int slot : {2, 3}) {
        Me().ReturnToLobby();
        Me().TouchStage(slot);
        EnterZone();
        ExpectTheServersBag();
    }
    GoToTheCave();
    ExpectTheServersBag();
}

}
}
