/*
 * Checks how the loaders for shops, trade, crafting, collections, pets and forms index their rows
 * and report bad ones. A test usually sets the tables that a loader refers to, loads the table
 * under test, compares the messages, and then queries the loaders. The order matters, because
 * references are checked against the rows set before. Most bad rows produce just a message, while
 * a repeated key makes the whole load fail with the number of the row.
 */
#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/data/loaders/crafting/LoaderAlchemyAccumulateData.h"
#include "client/data/loaders/crafting/LoaderAlchemyData.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/pet/LoaderPetRewardGroupData.h"
#include "client/data/loaders/pet/LoaderPetRewardListData.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopItemAutoSellGroup.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/data/records/Class.h"
#include "client/data/records/Item.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Stat.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using EconomyTablesTest = TableTest;

}

// Covers three ways to leave something out of the store: a hidden subcategory, a hidden button and
// a fixed product. It also covers the reward checks, which depend on SkipInventory.
TEST_F(EconomyTablesTest, TheCashStoreListsWhatIsNotHidden) {
    using enum eStoreSubCategory;
    constexpr auto Package = eStoreCategory::Package;
    tables.Set<RewardConfirm>({{0}});
    // HideAll removes both the products and the subcategory, while HideButton removes just the
    // subcategory from the list of buttons and keeps its products.
    tables.Set<BMCategoryViewData>({{1, Package, Starter, "", eCategoryViewType::HideAll},
                                    {2, Package, Material, "", eCategoryViewType::HideButton}});
    // Both tables name one product twice, and the lookups settle it differently: the later
    // exchange row wins (item 51), but the earlier pop-up row does (achievement 70).
    tables.Set<BMExchangeData>({{1, 1, 50}, {2, 1, 51}});
    tables.Set<PopUpStoreData>({{1, "", 70, 3}, {2, "", 71, 3}});
    std::vector<BMStoreData> products = {
        {.ID = 1,
         .SalesDecision = 1,
         .StoreCategory = Package,
         .StoreSubCategory = Starter,
         .Android = "gem",
         .IOS = "gem"},
        {.ID = 2, .SalesDecision = 2, .StoreCategory = Package, .StoreSubCategory = Material, .IOS = ""},
        {.ID = 3, .StoreCategory = Package, .StoreSubCategory = Equipment, .Fix = true, .IOS = ""},
        {.ID = 4, .SalesDecision = 1, .StoreCategory = Package, .StoreSubCategory = Container},
        {.ID = 5, .RewardConfirmID = 8, .StoreCategory = eStoreCategory::Summon},
        {.ID = 6, .RewardConfirmID = 9, .SkipInventory = 1},
    };
    tables.Load(products);
    // Product 6 sets SkipInventory, so its reward 9 is looked for among the pet reward groups.
    // Product 5 does not, so its reward 8 is looked for in RewardConfirm, and its Summon category
    // is reported as not matching.
    EXPECT_THAT(tables.Lines(),
                ElementsAre("LoaderBMStoreData!! StoreCategory와 SkipInventory가 일치하지 않음!! BMStoreId(5)",
                            "!!!BMStore(5) - RewardConfirm에 RewardConfirmId(8) 보상 설정 없음!!!",
                            "!!!BMStore(6) - PetRewardGroupData에 RewardConfirmId(9) 보상 설정 없음!!!"));
    const auto& store = Get<LoaderBMStoreData>();
    // Product 1 is gone through HideAll. Product 3 is missing here too and is found among the
    // fixed favorites instead, yet its subcategory Equipment still appears in the list two lines
    // below.
    EXPECT_THAT(Each(store.GetBMStoreDatas(Package, All), &BMStoreData::ID), ElementsAre(2, 4));
    EXPECT_THAT(Each(store.GetBMStoreDatas(Package, Container), &BMStoreData::ID), ElementsAre(4));
    EXPECT_THAT(store.GetBMStoreSubCategoryList(Package).value(), ElementsAre(Equipment, Container));
    EXPECT_THAT(Each(store.GetBMFavoriteFixDatas(), &BMStoreData::ID), ElementsAre(3));
    EXPECT_EQ(store.GetItemIDFromExchangeData(1), 51);
    EXPECT_EQ(store.GetBMIDFromExchangeData(50), 1);
    EXPECT_EQ(store.GetAchievementIdByBMId(3), 70);
    // The stores keep separate keys, so a product found under its Android key is not found under
    // the same key for Pg.
    EXPECT_TRUE(store.GetAndroidBMStoreData("gem") && !store.GetPgBMStareData("gem"));
    // A category without products gives no subcategory list at all, whereas asking for its
    // products gives an empty list and a message.
    EXPECT_FALSE(store.GetBMStoreSubCategoryList(eStoreCategory::Mileage));
    EXPECT_THAT(store.GetBMStoreDatas(eStoreCategory::Mileage, All), IsEmpty());
    EXPECT_EQ(tables.Said(), "###LoaderBMStoreData::GetBMStoreDatas - no such category exists! Mileage");

    // Product 1 already has this iOS key, so the load fails at row 4. Product 1 itself uses "gem"
    // for both Android and iOS without a clash, because a key has to be unique within its own
    // store.
    products[3].IOS = "gem";
    EXPECT_THAT(FailureWith(products), HasSubstr("row 4: an earlier row has the key gem"));
}

