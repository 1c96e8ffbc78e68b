#pragma once

#include <functional>
#include <string_view>

#include "client/data/records/Tools.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A button of the cheat box, which runs all commands of its row.
class UICheatboxButton : public UICard, public IReusableItem {
public:
    std::function<void(std::string_view line)> onRun;

    // Of a CheatboxUIData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    Row<CheatboxUIData> _cheat;
};

}
