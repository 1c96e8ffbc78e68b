#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Makes an element and all below it transparent as one. At 0 these are still active, laid out and touchable.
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
