#pragma once

#include "engine/base/Color.h"
#include "engine/text/Alignment.h"

namespace engine {

// What a widget of the Gui looks like.
struct GuiStyle {
    float fontSize = 13;
    bool bold = false;
    Color text;
    // Behind the text. A button gets lighter under the pointer, and darker while it is pressed.
    Color background{0, 0, 0, 0};
    // Of the text, in a widget that is larger.
    Alignment alignment = Alignment::Left;
    // Between the text and the widget's edges.
    float padding = 3;
    // Whether long lines go on below, in a widget whose width is given.
    bool wraps = false;
    // Whether there is only the first line, as far as it fits into that width, with "…" where more would follow.
    bool cuts = false;

    GuiStyle With(Color behind) const {
        GuiStyle style = *this;
        style.background = behind;
        return style;
    }
};

}
