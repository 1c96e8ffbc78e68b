// What the player and the server do to quests.

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestCompletePopup.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

constexpr int QuestCompletedSound = 100001;

// The class that follows that of the player's character. 0 if there is none.
int NextClassOf(int characterId) {
    Row<ClassData> row = DataManager::Get<LoaderClassData>().GetClassData(characterId);
    if (!row) return 0;
    // With a base class 1, first class 11 and second class 21, character 1 gives 11 and 11 gives
    // 21. Character 21 matches neither test and gives 0, as there is nothing after it.
    if (row->BaseClassId == characterId) return row->FirstClassId;
    return row->FirstClassId == characterId ? row->SecondClassId : 0;
}

void StopThePlayer() {
    ZonePlayer& player = ZonePlayer::Instance();
    player.ReleaseTarget(nullptr);
    player.ReleasePick();
    player.AutoPlay().ClearAutoPlay(false, true, true);
}

void CloseAll() {
    UIManager::Instance().CloseScreenAndWidgetAndPopup();
}

}

void QuestManager::RequestQuestAction(int questId, eQuestAction action) {
    QuestPtr quest = FindMyQuest(questId);
    if (!quest) return;
    AwaitedReply reply = NetworkManager::Instance().Send(CS_QuestAction{.questId = questId, .actionType = action});
    // The comparison relies on the order of eQuestAction: actions up to ReqRewardAndComplete mark
    // the quest as waiting, later ones do not. Accept() and CheckAndReqRewardAndComplete() read
    // that mark to avoid sending twice, and RefreshQuest() clears it.
    if (action <= eQuestAction::ReqRewardAndComplete) quest->SetTalkPacketResultWaiting(std::move(reply));
}

bool QuestManager::CanDoLevel(const InstanceQuest& quest) {
    return PlayerInfo::Instance().TopLevel >= quest.Data().RequireLevel;
}

bool QuestManager::Accept(const InstanceQuest& quest) {
    if (!CanDoLevel(quest)) {
        UIManager::Instance().ShowSystemMessage(LevelTooLow);
        return false;
    }
    // A second request would be refused.
    if (!quest.IsTalkPacketResultWaiting()) RequestQuestAction(quest.questId, eQuestAction::ReqAccept);
    // True also if an earlier request is still waiting; it says that the level is sufficient, not
    // that something was sent.
    return true;
}

void QuestManager::CheckAndReqRewardAndComplete(int questId) {
    QuestPtr quest = FindMyQuest(questId);
    // A second claim would be refused.
    if (!quest || quest->IsTalkPacketResultWaiting()) return;
    // No linked quest means that this is the last step. A chain 1, 2, 3 with links 2, 3, 0 claims
    // 1 and 2 as usual and changes the class with 3.
    bool changesClass = quest->IsClassChangeQuest() && quest->Data().LinkQuest == 0;
    changesClass ? RequestClassChangeAction(questId) : RequestQuestAction(questId, eQuestAction::ReqRewardAndComplete);
}

void QuestManager::ClaimAndGoOn(const QuestPtr& quest) {
    CheckAndReqRewardAndComplete(quest->questId);
    // The claim may have sent nothing, for example if there is no next class. The waiting mark
    // shows that a claim is really under way, and only then is the next quest awaited. A quest
    // that already plays is not replaced.
    if (!_currentAutoQuest && quest->IsTalkPacketResultWaiting()) AwaitNextQuest(quest);
}

void QuestManager::RequestClassChangeAction(int questId) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    int next = pc && pc->CharacterData ? NextClassOf(pc->CharacterData->Id) : 0;
    // Nothing is sent without a character, without a next class, or if the next class has no row
    // among the characters. The quest then stays as it is and can be claimed again.
    if (next == 0 || !DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(next)) return;
    AwaitedReply reply =
        NetworkManager::Instance().Send(CS_QuestAction{questId, next, eQuestAction::ReqClassChangeAndComplete});
    QuestPtr quest = FindMyQuest(questId);
    if (!quest) return;
    quest->SetTalkPacketResultWaiting(std::move(reply));
    // A change of class ends the automatic play of its quest as soon as it is requested, without
    // waiting for the reply.
    if (IsPlayed(*quest)) SetAutoQuest(nullptr);
}

void QuestManager::RequestTalkEnd(int questId) {
    NetworkManager::Instance().Send(CS_QuestTalkAction{questId, eQuestTalkState::TalkEnd});
}

