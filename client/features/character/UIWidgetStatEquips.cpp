/*
 * Runs the character sheet: it switches to its own camera view, hides the HUD, and fills the slots
 * with the items of the current equipment set. Opening is spread over frames: Init leaves the
 * sheet transparent and requests the first page of cards, and a routine started by OnShow updates
 * it, fades it in and then requests the second page. While shown, it follows changes of the items
 * and of the stat totals. Switching sets is limited by a cooldown whose start is kept in
 * InventoryManager. OnDelete gives the camera and the pooled cards back.
 */
#include "client/features/character/UIWidgetStatEquips.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/character/UIStatDetailPopup.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

REGISTER_KIND(UIWidgetStatEquips, "UI/Character/UIWidgetStatEquips.prefab");

namespace {

constexpr eCamaraViewType EquipmentView = eCamaraViewType::LoadingView;

// Looked up at each use. Value1 is the length of the cooldown, on the same scale as
// Clock::RealTime.
Row<ConstantConfig> EquipSetCooldown() {
    return DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("EquipSetChangeCoolTime");
}

}

void UIWidgetStatEquips::UpdateUI() {
    _points->Refresh();
    UpdateEquipSlot();
}

// Sorts the worn items by their slot in the current set, then goes through the cards of both
// pages. Cards that haven't arrived yet are simply not in the maps, so this can run at any stage
// of loading.
void UIWidgetStatEquips::UpdateEquipSlot() {
    const InventoryManager& bag = InventoryManager::Instance();
    eEquipSetType equipSet = bag.equipSet();
    std::map<int32_t, InventoryManager::ItemPtr> worn;
    for (const InventoryManager::ItemPtr& item : bag.GetAllEquipedItem(false)) {
        // If two items name the same slot, emplace keeps the first.
        worn.emplace(item->equipSlot[static_cast<size_t>(equipSet)], item);
    }
    // Generic because the two pages have slot enums of their own. Both are cast to the one
    // numbering that the items use.
    auto update = [&](const auto& cards) {
        for (const auto& [slot, card] : cards) {
            auto found = worn.find(static_cast<int32_t>(slot));
            InventoryManager::ItemPtr item = found == worn.end() ? nullptr : found->second;
            // A touch on what comes next selects it first.
            if (item != card->Item()) card->GetSelectToggle()->SetOn(false);
            // An empty slot hides its card, and the card is still given the null item, so that it
            // doesn't keep the former one.
            card->Object().SetActive(item != nullptr);
            card->SetData(item);
        }
    };
    update(_dicEquipSlotCards1);
    update(_dicEquipSlotCards2);
    SetActive("btnSwitchCover0", equipSet == eEquipSetType::Set_1);
    SetActive("btnSwitchCover1", equipSet == eEquipSetType::Set_2);
    UpdateInventoryFillRate();
}

bool UIWidgetStatEquips::EquipSwitching(eEquipSetType equipSet) {
    double& last = InventoryManager::Instance().lastSwitchingSections;
    double now = Clock::RealTime();
    Row<ConstantConfig> cooldown = EquipSetCooldown();
    // A last time of 0 means that there was no switch yet, and lets the first one through. With a
    // cooldown of 5 and a switch at 100, a request at 105 is still refused, and one at 105.1
    // passes. Without the config row there is no length to compare, so a further switch is
    // refused.
    if (last != 0 && (!cooldown || now - last <= cooldown->Value1)) {
        UIManager::Instance().ShowSystemMessageLocalized("UI_EquipSetChangeCoolTime");
        return false;
    }
    // Counts from the request, not from the server's answer. As it is kept outside the sheet,
    // closing and reopening doesn't shorten the wait.
    last = now;
    InventoryManager::Instance().ReqEquipSwitching(equipSet);
    return true;
}

void UIWidgetStatEquips::Init() {
    _fade = Object().GetOrAdd<FadeGroup>();
    // Stays invisible until coOpen has filled it.
    _fade->SetAlpha(0);
    if (CameraManager* cameras = CameraManager::Existing()) cameras->ChangeCamera(EquipmentView, false);
    InitTopBar();
    InitEquipSlotPage(_dicEquipSlotCards1);
    InitSets();
    SetActive("obj_crosslink", false);
    ListenUntilDestroyed(Element<PageSnap>("scrollSnapRect")->Changed, [this](int page) { OnChangedPage(page); });
    // The points come first, because the lists use them through Points().
    _points = UIView::Create<UIStatPoints>(this, false);
    _lists = UIView::Create<UIStatLists>(this, false);
}

