#pragma once

#include <cstdint>
#include <string_view>

#include "client/protocol/enums/Stat.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Explains a stat, some elixirs, or shows a table of two columns, beside the element that was touched. It closes on a
// touch beside it, also on that element.
class UIStatDetailPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetData(eStatType type, Ref<Rectangle> widget);
    void SetData(eUiElixirCategory category, Ref<Rectangle> widget);
    // Several stats that are shown as one.
    void SetData(int32_t mergeId, Ref<Rectangle> widget);
    void SetData(std::string_view title, std::string_view names, std::string_view values, Ref<Rectangle> widget);

protected:
    void Init() override;
    void OnDelete() override;
    void OnFrame() override;

private:
    void Show(std::string_view title, std::string_view description, Ref<Rectangle> widget);
    void ShowColumns(bool show);
    void SetAutoTootipPosition(Ref<Rectangle> widget);
    Routine Appear(Ref<Rectangle> widget);
    void PlaceBeside(const Rectangle& widget);

    Ref<Rectangle> _background;
    Ref<Rectangle> _explained;
    RoutineHandle _appearing;
};

}
