#pragma once

#include <functional>

#include "client/data/records/Guild.h"
#include "client/ui/UIBase.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

// A crest to choose, or what a guild has to reach for it.
class UICardGuildCrest : public UICard {
public:
    std::function<void(int crestId)> onCrestSelect;

    void SetData(const GuildCrest& crest, bool canUse, bool isChosen, Ref<ToggleGroup> group);

protected:
    void Init() override;

private:
    void ShowState();

    int _crestId = 0;
    bool _canUse = false;
};

}
