#include "demo/tools/tour/Tour.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "client/ui/cards/UICardItemSlot.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

std::vector<const Tour*>& SortedTours() {
    static std::vector<const Tour*> tours;
    return tours;
}

}

void Guide::Reach(std::string_view stage, double secondsToLook) {
    if (secondsToLook > 0) Wait(secondsToLook);
    _album.Take(stage);
    std::printf("stage %s ok\n", std::string(stage).c_str());
    std::fflush(stdout);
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
    auto place = std::ranges::lower_bound(tours, this->name, {}, &Tour::name);
    if (place != tours.end() && (*place)->name == name) {
        throw std::logic_error(Format("two tours are called {0}", name));
    }
    tours.insert(place, this);
}

const std::vector<const Tour*>& Tour::All() {
    return SortedTours();
}

}
