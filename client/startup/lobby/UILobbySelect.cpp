/*
 * Shows the chosen character's details over the stage of models, and passes the player's wishes to
 * the lobby and the server. A selection runs SetInfo, which fills in the texts, opens the panel
 * and calls Refresh; an update runs Refresh alone, which sets buttons, countdown and marks for the
 * current _charId. Buttons and touches pass through TakesInput first. Joining sends the request
 * and stages the entry at once, during which the marks are hidden and the panel is not reopened.
 */
#include "client/startup/lobby/UILobbySelect.h"

#include "client/combat/BattleCharacterControl.h"
#include "client/core/Client.h"
#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/net/NetworkManager.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/LobbyStages.h"
#include "client/startup/lobby/LobbyStrings.h"
#include "client/startup/lobby/LobbyViews.h"
#include "client/startup/lobby/UILobbyListButton.h"
#include "client/startup/lobby/ZoneCharacterLobby.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UISimplePopup.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/content/Content.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Button.h"

namespace vanta {

REGISTER_KIND(UILobbySelect, "UI/Lobby/UILobbySelect.prefab");

namespace {

constexpr std::string_view CloseClip = "LobbyClose";
// Above the ground, in units.
constexpr float MarkHeight = 0.5f;
// The frames in which the character who enters comes to stand.
constexpr int32_t EntryBlend = 10;

LobbyManager& Lobby() {
    return LobbyManager::Instance();
}

// A year before 2001 counts as unknown. The dash also appears when AppendTo reports that it could
// not write the date.
std::string LastLoginOf(const lobbyCharacterInfo& info) {
    std::string text;
    bool isKnown = info.updateDate.Year() >= 2001;
    return isKnown && info.updateDate.AppendTo(text, Localization::Get("UI_Lobby_Select_Common_5")) ? text : "-";
}

std::string LocationOf(const lobbyCharacterInfo& info) {
    auto area = DataManager::Get<LoaderZoneSettingData>().GetAreaSettingData(info.lastZoneId, info.lastAreaId);
    return info.lastZoneId >= 1 && area ? Localization::Get(area->AreaNameKey) : "-";
}

void AskToAddCharacter() {
    // Runs when the player confirms, by which time the lobby may be gone; hence Existing() and not
    // Instance().
    auto add = [] {
        SendFunnelLog(FunnelStep::CharacterAdded);
        if (LobbyManager* lobby = LobbyManager::Existing()) lobby->MoveLobbyType(eLobbyMoveType::Create);
    };
    UIManager::Instance().ShowPopup(PopupYesNoParam{"UI_Lobby_Select_PopUp_Title_1", "UI_Lobby_Select_PopUp_Desc_1",
                                                    "UI_Lobby_Select_PopUp_OK_1", "UI_Lobby_Select_PopUp_Cancel_1",
                                                    add});
}

void OnBtnAdd() {
    if (Lobby().HasOpenSlot()) return AskToAddCharacter();
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_LobbyCharacter_Slot_2");
}

void OnBtnDeleteCancle() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{"캐릭터 삭제 취소", "캐릭터 삭제를 취소하시겠습니까?",
                                                    "UI_Btn_Confirm", "UI_Btn_Cancel",
                                                    Lobby().DeletionOnceConfirmed(eCharacterDeleteType::Recovery)});
}

void SelectNeighbour(bool reverse) {
    if (auto next = Lobby().GetNextCharacter(reverse)) Lobby().SetSelectCharacter(next->GetCharacterID(), false);
}

}

// Also the way back from an entry that came to nothing: once the lobby is no longer entering, the
// marks reappear and the close view is switched off.
void UILobbySelect::Refresh() {
    SetActive("marks", !Lobby().IsEntering());
    if (_component && !Lobby().IsEntering()) _component->fullShotView->Object().SetActive(false);
    for (auto key : {"btnLeftArrow", "btnRightArrow"}) {
        Element<Button>(key)->SetInteractable(Lobby().LobbyCharacterCount() > 1);
    }
    // ShowState starts it again only for a character awaiting deletion; for another, the old
    // countdown would otherwise keep writing.
    _coUpdateDeleteTime.Stop();
    if (const lobbyCharacterInfo* info = Lobby().GetCharacterInfo(_charId)) ShowState(*info);
    StartRoutine(_coSetMarkInfo, SetMarkInfo());
}

