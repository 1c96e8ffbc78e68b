// The craft, from the button to the result.

#include <algorithm>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/crafting/CraftPanel.h"
#include "client/features/crafting/CraftUtil.h"
#include "client/features/crafting/popups/UIPopupCraftResult.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/tutorial/LockTutorials.h"
#include "client/net/LostReply.h"
#include "client/net/NetworkManager.h"
#include "client/net/SentRequests.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIUtil.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "engine/base/Clock.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {
namespace {

constexpr float CRAFTING_DELAYTIME = 3;
constexpr float SkippedTime = 0.1f;
constexpr float GREATSUCCESS_DELAYTIME = 1.2f;

constexpr int CraftSound = 100075;
constexpr int SuccessSound = 100076;
constexpr int GreatSuccessSound = 100077;
constexpr int GreatSuccessEffectSound = 100084;

constexpr float SecondTapTime = 0.3f;

// Its guide would wait for a result that does not come. The player can go on without it.
void EndLesson() {
    UIManager::Instance().CloseUI<LockTutorialItemCraft>();
}

}

// Does nothing without a recipe or while a craft runs. The checks come before the routine starts,
// so a refusal leaves the panel idle.
void CraftPanel::OnBtnDoCraft() {
    if (!_currentSelectCraftData || IsCrafting()) return;
    if (!CheckCraft()) return EndLesson();
    // It may have been asked for just before, and would change how many.
    UIManager::Instance().CloseUI<UIKeyPadPopup>();
    // The skip setting is read once, here. Changing it later leaves the craft that is running at
    // its length.
    StartRoutine(_progressCo, ProgressCo(_progressbarSkip ? SkippedTime : CRAFTING_DELAYTIME));
}

bool CraftPanel::CheckCraft() const {
    UIManager& windows = UIManager::Instance();
    const CraftingData& recipe = *_currentSelectCraftData;
    // The one that the tutorial teaches is possible even while the servers have closed the rest.
    if (recipe.Id != VantaConst::ITEMCRAFT_TUTORIAL_ID && !windows.CheckOpen(eContentsType::Crafting)) return false;
    // Widened before multiplying: 3,000,000 gold for each of 1,000 would be 3 billion, more than a
    // 32-bit int holds.
    if (!UIUtil::CheckBalance(ePriceType::Gold, int64_t{recipe.CraftingNeedGold} * _amount->Amount())) {
        windows.ShowGoldReqPopup();
        return false;
    }
    std::string_view obstacle = FindObstacle();
    if (!obstacle.empty()) windows.ShowSystemMessageLocalized(obstacle);
    return obstacle.empty();
}

// The order decides which message the player sees, as the first obstacle ends the search. The keys
// are literals, so the returned view stays valid.
std::string_view CraftPanel::FindObstacle() const {
    const auto& recipes = DataManager::Get<LoaderCraftingData>();
    const InventoryManager& bag = InventoryManager::Instance();
    int recipeId = _currentSelectCraftData->Id;
    int amount = _amount->Amount();
    // First, since it bounds what can be made, too.
    if (!recipes.CheckCraftingMaxCount(recipeId, amount)) return "CraftProcessingCountingOverErrorMessag";
    if (amount > GetCanMaxCraftCount()) return "CraftNeedMaterialCountErrorMessage";
    if (amount > LimitLeft()) return "CraftProcessingCountingOverErrorMessage";
    if (bag.GetEmptySlotCount() < recipes.GetItemCraftingNeedInventCount(recipeId, amount)) {
        return "CraftInventorySlotCountFailErrorMessage";
    }
    if (bag.InventoryFillRate() >= 1) return "SystemMessage_Crafting_Inventory_Penalty";
    if (!CraftUtil::IsOpen(*_currentSelectCraftData)) return "SystemMessage_Crafting_Inventory_NotPeriod";
    return {};
}

// If the buttons changed places at 10.0, a tap before 10.3 counts as the second half of a double
// tap.
bool CraftPanel::IsSecondTap() const {
    return Clock::RealTime() < _buttonsChangedAt + SecondTapTime;
}

