/*
 * Holds the equipment and the material of an attempt and derives everything else from that pair:
 * the mode, the item that would result, the warning, the cost and the two toggles. Items arrive
 * through SetItem, follow the bag through UpdateItems and leave through OnClickSlot. All three
 * change the slots by the two setters and end in ShowChange, which computes the result item and
 * then refreshes the window. The setters alone leave the result item as it was, so whoever calls
 * them must call ShowChange afterwards.
 */
#include "client/features/enchant/UIViewEnchantSlots.h"

#include <algorithm>

#include "client/core/CurrencyHelper.h"
#include "client/core/item/EnchantUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/enchant/UIViewEnchantInventory.h"
#include "client/features/enchant/UIViewEnchantModeAttachOption.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

constexpr int ItemLeavesSlot = 100004;
constexpr int EquipmentIsPlaced = 100065;
constexpr int MaterialIsPlaced = 100066;
constexpr int SlotsAreFull = 100067;

const Color GoodNews = Color::FromBytes(255, 225, 161);
const Color BadNews = Color::FromBytes(231, 60, 36);
const Color UnusableOption = Color::FromBytes(130, 130, 130);

struct SlotWarning {
    std::string text;
    Color color;
};

const LoaderItemEnchantData& EnchantTable() {
    return DataManager::Get<LoaderItemEnchantData>();
}

// Looked up by enchant group, so all items of one group share the same safe level.
int SafeLevelOf(const InstanceItem& item) {
    return EnchantTable().GetMaxSafetyEnchantLevel(CellOf(item.itemData(), &ItemData::EnchantGroup));
}

// The order of the tests decides which text wins. A doomed scroll comes first and has nothing to
// take from an item at level 0. For the others the row of the next level counts: an item at +3 is
// judged by the row of +4, and without such a row there is no warning. If that level is safe, this
// is said even of an artisan scroll, whose own text appears only beyond the safe levels. An empty
// text means no warning.
SlotWarning WarnOfScroll(const InstanceItem& equipment, const InstanceItem& scroll) {
    if (scroll.IsDoomedEnchantScroll()) {
        if (equipment.enchantLevel <= 0) return {};
        return {Localization::Get("UI_Enchant_Desc_Curse"), BadNews};
    }
    const ItemData& item = *equipment.itemData();
    Row<ItemEnchantData> next = EnchantTable().GetItemEnchantData(item.EnchantGroup, equipment.enchantLevel + 1);
    if (!next) return {};
    if (next->SafetyEnchant) {
        return {Localization::Format("UI_Enchant_Desc_Safe", SafeLevelOf(equipment)), GoodNews};
    }
    if (scroll.IsArtisanEnchantScroll()) return {Localization::Get("UI_Enchant_Desc_Keep"), GoodNews};
    // The text depends on whether the item's data names a broken item that it can turn into.
    return {Localization::Get(item.BrokenItem != 0 ? "UI_Enchant_Desc_Unsafe" : "UI_Enchant_Desc_Unsafe_1"), BadNews};
}

SlotWarning WarnOf(const InstanceItem& equipment, const InstanceItem& material) {
    if (material.IsEnchantScroll()) return WarnOfScroll(equipment, material);
    const std::vector<int32_t>& options = equipment.optionStatList;
    // An option material gets a warning only if the item has options and none of them is 0: {12,
    // 7} warns, while {12, 0} and an empty list do not.
    if (options.empty() || Contains(options, 0)) return {};
    return {Localization::Get("UI_AttachOption_Desc_Reset"), BadNews};
}

}

// The kind of material selects the rule: scrolls are matched by EnchantUtil's scroll test,
// everything else by its test for attachable options.
bool UIViewEnchantSlots::GoTogether(const InstanceItem& equipment, const InstanceItem& material) {
    return material.IsEnchantScroll() ? EnchantUtil::IsMatchingEnchantItem(equipment, material, true)
                                      : EnchantUtil::CanAttachableOption(equipment, material);
}

