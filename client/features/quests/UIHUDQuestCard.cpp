/*
 * Shows a quest in one of three looks and decides what a touch on it does. SetData picks the look
 * from the kind of quest, and what follows, such as SetProgressText and SetGoals, draws into
 * CurrentLook, so the quest and its type must be set first. A touch goes through OnClickQuestAuto,
 * which accepts, claims, or starts and stops the automatic play, depending on the quest's state.
 */
#include "client/features/quests/UIHUDQuestCard.h"

#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/QuestStyle.h"
#include "client/features/quests/UIQuestAcceptPopup.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UIHUDQuestCard, "UI/Quest/UIHUDQuestCard.prefab");

namespace {

constexpr float CARD_HEIGHT_MIN = 84;
constexpr float CARD_HEIGHT_MAX = 120;

}

void UIHUDQuestCard::SetData(const InstanceQuest::Ptr& quest, bool isAuto) {
    // A touch may still be waiting to be told from a double tap. If the card passes to another
    // quest meanwhile, that touch would act on the wrong one.
    if (!_quest || _quest->questId != quest->questId) PointerEvents::Instance().CancelClicks(Object());
    _quest = quest;
    _cardType = QuestCardType::Event;
    if (quest->IsMainQuest()) _cardType = QuestCardType::Main;
    // Tested last so that it wins over Main for a quest that is both.
    if (quest->IsClassChangeQuest()) _cardType = QuestCardType::Classchange;
    for (const QuestCardLook& look : _looks) look.bg->SetActive(&look == &CurrentLook());
    UIBaseFunction::SetText(CurrentLook().title, quest->GetTitle(),
                            QuestStyle::GetTextColor(quest->Data().QuestCategory));
    SetUIAutoState(isAuto);
    SetShowTeleportButton(isAuto);
    SetProgressText(true);
}

void UIHUDQuestCard::SetUIAutoState(bool on) {
    CurrentLook().autoMark->SetActive(on);
}

void UIHUDQuestCard::SetShowTeleportButton(bool enable) {
    // The button needs a journey to offer, but the scrolling of the text follows `enable` alone.
    CurrentLook().ShowTeleport(enable && HasJourney());
    CurrentLook().ControlAutoScrollPlay(enable);
}

void UIHUDQuestCard::SetProgressText(bool autoScroll) {
    CurrentLook().complete->SetActive(_quest->state == eQuestState::RewardAndComplete);
    // A reward that waits for a touch replaces the goals with a hint to take it.
    if (CanTakeReward()) return SetGoals({Localization::Get("UI_QuestList_02")}, {}, autoScroll);
    if (_quest->state != eQuestState::NeedAccept) {
        // An event has its whole description in one text, while the other two looks show goals 0
        // and 1 apart.
        if (_cardType == QuestCardType::Event) return SetGoals({_quest->GetDescription(false)}, {}, autoScroll);
        return SetGoals(_quest->GetDescription(0, false), _quest->GetDescription(1, false), autoScroll);
    }
    // For an offered quest the text is a hint to accept it, or the level it requires if the player
    // cannot do it yet: a RequireLevel of 30 is put after the label.
    std::string next = QuestManager::CanDoLevel(*_quest)
                           ? Localization::Get("UI_QuestList_01")
                           : Format("{0}{1}", Localization::Get("퀘스트 필요레벨 - "), _quest->Data().RequireLevel);
    SetGoals({next}, {}, autoScroll);
}

void UIHUDQuestCard::ShowQuestAcceptPopup(const InstanceQuest::Ptr& quest) {
    UIManager::Instance().CreateUIAsync<UIQuestAcceptPopup>(
        [quest](UIQuestAcceptPopup& popup) { popup.SetAcceptData(quest); });
}

