#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A small icon above a monster, from a pool: it is a boss, or belongs to the day or the night.
class UINameplateMonsterInfoIcon : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }
    // By its id in the icon table.
    void SetIcon(int iconId);
    // The room that it takes in a row.
    float GetSize() const { return RectTransform().Width(); }
};

}
