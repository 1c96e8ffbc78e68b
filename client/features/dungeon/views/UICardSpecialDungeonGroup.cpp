/*
 * A tab card for a group of special dungeons, with two bars for the time left and a button to add
 * more. UiSetData gathers what belongs to the group: its first area, its charging row and its
 * sorted charge items. Refresh then draws from these, with the time itself looked up anew in
 * DungeonContents on each call. The charge button picks an item, asks the player and sends the
 * request.
 */
#include "client/features/dungeon/views/UICardSpecialDungeonGroup.h"

#include <algorithm>
#include <tuple>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"
#include "engine/ui/RawImage.h"

namespace vanta {

REGISTER_KIND(UICardSpecialDungeonGroup, "UI/Dungeon/UICardSpecialDungeonGroup.prefab");

namespace {

// What is left is shown in minutes, so less than one is none.
constexpr int LeastSecondsShown = 60;

// False sorts before true, so an untradable item with id 900 comes before a tradable one with id
// 100; among equals the lower id is first.
auto ChargeOrder(Row<ItemData> item) {
    bool isTradable = (item->MoveType & static_cast<int32_t>(eItemMoveType::Trade)) != 0;
    return std::tuple(isTradable, item->ItemId);
}

// Takes the area with the lowest AreaId, whatever order the loader lists them in, or null if the
// zone has none.
Row<AreaSettingData> FirstAreaOf(int zoneId) {
    RowList<AreaSettingData> areas = DataManager::Get<LoaderZoneSettingData>().GetAreaSettingDataList(zoneId);
    auto first = std::ranges::min_element(areas, {}, [](Row<AreaSettingData> area) { return area->AreaId; });
    return first == areas.end() ? nullptr : *first;
}

}

void UICardSpecialDungeonGroup::Init() {
    TabCard::Init();
    SetButtonClickHandler("charge_button", [this] { OnCharge(); });
    // The colours are kept before a Refresh can paint these labels red, so that they can be given
    // back later.
    _levelColor = Element<Label>("level_text")->GetColor();
    _timeColor = Element<Label>("remaintime_text")->GetColor();
}

void UICardSpecialDungeonGroup::UiSetData(Row<DungeonData> dungeon) {
    DungeonContents& dungeons = DungeonContents::Instance();
    _dungeon = dungeon;
    _area = FirstAreaOf(dungeon->ZoneSettingDataId);
    // A group without a charging entry gets a null row and no items; the charge button is then
    // hidden and ShowTime leaves the time blank.
    const DungeonContents::Charging* charging = dungeons.DungeonGroupChargeItems().Find(dungeon->DungeonGroup);
    _charging = charging ? charging->row : nullptr;
    _chargeItems = charging ? charging->items : RowList<ItemData>();
    std::ranges::sort(_chargeItems, {}, ChargeOrder);
    Asset<Sprite> picture = dungeons.Icons().Get(dungeon->CartegoryBG);
    Element<RawImage>("background_image")->SetTexture(picture ? picture->GetTexture() : nullptr);
    Refresh();
}

void UICardSpecialDungeonGroup::Refresh() {
    if (!_dungeon) return;
    bool isLocked = IsLockCondition();
    SetText("name_text", Localization::Get(_dungeon->DungeonGroupName));
    SetText("level_text", Localization::Format("UI_Dungeon_ListLevel", _dungeon->DungeonGroupLevel),
            isLocked ? UIWindowDungeon::ImpossibleColor() : _levelColor);
    SetText("resetcycle_text",
            UIUtil::GetDungeonStayTimeChargingResetCycleName(CellOf(_charging, &DungeonStayTimeCharging::ResetCycle)));
    SetActive("lock_object", isLocked);
    SetActive("select_object", IsSelected());
    SetActive("charge_button", !_chargeItems.empty());
    // OnCharge does not check the level itself; for a locked group this is what holds the player
    // back.
    Element<Button>("charge_button")->SetInteractable(!isLocked);
    ShowTime();
}

void UICardSpecialDungeonGroup::ShowTime() {
    const SpecialDungeonGroupInfo* group =
        DungeonContents::Instance().SpecialDungeonGroupInfos().Find(_dungeon->DungeonGroup);
    // Without both the group's info and its charging row the bars are empty and the text is blank,
    // which differs from the red text for time that has run out.
    bool isKnown = group && _charging;
    float basic = isKnown ? group->BasicRemainNormalizedTime() : 0;
    // It lies behind the basic time, of which it shows the end.
    float all = isKnown ? std::min(basic + group->ChargeRemainNormalizedTime(), 1.0f) : 0;
    Element<Image>("basic_progress")->SetFill(basic);
    // With 0.7 basic and 0.5 charged time the sum of 1.2 is cut to 1, so this bar shows from 0.7
    // to the end. With 0.2 and 0.3 it reaches 0.5.
    Element<Image>("charge_progress")->SetFill(all);
    if (!isKnown) return SetText("remaintime_text", "");
    // At 59 seconds the text would read 0 hours and 0 minutes, so it says instead that the time is
    // over; 60 seconds still shows as 1 minute.
    if (group->RemainTimeSeconds() < LeastSecondsShown) {
        return SetText("remaintime_text", Localization::Get("UI_Dungeon_TimeExpire"),
                       UIWindowDungeon::ImpossibleColor());
    }
    TimeSpan left = group->RemainTime();
    // Total hours do not wrap at a day: 25 hours and 5 minutes show as 25 and 5.
    SetText("remaintime_text",
            Localization::Format("UI_Dungeon_StayTimeDisplay", static_cast<int>(left.TotalHours()), left.Minutes()),
            _timeColor);
}

bool UICardSpecialDungeonGroup::IsLockCondition() const {
    return GamePlayer::Get().TopLevel() < _dungeon->DungeonGroupLevel;
}

// The whole list is searched with isFree true before it is searched again with false, so a free
// item late in the order beats an earlier one found only in the second pass.
Row<ItemData> UICardSpecialDungeonGroup::GetChargeItemData() const {
    if (_chargeItems.empty()) return nullptr;
    // What is locked could not be used.
    for (bool isFree : {true, false}) {
        auto isHeld = [isFree](Row<ItemData> item) {
            return InventoryManager::Instance().GetItemStackCount(item->ItemId, isFree) > 0;
        };
        if (auto* held = FindIf(_chargeItems, isHeld)) return *held;
    }
    // Nothing is held, but a row is still returned; OnCharge then finds a count below 1 and tells
    // the player that the item is lacking.
    return _chargeItems.front();
}

void UICardSpecialDungeonGroup::OnCharge() {
    Row<ItemData> item = GetChargeItemData();
    // A press does nothing while the item is already in use.
    if (!item || InventoryManager::Instance().IsInUse(item->ItemId)) return;
    std::string title = Localization::Get("ItemDetailInfo_ItemViewType_DungeonTimeCharge");
    std::string group = Localization::Get(_dungeon->DungeonGroupName);
    if (InventoryManager::Instance().GetItemStackCount(item->ItemId) < 1) {
        return UIManager::Instance().ShowOKPopup(title,
                                                 Localization::Format("SystemMessage_TimeDungeon_NotItem", group));
    }
    // The answer needs just the item id, so it does not depend on the card or its row still being
    // there.
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = title,
        .body = Localization::Format("UI_Dungeon_PopupCharzing", Localization::Get(item->ItemName), group),
        .yes = "UI_Common_Button_1",
        .no = "UI_Common_Cancel",
        .onYes = [id = item->ItemId] { DungeonContents::Request_UseSpecialDungeonTimeChargeItem(id); }});
}

}
