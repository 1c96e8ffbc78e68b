#pragma once

#include "engine/ui/Arranger.h"

namespace engine {

// Resizes an element to the preferred size of its content: a text, a row of children. A side that stretches with the
// parent is left alone.
class Fitter : public Arranger {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("width", &Fitter::FitsWidth, &Fitter::SetFitsWidth);
        member("height", &Fitter::FitsHeight, &Fitter::SetFitsHeight);
        member("mostHeight", &Fitter::MostHeight, &Fitter::SetMostHeight);
    }

    bool FitsWidth() const { return _fitsWidth; }
    void SetFitsWidth(bool fits);
    bool FitsHeight() const { return _fitsHeight; }
    void SetFitsHeight(bool fits);
    // Where this is above 0, the element grows no higher.
    float MostHeight() const { return _mostHeight; }
    void SetMostHeight(float height);

    void ArrangeWidths() override;
    void ArrangeHeights() override;

protected:
    bool ChangesOwnSize() const override { return true; }

private:
    void Fit(Axis axis);

    bool _fitsWidth = true;
    bool _fitsHeight = true;
    float _mostHeight = 0;
};

}
