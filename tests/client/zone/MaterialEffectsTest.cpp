/*
 * Checks how the passing looks of a character are worked out and put on. The first tests drive one
 * curve and one material property by hand; the others set an effect on a standing character, let
 * time run and read back the materials that its renderers then hold. They share one character and
 * its battle model, which has to be fetched again after a morph.
 */
#include <algorithm>
#include <cmath>
#include <set>

#include "client/core/util/Colors.h"
#include "client/zone/visual/InterpolateObject.h"
#include "client/zone/visual/MaterialPropertyInfo.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/world/ParticleRenderer.h"
#include "tests/client/CharacterWorld.h"

namespace vanta {
namespace {

using enum MaterialFXType;

// One row of the table: the values expected from Update in turn, step seconds apart, and whether
// the curve is over after the last.
struct Curve {
    const char* name;
    FrameEventMaterialFX look;
    float step;
    std::vector<float> values;
    bool ends;
};

TEST(InterpolateObjectTest, ACurveGoesInStaysAndGoesOutAsOftenAsItShould) {
    FrameEventMaterialFX appear, vanish, blink, flicker;
    appear.SetSpawnDissolve();
    vanish.SetDespawnDissolve();
    blink._EndValue = 5;
    blink._Count = 3;
    // A count of -1 sets no limit: flicker starts a fourth round where blink, with three, has gone
    // to its end value.
    flicker._Count = -1;
    // Appear gives 0.7 once, then climbs from -1 to 0.7 in half a second, which is 1.7 * 0.125 /
    // 0.5 = 0.425 a step: -0.575, -0.15, 0.275, 0.7. Vanish falls by 0.68 a step and is held at -1
    // from the fourth value on, without being over.
    const Curve curves[] = {
        {"appear", appear, 0.125f, {0.7f, -0.575f, -0.15f, 0.275f, 0.7f, 0.7f}, true},
        {"vanish", vanish, 0.3f, {0.7f, 0.02f, -0.66f, -1, -1, -1, -1, -1, -1, -1, -1, -1}, false},
        // Between two rounds there is one frame without a new value.
        {"blink", blink, 0.2f, {0, 0.8f, 0.4f, 0.4f, 0, 0.8f, 0.4f, 0.4f, 0, 0.8f, 0.4f, 5, 5}, true},
        {"flicker", flicker, 0.2f, {0, 0.8f, 0.4f, 0.4f, 0, 0.8f, 0.4f, 0.4f, 0, 0.8f, 0.4f, 0.4f, 0}, false},
    };
    for (const Curve& curve : curves) {
        InterpolateObject value(curve.look);
        for (size_t i = 0; i < curve.values.size(); ++i) {
            EXPECT_NEAR(value.Update(curve.step), curve.values[i], 1e-5f) << curve.name << " " << i;
        }
        EXPECT_EQ(value.IsOver(), curve.ends) << curve.name;
    }
}

TEST(MaterialPropertyInfoTest, OnlyWhatHasChangedIsHandedOn) {
    MaterialPropertyInfo range("_Cutoff", PropertyType::Range), map("_BaseMap", PropertyType::TexEnv);
    ShaderValues block;
    // Tiling without a texture is not handed on, so the block stays empty although this is set.
    map.vector = {2, 2, 0, 0};
    for (MaterialPropertyInfo* each : {&range, &map}) each->Update(block);
    EXPECT_TRUE(block.Empty());

    // The first number is the value in use and the second the one that Reset goes back to, so
    // _Cutoff reads 0.3 and later 0.5.
    range.vector = {0.3f, 0.5f, 0, 1};
    map.texture = Texture::Placeholder();
    for (MaterialPropertyInfo* each : {&range, &map}) each->Update(block);
    EXPECT_EQ(block.GetFloat("_Cutoff"), 0.3f);
    EXPECT_EQ(block.GetVector("_BaseMap_ST"), map.vector);
    EXPECT_FALSE(map.isChanged());
    range.Reset();
    range.Update(block);
    EXPECT_EQ(block.GetFloat("_Cutoff"), 0.5f);
}

class MaterialEffectsTest : public CharacterWorld {
protected:
    static constexpr int32_t Skin = 0x7A4A2EFF;

    std::vector<Asset<Material>> Materials() const {
        std::vector<Asset<Material>> all;
        for (const Ref<Renderer>& part : model->Object().FindAll<Renderer>(Search::WithInactive)) {
            all.insert(all.end(), part->materials.begin(), part->materials.end());
        }
        return all;
    }
    bool HasTint(Color color) const {
        for (const auto& [part, materials] : model->ModelRendererList()) {
            for (size_t i = 0; i < materials.size(); ++i) {
                if (part->PartOverrides(i).GetColor("_BaseColor") == color) return true;
            }
        }
        return false;
    }
    // What the effect has made of the materials, each value once.
    std::string Values(ValueName name) const {
        // The set drops repeats, so 0.7 everywhere gives "70", while one material without the
        // value makes it "70 none". A lone "70" therefore proves that every material has it.
        std::set<std::string> values;
        for (const Asset<Material>& material : Materials()) {
            values.insert(material->Has(name) ? Format("{0}", std::round(material->GetFloat(name) * 100)) : "none");
        }
        return Join(std::vector(values.begin(), values.end()), " ");
    }

    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight, {1, Skin, 2}));
    Ref<BattleCharacterModel> model = pc->BattleModel();
};

