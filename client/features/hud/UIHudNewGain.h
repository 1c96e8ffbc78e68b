#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"

namespace vanta {

// A gain that rises over the player's character. It goes back to its pool when its clip has ended.
class UIHudNewGain : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }

    void PushPool();

protected:
    void Init() override;
    void OnShow() override;

private:
    float _lifeTime = 1;
};

class UIHudNewExp : public UIHudNewGain {
public:
    void SetExp(int64_t exp);
};

class UIHudNewGold : public UIHudNewGain {
public:
    void SetGold(int64_t gold);
};

}