// The goods of group 3 break the rules in several ways but still load, so the lookups must cope
// with a repeated item.
TEST_F(EconomyTablesTest, TheGoodsOfAShopDifferAndShareTheirCurrency) {
    tables.Set<ItemData>({{1}, {2}});
    tables.Set<StuffGroup>({{1, 5, 2}, {2, 5, 1}});
    tables.Set<ShopItemAutoSellGroup>({});
    tables.Load<ShopItemData>(
        {{.Id = 1, .GroupId = 3, .ItemId = 2, .BelongType = eBelongType::Guild, .CurrencyType = 1},
         {.Id = 2,
          .GroupId = 3,
          .ItemId = 2,
          .LimitedAbleCount = 5,
          .BelongType = eBelongType::Guild,
          .CurrencyType = 1},
         {.Id = 3, .GroupId = 3, .ItemId = 8, .CurrencyType = 9}});
    // The order shows two passes: first the checks of single rows (2, then 3 twice), then those
    // that compare the rows of a group. Row 2 is a guild item with a limited count, and currency
    // 9, like item 8, is not in ItemData.
    EXPECT_THAT(tables.Lines(), ElementsAre("LoaderShopItemData :: !!! Invalid BelongType !!! Id - 2",
                                            "LoaderShopItemData. 잘못된 itemId 입니다. id:3, itemId:8",
                                            "LoaderShopItemData. 잘못된 CurrencyType 입니다. id:3, CurrencyType:9",
                                            "LoaderShopItemData :: !!! duplicate itemId !!! Id - 2",
                                            "LoaderShopItemData :: !!! different currencyType !!! Id - 3"));
    const auto& goods = Get<LoaderShopItemData>();
    // Rows 1 and 2 both sell item 2 in group 3, and the first one is found.
    EXPECT_EQ(goods.GetShopItemDataByItemId(3, 2)->Id, 1);
    // The argument is an item id, not a row id: row 1 exists, but item 1 serves as the currency
    // and is not sold.
    EXPECT_TRUE(goods.GetIsShopItemData(2) && !goods.GetIsShopItemData(1));
    EXPECT_THAT(Each(Get<LoaderShopItemAutoSellGroup>().GetStuffGroupData(5), &StuffGroup::ItemID), ElementsAre(2, 1));
}

