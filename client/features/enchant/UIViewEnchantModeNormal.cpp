/*
 * Raises an item's level with a scroll: previews the change, sends the request and presents the
 * reply. OnRefresh builds the preview from the equipment, material and result slots. OnEnchant
 * checks the same slots and starts ProcessTryEnchant on _processTry, which waits until DoResult or
 * the time-out stops it. DoResult then starts one of two presentations on _processWait, a short
 * message for an attempt that cannot fail or the result view for the others, and both finish
 * through EndDirection. _beforeEnchant carries the item's old state from the request to the reply.
 */
#include "client/features/enchant/UIViewEnchantModeNormal.h"

#include <cstdlib>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/core/Waiters.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/enchant/UIViewEnchantInventory.h"
#include "client/features/enchant/UIViewEnchantModeAttachOption.h"
#include "client/features/enchant/UIViewEnchantResult.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int SafeTrySound = 100089;
constexpr int TrySound = 100069;
// In seconds.
constexpr float SafeTryTime = 0.8f;
// The pause between the reply and the message of a safe attempt. MessageTime is how long that
// message stays.
constexpr float BeforeMessage = 0.5f;
constexpr float MessageTime = 1;
constexpr float SecondTapTime = 0.3f;

using Result = ePacketCommonResult;
using ItemPtr = InventoryManager::ItemPtr;

const LoaderItemEnchantData& Levels() {
    return DataManager::Get<LoaderItemEnchantData>();
}

int GroupOf(const InstanceItem& item) {
    return CellOf(item.itemData(), &ItemData::EnchantGroup);
}

Row<ItemEnchantData> NextLevelOf(const InstanceItem& item) {
    return Levels().GetItemEnchantData(GroupOf(item), item.enchantLevel + 1);
}

bool IsSafeLevel(Row<ItemEnchantData> level) {
    return CellOf(level, &ItemEnchantData::SafetyEnchant);
}

// It cannot fail.
bool IsSafeAttempt(const InstanceItem& item, const InstanceItem& scroll) {
    return IsSafeLevel(NextLevelOf(item)) || scroll.IsDoomedEnchantScroll();
}

InstanceItem ScrollOf(const SC_EnchantItem& reply) {
    // The scroll is rebuilt from the id in the reply, since the slot may be empty or hold another
    // one by the time a late reply arrives.
    return {static_cast<int>(reply.materialItemId), 1};
}

struct GuideLine {
    std::string name;
    std::string chance;
};

GuideLine LineOf(int level, int target, std::string chance) {
    return {Localization::Format("UI_EnchantRate_PopUp_Desc_Level", level, target), std::move(chance)};
}

// Lists the levels the scroll can lead to, with their chances. The kind of scroll decides the
// case, and no lines come back if there is no level to reach.
std::vector<GuideLine> GetRates(const InstanceItem& item, const InstanceItem& scroll) {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    int level = item.enchantLevel;
    if (scroll.IsDoomedEnchantScroll()) {
        int target = level + constants.GetDoomedEnchantScrollIncreaseValue();
        // The increase may be negative. If it were -1, a +3 item would get one line from 3 to 2,
        // and a +0 item none, as its target would be below zero.
        return target >= 0 ? std::vector{LineOf(level, target, "100%")} : std::vector<GuideLine>();
    }
    Row<ItemEnchantData> next = NextLevelOf(item);
    // The table has hundredths of a percent: 3000 becomes 30.
    double success = CellOf(next, &ItemEnchantData::SuccessRate) / 100.0;
    std::vector<GuideLine> lines;
    if (scroll.IsBlessedEnchantScroll()) {
        int target = level;
        // The rates belong to rising levels from the next one on: for a +4 item the first line
        // leads to 5 and the second to 6. Each is a share of the success rate, so half of
        // MAX_RANDOM_BASE_RATE with a success of 30 gives 15.00%.
        for (int rate : Levels().GetBlessEnchantRateList(GroupOf(item), level + 1)) {
            lines.push_back(
                LineOf(level, ++target, Format("{0:F2}%", rate * success / VantaConst::MAX_RANDOM_BASE_RATE)));
        }
        return lines;
    }
    int target = level + constants.GetNormalEnchantScrollIncreaseValue();
    // At the highest level, or if the scroll would go past it, the guide has no line.
    if (next && target <= Levels().GetItemEnchantMaxLevel(GroupOf(item))) {
        lines.push_back(LineOf(level, target, Format("{0}%", success)));
    }
    return lines;
}

}

void UIViewEnchantModeNormal::OnInitalize() {
    UIViewEnchantModeBase::OnInitalize();
    _enchantOptionCards.emplace(Element("optionContent"));
    UIBaseFunction::SetButtonClickHandler(Element<Button>("btnEnchant"), [this] { OnEnchant(); });
    Element("successMSG")->SetActive(false);
}

