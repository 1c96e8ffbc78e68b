/*
 * Shows a progress bar for each category but the pop-up store, and a strip of count rewards with a
 * bar for the points. A refresh updates the progress bars and reloads the reward cards; once the
 * cards are complete, ShowPoints fills the points bar and scrolls to the next reward. Points and
 * the last step taken are read from AchievementManager each time, so nothing here has to be kept
 * in step with it.
 */
#include "client/features/achievements/AchievementSummaryView.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderAchievementCountReward.h"
#include "client/features/achievements/AchievementManager.h"
#include "engine/base/Enum.h"
#include "engine/base/Format.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/ScrollView.h"

namespace vanta {
namespace {

Sheet<AchievementCountReward> CountRewards() {
    return DataManager::Get<LoaderAchievementCountReward>().GetTotalList();
}

// How many rewards the points are enough for. The fraction is the way to the next one.
float CountReached(int64_t points) {
    // The rows must ascend by AccumulateCount. With rewards at 10, 30 and 60, 40 points pass two
    // of them and are 10 of 30 points into the third, which gives 2.33. Points beyond the last row
    // give the number of rows.
    float reached = 0;
    int64_t before = 0;
    for (const AchievementCountReward& row : CountRewards()) {
        if (points < row.AccumulateCount) {
            return reached + static_cast<float>(std::max<int64_t>(points - before, 0)) / (row.AccumulateCount - before);
        }
        before = row.AccumulateCount;
        ++reached;
    }
    return reached;
}

// The index of the first one that has not been taken.
int NextCountReward() {
    auto isNotTaken = [step = AchievementManager::Instance().achievementStepPoint()](const auto& row) {
        return step < row.RewardStep;
    };
    Sheet<AchievementCountReward> rows = CountRewards();
    // If all have been taken, this is the number of rows and no valid index, so callers must check
    // it first.
    return static_cast<int>(std::ranges::find_if(rows, isNotTaken) - rows.begin());
}

}

void AchievementSummaryView::OnInitalize() {
    for (eAchievementCategory category : EnumValues<eAchievementCategory>()) {
        if (category == eAchievementCategory::PopUpStore) continue;
        // The elements are named after the category's number, so renumbering the enum would break
        // the lookup.
        int number = static_cast<int>(category);
        _achievementProgressList.emplace_back(category, Element<Image>(Format("img_bar_{0}", number)),
                                              Element<Label>(Format("txt_percentage_{0}", number)));
    }
    _countRewards.emplace(Element("obj_achievementcountrewardcontent"));
    _countRewards->OnReloaded = [](int index, UICardAchievementCountReward& card) {
        Row<AchievementCountReward> row = CountRewards().At(index);
        card.SetData(row, AchievementManager::Instance().achievementStepPoint() >= row->RewardStep);
    };
    // ShowPoints needs the cards and their width, so it waits for the list to be complete and does
    // not directly follow Reload.
    _countRewards->OnCompleted = [this] { ShowPoints(); };
}

void AchievementSummaryView::OnRefresh(bool /*refreshBody*/) {
    for (AchievementProgress& progress : _achievementProgressList) progress.UpdateProgress();
    _countRewards->Reload(static_cast<int>(CountRewards().Size()));
}

void AchievementSummaryView::OnActive() {
    Element("obj_graphroot")->SetActive(true);
    // The refresh must come before the animation: it sets the values that the bars grow to, and
    // UpdateProgress would stop a bar that is already growing.
    Refresh();
    for (AchievementProgress& progress : _achievementProgressList) progress.PlayProgressAni();
}

void AchievementSummaryView::OnDeactive() {
    Element("obj_graphroot")->SetActive(false);
}

void AchievementSummaryView::ShowPoints() {
    std::vector<Ref<UICardAchievementCountReward>> cards = _countRewards->Cards();
    // Without cards there is no width to measure, and the division below would be by zero.
    if (cards.empty()) return;
    int count = static_cast<int>(cards.size());
    int next = NextCountReward();
    int64_t points = AchievementManager::Instance().achievementPoint();
    // The card is highlighted only if the points already suffice for it. The check of next against
    // count comes first, as next has no row once all are taken.
    if (next < count && points >= CountRewards().At(next)->AccumulateCount) cards[next]->SetCurReward();

    Ref<RowLayout> row = _countRewards->Content()->Get<RowLayout>();
    float width = cards.front()->RectTransform().Width();
    // The middle of a card by its number, from 1 on, or a place between two of them; 0 is the start of the strip.
    auto placeOf = [&](float number) {
        // With a left padding of 10, a width of 100 and a spacing of 20, card 1 has its middle at
        // 60 and card 2 at 180; 0.5 gives 30, and 2.5 gives 240.
        return std::min(number, 1.0f) * (row->Padding().left + width / 2) +
               std::max(number - 1, 0.0f) * (width + row->Spacing());
    };
    // The full bar corresponds to the middle of the last card, not to the end of the strip.
    Element<Image>("img_achievementcountbar")->SetFill(placeOf(CountReached(points)) / placeOf(count));
    // The index counts from 0 and placeOf from 1. When all are taken, the strip stays at the last
    // card.
    ScrollTo(placeOf(std::min(next + 1, count)));
}

void AchievementSummaryView::ScrollTo(float place) {
    Ref<ScrollView> strip = Element<ScrollView>("obj_achievementcountrewardscrollrect");
    float view = strip->Opening()->Width();
    float hidden = strip->Content()->Width() - view;
    // The position runs from 0 to 1 over the hidden part. With a view of 300 and a content of
    // 1000, place 500 gives (500 - 150) / 700 = 0.5, while place 100 is held at 0. If all fits,
    // there is nothing to scroll, nor to divide by.
    if (hidden > 0) strip->SetPosition(Axis::Horizontal, std::clamp((place - view / 2) / hidden, 0.0f, 1.0f));
}

}
