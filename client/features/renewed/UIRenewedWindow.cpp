/*
 * Lets the player choose a broken item, appraise it, see its materials and restore it. A touch in
 * the list goes through SetData and ChooseItem; OnEstimate and OnRestore check the costs and send
 * requests through RenewedContents, whose events come back to ProcessItemAppraisal and
 * ProcessItemRenewed. The routine Restore then freezes the window, plays the effects and opens
 * UIRenewedResult. Until that window has loaded, _isResultHidden is set and changes of the bag
 * wait in _heldChanges, so that the list does not betray the result; _isPresenting lasts until it
 * is closed.
 */
#include "client/features/renewed/UIRenewedWindow.h"

#include <algorithm>
#include <map>
#include <tuple>
#include <utility>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Random.h"
#include "engine/base/Unicode.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIRenewedWindow, "UI/Renewed/UIRenewedWindow.prefab");

namespace {

using Tab = UIRenewedWindow::eMenuTab;
using Items = InventoryManager::Items;

constexpr int ItemIsChosen = 100100;
constexpr int RestoringBegins = 100101;
constexpr int MaterialsAppear = 100104;

constexpr int needEstimateCnt = 1;
// In seconds.
constexpr float AppraisalPause = 1;
constexpr float waitingRestorePage = 1.4f;
// Of all failures so many happen early.
constexpr double ProbabilityOfFailure = 0.2;

// Ties a tab to its toggle and its count label by their keys in the prefab; one loop wires the
// toggles, another refreshes the counts.
struct RestoreTab {
    Tab type;
    const char* toggle;
    const char* count;
};
constexpr RestoreTab RestoreTabs[] = {
    {Tab::All, "tapshowall", "lblTotal"},
    {Tab::Equip, "tapshowequip", "lblEquipItemCnt"},
    {Tab::Consume, "tapshowuse", "lblUseItemCnt"},
    {Tab::Etc, "tapshowetc", "lblEtcItemCnt"},
};

const LoaderItemRenewedData& RestoreTables() {
    return DataManager::Get<LoaderItemRenewedData>();
}

bool IsOfTab(const InstanceItem& item, Tab tab) {
    // Locked items belong to no tab, so locking an item takes it off the list and out of the
    // counts.
    if (item.isLocked || !item.itemData()) return false;
    switch (tab) {
        case Tab::Equip:
            return static_cast<bool>(RestoreTables().GetItemRenewedData(item.itemId));
        case Tab::Consume:
            return item.itemData()->ItemType == eItemType::AppraisalLetter;
        case Tab::Etc:
            return item.itemData()->ItemCategory == eItemCategory::ETC &&
                   Contains(RestoreTables().MaterialItemIdAllList(), item.itemId);
        default:
            return IsOfTab(item, Tab::Equip) || IsOfTab(item, Tab::Consume) || IsOfTab(item, Tab::Etc);
    }
}

Items ItemsOfTab(Tab tab) {
    return InventoryManager::Instance().GetItems([tab](const InstanceItem& item) { return IsOfTab(item, tab); });
}

// The list sorts by this from high to low: view type, then rank, then enchant level, so +7 stands
// before +5 of the same type and rank. The serial settles ties between equal items, which keeps
// their places from one refresh to the next. The row must exist; IsOfTab has already dropped items
// without one.
auto RestoreOrder(const InventoryManager::ItemPtr& item) {
    const ItemData& row = *item->itemData();
    return std::tuple(row.ItemViewType, row.ItemRank, item->enchantLevel, item->itemId, item->serial);
}

int64_t HeldUnlocked(int itemId) {
    return InventoryManager::Instance().GetItemStackCount(itemId, true);
}

// Blocks the screen while the result loads.
struct ResultLoading {
    // Tied to a scope, so the screen is released however the wait is left.
    ResultLoading() { LockProgressScreenForNonPacket::ShowProgressScreen(true); }
    ResultLoading(const ResultLoading&) = delete;
    ~ResultLoading() { LockProgressScreenForNonPacket::HideProgressScreen(); }
};

}

void UIRenewedWindow::SetData(const ItemPtr& item) {
    // With an item chosen, a restore under way blocks a new choice; while the result is hidden,
    // nothing can be chosen at all.
    if (!item || !item->IsBrokenItem() || _isResultHidden || (_item && IsRestoring())) return;
    if (_item && _item->serial == item->serial) return;
    ChooseItem(item);
    ShowMaterials();
    UIBaseFunction::PlayUISound(ItemIsChosen);
    // If the item is appraised already, a hasty touch on the appraisal button would otherwise pay
    // for a new appraisal.
    PauseAppraisal();
}

