/*
 * Fills a card of the list from one collection: title, effect, count, and either its period or its
 * bookmark toggle. UpdateItemData stores the collection first, because the Show methods read it.
 * ShowBookmark and ShowNeeds can also be called alone, when only the marks or the player's
 * materials have changed.
 */
#include "client/features/collections/CollectionCard.h"

#include "client/core/text/Localization.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UICollectionCategory.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

const Color EffectColor = *Color::Parse("#9AA3B2");
const Color CompletedEffectColor = *Color::Parse("#F1A020");

std::string DateText(DateTime date) {
    return Format("{0}-{1}-{2}", date.Year(), date.Month(), date.Day());
}

}

void CollectionCard::Init() {
    // The collection is read when the toggle changes, so a reused card reports the one that it
    // shows by then.
    SetToggleChangeHandler("tgl_bookmark", [this](bool isOn) { onBookmark(_collection->collectionData.Id, isOn); });
}

void CollectionCard::UpdateItemData(const ListData& data) {
    // An empty slot hides the card and leaves it without a collection, by which the browser knows
    // to skip it.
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
    ShowBookmark();
    ShowNeeds();
}

void CollectionCard::ShowBookmark() {
    const CollectionData& row = _collection->collectionData;
    bool isMarked = CollectionContents::Instance().Bookmarks(row.CollectionType).Has(row.Id);
    // With its handler, merely showing a mark would call onBookmark as if the player had set it.
    Element<Toggle>("tgl_bookmark")->SetOnSilently(isMarked);
}

void CollectionCard::ShowPeriod() {
    bool isPeriod = _collection->IsPeriod();
    SetActive("obj_collectperiod", isPeriod);
    // Both are set either way, because a reused card may have shown the other kind before.
    SetActive("tgl_bookmark", !isPeriod);
    if (!isPeriod) return;
    SetText("obj_collectperiod", Localization::Format("UI_Collection_Period_Duration",
                                                      DateText(_collection->collectionData.CollectionPeriodStart),
                                                      DateText(_collection->End())));
}

}
