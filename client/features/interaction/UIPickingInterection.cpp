/*
 * Fills and drives the menu for a picked character. ActivePickingMenu creates the window and hands
 * it the target, SetTarget stores it and subscribes to its changes, and Refresh works out each
 * group of buttons from the managers that own the state. While the window is shown, events of
 * those managers redo just the buttons they affect. A routine started in OnShow closes the menu
 * once the target is gone or too far, and Hide is the way out that also releases the player's
 * pick.
 */
#include "client/features/interaction/UIPickingInterection.h"

#include <utility>

#include "client/core/Waiters.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/party/PartyPopups.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIPickingInterection, "UI/Interaction/UIPickingInterection.prefab");

namespace {

// A grade id without a row gives the default colour.
Color NameColor(const CharacterInfo& info) {
    Row<PropensityGradeData> grade =
        DataManager::Get<LoaderPropensityGrade>().GetPropensityGradeData(info.PropensityGradeId());
    return grade ? VantaCommon::hexToColor(grade->NamePlateColor) : Color{};
}

}

void UIPickingInterection::ActivePickingMenu(Ref<ZoneCharacter> zc, bool isActive) {
    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    if (!isActive) return ui->CloseUI<UIPickingInterection>();
    // The character travels through the asynchronous creation as a ZCCRef and is looked up when
    // the window exists. Should the lookup find nobody by then, SetTarget gets null and closes the
    // window.
    ZCCRef target;
    target.Set(zc);
    ui->CreateUIAsync<UIPickingInterection>([target](UIPickingInterection& menu) { menu.SetTarget(target.GetZC()); });
}

void UIPickingInterection::SetTarget(Ref<ZoneCharacter> zc) {
    _target.Set(zc);
    // Both belong to the former target. A reply still awaited for it would keep the watch buttons
    // of the new one disabled, and its subscription would refresh the menu for the wrong
    // character.
    _watchReply = {};
    _targetChanges = {};
    if (!zc) return UIManager::Instance().CloseUI(GetID());
    // The player knows that they are for another character now.
    for (auto key : {"btnIgnore", "btnIgnoreClear", "btnWarnningPlayer", "btnWarnningPlayerClear"}) {
        // All four go off first; SetWatchButtons and SetBlockButtons then bring back one of each
        // pair.
        SetActive(key, false);
    }
    _targetChanges =
        zc->CharacterInfo.OnCharacterInfoChangeDel.Subscribe(Guarded([this](CharacterInfo&, eUserActorDirtyFlag flag) {
            // The flag can carry several changes at once; the menu is redrawn if the guild is
            // among them.
            if (BitFlag::Is(flag, eUserActorDirtyFlag::Guild)) Refresh();
        }));
    // This must come before Refresh, which returns early while the window is inactive.
    UIManager::Instance().ShowUI(GetID());
    Refresh();
}

void UIPickingInterection::Refresh() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc || !IsActive() || !ZonePlayer::FindPC()) return;
    ShowName(*zc);
    SetPartyButtons();
    SetFriendButton();
    SetWatchButtons();
    SetBlockButtons();
    SetWhisperButton();
}

// _target stays set, because OnHide still passes it to the player.
void UIPickingInterection::Hide() {
    ZonePlayer& player = ZonePlayer::Instance();
    // The player may be fighting somebody else.
    if (Ref<ZoneCharacter> zc = _target.GetZC()) player.ReleaseTarget(zc);
    player.ReleasePick();
    UIManager::Instance().CloseUI(GetID());
}

