#pragma once

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Graphic.h"

namespace engine {

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };

// How a control shows its state, if it does: by a tint on its target.
DECLARE_ENUM(StateLook, int32_t, None, Tint);

// The base class of interactive widgets. Derived classes may add to each of its handlers, or replace it.
class Control : public ElementPart, public PressHandler, public HoverHandler, public SelectHandler {
public:
    static constexpr bool MakesElement = true;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("interactable", &Control::IsInteractable, &Control::SetInteractable);
        member("target", &Control::Target, &Control::SetTarget);
        member("look", &Control::look);
        member("normalColor", &Control::normalColor);
        member("highlightedColor", &Control::highlightedColor);
        member("pressedColor", &Control::pressedColor);
        member("selectedColor", &Control::selectedColor);
        member("disabledColor", &Control::disabledColor);
        member("fadeTime", &Control::fadeTime);
    }

    // Whether the player can use it. Code can in either case.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);

    // What shows the state: the graphic on the control's own object unless another one is set.
    Ref<Graphic> Target() const;
    void SetTarget(Ref<Graphic> target) { _target = target; }

    StateLook look = StateLook::Tint;
    Color normalColor;
    Color highlightedColor{0.9f, 0.9f, 0.9f, 1};
    Color pressedColor{0.7f, 0.7f, 0.7f, 1};
    Color selectedColor;
    Color disabledColor{0.6f, 0.6f, 0.6f, 0.6f};
    // In seconds of real time.
    float fadeTime = 0.1f;

    ControlState State() const;
    const Color& ColorOf(ControlState state) const;

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnLeave(PointerEvent& event) override;
    void OnHover(bool over) override;
    void OnSelected() override;
    void OnDeselected() override;

protected:
    // The control has changed its state, or has just appeared in this one.
    virtual void ShowState(ControlState state, bool atOnce);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Set(bool& condition, bool to);
    void Deselect();

    Ref<Graphic> _target;
    bool _interactable = true;
    bool _pressed = false;
    bool _hovered = false;
    bool _selected = false;
    ControlState _shown = ControlState::Normal;
};

}
