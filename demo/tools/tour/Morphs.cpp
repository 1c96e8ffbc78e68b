// A knight learns morphs from cards, chooses among them and fights in another form; the other classes try theirs. And a
// horse, to which no control leads.

#include "demo/server/Morphs.h"

#include <string>
#include <string_view>

#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/morphs/UIMorphWindow.h"
#include "client/features/morphs/UIWidgetMorphFavorite.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// Rows of ItemData.
constexpr int32_t MorphScroll = 722;
constexpr int32_t StoneCard = 751;
constexpr int32_t ShadowCard = 752;
// Groups of MorphData.
constexpr int32_t Stone = 1, Shadow = 2, SunHerald = 3;

// Looked up at every use, since the tour leaves and enters the zone again and again and a kept
// reference could outlive its character.
ZoneCharacterPC& Morpher() {
    return *ZonePlayer::Instance().PC();
}

// Those that the server plays have ids below 0.
demo::Player& MorpherOnServer(Guide& guide) {
    // The players are sorted by id, so the last is the one with an id above 0: among -2, -1 and 7
    // it is 7. There must be at least one player, as nothing stands before the end of an empty
    // map.
    return std::prev(guide.server.players.end())->second;
}

Rectangle& FindMorph(Guide& guide, UIBase& window, int32_t morphId) {
    // A card counts as found by its morph group, the same number that AwaitForm later compares
    // with the hero's form.
    return guide.ScrollToEntry<InstanceMorphUI>(
        window, "morphcardscroll", [=](const InstanceMorphUI& morph) { return morph.GetMorphGroupId() == morphId; });
}

void ChooseMorph(Guide& guide, UIBase& window, int32_t morphId) {
    guide.Tap(FindMorph(guide, window, morphId));
    guide.Wait(0.5);
}

// Waits for the form of the hero in the zone, not for a window, and then a second more for the
// change to be seen. The id 0 stands for his own shape.
void AwaitForm(Guide& guide, int32_t morphId) {
    guide.Await("another form", [=] { return Morpher().GetMorphGroupId() == morphId; });
    guide.Wait(1);
}

// The bag stays open.
void LearnFromCards(Guide& guide) {
    {
        // The block ends the goods object before the wait, so it is gone by the time the bag is
        // opened.
        demo::Goods goods(MorpherOnServer(guide));
        goods.Give(MorphScroll, 12);
        goods.Give(StoneCard);
        goods.Give(ShadowCard, 2);
    }
    guide.Wait(0.5);
    guide.Push("btn_menu_Inventory");
    // The second ShadowCard is used when its morph is already known. Every card is sought anew,
    // because using one changes the bag.
    for (int32_t card : {StoneCard, ShadowCard, ShadowCard}) {
        guide.Use(guide.FindInBag(card));
        guide.Wait(2);
    }
}

void ReadScroll(Guide& guide) {
    Ref<UICardItemSlot> scroll = guide.FindInBag(MorphScroll);
    guide.Tap(scroll->RectTransform());
    guide.Push("btn_detail");
    guide.Reach("details", 0.5);
    // The details must be closed again, otherwise the second touch would not reach the scroll.
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
    // The second touch uses it.
    guide.Tap(scroll->RectTransform());
    auto& picker = guide.AwaitWindow<UIWidgetMorphFavorite>();
    guide.Reach("scroll", 1);
    guide.PushIn(picker, "toggle_morph");
    ChooseMorph(guide, picker, Stone);
    guide.PushIn(picker, "btn_morph");
    AwaitForm(guide, Stone);
    guide.Reach("stone", 1);
    guide.PushIn(picker, "btn_morphcancel");
    AwaitForm(guide, 0);
    // The knight was given no card for SunHerald, so this is the choice of a morph he has not
    // learned.
    ChooseMorph(guide, picker, SunHerald);
    guide.PushIn(picker, "btn_firstfavorite");
    guide.Reach("unknown", 0.5);
}

void LookAtMorphs(Guide& guide) {
    guide.Push("btn_openui");
    auto& window = guide.AwaitWindow<UIMorphWindow>();
    guide.Reach("window", 1);
    guide.PushIn(window, "toggle_favorites");
    ChooseMorph(guide, window, SunHerald);
    guide.Reach("unknown-in-window", 1);
    guide.Drag("render", {200, 0});
    guide.PushIn(window, "tgl_grade2");
    guide.Reach("epic", 1);
    // No card is tapped after the change of grade, so Shadow must be the one that the grade's page
    // has chosen; the wait for its form depends on that.
    guide.PushIn(window, "btn_morph");
    AwaitForm(guide, Shadow);
    guide.Reach("shadow", 1);
}

void Ride(Guide& guide) {
    // He goes back to his own shape before he mounts, and the wait makes sure that the cancelling
    // has arrived.
    MorphContents::ReqMorphCancel();
    AwaitForm(guide, 0);
    Morpher().RideModel();
    guide.Reach("horse", 2);
    // The finger stays on the joystick while the picture is taken, so the horse is still running
    // in it; it is lifted before he dismounts.
    guide.Press("joystick_bg");
    guide.Move({0, 80});
    guide.Reach("gallop", 1);
    guide.Release();
    Morpher().UnRideModel();
    guide.Reach("on-foot", 1);
}

// The slot is both the place on the lobby's stage and the value of the class, so the two must be
// numbered alike. It also names the pictures: Cleric gives cleric-1, cleric-2, cleric-3 and at
// last cleric.
void TryMorphs(Guide& guide, int slot) {
    std::string name = ToLower(EnumName(static_cast<eCharacterClass>(slot)));
    guide.TouchStage(slot);
    guide.Wait(2);
    guide.EnterZone();
    demo::Goods(MorpherOnServer(guide)).Give(MorphScroll);
    // The morphs are added on the server behind the client's back, so the client has to ask for
    // its list before the window is opened.
    for (int32_t morph : {Stone, Shadow, SunHerald}) demo::AddMorph(MorpherOnServer(guide).Hero(), morph);
    MorphContents::Instance().RequireMorphList();
    guide.Wait(0.5);
    HUDMenu::OnBtnMorph();
    auto& window = guide.AwaitWindow<UIMorphWindow>();
    for (int32_t morph : {Stone, Shadow, SunHerald}) {
        ChooseMorph(guide, window, morph);
        guide.Reach(Format("{0}-{1}", name, morph), 0.5);
    }
    // SunHerald is the last morph chosen by the loop, so this button turns into it; another order
    // there would make the wait below fail.
    guide.PushIn(window, "btn_morph");
    AwaitForm(guide, SunHerald);
    guide.Push("btn_attack");
    // The picture is tied to the blow itself: it comes 0.3 seconds after the skill state is seen.
    guide.Await("a blow", [] { return ZonePlayer::Instance().currentState() == ZonePlayer::eState::Skill; });
    guide.Reach(name, 0.3);
}

const Tour morphs(
    "morphs",
    [](Guide& guide) {
        guide.AwaitSelection();
        guide.TouchStage(1);
        guide.Wait(2);
        guide.EnterZone();
        LearnFromCards(guide);
        ReadScroll(guide);
        LookAtMorphs(guide);
        Ride(guide);
        for (int slot = 1; slot <= 6; ++slot) {
            // Each round begins in the zone, the first after the ride and the others after a
            // fight, so the way to the next slot leads through the lobby.
            guide.ReturnToLobby();
            TryMorphs(guide, slot);
        }
    },
    Tour::Begin::InLobby, "fighters");

}
}