void UIViewEnchantModeNormal::OnActive() {
    UIViewEnchantModeBase::OnActive();
    Element("btnEnchant")->SetActive(true);
    Element("successMSG")->SetActive(false);
    // Both modes write to this label, so it is set whenever this one becomes active.
    Element<Label>("guideTitle")->SetText(Localization::Get("UI_EnchantRate_PopUp_Title"));
}

void UIViewEnchantModeNormal::OnDeactive() {
    UIViewEnchantModeBase::OnDeactive();
    Element("btnEnchant")->SetActive(false);
    Element("enchantLevelSection")->SetActive(false);
    // The callback holds the changes of the last item, so it goes before the list is emptied.
    _enchantOptionCards->ClearAllEvents();
    _enchantOptionCards->Reload(0);
}

void UIViewEnchantModeNormal::OnChangeEquipmentSlot(const ItemPtr& prev, const ItemPtr& next) {
    UIViewEnchantModeBase::OnChangeEquipmentSlot(prev, next);
    // The lines of the guide were made for the former item. OnChangeMaterialSlot closes it for the
    // same reason, as the chances depend on the scroll too.
    OnCloseGuidePopup();
    UIExtension::MoveToTop(Element<ScrollView>("optionScroll"));
}

void UIViewEnchantModeNormal::OnChangeMaterialSlot(const ItemPtr& prev, const ItemPtr& next) {
    UIViewEnchantModeBase::OnChangeMaterialSlot(prev, next);
    OnCloseGuidePopup();
}

std::optional<int64_t> UIViewEnchantModeNormal::CalculateNeedGold() const {
    const ItemPtr& item = Window().ViewSlots().EquipmentItem();
    const ItemPtr& result = Window().ViewSlots().ResultItem();
    // The price depends on the level of the item and on that of the preview, so without either
    // there is none.
    if (!item || !result) return std::nullopt;
    return Levels().GetTotalEnchantNeedGold(GroupOf(*item), item->enchantLevel, result->enchantLevel);
}

// The preview.

void UIViewEnchantModeNormal::OnRefresh(bool) {
    ReloadOptionCards();
    ShowLevels();
    ShowGuideTexts();
    UiReload_GuideCards();
}

// Compares the item with its preview and decides whether the button works. Without a preview both
// levels are the same and neither arrow shows.
void UIViewEnchantModeNormal::ShowLevels() {
    UIViewEnchantSlots& slots = Window().ViewSlots();
    const ItemPtr& item = slots.EquipmentItem();
    const ItemPtr& result = slots.ResultItem();
    Element("enchantLevelSection")->SetActive(static_cast<bool>(item));
    int before = item ? item->enchantLevel : 0;
    int after = item && result ? result->enchantLevel : before;
    Element<Label>("enchantBefore")->SetText(item ? Format("+{0}", before) : "");
    Element<Label>("enchantAfter")->SetText(item ? Format("+{0}", after) : "");
    Element("upIcon")->SetActive(after > before);
    Element("downIcon")->SetActive(after < before);
    bool canEnchant = item && result && before < Levels().GetItemEnchantMaxLevel(GroupOf(*item));
    // Two separate reasons to wait: the presentation may still run, or a reply may be due after
    // the time-out has already ended it.
    bool isFree = !Window().IsDirecting() && !InventoryManager::Instance().enchantReply.IsAwaited();
    UIUtil::Interactable(Element<Button>("btnEnchant"), canEnchant && isFree);
}

void UIViewEnchantModeNormal::ShowGuideTexts() {
    const ItemPtr& item = Window().ViewSlots().EquipmentItem();
    const ItemPtr& scroll = Window().ViewSlots().MaterialItem();
    // The chances need both an item and a scroll, so the guide is not offered with one of them
    // alone.
    Element("attachOptionGuideButton")->SetActive(item && scroll);
    if (!item || !scroll) return;
    auto show = [this](std::string_view first, std::string_view second) {
        Element<Label>("guideDesc1")->SetText(Localization::Get(first));
        Element<Label>("guideDesc2")->SetText(Localization::Get(second));
    };
    Element("guideDesc2")->SetActive(true);
    // Safety comes first: on a safe level the special scroll makes no difference to the text.
    if (IsSafeLevel(NextLevelOf(*item))) {
        show("UI_EnchantRate_PopUp_Desc_Safety", "UI_EnchantRate_PopUp_Desc_Safety1");
    } else if (scroll->IsArtisanEnchantScroll()) {
        show("UI_EnchantRate_PopUp_Desc_UnSafetyArtisan", "UI_EnchantRate_PopUp_Desc_UnSafetyArtisan1");
    } else {
        show("UI_EnchantRate_PopUp_Desc_UnSafety", "UI_EnchantRate_PopUp_Desc_UnSafety1");
    }
}

