/*
 * Pins the exact bytes of quest, tutorial, achievement, collection, pet, morph, dungeon and event
 * messages by pairing a message literal with its expected hex text in the protobuf wire format. A
 * key is the field number times 8 plus the wire type, so 18 is field 3 as a varint and 12 is field
 * 2 with a length. Numbers, enums and flags left at zero usually take no bytes, while a plain
 * DateTime is written even when unset, with the body 08 01 10 0F. The tests share no state.
 */
#include "client/protocol/Achievement.h"
#include "client/protocol/Collection.h"
#include "client/protocol/Dungeon.h"
#include "client/protocol/HiddenBoss.h"
#include "client/protocol/Morph.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Punitive.h"
#include "client/protocol/Quest.h"
#include "client/protocol/Tutorial.h"
#include "client/protocol/UserEvent.h"
#include "tests/client/wire/Bytes.h"

namespace vanta {
namespace {

TEST(ProgressBytes, Quests) {
    // ReqAccept is the zero value and adds nothing after the questId, so a reader must take a
    // missing actionType as an accept. ReqGiveUp is 1 and appears as 18 01.
    ExpectBytes(CS_QuestAction{.questId = 10, .actionType = eQuestAction::ReqAccept}, "08 0A");
    ExpectBytes(CS_QuestAction{.questId = 10, .actionType = eQuestAction::ReqGiveUp}, "08 0A 18 01");
    ExpectBytes(CS_QuestTalkAction{.questId = 10, .talkState = eQuestTalkState::TalkEnd}, "08 0A 10 01");
    ExpectBytes(CS_QuestStatistics{.actionType = eQuestStatisticsAction::InfoAll}, "");
    ExpectBytes(SC_QuestReset{.questCategory = eQuestCategory::Sub}, "28 02");
    ExpectBytes(SC_QuestAction{}, "12 06 32 04 08 01 10 0F");
    // Lists are not packed: an element carries its own key, and a zero element keeps its bytes (18
    // 00), since dropping it would shorten the list.
    ExpectBytes(QuestPacket{.proceedingValueCountList = {3, 0}, .proceedingCallEventIdList = {7, 8}},
                "18 03 18 00 20 07 20 08 32 04 08 01 10 0F");
    ExpectBytes(QuestStatisticsPacket{.state = eQuestStatState::RewardAndComplete}, "10 02 22 04 08 01 10 0F");
    ExpectBytes(QuestRewardInfoPacket{}, "12 00");

    ExpectBytes(CS_TutorialAction{.actionType = eTutorialActionType::InfoAll}, "08 02");
    // 1001 is 7 * 128 + 105. The low seven bits go first with the top bit set, which gives E9 07.
    ExpectBytes(CS_TutorialAction{.actionType = eTutorialActionType::AddMissionCount, .tutorlalId = 1001},
                "08 01 10 E9 07");
}

TEST(ProgressBytes, AchievementsAndCollections) {
    ExpectBytes(SC_AchievementAction{.result = ePacketCommonResult::Success}, "08 01");
    // Bit 31 lands in the fifth group of seven bits as its bit 3, hence four bytes of 80 and then
    // 08.
    ExpectBytes(SC_AchievementReward{.achievementPoint = 1LL << 31}, "12 06 22 04 08 01 10 0F 18 80 80 80 80 08");
    ExpectBytes(CS_ConfirmInventoryLack{}, "");

    ExpectBytes(SC_RegisterItemCollection{.collectionType = eCollectionType::Pet}, "20 03 2A 00");
    ExpectBytes(SC_RegisterPetCollectionNotify{.collectionType = eCollectionType::Pet}, "10 03");
    ExpectBytes(CollectionPacket{.collectionList = {5}, .state = eCollectionState::Completed}, "10 05 18 02");
}

TEST(ProgressBytes, PetsAndMorphs) {
    ExpectBytes(CS_ConfirmPetDraw{.petId = 1001}, "08 E9 07");
    ExpectBytes(CS_PetChange{.petChangeId = 5, .actionType = ePetChangeActionType::Confirm}, "08 05 18 02");
    ExpectBytes(CS_PetComposite{.petCompositeUnitList = {{.petIdList = {1, 2, 3}}}}, "0A 06 08 01 08 02 08 03");
    ExpectBytes(PetChangePacket{}, "32 04 08 01 10 0F 3A 04 08 01 10 0F");
    // An unset optional has no bytes, but one holding a default PetPacket is written, and an empty
    // body (12 00) must read back as set, not as absent.
    ExpectBytes(SC_PetItemAction{}, "");
    ExpectBytes(SC_PetItemAction{.petData = PetPacket()}, "12 06 52 04 08 01 10 0F");
    EXPECT_TRUE(DataProtoModel::Read<SC_PetItemAction>(FromHex("12 00")).petData);

    ExpectBytes(CS_MorphFavorites{.favoriteMorphId = 7, .addType = eFavoritesType::Favorites}, "08 07 10 01");
    ExpectBytes(CS_MorphFavorites{.favoriteMorphId = 7, .addType = eFavoritesType::Favorites, .isRemove = true},
                "08 07 10 01 18 01");
}

TEST(ProgressBytes, Dungeons) {
    ExpectBytes(DungeonTimeLimitPacket{}, "2A 04 08 01 10 0F");
    ExpectBytes(DailyDungeonPacket{.isExistProceed = true}, "18 01 2A 04 08 01 10 0F");
    ExpectBytes(SC_PunitiveNotify{}, "12 04 08 01 10 0F");
    SC_HiddenBossInfo boss{.result = ePacketCommonResult::Success, .type = eHiddenBossStatusType::Spawned};
    ExpectBytes(boss, "08 01 20 01");
    boss.enterable = true;
    ExpectBytes(boss, "08 01 20 01 28 01");
}

TEST(ProgressBytes, Events) {
    ExpectBytes(UserEventPacket{.eventType = UserEventType::EventExchange, .clearCount = {3, 3}},
                "10 09 20 03 20 03 3A 04 08 01 10 0F");
    ExpectBytes(CS_AttendReceiveReward{.eventId = 0, .attendId = 4}, "10 04");

    SC_AttendReceiveAllSystemReward received;
    // The entry 0 to 0 loses both key and value but is still written as 12 00, so the reader can
    // count it.
    received.receivedDic.Add(0, 0);
    received.receivedDic.Add(3, 1);
    ExpectBytes(received, "12 00 12 04 08 03 10 01");
}

}
}
