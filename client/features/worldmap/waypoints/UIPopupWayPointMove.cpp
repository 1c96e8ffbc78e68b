/*
 * Shows the price of a journey to a place of the map, and on yes sends the request if the player
 * can pay. SetData fills in the question; OnClickYes works out the price again and compares it
 * with what the player has at that moment.
 */
#include "client/features/worldmap/waypoints/UIPopupWayPointMove.h"

#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPopupWayPointMove, "UI/WorldMap/UIPopupWayPointMove.prefab");

void UIPopupWayPointMove::Init() {
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] { OnClickYes(); });
}

void UIPopupWayPointMove::SetData(const TeleportLinkData& place) {
    _place = &place;
    SetText("lbl_body", Localization::Format("UI_Featured_WorldMap_Teleport", UIUtil::ToAreaFullName(place)));
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(place);
    // A currency has an item that stands for it, and the icon comes from that item's row.
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(ItemUtil::GetCurrencyItemId(currency));
    Element<DynamicIcon>("img_cost")->ShowIcon(CellOf(item, &ItemData::IconId));
    SetText("lbl_cost", Format("{0:N0}", amount));
}

void UIPopupWayPointMove::OnClickYes() {
    if (!_place) return;
    // Taken out before Close, so that nothing below needs a member of a popup that has been
    // closed.
    Row<TeleportLinkData> place = _place;
    Close();
    UIManager& ui = UIManager::Instance();
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(*place);
    // The popup is closed by now but the map is not, so the player can choose another place.
    // Having exactly the price is enough.
    if (ItemUtil::GetCurrency(currency) < amount) return ui.ShowSystemMessageLocalized("돈없음");
    WorldMapContents::ReqFixedTeleport(place->Id);
    ui.CloseUI<UIWorldMapWindow>();
}

}
