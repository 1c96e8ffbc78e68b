#pragma once

#include "client/core/AccountInfo.h"
#include "client/core/EventScheduler.h"
#include "client/core/MemoryPoolManager.h"
#include "client/core/MessageBroker.h"
#include "client/core/Singleton.h"
#include "client/protocol/enums/Zone.h"

namespace vanta {

// The root of the game. It owns what exists once and is no singleton itself, ticks the world, and cleans up between
// zones and between play sessions. What the features do at these moments is listed in GameSteps.h.
class Client : public PersistentSingleton<Client> {
public:
    static AccountInfo& Account() { return Instance()._accountInfo; }
    static MemoryPoolManager& MemPoolMgr() { return Instance()._memPoolManager; }
    static vanta::MessageBroker& MessageBroker() { return Instance()._messageBroker; }
    // Its triggers are those of ClientStateTrigger.
    static vanta::EventScheduler& EventScheduler() { return Instance()._eventScheduler; }

    // One of the publisher's views covers the game, which is paused although the player has not left it.
    bool IsOpenEventPromotion = false;
    // Whether the server has been notified that the player is away.
    bool IsBackgroundMode() const { return _isBackgroundMode; }

    // Only the first call has an effect.
    void Initialize();

    void SendBackgroundApp();
    void SendForegroundApp();
    // Retracts a background notice that was sent just before a promotion was known to be open.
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
    // Declared first, so that it is destroyed after everything that holds pooled objects.
    MemoryPoolManager _memPoolManager;
    AccountInfo _accountInfo;
    vanta::MessageBroker _messageBroker;
    vanta::EventScheduler _eventScheduler;
    bool _isInitialized = false;
    bool _isBackgroundMode = false;
};

}
