/*
 * Ties one toggle for each bonus group, and one for all of them, to a single callback. Toggles are
 * found by the value of the group through KeyOf, but names by its position in Groups, so
 * reordering the enum changes the texts and not the toggles.
 */
#include "client/features/collections/UICollectionEffectFilter.h"

#include <algorithm>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICollectionEffectFilter);

namespace {

constexpr int ChoiceSound = 100003;

const std::vector<eCollectionFilterSubGroup>& Groups() {
    static const std::vector<eCollectionFilterSubGroup> groups = EnumValues<eCollectionFilterSubGroup>();
    return groups;
}

std::string KeyOf(int filterId) {
    return filterId == UICollectionEffectFilter::ALLEFFECT_INDEX ? "tgl_presetAll" : Format("tgl_preset_{0}", filterId);
}

}

std::string UICollectionEffectFilter::GetFilterName(int id) {
    auto found = std::ranges::find(Groups(), eCollectionFilterSubGroup{id});
    // An id that belongs to no group gets the name for all effects.
    if (found == Groups().end()) return Localization::Get("UI_ItemCollection_WholeEffect");
    // Positions count from 1: the third group gets UI_Collection_SubMenu_3, whatever its value is.
    return Localization::Get(Format("UI_Collection_SubMenu_{0}", found - Groups().begin() + 1));
}

void UICollectionEffectFilter::Init() {
    auto bind = [this](int filterId) {
        SetToggleChangeHandler(KeyOf(filterId), [this, filterId](bool isOn) {
            // A toggle that goes off is ignored, so moving from one choice to another plays one
            // sound and calls back once.
            if (!isOn) return;
            SoundManager::PlaySound(ChoiceSound);
            onChoose(filterId);
        });
    };
    bind(ALLEFFECT_INDEX);
    for (eCollectionFilterSubGroup group : Groups()) bind(static_cast<int>(group));
}

void UICollectionEffectFilter::SetFilter(int filterId) {
    Element<Toggle>(KeyOf(filterId))->SetOnSilently(true);
}

}
