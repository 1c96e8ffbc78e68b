/*
 * Plays the quick slots with taps, pulls, keys and server messages, and checks that the client and
 * the demo server agree on what they hold. Shown() and Stored() write the two sides as the same
 * kind of text, so one comparison covers place, content and the automatic mark. While the bag is
 * open a touch edits the slots, and otherwise it uses what they hold, so editing tests call
 * OpenBag() first. Many tests delay, drop or invent replies, and there the lengths of the waits
 * are part of what is tested.
 */
#include <functional>

#include "client/combat/SkillInfoManager.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quickslots/UIQuickslotContainer.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/quickslots/UIQuickslotSkill.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Teleport.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/ui/UIManager.h"
#include "client/wire/PacketHeader.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

class SlotsTest : public BagWorld {
protected:
    using Type = eQuickSlotEntityType;
    using SlotAction = eQuickSlotActionType;
    static constexpr int32_t ShieldBash = 1011;
    static constexpr int32_t Whirl = 1012;
    static constexpr int32_t Oath = 1015;
    static constexpr int32_t Healing = 401;
    static constexpr int32_t Vigour = 405;
    static constexpr int32_t Mana = 419;
    static constexpr int32_t WeaponScroll = 416;

    // There is no manager while the HUD is deleted, and the pointer is not checked here. After
    // DeleteHUD(), this and Slot() have to wait until a HUD has been made again.
    static UIQuickslotManager& Slots() { return *UIQuickslotManager::Find(); }
    static UIQuickslot& Slot(int id) { return *Slots().FindSlot(id); }

    // What is in them, as ids of skills and items.
    static std::string Shown() {
        std::string shown;
        for (int id = 0; id < 50; ++id) {
            if (!Slot(id).IsEmptySlot())
                shown += Format(" {0}={1}{2}", id, Slot(id).Content().entityId, Slot(id).IsAuto() ? "*" : "");
        }
        return shown;
    }
    std::string Stored() {
        // The map sorts the record by index, which is the order in which Shown() walks the slots.
        // An entry reads like " 1=1011*", where the star means automatic.
        std::map<int, std::string> texts;
        for (const QuickSlotPacket& slot : Record().quickSlots) {
            texts[slot.quickSlotIndex] =
                Format(" {0}={1}{2}", slot.quickSlotIndex, slot.entityId, slot.isAuto ? "*" : "");
        }
        std::string stored;
        for (const auto& [id, text] : texts) stored += text;
        return stored;
    }

    void Touch(int id) {
        // The pause keeps two touches apart, since taps in quick succession count as one.
        Me().Tap(Slot(id).RectTransform());
        Me().Wait(0.3);
    }
    void Exchange(int a, int b) {
        Touch(a);
        Touch(b);
    }
    void OpenBag() {
        UIManager::Instance().ShowUI<UIWidgetInventory>();
        Me().Wait(0.3);
    }
    void Pick(int32_t itemId) {
        UIWidgetInventory& bag = *UIManager::Instance().GetActiveUI<UIWidgetInventory>();
        bag.SetTutorialEquipItem(itemId);
        Me().Wait(0.3);
        Me().Tap(bag.GetItemSlot(First(itemId)->serial)->RectTransform());
        Me().Wait(0.3);
    }
    // A finger pulls the icon by so many pixels, besides those that begin the drag.
    void Pull(int id, float pixels) {
        Me().Press(Slot(id).RectTransform());
        // The sign gives the direction, and negative is down. The first move of 10 begins the
        // drag, so Pull(0, -20) moves the finger by 30 in all.
        Me().Move({0, pixels > 0 ? 10.0f : -10.0f});
        Me().Move({0, pixels});
        Me().Release();
        Me().Wait(0.2);
    }
};

