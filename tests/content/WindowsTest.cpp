/*
 * Makes the interface's windows in a running UI world and compares them with their own source:
 * each element that the code names by key has to exist and have the component that the code asks
 * for. The sources are read into a ClassIndex and a list of element uses, which ElementCheck sorts
 * by window. Each window made goes through Check, then it is deleted and the log has to be empty.
 * Finish and CheckRegistrations come after the last window, since they report what no window has
 * answered for. The seeded tests run the same path with a small class and template of their own.
 */
#include "client/ui/lists/ReusableContent.h"
#include "engine/content/Template.h"
#include "engine/device/Preferences.h"
#include "engine/physics/Physics.h"
#include "tests/client/ui/UIWorld.h"
#include "tests/content/ElementUses.h"
#include "tests/content/SampleFiles.h"

using namespace vanta;

namespace {

// Holds the elements that the code names against the windows that it is shown.
class ElementCheck {
public:
    // Uses whose window is not known from the source land under the empty name and are settled by
    // whichever window fits. The index and the problems are held by reference and have to outlive
    // this object.
    ElementCheck(const std::vector<SourceFile>& sources, const ClassIndex& classes, Problems& problems)
        : _classes(classes), _problems(problems) {
        for (ElementUse& use : FindElementUses(sources, classes)) _uses[use.window].push_back(std::move(use));
    }

    // Called once for each window made, so a class that stands in several templates is checked in
    // each of them.
    void Check(UIBase& window, const std::string& address) {
        // The class itself comes first, then its bases.
        std::vector<std::string> lineage = _classes.Lineage(window.Kind().Name());
        if (lineage.empty()) return _problems.Add(address + ":1", "no source defines {0}", window.Kind().Name());
        for (const std::string& owner : lineage) {
            // The bases count as checked too, so Finish does not ask for a template of a class
            // that is there to be derived from.
            _checked.insert(owner);
            for (const ElementUse& use : _uses[owner]) {
                // Asked apart from whether the element exists: with two of them the look-up
                // succeeds, but the second is never reached.
                if (CountOwn(window.Object(), use.key) > 1) {
                    _problems.Add(
                        use.place,
                        "{0} has several elements \"{1}\", of which only the first is found; rename the others",
                        address, use.key);
                }
                if (Has(window, window.Object(), use) || IsOverridden(use, lineage)) continue;
                _problems.Add(use.place,
                              "{0} has no {1} for {2}; add it there, or ask HasEventObject if it is optional", address,
                              Describe(use), lineage.front());
            }
        }
        // A use without a window needs one place where it holds, so it is dropped at the first
        // window that has it. Without candidates any window will do; otherwise the window or one
        // of its bases has to be among them.
        std::erase_if(_uses[""], [&](const ElementUse& use) {
            bool isCandidate =
                use.candidates.empty() || std::ranges::find_first_of(lineage, use.candidates) != lineage.end();
            return isCandidate && Has(window, window.Object(), use);
        });
    }

    // Whether a window of this class, or of one derived from it, was checked as such.
    bool HasChecked(const std::string& name) const { return _checked.contains(name) && _classes.IsWindow(name); }

    // When all windows have been seen.
    void Finish() {
        // What is left here was found in no window, so this may run only after the last Check.
        for (const ElementUse& use : _uses[""]) {
            _problems.Add(use.place, "no template of {0} has the {1}; add it to the one that is meant",
                          use.candidates.empty() ? "any window" : Join(use.candidates, " or "), Describe(use));
        }
        for (const auto& [owner, uses] : _uses) {
            // Check leaves empty entries for classes that name nothing, and those are no fault.
            if (owner.empty() || uses.empty() || _checked.contains(owner)) continue;
            _problems.Add(_classes.At(owner).place,
                          "{0} names elements but has no template; register it with an address, or name it in one",
                          owner);
        }
    }

private:
    static std::string Describe(const ElementUse& use) {
        // A kind that is not registered is not checked by HasKind either, so the message does not
        // name it.
        return Format("{0} \"{1}\"", ComponentKind::Find(use.kind) ? use.kind : "element", use.key);
    }

    // The window itself is asked for each key that fits, since not all below it are its own.
    static bool Has(const UIBase& window, const SceneObject& below, const ElementUse& use) {
        // An exact key is looked up just as the window does it when it runs.
        if (use.key.find('*') == use.key.npos) return HasKind(window.GetSceneObject(use.key), use.kind);
        // A pattern needs one element that fits. The tree is walked for names, and each that fits
        // is then asked of the window, so "tab_*" is satisfied by tab_1.
        if (FitsPattern(below.Name(), use.key) && HasKind(window.GetSceneObject(below.Name()), use.kind)) return true;
        return std::ranges::any_of(below.Children(), [&](auto& child) { return Has(window, *child, use); });
    }

