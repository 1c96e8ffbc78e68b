#pragma once

#include <memory>

#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;
struct IntegratedBuff;

// The list of the player's buffs: those that end by themselves, or all others.
class UIWidgetBuff : public UIBase {
public:
    enum class eBuffShowType { Active, Passive };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }

    // They have changed.
    void UpdateBuffList();
    // The player has touched the card of this one, whose details open.
    void OnSelect(std::shared_ptr<const IntegratedBuff> buff);
    // Null before the first touch.
    const std::shared_ptr<const IntegratedBuff>& SelectedBuff() const { return _selected; }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void BindCategory(std::string_view key, eBuffShowType type);

    eBuffShowType _currentType = eBuffShowType::Active;
    Ref<ReusableScrollRect> _scrollBuff;
    std::shared_ptr<const IntegratedBuff> _selected;
};

}
