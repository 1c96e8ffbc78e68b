#include "client/features/quickslots/UIQuickslot.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quickslots/UIQuickslotConsumeItem.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/quickslots/UIQuickslotSkill.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/object/Handlers.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(UIQuickslot, "UI/Quickslots/UIQuickslot.prefab");

namespace {

using Type = eQuickSlotEntityType;

// In UI units.
constexpr float PullLength = 10;

constexpr int ItemIsNotAutomatic = 301;
constexpr int FixMorphFirst = 302;
constexpr int SkillIsNotAutomatic = 2104;
constexpr int AutoChanges = 100018;

}

bool UIQuickslot::SetContent(const QuickInfos& content) {
    QuickInfos before = std::exchange(_content, content);
    if (!SkillRow() && !ItemRow()) {
        _content = before;
        return false;
    }
    ShowContent();
    return true;
}

void UIQuickslot::Clear() {
    _content = {};
    SetAuto(false);
    ShowContent();
}

void UIQuickslot::OnItemUpdate(const std::shared_ptr<InstanceItem>& item) {
    if (_skill && IsUsedBySkill(*item)) _skill->OnSkillUsableChange();
    if (_stackItem) _stackItem->RefreshCountAndCooldown(*item);
    if (_singleItem && item->serial == _content.itemSerial) _singleItem->SetData(item);
}

void UIQuickslot::OnActiveSlot() {
    if (_skill) _skill->UseSkill();
    if (_stackItem) _stackItem->UseItem();
    if (_singleItem) _singleItem->ButtonClick();
}

bool UIQuickslot::CanUse() const {
    InventoryManager& bag = InventoryManager::Instance();
    switch (_content.entityType) {
        case Type::Skill:
            return SkillInfoManager::Instance().IsLearnedSkill(_content.entityId);
        case Type::ConsumeItem:
            return bag.GetItemStackCount(_content.entityId) > 0;
        case Type::Item:
            return static_cast<bool>(bag.GetItem(_content.itemSerial));
        default:
            return false;
    }
}

void UIQuickslot::SlotRemove() {
    if (!IsEmptySlot()) UIQuickslotManager::SendSetQuickslot(SlotID, _content, eQuickSlotActionType::Remove);
}

void UIQuickslot::SetAuto(bool isAuto) {
    _isAuto = isAuto;
    ShowAuto();
}

bool UIQuickslot::CanAuto() const {
    return CellOf(SkillRow(), &SkillBaseData::SkillautoUseType) || CellOf(ItemRow(), &ItemData::AutoUse);
}

void UIQuickslot::OnAreaChange(bool canAutoArea) {
    SetImageColor("SlotLine", canAutoArea ? Color() : GetUIEventObjectMetaColor("colorontown"));
}

void UIQuickslot::OnAutoChanged(bool on) {
    if (on && !MayBecomeAuto()) return ShowAuto();
    _autoReply = UIQuickslotManager::SendSetQuickslot(
        SlotID, _content, on ? eQuickSlotActionType::AutoOn : eQuickSlotActionType::AutoOff);
    ShowAuto();
}

void UIQuickslot::OnChangeModifyMode(bool isModifyMode) {
    SetActive("btn_setslot", isModifyMode);
    OnQuickslotItemPicking(true);
}

void UIQuickslot::OnQuickslotItemPicking(bool canQuickslot) {
    // Otherwise it can be touched all the same.
    SetActive("img_canset", canQuickslot && Element("btn_setslot")->IsActiveSelf());
}

void UIQuickslot::OnClickByForce() {
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (slots && slots->IsQuickslotItemPicking()) return slots->EquipQuickslot(SlotID);
    if (_stackItem) _stackItem->UseItem();
}

void UIQuickslot::OnBeforeDrag(PointerEvent& event) {
    TurnPage(&DragHandler::OnBeforeDrag, event);
}

void UIQuickslot::OnDragBegin(PointerEvent& event) {
    Vector2 way = event.position - event.pressPosition;
    _isPulling = std::abs(way.y) >= std::abs(way.x);
    _pullBegan = event.pressPosition;
    if (!_isPulling) TurnPage(&DragHandler::OnDragBegin, event);
}

void UIQuickslot::OnDrag(PointerEvent& event) {
    if (!_isPulling) return TurnPage(&DragHandler::OnDrag, event);
    if (IsEmptySlot() || _autoReply.IsAwaited()) return;
    float down = RectTransform().FromScreen(_pullBegan).y - RectTransform().FromScreen(event.position).y;
    Pull(std::clamp(down + (_isAuto ? PullLength : 0), 0.0f, PullLength));
}

void UIQuickslot::OnDragEnd(PointerEvent& event) {
    if (!_isPulling) TurnPage(&DragHandler::OnDragEnd, event);
    if (IsEmptySlot() || _autoReply.IsAwaited()) return;
    if (!CanAuto()) {
        UIManager::Instance().ShowSystemMessage(_content.entityType == Type::Skill ? SkillIsNotAutomatic
                                                                                   : ItemIsNotAutomatic);
        return ShowAuto();
    }
    float whereTheOtherIs = _isAuto ? 0 : -PullLength;
    if (_regist->AnchoredPosition().y != whereTheOtherIs) return ShowAuto();
    OnAutoChanged(!_isAuto);
    UIBaseFunction::PlayUISound(AutoChanges);
}

