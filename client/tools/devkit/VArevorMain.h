#pragma once

#include <functional>

#include "client/core/Singleton.h"

namespace vanta {

class MViewer;

// The developer assistant: the kit's log, watches and commands in a window over the game. It lasts until its object is
// destroyed, and all of it with it.
class VArevorMain : public PersistentSingleton<VArevorMain> {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("isShowViewer", &VArevorMain::isShowViewer);
    }

    // Made at the first use.
    MViewer& viewer();

    // A template's assistant has its viewer from the start.
    bool isShowViewer = false;
    // Sends the log to the team. Without it there is no button for that.
    std::function<void()> SendLogToSlackAction;

protected:
    void OnCreated() override;
};

}
