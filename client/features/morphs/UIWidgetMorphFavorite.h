#pragma once

#include "client/features/morphs/UIMorphPicker.h"

namespace vanta {

// Opens for a scroll: the player chooses a morph, the favourites first, and becomes it while the game goes on.
class UIWidgetMorphFavorite : public UIMorphPicker {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }

protected:
    void Init() override;
    void ListMorphs() override;
    void OnMorphsChanged() override { RelistMorphs(); }
    void ShowSelected() override;
};

}
