/*
 * Shows how the character fares while a plain screen covers the game. OnShow records experience,
 * gold and time as a baseline and chooses items for the cards; from then on a repeated RefreshUI
 * reads the live state from the shared managers and shows the difference from that baseline.
 * Gained items and hits do not wait for that round but come in through UpdateItem and OnDamaged.
 * The recall and consumable cards hold items made from an id alone, so their counts are copied in
 * from the bag. OnHide stops the calls and sets the render level again.
 */
#include "client/features/hud/LockUIBatterySaving.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/records/Item.h"
#include "client/data/records/Zone.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/hud/UIHUDExpAndDeviceState.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/platform/ShutDownManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/RotateCircleByTouch.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(LockUIBatterySaving, "UI/HUD/LockUIBatterySaving.prefab");

namespace {

// Of ItemData::ItemViewType.
constexpr int32_t AutomaticItem = 501;
constexpr int32_t ReturnItem = 505;
constexpr int32_t ClassItem = 603;

// Of ItemData::ClassType: every class may use it.
constexpr int32_t EveryClass = 9999;

// All goes off first, so that only the functions named by the caller remain; in the other order
// they would be wiped.
void SetUpSavingCard(UICardItemSlot& card, int32_t functions) {
    card.UseFunctions(UICardItemSlot::All, false);
    card.UseFunctions(functions, true);
}

}

// Without a character nothing passes, so callers may hand in a null one. The level limit is
// inclusive: with a limit of 30, level 30 passes and 29 does not.
bool LockUIBatterySaving::CheckConsumeItem(const ItemData& item, int32_t itemViewType, Ref<ZoneCharacterPC> pc) {
    if (!pc || item.ItemViewType != itemViewType) return false;
    switch (itemViewType) {
        case AutomaticItem:
            return item.AutoUse && pc->Level() >= item.UseLvLimit;
        case ReturnItem:
            return item.ItemFunction == 1;
        case ClassItem:
            return DataManager::Get<LoaderItemData>().IsEnableUse(item.ItemId, pc->CharacterData->CharacterClass);
        default:
            return false;
    }
}

void LockUIBatterySaving::UpdateItem(int32_t itemId, int32_t enchantLevel, int64_t addCount) {
    // A reference into the map: for a new id it is empty, and the assignment below stores the item
    // there. Gains are merged by id, so 3 and then 2 of one id make a single entry of 5, with the
    // enchant level of the first gain.
    ItemPtr& gained = _dicGainItems.GetOrAdd(itemId);
    if (gained) {
        gained->count += addCount;
    } else {
        gained = std::make_shared<InstanceItem>(itemId, addCount, enchantLevel);
    }
    std::vector<ItemPtr> items;
    for (const auto& [id, item] : _dicGainItems) items.push_back(item);
    _gainedItems->SetData(items);
    SetActive("txt_noItems", false);
}

void LockUIBatterySaving::OnDamaged() {
    constexpr std::string_view CloseDamaged = "CloseDamaged";
    SetActive("obj_pkhit", true);
    // Each hit starts the 0.4 seconds afresh: after hits at 0 and 0.3 the mark goes at 0.7, not at
    // 0.4.
    CancelCalls(CloseDamaged);
    CallLater(CloseDamaged, 0.4f, [this] { SetActive("obj_pkhit", false); });
}

void LockUIBatterySaving::Init() {
    SetButtonClickHandler("btnSetting", [this] { OnClickSetting(); });
    SetActive("obj_pkhit", false);
    CreateCard();
}

