#pragma once

#include <utility>
#include <vector>

#include "client/data/records/Character.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/motion/ClipPlayer.h"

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

    // Takes off all that it wears.
    void EquipBaseVisual() {
        InitVisualEquipList({});
        SetModel(CharacterData->ModelId);
    }

    // Timelines of its own, in their order.
    void SetTimelineAssets(std::vector<Ref<SceneObject>> timelines) { _timelineAssets = std::move(timelines); }
    // Null if there are fewer.
    Ref<SceneObject> GetTimelineAssets(size_t index) const {
        return index < _timelineAssets.size() ? _timelineAssets[index] : nullptr;
    }
    // What they animate; null until the model has loaded.
    Ref<ClipPlayer> timelineAnimator() const { return Model() ? Model()->Object().GetOrAdd<ClipPlayer>() : nullptr; }

protected:
    eLoadLevelFlag GetLoadLevelFlag() const override {
        return BitFlag::Of(eLoadLevelFlag::HideNamePlate, eLoadLevelFlag::LoadLobbyAnimation,
                           eLoadLevelFlag::HideChatPlate);
    }
    SceneObject& ModelParent() override { return root(); }

private:
    Ref<SceneObject> _root;
    std::vector<Ref<SceneObject>> _timelineAssets;
};

}
