/*
 * Lists the drawn pets that have not expired, in a row that is centred while it fits. Refresh
 * builds the entries anew from PetContents each time, and a change of size repeats it because the
 * centring depends on the width.
 */
#include "client/features/pets/tabs/UISubPanel_PetChange.h"

#include <algorithm>

#include "client/core/util/ServerTime.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/tabs/UICardPetChange.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetChange);

namespace {

// Those that fit stand in the middle.
void Center(ReusableScrollRect& list, size_t cards) {
    ReusableContent& content = list.reusableContent();
    // The last card has no gap after it. Three cards with a pitch of 110 and a spacing of 10 take
    // 320; in a list 500 wide, 90 is left free before them. A row wider than the list gets 0 and
    // starts at the edge.
    float width = static_cast<float>(cards) * content.Pitch() - content.spacing.x;
    content.padding.left = std::max((list.Element().Width() - width) / 2, 0.0f);
}

}

void UISubPanel_PetChange::OnShow() {
    ListenWhileShown(RectTransform().OnResized([this] { Refresh(); }));
}

void UISubPanel_PetChange::Refresh() {
    std::vector<PetChangeEntry> entries;
    for (const auto& [idx, change] : PetContents::Instance().DicPetChangeData()) {
        if (change.expireDate > TroskUtil::ServerTime() && PetRow(change.petId)) entries.push_back({change});
    }
    // Sorted by index, so that the cards keep their order from one refresh to the next.
    std::ranges::sort(entries, {}, &PetChangeEntry::ListKey);
    SetActive("txt_empty", entries.empty());
    auto list = Element<ReusableScrollRect>("petchangeScrollview");
    Center(*list, entries.size());
    list->SetData(entries);
}

}