void UIRenewedWindow::UpdateInventory(const Items& changedItems) {
    if (IsRestoring()) {
        // The bag may have been loaded anew.
        if (ItemPtr current = _item ? InventoryManager::Instance().GetItem(_item->serial) : nullptr) _item = current;
        _heldChanges.insert(_heldChanges.end(), changedItems.begin(), changedItems.end());
        if (!_coHeldChanges.Running()) StartRoutine(_coHeldChanges, TakeChangesAfterRestoring());
        return;
    }
    RefreshInventoryItemDatas(changedItems);
    if (!_item) return;
    // The flags are gathered first and acted on after the loop, because UpdateChosen and
    // ShowMaterials change the item and the cards that the loop compares with.
    bool isChosenChanged = false;
    bool areMaterialsChanged = false;
    bool isLocked = false;
    for (const ItemPtr& item : changedItems) {
        bool isChosen = item->serial == _item->serial;
        bool isMaterial = std::ranges::any_of(_materialCards, [&](const Ref<UICardRenewedSlot>& card) {
            return card->Data().materialItem && card->Data().materialItem->itemId == item->itemId;
        });
        isChosenChanged |= isChosen;
        areMaterialsChanged |= isMaterial;
        isLocked |= item->isLocked && (isChosen || isMaterial);
    }
    if (isChosenChanged) UpdateChosen();
    // UpdateChosen may have cleared the item or replaced it with an object of another set, so the
    // pointer and _shownSet are looked at again.
    if (areMaterialsChanged || (_item && _shownSet != _item->renewedId)) ShowMaterials();
    ShowCosts();
    if (isLocked) UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Renewed_LockItem_Use_Fail");
}

void UIRenewedWindow::ProcessItemAppraisal(const ItemPtr& item) {
    UpdateListCard(item);
    // The reply can concern an item that is no longer chosen; then just its card in the list is
    // redrawn.
    if (item != _item) return;
    ShowChosen();
    ShowMaterials();
    ShowCosts();
    // A touch that was still meant for the first request would discard these materials.
    PauseAppraisal();
}

void UIRenewedWindow::ProcessItemRenewed(bool isRenewed) {
    // A second result that arrives while one is being staged is not staged.
    if (!_coRestore.Running()) StartRoutine(_coRestore, Restore(isRenewed));
}

// Switches the buttons off while no item is chosen, a reply of either kind is out or the result is
// still hidden. A lack of gold or letters does not switch them off: the touch has to get through
// for OnEstimate or OnRestore to say what is missing.
void UIRenewedWindow::ShowWhetherFree() {
    bool isFree = _item && !_isResultHidden && !RenewedContents::Instance().IsAwaitingReply();
    UIUtil::Interactable(Element<Button>("btn_Estimate"), isFree, Element("obj_Estimate_disabled"));
    UIUtil::Interactable(Element<Button>("btn_Restore"), isFree);
}

void UIRenewedWindow::Init() {
    IsUseBackButton = true;
    InitList();
    InitLayouts();
    using enum UICardItemSlot::Functions;
    _itemCard = Element<UICardItemSlot>("itemSlotMid");
    _itemCard->SetUp(LongPressDetailInfo | SimpleTooltip | EquippedIcon | GradeBackground | EnchantLevel | IconRaycast |
                     AttachedOption | Broken | ApprisalIcon);
    // The prefab's colours serve as the palette, so they must be read before ShowCosts first
    // paints btn_Estimate.
    _payableColor = Element<Image>("btn_Restore")->GetColor();
    _unpayableColor = Element<Image>("btn_Estimate")->GetColor();
    SetButtonClickHandler("btn_Estimate", [this] { OnEstimate(); });
    SetButtonClickHandler("btn_Restore", [this] { OnRestore(); });
}

