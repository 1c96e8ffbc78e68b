#pragma once

#include <vector>

#include "client/features/crafting/CraftMainPage.h"
#include "client/features/crafting/CraftMenu.h"
#include "client/features/crafting/CraftPanel.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Warehouse.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// Makes items of others. The first of its tabs suggests recipes, the others list those of a kind. From a material the
// player can go on to its recipe, and back again.
class UIScreenCraft : public UIBase, public ITopBar {
public:
    static const PacketHandlers<UIScreenCraft> Handlers;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Craft, this); }
    void OnClose() override;

    // Shows a recipe. The button for going back leads to the one before.
    void ShowLinkCraft(int craftingId);
    // The bag or the gold has changed.
    void UpdateCount();
    CraftPanel& Panel() { return *_panel; }

    // For the tutorial. Null if there is none.
    Ref<UICardCraftCategory> GetMenuCard(eMainCategoryMenu tag) const { return _menu->GetMenuCard(tag); }
    Ref<UICardCraftItemList> GetTargetCard(const ItemData& item) { return _menu->GetTargetCard(item); }

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    static constexpr int MainPage = 0;

    void BindTabs();
    void OnClickTopMenu(int tab);
    void ShowTab(int tab);
    // False if it leads nowhere, or while a craft runs.
    bool GoTo(int craftingId);
    void ShowBackButton() { SetActive("btn_craftingback", !_craftLinkIdStack.empty()); }
    void OnBtnStackBack();
    void OnExchange(int itemId);

    void OnPacketProgress_WarehousePartialInfo(const SC_WarehousePartialInfo& packet);
    void OnPacketProgress_CraftingLimit(const SC_CraftingLimit& packet) { _panel->TakeLimit(packet); }
    void OnPacketProgress_Itemcraft(const SC_ItemCraft& packet, const HiddenOutcome& outcome);

    CraftingState _state;
    Ref<CraftMainPage> _mainPage;
    Ref<CraftMenu> _menu;
    Ref<CraftPanel> _panel;
    std::vector<Ref<Toggle>> _objTopMenuTapList;
    int _currentTopMenuTap = MainPage;
    // The recipes to go back to.
    std::vector<int> _craftLinkIdStack;
};

}
