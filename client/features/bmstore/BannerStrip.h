#pragma once

#include <optional>
#include <utility>

#include "client/features/bmstore/UICardBMFavoriteIndicator.h"
#include "client/ui/lists/CachedCards.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

// Banners side by side, each as large as the view, that turn by themselves, unless they are dragged. There is a dot for
// each. A single one has no buttons to turn it.
//
//     scrollsnap_banner ScrollView PageSnap BannerStrip vertical=false dots=rect_dots buttons=obj_buttons
//       rect_banners RowLayout Fitter anchor=Left
class BannerStrip : public ElementPart {
public:
    using Needs = PageSnap;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("dots", &BannerStrip::_dots);
        member("buttons", &BannerStrip::_buttons);
    }

    // In seconds.
    static constexpr float TurnTime = 5;

    void NextScreenLoop();
    void PreviousScreenLoop();

protected:
    void OnFrame() override;
    void OnDisabled() override { _still = 0; }

private:
    int FitBanners();
    void ShowDots(int banners, int page);

    Ref<SceneObject> _dots;
    Ref<SceneObject> _buttons;
    std::optional<CachedCards<UICardBMFavoriteIndicator>> _indicators;
    // How many dots are shown, and which of them is lit.
    std::pair<int, int> _shown{-1, 0};
    // Since it has turned.
    float _still = 0;
};

}