void UIRenewedWindow::InitList() {
    using enum UICardItemSlot::Functions;
    _grid = Element<InventoryScrollView>("inventoryScrolView");
    _grid->SetCustomItemUpdate(true);
    _grid->SetShowType(InventoryScrollView::eShowType::All, false, false, false);
    _grid->ItemFunctions(UICardItemSlot::All, false);
    _grid->ItemFunctions(Usable | LongPressDetailInfo | SimpleTooltip | StackText | EquippedIcon | GradeBackground |
                             EnchantLevel | IconRaycast | CheckTarget | AttachedOption | Broken | ApprisalIcon,
                         true);
    _grid->SetItemTooltipPosType(ItemDetailRequest::PosType::Center);
    _grid->SetCustomUseFunction([this](const ItemPtr& item) { SetData(item); }, nullptr, {});
    for (const RestoreTab& tab : RestoreTabs) {
        SetToggleChangeHandler(tab.toggle, [this, type = tab.type](bool isOn) { OnChangedInvenMenu(type, isOn); });
    }
}

void UIRenewedWindow::InitLayouts() {
    // Layout n has n + 1 slots: for n = 2 these are itemSlots2_slot0 to itemSlots2_slot2. There is
    // one card for each n, six in all, and ShowMaterials moves them into the slots of the layout
    // in use.
    for (int n = 0; n < RenewedContents::uiMaterialSlotMaxCount; ++n) {
        Layout& layout = _layouts.emplace_back();
        layout.group = Element(Format("itemSlots{0}", n));
        for (int k = 0; k <= n; ++k) {
            layout.slots.push_back(Element(Format("itemSlots{0}_slot{1}", n, k)));
            layout.markers.push_back(Element(Format("itemSlots{0}_slotFX{1}", n, k)));
        }
        _materialCards.push_back(Element<UICardRenewedSlot>(Format("card_material{0}", n)));
    }
}

void UIRenewedWindow::OnShow() {
    RenewedContents& contents = RenewedContents::Instance();
    ListenWhileShown(contents.OnAppraised, [this](const ItemPtr& item) { ProcessItemAppraisal(item); });
    ListenWhileShown(contents.OnRestored, [this](bool isRenewed) { ProcessItemRenewed(isRenewed); });
    ListenWhileShown(contents.OnReply, [this] { ShowWhetherFree(); });
    ListenWhileShown(contents.OnFreezing, [this](bool isFrozen) {
        SetCollider(isFrozen);
        UITopStateBar::UiLock_CloseButton(isFrozen);
    });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { ShowWhetherFree(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const Items& items) { UpdateInventory(items); });
    SetTopBar();
    SetCollider(false);
    Clear();
    UIBaseFunction::SilentToggles silent;
    Element<Toggle>("tapshowall")->SetOn(true);
}

// However it goes, nothing stays frozen.
void UIRenewedWindow::OnHide() {
    // The item stays in the bag when the window goes, so its mark has to be taken off.
    if (_item) _item->ClearInstanceTarget();
    _item = nullptr;
    _heldChanges.clear();
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIRenewedResult>();
    // Only a presentation begun here is ended. If the reply to a restore is still out, the target
    // stays, and RenewedContents tells the result by message when it comes.
    if (!std::exchange(_isPresenting, false)) return;
    if (RenewedContents* contents = RenewedContents::Existing()) contents->EndPresentation();
}

void UIRenewedWindow::OnStackBackBtn(BackButton& back) {
    if (RenewedContents::Instance().IsFreezing()) back = {.isCloseUI = false, .isPopstack = false};
}

void UIRenewedWindow::OnChangedInvenMenu(eMenuTab tab, bool isOn) {
    if (!isOn) return;
    _tab = tab;
    RefreshInventoryItemDatas();
    UIExtension::MoveToTop(_grid);
}

void UIRenewedWindow::RefreshInventoryItemDatas(const Items& changedItems) {
    Items items = ItemsOfTab(_tab);
    std::ranges::sort(items, std::greater(), RestoreOrder);
    _grid->UpdateEntries({items.begin(), items.end()}, changedItems);
    _grid->Object().SetActive(!items.empty());
    SetActive("txt_empty", items.empty());
    for (const RestoreTab& tab : RestoreTabs) SetText(tab.count, Format("{0}", ItemsOfTab(tab.type).size()));
}

void UIRenewedWindow::UpdateListCard(const ItemPtr& item) {
    _grid->UpdateData(_grid->reusableContent().IndexOf(item));
}

