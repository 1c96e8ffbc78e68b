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

// A phone's on-screen keyboard for a field. Elsewhere the physical keyboard stands in for it.
struct TouchKeyboard {
    // The player has submitted the text with it, rather than moving the focus away.
    bool done = false;
};

// An editable text field. It receives typed text while it has the focus, which is while PointerEvents has it selected.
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

    // Raised with the new text, whoever has changed it.
    Event<const std::string&> Changed;
    // The player has submitted the text or moved the focus away.
    Event<const std::string&> Ended;

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    void SetTextSilently(std::string_view text);

    // Whether any has the focus, so that keys mean nothing else.
    static bool IsTyping();
    bool HasFocus() const { return _focused; }
    void TakeFocus();
    void DropFocus();

    // What shows the text. Unless one is set it is the first one below the field, which gets one if there is none.
    Ref<Label> label;
    // Shown while there is no text.
    Ref<Graphic> placeholder;

    // What the player may type; code may set anything. The limit counts UTF-16 units; 0 is no limit.
    TextContent content = TextContent::Any;
    int characterLimit = 0;
    // Returns what to insert for a character that is typed at a position of the text, in UTF-16 units; 0 rejects it.
    std::function<char32_t(const std::string& text, size_t position, char32_t letter)> filter;
    // Whether the blanks around the text go when the player ends it. Phones add one behind a suggested word.
    bool trimmed = false;
    // Whether long lines are wrapped, and the return key begins a new one instead of submitting the text.
    bool multiline = false;

    Color selectionColor{0.3f, 0.5f, 1, 0.4f};
    TouchKeyboard keyboard;

    void OnPress(PointerEvent& event) override;
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelected() override;
    void OnDeselected() override;

protected:
    void OnEarlyFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    // No Ended event on quit: its listeners are being destroyed as well.
    void OnQuit() override { _focused = false; }

private:
    // Handles this frame's input events that have not been handled yet.
    void TakeTyped();
    void Take(const InputEvent& event);
    void TakeKey(const InputEvent& event);
    void TakeShortcut(Key key);
    void EndEdit();
    // Commits the IME composition as typed text, and resets the input method.
    void EndComposition();

    void MoveCaret(size_t position, bool selecting);
    // Deletes the selection, or else what lies between the caret and this position.
    void Erase(size_t position);
    void Write(std::string_view typed);
    void Apply(TextEdit edit);
    // The text as it is once this has been typed, as far as that is allowed.
    TextEdit With(std::string_view typed) const;
    bool Allows(const TextEdit& edit, char32_t letter) const;

    Ref<Label> FindLabel();
    // Brought up to date first.
    WrittenText& Shown();
    void Show();

    std::string _text;
    TextEdit _edit;
    // The IME composition, which replaces the selection.
    std::string _composition;
    Ref<WrittenText> _written;
    bool _focused = false;
    bool _stale = true;
    // The frame whose events are being handled, and how many of them have been.
    int64_t _frame = -1;
    size_t _taken = 0;
    double _lastChange = 0;
};

}
