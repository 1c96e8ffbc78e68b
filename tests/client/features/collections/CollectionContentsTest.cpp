// How far the player is with its collections, and what those that are complete add to its character.

#include "client/features/character/StatHistory.h"
#include "client/features/collections/CollectionContents.h"
#include "client/startup/scenes/LoadingManager.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using enum eCollectionType;
using enum eCollectionState;
using Result = ePacketCommonResult;

// Rows of CollectionData.
constexpr int Provisions = 1003;
constexpr int Minerals = 1004;
constexpr int PlateArmor = 1201;
constexpr int Fragments = 1202;
constexpr int BrokenArmor = 1602;
// PlateArmor adds these.
constexpr int Health = 80;
constexpr int Defense = 6;

// Provisions has the fish, and lacks only the spices. Nothing but Minerals needs ore.
constexpr int Fish = 505;
constexpr int Spices = 425;
constexpr int Ore = 501;

CollectionContents& Collections() {
    return CollectionContents::Instance();
}

// Record() is what the server knows, Collections() what the client knows. Tests change one and
// check that the other follows.
class CollectionContentsTest : public BagWorld {
protected:
    using BagWorld::BagWorld;

    // Changes the server's record without telling the client, which learns of it when it next gets
    // its collections, as after Reconnect.
    void Complete(int id) { Record().collections.Set(id, {.collectionId = id, .state = Completed}); }
    // The server names the item by its serial. The wait leaves time for the reply, so callers can
    // check the result at once.
    void Register(int collectionId, const ItemPtr& item) {
        Collections().ReqRegisterItemCollectionPacket(collectionId, item->serial);
        Me().Wait(0.2);
    }
    // The whole stat, from all sources, so tests compare it with a value taken earlier.
    static int32_t Total(eStatType stat) { return Hero().CharacterStatus.WholeStat(stat); }
    void Travel() {
        GoToTheCave();
        Me().Wait(1);
    }
    void DieAndReturn() {
        Die();
        Me().Await("btn_respawn");
        Me().Push("btn_respawn");
        // Pushing the button only asks for a return; the stats are worth comparing once the
        // character lives again.
        Me().Await("its life", [] { return !Hero().Dead(); });
        Me().Wait(1);
    }
};

TEST_F(CollectionContentsTest, TheirBonusesAreNeverLostNorCountedTwice) {
    const int32_t health = Total(eStatType::MaxHP);
    const int32_t defense = Total(eStatType::PhysicalDefense);
    // The part of the stat that collections already give; only the difference is compared.
    const int32_t counted = StatHistory::Of(eStatType::MaxHP).collections;
    Complete(PlateArmor);
    // The steps follow one another in the same game, and the expected totals stay the same: health
    // + 80 after the first as after the last. A bonus added again would give health + 160, a lost
    // one just health.
    for (const auto& [what, happens] : std::initializer_list<std::pair<const char*, std::function<void()>>>{
             {"a lost connection", [&] { Reconnect(); }},
             {"another one", [&] { Reconnect(); }},
             {"a journey", [&] { Travel(); }},
             {"its death", [&] { DieAndReturn(); }},
         }) {
        SCOPED_TRACE(what);
        happens();
        EXPECT_EQ(Total(eStatType::MaxHP), health + Health);
        EXPECT_EQ(Total(eStatType::PhysicalDefense), defense + Defense);
        EXPECT_EQ(StatHistory::Of(eStatType::MaxHP).collections, counted + Health);
        ExpectTheServersStats();
    }
}

TEST_F(CollectionContentsTest, TheLastItemCompletesOne) {
    const int32_t regeneration = Total(eStatType::HpRegen);
    // Counts registered materials over all collections of items, so the ore and the spices below
    // make it grow by 2.
    const int registered = Collections().GetMaterialCount(Item);
    const int64_t count = Bag().GetItemStackCount(Ore);
    EXPECT_TRUE(Collections().IsMaterialItem(Ore));
    Register(Minerals, First(Ore));
    AwaitText("UI_ItemCollection_Add_Complete");
    // The ore was one of four missing materials, so Minerals stays incomplete. As no other
    // collection needs ore, it stops being a material, and one piece has left the bag.
    EXPECT_EQ(Collections().GetCollectionData(Minerals)->RemainCount(), 3);
    EXPECT_FALSE(Collections().IsMaterialItem(Ore));
    EXPECT_EQ(Bag().GetItemStackCount(Ore), count - 1);

    Give(Spices);
    Register(Provisions, First(Spices));
    // Collection_1003 is the name of Provisions, which the message has to contain.
    AwaitText(Localization::Format("SystemMessage_2103", Localization::Get("Collection_1003")));
    EXPECT_TRUE(Collections().GetCollectionData(Provisions)->IsCompleted());
    EXPECT_EQ(Collections().GetMaterialCount(Item), registered + 2);
    // Completing Provisions adds 2 here; registering the ore completed nothing and added nothing.
    EXPECT_EQ(Total(eStatType::HpRegen), regeneration + 2);
    ExpectTheServersStats();
}

TEST_F(CollectionContentsTest, ARefusalIsTold) {
    const int64_t count = First(Fish)->count;
    // Provisions already has the fish, so the request is refused: no fish is taken and the spices
    // are still the one thing missing.
    Register(Provisions, First(Fish));
    AwaitText("UIPK_AlreadyCompletedCollection");
    EXPECT_EQ(First(Fish)->count, count);
    EXPECT_EQ(Collections().GetCollectionData(Provisions)->RemainCount(), 1);
}

