/*
 * Ties numbered toggles and labels to item ranks. A touch on a tab and SetRank both store the
 * rank, but only the touch calls onChoose.
 */
#include "client/ui/widgets/GradeTabs.h"

#include <algorithm>
#include <array>

#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(GradeTabs);

namespace {

using enum eItemRank;
// The position is the number in the element names, so the order must match the layout: Legendary
// at 1 belongs to tgl_grade1, which ShowLegendary switches.
constexpr std::array TabRanks{None, Legendary, Epic, Rare, Quality, Normal};

std::string TabOf(size_t index) {
    return Format("tgl_grade{0}", index);
}

}

void GradeTabs::Init() {
    for (size_t i = 0; i < TabRanks.size(); ++i) {
        eItemRank rank = TabRanks[i];
        SetText(Format("lbl_grade{0}", i), UIUtil::ToItemGradeString(rank));
        SetToggleChangeHandler(TabOf(i), [this, rank](bool isOn) {
            // A tab going off is ignored, as is the rank that is already set.
            if (isOn && std::exchange(_rank, rank) != rank) onChoose(rank);
        });
    }
}

void GradeTabs::SetRank(eItemRank rank) {
    _rank = rank;
    Element<Toggle>(TabOf(std::ranges::find(TabRanks, rank) - TabRanks.begin()))->SetOnSilently(true);
}

}
