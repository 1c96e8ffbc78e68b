/*
 * Declares the full-screen window for founding a guild. It stores only the join type and the
 * crest; the name stays in its input field until it is sent.
 */
#pragma once

#include "client/protocol/enums/Guild.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// Founds a guild: its name, its crest, and how others can join it.
class UIGuildCreateWindow : public UIBase, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::GuildCreate, this); }
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void OnBtnCheckName();
    void OnCrestSelect(int crestId);
    void OnBtnCreate();
    void SendCreate(int password);

    eGuildJoinType _currType = eGuildJoinType::AutoJoin;
    // 0 means that none has been chosen yet; OnShow then takes the first default crest.
    int _currCrestId = 0;
};

}