void LockUIBatterySaving::CreateCard() {
    using enum UICardItemSlot::Functions;
    // Tooltips and popups would open below this screen.
    constexpr int32_t Shown = StackText | GradeBackground | EnchantLevel | AttachedOption | Broken | ApprisalIcon;
    _gainedItems = Element<ReusableScrollRect>("scrollview_item");
    _gainedItems->SetSlotSetup<UICardItemSlotReusable>(
        [](UICardItemSlotReusable& card) { SetUpSavingCard(card, Shown); });

    _recallCard = Element<UICardItemSlot>("obj_use");
    SetUpSavingCard(*_recallCard, QUICK_SLOT_ITEM | Cooldown);
    // The card's item is made in SetData, not taken from the bag, so a touch goes through
    // OnClickScroll, which finds the bag's own.
    _recallCard->OverrideUseFunction(OnClickScroll, {});
    _recallCard->OverrideCanUseCheckFunction([](const InstanceItem& item) { return item.count > 0; });

    for (int i = 0; i < MaxConsumeSlot; ++i) {
        _consumeCards[i] = Element<UICardItemSlot>(Format("card_consume{0}", i));
        SetUpSavingCard(*_consumeCards[i], Shown | Cooldown);
    }
}

void LockUIBatterySaving::OnLoadAfter() {
    for (const char* key : {"obj_circle", "obj_circle_dead"}) {
        Element<RotateCircleByTouch>(key)->SetTarget(Element<Rectangle>(key), true, [this] { DeleteSelf(); });
    }
}

void LockUIBatterySaving::OnShow() {
    // A new window cannot be deleted yet.
    if (!SceneLoader::Instance().IsZone()) return CallLater("DeleteSelf", 0, [this] { DeleteSelf(); });
    GameView::Get().SetRenderLevelForUI(CameraUILevel::Lowest);
    // The option is read at the moment of the hit: either the screen gives way to the game, or it
    // stays and flashes its mark.
    ListenWhileShown(ZonePlayer::Instance().Battles().OnHitByPlayer,
                     [this] { VantaOptions::control.UseBatteryPK ? DeleteSelf() : OnDamaged(); });
    SetData();
}

void LockUIBatterySaving::OnHide() {
    CancelCalls();
    if (ShutDownManager* watch = ShutDownManager::Existing()) watch->OnBatterySavingEnded();
    // A screen may have opened or closed behind it.
    Ref<UITopStateBar> bar = UIManager::Find<UITopStateBar>();
    // Chosen from what is open now, not from a level remembered in OnShow.
    GameView::Get().SetRenderLevelForUI(bar && bar->IsActive() ? CameraUILevel::Simple : CameraUILevel::Default);
}

void LockUIBatterySaving::SetData() {
    // The baseline has to stand before RefreshUI at the end: with _initGold still 0, a purse of
    // 5,000 would show as a gain of 5,000.
    InitValue();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    Sheet<ItemData> rows = DataManager::Get<LoaderItemData>().GetItemDatas();
    // The first row that passes wins, so the table's order decides among several scrolls. Without
    // a character none passes, and the card is left without an item.
    auto scroll =
        std::ranges::find_if(rows, [&](const ItemData& item) { return CheckConsumeItem(item, ReturnItem, pc); });
    _recallCard->SetData(scroll == rows.end() ? nullptr : std::make_shared<InstanceItem>(scroll->ItemId, 0));

    std::vector<int32_t> consumables = ConsumablesOf(pc);
    // Fills up with zeros, and an id of 0 hides its card: 32, 7, 33 becomes 32, 7, 33, 0.
    consumables.resize(MaxConsumeSlot);
    for (int i = 0; i < MaxConsumeSlot; ++i) {
        bool isUsed = consumables[i] > 0;
        _consumeCards[i]->Object().SetActive(isUsed);
        if (!isUsed) continue;
        _consumeCards[i]->SetData(std::make_shared<InstanceItem>(consumables[i], 0));
        // The count starts at 0, and ShowBag changes this mark only when a count changes. An item
        // that the bag lacks stays at 0, so its mark must be set here.
        _consumeCards[i]->SetCompleteData(true);
    }
    CallRepeatedly("RefreshUI", 1, 1, [this] { RefreshUI(); });
    RefreshUI();
}

void LockUIBatterySaving::InitValue() {
    _initExp = PlayerInfo::Instance().Exp();
    _initGold = Client::Account().Currency().Gold;
    _initTime = Clock::RealTime();
    _dicGainItems.Clear();
}