// An item is matched to a trade row by its type together with its class. If its own class has no
// row, the group of that class is tried, and a row with class 0 takes its type whatever the class.
TEST_F(EconomyTablesTest, AnItemIsTradedUnderItsUseClassOrItsClassGroup) {
    using enum eTradeSubGroup;
    using Group = eTradeGroup;
    constexpr auto Book = eItemType::SkillBook;
    // Classes 1 and 101 both belong to Knight, so a book of class 101 can find the trade row
    // written for class 1. Class 77 is left out on purpose of the lookup for item 4.
    tables.Set<UseClassData>(
        {{.UseClassId = 1, .Knight = true}, {.UseClassId = 101, .Knight = true}, {.UseClassId = 4, .Archer = true}});
    tables.Set<ItemData>({{.ItemId = 1, .ItemType = Book, .ClassType = 101, .MoveType = 3},
                          {.ItemId = 2, .ItemType = Book, .ClassType = 1, .MoveType = 2},
                          {.ItemId = 3, .ItemType = Book, .ClassType = 4, .MoveType = 1},
                          {.ItemId = 4, .ItemType = eItemType::Bow, .ClassType = 77, .MoveType = 1},
                          {.ItemId = 5, .ItemType = eItemType::Ring, .ClassType = 1, .MoveType = 1}});
    tables.Set<TradeCategoryString>({{3, "Weapons"}, {305, "Bows"}});
    // The last row repeats the pair of SkillBook and class 1 and also puts Bow under a second
    // group. Both are reported, and the earlier rows stay in force.
    tables.Load<TradeData>({{1, Group::Main},
                            {1, Group::SkillBook, All},
                            {2, Group::SkillBook, SkillBook_Knight, false, 1, Book},
                            {3, Group::Weapon, Bow, false, 0, eItemType::Bow},
                            {4, Group::ETC, Bow, false, 1, Book}});
    EXPECT_THAT(tables.Lines("LoaderTrade"),
                ElementsAre("LoaderTradeData :: ItemType 중복 ItemType:SkillBook, classId:1",
                            "LoaderTradeData :: TradeGroup:ETC/Weapon, TradeSubGroup:Bow 값이 다른 데이타 존재 ",
                            "LoaderTradeData :: Invalid class group. itemId:3, classType:4, classGroup:Archer"));
    const auto& trade = Get<LoaderTradeData>();
    // Item 2 has MoveType 2 and is not traded, while 1 and 3 are. Item 3 finds no row for Archer
    // books, and nothing here takes rings, so item 5 is left out as well.
    EXPECT_THAT(Each(trade.GetTradeDataList(), &TradeItemData::ItemId), ElementsAre(1, 4));
    EXPECT_EQ(trade.GetTradeData(1)->TradeSubGroup, SkillBook_Knight);
    EXPECT_THAT(trade.GetTradeGroupList(), ElementsAre(Group::Main, Group::SkillBook, Group::Weapon, Group::ETC));
    // Within a group, All is kept as an entry of its own. The list over all groups below leaves it
    // out and names Bow once, although two rows have it.
    EXPECT_THAT(*trade.GetTradeSubGroupList(Group::SkillBook), ElementsAre(All, SkillBook_Knight));
    // Main has a row but no subgroups, which gives an empty list. Defense has no row, which gives
    // no list, so callers must tell the two apart.
    EXPECT_TRUE(trade.GetTradeSubGroupList(Group::Main)->empty() && !trade.GetTradeSubGroupList(Group::Defense));
    EXPECT_THAT(trade.GetTradeSubGroupList(), ElementsAre(SkillBook_Knight, Bow));
    // Bow stands under Weapon and then under ETC, and the first row decides. All has no single
    // group and gives nothing.
    EXPECT_EQ(trade.GetTradeGroupBySubGroup(Bow), Group::Weapon);
    EXPECT_FALSE(trade.GetTradeGroupBySubGroup(All));
    // All has no text in the table and adds nothing to the joined string.
    EXPECT_EQ(trade.GetTradeCategoryString(Group::Weapon) + trade.GetTradeCategoryString(Bow) +
                  trade.GetTradeCategoryString(All),
              "WeaponsBows");
}

