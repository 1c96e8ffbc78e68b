/*
 * Builds the dungeon window from a row of tabs and a group of views, which are tied together only
 * by index: choosing a tab selects the view at the same place. Init wires the two once, and OnShow
 * fills the tabs and starts the listeners. A change in DungeonContents, a lost reply or a level
 * gained all end in Refresh, which hands on to the view group.
 */
#include "client/features/dungeon/UIWindowDungeon.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/views/UIViewDungeonDaily.h"
#include "client/features/dungeon/views/UIViewDungeonSpecial.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/ui/RawImage.h"

namespace vanta {

REGISTER_KIND(UIWindowDungeon, "UI/Dungeon/UIWindowDungeon.prefab");

void UIWindowDungeon::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::Dungeon, this);
}

// Existing may give null, so closing does not bring DungeonContents into being just to clear its
// icons.
void UIWindowDungeon::OnClose() {
    if (DungeonContents* dungeons = DungeonContents::Existing()) dungeons->Icons().Clear();
    UIManager::Instance().CloseUI<UIPopupItemDetail>();
    Close();
}

void UIWindowDungeon::Refresh() {
    _viewGroup->Refresh();
}

void UIWindowDungeon::SetBackgroundImage(int iconTableID) {
    Ref<RawImage> image = Element<RawImage>("commonbg_image");
    // Without an icon the texture is taken away and the tint is opaque black, so the picture of
    // the dungeon before does not stay behind.
    Asset<Sprite> icon = DungeonContents::Instance().Icons().Get(iconTableID);
    image->SetTexture(icon ? icon->GetTexture() : nullptr);
    image->SetColor(icon ? Color() : Color{0, 0, 0, 1});
    image->Object().SetActive(true);
}

void UIWindowDungeon::Init() {
    IsUseBackButton = true;
    _impossibleColor = GetUIEventObjectMetaColor("impossible_color");
    SetActive("commonbg_image", false);
    _topCards.emplace(Element("top_content"));
    _topCards->onSelected = [this](int index) { _viewGroup->Select(index, true); };
    _viewGroup = UIView::Create<UIViewGroup>(this);
    // A view's place here is the index its tab passes to Select, so this order must match the menu
    // that ShowTabs reads.
    _viewGroup->SetDisposeInTargets(true);
    // In the order of their tabs.
    _viewGroup->AddView(UIView::Create<UIViewDungeonDaily>(this, false));
    _viewGroup->AddView(UIView::Create<UIViewDungeonSpecial>(this, false));
}

void UIWindowDungeon::OnShow() {
    SetTopBar();
    ListenWhileShown(DungeonContents::Instance().OnChanged, [this] { Refresh(); });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { Refresh(); });
    // A character that fights on by itself may reach the level for another dungeon.
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        ListenWhileShown(pc->CharacterInfo.OnCharacterMaxLevelupDel, [this] { Refresh(); });
    }
    // Free entries come back while the player looks on.
    CallRepeatedly(FollowDay, 1, 1, [] { DungeonContents::Instance().FollowDay(); });
    // This comes after SetTopBar and the listeners.
    ShowTabs();
}

// The first one is selected.
void UIWindowDungeon::ShowTabs() {
    // onFill keeps a reference to this menu after the method returns, so the entry must stay in
    // place in the loader for as long as cards are filled.
    const auto& menu =
        DataManager::Get<LoaderUIConfig>().GetCategoryMenuDict(eCategoryContentType::Dungeon)[eContentTopMenu::Dungeon];
    _topCards->onFill = [&menu](int index, UICardDungeonTop& card) {
        card.UiSetData(Localization::Get(menu[index].menuButtonName));
    };
    _topCards->Reload(static_cast<int>(menu.size()));
}

}
