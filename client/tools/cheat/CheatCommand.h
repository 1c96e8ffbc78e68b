#pragma once

#include <string_view>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Movement.h"
#include "engine/base/Event.h"
#include "engine/base/Routine.h"

namespace engine {
class ScreenCanvas;
}

namespace vanta {

class GlobalInfoText;
struct SC_Cheat_Data;

// The commands of developers. RunClientCheat carries them out. What comes through Command is only told to listeners.
class CheatCommand : public SceneSingleton<CheatCommand> {
public:
    // Tells of each line that comes through Command.
    Event<std::string_view> OnCommand;

    // What the developers' assistant offers.
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Assist_Test", &CheatCommand::Assist_Test);
        member("Assist_ObjectToggleActive", &CheatCommand::Assist_ObjectToggleActive);
        member("Assist_CheatCommand", &CheatCommand::Assist_CheatCommand);
    }

    void Command(std::string_view param) { OnCommand(param); }
    // One request for each piece between slashes.
    static void SendCheatToServer(std::string_view cheat);
    // Carries out one of the client's own cheats (ClientCheats.h): its name, and numbers behind it. False if there is
    // none of that name.
    static bool RunClientCheat(std::string_view line);

    // Has no effect.
    void Assist_Test() {}
    void Assist_ObjectToggleActive(std::string_view objectName);
    void Assist_CheatCommand(std::string_view cheat) { Command(cheat); }
    // It comes or goes.
    void ToggleAssistant();

    // The player's character walks to one place of its zone after the other, until it leaves the zone.
    void StartWorldTour(ePathfindMethod method);
    void StopWorldTour() { _worldTour.Stop(); }

    // What the server tells of itself and of the characters around, over all windows (CheatCommandInfo.cpp). It is
    // shown until the server tells of no characters.
    void SetInfo(const SC_Cheat_Data& recv);
    bool showText() const { return static_cast<bool>(infoText); }
    void SetShowText(bool show);
    static ScreenCanvas& CreateDebugCanvas();
    Ref<GlobalInfoText> infoText;

private:
    static Routine TourWorld(ePathfindMethod method);

    RoutineHandle _worldTour;
};

}