// A menu category is shown while it has a recipe that is still open. Etc has no recipe and never
// appears in the results.
TEST_F(EconomyTablesTest, ALimitedRecipeStaysOpenForADayAfterItsEnd) {
    using enum eCraftingCategory;
    const DateTime end(2030, 5, 1);
    tables.Set<CraftingCategory>({{1, Weapon, eMainCategoryMenu::Bow},
                                  {2, Event},
                                  {3, Armor},
                                  {4, Weapon, eMainCategoryMenu::Wand},
                                  {5, Etc},
                                  {6, Weapon, eMainCategoryMenu::Bow}});
    // Category 4 has a recipe, but 1 and 6 have none, so Weapon is shown on the strength of one of
    // its three categories.
    tables.Load<CraftingData>({{.Id = 1, .CraftingCategoryId = 4},
                               {.Id = 2,
                                .CraftingCategoryId = 2,
                                .LimitedType = eLimitedType::Period,
                                .CraftStartDate = end,
                                .CraftEndDate = end},
                               {.Id = 3,
                                .CraftingCategoryId = 3,
                                .LimitedType = eLimitedType::World,
                                .CraftEndDate = DateTime(9999, 12, 31)}});
    const auto& menus = Get<LoaderCraftingCategory>();
    // At -100 hours the start date is still ahead, yet Event is listed, so the start does not hide
    // it. At 24 hours the extra day has just run out and still counts.
    for (int hours : {-100, 24}) {
        EXPECT_THAT(menus.GetCraftingTopCategory(end + TimeSpan::FromHours(hours)), ElementsAre(Event, Armor, Weapon));
    }
    EXPECT_THAT(menus.GetCraftingTopCategory(end + TimeSpan::FromHours(25)), ElementsAre(Armor, Weapon));
    // Tags and category lists come from the category rows alone, so they include categories
    // without recipes. Bow appears once as a tag, although categories 1 and 6 share it.
    EXPECT_THAT(menus.GetMainCategoryTags(Weapon), ElementsAre(eMainCategoryMenu::Bow, eMainCategoryMenu::Wand));
    EXPECT_THAT(Each(menus.GetCraftingCategoryList(Weapon, eMainCategoryMenu::Bow), &CraftingCategory::Id),
                ElementsAre(1, 6));
}

// The recipes differ in class, rank, stack size and possible outcomes, so that each query below
// has a reason to pick or refuse one.
TEST_F(EconomyTablesTest, RecipesAreChosenByClassAndRankAndLimitedByTheStack) {
    using enum eItemRank;
    constexpr auto Knight = eCharacterClass::Knight, Wizard = eCharacterClass::Wizard, Archer = eCharacterClass::Archer;
    tables.Set<UseClassData>({{.UseClassId = 1, .Knight = true}, {.UseClassId = 6, .Wizard = true}});
    tables.Set<ItemData>({{.ItemId = 1, .ClassType = 1, .ItemRank = Quality, .Stack = 1},
                          {.ItemId = 2, .ClassType = 1, .ItemRank = Epic, .Stack = 100},
                          {.ItemId = 3, .ClassType = 6, .ItemRank = Normal, .Stack = 100}});
    tables.Set<CraftingCategory>({{7}});
    // This line has material group 0, and the recipes that name no group draw no message. Recipe 5
    // names group 2, which is missing.
    tables.Set<CraftingMaterial>({{1, 0, 1}});
    tables.Load<CraftingData>({
        {.Id = 1, .CraftingCategoryId = 7, .CraftingItemID = 1},
        {.Id = 2, .CraftingCategoryId = 7, .CraftingItemID = 2, .CraftingItemCount = 3, .FailCraftingItemID = 1},
        {.Id = 3, .CraftingCategoryId = 7, .CraftingItemID = 2, .FailCraftingItemID = 1, .CraftingGreatProp = 5},
        {.Id = 4, .CraftingCategoryId = 7, .UseClassId = 6, .CraftingItemID = 3, .CraftingItemCount = 1},
        {.Id = 5, .CraftingCategoryId = 8, .CraftingItemID = 9, .GreatCraftingItemID = 10, .MaterialGroupId = 2},
    });
    EXPECT_THAT(
        tables.Lines(),
        ElementsAre("CraftingCategory(8)의 데이터가 존재하지 않음.",
                    "CraftingData의 MaterialGroupId(2)가 CraftingMaterial 테이블에 존재하지 않음.",
                    "CraftingData 의 CraftingItemID 의 아이템 정보가 ItemData에 없습니다. id:5, CraftingItemID:9",
                    HasSubstr("id:5, GreatCraftingItemID:10")));
    const auto& recipes = Get<LoaderCraftingData>();
    // A Wizard gets recipe 4, the first that suits the class. Nothing here is made for an Archer,
    // who gets the first recipe of the category instead of none.
    EXPECT_EQ(recipes.FindCategoryFirstItem(7, Wizard)->Id, 4);
    EXPECT_EQ(recipes.FindCategoryFirstItem(7, Archer)->Id, 1);
    // Without isBest the worn rank leads to the next better item: Normal gives the Quality recipe
    // 1, and Quality the Epic recipe 2. Myth has nothing above it here and gets 2 as well. For the
    // Wizard the answer is a row with Id 0, which callers must take as not found.
    for (auto [worn, isBest, who, id] : {std::tuple{Normal, false, Knight, 1},
                                         {Quality, false, Knight, 2},
                                         {Myth, false, Knight, 2},
                                         {Normal, true, Knight, 2},
                                         {Normal, true, Wizard, 0}}) {
        EXPECT_EQ(recipes.FindCraftingItem(7, worn, isBest, who).Id, id);
    }
    // Recipe, count, whether one request may, and the slots that it needs.
    const int cases[][4] = {{1, 500, true, 500}, {2, 33, true, 2},  {2, 34, false, 2},
                            {2, 1, true, 1},     {3, 2, false, 2},  {3, 5, false, 3},
                            {4, 2, true, 1},     {5, 1, false, -1}, {6, 0, false, -1}};
    for (auto [id, count, may, slots] : cases) {
        EXPECT_EQ(recipes.CheckCraftingMaxCount(id, count), may) << id;
        EXPECT_EQ(recipes.GetItemCraftingNeedInventCount(id, count), slots) << id;
    }
}

