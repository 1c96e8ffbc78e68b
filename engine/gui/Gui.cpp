/*
 * Runs Dear ImGui within the engine's frame loop. One phase takes the keyboard while the player
 * types, the layout phase builds a whole library frame from the subscribers, and the drawing phase
 * hands the result to the graphics device. Widgets record their areas and texts in lists that are
 * swapped in only when the frame is complete, so hit tests and searches see the latest finished
 * frame. The library counts y from the top and the engine from the bottom, hence the many flips.
 */
#include "engine/gui/Gui.h"

#include <algorithm>
#include <cfloat>
#include <utility>

#include <imgui.h>
#include <imgui_internal.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/gui/GuiFonts.h"
#include "engine/gui/GuiPicture.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/FrameLoop.h"

namespace engine {
namespace {

// The library looks up its own keys through `KeyMap`, which holds indices into `KeysDown`. Those
// indices are the engine's key values here.
constexpr std::pair<int, Key> KeyNumbers[] = {
    {ImGuiKey_Tab, Key::Tab},
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_UpArrow, Key::Up},
    {ImGuiKey_DownArrow, Key::Down},
    {ImGuiKey_PageUp, Key::PageUp},
    {ImGuiKey_PageDown, Key::PageDown},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Insert, Key::Insert},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Space, Key::Space},
    {ImGuiKey_Enter, Key::Return},
    {ImGuiKey_Escape, Key::Escape},
    {ImGuiKey_KeyPadEnter, Key::KeypadEnter},
    {ImGuiKey_A, Key::A},
    {ImGuiKey_C, Key::C},
    {ImGuiKey_V, Key::V},
    {ImGuiKey_X, Key::X},
    {ImGuiKey_Y, Key::Y},
    {ImGuiKey_Z, Key::Z},
};

const char* ReadClipboard(void*) {
    // Static, because the library gets only a pointer, which must outlive the call. The next call
    // overwrites it.
    static std::string text;
    text = Device::Instance().readClipboard();
    return text.c_str();
}

void WriteClipboard(void*, const char* text) {
    Device::Instance().writeClipboard(text);
}

// Needs a running library. On a screen 600 high, a caret 100 from the top gives a bottom edge of
// 600 - 100 - 20 = 480.
Rect CaretPlace() {
    constexpr float Width = 2;
    constexpr float Height = 20;
    ImVec2 corner = ImGui::GetCurrentContext()->PlatformImePos;
    return {corner.x, Device::Instance().screen.Size().y - corner.y - Height, Width, Height};
}

}

Gui::Gui(FontFiles files) : _files(std::move(files)) {
    PointerEvents& pointers = PointerEvents::Instance();
    // The former test is moved into the new one, so points that no widget covers still reach
    // whatever was asked before.
    pointers.hitTest = [this, behind = std::move(pointers.hitTest)](Vector2 point) {
        return Covers(point) ? Cover() : behind ? behind(point) : Ref<SceneObject>();
    };
    _input = FrameLoop::At(Phase::Input).Subscribe([this] {
        if (_isTyping) _keyboard = Input::Instance().TakeKeyboard();
    });
    _layout = FrameLoop::At(Phase::Layout).Subscribe([this] { RunFrame(); });
    _drawing = FrameLoop::At(Phase::Drawing).Subscribe([this] {
        if (_isShown) _picture->Draw();
    });
}

Gui::~Gui() {
    // `_fonts` is set only by Start, so it also tells whether there is a context to destroy.
    if (_fonts) ImGui::DestroyContext();
}

Subscription Gui::Draw(std::function<void()> draw) {
    return Existing() ? Existing()->_draw.Subscribe(std::move(draw)) : Subscription();
}

bool Gui::Covers(Vector2 screenPoint) const {
    Vector2 fromTop{screenPoint.x, Device::Instance().screen.Size().y - screenPoint.y};
    return std::ranges::any_of(_covered, [&](Rect area) { return area.Contains(fromTop); });
}

Ref<SceneObject> Gui::Cover() {
    if (!_cover) {
        _cover = SceneObject::Create("Gui");
        _cover->Survive();
    }
    return _cover;
}

// Runs in the first frame that has a subscriber. The context must come first, as the style and the
// fonts belong to it.
void Gui::Start() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Keeps the library from saving window places to a file.
    io.IniFilename = nullptr;
    // Lets one list exceed what 16-bit indices can reach; GuiPicture::Draw adds the offsets in
    // return.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    io.GetClipboardTextFn = ReadClipboard;
    io.SetClipboardTextFn = WriteClipboard;
    for (auto [number, key] : KeyNumbers) io.KeyMap[number] = static_cast<int>(key);
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowRounding = 4;
    style.WindowPadding = {4, 4};
    style.WindowMinSize = {1, 1};
    style.ItemSpacing = {4, 3};
    const ImVec4 grey{0.3f, 0.3f, 0.3f, 1};
    const ImVec4 lightGrey{0.4f, 0.4f, 0.4f, 1};
    style.Colors[ImGuiCol_PopupBg] = {0.16f, 0.16f, 0.16f, 1};
    style.Colors[ImGuiCol_Button] = style.Colors[ImGuiCol_Header] = grey;
    style.Colors[ImGuiCol_ButtonHovered] = style.Colors[ImGuiCol_HeaderHovered] = lightGrey;
    style.Colors[ImGuiCol_SliderGrab] = style.Colors[ImGuiCol_SliderGrabActive] = {0.6f, 0.6f, 0.6f, 1};
    const Content& content = Content::Instance();
    _fonts = std::make_unique<GuiFonts>(content.FindBuiltIn(_files.regular), content.FindBuiltIn(_files.bold),
                                        content.FindBuiltIn(_files.fallback));
    _picture = std::make_unique<GuiPicture>();
}

