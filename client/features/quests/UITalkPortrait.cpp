#include "client/features/quests/UITalkPortrait.h"

#include <array>
#include <cmath>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/tutorial/UITutorialQuestTalkPortrait.h"
#include "client/player/ZonePlayer.h"
#include "client/player/input/GestureManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/movie/AnimatedImage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace vanta {
namespace {

constexpr std::array ScreenButtons = {"btn_talkboxbg", "obj_screen"};

// -1 if they are not both there.
float DistanceToSpeaker(const CharacterBase& speaker) {
    Ref<ZoneBattleCharacter> last;
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        // Several characters can have the same table id; the last one met in the dictionary
        // counts.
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

void UITalkPortrait::OnBtnNext() {
    ++_currMsgLine;
    PrintMessage();
}

bool UITalkPortrait::IsAnyActive() {
    UIManager* ui = UIManager::Existing();
    return ui && (ui->GetActiveUI<UIScreenQuestTalkPortrait>() || ui->GetActiveUI<UITutorialQuestTalkPortrait>());
}

void UITalkPortrait::LoadDialoguePortrait(const DialogueData& dialogue, Ref<Image> image, Ref<RawImage> animated) {
    std::string file = dialogue.PortraitResource;
    size_t dot = file.find('.');
    // What follows the first dot decides: "a.png" is loaded as a sprite, "a.bytes" in any case of
    // letters is played as an animation, and a name without a dot leaves both images hidden.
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

void UITalkPortrait::Init() {
    IsUseBackButton = true;
    for (const char* key : ScreenButtons) SetButtonClickHandler(key, [this] { OnBtnNext(); });
    SetButtonClickHandler("btn_skip", [this] { EndTalk(); });
}

void UITalkPortrait::OnShow() {
    StartRoutine(CloseWhenFar());
}

void UITalkPortrait::OnHide() {
    UIBaseFunction::PlayUISound(eUISoundType::QuestTalkClose);
    // The call is the same as in ShowDialogue; what differs is that this dialogue is no longer
    // open, so the HUD can come back.
    ShowHUDCanvases(true);
}

void UITalkPortrait::OnDelete() {
    // Without a row nothing was shown that the player could have been tapping through, so later
    // touches count as usual.
    if (_dialogue) GestureManager::IgnoreLateTouches();
    if (SoundManager* sounds = SoundManager::Existing()) sounds->StopVoiceSound();
}

bool UITalkPortrait::ShowDialogue(int dialogueId) {
    _dialogue = DataManager::Get<LoaderDialogueData>().GetDialogData(dialogueId);
    if (!_dialogue) {
        UIManager::Instance().ShowSystemMessage(Format("없는 quest portrait 데이터. id - {0}", dialogueId));
        DeleteSelf();
        return false;
    }
    UIBaseFunction::PlayUISound(eUISoundType::QuestTalkOpen);
    _currMsgLine = 0;
    // Lines count from 0. With 3 of them the indexes 0 to 2 are playing, and index 3 ends the
    // talk.
    _maxMsgLine = UIUtil::GetDialogMaxLineCount(*_dialogue);
    SetText("txt_name", Localization::Get(_dialogue->PortraitName));
    LoadDialoguePortrait(*_dialogue, Element<Image>("img_talkcharacter"), Element<RawImage>("gif_talkcharacter"));
    // Hides the HUD, since this is open.
    ShowHUDCanvases(true);
    StartRoutine(_touchTimer, AwaitTouches());
    // A dialogue without lines ends within this call, so true means that the row was found, not
    // that the window is still open.
    PrintMessage();
    return true;
}

// A touch that comes sooner was meant for what was there before.
Routine UITalkPortrait::AwaitTouches() {
    auto takeTouches = [this](bool on) {
        for (const char* key : ScreenButtons) Element<Button>(key)->SetInteractable(on);
        SetActive("btn_skip", on);
    };
    takeTouches(false);
    co_await Seconds(GestureManager::LateTouchTime);
    takeTouches(true);
}

void UITalkPortrait::PrintMessage() {
    if (!NowPlaying()) return EndTalk();
    // The text holds a line break as a backslash and an n, which the label would show as they are.
    SetText("txt_message", ReplaceAll(UIUtil::GetDialogCurrentMsg(_currMsgLine, *_dialogue), "\\n", "\n"));
    int voiceId = UIUtil::GetDialogCurrentVoice(_currMsgLine, *_dialogue);
    // A line without a voice also silences the one before it, which may still be speaking after a
    // quick touch.
    voiceId > 0 ? SoundManager::Instance().PlayVoiceSound(voiceId) : SoundManager::Instance().StopVoiceSound();
    bool isLast = _currMsgLine + 1 == _maxMsgLine;
    SetActive("obj_next", !isLast);
    SetActive("obj_complited", isLast);
    // A touch may have come before the last line's time was up. Its timer would otherwise go on
    // and cut the new line short.
    _lineTimer.Stop();
    if (_dialogue->AutoStepActiveType) StartRoutine(_lineTimer, WaitForLine());
}

Routine UITalkPortrait::WaitForLine() {
    constexpr int UsualSeconds = 4;
    Row<ConstantConfig> wait = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("QuestPortraitTime");
    co_await Seconds(static_cast<float>(wait ? wait->Value1 : UsualSeconds));
    // The line stays for the set time or for its voice, whichever is longer, and then for the
    // voice's own delay. With 4 seconds set, a voice of 6 seconds and a delay of 1, it goes on
    // after about 7.
    co_await While(IsVoicePlaying);
    int voiceId = UIUtil::GetDialogCurrentVoice(_currMsgLine, *_dialogue);
    Row<VoiceSoundData> voice = DataManager::Get<LoaderSoundData>().GetVoiceSoundData(voiceId);
    if (voice) co_await Seconds(voice->DeleyEnd);
    OnLineTimeout();
}

// The player has gone to the speaker, and walks away again.
Routine UITalkPortrait::CloseWhenFar() {
    Row<CharacterBase> speaker = Speaker();
    if (!speaker) co_return;
    // Rounded up to a hundredth, so that a player who stands still is not taken to have moved:
    // 5.123 becomes 5.13.
    float beginDistance = std::ceil(DistanceToSpeaker(*speaker) * 100) / 100;
    float distance;
    do {
        co_await Seconds(0.1f);
        distance = DistanceToSpeaker(*speaker);
    } while (distance <= speaker->InteractionRadius || distance <= beginDistance);
    // Reached only beyond both the speaker's radius and the distance at the start. With a radius
    // of 3, a talk begun at 2 breaks off past 3, and one begun at 5.13 past 5.13. It skips
    // EndTalk, as the player has not heard it all.
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_QuestDialogueCancel");
    DeleteSelf();
}

}