    // Those of the cards inside it are theirs.
    static int CountOwn(const SceneObject& below, std::string_view key) {
        // A key with a * equals no ordinary name and counts 0, so doubles are reported for exact
        // keys.
        int count = below.Name() == key;
        for (const Ref<SceneObject>& child : below.Children()) {
            bool isCard = child->Get<UIBase>() || child->Get<ReusableContent>();
            // The card's own name belongs to the outer window, but the names inside it do not: ten
            // cards with a txt_name each are no doubles.
            count += isCard ? child->Name() == key : CountOwn(*child, key);
        }
        return count;
    }

    static bool HasKind(Ref<SceneObject> element, const std::string& kindName) {
        const ComponentKind* kind = ComponentKind::Find(kindName);
        // Without an element the answer is no; with one, a kind that is not registered is
        // satisfied by any.
        if (!element || !kind) return static_cast<bool>(element);
        return std::ranges::any_of(element->Components(), [&](auto& component) { return kind->Fits(*component); });
    }

    // A derived class has a function of that name which does not call its base's.
    bool IsOverridden(const ElementUse& use, const std::vector<std::string>& lineage) const {
        // The name after "::" is a call such as SeededBase::Reset(), by which the base's function
        // still runs and its elements are still needed.
        auto callsBase = [&](const Token& token) { return token.Is(use.function) && (&token)[-1].Is("::"); };
        // Goes through the classes below the one that has the use. It ends because Check takes the
        // use from a class of this same lineage; for any other it would run past the end.
        for (size_t i = 0; lineage[i] != use.window; ++i) {
            for (const SourceFile::Function* function : _classes.At(lineage[i]).functions) {
                // SeededWindow::Reset() {} replaces the base's, so what SeededBase::Reset names
                // may be missing. Fill is not replaced, and its elements are required.
                if (function->name == use.function && std::ranges::none_of(function->tokens, callsBase)) return true;
            }
        }
        return false;
    }

    // Both belong to WindowsContent::Check, which declares them before this object.
    const ClassIndex& _classes;
    Problems& _problems;
    // By their window; those without one go when a window has been found for them.
    std::map<std::string, std::vector<ElementUse>> _uses;
    // Names of classes, with the bases of each window that was checked.
    std::set<std::string> _checked;
};

// What some windows need beyond the interface. Modules are made before the run.
struct FurtherModules {
    Preferences preferences;
    Physics physics;
};

// Bases are built in the order written, so the modules exist before UIWorld is set up and are
// destroyed after it. Exchanging the two would change that.
class WindowsContent : FurtherModules, public UIWorld {
protected:
    // Makes each registered window and card, and those that stand in the other templates.
    Problems Check(const std::vector<SourceFile>& sources, const std::vector<TemplateFile>& templates) {
        Problems problems;
        ClassIndex classes(sources);
        ElementCheck elements(sources, classes, problems);
        // Takes one made object through its whole life: awake, check, settle, delete, settle. The
        // log is read at the end, so an error in any of these steps is laid to this address.
        auto inspect = [&](Ref<SceneObject> made, const std::string& address, const std::string& place) {
            bool isMade = static_cast<bool>(made);
            if (isMade) {
                // Many windows start out inactive, and those count as well. One object may hold
                // several, as the holder of a scene does.
                for (const Ref<UIBase>& window : made->FindAll<UIBase>(Search::WithInactive)) {
                    // Called here so that the code of inactive windows runs too, before their
                    // elements are looked at.
                    window->OnAwake();
                    elements.Check(*window, address);
                }
            }
            Settle();
            // A registered window is taken out through the UI, which is how its OnDelete gets
            // tested. A holder is no window itself and is just destroyed.
            if (Ref<UIBase> window = made ? made->Get<UIBase>() : nullptr) UI().DeleteUI(window->GetID());
            if (made) made->Destroy();
            Settle();
            std::string log = Logged();
            // A failed creation is reported even when nothing was logged.
            if (!isMade || !log.empty())
                problems.Add(place, "{0} cannot be made cleanly; mend this: {1}", address, log);
        };

        std::set<std::string> registered;
        for (const std::string& name : classes.Windows()) {
            const ComponentKind* kind = ComponentKind::Find(name);
            // A window without an address has to stand in one of the templates below. If it does
            // not, the checks after the loops report it.
            if (!kind || kind->Address().empty()) continue;
            registered.insert(kind->Address());
            Ref<UIBase> window = UI().CreateUI(*kind, kind->Address(), false);
            inspect(window ? Ref(&window->Object()) : nullptr, kind->Address(), classes.At(name).place);
        }
        for (const TemplateFile& file : templates) {
            // The registered ones have been made already; making them again would check the same
            // template twice.
            if (file.isPart || registered.contains(file.address)) continue;
            inspect(CopyWindowsOf(file.address), file.address, file.path + ":1");
        }
        // All windows have been made by now. CheckRegistrations reads what they left in elements,
        // so it has to follow them too.
        elements.Finish();
        for (const SourceFile& source : sources) CheckRegistrations(source, elements, problems);
        return problems;
    }