void UIHUDQuestCard::Init() {
    for (size_t i = 0; i < _looks.size(); ++i) {
        // The suffix is the place in QuestCardType: _0 is Main, _1 Event and _2 Classchange.
        // Reordering the enum would mix up the looks of the prefab.
        _looks[i].Find(*this, Format("_{0}", i));
        SetButtonClickHandler(Format("btn_bg_{0}", i),
                              UIBaseFunction::OncePerDoubleTap([this] { OnClickQuestAuto(); }));
        SetButtonClickHandler(Format("btn_teleport_{0}", i), [this] { OnClickTeleport(); });
    }
    for (int i : {0, 1}) {
        _looks[static_cast<size_t>(QuestCardType::Main)].FindGoal(*this, "_main", i);
        _looks[static_cast<size_t>(QuestCardType::Classchange)].FindGoal(*this, "_classchange", i);
    }
}

void UIHUDQuestCard::OnShow() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
        // The level decides which text an offered quest shows, so a level gained must renew it.
        if (_quest && BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) SetProgressText(false);
    });
}

void UIHUDQuestCard::SetGoals(const QuestGoal& first, const QuestGoal& second, bool autoScroll) {
    // An event has one text in place of the goals, with a line for each.
    bool hasTwoLines = !second.text.empty() || first.text.find('\n') != first.text.npos;
    // The height changes with the text: a second goal, or a line break in the first, makes the
    // card 120 high instead of 84.
    RectTransform().SetSize(Axis::Vertical, hasTwoLines ? CARD_HEIGHT_MAX : CARD_HEIGHT_MIN);
    if (_cardType == QuestCardType::Event) return SetText("txt_progress_1", first.text);
    // SetGoals stands first in the condition because it must run whether or not the text may
    // scroll.
    if (CurrentLook().SetGoals({first, second}) && autoScroll) CurrentLook().ControlAutoScrollPlay(true);
}

// Other rewards come by themselves.
bool UIHUDQuestCard::CanTakeReward() const {
    return _quest->state == eQuestState::RewardAndComplete && !_quest->Data().AutoRewardType;
}

void UIHUDQuestCard::OnClickQuestAuto() {
    if (!_quest) return;
    QuestManager& quests = QuestManager::Instance();
    const InstanceQuest::Ptr& quest = _quest;
    // A touch that ends the quest's play does not begin it anew.
    eAutoQuestActiveType action = quest->Data().AutoQuestActiveType;
    // Starts the quest's own action, and the code below still runs after it. OnClickTeleport
    // serves as the callback and does nothing for a quest without a journey.
    if (action != eAutoQuestActiveType::None && !quests.IsPlayed(*quest)) {
        quests.ProcessQuestAction(action, quest, Guarded([this] { OnClickTeleport(); }));
    }
    bool isOffered = quest->state == eQuestState::NeedAccept;
    // If the quest is not accepted, the card stays open to the next touch, as the block below is
    // not reached.
    if (isOffered && !quests.Accept(*quest)) return;
    // Left are quests in progress and those whose reward comes by itself: for them a touch
    // switches the play on or off.
    if (!isOffered && !CanTakeReward()) return RunQuestCard();
    // It then plays by itself, or the next quest in its place, and an impatient touch would end that.
    UIBaseFunction::SetButtonBlock(CurrentLook().bg->Get<Button>(), 1);
    if (!isOffered) quests.ClaimAndGoOn(quest);
}

// A second touch ends what the first one has begun.
void UIHUDQuestCard::RunQuestCard() {
    QuestManager& quests = QuestManager::Instance();
    quests.SetAutoQuest(quests.IsPlayed(*_quest) ? nullptr : _quest);
}

bool UIHUDQuestCard::HasJourney() const {
    const QuestData& data = _quest->Data();
    // An id of 0 means that the quest names no zone or no teleport.
    return data.ImmediatelyMove && data.MoveZoneId != 0 && data.MoveTeleportId != 0;
}

void UIHUDQuestCard::OnClickTeleport() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Checked here again, because the call also comes from ProcessQuestAction, where the
    // visibility of the button plays no part.
    if (!_quest || !HasJourney() || !pc || pc->Dead()) return;
    // Blocked before the dungeon check, so that repeated touches pile up neither messages nor
    // requests.
    UIBaseFunction::SetButtonBlock(CurrentLook().teleport, 1);
    if (_quest->IsDungeonCheckQuest()) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_QuestZoneImmediatelyOff");
    }
    ZonePlayer::Instance().SendQuestTeleport(_quest->Data(), nullptr);
}

}
