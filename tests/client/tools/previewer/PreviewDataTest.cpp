/*
 * Checks the copies that the previewer edits in place of frame events. GetData makes a copy from
 * an event and SetData writes it back, so most tests go through both and compare. Others check the
 * three ways of comparing copies, for the whole, the designer and the artist, and the names that a
 * copy looks up in the tables.
 */
#include <functional>
#include <string>

#include "client/data/records/Buff.h"
#include "client/data/records/Skill.h"
#include "client/data/records/Sound.h"
#include "client/tools/previewer/PreviewData.h"
#include "engine/base/Members.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

// Gives each field a value of its own.
template <class Copy>
void Fill(Copy& copy) {
    // Counts every field, also those that do not use the number, so the third field gets 3
    // whatever its neighbours are. Two fields swapped by a copy then differ.
    int number = 0;
    Copy::Fields([&](const char*, auto field, auto...) {
        auto& value = copy.*field;
        using Value = std::remove_reference_t<decltype(value)>;
        ++number;
        if constexpr (std::is_same_v<Value, bool>) {
            // Flipped, not set to true, since a field may be true by default.
            value = !value;
        } else if constexpr (std::is_same_v<Value, Vector3>) {
            value = {static_cast<float>(number), 0, 0.5f};
        } else if constexpr (std::is_same_v<Value, Color>) {
            // The number goes into the lowest channel: the third field gets 0x80FF0003. The alpha
            // is not full, so losing it would show.
            value = Color::FromArgb(0x80FF0000 + number);
        } else if constexpr (std::is_same_v<Value, std::string>) {
            value = std::to_string(number);
        } else if constexpr (std::is_enum_v<Value>) {
            // The running number could lie beyond the last value of the enum.
            value = static_cast<Value>(1);
        } else {
            value = static_cast<Value>(number);
        }
    });
}

// Fills a copy, writes it into a fresh event and reads it back. Copy names its own Event type, so
// one template serves for all of them.
template <class Copy>
void ExpectKept() {
    Copy copy;
    Fill(copy);
    typename Copy::Event event;
    Copy::SetData(event, copy);
    Copy read = Copy::GetData(event);
    EXPECT_TRUE(read == copy) << ToLogText(read) << "\n" << ToLogText(copy);
    // Guards the test itself: if nothing had been filled in, two default copies would be equal as
    // well.
    EXPECT_FALSE(read == Copy());
}

TEST(PreviewDataTest, WhatIsWrittenIntoAnEventIsReadFromIt) {
    ExpectKept<PreviewCameraShakeData>();
    ExpectKept<PreviewSoundData>();
    ExpectKept<PreviewChainEffectData>();
    ExpectKept<PreviewEffectData>();
    ExpectKept<PreviewMaterialFXData>();
    ExpectKept<PreviewAttackMoveData>();
    ExpectKept<PreviewAttackNormalData>();
    ExpectKept<PreviewAttackRangeData>();
}

TEST(PreviewDataTest, FramesLoseTheirFractionAndColoursNothing) {
    FrameEventMaterialFX event;
    event._frame = 12.9f;
    event._Color = 0x80FF0000;
    PreviewMaterialFXData copy = PreviewMaterialFXData::GetData(event);
    // 12.9 becomes 12, not 13: the fraction is cut off, not rounded.
    EXPECT_EQ(copy.frame, 12);
    // 0x80FF0000 holds alpha 0x80, which is 128 of 255, then full red and no green or blue.
    EXPECT_EQ(copy.MainColor, (Color{1, 0, 0, 128 / 255.0f}));
    PreviewMaterialFXData::SetData(event, copy);
    // Writing back puts the whole number into the event, so the fraction is lost there, too.
    EXPECT_EQ(event._frame, 12);
    EXPECT_EQ(event._Color, 0x80FF0000);
}

TEST(PreviewDataTest, AMoveHasOnlyWhatItsKindNeeds) {
    // Velocity and distance are what the event should hold after a copy with 7 and 3 is written.
    // What the kind does not need is written as 0.
    struct {
        ActDestType type;
        float velocity;
        float distance;
    } cases[] = {
        {ActDestType::MoveStraight, 7, 0},
        {ActDestType::MoveBack, 7, 3},
        {ActDestType::MoveTargetFront, 7, 0},
        {ActDestType::MoveTargetBack, 0, 0},
    };
    for (auto [type, velocity, distance] : cases) {
        PreviewAttackMoveData copy;
        copy.actDestType = type;
        copy.moveVelocity = 7;
        copy.moveDistance = 3;
        FrameEventAttackMove event;
        PreviewAttackMoveData::SetData(event, copy);
        EXPECT_EQ(event._moveVelocity, velocity) << static_cast<int>(type);
        EXPECT_EQ(event._moveDistance, distance) << static_cast<int>(type);
        // They count as equal even where the event has received 0 for the 7 or 3 set above.
        EXPECT_TRUE(PreviewAttackMoveData::GetData(event) == copy) << static_cast<int>(type);
    }
}