TEST_F(SlotsTest, ThePlayerPutsMovesAndRemovesThings) {
    EXPECT_EQ(Shown(), " 0=1011 1=1012 2=1013 3=1014 25=405 26=419 27=402 28=423 30=721 31=722");
    EXPECT_EQ(Shown(), Stored());
    OpenBag();
    Pick(Mana);
    Pick(Healing);
    Touch(4);
    EXPECT_EQ(Shown(), " 0=1011 1=1012 2=1013 3=1014 4=401 25=405 26=419 27=402 28=423 30=721 31=722")
        << "from the bag";
    Touch(4);
    Touch(25);
    EXPECT_EQ(Shown(), " 0=1011 1=1012 2=1013 3=1014 4=405 25=401 26=419 27=402 28=423 30=721 31=722") << "exchanged";
    Touch(0);
    Touch(29);
    EXPECT_EQ(Shown(), " 1=1012 2=1013 3=1014 4=405 25=401 26=419 27=402 28=423 29=1011 30=721 31=722") << "moved";
    Touch(29);
    Me().Push("btn_remove");
    Me().Wait(0.3);
    EXPECT_EQ(Shown(), " 1=1012 2=1013 3=1014 4=405 25=401 26=419 27=402 28=423 30=721 31=722") << "removed";
    EXPECT_EQ(Shown(), Stored());

    // One that cannot be used from a slot leaves things as they are, and another can be picked.
    Pick(WeaponScroll);
    // The scroll cannot go into 0, which stays empty, and the attempt ends the picking. The touch
    // on 1 therefore chooses that slot, and a second touch on it gives the choice up.
    Touch(0);
    Touch(1);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), 1);
    Touch(1);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), -1);
    UIManager::Instance().CloseUI<UIWidgetInventory>();
    Me().Wait(0.3);
    EXPECT_FALSE(Me().Sees("btn_setslot"));
    EXPECT_EQ(Shown(), Stored());
}

TEST_F(SlotsTest, AChosenSlotStaysChosen) {
    OpenBag();
    Me().Tap(Slot(0).RectTransform());
    Touch(0);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), 0) << "a double tap is one touch";

    servers->network.delay = 0.5;
    Pick(Healing);
    Touch(4);
    Touch(0);
    Me().Wait(1);
    EXPECT_TRUE(Slot(4).Holds(Type::ConsumeItem, Healing));
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), 0) << "the reply was about another one";
    // They are exchanged, and the second one is chosen before that is done.
    Touch(4);
    // A touch takes 0.3 s and the reply at least 0.5 s, so slot 4 is chosen while its exchange
    // with 0 is still under way. The reply then changes what 4 holds, and the choice is dropped.
    Touch(4);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), 4);
    Me().Wait(1);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), -1) << "it holds something else now";
}

TEST_F(SlotsTest, AChangeWaitsForTheReplyToTheOneBeforeIt) {
    // What counts is the thing that the player touched, not the number of its slot. At the start
    // 0, 1 and 2 hold 1011, 1012 and 1013. If 1 and 2 are exchanged before the first reply, slot 1
    // still shows 1012. That skill then moves to 0, so the second change is made between 0 and 2
    // and leaves 1013, 1011, 1012.
    struct Case {
        const char* name;
        std::function<void()> second;
        const char* left;
    };
    // The first one exchanges 0 and 1.
    const Case cases[] = {
        {"exchanged again", [this] { Exchange(1, 2); }, " 0=1013 1=1011 2=1012"},
        {"removed",
         [this] {
             Touch(0);
             Me().Tap("btn_remove");
         },
         " 0=1012 2=1013"},
        {"made automatic", [this] { Pull(0, -20); }, " 0=1012 1=1011* 2=1013"},
        {"replaced by what the player has picked",
         [this] {
             // Here the first exchange stands and the potion is not put in, as slot 0 no longer
             // holds what it did when it was touched.
             Pick(Healing);
             Touch(0);
         },
         " 0=1012 1=1011 2=1013"},
        {"cut off between the two halves",
         [this] {
             // An exchange is sent as two requests. The connection breaks at the second one, and
             // after the reconnection the exchange must still be complete on both sides.
             Conditions().overhear = [this, count = 0](std::string_view frame) mutable {
                 ePacketId id = PacketHeader::Read(frame).id;
                 if (id == ePacketId::CS_QuickSlotAction && ++count == 2) Conditions().hangsUpAt.insert(id);
             };
             Me().Wait(2);
             Conditions().overhear = nullptr;
             AwaitReconnection();
         },
         " 0=1012 1=1011 2=1013"},
    };
    for (const Case& each : cases) {
        // The record and the client are set alike before each case, so that none starts from what
        // the one before it left.
        Record().quickSlots.clear();
        for (int id : {0, 1, 2}) Record().quickSlots.push_back({id, Type::Skill, 0, ShieldBash + id});
        QuickslotContents::Instance().SetQuickslot(Record().quickSlots);
        OpenBag();
        servers->network.delay = 0.8;
        Exchange(0, 1);
        each.second();
        Me().Wait(5);
        servers->network.delay = 0;
        EXPECT_EQ(Shown(), each.left) << each.name;
        EXPECT_EQ(Shown(), Stored()) << each.name;
    }
}