void UIPickingInterection::Init() {
    IsUseBackButton = true;
    SetButtonClickHandler("btn_close", [this] { Hide(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btnPrivateMessage", [this] { Whisper(); });
    // Both buttons share one handler, which chooses the action from the current block state. The
    // two watch buttons below carry their own action instead.
    for (const char* key : {"btnIgnore", "btnIgnoreClear"}) SetButtonClickHandler(key, [this] { ToggleBlock(); });
    SetButtonClickHandler("btnAddParty", [this] { Invite(); });
    SetButtonClickHandler("btnGiveLeaderParty", [this] { AskToChangeLeader(TargetId()); });
    SetButtonClickHandler("btnAddFriend", [this] { AskForFriendship(); });
    SetButtonClickHandler("btnWarnningPlayer", [this] { Watch(eObservationActionType::Picking); });
    SetButtonClickHandler("btnWarnningPlayerClear", [this] { Watch(eObservationActionType::Remove); });
}

void UIPickingInterection::OnShow() {
    ChatManager& chat = ChatManager::Instance();
    // A block also rules out friend requests and whispers, so those two buttons are redone with
    // it.
    ListenWhileShown(chat.OnReceiveBlockAction, [this] {
        SetBlockButtons();
        SetFriendButton();
        SetWhisperButton();
    });
    ListenWhileShown(chat.OnWhisperCheckResult, [this](ePacketCommonResult result, const ChatInfoPacket& info) {
        // The chat window asks for others, too.
        if (!_target.GetZC() || info.targetName.Value() != _target.GetZC()->CharacterInfo.Name) return;
        // Even after a successful check SetWhisperButton decides, since it also looks at the
        // connection and the block. A failed check disables the button directly.
        if (result == ePacketCommonResult::Success) return SetWhisperButton();
        Element<Button>("btnPrivateMessage")->SetInteractable(false);
    });
    PartyManager& party = PartyManager::Instance();
    ListenWhileShown(party.OnMyPartyMemberChange, [this] { SetPartyButtons(); });
    ListenWhileShown(party.OnPartyInviteWaiting, [this] { SetPartyButtons(); });
    FriendManager& friends = FriendManager::Instance();
    ListenWhileShown(friends.OnFriendInfoSyncAll, [this] { SetFriendButton(); });
    ListenWhileShown(friends.OnFriendInfoSync, [this] { SetFriendButton(); });
    // A lost reply can end the wait that keeps the watch buttons disabled.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { SetWatchButtons(); });
    // A watched character cannot be asked for friendship, so the friend button follows the watch
    // list.
    ListenWhileShown(ObservationManager::Instance().OnObservationActionResult, [this](auto...) {
        SetWatchButtons();
        SetFriendButton();
    });
    StartRoutine(WatchDistance());
}

void UIPickingInterection::OnHide() {
    // ZonePlayer may be gone by the time the window hides, hence the check instead of Instance().
    if (ZonePlayer* player = ZonePlayer::Existing()) player->OnPickingMenuHidden(_target.GetZC());
}

void UIPickingInterection::ShowName(const ZoneCharacter& zc) {
    const GuildSummaryInfoPacket& guild = zc.CharacterInfo.GetGuildInfo();
    // With a guild the name goes into a label of its own, and lbl_username is switched off. A
    // guild id of 0 counts as none.
    bool hasGuild = zc.IsPC() && guild.id > 0;
    SetActive("obj_guild", hasGuild);
    SetActive("lbl_username", !hasGuild);
    SetText(hasGuild ? "lbl_username_guild" : "lbl_username", zc.GetDisplayName(), NameColor(zc.CharacterInfo));
    if (!hasGuild) return;
    SetText("lbl_guildname", PlainText(guild.name.Value()));
    Element<DynamicIcon>("img_guildemblem")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(guild.crestId));
}

int64_t UIPickingInterection::TargetId() const {
    Ref<ZoneCharacter> zc = _target.GetZC();
    return zc ? zc->GetCharacterID() : 0;
}

void UIPickingInterection::SetPartyButtons() {
    const PartyManager& party = PartyManager::Instance();
    // The lead can be handed over only to a member of a party that the player leads; then that
    // button takes the place of the invitation. Otherwise the invitation stays visible, but is
    // disabled while MayDecide says no or this target already has one.
    bool canLead = party.AmILeader() && party.IsPartyMember(TargetId());
    SetActive("btnGiveLeaderParty", canLead);
    SetActive("btnAddParty", !canLead);
    Element<Button>("btnAddParty")->SetInteractable(party.MayDecide() && !party.FindInvitation(TargetId()));
}

void UIPickingInterection::Invite() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    PartyManager& party = PartyManager::Instance();
    // The state is validated again on the click, since the party may have changed after the button
    // was last set.
    if (!zc || !party.ValidateInviteState(TargetId())) return;
    party.Invite(TargetId(), zc->CharacterInfo.Name, CellOf(zc->CharacterData, &CharacterBase::CharacterClass));
    SetPartyButtons();
}

void UIPickingInterection::OnBtnRemoveParty() const {
    PartyManager& party = PartyManager::Instance();
    if (party.IsPartyMember(TargetId())) party.SendPartyLeaderCommand(ePartyLeaderCommand::Kick, TargetId());
}

void UIPickingInterection::SetFriendButton() {
    // The watch list and the block list are read here, so whatever changes either of them has to
    // call this method as well.
    bool canAsk = FriendManager::Instance().CanFriendRequest(TargetId()) &&
                  !ObservationManager::Instance().IsObservation(TargetId()) && !IsBlocked();
    Element<Button>("btnAddFriend")->SetInteractable(canAsk);
}

void UIPickingInterection::AskForFriendship() const {
    if (Ref<ZoneCharacter> zc = _target.GetZC()) FriendManager::Instance().RequestFriend(zc->CharacterInfo.Name);
}

void UIPickingInterection::SetWatchButtons() {
    bool isWatched = ObservationManager::Instance().IsObservation(TargetId());
    ShowOneOf(*this, isWatched, "btnWarnningPlayerClear", "btnWarnningPlayer");
    for (auto key : {"btnWarnningPlayer", "btnWarnningPlayerClear"}) {
        // The hidden button is disabled too, so that it cannot be pressed if ShowOneOf swaps the
        // two while a reply is awaited.
        Element<Button>(key)->SetInteractable(!_watchReply.IsAwaited());
    }
}

void UIPickingInterection::Watch(eObservationActionType action) {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc) return;
    // The reply has to be stored before the buttons are set, because SetWatchButtons reads it to
    // disable them until the result arrives or is lost.
    _watchReply = ObservationManager::Instance().SendObservationAction(action, zc->CharacterInfo.Name);
    SetWatchButtons();
}

