#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Fades an element and its descendants together, and may let touches through all of them. At an alpha of 0 they are
// still active, laid out and touchable.
class FadeGroup : public CanvasPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("alpha", &FadeGroup::Alpha, &FadeGroup::SetAlpha);
        member("touchable", &FadeGroup::touchable);
    }

    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);

    bool touchable = true;

private:
    void Join(CanvasPicture& picture) override;

    float _alpha = 1;
};

}
