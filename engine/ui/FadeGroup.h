#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Fades an element and its descendants together. At 0 these are still active, laid out and touchable.
class FadeGroup : public CanvasPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("alpha", &FadeGroup::Alpha, &FadeGroup::SetAlpha);
    }

    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);

private:
    void Join(CanvasPicture& picture) override;

    float _alpha = 1;
};

}
