/*
 * Shows how an attempt ended, over the whole screen. UiShow activates the view, fills all ending
 * pages from the slots' ResultItem and waits on the first page; a touch there calls Reveal, which
 * picks the ending from the reply. Success and destruction run as routines on _processResult,
 * which closing the view stops, while a kept item gets its page at once. OnSeen is called on the
 * held outcome only where the final page opens, so nothing is given away before the player sees
 * it.
 */
#include "client/features/enchant/UIViewEnchantResult.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/Waiters.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/features/enchant/UIViewEnchantModeNormal.h"
#include "client/features/enchant/UIViewEnchantSlots.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int OpenSound = 100070;
constexpr int SuccessSound = 100035;
constexpr int KeptSound = 100099;
constexpr int BreakSound = 100033;
constexpr int BrokenSound = 100074;
// In seconds: until the first gain shows, and from one to the next.
constexpr float BeforeGains = 0.6f;
constexpr float GainTime = 0.2f;

// HidePages walks this list, so a page left out of it would stay visible under the next one.
constexpr std::string_view Pages[] = {"resultPage", "resultPageSuccess", "resultPageFail1", "resultPageFail2",
                                      "resultPageNochange"};

// The cards for a destroyed item: first the entries of failedItemList, then the broken item, once
// and at the reply's level, if its id is not 0. Two entries and a broken id give three cards; no
// entries and 0 give an empty list, for which the failure page hides its text.
ItemUtil::Items LeftOf(const SC_EnchantItem& reply) {
    ItemUtil::Items items;
    for (const ItemIdCount& entry : reply.failedItemList) {
        items.push_back(std::make_shared<InstanceItem>(entry.itemId, entry.count));
    }
    if (reply.brokenItemId != 0) {
        items.push_back(std::make_shared<InstanceItem>(reply.brokenItemId, 1, reply.enchantLevel));
    }
    return items;
}

}

// The cast is unchecked: the view has to be created with a UIWindowEnchant as its owner, as that
// window's Init does.
UIWindowEnchant& UIViewEnchantResult::Window() const {
    return static_cast<UIWindowEnchant&>(*OwnerUI());
}

void UIViewEnchantResult::OnInitalize() {
    _successedEnchantOptionCards.emplace(Element("successOptionContent"));
    _failedRewardItemCards.emplace(Element("failedRewardItemParent"));
    for (std::string_view key : {"btnCloseResult1", "btnCloseResult2", "btnCloseResult3"}) {
        UIBaseFunction::SetButtonClickHandler(Element<Button>(key), [this] { SetActive(false); });
    }
}

// The slots' ResultItem must not be null here, since it is dereferenced.
void UIViewEnchantResult::UiShow(const SC_EnchantItem& reply, HiddenOutcome outcome) {
    SetActive(true, true);
    _outcome = std::move(outcome);
    UiSetData(*Window().ViewSlots().ResultItem());
    // The reply is captured by value because the touch comes long after the caller's reference may
    // have ended.
    UIBaseFunction::SetButtonClickHandler(Element<Button>("resultPage"), [this, reply] { Reveal(reply); });
}

void UIViewEnchantResult::OnActive() {
    HidePages();
    Element("showResult")->SetActive(true);
    Element("resultPage")->SetActive(true);
    UIBaseFunction::PlayUISound(OpenSound);
    UITopStateBar::HideCanvas(true);
}

// Closing may come in the middle of a routine, for example while the gains still appear, so the
// routine is stopped before the pages are hidden. The top bar that OnActive hid comes back here.
void UIViewEnchantResult::OnDeactive() {
    _outcome = {};
    _processResult->Stop();
    Element("showResult")->SetActive(false);
    HidePages();
    // Else the next item would begin with the gains of this one.
    _successedEnchantOptionCards->Reload(0);
    UITopStateBar::HideCanvas(false);
}

void UIViewEnchantResult::OnDispose() {
    _processResult->Dispose();
    _successedEnchantOptionCards.reset();
    _failedRewardItemCards.reset();
}

