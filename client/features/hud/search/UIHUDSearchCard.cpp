/*
 * Shows one character from the search list and turns taps on it into picking or attacking. SetData
 * releases the former character, notes the change for the input, and then fills in icon, guild
 * signs and name. UpdatePicking and UpdateAttackTarget later refresh only the lock and the target
 * marks. Cards are reused, so whatever one character switches on must be set again for the next.
 * The nameplate is told when the listing starts and when it ends, which is why Release has to come
 * before _character is replaced.
 */
#include "client/features/hud/search/UIHUDSearchCard.h"

#include <algorithm>
#include <utility>

#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UICardGuildBoxSlot.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/input/ChangedPlace.h"

namespace vanta {

REGISTER_KIND(UIHUDSearchCard, "UI/HUD/UIHUDSearchCard.prefab");

namespace {

constexpr int CannotBePicked = 325;
constexpr int PickSound = 100003;

// The value of the character class is added to it: class 2 has icon 9302.
constexpr int FirstClassIcon = 9300;
constexpr int DropIcon = 7020;
// Not an icon: it tells ShowIcon to leave the present one.
constexpr int KeepIcon = -1;

int MonsterIcon(eGrade grade) {
    switch (grade) {
        case eGrade::Normal:
            return 7010;
        case eGrade::Elite_normal:
            return 7011;
        case eGrade::Boss_normal:
            return 7012;
        default:
            return KeepIcon;
    }
}

}

// Needs _toggle, which Init sets.
void UIHUDSearchCard::JoinGroup(Ref<ToggleGroup> group) {
    _toggle->SetGroup(group);
    _toggle->SetOnSilently(false);
}

bool UIHUDSearchCard::SetData(Ref<ZoneCharacter> zc) {
    Release();
    _character.Set(zc);
    NoteChange(zc);
    Object().SetActive(static_cast<bool>(zc));
    if (!zc) return false;
    // UpdatePicking only ever locks the card, so the lock left by a former character is undone
    // here.
    _toggle->SetInteractable(true);
    SetActive("disableToggle", false);
    if (zc->Nameplate) zc->Nameplate->OnSearch();
    InitUI(*zc);
    UpdateAttackTarget();
    return true;
}

void UIHUDSearchCard::NoteChange(const Ref<ZoneCharacter>& zc) {
    int32_t zid = zc ? zc->zId : 0;
    // Compares with the one last shown, not with _character, which Release has emptied by now.
    // When the list is dealt out again and a card gets the same character back, the ids match and
    // taps go on undisturbed.
    int32_t former = std::exchange(_shownZid, zid);
    if (former == zid) return;
    // Whoever taps on for the former would attack a player who has done nothing.
    bool isDelicate = former != 0 && ZonePlayer::Existing() && ZonePlayer::Instance().IsBystander(zc);
    // The notice time applies only when a bystander replaces someone. A card that showed nobody
    // had nothing to tap, so it gets 0.
    ChangedPlace::Begin(Object(), isDelicate ? Button::NoticeTime : 0);
}

void UIHUDSearchCard::Release() {
    if (Ref<ZoneCharacter> zc = _character.GetZC(); zc && zc->Nameplate) zc->Nameplate->OnSearchRelease();
    _character.Reset();
}

bool UIHUDSearchCard::UpdateData() {
    if (!IsActive()) return false;
    Ref<ZoneCharacter> zc = _character.GetZC();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // The radius itself still counts as near. Without a character of the player's own there is
    // nothing to measure from, and the card lets go as well.
    if (zc && pc && !zc->Dead() && DistanceXZ(pc->Position(), zc->Position()) <= _disappearRadius) {
        UpdatePicking();
        return true;
    }
    Release();
    return false;
}

void UIHUDSearchCard::UpdatePicking() {
    Ref<ZoneCharacter> zc = _character.GetZC();
    ZonePlayer* player = ZonePlayer::Existing();
    if (!zc || !player || player->CanPicking(zc)) return;
    _toggle->SetInteractable(false);
    // This overlay takes the taps from now on and answers them with the message set up in Init.
    SetActive("disableToggle", true);
}

void UIHUDSearchCard::UpdateAttackTarget() {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player) return;
    // Being picked and being the current enemy are separate marks, and one character can have
    // both. With no such target, the mark goes off on every card.
    SetActive("obj_select", player->currentPickingZC() && _character.Is(player->currentPickingZC()));
    bool isEnemy = player->curEnemy() && _character.Is(player->curEnemy());
    SetActive("attackTarget", isEnemy);
    SetActive("objTargetEff", isEnemy && player->Target().AutoState() != PlayerTarget::eAutoState::None);
}