// Accepts null, which is how Clear empties the window. The old materials go before the item
// changes, and both marks are settled before the two cards are redrawn. New materials are left to
// the caller, as in SetData.
void UIRenewedWindow::ChooseItem(const ItemPtr& item) {
    ClearMaterials();
    ItemPtr former = std::exchange(_item, item);
    if (former) former->ClearInstanceTarget();
    if (_item) _item->checkTarget = true;
    for (const ItemPtr& changed : {former, _item}) {
        if (changed) UpdateListCard(changed);
    }
    ShowChosen();
    ShowCosts();
}

void UIRenewedWindow::UpdateChosen() {
    ItemPtr item = InventoryManager::Instance().GetItem(_item->serial);
    // Gone from the bag, locked or without a row for restoring: in each case it can no longer stay
    // chosen.
    if (!item || !IsOfTab(*item, Tab::Equip)) return Clear();
    // The bag may have been loaded anew.
    _item = item;
    ShowChosen();
}

void UIRenewedWindow::Clear() {
    ChooseItem(nullptr);
}

void UIRenewedWindow::ShowChosen() {
    _itemCard->SetData(_item);
    SetActive("obj_textNameBox", static_cast<bool>(_item));
    SetActive("txt_choose", !_item);
    Row<ItemData> row = _item ? _item->itemData() : nullptr;
    SetText("lbl_itemName", UIUtil::GetItemName(CellOf(row, &ItemData::ItemName), 0, true, false));
}

// Any letter of the group will do, so their stacks are added up: none of one and two of another
// make two, which covers the one needed.
UIRenewedWindow::AppraisalCost UIRenewedWindow::GetAppraisalCost() const {
    Row<ItemRenewedData> row = _item ? RestoreTables().GetItemRenewedData(_item->itemId) : nullptr;
    int group = CellOf(row, &ItemRenewedData::IdentifyMaterialGroupId);
    const std::vector<int>& letters = RestoreTables().GetIdentifyMaterialList(group);
    if (letters.empty()) return {};
    AppraisalCost cost{.gold = RestoreTables().GetIdentifyNeedGold(group)};
    for (int itemId : letters) cost.heldLetters += HeldUnlocked(itemId);
    cost.hasLetter = cost.heldLetters >= needEstimateCnt;
    cost.letterName = Localization::Get(RestoreTables().GetIdentifyName(group));
    return cost;
}

int UIRenewedWindow::GetRestoreCost() const {
    Row<ItemRenewedData> row = _item ? RestoreTables().GetItemRenewedData(_item->itemId) : nullptr;
    if (!row) return 0;
    return CellOf(RestoreTables().GetRenewedRateData(row->RenewedRateGroupId, _item->enchantLevel),
                  &RenewedRateData::RenewedNeedGold);
}

void UIRenewedWindow::ShowCosts() {
    bool hasItem = static_cast<bool>(_item);
    // A renewedId of 0 means not yet appraised.
    bool isAppraised = hasItem && _item->renewedId != 0;
    int64_t gold = CurrencyHelper::Currency().Gold;
    auto colorOf = [](bool isEnough) { return isEnough ? Color() : UIUtil::GetImpossibleColor(); };

    AppraisalCost cost = GetAppraisalCost();
    SetText("lbl_Estimate", Localization::Get(isAppraised ? "UI_Renewed_REASSESSMENT" : "UI_Renewed_EMOTIONS"));
    // First what is needed, unlike on the materials.
    SetText("lbl_needitem", Format("{0}/{1}", hasItem ? needEstimateCnt : 0, UIUtil::GetItemStack(cost.heldLetters)),
            colorOf(cost.hasLetter));
    SetText("lbl_needgold", Format("{0:N0}", cost.gold), colorOf(gold >= cost.gold));
    bool isPayable = hasItem && cost.hasLetter && gold >= cost.gold;
    SetImageColor("btn_Estimate", isPayable ? _payableColor : _unpayableColor);
    ShowWhetherFree();
    ShowLetterGrade();

    SetActive("obj_Restore", isAppraised);
    SetText("lbl_restoregold", Format("{0:N0}", GetRestoreCost()), colorOf(gold >= GetRestoreCost()));
}

