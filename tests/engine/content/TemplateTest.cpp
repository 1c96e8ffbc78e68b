#include <gmock/gmock.h>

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
        static constexpr bool MakesElement = true;

        Color color;
        Ref<Label> label;
        std::vector<Ref<SceneObject>> targets;
        std::vector<Asset<FileContent>> files;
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
    std::string name = object->Name().empty() ? "?" : object->Name();
    return children.empty() ? name : name + "(" + children + ")";
}

}

TEST_F(TemplateTest, ElementsLieInTheOneAboveThatIsIndentedLess) {
    Ref<SceneObject> window = Make(R"(
# A comment, then the window.
window layer=Monster
  "Bip001 Head" position=1,2,3 rotation=0,90,0 scale=2,2,2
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
    EXPECT_EQ(head->Layer(), Layers::Index("Monster"));
    EXPECT_FALSE(head->Child("deep")->IsActiveSelf());
    EXPECT_EQ(head->Child("deeper")->Child(0)->Layer(), Layers::Index("Character"));
    EXPECT_FALSE(window->Child("last")->Get<Label>()->IsEnabled());
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(TemplateTest, AValueBelongsToTheNearestKindBeforeItThatHasIt) {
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
    Ref<SceneObject> window = Make(R"(
window Button label=panel/title targets=title;window files=one;two
  title Label text=wrong
  panel Button label=title
    title Label text=right
)");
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
    EXPECT_EQ(first->Layer(), Layers::Index("Monster"));
    EXPECT_EQ(window->Child("sign")->Child("board")->Layer(), Layers::Index("UI"));
    EXPECT_EQ(window->Child("card")->Get<Label>()->text, "more");

    Write("content/window", "window\n  - use=window\n");
    EXPECT_EQ(Shape(Instance("window")), "window(?)");
}

TEST_F(TemplateTest, StylesAndKeyPrefixesSaveWords) {
    Write("content/styles.txt", "text size=20 color=#FF0000\ntitle style=text size=30\n");
    KeyPrefixes::Instance().Add("lbl", {"Label"});
    KeyPrefixes::Instance().Add("lbl_btn", {"Label", "Button"});
    Ref<SceneObject> window = Make(R"(
lbl_btn_title style=title text=first color=#00FF00
  lblSecond size=5 style=text
  lbl_third Button
  lbl_fourth Shadow text=fourth
)");
    Ref<Label> title = window->Get<Label>();
    EXPECT_EQ(title->size, 30);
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
    for (std::string_view text : {std::string_view("# nothing"), std::string_view("a\0b", 3)}) EXPECT_FALSE(Make(text));
    EXPECT_THAT(logged, ElementsAre("cannot load window: it has no elements", "cannot load window: this is no text"));
}

TEST_F(TemplateTest, ElementsAreFoundByKeyInTreeOrder) {
    Ref<SceneObject> window = Make("window\n  panel active=false\n    ok\n  ok\n  Ok");
    Ref<SceneObject> first = window->Child("panel")->Child("ok");
    Elements elements({window});
    EXPECT_EQ(FindElement(*window, "ok"), first);
    EXPECT_EQ(elements.Find("ok"), first);
    EXPECT_EQ(elements.Find("window"), window);
    EXPECT_EQ(elements.Find("OK"), nullptr);
    EXPECT_EQ(FindElement(*window, "OK"), nullptr);
    first->Destroy();
    EXPECT_EQ(elements.Find("ok"), nullptr);
}
