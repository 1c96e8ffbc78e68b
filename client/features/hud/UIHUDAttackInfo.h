#pragma once

#include <cstdint>
#include <optional>

#include "client/protocol/enums/Sync.h"
#include "client/ui/UIBase.h"

namespace vanta {

class CharacterInfo;
class CharacterStatus;

// Attack, defence and alignment of the player's character. Other windows have copies of it.
class UIHUDAttackInfo : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void Refresh() override;
    // The next change writes all of it anew.
    void SetStatDirty();
    // The next character may be of another kind.
    void ResetCharacterAlignment();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { RemoveEvent(); }

private:
    struct Value {
        Ref<Label> text;
        // As it is shown.
        std::optional<int32_t> last;

        void Show(int32_t value);
    };

    void RemoveEvent();
    void OnStatUpdate(const CharacterStatus& status);
    void SetPropencity(const CharacterInfo& info, eUserActorDirtyFlag flag);
    void SetPropencityTooltip(const CharacterInfo& info);
    void OnClickChaotic();
    Routine coUpdateTooltipAlive();

    Value _attack;
    Value _defence;
    Value _magicDefence;
    std::optional<int32_t> _lastPropensityGradeId;
    Ref<Rectangle> _tooltip;
    RoutineHandle _coUpdateTooltipAlive;
    Subscription _stats;
    Subscription _info;
};

}