// Derives the buttons, bars, effects and locks from the state alone. Changing the state anywhere
// else would leave them out of step with it.
void CraftPanel::SetStateEffect(eCraftingState state) {
    using enum eCraftingState;
    bool isIdle = state == None;
    bool isGreat = state == GreatSuccess;
    // Compares with the old state, so it has to come before the assignment. Only going from idle
    // to busy or back moves the buttons; CraftStart to Requested leaves the time as it was.
    if (isIdle != (_curCraftingState == None)) _buttonsChangedAt = Clock::RealTime();
    _curCraftingState = state;
    SetActive("btn_craftingbutton", isIdle);
    SetActive("btn_craftingcancel", !isIdle);
    // The cancel button stays in view for the whole craft but reacts only while the bar fills,
    // since the request cannot be taken back once it is sent.
    UIUtil::Interactable(Element<Button>("btn_craftingcancel"), state == CraftStart);
    SetActive("obj_progress", !isIdle);
    SetActive("obj_uifxcraft", state == CraftStart);
    SetActive("obj_maxsliderprogress", isGreat);
    SetActive("obj_uifxcraftmax", isGreat);
    SetActive("obj_uifxcraftsuccess", isGreat);
    Element<Image>("slider_progress")->SetFill(state == CraftStart || isIdle ? 0 : 1);
    // While the reply is awaited the bar is full but the text stops at 99%, so that 100% appears
    // only with a result.
    SetText("txt_slider", state == Requested ? "99%" : state == CraftNomalEnd || isGreat ? "100%" : "");
    for (const char* key : {"obj_amount", "obj_MaterialList"}) Element<FadeGroup>(key)->touchable = isIdle;
    UITopStateBar::UiLock_CloseButton(!isIdle);
    if (onCraft) onCraft(!isIdle);
}

// Does not stop the routine. Whoever calls this from outside has to stop it first, or it would go
// on and change the state again.
void CraftPanel::EndCraft() {
    SetStateEffect(eCraftingState::None);
    UpdateCount();
}

// Fills the bar, sends the request and waits. TakeResult stops this routine or puts the one for
// the result in its handle, so the lines after the wait are for a request that got no reply.
Routine CraftPanel::ProgressCo(float craftTime) {
    SetStateEffect(eCraftingState::CraftStart);
    SoundManager::PlaySound(CraftSound);
    co_await Fill("slider_progress", "obj_uifxcraft", craftTime);
    SendPacket();
    co_await While([this] { return IsAwaitingReply(); });
    // It has been lost.
    EndCraft();
    EndLesson();
}

// The share is the elapsed time over the whole: 1.5 of 3 seconds gives a half-full bar, a turn of
// -180 degrees and "50%". It stays below 1 in here; for the main bar, SetStateEffect sets the full
// value afterwards. Both views are used again after each suspension, so they must outlive the
// routine, as literals do.
Routine CraftPanel::Fill(std::string_view bar, std::string_view effect, float seconds) {
    for (float elapsed = 0; elapsed < seconds; elapsed += Clock::FrameTime()) {
        float share = elapsed / seconds;
        Element<Image>(bar)->SetFill(share);
        Element(effect)->SetLocalRotation(Quaternion::Euler({0, 0, -360 * share}));
        if (bar == "slider_progress") SetText("txt_slider", Format("{0}%", static_cast<int>(share * 100)));
        co_await NextFrame();
    }
}

// Recipe, amount and materials are read only now, after the bar has filled. That works because the
// amount and the material list cannot be touched while the state is not None.
void CraftPanel::SendPacket() {
    SetStateEffect(eCraftingState::Requested);
    _reply = NetworkManager::Instance().SendPacketWithTimeoutDelegate(
        CS_ItemCraft{_currentSelectCraftData->Id, _amount->Amount(), _currentCraftingMaterialList}, nullptr,
        SentRequests::LongestReply);
    WhenLost(_reply, [] { InventoryManager::Instance().TellLostGains(); });
}