bool UIPickingInterection::IsBlocked() const {
    return ChatManager::Instance().IsBlockUser(TargetId());
}

void UIPickingInterection::SetBlockButtons() {
    ShowOneOf(*this, IsBlocked(), "btnIgnoreClear", "btnIgnore");
}

void UIPickingInterection::SetWhisperButton() {
    Element<Button>("btnPrivateMessage")->SetInteractable(NetworkManager::Instance().IsChatConnected() && !IsBlocked());
}

void UIPickingInterection::Whisper() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc || !zc->IsPC()) return;
    // The name is captured by value, so the callback does not depend on the character still being
    // there when the chat window is ready.
    UIManager::Instance().ShowUI<UIWidgetChat>(
        [name = zc->CharacterInfo.Name](UIWidgetChat& chat) { chat.SetWhisperTarget(name); });
}

void UIPickingInterection::ToggleBlock() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc) return;
    // The buttons are not touched here; they follow when OnReceiveBlockAction reports the outcome.
    ChatManager::Instance().UserBlockAction(IsBlocked() ? eChatBlockActionType::UnBlock : eChatBlockActionType::Block,
                                            zc->CharacterInfo.Name);
}

// A missing target or an inactive object counts as not near, so either one ends the menu just as
// distance does. Height does not matter, as the distance is taken over X and Z. The player's own
// character is used unchecked: the caller must make sure that it exists, as WatchDistance does.
bool UIPickingInterection::IsNear(float range) const {
    Ref<ZoneCharacter> zc = _target.GetZC();
    return zc && zc->Object().IsActive() && DistanceXZ(ZonePlayer::FindPC()->Position(), zc->Position()) <= range;
}

Routine UIPickingInterection::WatchDistance() {
    constexpr float CheckTime = 0.5f;
    // The range is read once, when the menu is shown; the first check follows half a second later.
    float range = DataManager::Get<LoaderConstantConfig>().GetPartyDistance();
    bool hadChat = NetworkManager::Instance().IsChatConnected();
    while (true) {
        co_await Waiters::Seconds(CheckTime);
        bool hasChat = NetworkManager::Instance().IsChatConnected();
        // The exchange stores the new state and returns the old one, so the button is redone only
        // on a change. If the connection drops, true is compared with false and the button is set;
        // the next round compares false with false and does nothing.
        if (std::exchange(hadChat, hasChat) != hasChat) SetWhisperButton();
        // Without the player's own character there is nothing to measure from, and the menu stays
        // open.
        if (ZonePlayer::FindPC() && !IsNear(range)) Hide();
    }
}

}