void UIRenewedWindow::ShowLetterGrade() {
    SetActive("img_needitembg", static_cast<bool>(_item));
    if (!_item) return;
    std::string_view sprite = UIUtil::GetItemBGSpriteName(CellOf(_item->itemData(), &ItemData::ItemRank));
    // Remembers the new name and stops if it is the one already asked for, so the sprite is loaded
    // again only when the background changes.
    if (std::exchange(_letterSprite, sprite) == sprite) return;
    UIManager::Instance().LoadSpriteFromAtlas(
        eAtlasTypes::Common, std::string(sprite),
        Guarded([this](const Asset<Sprite>& loaded) { SetImage("img_needitembg", loaded); }));
}

void UIRenewedWindow::ShowMaterials() {
    ClearMaterials();
    // Remembered even when there is nothing to show, so UpdateInventory can tell whether the set
    // has changed.
    _shownSet = _item ? _item->renewedId : 0;
    Row<std::vector<MaterialItemInfo>> materials =
        _item ? RestoreTables().GetMaterialList(_item->renewedId) : Row<std::vector<MaterialItemInfo>>();
    if (!materials || materials->empty()) return;
    size_t count = std::min(materials->size(), _layouts.size());
    _layout = &_layouts[count - 1];
    // Where two of them are the same item, they share what there is.
    std::map<int, int64_t> left;
    for (size_t i = 0; i < count; ++i) {
        const MaterialItemInfo& material = (*materials)[i];
        // The bag's count enters on the first entry of an item; later ones go on with what is
        // left. With 6 held and entries of 5 and 3 of the same item, the first gets 5 and the
        // second 1, so the cards read 5/5 and 1/3 and the second is lacking.
        int64_t& held = left.try_emplace(material.itemId, HeldUnlocked(material.itemId)).first->second;
        int64_t share = std::clamp<int64_t>(held, 0, material.itemCount);
        held -= share;
        _materialCards[i]->Object().SetParent(_layout->slots[i], Placing::KeepLocal);
        _materialCards[i]->SetData({material.itemId, share, material.itemCount});
    }
    _layout->group->SetActive(true);
    StartRoutine(_coMaterials, PresentMaterials());
}

void UIRenewedWindow::ClearMaterials() {
    // The routine reads _layout, which becomes null below, so it has to stop first.
    _coMaterials.Stop();
    for (const Ref<UICardRenewedSlot>& card : _materialCards) card->InitialCardData();
    for (const char* effect : {"UIFx_Center_EF01", "UIFx_Center_EF02", "UIFx_EndMode_EF01"}) SetActive(effect, false);
    if (const Layout* layout = std::exchange(_layout, nullptr)) layout->group->SetActive(false);
}

// Reveals the cards that ShowMaterials has filled. The central effects appear only if each
// material is there in full. The clip for the appearance plays to its end before the looping one
// takes over, unless ClearMaterials or Restore stops the routine first.
Routine UIRenewedWindow::PresentMaterials() {
    bool hasAll = true;
    for (size_t i = 0; i < _layout->slots.size(); ++i) {
        bool isEnough = _materialCards[i]->Data().IsRenewed();
        hasAll = hasAll && isEnough;
        _materialCards[i]->SetActiveCard(true);
        _materialCards[i]->SetActiveEffect(true);
        _layout->markers[i]->SetActive(isEnough);
    }
    for (const char* effect : {"UIFx_Center_EF01", "UIFx_Center_EF02"}) SetActive(effect, hasAll);
    UIBaseFunction::PlayUISound(MaterialsAppear);
    PlayLayout("_appraisal");
    co_await While([this] { return UIBaseFunction::IsPlayingAnimation(_layout->group); });
    PlayLayout("_loop");
}

void UIRenewedWindow::PlayLayout(std::string_view clipEnding) {
    Ref<ClipPlayer> player = _layout ? _layout->group->Get<ClipPlayer>() : nullptr;
    if (!player) return;
    player->Stop();
    // Clips are found by the ending of their names, whatever comes before it. The names are
    // lowered first, so the ending passed in has to be lower case; without a match nothing plays.
    for (const Asset<AnimationClip>& clip : player->Clips()) {
        if (ToLower(clip->Name()).ends_with(clipEnding)) player->Play(clip->Name());
    }
}

