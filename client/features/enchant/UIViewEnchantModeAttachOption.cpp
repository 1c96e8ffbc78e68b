/*
 * Draws an item's options anew and presents them on reels. OnAttachOption checks material and gold
 * and starts ProcessTryAttachOption, which sends the request and then waits without end. DoResult
 * puts ProcessResultAttachOption in its place on the same executor, and EndDirection closes the
 * attempt after the reels, a skip, a refusal or a time-out. _condition, _options and
 * _prevOptionStatList are shared along this path: they must be set before the cards reload,
 * because FillCard reads them for each card.
 */
#include "client/features/enchant/UIViewEnchantModeAttachOption.h"

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/loaders/item/LoaderItemAttachOption.h"
#include "client/features/character/UIStatDetailPopup.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

constexpr int AttachSound = 100089;
constexpr int CenterEffectSound = 100094;
// Plus the number of reels.
constexpr int ReelSound = 100095;

// With a 0 for each slot that is empty.
std::vector<int32_t> OptionsOf(InstanceItem item) {
    // The item is taken by value, so filling the gaps changes this copy and not the item in the
    // bag.
    item.FillEmptyOptionStatList();
    return item.optionStatList;
}

}

void UIViewEnchantModeAttachOption::OnChangeEquipmentSlot(const ItemPtr& prev, const ItemPtr& next) {
    UIViewEnchantModeBase::OnChangeEquipmentSlot(prev, next);
    // The cards of another item must not come out as the end of a roll that belonged to the former
    // one.
    _condition = eCondition::Fixed;
}

std::optional<int64_t> UIViewEnchantModeAttachOption::CalculateNeedGold() const {
    Row<ItemAttachOption> attach = FindAttachOption();
    // No value means that there is no row for the two items, or that a slot is empty.
    // OnAttachOption reads the value only after CanAttach has found the row.
    return attach ? std::optional<int64_t>(attach->AttachOptionNeedGold) : std::nullopt;
}

void UIViewEnchantModeAttachOption::DoResult(ePacketCommonResult result, const ItemPtr& item,
                                             const HiddenOutcome& outcome) {
    // A reply that finds no running try, as after a time-out, is dropped here and starts no reels.
    if (!_processTry->IsRunning() || !NetworkManager::Instance().Answered<CS_ItemOptionAttach>()) return;
    // A refusal leaves before the result slot is touched, so EndDirection brings back the options
    // of the item as it lies in the slot.
    if (result != ePacketCommonResult::Success) return EndDirection();
    _outcome = outcome;
    ViewSlots().SetResultItem(item);
    _processTry->Start(ProcessResultAttachOption());
}

void UIViewEnchantModeAttachOption::OnInitalize() {
    UIViewEnchantModeBase::OnInitalize();
    _guideTab.SetSelectedCallback([this](UITab&, int) { OnGuide(); });
    _attachOptionCards.emplace(Element("optionContent"));
    // FillCard reads the members at the moment a card is loaded, so one callback serves for fixed
    // cards and for reels.
    _attachOptionCards->OnReloaded = [this](int index, UICardAttachOption& card) { FillCard(index, card); };
    UIBaseFunction::SetButtonClickHandler(Element<Button>("btnAttachOption"), [this] { OnAttachOption(); });
    UIBaseFunction::SetButtonClickHandler(Element<Button>("lockClicker"), [this] { SkipRoll(); });
}

void UIViewEnchantModeAttachOption::OnRefresh(bool) {
    // Until the reels have shown them, nothing tells the new options that the item may have already.
    if (IsRunningDirection()) return;
    const ItemPtr& equipment = ViewSlots().EquipmentItem();
    ShowOptions(equipment);
    // After a time-out the direction is over but the reply may still be due. The button then stays
    // disabled, which prevents a second request on top of the first.
    bool isFree = !InventoryManager::Instance().optionReply.IsAwaited();
    UIUtil::Interactable(Element<Button>("btnAttachOption"), CanAttach() && isFree);
    // Closing the guide makes its button work again, so ShowGuideButton has to come after it to
    // disable the button when no material is there.
    OnCloseGuidePopup();
    ShowGuideButton(equipment != nullptr, ViewSlots().MaterialItem() != nullptr);
    // Empty slots count as zeros in _options, so an empty list means an item without option slots,
    // not one whose slots are still free.
    Element("emptyAttachOptionMSG")->SetActive(equipment && _options.empty());
}

void UIViewEnchantModeAttachOption::OnActive() {
    UIViewEnchantModeBase::OnActive();
    Element("btnAttachOption")->SetActive(true);
    Element("helpAttachOptionMSG")->SetActive(true);
    Element<Label>("guideTitle")->SetText(Localization::Get("UI_AttachOption_PopUp_OptionList_Title"));
    // The other mode turns this second text on for its own guide; here guideDesc1 alone is used.
    Element("guideDesc2")->SetActive(false);
    _condition = eCondition::Fixed;
}

