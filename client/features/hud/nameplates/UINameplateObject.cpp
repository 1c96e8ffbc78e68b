/*
 * Colours the name of a dropped item by its rank, sets the plate's height by the item's type and
 * rank, and turns a touch on the name into an interaction. DroppedItem leads from a character to
 * its item and gives null for what is no drop, so plates of scenery keep the base name colour and
 * height.
 */
#include "client/features/hud/nameplates/UINameplateObject.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemDropModel.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UINameplateObject, "UI/Nameplate/UINameplateObject.prefab");

namespace {

// Of scenery there is none.
Row<ItemData> DroppedItem(const Ref<ZoneCharacter>& zc) {
    auto* drop = dynamic_cast<const ZoneCharacterDropObject*>(zc.Get());
    return drop ? drop->DropObjectData : nullptr;
}

}

void UINameplateObject::RefreshName() {
    UINameplateBase::RefreshName();
    if (!ZC() || !ZC()->IsDropObject()) return;
    _zcName->SetColor(UIUtil::GetItemGradeColor(CellOf(DroppedItem(ZC()), &ItemData::ItemRank)));
}

void UINameplateObject::Init() {
    UINameplateBase::Init();
    SetActive("txt_title", false);
    SetButtonClickHandler("txt_name", [this] { OnClickText(); });
}

void UINameplateObject::OnCreateInner(ZoneCharacter& zc) {
    Row<ItemData> item = DroppedItem(&zc);
    if (!item) return;
    Row<ItemDropModel> model =
        DataManager::Get<LoaderItemDropModel>().GetItemDropModelData(item->ItemType, item->ItemRank);
    if (model) NameplateHeight = model->NamePlateHeight;
    ClearDetailShowCondition();
}

void UINameplateObject::OnClickText() {
    Ref<ZoneCharacter> zc = ZC();
    // The drop test must come before the cast below, which throws for an object of another type.
    if (!ZonePlayer::FindPC() || !ZonePlayer::IsValidZC(zc) || !zc->IsDropObject()) return;
    const auto& drop = dynamic_cast<const ZoneCharacterDropObject&>(*zc);
    // An item that is not the player's is answered with a message, and no interaction is tried.
    if (!drop.IsOwnedByPlayer()) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Featured_NotGetItem");
    }
    // Amid a blow, too. With a mode on, that one decides.
    ZonePlayer& player = ZonePlayer::Instance();
    player.TryInteraction(zc, !player.AutoPlay().HasAutoPlay(), false);
}

}
