#pragma once

#include "client/Namespace.h"
#include "engine/base/Color.h"
#include "engine/object/Component.h"
#include "engine/world/CameraView.h"

namespace vanta {

class UIScreenFade;

// What the player sees while LoadingManager does its work.
class LoadingBase : public Component {
public:
    virtual Routine ShowLoading() = 0;
    virtual Routine HideLoading() = 0;
    // The work has been cancelled or replaced: undoes what ShowLoading has done to the view.
    virtual void Clear() {}
};

// A colour over the whole screen. Starting a fade cancels the previous one.
class LoadingFade : public LoadingBase {
public:
    static constexpr float FADE_TIME = 0.5f;
    static constexpr Color Black{0, 0, 0, 1};

    void SetOption(Color color, float fadeTime, bool showIndicator);
    Routine ShowLoading() override;
    Routine HideLoading() override;
    void HideImmediateLoading();

private:
    void LoadScreenFade();
    Routine FadeTo(float target);

    Ref<UIScreenFade> _window;
    Color _fadeColor = Black;
    float _fadeTime = FADE_TIME;
    bool _isActiveIndicator = true;
    uint32_t _fades = 0;
};

// Into the first zone, whose load shows its own progress.
class LoadingJoinZone : public LoadingBase {
public:
    Routine ShowLoading() override { co_await NextFrame(); }
    Routine HideLoading() override { co_await NextFrame(); }
};

// A teleport within the zone: the view narrows, and all turns white.
class LoadingMoveZone : public LoadingBase {
public:
    Routine ShowLoading() override;
    Routine HideLoading() override;
    void Clear() override;

private:
    void RestoreView();

    Ref<CameraView> _virtualCam;
    float _prevFov = 0;
};

// Into another zone, whose load fades by itself.
class LoadingLongMoveZone : public LoadingBase {
public:
    Routine ShowLoading() override;
    Routine HideLoading() override;
    void Clear() override;
};

}