TEST_F(MaterialEffectsTest, TheCharacterKeepsItsColoursAndGetsItsMaterialsBack) {
    std::vector<Asset<Material>> own = Materials();
    model->SetFX(Stone);
    run.Run(1);
    EXPECT_EQ(Values("_AlphaClipping"), "70");
    EXPECT_TRUE(HasTint(IntToColor(Skin)));
    std::vector<Asset<Material>> stone = Materials();
    for (size_t i = 0; i < own.size(); ++i) {
        EXPECT_NE(stone[i], own[i]);
        EXPECT_EQ(stone[i]->GetTexture("_BaseMap"), own[i]->GetTexture("_BaseMap"));
    }
    model->SetFX(None);
    // They are back at once, before a frame has run, and the frames that follow must not undo it.
    EXPECT_EQ(Materials(), own);
    run.Run(0.1);
    EXPECT_EQ(Materials(), own);
}

TEST_F(MaterialEffectsTest, AMorphKeepsItsFormThroughThem) {
    for (int32_t form : {1, 2, 3}) {
        pc->Morph(form, eCharacterClass::Knight, true);
        run.Run(1);
        model = pc->BattleModel();
        std::vector<Asset<Material>> own = Materials();
        model->SetFX(Freezing);
        EXPECT_NE(Materials(), own) << form;
        model->SetFX(None);
        EXPECT_EQ(Materials(), own) << form;
    }
}

TEST_F(MaterialEffectsTest, OneOfAKindRunsAtATimeAndTheLatestIsSeen) {
    std::vector<Asset<Material>> own = Materials();
    model->SetAlpha(0);
    model->SetAlpha(0.5f);
    run.Run(1);
    EXPECT_EQ(Values("_AlphaClipping"), "70");
    model->SetFX(Dissolve);
    EXPECT_EQ(Values("_DissolveAmount"), "70");
    // After 0.2 seconds the dissolve still covers the alpha effect. After 0.7 it is over, and the
    // alpha, which has not been ended, shows again.
    run.Run(0.2);
    EXPECT_EQ(Values("_AlphaClipping"), "none");
    run.Run(0.5);
    EXPECT_EQ(Values("_AlphaClipping"), "70") << "it is half clear again";

    model->SetAlpha(0);
    run.Run(1);
    EXPECT_EQ(Values("_AlphaClipping"), "0");
    // Switching the object off ends the effects, so it returns with its own materials instead of
    // hidden.
    model->Object().SetActive(false);
    model->Object().SetActive(true);
    EXPECT_EQ(Materials(), own);
}

TEST_F(MaterialEffectsTest, WhatTheCharacterTakesUpMeanwhileTurnsToIceToo) {
    model->SetFX(Freezing);
    model->ModelRendererList().back().renderer->Object().Destroy();
    model->UnEquipItemBone(eCacheBoneType::Weapon_L);
    // The wand arrives while the effect is running and has to be given it too, or "none" would
    // appear among the values.
    model->EquipItemBone("RecruitWand", 1, eCacheBoneType::Weapon_R);
    run.Run(1);
    EXPECT_EQ(Values("_AlphaClipping"), "70");
    model->SetFX(None);
    EXPECT_EQ(Values("_AlphaClipping"), "none");
}

TEST_F(MaterialEffectsTest, ParticlesDoNotBetrayWhoHides) {
    constexpr int32_t ShadowForm = 2;
    pc->Morph(ShadowForm, eCharacterClass::Knight, true);
    run.Run(1);
    model = pc->BattleModel();
    model->SetAlpha(0);
    model->EquipItemBone("Duskneedle", 1, eCacheBoneType::Weapon_R);
    run.Run(1);
    auto seen = [](SceneObject& object) {
        return std::ranges::count_if(object.FindAll<ParticleRenderer>(),
                                     [](const auto& particles) { return particles->IsActiveAndEnabled(); });
    };
    EXPECT_EQ(seen(model->Object()), 0);
    model->SetAlpha(0.5f);
    EXPECT_EQ(seen(*model->GetEquipModel(eCacheBoneType::Weapon_R)), 1) << "by friends";
    // This is more than the weapon's one, so the particles of the form itself are back as well.
    EXPECT_GT(seen(model->Object()), 1);
    model->SetAlpha(0);
    EXPECT_EQ(seen(model->Object()), 0);
}

}
}