void QuestManager::RequestQuestInfo() {
    NetworkManager::Instance().Send(CS_QuestInfo{eRequestQuestType::NotOnlyCompleted});
}

void QuestManager::Process_SC_QuestAction(const SC_QuestAction& packet) {
    int questId = packet.questPacketData.questId;
    if (packet.result != Result::Success) {
        // CompletedTalkQuest is not treated as a refusal: the talk is already done, so the reward
        // is claimed. Other failures go to OnRefused().
        return packet.result == Result::CompletedTalkQuest ? CheckAndReqRewardAndComplete(questId)
                                                           : OnRefused(packet.result);
    }
    OnReceiveQuest(packet.questPacketData);
}

// Takes in one quest, whether from a reply or from a fight. Only a new quest changes the order and
// the set of quests, so a refreshed one skips sorting and OnQuestsChanged; RefreshQuest() has
// raised its own events by then.
void QuestManager::OnReceiveQuest(const QuestPacket& packet) {
    bool isNew = AddOrRefreshQuest(packet);
    if (isNew) {
        SortQuest();
        OnQuestsChanged();
    }
    // Kills come often.
    if (packet.state != eQuestState::Proceeding) CheckRewardQuest(packet.questId);
    // Comes last, when the quest is sorted in and the listeners know of it. It is looked up again
    // because AddOrRefreshQuest() tells only whether it is new.
    if (isNew) OnQuestCame(FindMyQuest(packet.questId));
}

void QuestManager::OnRefused(Result result) {
    UIManager& ui = UIManager::Instance();
    bool isBagFull = result == Result::CannotTakeRewardByInvenCount || result == Result::InventoryFull ||
                     result == Result::NotEnoughInventoryCapacity;
    // A full bag, in any of its three forms, also stops target, pick and automatic play; other
    // refusals only end the automatic quest below.
    if (isBagFull) StopThePlayer();
    if (result == Result::NotMatchLevel) ui.ShowSystemMessage(LevelTooLow);
    if (result == Result::InventoryFull) {
        ui.ShowSystemMessageLocalized("SystemMessage_11");
    } else {
        ui.ShowPacketResultMessage(result);
    }
    // Runs for each refusal, but spares an automatic quest that waits for its zone.
    InterruptAutoQuest();
}

void QuestManager::ProcessQuestAction(const std::vector<QuestActionPacket>& actions) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    for (const QuestActionPacket& action : actions) {
        // The list can name other characters, whose quests must not enter this map. Without a
        // character in the zone nothing is taken over.
        if (pc && action.charId == pc->GetCharacterID()) OnReceiveQuest(action.questPacketData);
    }
}

void QuestManager::RefreshQuest(const QuestPtr& quest, const QuestPacket& packet) {
    // Cleared before the handlers run, since a quest that still counts as waiting would turn down
    // a request that they cause.
    quest->SetTalkPacketResultWaiting({});
    std::vector<int> goals = quest->CheckChangedCountIndex(packet);
    // Both checks are made before either handler runs, as the handlers read counts and state from
    // the quest and not from the packet.
    bool hasNewState = quest->IsStateChaged(packet);
    if (!goals.empty()) OnCountsChanged(quest, goals);
    if (hasNewState) OnStateChanged(quest);
}

void QuestManager::OnCountsChanged(const QuestPtr& quest, const std::vector<int>& goals) {
    // This decides only about the message. Targets and listeners are told in any case, so hidden
    // quests still count correctly.
    if (quest->CanDisplay()) {
        std::string message;
        for (int index : goals) {
            QuestGoal goal = quest->GetDescription(index, false);
            // Goals that changed together share one message, a line for each, such as "Wolves
            // (3/10)" above "Boars (1/5)".
            if (!message.empty()) message += '\n';
            message += Format("{0} ({1}/{2})", goal.text, goal.count, goal.total);
        }
        UIManager::Instance().ShowSystemMessage(message);
    }
    _targets.RefreshTargetCount(*quest);
    OnQuestCountchangeEvents(quest);
}

