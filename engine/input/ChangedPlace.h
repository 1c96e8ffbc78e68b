#pragma once

#include "engine/object/Component.h"

namespace engine {

// On an object that stands where the player may still be touching another, such as a row that has moved up in its list.
// Until that can be noticed, no press on it or within it clicks, whatever is clicked meanwhile.
class ChangedPlace : public Component {
public:
    // In seconds. Nobody reacts to a change sooner: whoever touches it by then has meant what was there.
    static constexpr double ReactionTime = 0.4;

    // In seconds of real time. No finger that is down on it clicks, either.
    static void Begin(SceneObject& object, double noticeTime);
    // It stands for what the player has brought there, such as by scrolling.
    static void End(const SceneObject& object);
    // Of an object that is pressed.
    static bool IsNoticed(const SceneObject& object);

private:
    double _noticed = 0;
};

}
