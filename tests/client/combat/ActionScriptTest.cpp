#include <gmock/gmock.h>

#include "client/combat/action/FrameEventKinds.h"
#include "client/data/records/Skill.h"
#include "engine/base/Random.h"
#include "tests/client/combat/Scripts.h"
#include "tests/client/data/TestTables.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// The values one after the other, each as wide as its type.
template <class... Values>
std::string Bytes(const Values&... values) {
    ByteWriter writer;
    auto write = [&]<class T>(const T& value) {
        if constexpr (std::is_arithmetic_v<T>) {
            writer.Write<T>(value);
        } else {
            writer.WriteText(value);
        }
    };
    (write(values), ...);
    return writer.Take();
}

// A script of one chart, up to the count of its events.
const std::string Head =
    Bytes(1u, 1.5f, 1.f, 0, 0.25f, 1, Code("Rage"), 9, 1) +
    Bytes("Hit", Code("Hit"), "pc_a_hit", Code("pc_a_hit"), 2.f, 3.f, 4.f, 5.f, 6.f, 7.f, 38.f, 2, 0.5f, 9.f, 10.f,
          11.f, 12.f, "WAIT", 1266380369, 13, true, false, 14, true, 15.f, false, 16, 2, 17, 18, 19) +
    Bytes(1, "RUN", -1188161099, int64_t{33}, 20, 21, 22, true);
const std::string HeadXML = R"(<Script>
    <ActionDataInfo AnimationSpeed="1.5" EffectRadius="0.25">
      <PlayerValueInfo><PValue Name="Rage" Value="9"/><PValue Name="" Value="1"/><PValue Name="Calm"/></PlayerValueInfo>
    </ActionDataInfo>
    <Action AnimationName="pc_a_hit" MoveSpeed="2" AttackDirection="3" AnimationSpeed="4" MoveDirection="5"
        SmoothRotate="6" StartFrame="7" EndFrame="38" AddSpeedRate="Attack" RateValue="0.5" FrameMoveSpeed="9 10 11"
        MoveRotation="12" SuperArmorValue="14" MeshCamera="true" TurnAngle="15" ExcludeTargeting="False"
        SkillBaseKey="16" SkillGroupKeys="17 18" AttackSection="19"> Hit
      <ActionEnd BlendTime="13" End="True" Cancelable="False">WAIT</ActionEnd>
      <ActionBranch Input="MOVE+CANCEL" BlendTime="20" StartFrame="21" EndFrame="22" WaitActionEnd="True">RUN</ActionBranch>)";

const std::string BlowXML = R"(AllFrame="True" SkillIndex="1" DamageEffectAttachBone="bone" AttackEffectHigh="high"
    AttackEffect="mid" AttackEffectLow="low" AttackSoundId="2" AttackSoundCId="3" EffectScale="4 5 6"
    EffectRotation="7 8 9" EffectPosition="10 11 12" AttackColor="4000000000" DamageType="Front"
    AttackEffectDuration="13" NoiseType="Shake_F" ShakeType="TypeA" NoiseCType="any" ShakeCType="TypeD" AttackRange="14"
    ScopeType="Fan" ScopePosType="Self" ScopeRange1="15" ScopeRange="90" ScopeOffset="-2 17 0" DelayFrame="6"
    SuperArmorBreak="19" ApplySE="True" DamageIndex="20" ReactDirType="Back" DamageVelocity="6" ReactDistance="3" )";
const std::string Blow = Bytes(true, 1, "bone", "high", "mid", "low", 2, 3, 4.f, 5.f, 6.f, 7.f, 8.f, 9.f, 10.f, 11.f,
                               12.f, 4000000000u, 1, 13.f, 2, 1, 3, 4) +
                         Bytes(14.f, 1.f, 3, 2, 15.f, 90.f, -2.f, 17.f, 0.f, 6.f, 19, true, 20, 2, 6.f, 3.f);

