/*
 * Keeps a player character's plate up to date: name colour, guild crest, title line and, for the
 * player's own character, health and mana. OnCreateInner calls Listen, whose handlers redo the
 * name or the crest as the matching flags arrive; OnRespawn calls it again. RefreshName ties the
 * parts together: it picks the colour, then the crest, then the spacing. The end of purple time is
 * looked for in OnLateFrame.
 */
#include "client/features/hud/nameplates/UINameplatePC.h"

#include <algorithm>
#include <utility>

#include "client/core/util/BitFlag.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/features/arena/ArenaContents.h"
#include "client/features/guild/GuildManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UINameplatePC, "UI/Nameplate/UINameplatePC.prefab");

namespace {

constexpr Color PurpleName{139 / 255.0f, 0, 1};

}

void UINameplatePC::SetHPMP() {
    if (!ZC()) return;
    _statusChanges = ZC()->CharacterStatus.OnPCStatEvent.Subscribe(
        Guarded([this](const CharacterStatus& status) { OnHPMPChange(status); }));
    OnHPMPChange(ZC()->CharacterStatus);
}

void UINameplatePC::ShowHPMPSlider(bool show) {
    _hpContainer->Object().SetActive(show);
    _mpContainer->SetActive(show);
}

void UINameplatePC::SetTitle(std::string_view title) {
    _title->Object().SetActive(!title.empty());
    _title->SetText(title);
    // Without a title the guild name drops into the title's place, so no empty line is left
    // between it and the name.
    _guildName->Element().SetAnchoredPosition(title.empty() ? _secondLinePos : _thirdLinePos);
}

void UINameplatePC::SetGuildEmblem(int64_t userGuildID, int32_t crestId) {
    // A negative id leaves all emblem parts as they are, while 0 goes on and hides the background.
    if (crestId < 0) return;
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    bool isAllied = guild.IsAllied(userGuildID);
    bool isHostile = !isAllied && guild.IsHostile(userGuildID);
    // Without the test for 0, two ids of 0 would count as one guild.
    bool isOwn = IsMyPC() || (userGuildID != 0 && userGuildID == guild.id);
    bool isEnemy = ZC() && guild.IsEnermy(ZC()->GetCharacterID());
    bool isShown = crestId != 0 && ZC() && (isOwn || isAllied || isHostile);
    _guildEmblemBG->SetActive(isShown);
    SetActive("obj_guild_ally", isAllied);
    SetActive("obj_guild_hostile", isHostile);
    SetActive("img_guild_enemy", isEnemy);
    // In place of the crest, or else above the name.
    SetActive("img_enermy", isEnemy && !isShown);
    // An enemy with a crest to show, say 7 of a hostile guild, has the background and
    // img_guild_enemy on and the crest off. With crest 0 the background is off and img_enermy is
    // on instead.
    if (isEnemy) {
        _guildEmblem->Object().SetActive(false);
    } else if (isShown) {
        ShowCrest(crestId);
    }
}

void UINameplatePC::OnRespawn() {
    UINameplateBase::OnRespawn();
    if (!ZC()) return;
    Listen(*ZC());
    if (IsMyPC()) AddDetailShowCondition(eShowCondition::myPC);
}

void UINameplatePC::RefreshName() {
    UINameplateBase::RefreshName();
    if (!ZC()) return _zcName->SetColor({});
    const CharacterInfo& info = ZC()->CharacterInfo;
    info.IsPurple() ? SetPurpleColor(info.GetPurpleEndtime()) : SetPropensitycolor(info.PropensityGradeId());
    SetGuildEmblem(info.GetGuildInfo().id, info.GetGuildInfo().crestId);
    // Comes last, because the new name may have another width.
    RevisionInterval();
}

void UINameplatePC::Init() {
    UINameplateBase::Init();
    _title = Element<Label>("txt_title");
    _guildName = Element<Label>("txt_guild");
    _guildEmblem = Element<Image>("img_guild_emblem");
    _guildEmblemBG = Element("img_guild_emblem_bg");
    _hpContainer = Element<Rectangle>("go_hp");
    _mpContainer = Element("go_mp");
    _hp = Element<Image>("img_hp");
    _mp = Element<Image>("img_mp");
    _textContent = Element<Rectangle>("obj_textcontent");
    _horizonGroup = Element<RowLayout>("group_horizon");
    for (std::string_view key :
         {"img_guild_emblem", "img_guild_emblem_bg", "img_guild_enemy", "img_picking", "img_enermy"}) {
        SetActive(key, false);
    }
    // Both places are read before SetTitle first moves the guild name, or its own place would be
    // lost.
    _secondLinePos = _title->Element().AnchoredPosition();
    _thirdLinePos = _guildName->Element().AnchoredPosition();
}

