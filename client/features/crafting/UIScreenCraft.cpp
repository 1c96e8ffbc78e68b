/*
 * Joins the main page, the recipe menu and the craft panel into one screen and keeps the state
 * they share: bookmarks and the stock of bag and warehouse. Showing the screen counts the bag,
 * draws the current tab and asks the server for the warehouse, whose reply redraws what is
 * visible. A recipe is reached either through the menu, which starts a new trail, or through a
 * link, which remembers the recipe left behind. While a craft runs, links and redraws of the
 * numbers are held back.
 */
#include "client/features/crafting/UIScreenCraft.h"

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/features/crafting/popups/UIPopupCraftResult.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIScreenCraft, "UI/Craft/UIScreenCraft.prefab");

namespace {

constexpr int __TOP_TAB_MAX__ = 6;

}

const PacketHandlers<UIScreenCraft> UIScreenCraft::Handlers = {
    &UIScreenCraft::OnPacketProgress_WarehousePartialInfo,
    &UIScreenCraft::OnPacketProgress_CraftingLimit,
};

void UIScreenCraft::Init() {
    IsUseBackButton = true;
    _mainPage = Element<CraftMainPage>("obj_home");
    _menu = Element<CraftMenu>("obj_maincategory");
    _panel = Element<CraftPanel>("obj_rightcontents");
    _mainPage->SetState(_state);
    _menu->SetState(_state);
    _panel->SetState(_state);
    _mainPage->onClick = [this](int recipeId) { ShowLinkCraft(recipeId); };
    // Choosing from the menu is a fresh start, so the trail of links is dropped and the back
    // button goes with it.
    _menu->onChoose = [this](Row<CraftingData> recipe) {
        _craftLinkIdStack.clear();
        ShowBackButton();
        _panel->ShowCraftingItem(recipe);
    };
    _panel->onLink = [this](int recipeId) { ShowLinkCraft(recipeId); };
    _panel->onExchange = [this](int itemId) { OnExchange(itemId); };
    // Tabs and menu take no touches during a craft. The menu is refreshed at the end because
    // updates that came in meanwhile have skipped it.
    _panel->onCraft = [this](bool isCrafting) {
        for (const char* key : {"tgg_menus", "obj_maincategory"}) Element<FadeGroup>(key)->touchable = !isCrafting;
        if (!isCrafting) _menu->Refresh();
    };
    SetButtonClickHandler("btn_craftingback", [this] { OnBtnStackBack(); });
    BindTabs();
}

// After that of the main page there are as many tabs as kinds that have a recipe, counted from the first one, whichever
// those are. Only limited recipes can all be over, and they are in the last one.
void UIScreenCraft::BindTabs() {
    // With 4 open kinds, tabs 0 to 4 are shown and tab 5 is hidden. Hidden tabs still go into the
    // list, so that its index equals the tab number.
    size_t open = DataManager::Get<LoaderCraftingCategory>().GetCraftingTopCategory(TroskUtil::ServerTime()).size();
    for (int tab = 0; tab < __TOP_TAB_MAX__; ++tab) {
        std::string key = Format("tab_menu{0}", tab);
        _objTopMenuTapList.push_back(Element<Toggle>(key));
        SetActive(key, tab <= static_cast<int>(open));
        SetToggleChangeHandler(key, [this, tab](bool isOn) {
            if (isOn) OnClickTopMenu(tab);
        });
    }
}

void UIScreenCraft::OnShow() {
    SetTopBar();
    _state.bookmarks.Load([](int id) { return DataManager::Get<LoaderCraftingData>().GetCraftingData(id) != nullptr; });
    // The bag is counted before ShowTab, which may draw a page from these numbers.
    _state.stock.CountBag();
    ShowTab(_currentTopMenuTap);
    InventoryManager& bag = InventoryManager::Instance();
    ListenWhileShown(bag.OnItemsChanged, [this] { UpdateCount(); });
    ListenWhileShown(bag.OnCraftReply, [this](const SC_ItemCraft& reply, const HiddenOutcome& outcome) {
        OnPacketProgress_Itemcraft(reply, outcome);
    });
    // Bound before the request goes out, so that the reply finds its handler.
    NetworkManager::Instance().BindHandler(*this);
    NetworkManager::Instance().Send(CS_WarehousePartialInfo());
}

void UIScreenCraft::OnDelete() {
    // The manager may be gone by the time the screen is deleted, hence Existing and the null
    // check.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void UIScreenCraft::OnClose() {
    // Closing is ignored until the server has answered a craft that was sent.
    if (!_panel->IsAwaitingReply()) Close();
}

