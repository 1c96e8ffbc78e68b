#pragma once

#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

// A player's character on the lobby's stage, with the lobby's poses and without nameplates.
class ZoneCharacterLobby : public ZoneCharacterPC {
public:
    // 1-based.
    int SlotIndex = 0;

    // The parent of its model. Inactive until the lobby shows it.
    SceneObject& root() {
        if (!_root) {
            _root = SceneObject::Create("Root", &Object());
            _root->SetActive(false);
        }
        return *_root;
    }

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override {
        return BitFlag::Of(eLoadLevelFlag::HideNamePlate, eLoadLevelFlag::LoadLobbyAnimation,
                           eLoadLevelFlag::HideChatPlate);
    }
    SceneObject& ModelParent() override { return root(); }

private:
    Ref<SceneObject> _root;
};

}