    // With the real UIBase, whose by-key operations the check has to find.
    std::set<std::string> CheckSeeded(std::string source, const std::vector<TemplateFile>& templates = {}) {
        std::vector<SourceFile> sources;
        for (const char* path : {"client/ui/UIBase.h", "client/ui/UIBase.cpp", "client/ui/UIView.h"}) {
            sources.emplace_back(TextFile::Read(path));
        }
        // Problems in the seeded code begin with this name, and the tests tell them by it.
        sources.emplace_back(TextFile{"Seeded.cpp", std::move(source)});
        return Check(sources, templates).all;
    }

private:
    // The compiler tells here what is a window, so that none is passed over because its source was misread.
    static void CheckRegistrations(const SourceFile& source, const ElementCheck& elements, Problems& problems) {
        for (const Token& token : source.AllTokens()) {
            // The name is two tokens on, after the bracket. Where it names no registered kind,
            // there is nothing to make.
            const ComponentKind* kind = token.Is("REGISTER_KIND") ? ComponentKind::Find((&token)[2].text) : nullptr;
            // An object is created just to ask its type, and goes at the end of the condition.
            // That is left to the last, for kinds that no window has answered for.
            if (!kind || elements.HasChecked(kind->Name()) || !dynamic_cast<UIBase*>(kind->Create().get())) continue;
            problems.Add(
                source.PlaceOf(token),
                "{0} is registered but was not made and checked; it needs an address or a place in a template, "
                "a name that no other class has, and bases that are no aliases",
                kind->Name());
        }
    }

    // The rest of a scene stays out: it would start the game.
    Ref<SceneObject> CopyWindowsOf(const std::string& address) {
        Asset<Template> source = content.Load<Template>(address).Wait();
        // The empty result makes inspect report the address as one that cannot be made.
        if (!source) return {};
        // Named after the template and placed under a canvas, where the copies can live like other
        // windows.
        Ref<SceneObject> holder = SceneObject::Create(address, UI().GetCanvas(eUIDrawType::HUD));
        holder->Add<Rectangle>();
        for (const Ref<SceneObject>& root : source->Roots().Objects()) CopyWindows(root, holder);
        return holder;
    }

    static void CopyWindows(Ref<SceneObject> source, Ref<SceneObject> holder) {
        // Stops at the outermost window and copies all below it. The windows inside come along
        // with that copy, so going further down would bring them in twice.
        if (source->Get<UIBase>()) return void(SceneObject::Copy(source, holder));
        for (const Ref<SceneObject>& child : source->Children()) CopyWindows(child, holder);
    }
};

// The one real class behind the seeded tests. They vary its template and the source that is read
// for it, but what runs is always this code, so the two may differ: no test's source has the
// OnDelete below, yet it is what logs.
class SeededWindow : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void OnDelete() override {
        // An element in the template switches the fault on, so the other tests can delete the same
        // window without an error.
        if (HasEventObject("obj_faulty")) Log::Error("a faulty OnDelete");
    }
};

// This address is where the tests write the template; the window is made from there because its
// kind has one.
REGISTER_KIND(SeededWindow, "Test/SeededWindow.prefab");

}

TEST_F(WindowsContent, EveryWindowCanBeMadeAndHasTheElementsThatItsCodeNames) {
    // Runs over the whole client, so its report lists all faults in one go.
    Check(ClientSources(), InterfaceTemplates()).ExpectNone();
}

