#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "client/features/chat/ChatMessage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

class UICardChatBase;
class UICardChatBox;

// Lines of chat as cards, the newest at the lower end. The list stays there as it grows, unless the player reads
// further up: what is read stays in its place, then. Its content is the toggle group of the cards.
//
// Lines become cards once in a frame, and only while the list is shown, so any number may arrive. Older ones get theirs
// when the player scrolls up.
class ChatLineList : public ScrollView {
public:
    // A line has been added below what the player reads.
    Event<> AddedBelow;

    // Runs for each card of another's line, before it gets the line.
    std::function<void(UICardChatBox&)> prepareCard;
    // Beyond it the oldest lines go.
    size_t maxLines = 100;

    // Loads the cards' templates; the lines wait for them.
    static void LoadCards();
    static void RemoveCards();

    void Clear();
    void Add(const ChatMessage& line) { AddWaiting(line, true); }
    // Replaces all others, and shows the last.
    template <class Lines>
    void SetLines(const Lines& lines) {
        Clear();
        for (const ChatMessage& line : lines) AddWaiting(line, false);
    }
    // Those of one channel, or all.
    void ShowOnly(std::optional<eChattingType> channel);
    // The player has scrolled up.
    bool IsReadingOlder() const;
    void ScrollToEnd() { SetPosition(Axis::Vertical, 0); }
    void DeselectAll();

protected:
    void OnLateFrame() override;

private:
    struct Waiting {
        ChatMessage line;
        bool isNew = false;
    };

    void AddWaiting(const ChatMessage& line, bool isNew);
    void AddCards();
    void AddOlderCards();
    Ref<UICardChatBase> MakeCard(const ChatMessage& line);
    template <class T>
    Ref<T> TakeCard();
    void DropOldest();
    Ref<UICardChatBase> LastShown() const;
    // Enough for the lowest ones to fill the view.
    size_t CardsInView() const;
    bool ShowsOnlyTheEnd() const;
    bool Shows(const ChatMessage& line) const { return !_channel || line.type == *_channel; }

    std::deque<Waiting> _waiting;
    // Without cards. Here and below, the oldest come first.
    std::deque<ChatMessage> _older;
    std::deque<Ref<UICardChatBase>> _cards;
    size_t _mostCards = 0;
    std::optional<eChattingType> _channel;
};

}