void UIQuickslot::Init() {
    _regist = Element<Rectangle>("regist");
    SetButtonClickHandler("btn_setslot", [this] { OnBtnSetSlot(); });
    OnChangeModifyMode(false);
    ListenUntilDestroyed(NetworkManager::Instance().OnReplyLost, [this] { ShowAuto(); });
    ShowAuto();
}

Row<SkillBaseData> UIQuickslot::SkillRow() const {
    if (_content.entityType != Type::Skill) return nullptr;
    return DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(_content.entityId);
}

Row<ItemData> UIQuickslot::ItemRow() const {
    if (_content.entityType != Type::Item && _content.entityType != Type::ConsumeItem) return nullptr;
    return DataManager::Get<LoaderItemData>().GetItemData(_content.entityId);
}

std::shared_ptr<InstanceItem> UIQuickslot::SingleItem() const {
    if (InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(_content.itemSerial)) return item;
    auto picture = std::make_shared<InstanceItem>(_content.entityId, 0);
    picture->serial = _content.itemSerial;
    return picture;
}

bool UIQuickslot::IsUsedBySkill(const InstanceItem& item) const {
    if (CellOf(item.itemData(), &ItemData::ItemSkill) == _content.entityId) return true;
    int32_t list = CellOf(SkillRow(), &SkillBaseData::UseSkillitemID);
    Row<std::vector<ItemUseCount>> used = DataManager::Get<LoaderUseSkillItem>().GetSkillItemUseList(list);
    return used && std::ranges::count(*used, item.itemId, &ItemUseCount::itemId) > 0;
}

void UIQuickslot::ShowContent() {
    if (_content.entityType != Type::Skill) DropView(_skill);
    if (_content.entityType != Type::ConsumeItem) DropView(_stackItem);
    if (_content.entityType != Type::Item) DropView(_singleItem);
    switch (_content.entityType) {
        case Type::Skill:
            return ShowView<UIQuickslotSkill>(&UIQuickslot::_skill, [this](UIQuickslotSkill& view) {
                view.SetData(SkillInfoManager::Instance().GetSkillInfo(_content.entityId));
            });
        case Type::ConsumeItem:
            return ShowView<UIQuickslotConsumeItem>(&UIQuickslot::_stackItem, [this](UIQuickslotConsumeItem& view) {
                view.SetData(InventoryManager::Instance().GetOrCreateStackcountItemData(_content.entityId));
            });
        case Type::Item:
            return ShowView<UICardItemSlot>(&UIQuickslot::_singleItem, [this](UICardItemSlot& card) {
                card.UseFunctions(UICardItemSlot::All, false);
                card.UseFunctions(UICardItemSlot::QUICK_SLOT_ITEM, true);
                card.SetToggleGroup(nullptr, nullptr);
                card.RectTransform().SetAnchor(Anchor::Center);
                card.RectTransform().SetSizeDelta(_regist->Size());
                card.RectTransform().SetAnchoredPosition({});
                card.SetData(SingleItem());
            });
        default:
            return;
    }
}

template <class T>
void UIQuickslot::ShowView(Ref<T> UIQuickslot::* view, std::function<void(T&)> fill) {
    if (this->*view) return fill(*(this->*view));
    UIManager::Instance().PopPoolObjectAsync<T>({.parent = &_regist->Object()},
                                                Guarded([this, view, fill, wanted = _content](T& loaded) {
                                                    // Meanwhile the slot may have got something else, or the same
                                                    // again.
                                                    if (_content != wanted || this->*view)
                                                        return UIManager::Instance().PushPoolObject<T>(&loaded);
                                                    this->*view = &loaded;
                                                    loaded.Object().SetActive(true);
                                                    fill(loaded);
                                                }));
}

template <class T>
void UIQuickslot::DropView(Ref<T>& view) {
    if (view) UIManager::Instance().PushPoolObject<T>(std::exchange(view, nullptr));
}

void UIQuickslot::OnBtnSetSlot() {
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (!slots) return;
    bool isPicking = slots->IsQuickslotItemPicking();
    if (slots->IsQuickslotItemPickingAndRegistable() || (isPicking && IsEmptySlot())) {
        return slots->EquipQuickslot(SlotID);
    }
    if (int chosen = slots->SelectSlotIdByEditMode(); chosen >= 0) {
        if (chosen != SlotID) slots->MoveQuickslot(chosen, SlotID);
        return slots->SetRemoveButton(-1);
    }
    if (isPicking) {
        slots->ClearQuickslotPicking(true);
        UIQuickslotManager::SetAllDeselect();
    }
    slots->SetRemoveButton(SlotID);
}

bool UIQuickslot::MayBecomeAuto() const {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    if (Holds(Type::ConsumeItem, constants.GetMorphScrollID()) && MorphContents::Instance().CurrentMorphID() == 0) {
        UIManager::Instance().ShowSystemMessage(FixMorphFirst);
        return false;
    }
    return !Holds(Type::ConsumeItem, constants.GetPetScrollID()) || PetContents::Instance().QuickPetSummon(true);
}

void UIQuickslot::Pull(float distance) {
    _regist->SetAnchoredPosition({_regist->AnchoredPosition().x, -distance});
}

void UIQuickslot::ShowAuto() {
    SetActive("SlotLine", _isAuto);
    if (!_autoReply.IsAwaited()) Pull(_isAuto ? PullLength : 0);
}

void UIQuickslot::TurnPage(void (DragHandler::*step)(PointerEvent&), PointerEvent& event) {
    if (Ref<ScrollView> pages = Object().FindAbove<ScrollView>()) TellHandlers(&pages->Object(), step, event);
}

}
