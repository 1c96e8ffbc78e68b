/*
 * Lets the player edit a text with the input events of each frame and shows the result in a label.
 * Events are taken late in the frame, or sooner when a press or the end of the editing needs the
 * text to be current; a count of those already taken keeps any from being handled twice. Typing,
 * erasing and moving the caret work on a copy of the edit, which then replaces the old one in a
 * single place that also reports changes. The label is brought up to date only when it is asked
 * for.
 */
#include "engine/ui/InputField.h"

#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/WrittenText.h"

namespace engine {

REGISTER_KIND(InputField);

namespace {

// Of a text without a limit of its own: what is pasted may be of any length.
constexpr size_t MostUnits = 10'000;
// Beyond the end of any line.
constexpr float Far = 1e6f;

bool IsDigit(char32_t letter) {
    return letter >= '0' && letter <= '9';
}
bool IsLatin(char32_t letter) {
    return (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z');
}

// Whether a letter keeps a text a number, or the beginning of one.
bool FitsNumber(const TextEdit& edit, char32_t letter, bool whole) {
    const std::u16string& units = edit.Units();
    // Nothing may come before the sign. The selection has already been removed from this edit, so
    // typing over a selected -5 can begin with a new sign.
    if (edit.Caret() == 0 && units.starts_with(u'-')) return false;
    if (letter == '-') return edit.Caret() == 0;
    return IsDigit(letter) || (letter == '.' && !whole && units.find(u'.') == std::u16string::npos);
}

}

void InputField::SetText(std::string_view text) {
    // An equal text also leaves the caret alone, and ends the round when a listener of Changed
    // sets the same text again.
    if (_text == text) return;
    SetTextSilently(text);
    // Listeners get a copy, since one of them may set the text while the others still read it.
    Changed(std::string(_text));
}

void InputField::SetTextSilently(std::string_view text) {
    _text = text;
    _edit = TextEdit(text);
    _stale = true;
}

bool InputField::IsTyping() {
    const Ref<SceneObject>& selected = PointerEvents::Instance().Selected();
    return selected && selected->Get<InputField>();
}

void InputField::TakeFocus() {
    if (IsInteractable() && IsActiveAndEnabled()) PointerEvents::Instance().Select(&Object());
}

void InputField::DropFocus() {
    if (_focused) PointerEvents::Instance().Select(nullptr);
}

void InputField::OnPress(PointerEvent& event) {
    Control::OnPress(event);
    if (!_focused) return;
    // What was typed or composed before the press belongs at the old caret, so it is written
    // before the caret moves.
    TakeTyped();
    EndComposition();
    const Input& input = Input::Instance();
    MoveCaret(Shown().PositionAt(event.position), input.IsHeld(Key::LeftShift) || input.IsHeld(Key::RightShift));
}

void InputField::OnBeforeDrag(PointerEvent& event) {
    event.dragsAtOnce = true;
}

void InputField::OnDrag(PointerEvent& event) {
    if (_focused) MoveCaret(Shown().PositionAt(event.position), true);
}

void InputField::OnSelected() {
    Control::OnSelected();
    if (!IsInteractable()) return;
    _focused = true;
    keyboard.done = false;
    if (_frame != Clock::Frame()) {
        // What has come before was meant for something else.
        _frame = Clock::Frame();
        _taken = Input::Instance().Events().size();
    }
    MoveCaret(_edit.Units().size(), false);
}

void InputField::OnDeselected() {
    Control::OnDeselected();
    EndEdit();
}

void InputField::OnEarlyFrame() {
    // It ends the typing, or what the input method is composing, and closes no window.
    if (_focused) Input::Instance().TakeKey(Key::Escape);
}

void InputField::OnLateFrame() {
    TakeTyped();
    // Fetched even without the focus, so that a text set by code reaches the label.
    WrittenText& shown = Shown();
    if (!_focused) return;
    // Visible for the first half of each second since the last change: at 2.3 seconds it shows, at
    // 2.7 it does not. Moving or typing therefore makes it appear at once.
    shown.ShowCaret(std::fmod(Clock::RealTime() - _lastChange, 1) < 0.5);
    // For a frame nobody is typing, which resets the input method.
    if (Input::Instance().HasFinishedComposition()) return;
    Device::Instance().typingPlace = shown.CaretPlace();
}

void InputField::OnDisabled() {
    EndEdit();
    Control::OnDisabled();
}

void InputField::TakeTyped() {
    if (std::exchange(_frame, Clock::Frame()) != Clock::Frame()) _taken = 0;
    const std::vector<InputEvent>& events = Input::Instance().Events();
    // Tested again for each event, because the one before may have submitted the text or dropped
    // the focus, and the rest is then not for this field.
    while (_focused && !keyboard.done && _taken < events.size()) {
        try {
            // Counted before it is handled. An event that throws is not repeated, and when
            // handling it ends the edit, the nested call goes on with the next one.
            Take(events[_taken++]);
        } catch (...) {
            Log::CurrentException("what follows the typing into " + Object().Name());
        }
    }
}

void InputField::Take(const InputEvent& event) {
    // EndComposition has already written this text itself, so taking the event too would insert it
    // twice.
    if (Input::Instance().IsFinishedComposition(event)) return;
    switch (event.kind) {
        case InputEvent::Kind::Text:
            _composition.clear();
            Write(event.text);
            break;
        case InputEvent::Kind::Composition:
            _composition = event.text;
            _stale = true;
            break;
        case InputEvent::Kind::KeyDown:
            TakeKey(event);
            break;
        default:
            break;
    }
}

void InputField::TakeKey(const InputEvent& event) {
    if (event.key == Key::Return || event.key == Key::KeypadEnter) {
        EndComposition();
        if (multiline) return Write("\n");
        // A key that is held comes again and again.
        if (!Input::Instance().WentDown(event.key)) return;
        // Set before the focus goes, so that listeners of Ended can tell a submission and EndEdit
        // takes no further events.
        keyboard.done = true;
        return DropFocus();
    }
    // All others belong to the input method while it is composing.
    if (!_composition.empty()) return;
    if (event.control) return TakeShortcut(event.key);
    size_t caret = _edit.Caret();
    // Without shift, an arrow leaves the selection at its edge instead of moving by a letter: from
    // a selection of 2 to 5, left goes to 2 and right to 5.
    bool leavesSelection = !event.shift && _edit.Start() != _edit.End();
    switch (event.key) {
        case Key::Left:
            return MoveCaret(leavesSelection ? _edit.Start() : _edit.Before(caret), event.shift);
        case Key::Right:
            return MoveCaret(leavesSelection ? _edit.End() : _edit.After(caret), event.shift);
        case Key::Up:
            return MoveCaret(Shown().PositionBeside(caret, {0, Shown().LineHeight()}), event.shift);
        case Key::Down:
            return MoveCaret(Shown().PositionBeside(caret, {0, -Shown().LineHeight()}), event.shift);
        case Key::Home:
            return MoveCaret(Shown().PositionBeside(caret, {-Far, 0}), event.shift);
        case Key::End:
            return MoveCaret(Shown().PositionBeside(caret, {Far, 0}), event.shift);
        case Key::Backspace:
            return Erase(_edit.Before(caret));
        case Key::Delete:
            return Erase(_edit.After(caret));
        case Key::Escape:
            return DropFocus();
        default:
            return;
    }
}

void InputField::TakeShortcut(Key key) {
    if (key == Key::A) {
        MoveCaret(0, false);
        MoveCaret(_edit.Units().size(), true);
    } else if (key == Key::V) {
        // Pasted text passes the same checks and limit as typed text.
        Write(Device::Instance().readClipboard());
    } else if ((key == Key::C || key == Key::X) && _edit.Start() != _edit.End() && content != TextContent::Password) {
        Device::Instance().writeClipboard(_edit.Selected());
        if (key == Key::X) Erase(_edit.Caret());
    }
}

void InputField::EndEdit() {
    TakeTyped();
    // Ended is raised once per focus, even if the events just taken have already ended the edit
    // through a nested call.
    if (!std::exchange(_focused, false)) return;
    _stale = true;
    Device::Instance().typingPlace.reset();
    EndComposition();
    // Comes after the composition is written, so that its blanks are trimmed too, and raises
    // Changed before Ended.
    if (trimmed) SetText(std::string(Trim(_text)));
    Ended(std::string(_text));
}

void InputField::EndComposition() {
    if (_composition.empty()) return;
    // Emptied before it is written, since a listener of Changed may lead back here and must find
    // nothing left to commit.
    std::string composed = std::exchange(_composition, {});
    Input::Instance().FinishComposition(composed);
    Device::Instance().typingPlace.reset();
    Write(composed);
}

void InputField::MoveCaret(size_t position, bool selecting) {
    TextEdit edit = _edit;
    selecting ? edit.SelectTo(position) : edit.MoveTo(position);
    Apply(std::move(edit));
}

void InputField::Erase(size_t position) {
    TextEdit edit = _edit;
    // Inserting nothing deletes the selection, so without one the stretch up to the position is
    // selected first.
    if (edit.Start() == edit.End()) edit.SelectTo(position);
    edit.Insert({});
    Apply(std::move(edit));
}

void InputField::Write(std::string_view typed) {
    Apply(With(typed));
}

void InputField::Apply(TextEdit edit) {
    bool changed = edit.Units() != _edit.Units();
    _edit = std::move(edit);
    _stale = true;
    _lastChange = Clock::RealTime();
    // A mere move of the caret refreshes the display and the blinking but is not reported.
    if (!changed) return;
    _text = _edit.Text();
    Changed(std::string(_text));
}

TextEdit InputField::With(std::string_view typed) const {
    TextEdit edit = _edit;
    edit.Insert({});
    bool accepted = false;
    size_t most = characterLimit > 0 ? static_cast<size_t>(characterLimit) : MostUnits;
    while (!typed.empty()) {
        char32_t letter = TakeLetter(typed);
        // A refused letter is skipped and the rest still counts: pasting 1a2 into an empty field
        // for whole numbers gives 12.
        if (!Allows(edit, letter)) continue;
        if (filter) letter = filter(edit.Text(), edit.Caret(), letter);
        if (letter == 0) continue;
        std::string written;
        AppendLetter(written, letter);
        std::u16string units = ToUtf16(written);
        // Letters are added whole or not at all. With one unit left, a letter that needs two ends
        // the input.
        if (edit.Units().size() + units.size() > most) break;
        edit.Insert(units);
        accepted = true;
    }
    // If nothing was accepted, the old edit is returned with its selection, so a refused key
    // deletes nothing.
    return accepted ? edit : _edit;
}

bool InputField::Allows(const TextEdit& edit, char32_t letter) const {
    if (letter == '\n') return multiline;
    if (letter < ' ' || letter == 0x7F) return false;
    switch (content) {
        case TextContent::WholeNumber:
            return FitsNumber(edit, letter, true);
        case TextContent::DecimalNumber:
            return FitsNumber(edit, letter, false);
        case TextContent::LettersAndDigits:
            return IsLatin(letter) || IsDigit(letter);
        case TextContent::Name:
            return IsLatin(letter) || letter > 0x7F || letter == ' ' || letter == '-' || letter == '\'';
        default:
            return true;
    }
}

Ref<Label> InputField::FindLabel() {
    for (const Ref<Label>& found : Object().FindAll<Label>(Search::WithInactive)) {
        // The placeholder may be a label below the field as well and must not be taken for the
        // text.
        if (found != placeholder && &found->Object() != &Object()) return found;
    }
    Ref<Label> added = SceneObject::Create("text", &Object())->Add<Label>();
    added->Element().SetAnchor(Anchor::Fill);
    added->Element().SetMargins({10, 0, 10, 0});
    added->SetAlignment(multiline ? Alignment::TopLeft : Alignment::Left);
    return added;
}

WrittenText& InputField::Shown() {
    if (_stale || !_written) Show();
    return *_written;
}

void InputField::Show() {
    _stale = false;
    if (!label) label = FindLabel();
    // Otherwise typed tags could be read as formatting instead of being shown.
    label->SetMarkup(false);
    label->SetWrap(multiline);
    _written = WrittenText::Of(*label);
    _written->SetColor(selectionColor);
    if (!_focused) _written->ShowCaret(false);

    // The composition is shown as if it were typed, while the edit itself stays unchanged until it
    // is committed.
    TextEdit shown = _composition.empty() ? _edit : With(_composition);
    WrittenText::Marks marks;
    // The last range is the composition: begun at 3 with two units, it reaches from 3 to 5.
    // Without one it is empty.
    if (_focused) marks = {shown.Caret(), {shown.Start(), shown.End()}, {_edit.Start(), shown.Start()}};
    if (placeholder) placeholder->SetEnabled(shown.Units().empty());
    // One star for each UTF-16 unit, not for each letter, so that the marks still fit.
    _written->Show(content == TextContent::Password ? std::string(shown.Units().size(), '*') : shown.Text(), marks);
}

}
