#include "client/features/hud/search/UIHUDTapQuestSearch.h"

#include "client/features/hud/search/UIHUDSearch.h"
#include "client/ui/UIManager.h"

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
    if (findNew && _searchPanel) _searchPanel->FindNewTargets();
}

void UIHUDTapQuestSearch::EnableQuestTab(bool enable) {
    if (!enable) return;
    // TODO(UIHUDQuest): it is shown; if it was shown already, and the panel is in, the panel slides out.
    AnimatePlane(true);
    if (_searchPanel) _searchPanel->Object().SetActive(false);
}

void UIHUDTapQuestSearch::EnableSearchTab(bool enable) {
    if (!enable) return;
    // TODO(UIHUDQuest): it is hidden.
    bool isOpen = _searchPanel && _searchPanel->IsActive() && _tabEnable;
    AnimatePlane(!isOpen);
    if (_searchPanel) _searchPanel->Object().SetActive(true);
}

void UIHUDTapQuestSearch::AnimatePlane(bool enable) {
    _tabEnable = enable;
    if (!HasCalls(PannelSlide)) CallRepeatedly(PannelSlide, 0, 0, [this] { PannelMove(); });
}

void UIHUDTapQuestSearch::Init() {
    _tapQuest = Element<Toggle>("tapQuest");
    _tapSearch = Element<Toggle>("tapSearch");
    _tapGroup = Element<ToggleGroup>("tapGroup");
    _pannel = Element<Rectangle>("panels");
    _pannelStartPos = _pannel->AnchoredPosition();
    _pannelHidePos = _pannelStartPos + Vector2{_pannel->Width(), 0};
    SetToggleChangeHandler("tapQuest", [this](bool isOn) { EnableQuestTab(isOn); });
    SetToggleChangeHandler("tapSearch", [this](bool isOn) { EnableSearchTab(isOn); });
    SetActive("tapParty", false);
    // TODO(UIHUDTutorialQuestCard, UIHUDQuestCard): their pools are created.
    // TODO(UIHUDQuest): it is created in the panel, too.
    UIManager::Instance().CreateUIAsync<UIHUDSearch>(Guarded([this](UIHUDSearch& search) { TakeSearchPanel(search); }));
    AnimatePlane(true);
}

void UIHUDTapQuestSearch::OnShow() {
    UIBaseFunction::SilentToggles silent;
    ActiveQuestTab();
}

void UIHUDTapQuestSearch::OnDelete() {
    // TODO(UIHUDQuest): it closes, too.
    UIManager::Instance().CloseUI<UIHUDSearch>();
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
    if (way.Length() >= Near) return _pannel->SetAnchoredPosition(_pannel->AnchoredPosition() + way * Share);
    _pannel->SetAnchoredPosition(target);
    CancelCalls(PannelSlide);
    if (!_tabEnable) _tapGroup->SwitchAllOff();
}

}
