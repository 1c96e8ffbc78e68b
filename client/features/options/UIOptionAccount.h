#pragma once

#include "client/features/options/UIViewOption.h"
#include "client/protocol/enums/Platform.h"

namespace vanta {

// Who is playing, which identity providers the account is linked to, and the ways out of the game. The publisher's SDK
// links, unlinks and signs out. It may answer late or never, so nothing waits for it.
class UIOptionAccount : public UIViewOption {
public:
    void Init() override;
    // Shows which providers are linked now.
    void SetOrrinData();

private:
    void InitAccount();
    void SetData();
    void OnClickAccountLink(ProviderType provider);
    void OnClickDisconnect();
    void onOrrinDisconnect();
    void OnClickOrrinIDCopy();

    // The linked one, or GUEST.
    ProviderType _providerType = ProviderType::GUEST;
};

}