TEST(PreviewDataTest, ABoneOfAnotherNameStaysUntilAnotherIsChosen) {
    FrameEventAttackRange event;
    event.strBowEndBoneName = "Bip001 L Hand";
    PreviewAttackRangeData copy = PreviewAttackRangeData::GetData(event);
    // A name without a value in the enum is read as Custom.
    EXPECT_EQ(copy.bowEndBoneName, eCacheBoneType::Custom);
    PreviewAttackRangeData::SetData(event, copy);
    // Writing Custom leaves the name in the event alone; otherwise just opening and saving an
    // event would lose it.
    EXPECT_EQ(event.strBowEndBoneName, "Bip001 L Hand");
    copy.bowEndBoneName = eCacheBoneType::Head;
    PreviewAttackRangeData::SetData(event, copy);
    EXPECT_EQ(event.strBowEndBoneName, "Bip001 Head");
}

// "=" for all, "d" for the designer's part, "e" for that of the artist.
template <class Copy>
std::string EqualAfter(const std::function<void(Copy&)>& change) {
    Copy copy;
    Copy other;
    // One of two default copies is changed, and each letter in the result stands for a comparison
    // that did not notice. So "e" means that the designer sees the change and the artist does not,
    // and an empty text that both do.
    change(other);
    return std::string(copy == other ? "=" : "") + (copy.IsDesignDataEqual(other) ? "d" : "") +
           (copy.IsEffectDataEqual(other) ? "e" : "");
}

TEST(PreviewDataTest, DesignersAndArtistsSeeTheirOwnChanges) {
    using Move = PreviewAttackMoveData;
    EXPECT_EQ(EqualAfter<Move>([](Move& copy) { copy.frame = 1; }), "");
    EXPECT_EQ(EqualAfter<Move>([](Move& copy) { copy.moveVelocity = 1; }), "e");

    using Normal = PreviewAttackNormalData;
    // This key is not compared at all: even the whole copies stay equal.
    EXPECT_EQ(EqualAfter<Normal>([](Normal& copy) { copy.skillBaseKey = 1; }), "=de");
    EXPECT_EQ(EqualAfter<Normal>([](Normal& copy) { copy.frame = 1; }), "e");
    EXPECT_EQ(EqualAfter<Normal>([](Normal& copy) { copy.damageType = eDamageType::Front; }), "");
    // The same field belongs to the artist alone here, but to both in the range data below.
    EXPECT_EQ(EqualAfter<Normal>([](Normal& copy) { copy.damageRateIndex = 1; }), "d");
    EXPECT_EQ(EqualAfter<Normal>([](Normal& copy) { copy.boneName = "Bip001"; }), "d");

    using Range = PreviewAttackRangeData;
    // The whole comparison notices the change, though neither part does.
    EXPECT_EQ(EqualAfter<Range>([](Range& copy) { copy.description = "new"; }), "de");
    EXPECT_EQ(EqualAfter<Range>([](Range& copy) { copy.frame = 1; }), "e");
    EXPECT_EQ(EqualAfter<Range>([](Range& copy) { copy.AttackSpeed = 1; }), "de");
    EXPECT_EQ(EqualAfter<Range>([](Range& copy) { copy.damageRateIndex = 1; }), "");
    EXPECT_EQ(EqualAfter<Range>([](Range& copy) { copy.ray = 3; }), "d");
}

class PreviewNamesTest : public TableTest {};

TEST_F(PreviewNamesTest, AHitTellsItsSkillItsBuffsAndItsSounds) {
    // The names are found through a chain: skill 7 has buff set 3, which has the buffs 11 and 12.
    // Skill 8 has a row, but neither name nor set.
    tables.Set<SkillBaseData>({{.SkillId = 7, .SkillName = "Gust", .skillBuffSetID = 3}, {.SkillId = 8}});
    tables.Set<Skillbuffset>({{.SkillBuffsetID = 3, .SkillBuff_ID_01 = 11, .SkillBuff_ID_02 = 12}});
    tables.Set<SkillBuff>({{.Id = 11, .skillBuffName = "Cold"}, {.Id = 12, .skillBuffName = "Slow"}});
    tables.Set<SoundData>({{.Id = 5, .SoundPath = "Sfx/Hit"}});
    tables.Load();

    FrameEventAttackNormal event;
    event.skillBaseId = 7;
    event.AttackEffect._AttackSound = 5;
    event.AttackEffect._AttackSoundCri = 6;
    auto copy = PreviewAttackNormalData::GetData(event);
    EXPECT_EQ(copy.SkillName(), "Gust");
    // Each buff is followed by a comma and a space, the last one included.
    EXPECT_EQ(copy.BuffName(), "11 : Cold, 12 : Slow, ");
    EXPECT_EQ(copy.SoundName(), "Sfx/Hit");
    // Sound 6 has no row, which gives an empty name and no failure.
    EXPECT_EQ(copy.SoundCName(), "");
    // No skill, a skill without name or buffs, and one without a row.
    for (int skillId : {0, 8, 99}) {
        copy.skillBaseKey = skillId;
        EXPECT_EQ(copy.SkillName() + copy.BuffName(), "") << skillId;
    }
}

}
}