void UIWidgetStatEquips::OnLoadAfter() {
    // The character may have died while this was loading.
    if (HUDMenu::IsPCDead()) Close();
}

void UIWidgetStatEquips::OnShow() {
    // It closes at once (OnLoadAfter), and leaves the screen of the dead alone.
    if (HUDMenu::IsPCDead()) return;
    // Closing a screen brings the HUD back, so that comes first.
    UIManager::Instance().CloseScreenAndWidgetAndPopup(GetID());
    ShowHUDCanvases(false);
    _points->SetActive(true);
    _lists->SetActive(true);
    // Clears a fill that an earlier cooldown may have left half way.
    ShowCooldown(0);
    UpdateInventoryFillRate();
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateEquipSlot(); });
    // What the character can carry is a stat.
    ListenWhileShown(_points->OnStatTotalChanged, [this] { UpdateInventoryFillRate(); });
    StartRoutine(coOpen());
}

void UIWidgetStatEquips::OnHide() {
    _points->SetActive(false);
    _lists->SetActive(false);
    ShowHUDCanvases(true);
    if (Ref<UIHUDHpMp> gauges = UIManager::Find<UIHUDHpMp>()) gauges->Refresh();
}

void UIWidgetStatEquips::OnDelete() {
    CameraManager* cameras = CameraManager::Existing();
    // Only while the sheet's own view is still set. If something else has changed the camera
    // since, that choice stays.
    if (cameras && cameras->CamaraViewType() == EquipmentView)
        cameras->ChangeCamera(CameraManager::CurrentCameraIndex(), false);
    auto giveBack = [](auto& cards) {
        // The map is emptied before its cards go back, so the sheet no longer refers to cards that
        // the pool may hand to others.
        for (const auto& [slot, card] : std::exchange(cards, {})) UIManager::Instance().PushPoolObject(card);
    };
    giveBack(_dicEquipSlotCards1);
    giveBack(_dicEquipSlotCards2);
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::Character);
    UIManager::Instance().CloseUI<UIStatDetailPopup>();
}

void UIWidgetStatEquips::InitTopBar() {
    // The character or its data may be absent. Then the texts and the icon stay as they are, while
    // the buttons below still get their handlers.
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC(); pc && pc->CharacterData) {
        SetText("txtClassName", Localization::Get(pc->CharacterData->CharacterName));
        SetText("txtCharacterName", pc->GetDisplayName());
        UIUtil::SetClassSpriteIcon(Element<Image>("imgClassIcon"), pc->CharacterData->CharacterClass);
    }
    SetButtonClickHandler("btn_inventory", [] { HUDMenu::OnBtnCallback(eMenuType::Inventory); });
    SetButtonClickHandler("btn_skill", [] { HUDMenu::OnBtnCallback(eMenuType::Skill); });
    SetButtonClickHandler("btn_quest", [] { HUDMenu::OnBtnCallback(eMenuType::Quest); });
    SetButtonClickHandler("btn_cheat", HUDMenu::OnBtnCheat);
    SetActive("btn_cheat", false);
    SetButtonClickHandler(UIHUDHpMp::TutorialPanel, [] { HUDMenu::OnBtnCallback(eMenuType::Character); });
    SetCloseButton("btn_close");
}

void UIWidgetStatEquips::InitSets() {
    auto bind = [this](std::string_view key, eEquipSetType equipSet) {
        // The second half of a double tap would complain that it is too soon.
        SetButtonClickHandler(key, UIBaseFunction::OncePerDoubleTap([this, equipSet] { OnBtnSwitch(equipSet); }));
    };
    bind("btnSwitch0", eEquipSetType::Set_1);
    bind("btnSwitch1", eEquipSetType::Set_2);
}

// The second page is made when the first one can be seen.
Routine UIWidgetStatEquips::coOpen() {
    co_await NextFrame();
    UpdateUI();
    // Sets the covers for the page that the scroll is on. On the first opening the sheet is still
    // transparent, so this makes no click sound.
    OnChangedPage(Element<PageSnap>("scrollSnapRect")->Page());
    Tween::To<&FadeGroup::Alpha, &FadeGroup::SetAlpha>(_fade, 1, 0.3f);
    co_await NextFrame();
    // Showing the same sheet again finds the cards in the map, and doesn't request them twice.
    if (_dicEquipSlotCards2.empty()) InitEquipSlotPage(_dicEquipSlotCards2);
}

