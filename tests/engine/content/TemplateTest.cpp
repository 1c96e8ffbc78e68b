/*
 * Checks the text format from which trees of objects are made: indentation, kinds with their
 * values, references, templates and frames used in others, styles and key prefixes. A test writes
 * a text, makes an instance of it, and compares the tree in short form, the values and the log.
 * Mistakes in a line are logged with their place while the rest loads; a text that would grow
 * without bounds is refused as a whole. Label, Button and Shadow are small kinds that exist for
 * these tests.
 */
#include <gmock/gmock.h>

#include "engine/base/Format.h"
#include "engine/base/Layers.h"
#include "engine/content/Elements.h"
#include "engine/content/KeyPrefixes.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TemplateTest : public ContentWorld {
public:
    class Label : public Component {
    public:
        // The defaults differ from what the templates set, so a value that did not arrive can be
        // seen.
        std::string text = "none";
        float size = 10;
        Color color;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("text", &Label::text);
            member("size", &Label::size);
            member("color", &Label::color);
        }
    };

    // Only goes with others.
    class Shadow : public Component {};

    class Button : public Component {
    public:
        // A line that names such a kind gets none of the kinds its key prefix stands for. Shadow
        // lacks this, so naming it leaves them in place.
        static constexpr bool MakesElement = true;

        Color color;
        Ref<Label> label;
        std::vector<Ref<SceneObject>> targets;
        std::vector<Asset<FileContent>> files;
        // What the label read at the moment of creation, which shows whether it was filled in by
        // then.
        std::string asCreated;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("color", &Button::color);
            member("label", &Button::label);
            member("targets", &Button::targets);
            member("files", &Button::files);
        }

    protected:
        void OnCreated() override { asCreated = label ? label->text : "nothing"; }
    };

protected:
    Ref<SceneObject> Make(std::string_view text) {
        // The address is the same each time, which is why the problems below start with "window:"
        // and a line.
        Write("content/window", text);
        return Instance("window");
    }
};

REGISTER_KIND(TemplateTest::Label);
REGISTER_KIND(TemplateTest::Button);
REGISTER_KIND(TemplateTest::Shadow);

// The tree as "a(b c(d))".
std::string Shape(const Ref<SceneObject>& object) {
    std::string children;
    for (const Ref<SceneObject>& child : object->Children()) children += (children.empty() ? "" : " ") + Shape(child);
    // A "?" stands for an element without a name, so that "-" can be told from one that is
    // missing.
    std::string name = object->Name().empty() ? "?" : object->Name();
    return children.empty() ? name : name + "(" + children + ")";
}

}