void UIViewEnchantSlots::SetItem(const ItemPtr& item, bool invenTabChange) {
    // Meanwhile it may have gone.
    ItemPtr placed = InventoryManager::Instance().GetItem(item->serial);
    if (!placed) return;
    using enum UIViewEnchantInventory::eMenuTab;
    if (IsTarget(*placed)) {
        // The newly placed item stays and the other one gives way. It has to be in its slot before
        // the test, because DoSlotsMatch reads the slots.
        SetEquipmentSlot(placed);
        if (!DoSlotsMatch()) SetMaterialSlot(nullptr);
        if (invenTabChange) Window().ViewInventory().SetMenuTab(Material);
    } else if (IsMaterial(*placed)) {
        SetMaterialSlot(placed);
        if (!DoSlotsMatch()) SetEquipmentSlot(nullptr);
        if (invenTabChange) Window().ViewInventory().SetMenuTab(Equip);
    } else {
        return;
    }
    ShowChange();
}

// Looks up each held item again by its serial. The same record that is not among the changed ones
// is left alone. A new record, or the same one changed in place, is set again so that its card is
// redrawn; if the item is gone or no longer fits the slot, the slot is emptied.
void UIViewEnchantSlots::UpdateItems(const Items& items) {
    auto follow = [&](const ItemPtr& held, bool (*fits)(const InstanceItem&),
                      void (UIViewEnchantSlots::*set)(const ItemPtr&)) {
        if (!held) return false;
        ItemPtr now = InventoryManager::Instance().GetItem(held->serial);
        if (now == held && !Contains(items, now)) return false;
        (this->*set)(now && fits(*now) ? now : nullptr);
        return true;
    };
    bool hasChanged = follow(ItemPtr(EquipmentItem()), IsTarget, &UIViewEnchantSlots::SetEquipmentSlot);
    // With || instead of |= the material would not be followed whenever the equipment had changed.
    hasChanged |= follow(ItemPtr(MaterialItem()), IsMaterial, &UIViewEnchantSlots::SetMaterialSlot);
    if (!hasChanged) return;
    // If the change has made the two incompatible, the equipment stays and the material leaves.
    if (!DoSlotsMatch()) SetMaterialSlot(nullptr);
    ShowChange();
}

void UIViewEnchantSlots::SetEquipmentSlot(const ItemPtr& item) {
    ItemPtr next = item;
    // Must be a copy: EquipmentItem() returns a reference to the slot's own pointer, which would
    // already read as the new item after SetData, and the mode would then never hear of a change.
    ItemPtr prev = EquipmentItem();
    if (next) Window().ModeAttachOption().LastSetEquipItemType = CellOf(next->itemData(), &ItemData::ItemType);
    PlaySlotSounds(prev, next, MaterialItem(), EquipmentIsPlaced);
    _equipmentSlot->SetData(next);
    // Only after SetData, since the toggles are worked out from what lies in the slots.
    UiRefresh_AutoSafetyEnchantToggles();
    // Compares records, not serials: a new record of the same item counts as a change, one altered
    // in place does not.
    if (prev != next) Window().SelectedMode().OnChangeEquipmentSlot(prev, next);
}

void UIViewEnchantSlots::SetMaterialSlot(const ItemPtr& item) {
    ItemPtr next = item;
    ItemPtr prev = MaterialItem();
    if (next) Window().ModeAttachOption().LastSetMaterialItemType = CellOf(next->itemData(), &ItemData::ItemType);
    PlaySlotSounds(prev, next, EquipmentItem(), MaterialIsPlaced);
    _materialSlot->SetData(next);
    // The material decides the mode, and the switch comes before OnChangeMaterialSlot below, so
    // that the mode that handles this material is the one to hear of it. Emptying the slot leaves
    // the mode as it is.
    if (next) {
        eWindowMode mode = next->IsEnchantScroll() ? eWindowMode::Normal : eWindowMode::AttachOption;
        if (mode != Window().WindowMode()) Window().UiSet_WindowMode(mode);
    }
    UiRefresh_AutoSafetyEnchantToggles();
    if (prev != next) Window().SelectedMode().OnChangeMaterialSlot(prev, next);
}

