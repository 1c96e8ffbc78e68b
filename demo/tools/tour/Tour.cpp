/*
 * Provides the steps that tours share, and the register of the tours themselves. A Guide acts on
 * the game through the touches and waits that it inherits, and its own lookups and expectations
 * throw, so that a tour ends at the step that failed. A Tour enters itself into one list, sorted
 * by name, when it is constructed; All and Find read that list. Defining a tour as a constant at
 * namespace scope is therefore enough to make it known.
 */
#include "demo/tools/tour/Tour.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "client/core/text/L10NTextManager.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/QuickStart.h"
#include "demo/tools/tour/Showcase.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// A static inside a function is made at its first use. Tours in other sources register during
// static initialization, whose order across sources is not fixed, so a plain global list might not
// exist yet.
std::vector<const Tour*>& SortedTours() {
    static std::vector<const Tour*> tours;
    return tours;
}

}

Guide::Guide(SteppedRun& run, std::string folder, demo::World& server, std::function<void()> restart)
    : Newcomer(run), server(server), _restart(std::move(restart)) {
    // Without a folder the album stays empty: Reach then only waits, and Keep does nothing.
    if (!folder.empty()) _album.emplace(std::move(folder), run);
}

demo::Player& Guide::ServerPlayer() {
    return server.players.at(QuickStart::PlayerId);
}

void Guide::Reach(std::string_view stage, double secondsToLook) {
    // The wait comes before the check for an album, so that a tour keeps the same timing with and
    // without pictures.
    if (secondsToLook > 0) Wait(secondsToLook);
    if (!_album) return;
    _album->Take(stage);
    Showcase::Note();
    std::printf("stage %s ok\n", std::string(stage).c_str());
    // Output to a pipe is buffered; without the flush a crash in the next stage could swallow this
    // line.
    std::fflush(stdout);
}

void Guide::Keep(std::string_view name, const Picture& picture) {
    if (_album) _album->Add(name, picture);
}

void Guide::Restart() {
    // Read before the restart and set again after it, so that the new game draws as often as the
    // old one did.
    int drawInterval = FrameLoop::DrawInterval();
    _restart();
    FrameLoop::SetDrawInterval(drawInterval);
}

void Guide::OpenFromMenu(std::string_view entry) {
    Push("btn_menu_Menu");
    // The entry Guild, for example, becomes "btn_menu_Guild".
    Push(Format("btn_menu_{0}", entry));
}

void Guide::AwaitArrival(int zoneId) {
    // The zone id comes first: the player was ready in the zone left behind too, so readiness
    // alone would not prove an arrival.
    Await("the journey", [zoneId] { return SceneLoader::Instance().CurrentZoneId() == zoneId; });
    AwaitZone();
    Await("the start of the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
    Wait(2);
}

void Guide::PushIn(UIBase& window, std::string_view key) {
    Tap(*window.Element<Rectangle>(key));
    Wait(0.5);
}

Rectangle& Guide::ScrollToEntry(UIBase& window, std::string_view list,
                                const std::function<bool(const ListData&)>& isMeant) {
    Ref<ReusableScrollRect> view = window.Element<ReusableScrollRect>(list);
    auto found = std::ranges::find_if(view->GetDataList(), isMeant);
    Expect(Format("{0} has such an entry", list), found != view->GetDataList().end());
    auto index = static_cast<int>(found - view->GetDataList().begin());
    // The list scrolls by rows, not by entries: with 4 cards in a row, entry 9 is in row 9 / 4 =
    // 2. The max keeps a count of 0 from becoming a divisor.
    view->MoveToScroll(index / std::max(1, view->reusableContent().constraintCount));
    Wait(0.3);
    // The game went on during the wait and may have closed the window, which empties the
    // reference.
    Expect(Format("{0} is still there", list), static_cast<bool>(view));
    return *view->GetSlot(index);
}

Ref<UICardItemSlot> Guide::FindInBag(int32_t itemId) {
    UIWidgetInventory& bag = *UIManager::Instance().GetActiveUI<UIWidgetInventory>();
    // Borrows the tutorial's way of pointing at an item, which makes the bag scroll to it. The
    // card is then looked up by the serial of the first such item.
    bag.SetTutorialEquipItem(itemId);
    Wait(0.3);
    return bag.GetItemSlot(InventoryManager::Instance().GetItemsByItemID(itemId).at(0)->serial);
}

void Guide::SearchFor(std::string name, std::string_view stage) {
    Write("obj_input", std::move(name));
    Reach(stage, 0.5);
    Push(L10NTextManager::GetLanguage() == Language::Chinese ? "btn_close" : "btn_OK");
}

void Guide::Use(Ref<UICardItemSlot> card) {
    if (!card) throw std::runtime_error("this item is not in sight");
    for (int touch = 0; touch < 2; ++touch) {
        Tap(card->RectTransform());
        Wait(0.3);
    }
}

ZoneCharacter& Guide::FindCharacter(int32_t tableId) {
    Ref<ZoneCharacter> found = ZoneObjectManager::Instance().FindCharacterByTableId(tableId);
    if (!found) throw std::runtime_error(Format("nobody of the kind {0} is there", tableId));
    return *found;
}

void Guide::Expect(std::string_view what, bool isSo) {
    if (!isSo) throw std::runtime_error(Format("this is not so: {0}", what));
}

Tour::Tour(std::string_view name, std::function<void(Guide&)> play, Begin begin, std::string_view startState)
    : name(name), play(std::move(play)), begin(begin), startState(startState) {
    std::vector<const Tour*>& tours = SortedTours();
    // The first tour whose name is not smaller: with "chat" and "walk" in the list, "trade" goes
    // before "walk". A tour of the same name could only be at this very place, so one comparison
    // finds it.
    auto place = std::ranges::lower_bound(tours, this->name, {}, &Tour::name);
    if (place != tours.end() && (*place)->name == name) {
        throw std::logic_error(Format("two tours are called {0}", name));
    }
    // The list keeps the bare address, so a tour must stay where it was constructed for as long as
    // the list is used.
    tours.insert(place, this);
}

const std::vector<const Tour*>& Tour::All() {
    return SortedTours();
}

const Tour& Tour::Find(std::string_view name) {
    for (const Tour* tour : All()) {
        if (tour->name == name) return *tour;
    }
    throw std::runtime_error(Format("there is no tour {0}", name));
}

}
