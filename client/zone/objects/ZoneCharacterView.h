#pragma once

#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

// A character that a window shows, such as a form that the player could take. No zone knows it.
class ZoneCharacterView : public ZoneCharacterPC {
public:
    void Spawn(int32_t dataKey) override {
        CreateCharacterInfo(dataKey);
        ZoneCharacterPC::Spawn(dataKey);
        // There is no ground on which it could lie.
        if (_decalShadow) _decalShadow->Destroy();
    }

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override {
        return BitFlag::Of(eLoadLevelFlag::HideNamePlate, eLoadLevelFlag::HideChatPlate);
    }
};

}