void UIViewEnchantSlots::CalculateResultItem() {
    const ItemPtr& equipment = EquipmentItem();
    const ItemPtr& material = MaterialItem();
    bool isEnchant = Window().WindowMode() == eWindowMode::Normal;
    // Enchanting needs both items for a result, while attaching an option needs only the
    // equipment. The result is a copy, so setting its level below does not touch the bag's record.
    // In enchant mode a result implies a material, which is why the next line may dereference it.
    _resultItem = equipment && (material || !isEnchant) ? std::make_shared<InstanceItem>(*equipment) : nullptr;
    if (_resultItem && isEnchant) _resultItem->enchantLevel = GetResultLevel(*equipment, *material);
}

void UIViewEnchantSlots::UiRefresh_WarningDescription() {
    SlotWarning warning;
    if (EquipmentItem() && MaterialItem()) warning = WarnOf(*EquipmentItem(), *MaterialItem());
    Ref<Label> label = Element<Label>("enchantDesc");
    label->Object().SetActive(!warning.text.empty());
    if (warning.text.empty()) return;
    UIBaseFunction::SetText(label, warning.text);
    UIBaseFunction::SetColor(label, warning.color, true);
}

void UIViewEnchantSlots::UiRefresh_AutoSafetyEnchantToggles() {
    const ItemPtr& item = EquipmentItem();
    const ItemPtr& scroll = MaterialItem();
    int safe = item ? SafeLevelOf(*item) : 0;
    // With a safe level of 1 the lower toggle would offer +0, so both stay hidden. Without an item
    // `safe` is 0, which hides them too and keeps leadsTo from touching a null item.
    bool isShown =
        Window().WindowMode() == eWindowMode::Normal && safe > 1 && !(scroll && scroll->IsDoomedEnchantScroll());
    Element("enchantSafety")->SetActive(isShown);
    // One scroll for each level.
    auto leadsTo = [&](int level) {
        return isShown && item->enchantLevel < level && scroll && scroll->IsNormalEnchantScroll() &&
               scroll->count >= level - item->enchantLevel;
    };
    ShowToggle(_safeMaxMinusOne, "enchantSafeMaxMinusOneText", safe - 1, leadsTo(safe - 1));
    ShowToggle(_safeMax, "enchantSafeMaxText", safe, leadsTo(safe));
}

// Keeps the toggles on or off as they are and only blocks input; the next
// UiRefresh_AutoSafetyEnchantToggles decides anew whether they can be used.
void UIViewEnchantSlots::UiLock_AutoSafetyEnchantToggles() {
    UIUtil::Interactable(_safeMaxMinusOne, false);
    UIUtil::Interactable(_safeMax, false);
}

void UIViewEnchantSlots::ShowTryEffect(bool shown) {
    Element("defaultEnchantFX")->SetActive(shown);
}

bool UIViewEnchantSlots::IsTryEffectOver() const {
    return !UIBaseFunction::IsPlayingAnimation(Element("defaultEnchantFX"));
}

void UIViewEnchantSlots::OnInitalize() {
    using enum UICardItemSlot::Functions;
    constexpr int32_t Shown =
        SimpleTooltip | StackText | EquippedIcon | GradeBackground | Locked | AttachedOption | Broken | EnchantLevel;
    _equipmentSlot = Element<UICardItemSlot>("enchantItemSlot");
    _materialSlot = Element<UICardItemSlot>("enchantScrollSlot");
    for (const Ref<UICardItemSlot>& slot : {_equipmentSlot, _materialSlot}) {
        slot->UseFunctions(All, false);
        slot->UseFunctions(Shown, true);
    }
    // The click itself is silent because OnClickSlot plays a sound only if an item leaves the
    // slot.
    auto onClick = [this](std::string_view key, bool isEquipment) {
        UIBaseFunction::SetButtonClickHandler(
            Element<Button>(key), [this, isEquipment] { OnClickSlot(isEquipment); }, eUISoundType::none);
    };
    onClick("targetClicker", true);
    onClick("materialClicker", false);

    _safeMaxMinusOne = Element<Toggle>("enchantSafeMaxMinusOne");
    _safeMax = Element<Toggle>("enchantSafeMax");
    for (const Ref<Toggle>& toggle : {_safeMaxMinusOne, _safeMax}) {
        UIBaseFunction::SetToggleChangeHandler(toggle, [this](bool on) {
            // Switching on has it already.
            if (!on) UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
            // Placing the same equipment again computes the result level for the new choice. It
            // goes through the window, which puts this off while it is busy.
            if (ItemPtr item = EquipmentItem()) Window().SetItem(item, true);
        });
    }
    ShowTryEffect(false);
}

