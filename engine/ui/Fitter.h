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
        member("mostWidth", &Fitter::MostWidth, &Fitter::SetMostWidth);
        member("mostHeight", &Fitter::MostHeight, &Fitter::SetMostHeight);
    }

    bool FitsWidth() const { return _fitsWidth; }
    void SetFitsWidth(bool fits);
    bool FitsHeight() const { return _fitsHeight; }
    void SetFitsHeight(bool fits);
    // Where these are above 0, the element grows no wider, and no higher. A text that is too wide wraps.
    float MostWidth() const { return _mostWidth; }
    void SetMostWidth(float width);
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
    float _mostWidth = 0;
    float _mostHeight = 0;
};

}
