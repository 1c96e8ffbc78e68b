#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An entry in the lists of the friend window: a friend, a request, a watched character, or the place that adds one.
struct FriendListEntry {
    // 0 for the place that adds one.
    int64_t charId = 0;
    std::string name;
    eCharacterClass characterClass{};
    std::string memo;
    bool isConnected = false;
    bool isWatched = false;
    bool isSelected = false;

    int64_t ListKey() const { return charId; }
};

class UICardFriendList : public UICard, public IReusableItem {
public:
    // The player has touched it.
    std::function<void(int64_t charId)> onSelect;
    std::function<void()> onAdd;

    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    int64_t _charId = 0;
};

}
