#pragma once

#include <string>
#include <vector>

#include "engine/ui/Graphic.h"

namespace engine {

class Label;

// Shows a text that is being edited: marks the caret, the selection and the IME composition in its label, and scrolls
// the label within its area to keep the caret visible. Its own colour is that of the selection.
class WrittenText : public Graphic {
public:
    // Positions in the text.
    struct Range {
        size_t start = 0;
        size_t end = 0;
    };
    struct Marks {
        size_t caret = 0;
        Range selected;
        Range composed;
    };

    // It is placed over the label.
    static Ref<WrittenText> Of(Label& label);

    void Show(const std::string& text, const Marks& marks);
    void ShowCaret(bool shown);

    size_t PositionAt(Vector2 screenPoint) const;
    // The position at a visual offset from another one.
    size_t PositionBeside(size_t position, Vector2 distance) const;
    float LineHeight() const;
    // In screen pixels.
    Rect CaretPlace() const;

protected:
    void BuildShape(Shape& shape) override;

private:
    Label& Text() const;
    void Scroll();
    // A rectangle for each line that the range touches.
    std::vector<Rect> Cover(const Range& range) const;

    Marks _marks;
    bool _caretShown = false;
};

}
