/*
 * Shows one item in a popup, with columns beside it for worn items to compare. Open checks the
 * item, creates the popup and hands over the request; SetItem then fills the column, the box part,
 * the buttons and the comparison, and places the frame last. While shown, the popup listens for
 * changes of the bag and goes through SetItem again with the stored position and functions when
 * one concerns it. An item that is gone or used up closes it.
 */
#include "client/features/inventory/detail/UIPopupItemDetail.h"

#include <algorithm>

#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/detail/UICardItemDetailStat.h"
#include "client/features/inventory/detail/UIPopupItemDetailCompare.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIPopupItemDetail, "UI/Inventory/UIPopupItemDetail.prefab");

namespace {

using Items = InventoryManager::Items;

// Between two columns, and from the edge of the screen.
constexpr float ColumnGap = 12;

constexpr std::string_view detailMarkers[] = {"compare_left",        "compare_leftsub", "compare_rightsub",
                                              "compare_rightassist", "compare_right",   "compare_center",
                                              "compare_center_right"};

// Lists that only display an item make a new one each time.
bool IsSameItem(const InstanceItem& a, const InstanceItem& b) {
    // Items with a serial are the same only as one record. Two records with serial 0 are compared
    // by content, so a list that makes a new record does not cause another fill.
    return &a == &b || (a.serial == 0 && b.serial == 0 && a.itemId == b.itemId && a.count == b.count &&
                        a.enchantLevel == b.enchantLevel && a.optionStatList == b.optionStatList);
}

std::string RewardLine(const RewardItemInfo& reward) {
    Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(reward.itemId);
    // An unknown item gives an empty line, which BoxDetailInfo leaves out. A known one reads "+5
    // Name X2", or "Name X2" without an enchant level.
    if (!row) return {};
    return Format("{0}{1} X{2}", reward.itemEnchant > 0 ? Format("+{0} ", reward.itemEnchant) : "",
                  UIUtil::GetColoredName(*row), reward.count);
}

}

void UIPopupItemDetail::Open(const ItemPtr& item, const ItemDetailRequest& request) {
    if (!item || !item->itemData()) return;
    // Item and request are captured by value, because the callback may run after Open has
    // returned.
    UIManager::Instance().CreateUIAsync<UIPopupItemDetail>([item, request](UIPopupItemDetail& popup) {
        // It may have been opened below another popup.
        popup.Object().SetLast();
        UIManager::Instance().PushStack(popup.GetID());
        // For the same item the popup is brought to the front but keeps its content, and the new
        // request is not applied.
        if (popup.Item() && IsSameItem(*popup.Item(), *item)) return;
        popup.SetItem(item, request);
    });
}

void UIPopupItemDetail::Init() {
    using enum UICardItemSlot::Functions;
    // The base class binds the lock button here.
    UIItemDetailColumn::Init();
    SetCloseButton("btn_close");
    SetCloseButton("dim", eUISoundType::buttonClick);
    SetIconFunctions(Usable | Selectable | LongPressDetailInfo | Cooldown | SimpleTooltip | NewItemIcon | EquippedIcon |
                     CanNotUseImage | GradeBackground | LockButton | EnchantLevel | IconRaycast | CheckTarget |
                     AttachedOption | Broken | ApprisalIcon);
    BindButtons();
    _compareTemplate = UIManager::LoadUI<UIPopupItemDetailCompare>();
}

void UIPopupItemDetail::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const Items& items) { UpdateItemInfo(items); });
    // The player may read about another one by now.
    ListenWhileShown(InventoryManager::Instance().OnEquipReply, [this](const ItemPtr& item) {
        if (item == Item()) Close();
    });
    // Nothing else is taken apart meanwhile.
    auto showButtons = [this] {
        // A listener can be called before the first item is set, or after the record has lost its
        // row.
        if (Item() && Item()->itemData()) SetButtonData();
    };
    ListenWhileShown(ResolveContents::Instance().OnRequest, showButtons);
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, showButtons);
}

void UIPopupItemDetail::SetItem(const ItemPtr& item, PosType type, int32_t useFunction) {
    // Updates come through here as well, so an item that was used up while shown closes the popup.
    if (!item || item->count == 0 || !item->itemData()) return Close();
    _func = useFunction;
    _positionType = type;
    // UpdateItemInfo needs this to know whether it may look the item up again by its serial.
    // Displayed items are not in the bag and keep their record.
    _isOfBag = static_cast<bool>(InventoryManager::Instance().GetItem(item->serial));
    Items worn = GetCompareTarget(*item);
    // The first worn item is the one that the differences are told against; with none worn there
    // is no comparison in the stats.
    Fill(item, worn.empty() ? nullptr : worn.front().get(), (_func & ItemDetailRequest::Lockable) != 0);
    SetActive("imgTimeperiod", !item->isLocked);
    // This has to follow Fill, as it reads the new item and whether the time period is shown.
    ShowBox();
    SetButtonData();
    ShowComparison(true);
    // The comparison must be up to date by now, because the columns that are active decide how far
    // the frame moves.
    PlaceFrame();
}

void UIPopupItemDetail::SetItem(const ItemPtr& item, const ItemDetailRequest& request) {
    SetDisabledButton(request.isDisabledButton);
    SetBackBlock(request.isBackBlock);
    SetItem(item, request.posType, request.functions);
}

