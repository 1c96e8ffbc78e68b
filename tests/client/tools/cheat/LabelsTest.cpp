/*
 * Checks the labels that developers see at characters, which compare the client's state with the
 * server's. The fixture enters a zone and gathers the other characters, nearest first. DataOf
 * describes characters as the client knows them, so both sides agree until a test changes the
 * data. DrawTargets turns that data into labels, and the texts appear with the next frames, which
 * is why tests read them through Texts.
 */
#include <gmock/gmock.h>

#include "client/tools/cheat/CharacterInfoManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/SampleCheatData.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

// The veteran stands in the village, among its people.
class LabelsTest : public FeatureWorld {
protected:
    LabelsTest() {
        EnterZone();
        for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
            if (!character->IsMyPC) others.push_back(character);
        }
        std::ranges::sort(others, {},
                          [](const auto& other) { return DistanceXZ(other->Position(), Hero().Position()); });
    }

    static CharacterInfoManager& Manager() { return CharacterInfoManager::Instance(); }
    static ZoneBattleCharacter& Hero() { return *ZonePlayer::Instance().PC(); }

    std::string Texts() {
        // Texts belong to a frame, so some have to be drawn after the last change before they are
        // read.
        game->run.Run(0.1);
        return Gui::ShownTexts();
    }
    static Ref<CharacterDebugLabel> Label(const ZoneCharacter& character) {
        // The player's own label has another prefix, so both names are tried. An inactive label is
        // not found, and then the result is empty.
        for (const char* name : {"CI {0}", "MyPC {0}"}) {
            Ref<SceneObject> label = SceneObject::FindActive(Format(name, character.zId));
            if (label) return label->Get<CharacterDebugLabel>();
        }
        return {};
    }
    // A part keeps its usual colour as long as nothing overrides it, so the mere presence of the
    // override counts as the mark.
    static bool IsRed(const Ref<SceneObject>& part) { return part->Find<Renderer>()->overrides.Has("_BaseColor"); }
    static CheatPacketData DataOf(std::initializer_list<const ZoneBattleCharacter*> characters) {
        CheatPacketData data;
        for (const ZoneBattleCharacter* character : characters) AddCheatData(data, *character);
        return data;
    }

    // The nearest first.
    std::vector<Ref<ZoneBattleCharacter>> others;
};

auto Shows(const ZoneCharacter& character) {
    return testing::HasSubstr(Format("server : {0}", character.zId));
}

TEST_F(LabelsTest, OnlyThePickedCharacterAndTheOwnOneHaveTexts) {
    using testing::Not;
    ZoneBattleCharacter& first = *others.at(0);
    ZoneBattleCharacter& second = *others.at(1);
    CheatPacketData data = DataOf({&Hero(), &first, &second});
    // One attacker with id 77 and a contribution of 1200, which the text has to show as "ID:77,
    // C:1200]".
    data.targetContributionDic = {{Hero().zId, {{77, 1200}}}};
    Manager().DrawTargets(data);
    EXPECT_THAT(Texts(), testing::AllOf(Shows(Hero()), Not(Shows(first)), testing::HasSubstr("ID:77, C:1200]")));
    // The labels themselves exist for everyone in the data. Choosing a character decides about the
    // text alone.
    EXPECT_TRUE(Label(first) && Label(second));
    ASSERT_TRUE(ZonePlayer::Instance().Picking(&first));
    Manager().DrawTargets(data);
    EXPECT_THAT(Texts(), testing::AllOf(Shows(Hero()), Shows(first), Not(Shows(second))));

    // This drops the restriction, so the second character gets its text without being picked.
    Manager().showSelectTargetOnly = false;
    Manager().DrawTargets(data);
    EXPECT_THAT(Texts(), testing::AllOf(Shows(Hero()), Shows(first), Shows(second)));
}

TEST_F(LabelsTest, ALabelIsUsedAgainWithoutTheTextsOfItsLastCharacter) {
    ZoneBattleCharacter& first = *others.at(0);
    ZoneBattleCharacter& second = *others.at(1);
    Manager().showSelectTargetOnly = false;
    Manager().DrawTargets(DataOf({&first}));
    // Kept to prove below that the next character gets this very label and not a new one.
    Ref<CharacterDebugLabel> label = Label(first);
    Manager().DrawTargets(CheatPacketData());
    EXPECT_FALSE(label->Object().IsActive());
    EXPECT_EQ(Manager().GetCharacterPos(first.zId), std::nullopt);

    // Positions can also come without the rest of the data. The height is left out of the
    // comparison: {3, 0, 4} becomes (3, 4).
    Manager().DrawTargets(OrderedMap<int32_t, ZelkPositionPacket>{{second.zId, {{3, 0, 4}, 0}}});
    EXPECT_EQ(Label(second), label);
    EXPECT_EQ(ToVector2(*Manager().GetCharacterPos(second.zId)), Vector2(3, 4));
    EXPECT_THAT(Texts(), testing::Not(Shows(first)));
}

