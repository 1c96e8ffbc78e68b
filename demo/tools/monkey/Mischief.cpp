#include "demo/tools/monkey/Mischief.h"

#include <numeric>
#include <utility>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/UIBase.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Player.h"
#include "engine/device/Device.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"

namespace vanta {
namespace {

constexpr std::string_view OddTexts[] = {
    "Monkey",
    "원숭이",
    " ",
    "0",
    "-1",
    "99999999999999999999",
    "<b><color=#ff0000>red</size>",
    "<size=9999>huge",
    "<",
    "{0} {1:00} {",
    "%s%n",
    "\\n\"'/../",
    "\x01\x02\t\r\n\x7f",
    "\xff\xc0\x80",
    "👩‍👩‍👧‍👦🏳️‍🌈👍🏽",
    "e\u0301\u0301\u0301\u0301\u202Eabc\u200B",
};
constexpr int LongTextRepeats = 400;

constexpr std::pair<int, int> ScreenSizes[] = {
    {1280, 720}, {1920, 1080}, {1680, 720}, {1024, 768}, {2520, 1080}, {640, 480}, {1111, 333}, {320, 200},
};

bool TakesTouches(const SceneObject& object) {
    return object.FindAbove<ClickHandler>() || object.FindAbove<PressHandler>() || object.FindAbove<DragHandler>();
}

std::string NameOf(const SceneObject& object) {
    const SceneObject* named = &object;
    while (named->Name().empty() && named->Parent()) named = named->Parent().Get();
    Ref<UIBase> window = object.FindAbove<UIBase>();
    return window ? Format("{0} of {1}", named->Name(), window->Kind().Name()) : named->Name();
}

}

void Mischief::DoOne() {
    static constexpr std::pair<int, Deed> deeds[] = {
        {40, &Mischief::Tap},      {4, &Mischief::TapTwice},     {6, &Mischief::Hold},       {8, &Mischief::Drag},
        {6, &Mischief::TapGround}, {6, &Mischief::TapCharacter}, {8, &Mischief::HitKey},     {3, &Mischief::HoldKey},
        {5, &Mischief::GoBack},    {4, &Mischief::Type},         {2, &Mischief::Resize},     {1, &Mischief::Disconnect},
        {1, &Mischief::TeamUp},    {3, &Mischief::OpenFromMenu}, {2, &Mischief::UseFromBag}, {7, &Mischief::Wait},
    };
    if (InputField::IsTyping() && _random.Below(2) == 0) return Type();
    int sum = 0;
    for (const auto& [weight, deed] : deeds) sum += weight;
    int left = _random.Below(sum);
    for (const auto& [weight, deed] : deeds) {
        left -= weight;
        if (left < 0) return (this->*deed)();
    }
}

void Mischief::Tap() {
    Target target = Choose();
    _diary.Note("tap " + target.name);
    _player.Tap({target.point.x, target.point.y});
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
    _player.Drag({target.point.x, target.point.y}, AnyPoint() - target.point);
}

void Mischief::TapGround() {
    Vector2 point = AnyPoint();
    _diary.Note(Format("tap at {0:0} {1:0}", point.x, point.y));
    _player.Tap({point.x, point.y});
}

void Mischief::TapCharacter() {
    ZoneObjectManager* objects = ZoneObjectManager::Existing();
    int count = objects ? static_cast<int>(objects->ZCCDictionary().Size()) : 0;
    if (count == 0) return TapGround();
    int chosen = _random.Below(count);
    for (const auto& [zid, character] : objects->ZCCDictionary()) {
        if (chosen-- > 0) continue;
        _diary.Note(Format("tap the character {0}", zid));
        return _player.Tap(Newcomer::OnScreen(character->Object().Position() + Vector3{0, 1, 0}));
    }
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
    int which = _random.Below(std::size(OddTexts));
    bool isLong = _random.Below(4) == 0;
    _diary.Note(Format("type text {0}{1}", which, isLong ? ", over and over" : ""));
    std::string text;
    for (int i = 0; i < (isLong ? LongTextRepeats : 1); ++i) text += OddTexts[which];
    _player.Type(std::move(text));
}

void Mischief::Resize() {
    auto [width, height] = ScreenSizes[_random.Below(std::size(ScreenSizes))];
    _diary.Note(Format("resize to {0} x {1}", width, height));
    Screen& screen = Device::Instance().screen;
    screen.width = width;
    screen.height = height;
    // Sometimes there is a notch.
    float notch = _random.Below(2) == 0 ? 0 : width * 0.04f;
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
        if (player.IsScripted() && !world.parties.Of(player)) others.push_back(&player);
    }
    if (others.empty()) return;
    demo::Player& other = *others[_random.Below(others.size())];
    const std::string& name = other.Hero().info.charProfile.name;
    _diary.Note("team up with " + name);
    PartyManager& manager = PartyManager::Instance();
    if (manager.HaveParty()) return manager.SendPartySearch(name);
    world.parties.Invite(other, PartyManager::MyCharId());
    _player.Wait(0.5f);
    manager.Answer(other.place.charId, ePartyResponseType::Accept);
}

