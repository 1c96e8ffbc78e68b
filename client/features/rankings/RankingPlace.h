#pragma once

#include <cstdint>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A place on a board, and how it has changed since the former one.
class RankingPlace : public UICard {
public:
    // 0: not ranked. `diffRank` is that of a RankingPacket. `unchanged` stands beside a place that is as before.
    void SetData(int32_t rankNo, int32_t diffRank, std::string_view unchanged = {});
    // In place of the number or the medal.
    void ShowText(std::string_view text);
};

}
