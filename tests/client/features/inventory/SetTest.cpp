// What a player sees of a set of items while putting its parts on and taking them off.

#include "client/features/inventory/detail/UIPopupSetItem.h"
#include "client/ui/UIManager.h"
#include "engine/content/ContentFaults.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Hands an item to the set popup and reads the scene back as short strings, so that one comparison
// covers a whole row of markers or cards. Switch wears or removes a part through the bag and waits
// for the reply; Parts and Steps then look at what is displayed. In the first test the popup gets
// no call after a Switch, so it has to follow the bag by itself.
constexpr int SetHelmet = 211;
constexpr int SetArmor = 212;
constexpr int SetGloves = 213;
constexpr int Elixir = 409;

class SetTest : public BagWorld {
protected:
    static Ref<UIPopupSetItem> Popup() { return UIManager::Instance().GetActiveUI<UIPopupSetItem>(); }

    void Show(const ItemPtr& item) {
        UIManager::Instance().ShowUI<UIPopupSetItem>([item](UIPopupSetItem& popup) { popup.SetData(item); });
        Me().Wait(0.5);
    }

    // Puts it on, or takes it off.
    void Switch(int itemId) {
        // Kept from before the request, since the wait ends once the state differs from it. That
        // lets one method serve both directions.
        bool isWorn = First(itemId)->IsEquipedItem();
        Bag().UseItem(First(itemId), false);
        Me().Await("the reply", [&] { return First(itemId)->IsEquipedItem() != isWorn; });
        Me().Wait(0.5);
    }

    // The parts that are marked as worn.
    static std::string Parts() {
        std::string parts;
        for (int i = 1; i <= 6; ++i) {
            // Places beyond the size of the set are inactive and leave no trace, so a set of five
            // gives five entries. With the gloves alone, the third part, that is two dashes, the
            // name and two dashes.
            if (!Popup()->Element(Format("btn_partitem_{0}", i))->IsActive()) continue;
            bool isMarked = Popup()->Element(Format("obj_setmark_{0}", i))->IsActive();
            parts += isMarked ? Popup()->Element<Label>(Format("txt_partitemname_{0}", i))->Text() + " " : "- ";
        }
        return parts;
    }

    static std::vector<Ref<UICardSetItemStat>> Cards() {
        return Popup()->Element("obj_setstatcontent")->FindAll<UICardSetItemStat>();
    }

    // Of each step the markers, then the stats if it has been reached.
    static std::string Steps() {
        std::string steps;
        for (const Ref<UICardSetItemStat>& card : Cards()) {
            for (int i = 1; i <= 6; ++i) {
                Ref<Toggle> marker = card->Element<Toggle>(Format("tgl_count_{0}", i));
                if (marker->Object().IsActive()) steps += marker->IsOn() ? 'o' : '.';
            }
            // The colour of the title tells whether a step is reached, and only then are its stats
            // read. With two parts worn, the cards for two, three and five parts read "oo +5; oo.;
            // oo...; ".
            bool isLit = card->Element<Label>("txt_setitemtitle")->GetColor() ==
                         card->GetUIEventObjectMetaColor("settitlecolor");
            for (int i = 1; isLit && i <= 3; ++i) {
                Ref<Label> value = card->Element<Label>(Format("txt_statvalue_{0}", i));
                if (value->Object().IsActive()) steps += " " + value->Text();
            }
            steps += "; ";
        }
        return steps;
    }
};

TEST_F(SetTest, ThePopupFollowsWhatIsWorn) {
    Show(First(SetHelmet));
    EXPECT_EQ(Parts(), "- - - - - ") << "the set has five parts";
    EXPECT_EQ(Steps(), "..; ...; .....; ");
    EXPECT_FALSE(Newcomer::Sees("obj_setline"));
    std::vector<Ref<UICardSetItemStat>> cards = Cards();
    std::string armor = Localization::Get("Part_Armor");
    std::string gloves = Localization::Get("Part_Gloves");

    Switch(SetGloves);
    EXPECT_EQ(Parts(), Format("- - {0} - - ", gloves));
    EXPECT_EQ(Steps(), "o.; o..; o....; ");
    EXPECT_TRUE(Newcomer::Sees("obj_setline"));
    Switch(SetArmor);
    EXPECT_EQ(Parts(), Format("- {0} {1} - - ", armor, gloves));
    EXPECT_EQ(Steps(), "oo +5; oo.; oo...; ");
    Switch(SetHelmet);
    EXPECT_EQ(Steps(), "oo +5; ooo +8 +40; ooo..; ");
    Switch(SetGloves);
    EXPECT_EQ(Parts(), Format("{0} {1} - - - ", Localization::Get("Part_Helmet"), armor));
    EXPECT_EQ(Steps(), "oo +5; oo.; oo...; ");
    EXPECT_EQ(Cards(), cards) << "the cards are kept";
}

TEST_F(SetTest, APartTellsWhichItemsCount) {
    Show(First(SetHelmet));
    auto tooltip = [&](const char* part) {
        Me().Push(part);
        return SceneObject::FindActive("lbl_tooltip")->Get<Label>()->Text();
    };
    Switch(SetHelmet);
    EXPECT_EQ(tooltip("btn_partitem_2"), First(SetArmor)->GetNameLocalized());
    Me().Push("txt_setitemtitle");
    // The name of a worn item comes in a colour, that of the armor above comes plain, as only the
    // helmet is on.
    EXPECT_EQ(tooltip("btn_partitem_1"), Format("<color=#3E78C7>{0}</color>", First(SetHelmet)->GetNameLocalized()));
}

TEST_F(SetTest, CardsThatLoadLateAreShownOnce) {
    // While the cards are held back, the popup is filled, changed and given another part of the
    // same set. The loads of those rounds must not add up: three cards are expected, however often
    // they were asked for.
    game->content.Faults().Hold("UI/Inventory/UICardSetItemStat");
    Show(First(SetHelmet));
    Switch(SetHelmet);
    Popup()->SetData(First(SetArmor));
    EXPECT_EQ(Steps(), "");
    game->content.Faults().Clear();
    Me().Wait(0.5);
    EXPECT_EQ(Steps(), "o.; o..; o....; ");
}

TEST_F(SetTest, ItClosesForAnItemWithoutASet) {
    Show(First(SetHelmet));
    Popup()->SetData(First(Elixir));
    Me().Wait(0.2);
    EXPECT_FALSE(Popup());
    Show(nullptr);
    EXPECT_FALSE(Popup());
}

}
}