// OpenAnimation leaves the speed at -1, so speed and time are both set anew. Clearing _isOpen lets
// the panel open again later.
void UILobbySelect::CloseAnimation() {
    _isOpen = false;
    std::shared_ptr<ClipState> clip = Element<ClipPlayer>("anim")->Find(CloseClip);
    if (!clip) return;
    clip->speed = 1;
    clip->time = 0;
    Element<ClipPlayer>("anim")->Play(CloseClip);
}

// Gives the largest unit that is at least 1 and the one after it, even if that is 0. With 0 days,
// 3 hours, 20 minutes and 5 seconds it shows hours and minutes; with 1 day and 0 hours, both of
// those; with 40 seconds, seconds alone. If no count reaches 1, the result is empty.
std::string UILobbySelect::GetReserveDeleteTime(DateTime time) {
    TimeSpan left = time - TroskUtil::ServerTime();
    const std::pair<std::string_view, int> units[] = {{"UI_Basic_Time_03", left.Days()},
                                                      {"UI_Basic_Time_09", left.Hours()},
                                                      {"UI_Basic_Time_05", left.Minutes()},
                                                      {"UI_Basic_Time_06", left.Seconds()}};
    std::vector<std::string> parts;
    for (auto [key, count] : units) {
        if (parts.size() == 1 || (parts.empty() && count >= 1)) parts.push_back(Localization::Format(key, count));
    }
    return parts.empty() ? "" : Format("<color=#CC4024>{0}</color>", Join(parts, " "));
}

// Unlike GetReserveDeleteTime it goes no finer than minutes: 2 days 5 hours, 5 hours 10 minutes,
// or 10 minutes alone. Under a minute, or past the time, a fixed text takes over.
std::string UILobbySelect::GetTextDeleteTime(DateTime time) {
    TimeSpan left = time - TroskUtil::ServerTime();
    if (left.Days() >= 1) return Localization::Format("UI_Featured_Lobby_DayTime", left.Days(), left.Hours());
    if (left.Hours() >= 1) return Localization::Format("UI_Featured_Lobby_TimeMinute", left.Hours(), left.Minutes());
    if (left.Minutes() >= 1) return Localization::Format("UI_Featured_Lobby_Minute", left.Minutes());
    return Localization::Get("SystemMessage_Featured_Lobby_DeleteSoon");
}

std::string UILobbySelect::GetTendencyString(ePropensityType type) {
    return type == ePropensityType::None ? "" : "chcreate_icon_tendency_" + ToLower(EnumName(type));
}

void UILobbySelect::Init() {
    IsUseBackButton = true;
    _component = Scenes::FindLive<LobbySelectComponent>();
    CreateMarks();
    Element<FadeGroup>("anim")->SetAlpha(0);

    // Nothing else counts once the player has asked to join, or while the stage changes.
    auto bind = [this](std::string_view key, std::function<void()> action,
                       eUISoundType sound = eUISoundType::buttonClick) {
        auto guarded = [this, action] {
            if (TakesInput()) action();
        };
        SetButtonClickHandler(key, guarded, sound);
    };
    bind("btnUndo", [this] { OnBtnUndo(); }, eUISoundType::closeBtnClick);
    bind("btnJoin", [this] { OnBtnJoin(); });
    bind("btnAdd", OnBtnAdd);
    bind("btnDelete", [] { Lobby().SendCheckEnableDeleteCharacter(); });
    bind("btnDeleteCancle", OnBtnDeleteCancle, eUISoundType::cancelBtnClick);
    bind("btnLeftArrow", [] { SelectNeighbour(true); });
    bind("btnRightArrow", [] { SelectNeighbour(false); });
    Client::Account().SetSelectCharacter(std::nullopt);
}

void UILobbySelect::OnShow() {
    if (!LobbyManager::Existing()) return;
    // The handlers last only while the window is shown, so what was announced before that is
    // fetched from the lobby below.
    ListenWhileShown(Lobby().OnUpdateLobbyCharacter, [this] { Refresh(); });
    ListenWhileShown(Lobby().OnSelectLobbyCharacter, [this](const auto& info) { SetInfo(info); });
    ListenWhileShown(Lobby().OnEnterGame, [this] { CloseAnimation(); });
    // The characters may have been quicker than the window.
    const lobbyCharacterInfo* selected = Lobby().currentSelectLobbyCharacter();
    Lobby().IsInitLobby() && selected ? SetInfo(*selected) : Refresh();
}

void UILobbySelect::OnStackBackBtn(BackButton& back) {
    back = {false, false};
    if (TakesInput()) OnBtnUndo();
}