TEST_F(LabelsTest, WhatTheClientAndTheServerDisagreeAboutIsMarked) {
    struct Case {
        float server;
        float client;
        bool isRed;
    };
    // The difference is taken around the circle: 359.95 and 0.02 are 0.07 apart, and -90 is the
    // same direction as 270. A difference of 0.07 is tolerated, while 0.2 is marked, as is 0.3
    // between 359.8 and 0.1.
    for (auto [server, client, isRed] : {Case{90, 90.05f, false},
                                         {90, 90.2f, true},
                                         {359.95f, 0.02f, false},
                                         {-90, 270, false},
                                         {359.8f, 0.1f, true}}) {
        Hero().SetRotation(RotateY({0, 0, 1}, client), true);
        CheatPacketData data = DataOf({&Hero()});
        data.characterInfoList.At(Hero().zId).position.SetAngle(server);
        Manager().DrawTargets(data);
        EXPECT_EQ(IsRed(Label(Hero())->forwardObject), isRed) << server << " and " << client;
        // A wrong direction marks the part that shows the direction and leaves the radius alone.
        EXPECT_FALSE(IsRed(Label(Hero())->radiusObject));
    }

    CheatPacketData data = DataOf({&Hero()});
    // If the client had no strength either, removing the server's value would make no difference
    // to mark.
    EXPECT_GT(Hero().CharacterStatus.GetStatValue(eStatType::STR), 0);
    data.characterBattleInfoDic.At(Hero().zId).statValueDic.Remove(eStatType::STR);
    constexpr int32_t Unknown = 4321;
    // The client has no character with this id. It still gets a label, whose radius is marked.
    data.characterInfoList.Add(Unknown, {.zId = Unknown});
    Manager().DrawTargets(data);
    EXPECT_THAT(Texts(), testing::AllOf(testing::HasSubstr(">>-------▶ STR : "), testing::HasSubstr("\nDEX : ")));
    EXPECT_TRUE(IsRed(SceneObject::FindActive("CI 4321")->Get<CharacterDebugLabel>()->radiusObject));
}

TEST_F(LabelsTest, BuffsAreListedByTheirIds) {
    Hero().seControl.AddSkillBuff({.buffId = 12, .remainApplyTime = 90.5f});
    CheatPacketData data = DataOf({&Hero()});
    constexpr int Unknown = 98765;
    // The second time is more than a 32-bit integer holds and must still be written in full. The
    // list has 98765 before 12, but the text shows 12 first. The client's own 90.5 seconds are cut
    // to 90.
    data.characterBattleInfoDic.At(Hero().zId).buffList = {{.buffId = Unknown, .remainApplyTime = 7},
                                                           {.buffId = 12, .remainApplyTime = 1e10f}};
    Manager().DrawTargets(data);
    EXPECT_THAT(Texts(),
                testing::AllOf(testing::HasSubstr("\n12] t:90\n"), testing::HasSubstr("\nt:10000000000[12\n[98765\n")));
}

TEST_F(LabelsTest, LongTextsStayOnTheScreen) {
    CheatPacketData data = DataOf({&Hero()});
    // The expected text is built in full, since the search below needs the whole block to find its
    // middle.
    DebugContributions attackers;
    std::string text = "PvP포인트 : 0\n기여도";
    for (int attacker = 1; attacker <= 30; ++attacker) {
        attackers.Set(attacker, 10);
        text += Format("\nID:{0}, C:10]", attacker);
    }
    data.targetContributionDic = {{Hero().zId, attackers}};
    Manager().DrawTargets(data);
    Texts();
    std::optional<Vector2> middle = Gui::Find(text);
    ASSERT_TRUE(middle);
    // Heights count from the lower edge, so thirty lines may not push the middle of the block into
    // the lowest third.
    EXPECT_GT(middle->y, game->device.screen.Size().y / 3);
}

TEST_F(LabelsTest, WhoLeavesTakesTheLineAlong) {
    ZoneBattleCharacter& first = *others.at(0);
    Manager().DrawTargets(DataOf({&first}));
    Texts();
    Ref<BeamRenderer> line = Label(first)->line;
    EXPECT_EQ(line->end, Ref(&first.Object()));
    // The label is still there when its character goes, so its line must let go of the object it
    // ended at.
    ZoneObjectManager::Instance().DespawnCharacter(first.zId, 0);
    Texts();
    EXPECT_FALSE(line->end);
}

TEST_F(LabelsTest, EachCharacterKeepsTheMarksOfItsLastThreeMoves) {
    auto marks = [] {
        std::vector<std::string> names;
        for (const Ref<SceneObject>& child : Manager().Object().Children()) {
            if (child->Name().starts_with("monster")) names.push_back(child->Name());
        }
        return Join(names, ", ");
    };
    // The number in a mark is the place of the move in the packet, counted over all characters.
    // Character 5 has moves 0 to 3 and loses 0, and the one move of character 6 is number 4.
    std::vector<MoveSyncPacket> moves(4, {.zId = 5});
    moves.push_back({.zId = 6});
    Manager().ShowSyncMovePacket(moves);
    EXPECT_EQ(marks(), "monster5 1, monster5 2, monster5 3, monster6 4");
    Manager().showSyncMovePacket = false;
    // The ids remove marks even while new ones are switched off. Character 7 has none, which must
    // do no harm.
    Manager().ShowSyncMovePacket(moves, {5, 7});
    EXPECT_EQ(marks(), "monster6 4");
}

}
}
