#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Color.h"
#include "engine/base/Event.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// Writes lines on the screen, at a fixed place or beside its object. Lengths are in pixels, from the top left.
class DebugDisplayer : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("LineHeight", &DebugDisplayer::_lineHeight);
        member("LineWidth", &DebugDisplayer::_lineWidth);
        member("posX", &DebugDisplayer::_posX);
        member("posY", &DebugDisplayer::_posY);
        member("FollowActorPostion", &DebugDisplayer::_followActorPostion);
        member("textLines", &DebugDisplayer::_textLines);
        member("textColor", &DebugDisplayer::_textColor);
    }

    void SetFollowActorPostion(bool follow) { _followActorPostion = follow; }
    void SetTextColor(const Color& textColor) { _textColor = textColor; }
    // The first line stands one line below this.
    void SetPos(int posX, int posY);
    // Of one line.
    void SetLineHeightWidth(float height, float width);
    void SetDebugTexts(std::vector<std::string> lines) { _textLines = std::move(lines); }
    void AddDebugTextLine(std::string_view line, bool clear = false);

protected:
    void OnEnabled() override;
    void OnDisabled() override { _drawing.Leave(); }

private:
    void Draw() const;

    float _lineHeight = 22;
    float _lineWidth = 1000;
    int _posX = 10;
    int _posY = 10;
    bool _followActorPostion = false;
    std::vector<std::string> _textLines;
    Color _textColor{0, 1, 0, 1};
    Subscription _drawing;
};

}
