#pragma once

#include <deque>
#include <map>
#include <optional>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Startup.h"
#include "client/startup/scenes/LoadingPages.h"

namespace vanta {

// Runs loading sequences: shows a page, runs the queued work in order behind it, and hides the page. A sequence that
// times out is cancelled, and the player returns to the login.
class LoadingManager : public PersistentSingleton<LoadingManager> {
public:
    static constexpr float Timeout = 60;

    // Until the page is hidden again.
    bool isLoading() const { return _isLoading; }
    // Null for a kind without a page.
    Ref<LoadingBase> GetLoading(eLoadingType type);
    Ref<LoadingBase> currentLoading() { return GetLoading(_loadingType); }

    // That page also is used outside of sequences.
    static LoadingFade& Fade();
    static Routine ShowFade(Color color, float fadeTime, bool showIndicator);

    // Replaces a sequence that is running or ending. Its current work is cancelled; queued work is kept.
    RoutineHandle Loading(eLoadingType type, std::optional<Routine> work = {});
    void AddAction(Routine work) { _actions.push_back(std::move(work)); }
    RoutineHandle LoadingEnd();
    // Ends a sequence at once, if there is one.
    void Cancel();

protected:
    void OnFrame() override { CheckTimeout(); }

private:
    template <class T>
    Ref<LoadingBase> CreateLoading();
    Routine LoadingProcess();
    Routine LoadingEndProcess();
    void BecomeIdle();
    void CheckTimeout();

    bool _isLoading = false;
    eLoadingType _loadingType = eLoadingType::None;
    std::deque<Routine> _actions;
    std::map<eLoadingType, Ref<LoadingBase>> _loadingPages;
    float _elapsedTime = 0;
    RoutineHandle _coLoading;
    RoutineHandle _coLoadingEnd;
};

}
