/*
 * Checks the object tree: when component callbacks run, what destruction does to references, how
 * objects are found, ordered, placed and copied, and how kinds and operations are reached by name.
 * The fixture builds a chain of three objects, each with a Recorder that writes its callbacks into
 * the shared string calls. A test acts on the tree and reads the record through Calls, which also
 * empties it. The later tests use Follower, whose Members function describes its fields and
 * operations.
 */
#include <functional>
#include <stdexcept>

#include "engine/object/SceneObject.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class SceneObjectTest : public ObjectWorld {
public:
    // Notes its callbacks as "+a" created, "(a" enabled, ")a" disabled, "-a" destroyed, and can do more in each.
    class Recorder : public Component {
    public:
        // Lets a test act in the middle of a callback, such as destroying or moving objects while
        // the tree is being changed.
        std::function<void(char)> on;

    protected:
        void OnCreated() override { Note('+'); }
        void OnEnabled() override { Note('('); }
        void OnDisabled() override { Note(')'); }
        void OnDestroyed() override { Note('-'); }

    private:
        // Writes the note before it calls on, so a callback that throws is recorded all the same.
        void Note(char callback) {
            calls += callback + Object().Name() + " ";
            if (on) on(callback);
        }
    };

protected:
    // a > b > c, built while inactive.
    SceneObjectTest() {
        a = SceneObject::Create("a");
        // Has to come before the recorders are added: on an inactive object they are not yet
        // created, so each test starts with an empty record.
        a->SetActive(false);
        b = SceneObject::Create("b", a);
        c = SceneObject::Create("c", b);
        for (auto& object : {a, b, c}) object->Add<Recorder>();
    }

    // Empties the record as it reads it, so each expectation sees just what happened since the
    // last one.
    std::string Calls() { return std::exchange(calls, ""); }
    Recorder& Of(const Ref<SceneObject>& object) { return *object->Get<Recorder>(); }

    Ref<SceneObject> a, b, c;
};

}

TEST_F(SceneObjectTest, CallbacksRunInsideTheCall) {
    EXPECT_EQ(Calls(), "");
    // Creation goes from the deepest object up, enabling from the top down, and enabling begins
    // when all three are created.
    a->SetActive(true);
    EXPECT_EQ(Calls(), "+c +b +a (a (b (c ");
    b->SetActive(false);
    EXPECT_EQ(Calls(), ")b )c ");
    b->SetActive(true);
    EXPECT_EQ(Calls(), "(b (c ");
    Of(b).SetEnabled(false);
    EXPECT_EQ(Calls(), ")b ");
    // b's recorder was disabled before, so it is not told again; the other two are disabled before
    // the first one is destroyed.
    a->Destroy();
    EXPECT_EQ(Calls(), ")a )c -a -b -c ");
    EXPECT_FALSE(a || b || c);
}

TEST_F(SceneObjectTest, AGuardedCallbackRunsUntilItsOwnerIsDestroyed) {
    Ref<SceneObject> owner = SceneObject::Create("owner");
    int sum = 0;
    // The argument can only be moved, so the wrapper has to pass it on without copying. The first
    // call counts although the owner is inactive; the second does nothing, which leaves 1 and not
    // 3.
    std::function<void(std::unique_ptr<int>)> add = owner->Guarded([&](std::unique_ptr<int> part) { sum += *part; });
    owner->SetActive(false);
    add(std::make_unique<int>(1));
    owner->Destroy();
    add(std::make_unique<int>(2));
    EXPECT_EQ(sum, 1);
}

TEST_F(SceneObjectTest, WhatWasNeverActiveRunsNothing) {
    Ref<Recorder> recorder = c->Get<Recorder>();
    // No recorder was told of its creation, so none is told of its end, but references to them
    // become empty all the same.
    a->Destroy();
    EXPECT_EQ(Calls(), "");
    EXPECT_FALSE(recorder);
    EXPECT_THROW(recorder->Object(), EmptyRef);
}

TEST_F(SceneObjectTest, SwitchedOffWhileCreatedItIsNotEnabled) {
    // Switches b off from within its own creation. Creation still goes on to a, but b and c below
    // it are not enabled.
    Of(b).on = [this](char callback) {
        if (callback == '+') b->SetActive(false);
    };
    a->SetActive(true);
    EXPECT_EQ(Calls(), "+c +b +a (a ");
}

TEST_F(SceneObjectTest, ACallbackSavesAChildByMovingItAway) {
    // Tries the rescue while the parent is being disabled and again while it is being destroyed.
    for (char moment : {')', '-'}) {
        Ref<SceneObject> parent = SceneObject::Create("parent");
        Ref<SceneObject> child = SceneObject::Create("child", parent);
        Ref<SceneObject> shelter = SceneObject::Create("shelter");
        child->Add<Recorder>();
        parent->Add<Recorder>()->on = [=](char callback) {
            if (callback == moment) child->SetParent(shelter);
        };
        parent->Destroy();
        EXPECT_FALSE(parent);
        ASSERT_TRUE(child);
        EXPECT_TRUE(child->IsActive());
        EXPECT_EQ(child->Parent(), shelter);
        // calls is not emptied between the rounds, so the second check covers both.
        EXPECT_EQ(calls.find("-child"), std::string::npos);
    }
}

