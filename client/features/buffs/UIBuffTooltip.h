#pragma once

#include "client/features/buffs/BuffContents.h"
#include "client/ui/UIBase.h"
#include "engine/motion/Tween.h"

namespace vanta {

// The stats of some buffs, for a moment beside an element. There is one at a time.
class UIBuffTooltip : public UIBase {
public:
    static void ShowBuffTooltip(Ref<Rectangle> target, BuffContents::Buffs buffs);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnFrame() override;

private:
    void SetData(Ref<Rectangle> target, const BuffContents::Buffs& buffs);
    Routine ActiveTooltip();
    // Fades it out, unless it does so already.
    void CloseBuffTooltip();

    Ref<Rectangle> _target;
    Ref<Rectangle> _background;
    RoutineHandle _life;
    Tween _fade;
};

}