// Taps alone would seldom reach the menu's many windows.
void Mischief::OpenFromMenu() {
    if (!Newcomer::Sees("btn_menu_Menu")) return;
    std::string entry = "btn_menu_" + _menuEntry;
    // Some have a button beside the menu, which is the one that is found then.
    if (!Newcomer::Sees(entry)) {
        _diary.Note("open the menu");
        _player.Tap("btn_menu_Menu");
        _player.Wait(0.5);
    }
    if (!_menuEntry.empty()) {
        _diary.Note("tap " + entry);
        if (Newcomer::Sees(entry)) _player.Tap(entry);
        return;
    }
    std::optional<Target> chosen;
    for (int attempt = 0; attempt < 30; ++attempt) {
        Target target = Choose();
        if (!target.name.ends_with("of UIHUDMenuDetail")) continue;
        if (!chosen || _menuTaps[target.name] < _menuTaps[chosen->name]) chosen = std::move(target);
    }
    if (!chosen) return;
    ++_menuTaps[chosen->name];
    _diary.Note("tap " + chosen->name);
    _player.Tap({chosen->point.x, chosen->point.y});
}

// Taps would seldom draw pets, or turn the player into something else.
void Mischief::UseFromBag() {
    if (!Newcomer::Sees("btn_menu_Menu")) return;
    InventoryManager& bag = InventoryManager::Instance();
    InventoryManager::Items items = bag.GetItems([](const InstanceItem&) { return true; });
    if (items.empty()) return;
    InventoryManager::ItemPtr item = items[_random.Below(items.size())];
    _diary.Note("use " + item->GetNameLocalized());
    bag.UseItem(item, false);
}

void Mischief::Wait() {
    float seconds = _random.Between(0.5f, 5.0f);
    _diary.Note("wait");
    _player.Wait(seconds);
}

Mischief::Target Mischief::Choose() {
    std::vector<Ref<Graphic>> graphics = Scenes::FindAllLive<Graphic>();
    std::erase_if(graphics, [](const Ref<Graphic>& graphic) { return !graphic->touchable; });
    for (int attempt = 0; attempt < 30 && !graphics.empty(); ++attempt) {
        Ref<Rectangle> element = graphics[_random.Below(graphics.size())]->Object().Get<Rectangle>();
        std::optional<Target> target = element ? TargetIn(*element) : std::nullopt;
        if (target) return *target;
    }
    Vector2 point = AnyPoint();
    return {Format("at {0:0} {1:0}", point.x, point.y), point};
}

std::optional<Mischief::Target> Mischief::TargetIn(const Rectangle& element) {
    std::array<Vector3, 4> corners = element.Corners();
    Vector2 point{_random.Between(corners[0].x, corners[2].x), _random.Between(corners[0].y, corners[2].y)};
    Vector2 size = Device::Instance().screen.Size();
    if (point.x < 0 || point.y < 0 || point.x >= size.x || point.y >= size.y) return {};
    Ref<SceneObject> hit = Interface::Instance().HitTest(point);
    if (!hit || !TakesTouches(*hit)) return {};
    return Target{NameOf(*hit), point};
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