void UIViewEnchantModeAttachOption::OnDeactive() {
    UIViewEnchantModeBase::OnDeactive();
    _guideTab.Clear();
    HideCenterEffects();
    for (std::string_view key : {"btnAttachOption", "lockClicker", "helpAttachOptionMSG", "emptyAttachOptionMSG"}) {
        Element(key)->SetActive(false);
    }
    _attachOptionCards->Reload(0);
}

void UIViewEnchantModeAttachOption::OnDispose() {
    _guideTab.Clear();
    _attachOptionCards.reset();
    UIViewEnchantModeBase::OnDispose();
}

// Flattens the options, which come grouped by step, into one list of lines. Two steps with two
// ranges and one range give five lines: title 1, two ranges, title 2, one range.
int UIViewEnchantModeAttachOption::OnReload_GuideCards() {
    const ItemPtr& equipment = ViewSlots().EquipmentItem();
    if (!equipment) return 0;
    int slots = CellOf(equipment->itemData(), &ItemData::AttachOptionSlot);
    Element<Label>("guideDesc1")->SetText(Localization::Format("UI_AttachOption_PopUp_OptionList_Bottom", slots));

    struct Line {
        int step = 0;
        std::optional<EnchantUtil::OptionRange> range;
    };
    std::vector<Line> lines;
    int step = 0;
    for (const auto& ranges : EnchantUtil::GetItemAllAttachableOptions(*equipment, LastSetMaterialItemType)) {
        // The range stays empty here, and that is how the callback below tells a title from an
        // option.
        lines.push_back({.step = ++step});
        for (const EnchantUtil::OptionRange& range : ranges) lines.push_back({step, range});
    }
    // The cards are filled anew and add themselves again, so the former targets have to go first.
    _guideTab.Clear();
    // The count is taken before the lines move into the callback, which keeps them for as long as
    // cards may be loaded.
    int count = static_cast<int>(lines.size());
    _guideCards->OnReloaded = [this, lines = std::move(lines)](int index, UICardEnchantGuide& card) {
        const Line& line = lines[index];
        if (!line.range) return card.UiSetData_AttachOptionTitle(line.step);
        card.UiSetData_AttachOptionDesc(*line.range);
        // Titles return earlier and are not added, so a player can select option lines but no
        // titles.
        _guideTab.AddTarget(&card);
    };
    return count;
}

UIViewEnchantSlots& UIViewEnchantModeAttachOption::ViewSlots() const {
    return Window().ViewSlots();
}

Row<ItemAttachOption> UIViewEnchantModeAttachOption::FindAttachOption() const {
    const ItemPtr& equipment = ViewSlots().EquipmentItem();
    const ItemPtr& material = ViewSlots().MaterialItem();
    return equipment && material ? EnchantUtil::FindAttachOption(*equipment, *material) : nullptr;
}

bool UIViewEnchantModeAttachOption::CanAttach() const {
    Row<ItemAttachOption> attach = FindAttachOption();
    // A row is found only if both slots are filled, so the material can be read here without a
    // check of its own.
    return attach && ViewSlots().MaterialItem()->count >= attach->AttachOptionMaterialCount;
}

void UIViewEnchantModeAttachOption::OnAttachOption() {
    // CanAttach must come before the price is read: it guarantees the row without which
    // CalculateNeedGold has no value.
    if (Window().IsDirecting() || !CanAttach()) return;
    if (!UIUtil::CheckBalance(ePriceType::Gold, *CalculateNeedGold())) return UIManager::Instance().ShowGoldReqPopup();
    _processTry->Start(ProcessTryAttachOption());
}

Routine UIViewEnchantModeAttachOption::ProcessTryAttachOption() {
    const ItemPtr& equipment = ViewSlots().EquipmentItem();
    // Kept before the request goes out, since the reels start from these options and ShowOptions
    // overwrites _options with the new ones.
    _prevOptionStatList = _options;
    InventoryManager::Instance().ReqAttachOption(
        {.itemSerial = equipment->serial, .materialItemId = ViewSlots().MaterialItem()->itemId}, OnTimeOut(),
        LongestTry);

    OnCloseGuidePopup();
    // Disables the guide button that OnCloseGuidePopup has just enabled, so the order of the two
    // calls matters.
    ShowGuideButton(true, false);
    UIUtil::Interactable(Element<Button>("btnAttachOption"), false);
    Window().UiStart_Direction();
    SoundManager::Instance().PlayUISound(AttachSound);
    ViewSlots().ShowTryEffect(true);
    // The result takes the place of this. A refusal stops it, or the time-out.
    co_await Until([] { return false; });
}

