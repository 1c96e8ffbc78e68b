/*
 * Lets the player try out bonus points on the six main stats before the server is asked for them.
 * Clicks change the tried points, and a refresh adds these to a copy of the character's stats, so
 * texts, colors and buttons show the outcome in advance. Applying sends the points and keeps a
 * second list of what was asked for; the answer takes those off the tried ones or, after a
 * refusal, makes them changeable again. Whether a reply is awaited is kept in InventoryManager,
 * outside this view.
 */
#include "client/features/character/UIStatPoints.h"

#include <utility>

#include "client/features/character/StatEquipStruct.h"
#include "client/features/character/StatHistory.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/StatBonus.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr eStatType BaseStatType[] = {eStatType::STR, eStatType::DEX, eStatType::INT,
                                      eStatType::CON, eStatType::WIS, eStatType::FOC};
const Color WithAddedPoints = Color::FromBytes(255, 205, 93);

using Points = OrderedMap<eStatType, int32_t>;

// A stat without an entry counts as 0.
int32_t PointsOf(const Points& points, eStatType type) {
    const int32_t* given = points.Find(type);
    return given ? *given : 0;
}

int32_t SumOf(const Points& points) {
    int32_t sum = 0;
    for (const auto& [stat, given] : points) sum += given;
    return sum;
}

// Shared by successive sheets, so a request that a former sheet has sent also counts here.
bool IsUnderWay() {
    return InventoryManager::Instance().statsReply.IsAwaited();
}

}

// A step is refused as a whole, not shortened: with 5 points and 3 of them tried, adding 3 would
// make 6 and changes nothing. Only a step upwards is checked against the player's points, so
// points can still be taken back when fewer are left than are tried.
void UIStatPoints::OnClickAddBonusStat(eStatType type, int value) {
    int32_t added = AddedPoints(type) + value;
    bool isBeyondPoints = value > 0 && AddedPoints() + value > PlayerInfo::Instance().AbilityPoint();
    if (isBeyondPoints || added < 0) return;
    SetAddedPoints(type, added);
    Refresh();
}

void UIStatPoints::OnToggleDetailStat(bool enable, eStatType type) {
    // The stat that loses the choice reports too, and must not overwrite what the newly chosen one
    // shows.
    if (!enable) return;
    ShowStatControlButton(true);
    RefreshStatHistory(type);
    OnStatChosen(type);
}

void UIStatPoints::ShowStatControlButton(bool show) {
    for (std::string_view key : {"obj_statButtons", "obj_statValues"}) Element(key)->SetActive(show);
    // Also forgets the chosen stat, or the next update would fill in its parts again.
    if (!show) RefreshStatHistory(eStatType::None);
}

void UIStatPoints::OnInitalize() {
    for (eStatType stat : BaseStatType) _statButtons.emplace_back(stat, *this);
    OwnerUI()->SetButtonClickHandler("btnStatReset", [this] { OnClickStatReset(); });
    OwnerUI()->SetButtonClickHandler("btnStatApply", [this] { OnClickStatApply(); });
    ShowStatControlButton(false);
    OwnerUI()->ListenUntilDestroyed(NetworkManager::Instance().OnReplyLost, [this] {
        // With no reply to come, nothing is asked for any more. The tried points stay, and can be
        // applied again.
        if (!IsUnderWay()) _appliedStat.Clear();
        Refresh();
    });
    OwnerUI()->ListenUntilDestroyed(PlayerInfo::Instance().OnStatBonus,
                                    [this](bool isGranted) { OnStatBonus(isGranted); });
    OwnerUI()->ListenUntilDestroyed(
        PlayerInfo::Instance().AddOnCharacterPointChangeDel([this](int32_t points) { UpdateBonusPoint(points); }));
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        OwnerUI()->ListenUntilDestroyed(pc->CharacterStatus.OnPCStatEvent, [this] { OnStatUpdate(); });
    }
}

void UIStatPoints::OnRefresh(bool /*refreshBody*/) {
    OnStatUpdate();
    UpdateBonusPoint(PlayerInfo::Instance().AbilityPoint());
}

int32_t UIStatPoints::AddedPoints() const {
    return SumOf(_addBonusStat);
}

int32_t UIStatPoints::AddedPoints(eStatType type) const {
    return PointsOf(_addBonusStat, type);
}

// The server refuses a stat with none.
void UIStatPoints::SetAddedPoints(eStatType type, int32_t points) {
    // The list holds only counts above 0, so it can be sent as it is.
    if (points > 0) {
        _addBonusStat.Set(type, points);
    } else {
        _addBonusStat.Remove(type);
    }
}