void UINameplatePC::OnCreateInner(ZoneCharacter& zc) {
    ClearDetailShowCondition();
    ShowHPMPSlider(zc.IsMyPC);
    Listen(zc);
    if (zc.IsMyPC) AddDetailShowCondition(eShowCondition::myPC);
    SetTitle({});
}

void UINameplatePC::OnPushPoolInner() {
    _statusChanges = {};
    _infoChanges = {};
    _guildEmblemBG->SetActive(false);
}

void UINameplatePC::OnLateFrame() {
    UINameplateBase::OnLateFrame();
    // Compares the plate's own flag with the character's state. RefreshName clears _isPurple on
    // the way, so one end brings one refresh and not one per frame.
    if (_isPurple && ZC() && !ZC()->CharacterInfo.IsPurple()) RefreshName();
}

void UINameplatePC::Listen(ZoneCharacter& zc) {
    using enum eUserActorDirtyFlag;
    _infoChanges = zc.CharacterInfo.OnCharacterInfoChangeDel.Subscribe(
        Guarded([this](CharacterInfo& info, eUserActorDirtyFlag flag) {
            if (BitFlag::Is(flag, BitFlag::Of(PurpleMan, PropensityGrade))) RefreshName();
            if (BitFlag::Is(flag, Guild)) SetGuildEmblem(info.GetGuildInfo().id, info.GetGuildInfo().crestId);
        }));
    if (zc.IsMyPC) SetHPMP();
}

void UINameplatePC::HideLinesOfOthers() {
    if (!IsOtherPlayer()) return;
    _title->Object().SetActive(false);
    _guildName->Object().SetActive(false);
}

void UINameplatePC::OnHPMPChange(const CharacterStatus& status) {
    _hp->SetFill(status.HPRate());
    _mp->SetFill(status.MPRate());
}

void UINameplatePC::SetPurpleColor(DateTime purpleEndtime) {
    if (TellsPurpleTime) {
        UIManager::Instance().ShowSystemMessage(Format("{0} 의 보라돌이 서버 종료시간 - {1}, 클라 현재시간 - {2}",
                                                       ZC()->GetDisplayName(), purpleEndtime, TroskUtil::ServerTime()));
    }
    _isPurple = true;
    _zcName->SetColor(PurpleName);
}

void UINameplatePC::SetPropensitycolor(int32_t grade) {
    // Cleared even if the grade has no row, or OnLateFrame would refresh the name in each frame.
    _isPurple = false;
    Row<PropensityGradeData> row = DataManager::Get<LoaderPropensityGrade>().GetPropensityGradeData(grade);
    if (row) _zcName->SetColor(VantaCommon::hexToColor(row->NamePlateColor));
}

void UINameplatePC::ShowCrest(int32_t crestId) {
    int32_t iconId = DataManager::Get<LoaderGuildCrest>().GetIconId(crestId);
    if (!IsMyPC() && ArenaContents::IsArenaPlaying()) {
        int32_t symbol = DataManager::Get<LoaderClassData>().GetClassSymbolId(ZC()->CharacterData->Id);
        // In an arena the class symbol takes the crest's place for other players; a symbol of 0 or
        // less keeps the crest.
        if (symbol > 0) iconId = symbol;
    }
    _guildEmblem->Object().SetActive(iconId > 0);
    // The id is not touched when nothing is shown, so the same crest needs no second load when it
    // comes back.
    if (iconId > 0 && std::exchange(_loadedIconId, iconId) != iconId) {
        UIManager::Instance().LoadIconSpriteAsync(iconId, _guildEmblem);
    }
}

void UINameplatePC::RevisionInterval() {
    constexpr float IntervalGroup = 12;
    float text = _textContent->Width();
    float bars = _hpContainer->Object().IsActive() ? _hpContainer->Width() : 0;
    // Half of what the bars have over the text is added to the gap. Text 100 and bars 160 give 12
    // + 30 = 42; text 200 gives -8, raised to 12. Without a text width the spacing is left alone.
    if (text > 0) _horizonGroup->SetSpacing(std::max(IntervalGroup + (bars - text) / 2, IntervalGroup));
}

}