// The first item of the class is what archers shoot with; others do not use it up.
std::vector<int32_t> LockUIBatterySaving::ConsumablesOf(Ref<ZoneCharacterPC> pc) {
    // Those of all classes come first.
    std::vector<int32_t> items;
    std::vector<int32_t> own;
    for (const ItemData& item : DataManager::Get<LoaderItemData>().GetItemDatas()) {
        if (CheckConsumeItem(item, ClassItem, pc)) (item.ClassType == EveryClass ? items : own).push_back(item.ItemId);
    }
    // Both groups keep the order of the table: rows 31 (own class), 32 and 33 (every class) give
    // 32, 33, 31.
    items.insert(items.end(), own.begin(), own.end());

    std::vector<int32_t> shown;
    eCharacterClass type = GamePlayer::Get().CharacterClass();
    bool isArcher = type == eCharacterClass::Archer || type == eCharacterClass::NightHunter;
    // With 32, 33, 31 an archer sees 32, the potion and 33; the others see the potion and 33, as
    // the first item is passed over for them.
    if (isArcher && !items.empty()) shown.push_back(items[0]);
    shown.push_back(UIHUDPotionSlot::GetHPPotionID(false));
    if (items.size() > 1) shown.push_back(items[1]);
    return shown;
}

void LockUIBatterySaving::RefreshUI() {
    ShowServerTime();
    if (ZonePlayer* player = ZonePlayer::Existing()) {
        if (Row<AreaSettingData> area = player->GetAreaSettingData()) {
            SetText("lbl_areaName", Localization::Get(area->AreaNameKey));
        }
        // Without a character the bag and the dungeon time are left as they are too, until a later
        // round finds one.
        if (!player->PC()) return;
        ShowCharacter(*player->PC());
    }
    ShowBag();
    ShowDungeonTime();
}

void LockUIBatterySaving::ShowDungeonTime() {
    int zoneId = SceneLoader::Instance().CurrentZoneId();
    std::optional<TimeSpan> rest;
    if (const SpecialDungeonGroupInfo* group = DungeonContents::TryGetSpecialDungeonInfo(zoneId)) {
        rest = group->RemainTime();
    } else if (const DailyDungeonInfo* dungeon = DungeonContents::TryGetDailyDungeonInfo(zoneId)) {
        // Both times are the server's, so the device's clock does not matter: an end at 12:30 and
        // a server time of 12:10 leave 20 minutes.
        rest = dungeon->MissionInfo.EndTime - TroskUtil::ServerTime();
    }
    SetActive("obj_contents", rest.has_value());
    if (rest) SetText("lbl_remainContentsTime", UIUtil::GetTimeString(*rest));
}

void LockUIBatterySaving::ShowServerTime() {
    DateTime now = TroskUtil::ServerTime();
    SetText("lbl_today", Localization::Format(now.Hour() < 12 ? "UI_BatterySaving_Time_AM" : "UI_BatterySaving_Time_PM",
                                              now.Month(), now.Day()));
    // A twelve-hour clock has no hour 0: 0:05 and 12:05 both show as 12:05, and 15:07 as 03:07.
    int hour = now.Hour() % 12;
    SetText("lbl_serverTime", Format("{0:00}:{1:00}", hour == 0 ? 12 : hour, now.Minute()));
}