TEST_F(TemplateTest, ElementsLieInTheOneAboveThatIsIndentedLess) {
    // The line with "..." goes on with the element above it. After "deep" at six blanks, "deeper"
    // at four goes back to the nearest line with less, the head at two, and so becomes a sibling
    // of "deep".
    Ref<SceneObject> window = Make(R"(
# A comment, then the window.
window layer=Monster
  "Bip001 Head" position=1,2,3 rotation=0,90,0
    ... scale=2,2,2 tag="Its head"
      deep active=false

    deeper layer=Character
      -
  last Label enabled=false
)");
    EXPECT_EQ(Shape(window), "window(Bip001 Head(deep deeper(?)) last)");
    Ref<SceneObject> head = window->Child("Bip001 Head");
    EXPECT_EQ(head->LocalPosition(), (Vector3{1, 2, 3}));
    EXPECT_EQ(head->LocalRotation(), Quaternion::Euler({0, 90, 0}));
    EXPECT_EQ(head->LocalScale(), (Vector3{2, 2, 2}));
    // A layer passes down to the elements below until one sets its own; a tag does not.
    EXPECT_EQ(head->Layer(), Layers::Index("Monster"));
    EXPECT_EQ(head->Tag(), "Its head");
    EXPECT_EQ(head->Child("deep")->Tag(), "");
    EXPECT_FALSE(head->Child("deep")->IsActiveSelf());
    EXPECT_EQ(head->Child("deeper")->Child(0)->Layer(), Layers::Index("Character"));
    EXPECT_FALSE(window->Child("last")->Get<Label>()->IsEnabled());
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(TemplateTest, AValueBelongsToTheNearestKindBeforeItThatHasIt) {
    // "text" stands before any kind and goes to the first one that has it, the first Label.
    // "size=2" follows Button, which has no size, so it goes back to that Label and replaces the
    // 1. The colour stops at Button, the nearest that has one.
    Ref<SceneObject> window =
        Make(R"(window text=early Label size=1 Button color=#FF0000 size=2 Label text="a \"b\"\n")");
    EXPECT_EQ(window->Get<Button>()->color, Color::FromBytes(255, 0, 0));
    std::vector<Ref<Label>> labels = window->FindAll<Label>();
    EXPECT_EQ(labels[0]->text, "early");
    EXPECT_EQ(labels[0]->size, 2);
    EXPECT_EQ(labels[0]->color, Color());
    EXPECT_EQ(labels[1]->text, "a \"b\"\n");
    EXPECT_EQ(labels[1]->size, 10);
}

TEST_F(TemplateTest, AllIsInPlaceBeforeTheFirstCallback) {
    Write("content/one", "1");
    Write("content/two", "2");
    // There are two titles. A name is looked up from the element that refers to it: the panel
    // finds its own "right" one, the window finds its child and reaches the other by a path.
    Ref<SceneObject> window = Make(R"(
window Button label=panel/title targets=title;window files=one;two
  title Label text=wrong
  panel Button label=title
    title Label text=right
)");
    // The title's line comes after the panel's, so the Button could read "right" only if all
    // values were set before the first OnCreated.
    EXPECT_EQ(window->Child("panel")->Get<Button>()->asCreated, "right");
    Ref<Button> button = window->Get<Button>();
    EXPECT_EQ(button->asCreated, "right");
    EXPECT_THAT(button->targets, ElementsAre(window->Child("title"), window));
    ASSERT_EQ(button->files.size(), 2u);
    EXPECT_EQ(button->files[1]->bytes, "2");
}

TEST_F(TemplateTest, TemplatesStandInOthers) {
    Write("content/card", "card Button label=name layer=Monster\n  name Label text=plain");
    Write("content/sign", "sign\n  board");
    // A use may rename the root, change its values and add kinds and elements; with "-" the root
    // keeps the name it has in its template.
    Ref<SceneObject> window = Make(R"(
window layer=UI
  first use=card color=#FF0000
    extra
  - use=card Label text=more
  - use=sign
)");
    EXPECT_EQ(Shape(window), "window(first(name extra) card(name) sign(board))");
    Ref<SceneObject> first = window->Child("first");
    EXPECT_EQ(first->Get<Button>()->color, Color::FromBytes(255, 0, 0));
    EXPECT_EQ(first->Get<Button>()->label, first->Child("name")->Get<Label>());
    // The layer set in the template wins over that of the window, while the sign sets none and
    // takes the window's.
    EXPECT_EQ(first->Layer(), Layers::Index("Monster"));
    EXPECT_EQ(window->Child("sign")->Child("board")->Layer(), Layers::Index("UI"));
    EXPECT_EQ(window->Child("card")->Get<Label>()->text, "more");

    // A template within itself ends after one step, as an element without name or content.
    Write("content/window", "window\n  - use=window\n");
    EXPECT_EQ(Shape(Instance("window")), "window(?)");
}

TEST_F(TemplateTest, AFrameTakesArgumentsAndKeys) {
    // A parameter can stand for a name, a value, a part of a text or a kind. The last "$" in
    // "$text, 5$" has no name behind it and stays as it is.
    Write("content/sign.frame", R"(
@parameters text size=20 labelKey=name closeKey=close shadow=
Sign Button label=$labelKey color=#FF0000
  $labelKey Label text="$text, 5$" size=$size $shadow
  $closeKey
    cross_$size
)");
    // The second use gives size twice, and the last one counts. An empty closeKey drops that
    // element with all below it, while "-" keeps it without a name. An empty size drops the value,
    // so the default of 10 holds, but inside a name it leaves just "cross_".
    Ref<SceneObject> window = Make(R"(
window
  - use=sign.frame text="Two words"
  own use=sign.frame text=$size size=1 size=30 labelKey=lblName closeKey= shadow=Shadow color=#00FF00 Label
  bare use=sign.frame text=x size= closeKey=-
)");
    EXPECT_EQ(Shape(window), "window(Sign(name close(cross_20)) own(lblName) bare(name ?(cross_)))");
    Ref<Button> plain = window->Child("Sign")->Get<Button>();
    EXPECT_EQ(plain->asCreated, "Two words, 5$");
    EXPECT_EQ(plain->label->size, 20);
    EXPECT_FALSE(plain->label->Object().Get<Shadow>());

    Ref<Button> own = window->Child("own")->Get<Button>();
    // An argument is not searched for parameters again, so "$size" arrives as plain text.
    EXPECT_EQ(own->asCreated, "$size, 5$");
    EXPECT_EQ(own->label->size, 30);
    EXPECT_TRUE(own->label->Object().Get<Shadow>());
    EXPECT_EQ(own->color, Color::FromBytes(0, 255, 0));
    // The size on this line was an argument of the frame, so the Label added beside it keeps its
    // default.
    EXPECT_EQ(own->Object().Get<Label>()->size, 10);
    EXPECT_EQ(window->Child("bare")->Get<Button>()->label->size, 10);
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(TemplateTest, TheLinesBelowAUseLandInTheFramesSlots) {
    Write("content/card", "card\n  face");
    // Lines below a use go to the slot without a name, those under "@foot" to the slot "foot". The
    // foot itself appears just when something lies in it; the body is there in any case.
    Write("content/box.frame", R"(
@parameters closeKey=close
Box
  $closeKey
  body
    @slot
  foot
    @slot foot
)");
    // The root's own name is a parameter here, so an empty one drops the whole use, with the lines
    // below it.
    Write("content/mark.frame", "@parameters markKey=mark\n$markKey\n  dot");
    // A frame built on another: it hands on closeKey and puts slots of its own into the slots of
    // the box.
    Write("content/question.frame", R"(
@parameters closeKey=close part=card
Question use=box.frame closeKey=$closeKey
  - use=$part
    @slot extra
  @foot
    @slot answers
)");
    // Two blocks for "@foot" join in their order, "y z". In the last case "b" finds no slot
    // without a name in question.frame, so it goes to the end of the root.
    for (auto [text, shape] : std::initializer_list<std::pair<const char*, const char*>>{
             {"a use=box.frame", "a(close body)"},
             {"a use=box.frame\n  @foot\n    y\n  b\n    c\n  @foot\n    z", "a(close body(b(c)) foot(y z))"},
             {"a use=box.frame\n  b use=box.frame closeKey=\n    c", "a(close body(b(body(c))))"},
             {"a\n  - use=mark.frame\n  - use=mark.frame markKey=\n    b\n  c", "a(mark(dot) c)"},
             {"a use=question.frame closeKey=", "a(body(card(face)))"},
             {"a use=question.frame part=box.frame\n  b\n  @answers\n    yes",
              "a(close body(Box(close body)) foot(yes) b)"},
         }) {
        EXPECT_EQ(Shape(Make(text)), shape) << text;
        run.Step();
    }
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(TemplateTest, AFaultyUseOfAFrameIsLoggedOnceWithItsLine) {
    Write("content/sign.frame", "@parameters size\nSign\n  name Label size=$size\n  @slot");
    Write("content/outer.frame", "Outer\n  - use=sign.frame size=big");
    Write("content/typo.frame", "Typo\n  name Label text=$txet");
    Write("content/foot.frame", "Foot\n  @slot foot");
    Write("content/hen.frame", "Hen\n  egg use=egg.frame");
    Write("content/egg.frame", "Egg\n  hen use=hen.frame");
    struct Case {
        const char* line;
        const char* shape;
        const char* problem;
    };
    // A problem inside a frame names the way to it, from the line of the use to the line in the
    // innermost frame. The faulty value or kind is left out, but the element stays, and what was
    // meant for a missing slot lands in the root. For the hen the circle ends at the second hen,
    // which stays empty.
    for (auto& [line, shape, problem] : std::initializer_list<Case>{
             {"b use=sign.frame", "a(b(name))", "window:2: sign.frame needs size="},
             {"b use=sign.frame size=1 sise=2", "a(b(name))", "window:2: sise cannot be 2"},
             {"b use=sign.frame size=big", "a(b(name))", "window:2: sign.frame:3: size cannot be big"},
             {"b use=outer.frame", "a(b(Sign(name)))", "window:2: outer.frame:2: sign.frame:3: size cannot be big"},
             {"b use=typo.frame", "a(b(name))", "window:2: typo.frame:2: no parameter txet"},
             {"b use=sign.frame size=1\n    @foot\n      c", "a(b(name c))", "window:3: no slot foot"},
             {"b use=foot.frame\n    @foot spacing=3\n      c", "a(b(c))", "window:3: @foot cannot take spacing"},
             {"b use=foot.frame\n    @foot Label\n      c", "a(b(c))", "window:3: @foot cannot take Label"},
             {"b use=hen.frame", "a(b(egg(hen)))", "window:2: hen.frame:2: egg.frame:2: hen.frame uses itself"},
         }) {
        logged.clear();
        // The use is put on the second line, below "a", hence "window:2" in the problems.
        EXPECT_EQ(Shape(Make(std::string("a\n  ") + line)), shape) << line;
        run.Step();
        EXPECT_THAT(logged, ElementsAre(problem));
    }

    logged.clear();
    Write("content/two.frame", "One\nTwo");
    // Without its frame the element still stands, with the lines below it.
    EXPECT_EQ(Shape(Make("a use=two.frame size=1\n  b")), "a(b)");
    EXPECT_THAT(logged,
                ElementsAre("cannot load two.frame: a frame has one root element", "window:1: no frame two.frame"));
}

TEST_F(TemplateTest, FramesDoNotDelayALoad) {
    Write("content/inner.frame", "Inner\n  b");
    Write("content/outer.frame", "Outer use=inner.frame");
    Write("content/plain", "a\n  b");
    Write("content/framed", "a use=outer.frame");
    auto plain = content.Load<Template>("plain");
    auto framed = content.Load<Template>("framed");
    run.RunUntil([&] { return plain.Done(); });
    // Both loads began together, and the one with two frames inside each other must be done in the
    // same frame as the plain one.
    ASSERT_TRUE(framed.Succeeded());
    EXPECT_EQ(Shape(framed.Result()->Root()), "a(b)");
}

TEST_F(TemplateTest, UsesThatMultiplyAreRefused) {
    // Each wide frame uses the next one twice, and each long one doubles its argument, so 40
    // levels would make 2^40 elements or letters. The limit has to strike during the expansion,
    // not after it.
    constexpr int Levels = 40;
    for (int level = 0; level < Levels; ++level) {
        Write(Format("content/wide{0}.frame", level),
              Format("a\n  b use=wide{0}.frame\n  c use=wide{0}.frame", level + 1));
        Write(Format("content/long{0}.frame", level), Format("@parameters x\na use=long{0}.frame x=$x$x", level + 1));
    }
    Write(Format("content/wide{0}.frame", Levels), "a");
    for (const char* text : {"a use=wide0.frame", "a use=long0.frame x=1"}) {
        logged.clear();
        EXPECT_FALSE(Make(text));
        EXPECT_THAT(logged, ElementsAre("cannot load window: its frames make it too large"));
    }

    std::string row = "row";
    std::string table = "table";
    // Templates multiply as well: 400 uses of a row with 400 cells would be 160,000 cells.
    for (int i = 0; i < 400; ++i) {
        row += "\n  cell";
        table += "\n  - use=row";
    }
    Write("content/row", row);
    EXPECT_FALSE(Make(table));
    EXPECT_THAT(logged, Contains("cannot load window: the templates in it make it too large"));

    std::string styles = "style0 size=1\n";
    // A style that holds the one before it twice doubles at each level, up to 2^39 copies of
    // "size=1".
    for (int level = 1; level < Levels; ++level) {
        styles += Format("style{0} style=style{1} style=style{1}\n", level, level - 1);
    }
    Write("content/styles.txt", styles);
    // The styles are refused, but the window that asks for one still loads.
    EXPECT_TRUE(Make("a style=style0"));
    EXPECT_THAT(logged, Contains("cannot load styles.txt: its styles make it too large"));

    // Here the style is fine by itself, but 200 uses of 100,000 letters would make 20 million.
    Write("content/styles.txt", "style0 tag=" + std::string(100'000, 'x'));
    std::string styled = "window";
    for (int i = 0; i < 200; ++i) styled += "\n  - style=style0";
    EXPECT_FALSE(Make(styled));
    EXPECT_THAT(logged, Contains("cannot load window: its styles make it too large"));
}

TEST_F(TemplateTest, StylesAndKeyPrefixesSaveWords) {
    Write("content/styles.txt", "text size=20 color=#FF0000\ntitle style=text size=30\n");
    // "lbl_btn_title" begins with both prefixes, and the longer one decides, so the window gets a
    // Button too.
    KeyPrefixes::Instance().Add("lbl", {"Label"});
    KeyPrefixes::Instance().Add("lbl_btn", {"Label", "Button"});
    // A style acts where it stands in the line: values after it replace its own, and in the second
    // element "style=text" comes after "size=5" and makes it 20.
    Ref<SceneObject> window = Make(R"(
lbl_btn_title style=title text=first color=#00FF00
  lblSecond size=5 style=text
  lbl_third Button
  lbl_fourth Shadow text=fourth
)");
    Ref<Label> title = window->Get<Label>();
    EXPECT_EQ(title->size, 30);
    // Both colours, the style's and the line's, went to the Button, the nearest kind that has one.
    EXPECT_EQ(title->color, Color());
    EXPECT_EQ(window->Get<Button>()->color, Color::FromBytes(0, 255, 0));
    EXPECT_EQ(window->Child(0)->Get<Label>()->size, 20);
    EXPECT_FALSE(window->Child(1)->Get<Label>());
    EXPECT_EQ(window->Child(2)->Get<Label>()->text, "fourth");
}

TEST_F(TemplateTest, WhatIsDamagedIsReportedAndTheRestLoads) {
    struct Case {
        const char* text;
        const char* shape;
        const char* problem;
    };
    // The rest of the tree is there in each case. "label cannot be b" comes up although there is
    // an element "b", because it has no Label. In the last case the name of the value is empty,
    // hence the two blanks in the problem.
    for (auto& [text, shape, problem] : std::initializer_list<Case>{
             {"a\n  b Lable\n  c", "a(b c)", "window:2: no kind Lable"},
             {"a Label size=big", "a", "window:1: size cannot be big"},
             {"a Label colour=#FF0000", "a", "window:1: colour cannot be #FF0000"},
             {"a layer=Moon", "a", "window:1: layer cannot be Moon"},
             {"a Button label=b\n  b", "a(b)", "window:1: label cannot be b"},
             {"a Label text=\"open\n  b", "a(b)", "window:1: a quote is missing, or a blank after one"},
             {"a Label text=\"x\"y\n  b", "a(b)", "window:1: a quote is missing, or a blank after one"},
             {"a =x", "a", "window:1:  cannot be x"},
         }) {
        logged.clear();
        EXPECT_EQ(Shape(Make(text)), shape) << text;
        run.Step();
        EXPECT_THAT(logged, Contains(problem));
    }

    logged.clear();
    // The length is given because the text holds a zero byte, at which a plain literal would end.
    for (std::string_view text : {std::string_view("# nothing"), std::string_view("a\0b", 3)}) EXPECT_FALSE(Make(text));
    EXPECT_THAT(logged, ElementsAre("cannot load window: it has no elements", "cannot load window: this is no text"));
}

TEST_F(TemplateTest, ElementsAreFoundByKeyInTreeOrder) {
    // The first "ok" lies in a panel that is not active and is found all the same, ahead of the
    // one below it. Letter case counts, so "OK" finds neither "ok" nor "Ok".
    Ref<SceneObject> window = Make("window\n  panel active=false\n    ok\n  ok\n  Ok");
    Ref<SceneObject> first = window->Child("panel")->Child("ok");
    Elements elements({window});
    EXPECT_EQ(FindElement(*window, "ok"), first);
    EXPECT_EQ(elements.Find("ok"), first);
    EXPECT_EQ(elements.Find("window"), window);
    EXPECT_EQ(elements.Find("OK"), nullptr);
    EXPECT_EQ(FindElement(*window, "OK"), nullptr);
    first->Destroy();
    // Elements stays with the object it found first: once that is destroyed the answer is none,
    // though a second "ok" is still in the window.
    EXPECT_EQ(elements.Find("ok"), nullptr);
}
