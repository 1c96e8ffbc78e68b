/*
 * Plays for a while, opens three windows and collects the names of what is drawn, then checks that
 * the preparation of shaders draws each of them as well. What is prepared but not met in play is
 * no failure.
 */
#include <ranges>
#include <set>
#include <string>

#include <gtest/gtest.h>

#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/zone/visual/ShadersOfPlay.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Shader.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Notes what drivers compile when it is first drawn: a shader, with the formats of its textures.
class DrawnPlay {
protected:
    using Names = std::set<std::string>;

    // Since the latest frame began, without the first ones.
    Names Compiled(size_t first = 0) const {
        Names names;
        for (const CountingDevice::Drawn& drawn : graphics.AllDrawn() | std::views::drop(first))
            names.insert(NameOf(drawn));
        return names;
    }

    CountingDevice graphics;
    Names inPlay;

private:
    static std::string NameOf(const CountingDevice::Drawn& drawn) {
        std::string name = drawn.shader->Name();
        if (drawn.state.blend != Blend::None) name += " blended";
        for (const ShaderValues::Value& value : drawn.values.All()) {
            // A texture counts just when the pixel source samples it; one that is merely set would
            // give the same shader a second name.
            bool isRead = drawn.shader->PixelSource().find("sampler2D " + value.name.Text() + ";") != std::string::npos;
            bool hasGlyphs = value.texture && value.texture->Format() == TextureFormat::Alpha8;
            if (isRead && hasGlyphs) name += " " + value.name.Text();
        }
        return name;
    }

    // Declared last, so it is destroyed before the graphics and the names that it uses.
    Subscription _drawn = FrameLoop::At(Phase::Finishing).Subscribe([this] { inPlay.merge(Compiled()); });
};

// DrawnPlay comes first, so the device is there before the world is built and outlives it.
class ShadersOfPlayTest : protected DrawnPlay, public PlayWorld {};

}

TEST_F(ShadersOfPlayTest, NothingIsCompiledInPlay) {
    Controller().AutoPlay().StartAutoBattle();
    Me().Wait(10);
    Controller().AutoPlay().ClearAutoPlay(true, true, true);
    UIManager::Instance().ShowUI<UIWidgetInventory>(nullptr);
    Me().Wait(1);
    UIManager::Instance().ShowUI<UIWidgetSkill>(nullptr);
    Me().Wait(1);
    UIManager::Instance().ShowUI<UIWidgetStatEquips>(nullptr);
    Me().Wait(1);
    // The test steps no frame from here on, so the draws of the preparation follow this count and
    // stay out of inPlay.
    size_t drawn = graphics.AllDrawn().size();
    for (ShaderPreparation shaders = ShadersOfPlay(); shaders.Next();) continue;
    Names prepared = Compiled(drawn);
    for (const std::string& name : inPlay) EXPECT_TRUE(prepared.contains(name)) << name;
}

}