void LockUIBatterySaving::ShowCharacter(const ZoneCharacterPC& pc) {
    std::string duration = UIUtil::GetTimeString2(Clock::RealTime() - _initTime);
    SetActive("obj_alive", !pc.Dead());
    SetActive("obj_dead", pc.Dead());
    if (pc.Dead()) {
        SetText("lbl_savingTime_dead", duration);
        const std::string& murderer = ZonePlayer::Instance().Battles().MurdererName;
        SetText("lbl_killerName", Localization::Get(murderer));
        SetActive("img_killericon", !murderer.empty());
    } else {
        std::string state = GetStateString();
        SetText("lbl_savingTime", duration);
        SetText("lbl_curState", state);
        SetActive("lbl_curState", !state.empty());
    }
    SetText("lbl_gainGold", Format("{0:N0}", Client::Account().Currency().Gold - _initGold));
    // Doubles keep the fraction: 500 gained where LevelExp is 20,000 gives 2.5 percent. A LevelExp
    // of 0 gives 0 instead of a division by zero.
    auto levelExp = static_cast<double>(ZonePlayer::Instance().LevelExp());
    auto gained = static_cast<double>(PlayerInfo::Instance().Exp() - _initExp);
    SetText("lbl_gainExp",
            UIHUDExpAndDeviceState::GetExpString(levelExp > 0 ? gained / levelExp * 100 : 0, pc.Level()));
}

std::string LockUIBatterySaving::GetStateString() {
    const PlayerAutoPlay& autoPlay = ZonePlayer::Instance().AutoPlay();
    // An empty text makes ShowCharacter hide the label, so these plays are reported neither as
    // fighting nor as waiting.
    if (autoPlay.IsQuestAutoPlay() || autoPlay.IsTutorialAutoPlay()) return {};
    return Localization::Get(autoPlay.IsBattleAutoPlay() ? "UI_BatterySaving_Auto_Battle"
                                                         : "UI_BatterySaving_Auto_Battle_Waiting");
}

void LockUIBatterySaving::ShowBag() {
    auto [rate, color] = InventoryManager::Instance().GetInventoryFillRateInfo();
    SetActive("obj_invenFull", rate >= 1);
    Element<Image>("img_invenBar")->SetFill(rate);
    for (const char* part : {"img_invenBag", "img_invenBar"}) SetImageColor(part, color);
    SetText("lbl_invenBag", Format("{0:P0}", rate), color);

    for (const Ref<UICardItemSlot>& card : _consumeCards) {
        // A card without an item gives false, so its Item() is not dereferenced here.
        if (UpdateCount(*card)) card->SetCompleteData(card->Item()->count == 0);
    }
    UpdateCount(*_recallCard);
    // Set in each round, unlike the marks above: a lock, a cooldown or the character's state can
    // change while the count stays the same.
    _recallCard->SetCompleteData(IsScrollUseless());
}

bool LockUIBatterySaving::IsScrollUseless() const {
    if (!_recallCard->Item()) return false;
    // The same lookup as in OnClickScroll, so the answer is about the item that a touch would use.
    ItemPtr scroll = InventoryManager::Instance().GetNextToUse(_recallCard->Item()->itemId);
    if (!scroll) return false;
    return scroll->isLocked || scroll->IsCooldownRunning() || !InventoryManager::CanUseItem_PlayerStatus(true) ||
           !InventoryManager::CanUseItemFunction(*scroll);
}

bool LockUIBatterySaving::UpdateCount(UICardItemSlot& card) {
    if (!card.Item()) return false;
    int64_t count = InventoryManager::Instance().GetItemStackCount(card.Item()->itemId);
    // Stores the bag's count and compares the one it replaces: a card at 5 with 4 in the bag
    // becomes 4, is redrawn and gives true; the next round finds 4 twice and leaves it alone.
    if (std::exchange(card.Item()->count, count) == count) return false;
    card.UpdateData();
    return true;
}

void LockUIBatterySaving::OnClickSetting() {
    // Goes first, because this screen lies above the others and would cover the message or the
    // options window.
    DeleteSelf();
    if (TutorialContents::Instance().Screens().IsProcessing()) {
        return UIManager::Instance().ShowSystemMessageLocalized("UI_BatterySaving_Tutorial");
    }
    UIManager::Instance().ShowUI<UIOptionWindow>(nullptr);
}

void LockUIBatterySaving::OnClickScroll(const ItemPtr& scroll) {
    if (!scroll) return;
    InventoryManager& bag = InventoryManager::Instance();
    bag.UseItem(bag.GetNextToUse(scroll->itemId), false);
}

}
