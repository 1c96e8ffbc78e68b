// Crafting, from the first look to what becomes of it, with substitutes, a failure and what is not possible; the
// collections, one of which is completed by what has been crafted; and what is left of old equipment.

#include <deque>
#include <string_view>
#include <utility>

#include "client/core/ClientSettings.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/collections/InstanceCollectionData.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/crafting/popups/UIPopupCraftDrop.h"
#include "client/features/crafting/popups/UIPopupCraftInfo.h"
#include "client/features/crafting/popups/UIQuantityPopup.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UISimplePopup.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Rows of ItemData.
constexpr int32_t CaptainBlade = 121;
constexpr int32_t Herb = 503;
constexpr int32_t Amber = 519;
constexpr int32_t Meal = 425;
constexpr int32_t BagExtension = 413;
// The collection that lacks only a meal.
constexpr int32_t Picnic = 1003;

// What the dice say for the recipes that may fail.
constexpr double GreatSuccess = 0.01, Success = 0.5, Failure = 0.99;

// Opens nothing: it fetches the window of that type that is already active. The result is
// dereferenced at once, so the window must have been shown before.
template <class Window>
Window& Open() {
    return *UIManager::Instance().GetActiveUI<Window>();
}

// Looks for the control within the crafting screen only, unlike Guide::Push, which is not tied to
// a window.
void PushOnScreen(Guide& guide, std::string_view key) {
    guide.PushIn(Open<UIScreenCraft>(), key);
}

// A category takes two steps, first its tab and then the card of the menu. The wait gives the list
// time to change before a recipe is looked for in it.
void OpenMenu(Guide& guide, std::string_view tab, eMainCategoryMenu menu) {
    guide.Push(std::string(tab));
    guide.PushIn(*Open<UIScreenCraft>().GetMenuCard(menu), "btn_category");
    guide.Wait(0.5);
}

// Takes the id of the item that is made, not of the recipe. The list is scrolled until the entry
// is there, so the right tab and category must be open already.
Rectangle& FindRecipe(Guide& guide, int32_t itemId) {
    auto makesIt = [itemId](const InstanceCraftingData& entry) { return entry.craftingData->CraftingItemID == itemId; };
    return guide.ScrollToEntry<InstanceCraftingData>(Open<UIScreenCraft>(), "obj_listmenu", makesIt);
}

void ChooseRecipe(Guide& guide, int32_t itemId) {
    guide.Tap(FindRecipe(guide, itemId));
    guide.Wait(0.3);
}

// The card of a material of the recipe.
UIBase& Material(size_t index) {
    // Looks the card up anew at each call, as the content changes with the recipe shown. The index
    // starts at 0, and at() throws if the recipe has fewer materials.
    return *Open<UIScreenCraft>().Element("obj_materialcontent")->FindAll<UICardCraftMaterial>().at(index);
}

// The dice must lie ready before the button is pushed, since the server rolls them for the request
// that follows. An empty list presets nothing.
void Craft(Guide& guide, std::deque<double> dice) {
    guide.server.dice.Preset(std::move(dice));
    PushOnScreen(guide, "btn_craftingbutton");
}