void UIScreenCraft::OnStackBackBtn(BackButton& back) {
    // During a craft, back cancels the craft and leaves the screen open. With the result popup
    // open, the screen does not react to it either.
    if (_panel->IsCrafting()) {
        _panel->OnBtnCraftingCancel();
        back = {false, false};
    } else if (UIManager::Instance().GetActiveUI<UIPopupCraftResult>()) {
        back = {false, false};
    }
}

void UIScreenCraft::OnClickTopMenu(int tab) {
    if (tab == _currentTopMenuTap) return;
    ShowTab(tab);
    // Only a tap on a tab builds the menu here. GoTo calls ShowTab directly and then has the menu
    // show its own recipe.
    if (tab != MainPage) _menu->CreateMainCategory(static_cast<eCraftingCategory>(tab));
}

void UIScreenCraft::ShowTab(int tab) {
    _currentTopMenuTap = tab;
    // One that is hidden leaves the others on.
    if (!_objTopMenuTapList[tab]->Object().IsActive()) Element<ToggleGroup>("tgg_menus")->SwitchAllOff();
    // Set silently, or the change handler would call OnClickTopMenu for a switch the player did
    // not make.
    for (int i = 0; i < __TOP_TAB_MAX__; ++i) _objTopMenuTapList[i]->SetOnSilently(i == tab);
    _mainPage->Object().SetActive(tab == MainPage);
    _menu->Object().SetActive(tab != MainPage);
    _panel->Object().SetActive(tab != MainPage);
    if (tab == MainPage) _mainPage->SetMainPage();
}

void UIScreenCraft::ShowLinkCraft(int craftingId) {
    // Read before GoTo, which puts the new recipe in the panel. Going from recipe 10 to 20 pushes
    // 10, while a link from 20 to 20 pushes nothing.
    Row<CraftingData> former = _panel->Recipe();
    if (!GoTo(craftingId)) return;
    if (former && former->Id != craftingId) _craftLinkIdStack.push_back(former->Id);
    ShowBackButton();
}

bool UIScreenCraft::GoTo(int craftingId) {
    Row<CraftingData> recipe = DataManager::Get<LoaderCraftingData>().GetCraftingData(craftingId);
    Row<CraftingCategory> category = DataManager::Get<LoaderCraftingCategory>().GetCraftingCategory(
        CellOf(recipe, &CraftingData::CraftingCategoryId));
    // This check comes before anything is changed, so a false result leaves tab, menu and panel as
    // they were.
    if (!category || _panel->IsCrafting()) return false;
    ShowTab(static_cast<int>(category->CraftingTopCategory));
    _menu->ShowRecipe(*recipe, *category);
    _panel->ShowCraftingItem(recipe);
    return true;
}

void UIScreenCraft::OnBtnStackBack() {
    // The entry is removed only after GoTo has succeeded. If a craft is running, it stays and the
    // button can be used again later.
    if (_craftLinkIdStack.empty() || !GoTo(_craftLinkIdStack.back())) return;
    _craftLinkIdStack.pop_back();
    ShowBackButton();
}

void UIScreenCraft::OnExchange(int itemId) {
    Close();
    UITradeWindow::Open(itemId);
}

void UIScreenCraft::UpdateCount() {
    // The stock is counted even when nothing is redrawn, so that the next redraw starts from
    // current numbers.
    _state.stock.CountBag();
    // While a craft plays, the numbers would tell its outcome beforehand.
    if (_currentTopMenuTap != MainPage && !_panel->IsCrafting()) _panel->UpdateCount();
}

void UIScreenCraft::OnPacketProgress_WarehousePartialInfo(const SC_WarehousePartialInfo& packet) {
    if (packet.result != ePacketCommonResult::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result, false);
    }
    _state.stock.TakeWarehouse(packet.itemList);
    if (_currentTopMenuTap == MainPage) return _mainPage->SetMainPage();
    // The new stock is already stored. The menu catches up when the panel reports the end of the
    // craft.
    if (_panel->IsCrafting()) return;
    _menu->Refresh();
    _panel->UpdateCount();
}

void UIScreenCraft::OnPacketProgress_Itemcraft(const SC_ItemCraft& packet, const HiddenOutcome& outcome) {
    // Only a success carries a warehouse list worth taking, while the bag is counted in either
    // case. Both happen before the panel gets the reply, so it works with the stock after the
    // craft.
    if (packet.result == ePacketCommonResult::Success) _state.stock.TakeWarehouse(packet.remainMaterialList);
    _state.stock.CountBag();
    _panel->TakeResult(packet, outcome);
}

}
