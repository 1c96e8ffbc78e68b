#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/content/Template.h"
#include "engine/object/SceneObject.h"

namespace vanta {

class ZoneCharacter;

// The trail on the ground ahead of a character that walks a long way along the rails. Only its next markers are there
// at any time; those that the character has passed are used again.
class PathDisplay : public Component {
public:
    // Between two markers.
    float stepDist = 1.5f;
    int nDrawPoint = 10;
    // Who strays farther than that from the trail gets a new one.
    float recalcualteDist = 5;
    bool enableShowPath = true;
    // Between two looks at where the character is, in seconds; 0 for each frame.
    float updateTimer = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("stepDist", &PathDisplay::stepDist);
        member("nDrawPoint", &PathDisplay::nDrawPoint);
        member("recalcualteDist", &PathDisplay::recalcualteDist);
        member("enableShowPath", &PathDisplay::enableShowPath);
        member("updateTimer", &PathDisplay::updateTimer);
    }

    // Until the character is nearly there, or no way leads there.
    void Show(Ref<ZoneCharacter> walker, Vector3 dest);
    void Hide();

private:
    struct Point {
        Vector3 position;
        // Null where none is shown.
        Ref<SceneObject> marker;
    };

    Routine DrawPath();
    bool CreatePathPoint();
    // False at the end of the trail.
    bool FollowWalker();
    // How many points the character has gone on, or back, since the last call.
    int MoveNextStep();
    void ReCalculatePoint(int first);
    void AddPoint(int index);
    void RemovePoint(int index);
    Ref<SceneObject> PopObject(Vector3 position, Vector3 forward);
    void ShowLastPosition();
    void ClearAllEffects();

    Ref<ZoneCharacter> _walker;
    Vector3 _dest;
    RoutineHandle _coDrawPath;

    // From the start to the destination, which has a marker of its own.
    std::vector<Point> _pathPoints;
    // The one nearest to the character.
    int _startPoint = 0;

    bool _areEffectsLoaded = false;
    Asset<Template> _movePointEffect;
    Asset<Template> _endPointEffect;
    Ref<SceneObject> _lastPositionEffect;
    std::vector<Ref<SceneObject>> _objectPool;
};

}
