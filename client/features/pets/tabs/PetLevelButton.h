#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "client/net/AwaitedReply.h"
#include "client/ui/UIBase.h"

namespace vanta {

class RepeatPressButton;

// An item that pets eat.
struct PetFood {
    int32_t itemId = 0;
    // What a pet learns from one.
    int64_t exp = 0;

    explicit PetFood(int32_t itemId);
    // What the bag has of it, without what is locked.
    int64_t Stock() const;
};

// Gives a pet one item of two kinds, as long as it is held, and the next one only when that has arrived. The first kind
// comes first.
class PetLevelButton : public UICard {
public:
    std::function<AwaitedReply(const PetFood&)> onFeed;

    // One of the three that the constants name, from 1 on.
    void SetFood(int number);
    const std::vector<PetFood>& Food() const { return _food; }
    int64_t Stock() const;

    // The pet could eat. Without stock the button stays disabled.
    void SetWanted(bool isWanted);
    // A number that falls is counted down.
    void UpdateStock();

protected:
    void Init() override;
    void OnShow() override;

private:
    void Feed();
    void ShowStock(int64_t count);
    Routine CountDown();

    Ref<RepeatPressButton> _button;
    std::vector<PetFood> _food;
    int64_t _shownStock = 0;
    RoutineHandle _counting;
};

}
