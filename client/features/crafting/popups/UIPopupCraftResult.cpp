/*
 * Plays the results of a craft request as a growing list with running counts, then reveals the
 * message and lets the player close the popup. SetData resets everything and starts a routine that
 * adds one result at a time. The routine and the skip button both end in EndShow, which reports
 * the outcome as seen and unlocks closing a moment later. How many results are visible is kept in
 * one number, from which the counts are worked out.
 */
#include "client/features/crafting/popups/UIPopupCraftResult.h"

#include <algorithm>
#include <utility>

#include "client/features/tutorial/TutorialContents.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardCraftIResultList, "UI/Craft/UICardCraftIResultList.prefab");
REGISTER_KIND(UIPopupCraftResult, "UI/Craft/UIPopupCraftResult.prefab");

namespace {

using enum CraftResult::eResultType;

constexpr float ShowInterval = 1;
constexpr float BeforeClose = 0.2f;

}

void UICardCraftIResultList::Init() {
    using enum UICardItemSlot::Functions;
    Element<UICardItemSlot>("obj_icon")->SetUp(SimpleTooltip | StackText | GradeBackground);
}

void UICardCraftIResultList::UpdateItemData(const ListData& data) {
    // A list entry without data hides its card, and one with data has to show it again.
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    const CraftResult& result = *data.Get<CraftResult>();
    auto item = std::make_shared<InstanceItem>(result.itemId, 1);
    UIUtil::ShowItemName(Element<Label>("txt_itemName"), *item);
    Element<UICardItemSlot>("obj_icon")->SetData(std::move(item));
    SetActive("obj_GreatSuccess", result.type == GreatSuccess);
    SetActive("obj_Success", result.type == Success);
    SetActive("obj_Fail", result.type == Fail);
}

void UIPopupCraftResult::Init() {
    SetCloseButton("btn_resultClose");
    SetCloseButton("btn_resultOk");
    SetButtonClickHandler("btn_resultSkip", [this] { OnBtnResultSkip(); });
    _list = Element<ReusableScrollRect>("obj_listcontainer");
    _list->LoadBaseItem<UICardCraftIResultList>();
}

void UIPopupCraftResult::OnStackBackBtn(BackButton& back) {
    // The back button follows the state of the close button, and is also blocked while a tutorial
    // is in progress.
    bool mayClose = Element<Button>("btn_resultClose")->IsInteractable() && !GameTutorial::Get().IsProcessing();
    if (!mayClose) back = {false, false};
}

void UIPopupCraftResult::SetData(std::vector<CraftResult> results, std::string_view message, HiddenOutcome outcome) {
    _results = std::move(results);
    _outcome = std::move(outcome);
    _shown = 0;
    _list->SetData(std::vector<CraftResult>());
    ResultItemCountText();
    SetText("txt_message", message);
    SetActive("txt_message", false);
    // Stays off until the delayed call in EndShow, which also swaps the skip button for the OK
    // button.
    UIUtil::Interactable(Element<Button>("btn_resultClose"), false);
    SetActive("btn_resultSkip", true);
    SetActive("btn_resultOk", false);
    StartRoutine(_showing, ShowOneByOne());
}

Routine UIPopupCraftResult::ShowOneByOne() {
    while (_shown < _results.size()) {
        ShowNext();
        // The wait follows the last result too: three results take about 3 seconds before EndShow.
        // A single one ends without a wait, and an empty list goes straight to EndShow.
        if (_results.size() > 1) co_await Seconds(ShowInterval);
    }
    EndShow();
}

void UIPopupCraftResult::ShowNext() {
    // The index is used before it is raised, so the row just added is at _shown - 1, which the
    // scroll below relies on.
    _list->AddData(ListData(_results[_shown++]));
    _list->MoveToScroll(static_cast<int>(_shown) - 1);
    ResultItemCountText();
}

void UIPopupCraftResult::ResultItemCountText() {
    auto show = [this](std::string_view key, CraftResult::eResultType type) {
        // Only the first _shown results are counted, so the totals do not give away what is still
        // to come. With 2 of 5 shown, the three counts add up to 2.
        auto count = std::count_if(_results.begin(), _results.begin() + static_cast<std::ptrdiff_t>(_shown),
                                   [type](const CraftResult& result) { return result.type == type; });
        SetText(key, Format("{0}", count));
    };
    show("txt_greatCount", GreatSuccess);
    show("txt_successCount", Success);
    show("txt_failCount", Fail);
}

void UIPopupCraftResult::OnBtnResultSkip() {
    // Stopped first, or the waiting routine would wake, find nothing left to show and call EndShow
    // a second time.
    _showing.Stop();
    _shown = _results.size();
    _list->SetData(_results);
    _list->MoveToScroll(static_cast<int>(_shown) - 1);
    ResultItemCountText();
    EndShow();
}

void UIPopupCraftResult::EndShow() {
    _outcome.OnSeen();
    SetActive("txt_message", true);
    // The second of two taps on the button does not close it unseen.
    CallLater("Close", BeforeClose, [this] {
        SetActive("btn_resultSkip", false);
        SetActive("btn_resultOk", true);
        UIUtil::Interactable(Element<Button>("btn_resultClose"), true);
        TutorialContents::Instance().Screens().ResumeScene();
    });
}

}
