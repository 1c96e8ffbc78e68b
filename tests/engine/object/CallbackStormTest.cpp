/*
 * Shakes a tree of scene objects with random operations and checks the callbacks that its
 * components hear. Meddle carries out one operation; that may call back into Watched components,
 * which check their own record and sometimes call Meddle again, so operations nest inside
 * callbacks. The shared state is static because components reach it without a fixture. Each seed
 * starts with fresh objects, and after each frame the components' records are compared with the
 * engine's state.
 */
#include <random>

#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

// Objects whose callbacks create, move, switch and destroy others at random. Whatever happens, each component must hear
// its callbacks in pairs and in order, and end in the state that its object is in.
class CallbackStormTest : public ObjectWorld {
public:
    // The same seed gives the same sequence, so a failing seed from the trace can be run again.
    static inline std::mt19937 random;
    static inline std::vector<Ref<SceneObject>> objects;
    static inline int depth;

    // May give an empty reference or one whose object is destroyed, so callers test it before use.
    static Ref<SceneObject> Any() { return objects[random() % objects.size()]; }

    static void Meddle() {
        // Callbacks call back in here, so without a limit the nesting might not end. Calls at
        // depths 0 to 4 do work, five levels in all.
        if (depth > 4) return;
        ++depth;
        Ref<SceneObject> object = Any();
        Ref<SceneObject> other = Any();
        switch (random() % 8) {
            case 0:
                Add(other);
                break;
            case 1:
                // The test keeps an object from being moved below itself, which would close a
                // circle.
                if (object && other && !other->IsWithin(*object)) object->SetParent(other);
                break;
            case 2:
                if (object) object->Destroy();
                break;
            case 3:
                if (object) SceneObject::Destroy(object->Get<Component>());
                break;
            case 4:
                if (object) object->SetParent({});
                break;
            default:
                if (object) object->SetActive(random() % 3 != 0);
        }
        --depth;
    }

    static void Add(Ref<SceneObject> parent);
};

class Watched : public Component {
public:
    ~Watched() override { EXPECT_FALSE(_on); }

    // Holds only between operations: inside a callback the record and the engine's state may
    // differ for a moment.
    void ExpectState() const { EXPECT_EQ(_on, IsActiveAndEnabled()) << Object().Name(); }

protected:
    void OnCreated() override {
        EXPECT_FALSE(_created);
        _created = true;
        Meddle();
    }
    void OnEnabled() override {
        // Enabling needs a component that was created, is off and has not been destroyed; it may
        // come again after each OnDisabled.
        EXPECT_TRUE(_created && !_on && !_destroyed);
        _on = true;
        Meddle();
    }
    void OnStarted() override {
        EXPECT_TRUE(_on && !_started);
        _started = true;
        Meddle();
    }
    void OnDisabled() override {
        EXPECT_TRUE(_on && !_destroyed);
        _on = false;
        Meddle();
    }
    void OnDestroyed() override {
        EXPECT_TRUE(_created && !_on && !_destroyed);
        _destroyed = true;
        Meddle();
    }
    void OnFrame() override {
        EXPECT_TRUE(_on && _started);
        Meddle();
    }

private:
    void Meddle() {
        if (CallbackStormTest::random() % 4 == 0) CallbackStormTest::Meddle();
    }

    bool _created = false;
    bool _on = false;
    bool _started = false;
    bool _destroyed = false;
};

void CallbackStormTest::Add(Ref<SceneObject> parent) {
    // The list never shrinks within a seed, so destroyed objects count towards the limit as well.
    if (objects.size() > 300) return;
    Ref<SceneObject> object = SceneObject::Create(std::to_string(objects.size()), parent);
    // Listed before the calls below, so that callbacks they set off can already pick this object.
    objects.push_back(object);
    if (random() % 4 == 0 && object) object->SetActive(false);
    // The object is tested before each Add, because the callbacks of the one before may have
    // destroyed it.
    for (int i = 0; i < 2 && object; ++i) object->Add<Watched>();
}

}

TEST_F(CallbackStormTest, EveryComponentHearsItsCallbacksInOrder) {
    // Stops after the first seed that fails, so that its messages are not buried.
    for (unsigned seed = 1; seed <= 300 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        random.seed(seed);
        // One empty reference, so that Any has something to pick from and the first object is
        // created without a parent.
        objects.assign(1, {});
        depth = 0;
        for (int i = 0; i < 20; ++i) Add(Any());
        for (int frame = 0; frame < 10; ++frame) {
            for (int i = 0; i < 10; ++i) Meddle();
            run.Step();
            // Inactive ones are included, since a component that missed its OnDisabled would be
            // found among them.
            for (auto& watched : Scenes::FindAllLive<Watched>(Search::WithInactive)) watched->ExpectState();
        }
        Scenes::RemoveAll();
    }
}