struct EventCase {
    int type;
    std::string name;
    std::string attributes;
    std::string bytes;
};
const EventCase Events[] = {
    {3, "Effect",
     R"(EffectFileHigh="h" EffectFile="m" EffectFileLow="l" Bone="b" LocalPosition="1 2 3" Rotation="4 5 6" Index="7"
        CharAniSpeed="False" Surface="True" TrackingRotation="True" Duration="8" LearnSkills="9 10")",
     Bytes("h", "m", "l", "b", 1.f, 1.f, 1.f, 1.f, 2.f, 3.f, 4.f, 5.f, 6.f, 7, false, true, false, true, false, 8.f, 2,
           9, 10)},
    {0, "AttackNormal", BlowXML, Blow},
    {13, "Sound", R"(DataId="1" PlayerOnly="True")", Bytes(1, 100, true)},
    {1, "AttackRange",
     BlowXML + R"(FireBoneName="a" EndBoneName="b" BowEffectFileHigh="c" BowEffectFile="d" BowEffectFileLow="e"
        EndEffectFile="f" EndEffectFileLow="g" BowFixedEffectFile="h" BowBreakEffectFile="i" FlyType="Guided"
        FireType="ArrayShot" Radius="0" AttackSpeed="1" AttackHeight="2" BowAngle="3 4" Surface="True"
        BowFireOffset="5 6 7" RayAngle="8" RayCount="9" BowEffectDuration="10" BowEndEffectDuration="11")",
     Blow + Bytes("a", "b", "c", "d", "e", "f", "g", "h", "i", 1, 3, 0.1f, 1.f, 2.f, 0.f, 3.f, 4.f, true, 5.f, 6.f, 7.f,
                  1.f, 1.f, 1.f, 1.f, 8, 9, false, 10.f, 11.f)},
    {2, "AttackMove", R"(ActDestType="Back" MoveVelocity="2" MoveDistance="3")", Bytes(3, 2.f, 3.f, true)},
    {4, "EffectRemove", R"(EffectFile="a" Index="1")", Bytes("a", 1)},
    {5, "ChainEffect",
     R"(FireBoneName="a" EndBoneName="b" HeadEffectFile="c" ChainEffectFile="d" EndEffectFile="e" AttackOffset="1 2 3"
        AttackFrame="4" MaxRange="5" Duration="6")",
     Bytes("a", "b", "c", "d", "e", 1.f, 2.f, 3.f, 4.f, 5.f, 6.f)},
    {6, "MeshSlotShow", R"(SlotIndex="abc" Show="True")", Bytes(891568578, true)},
    {7, "AnimatorControl", R"(SubType="Aura" State="a" Duration="1" Layer="2" Speed="3" ParamName="b" ParamValue="4")",
     Bytes(2, "a", 1.f, 2, 3.f, "b", 4.f)},
    {9, "CameraShake", R"(ShakeTime="1" ShakeScale="2" ShowAll="True" ShakeType="Shake_R")",
     Bytes(1.f, 2.f, 10.f, true, 1)},
    {10, "Force",
     R"(Force="1" EndFrame="2" Range="3" MinRange="4" MinAngle="5" MaxAngle="6" Distance="7" Push="True" FriendlyFire="True")",
     Bytes(1.f, 2, 3.f, 4.f, 5.f, 6.f, 7.f, true, false, true)},
    {11, "MaterialFX",
     R"(FX="Stone" InEase="22" StartValue="2" TargetValue="3" EndValue="4" Count="5" InTime="1" KeepTime="-1" OutTime="6"
        Color="7" ColorE="8" ColorS="9" SrcPath="a")",
     Bytes(2, 22, 21, 2.f, 3.f, 4.f, 5, 1.f, -1.f, 6.f, 7u, 8u, 9u, "a")},
    {12, "PlayerValue", R"(Name="abc" Value="1")", Bytes(891568578, 1)},
};

std::string WholeBytes() {
    std::string bytes = Head + Bytes(static_cast<int>(std::size(Events)));
    for (const EventCase& event : Events) bytes += Bytes(event.type, 19.f, 23, 24) + event.bytes;
    return bytes;
}

std::string Action(std::string_view name, std::string_view attributes = "", std::string_view inner = "") {
    return Format("<Action AnimationName='clip_{0}' EndFrame='31' {1}>{0}{2}</Action>", name, attributes, inner);
}

std::vector<std::string> Names(const ActionData::Sequence& charts) {
    std::vector<std::string> names;
    for (const ActionChart* chart : charts) names.push_back(chart->strActionName);
    return names;
}

TEST(ActionScriptTest, EveryRecordHasItsBytesFromEitherForm) {
    std::string source = HeadXML;
    for (const EventCase& event : Events) {
        source += Format("<FrameEvent Type='{0}' Frame='19' ID='23' NeedID='24' {1}/>", event.name, event.attributes);
    }
    ActionData script;
    script.LoadXML(XmlElement::Parse(source + "</Action></Script>"), false);
    EXPECT_EQ(ToBytes(script), WholeBytes());
    EXPECT_EQ(ToBytes(*FromBytes(WholeBytes())), WholeBytes());
}

TEST(ActionScriptTest, TimesAndNumbersFollowFromWhatIsStored) {
    for (bool isServer : {false, true}) {
        std::shared_ptr<ActionData> script = FromBytes(WholeBytes(), isServer);
        const ActionChart& chart = *script->FindActionChart(Code("Hit"));
        EXPECT_FLOAT_EQ(chart.actionEndTime, 0.25f);
        EXPECT_EQ(chart.lstFrameEvent.size(), isServer ? 3 : std::size(Events));

        const auto& shot = *chart.GetFrameEvent(1)->As<FrameEventAttackRange>();
        EXPECT_EQ(&shot, chart.GetFrameEventBySortIndex(3));
        EXPECT_THAT(chart.GetRangeFrameEventList(), ElementsAre(&shot));
        EXPECT_FLOAT_EQ(shot.TimeSec, 0.1f);
        EXPECT_EQ(shot.skillBaseId, 16);
        EXPECT_THAT((std::array{shot.GetEffectName(0), shot.GetEffectName(1), shot.GetEffectName(2),
                                shot.GetEffectName(3), shot.GetEndEffectName(2)}),
                    ElementsAre("e", "d", "c", "d", "f"));

        const FrameEventAttackValue& value = shot.AttackValue;
        EXPECT_FLOAT_EQ(value.delayTimeSec, 0.2f);
        EXPECT_FLOAT_EQ(value.GetFlyingTimeSec(1.5f), 0.25f);
        EXPECT_FLOAT_EQ(value.calcScopeAngleHalfCos, std::sqrt(0.5f));
        EXPECT_FLOAT_EQ(value.calcScopeOffsetAngle, -90);
        EXPECT_FLOAT_EQ(value.calcScopeOffsetDistance, 2);
    }
}

