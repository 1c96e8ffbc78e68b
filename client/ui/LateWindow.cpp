/*
 * Compares a window's request with the latest one, and the windows in use then with those in use
 * now.
 */
#include "client/ui/LateWindow.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

LateWindow LateWindow::Ask() {
    LateWindow window;
    window._number = ++_lastNumber;
    window._inUse = UIManager::Instance().WindowsInUse();
    return window;
}

bool LateWindow::MayOpen() const {
    GamePlayer& player = GamePlayer::Get();
    // A default one holds -1, which does not match: the counter starts at 0.
    return _number == _lastNumber && player.Character() && !player.IsDead() &&
           std::ranges::all_of(UIManager::Instance().WindowsInUse(), [this](int id) { return Contains(_inUse, id); });
}

}