void UIRenewedWindow::OnEstimate() {
    if (!_item || IsRestoring()) return;
    // The pause holds back only a repeated appraisal, which would replace the materials. The first
    // one passes at once.
    if (_item->renewedId != 0 && _appraisalPause.IsCoolTime()) {
        if (!std::exchange(_hasToldOfPause, true)) {
            UIManager::Instance().ShowSystemMessageLocalized("UI_Chatting_ReuseCoolTimeGuide");
        }
        return;
    }
    AppraisalCost cost = GetAppraisalCost();
    if (CurrencyHelper::Currency().Gold < cost.gold) return UIManager::Instance().ShowGoldReqPopup();
    if (!cost.hasLetter) {
        return UIManager::Instance().ShowSystemMessage(
            Localization::Format("SYSTEMMESSAGE_RENEWED_Appraisal_Lack", cost.letterName));
    }
    RenewedContents::Instance().ReqItemAppraisal(_item->serial);
    ShowWhetherFree();
    PauseAppraisal();
}

void UIRenewedWindow::PauseAppraisal() {
    _appraisalPause.InitCoolTime(AppraisalPause);
    _hasToldOfPause = false;
}

void UIRenewedWindow::OnRestore() {
    if (!_item || RenewedContents::Instance().IsAwaitingReply() || IsRestoring()) return;
    // An empty card does not count as lacking, although its IsRenewed is false; otherwise a set of
    // fewer than six materials could not be restored.
    auto isLacking = [](const Ref<UICardRenewedSlot>& card) {
        return card->Data().materialItem && !card->Data().IsRenewed();
    };
    if (std::ranges::any_of(_materialCards, isLacking)) {
        return UIManager::Instance().ShowSystemMessageLocalized("SYSTEMMESSAGE_RENEWED_LACK_MATERIAL");
    }
    if (CurrencyHelper::Currency().Gold < GetRestoreCost()) return UIManager::Instance().ShowGoldReqPopup();
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_Renewed_FailPopupTitle",
        .body = "UI_Renewed_FailPopupDesc",
        .yes = "UI_Btn_Confirm",
        .no = "UI_Btn_Cancel",
        // Meanwhile it may have changed.
        .onYes = Guarded([this, item = _item] {
            if (item != _item || IsRestoring()) return;
            RenewedContents::Instance().ReqItemRenewed(*item);
            ShowWhetherFree();
        }),
    });
}

// Covers two stretches: from the request to its reply, and from the reply until the result window
// has loaded. RenewedContents knows of the first, this window of the second.
bool UIRenewedWindow::IsRestoring() const {
    return _isResultHidden || RenewedContents::Instance().IsAwaitingRestore();
}

Routine UIRenewedWindow::Restore(bool isRenewed) {
    using enum eFailureShowTime;
    // The server has decided already; this picks just how a failure is staged. A share of 0.15
    // gives FIRST, 0.6 gives SECOND. After a success the roll is not used.
    bool isEarly = Random::Shared().Share() <= ProbabilityOfFailure;
    eFailureShowTime failure = isRenewed ? NONE : isEarly ? FIRST : SECOND;
    RenewedContents& contents = RenewedContents::Instance();
    _isPresenting = _isResultHidden = true;
    // Has to come before the first wait: Process_SC_ItemRenewed ends the presentation if nothing
    // is frozen when its events return.
    contents.SetFreezing(true);
    // Otherwise PresentMaterials could start its looping clip over the restoring one.
    _coMaterials.Stop();
    UIBaseFunction::PlayUISound(RestoringBegins);
    SetActive("UIFx_EndMode_EF01", true);
    PlayLayout("_restore");
    co_await RealSeconds(waitingRestorePage);
    {
        ResultLoading loading;
        UIManager::Instance().ShowUI<UIRenewedResult>(
            [isRenewed, failure](UIRenewedResult& result) { result.SetData_Stage(isRenewed, failure); });
        co_await While([] { return UIManager::Instance().IsUniqueUIAlreadyLoading<UIRenewedResult>(); });
    }
    // Lets TakeChangesAfterRestoring go on. The choice is cleared as well, for the bag may no
    // longer have the item.
    _isResultHidden = false;
    Clear();
    // It is over as well when the result could not be loaded.
    co_await UIManager::Instance().WaitInvalidUiState<UIRenewedResult>();
    _isPresenting = false;
    // UIRenewedResult ends it too when deleted, but that does not happen if it could not be
    // loaded.
    contents.EndPresentation();
}

Routine UIRenewedWindow::TakeChangesAfterRestoring() {
    co_await While([this] { return IsRestoring(); });
    UpdateInventory(std::exchange(_heldChanges, {}));
}

}