void UIViewEnchantSlots::OnRefresh(bool /*refreshBody*/) {
    UiRefresh_WarningDescription();
    ShowCost();
    ShowMaterial();
    ShowTitle();
    ShowHint();
    ShowEffects();
}

void UIViewEnchantSlots::OnDispose() {
    InventoryManager* bag = InventoryManager::Existing();
    // The bag may no longer exist at this point. The held records lose their mark in any case,
    // those of the bag only if it is still there.
    for (const ItemPtr& item : {EquipmentItem(), MaterialItem()}) {
        if (!item) continue;
        item->checkTarget = false;
        // If the bag has been loaded anew, it has another record of the item.
        if (ItemPtr now = bag ? bag->GetItem(item->serial) : nullptr) now->checkTarget = false;
    }
}

UIWindowEnchant& UIViewEnchantSlots::Window() const {
    return static_cast<UIWindowEnchant&>(*OwnerUI());
}

// An empty slot matches anything, so taking one item out never drives out the other.
bool UIViewEnchantSlots::DoSlotsMatch() const {
    return !EquipmentItem() || !MaterialItem() || GoTogether(*EquipmentItem(), *MaterialItem());
}

void UIViewEnchantSlots::ShowChange() {
    // Comes before the refresh, so that a view which reads the result item while refreshing gets
    // the new one.
    CalculateResultItem();
    Window().UiRefresh();
}

// A filled slot gives up its item; an empty one only turns the list to the items that go there.
// Clicks during a direction are ignored.
void UIViewEnchantSlots::OnClickSlot(bool isEquipment) {
    if (Window().IsDirecting()) return;
    if (isEquipment ? EquipmentItem() : MaterialItem()) {
        UIBaseFunction::PlayUISound(ItemLeavesSlot);
        isEquipment ? SetEquipmentSlot(nullptr) : SetMaterialSlot(nullptr);
    }
    using enum UIViewEnchantInventory::eMenuTab;
    Window().ViewInventory().SetMenuTab(isEquipment ? Equip : Material);
    ShowChange();
}

// Silent if the slot is emptied, or if only a new record of the same item arrives, as after a
// level gained. The sound for full slots is added only when an empty slot is filled while the
// other holds an item, not when one item replaces another; it is deferred with CallLater so that
// it follows the first sound.
void UIViewEnchantSlots::PlaySlotSounds(const ItemPtr& prev, const ItemPtr& next, const ItemPtr& other, int sound) {
    if (!next || (prev && prev->serial == next->serial)) return;
    UIBaseFunction::PlayUISound(sound);
    if (!prev && other) Window().CallLater("SlotsAreFull", 0, [] { UIBaseFunction::PlayUISound(SlotsAreFull); });
}

// Take an item at +3 with a safe level of 6. A doomed scroll leads to +2, and never below 0; any
// other scroll leads to +4, with the upper toggle on to +6, with the lower one to +5. An item at
// +7 goes to +8 whatever the toggles say, because the larger number wins. At the highest level of
// its group the level stays.
int UIViewEnchantSlots::GetResultLevel(const InstanceItem& equipment, const InstanceItem& scroll) const {
    int level = equipment.enchantLevel;
    if (scroll.IsDoomedEnchantScroll()) return std::max(level - 1, 0);
    if (level >= EnchantTable().GetItemEnchantMaxLevel(CellOf(equipment.itemData(), &ItemData::EnchantGroup))) {
        return level;
    }
    int safe = SafeLevelOf(equipment);
    int target = IsOnSafeMax() ? safe : IsOnSafeMaxMinusOne() ? safe - 1 : 0;
    return std::max(level + 1, target);
}

