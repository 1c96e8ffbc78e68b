/*
 * Turns a card's item into what is seen. UpdateData drops the last item's overlay and countdown,
 * then picks a face, and goes on to icon, marks, texts, controls and cooldown only for an item
 * with a row, in a zone. The bag's state comes last, since it may replace the face that was picked
 * first. The flags in _func gate many of the marks, so changed flags show only after another
 * UpdateData. Overlays and grade sprites arrive through callbacks, which check _overlayTurn and
 * _gradeSprite to ignore a result that has been overtaken.
 */
#include <cmath>

#include "client/core/CharacterInfo.h"
#include "client/core/Waiters.h"
#include "client/core/item/EnchantUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardInventoryGroup.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/input/ChangedPlace.h"

namespace vanta {

namespace {

constexpr int MsOfMinute = 60'000;

// The bag fills up its lines with locked items of these ids.
bool IsPlaceholder(const InstanceItem& item, std::string_view constant) {
    return item.isLocked && item.itemId == DataManager::Get<LoaderConstantConfig>().Expect(constant).Value1;
}

}

void UICardItemSlot::SetData(ItemPtr data) {
    // Compared before _item is replaced. The serial decides, not the pointer, so a new object for
    // the same item counts as the same; null on either side does not.
    bool isSame = _item && data && _item->serial == data->serial;
    // Read from the mark, because a shared item may have changed already and only the mark still
    // has the old state.
    bool wasEquipped = Element("equipped")->IsActiveSelf();
    _item = std::move(data);
    UpdateData();
    // A touch that was meant to put it on would take it off again.
    bool hasChanged = isSame && Element("equipped")->IsActiveSelf() != wasEquipped;
    if (hasChanged) ChangedPlace::Begin(Object(), ChangedPlace::ReactionTime);
}

void UICardItemSlot::UpdateData() {
    // Comes before any new overlay is requested: it raises the turn, and a request made earlier
    // would count as stale.
    DropOverlay();
    _cooldownCo.Stop();
    ShowFace(HasRow() ? "dataRoot" : "empty");
    // Only for a card without an item; an item without a row gets the empty face but no overlay.
    if (!_item && IsUseOverSlot && GameInventory::Get().Overflows()) AttachOverlay("empty", false);
    if (!HasRow() || !GamePlayer::Get().IsInZone()) return;

    Element<DynamicIcon>("dimg_icon")->SetIcon(_item->itemData()->IconId);
    ShowGrade();
    ShowMarks();
    ShowTexts();
    ShowControls();
    ShowOptions();
    UpdateCooldown();
    ShowBagState();
}

void UICardItemSlot::UseFunctions(int32_t options, bool enable, bool updateImmediately) {
    // For example, Usable | StackText is 2 + 1024 = 1026, and disabling StackText leaves 2.
    _func = enable ? _func | options : _func & ~options;
    if (updateImmediately) UpdateData();
}

void UICardItemSlot::SetUp(int32_t options) {
    // Replaces the flags without a redraw, so SetData or UpdateData has to follow.
    _func = options;
    detail.posType = ItemDetailRequest::PosType::Center;
}

bool UICardItemSlot::IconLoaded() {
    return Element<DynamicIcon>("dimg_icon")->IsLoaded();
}

void UICardItemSlot::SetEnchantColor(bool isRed) {
    Element<Label>("txt_enchantLevel")->SetColor(isRed ? Color{1, 0, 0, 1} : Color::FromBytes(237, 212, 173));
}

void UICardItemSlot::GradeScale(Vector2 size) {
    // The size is a factor and not a length: {1.2, 1.2} makes both frames a fifth larger.
    for (const char* key : {"img_grade", "btn_select"}) Element(key)->SetLocalScale({size.x, size.y, 1});
}

Vector3 UICardItemSlot::GetWorldTopPos() const {
    std::array<Vector3, 4> corners = RectTransform().Corners();
    // Corners 1 and 2 are the two ends of the top edge.
    return (corners[1] + corners[2]) / 2;
}

void UICardItemSlot::ShowFace(std::string_view key) {
    for (std::string_view face : {"empty", "dataRoot", "lockSlotGroup"}) SetActive(face, face == key);
}

// Needs an item with a row, which UpdateData has checked before it calls this.
void UICardItemSlot::ShowMarks() {
    const InstanceItem& item = *_item;
    const ItemData& row = *item.itemData();
    bool isBroken = item.IsBrokenItem();
    SetActive("equipped", Has(EquippedIcon) && item.IsEquipedItem());
    SetActive("locked", Has(Locked) && item.isLocked);
    SetActive("lockButton",
              !Has(Locked) && Has(LockButton) && row.Lock && GameInventory::Get().IsInBackpack(item.serial));
    // Follows the item alone, whatever the flags are.
    SetActive("lockOn", item.isLocked);
    SetActive("lockOff", false);
    SetActive("brokenItemIcon", Has(Broken) && isBroken);
    SetActive("appraisalItemIcon", Has(ApprisalIcon) && isBroken && item.renewedId == 0);
    // It has the place of the lock.
    SetActive("img_timePeriod", row.TimePeriodType == eTimePeriodType::EndTime && !item.isLocked);
    // CanUse runs only with the flag, and so does a check that overrides it.
    SetActive("canNotUse", Has(CanNotUseImage) && !CanUse());
    SetActive("quickempty", Has(QuickSlotEmpty) && item.count == 0 && item.IsEquipTypeItem());
    SetRedDot(Has(NewItemIcon) && item.newItem);
    SetCheckIcon(Has(CheckTarget) && item.checkTarget);
    SetCompleteData(Has(CheckTarget) && item.disableTarget);
    SetCollectionComplete(item.collectionComplete);
    SetCollectionRegister(false);
    // Without the flag the mark keeps what SetGreyEmptyIcon last gave it, while the marks above
    // are set anew at each refresh.
    if (Has(GreyEmptyIcon)) SetGreyEmptyIcon(item.greyEmptyTarget);
}

void UICardItemSlot::ShowTexts() {
    bool isEnchanted = Has(EnchantLevel) && _item->enchantLevel > 0;
    SetActive("txt_enchantLevel", isEnchanted);
    if (isEnchanted) SetText("txt_enchantLevel", Format("+{0}", _item->enchantLevel));
    bool isStack = Has(StackText) && _item->count > 1;
    SetActive("txt_stack", isStack);
    if (isStack) SetText("txt_stack", StackString());
}

std::string UICardItemSlot::StackString() const {
    eItemType type = _item->itemData()->ItemType;
    // Guild experience is shown in thousands: a count of 5000 is passed on as 5.
    if (type == eItemType::GuildExp) return UIUtil::GetItemStack(_item->count / 1000);
    int64_t levelExp = GamePlayer::Get().LevelExp();
    // Experience falls back to the plain count while the level's total is not positive, which also
    // avoids a division by zero.
    if (type != eItemType::Exp || levelExp <= 0) return UIUtil::GetItemStack(_item->count);
    // A share of the level's experience: 1250 of 50000 is 0.025, times 10'000 is 250, divided by
    // 100 is 2.5, shown as "2.5%".
    return Format("{0:0.0}%", std::nearbyint(static_cast<double>(_item->count) / levelExp * 10'000) / 100);
}

void UICardItemSlot::ShowGrade() {
    SetActive("img_grade", Has(GradeBackground));
    std::string_view name = UIUtil::GetItemBGSpriteName(_item->itemData()->ItemRank);
    // The name is stored before the sprite is requested, so the same grade is not loaded twice in
    // a row. Without the flag the stored name stays as it is, since the exchange is not reached.
    if (!Has(GradeBackground) || std::exchange(_gradeSprite, name) == name) return;
    auto show = Guarded([this, name](Asset<Sprite> sprite) {
        // A card may get an item of another grade before the sprite arrives; the late one must not
        // replace the newer.
        if (sprite && _gradeSprite == name) SetImage("img_grade", std::move(sprite));
    });
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common, std::string(name), show);
}

void UICardItemSlot::ShowControls() {
    Element<DynamicIcon>("dimg_icon")->touchable = Has(IconRaycast | Usable);
    _toggle->SetEnabled(Has(Selectable));
    _toggle->isProgressBar = Has(LongPressDetailInfo);
    _btnSelect->UseProgressBar = Has(LongPressDetailInfo);
    // With Selectable the button is active only while the card is selected, so that a click can
    // act on the selected card alone. Otherwise it is there if the card can be used or
    // long-pressed.
    _btnSelect->Object().SetActive(Has(Selectable) ? IsSelected() : Has(Usable | LongPressDetailInfo));
    // A card that cannot be selected is touched through a frame that is not seen.
    Ref<Image> frame = Element<Image>("btn_select");
    Color color = frame->GetColor();
    color.a = Has(Selectable) ? 1 : 0;
    frame->SetColor(color);
}

// The first option has the highest of the marks that are lit.
void UICardItemSlot::ShowOptions() {
    constexpr int Marks = EnchantUtil::UI_ATTACHOPTION_SLOT_MAX_COUNT;
    constexpr std::string_view Slots[Marks] = {"attachOptionSlot1", "attachOptionSlot2", "attachOptionSlot3"};
    constexpr std::string_view Colors[Marks] = {"attachOptionColor1", "attachOptionColor2", "attachOptionColor3"};
    const std::vector<int32_t>& options = _item->optionStatList;
    // Options beyond the number of marks are not shown. With two options lit is 2: mark 0 takes
    // options[1], mark 1 takes options[0], and the others are switched off.
    int lit = Has(AttachedOption) && !_item->IsEmptyOptionStatList() ? std::min<int>(Marks, options.size()) : 0;
    for (int mark = 0; mark < Marks; ++mark) {
        SetActive(Slots[mark], mark < lit);
        if (mark < lit) SetImageColor(Colors[mark], EnchantUtil::GetItemAttachOptionStatColor(options[lit - 1 - mark]));
    }
}

bool UICardItemSlot::CanUse() const {
    if (_customCanUse) return _customCanUse(*_item);
    CharacterInfo* character = GamePlayer::Get().Character();
    // Without a character nothing counts as usable.
    return character && _item->CanUseItem(GamePlayer::Get().CharacterClass()) &&
           character->Level() >= _item->itemData()->UseLvLimit;
}

void UICardItemSlot::ShowBagState() {
    GameInventory& bag = GameInventory::Get();
    // Tested before the overflow, since locked slots are shown whether or not the bag overflows.
    if (IsPlaceholder(*_item, "LockSlotClearItemId")) return AttachOverlay("lockSlotGroup", true);
    if (!bag.Overflows()) return;
    if (IsPlaceholder(*_item, "OverSlotClearItemId")) return AttachOverlay("empty", false);
    // A real item keeps its own face, and the overlay is laid over it.
    if (bag.IsInOverBackpack(_item->serial)) AttachOverlay("dataRoot", false);
}

void UICardItemSlot::AttachOverlay(std::string_view holder, bool isLock) {
    ShowFace(holder);
    // Remembers the turn of the request. If the card is gone or has been refreshed when the
    // overlay arrives, the overlay goes back to the pool instead of marking the wrong item.
    auto attach = [self = Ref<UICardItemSlot>(this), turn = _overlayTurn, isLock](UICardInventoryGroup& overlay) {
        if (!self || self->_overlayTurn != turn) {
            return UIManager::Instance().PushPoolObject<UICardInventoryGroup>(&overlay);
        }
        self->_overlay = &overlay;
        overlay.RectTransform().SetAnchoredPosition({});
        isLock ? overlay.SetLockSlot() : overlay.SetOverSlot();
    };
    UIManager::Instance().PopPoolObjectAsync<UICardInventoryGroup>({.parent = Element(holder)}, attach);
}

void UICardItemSlot::DropOverlay() {
    // Raised even when there is no overlay, because one may still be on its way.
    ++_overlayTurn;
    if (_overlay && UIManager::Existing()) UIManager::Instance().PushPoolObject(std::exchange(_overlay, nullptr));
}

void UICardItemSlot::UpdateCooldown() {
    bool runs = Has(Cooldown) && _item && _item->IsCooldownRunning();
    ShowCooldown(runs);
    if (runs) StartRoutine(_cooldownCo, CountDown());
}

Routine UICardItemSlot::CountDown() {
    // The item and its remaining time are read again after each wait, so the loop also ends if the
    // item is taken away.
    for (int left; _item && (left = _item->GetLeftCooldownMs()) > 0;) {
        Element<Image>("fimg_cooldown")->SetFill(_item->GetLeftCooldownPer());
        // 150'000 ms shows 2 minutes and is looked at once a second. From 60'000 ms down it shows
        // whole seconds, rounded down, and follows each frame: 45'900 ms gives "45".
        if (left > MsOfMinute) {
            SetText("txt_cooldown", Localization::Format("{0} 분", left / MsOfMinute));
            co_await Waiters::Seconds(1);
        } else {
            SetText("txt_cooldown", std::to_string(left / 1000));
            co_await NextFrame();
        }
    }
    ShowCooldown(false);
}

void UICardItemSlot::ShowCooldown(bool shown) {
    SetActive("fimg_cooldown", shown);
    SetActive("txt_cooldown", shown);
    // UpdateData relies on this for the use text, which it does not refresh itself; it therefore
    // runs without a cooldown too.
    ShowUseText();
}

}
