#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"
#include "client/zone/ZCCRef.h"

namespace vanta {

// What the player can do with another one whom it has picked in the world: whisper, block. It stays open as long as
// that one is picked and near.
class UIPickingInterection : public UIBase {
public:
    // Opens or closes it. It is created on its first use.
    static void ActivePickingMenu(Ref<ZoneCharacter> zc, bool isActive);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    bool HideWhenClose() const override { return true; }

    // Without a character it closes.
    void SetTarget(Ref<ZoneCharacter> zc, bool isActive);
    bool IsTarget(int32_t zoneId) const;
    void Refresh() override;
    // The player lets the character go, as pick and as enemy.
    void Hide();

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowName(const ZoneCharacter& zc);
    bool IsBlocked() const;
    void SetBlockButtons();
    void SetWhisperButton();
    void Whisper();
    void ToggleBlock();
    bool IsNear(float range) const;
    // The distance, and the connection to the chat server.
    Routine Watch();

    ZCCRef _target;
};

}
