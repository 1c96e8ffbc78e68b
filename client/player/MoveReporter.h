#pragma once

#include "client/protocol/Movement.h"

namespace vanta {

class Locomotion;

// Tells the server where the player's character goes. While it walks on, a report has short segments that lead a little
// ahead of it, each from the end of the one before, so that others see it move evenly.
class MoveReporter {
public:
    // Call it after each step of a move, with `force` at its end, and while the character stands. That is told once,
    // also of one who is held up on its way.
    void Report(Locomotion& locomotion, bool force);
    // The server may have the character elsewhere. So the next report says where it is, and comes although it stands.
    void ResetMovePacketBuildTime() {
        _lastPacketBuildTime = 0;
        _isPlaceKnown = false;
    }

private:
    void Predict(const Locomotion& locomotion, const ZelkPositionPacket& position, double now);

    // Reused for every report.
    CS_UserMove _movePacket;
    // Where the last report has the character go.
    ZelkPositionPacket _lastDestPos;
    // In game time: when the last report was sent, and up to when the character's way is predicted. The latter is 0
    // where the next report predicts nothing.
    double _lastTime = 0;
    double _lastPacketBuildTime = 0;
    // The server has been told where the character stands.
    bool _isPlaceKnown = true;
};

}