TEST_F(SceneObjectTest, EverythingIsReachableUntilAllAreDestroyed) {
    a->SetActive(true);
    bool reached = false;
    Of(c).on = [&](char callback) {
        // c is the last to be told, after a and b, so this shows that nothing goes away until the
        // last callback has run.
        if (callback == '-') reached = a && b && a->Get<Recorder>() && c->Parent() == b;
    };
    a->Destroy();
    EXPECT_TRUE(reached);
}

TEST_F(SceneObjectTest, ARunningCallbackMayDestroyItsOwnTree) {
    a->SetActive(true);
    std::string after;
    Of(c).on = [&](char callback) {
        if (callback != ')') return;
        // Destroys the whole tree while c's SetActive is still at work further up the call stack.
        // The destruction is not put off: c is already empty on the next line.
        a->Destroy();
        after = c ? "there" : "gone";
    };
    c->SetActive(false);
    EXPECT_EQ(after, "gone");
    EXPECT_TRUE(Scenes::LiveRoots().empty());
}

TEST_F(SceneObjectTest, ARoutineEndsWithAComponentThatWasStillToBeCreated) {
    static constexpr auto waits = []() -> Routine { co_await NextFrame(); };
    Ref<Recorder> recorder = a->Get<Recorder>();
    RoutineHandle routine;
    // Creation starts at c, so a's recorder has not had its turn when this callback starts a
    // routine on it and destroys it. The routine must end with it.
    Of(c).on = [&](char callback) {
        if (callback != '+') return;
        recorder->StartRoutine(routine, waits());
        SceneObject::Destroy(recorder);
    };
    a->SetActive(true);
    EXPECT_FALSE(routine.Running());
}

TEST_F(SceneObjectTest, MovingBelowAnInactiveParentDeactivates) {
    a->SetActive(true);
    Ref<SceneObject> pool = SceneObject::Create("pool");
    pool->SetActive(false);
    // Drops what activating a has recorded.
    Calls();
    b->SetParent(pool);
    EXPECT_EQ(Calls(), ")b )c ");
    b->SetParent(a);
    EXPECT_EQ(Calls(), "(b (c ");
    // c lies below a, so the move would close a circle.
    EXPECT_THROW(a->SetParent(c), std::logic_error);
}

TEST_F(SceneObjectTest, AFailingCallbackEndsAlone) {
    // Throws in each of b's callbacks. The exceptions do not reach the caller of SetActive, and
    // the others get their callbacks in the usual order.
    Of(b).on = [](char) { throw std::runtime_error("broken window"); };
    a->SetActive(true);
    EXPECT_EQ(Calls(), "+c +b +a (a (b (c ");
}

TEST_F(SceneObjectTest, SearchesInTreeOrder) {
    a->SetActive(true);
    b->SetActive(false);
    EXPECT_EQ(a->FindAll<Recorder>().size(), 1u);
    EXPECT_EQ(a->FindAll<Component>(Search::WithInactive).size(), 3u);
    // Reaches c as the first child of b and renames it, so the name "b" below proves that the
    // search meets b before its child.
    Of(b).Object().Child(0)->Get<Recorder>()->Object().SetName("deep");
    EXPECT_EQ(b->Find<Recorder>(), nullptr);
    EXPECT_EQ(b->Find<Recorder>(Search::WithInactive)->Object().Name(), "b");
    // With its recorder gone from b, the search upwards from b has to go on to a.
    SceneObject::Destroy(b->Get<Recorder>());
    EXPECT_EQ(c->Get<Recorder>()->Object().Parent()->FindAbove<Recorder>()->Object().Name(), "a");
    EXPECT_EQ(SceneObject::FindActive("b"), nullptr);
    EXPECT_EQ(SceneObject::FindActive("a"), a);
}

TEST_F(SceneObjectTest, SiblingOrder) {
    std::string order;
    auto read = [&] {
        order.clear();
        for (auto& child : a->Children()) order += child->Name();
        return order;
    };
    SceneObject::Create("d", a);
    Ref<SceneObject> e = SceneObject::Create("e", a);
    EXPECT_EQ(read(), "bde");
    // A place beyond the end means the last one.
    b->SetOrder(99);
    EXPECT_EQ(read(), "deb");
    e->SetFirst();
    EXPECT_EQ(read(), "edb");
    EXPECT_EQ(b->Order(), 2u);
    EXPECT_THROW(a->Child(3), std::out_of_range);
}

TEST_F(SceneObjectTest, PlacesInTheWorld) {
    a->SetLocalPosition({10, 0, 0});
    a->SetLocalRotation(Quaternion::Euler({0, 90, 0}));
    b->SetLocalPosition({0, 0, 2});
    // A quarter turn about y points a's z axis along the world's x axis, so b stands at 10 + 2.
    EXPECT_NEAR(b->Position().x, 12, 1e-4f);
    a->SetLocalPosition({20, 0, 0});
    // b has no parent now, so its local position becomes the world position it had, 20 + 2.
    b->SetParent({}, Placing::KeepWorld);
    EXPECT_NEAR(b->LocalPosition().x, 22, 1e-4f);
    b->SetParent(a, Placing::KeepLocal);
    EXPECT_NEAR(b->LocalPosition().x, 22, 1e-4f);
    // b keeps its local 22 along x, which a's turn points along the world's negative z axis.
    EXPECT_NEAR(b->Position().z, -22, 1e-4f);
}