// One recipe with all that can be done to it: a bookmark, a look at the recipe of a material, a
// substitute for that material, and then a great success. The bookmark is what fills the last
// view, under tab_menu0.
void CraftBlade(Guide& guide) {
    guide.OpenFromMenu("Crafting");
    guide.Await("tab_menu1");
    guide.Reach("suggestions", 1);
    guide.Push("tab_menu1");
    guide.Reach("weapons", 0.5);
    ChooseRecipe(guide, CaptainBlade);
    guide.Reach("recipe", 0.5);
    guide.PushIn(*FindRecipe(guide, CaptainBlade).Object().Get<UIBase>(), "tgl_bookmark");

    // The second card, as they are counted from 0.
    constexpr size_t SteelLine = 1;
    guide.PushIn(Material(SteelLine), "btn_showbuttongroup");
    guide.Reach("buttons");
    guide.PushIn(Material(SteelLine), "btn_linkcraftingitem");
    guide.Reach("recipe-of-a-material", 0.5);
    // Back to the recipe of the blade. Without this, Material would fetch a card of the recipe
    // just looked at.
    PushOnScreen(guide, "btn_craftingback");
    guide.PushIn(Material(SteelLine), "btn_showbuttongroup");
    guide.PushIn(Material(SteelLine), "btn_itemchange");
    guide.Reach("substitutes", 0.5);
    guide.Push("btn_changeitem");
    guide.Reach("substitute", 0.5);

    // The choice of 0.01 forces the rare outcome, so the steps below can count on its effect and
    // result page.
    Craft(guide, {GreatSuccess});
    guide.Reach("gauge", 1.5);
    guide.Await("obj_uifxcraftmax");
    guide.Reach("great-success", 0.8);
    guide.Await("btn_resultOk");
    guide.Reach("great-result", 0.5);
    guide.Push("btn_resultOk");
    guide.Reach("nothing-left", 0.5);
    guide.Push("tab_menu0");
    guide.Reach("bookmarks", 0.5);
}

