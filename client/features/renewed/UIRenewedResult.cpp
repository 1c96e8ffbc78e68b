/*
 * Shows the result of a restore, as a staged clip and then as a card. SetData_Stage takes the
 * target from RenewedContents and starts PlayStage, which waits for doneAnimation. The end of the
 * clip, the skip button and a missing stage lead alike to SetReadyResult, which removes the stage
 * and fills the card. Deleting the window ends the presentation in RenewedContents, and that
 * unfreezes the restore window.
 */
#include "client/features/renewed/UIRenewedResult.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {

REGISTER_KIND(UIRenewedResult, "UI/Renewed/UIRenewedResult.prefab");

namespace {

constexpr int RestoredSound = 100103;
constexpr int NotRestoredSound = 100102;

// MAX for what has no stage.
eRenewedItemType GetRenewedItemType(const InstanceItem& item) {
    if (!item.itemData()) return eRenewedItemType::MAX;
    switch (item.itemData()->ItemCategory) {
        case eItemCategory::Weapon:
            return eRenewedItemType::WEAPON;
        case eItemCategory::Defense:
            return eRenewedItemType::ARMOR;
        case eItemCategory::Accessory:
            return eRenewedItemType::RING;
        default:
            return eRenewedItemType::MAX;
    }
}

}

void UIRenewedResult::SetData_Stage(bool isRenewed, eFailureShowTime failureShowTime) {
    // Kept here as well, since EndPresentation drops the contents' own pointer.
    _target = RenewedContents::Instance().target();
    if (!_target) return Close();
    _isRenewed = isRenewed;
    eRenewedItemType item = GetRenewedItemType(*_target);
    // There is no set piece for such an item, so the card comes at once.
    if (item == eRenewedItemType::MAX) return SetReadyResult();
    UIManager::Instance().ClosePopupUI(GetID());
    StartRoutine(_playing, PlayStage(item, failureShowTime));
}

void UIRenewedResult::Init() {
    IsUseBackButton = true;
    for (const char* key : {"objSuccess", "objFailure", "btn_collider", "btn_Skip"}) SetActive(key, false);
    for (const char* key : {"itemSlotSuccess", "itemSlotFailure"}) {
        Ref<UICardItemSlot> card = Element<UICardItemSlot>(key);
        // A touch closes, as around it; the item's name is beside it.
        card->SetUp((UICardItemSlot::REWARD_ITEM_SLOT_ATTR | UICardItemSlot::Usable) &
                    ~(UICardItemSlot::ApprisalIcon | UICardItemSlot::SimpleTooltip));
        card->OverrideUseFunction([this](const InventoryManager::ItemPtr&) { Close(); }, {});
    }
    SetButtonClickHandler("btn_collider", [this] { Close(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btn_Skip", [this] { SetReadyResult(); });
}

void UIRenewedResult::OnStackBackBtn(BackButton& back) {
    // btn_collider becomes active once the card is shown; until then the back button closes
    // nothing.
    if (!Element("btn_collider")->IsActive()) back = {.isCloseUI = false, .isPopstack = false};
}

void UIRenewedResult::OnDelete() {
    // The contents may already be gone when the window is deleted, and must not be created anew
    // for this.
    if (RenewedContents* contents = RenewedContents::Existing()) contents->EndPresentation();
}

Routine UIRenewedResult::PlayStage(eRenewedItemType item, eFailureShowTime failureShowTime) {
    Asset<Template> source = co_await Content::Instance().Load<Template>(RenewedResult_Stage::Address);
    Ref<SceneObject> stage = source ? SceneObject::Copy(source->Root()) : nullptr;
    _stage = stage ? stage->Get<RenewedResult_Stage>() : nullptr;
    // Reset before the clip starts: a flag left over from an earlier stage would end the wait at
    // once, and a reset after the start could wipe out an early event.
    RenewedContents::Instance().doneAnimation = false;
    if (_stage && _stage->SetData(item, failureShowTime)) {
        SetActive("img_bg", false);
        SetActive("btn_Skip", true);
        co_await While([] { return !RenewedContents::Instance().IsDoneAnimation(); });
    }
    SetReadyResult();
}

void UIRenewedResult::EndStage() {
    // Skipping comes from outside the routine. Were it left running, it would reach SetReadyResult
    // a second time.
    _playing.Stop();
    if (_stage) _stage->Object().Destroy();
}

void UIRenewedResult::SetReadyResult() {
    EndStage();
    RenewedContents::Instance().doneAnimation = false;
    SetActive("btn_Skip", false);
    SetActive("img_bg", true);
    SetData();
    UIBaseFunction::PlayUISound(_isRenewed ? RestoredSound : NotRestoredSound);
}

void UIRenewedResult::SetData() {
    const InstanceItem& target = *_target;
    Row<ItemRenewedData> row = DataManager::Get<LoaderItemRenewedData>().GetItemRenewedData(target.itemId);
    // On success the card shows the item that the row names, at the enchant level of the broken
    // one, so a +5 stays +5. On failure, or without a row, it is the broken item itself.
    int itemId = _isRenewed && row ? row->RenewedItemId : target.itemId;
    auto shown = std::make_shared<InstanceItem>(itemId, 1, target.enchantLevel);
    // The message waits for the card, so that it does not give the result away during the stage.
    RenewedContents::Instance().TellOutcome();

    Element<UICardItemSlot>(_isRenewed ? "itemSlotSuccess" : "itemSlotFailure")->SetData(shown);
    SetActive("objSuccess", _isRenewed);
    SetActive("objFailure", !_isRenewed);
    if (!_isRenewed) {
        SetText("lbl_failure", Localization::Get("SYSTEMMESSAGE_RENEWED_FAIL"));
    } else if (Row<ItemData> data = shown->itemData()) {
        std::string name = UIUtil::GetItemName(data->ItemName, shown->enchantLevel, true, false);
        SetText("lbl_success", Localization::Format("SYSTEMMESSAGE_RENEWED_SUCCESS_01", name),
                UIUtil::GetItemGradeColor(data->ItemRank));
    }
    // From here on a touch or the back button closes the window.
    SetActive("btn_collider", true);
}

}