void UIStatPoints::OnClickStatReset() {
    // The server gives these, whatever the player thinks of it by now.
    _addBonusStat = _appliedStat;
    Refresh();
}

void UIStatPoints::OnClickStatApply() {
    if (!TutorialContents::CheckCompleted()) return;
    if (AddedPoints() <= 0 || IsUnderWay()) return;
    InventoryManager::Instance().statsReply = NetworkManager::Instance().Send(CS_StatBonus{_addBonusStat});
    // Only a request that is really on its way locks its points. Otherwise they stay free to
    // change.
    if (IsUnderWay()) _appliedStat = _addBonusStat;
    Refresh();
}

void UIStatPoints::OnStatBonus(bool isGranted) {
    // These are the counts after an elixir. The reply is still to come.
    if (IsUnderWay()) return Refresh();
    // Emptied before the refreshes below, which would otherwise still treat these points as
    // locked.
    Points applied = std::exchange(_appliedStat, {});
    // After a refusal the player can still change them.
    if (!isGranted) return Refresh();
    // Takes off only what was granted. If 3 were asked for and the player has since tried 2 more,
    // 5 - 3 leaves those 2.
    for (const auto& [stat, points] : applied) SetAddedPoints(stat, AddedPoints(stat) - points);
    // A former sheet has asked for some that this one has counted as free.
    if (AddedPoints() > PlayerInfo::Instance().AbilityPoint()) _addBonusStat.Clear();
    Refresh();
}

void UIStatPoints::OnStatUpdate() {
    SetStatInit();
    UpdateStatValue();
    RefreshStatHistory(_currentStatHistory);
    // Comes last, because listeners read the total that the steps above have brought up to date.
    OnStatTotalChanged();
}

void UIStatPoints::SetStatInit() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // Starts from the character's own stats each time, so that repeated refreshes don't add the
    // tried points twice. Without a character the former total stays.
    _statTotal = pc->CharacterStatus.StatTotal;
    for (const auto& [stat, points] : _addBonusStat) _statTotal.AddStatValueTmp(stat, points);
}

void UIStatPoints::UpdateStatValue() {
    for (UIStatEquipButton& button : _statButtons) {
        auto total = static_cast<int32_t>(_statTotal.GetStatValue(button.Stat()));
        button.UpdateStatValue(total, AddedPoints(button.Stat()) > 0 ? WithAddedPoints : Color());
    }
}

void UIStatPoints::UpdateBonusPoint(int32_t abilityPoint) {
    // With 10 points of which 4 are tried, the text reads 6/10.
    int32_t left = abilityPoint - AddedPoints();
    OwnerUI()->SetText("lbBonusStatPoint", Format("<color=#ffaf25>{0}</color>/{1}", left, abilityPoint));
    Element("obj_statPoints")->SetActive(abilityPoint > 0);
    int32_t most = UIStatEquipButton::GetMaxStatValue();
    for (UIStatEquipButton& button : _statButtons) {
        int32_t added = AddedPoints(button.Stat());
        int32_t given = StatEquipStruct::GetMyPureStatPoint(button.Stat());
        // Adding needs a free point and a stat below its maximum, counting the tried points.
        // Taking back stops at what the server has been asked for: of 5 tried with 3 asked for,
        // only 2 can go.
        button.UpdateButtonState(given + added < most && left > 0, added > PointsOf(_appliedStat, button.Stat()));
    }
    // A reset returns to the points asked for, so it needs some beyond those.
    UIUtil::Interactable(Element<Button>("btnStatReset"), AddedPoints() > SumOf(_appliedStat));
    UIUtil::Interactable(Element<Button>("btnStatApply"), AddedPoints() > 0 && !IsUnderWay());
}

void UIStatPoints::RefreshStatHistory(eStatType type) {
    _currentStatHistory = type;
    StatHistory history = StatHistory::Of(type);
    // The history doesn't know the tried points, so they are added here. With a maximum of 100, 98
    // given and 2 tried show as 100 (MAX).
    int32_t points = history.points + AddedPoints(type);
    bool isMost = points >= UIStatEquipButton::GetMaxStatValue();
    OwnerUI()->SetText("baseStat", Format("{0:N0}", history.base));
    OwnerUI()->SetText("pointStat", Format(isMost ? "{0} (MAX)" : "{0}", points));
    OwnerUI()->SetText("itemStat", Format("{0:N0}", history.items));
    OwnerUI()->SetText("collectionStat", Format("{0:N0}", history.collections));
    OwnerUI()->SetText("elixirStat", Format("{0:N0}", history.elixirs));
    OwnerUI()->SetText("etcStat", Format("{0:N0}", history.rest));
}

}
