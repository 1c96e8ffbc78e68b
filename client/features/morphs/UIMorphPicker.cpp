/*
 * Runs the choice of a morph that the morph screens share. A derived class builds its list in
 * ListMorphs and passes it to SetMorphs, which chooses the first morph and fills the cards; a
 * click goes through Select. Both end in ShowSelected, which sets the buttons and the switch from
 * the chosen morph and the bag. Changes of cards, looks and items lead back there while the picker
 * is shown.
 */
#include "client/features/morphs/UIMorphPicker.h"

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int OnlyOwnMorphsAreFixed = 401;
constexpr int ScrollsForMorph = 1;

}

void UIMorphPicker::Init() {
    _list = Element<ReusableScrollRect>("morphcardscroll");
    _list->LoadBaseItem<UICardMorphSlot>([this](UICardMorphSlot& card) {
        card.onUpdated = [this](UICardMorphSlot& updated) { ShowSelection(updated); };
        card.onClick = [this](UICardMorphSlot& clicked) { Select(clicked.Morph()); };
    });
    SetText("lbl_itemcount", Format("x {0:N0}", ScrollsForMorph));
    SetButtonClickHandler("btn_firstfavorite", [] { UIManager::Instance().ShowSystemMessage(OnlyOwnMorphsAreFixed); });
}

void UIMorphPicker::OnShow() {
    MorphContents& morphs = MorphContents::Instance();
    ListenWhileShown(morphs.OnChanged, [this] { OnMorphsChanged(); });
    ListenWhileShown(morphs.OnMorphed, [this] { RenewMorphs(); });
    // The morph button depends on a scroll in the bag, so it has to follow the items too.
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { ShowSelected(); });
    ListMorphs();
}

void UIMorphPicker::SetMorphs(std::vector<InstanceMorphUI> morphs) {
    _morphs = std::move(morphs);
    // The choice is made before SetData, so that cards filled by it compare themselves with the
    // new choice. A list that begins with an empty place leaves the previous choice alone, which
    // also keeps a chosen morph from ever lacking its row.
    if (!_morphs.empty() && _morphs.front().morphData) TurnTo(_morphs.front());
    _list->SetData(_morphs);
    _list->MoveToScroll(0);
    ShowSelected();
}

void UIMorphPicker::RelistMorphs() {
    // Kept aside, because ListMorphs goes through SetMorphs and chooses the first morph.
    Row<MorphData> chosen = _selected ? _selected->morphData : nullptr;
    ListMorphs();
    if (chosen) Select(MorphContents::Instance().ViewOf(*chosen));
}

// Makes each view again from its row, in place. Order and choice stay, and unlike SetMorphs it
// does not scroll back to the top.
void UIMorphPicker::RenewMorphs() {
    auto renew = [](InstanceMorphUI& morph) {
        if (morph.morphData) morph = MorphContents::Instance().ViewOf(*morph.morphData);
    };
    for (InstanceMorphUI& morph : _morphs) renew(morph);
    if (_selected) renew(*_selected);
    _list->SetData(_morphs);
    ShowSelected();
}

// For another morph both buttons are hidden until ShowSelected brings back the right one. A
// renewed view of the same morph leaves them as they are.
void UIMorphPicker::TurnTo(const InstanceMorphUI& morph) {
    bool isOther = !_selected || _selected->morphData != morph.morphData;
    _selected = morph;
    if (!isOther) return;
    for (auto key : {"btn_morph", "btn_morphcancel"}) SetActive(key, false);
}

void UIMorphPicker::Select(const InstanceMorphUI& morph) {
    TurnTo(morph);
    for (const Ref<UICardMorphSlot>& card : _list->reusableContent().GetSlotObjectList<UICardMorphSlot>()) {
        ShowSelection(*card);
    }
    ShowSelected();
}

void UIMorphPicker::ShowSelection(UICardMorphSlot& card) const {
    card.SetSelect(_selected && card.Morph().morphData == _selected->morphData);
}

void UIMorphPicker::ShowSelected() {
    bool isOwned = _selected && _selected->isRegist;
    bool isWorn = _selected && _selected->IsWorn();
    bool hasScroll = !InventoryManager::Instance().GetItemsByType(eItemType::TurnIntoCall).empty();
    ShowOneOf(*this, isWorn, "btn_morphcancel", "btn_morph");
    // Turning takes both the morph's card and a scroll in the bag.
    UIUtil::Interactable(Element<Button>("btn_morph"), isOwned && hasScroll, Element("spr_disablemorph"));
    ShowMark("toggle_morph", eFavoritesType::FirstFavorites);
    SetActive("btn_firstfavorite", !isOwned);
}

void UIMorphPicker::ShowMark(std::string_view toggle, eFavoritesType type) {
    UIUtil::Interactable(Element<Toggle>(toggle), _selected && _selected->isRegist);
    Element<Toggle>(toggle)->SetOnSilently(_selected && _selected->Is(type));
}

void UIMorphPicker::TakeSelected() const {
    if (_selected) MorphContents::ReqMorph(_selected->GetMorphGroupId());
}

void UIMorphPicker::EndMorph() {
    // First, or the end of the buff would call for the next scroll.
    StopAutoUse();
    MorphContents::ReqMorphCancel();
}

void UIMorphPicker::MarkSelected(eFavoritesType type, bool isOn) {
    // Without this check a mark that already stands as asked would be sent again.
    if (!_selected || !_selected->isRegist || _selected->Is(type) == isOn) return;
    MorphContents::SendFavoritesType(_selected->GetMorphGroupId(), type, isOn);
    // The switch follows once the server has agreed.
    ShowSelected();
}

void UIMorphPicker::StopAutoUse() {
    UIQuickslotManager::SetAutoOff(eQuickSlotEntityType::ConsumeItem,
                                   DataManager::Get<LoaderConstantConfig>().GetMorphScrollID());
}

}