// A line holds up to two materials and numbered pairs of substitutes, and places left at their
// default are skipped.
TEST_F(EconomyTablesTest, AMaterialLineTakesPairsAndSubstitutes) {
    tables.Set<ItemData>({{1}, {2}, {3}, {4}, {5}});
    tables.Load<CraftingMaterial>({
        {.Id = 1,
         .MaterialGroupId = 7,
         .MaterialId02 = 1,
         .ChangeMaterialId101 = 2,
         .ChangeMaterialId102 = 3,
         .ChangeMaterialId302 = 4,
         .MaterialIdCount = 10,
         .LinkChangeCrafting101 = 20,
         .LinkChangeCrafting301 = 40},
        {.Id = 2, .MaterialGroupId = 8, .MaterialId01 = 1, .ChangeMaterialId201 = 4, .LinkChangeCrafting201 = 41},
        {.Id = 3,
         .MaterialGroupId = 7,
         .MaterialId01 = 4,
         .MaterialId02 = 9,
         .ChangeMaterialId102 = 4,
         .MaterialIdCount = 30},
    });
    // Both lines of group 7 take item 4.
    EXPECT_THAT(tables.Lines(), ElementsAre("CraftingMaterial. Id(1)에 중복된 materialId가 있습니다.",
                                            "CraftingMaterial. materialItemId(9)가 ItemData에 없습니다.",
                                            "CraftingMaterial. Id(3)에 중복된 materialId가 있습니다."));
    const auto& materials = Get<LoaderCraftingMaterial>();
    EXPECT_THAT(materials.GetMaterialItemIdList(7), ElementsAre(1, 2, 3, 4, 4, 9, 4));
    // One substitute is taken from each pair: 2 from the pair 2 and 3, and 4 from the last pair,
    // whose first place is empty. Item 3 is reached through GetSecondMaterialItemId instead.
    EXPECT_THAT(materials.GetChangeMaterialList(7, 1), ElementsAre(2, 4));
    EXPECT_THAT(materials.GetChangeMaterialList(8, 1), ElementsAre(4));
    // Item 2 is itself a substitute in group 7 and has no substitutes of its own.
    EXPECT_THAT(materials.GetChangeMaterialList(7, 2), IsEmpty());
    // The answer has one group for each line that takes item 4, so group 7 appears twice.
    EXPECT_THAT(materials.GetCraftingMaterialList(4), ElementsAre(7, 8, 7));
    EXPECT_EQ(materials.GetCraftingMaterialLink(4), 40);
    EXPECT_EQ(materials.GetCraftingMaterialCount(7, 9), 30);
    EXPECT_EQ(materials.GetSecondMaterialItemId(7, 2), 3);
    // The order of the items does not matter. Item 5 exists but belongs to nothing in group 8, and
    // one such item is enough to refuse.
    EXPECT_TRUE(materials.IsMaterialVerify(8, {4, 1}) && !materials.IsMaterialVerify(8, {4, 5}));
}