TEST(ActionScriptTest, DamagedBytesAreRefused) {
    const std::string whole = WholeBytes();
    for (size_t size = 0; size < whole.size(); ++size) {
        EXPECT_THROW(FromBytes(whole.substr(0, size)), DataError) << size;
    }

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
    EXPECT_TRUE(FromBytes(info + Bytes(-1, -7))->LstGetActionChart().empty());

    Random random(1);
    for (int round = 0; round < 5000; ++round) {
        std::string bytes = whole;
        bytes[random.Below(static_cast<int>(bytes.size()))] = static_cast<char>(random.Below(256));
        try {
            FromBytes(bytes);
        } catch (const DataError&) {
        }
    }
}

TEST(ActionScriptTest, AFaultySourceTellsWhere) {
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
    const ActionChart& chart = script->LstGetActionChart().front();
    EXPECT_EQ(chart.AddSpeedRateValue, 1);
    EXPECT_EQ(chart.lstActionBranch.size(), 2u);
    ASSERT_EQ(chart.lstFrameEvent.size(), 1u);
    EXPECT_TRUE(chart.GetFrameEventBySortIndex(1)->As<FrameEventEffect>()->DeadEffect);

    std::string told;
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
        if (!event->CreateXMLNode(node)) continue;
        written[node.attributes.At("Type")] = node.ToText();
        for (const auto& other : events) EXPECT_EQ(other->IsEqual(node), other == event) << node.ToText();

        std::unique_ptr<FrameEvent> read = FrameEvent::Create_FrameEvent(event->_type);
        read->LoadXML(node);
        XmlElement again{.name = "E"};
        read->CreateXMLNode(again);
        EXPECT_EQ(again.ToText(), node.ToText());

        node.attributes.Set("Description", "another");
        EXPECT_FALSE(event->IsEqual(node));
    }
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
        event._frame = event._duration = value;
        event._vecScale = {1, value, 1};
        XmlElement node{.name = "E"};
        event.CreateXMLNode(node);
        EXPECT_TRUE(event.IsEqual(node)) << node.ToText();

        FrameEventEffect read;
        read.LoadXML(node);
        EXPECT_EQ(read._duration, value) << node.ToText();
        EXPECT_EQ(read._vecScale.y, value) << node.ToText();
    }
}

TEST(ActionScriptTest, SkillsAreFollowedToTheirEnds) {
    TestTables tables;
    tables.Load(std::vector{SkillBaseData{.SkillId = 1, .ActionSpeed = 150}});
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
    EXPECT_THAT(Names(script->GetSkillSequenceData(1, 8)), ElementsAre("Shout"));
    EXPECT_THAT(Names(script->GetSkillSequenceData(7)), ElementsAre());
    EXPECT_FLOAT_EQ(script->GetSkillSequenceTotalTime(1), 2.5f);
    EXPECT_FLOAT_EQ(script->GetSkillSequenceTotalTime(2), 11);
    EXPECT_TRUE(chart("Whirl")->IsEndlessAction && !chart("Raise")->IsEndlessAction);
    EXPECT_TRUE(chart("Raise")->IsCancelableAttack && chart("WAIT")->IsBreakableAction);
    EXPECT_EQ(chart("Strike")->NextChart, chart("WAIT"));

    // Of the 1.5 s that the table gives the skill, the strike takes its full second.
    EXPECT_FLOAT_EQ(chart("Raise")->GetActionRate(0), 2);
    EXPECT_FLOAT_EQ(chart("Strike")->GetActionRate(0), 1);

    EXPECT_EQ(script->GetAttackRange(Code("Strike")), 3);
    EXPECT_EQ(script->GetAttackFrame(Code("Strike")), 9);
    EXPECT_FALSE(chart("Strike")->IsAttackMove || script->IsAttackAction(Code("Raise")));

    EXPECT_THAT(script->LstGetWaitAnimationName(), ElementsAre("clip_WAIT"));
    EXPECT_THAT(script->LstLobbyAnimationName(), ElementsAre("clip_LobbyBow"));
    EXPECT_THAT(script->LstGetTalkAnimationName(), ElementsAre(Code("TALK1")));
    EXPECT_EQ(script->LstSkillAnimationName().size(), 5u);
    EXPECT_EQ(script->LstGetAnimationName().size(), 7u);
}

}
}
