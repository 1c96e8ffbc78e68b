/*
 * Shows chat lines as pooled cards, and keeps no more cards than needed. New lines wait until the
 * late frame, when the card pools are ready, and become cards at the lower end. Lines whose cards
 * are dropped or reused move to a list of older ones, from which cards are made again once the
 * player scrolls up, filters by channel or enlarges the view. Waiting, shown and older lines keep
 * their order from oldest to newest.
 */
#include "client/features/chat/ChatLineList.h"

#include <algorithm>
#include <utility>

#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UICardChatBoxOrder.h"
#include "client/features/chat/UICardChatBoxUser.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(ChatLineList);

namespace {

// As a share of the list.
constexpr float NearTheEnd = 0.05f;
// Of a card with a single line, in UI units.
constexpr float LeastCardHeight = 40;
// Above what is seen, for the first moment of scrolling up.
constexpr size_t SpareCards = 4;
// Spreads the work of a long history over several frames.
constexpr int OlderCardsPerFrame = 10;

// One batch can need all three kinds, so it waits for the last pool.
bool AreCardsLoaded() {
    UIManager& ui = UIManager::Instance();
    return ui.IsPoolReady<UICardChatBox>() && ui.IsPoolReady<UICardChatBoxUser>() &&
           ui.IsPoolReady<UICardChatBoxOrder>();
}

}

void ChatLineList::LoadCards() {
    UIManager::Instance().CreateUIPool<UICardChatBox>();
    UIManager::Instance().CreateUIPool<UICardChatBoxUser>();
    UIManager::Instance().CreateUIPool<UICardChatBoxOrder>();
}

void ChatLineList::RemoveCards() {
    UIManager::Instance().RemoveUIPool<UICardChatBox>();
    UIManager::Instance().RemoveUIPool<UICardChatBoxUser>();
    UIManager::Instance().RemoveUIPool<UICardChatBoxOrder>();
}

void ChatLineList::Clear() {
    _waiting.clear();
    while (!_cards.empty()) DropOldest();
    // Must come last, because dropping the cards above puts their lines in here.
    _older.clear();
}

void ChatLineList::ShowOnly(std::optional<eChattingType> channel) {
    _channel = channel;
    // Cards of other channels are only hidden, so changing the filter back needs no new ones.
    for (const Ref<UICardChatBase>& card : _cards) card->Object().SetActive(Shows(card->Line()));
    ScrollToEnd();
}

void ChatLineList::DeselectAll() {
    Content()->Object().Get<ToggleGroup>()->SwitchAllOff();
}

void ChatLineList::OnLateFrame() {
    if (!_waiting.empty() && AreCardsLoaded()) AddCards();
    ScrollView::OnLateFrame();
    // The view may have grown, too.
    if (!_older.empty() && (!ShowsOnlyTheEnd() || _cards.size() < CardsInView())) AddOlderCards();
}

void ChatLineList::AddWaiting(const ChatMessage& line, bool isNew) {
    _waiting.push_back({line, isNew});
    // Bounds the queue while the pools are still loading, at the cost of its oldest line.
    if (_waiting.size() > maxLines) _waiting.pop_front();
}

void ChatLineList::AddCards() {
    // Nor does it slip from a finger that has only just begun to scroll up.
    bool isHeld = IsDragged() && Content()->Height() > Opening()->Height();
    Ref<UICardChatBase> lastRead = isHeld || IsReadingOlder() ? LastShown() : nullptr;
    std::deque<Waiting> waiting = std::exchange(_waiting, {});
    // At the end of the list, enough cards to fill the view will do. Otherwise the full number is
    // allowed.
    _mostCards = ShowsOnlyTheEnd() ? std::min(CardsInView(), maxLines) : maxLines;
    // More lines than cards means that no present card would remain. With 20 waiting and 14 cards,
    // the first 6 go straight to the older lines without ever getting a card. The present cards
    // are dropped before that, to keep the older lines in order.
    if (waiting.size() > _mostCards) {
        while (!_cards.empty()) DropOldest();
        for (; waiting.size() > _mostCards; waiting.pop_front()) _older.push_back(std::move(waiting.front().line));
    }
    while (_cards.size() > _mostCards) DropOldest();
    for (const Waiting& added : waiting) _cards.push_back(MakeCard(added.line));
    while (!_older.empty() && _older.size() + _cards.size() > maxLines) _older.pop_front();
    // If the whole list consists of this batch, the card last read is gone or reused, and can't
    // serve as an anchor.
    if (!lastRead || _cards.size() == waiting.size()) return ScrollToEnd();

    // The content grows upwards from its lower edge.
    float below = Content()->AreaOf(lastRead->RectTransform()).y - Content()->Area().y;
    // Keeps the card last read in its place. Two new cards of 40 units lift it by 80, so the
    // content moves down by 80.
    Content()->SetAnchoredPosition(Content()->AnchoredPosition() - Vector2{0, below});
    if (std::ranges::any_of(waiting, [this](const Waiting& added) { return added.isNew && Shows(added.line); })) {
        AddedBelow();
    }
}

