#pragma once

#include "client/Namespace.h"
#include "engine/base/Color.h"
#include "engine/content/RenderSettings.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// The colours of the clouds while an event of the zone changes them: where they are in the light, and in the shade.
class CineParam_Cloud : public Component {
public:
    Color colorDest;
    Color colorDest1;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("colorDest", &CineParam_Cloud::colorDest);
        member("colorDest1", &CineParam_Cloud::colorDest1);
    }
};

// A fog for a scene's staging, which it fades to from the start distances.
class CineParam_Fog : public Component {
public:
    bool enable = false;
    FogMode mode = FogMode::Linear;
    Color colorDest;
    float startDistance = 0;
    float startDistanceDest = 0;
    float endDistance = 0;
    float endDistanceDest = 0;
    // It stays when the staging has ended.
    bool remained = false;
    float fadeTime = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("enable", &CineParam_Fog::enable);
        member("mode", &CineParam_Fog::mode);
        member("colorDest", &CineParam_Fog::colorDest);
        member("startDistance", &CineParam_Fog::startDistance);
        member("startDistanceDest", &CineParam_Fog::startDistanceDest);
        member("endDistance", &CineParam_Fog::endDistance);
        member("endDistanceDest", &CineParam_Fog::endDistanceDest);
        member("remained", &CineParam_Fog::remained);
        member("fadeTime", &CineParam_Fog::fadeTime);
    }
};

}