void UIPopupItemDetail::UpdateItemInfo(const Items& items) {
    if (!Item()) return;
    // After a reconnect the bag has other records of the same items.
    ItemPtr item = _isOfBag ? InventoryManager::Instance().GetItem(Item()->serial) : Item();
    bool isAffected = item != Item() || IsComparing() ||
                      std::ranges::any_of(items, [this](const ItemPtr& changed) { return IsAffectedBy(*changed); });
    if (isAffected) SetItem(item, _positionType, _func);
}

// Tells whether a change of another item can alter what is shown here: one of the same type, one
// for the same slot if this is equipment, or one of the same set.
bool UIPopupItemDetail::IsAffectedBy(const InstanceItem& changed) const {
    // The item may have become another one, even one without a row.
    if (&changed == Item().get()) return true;
    auto isAlike = [&](auto column) {
        return CellOf(changed.itemData(), column) == CellOf(Item()->itemData(), column);
    };
    // A set of 0 means none. Without that test, two items that belong to no set would count as
    // alike.
    return isAlike(&ItemData::ItemType) || (Item()->IsEquipTypeItem() && isAlike(&ItemData::EquipSlotType)) ||
           (CellOf(Item()->itemData(), &ItemData::ItemSet) != 0 && isAlike(&ItemData::ItemSet));
}

void UIPopupItemDetail::SetBackBlock(bool shown) {
    _isBackBlock = shown;
    SetActive("dim", shown || _positionType == PosType::Center);
}

void UIPopupItemDetail::PlaceFrame() {
    auto place = static_cast<size_t>(_positionType);
    // A position without a marker leaves the frame where it is.
    if (place >= std::size(detailMarkers)) return;
    Rectangle& frame = *Element<Rectangle>("obj_bg");
    // This also undoes the shift of an earlier call, so shifts do not add up.
    PlaceAt(frame, *Element<Rectangle>(detailMarkers[place]));
    // The dim depends on the position, too, and the call in SetItem may still have seen the old
    // one.
    SetBackBlock(_isBackBlock);

    // Where the columns of a comparison have no room at its left, it moves over the window at its right.
    auto compared = std::ranges::count_if(_compared, [](const auto& column) { return column && column->IsActive(); });
    float room = frame.Object().Parent()->Get<Rectangle>()->Width();
    // The frame's left edge within its parent, counted from the parent's left.
    float left = frame.AnchorMin().x * room + frame.AnchoredPosition().x - frame.Pivot().x * frame.Width();
    // Example: a frame 400 wide at left 100 with two columns needs 2 * 412 + 12 = 836 at its left,
    // so 736 are lacking. In a room of 1280, 768 are free at the right, and it moves by the full
    // 736. The columns then fit at 424 and 12.
    float lacking = static_cast<float>(compared) * (frame.Width() + ColumnGap) + ColumnGap - left;
    float free = room - ColumnGap - frame.Width() - left;
    if (compared > 0 && lacking > 0 && free > 0) {
        // The smaller of the two keeps the frame within the right edge, even if the columns do not
        // quite fit then.
        frame.SetAnchoredPosition(frame.AnchoredPosition() + Vector2{std::min(lacking, free), 0});
    }
}

bool UIPopupItemDetail::IsBoxItem(const InstanceItem& item) {
    return item.IsBox() || CellOf(item.itemData(), &ItemData::ItemType) == eItemType::AutoOpenBox;
}

void UIPopupItemDetail::ShowBox() {
    bool isBox = IsBoxItem(*Item());
    bool isOpen = isBox && _isShowBoxDetail;
    for (std::string_view key : {"btn_boxdetail", "obj_itemboxguide"}) SetActive(key, isBox);
    // The contents of an open box take the place of the stats, so exactly one of the two is
    // visible.
    SetActive("contentsstat", !isOpen);
    SetActive("obj_itemboxbg", isOpen);
    // The area at the top is needed for a box or a time period, and Fill has already set the
    // latter for this item.
    SetActive("obj_infosScroll_top", isBox || Element("obj_timeperiod")->IsActiveSelf());
    if (!isBox) return;

    eItemType type = Item()->itemData()->ItemType;
    // One that opens by itself gives all that it holds.
    std::string_view kind = type == eItemType::SelectBox   ? "SelectBox"
                            : type == eItemType::RandomBox ? "RandomBox"
                                                           : "PackageBox";
    SetText("txt_boxdropdown", Localization::Get(Format("UI_ItemDetail_BoxPreview_{0}_Title", kind)));
    SetText("txt_boxitemguide", Localization::Get(Format("UI_ItemDetail_BoxPreview_{0}_Desc", kind)));
    Element("rect_arrow")->SetLocalRotation(Quaternion::Euler({0, 0, isOpen ? 180.0f : 0.0f}));
    // The list is built only while open, as it goes through each reward of each group.
    if (isOpen) Element<UICardItemDetailStat>("card_boxcontents")->SetData({}, BoxDetailInfo(), {}, {});
}

std::string UIPopupItemDetail::BoxDetailInfo() const {
    std::string lines;
    for (int groupId : ItemUtil::GetBoxRewardGroups(*Item()->itemData())) {
        Row<RewardGroupInfo> group = DataManager::Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupId);
        for (const RewardListInfo& list : group ? group->rewardList : std::vector<RewardListInfo>()) {
            auto rewards = DataManager::Get<LoaderRewardList>().GetRewardItemData(list.listId);
            for (const RewardItemInfo& reward : rewards ? *rewards : std::vector<RewardItemInfo>()) {
                std::string line = RewardLine(reward);
                // The break goes before a line and not after it, so neither an unknown item nor
                // the end of the list leaves an empty line.
                if (!lines.empty() && !line.empty()) lines += '\n';
                lines += line;
            }
        }
    }
    return lines;
}

}
