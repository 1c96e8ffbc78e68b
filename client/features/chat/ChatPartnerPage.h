#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/features/chat/ChatMessage.h"
#include "client/features/chat/UICardWhisper.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The page of the chat with all whom the player whispers with. The newest conversation is on top.
class ChatPartnerPage : public UICard {
public:
    std::function<void(const WhisperTargetInfo& partner, const ChatMessage& lastLine)> onSelect;

    // With their pool, before the window is deleted.
    void RemoveCards() { _cards->Dispose(true); }

protected:
    void Init() override;
    void OnShow() override;

private:
    struct Partner {
        WhisperTargetInfo info;
        ChatMessage lastLine;
    };

    void Update(const WhisperTargetInfo& partner, const ChatMessage& line);
    void Remove(const std::string& name);
    void ShowCards();

    std::vector<Partner> _partners;
    std::optional<CachedCards<UICardWhisper>> _cards;
};

}