void QuestManager::OnStateChanged(const QuestPtr& quest) {
    // Must precede the rest: it needs to know whether this quest is still the one that plays, in
    // order to await the next.
    if (quest->state == eQuestState::Completed) OnCompleted(quest);
    _targets.RefreshTargetCount(*quest);
    MarkReward(*quest);
    if (quest->state == eQuestState::RewardAndComplete) {
        // Without a touch the next quest follows at once.
        if (IsPlayed(*quest) && !quest->Data().AutoRewardType) SetAutoQuest(nullptr);
        // Asks again on purpose: if the line above has just ended the automatic quest, this one is
        // no longer played and gets the battle that precedes it as well.
        if (!IsPlayed(*quest)) PlayAutoBattleByPreBattleQuest(*quest);
        // For an interaction quest the closing talk is not opened from here.
        if (!quest->IsInteractionQuest() && quest->NeedCompleteTalk()) _talk.ShowOrEnqueueTalkPortrait(quest, false);
    }
    // The player has just accepted it.
    if (!quest->Data().QuestAutoAcceptType && quest->state == eQuestState::Proceeding) SetAutoQuest(quest);
    // Listeners come last and find targets, red dot and automatic quest already settled.
    OnQuestStateChangeEvents(quest);
}

void QuestManager::OnCompleted(const QuestPtr& quest) {
    Row<QuestData> next = quest->GetNextQuestData();
    // Only a next quest that is accepted by itself can carry the play on. If there is none, or the
    // player has to accept it, the automatic quest ends here.
    bool goesOn = next && next->QuestAutoAcceptType;
    if (IsPlayed(*quest)) goesOn ? AwaitNextQuest(quest) : SetAutoQuest(nullptr);
    ZonePlayer::Instance().ReleasePickedNPC();
    bool isNoted = quest->IsMainQuest() || quest->IsClassChangeQuest();
    // Other quests, and those without rewards, finish without the popup.
    if (isNoted && !quest->GetRewards().empty()) ShowRewards(quest);
}

// Not while somebody speaks of the next one.
void QuestManager::ShowRewards(const QuestPtr& quest) {
    UIManager::Instance().AddShowQueue<UIQuestCompletePopup>([this, quest] {
        // While a portrait is up, the popup puts itself into the queue again instead of being
        // lost. The quest is held by value, so it stays valid even if it has been dropped from the
        // map in the meantime.
        if (_talk.IsSettingPortrait()) return ShowRewards(quest);
        UIManager::Instance().ShowUI<UIQuestCompletePopup>([quest](UIQuestCompletePopup& popup) {
            popup.SetData(quest);
            SoundManager::Instance().PlaySound(QuestCompletedSound);
        });
    });
}

void QuestManager::ProcessQuestAction(eAutoQuestActiveType type, const QuestPtr& quest,
                                      const std::function<void()>& teleport) {
    UIManager& ui = UIManager::Instance();
    switch (type) {
        using enum eAutoQuestActiveType;
        case None:
            // Only main quests and changes of class play by themselves from this button. For
            // others, or without a quest, the windows stay open.
            if (!quest || (!quest->IsMainQuest() && !quest->IsClassChangeQuest())) return;
            CloseAll();
            return SetAutoQuest(quest);
        case Inventory:
            CloseAll();
            return ui.ShowUI<UIWidgetInventory>(nullptr);
        case ItemEnchant:
            CloseAll();
            return ui.ShowUI<UIWindowEnchant>(nullptr);
        case ItemResolve:
            CloseAll();
            return ui.ShowUI<UIWidgetInventory>(
                [](UIWidgetInventory& bag) { bag.ItemDecomposition(ResolveContents::SetDisassembledItem()); });
        case ItemCrafting:
            // Closes the quest window alone, unlike the cases that call CloseAll(); pets do the
            // same.
            ui.CloseUI<UIQuestWindow>();
            return ui.ShowUI<UIScreenCraft>(nullptr);
        case QuestTeleportPopup:
            // An empty function would throw when called, so the button then does nothing.
            if (teleport) teleport();
            return;
        case AutoQuestActiveMessage:
            return ui.ShowSystemMessageLocalized("SystemMessage_AutoQuestActiveMessage");
        case QuestUIAutoMonsterKill:
            if (quest) ActionAutoMove(*quest);
            return;
        case GuildDonation:
            CloseAll();
            return GuildManager::OpenWindow();
        case SpecialDungeon:
            return DungeonContents::Instance().OpenDungeonUI();
        case PetMix:
            ui.CloseUI<UIQuestWindow>();
            return PetContents::Instance().ShowPetWIndow([](UIPetWindow& window) { window.ShowPetCombineTab(); });
        case Shop:
            // Asked before CloseAll(), so that a shop that is not open yet leaves the player's
            // windows as they are.
            if (!ui.CheckOpen(eContentsType::BMStore)) return;
            CloseAll();
            return ui.ShowUI<UIWindowBMStore>(nullptr);
        default:
            return;
    }
}

}