// Unlike most tables here, both alchemy tables drop a bad row after reporting it, so it is missing
// from the lists.
TEST_F(EconomyTablesTest, AlchemyLeavesOutWhatDoesNotFit) {
    // Row 2 is dropped because its 10 points do not exceed those of row 1, and row 3 because step
    // 4 comes too early. Row 4 with step 3 is kept, although the row with step 2 was dropped.
    tables.Set<AlchemyAccumulateData>({{1, 1, 10, {1, 2}}, {2, 2, 10, {1, 2}}, {3, 4, 40, {1, 2}}, {4, 3, 20, {1, 2}}});
    tables.Load<AlchemyData>(
        {{1, {}, {0, 100}}, {2, {}, {101, 300}}, {3, {}, {301, 300}}, {4, {}, {7}}, {5, {}, {0, 300}}});
    EXPECT_THAT(tables.Lines(),
                ElementsAre("Id[2], AlchemyAcummulatePoint 오류 : 10", "Id[3], RewardStep 단계 오류 : 4",
                            "Id[3], AlchemyPointRange[] 범위 오류 : min(301) ~ max(300)",
                            "Id[4], AlchemyPointRange[] 갯수 오류 : lenght(1)"));
    const auto& ranges = Get<LoaderAlchemyData>();
    EXPECT_THAT(Each(ranges.GetAlchemyDataList(), &AlchemyData::Id), ElementsAre(1, 2, 5));
    // Rows 2 and 5 both reach 300, and the first to reach the maximum keeps its id.
    EXPECT_EQ(std::pair(ranges.maxAlchemyPoint, ranges.maxAlchemyPointDataId), std::pair(300, 2));
    EXPECT_THAT(Each(Get<LoaderAlchemyAccumulateData>().GetAlchemyAccumulateData(), &AlchemyAccumulateData::Id),
                ElementsAre(1, 4));
}

