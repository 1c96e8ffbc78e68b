/*
 * Works out what share of a category is achieved and shows it as a bar and a percentage;
 * UpdateProgress must run before the bar is animated, as it sets the value to grow to.
 */
#include "client/features/achievements/AchievementProgress.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/features/achievements/AchievementManager.h"
#include "engine/base/Format.h"
#include "engine/base/Maths.h"

namespace vanta {

AchievementProgress::AchievementProgress(eAchievementCategory category, Ref<Image> imgBar, Ref<Label> txtPercentage)
    : _category(category), _imgBar(imgBar), _txtPercentage(txtPercentage) {}

void AchievementProgress::UpdateProgress() {
    int total = DataManager::Get<LoaderAchievementData>().GetTotalAchievementCount(_category,
                                                                                   GamePlayer::Get().CharacterClass());
    // Capped at the total for the class, so the bar never passes 100%. With 2 of 3 done the bar
    // fills to 0.67 and the text says 66%, as the integer division rounds down.
    int done = std::min(AchievementManager::Instance().GetCompletedAchievementCountByCategory(_category), total);
    _value = total > 0 ? static_cast<float>(done) / total : 0;
    // A tween still under way would overwrite the fill set next.
    _growing.Stop();
    _imgBar->SetFill(_value);
    _txtPercentage->SetText(Format("{0}%", total > 0 ? done * 100 / total : 0));
}

Tween AchievementProgress::Grow(const Ref<Image>& bar, float share) {
    bar->SetFill(0);
    if (share <= 0) return {};
    // The share is both the target and the duration in seconds: 0.35 takes 0.35 seconds.
    return Tween::To<&Image::Fill, &Image::SetFill>(bar, share, share).Ease(SmoothStep);
}

}