// Lessons point at it.
TEST_F(SlotsTest, TheSlotOfAnItemIsFound) {
    Ref<UIQuickslotContainer> right = Slots().GetContainer(false);
    EXPECT_EQ(right->GetSettingSlot(*First(Mana)), Slots().FindSlot(26));
    EXPECT_FALSE(right->GetSettingSlot(*First(Healing)));
}

TEST_F(SlotsTest, WhatCannotBePutBackIsNotLost) {
    Record().quickSlots.push_back({.quickSlotIndex = 4, .entityType = Type::Skill, .entityId = Oath});
    QuickslotContents::Instance().SetQuickslot(Record().quickSlots);
    OpenBag();
    TakeSent<CS_QuickSlotAction>();
    // For an exchange Oath would have to be put into slot 0, which is not possible. The client
    // must notice this before it sends the first half, or one of the two skills could be lost.
    // Both orders are tried, as either slot may be touched first.
    for (auto [from, to] : {std::pair(4, 0), std::pair(0, 4)}) {
        Touch(from);
        Touch(to);
        EXPECT_TRUE(TakeSent<CS_QuickSlotAction>().empty()) << from;
    }
    EXPECT_TRUE(Slot(4).Holds(Type::Skill, Oath));
}

TEST_F(SlotsTest, AnIconPulledDownIsUsedByItself) {
    Me().Press(Slot(0).RectTransform());
    // 12 down and 5 back up leave the finger 7 below its start when it lets go, which is too
    // little.
    for (float step : {-12.0f, 5.0f}) Me().Move({0, step});
    Me().Release();
    EXPECT_TRUE(TakeSent<CS_QuickSlotAction>().empty()) << "not far enough";
    Pull(0, -20);
    EXPECT_TRUE(Slot(0).IsAuto());
    EXPECT_TRUE(SkillInfoManager::Instance().GetPlayerSkill(ShieldBash)->IsAuto());
    EXPECT_EQ(Shown(), Stored());
    Pull(0, 20);
    EXPECT_FALSE(Slot(0).IsAuto());
    EXPECT_EQ(Shown(), Stored());

    // No reply comes. The icon goes back, and can be pulled again.
    Conditions().ignored.insert(ePacketId::CS_QuickSlotAction);
    TakeSent<CS_QuickSlotAction>();
    // The first pull leaves a request open, and while it is open the other two send nothing.
    for (int i = 0; i < 3; ++i) Pull(1, -20);
    EXPECT_EQ(TakeSent<CS_QuickSlotAction>().size(), 1u);
    Me().Wait(5);
    GiveUpReplies();
    Conditions().ignored.clear();
    Pull(1, -20);
    EXPECT_TRUE(Slot(1).IsAuto());
    // Replacing the slots must also take the automatic mark off the skill itself, which is read
    // from SkillInfoManager and not from the slot.
    QuickslotContents::Instance().SetQuickslot(std::vector<QuickSlotPacket>());
    EXPECT_FALSE(SkillInfoManager::Instance().GetPlayerSkill(Whirl)->IsAuto()) << "another character's slots";
    QuickslotContents::Instance().SetQuickslot(Record().quickSlots);
    // Potions of mana are drunk by hand.
    TakeSent<CS_QuickSlotAction>();
    Pull(26, -20);
    EXPECT_TRUE(TakeSent<CS_QuickSlotAction>().empty());
}

TEST_F(SlotsTest, APulledIconStaysUntilItsReply) {
    auto isPulled = [] { return Slot(1).Element<Rectangle>("regist")->AnchoredPosition().y < 0; };
    servers->network.delay = 6;
    Pull(1, -20);
    // The delay counts for each way, so the reply comes after 12 s. At 11.2 s, with the 0.2 s in
    // Pull(), the icon is still down and the slot not yet automatic. At 13.2 s it is.
    Me().Wait(11);
    EXPECT_TRUE(isPulled());
    EXPECT_FALSE(Slot(1).IsAuto());
    Me().Wait(2);
    EXPECT_TRUE(Slot(1).IsAuto());
    Pull(1, 20);
    EXPECT_FALSE(isPulled());

    servers->network.delay = 0;
    // The request to turn the slot off is lost with the connection, so slot 1 is still automatic
    // and its icon goes back down.
    servers->network.Cut();
    Me().Wait(0.5);
    EXPECT_TRUE(isPulled()) << "its request is lost";
    Pull(2, -20);
    EXPECT_EQ(Slot(2).Element<Rectangle>("regist")->AnchoredPosition().y, 0) << "nothing was sent";
}