TEST_F(WindowsContent, AMissingOrDamagedTemplateIsFound) {
    const char* source = "\nclass SeededWindow : public UIBase {};";
    auto cannotBeMade = testing::StartsWith("Seeded.cpp:2: Test/SeededWindow.prefab cannot be made cleanly");
    // No template has been written yet, which makes this the missing one.
    EXPECT_THAT(CheckSeeded(source), testing::ElementsAre(cannotBeMade));

    Write("Test/SeededWindow.prefab", "Seeded Rectangle\n  txt_title fontSize=large");
    // The word that cannot be read as a size has to be in the message, so that the report says
    // what to mend.
    EXPECT_THAT(CheckSeeded(source), testing::ElementsAre(testing::AllOf(cannotBeMade, testing::HasSubstr("large"))));
}

TEST_F(WindowsContent, AFaultInDeletingAWindowIsFound) {
    // The element is there for OnDelete, not for the seeded source, which names none.
    Write("Test/SeededWindow.prefab", "Seeded Rectangle\n  obj_faulty");
    EXPECT_THAT(CheckSeeded("class SeededWindow : public UIBase {};"),
                testing::ElementsAre(testing::HasSubstr("a faulty OnDelete")));
}

TEST_F(WindowsContent, NoRegisteredWindowIsPassedOver) {
    Write("Test/SeededWindow.prefab", "Seeded Rectangle");
    // The nested Page must not be taken for the window itself, and a base without "public" has to
    // count. Were either misread, the use of "a" would go unnoticed.
    EXPECT_THAT(
        CheckSeeded(R"(struct SeededWindow::Page {}; class SeededWindow : UIBase { void F() { Element("a"); } };)"),
        testing::ElementsAre(testing::HasSubstr("has no element \"a\"")));
    // The source does not tell that Alias is a window, so this class is neither made nor checked.
    // The registration, two tokens before the name, still leads to the real class, which is one.
    EXPECT_THAT(CheckSeeded("class SeededWindow : public Alias {};\nREGISTER_KIND(SeededWindow, Address);"),
                testing::ElementsAre(testing::StartsWith("Seeded.cpp:2: SeededWindow is registered but was not")));
}