void ChatLineList::AddOlderCards() {
    // Raised first, or making a card could take away the oldest one shown.
    _mostCards = maxLines;
    for (int i = 0; i < OlderCardsPerFrame && !_older.empty(); ++i) {
        // The newest of the older lines comes first, and each goes in front of the one before.
        // MakeCard places its card last, so it has to be moved to the top.
        ChatMessage line = std::move(_older.back());
        _older.pop_back();
        _cards.push_front(MakeCard(line));
        _cards.front()->Object().SetFirst();
    }
}

Ref<UICardChatBase> ChatLineList::MakeCard(const ChatMessage& line) {
    Ref<UICardChatBase> card;
    // Checked before the sender, so an order gets its own card even if it is the player's.
    if (line.type == eChattingType::Order) {
        card = TakeCard<UICardChatBoxOrder>();
    } else if (line.SenderIsMe()) {
        card = TakeCard<UICardChatBoxUser>();
    } else {
        Ref<UICardChatBox> box = TakeCard<UICardChatBox>();
        box->SetToggleGroup(Content()->Object().Get<ToggleGroup>());
        if (prepareCard) prepareCard(*box);
        card = box;
    }
    card->SetData(line);
    card->Object().SetActive(Shows(line));
    return card;
}

template <class T>
Ref<T> ChatLineList::TakeCard() {
    if (_cards.size() >= _mostCards) {
        // The oldest card just moves to the end: the way through the pool would rebuild all that is in it.
        if (Ref<T> oldest = dynamic_cast<T*>(_cards.front().Get())) {
            // Saved before the caller overwrites the card with its new line.
            _older.push_back(oldest->Line());
            _cards.pop_front();
            oldest->Object().SetLast();
            return oldest;
        }
        // The oldest card is of another kind, so it makes room and the right kind comes from the
        // pool.
        DropOldest();
    }
    Ref<SceneObject> content = &Content()->Object();
    Ref<T> card = UIManager::Instance().PopPoolObject<T>(content);
    card->Object().SetParent(content, Placing::KeepLocal);
    card->Object().SetLast();
    return card;
}

void ChatLineList::DropOldest() {
    Ref<UICardChatBase> oldest = _cards.front();
    _cards.pop_front();
    _older.push_back(oldest->Line());
    UIManager::Instance().PushPoolObject(oldest, oldest->Kind());
}

Ref<UICardChatBase> ChatLineList::LastShown() const {
    for (size_t i = _cards.size(); i-- > 0;) {
        // Passes over cards that the channel filter hides.
        if (_cards[i]->Object().IsActiveSelf()) return _cards[i];
    }
    return {};
}

size_t ChatLineList::CardsInView() const {
    // A view of 430 units holds 10 whole cards of 40, which with the spare ones makes 14.
    return static_cast<size_t>(Opening()->Height() / LeastCardHeight) + SpareCards;
}

bool ChatLineList::ShowsOnlyTheEnd() const {
    // With a filter, hidden cards fill no space, so a count based on the view wouldn't do. The
    // position falls below 0 as the player scrolls up, and less than one unit still counts as the
    // end.
    return !_channel && !IsDragged() && Content()->AnchoredPosition().y > -1;
}

bool ChatLineList::IsReadingOlder() const {
    // Content that fits into the view can't be scrolled, so its position says nothing.
    return Content()->Height() > Opening()->Height() && Position(Axis::Vertical) > NearTheEnd;
}

}