// The reply may have been lost with it.
TEST_F(CollectionContentsTest, ALostConnectionHidesNoProgress) {
    // The server has the ore registered while the client has heard nothing; only the new
    // connection can bring it.
    Record().collections.Set(Minerals, {.collectionId = Minerals, .collectionList = {Ore}});
    Reconnect();
    EXPECT_TRUE(Collections().GetCollectionData(Minerals)->IsRegistered(Ore));
}

TEST_F(CollectionContentsTest, TheServerTellsOfThem) {
    constexpr int Unknown = 99;
    auto completed = [](int id) { return CollectionPacket{.collectionId = id, .state = Completed}; };
    // The message below replaces the whole list of collections, so the part they gave before is
    // taken off first.
    const int32_t defense = Total(eStatType::PhysicalDefense) - StatHistory::Of(eStatType::PhysicalDefense).collections;
    const int32_t reduction = Total(eStatType::DamageReduce) - StatHistory::Of(eStatType::DamageReduce).collections;
    Tell(SC_CollectionInfo{.result = Result::Success,
                           .collectionList = {completed(PlateArmor), completed(BrokenArmor), completed(Unknown)},
                           .completedCollectionIdList = {BrokenArmor, Unknown},
                           .materialCountList = {{Item, 5}, {EnchantFail, 2}, {Pet, 7}}});
    // Those of broken items count as items too: 5 + 2 = 7. Pets are counted apart.
    EXPECT_EQ(Collections().GetMaterialCount(Item), 7);
    EXPECT_EQ(Collections().GetMaterialCount(EnchantFail), 2);
    EXPECT_EQ(Collections().GetMaterialCount(Pet), 7);
    EXPECT_EQ(Collections().GetTypeCollectionList(EnchantFail).size(), 2u);
    // PlateArmor and BrokenArmor; the unknown id is passed over.
    EXPECT_EQ(Collections().GetCompletedItemCategoryTypeCount(eCategoryType::Rare, Item), 2);
    EXPECT_EQ(Collections().GetCompletedCategoryTypeEffect(Item).size(), 2u) << "without those of broken items";
    EXPECT_EQ(Total(eStatType::PhysicalDefense), defense) << "it is not in the list of those that count";
    // BrokenArmor gives this 2. It is in the list of those that count, which decides over the
    // bonuses, not the state of the collection.
    EXPECT_EQ(Total(eStatType::DamageReduce), reduction + 2);

    // BrokenArmor already counts, so this notice has only the bonus of PlateArmor to add.
    SC_RegisterPetCollectionNotify notice{.result = Result::Success,
                                          .collectionType = Item,
                                          .collectionList = {completed(PlateArmor), completed(BrokenArmor)},
                                          .completedCollectionIdList = {PlateArmor, BrokenArmor}};
    Tell(notice);
    EXPECT_EQ(Total(eStatType::PhysicalDefense), defense) << "it is not about pets";
    notice.collectionType = Pet;
    // The second time nothing may change: defense + 6, not + 12.
    for (int i = 0; i < 2; ++i) {
        Tell(notice);
        EXPECT_EQ(Total(eStatType::PhysicalDefense), defense + Defense);
        EXPECT_EQ(Total(eStatType::DamageReduce), reduction + 2);
    }
    // After clearing, the client no longer knows what it has counted. Taking the notice now would
    // add the 2 of BrokenArmor again and give reduction + 4.
    Collections().ClearCollectionData();
    Tell(notice);
    EXPECT_EQ(Total(eStatType::DamageReduce), reduction + 2) << "until all of them are told of again";
}

TEST_F(CollectionContentsTest, TheirBonusesAreDescribedInALine) {
    auto describe = [](int id) {
        return CollectionContents::SetCollectionEffectCompleteDec(Collections().GetCollectionData(id)->collectionData);
    };
    EXPECT_EQ(describe(PlateArmor), "최대 HP +80 / 물리 방어력 +6");
    // The fraction is dropped, not rounded up.
    EXPECT_EQ(describe(Fragments), "경험치 획득량 +2%") << "of 2.5%";
}

// The same fixture with a start state that has more than one character.
class FightersCollectionsTest : public CollectionContentsTest {
protected:
    FightersCollectionsTest() : CollectionContentsTest("fighters") {}
};

TEST_F(FightersCollectionsTest, AnotherCharacterHasItsOwn) {
    const int64_t first = MyId();
    Complete(PlateArmor);
    Reconnect();
    // Goes to the other character and back, so that bonuses carried over in either direction would
    // show: the first has 80 from its collections, the other 0.
    for (int slot : {2, 1}) {
        Me().ReturnToLobby();
        Me().TouchStage(slot);
        EnterZone();
        EXPECT_EQ(Collections().GetCollectionData(PlateArmor)->IsCompleted(), MyId() == first);
        EXPECT_EQ(StatHistory::Of(eStatType::MaxHP).collections, MyId() == first ? Health : 0);
        ExpectTheServersStats();
    }
    // Makes sure that the loop has ended with the first character, and so has checked the
    // completed side as well.
    EXPECT_EQ(MyId(), first);
}

}
}
