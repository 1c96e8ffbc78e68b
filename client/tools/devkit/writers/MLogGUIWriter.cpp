/*
 * Init reaches for the viewer through Instance; Write asks for an existing assistant and drops the
 * entry when there is none.
 */
#include "client/tools/devkit/writers/MLogGUIWriter.h"

#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/viewer/MViewer.h"

namespace vanta {

void MLogGUIWriter::Init() {
    VArevorMain::Instance().viewer();
}

void MLogGUIWriter::Write(const MLogData& data) {
    if (VArevorMain* assistant = VArevorMain::Existing()) assistant->viewer().addLogData(data);
}

}
