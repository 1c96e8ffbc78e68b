#pragma once

#include <cstdint>

#include "client/net/AwaitedReply.h"
#include "client/protocol/enums/Friend.h"
#include "client/ui/UIBase.h"
#include "client/zone/ZCCRef.h"

namespace vanta {

// What the player can do with another one whom it has picked in the world: invite, befriend, whisper, watch, block. It
// stays open as long as that one is picked and near.
class UIPickingInterection : public UIBase {
public:
    // Opens or closes it. It is created on its first use.
    static void ActivePickingMenu(Ref<ZoneCharacter> zc, bool isActive);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    bool HideWhenClose() const override { return true; }

    // Without a character it closes.
    void SetTarget(Ref<ZoneCharacter> zc);
    void Refresh() override;
    // The player lets the character go, as pick and as enemy.
    void Hide();
    // The player, who leads the party, removes the character from it. There is no button for that.
    void OnBtnRemoveParty() const;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton&) override { Hide(); }

private:
    void ShowName(const ZoneCharacter& zc);
    // 0 without a character.
    int64_t TargetId() const;
    void SetPartyButtons();
    void Invite();
    void SetFriendButton();
    void AskForFriendship() const;
    void SetWatchButtons();
    void Watch(eObservationActionType action);
    bool IsBlocked() const;
    void SetBlockButtons();
    void SetWhisperButton();
    void Whisper();
    void ToggleBlock();
    bool IsNear(float range) const;
    // The distance, and the connection to the chat server.
    Routine WatchDistance();

    ZCCRef _target;
    Subscription _targetChanges;
    // To the last change of the watch list.
    AwaitedReply _watchReply;
};

}