void UIViewEnchantResult::HidePages() {
    for (std::string_view key : Pages) Element(key)->SetActive(false);
}

// Fills every ending page before it is known to the player which one will open, so that Reveal has
// only to switch pages. Each card gets its own copy of the item.
void UIViewEnchantResult::UiSetData(const InstanceItem& item) {
    std::string name = item.GetNameWithLevel();
    Color color = UIUtil::GetItemGradeColor(CellOf(item.itemData(), &ItemData::ItemRank));
    for (std::string_view key : {"pageSuccessLevel", "pageFailLevel2", "pageNochangeLevel"}) {
        UIBaseFunction::SetText(Element<Label>(key), name, color);
    }
    for (std::string_view key : {"pageSuccessIcon", "pageFailIcon", "pageFailIcon2", "pageNochangeIcon"}) {
        Ref<UICardItemSlot> card = Element<UICardItemSlot>(key);
        card->UseFunctions(UICardItemSlot::All, false);
        card->UseFunctions(UICardItemSlot::DISPLAY_ITEM_SLOT_ATTR, true);
        card->SetData(std::make_shared<InstanceItem>(item));
    }
}

void UIViewEnchantResult::OpenPage(std::string_view key, int sound) {
    HidePages();
    UIBaseFunction::PlayUISound(sound);
    Element(key)->SetActive(true);
}

// Any result other than the two named ones ends on the page for an unchanged item.
void UIViewEnchantResult::Reveal(const SC_EnchantItem& reply) {
    switch (reply.result) {
        case ePacketCommonResult::Success:
            return _processResult->Start(ProcessSuccessedEnchant());
        case ePacketCommonResult::DestoryItemByEnchant:
            return _processResult->Start(ProcessFailedEnchant(LeftOf(reply)));
        default:
            _outcome.OnSeen();
            return OpenPage("resultPageNochange", KeptSound);
    }
}

Routine UIViewEnchantResult::ProcessSuccessedEnchant() {
    OpenPage("resultPageSuccess", SuccessSound);
    _outcome.OnSeen();
    // A reference into the slots' ResultItem, used only before the first co_await; afterwards the
    // slots may hold another item.
    const InstanceItem& item = *Window().ViewSlots().ResultItem();
    Row<ItemEnchantData> level = DataManager::Get<LoaderItemEnchantData>().GetItemEnchantData(
        CellOf(item.itemData(), &ItemData::EnchantGroup), item.enchantLevel);
    if (CellOf(level, &ItemEnchantData::SystemMessage)) NetworkManager::Instance().Send(CS_ConfirmEnchantItem());

    const EnchantChanges& changes = Window().ModeNormal().LastChanges();
    // The handler keeps its own copy of the changes, as the list may call it after this routine
    // has moved on. Each card starts hidden and is switched on by the loop below: three changes
    // show at about 0.6, 0.8 and 1.0 seconds after the reload.
    _successedEnchantOptionCards->OnReloaded = [changes](int index, UICardEnchantOption& card) {
        card.Object().SetActive(false);
        card.UiSetChange(changes, index);
    };
    _successedEnchantOptionCards->Reload(changes.Count());
    co_await _successedEnchantOptionCards->WaitForReload();
    co_await Waiters::Seconds(BeforeGains);
    // One after the other.
    for (const Ref<UICardEnchantOption>& card : _successedEnchantOptionCards->Cards()) {
        card->Object().SetActive(true);
        co_await Waiters::Seconds(GainTime);
    }
}

Routine UIViewEnchantResult::ProcessFailedEnchant(ItemUtil::Items rewards) {
    OpenPage("resultPageFail1", BreakSound);
    // Has to be asked before the list is moved away in the next line.
    Element("failDescText")->SetActive(!rewards.empty());
    _failedRewardItemCards->Show(std::move(rewards));
    Ref<SceneObject> breaking = Element("resultPageFail1");
    // The second page and OnSeen wait for the breaking animation to end.
    co_await While([breaking] { return UIBaseFunction::IsPlayingAnimation(breaking); });
    OpenPage("resultPageFail2", BrokenSound);
    _outcome.OnSeen();
}

}
