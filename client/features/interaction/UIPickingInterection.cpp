#include "client/features/interaction/UIPickingInterection.h"

#include <utility>

#include "client/core/Waiters.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIPickingInterection, "UI/Interaction/UIPickingInterection.prefab");

namespace {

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
    ZCCRef target;
    target.Set(zc);
    ui->CreateUIAsync<UIPickingInterection>(
        [target](UIPickingInterection& menu) { menu.SetTarget(target.GetZC(), true); });
}

void UIPickingInterection::SetTarget(Ref<ZoneCharacter> zc, bool isActive) {
    _target.Set(zc);
    if (!zc || !isActive) return UIManager::Instance().CloseUI(GetID());
    UIManager::Instance().ShowUI(GetID());
    Refresh();
}

bool UIPickingInterection::IsTarget(int32_t zoneId) const {
    return _target.GetZC() && _target.GetZC()->zId == zoneId;
}

void UIPickingInterection::Refresh() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc || !IsActive() || !ZonePlayer::FindPC()) return;
    ShowName(*zc);
    // TODO(PartyManager): btnAddParty invites; for a member, btnGiveLeaderParty makes it the leader.
    // TODO(PartyManager): OnMyPartyStatChange sets both buttons again, and OnBtnRemoveParty removes a member.
    // TODO(FriendManager): btnAddFriend asks for friendship.
    // TODO(ObservationManager): btnWarnningPlayer and btnWarnningPlayerClear change the watch list.
    SetBlockButtons();
    SetWhisperButton();
}

void UIPickingInterection::Hide() {
    ZonePlayer& player = ZonePlayer::Instance();
    player.ReleasePick();
    player.ReleaseTarget(nullptr);
    UIManager::Instance().CloseUI(GetID());
}

void UIPickingInterection::Init() {
    SetButtonClickHandler("btn_close", [this] { Hide(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btnPrivateMessage", [this] { Whisper(); });
    for (const char* key : {"btnIgnore", "btnIgnoreClear"}) SetButtonClickHandler(key, [this] { ToggleBlock(); });
}

void UIPickingInterection::OnShow() {
    ChatManager& chat = ChatManager::Instance();
    ListenWhileShown(chat.OnReceiveBlockAction, [this](const SC_ChatBlockAction&) {
        SetBlockButtons();
        SetWhisperButton();
    });
    ListenWhileShown(chat.OnWhisperCheckResult, [this](ePacketCommonResult result, const ChatInfoPacket& info) {
        // The chat window asks for others, too.
        if (!_target.GetZC() || info.targetName.Value() != _target.GetZC()->CharacterInfo.Name) return;
        if (result == ePacketCommonResult::Success) return SetWhisperButton();
        Element<Button>("btnPrivateMessage")->SetInteractable(false);
    });
    StartRoutine(Watch());
}

void UIPickingInterection::ShowName(const ZoneCharacter& zc) {
    const GuildSummaryInfoPacket& guild = zc.CharacterInfo.GetGuildInfo();
    bool hasGuild = zc.IsPC() && guild.id > 0;
    SetActive("obj_guild", hasGuild);
    SetActive("lbl_username", !hasGuild);
    SetText(hasGuild ? "lbl_username_guild" : "lbl_username", zc.GetDisplayName(), NameColor(zc.CharacterInfo));
    if (!hasGuild) return;
    SetText("lbl_guildname", PlainText(guild.name.Value()));
    Element<DynamicIcon>("img_guildemblem")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(guild.crestId));
}

bool UIPickingInterection::IsBlocked() const {
    Ref<ZoneCharacter> zc = _target.GetZC();
    return zc && ChatManager::Instance().IsBlockUser(zc->GetCharacterID());
}

void UIPickingInterection::SetBlockButtons() {
    SetActive("btnIgnore", !IsBlocked());
    SetActive("btnIgnoreClear", IsBlocked());
}

void UIPickingInterection::SetWhisperButton() {
    Element<Button>("btnPrivateMessage")->SetInteractable(NetworkManager::Instance().IsChatConnected() && !IsBlocked());
}

void UIPickingInterection::Whisper() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc || !zc->IsPC()) return;
    UIManager::Instance().ShowUI<UIWidgetChat>(
        [name = zc->CharacterInfo.Name](UIWidgetChat& chat) { chat.SetWhisperTarget(name); });
}

void UIPickingInterection::ToggleBlock() {
    Ref<ZoneCharacter> zc = _target.GetZC();
    if (!zc) return;
    ChatManager::Instance().UserBlockAction(IsBlocked() ? eChatBlockActionType::UnBlock : eChatBlockActionType::Block,
                                            zc->CharacterInfo.Name);
}

bool UIPickingInterection::IsNear(float range) const {
    Ref<ZoneCharacter> zc = _target.GetZC();
    return zc && zc->Object().IsActive() && DistanceXZ(ZonePlayer::FindPC()->Position(), zc->Position()) <= range;
}

Routine UIPickingInterection::Watch() {
    constexpr float CheckTime = 0.5f;
    float range = DataManager::Get<LoaderConstantConfig>().GetPartyDistance();
    bool hadChat = NetworkManager::Instance().IsChatConnected();
    while (true) {
        co_await Waiters::Seconds(CheckTime);
        bool hasChat = NetworkManager::Instance().IsChatConnected();
        if (std::exchange(hadChat, hasChat) != hasChat) SetWhisperButton();
        if (ZonePlayer::FindPC() && !IsNear(range)) Hide();
    }
}

}
