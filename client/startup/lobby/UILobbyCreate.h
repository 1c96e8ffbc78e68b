#pragma once

#include "client/protocol/enums/Lobby.h"
#include "client/startup/lobby/LobbyClassPanel.h"
#include "client/startup/lobby/UILobbyCustomizing.h"

namespace vanta {

class LobbyCreateComponent;

// The window over the creation stage, where one model of each class stands. A touch on one takes its timeline through
// the states, while the panels describe the class and customise its looks:
//
//     Standby > SelectionStart > SelectionIng > MakeAchoice, or > BackToStandby > Standby
class UILobbyCreate : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

    eLobbyTimelineState GetTimelineState() const { return _curState; }
    const CustomizeInfo& GetCustomInfo() const { return _customizing.info(); }
    // A touch on the model of this row. False if touches are being ignored.
    bool SetSelectCharacter(int32_t characterBaseId);
    // The server has created the character: it celebrates, and the lobby moves on to the selection.
    void OnCharacterCreated();

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;
    void OnFrame() override;

private:
    // Of the row's class; null if the stage has none.
    Ref<TimelinePlayer> DirectorOf(int32_t characterBaseId) const;
    void HandStandbyBack();
    void Select(int32_t characterBaseId);
    void Deselect();
    void TimelineState(int32_t characterBaseId, eLobbyTimelineState state);
    Routine BlendOutOfStandby(int32_t characterBaseId);
    Routine coPlayPetDirector();

    void OnBtnUndo();
    void OnBtnCustomizing();
    void OnBtnCustomCreate();

    Ref<LobbyCreateComponent> _component;
    LobbyClassPanel _classPanel;
    UILobbyCustomizing _customizing;
    // 0 is none.
    int32_t _selectedCharacterBaseId = 0;
    int32_t _playingCharacterId = 0;
    eLobbyTimelineState _curState = eLobbyTimelineState::Standby;
    // In real time: when the next state is due, and when touches are accepted again.
    double _playingNextTime = 0;
    double _nextTouchTime = 0;
    RoutineHandle _coNextPlayStandby;
    RoutineHandle _coFadeOut;
};

}
