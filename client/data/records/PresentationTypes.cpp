/*
 * Builds one constant list that pairs record types for cameras, looks, effects, sounds, texts and
 * the interface with a number each. The types come from the included headers, and TableRecord
 * turns a type and its number into an entry.
 */
#include "client/data/TableRecord.h"
#include "client/data/records/Camera.h"
#include "client/data/records/Constant.h"
#include "client/data/records/Effect.h"
#include "client/data/records/Looks.h"
#include "client/data/records/Sound.h"
#include "client/data/records/Texts.h"
#include "client/data/records/Tools.h"
#include "client/data/records/Ui.h"

namespace vanta {

// Numbers rise down the list but leave gaps, some of which ProgressRecords fills: 538 stands here,
// 539 there. A new entry therefore needs a number that neither list has, and its place in the list
// does not set it.
static const RecordTypes PresentationRecords = {
    TableRecord<CameraSettingData>(518),
    TableRecord<CameraActiveObject>(519),
    TableRecord<CameraViewSetting>(520),
    TableRecord<CharacterFace>(523),
    TableRecord<CharacterHair>(524),
    TableRecord<ChatPolicyData>(529),
    TableRecord<CheatboxUIData>(530),
    TableRecord<CinematicData>(531),
    TableRecord<CombatFloatingData>(536),
    TableRecord<CommonEffectData>(537),
    TableRecord<ConstantConfig>(538),
    TableRecord<HairColorData>(565),
    TableRecord<FaceColorData>(566),
    TableRecord<IconData>(568),
    TableRecord<Localization_Header>(596),
    TableRecord<MorphData>(600),
    TableRecord<NamePlate>(601),
    TableRecord<PacketMessageData>(605),
    TableRecord<SoundData>(643),
    TableRecord<VoiceSoundData>(644),
    TableRecord<SettingSoundData>(645),
    TableRecord<SystemMessageData>(651),
    TableRecord<TestData>(653),
    TableRecord<TestOther>(654),
    TableRecord<TestChild>(655),
    TableRecord<TestChild2>(656),
    TableRecord<UIConfig>(661),
    TableRecord<UICategoryMenuConfig>(662),
    TableRecord<UiStatInfoData>(663),
    TableRecord<UiStatInfoMerge>(664),
    TableRecord<UiElixirInfoData>(665),
};

}
