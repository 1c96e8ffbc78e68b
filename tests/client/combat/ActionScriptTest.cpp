/*
 * Feeds action scripts to ActionData as XML text and as bytes and checks what comes of them: equal
 * records from either form, times and names derived from stored values, refusal of bad input with
 * a telling message, and the chain of actions that carries out a skill. The helper for XML gives
 * an action 31 frames, which last one second, and the expected times of whole skills rest on that.
 * Scripts are read and queried directly here, without a character that plays them.
 */
#include <gmock/gmock.h>

#include "client/combat/action/FrameEventKinds.h"
#include "client/data/records/Skill.h"
#include "engine/base/Random.h"
#include "tests/client/combat/Scripts.h"
#include "tests/client/combat/WholeScript.h"
#include "tests/client/data/TestTables.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// The text of the element is the action's name, so the inner elements have to come after it. The
// clip is named after the action too: Hit plays clip_Hit.
std::string Action(std::string_view name, std::string_view attributes = "", std::string_view inner = "") {
    return Format("<Action AnimationName='clip_{0}' EndFrame='31' {1}>{0}{2}</Action>", name, attributes, inner);
}

std::vector<std::string> Names(const ActionData::Sequence& charts) {
    std::vector<std::string> names;
    for (const ActionChart* chart : charts) names.push_back(chart->strActionName);
    return names;
}

TEST(ActionScriptTest, EveryRecordHasItsBytesFromEitherForm) {
    ActionData script;
    script.LoadXML(XmlElement::Parse(WholeXML()), false);
    EXPECT_EQ(ToBytes(script), WholeBytes());
    // Reading the bytes and writing them again would show a field that the reader drops or shifts,
    // even where the XML form fills it correctly.
    EXPECT_EQ(ToBytes(*FromBytes(WholeBytes())), WholeBytes());
}

TEST(ActionScriptTest, TimesAndNumbersFollowFromWhatIsStored) {
    for (bool isServer : {false, true}) {
        std::shared_ptr<ActionData> script = FromBytes(WholeBytes(), isServer);
        const ActionChart& chart = *script->FindActionChart(Code("Hit"));
        EXPECT_FLOAT_EQ(chart.actionEndTime, 0.25f);
        // A script read for the server keeps three of the events; otherwise the whole list stays.
        // What is checked below has to hold for both.
        EXPECT_EQ(chart.lstFrameEvent.size(), isServer ? 3 : std::size(Events));

        const auto& shot = *chart.GetFrameEvent(1)->As<FrameEventAttackRange>();
        EXPECT_EQ(&shot, chart.GetFrameEventBySortIndex(3));
        EXPECT_THAT(chart.GetRangeFrameEventList(), ElementsAre(&shot));
        EXPECT_FLOAT_EQ(shot.TimeSec, 0.1f);
        EXPECT_EQ(shot.skillBaseId, 16);
        // Index 3 gives the same name as index 1, so an index beyond the three different names
        // still finds an effect.
        EXPECT_THAT((std::array{shot.GetEffectName(0), shot.GetEffectName(1), shot.GetEffectName(2),
                                shot.GetEffectName(3), shot.GetEndEffectName(2)}),
                    ElementsAre("e", "d", "c", "d", "f"));

        const FrameEventAttackValue& value = shot.AttackValue;
        EXPECT_FLOAT_EQ(value.delayTimeSec, 0.2f);
        EXPECT_FLOAT_EQ(value.GetFlyingTimeSec(1.5f), 0.25f);
        // The square root of 0.5 is the cosine of 45 degrees, half of a scope of 90. The offset is
        // likewise kept as an angle and a distance, here 2 units at -90 degrees.
        EXPECT_FLOAT_EQ(value.calcScopeAngleHalfCos, std::sqrt(0.5f));
        EXPECT_FLOAT_EQ(value.calcScopeOffsetAngle, -90);
        EXPECT_FLOAT_EQ(value.calcScopeOffsetDistance, 2);
    }
}

