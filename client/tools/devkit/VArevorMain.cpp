/*
 * Keeps one assistant alive: a second one destroys its own object and returns before it is named,
 * made to survive or given a viewer.
 */
#include "client/tools/devkit/VArevorMain.h"

#include "client/tools/devkit/viewer/MViewer.h"

namespace vanta {

REGISTER_KIND(VArevorMain);

void VArevorMain::OnCreated() {
    if (_instance && _instance.Get() != this) {
        Object().Destroy();
        return;
    }
    _instance = this;
    Object().SetName("[V Arevor]");
    Object().Survive();
    if (isShowViewer) viewer();
}

MViewer& VArevorMain::viewer() {
    return *Object().GetOrAdd<MViewer>();
}

}