bool UIWidgetStatEquips::IsShowingUI() const {
    // Counts as visible from half way through the fade.
    return _fade->Alpha() > 0.5f;
}

// Requests one card for each slot of the page and files it when it arrives. The slot and the key
// are captured by value, since the callback may outlast the pass of the loop. The map is captured
// by reference, and must therefore be a member of the sheet.
template <class Page>
void UIWidgetStatEquips::InitEquipSlotPage(SlotCards<Page>& dicPage) {
    for (Page slot : EnumValues<Page>()) {
        std::string key = Format("equipslot_{0}", slot);
        UIManager::Instance().PopPoolObjectAsync<UICardItemSlot>(
            {.parent = Element(key)}, Guarded([this, &dicPage, slot, key](UICardItemSlot& card) {
                dicPage[slot] = &card;
                Place(card, key);
                // One update when the card of the last slot arrives, instead of one for each card.
                if (slot == EnumValues<Page>().back()) UpdateEquipSlot();
            }));
    }
}

void UIWidgetStatEquips::Place(UICardItemSlot& card, std::string_view slot) {
    using enum UICardItemSlot::Functions;
    card.RectTransform().SetAnchor(Anchor::Center);
    // The card takes the size of the slot element, and is centered on it by the anchor above and
    // the zero position below.
    card.RectTransform().SetSizeDelta(Element<Rectangle>(slot)->Size());
    card.RectTransform().SetAnchoredPosition({});
    // A card from the pool may have been set up for another use, so all functions go off before
    // the wanted ones go on.
    card.UseFunctions(All, false);
    card.UseFunctions(Usable | Selectable | LongPressDetailInfo | SimpleTooltip | UseableText | GradeBackground |
                          EnchantLevel | IconRaycast | AttachedOption,
                      true);
    // Both pages share this group, so a choice on one page replaces that on the other.
    card.SetToggleGroup(Element<ToggleGroup>("tgl_equip"),
                        [](UICardItemSlot&, bool enable) { OnItemToggleChanged(enable); });
    card.detail.posType = ItemDetailRequest::PosType::Center;
}

void UIWidgetStatEquips::OnItemToggleChanged(bool enable) {
    // Switching off must not touch the bag, whose own selection may be what caused it.
    if (!enable) return;
    if (Ref<UIWidgetInventory> bag = UIManager::Instance().GetActiveUI<UIWidgetInventory>()) bag->DeselectAll();
}

void UIWidgetStatEquips::OnChangedPage(int page) {
    // With two pages the first cover is enough to tell: if it is active and page 1 comes, the page
    // has changed. It must be read before the covers are set below.
    bool isNew = Element("objPageCover0")->IsActiveSelf() != (page == 0);
    if (isNew && IsShowingUI()) UIBaseFunction::PlayUISound(eUISoundType::buttonClick);
    SetActive("objPageCover0", page == 0);
    SetActive("objPageCover1", page == 1);
}

void UIWidgetStatEquips::OnBtnSwitch(eEquipSetType equipSet) {
    // The current set is ruled out first, so tapping it neither shows the message nor starts a
    // cooldown.
    if (equipSet == InventoryManager::Instance().equipSet() || !EquipSwitching(equipSet)) return;
    StartRoutine(_coSwitchCooldown, coSwitchCooldown());
}

Routine UIWidgetStatEquips::coSwitchCooldown() {
    auto duration = static_cast<float>(CellOf(EquipSetCooldown(), &ConstantConfig::Value1));
    // Only draws the wait; EquipSwitching decides by its own clock. After 2 of 5 seconds the fill
    // is 0.4. A duration of 0 skips the loop, and with it the division.
    for (float passed = 0; passed < duration; passed += Clock::FrameTime()) {
        ShowCooldown(passed / duration);
        co_await NextFrame();
    }
    ShowCooldown(0);
}

void UIWidgetStatEquips::ShowCooldown(float done) {
    for (const char* fill : {"img_switchCoolTime1", "img_switchCoolTime2"}) Element<Image>(fill)->SetFill(done);
}

void UIWidgetStatEquips::UpdateInventoryFillRate() {
    const InventoryManager& bag = InventoryManager::Instance();
    float rate = bag.InventoryFillRate();
    // Runs on each change of items or stats, so it stops here unless the rate differs from the
    // last one.
    if (std::exchange(_inventoryFillRate, rate) == rate) return;
    auto [shownRate, color] = bag.GetInventoryFillRateInfo();
    SetImageColor("btn_inventory", color);
    SetText("lbl_invengage", Format("{0:P0}", shownRate), Color());
}

}