TEST(ActionScriptTest, DamagedBytesAreRefused) {
    const std::string whole = WholeBytes();
    // Takes each proper prefix, from no bytes at all to all but the last one. Wherever the data
    // breaks off, it must end in a DataError and not in a shorter script.
    for (size_t size = 0; size < whole.size(); ++size) {
        EXPECT_THROW(FromBytes(whole.substr(0, size)), DataError) << size;
    }

    // A beginning that is accepted, so that the cases built on it fail for what follows. In the
    // case "twice" the count 2 is followed by the pairs 5, 1 and 5, 2, which share the key 5.
    const std::string info = Bytes(1u, 1.f, 1.f, 0, 0.f);
    const std::pair<std::string, const char*> cases[] = {
        {Bytes(2u), "version 2"},
        {Head + Bytes(1, 8, 0.f, 0, 0), "unknown type"},
        {Head + Bytes(2'000'000'000), "does not fit"},
        {info + Bytes(2, 5, 1, 5, 2, 0), "twice"},
        {Bytes(1u, NAN), "no number"},
    };
    for (const auto& [bytes, reason] : cases) {
        EXPECT_THAT([&] { FromBytes(bytes); }, ThrowsMessage<DataError>(HasSubstr(reason)));
    }
    // Negative counts are read as empty lists and are not refused.
    EXPECT_TRUE(FromBytes(info + Bytes(-1, -7))->LstGetActionChart().empty());

    // The fixed seed repeats the same 5000 changes on every run, so a failure can be reproduced.
    Random random(1);
    for (int round = 0; round < 5000; ++round) {
        std::string bytes = whole;
        bytes[random.Below(static_cast<int>(bytes.size()))] = static_cast<char>(random.Below(256));
        // Both outcomes are accepted: one changed byte may still give a readable script, or it
        // raises a DataError. Another exception or a crash fails the test.
        try {
            FromBytes(bytes);
        } catch (const DataError&) {
        }
    }
}

TEST(ActionScriptTest, AFaultySourceTellsWhere) {
    // A decimal comma is not read as a number, and an empty EffectFile counts as a lacking one.
    // Two actions may not begin the same skill; the message names the later one, B.
    const std::pair<std::string, const char*> cases[] = {
        {"<Action>Hit</Action>", "Hit: Action lacks AnimationName"},
        {"<Action AnimationName='a'/>", "names no action"},
        {Action("Hit", "StartFrame='1,5'"), "Hit: StartFrame: \"1,5\" cannot be read"},
        {Action("Hit", "FrameMoveSpeed='1 2'"), "is not 3 numbers"},
        {Action("Hit", "", "<FrameEvent Frame='1'/>"), "lacks Type"},
        {Action("Hit", "", "<FrameEvent Type='Sound'/>"), "lacks Frame"},
        {Action("Hit", "", "<FrameEvent Type='EffectRemove' Frame='1' EffectFile=''/>"), "lacks EffectFile"},
        {Action("A", "SkillBaseKey='4'") + Action("B", "SkillBaseKey='4'"), "B begins the skill 4"},
    };
    for (const auto& [source, reason] : cases) {
        EXPECT_THAT([&] { FromXML(source); }, ThrowsMessage<DataError>(HasSubstr(reason)));
    }
}

TEST(ActionScriptTest, ASourceSkipsUnknownInputsAndEvents) {
    auto script = FromXML(Action("DEAD", "RateValue='2.5'", R"(
        <ActionBranch Input="MOVE+"/><ActionBranch Input=""/><ActionBranch/><ActionBranch Input="COMBO"/>
        <ActionBranch Input="CANCEL" StartFrame="6" EndFrame="12"/><ActionBranch Input="MOVE+HITCANCEL"/>
        <FrameEvent Type="CameraTransition"/><FrameEvent Type="Effect" Frame="1"/>)"));
    // The CameraTransition has no Frame and is still skipped without complaint, whereas a Sound
    // without Frame is refused above. The type is therefore looked at before the attributes that
    // it would need.
    const ActionChart& chart = script->LstGetActionChart().front();
    // RateValue is given without AddSpeedRate, and the rate stays at 1.
    EXPECT_EQ(chart.AddSpeedRateValue, 1);
    EXPECT_EQ(chart.lstActionBranch.size(), 2u);
    // Has to stop the test on failure, since the next line dereferences the event.
    ASSERT_EQ(chart.lstFrameEvent.size(), 1u);
    EXPECT_TRUE(chart.GetFrameEventBySortIndex(1)->As<FrameEventEffect>()->DeadEffect);

    std::string told;
    // At 30 frames a second, frames 6 to 12 lie at about 0.2 to 0.4 s, so 0.3 is inside and 0.5
    // behind them, while 1.1 is past the end of the action. The four calls must give three
    // reports: a call that changes nothing stays silent.
    for (float time : {0.1f, 0.3f, 0.5f, 1.1f}) {
        chart.SetEnableCancelAction(time, [&](int64_t key, bool enabled) { told += Format("{0}:{1} ", key, enabled); });
    }
    EXPECT_EQ(told, "32:True 32:False 32:True ");
}

TEST(ActionScriptTest, AnEditorFindsAndReadsWhatItHasWritten) {
    std::shared_ptr<ActionData> script = FromBytes(WholeBytes());
    const auto& events = script->LstGetActionChart().front().lstFrameEvent;
    std::map<std::string, std::string> written;
    for (const auto& event : events) {
        XmlElement node{.name = "E"};
        // Some kinds of event have no XML form and say so by returning false.
        if (!event->CreateXMLNode(node)) continue;
        written[node.attributes.At("Type")] = node.ToText();
        // A node must be recognised by the event that wrote it and by no other in the list, or an
        // editor would pick the wrong one.
        for (const auto& other : events) EXPECT_EQ(other->IsEqual(node), other == event) << node.ToText();

        std::unique_ptr<FrameEvent> read = FrameEvent::Create_FrameEvent(event->_type);
        read->LoadXML(node);
        XmlElement again{.name = "E"};
        read->CreateXMLNode(again);
        // Comparing the texts covers every attribute that is written, without listing the fields
        // of each kind.
        EXPECT_EQ(again.ToText(), node.ToText());

        node.attributes.Set("Description", "another");
        EXPECT_FALSE(event->IsEqual(node));
    }
    // The map is keyed by type, so this counts kinds, not events; a second event of a kind
    // replaces the text of the first.
    EXPECT_EQ(written.size(), 8u);
    EXPECT_EQ(
        Trim(written["Effect"]),
        R"(<E Type="Effect" Frame="19" Description="" EffectFileHigh="h" EffectFile="m" EffectFileLow="l" Bone="b" )"
        R"(Rotation="4 5 6" LocalPosition="1 2 3" TrackingRotation="True" CharAniSpeed="False" Surface="True" )"
        R"(Duration="8" />)");
}

TEST(ActionScriptTest, WrittenFloatsReadBackExactly) {
    // Each lies one step beside a shorter number, or has no short form.
    for (float value : {std::nextafter(0.05f, 0.0f), std::nextafter(1.0f, 2.0f), 1 / 3.0f, -1e-12f, 3e20f}) {
        FrameEventEffect event;
        // The frame takes the value too, but only IsEqual checks it; the duration and the scale
        // are also read back.
        event._frame = event._duration = value;
        event._vecScale = {1, value, 1};
        XmlElement node{.name = "E"};
        event.CreateXMLNode(node);
        EXPECT_TRUE(event.IsEqual(node)) << node.ToText();

        FrameEventEffect read;
        read.LoadXML(node);
        // The comparison is exact on purpose: a tolerance would hide the single step that a writer
        // with too few digits loses.
        EXPECT_EQ(read._duration, value) << node.ToText();
        EXPECT_EQ(read._vecScale.y, value) << node.ToText();
    }
}

TEST(ActionScriptTest, SkillsAreFollowedToTheirEnds) {
    TestTables tables;
    tables.Load(std::vector{SkillBaseData{.SkillId = 1, .ActionSpeed = 150}});
    // Skill 1 runs from Raise to Strike and ends at WAIT, skill 2 circles between Spin and Whirl,
    // and Shout is reached through the group keys 7 and 8.
    auto script = FromXML(Action("WAIT", "", "<ActionEnd>WAIT</ActionEnd>") +
                          Action("Raise", "SkillBaseKey='1' AddSpeedRate='Casting'", "<ActionEnd>Strike</ActionEnd>") +
                          Action("Strike", "", R"(<ActionEnd Cancelable="True">WAIT</ActionEnd>
            <FrameEvent Type="AttackNormal" Frame="2" AttackRange="0" DelayFrame="15"/>
            <FrameEvent Type="AttackNormal" Frame="9" AttackRange="3"/><FrameEvent Type="AttackMove" Frame="1"/>)") +
                          Action("Spin", "SkillBaseKey='2'", "<ActionEnd>Whirl</ActionEnd>") +
                          Action("Whirl", "", "<ActionEnd>Spin</ActionEnd>") +
                          Action("Shout", "SkillGroupKeys='7 8'", "<ActionEnd End='True'>TALK1</ActionEnd>") +
                          Action("TALK1") + Action("LobbyBow"));
    auto chart = [&](const char* name) { return script->FindActionChart(Code(name)); };

    EXPECT_THAT(Names(script->GetSkillSequenceData(1, 9)), ElementsAre("Raise", "Strike"));
    // The group 8 goes before the skill 1. Without a match, as with 9, the skill's own action
    // begins the sequence, and a group key alone, as 7 below, finds nothing.
    EXPECT_THAT(Names(script->GetSkillSequenceData(1, 8)), ElementsAre("Shout"));
    EXPECT_THAT(Names(script->GetSkillSequenceData(7)), ElementsAre());
    // Two actions of one second, and the DelayFrame of 15 in Strike, which adds 15 / 30 = 0.5 s.
    EXPECT_FLOAT_EQ(script->GetSkillSequenceTotalTime(1), 2.5f);
    // Spin and Whirl lead to each other for ever, so the sum has to be cut off at some point.
    EXPECT_FLOAT_EQ(script->GetSkillSequenceTotalTime(2), 11);
    EXPECT_TRUE(chart("Whirl")->IsEndlessAction && !chart("Raise")->IsEndlessAction);
    // Raise itself has no Cancelable; it comes from Strike, where its sequence ends.
    EXPECT_TRUE(chart("Raise")->IsCancelableAttack && chart("WAIT")->IsBreakableAction);
    EXPECT_EQ(chart("Strike")->NextChart, chart("WAIT"));

    // Of the 1.5 s that the table gives the skill, the strike takes its full second.
    EXPECT_FLOAT_EQ(chart("Raise")->GetActionRate(0), 2);
    EXPECT_FLOAT_EQ(chart("Strike")->GetActionRate(0), 1);

    // The first AttackNormal has a range of 0 and is passed over, so both range and frame come
    // from the second.
    EXPECT_EQ(script->GetAttackRange(Code("Strike")), 3);
    EXPECT_EQ(script->GetAttackFrame(Code("Strike")), 9);
    EXPECT_FALSE(chart("Strike")->IsAttackMove || script->IsAttackAction(Code("Raise")));

    EXPECT_THAT(script->LstGetWaitAnimationName(), ElementsAre("clip_WAIT"));
    EXPECT_THAT(script->LstLobbyAnimationName(), ElementsAre("clip_LobbyBow"));
    EXPECT_THAT(script->LstGetTalkAnimationName(), ElementsAre(Code("TALK1")));
    // Raise, Strike, Spin, Whirl and Shout belong to skills; the other three of the eight actions
    // do not.
    EXPECT_EQ(script->LstSkillAnimationName().size(), 5u);
    EXPECT_EQ(script->LstGetAnimationName().size(), 7u);
}

}
}
