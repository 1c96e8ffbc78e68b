// What stands beside the collections: how many are complete, what they add, and all about one item.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/UITradeWindow.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/collections/CollectionWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;

// Checks the panel beside the list of collections: the counts of what is complete, the summed
// bonuses, and the details of one item with its buttons. Each test opens the window with Show(),
// feeds the panel by a packet, by stored progress, by a touch or by a direct call, and reads back
// texts, fills and visible elements. Info() looks the panel up in the open window, so Show() has
// to come first. Changed table rows decide in some tests which button or window may appear.
class CollectionInfoTest : public CollectionWorld {
protected:
    // Rows of ItemData.
    static constexpr int Sword = 111;
    static constexpr int BrokenBlade = 122;
    // One of the items that GuardBlades needs at level 3; the window tests use the same name for
    // item 112.
    static constexpr int GreatSword = 132;

    static UICollectionInfo& Info() { return *Window()->Element<UICollectionInfo>("obj_collecinfocontent"); }

    // The window is open, and the server has told of these complete collections and so many items.
    void Have(std::vector<int32_t> completed, int items) {
        SC_CollectionInfo info{.result = ePacketCommonResult::Success, .completedCollectionIdList = completed};
        info.materialCountList = {{eCollectionType::Item, items}};
        Tell(info);
    }
    static std::vector<std::string> Texts(const std::vector<std::string>& labels) {
        std::vector<std::string> texts;
        for (const std::string& label : labels) texts.push_back(TextIn(Info(), label));
        return texts;
    }
    void ShowItem(int itemId, int level, CollectionMaterial::eState state) {
        // The state is handed over as given, so no item has to lie in the bag. Blades is named as
        // the collection even for items that it does not need.
        Info().SetCollectionItemInfo({Blades, {itemId, level}, state});
        Me().Wait(0.1);
    }
};

TEST_F(CollectionInfoTest, CountsWhatIsComplete) {
    Show();
    // One of six, of five and of one, and one that was open for a time only.
    Have({Blades, 1602, 1401, Festival}, 34);
    // Four collections are reported but three are counted, as Festival does not count. Percentages
    // are cut, not rounded: 3 of 19 is 15.8% and shows as 15%, 34 of 67 is 50.7% and shows as 50%.
    EXPECT_THAT(Texts({"obj_completpercenttext", "obj_completcountText", "obj_registrationItempercenttext",
                       "obj_registrationItemcountText"}),
                ElementsAre("15%", "3/19", "50%", "34/67"));
    EXPECT_THAT(Texts({"obj_completnomaltext", "obj_completqualitytext", "obj_completraretext", "obj_completepictext",
                       "obj_completlegendarytext"}),
                ElementsAre("16%", "0%", "20%", "0%", "100%"));
    EXPECT_FLOAT_EQ(Info().Element<Image>("obj_rareitemrate")->Fill(), 0.2f);

    // The colour depends on the share: 13 of 67 is 19.4% and 14 is 20.9%, and the colour changes
    // between them. 54 is 80.6% and already has the colour of a full circle.
    const struct {
        int items;
        const char* color;
    } cases[] = {{0, "#17a1b5"}, {13, "#17a1b5"}, {14, "#1e9621"}, {34, "#daa820"}, {54, "#c83c31"}, {67, "#c83c31"}};
    Ref<Image> circle = Info().Element<Image>("obj_registrationitemcirclerate");
    for (const auto& [items, color] : cases) {
        Have({}, items);
        EXPECT_FLOAT_EQ(circle->Fill(), items / 67.0f);
        EXPECT_EQ(circle->GetColor(), *Color::Parse(color)) << items;
    }

    // Nothing is of no type.
    Info().SetCollectionType({});
    // With a total of zero the share has to come out as 0%, although there is nothing to divide
    // by.
    EXPECT_THAT(Texts({"obj_completpercenttext", "obj_completcountText", "obj_completnomaltext"}),
                ElementsAre("0%", "0/0", "0%"));
    EXPECT_EQ(circle->Fill(), 0);
    EXPECT_FALSE(Info().Element("obj_epic")->IsActive());
    EXPECT_TRUE(Info().Element("obj_rare")->IsActive());
}

