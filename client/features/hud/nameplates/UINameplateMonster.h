#pragma once

#include <functional>

#include "client/features/hud/nameplates/UIMarkerBase.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/hud/nameplates/UINameplateMonsterInfoIcon.h"
#include "engine/base/Event.h"

namespace vanta {

// A row of small marks and icons above a monster; its name and title only while there is a reason for them.
//
// There is at most one of each mark and icon. It may appear in a later frame, unless it is taken back before.
class UINameplateMonster : public UINameplateBase {
public:
    // It has the mark of a quest.
    bool IsQuestTargetMonster() const { return _markerList.Has(eUIMarkerType::Quest); }

    // Marks the monster if a quest or a mission asks for it now.
    void CheckQuestIconTarget();

    // Changes the look of one that is there.
    void ShowMarkerQuest(eUIMarkerQuestType type);
    void HideMarkerQuest() { HideMarker(eUIMarkerType::Quest); }
    // The party's leader has chosen it. This mark stands above the row.
    void ShowMarkerPartyAssist();
    void HideMarkerPartyAssist() { HideMarker(eUIMarkerType::PartyAssist); }
    void ShowMarkerDailyDungeon();
    void HideMarkerDailyDungeon() { HideMarker(eUIMarkerType::DailyDungeon); }
    void CreateMonsterInfoIcon(int iconId);
    void RemoveMonsterInfoIcon(int iconId);

    void OnDead() override;

protected:
    void Init() override;
    void OnCreateInner(ZoneCharacter& zc) override;
    void OnPushPoolInner() override;
    void OnFullDisplay() override;
    void OnSimpleDisplay() override;

private:
    // What is null is still on its way.
    template <class Key, class Card>
    using Cards = OrderedMap<Key, Ref<Card>>;

    template <class T, class Key, class Card>
    void AddCard(Cards<Key, Card>& cards, Key key, std::function<void(T&)> setUp = nullptr);
    template <class Key, class Card>
    void RemoveCard(Cards<Key, Card>& cards, Key key);
    void HideMarker(eUIMarkerType type) { RemoveCard(_markerList, type); }
    void CheckPartyTarget();
    // The marks, too.
    void ClearIcons();
    void UpdateIconAlignment();

    Ref<Label> _title;
    // The row's height with a title, and without one.
    float _thirdLine = 0;
    float _secondLine = 0;

    Cards<eUIMarkerType, UIMarkerBase> _markerList;
    Cards<int, UINameplateMonsterInfoIcon> _infoIcons;
    eUIMarkerQuestType _questType = eUIMarkerQuestType::None;
    Subscription _questChanges;
    Subscription _leaderTarget;
};

}
