/*
 * Declares the full-screen window for changing the guild's crest, which keeps the category on show
 * and a choice that takes effect only once the server accepts it.
 */
#pragma once

#include "client/protocol/enums/Guild.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// Where the master gives the guild another crest.
class UIGuildCrestOptionWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Guild, this); }
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void UpdateCardList();
    void OnCrestSelect(int crestId);
    void ShowConfirm();
    void OnBtnConfirm() const;

    // Changed only by the category toggles, so reopening the window fills the grid from the last
    // one.
    eView _view = eView::Basics;
    // The chosen one.
    int _tempCrestId = 0;
};

}
