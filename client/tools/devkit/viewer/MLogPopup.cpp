/*
 * Opens a popup under a fixed name, unless that name is already active.
 */
#include "client/tools/devkit/viewer/MLogPopup.h"

namespace vanta {

void MLogPopup::Show(const MLogData& data) {
    constexpr std::string_view Name = "[VArevor LogPopup]";
    if (!SceneObject::FindActive(Name)) Open<MLogPopup>(Name)._logData = data;
}

}
