/*
 * Runs a side panel that slides in and out and holds either the quests or the search. A tab that
 * is switched on calls Open, which chooses the visible content and sets the direction through
 * AnimatePlane; PannelMove then runs repeatedly until the panel has arrived. _tabEnable is the
 * goal of the slide, not the present position. Both contents are created asynchronously and
 * attached when they arrive, so either may be null until then.
 */
#include "client/features/hud/search/UIHUDTapQuestSearch.h"

#include "client/features/hud/search/UIHUDSearch.h"
#include "client/features/quests/UIHUDQuest.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UIHUDTapQuestSearch, "UI/HUD/UIHUDTapQuestSearch.prefab");

namespace {

constexpr std::string_view PannelSlide = "PannelMove";

}

void UIHUDTapQuestSearch::ActiveQuestTab() {
    _tapQuest->SetOn(true);
}

void UIHUDTapQuestSearch::ActiveSearchTab(bool findNew) {
    _tapSearch->SetOn(true);
    // It may be on its way out.
    AnimatePlane(true);
    // While the search panel is still loading, the request is dropped and not made up for later.
    if (findNew && _searchPanel) _searchPanel->FindNewTargets();
}

void UIHUDTapQuestSearch::EnableQuestTab(bool enable) {
    // Switching off needs no work here: the other tab hides this content when it opens.
    if (enable) Open(_questPanel, _searchPanel);
}

void UIHUDTapQuestSearch::EnableSearchTab(bool enable) {
    if (enable) Open(_searchPanel, _questPanel);
}

void UIHUDTapQuestSearch::Open(const Ref<UIBase>& panel, const Ref<UIBase>& other) {
    bool isShown = panel && panel->IsActive();
    bool isSecondTap = Clock::RealTime() < _lastTouch + PointerEvents::DoubleTapTime;
    // Without this, the second half of a double tap would put away what the first half has just
    // opened. _lastTouch is not renewed, so the time counts from the first touch.
    if (isShown && isSecondTap) return;
    _lastTouch = Clock::RealTime();
    // Content not shown before slides in. If it was shown, the direction is reversed, which also
    // brings back a panel on its way out.
    AnimatePlane(!isShown || !_tabEnable);
    if (panel) panel->Object().SetActive(true);
    if (other) other->Object().SetActive(false);
}

void UIHUDTapQuestSearch::AnimatePlane(bool enable) {
    _tabEnable = enable;
    // A running slide reads _tabEnable at each call and turns round by itself. A second one is not
    // started.
    if (!HasCalls(PannelSlide)) CallRepeatedly(PannelSlide, 0, 0, [this] { PannelMove(); });
}

void UIHUDTapQuestSearch::Init() {
    _tapQuest = Element<Toggle>("tapQuest");
    _tapSearch = Element<Toggle>("tapSearch");
    _tapGroup = Element<ToggleGroup>("tapGroup");
    _pannel = Element<Rectangle>("panels");
    _pannelStartPos = _pannel->AnchoredPosition();
    // One panel width further along x: a panel 300 wide that starts at 0 hides at 300.
    _pannelHidePos = _pannelStartPos + Vector2{_pannel->Width(), 0};
    SetToggleChangeHandler("tapQuest", [this](bool isOn) { EnableQuestTab(isOn); });
    SetToggleChangeHandler("tapSearch", [this](bool isOn) { EnableSearchTab(isOn); });
    SetActive("tapParty", false);
    UIManager& ui = UIManager::Instance();
    ui.CreateUIPool<UIHUDQuestCard>();
    ui.CreateUIPool<UIHUDTutorialQuestCard>();
    ui.CreateUIAsync<UIHUDSearch>(Guarded([this](UIHUDSearch& search) { TakeSearchPanel(search); }));
    ui.CreateUIAsync<UIHUDQuest>(Guarded([this](UIHUDQuest& tracker) { TakeQuestPanel(tracker); }));
    AnimatePlane(true);
}

void UIHUDTapQuestSearch::OnShow() {
    UIBaseFunction::SilentToggles silent;
    ActiveQuestTab();
}

void UIHUDTapQuestSearch::OnDelete() {
    UIManager::Instance().CloseUI<UIHUDQuest>();
    UIManager::Instance().CloseUI<UIHUDSearch>();
}

void UIHUDTapQuestSearch::TakeQuestPanel(UIHUDQuest& tracker) {
    _questPanel = &tracker;
    tracker.Object().SetParent(&_pannel->Object(), Placing::KeepLocal);
    // The tab may have been changed while the quests were loading, so its present state decides.
    tracker.Object().SetActive(_tapQuest->IsOn());
}

void UIHUDTapQuestSearch::TakeSearchPanel(UIHUDSearch& search) {
    _searchPanel = &search;
    search.Object().SetParent(&_pannel->Object(), Placing::KeepLocal);
    search.RegistButtonClear(Element<Button>("btnClear"));
    search.Object().SetActive(_tapSearch->IsOn());
}

void UIHUDTapQuestSearch::PannelMove() {
    constexpr float Near = 0.1f;
    constexpr float Share = 0.3f;
    Vector2 target = _tabEnable ? _pannelStartPos : _pannelHidePos;
    Vector2 way = target - _pannel->AnchoredPosition();
    // Each call covers 30% of what is left: from 300 away, 210 remain, then 147. That alone would
    // not quite arrive, so below 0.1 the panel is put on the target and the calls end.
    if (way.Length() >= Near) return _pannel->SetAnchoredPosition(_pannel->AnchoredPosition() + way * Share);
    _pannel->SetAnchoredPosition(target);
    CancelCalls(PannelSlide);
    // With both tabs off, the next touch on either one switches it on and so reaches Open again.
    if (!_tabEnable) _tapGroup->SwitchAllOff();
}

}
