#pragma once

#include "client/player/camera/CameraManager.h"

namespace vanta {

// While it exists the zone is not drawn, since another camera shows a stage in its place. Its view stays as it is.
class CameraPause {
public:
    CameraPause();
    ~CameraPause();
    CameraPause(const CameraPause&) = delete;
    CameraPause& operator=(const CameraPause&) = delete;

private:
    // Null once its zone has been left.
    Ref<CameraManager> _cameras;
};

}