void CraftPanel::OnBtnCraftingCancel() {
    if (_curCraftingState != eCraftingState::CraftStart || GameTutorial::Get().IsProcessing()) return;
    // Stopped before the state is reset, or the routine would still reach SendPacket.
    _progressCo.Stop();
    EndCraft();
}

// Requested means that the reply belongs to the craft on screen: success moves on to the results,
// and failure ends it. In any other state the reply is a late one, which must not disturb a craft
// that has begun since.
void CraftPanel::TakeResult(const SC_ItemCraft& packet, const HiddenOutcome& outcome) {
    bool isSuccess = packet.result == ePacketCommonResult::Success;
    if (_curCraftingState != eCraftingState::Requested) {
        // Of an earlier craft, whose reply was taken for lost. If there is another by now, that goes on.
        if (isSuccess) ShowResults(packet, outcome);
        if (IsCrafting()) return;
        // With no craft running, the late reply can still correct how often the recipe may be
        // used. TakeLimit ignores it if another recipe is shown by now.
        if (isSuccess) TakeLimit({packet.result, packet.craftingId, packet.remainCraftingCount});
    } else if (isSuccess) {
        return StartRoutine(_progressCo, ResultItemViewEvent(packet, outcome));
    }
    // Reached when the current craft has failed, and also after a late reply while idle. Then
    // there is nothing to stop, but what the player has is counted again.
    _progressCo.Stop();
    EndCraft();
    EndLesson();
}

// Takes both arguments by value, since it goes on after TakeResult has returned and its references
// may be gone.
Routine CraftPanel::ResultItemViewEvent(SC_ItemCraft result, HiddenOutcome outcome) {
    SetStateEffect(eCraftingState::CraftNomalEnd);
    // The long effect is only for a single craft that came out great. One great success along with
    // two normal ones goes straight to the results.
    if (result.greatSuccessCount == 1 && result.successCount + result.failCount == 0) {
        SetStateEffect(eCraftingState::GreatSuccess);
        SoundManager::PlaySound(GreatSuccessEffectSound);
        co_await Fill("obj_maxsliderprogress", "obj_uifxcraftmax", GREATSUCCESS_DELAYTIME);
    }
    ShowResults(result, outcome);
    // The panel stays busy until the window has loaded, so no other craft can be started in
    // between.
    co_await While([] { return UIManager::Instance().IsUniqueUIAlreadyLoading<UIPopupCraftResult>(); });
    TakeLimit({ePacketCommonResult::Success, result.craftingId, result.remainCraftingCount});
    _amount->Reset();
    EndCraft();
}

// Finds the recipe by the reply and not by the panel, because a late result may be of another one.
// One great success, two successes and one failure give four entries in that order; a failure is
// listed under the item that was meant to be made.
void CraftPanel::ShowResults(const SC_ItemCraft& result, const HiddenOutcome& outcome) {
    Row<CraftingData> recipe = DataManager::Get<LoaderCraftingData>().GetCraftingData(result.craftingId);
    if (!recipe) return;
    std::vector<CraftResult> results;
    auto add = [&results](int count, int itemId, CraftResult::eResultType type) {
        // A negative count would turn into a huge size when passed to insert.
        results.insert(results.end(), std::max(count, 0), {itemId, type});
    };
    add(result.greatSuccessCount, recipe->GreatCraftingItemID, CraftResult::eResultType::GreatSuccess);
    add(result.successCount, recipe->CraftingItemID, CraftResult::eResultType::Success);
    add(result.failCount, recipe->CraftingItemID, CraftResult::eResultType::Fail);

    SoundManager::PlaySound(result.greatSuccessCount > 0 ? GreatSuccessSound : SuccessSound);
    UIManager::Instance().ShowUI<UIPopupCraftResult>(
        [results, outcome, message = CraftUtil::ToFailText(*recipe, result)](UIPopupCraftResult& popup) {
            popup.SetData(results, message, outcome);
        });
}

}
