#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The frame around the name of the character that the player has picked. There is only one.
class UINameplatePicking : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }

    // As wide as the target's text, or as the target if that is no label.
    void AttachMark(Ref<Graphic> target, const Color& color);
    void DetachMark();
    // The same if it exists.
    static void Detach();

protected:
    void Init() override;

private:
    Ref<Image> _imgPicking;
    // How it lies around the text.
    Vector2 _offset;
    float _extraWidth = 0;
};

}
