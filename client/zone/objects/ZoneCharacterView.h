#pragma once

#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

// A character that a window shows, such as a form that the player could take. No zone knows it.
class ZoneCharacterView : public ZoneCharacterPC {
public:
    void Spawn(int32_t dataKey) override { ModelSpawn(dataKey, 0); }
    // In another model than that of its row, which an Animator moves instead of the clips of its script.
    void ModelSpawn(int32_t dataKey, int32_t modelId) {
        _otherModelId = modelId;
        CreateCharacterInfo(dataKey);
        ZoneCharacterPC::Spawn(dataKey);
        // There is no ground on which it could lie.
        if (_decalShadow) _decalShadow->Destroy();
    }
    int32_t GetArmorModelID() const override {
        return _otherModelId != 0 ? _otherModelId : ZoneCharacterPC::GetArmorModelID();
    }

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override {
        using enum eLoadLevelFlag;
        return BitFlag::Of(HideNamePlate, HideChatPlate, _otherModelId != 0 ? Animator : eLoadLevelFlag());
    }

private:
    // 0 for its own.
    int32_t _otherModelId = 0;
};

}
