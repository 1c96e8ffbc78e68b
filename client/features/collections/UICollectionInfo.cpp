/*
 * Drives the information panel for collections, which shows one of three views: the completion
 * statistics, the bonuses gained, or the details of one needed item. ShowView switches between
 * them, and _material holds the item whose details are open until OnBtnItemDetailsClose resets it.
 * Totals come from the data tables and the player's share from CollectionContents.
 * OnCollectionsChanged decides whether changed data lets the open details stay.
 */
#include "client/features/collections/UICollectionInfo.h"

#include <array>

#include "client/core/PopupParam.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UICollectionCategory.h"
#include "client/features/collections/UIPopupCollectionSearch.h"
#include "client/features/inventory/detail/ItemDetailBlocks.h"
#include "client/features/inventory/detail/ItemProperties.h"
#include "client/features/inventory/detail/UICardItemDetailClass.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardCollectionEffectInfo, "UI/Collection/UICardCollectionEffectInfo.prefab");
REGISTER_KIND(UICollectionInfo);

namespace {

// The keys of the elements that show one grade: the row as a whole, the bar that fills up, and the
// percentage.
struct Grade {
    eCategoryType category;
    std::string_view row;
    std::string_view bar;
    std::string_view text;
};

constexpr Grade Grades[] = {
    {eCategoryType::Normal, "obj_normal", "obj_normalitemrate", "obj_completnomaltext"},
    {eCategoryType::Quality, "obj_quality", "obj_qualityitemrate", "obj_completqualitytext"},
    {eCategoryType::Rare, "obj_rare", "obj_rareitemrate", "obj_completraretext"},
    {eCategoryType::Epic, "obj_epic", "obj_epicitemrate", "obj_completepictext"},
    {eCategoryType::Legendary, "obj_legendary", "obj_legendaryitemrate", "obj_completlegendarytext"},
};

float ShareOf(int value, int total) {
    return total > 0 ? static_cast<float>(value) / static_cast<float>(total) : 0;
}

// Division drops the fraction, so 199 of 200 gives 99% and 100% appears only once the total is
// reached. The product is taken in 64 bits, as value times 100 could overflow an int.
std::string GetCollectionRate(int value, int total) {
    return Format("{0}%", total > 0 ? int64_t{value} * 100 / total : 0);
}

std::string GetCollectionCount(int value, int total) {
    return Format("{0}/{1}", value, total);
}

std::string_view CircleColor(float rate) {
    if (rate <= 0.2f) return "#17a1b5";
    if (rate <= 0.5f) return "#1e9621";
    return rate <= 0.8f ? "#daa820" : "#c83c31";
}

// What counts in the statistics.
bool IsLasting(const CollectionData& row) {
    return row.CategoryType != eCategoryType::Event && row.CategoryType != eCategoryType::Period;
}

}

void UICardCollectionEffectInfo::SetData(const StatOption& option) {
    // Percentages are held in hundredths: a value of 250 is shown as 2.5, while for other stats it
    // stays 250.
    double value = VantaCommon::IsCalculationAs_Per(option.Data) ? option.Value / 100.0 : option.Value;
    SetText("obj_effectnametext", Localization::Get(option.Data->Name));
    SetText("obj_effectvaluetext", Localization::Format(option.Data->Description, value));
}

void UICollectionInfo::Init() {
    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_materialitemcontent");
    // Everything is switched off first, so the next line names the whole set of functions that
    // this icon has.
    icon->UseFunctions(All, false);
    icon->UseFunctions(SimpleTooltip | GradeBackground | EnchantLevel | Broken, true);
    _effects.emplace(Element("obj_effectcontent"));
    SetButtonClickHandler("btn_statusInfo", [this] { UpdateUI(); });
    SetButtonClickHandler("btn_effectinfo", [this] { SetCollectionEffect(); });
    SetButtonClickHandler("btn_searchitem", [this] { CollectionItemSearch(); });
    SetButtonClickHandler("btn_setupreset", [this] { onReset(); });
    SetButtonClickHandler("btn_itemtradesearch", [this] { OnBtnMaterialItemTradeSearch(); });
    SetButtonClickHandler("btn_itemregister", [this] { OnBtnMaterialItemRegister(); });
    SetButtonClickHandler("btn_itemdetailsclose", [this] { OnBtnItemDetailsClose(); });
    SetCollectionInfoSearch(Localization::Get("UI_ItemCollection_Search"));
    ShowView("_obj_collectionstatus");
}