// Each case is another way to a key: through a lambda, a parameter, a constant, a loop, an array
// or a pointer. Mark passes its second argument to SetText, so "txt_mark" has to be a Label.
// "tab_{0}" is satisfied by tab_1, while "tap_{0:00}" fits nothing. A bare name tells nothing and
// is not reported. HasEventObject excuses the key that it was asked about and no other.
TEST_F(WindowsContent, MissingElementsAreFoundHoweverTheCodeNamesThem) {
    Write("Test/SeededWindow.prefab", "Seeded Rectangle\n  txt_title\n  btn_ok\n  tab_1\n  obj_twice\n  obj_twice");
    const std::string classes = R"(
        constexpr std::string_view Gone = "obj_gone";
        constexpr Tab Tabs[] = {{"One", "tab_1"}, {"Two", "tab_2"}};
        class SeededBase : public UIBase { void Fill(); void Reset(); };
        class Panel { Ref<UIBase> _window; };
        class View : public UIView {};
        class SeededWindow : public SeededBase, public IOther<int, int> {
            void Reset() override {}
            void Mark(int count, std::string_view name) { SetText(name, "!"); }
            Panel _panel;
            View _view;
        };
    )";
    // Each with what the one problem says, or with nothing if it is sound.
    const std::pair<std::string, std::string> cases[] = {
        {R"(void SeededWindow::F() { SetText("txt_title", "x"); Element<Button>("btn_ok"); })", ""},
        {R"(void SeededWindow::F() { SetActive("obj_a", true); })",
         "Test/SeededWindow.prefab has no element \"obj_a\" for SeededWindow; add it there"},
        {R"(void SeededWindow::F() { SetText("btn_ok", "x"); })", "no Label \"btn_ok\""},
        {R"(void SeededWindow::F() { Load([self] { self->Element<Toggle>("btn_ok"); }); })", "no Toggle \"btn_ok\""},
        {R"(void SeededWindow::F() { SetActive("obj_twice", true); })", "has several elements \"obj_twice\""},
        {R"(void SeededWindow::F() { ClearButtonClickHandler("btn_no"); })", "no Button \"btn_no\""},
        {R"(void SeededWindow::F() { Mark(1, "txt_mark"); })", "no Label \"txt_mark\""},
        {R"(void SeededWindow::F() { Element(a ? "btn_ok" : b ? "btn_no" : "tab_1"); })", "\"btn_no\""},
        {R"(void SeededWindow::F() { for (auto key : {"btn_ok", "btn_no"}) Element(key); })", "\"btn_no\""},
        {R"(void SeededWindow::F() { Element(Gone); })", "\"obj_gone\""},
        {R"(void SeededWindow::F() { Key keys[2] = {"btn_ok", "btn_no"}; Element(keys[i]); })", "\"btn_no\""},
        {R"(void SeededWindow::F() { for (auto [caption, key] : Tabs) Element(key); })", "\"tab_2\""},
        {R"(void SeededWindow::F() { std::string key = "tab_"; key += number; Element(key); })", ""},
        {R"(void SeededWindow::F() { Element(Format("tab_{0}", i)); Element(name + "_ok"); Element(name); })", ""},
        {R"(void SeededWindow::F() { Element(Format("tap_{0:00}", i)); })", "\"tap_*\""},
        {R"(void SeededWindow::F() { GetSceneObject("a"); if (HasEventObject("b")) SetActive("b", true); })", ""},
        {R"(void SeededWindow::F() { if (HasEventObject(Gone)) Element(Gone); })", ""},
        {R"(void SeededWindow::F() { for (auto key : {"a", "b"}) if (HasEventObject(key)) Element(key); })", ""},
        {R"(void SeededWindow::F() { if (HasEventObject(Format("a{0}", i))) Element(Format("a{0}", i)); })", ""},
        {R"(void SeededWindow::F(Key key) { if (HasEventObject(key)) Element(key); else F("a"); })", ""},
        {R"(void SeededWindow::F() { if (HasEventObject(name) || HasEventObject(Gone)) Element("a"); })", "\"a\""},
        {R"(void SeededWindow::F() { GetUIEventObject<Label>("btn_ok")->SetText(""); })", "no Label \"btn_ok\""},
        {R"(void SeededWindow::F() { GetSceneObject("a")->SetActive(true); })", "no element \"a\""},
        {R"(void SeededWindow::F() { label->SetText("a"); UIBaseFunction::SetText("a", b); /* Element("a") */ })", ""},
        {R"(void SeededBase::Fill() { Element("obj_a"); })", "\"obj_a\" for SeededWindow"},
        {R"(void SeededBase::Reset() { Element("obj_a"); })", ""},
        {R"(void Open(SeededWindow& window) { window.SetActive("obj_a", true); })", "\"obj_a\" for SeededWindow"},
        {R"(void Open() { ui.GetUI<SeededWindow>()->Element("obj_a"); })", "\"obj_a\" for SeededWindow"},
        {R"(void Panel::F() { _window->Element("btn_ok"); _window->Element("a"); })", "no template of SeededWindow"},
        {R"(void View::F() { OwnerUI()->Element("a"); })", "no template of SeededWindow"},
        {R"(void View::F() { Element<Button>("btn_ok"); GetOwnerUIEventObject<Label>("a"); })", ""},
        {R"(void View::F() { Element<Label>("btn_ok"); })", "no template of SeededWindow has the Label"},
        {R"(void View::F() { GetOwnerUIEventObject<Label>("a")->SetText(""); })", "SeededWindow has the Label \"a\""},
        {R"(void View::F(Key key) { Element<Label>(key); F("a"); })", "SeededWindow has the Label \"a\""},
        {R"(void Open(auto& window) { window.SetText("txt_a", "x"); })", "no template of any window"},
        {R"(class Card : public UIBase { void F() { Element("a"); } };)", "Card names elements but has no template"},
    };
    // The classes are read anew with each case, so that no case sees the uses of another.
    for (const auto& [code, expected] : cases) {
        std::set<std::string> problems = CheckSeeded(classes + code);
        // For a sound case the set is empty and the second matcher has nothing to test; the size
        // is what decides.
        auto isExpected = testing::AllOf(testing::StartsWith("Seeded.cpp:13: "), testing::HasSubstr(expected));
        EXPECT_THAT(problems, testing::AllOf(testing::SizeIs(expected.empty() ? 0 : 1), testing::Each(isExpected)))
            << code;
    }
}

// The same class passes with its own template and fails in the scene.
TEST_F(WindowsContent, AWindowIsCheckedInEveryTemplateThatHasIt) {
    Write("Test/SeededWindow.prefab", "Seeded Rectangle\n  btn_ok");
    // Here btn_ok stands beside the window and not inside it, so the window does not have it. The
    // window is inactive, which must not keep it from being checked.
    Write("Test/Other.scene", "Camera\nCanvas Rectangle\n  window SeededWindow active=false\n  btn_ok");
    EXPECT_THAT(CheckSeeded(R"(class SeededWindow : UIBase { void F() { Element("btn_ok"); } };)",
                            {{{"Other.scene"}, "Test/Other.scene"}}),
                testing::ElementsAre(testing::StartsWith("Seeded.cpp:1: Test/Other.scene has no element \"btn_ok\"")));
}
