#pragma once

#include <functional>

#include "client/protocol/enums/Item.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A tab for all grades, and one for each from legendary to normal.
class GradeTabs : public UICard {
public:
    // The player has chosen one. None stands for all.
    std::function<void(eItemRank)> onChoose;

    eItemRank Rank() const { return _rank; }
    // Without calling back.
    void SetRank(eItemRank rank);
    void ShowLegendary(bool isShown) { SetActive("tgl_grade1", isShown); }

protected:
    void Init() override;

private:
    eItemRank _rank{};
};

}
