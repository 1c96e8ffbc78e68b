#pragma once

#include <cstdint>
#include <deque>

#include "client/combat/CharacterStat.h"
#include "client/features/character/UIStatEquipButton.h"
#include "client/ui/UIView.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The middle of the character sheet: the main stats, the points that the player can give to them, and what the chosen
// one consists of. Points are only tried out until they are applied.
class UIStatPoints : public UIView {
public:
    // The character's stats have changed, or what they would be with the points.
    Event<> OnStatTotalChanged;
    // A main stat has been chosen.
    Event<eStatType> OnStatChosen;

    // As they would be with the points.
    const CharacterStat& StatTotal() const { return _statTotal; }
    // Refused beyond the player's points, and below none.
    void OnClickAddBonusStat(eStatType type, int value);

    void OnToggleDetailStat(bool enable, eStatType type);
    // The buttons that reset and apply the points, and what the stat consists of. Without them no main stat is chosen.
    void ShowStatControlButton(bool show);

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    void OnActive() override { Refresh(); }

private:
    int32_t AddedPoints() const;
    int32_t AddedPoints(eStatType type) const;
    void SetAddedPoints(eStatType type, int32_t points);

    void OnClickStatReset();
    void OnClickStatApply();
    void OnStatBonus(bool isGranted);
    void OnStatUpdate();
    void SetStatInit();
    void UpdateStatValue();
    void UpdateBonusPoint(int32_t abilityPoint);
    void RefreshStatHistory(eStatType type);

    std::deque<UIStatEquipButton> _statButtons;
    OrderedMap<eStatType, int32_t> _addBonusStat;
    // Those for which the server has been asked.
    OrderedMap<eStatType, int32_t> _appliedStat;
    CharacterStat _statTotal;
    eStatType _currentStatHistory = eStatType::None;
};

}
