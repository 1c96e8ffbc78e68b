#pragma once

#include "client/core/AccountInfo.h"
#include "client/core/EventScheduler.h"
#include "client/core/MemoryPoolManager.h"
#include "client/core/MessageBroker.h"
#include "client/core/Singleton.h"
#include "client/protocol/enums/Zone.h"

namespace vanta {

// The root of the game. It owns what exists once and is no singleton itself, lets the world go on, and parts one zone,
// or one stay in the game, from the next. What the features do at these moments stands in GameSteps.h.
class Client : public PersistentSingleton<Client> {
public:
    static AccountInfo& Account() { return Instance()._accountInfo; }
    static MemoryPoolManager& MemPoolMgr() { return Instance()._memPoolManager; }
    static vanta::MessageBroker& MessageBroker() { return Instance()._messageBroker; }
    // Its triggers are those of ClientStateTrigger.
    static vanta::EventScheduler& EventScheduler() { return Instance()._eventScheduler; }

    // A view of the publisher covers the game, which is paused although the player has not left it.
    bool IsOpenEventPromotion = false;
    // Whether the server has been told that the player is away.
    bool IsBackgroundMode() const { return _isBackgroundMode; }

    // Only the first time counts.
    void Initialize();

    void SendBackgroundApp();
    void SendForegroundApp();
    // Takes back a notice that went out just before a promotion was known to be open.
    void CheckBackgroundByPromotion();

    // From GotoLobby on, the game is left as well.
    void ZoneLeave(eZoneChangeType changeType);
    // Clears the world and the windows, and leaves the features as they are.
    void CleanupFromFastZoneLogin(eZoneChangeType changeType);

protected:
    void OnCreated() override;
    void OnFixedStep() override;
    void OnPaused(bool paused) override;

private:
    // First, so that it goes after all who hold something of it.
    MemoryPoolManager _memPoolManager;
    AccountInfo _accountInfo;
    vanta::MessageBroker _messageBroker;
    vanta::EventScheduler _eventScheduler;
    bool _isInitialized = false;
    bool _isBackgroundMode = false;
};

}