// At most one view is active afterwards. For the item details both images are off, as neither of
// the other views is open.
void UICollectionInfo::ShowView(std::string_view view) {
    for (std::string_view each : {"_obj_collectionstatus", "_obj_collectioneffect", "_obj_collectioniteminfo"}) {
        SetActive(each, each == view);
    }
    SetActive("img_status", view == "_obj_collectionstatus");
    SetActive("img_effect", view == "_obj_collectioneffect");
}

void UICollectionInfo::SetCollectionType(eCollectionType type) {
    _collectionType = type;
    SetCollectionStatus();
}

void UICollectionInfo::UpdateUI() {
    OnBtnItemDetailsClose();
    SetCollectionStatus();
}

// Details that were opened as collected can stay, and so can those of an item that is still not
// registered; only the counts are redrawn then. If a Registrable item has been registered
// meanwhile, its buttons no longer apply, so UpdateUI closes the details. The same happens when
// there is no collection for _material.
void UICollectionInfo::OnCollectionsChanged() {
    if (Element("_obj_collectioneffect")->IsActiveSelf()) return SetCollectionEffect();
    CollectionPtr collection = CollectionContents::Instance().GetCollectionData(_material.collectionId);
    bool wasCollected = _material.state == CollectionMaterial::eState::Collected;
    bool stays = collection && (wasCollected || !collection->IsRegistered(_material.need.id));
    stays ? ShowCounts() : UpdateUI();
}

void UICollectionInfo::SetCollectionStatus() {
    ShowView("_obj_collectionstatus");
    ShowCounts();
}

// Leaves the choice of view alone, which lets OnCollectionsChanged refresh the numbers while item
// details are open.
void UICollectionInfo::ShowCounts() {
    const CollectionContents& collections = CollectionContents::Instance();
    const auto& rows = DataManager::Get<LoaderCollectionData>().GetTypeTotalList(_collectionType);
    int total = 0;
    int materials = 0;
    OrderedMap<eCategoryType, int> totals;
    for (Row<CollectionData> row : rows) {
        if (!IsLasting(*row)) continue;
        ++total;
        ++totals.GetOrAdd(row->CategoryType);
        // Counts needs, not distinct items: an item needed by two collections counts twice, and
        // collections with 3 and 5 needs add up to 8.
        materials += static_cast<int>(
            DataManager::Get<LoaderCollectionItemData>().GetCollectionItemList(row->CollectionItemDataId).size());
    }
    int completed = 0;
    for (const Grade& grade : Grades) {
        int ofGrade = totals.GetOrAdd(grade.category);
        int completedOfGrade = collections.GetCompletedItemCategoryTypeCount(grade.category, _collectionType);
        completed += completedOfGrade;
        // Grades up to Rare keep their row even when it is empty, higher ones only if the table
        // has such collections for this type. The comparison depends on the order of the enum
        // values.
        SetActive(grade.row, ofGrade > 0 || grade.category <= eCategoryType::Rare);
        SetText(grade.text, GetCollectionRate(completedOfGrade, ofGrade));
        Element<Image>(grade.bar)->SetFill(ShareOf(completedOfGrade, ofGrade));
        SetImageColor(grade.bar, UICollectionCategory::ColorOf(grade.category));
    }
    int registered = collections.GetMaterialCount(_collectionType);
    SetText("obj_completpercenttext", GetCollectionRate(completed, total));
    SetText("obj_completcountText", GetCollectionCount(completed, total));
    SetCircleRate("obj_completecirclerate", completed, total);
    SetText("obj_registrationItempercenttext", GetCollectionRate(registered, materials));
    SetText("obj_registrationItemcountText", GetCollectionCount(registered, materials));
    SetCircleRate("obj_registrationitemcirclerate", registered, materials);
    SetText("txt_registrationrate",
            Localization::Get(_collectionType == eCollectionType::Pet ? "UI_ItemCollection_PetRegistrationRate"
                                                                      : "UI_ItemCollection_ItemRegistrationRate"));
}

void UICollectionInfo::SetCircleRate(std::string_view key, int value, int total) {
    float rate = ShareOf(value, total);
    Element<Image>(key)->SetFill(rate);
    // The parse result is used unchecked, so each string in CircleColor has to be a valid colour.
    SetImageColor(key, *Color::Parse(CircleColor(rate)));
}

