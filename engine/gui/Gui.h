#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/gui/GuiStyle.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"

namespace engine {

class GuiFonts;
class GuiPicture;
class Texture;

// An immediate-mode GUI for developers' tools, over everything else on the screen. Who shows something draws it anew in
// each frame, for as long as the subscription lives:
//
//     _drawing = Gui::Draw([this] {
//         Gui::Window window("Wind", {10, 10, 300, 200});
//         Gui::Label("<b>Strength</b>");
//         if (Gui::Button("Calm")) _strength = 0;
//     });
//
// What it covers gets no touches, and while the player types into it, nobody else hears the keyboard. Texts may have
// markup (text/Markup.h).
//
// Rectangles are in pixels from the top left, of the screen or of the window that they are in, multiplied by the scale.
// Widgets stand below each other, or beside each other in a Row. Within one window, widgets of one text need an Id.
class Gui : public Module<Gui> {
public:
    // Of built-in files. What the first one lacks, the last one has.
    struct FontFiles {
        std::string regular = "Font/NanumSquareR";
        std::string bold = "Font/NanumSquareB";
        std::string fallback = "Font/NanumBarunGothic";
    };

    // The input, device and content modules must be constructed first, and so must the one that draws the UI.
    explicit Gui(FontFiles files);
    Gui() : Gui(FontFiles()) {}
    ~Gui();

    // Does nothing where no Gui runs.
    [[nodiscard]] static Subscription Draw(std::function<void()> draw);

    // For the widgets that follow, until its end; relative to the screen's pixels.
    class Scale {
    public:
        explicit Scale(float scale);
        ~Scale();

    private:
        float _before;
    };

    enum class WindowKind {
        // With a title, by which it is dragged.
        Titled,
        // Without one; it stays where it is.
        Fixed,
        // The same, but dragged by any place that has no widget.
        Loose,
    };

private:
    enum class Direction { Down, Right };
    // In which widgets follow each other, until its end.
    class Flow {
    public:
        explicit Flow(Direction direction);
        ~Flow();
        Flow(const Flow&) = delete;
        Flow& operator=(const Flow&) = delete;

    private:
        bool _wasRow;
    };

public:
    class Row {
    public:
        Row();
        ~Row();

    private:
        Flow _flow{Direction::Right};
    };
    // Within a row.
    class Column {
    public:
        Column();
        ~Column();

    private:
        Flow _flow{Direction::Down};
    };
    class Window {
    public:
        // One that can be dragged stays where the player has left it, until it is not drawn for a frame.
        Window(std::string_view title, Rect area, WindowKind kind = WindowKind::Titled, const GuiStyle& style = {});
        ~Window();

        Rect Area() const { return _area; }
        // Whether it was touched twice in a row.
        bool IsDoubleClicked() const;

    private:
        Flow _flow{Direction::Down};
        Rect _area;
    };
    // A place for widgets right on the screen; it covers only what they cover.
    class Overlay {
    public:
        Overlay();
        ~Overlay();

    private:
        Flow _flow{Direction::Down};
        bool _wasOverlay;
    };
    class Id {
    public:
        explicit Id(int number);
        explicit Id(const void* thing);
        explicit Id(std::string_view name);
        ~Id();
    };
    // A part of a window whose contents may be larger. A size of 0 is all that is left.
    class Scroll {
    public:
        // `position` is how far it is scrolled; the player changes it, by the wheel or a finger, and so may the caller.
        Scroll(std::string_view name, Vector2 size, Vector2& position, Color background = {0, 0, 0, 0});
        ~Scroll();

        // Of its view.
        Vector2 Size() const { return _size; }
        // Whether the finger that is down in it has gone more than ten units.
        bool IsDragged() const;

    private:
        Flow _flow{Direction::Down};
        Vector2& _position;
        Vector2 _size;
        // The finger came down on its contents.
        bool _isPressed = false;
    };

    // In units. A size of 0 is what the text needs.
    static void Label(std::string_view text, const GuiStyle& style = {}, Vector2 size = {});
    static bool Button(std::string_view text, const GuiStyle& style = ButtonStyle, Vector2 size = {});
    // True when it has changed.
    static bool Toggle(std::string_view text, bool& isOn, const GuiStyle& style = ButtonStyle, Vector2 size = {});
    static bool TextField(std::string_view name, std::string& text, const GuiStyle& style = FieldStyle,
                          Vector2 size = {100, 22});
    static bool Slider(std::string_view name, float& value, float lowest, float highest, Vector2 size = {100, 22});
    // A drop-down list.
    static bool Choice(std::string_view name, int& selected, std::span<const std::string> entries,
                       Vector2 size = {100, 22});
    static void Image(const std::shared_ptr<Texture>& texture, Vector2 size, Color tint = {});
    static bool ImageButton(std::string_view name, const std::shared_ptr<Texture>& texture, Vector2 size,
                            Color tint = {}, const GuiStyle& style = ButtonStyle);
    // A filled rectangle behind what follows; it takes no place.
    static void Fill(Rect area, Color color);

    // Where the next widget stands.
    static void MoveTo(Vector2 position);
    static Vector2 Position();
    static void Space(Vector2 size);
    // The widgets that follow in this row end at the window's right edge, if they are this wide together.
    static void AlignRight(float width);
    // What is left of the window, or of the row.
    static Vector2 SpaceLeft();
    static Vector2 Measure(std::string_view text, const GuiStyle& style = {});

    // Whether the widgets that follow react, until its end. Those that do not are paler.
    class Enabled {
    public:
        explicit Enabled(bool enabled);
        ~Enabled();

    private:
        bool _before;
    };
    static bool IsEnabled();

    static const GuiStyle ButtonStyle;
    static const GuiStyle FieldStyle;

    // For programs that play: the centre of the widget that shows this text, or has this name, on the screen; the
    // `index`-th of them in the order of drawing.
    static std::optional<Vector2> Find(std::string_view text, int index = 0);
    // All texts that are shown, a line each.
    static std::string ShownTexts();

private:
    struct Shown {
        std::string text;
        // From the top left of the screen, in pixels.
        Rect area;
    };
    enum class Touch { Ignored, Taken };

    bool Covers(Vector2 screenPoint) const;
    Ref<SceneObject> Cover();
    void Start();
    void RunFrame();
    void PassInput();
    // Of the finger that came down on it; the others may be busy in the game. Null for none.
    const engine::Touch* FindTouch();
    void PassKeyboard();

    // Of the latest widget.
    static void Note(std::string_view text, Touch touch);
    static void AddCover(Rect area);
    static bool PressButton(std::string_view text, const GuiStyle& style, Vector2 size, bool isOn);

    const FontFiles _files;
    std::unique_ptr<GuiFonts> _fonts;
    std::unique_ptr<GuiPicture> _picture;
    Event<> _draw;
    // Takes the touches in place of what lies behind.
    Ref<SceneObject> _cover;
    // Those of the latest frame, and of the one that is being drawn. From the top left, in pixels.
    std::vector<Rect> _covered;
    std::vector<Rect> _covering;
    std::vector<Shown> _shown;
    std::vector<Shown> _showing;
    std::vector<InputEvent> _keyboard;
    // Their release is passed on a frame later, or a quick stroke would never be seen.
    std::vector<Key> _releasedKeys;
    static constexpr int NoFinger = -1;
    int _finger = NoFinger;
    bool _isTyping = false;
    bool _isShown = false;
    Subscription _input;
    Subscription _layout;
    Subscription _drawing;
};

}
