#pragma once

#include <utility>
#include <vector>

#include "client/features/options/UIViewOption.h"
#include "client/platform/options/SettingOptions.h"

namespace vanta {

// Whom the list of those nearby shows.
class UIOptionExploration : public UIViewOption {
public:
    void Init() override;
    void ApplyOptions() override;

private:
    using Choice = bool Setting_ExplorationOptions::*;

    void InitSearch(const char* onKey, const char* offKey, const char* coverKey, Choice searches);

    // They are read when the window closes, or the game is paused.
    std::vector<std::pair<Ref<Toggle>, Choice>> _filters;
};

}