void UIHUDSearchCard::Init() {
    _toggle = Element<Toggle>("root");
    _imgIcon = Element<Image>("icon");
    _autoScrollName = Element<UITextInfiniteAutoScrollHelper>("obj_mask_name");
    // Read before ShowName recolours the label; it is the colour for those without a nameplate and
    // for everyone who is not a player.
    _orgColor = Element<Label>("name")->GetColor();
    const ConstantConfig& distance = DataManager::Get<LoaderConstantConfig>().Expect("ObjectSearchDistance");
    // The larger of the two, so that it does not fall below the distance searched by. With 30 and
    // 40, someone is found within 30 and let go beyond 40; with 40 and 30, both happen at 40.
    _disappearRadius = static_cast<float>(std::max(distance.Value1, distance.Value2));
    // It has its own sound.
    _toggle->Changed.Add([this](bool isOn) { OnChangeToggle(isOn); });
    SetButtonClickHandler("disableToggle", [] { UIManager::Instance().ShowSystemMessage(CannotBePicked); });
}

void UIHUDSearchCard::OnShow() {
    _autoScrollName->Play(true);
    if (ZonePlayer* player = ZonePlayer::Existing()) {
        // Shows a change of the automatic fight at once, without waiting for the next round of the
        // list's routine.
        ListenWhileShown(player->Target().OnAutoEvent, [this] { UpdateAttackTarget(); });
    }
}

void UIHUDSearchCard::InitUI(const ZoneCharacter& zc) {
    SetActive("obj_playerclassbg", zc.IsPC());
    SetActive("obj_observation", ObservationManager::Instance().IsObservation(zc.GetCharacterID()));
    zc.IsPC() ? ShowPlayer(zc) : ShowOther(zc);
}

void UIHUDSearchCard::ShowPlayer(const ZoneCharacter& zc) {
    const GuildSummaryInfoPacket& guild = zc.CharacterInfo.GetGuildInfo();
    int64_t charId = zc.GetCharacterID();
    // An id of 0 or less means no guild.
    bool hasGuild = guild.id > 0;
    SetActive("obj_guildbox", hasGuild);
    if (hasGuild) Element<UICardGuildBoxSlot>("obj_guildbox")->SetData(charId, guild.id, guild.crestId);
    // Only for those without a guild; for the others the guild box is shown instead.
    SetActive("obj_personalenermy", !hasGuild && GuildManager::Instance().GetMyGuild().IsEnermy(charId));
    ShowIcon(FirstClassIcon + static_cast<int>(zc.CharacterData->CharacterClass));
    ShowName(zc, zc.Nameplate ? zc.Nameplate->GetNameColor() : _orgColor);
}

void UIHUDSearchCard::ShowOther(const ZoneCharacter& zc) {
    // The card may have shown a player before, whose signs would otherwise remain.
    SetActive("obj_guildbox", false);
    SetActive("obj_personalenermy", false);
    ShowIcon(zc.IsDropObject() ? DropIcon : MonsterIcon(CellOf(zc.CharacterData, &CharacterBase::Grade)));
    ShowName(zc, _orgColor);
}

void UIHUDSearchCard::ShowIcon(int iconId) {
    // The test for KeepIcon comes first, so that it is not stored as the icon shown. After 7010,
    // KeepIcon and 7010 again, nothing is reloaded.
    if (iconId == KeepIcon || std::exchange(_iconId, iconId) == iconId) return;
    UIManager::Instance().LoadIconSpriteAsync(iconId, _imgIcon);
}

void UIHUDSearchCard::ShowName(const ZoneCharacter& zc, const Color& color) {
    _autoScrollName->SetText(zc.GetDisplayName());
    _autoScrollName->SetTextColor(color);
    _autoScrollName->Play(true);
}

void UIHUDSearchCard::OnChangeToggle(bool isOn) {
    Ref<ZoneCharacter> zc = _character.GetZC();
    ZonePlayer* player = ZonePlayer::Existing();
    // Toggles also report being switched off, as when another card of the group is chosen; that is
    // no tap on this one.
    if (!isOn || !zc || !player) return;
    if (zc == player->currentPickingZC()) {
        // Already picked, so this is the further touch that names the character as the one to
        // fight.
        player->AutoPlay().SetBattleSearchTarget(zc);
    } else if (!player->Picking(zc)) {
        // Leaves before the marks and the sound, since nothing was picked.
        return UIManager::Instance().ShowSystemMessage(CannotBePicked);
    }
    UpdateAttackTarget();
    UIBaseFunction::PlayUISound(PickSound);
}

}