void UIViewEnchantModeNormal::ReloadOptionCards() {
    const ItemPtr& item = Window().ViewSlots().EquipmentItem();
    if (!item) return _enchantOptionCards->Reload(0);
    const ItemPtr& result = Window().ViewSlots().ResultItem();
    // Without a preview the item is compared with itself, so the cards show its present values.
    EnchantChanges changes(*item, result ? *result : *item);
    // Read before the changes move into the callback, which fills the cards from its own copy.
    int count = changes.Count();
    _enchantOptionCards->OnReloaded = [changes = std::move(changes)](int index, UICardEnchantOption& card) {
        card.Object().SetActive(true);
        card.UiSetChange(changes, index);
    };
    _enchantOptionCards->Reload(count);
}

int UIViewEnchantModeNormal::OnReload_GuideCards() {
    const ItemPtr& item = Window().ViewSlots().EquipmentItem();
    const ItemPtr& scroll = Window().ViewSlots().MaterialItem();
    if (!item) return 0;
    std::vector<GuideLine> lines = scroll ? GetRates(*item, *scroll) : std::vector<GuideLine>();
    int count = static_cast<int>(lines.size());
    _guideCards->OnReloaded = [name = item->GetNameWithLevel(), lines = std::move(lines)](int index,
                                                                                          UICardEnchantGuide& card) {
        if (index == 0) return card.UiSetData_EnchantItemTitle(name);
        card.UiSetData_EnchantItemDesc(lines[index - 1].name, lines[index - 1].chance);
    };
    return count + 1;
}

// The request.

void UIViewEnchantModeNormal::OnEnchant() {
    const UIViewEnchantSlots& slots = Window().ViewSlots();
    const ItemPtr& item = slots.EquipmentItem();
    const ItemPtr& scroll = slots.MaterialItem();
    const ItemPtr& result = slots.ResultItem();
    if (!item || !scroll || !result || Window().IsDirecting()) return;
    // A preview of +0 is looked up as level 1, so it shares the row of a +1 preview.
    int target = result->enchantLevel == 0 ? 1 : result->enchantLevel;
    Row<ItemEnchantData> level = Levels().GetItemEnchantData(GroupOf(*result), target);
    if (!level) return;
    // The price has a value here, because the item and the preview were checked above.
    if (!UIUtil::CheckBalance(ePriceType::Gold, *CalculateNeedGold())) return UIManager::Instance().ShowGoldReqPopup();

    OnCloseGuidePopup();
    // A copy, not the shared item: DoResult writes the new level into that one, and the change
    // could not be shown without the old state.
    _beforeEnchant = std::make_shared<InstanceItem>(*item);
    // In these two modes the request names the level to reach, so a preview of +6 sends 6.
    // Otherwise the level is 0 and the flag is off.
    bool isDirect = slots.IsOnSafeMax() || slots.IsOnSafeMaxMinusOne();
    CS_EnchantItem request{.sourceItemSerial = item->serial,
                           .materialItemId = scroll->itemId,
                           .isDirectEnchant = isDirect,
                           .directEnchantLevel = isDirect ? result->enchantLevel : 0};
    _processTry->Start(ProcessTryEnchant(request, IsSafeLevel(level) || scroll->IsDoomedEnchantScroll()));
}

// The request is taken by value, as the routine goes on after OnEnchant has returned with its
// locals.
Routine UIViewEnchantModeNormal::ProcessTryEnchant(CS_EnchantItem request, bool isSafe) {
    UIUtil::Interactable(Element<Button>("btnEnchant"), false);
    UIViewEnchantSlots& slots = Window().ViewSlots();
    slots.UiLock_AutoSafetyEnchantToggles();
    Window().UiStart_Direction();
    slots.ShowTryEffect(true);
    UIBaseFunction::PlayUISound(isSafe ? SafeTrySound : TrySound);
    // A safe attempt plays its effect to the end and sends the request after that. An unsafe one
    // sends it at once and leaves the effect on, which ProcessResultUnsafeEnchant waits for.
    if (isSafe) {
        co_await Waiters::Seconds(SafeTryTime);
        slots.ShowTryEffect(false);
    }

    InventoryManager::Instance().ReqEnchantItem(request, OnTimeOut(), LongestTry);
    // The reply stops this, or the time-out.
    co_await Until([] { return false; });
}

// The reply.

