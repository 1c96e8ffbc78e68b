#include "client/features/collections/UICardCollectionList.h"

#include "client/core/text/Localization.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UICollectionCategory.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardCollectionList, "UI/Collection/UICardCollectionList.prefab");

namespace {

// As many as a collection can need.
constexpr int Slots = 8;

const Color EffectColor = *Color::Parse("#9AA3B2");
const Color CompletedEffectColor = *Color::Parse("#F1A020");

std::string DateText(DateTime date) {
    return Format("{0}-{1}-{2}", date.Year(), date.Month(), date.Day());
}

}

void UICardCollectionList::Init() {
    using enum UICardItemSlot::Functions;
    for (int i = 0; i < Slots; ++i) {
        Ref<UICardItemSlot> slot = Element<UICardItemSlot>(Format("obj_item{0}", i));
        slot->SetUp(Selectable | LongPressDetailInfo | SimpleTooltip | StackText | NewItemIcon | GradeBackground |
                    EnchantLevel | IconRaycast | CheckTarget | Broken);
        slot->detail.isDisabledButton = true;
        _itemIconList.push_back(slot);
    }
    SetToggleChangeHandler("tgl_bookmark", [this](bool isOn) { onBookmark(_collection->collectionData.Id, isOn); });
}

void UICardCollectionList::SetToggleGroup(const Ref<ToggleGroup>& group) {
    for (size_t i = 0; i < _itemIconList.size(); ++i) {
        _itemIconList[i]->SetToggleGroup(group, [this, i](UICardItemSlot&, bool isOn) {
            if (isOn) onSelect(CollectionMaterial(_materials.at(i)));
        });
    }
}

void UICardCollectionList::UpdateItemData(const ListData& data) {
    Object().SetActive(static_cast<bool>(data));
    _collection = data.Shared<InstanceCollectionData>();
    if (!_collection) return;
    const CollectionData& row = _collection->collectionData;
    bool isComplete = _collection->IsCompleted();
    std::string title = Localization::Get(row.CollectionGroupName);
    if (isComplete) title += ' ' + Localization::Get("UI_Collection_Add_GuropComplete");
    SetText("obj_collecttitle", title, UICollectionCategory::ColorOf(row.CategoryType));
    SetText("obj_collecteffect", CollectionContents::SetCollectionEffectCompleteDec(row),
            isComplete ? CompletedEffectColor : EffectColor);
    SetActive("obj_complettitlenamebg", isComplete);
    SetText("obj_collectcount", Format("{0}/{1}", _collection->Count(), _collection->Needs().size()));
    ShowPeriod();
    if (onUpdated) onUpdated(*this);
}

void UICardCollectionList::ShowPeriod() {
    bool isPeriod = _collection->IsPeriod();
    SetActive("obj_collectperiod", isPeriod);
    SetActive("tgl_bookmark", !isPeriod);
    if (!isPeriod) return;
    SetText("obj_collectperiod", Localization::Format("UI_Collection_Period_Duration",
                                                      DateText(_collection->collectionData.CollectionPeriodStart),
                                                      DateText(_collection->End())));
}

void UICardCollectionList::SetCollectionSlotNow(const CollectionMaterials& materials,
                                                const CollectionMaterial& selected) {
    _materials.clear();
    for (const CollectionNeed& need : _collection->Needs()) _materials.push_back(materials.Find(*_collection, need));
    for (size_t i = 0; i < _itemIconList.size(); ++i) {
        UICardItemSlot& slot = *_itemIconList[i];
        slot.Object().SetActive(i < _materials.size());
        slot.GetSelectToggle()->SetOnSilently(i < _materials.size() && _materials[i].IsSame(selected));
        if (i < _materials.size()) ShowSlot(slot, _materials[i]);
    }
}

void UICardCollectionList::ShowSlot(UICardItemSlot& slot, const CollectionMaterial& material) {
    using enum CollectionMaterial::eState;
    auto item = std::make_shared<InstanceItem>(material.need.id, 1, material.need.enchantLevel);
    item->collectionComplete = material.state == Collected;
    item->disableTarget = material.state == OtherLevel || material.state == Missing;
    item->newItem = material.state == Registrable || material.state == OtherLevel;
    slot.SetData(std::move(item));
    slot.SetCollectionRegister(material.state == Registrable);
    slot.SetEnchantColor(material.state == OtherLevel);
}

}
