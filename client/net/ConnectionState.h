#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <utility>

namespace vanta {

// What the player has to know of the game connection. Each operation is something that can happen to it. Those that
// lead from certain states to another one are false, and change nothing, in all others.
class ConnectionState {
public:
    enum Name {
        // None is missed: before the first sign-in, after a log-out, and while a login loads.
        Resting,
        // The login connects by itself, and its status line tells how that goes.
        Connecting,
        Connected,
        // For a while the player is not told.
        Lost,
        // The player is asked whether to connect again.
        Asking,
        // The player has agreed, and can give up.
        Reconnecting,
        // A notice leads to the login, or out of the game. Until it is answered nothing connects.
        Leaving,
    };

    explicit ConnectionState(std::function<void()> onChanged) : _onChanged(std::move(onChanged)) {}

    Name Now() const { return _now; }
    bool IsTrying() const { return _now == Connecting || _now == Reconnecting; }
    bool IsPlayerTold() const { return _now == Asking || _now == Reconnecting || _now == Leaving; }

    bool Connect() { return Change({Resting, Lost, Asking}, Connecting); }
    bool Retry() { return Change({Resting, Lost, Asking}, Reconnecting); }
    bool Succeed() { return Change({Connecting, Reconnecting}, Connected); }
    bool Lose() { return Change({Connecting}, Resting) || Change({Connected, Reconnecting}, Lost); }
    void Ask() { Enter(Asking); }
    void Leave() { Enter(Leaving); }
    void Rest() { Enter(Resting); }

private:
    bool Change(std::initializer_list<Name> from, Name to) {
        if (std::ranges::find(from, _now) == from.end()) return false;
        Enter(to);
        return true;
    }
    void Enter(Name next) {
        _now = next;
        _onChanged();
    }

    Name _now = Resting;
    std::function<void()> _onChanged;
};

}
