// What narrows the list of collections: the kind of bonus, and the name of an item.

#include <string>

#include <gtest/gtest.h>

#include "client/core/text/Localization.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/collections/UICardCollectInfo.h"
#include "client/features/collections/UIPopupCollectionSearch.h"
#include "engine/ui/InputField.h"
#include "tests/client/Happened.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/collections/CollectionWorld.h"

namespace vanta {
namespace {

// Checks how the list of collections is narrowed, by an item name typed into a popup or by a kind
// of bonus, and how it becomes whole again. Search() opens the popup from the window and types;
// btn_OK then either keeps the popup open or closes it and applies the text. The tests compare the
// size of the list with its size before, and the search text with the hint shown when nothing is
// searched for. The last two tests do without the window and check filter names and a single card.
class CollectionSearchTest : public CollectionWorld {
protected:
    // Empty once the popup has closed, which the tests use as the sign that a text was accepted.
    // Suggestions() dereferences it, so it may be called only while the popup is open.
    static Ref<UIPopupCollectionSearch> Popup() { return UIManager::Instance().GetActiveUI<UIPopupCollectionSearch>(); }
    static ReusableScrollRect& Suggestions() { return *Popup()->Element<ReusableScrollRect>("scrollView"); }
    static std::string Searched() { return TextIn(*Window(), "obj_searchtext"); }

