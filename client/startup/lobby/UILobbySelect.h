#pragma once

#include <string>
#include <vector>

#include "client/protocol/Lobby.h"
#include "client/protocol/enums/Pvp.h"
#include "client/ui/UIBase.h"

namespace vanta {

class LobbySelectComponent;
class UILobbyListButton;

// The window over the selection stage: the selected character's details, and the buttons to join, add and delete.
class UILobbySelect : public UIBase {
public:
    static constexpr int MaxSlotCount = 6;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    void Refresh() override;

    // The panels leave when the game is entered.
    void CloseAnimation();
    // The two largest units of the time that is left; empty when none is.
    static std::string GetReserveDeleteTime(DateTime time);
    // The same in words, down to minutes.
    static std::string GetTextDeleteTime(DateTime time);
    // The sprite for a nature.
    static std::string GetTendencyString(ePropensityType type);

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void CreateMarks();
    void SetInfo(const lobbyCharacterInfo& info);
    void ShowPropensity(int32_t gradeId);
    void ShowState(const lobbyCharacterInfo& info);
    void OpenAnimation();
    Routine SetMarkInfo();
    void SetMarkPosition();
    Routine UpdateReserveDeleteTime(DateTime time);

    bool TakesInput() const;
    void OnTouchCharacter(int slot);
    void OnBtnUndo();
    void OnBtnJoin();
    void StageEntry(int64_t charId);

    Ref<LobbySelectComponent> _component;
    std::vector<Ref<UILobbyListButton>> _marks;
    // Of the character that is shown; 0 until the first one is.
    int64_t _charId = 0;
    bool _isOpen = false;
    RoutineHandle _coUpdateDeleteTime;
    RoutineHandle _coSetMarkInfo;
};

}