// Collections are indexed by type and by the items or pets they ask for, with the same numbers
// used for both kinds.
TEST_F(EconomyTablesTest, CollectionsAreFoundByWhatTheyAskFor) {
    using enum eCollectionType;
    tables.Set<ItemData>({{1}, {2}});
    tables.Set<PetData>({{1}});
    tables.Set<StatGroupData>({{0}});
    // Item 1 stands in places 1, 5 and 6. Places 1 and 6 also share their enchant level, which is
    // reported separately, while place 5 differs by its 7.
    tables.Set<CollectionItemData>({{.Id = 1,
                                     .CollectionItemId1 = 1,
                                     .CollectionItemId2 = 2,
                                     .CollectionItemId5 = 1,
                                     .CollectionItemId6 = 1,
                                     .CollectionItemEnchant5 = 7},
                                    {2, 1, 2},
                                    {3}});
    tables.Load<CollectionData>({{1, Item, eCategoryType::Rare, "", 1},
                                 {2, Pet, eCategoryType::Epic, "", 2},
                                 {3, EnchantFail, eCategoryType::Normal, "", 2},
                                 {4, Item, eCategoryType::Rare, "", 9}});
    const std::string noItems =
        "CollectionData - CollectionItemDataId에 해당하는 CollectionItemData가 존재하지 않음. Id:4, "
        "CollectionItemDataId[9]";
    const std::string noPet =
        "CollectionData - CollectionItemId 데이터가 유효하지 않음 Id:2, CollectionType:Pet, ItemId:2";
    const std::string repeat = "콜렉션이 중복된 ItemId가 존재합니다 collectionId : 1, ItemId : 1";
    // The repeat is listed twice because places 5 and 6 each repeat place 1. Other messages are
    // allowed, so this checks neither their number nor their order.
    EXPECT_THAT(tables.Lines(), testing::IsSupersetOf(std::vector<std::string>{
                                    noItems, noPet, repeat, repeat,
                                    "CollectionItemData - 중복된 CollectionItemId, CollectionItemEnchant : 1",
                                    "CollectionItemData - CollectionItemEnhant의 정보가 없음 Id:3"}));
    // The list holds the levels of the filled places 1, 2, 5 and 6, so an index in it is not a
    // place number.
    EXPECT_THAT(Get<LoaderCollectionItemData>().GetCollectionItemEnchantList(1), ElementsAre(0, 0, 7, 0));
    const auto& collections = Get<LoaderCollectionData>();
    auto ids = [](const RowList<CollectionData>& rows) { return Each(rows, &CollectionData::Id); };
    // Collection 3 is of type EnchantFail and also counts as an Item collection, but the reverse
    // does not hold.
    EXPECT_THAT(ids(collections.GetTypeTotalList(Item)), ElementsAre(1, 3, 4));
    EXPECT_THAT(ids(collections.GetTypeTotalList(EnchantFail)), ElementsAre(3));
    EXPECT_THAT(collections.GetTypeCategoryList(Item), ElementsAre(eCategoryType::Rare, eCategoryType::Normal));
    // Collection 1 asks for item 1 three times and is returned three times, so callers must expect
    // repeats. Pet 1 in the next check leads to another collection, although the number is the
    // same.
    EXPECT_THAT(ids(collections.GetCollectionDataList(EnchantFail, 1)), ElementsAre(1, 1, 1, 3));
    EXPECT_THAT(ids(collections.GetCollectionDataList(Pet, 1)), ElementsAre(2));
}

// Row 4 claims level 4 but is the third row of group 5. It is reported, and from then on it
// answers for level 3.
TEST_F(EconomyTablesTest, APetsLevelIsItsPlaceInTheGroup) {
    tables.Load<PetLevelData>({{1, 1, 5}, {2, 1, 6}, {3, 2, 5}, {4, 4, 5}});
    EXPECT_EQ(tables.Said(), "PetLevelData.Level 레벨이 일률적이지 않음 id:4, level:4, idx:3");
    const auto& levels = Get<LoaderPetLevelData>();
    EXPECT_EQ(levels.GetMaxLevel(5), 3);
    EXPECT_EQ(levels.GetLevelData(5, 3)->Id, 4);
    // Levels start at 1, so both 0 and one past the last give nothing.
    EXPECT_FALSE(levels.GetLevelData(5, 0) || levels.GetLevelData(5, 4));
    // The last argument shifts the start: from level 2, -1 gives places 1 and 2, and 0 gives
    // places 2 and 3.
    EXPECT_THAT(Each(levels.GetLevelDataListFromLevel(5, 2, -1), &PetLevelData::Id), ElementsAre(1, 3));
    EXPECT_THAT(Each(levels.GetLevelDataListFromLevel(5, 2, 0), &PetLevelData::Id), ElementsAre(3, 4));
    EXPECT_THAT(levels.GetLevelDataListFromLevel(5, 4, 0), IsEmpty());
}