void UILobbySelect::OnFrame() {
    auto touched = _component ? LobbyCharacterIdentify::Touched(*_component->baseCamera) : nullptr;
    if (touched && TakesInput()) OnTouchCharacter(touched->Key);
}

// The marks follow the camera, which glides back when an entry has come to nothing.
void UILobbySelect::OnLateFrame() {
    if (LobbyManager::Existing() && !Lobby().IsEntering() && Lobby().IsInitLobby()) SetMarkPosition();
}

// The marks load asynchronously and are stored in order of arrival, which need not be that of the
// loop. They are interchangeable until SetMarkInfo gives each a slot by its index in _marks.
void UILobbySelect::CreateMarks() {
    for (int i = 0; i < MaxSlotCount; ++i) {
        auto mark = Content::Instance().Instantiate(UIManager::GetAddress<UILobbyListButton>(), Element("marks"));
        mark.Then(Guarded([this](Ref<SceneObject> object) {
            if (!object) return;
            UIManager::ChangeFont(*object);
            _marks.push_back(object->GetOrAdd<UILobbyListButton>());
            _marks.back()->OnAwake();
        }));
    }
}

void UILobbySelect::SetInfo(const lobbyCharacterInfo& info) {
    const ProfilePacket& profile = info.charProfile;
    // Set before Refresh, which looks the character up by it.
    _charId = profile.charId;
    SetText("txtUserLevel", Format("Lv.{0}", profile.level));
    SetText("txtUserName", PlainText(profile.name));
    SetText("txtGuildName", info.guildName.Empty() ? Localization::Get("소속 길드 없음") : PlainText(info.guildName));
    SetText("txtLastLoginDateTime", LastLoginOf(info));
    SetText("txtLocationName", LocationOf(info));
    ShowPropensity(profile.propensityGradeId);
    eCharacterClass type = ClassOfCharacter(profile._tableId);
    if (type != eCharacterClass::None) {
        ShowLobbySprite(Element<Image>("sprClassIcon"), LobbyStrings::GetClassIconPath(type));
    }
    // During an entry a selection must not bring back the panel that CloseAnimation closes.
    if (!Lobby().IsEntering()) OpenAnimation();
    Refresh();
}

void UILobbySelect::ShowPropensity(int32_t gradeId) {
    Row<PropensityGradeData> grade = DataManager::Get<LoaderPropensityGrade>().GetPropensityGradeData(gradeId);
    SetText("txtChao", grade ? Localization::Get(grade->PropensityName) : "-");
    SetActive("imgChao", static_cast<bool>(grade));
    if (grade) UIManager::Instance().LoadIconSpriteAsync(grade->IconId, Element<Image>("imgChao"));
}

void UILobbySelect::ShowState(const lobbyCharacterInfo& info) {
    bool isReserved = info.charState == eCharacterState::ReserveDelete;
    // Not simply the opposite of isReserved: a character in any further state gets neither the
    // delete button nor the cancel button.
    SetActive("btnDelete", info.charState == eCharacterState::None);
    for (auto key : {"btnDeleteCancle", "obj_waitdelete", "UI_DeleteCharacter_Wait_Time"}) SetActive(key, isReserved);
    for (auto key : {"obj_location", "obj_lastdate", "txtGuildName"}) SetActive(key, !isReserved);
    Element<Button>("btnJoin")->SetInteractable(!isReserved);
    Lobby().SetLobbyCharacterAnimation(_charId, false);
    if (isReserved) StartRoutine(_coUpdateDeleteTime, UpdateReserveDeleteTime(info.reservedDeleteTime));
}

// The clip that closes, backwards.
void UILobbySelect::OpenAnimation() {
    std::shared_ptr<ClipState> clip = Element<ClipPlayer>("anim")->Find(CloseClip);
    // The flag is set even if the clip is missing. While the panel is open, selecting another
    // character replays nothing.
    if (std::exchange(_isOpen, true) || !clip) return;
    clip->speed = -1;
    // Played backwards from 0 the clip would be over at once, so it starts at its end. Caught
    // halfway through closing, it turns round from where it is.
    if (clip->time <= 0) clip->time = clip->clip->Length();
    Element<ClipPlayer>("anim")->Play(CloseClip);
}

