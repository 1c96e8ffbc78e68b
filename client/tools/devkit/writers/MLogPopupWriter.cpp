/*
 * Passes only errors to the popup, and none before Init has run.
 */
#include "client/tools/devkit/writers/MLogPopupWriter.h"

#include "client/tools/devkit/viewer/MLogPopup.h"

namespace vanta {

void MLogPopupWriter::Write(const MLogData& data) {
    if (_isEnable && data.level == MLogLevel::ERROR) MLogPopup::Show(data);
}

}
