#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A character in the party window: its class, its name, and a countdown while it has not answered the player's
// invitation.
class UICardPartyBase : public UICard, public PoolableUI {
public:
    // The player has touched it. It runs only if that character can be selected.
    std::function<void(int64_t charId)> onSelect;

    int64_t CharacterId() const { return _charId; }
    void SetData(int64_t charId, std::string_view name, eCharacterClass characterClass);
    void SetSelect(bool flag) { SetActive("img_select", flag); }

    void OnPush() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    int64_t _charId = 0;
    RoutineHandle _countdown;
};

}