TEST_F(SlotsTest, AJourneyEndsTheEditing) {
    OpenBag();
    Pick(Healing);
    constexpr int32_t Elsewhere = 5;
    NetworkManager::Instance().Send(CS_Teleport{eTeleportType::Fixed, Elsewhere});
    Me().Wait(8);
    EXPECT_FALSE(Slots().IsQuickslotItemPicking());
    // If the pick had outlasted the journey, this touch would put Healing into slot 0.
    Touch(0);
    EXPECT_EQ(Slots().SelectSlotIdByEditMode(), -1) << "a touch uses what the slot holds";
    EXPECT_TRUE(Slot(0).Holds(Type::Skill, ShieldBash));
}

TEST_F(SlotsTest, KeysUseWhatIsShown) {
    auto uses = [&](Key key) {
        int64_t before = Bag().GetItemStackCount(Vigour);
        Me().Hit(key);
        Me().Wait(0.5);
        return Bag().GetItemStackCount(Vigour) < before;
    };
    // The rest lets the cooldown of Vigour pass. Without it, a key that does nothing could be held
    // back by the cooldown and not by the page or the folded row.
    auto rest = [&] { Me().Wait(12); };
    EXPECT_TRUE(uses(Key::Digit6));
    rest();
    Slots().GetContainer(false)->SetScrollSnapPage(1);
    EXPECT_FALSE(uses(Key::Digit6)) << "another page";
    UIQuickslotManager::SendSetQuickslot(45, {Type::ConsumeItem, Vigour}, SlotAction::Add);
    rest();
    EXPECT_FALSE(uses(Key::F6)) << "the second row is folded";
    Me().Hit(Key::Q);
    Me().Wait(0.2);
    EXPECT_TRUE(uses(Key::F6));
}

TEST_F(SlotsTest, TheSecondRowStaysAsThePlayerLeavesIt) {
    Me().Push("btn_character");
    EXPECT_TRUE(Slots().IsExpandedQuickslot());
    UIManager::Instance().ShowHUD(false, true);
    UIManager::Instance().ShowHUD(true, true);
    EXPECT_TRUE(Slots().IsExpandedQuickslot());
    Me().Push("btn_character");
    EXPECT_FALSE(Slots().IsExpandedQuickslot());

    // In a fight with another player it opens, and closes a minute later.
    Slots().ExpandForPvP();
    Me().Wait(40);
    // The second call starts the minute anew. After 80 s, 40 of them since this call, the row is
    // still open. After 105 s, 65 since the call, it is folded.
    Slots().ExpandForPvP();
    Me().Wait(40);
    EXPECT_TRUE(Slots().IsExpandedQuickslot());
    Me().Wait(25);
    EXPECT_FALSE(Slots().IsExpandedQuickslot());
}

TEST_F(SlotsTest, AWeaponsSkillShowsThatItRestsWhenTheWeaponIsWornAgain) {
    constexpr int32_t FirstLight = 9001;
    auto wear = [this](eEquipSetType set) {
        NetworkManager::Instance().Send(CS_EquipSwitching{.setType = set});
        Me().Wait(1);
    };
    auto view = [] { return Slot(4).Object().FindAll<UIQuickslotSkill>().at(0); };
    wear(eEquipSetType::Set_2);
    UIQuickslotManager::SendSetQuickslot(4, {Type::Skill, FirstLight}, SlotAction::Add);
    Me().Wait(0.3);
    Touch(4);
    Me().Await("the skill", [] { return SkillInfoManager::Instance().GetPlayerSkill(FirstLight)->IsCoolTime(); });
    wear(eEquipSetType::Set_1);
    // The weapon brings the skill, so without it the slot shows no cooldown. The time left is not
    // forgotten, though, and must show again, with more than 50 s, when the weapon is back.
    EXPECT_FALSE(view()->Element("cooldown")->IsActive()) << "it cannot be used at all";
    wear(eEquipSetType::Set_2);
    EXPECT_TRUE(view()->Element("cooldown")->IsActive());
    EXPECT_GT(std::stoi(view()->Element<Label>("cooldowntext")->Text()), 50);
}

