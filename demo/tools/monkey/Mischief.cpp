/*
 * Performs one random act of a player at a time. DoOne draws a deed by weight, and the deed acts
 * through the scripted player, the state of the servers or the device's screen. Deeds that need a
 * thing to touch draw live graphics, hit-test a random point in each and keep the candidate that
 * the diary has counted least. Being chosen raises that count, so whatever has been picked often
 * loses to fresh names in later draws.
 */
#include "demo/tools/monkey/Mischief.h"

#include <algorithm>
#include <set>
#include <utility>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/player/input/GestureManager.h"
#include "client/ui/UIBase.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Player.h"
#include "demo/tools/GuideSteps.h"
#include "demo/tools/monkey/OddTexts.h"
#include "engine/device/Device.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Button.h"
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"

namespace vanta {
namespace {

// Type joins this many copies, so the six letters of "Monkey" become 2400.
constexpr int LongTextRepeats = 400;

constexpr std::pair<int, int> ScreenSizes[] = {
    {1280, 720}, {1920, 1080}, {1680, 720}, {1024, 768}, {2520, 1080}, {640, 480}, {1111, 333}, {320, 200},
};

// A handler further up counts as well, so a label or picture on a button is a valid place to
// touch.
bool TakesTouches(const SceneObject& object) {
    return object.FindAbove<ClickHandler>() || object.FindAbove<PressHandler>() || object.FindAbove<DragHandler>();
}

// What can be touched only now has a name that is new.
std::string NameOf(const SceneObject& object) {
    // An object without a name borrows that of the nearest ancestor that has one; at the root the
    // search ends even if the name is still empty.
    const SceneObject* named = &object;
    while (named->Name().empty() && named->Parent()) named = named->Parent().Get();
    Ref<Control> control = object.FindAbove<Control>();
    std::string name = control && !control->IsInteractable() ? "disabled " + named->Name() : named->Name();
    Ref<UIBase> window = object.FindAbove<UIBase>();
    // Find compares with this whole form, as in "btn_menu_Menu of UIHUDMenu", and Closes relies on
    // the space before "of". Change the wording only together with both of them and the favorite's
    // name in the constructor.
    return window ? Format("{0} of {1}", name, window->Kind().Name()) : name;
}

// Climbs past cards to the window that holds them. Each round starts from the parent, since a
// search from the card's own object would find the same card again. The result is empty if no
// window is around.
std::string WindowAround(const SceneObject& object) {
    Ref<UIBase> window = object.FindAbove<UIBase>();
    while (window && !IsWindow(*window)) {
        Ref<SceneObject> around = window->Object().Parent();
        window = around ? around->FindAbove<UIBase>() : nullptr;
    }
    return window ? window->Kind().Name() : "";
}

// Names of those that the player has opened.
std::set<std::string> OpenWindows() {
    // These are the same kind names that WindowAround puts into a target, so the two can be
    // compared directly.
    std::set<std::string> names;
    for (const Ref<UIBase>& window : ShownWindows()) {
        if (IsInTheWay(*window)) names.insert(window->Kind().Name());
    }
    return names;
}

bool Closes(std::string_view name) {
    // The missing first letter lets one search find both "Close" and "close". The trailing spaces
    // keep "btn_no" from matching longer names that merely begin with it.
    return name.find("lose") != name.npos || name.starts_with("btn_no ") || name.starts_with("img_block ");
}

// The far edges are outside: on a screen 1280 wide, x may be 0 but not 1280.
bool IsOnScreen(Vector2 point) {
    Vector2 size = Device::Instance().screen.Size();
    return point.x >= 0 && point.y >= 0 && point.x < size.x && point.y < size.y;
}

// No window covers it.
bool IsMenuFree() {
    constexpr const char* Menu = "btn_menu_Menu";
    if (!Newcomer::Sees(Menu)) return false;
    // Seeing the button is not enough, as a window may lie over it; the touch has to arrive at
    // this very button.
    Ref<SceneObject> hit = Interface::Instance().HitTest(Player::Place(Menu).point);
    Ref<Button> button = hit ? hit->FindAbove<Button>() : nullptr;
    return button && button->Object().Name() == Menu;
}

// A touch there goes to the world.
bool ShowsWorld(Vector2 point) {
    // A point off the screen is not even tested and counts as not showing the world.
    Ref<SceneObject> hit = IsOnScreen(point) ? Interface::Instance().HitTest(point) : nullptr;
    return hit && hit->FindAbove<GestureManager>();
}

}

void Mischief::DoOne() {
    static constexpr std::pair<int, Deed> deeds[] = {
        {80, &Mischief::Tap},      {4, &Mischief::TapTwice},     {6, &Mischief::Hold},       {6, &Mischief::Drag},
        {4, &Mischief::TapGround}, {6, &Mischief::TapCharacter}, {5, &Mischief::HitKey},     {2, &Mischief::HoldKey},
        {2, &Mischief::GoBack},    {2, &Mischief::Type},         {1, &Mischief::Resize},     {1, &Mischief::Disconnect},
        {1, &Mischief::TeamUp},    {1, &Mischief::OpenFavorite}, {3, &Mischief::UseFromBag}, {5, &Mischief::Wait},
        {1, &Mischief::Rest},      {4, &Mischief::MeetFate},
    };
    // The guide is asked before the text field. With both present, half of the calls follow the
    // guide, a quarter type, and the last quarter reach the weighted draw.
    if (ShownGuideStep() > 0 && _random.Below(2) == 0) return FollowGuide();
    if (InputField::IsTyping() && _random.Below(2) == 0) return Type();
    // The weights need not add up to a round number, as the sum is taken here; at present it is
    // 134, which gives Tap about 60 percent.
    int sum = 0;
    for (const auto& [weight, deed] : deeds) sum += weight;
    int left = _random.Below(sum);
    // Walks along the weights until the drawn number is used up. A draw of 82 leaves 2 after Tap's
    // 80, then -2 after TapTwice's 4, so TapTwice is done. As the draw is below the sum, some deed
    // is always reached.
    for (const auto& [weight, deed] : deeds) {
        left -= weight;
        if (left < 0) return (this->*deed)();
    }
}

void Mischief::Touch(const Target& target) {
    _diary.Note("tap " + target.name);
    _player.Tap({target.point.x, target.point.y});
}

void Mischief::Tap() {
    Touch(Choose());
}

void Mischief::TapTwice() {
    Target target = Choose();
    _diary.Note("tap twice " + target.name);
    _player.Tap({target.point.x, target.point.y});
    _player.Tap({target.point.x, target.point.y});
}

void Mischief::Hold() {
    Target target = Choose();
    _diary.Note("hold " + target.name);
    _player.Hold({target.point.x, target.point.y}, _random.Between(0.3f, 2.5f));
}

void Mischief::Drag() {
    Target target = Choose();
    _diary.Note("drag " + target.name);
    // The second argument is the way to go, not the end: from 100, 50 to a random 300, 40 it is
    // 200, -10.
    _player.Drag({target.point.x, target.point.y}, AnyPoint() - target.point);
}

// In a window it mostly lets the player go on.
void Mischief::MeetFate() {
    // With the menu button free fate strikes at each call, otherwise in one of four.
    if (IsMenuFree() || _random.Below(4) == 0) _fate.Strike();
}

void Mischief::TapGround() {
    Vector2 point = AnyPoint();
    _diary.Note(Format("tap at {0:0} {1:0}", point.x, point.y));
    _player.Tap({point.x, point.y});
}

void Mischief::TapCharacter() {
    ZoneObjectManager* objects = ZoneObjectManager::Existing();
    if (!objects) return TapGround();
    std::optional<Target> chosen;
    for (const auto& [zid, character] : objects->ZCCDictionary()) {
        // Aims one unit above the character's position instead of at the position itself.
        Vector2 point = Newcomer::OnScreen(character->Object().Position() + Vector3{0, 1, 0}).point;
        Target target{"the character " + character->GetDisplayName(), point};
        // Characters off the screen or behind a part of the interface are passed over, since a tap
        // there would not reach the world. Among equal counts the first one found stays.
        if (ShowsWorld(point) && (!chosen || _diary.Uses(target.name) < _diary.Uses(chosen->name))) chosen = target;
    }
    if (!chosen) return TapGround();
    // Characters with the same display name share one count.
    ++_diary.Uses(chosen->name);
    _diary.Note("tap " + chosen->name);
    _player.Tap({chosen->point.x, chosen->point.y});
    // The player's own one may have to walk there.
    _player.Wait(_random.Between(0.0f, 4.0f));
}

void Mischief::HitKey() {
    Key key = AnyKey();
    _diary.Note(Format("key {0}", EnumName(key)));
    _player.Hit(key);
}

void Mischief::HoldKey() {
    Key key = AnyKey();
    _diary.Note(Format("hold key {0}", EnumName(key)));
    _player.Hold(key, _random.Between(0.3f, 2.0f));
}

void Mischief::GoBack() {
    _diary.Note("back");
    _player.Hit(Key::Escape);
}

void Mischief::Type() {
    if (_random.Below(2) == 0) return FillIn();
    // The diary gets the index into OddTexts, not the text, which may hold control characters or
    // run to thousands of letters.
    int which = _random.Below(std::size(OddTexts));
    bool isLong = _random.Below(4) == 0;
    _diary.Note(Format("type text {0}{1}", which, isLong ? ", over and over" : ""));
    std::string text;
    for (int i = 0; i < (isLong ? LongTextRepeats : 1); ++i) text += OddTexts[which];
    _player.Type(std::move(text));
}

// With another player's name everywhere, which also does as the title of a letter.
void Mischief::FillIn() {
    std::vector<std::string> names;
    // Only scripted players on the server are taken, so the name belongs to somebody who exists
    // there. Without any, nothing is typed.
    for (const auto& [uId, player] : _servers.game.world.players) {
        if (player.IsScripted()) names.push_back(player.Hero().info.charProfile.name);
    }
    if (names.empty()) return;
    const std::string& name = names[_random.Below(names.size())];
    for (const Ref<InputField>& field : Scenes::FindAllLive<InputField>()) {
        std::optional<Target> target = field ? TargetIn(*field->Object().Get<Rectangle>()) : std::nullopt;
        if (!target) continue;
        Touch(*target);
        // The tap may have destroyed the field, so the reference is tested again before use. The
        // test above does the same for fields that went away during earlier rounds of this loop.
        if (!field) continue;
        // Without this the name would be added to what the field already holds.
        field->SetText("");
        _diary.Note("type " + name);
        _player.Type(name);
    }
}

void Mischief::Resize() {
    auto [width, height] = ScreenSizes[_random.Below(std::size(ScreenSizes))];
    _diary.Note(Format("resize to {0} x {1}", width, height));
    Screen& screen = Device::Instance().screen;
    screen.width = width;
    screen.height = height;
    // Sometimes there is a notch.
    float notch = _random.Below(2) == 0 ? 0 : width * 0.04f;
    // The notch is taken off at both sides: at a width of 1280 it is 51.2, which leaves 1177.6 for
    // the safe area.
    screen.safeArea = {notch, 0, width - 2 * notch, static_cast<float>(height)};
}

void Mischief::Disconnect() {
    _diary.Note("cut the connection");
    _servers.network.Cut();
}

// Taps alone would hardly ever begin a party, or fill one.
void Mischief::TeamUp() {
    demo::World& world = _servers.game.world;
    std::vector<demo::Player*> others;
    for (auto& [uId, player] : world.players) {
        // Those already in a party are left out. The pointers lead into the world's own map and
        // are used only within this call.
        if (player.IsScripted() && !world.parties.Of(player)) others.push_back(&player);
    }
    if (others.empty()) return;
    demo::Player& other = *others[_random.Below(others.size())];
    const std::string& name = other.Hero().info.charProfile.name;
    _diary.Note("team up with " + name);
    PartyManager& manager = PartyManager::Instance();
    // With a party, the client itself sends the request to the other player. Without one, the
    // server is made to invite on the other's behalf, and the client accepts.
    if (manager.HaveParty()) return manager.SendPartySearch(name);
    world.parties.Invite(other, PartyManager::MyCharId());
    // Gives the invitation time to reach the client before it is answered.
    _player.Wait(0.5f);
    manager.Answer(other.place.charId, ePartyResponseType::Accept);
}

// Taps alone would seldom reach the menu's many windows, or what takes many steps in one of them.
void Mischief::OpenFavorite() {
    constexpr int Choices = 30;
    constexpr int UsualVisits = 30;
    if (!IsMenuFree()) return;
    // A favorite given by the menu entry is kept for good. One chosen at random is dropped in
    // about one of 30 visits, so that another gets its turn.
    if (_menuEntry.empty() && _random.Below(UsualVisits) == 0) _favorite.clear();
    std::optional<Target> target;
    // Looks first at what is in view without the menu. Without a favorite, a third of the visits
    // choose from there, and the others go on to the menu.
    if (!_favorite.empty())
        target = Find(_favorite);
    else if (_random.Below(3) == 0)
        target = ChooseAmong(Choices, [](const Target&) { return true; });
    if (!target) {
        if (std::optional<Target> menu = Find("btn_menu_Menu of UIHUDMenu")) Touch(*menu);
        _player.Wait(0.5);
        auto isEntry = [](const Target& entry) { return entry.window == "UIHUDMenuDetail"; };
        // The favorite is sought a second time, because it may be an entry that can be seen only
        // now that the menu is open.
        target = _favorite.empty() ? ChooseAmong(Choices, isEntry) : Find(_favorite);
    }
    if (!target) return;
    // Keeps the name, not the object, so the next visit finds the button even if it has been
    // created anew.
    _favorite = target->name;
    Touch(*target);
}

// Taps would seldom draw pets, or turn the player into something else.
void Mischief::UseFromBag() {
    if (!IsMenuFree()) return;
    InventoryManager& bag = InventoryManager::Instance();
    InventoryManager::Items items = bag.GetItems([](const InstanceItem&) { return true; });
    // The least used item is dereferenced below, which needs at least one item.
    if (items.empty()) return;
    auto uses = [this](const InventoryManager::ItemPtr& item) { return _diary.Uses(item->GetNameLocalized()); };
    InventoryManager::ItemPtr item = *std::ranges::min_element(items, {}, uses);
    ++_diary.Uses(item->GetNameLocalized());
    _diary.Note("use " + item->GetNameLocalized());
    bag.UseItem(item, false);
}

void Mischief::Wait() {
    float seconds = _random.Between(0.5f, 5.0f);
    _diary.Note("wait");
    _player.Wait(seconds);
}

// The character does by itself what it has begun, such as a quest.
void Mischief::Rest() {
    _diary.Note("rest");
    _player.Wait(_random.Between(10.0f, 30.0f));
}

void Mischief::FollowGuide() {
    int step = ShownGuideStep();
    _diary.Note(Format("take step {0} of the guide", step));
    TakeGuideStep(_player, step);
}

Mischief::Target Mischief::Choose() {
    // A list has many cards of the same name, and each may lead elsewhere.
    int choices = _random.Below(2) == 0 ? 1 : 6;
    // What has been opened is mostly finished, too.
    if (_random.Below(4) > 0) {
        // The names are gathered once, when the filter is made, and not for each of the many
        // candidates it is asked about. If nothing in an open window fits, the choice below takes
        // anything.
        auto isInside = [open = OpenWindows()](const Target& target) {
            return open.contains(target.window) && !Closes(target.name);
        };
        if (std::optional<Target> target = ChooseAmong(choices, isInside)) return *target;
    }
    if (std::optional<Target> target = ChooseAmong(choices, [](const Target&) { return true; })) return *target;
    Vector2 point = AnyPoint();
    return {Format("at {0:0} {1:0}", point.x, point.y), point};
}

std::optional<Mischief::Target> Mischief::ChooseAmong(int most, const Filter& isWanted) {
    // Most graphics are covered by others, or out of sight.
    constexpr int MostAttempts = 200;
    std::vector<Ref<Graphic>> graphics = Scenes::FindAllLive<Graphic>();
    std::erase_if(graphics, [](const Ref<Graphic>& graphic) { return !graphic->touchable; });
    std::optional<Target> chosen;
    // Two limits apply: "most" counts only candidates that were accepted, while the attempts also
    // count misses. Graphics are drawn with repetition, so the same one may come up several times.
    for (int attempt = 0; attempt < MostAttempts && most > 0 && !graphics.empty(); ++attempt) {
        Ref<Rectangle> element = graphics[_random.Below(graphics.size())]->Object().Get<Rectangle>();
        std::optional<Target> target = element ? TargetIn(*element) : std::nullopt;
        if (!target || !isWanted(*target)) continue;
        --most;
        if (!chosen || _diary.Uses(target->name) < _diary.Uses(chosen->name)) chosen = std::move(target);
    }
    // Only the winner is counted, not the candidates it was compared with.
    if (chosen) ++_diary.Uses(chosen->name);
    return chosen;
}

std::optional<Mischief::Target> Mischief::Find(const std::string& name) {
    for (const Ref<Graphic>& graphic : Scenes::FindAllLive<Graphic>()) {
        Ref<Rectangle> element = graphic->touchable ? graphic->Object().Get<Rectangle>() : nullptr;
        if (!element || NameOf(element->Object()) != name) continue;
        // The point tried is random, so a partly covered graphic may fail once and succeed at the
        // next call. Others of the same name are tried before giving up.
        if (std::optional<Target> target = TargetIn(*element)) return target;
    }
    return {};
}

std::optional<Mischief::Target> Mischief::TargetIn(const Rectangle& element) {
    std::array<Vector3, 4> corners = element.Corners();
    // Corners 0 and 2 lie opposite each other, so the point can be anywhere in the rectangle, not
    // just in its middle.
    Vector2 point{_random.Between(corners[0].x, corners[2].x), _random.Between(corners[0].y, corners[2].y)};
    if (!IsOnScreen(point)) return {};
    Ref<SceneObject> hit = Interface::Instance().HitTest(point);
    // The hit must be this very element. If a child or a window lies over the point, the touch
    // would go there, and the target would carry the wrong name.
    if (!hit || hit.Get() != &element.Object() || !TakesTouches(*hit)) return {};
    return Target{NameOf(*hit), point, WindowAround(*hit)};
}

Vector2 Mischief::AnyPoint() {
    Vector2 size = Device::Instance().screen.Size();
    return {_random.Between(0.0f, size.x), _random.Between(0.0f, size.y)};
}

Key Mischief::AnyKey() {
    const std::vector<Key>& keys = EnumValues<Key>();
    return keys[_random.Below(keys.size())];
}

}
