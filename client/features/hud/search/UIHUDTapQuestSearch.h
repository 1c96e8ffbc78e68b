#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

class UIHUDQuest;
class UIHUDSearch;

// The panel at the side, with the quests or with those who are near. A second touch on the tab that is open puts it
// away.
class UIHUDTapQuestSearch : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void ActiveQuestTab();
    // `findNew`: whoever is near now is listed.
    void ActiveSearchTab(bool findNew);
    // While the party is shown none of the two is open, nor after that.
    void ActivePartyTab() { _tapGroup->SwitchAllOff(); }
    void DeactivePartyTab() { _tapGroup->SwitchAllOff(); }

    void EnableQuestTab(bool enable);
    void EnableSearchTab(bool enable);
    // Slides the panel in or out. It goes on, and may turn back, while the HUD is hidden.
    void AnimatePlane(bool enable);

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;

private:
    void TakeQuestPanel(UIHUDQuest& tracker);
    void TakeSearchPanel(UIHUDSearch& search);
    // Either may still be loading.
    void Open(const Ref<UIBase>& panel, const Ref<UIBase>& other);
    void PannelMove();

    Ref<Toggle> _tapQuest;
    Ref<Toggle> _tapSearch;
    Ref<ToggleGroup> _tapGroup;
    Ref<UIHUDQuest> _questPanel;
    Ref<UIHUDSearch> _searchPanel;
    Ref<Rectangle> _pannel;
    // Where it is while it is shown, and while it is hidden.
    Vector2 _pannelStartPos;
    Vector2 _pannelHidePos;
    bool _tabEnable = true;
    // On a tab, by real time. A double tap counts as one touch.
    double _lastTouch = 0;
};

}
