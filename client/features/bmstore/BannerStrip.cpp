/*
 * Runs a carousel frame by frame: it fits the banners to the view, brings the dots up to date,
 * then adds the frame's time to a timer that turns the page at TurnTime. The two turning methods
 * reset that timer themselves, so a banner reached by a button also gets its full time.
 */
#include "client/features/bmstore/BannerStrip.h"

#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(BannerStrip);

void BannerStrip::NextScreenLoop() {
    _still = 0;
    Object().Get<PageSnap>()->NextPage();
}

void BannerStrip::PreviousScreenLoop() {
    _still = 0;
    Object().Get<PageSnap>()->PreviousPage();
}

void BannerStrip::OnFrame() {
    ShowDots(FitBanners(), Object().Get<PageSnap>()->Page());
    _still = Object().Get<ScrollView>()->IsDragged() ? 0 : _still + Clock::FrameTime();
    if (_still >= TurnTime) NextScreenLoop();
}

int BannerStrip::FitBanners() {
    Ref<ScrollView> view = Object().Get<ScrollView>();
    Vector2 size = view->Opening()->Size();
    int banners = 0;
    for (const Ref<SceneObject>& banner : view->Content()->Object().Children()) {
        if (!banner->IsActiveSelf()) continue;
        ++banners;
        banner->Get<Rectangle>()->SetSizeDelta(size);
    }
    return banners;
}

void BannerStrip::ShowDots(int banners, int page) {
    // The exchange stores the new pair while comparing the old one, so the dots reload only when
    // the count or page has changed, not in each frame.
    if (!_dots || std::exchange(_shown, {banners, page}) == std::pair(banners, page)) return;
    if (!_indicators) _indicators.emplace(_dots);
    _indicators->OnReloaded = [page](int index, UICardBMFavoriteIndicator& dot) { dot.SetOn(index == page); };
    _indicators->Reload(banners);
    if (_buttons) _buttons->SetActive(banners > 1);
}

}
