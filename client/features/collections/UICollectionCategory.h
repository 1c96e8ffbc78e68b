#pragma once

#include "client/protocol/enums/Collection.h"
#include "client/ui/cards/UICardCategory.h"

namespace vanta {

// A category of collections. None stands for all.
class UICollectionCategory : public UICardCategory {
public:
    // That of the items of the same grade, or white.
    static Color ColorOf(eCategoryType category);

    eCategoryType CategoryTag() const { return _categoryTag; }
    void SetData(eCategoryType categoryTag);
    // Something could be added to one of its collections.
    void SetRedDot(bool isShown) { SetActive("obj_reddot", isShown); }

private:
    eCategoryType _categoryTag{};
};

}