TEST_F(SlotsTest, WhatTheyHoldNeedsNoHUD) {
    UIManager::Instance().DeleteHUD();
    // No slot is there to show this, so it has to be kept apart from the HUD and be read when a
    // new one is made.
    Tell(SC_QuickSlotAction{.result = ePacketCommonResult::Success,
                            .slotIndex = 0,
                            .entityId = ShieldBash,
                            .entityType = Type::Skill,
                            .removedSlotIndex = -1,
                            .actionType = SlotAction::AutoOn});
    EXPECT_TRUE(SkillInfoManager::Instance().GetPlayerSkill(ShieldBash)->IsAuto());
    CreateHUDSet();
    Me().Wait(1);
    EXPECT_TRUE(Slot(0).IsAuto() && Slot(0).Element("SlotLine")->IsActive());
}

TEST_F(SlotsTest, TheHUDCanBeMadeAnew) {
    std::string before = Shown();
    UIManager::Instance().DeleteHUD();
    EXPECT_FALSE(UIQuickslotManager::Find());
    // The first one is still loading at the second call.
    CreateHUDSet();
    CreateHUDSet();
    Me().Wait(1);
    EXPECT_EQ(Shown(), before);
    EXPECT_EQ(UIManager::Instance().GetCanvas(eUIDrawType::HUD)->FindAll<UIQuickslotContainer>().size(), 2u);
}

TEST_F(SlotsTest, WhatTheServerSaysMayBeWrong) {
    std::string before = Shown();
    auto reply = [&](SC_QuickSlotAction packet) {
        // The packets claim success, so they are turned down for what they name and not for their
        // result.
        packet.result = ePacketCommonResult::Success;
        Tell(packet);
    };
    for (int slot : {-1, -26, 50, 1 << 30}) {
        reply({.slotIndex = slot, .entityId = ShieldBash, .entityType = Type::Skill, .removedSlotIndex = slot});
        reply({.slotIndex = slot,
               .entityId = Whirl,
               .entityType = Type::Skill,
               .removedSlotIndex = -1,
               .actionType = SlotAction::AutoOff});
    }
    for (Type type : {Type::None, Type::Skill, Type::Item, Type::ConsumeItem, Type(77)}) {
        for (int32_t id : {-1, 0, 999999}) {
            reply({.slotIndex = 9, .itemSerial = 5, .entityId = id, .entityType = type, .removedSlotIndex = -1});
            reply({.slotIndex = 9,
                   .entityId = id,
                   .entityType = type,
                   .removedSlotIndex = -1,
                   .actionType = SlotAction::Remove});
        }
    }
    EXPECT_EQ(Shown(), before);
    // A refusal changes nothing either.
    Tell(SC_QuickSlotAction{.result = ePacketCommonResult::NotFoundItemFromQuickSlot, .entityType = Type::Skill});
    EXPECT_EQ(Shown(), before);
    // One that is used up keeps its place, and can be exchanged.
    reply({.slotIndex = 9, .entityId = 422, .entityType = Type::ConsumeItem, .removedSlotIndex = -1});
    // An ordinary packet does fill slot 9, so the ones above failed by their contents and not by
    // the slot.
    EXPECT_TRUE(Slot(9).Holds(Type::ConsumeItem, 422));
}

class TwoCharactersTest : public BagWorld {
protected:
    TwoCharactersTest() : BagWorld("fighters") {}

    void PlayAs(int64_t charId) {
        Me().ReturnToLobby();
        LobbyManager::Instance().SetSelectCharacter(charId, true);
        Me().Wait(3);
        EnterZone();
    }
};

TEST_F(TwoCharactersTest, OnesFightWithAnotherPlayerDoesNotFoldTheOthersSecondRow) {
    int64_t first = MyId();
    int64_t second = ServerPlayer().Household().characters.back().info.charProfile.charId;
    ASSERT_NE(first, second);
    auto slots = [] { return UIQuickslotManager::Find(); };
    PlayAs(second);
    slots()->ToggleExpandQuickslot();
    PlayAs(first);
    slots()->ExpandForPvP();
    PlayAs(second);
    // 70 s are more than the minute after which ExpandForPvP() folds the row. The second character
    // unfolded it by hand, so the time that began with the first one must not touch it.
    Me().Wait(70);
    EXPECT_TRUE(slots()->IsExpandedQuickslot());
}

}
}
