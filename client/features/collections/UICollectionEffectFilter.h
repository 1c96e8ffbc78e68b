#pragma once

#include <functional>
#include <string>

#include "client/protocol/enums/Collection.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Lets the player choose one kind of bonus, or all, by which collections are listed.
class UICollectionEffectFilter : public UICard {
public:
    static constexpr int ALLEFFECT_INDEX = 0;

    // A value of eCollectionFilterSubGroup, or ALLEFFECT_INDEX.
    std::function<void(int filterId)> onChoose;

    static std::string GetFilterName(int id);

    // Without calling back.
    void SetFilter(int filterId);

protected:
    void Init() override;
};

}
