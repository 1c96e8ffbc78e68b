/*
 * Checks tweens that move a member, or a getter and setter pair, on a component or scene object. A
 * tween starts from the value at hand and counts from the first step; `calls` collects what the
 * final callbacks write, which shows whether a tween finished, was replaced or died with its
 * owner.
 */
#include <gtest/gtest.h>

#include "engine/motion/Motion.h"
#include "engine/motion/Tween.h"
#include "engine/object/SceneObject.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class TweenTest : public ObjectWorld {
public:
    class Lamp : public Component {
    public:
        float power = 0;
        int moves = 0;

        Color GetColor() const { return _color; }
        void SetColor(Color color) { _color = color; }

    private:
        Color _color;
    };

protected:
    // Makes values easy to work out: 0.5 of 2 s on the way to 8 gives 2.
    static float Even(float share) { return share; }

    Motion motion;
    Ref<Lamp> lamp = SceneObject::Create("lamp")->Add<Lamp>();
};

}

TEST_F(TweenTest, MovesMembersAndWhatHasASetter) {
    Ref<SceneObject> object = &lamp->Object();
    Tween::To<&Lamp::power>(lamp, 8, 2).Ease(Even).EachFrame([this] { ++lamp->moves; }).Then([] { calls += "on"; });
    Tween::To<&Lamp::GetColor, &Lamp::SetColor>(lamp, Color{0, 0, 0, 0}, 2).Ease(Even);
    Tween::To<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object, {4, 0, 0}, 2);
    run.Step(0.5);
    EXPECT_EQ(lamp->power, 2);
    EXPECT_EQ(lamp->GetColor(), (Color{0.75f, 0.75f, 0.75f, 0.75f}));
    EXPECT_GT(object->LocalPosition().x, 1);
    // A tween goes on while its object is inactive.
    object->SetActive(false);
    run.Step(2);
    EXPECT_EQ(lamp->power, 8);
    EXPECT_EQ(lamp->moves, 2);
    EXPECT_EQ(object->LocalPosition().x, 4);
    run.Step();
    EXPECT_EQ(calls, "on");
}

TEST_F(TweenTest, ANewOneOnTheSameValueReplacesTheOld) {
    Tween old = Tween::To<&Lamp::power>(lamp, 8, 1).Ease(Even).Then([] { calls += "old"; });
    Tween other = Tween::To<&Lamp::moves>(lamp, 10, 1);
    run.Step(0.5);
    Tween::To<&Lamp::power>(lamp, 0, 1).Ease(Even).Then([] { calls += "new"; });
    EXPECT_FALSE(old.IsRunning());
    EXPECT_TRUE(other.IsRunning());
    run.Step(0.5);
    // The new tween started from 4, where the old one was replaced, so half of its way to 0 is 2.
    EXPECT_EQ(lamp->power, 2);
    run.Step(0.5);
    EXPECT_EQ(calls, "new");
}

TEST_F(TweenTest, EndsWithItsOwnerAndWhenItFails) {
    Ref<Lamp> second = SceneObject::Create("second")->Add<Lamp>();
    // An exception from the frame callback ends this tween and leaves the other running.
    Tween failing = Tween::To<&Lamp::power>(second, 1, 1).EachFrame([] { throw std::runtime_error("broken"); });
    // The owner is destroyed from within the tween's own callback, so `Then` must stay silent.
    Tween tween = Tween::To<&Lamp::power>(lamp, 1, 1).EachFrame([this] { lamp->Object().Destroy(); }).Then([] {
        calls += "never";
    });
    run.Run(2);
    EXPECT_FALSE(failing.IsRunning());
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_EQ(calls, "");
    Tween::To<&Lamp::power>(lamp, 1, 1).Then([] { calls += "never"; });
    run.Run(2);
    EXPECT_EQ(calls, "");
}

TEST_F(TweenTest, OneMayFollowAnother) {
    Tween::To<&Lamp::power>(lamp, 1, 0.1f).Then([this] {
        // Starts on the same value while the first tween is still finishing.
        Tween::To<&Lamp::power>(lamp, 0, 0.1f).Then([] { calls += "dark"; });
    });
    run.Run(0.5);
    EXPECT_EQ(lamp->power, 0);
    EXPECT_EQ(calls, "dark");
}
