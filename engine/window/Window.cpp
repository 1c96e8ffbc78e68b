/*
 * Connects an SDL window to the engine: it opens the window, turns SDL's events into input events
 * and keeps Device up to date. Each Update() takes all waiting events, then passes on the typing
 * place, starts a reading of network and battery when one is due, and applies the wish about
 * screen sleep. SDL measures downwards from the window's top, whereas the engine's screen measures
 * upwards from the top of the lower bar. ReadScreen() sets the bar height that the conversions
 * between the two depend on.
 */
#include "engine/window/Window.h"

#include <algorithm>
#include <memory>
#include <string_view>
#include <utility>

#include <SDL.h>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/GlesDevice.h"
#include "engine/input/Input.h"
#include "engine/object/FrameLoop.h"

namespace engine {
namespace {

using Kind = InputEvent::Kind;

// Marks a free place in _fingers.
constexpr int64_t NoFinger = -1;
// A window narrower than this gets bars above and below the screen.
constexpr float NarrowestAspect = 4.0f / 3;
// In seconds.
constexpr double DeviceReadingInterval = 5;

constexpr std::pair<SDL_GLattr, int> GraphicsAttributes[] = {
    {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
    {SDL_GL_CONTEXT_MAJOR_VERSION, 3},
    {SDL_GL_CONTEXT_MINOR_VERSION, 0},
    {SDL_GL_RED_SIZE, 8},
    {SDL_GL_GREEN_SIZE, 8},
    {SDL_GL_BLUE_SIZE, 8},
    {SDL_GL_ALPHA_SIZE, 8},
    {SDL_GL_DEPTH_SIZE, 24},
};

void Post(InputEvent event) {
    Input::Instance().Post(std::move(event));
}

// A touch may end on a bar, but none begins there.
void PostTouch(Kind kind, int finger, Vector2 position) {
    bool isOnBar = position.y < 0 || position.y > Device::Instance().screen.height;
    if (kind != Kind::TouchDown || !isOnBar) Post({.kind = kind, .finger = finger, .position = position});
}

Key KeyOf(SDL_Scancode code) {
    // The back key of phones. All others have the numbers that Key has.
    return code == SDL_SCANCODE_AC_BACK ? Key::Escape : static_cast<Key>(code);
}

std::string PreferredLanguage() {
    // The list has to be freed by the caller, and `code` points into it, so it must live until the
    // return.
    std::unique_ptr<SDL_Locale, decltype(&SDL_free)> first(SDL_GetPreferredLocales(), SDL_free);
    std::string_view code = first && first->language ? first->language : "";
    if (code == "en") return "English";
    if (code == "ko") return "Korean";
    if (code == "zh") return "Chinese";
    return std::string(code);
}

// As much of 1600 x 900 as the display has room for, in the same shape.
SDL_Point UsualSize() {
    constexpr SDL_Point Wanted{1600, 900};
    // Of the display; the rest is for the window's title and the system's bars.
    constexpr float Room = 0.9f;
    SDL_Rect display;
    if (SDL_GetDisplayUsableBounds(0, &display) != 0) return Wanted;
    // A usable area of 1280 x 720 gives a scale of 0.72, so about 1152 x 648. The 1 keeps a large
    // display from enlarging the window.
    float scale = std::min({1.0f, Room * display.w / Wanted.x, Room * display.h / Wanted.y});
    return {static_cast<int>(Wanted.x * scale), static_cast<int>(Wanted.y * scale)};
}

// None where there is no display; SDL_GetError says why.
SDL_Window* Open(const std::string& title, int width, int height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    // Whoever asks for this driver through the hint does get it.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        // The library falls back to this by itself, and the program would run for nobody to see.
        SDL_SetError("there is no display");
        return nullptr;
    }
    // These have to be set before the window is created, as SDL picks its pixel format by them.
    for (auto [attribute, value] : GraphicsAttributes) SDL_GL_SetAttribute(attribute, value);
    // The width alone decides: at 0 or less, the height is ignored too.
    SDL_Point size = width > 0 ? SDL_Point{width, height} : UsualSize();
    constexpr int Anywhere = SDL_WINDOWPOS_UNDEFINED;
    constexpr uint32_t Flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    auto open = [&](uint32_t flags) {
        return SDL_CreateWindow(title.c_str(), Anywhere, Anywhere, size.x, size.y, flags);
    };
    // A window opened without OpenGL still takes input, and OpenGraphics() then gives a device
    // that needs no context.
    SDL_Window* window = open(Flags | SDL_WINDOW_OPENGL);
    // There are systems without OpenGL ES.
    return window ? window : open(Flags);
}

ScreenOrientation OrientationOf(SDL_DisplayOrientation display, bool isWide) {
    switch (display) {
        case SDL_ORIENTATION_LANDSCAPE:
            return ScreenOrientation::LandscapeLeft;
        case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
            return ScreenOrientation::LandscapeRight;
        case SDL_ORIENTATION_PORTRAIT:
            return ScreenOrientation::Portrait;
        case SDL_ORIENTATION_PORTRAIT_FLIPPED:
            return ScreenOrientation::PortraitUpsideDown;
        default:
            // When SDL does not know the orientation the window's shape decides, and a square
            // counts as wide.
            return isWide ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
    }
}

Battery ReadBattery() {
    int percent = -1;
    SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
    // SDL leaves the percentage at -1 when it cannot tell. Either case gives a default Battery.
    if (state == SDL_POWERSTATE_NO_BATTERY || percent < 0) return {};
    // A full battery on mains power has a state of its own in SDL, and so does not count as
    // charging.
    return {.level = static_cast<float>(percent) / 100, .isCharging = state == SDL_POWERSTATE_CHARGING};
}

void JoinClipboard() {
    Device::Instance().readClipboard = [] {
        // SDL hands over a copy that must be freed with SDL_free.
        std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        return std::string(text ? text.get() : "");
    };
    Device::Instance().writeClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
}

}

Window::Window(const std::string& title, int width, int height) {
    // Fingers come as fingers, not as a second mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    _window = Open(title, width, height);
    // The steps below all need the window. Without one _window stays null, which the destructor
    // checks for.
    if (!_window) {
        Log::Error(std::string("no window can be opened: ") + SDL_GetError());
        return;
    }
    _graphics = SDL_GL_CreateContext(_window);
    // The run of frames keeps its own time.
    if (_graphics) SDL_GL_SetSwapInterval(0);
    // SDL may begin with text input switched on. From here on SetTypingPlace() decides about it.
    SDL_StopTextInput();
    JoinClipboard();
    Device::Instance().language = PreferredLanguage();
    ReadScreen();
}

Window::~Window() {
    // The reading may still be asking SDL for the battery, so it has to finish before anything is
    // taken down. Then the context goes before the window it belongs to.
    _deviceReading.Wait();
    if (_graphics) SDL_GL_DeleteContext(_graphics);
    if (_window) SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::unique_ptr<GraphicsDevice> Window::OpenGraphics() {
    // Creating the context has also made it current, as OpenGL calls require.
    if (_graphics) return std::make_unique<GlesDevice>();
    Log::Warning("nothing can be drawn in this window");
    return std::make_unique<CountingDevice>();
}

void Window::Present() {
    if (!_graphics) return;
    // The device finishes its frame before the buffers are swapped. There may be no device yet, or
    // none any more.
    if (GraphicsDevice* device = GraphicsDevice::Existing()) device->EndFrame();
    SDL_GL_SwapWindow(_window);
}

void Window::Update() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
    // Comes after the events, since these may change the screen size and the bars by which the
    // place is converted.
    SetTypingPlace(Device::Instance().typingPlace);
    ReadDevice();
    if (Device::Instance().screenMaySleep) {
        SDL_EnableScreenSaver();
    } else {
        SDL_DisableScreenSaver();
    }
}

bool Window::IsVisible() const {
    return !(SDL_GetWindowFlags(_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

void Window::Wait() {
    // With null the event stays in the queue, for the next Update() to take.
    SDL_WaitEvent(nullptr);
}

void Window::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
        case SDL_APP_TERMINATING:
            Device::Instance().wantsQuit = true;
            break;
        case SDL_APP_LOWMEMORY:
            Device::Instance().LowMemory();
            break;
        case SDL_APP_DIDENTERBACKGROUND:
            SetPaused(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            SetPaused(false);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) ReadScreen();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) SetFocused(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) SetFocused(false);
            break;
        case SDL_DISPLAYEVENT:
            ReadScreen();
            break;
        // Repeats from a key that is held down are posted as well.
        case SDL_KEYDOWN:
            Post({.kind = Kind::KeyDown, .key = KeyOf(event.key.keysym.scancode)});
            break;
        case SDL_KEYUP:
            Post({.kind = Kind::KeyUp, .key = KeyOf(event.key.keysym.scancode)});
            break;
        case SDL_TEXTINPUT:
            Post({.kind = Kind::Text, .text = event.text.text});
            break;
        case SDL_TEXTEDITING:
            Post({.kind = Kind::Composition, .text = event.edit.text});
            break;
        // The mouse acts as finger 0, and its moves are posted whether or not a button is down.
        case SDL_MOUSEMOTION:
            PostTouch(Kind::TouchMove, 0, FromMouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                PostTouch(event.type == SDL_MOUSEBUTTONDOWN ? Kind::TouchDown : Kind::TouchUp, 0,
                          FromMouse(event.button.x, event.button.y));
            }
            break;
        case SDL_MOUSEWHEEL:
            Post({.kind = Kind::Wheel, .turn = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            TakeFinger(event.tfinger);
            break;
    }
}

void Window::TakeFinger(const SDL_TouchFingerEvent& event) {
    // A finger keeps its place in the list as its number while it is down. A new one takes the
    // first free place, or a further one at the end. If fingers 0 and 1 are down and 0 is lifted,
    // the next becomes 0 while the other remains 1.
    auto place = std::find(_fingers.begin(), _fingers.end(), event.fingerId);
    if (place == _fingers.end()) place = std::find(_fingers.begin(), _fingers.end(), NoFinger);
    if (place == _fingers.end()) place = _fingers.insert(place, NoFinger);
    *place = event.type == SDL_FINGERUP ? NoFinger : event.fingerId;

    // SDL gives a finger's position as fractions of the window, hence the multiplication by its
    // size.
    Vector2 size = SizeInPixels();
    Kind kind = event.type == SDL_FINGERDOWN ? Kind::TouchDown
                : event.type == SDL_FINGERUP ? Kind::TouchUp
                                             : Kind::TouchMove;
    // A lifted finger has already freed its place, but `place` still tells its number.
    PostTouch(kind, static_cast<int>(place - _fingers.begin()), ToScreen({event.x * size.x, event.y * size.y}));
}

void Window::SetPaused(bool paused) {
    // A repeated event changes nothing, so the frame loop hears of real changes only.
    if (std::exchange(_paused, paused) == paused) return;
    FrameLoop::Pause(paused);
    // The system may end a program in the background without a word.
    if (Preferences* preferences = Preferences::Existing(); preferences && paused) preferences->Save();
}

void Window::SetFocused(bool focused) {
    if (!focused) {
        // Releases are not heard without the focus: neither the mouse's nor those of fingers.
        int fingers = std::max(1, static_cast<int>(_fingers.size()));
        // At least finger 0 is cancelled, because the mouse uses that number without having a
        // place in the list.
        for (int finger = 0; finger < fingers; ++finger) Post({.kind = Kind::TouchCancel, .finger = finger});
        _fingers.clear();
    }
    FrameLoop::Focus(focused);
}

void Window::ReadScreen() {
    Vector2 window = SizeInPixels();
    // A window of 900 x 1600 may have a screen about 675 high. Half of the remaining 925, rounded
    // down, makes bars of 462 and a screen of 676. A window that is wide enough gets 0.
    int barHeight = static_cast<int>(std::max(window.y - window.x / NarrowestAspect, 0.0f) / 2);
    Screen& screen = Device::Instance().screen;
    screen.width = static_cast<int>(window.x);
    screen.height = static_cast<int>(window.y) - 2 * barHeight;
    screen.barHeight = barHeight;
    screen.orientation =
        OrientationOf(SDL_GetDisplayOrientation(SDL_GetWindowDisplayIndex(_window)), window.x >= window.y);
    screen.safeArea = {0, 0, screen.Size().x, screen.Size().y};
}

void Window::ReadDevice() {
    // One reading runs at a time, and at least five seconds pass between the starts of two.
    if (_deviceReading.Running() || Clock::RealTime() < _nextDeviceReading) return;
    _nextDeviceReading = Clock::RealTime() + DeviceReadingInterval;
    _deviceReading = WorkerTask::Run([] {
        // The captures are evaluated on the worker, where a slow query does not hold up a frame.
        // The posted function merely stores the results.
        Answers::Post([network = Device::FindNetwork(), battery = ReadBattery()] {
            Device* device = Device::Existing();
            // The device may be gone by the time the answer arrives.
            if (!device) return;
            device->network = network;
            device->battery = battery;
        });
    });
}

void Window::SetTypingPlace(std::optional<Rect> place) {
    if (_typingPlace == place) return;
    if (place) {
        Vector2 unit = PixelsInUnit();
        const Screen& screen = Device::Instance().screen;
        // SDL wants the top left corner in window units. With a bar of 100 and a screen 600 high,
        // a place at y 50 that is 30 high starts 100 + 600 - 50 - 30 = 620 pixels down, which is
        // 310 at two pixels to the unit.
        SDL_Rect inUnits{static_cast<int>(place->x / unit.x),
                         static_cast<int>((screen.barHeight + screen.height - place->y - place->height) / unit.y),
                         static_cast<int>(place->width / unit.x), static_cast<int>(place->height / unit.y)};
        SDL_SetTextInputRect(&inUnits);
    }
    // Going from one place to another only moves the rectangle; text input is not started anew.
    if (place && !_typingPlace) SDL_StartTextInput();
    if (!place) SDL_StopTextInput();
    _typingPlace = place;
}

Vector2 Window::FromMouse(int x, int y) const {
    Vector2 unit = PixelsInUnit();
    // Half a unit is added to aim at the middle of what the mouse points at: with two pixels to
    // the unit, 10 becomes 21.
    return ToScreen({(x + 0.5f) * unit.x, (y + 0.5f) * unit.y});
}

Vector2 Window::ToScreen(Vector2 inWindow) const {
    const Screen& screen = Device::Instance().screen;
    // With a bar of 100 and a screen 600 high, a point 150 below the window's top gets y 550. One
    // 50 below it gets 650, beyond the screen's height, which is how PostTouch() recognizes a bar.
    return {inWindow.x, screen.barHeight + screen.height - inWindow.y};
}

Vector2 Window::SizeInPixels() const {
    int width = 0;
    int height = 0;
    SDL_GetWindowSizeInPixels(_window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Vector2 Window::PixelsInUnit() const {
    int unitsWide = 0;
    int unitsHigh = 0;
    SDL_GetWindowSize(_window, &unitsWide, &unitsHigh);
    Vector2 pixels = SizeInPixels();
    // On dense displays a unit has more than one pixel. The 1 prevents a division by zero for a
    // window without a size.
    return {pixels.x / std::max(unitsWide, 1), pixels.y / std::max(unitsHigh, 1)};
}

}