void UIViewEnchantModeNormal::DoResult(const SC_EnchantItem& reply, const HiddenOutcome& outcome) {
    UIViewEnchantSlots& slots = Window().ViewSlots();
    ItemPtr item = InventoryManager::Instance().GetItem(reply.sourceItemSerial);
    // Must be read before _processTry is stopped below, else no reply would count as awaited.
    bool isAwaited = _processTry->IsRunning() && NetworkManager::Instance().Answered<CS_EnchantItem>();
    bool isRefused = EnchantUtil::ToOutcomeText(reply).empty();
    // Nothing is presented for a refusal, for an item no longer in the bag, or while the other
    // mode is busy. The player gets the window back only if this reply ended the running try.
    if (isRefused || !item || Window().ModeAttachOption().IsRunningDirection()) {
        if (isAwaited) EndDirection();
        return;
    }

    _processTry->Stop();
    // Two replies may come close together, if the first one was late.
    Window().ViewResult().SetActive(false);
    Element("successMSG")->SetActive(false);
    // Needed for a late reply, as the time-out has already ended the direction of its try.
    Window().UiStart_Direction();
    if (slots.EquipmentItem() != item) slots.SetEquipmentSlot(item);
    // The stored copy may stem from another item if the reply is late. In that case the bag's item
    // serves as the old state.
    bool isOfLast = _beforeEnchant && _beforeEnchant->serial == item->serial;
    // Copied before the new level is written on the next line, else both sides of the comparison
    // would be the same.
    InstanceItem before = isOfLast ? *_beforeEnchant : *item;
    item->enchantLevel = reply.enchantLevel;
    // The result slot gets its own copy, so later changes to the bag's item do not reach it.
    slots.SetResultItem(std::make_shared<InstanceItem>(*item));
    _lastChanges = EnchantChanges(before, *item);

    // Judged by the level before the attempt, since the new level has its own next step. A +3 item
    // counts as safe if level 4 is. A destroyed item goes to the result view in either case.
    if (IsSafeAttempt(before, ScrollOf(reply)) && reply.result != Result::DestoryItemByEnchant) {
        _processWait->Start(ProcesResultSafeEnchant(reply, outcome));
    } else {
        _processWait->Start(ProcessResultUnsafeEnchant(reply, outcome));
    }
}

// Reply and outcome are held by value: the routine outlives the call of DoResult that passed them
// by reference.
Routine UIViewEnchantModeNormal::ProcesResultSafeEnchant(SC_EnchantItem reply, HiddenOutcome outcome) {
    if (reply.result == Result::Success) {
        co_await Waiters::Seconds(BeforeMessage);
        Window().ViewSlots().ShowChange();
        Element<Label>("successMSGText")->SetText(EnchantUtil::ToOutcomeText(reply));
        Element("successShine")->SetActive(!ScrollOf(reply).IsDoomedEnchantScroll());
        Element("successMSG")->SetActive(true);
        // Reported once the message is up, so that nothing else tells the outcome before the
        // player sees it here.
        outcome.OnSeen();
        co_await Waiters::Seconds(MessageTime);
        Element("successMSG")->SetActive(false);
    }
    // The direction ends first; the slots are read afterwards, as they then stand for the next
    // attempt.
    EndDirection();
    // Whoever touches the button all along means another safe level.
    const ItemPtr& item = Window().ViewSlots().EquipmentItem();
    const ItemPtr& scroll = Window().ViewSlots().MaterialItem();
    if (item && scroll && !IsSafeAttempt(*item, *scroll)) Element<Button>("btnEnchant")->ChangeMeaning();
}

Routine UIViewEnchantModeNormal::ProcessResultUnsafeEnchant(SC_EnchantItem reply, HiddenOutcome outcome) {
    // The list follows after this: it would tell the outcome beforehand.
    UIViewEnchantSlots& slots = Window().ViewSlots();
    // The reply may come while the effect still plays. The result waits for its end instead of
    // cutting it off.
    co_await Until([&slots] { return slots.IsTryEffectOver(); });
    slots.ShowTryEffect(false);
    UIViewEnchantResult& view = Window().ViewResult();
    // The outcome is handed on to the view, and this routine does not report it as seen itself.
    view.UiShow(reply, std::move(outcome));
    TutorialContents::Instance().Screens().ResumeScene();
    // The direction lasts as long as the view is open, so no new attempt can start behind it.
    co_await While([&view] { return view.IsActive(); });
    // Who closes the result by two quick taps would else try the item again: the button lies at the same place.
    co_await Waiters::Seconds(SecondTapTime);
    Window().ViewInventory().SetMenuTab(UIViewEnchantInventory::eMenuTab::All);
    EndDirection();
}

// Leaves _processWait running: ProcesResultSafeEnchant calls this before its last steps and has to
// go on. It serves equally for a time-out, a refusal and a finished presentation.
void UIViewEnchantModeNormal::EndDirection() {
    _processTry->Stop();
    Window().ViewSlots().ShowTryEffect(false);
    Window().UiEnd_Direction();
    Window().ViewSlots().UiRefresh_AutoSafetyEnchantToggles();
    Window().ViewSlots().ShowChange();
}

}