void Gui::RunFrame() {
    _isShown = !_draw.Empty();
    _covering.clear();
    _showing.clear();
    // Owns the previous frame's textures until this method returns, so none of them is freed by
    // this frame's changes before the new one is built.
    std::vector<std::shared_ptr<Texture>> lastTextures;
    if (_picture) lastTextures = _picture->TakeTextures();
    if (_isShown) {
        if (!_fonts) Start();
        // Must come before NewFrame: the atlas may not change during a frame, and the font texture
        // must be known to the picture for its commands to be drawn.
        _fonts->Update();
        _picture->Use(_fonts->GetTexture());
        PassInput();
        ImGui::NewFrame();
        _draw.CallEach([] { Log::CurrentException("a developers' tool"); });
        ImGui::Render();
    }
    // With nothing shown, both new lists are empty, so the Gui covers nothing and Find finds
    // nothing.
    std::swap(_covered, _covering);
    std::swap(_shown, _showing);
    // `_isShown` is tested first because without it there may be no context to ask.
    bool wasTyping = std::exchange(_isTyping, _isShown && ImGui::GetIO().WantTextInput);
    if (_isTyping) {
        Device::Instance().typingPlace = CaretPlace();
    } else if (wasTyping) {
        Device::Instance().typingPlace.reset();
    }
}

void Gui::PassInput() {
    ImGuiIO& io = ImGui::GetIO();
    const Input& input = Input::Instance();
    Vector2 screen = Device::Instance().screen.Size();
    io.DisplaySize = {screen.x, screen.y};
    // The library demands a time above zero, even if two frames share one clock reading.
    io.DeltaTime = std::max(Clock::UnscaledFrameTime(), 0.0001f);
    // Qualified, since Gui has a `Touch` of its own.
    const engine::Touch* touch = FindTouch();
    Vector2 pointer = touch ? touch->position : input.PointerPosition();
    // A finger that the system has taken away presses nothing.
    bool isThere = touch ? touch->phase != TouchPhase::Cancelled : input.HasMouse() || !input.Touches().empty();
    // The library takes -FLT_MAX as no pointer at all, so nothing is hovered.
    io.MousePos = isThere ? ImVec2(pointer.x, screen.y - pointer.y) : ImVec2(-FLT_MAX, -FLT_MAX);
    // A press elsewhere ends the typing.
    io.MouseDown[0] = touch ? !touch->IsOver() : input.PointerWentDown();
    // Several turns in one frame add up. Turns elsewhere are left to the game.
    for (const InputEvent& event : input.Events()) {
        if (event.kind != InputEvent::Kind::Wheel || !Covers(pointer)) continue;
        io.MouseWheel += event.turn.y;
        io.MouseWheelH -= event.turn.x;
    }
    PassKeyboard();
}

// A finger is adopted only if it begins on a covered place, then followed by its number wherever
// it goes. When finger 3 lifts, it is still returned once, so that the release is seen, but
// `_finger` is already NoFinger and the next frame can adopt another.
const engine::Touch* Gui::FindTouch() {
    const std::vector<engine::Touch>& touches = Input::Instance().Touches();
    auto touch = std::ranges::find(touches, _finger, &engine::Touch::finger);
    if (touch == touches.end()) {
        touch = std::ranges::find_if(touches, [this](const engine::Touch& each) {
            return each.phase == TouchPhase::Began && Covers(each.position);
        });
    }
    if (touch == touches.end()) return nullptr;
    _finger = touch->IsOver() ? NoFinger : touch->finger;
    return &*touch;
}

void Gui::PassKeyboard() {
    ImGuiIO& io = ImGui::GetIO();
    auto set = [&](Key key, bool isDown) {
        auto number = static_cast<size_t>(key);
        // Keys whose value lies beyond the library's array are dropped.
        if (number < std::size(io.KeysDown)) io.KeysDown[number] = isDown;
    };
    // Last frame's releases go first, so a key pressed again now ends up down. If A goes down and
    // up within one frame, it is down in this frame and up in the next.
    for (Key key : std::exchange(_releasedKeys, {})) set(key, false);
    // Emptied as it is read: it is refilled only while typing, and old events would otherwise be
    // passed again.
    for (const InputEvent& event : std::exchange(_keyboard, {})) {
        if (event.kind == InputEvent::Kind::KeyDown) set(event.key, true);
        if (event.kind == InputEvent::Kind::KeyUp) _releasedKeys.push_back(event.key);
        if (event.kind == InputEvent::Kind::Text) io.AddInputCharactersUTF8(event.text.c_str());
        io.KeyCtrl = event.control;
        io.KeyShift = event.shift;
    }
    // Nobody hears of later releases.
    if (!_isTyping) io.ClearInputKeys();
}

std::optional<Vector2> Gui::Find(std::string_view text, int index) {
    for (const Shown& shown : Instance()._shown) {
        // Only matching texts count down. With index 1, the first match is skipped and leaves 0,
        // and the second is returned.
        if (shown.text != text || index-- > 0) continue;
        float fromTop = shown.area.y + shown.area.height / 2;
        return Vector2{shown.area.x + shown.area.width / 2, Device::Instance().screen.Size().y - fromTop};
    }
    return std::nullopt;
}

std::string Gui::ShownTexts() {
    std::string texts;
    for (const Shown& shown : Instance()._shown) texts += shown.text + '\n';
    return texts;
}

void Gui::AddCover(Rect area) {
    // Takes effect for hit tests once RunFrame swaps the lists.
    Instance()._covering.push_back(area);
}

}
