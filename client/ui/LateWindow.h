#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "client/net/AwaitedReply.h"
#include "client/ui/CachedIcons.h"

namespace vanta {

// Whether a window may still open, now that its contents have come. It is made with the request for them:
//
//     void LetterManager::Open() {
//         _window = LateWindow::Ask();
//         NetworkManager::Instance().Send(CS_LetterList());
//     }
//
//     void LetterManager::Process_SC_LetterList(const SC_LetterList& packet) {
//         ...
//         if (_window.TakePermission()) UIManager::Instance().ShowUI<LetterWindow>(nullptr);
//     }
//
// The next list, which may come by itself, opens nothing.
class LateWindow {
public:
    // None has been asked for.
    LateWindow() = default;
    // The player asks for one now. Remembers what is in use (UIManager::WindowsInUse).
    static LateWindow Ask();

    // The player's character lives, has asked for no other one since, and uses nothing that was not in use.
    bool MayOpen() const;
    // The same, but only once: what has come is what was waited for.
    bool TakePermission() { return std::exchange(*this, {}).MayOpen(); }

private:
    static inline int _lastNumber = 0;
    int _number = -1;
    std::vector<int> _inUse;
};

// For a window that is complete when it appears: UIManager::ShowLate takes these steps one after the other.
struct LateContents {
    // Each is sent when the one before has its reply.
    std::vector<std::function<AwaitedReply()>> requests;
    // What has been requested so far has come. If a reply is lost, the window does not open.
    std::function<bool()> isTold = [] { return true; };
    std::function<CachedIcons()> loadIcons;
    std::function<void(const CachedIcons&)> show;
};

}
