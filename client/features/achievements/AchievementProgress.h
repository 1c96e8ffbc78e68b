#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Achievement.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace vanta {

// How much of a category the player's character has achieved, as a bar and a percentage.
class AchievementProgress {
public:
    AchievementProgress(eAchievementCategory category, Ref<Image> imgBar, Ref<Label> txtPercentage);

    void UpdateProgress();
    // The bar grows from nothing to where it is.
    void PlayProgressAni() { _growing = Grow(_imgBar, _value); }

    // Fills a bar from nothing to `share`. The further that is, the longer it takes: a full bar a second.
    static Tween Grow(const Ref<Image>& bar, float share);

private:
    eAchievementCategory _category;
    // From 0 to 1.
    float _value = 0;
    Ref<Image> _imgBar;
    Ref<Label> _txtPercentage;
    Tween _growing;
};

}
