/*
 * Plays a user at a text field: key, text and composition events are queued in the input, a frame
 * is run, and then the field's text, its focus and the strings its events reported are compared.
 * The helpers differ in whether they run a frame, which decides what falls into the same one.
 * Typing reaches the field only once it has the focus, so the tests click it or call TakeFocus and
 * run a frame first.
 */
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "tests/engine/ui/PlayedInterface.h"

namespace engine {
namespace {

using testing::ElementsAre;

class InputFieldTest : public PlayedInterface {
protected:
    // An ended text is recorded with a dot after it, so that one list keeps both events apart and
    // in order: "abc" is a change, "abc." an end.
    InputFieldTest() {
        field->Changed.Add([this](const std::string& text) { heard.push_back(text); });
        field->Ended.Add([this](const std::string& text) { heard.push_back(text + "."); });
    }

    void Post(Key key) { input.Post({.kind = Kind::KeyDown, .key = key}); }
    // With the keys that are held meanwhile. All of it happens within one frame.
    void Strike(const std::vector<Key>& keys) {
        for (Key key : keys) Post(key);
        for (Key key : keys) input.Post({.kind = Kind::KeyUp, .key = key});
        run.Step();
    }
    void Type(std::string_view text, Kind kind = Kind::Text) {
        input.Post({.kind = kind, .text = std::string(text)});
        run.Step();
    }
    void Compose(std::string_view text) { Type(text, Kind::Composition); }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
    Ref<InputField> field = Add<InputField>({0, 0, 200, 40});
};

constexpr Key Shift = Key::LeftShift;
constexpr Key Control = Key::LeftControl;

TEST_F(InputFieldTest, ThePlayerWritesWhileTheFieldHasTheFocus) {
    Type("lost");
    Click({100, 20});
    EXPECT_TRUE(field->HasFocus());
    Type("a");
    Type("b");
    EXPECT_TRUE(device.typingPlace);
    // What is typed before a press in the same frame is not lost.
    input.Post({.kind = Kind::Text, .text = "c"});
    // Shares its frame with the c queued above: the letter is taken first, giving "abc", and the
    // press outside the field then ends it, giving "abc.".
    Press({500, 500});
    EXPECT_THAT(Heard(), ElementsAre("a", "ab", "abc", "abc."));
    EXPECT_FALSE(device.typingPlace);
    Type("lost");
    EXPECT_EQ(field->Text(), "abc");

    field->SetText("abc");
    field->SetText("new");
    field->SetTextSilently("newer");
    EXPECT_THAT(Heard(), ElementsAre("new"));

    field->TakeFocus();
    run.Step();
    field->Object().SetActive(false);
    EXPECT_THAT(Heard(), ElementsAre("newer."));
    field->TakeFocus();
    EXPECT_FALSE(field->HasFocus());
}

TEST_F(InputFieldTest, AChatLineIsSentAndTheNextOneBegins) {
    std::vector<std::string> sent;
    field->Ended.Add([&](const std::string& text) {
        // Ended also comes when a press elsewhere takes the focus, as with "three" below. Only the
        // submit key may send the line, clear it and take the focus again from within the event.
        if (!field->keyboard.done || !input.SubmitWentDown()) return;
        sent.push_back(text);
        field->SetText("");
        field->TakeFocus();
    });
    field->TakeFocus();
    run.Step();
    Type("one");
    Post(Key::Return);
    input.Post({.kind = Kind::Text, .text = "two"});
    run.Step();
    EXPECT_EQ(field->Text(), "two");
    // The key is still held.
    Strike({Key::Return});
    // The repeated press did not count as going down, so nothing was sent. That strike ended with
    // a release, so the next one sends "two".
    EXPECT_TRUE(field->HasFocus());
    Strike({Key::Return});

    EXPECT_TRUE(device.typingPlace) << "keys would be lost while the input method begins anew";

    // The syllable that is still being composed belongs to the line. The input method sends it after the key: in the
    // same frame, or later.
    for (bool isLate : {false, true}) {
        Type("안");
        Compose("녕");
        Post(Key::Return);
        // Without this release the Return of the second round would count as still held and send
        // nothing.
        input.Post({.kind = Kind::KeyUp, .key = Key::Return});
        if (isLate) run.Step();
        input.Post({.kind = Kind::Composition});
        // The syllable already went out with the line when Return ended it, so its later arrival
        // is dropped instead of opening the next line.
        Type("녕");
        EXPECT_EQ(field->Text(), "");
    }
    Type("three");
    Press({500, 500});
    EXPECT_THAT(sent, ElementsAre("one", "two", "안녕", "안녕"));
    EXPECT_EQ(field->Text(), "three");
    EXPECT_FALSE(field->HasFocus());
}

TEST_F(InputFieldTest, KeysEditTheText) {
    struct {
        std::string_view text;
        // Each inner list is one strike of keys held together. In the fourth case Home and then
        // Shift with Right select the a, Control with X leaves "bc", and End and Control with V
        // give "bca".
        std::vector<std::vector<Key>> strikes;
        std::string_view result;
    } cases[] = {
        {"abc", {{Key::Backspace}, {Key::Left}, {Key::Delete}}, "a"},
        {"abc", {{Key::Home}, {Key::Delete}, {Key::Backspace}, {Key::Right}, {Key::Backspace}}, "c"},
        {"abc", {{Control, Key::A}, {Key::Left}, {Key::Delete}}, "bc"},
        {"abc", {{Key::Home}, {Shift, Key::Right}, {Control, Key::X}, {Key::End}, {Control, Key::V}}, "bca"},
        {"abc", {{Key::Left}, {Shift, Key::Home}, {Control, Key::C}, {Control, Key::V}, {Control, Key::V}}, "ababc"},
        // Letters go as a whole: a Korean syllable, also one that is written sign by sign, and a pair of units.
        {"한국", {{Key::Backspace}}, "한"},
        {"a\u1100\u1161\u11A8", {{Key::Left}, {Key::Delete}}, "a"},
        {"a\U0001F600", {{Shift, Key::Left}, {Key::Delete}}, "a"},
    };
    for (auto& test : cases) {
        field->SetText(test.text);
        field->TakeFocus();
        run.Step();
        for (auto& strike : test.strikes) Strike(strike);
        EXPECT_EQ(field->Text(), test.result) << test.text;
        field->DropFocus();
    }
}

TEST_F(InputFieldTest, BlanksAroundAnEndedTextAreTrimmed) {
    field->trimmed = true;
    field->TakeFocus();
    run.Step();
    Type(" two");
    Type(" words ");
    // Blanks stay while the player writes. Dropping the focus trims them, which is a change of its
    // own and is heard before the end.
    field->DropFocus();
    EXPECT_THAT(Heard(), ElementsAre(" two", " two words ", "two words", "two words."));
}

TEST_F(InputFieldTest, ItTakesOnlyWhatItIsFor) {
    // What does not fit is dropped letter by letter and the rest kept: a minus counts only in
    // front, so "-1-2.a3" becomes "-123".
    struct {
        TextContent content;
        std::string_view typed;
        std::string_view result;
    } cases[] = {
        {TextContent::Any, "a\n\tb 한", "ab 한"},
        {TextContent::WholeNumber, "-1-2.a3", "-123"},
        {TextContent::DecimalNumber, "1.2.3", "1.23"},
        {TextContent::LettersAndDigits, "a-1 한", "a1"},
    };
    for (auto& test : cases) {
        field->content = test.content;
        field->SetText("");
        field->TakeFocus();
        run.Step();
        Type(test.typed);
        EXPECT_EQ(field->Text(), test.result);
        field->DropFocus();
    }

    field->content = TextContent::Any;
    field->characterLimit = 4;
    field->filter = [](const std::string& text, size_t position, char32_t letter) -> char32_t {
        // The text is a one-byte "1" and then é in two bytes each, so five bytes mean position 3.
        // The sum cannot give 0, so this would also fail if SetText asked the filter about a first
        // letter.
        EXPECT_EQ(position, 1 + (text.size() - 1) / 2);
        return letter == 'x' ? 0 : letter == U'\U0001F600' ? letter : U'é';
    };
    field->SetText("abcde");
    field->SetText("1");
    field->TakeFocus();
    run.Step();
    Type("xaxb\U0001F600c");
    // Each x is refused, and a and b become é. With three of four places taken, the sign that
    // needs two units does not fit, and the c after it is not taken either.
    EXPECT_EQ(field->Text(), "1éé");
}

TEST_F(InputFieldTest, WhatIsBeingComposedIsShownAndNeverLost) {
    Ref<InputField> other = Add<InputField>({300, 0, 200, 40});
    field->TakeFocus();
    run.Step();
    Type("a");
    Compose("ㅎ");
    Compose("한");
    EXPECT_EQ(field->Text(), "a");
    EXPECT_EQ(field->label->Text(), "a한");
    // These keys are the input method's.
    Strike({Key::Backspace});
    Type("한");
    Compose("글");
    EXPECT_EQ(field->Text(), "a한");

    Press({400, 20});
    EXPECT_EQ(field->Text(), "a한글");
    // The system is told to begin anew, and may still send the rest.
    EXPECT_FALSE(device.typingPlace);
    Type("글");
    EXPECT_TRUE(device.typingPlace);
    // The late syllable is swallowed, not written into the field that now has the focus. The same
    // one composed anew is taken, as the last check shows.
    EXPECT_EQ(other->Text(), "");
    Compose("글");
    Type("글");
    EXPECT_EQ(other->Text(), "글");
}

TEST_F(InputFieldTest, ALongTextScrollsAndIsSelectedByMouse) {
    auto placeOf = [&](size_t position) {
        Rect caret = field->label->Placed().CaretAt(position);
        Vector3 place = field->label->Object().World().Point({caret.x, caret.y + caret.height / 2, 0});
        return Vector2{place.x, place.y};
    };
    field->SetText(std::string(100, 'a'));
    run.Step();
    EXPECT_EQ(placeOf(0).x, 10);
    field->TakeFocus();
    run.Step();
    EXPECT_GT(placeOf(100).x, 170);
    EXPECT_LE(placeOf(100).x, 190);
    // Dragging from 98 back to 96 selects two letters, which the b replaces, so two of the hundred
    // remain behind it.
    Press(placeOf(98));
    Move(placeOf(96));
    Release(placeOf(96));
    Type("b");
    EXPECT_EQ(field->Text(), std::string(96, 'a') + "baa");

    field->SetText("short");
    run.Step();
    EXPECT_EQ(placeOf(0).x, 10);
}

TEST_F(InputFieldTest, SeveralLines) {
    field->multiline = true;
    field->TakeFocus();
    run.Step();
    Type("ab");
    Strike({Key::Return});
    Type("cd");
    Strike({Key::Up});
    Strike({Key::Home});
    Type("1");
    Strike({Key::Down});
    Strike({Key::End});
    Type("2");
    EXPECT_EQ(field->Text(), "1ab\ncd2");
}

}
}