// The light passes while the first reel turns.
Routine UIViewEnchantModeAttachOption::ProcessResultAttachOption() {
    co_await Waiters::Seconds(0.2f);
    Element("lockClicker")->SetActive(true);
    HideCenterEffects();
    TroskUtil::Shuffle(_centerEffects);
    // Set before ShowOptions, because FillCard chooses between reels and fixed cards by it.
    _condition = eCondition::Roll;
    ShowOptions(ViewSlots().ResultItem());
    // The cards are collected after the reload, so that the loop below waits for those that carry
    // the new reels.
    co_await _attachOptionCards->WaitForReload();
    std::vector<Ref<UICardAttachOption>> cards = _attachOptionCards->Cards();
    // Three cards give 100095 + 3 = 100098.
    SoundManager::Instance().PlayUISound(ReelSound + static_cast<int>(cards.size()));
    for (size_t slot = 0; slot < cards.size(); ++slot) {
        // Waits slot by slot, so the lights come in slot order even if a later reel stops first. A
        // card that is gone ends the wait and gets no light.
        co_await While([card = cards[slot]] { return card && card->IsRolling(); });
        if (cards[slot]) ShowCenterEffect(slot, cards[slot]->RolledColor());
    }
    co_await Waiters::Seconds(0.5f);
    EndDirection();
}

// The blocker that leads here is active only while the result is presented. The roll effects are
// cleared before EndDirection, whose refresh then shows the final options without reels.
void UIViewEnchantModeAttachOption::SkipRoll() {
    HideCenterEffects();
    for (const Ref<UICardAttachOption>& card : _attachOptionCards->Cards()) card->ClearAllRollEffects();
    SoundManager::Instance().StopUISound();
    EndDirection();
}

void UIViewEnchantModeAttachOption::EndDirection() {
    // Has to come before the refresh: OnRefresh does nothing while a routine runs, and the new
    // options would not be shown.
    _processTry->Stop();
    // A try that was refused or timed out never reached Roll, and keeps the condition it had
    // before.
    if (_condition == eCondition::Roll) _condition = eCondition::RollEnd;
    _outcome.OnSeen();
    ViewSlots().ShowTryEffect(false);
    Element("lockClicker")->SetActive(false);
    Window().UiRefresh();
    Window().UiEnd_Direction();
}

void UIViewEnchantModeAttachOption::ShowOptions(const ItemPtr& item) {
    _options = item ? OptionsOf(*item) : std::vector<int32_t>();
    // Stored before the reload, as FillCard takes its option from this list and the number of
    // cards is its size.
    _attachOptionCards->Reload(static_cast<int>(_options.size()));
}

void UIViewEnchantModeAttachOption::FillCard(int index, UICardAttachOption& card) {
    int32_t id = _options.at(index);
    if (_condition != eCondition::Roll) return card.UiSetFixedData(id, _condition == eCondition::Fixed);
    // The item may have had fewer options before. With two former ones, the third card has index 2
    // and gets no previous option.
    bool isKnown = index < static_cast<int>(_prevOptionStatList.size());
    auto previous = isKnown ? std::optional(_prevOptionStatList[index]) : std::nullopt;
    card.UiSetRollData(LastSetEquipItemType, LastSetMaterialItemType, previous, id, index + 1);
}

void UIViewEnchantModeAttachOption::ShowCenterEffect(size_t slot, eStatColorType color) {
    // Lower colours get no light and no sound. The second check keeps a slot beyond the known
    // places from reading past the array.
    if (color < eStatColorType::StatColor03 || slot >= _centerEffects.size()) return;
    // The name joins colour and place: colour 3 at a slot whose shuffled place is 2 gives
    // attachOptionEffect_32.
    Element(Format("attachOptionEffect_{0}{1}", static_cast<int>(color), _centerEffects[slot]))->SetActive(true);
    SoundManager::Instance().PlayUISound(CenterEffectSound);
}

void UIViewEnchantModeAttachOption::HideCenterEffects() {
    // Goes through the same colours that ShowCenterEffect can light, at each place. The shuffle
    // merely reorders the places, so none is missed.
    for (int color = 3; color <= 5; ++color) {
        for (int place : _centerEffects) Element(Format("attachOptionEffect_{0}{1}", color, place))->SetActive(false);
    }
}

void UIViewEnchantModeAttachOption::OnGuide() {
    Ref<UICardEnchantGuide> card = _guideTab.GetSelectedTarget<UICardEnchantGuide>();
    // Without a selected line there is nothing to show.
    if (!card) return;
    std::vector<std::string> names;
    std::vector<std::string> rates;
    int32_t id = card->ItemAttachOptionStatTableGroupID();
    for (auto [value, rate] : EnchantUtil::GetItemAttachOptionStatList(id, LastSetMaterialItemType)) {
        names.push_back(EnchantUtil::ToOptionText({card->Stat(), value}));
        // Rates are in hundredths of a percent: 1250 becomes 12.5%.
        rates.push_back(Format("{0}%", static_cast<double>(rate) / 100));
    }
    // Names and rates are two texts with one line per option, filled in the same loop, so their
    // lines match side by side.
    UIManager::Instance().ShowUI<UIStatDetailPopup>([names = Join(names, "\n"), rates = Join(rates, "\n"),
                                                     place = Ref(&card->RectTransform())](UIStatDetailPopup& popup) {
        popup.SetData(Localization::Get("UI_AttachOption_PopUp_OptionRate_Title"), names, rates, place);
    });
}

}