namespace {

class Follower : public Component {
public:
    float speed = 1;
    Ref<SceneObject> target;
    std::vector<Ref<Follower>> friends;
    int told = 0;
    std::string heard;

    float Double() const { return speed * 2; }
    void SetDouble(float value) { speed = value / 2; }
    void Tell(int number) { told = number; }
    void Say(std::string_view text) { heard += text; }
    void Forget() { heard.clear(); }

    // Names each member to the visitor: references as fields, "double" as a pair of getter and
    // setter, the rest as operations with a number, a text or no argument. speed is reached
    // through "double": 3 is read as 6, and writing 6 gives 3 again.
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("target", &Follower::target);
        member("friends", &Follower::friends);
        member("double", &Follower::Double, &Follower::SetDouble);
        member("Tell", &Follower::Tell);
        member("Say", &Follower::Say);
        member("Forget", &Follower::Forget);
    }
};

REGISTER_KIND(Follower, "Parts/Follower.prefab");

namespace other {
// Has the same short name as the registered class, so registering it as well must fail.
class Follower : public Component {};
}

}

TEST_F(SceneObjectTest, ACopysReferencesStayWithinTheCopy) {
    Ref<SceneObject> outside = SceneObject::Create("outside");
    Ref<Follower> first = b->Add<Follower>();
    Ref<Follower> second = c->Add<Follower>();
    first->speed = 3;
    first->target = c;
    // Holds a reference to the component itself, so the copy has to deal with a circle.
    first->friends = {second, first};
    second->target = outside;
    a->SetLocalPosition({1, 2, 3});

    // References to objects within a must lead to their copies, while those to outside stay. The
    // given position replaces a's own, and the copy is inactive like a, so the search below must
    // include inactive objects.
    Ref<SceneObject> copy = SceneObject::Copy(a, outside, Vector3{5, 0, 0}, Quaternion{});
    Ref<Follower> copiedFirst = copy->Find<Follower>(Search::WithInactive);
    Ref<SceneObject> copiedC = copy->Child("b")->Child("c");
    EXPECT_EQ(copiedFirst->speed, 3);
    EXPECT_EQ(copiedFirst->target, copiedC);
    EXPECT_EQ(copiedFirst->friends[0], copiedC->Get<Follower>());
    EXPECT_EQ(copiedC->Get<Follower>()->target, outside);
    EXPECT_EQ(copy->Position(), (Vector3{5, 0, 0}));
    EXPECT_FALSE(copy->IsActive());
}

TEST_F(SceneObjectTest, KindsAndOperationsByName) {
    const ComponentKind* kind = ComponentKind::Find("Follower");
    ASSERT_TRUE(kind);
    Ref<Component> added = a->GetOrAdd(*kind);
    EXPECT_EQ(a->GetOrAdd(*kind), added);
    // The base kind fits any component, so the first one is found, which is the fixture's
    // recorder.
    EXPECT_EQ(a->Get(ComponentKind::Of<Component>()), a->Components()[0]);
    a->Call("Tell", 7);
    // A name that no component knows is passed over without an exception.
    a->Call("Unknown", 8);
    EXPECT_EQ(a->Get<Follower>()->told, 7);
    EXPECT_EQ(kind->Address(), "Parts/Follower.prefab");
    EXPECT_EQ(ComponentKind::Find("Nobody"), nullptr);

    struct Unregistered : Follower {};
    // A derived class must not pass for its registered base class.
    EXPECT_THROW(a->Add<Unregistered>(), std::logic_error);
    EXPECT_THROW(ComponentKind::Register<other::Follower>(), std::logic_error);
}

TEST_F(SceneObjectTest, AnOperationTakesTheTextThatADeveloperTypes) {
    Ref<Follower> follower = a->Add<Follower>();
    // The cases share one follower and depend on their order: what was heard stays until "Forget"
    // clears it.
    struct {
        const char* operation;
        std::string_view argument;
        bool takesText;
        int told;
        std::string heard;
    } cases[] = {
        {"Say", "바람 7", true, 0, "바람 7"},
        {"Tell", "12", false, 12, "바람 7"},
        {"Tell", "twelve", false, 0, "바람 7"},
        {"Forget", "all", false, 0, ""},
    };
    for (auto& expected : cases) {
        const Operation* operation = follower->Kind().FindOperation(expected.operation);
        ASSERT_TRUE(operation);
        EXPECT_EQ(operation->TakesText(), expected.takesText);
        operation->Call(*follower, expected.argument);
        EXPECT_EQ(follower->told, expected.told);
        EXPECT_EQ(follower->heard, expected.heard);
    }
    // The other way round, a number reaches an operation for text as its digits.
    a->Call("Say", 7);
    EXPECT_EQ(follower->heard, "7");
}
