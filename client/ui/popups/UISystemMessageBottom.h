#pragma once

#include <deque>
#include <set>
#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// The lower message lines: combat messages, and what the character is doing automatically (AOD).
class UISystemMessageBottom : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Message; }

    void ShowOrQueue_BattleMessage(std::string msg);

    // It stays until it is disabled, and is hidden while any target is added.
    void SetAODMessage(std::string_view msg);
    void DisableAODMessage() { SetAODMessage({}); }
    bool IsActiveAODMessage() { return Element("txt_aod")->IsActive(); }
    void AddAodDisableTarget(eAodDisableTargetType type);
    void RemoveAodDisableTarget(eAodDisableTargetType type);

protected:
    void Init() override;

private:
    Routine ShowBattleMessages();
    void RefreshAOD();

    std::deque<std::string> _battleQueue;
    RoutineHandle _battleCo;
    std::set<eAodDisableTargetType> _aodDisableTargets;
};

}