void UICollectionInfo::SetCollectionEffect() {
    // Has to come before ShowView, because closing the details switches to the statistics.
    OnBtnItemDetailsClose();
    ShowView("_obj_collectioneffect");
    StatOptions stats = CollectionContents::Instance().GetCompletedCategoryTypeEffect(_collectionType);
    SetActive("obj_noteffect", stats.empty());
    // The lambda keeps its own copy of the stats, since cards may be filled after this method has
    // returned. It is set before Reload, which receives the matching count.
    _effects->OnReloaded = [stats](int index, UICardCollectionEffectInfo& card) { card.SetData(stats[index]); };
    _effects->Reload(static_cast<int>(stats.size()));
}

void UICollectionInfo::SetCollectionItemInfo(const CollectionMaterial& material) {
    using enum CollectionMaterial::eState;
    // Made from the need, so the details describe the item at the level asked for, even if the bag
    // holds another.
    auto item = std::make_shared<InstanceItem>(material.need.id, 1, material.need.enchantLevel);
    // Leaves before anything is changed: without an item row, the former view and _material stay
    // as they were.
    if (!item->itemData()) return;
    _material = material;
    ShowView("_obj_collectioniteminfo");
    const ItemData& row = *item->itemData();
    Ref<UICardItemSlot> icon = Element<UICardItemSlot>("obj_materialitemcontent");
    icon->SetData(item);
    icon->SetEnchantColor(material.state == OtherLevel);
    SetText("obj_materialitemtitletext", UIUtil::GetItemGradeAndType(row), UIUtil::GetItemGradeColor(row.ItemRank));
    SetText("obj_materialitemtext", item->GetNameWithLevel());
    Element<UICardItemDetailClass>("card_class")->SetData(row.ClassType);
    Element<ItemProperties>("obj_properties")->SetItem(*item);
    Element<ItemDetailBlocks>("obj_materialitemeffeccontent")->SetItem(item);
    SetActive("obj_completedimage", material.state == Collected);
    SetActive("btn_itemregister", material.state != Collected);
    // No state enables both buttons. Registrable allows registering and greys out the trade
    // search; OtherLevel and Missing do the reverse, with the trade search shown only for tradable
    // items. Collected hides both.
    UIUtil::Interactable(Element<Button>("btn_itemregister"), material.state == Registrable);
    SetActive("btn_itemtradesearch", material.state != Collected && item->IsTradableItem());
    UIUtil::Interactable(Element<Button>("btn_itemtradesearch"), material.state != Registrable);
}

void UICollectionInfo::OnBtnItemDetailsClose() {
    // Reset before onItemClosed runs, so a handler that comes back to this panel finds no item
    // open.
    _material = {};
    ShowView("_obj_collectionstatus");
    if (onItemClosed) onItemClosed();
}

void UICollectionInfo::CollectionInfoDefault() {
    OnBtnItemDetailsClose();
    SetCollectionInfoSearch(Localization::Get("UI_ItemCollection_Search"));
}

void UICollectionInfo::CollectionItemSearch() {
    UIManager::Instance().ShowUI<UIPopupCollectionSearch>(Guarded([this](UIPopupCollectionSearch& popup) {
        popup.onResultCallback = Guarded([this](const Names& names, const std::string& word) {
            // The names found go to the owner through onSearch, while the word itself only becomes
            // the text shown for the search.
            onSearch(names);
            SetCollectionInfoSearch(PlainText(word));
        });
    }));
}

void UICollectionInfo::OnBtnMaterialItemTradeSearch() {
    // Read before the screen closes, so that nothing of this panel is needed after CloseScreenUI.
    int itemId = _material.need.id;
    UIManager::Instance().CloseScreenUI();
    UITradeWindow::Open(itemId);
}

void UICollectionInfo::OnBtnMaterialItemRegister() {
    // The answer may come after _material has been reset, for instance by OnCollectionsChanged.
    // The handler therefore holds a copy, and the request names the collection and serial that
    // were open when the question was asked.
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_ItemCollection_ItemCollection",
                                                    .body = "UI_ItemCollection_Add",
                                                    .yes = "UI_ItemCollection_register",
                                                    .no = "UI_Lobby_Create_PopUp_Cancel_1",
                                                    .onYes = [material = _material] {
                                                        CollectionContents::Instance().ReqRegisterItemCollectionPacket(
                                                            material.collectionId, material.serial);
                                                    }});
}

}
