#include "client/player/camera/CameraPause.h"

#include "client/platform/PerformanceManager.h"

namespace vanta {

CameraPause::CameraPause() : _cameras(CameraManager::Existing()) {
    if (!_cameras) return;
    _cameras->cam->SetEnabled(false);
    _cameras->PauseFullShowViewRoutine(true);
    // Windows are drawn in every second frame only, but the stage moves.
    PerformanceManager::Instance().SetDemandedInterval(1);
}

CameraPause::~CameraPause() {
    if (!_cameras) return;
    _cameras->cam->SetEnabled(true);
    _cameras->PauseFullShowViewRoutine(false);
    _cameras->DemandDrawInterval();
}

}