Routine UILobbySelect::SetMarkInfo() {
    // Waits for the characters and for all the marks, as slot n is shown by _marks[n - 1]; with
    // fewer marks that index could lie outside.
    co_await Until([this] { return Lobby().IsInitLobby() && _marks.size() == MaxSlotCount; });
    for (int slot = 1; slot <= MaxSlotCount; ++slot) _marks[slot - 1]->SetData(slot);
}

// The badges of deletions stand in one line, as far away as the first slot.
void UILobbySelect::SetMarkPosition() {
    const std::vector<Ref<SceneObject>>& roots = Lobby().CharacterSpawnRoots();
    UIManager& ui = UIManager::Instance();
    // Marks may still be loading, so only the pairs that exist are placed. Reading roots[0] inside
    // the loop stays within bounds, since the body runs only if there is a root.
    for (size_t i = 0; i < std::min(roots.size(), _marks.size()); ++i) {
        Vector3 point = roots[i]->Position() + Vector3{0, MarkHeight, 0};
        _marks[i]->SetPosition(ui.GetWorldToScreenPoint(point),
                               ui.GetWorldToScreenPoint({point.x, point.y, roots[0]->Position().z}));
    }
}

// Endless by itself; Refresh stops it.
Routine UILobbySelect::UpdateReserveDeleteTime(DateTime time) {
    while (true) {
        SetText("UI_DeleteCharacter_Wait_Time",
                Localization::Format("UI_DeleteCharacter_Wait_Time", GetReserveDeleteTime(time)));
        co_await Waiters::Seconds(1);
    }
}

// The popup checks keep a touch meant for a popup from also acting on the stage behind it. Testing
// _component here lets StageEntry use it without a check, since OnBtnJoin is bound behind this
// test.
bool UILobbySelect::TakesInput() const {
    const UIManager& ui = UIManager::Instance();
    return _component && Lobby().LobbyType() == eLobbyMoveType::Select && Lobby().IsInitLobby() &&
           NetworkManager::Instance().LockPacketCount() <= 0 && !ui.GetActiveUI<UISimplePopup>() &&
           !ui.GetActiveUI<UISimplePopup_Extend>();
}

// A character in the slot comes first, then the lock, then the offer to add one. An unlocked slot
// without a character does nothing if the lobby has no open slot.
void UILobbySelect::OnTouchCharacter(int slot) {
    if (const lobbyCharacterInfo* info = Lobby().GetCharacterInfoBySlotIndex(slot)) {
        SoundManager::PlaySound(LobbyTouchSound);
        Lobby().SetSelectCharacter(info->charProfile.charId, false);
    } else if (Lobby().GetSlotState(slot) == eLobbySlot::Lock) {
        UIManager::Instance().ShowSystemMessageLocalized("UI_Lobby_Character_Slot_Need");
    } else if (Lobby().HasOpenSlot()) {
        SoundManager::PlaySound(LobbyTouchSound);
        AskToAddCharacter();
    }
}

void UILobbySelect::OnBtnUndo() {
    // Only sends the request; the window does not close itself here.
    NetworkManager::Instance().Send(CS_LeaveLobby());
}

void UILobbySelect::OnBtnJoin() {
    const lobbyCharacterInfo* selected = Lobby().currentSelectLobbyCharacter();
    if (_charId == 0 || !selected || !NetworkManager::Instance().IsConnected()) return;
    // ShowState disables the button for such a character; this goes by the lobby's data at the
    // moment of the press.
    if (selected->charState == eCharacterState::ReserveDelete) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Featured_Lobby_DeleteNoLogin");
    }
    NetworkManager::Instance().Send(CS_Select_Character{selected->charProfile.charId});
    // The entry is staged without waiting for an answer. Refresh shows the marks again once the
    // lobby is no longer entering.
    SetActive("marks", false);
    StageEntry(selected->charProfile.charId);
    SendFunnelLog(FunnelStep::GameEntered);
}

// The others dissolve, and the camera turns to the one who enters.
void UILobbySelect::StageEntry(int64_t charId) {
    // Set even when no model is found, in which case only the camera turn and the pose are left
    // out.
    Lobby().SetEnteringCharacter(charId);
    Ref<ZoneCharacterLobby> character = Lobby().GetCharacter(charId);
    if (!character) return;
    character->ClearAim();
    CameraView& view = *_component->fullShotView;
    view.follow = view.lookAt = &character->Object();
    // Switched on only after its targets are set, so the view does not start from those of an
    // earlier entry.
    view.Object().SetActive(true);
    character->BattleControl()->ActiveChart()._blendTerm = EntryBlend;
    character->BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, true);
}

}
