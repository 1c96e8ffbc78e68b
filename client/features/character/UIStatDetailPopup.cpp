/*
 * Fills a popup with a title and either a description or two columns, and places it beside the
 * touched element. Each SetData that finds its texts ends in SetAutoTootipPosition, which hides
 * the background and starts Appear; that places the popup a frame later and makes it visible.
 * OnFrame closes it on a touch elsewhere, and OnDelete has the windows that may have opened it
 * drop their selection. Init must run first, since it finds the background that the rest uses.
 */
#include "client/features/character/UIStatDetailPopup.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/input/PointerEvents.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIStatDetailPopup, "UI/Character/UIStatDetailPopup.prefab");

void UIStatDetailPopup::SetData(eStatType type, Ref<Rectangle> widget) {
    Row<UiStatInfoData> row = DataManager::Get<LoaderUiStatInfoData>().GetUIStatInfo(type);
    Show(UIUtil::GetStatName(type), Localization::Get(CellOf(row, &UiStatInfoData::StatDesc)), widget);
}

void UIStatDetailPopup::SetData(eUiElixirCategory category, Ref<Rectangle> widget) {
    Row<UiElixirInfoData> row = DataManager::Get<LoaderUiStatInfoData>().GetElixirUIData(category);
    Show(Localization::Get(CellOf(row, &UiElixirInfoData::ElixirDataCodeName)),
         Localization::Get(CellOf(row, &UiElixirInfoData::ElixirDesc)), widget);
}

void UIStatDetailPopup::SetData(int32_t mergeId, Ref<Rectangle> widget) {
    Row<UiStatInfoMerge> row = DataManager::Get<LoaderUiStatInfoData>().GetUIStatMergeInfo(mergeId);
    // The tooltip below reads the row itself, so there is nothing to show without one.
    if (!row) return Close();
    Show(Localization::Get(row->UiStatDataName),
         UIUtil::ToMergeStatTooltip(*row) + "\n" + Localization::Get(row->StatDesc), widget);
}

void UIStatDetailPopup::SetData(std::string_view title, std::string_view names, std::string_view values,
                                Ref<Rectangle> widget) {
    SetText("lbl_title", title);
    SetText("lbl_name", names);
    SetText("lbl_value", values);
    ShowColumns(true);
    SetAutoTootipPosition(widget);
}

void UIStatDetailPopup::Init() {
    IsUseBackButton = true;
    _background = Element<Rectangle>("obj_bg");
    // Adds the FadeGroup if there is none, because later calls fetch it without a check. The popup
    // starts out invisible.
    _background->Object().GetOrAdd<FadeGroup>()->SetAlpha(0);
    ShowColumns(false);
}

void UIStatDetailPopup::OnDelete() {
    // The sheet and the enchant window are each asked for, as either may not be open.
    if (Ref<UIWidgetStatEquips> sheet = UIManager::Instance().GetActiveUI<UIWidgetStatEquips>()) {
        sheet->SetStatToggleOffAll();
    }
    if (Ref<UIWindowEnchant> window = UIManager::Instance().GetActiveUI<UIWindowEnchant>()) {
        window->CloseGuideDetailTooltip();
    }
}

void UIStatDetailPopup::OnFrame() {
    if (!NewTouch::IsBeside(*_background)) return;
    // It would open again.
    if (_explained && !NewTouch::IsBeside(*_explained)) PointerEvents::Instance().CancelClicks(_explained->Object());
    Close();
}

void UIStatDetailPopup::Show(std::string_view title, std::string_view description, Ref<Rectangle> widget) {
    SetText("lbl_title", title);
    SetText("lbl_desc", description);
    ShowColumns(false);
    SetAutoTootipPosition(widget);
}

void UIStatDetailPopup::ShowColumns(bool show) {
    // The columns and the description take turns; one of them is always hidden.
    SetActive("obj_doublecolumn", show);
    SetActive("lbl_desc", !show);
}

void UIStatDetailPopup::SetAutoTootipPosition(Ref<Rectangle> widget) {
    _explained = widget;
    // Hidden until Appear has placed it, or it would be seen for a frame at its former place with
    // the new text.
    _background->Object().Get<FadeGroup>()->SetAlpha(0);
    StartRoutine(_appearing, Appear(widget));
}

Routine UIStatDetailPopup::Appear(Ref<Rectangle> widget) {
    // PlaceBeside reads the size of the background, so the layout gets a frame to take up the new
    // text.
    co_await NextFrame();
    // The element may have gone during that frame.
    if (!widget) co_return Close();
    PlaceBeside(*widget);
    _background->Object().Get<FadeGroup>()->SetAlpha(1);
}

void UIStatDetailPopup::PlaceBeside(const Rectangle& widget) {
    constexpr float Distance = 40;
    constexpr float LeastMargin = 20;
    // From the middle of the screen.
    Rect area = RectTransform().AreaOf(widget);
    Vector2 size = _background->Size();
    // The left edge decides: an element that starts left of the middle gets the popup on its
    // right, even if it reaches across.
    bool isOnLeft = area.x < 0;
    SetActive("obj_lineL", isOnLeft);
    SetActive("obj_lineR", !isOnLeft);

    // Positions are of the popup's centre. An element at -300 with width 200 and a popup 400 wide
    // give -300 + 200 + 40 + 200 = 140, so the popup begins at -60, 40 from the element's edge at
    // -100.
    float x = isOnLeft ? area.x + area.width + Distance + size.x / 2 : area.x - Distance - size.x / 2;
    // The upper edge lies 40 above that of the element.
    float y = area.y + area.height + Distance - size.y / 2;
    // How far the middle of the element lies above that of the popup: with heights 60 and 300 it
    // is 120 - 40 = 80.
    float arrow = (size.y - area.height) / 2 - Distance;
    // The space between the lower edges of the popup and the screen; below 0 it sticks out.
    float margin = RectTransform().Height() / 2 + y - size.y / 2;
    if (margin < LeastMargin) {
        // Moves up by at least 20. A margin of -50 gives a shift of 70 and ends at 20; a margin of
        // 10 gives 20 and ends at 30.
        float shift = std::max(LeastMargin, LeastMargin - margin);
        y += shift;
        // The arrow goes down by as much as the popup goes up, so it still points at the element.
        arrow -= shift;
    }
    _background->SetAnchoredPosition({x, y});
    for (std::string_view key : {"obj_arrowL", "obj_arrowR"}) {
        Ref<Rectangle> place = Element<Rectangle>(key);
        place->SetAnchoredPosition({place->AnchoredPosition().x, arrow});
    }
}

}
