#include "client/features/quests/UIScreenQuestTalkPortrait.h"

#include <cmath>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/movie/AnimatedImage.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace vanta {

REGISTER_KIND(UIScreenQuestTalkPortrait, "UI/Quest/UIScreenQuestTalkPortrait.prefab");

namespace {

// -1 if they are not both there.
float DistanceToSpeaker(const CharacterBase& speaker) {
    Ref<ZoneBattleCharacter> last;
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (character->CompareTableId(speaker.Id)) last = character;
    }
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return last && pc ? DistanceXZ(last->Position(), pc->Position()) : -1;
}

bool IsVoicePlaying() {
    Ref<SoundSource> voice = SoundManager::Source().GetSource(eSoundType::Voice);
    return voice && voice->IsPlaying();
}

}

void UIScreenQuestTalkPortrait::Init() {
    IsUseBackButton = true;
    for (const char* key : {"btn_talkboxbg", "obj_screen"}) SetButtonClickHandler(key, [this] { OnBtnNext(); });
    SetButtonClickHandler("btn_skip", [this] { CloseTalk(); });
}

void UIScreenQuestTalkPortrait::OnShow() {
    UIBaseFunction::PlayUISound(eUISoundType::QuestTalkOpen);
    StartRoutine(CloseWhenFar());
}

void UIScreenQuestTalkPortrait::OnHide() {
    UIBaseFunction::PlayUISound(eUISoundType::QuestTalkClose);
    ShowHUDCanvases(true);
}

void UIScreenQuestTalkPortrait::OnDelete() {
    if (SoundManager* sounds = SoundManager::Existing()) sounds->StopVoiceSound();
    if (QuestManager* quests = QuestManager::Existing()) quests->Talk().OnQuestPortraitClose();
}

void UIScreenQuestTalkPortrait::ShowPortrait(const InstanceQuest& quest, int portraitId, bool onCompleteRequestReward) {
    _portraitData = DataManager::Get<LoaderDialogueData>().GetDialogData(portraitId);
    if (!_portraitData) {
        UIManager::Instance().ShowSystemMessage(Format("없는 quest portrait 데이터. id - {0}", portraitId));
        return DeleteSelf();
    }
    _currMsgLine = 0;
    _maxMsgLine = UIUtil::GetDialogMaxLineCount(*_portraitData);
    _questId = quest.questId;
    _requestsReward = onCompleteRequestReward;
    SetText("txt_name", Localization::Get(_portraitData->PortraitName));
    LoadDialoguePortrait(*_portraitData, Element<Image>("img_talkcharacter"), Element<RawImage>("gif_talkcharacter"));
    // Hides the HUD, since this is open.
    ShowHUDCanvases(true);
    PrintMessage();
}

void UIScreenQuestTalkPortrait::ShowCheatPortrait(const InstanceQuest& quest, int portraitId) {
    ShowPortrait(quest, portraitId, false);
    _questId = 0;
}

void UIScreenQuestTalkPortrait::OnBtnNext() {
    ++_currMsgLine;
    PrintMessage();
}

void UIScreenQuestTalkPortrait::CloseTalk() {
    if (InstanceQuest::Ptr quest = QuestManager::Instance().FindMyQuest(_questId)) ReportHeard(*quest);
    DeleteSelf();
}

void UIScreenQuestTalkPortrait::OnStackBackBtn(BackButton& /*back*/) {
    QuestManager& quests = QuestManager::Instance();
    const InstanceQuest::Ptr& played = quests.GetCurrentAutoQuest();
    if (played && _portraitData && played->HasDialogue(_portraitData->Id)) quests.SetAutoQuest(nullptr);
}

void UIScreenQuestTalkPortrait::PrintMessage() {
    if (!NowPlaying()) return CloseTalk();
    SetText("txt_message", ReplaceAll(UIUtil::GetDialogCurrentMsg(_currMsgLine, *_portraitData), "\\n", "\n"));
    int voiceId = UIUtil::GetDialogCurrentVoice(_currMsgLine, *_portraitData);
    voiceId > 0 ? SoundManager::Instance().PlayVoiceSound(voiceId) : SoundManager::Instance().StopVoiceSound();
    bool isLast = _currMsgLine + 1 == _maxMsgLine;
    SetActive("obj_next", !isLast);
    SetActive("obj_complited", isLast);
    _advancing.Stop();
    if (_portraitData->AutoStepActiveType) StartRoutine(_advancing, AdvanceByItself());
}

void UIScreenQuestTalkPortrait::LoadDialoguePortrait(const DialogueData& dialogue, Ref<Image> image,
                                                     Ref<RawImage> animated) {
    std::string file = dialogue.PortraitResource;
    size_t dot = file.find('.');
    bool isAnimated = dot != file.npos && ToLower(file.substr(dot + 1)).starts_with("bytes");
    image->Object().SetActive(dot != file.npos && !isAnimated);
    animated->Object().SetActive(isAnimated);
    if (dot == file.npos) return;
    std::string address = "Art/Portrait_RuntimeLoad/" + file;
    if (isAnimated) {
        animated->Object().GetOrAdd<AnimatedImage>()->Play(address);
    } else {
        UIManager::Instance().LoadSpriteAsync(address, image);
    }
}

void UIScreenQuestTalkPortrait::ReportHeard(InstanceQuest& quest) const {
    bool isTalkDue = quest.state == eQuestState::Proceeding ||
                     (quest.state == eQuestState::RewardAndComplete && quest.Data().MainType == eMainType::Interaction);
    if (_requestsReward && isTalkDue) {
        QuestManager::Instance().RequestQuestAction(quest.questId, eQuestAction::ReqTalkComplete);
    }
    if (!quest.NeedAcceptTalk()) return;
    quest.SetClientTalkStateEnd();
    QuestManager::RequestTalkEnd(quest.questId);
}

Routine UIScreenQuestTalkPortrait::AdvanceByItself() {
    constexpr int UsualSeconds = 4;
    Row<ConstantConfig> wait = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("QuestPortraitTime");
    co_await Seconds(static_cast<float>(wait ? wait->Value1 : UsualSeconds));
    co_await While(IsVoicePlaying);
    int voiceId = UIUtil::GetDialogCurrentVoice(_currMsgLine, *_portraitData);
    Row<VoiceSoundData> voice = DataManager::Get<LoaderSoundData>().GetVoiceSoundData(voiceId);
    if (voice) co_await Seconds(voice->DeleyEnd);
    OnBtnNext();
}

// The player has gone to the speaker, and walks away again.
Routine UIScreenQuestTalkPortrait::CloseWhenFar() {
    Row<CharacterBase> speaker = QuestManager::Instance().Talk().TalkTargetCharacterBaseData();
    if (!speaker) co_return;
    float beginDistance = std::ceil(DistanceToSpeaker(*speaker) * 100) / 100;
    float distance;
    do {
        co_await Seconds(0.1f);
        distance = DistanceToSpeaker(*speaker);
    } while (distance <= speaker->InteractionRadius || distance <= beginDistance);
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_QuestDialogueCancel");
    DeleteSelf();
}

}
