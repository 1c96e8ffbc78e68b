/*
 * Checks where action scripts and art are looked up, how the script manager loads and shares
 * scripts, and whether the sample game's tables, scripts and clips fit together. GetActionData is
 * used in two forms: one hands the script to a callback, which may come later, the other returns
 * it from the call. The last test starts at the character tables and follows each name it finds to
 * a template, a script or a clip that has to load.
 */
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterFace.h"
#include "client/data/loaders/character/LoaderCharacterHair.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "engine/content/Template.h"
#include "tests/client/CharacterWorld.h"
#include "tests/client/combat/Scripts.h"

namespace vanta {
namespace {

using namespace ClientPathUtil;
using testing::HasSubstr;

class ScriptLoadingTest : public CharacterWorld {
protected:
    ActionDataManager& scripts = ActionDataManager::Instance();
};

// The leading parts of a name become folders in lower case, while the file keeps the case it was
// given: MN_a_b lies in mn/a.
TEST_F(ScriptLoadingTest, NamesTellAddresses) {
    EXPECT_EQ(GetPath_ModelTemplate("PC_Knight_Body_2"), "character/pc/knight/PC_Knight_Body_2.prefab");
    EXPECT_EQ(GetPath_ModelTemplate("mn_a_B_c"), "character/mn/a/b/mn_a_B_c.prefab");
    EXPECT_EQ(GetPath_ModelTemplate("MN_a_b"), "character/mn/a/MN_a_b.prefab");
    EXPECT_EQ(GetPathAnimation("mn_a_b"), "character/mn/a/Animation/mn_a_b.anim");
    // A name that leads nowhere gives an empty address instead of an error.
    EXPECT_EQ(GetPathAnimation("a_b"), "");
    EXPECT_EQ(GetDebugPath_Action("A_ScriptByTools"),
              "demo/content/../Table/XML/ActionScript/A/Tools/A_ScriptByTools.XML");
    EXPECT_TRUE(DataFactoryAction_XML().Load("Wolf"));
}

TEST_F(ScriptLoadingTest, AllWhoAskShareOneScript) {
    std::vector<ActionScript> answers;
    auto ask = [&] { scripts.GetActionData("Knight", [&](ActionScript script) { answers.push_back(script); }); };
    ask();
    ask();
    // Neither callback runs inside the call while the script still has to be loaded; the loop must
    // run first.
    EXPECT_TRUE(answers.empty());
    run.Run(0.1);
    // The script is there by now, so this third answer comes within the call, without another run.
    ask();
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_THAT(answers, testing::Each(scripts.GetActionData("Knight")));
    EXPECT_EQ(answers[0]->scriptFileName, "Knight");

    // The reload lets go of what was loaded, so the next request yields another object than the
    // one still held in answers.
    scripts.ReloadAll();
    EXPECT_NE(scripts.GetActionData("Knight"), answers[0]);
}

TEST_F(ScriptLoadingTest, ADamagedScriptIsToldAndTriedAgain) {
    // One byte is less than the 32-bit number a binary script starts with, so the first read
    // already runs out.
    Write(GetReleasePath_Action("Odd"), "\1");
    // A failed load still answers, with an empty script, so nobody waits for ever.
    scripts.GetActionData("Odd", [](ActionScript script) { Note(script ? "script" : "none"); });
    run.Run(0.1);
    EXPECT_EQ(Happened(), "none");
    EXPECT_THAT(Logged(), HasSubstr("cannot load the action script Odd: the data ends"));

    // The failure is not remembered: the same name loads once its data is whole, even if the
    // script has no actions.
    Write(GetReleasePath_Action("Odd"), ToBytes(*FromXML("")));
    EXPECT_TRUE(scripts.GetActionData("Odd"));
}

TEST_F(ScriptLoadingTest, TheSamplesTablesScriptsAndArtAgree) {
    auto expectTemplate = [&](const std::string& address) { EXPECT_TRUE(content.Load<Template>(address).Wait()); };
    for (const auto& [id, model] : DataManager::Get<LoaderCharacterModel>().GetAllModel()) {
        if (!model->PrefabData.Empty()) expectTemplate(GetPath_ModelTemplate(model->PrefabData));
    }
    for (const CharacterBase& row : DataManager::Get<LoaderCharacterBase>().GetCharacterBaseDataList()) {
        for (auto face : DataManager::Get<LoaderCharacterFace>().GetCharacterFaceDataList(row.Id)) {
            expectTemplate(GetPath_ModelTemplate(face->FaceFileName));
        }
        for (auto hair : DataManager::Get<LoaderCharacterHair>().GetCharacterHairDataList(row.Id)) {
            expectTemplate(GetPath_Hair(hair->HairFileName));
        }
        // A mount has none.
        if (row.ActionScript.Empty()) continue;
        ActionScript script = scripts.GetActionData(row.ActionScript);
        ASSERT_TRUE(script);
        std::vector<std::string> addresses;
        for (const ActionChart& chart : script->LstGetActionChart()) {
            addresses.push_back(GetPathAnimation(chart.strAnimationFilename));
        }
        // The clips come back in the order of the addresses, so one index names the chart, its
        // clip and its address below.
        auto clips = content.LoadAll<AnimationClip>(addresses).Wait();
        ASSERT_EQ(clips.size(), addresses.size());
        for (size_t i = 0; i < clips.size(); ++i) {
            const ActionChart& chart = script->LstGetActionChart()[i];
            // A skill may take a part of its clip.
            float length = clips[i].asset->Length();
            // With a clip of 1 second, a skill may end at 0.6, but another action must end within
            // a thousandth of 1.
            EXPECT_LE(chart.actionEndTime, length + 0.001f) << addresses[i];
            EXPECT_TRUE(chart.IsSkillAction || chart.actionEndTime > length - 0.001f) << addresses[i];
            // Zero means that no action follows; any other code must belong to an action of the
            // same script.
            EXPECT_TRUE(chart.dwEndActionCode == 0 || script->FindActionChart(chart.dwEndActionCode)) << addresses[i];
        }
        // Morphs have none.
        if (row.CharacterClass == eCharacterClass::None) continue;
        auto isOfClass = [&](const SkillBaseData& skill) {
            return skill.BaseClassType == row.CharacterClass && skill.SkillType == eSkillType::ActiveSkill;
        };
        for (Row<SkillBaseData> skill : DataManager::Get<LoaderSkillBaseData>().GetSkillBaseDataList(isOfClass)) {
            // The skill's sequence must begin with the action that the table names, compared by
            // hash.
            EXPECT_EQ(script->GetSkillSequenceData(skill->SkillId).at(0)->dwHashcode, Code(skill->ActionName));
        }
    }
}

}
}