// Goes through three cases: several pieces at once, a single meal, and a recipe that can't be made
// any more. The meal is not only for show, since Collect needs it later.
void CraftSeveral(Guide& guide) {
    OpenMenu(guide, "tab_menu2", eMainCategoryMenu::Armor);
    guide.Reach("categories");
    OpenMenu(guide, "tab_menu4", eMainCategoryMenu::Material);
    ChooseRecipe(guide, Amber);
    // Two pushes raise the quantity from one to three, which the three dice further down match.
    PushOnScreen(guide, "btn_plus");
    PushOnScreen(guide, "btn_plus");
    // Cancelled after a second, before it is done, so no dice are needed.
    Craft(guide, {});
    guide.Wait(1);
    PushOnScreen(guide, "btn_craftingcancel");
    guide.Reach("cancelled");
    // One die for each piece, in this order: the first fails, the second succeeds and the third is
    // a great success.
    Craft(guide, {Failure, Success, GreatSuccess});
    // With several pieces the results come one after another, and this button leads from the first
    // straight to all of them.
    guide.Await("btn_resultSkip");
    guide.Reach("first-result", 0.5);
    guide.Push("btn_resultSkip");
    guide.Reach("results", 0.5);
    guide.Push("btn_resultOk");

    OpenMenu(guide, "tab_menu4", eMainCategoryMenu::Consumables);
    ChooseRecipe(guide, Meal);
    Craft(guide, {Success});
    guide.Await("btn_resultOk");
    guide.Wait(0.5);
    guide.Push("btn_resultOk");
    guide.Push("tab_menu5");
    ChooseRecipe(guide, BagExtension);
    guide.Reach("used-up", 0.5);
    // Pushed without dice, because the recipe is refused before anything could be rolled.
    PushOnScreen(guide, "btn_craftingbutton");
    guide.Reach("refused");
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

// From a material in the bag to what it is good for.
void FollowMaterial(Guide& guide) {
    // The way leads from the bag over the details of the herb to the recipes that use it, and a
    // shortcut there opens the crafting screen. There has to be a herb left in the bag after the
    // crafting before.
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Tap(*guide.FindInBag(Herb)->Object().Get<Rectangle>());
    guide.Push("btn_detail");
    guide.Push("_btnitemcraftlist");
    guide.Reach("recipes-of-a-material", 0.5);
    guide.Push("btn_shortcutscraft");
    // Waits for the window itself, because the steps after it depend on the whole screen and not
    // on one control.
    guide.Await("the crafting screen",
                [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIScreenCraft>()); });
    guide.Reach("one-of-them", 0.5);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

// No control leads to these.
void ShowOtherPopups(Guide& guide) {
    // Shows each popup directly through UIManager with data of its own, and closes it before the
    // next one comes, so that each picture has only one of them.
    UIManager& windows = UIManager::Instance();
    windows.ShowUI<UIPopupCraftDrop>()->SetData(Herb);
    guide.Reach("sources", 0.5);
    windows.CloseUI<UIPopupCraftDrop>();
    windows.ShowUI<UIPopupCraftInfo>()->SetData(*DataManager::Get<LoaderItemData>().GetItemData(CaptainBlade));
    guide.Reach("stats", 0.5);
    windows.CloseUI<UIPopupCraftInfo>();
    // at(0) throws if no herb is owned, so this too counts on some being left.
    windows.ShowUI<UIQuantityPopup>()->Set(InventoryManager::Instance().GetItemsByItemID(Herb).at(0), nullptr);
    guide.Push("btn_plus");
    guide.Reach("quantity", 0.5);
    guide.Push("btn_yes");
}

// Registers the meal from CraftSeveral, the one item that the collection lacks, and so completes
// it. The rest looks at the collections in other ways: by bookmark, by bonus, by filter and by
// name.
void Collect(Guide& guide) {
    guide.OpenFromMenu("Collection");
    guide.Await("obj_subtapshowall");
    guide.Reach("collections", 1.5);
    auto isPicnic = [](const InstanceCollectionData& entry) { return entry.collectionData.Id == Picnic; };
    UICollectionWindow& window = Open<UICollectionWindow>();
    // The list is scrolled to the entry first, and the card found there is used for both pushes
    // below.
    UIBase& card =
        *guide.ScrollToEntry<InstanceCollectionData>(window, "obj_listcontainer", isPicnic).Object().Get<UIBase>();
    guide.PushIn(card, "tgl_bookmark");
    guide.PushIn(card, "obj_item2");
    guide.Reach("collection-item", 0.5);
    guide.PushIn(window, "btn_itemregister");
    guide.Reach("collection-question", 0.5);
    guide.Push("btn_yes");
    guide.Reach("collection-complete", 1);
    // Has something to show because the card was bookmarked above.
    guide.Push("obj_subtapbookmark");
    guide.Reach("collections-bookmarked", 0.5);
    guide.Push("btn_effectinfo");
    guide.Reach("collection-bonuses", 0.5);
    guide.Push("obj_subtapshowall");
    guide.Push("btn_collectioneffectfilter");
    guide.Reach("collection-filter", 0.5);
    guide.Push("tgl_preset_304");
    guide.Reach("collections-filtered", 0.5);
    guide.Push("btn_setupreset");
    guide.Push("btn_searchitem");
    // In Korean the initials of the syllables do.
    bool isKorean = ClientSettings::Instance().language == Language::Korean;
    guide.SearchFor(isKorean ? "ㄱㅂㅂ" : "guard", "collection-names");
    guide.Reach("collections-found", 0.5);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

// Comes last in the tour, as it gives up equipment for good.
void TakeApart(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.Await("btn_decomposition");
    guide.Push("btn_decomposition");
    guide.Reach("salvage", 0.5);
    UIWidgetInventory& bag = Open<UIWidgetInventory>();
    // The first three slots as the bag shows them, whatever lies there.
    for (int i : {0, 1, 2}) guide.Tap(*bag.Element<ReusableScrollRect>("nestedScrollView")->GetSlot(i));
    guide.Reach("salvage-chosen", 0.5);
    // The bag and the question after it both have a btn_yes, so each push names the window it
    // means.
    guide.PushIn(bag, "btn_yes");
    guide.Reach("salvage-question", 0.5);
    guide.PushIn(Open<UISimplePopup>(), "btn_yes");
    guide.Reach("salvaged", 1);
}

// The order matters: CraftSeveral makes the meal for Collect, and FollowMaterial and
// ShowOtherPopups need herbs that the crafting has left.
const Tour craft(
    "craft",
    [](Guide& guide) {
        CraftBlade(guide);
        CraftSeveral(guide);
        FollowMaterial(guide);
        ShowOtherPopups(guide);
        Collect(guide);
        TakeApart(guide);
    },
    Tour::Begin::InZone);

}
}