// Checks that draws, mixes and rewards refer to existing pets and lists. The bad references are
// reported, and the tables can still be queried.
TEST_F(EconomyTablesTest, DrawsAndSummonsOfferPetsThatExist) {
    tables.Set<PetData>({{.Id = 1, .PetStatusEffectId = 30, .SkillNeedItemId = 8}});
    tables.Set<PetMixData>({{1, eItemRank::Rare, 4, {1, 2}, {5}, {1, 2}}});
    tables.Set<PetMixdrawData>({{5, 3}});
    // PetId03 is left empty between filled places. The list comes out with two entries, not three,
    // and PetId04 draws no message about its missing rate.
    tables.Set<PetRewardListData>(
        {{.PetRewardListId = 1, .PetId01 = 1, .PetId02 = 9, .PetId04 = 1, .PetId01Rate = 5}, {2}});
    tables.Set<PetRewardGroupData>({{.PetRewardGroupId = 1,
                                     .PetRewardCount = 11,
                                     .PetRewardListId01 = 2,
                                     .PetRewardListId02 = 3,
                                     .PetRewardListId01Rate = 1},
                                    {2}});
    tables.Load<PetRedrawData>({{1, 3, 3, 0, 0, {1}}, {2, 3, 1, 0, 0, {1, 7}}});
    // List 3 and pet 9 are each reported twice, once as missing and once for a rate of 0, because
    // the two checks do not depend on each other.
    EXPECT_THAT(tables.Lines(),
                ElementsAre("LoaderPetData(). 없는 Skill Need Item Id 입니다. id:1, SkillNeedItemId:8",
                            "MixSelectGroupId와 MixSelectRate의 개수가 일치하지 않음 id:1, MixSelectGroupId의 길이:2, "
                            "MixSelectRate의 길이: 1",
                            "PetMixdrawData.PetId 목록이 존재하지 않음 - Id:5",
                            "PetRedrawData.PetId 유효하지 않은 petId가 존재함 - Id:2, petId:7",
                            "PetRewardGroup(1) - PetRewardList(3)의 데이터가 존재하지 않음",
                            "PetRewardGroup(1) - PetRewardListId(3)의 Pet Reward List Rate가 0 입니다. ",
                            "PetRewardList(1) - PetRewardList(9)의 데이터가 존재하지 않음",
                            "PetRewardList(1) - PetRewardList(9)의 Rate가 0 입니다."));
    EXPECT_TRUE(Get<LoaderPetData>().IsPetBuffActivate(30));
    // Group 3 has rows for counts 3 and 1, and the largest count is the answer whatever their
    // order.
    EXPECT_EQ(Get<LoaderPetRedrawData>().GetPetRedrawMaxCount(3), 3);
    EXPECT_EQ(Get<LoaderPetRedrawData>().GetPetRedrawData(3, 1)->Id, 2);
    EXPECT_EQ(Get<LoaderPetRewardListData>().GetPetRewardListData(1)->size(), 2);
    EXPECT_EQ(Get<LoaderPetRewardGroupData>().GetPetRewardListInfoData(1)->petRewardCount, 11);
    // Reward group 2 has a row but names no lists, and it is answered like a group that does not
    // exist.
    EXPECT_FALSE(Get<LoaderPetRewardGroupData>().GetPetRewardListInfoData(2));
    // A redraw row is found by group and count together, so repeating both fails the load.
    EXPECT_THAT(FailureWith<PetRedrawData>({{1, 3, 1}, {2, 3, 1}}), HasSubstr("row 2"));
}

// A form is the pair of record group and class. Knight may occur in groups 10 and 11, but moving
// row 3 into group 10 repeats the Knight of row 1, and the load fails.
TEST_F(EconomyTablesTest, AFormHasOneRowForEachClass) {
    using enum eCharacterClass;
    std::vector<MorphData> rows = {{.Id = 1, .MorphRecordGroupId = 10, .ClassType = Knight},
                                   {.Id = 2, .MorphRecordGroupId = 10, .ClassType = Archer},
                                   {.Id = 3, .MorphRecordGroupId = 11, .ClassType = Knight}};
    tables.Load(rows);
    EXPECT_EQ(Get<LoaderMorphData>().GetMorphData(10, Archer)->Id, 2);
    EXPECT_THAT(Each(Get<LoaderMorphData>().GetMorphDataList(Knight), &MorphData::Id), ElementsAre(1, 3));
    rows[2].MorphRecordGroupId = 10;
    EXPECT_THAT(FailureWith(rows), HasSubstr("row 3: an earlier row has the key Knight"));
}

}