void UIViewEnchantSlots::ShowToggle(const Ref<Toggle>& toggle, std::string_view label, int level, bool usable) {
    // GetResultLevel reads the toggles, so one that cannot be used must not stay on. It is
    // switched silently because the change handler would place the equipment again and thereby
    // lead back here.
    if (!usable) toggle->SetOnSilently(false);
    UIUtil::Interactable(toggle, usable);
    UIBaseFunction::SetText(Element<Label>(label),
                            Localization::Format("UI_Enchant_AutoEnchant_1", Format("+{0}", level)),
                            usable ? Color() : UnusableOption);
}

void UIViewEnchantSlots::ShowCost() {
    // No value means that no cost can be given, which shows as a dash. Gold that exactly equals
    // the cost is enough.
    std::optional<int64_t> gold = Window().SelectedMode().CalculateNeedGold();
    bool isShort = gold && *gold > CurrencyHelper::Currency().Gold;
    UIBaseFunction::SetText(Element<Label>("lblCost"), gold ? Format("{0:N0}", *gold) : "-",
                            isShort ? Color{1, 0, 0, 1} : Color());
}

void UIViewEnchantSlots::ShowMaterial() {
    const ItemPtr& material = MaterialItem();
    Element("materialName")->SetActive(material != nullptr);
    if (!material) return;
    std::string text = material->GetNameLocalized();
    bool isShort = false;
    // Options take several at once.
    Row<ItemAttachOption> attach =
        EquipmentItem() ? EnchantUtil::FindAttachOption(*EquipmentItem(), *material) : nullptr;
    // With 3 of the 5 pieces that an option needs, the name ends in "3/5" and takes the colour for
    // the impossible; at 5/5 it has the default one. Without a matching option row only the name
    // is shown.
    if (attach) {
        text += Format(" {0}/{1}", material->count, attach->AttachOptionMaterialCount);
        isShort = material->count < attach->AttachOptionMaterialCount;
    }
    UIBaseFunction::SetText(Element<Label>("materialNameText"), text, isShort ? UIUtil::GetImpossibleColor() : Color());
}

void UIViewEnchantSlots::ShowTitle() {
    const ItemPtr& item = EquipmentItem();
    Element("emptyMSG")->SetActive(!item);
    std::string grade;
    std::string name;
    Color color;
    if (item) {
        const ItemData& row = *item->itemData();
        grade = UIUtil::GetItemGradeAndType(row);
        name = item->GetNameWithLevel();
        color = UIUtil::GetItemGradeColor(row.ItemRank);
    }
    // Both labels are written even without an item, as the empty texts remove the name of the one
    // before.
    UIBaseFunction::SetText(Element<Label>("targetItemGrade"), grade, color);
    UIBaseFunction::SetText(Element<Label>("targetItemName"), name, color);
}

void UIViewEnchantSlots::ShowHint() {
    bool isComplete = EquipmentItem() && MaterialItem();
    Element("emptyTargetMSG")->SetActive(!isComplete);
    if (isComplete) return;
    // Missing equipment is asked for first, in the words of the current mode. If only the material
    // is missing, both modes show the same text.
    std::string_view hint = EquipmentItem()                                ? "UI_Enchant_Desc_NoScroll"
                            : Window().WindowMode() == eWindowMode::Normal ? "UI_Enchant_Desc_NoEquipment"
                                                                           : "UI_AttachOption_NoEquipment";
    UIBaseFunction::SetText(Element<Label>("emptyTargetText"), Localization::Get(hint));
}

void UIViewEnchantSlots::ShowEffects() {
    bool hasEquipment = EquipmentItem() != nullptr;
    bool hasMaterial = MaterialItem() != nullptr;
    Element("emptyTargetSlotFX")->SetActive(!hasEquipment);
    Element("emptyMaterialSlotFX")->SetActive(!hasMaterial);
    Element("existTargetSlotFX")->SetActive(hasEquipment);
    Element("existMaterialSlotFX")->SetActive(hasMaterial);
    Element("existAllSlotFX")->SetActive(hasEquipment && hasMaterial);
}

}