    // The search is open, and has been given this text.
    void Search(const std::string& text) {
        Push("btn_searchitem");
        Me().Wait(0.5);
        Me().Type(text);
        // Gives the suggestions time to follow the typed text before a test reads them.
        Me().Wait(0.3);
    }
};

TEST_F(CollectionSearchTest, AnItemIsFoundByItsName) {
    Show();
    size_t all = Listed().size();
    std::string hint = Localization::Get("UI_ItemCollection_Search");
    EXPECT_EQ(Searched(), hint);

    // It has 33 characters, 30 of them not blanks, and is still accepted; with "4" added it is
    // refused. At the other end, a single character between blanks is refused too.
    const std::string long30 = "123456789 123456789 123456789 123";
    const struct {
        std::string text;
        // The popup stays, and says how long the text may be.
        bool isRefused;
    } cases[] = {{"", true}, {" 경 ", true}, {long30 + "4", true}, {long30, false}, {"qqq", false}};
    for (const auto& [text, isRefused] : cases) {
        SCOPED_TRACE(text);
        Search(text);
        Me().Push("btn_OK");
        Me().Wait(0.1);
        // A wrong outcome ends the test here, because the next lines and rounds rely on the popup
        // being open or closed as expected. A refused popup has to be closed by hand before the
        // next search.
        ASSERT_EQ(static_cast<bool>(Popup()), isRefused);
        if (isRefused) {
            AwaitText("SystemMessage_402");
            Popup()->Close();
            Me().Wait(0.3);
        }
        // Nothing has such a name.
        EXPECT_EQ(Listed().size(), all);
        // The hint stays after a refusal and also after an accepted text that matches no item.
        EXPECT_EQ(Searched(), hint);
    }

    Search("경비병");
    EXPECT_GT(Suggestions().GetDataList().size(), 1u);
    // No suggestion is chosen, so the part of a name is searched for as typed and may match
    // several items.
    Me().Push("btn_OK");
    Me().Wait(0.5);
    EXPECT_EQ(Searched(), "경비병");
    size_t found = Listed().size();
    EXPECT_LT(found, all);
    Push("btn_setupreset");
    EXPECT_EQ(Listed().size(), all);
    EXPECT_EQ(Searched(), hint);
}

TEST_F(CollectionSearchTest, AChosenNameIsSearchedForAlone) {
    Show();
    Search("경비병");
    // Copied before the tap, since choosing a suggestion empties the list it comes from.
    std::string chosen = Suggestions().GetDataList()[0].Get<AutocomplateObject>()->name;
    Me().Tap(*Suggestions().GetSlot(0));
    Me().Wait(0.5);
    EXPECT_EQ(Popup()->Element<InputField>("obj_input")->Text(), chosen);
    // Filling the field with the chosen name must not bring up suggestions anew.
    EXPECT_TRUE(Suggestions().GetDataList().empty());
    Me().Push("btn_OK");
    Me().Wait(0.5);
    EXPECT_EQ(Searched(), chosen);
}

TEST_F(CollectionSearchTest, AnEmptiedFieldSuggestsNothing) {
    Show();
    Search("경비병");
    Popup()->Element<InputField>("obj_input")->SetText("");
    Me().Wait(0.3);
    EXPECT_FALSE(Suggestions().IsActiveAndEnabled());
    Me().Push("btn_OK");
    Me().Wait(0.1);
    EXPECT_TRUE(Popup());
}

TEST_F(CollectionSearchTest, OneFilterIsChosenAtATime) {
    Show();
    size_t all = Listed().size();
    // Opens the choice of filters and joins the names of all toggles that are on. Two at once
    // would give a joined name that equals neither expected one. The choice stays open, which the
    // next push of a toggle needs.
    auto chosen = [this] {
        Push("btn_collectioneffectfilter");
        std::string keys;
        for (const Ref<Toggle>& toggle : Window()->Element("tgg_effects")->FindAll<Toggle>()) {
            if (toggle->IsOn()) keys += toggle->Object().Name();
        }
        return keys;
    };
    // The second round shows that a reset also puts the toggles back, and that the same filter can
    // be chosen again.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(chosen(), "tgl_presetAll");
        Push("tgl_preset_304");
        EXPECT_LT(Listed().size(), all);
        EXPECT_EQ(TextIn(*Window(), "obj_collectionfiltertext"), Localization::Get("UI_Collection_SubMenu_13"));
        EXPECT_EQ(chosen(), "tgl_preset_304");
        // A touch beside them changes nothing.
        Me().Tap({700, 690});
        Me().Wait(0.3);
        EXPECT_LT(Listed().size(), all);
        Push("btn_setupreset");
        EXPECT_EQ(Listed().size(), all);
    }
}

TEST_F(CollectionSearchTest, FiltersHaveNames) {
    // Ids without a filter, such as 0, -1 and 204, fall back to the name for all effects.
    const std::pair<int, const char*> cases[] = {
        {0, "UI_ItemCollection_WholeEffect"},   {-1, "UI_ItemCollection_WholeEffect"},
        {104, "UI_Collection_SubMenu_4"},       {201, "UI_Collection_SubMenu_7"},
        {204, "UI_ItemCollection_WholeEffect"}, {403, "UI_Collection_SubMenu_17"}};
    for (auto [id, key] : cases) EXPECT_EQ(UICollectionEffectFilter::GetFilterName(id), Localization::Get(key)) << id;
}

TEST_F(CollectionSearchTest, ACardNamesAMonsterOrAnItem) {
    Ref<UICardCollectInfo> card = UIManager::Instance().CreateUI<UICardCollectInfo>();
    card->onButtonCallback = [](int id) { Note(Format("{0}", id)); };
    Row<CharacterBase> slime = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(Slime);
    Row<ItemData> potion = DataManager::Get<LoaderItemData>().GetItemData(402);
    card->UpdateItemData(slime);
    EXPECT_EQ(TextIn(*card, "lbl_titlename"), Localization::Get(slime->CharacterName));
    card->selectToggle()->SetOn(true);
    EXPECT_EQ(Happened(), Format("{0}", Slime));

    // Switched off first, so that switching it on below is a change again and would call back if
    // items did.
    card->selectToggle()->SetOn(false);
    card->UpdateItemData(potion);
    EXPECT_EQ(TextIn(*card, "lbl_titlename"), Localization::Get(potion->ItemName));
    card->selectToggle()->SetOn(true);
    // Only a monster reports its id. This also shows that reading Happened() above has cleared the
    // earlier note.
    EXPECT_EQ(Happened(), "");
    // A card given an empty row hides itself.
    card->UpdateItemData({});
    EXPECT_FALSE(card->IsActive());
    card->Close();
}

}
}