TEST_F(CollectionInfoTest, AddsUpTheBonuses) {
    Show();
    Push("btn_effectinfo");
    EXPECT_TRUE(Info().Element("obj_noteffect")->IsActive());

    // Both add HP. That of broken items is not counted.
    Progress({Complete(Blades), Complete(1201), Complete(1202), Complete(1601)});
    Push("btn_effectinfo");
    EXPECT_FALSE(Info().Element("obj_noteffect")->IsActive());
    std::vector<std::string> bonuses;
    for (const Ref<UICardCollectionEffectInfo>& card :
         Info().Element("obj_effectcontent")->FindAll<UICardCollectionEffectInfo>()) {
        bonuses.push_back(TextIn(*card, "obj_effectvaluetext"));
    }
    // The match is exact and ordered, so HP split over two lines, or a further line from 1601,
    // would fail.
    EXPECT_THAT(bonuses, ElementsAre("+110", "+6", "+2.5%"));
}

TEST_F(CollectionInfoTest, ButtonsSuitTheItem) {
    using enum CollectionMaterial::eState;
    Show();
    const struct {
        CollectionMaterial::eState state;
        const char* usable;
    } cases[] = {{Registrable, "register"}, {OtherLevel, "trade"}, {Missing, "trade"}, {Collected, "none"}};
    for (const auto& [state, usable] : cases) {
        ShowItem(Sword, 1, state);
        // Names of usable buttons are appended to this. For a collected item it starts as "none",
        // so a button that could still be pushed would give "noneregister" and fail.
        std::string text = state == Collected ? "none" : "";
        for (auto [key, name] :
             {std::pair("btn_itemregister", "register"), std::pair("btn_itemtradesearch", "trade")}) {
            Ref<Button> button = Info().Element<Button>(key);
            // Unless the item is collected both buttons stay visible, and the one that does not
            // suit is only disabled.
            EXPECT_EQ(button->Object().IsActive(), state != Collected);
            if (button->Object().IsActive() && button->IsInteractable()) text += name;
        }
        EXPECT_EQ(text, usable);
        EXPECT_EQ(Info().Element("obj_completedimage")->IsActive(), state == Collected);
    }
    // It cannot be traded.
    SetItem(Sword, &ItemData::MoveType, 0);
    ShowItem(Sword, 1, Missing);
    EXPECT_FALSE(Info().Element("btn_itemtradesearch")->IsActive());
}

TEST_F(CollectionInfoTest, TellsAboutTheItem) {
    Show();
    ShowItem(GreatSword, 3, CollectionMaterial::eState::Missing);
    // The level is put before the name only if it is above zero; the broken blade below, at level
    // 0, has the bare name.
    EXPECT_EQ(TextIn(Info(), "obj_materialitemtext"), "+3 " + InstanceItem(GreatSword, 1).GetNameLocalized());
    EXPECT_TRUE(Info().Element("btn_safetyenchanticon")->IsActive());
    EXPECT_TRUE(Info().Element("card_stats")->IsActive());
    // Broken items can't be enchanted.
    ShowItem(BrokenBlade, 0, CollectionMaterial::eState::Missing);
    EXPECT_EQ(TextIn(Info(), "obj_materialitemtext"), InstanceItem(BrokenBlade, 1).GetNameLocalized());
    EXPECT_FALSE(Info().Element("btn_safetyenchanticon")->IsActive());
}

TEST_F(CollectionInfoTest, AnItemCanBeShownAgain) {
    Show();
    // Each round taps the same slot after the details were left in another way, so a slot that
    // stayed selected would not open them again. The message names the button pushed next; the one
    // at fault is that of the round before.
    for (const char* other : {"btn_statusInfo", "btn_effectinfo", "btn_itemdetailsclose"}) {
        Me().Tap(*Card(Blades).Element<Rectangle>("obj_item0"));
        Me().Wait(0.3);
        EXPECT_TRUE(Info().Element("_obj_collectioniteminfo")->IsActive()) << "before " << other;
        Push(other);
        EXPECT_FALSE(Info().Element("_obj_collectioniteminfo")->IsActive());
    }
}

TEST_F(CollectionInfoTest, AnItemIsLookedForAtTheExchange) {
    auto search = [this] {
        Show();
        ShowItem(GreatSword, 3, CollectionMaterial::eState::Missing);
        Push("btn_itemtradesearch");
        Me().Wait(0.5);
        return static_cast<bool>(UIManager::Instance().GetActiveUI<UITradeWindow>());
    };
    EXPECT_TRUE(search());
    UIManager::Instance().CloseScreenUI();
    Me().Wait(0.5);
    // The player is below level 99, so the exchange stays shut in the second search.
    tables.Set(DataManager::Get<LoaderConstantConfig>().Expect("TradeUnlockLevel").Value1, 99);
    EXPECT_FALSE(search());
    // The collection window is expected to be gone even though the exchange did not open.
    EXPECT_FALSE(Window());
}

}
}
