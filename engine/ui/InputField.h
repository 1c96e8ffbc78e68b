#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/Key.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextEdit.h"

namespace engine {

struct InputEvent;
class Label;
class WrittenText;

DECLARE_ENUM(TextContent, int32_t, Any, WholeNumber, DecimalNumber, LettersAndDigits, Name, Password);

// The keyboard that a phone shows for a field. Elsewhere the keys of the real one count as its own.
struct TouchKeyboard {
    // The player has finished the text with it, rather than by turning to something else.
    bool done = false;
};

// A text that the player writes. It takes what is typed while it has the focus, which it has while PointerEvents holds
// it for selected: whoever uses keys for something else asks there whether the player is writing.
class InputField : public Control, public DragHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Control::Members(member);
        member("label", &InputField::label);
        member("placeholder", &InputField::placeholder);
        member("text", &InputField::Text, &InputField::SetText);
        member("content", &InputField::content);
        member("characterLimit", &InputField::characterLimit);
        member("multiline", &InputField::multiline);
        member("selectionColor", &InputField::selectionColor);
    }

    // Comes with the new text, whoever has changed it.
    Event<const std::string&> Changed;
    // The player has finished the text or turned to something else.
    Event<const std::string&> Ended;

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    void SetTextSilently(std::string_view text);

    bool HasFocus() const { return _focused; }
    void TakeFocus();
    void DropFocus();

    // What shows the text. Unless one is set it is the first one below the field, which gets one if there is none.
    Ref<Label> label;
    // Seen while there is no text.
    Ref<Graphic> placeholder;

    // What the player may write; code may write anything. The limit counts 16-bit units, 0 is none.
    TextContent content = TextContent::Any;
    int characterLimit = 0;
    // Answers what to write for a letter that is typed at a position of the text, in 16-bit units; 0 leaves it out.
    std::function<char32_t(const std::string& text, size_t position, char32_t letter)> filter;
    // Whether long lines are broken, and the return key begins a new one instead of finishing the text.
    bool multiline = false;

    Color selectionColor{0.3f, 0.5f, 1, 0.4f};
    TouchKeyboard keyboard;

    void OnPress(PointerEvent& event) override;
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelected() override;
    void OnDeselected() override;

protected:
    void OnLateFrame() override;
    void OnDisabled() override;
    // Those who would hear that the text is finished are going as well.
    void OnQuit() override { _focused = false; }

private:
    // What has come in this frame and has not been taken yet.
    void TakeTyped();
    void Take(const InputEvent& event);
    void TakeKey(const InputEvent& event);
    void TakeShortcut(Key key);
    void EndEdit();
    // What an input method is still composing counts as typed, and the method begins anew.
    void EndComposition();

    void MoveCaret(size_t position, bool selecting);
    // Takes away what is selected, or else what lies between the caret and this position.
    void Erase(size_t position);
    void Write(std::string_view typed);
    void Apply(TextEdit edit);
    // The text as it is once this has been typed, as far as that is allowed.
    TextEdit With(std::string_view typed) const;
    bool Allows(const TextEdit& edit, char32_t letter) const;

    Ref<Label> FindLabel();
    // As it stands now.
    WrittenText& Shown();
    void Show();

    std::string _text;
    TextEdit _edit;
    // What an input method is composing in the place of the selection.
    std::string _composition;
    Ref<WrittenText> _written;
    bool _focused = false;
    bool _stale = true;
    // The frame whose events are being taken, and how many of them have been.
    int64_t _frame = -1;
    size_t _taken = 0;
    // In this frame the system hears that nobody types, by which its input method begins anew.
    int64_t _interrupted = -1;
    double _lastChange = 0;
};

}
