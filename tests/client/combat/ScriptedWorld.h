#pragma once

#include <string>

#include "tests/client/CharacterWorld.h"
#include "tests/client/combat/Scripts.h"

namespace vanta {

// Characters whose actions the test writes.
class ScriptedWorld : public CharacterWorld {
protected:
    // It takes a second, and ends in WAIT unless it says otherwise.
    static std::string Action(std::string_view name, std::string_view attributes = "", std::string_view inner = "") {
        return Format(
            "<Action AnimationName='pc_knight_cast' EndFrame='31' {1}>{0}{2}<ActionEnd>WAIT</ActionEnd></Action>", name,
            attributes, inner);
    }

    // The player's own knight, with these actions and WAIT.
    Ref<ZoneCharacterPC> KnightWith(const std::string& actions) {
        std::string wait =
            "<Action AnimationName='pc_knight_wait' EndFrame='91'>WAIT<ActionEnd>WAIT</ActionEnd></Action>";
        Write(ClientPathUtil::GetReleasePath_Action("Knight"), ToBytes(*FromXML(wait + actions)));
        return Stand(Mine(characters.Actor(Knight)));
    }

    static int32_t Play(const Ref<ZoneCharacterPC>& pc, std::string_view action, bool force = true) {
        return SampleCharacters::Play(*pc, action, force);
    }
};

}
