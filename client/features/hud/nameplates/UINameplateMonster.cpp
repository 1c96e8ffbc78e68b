/*
 * Keeps a monster's plate in step with the quest targets, the daily mission and the party leader's
 * target, and lays its marks and icons out in a centred row. Cards come from the pool
 * asynchronously: the key goes into the map with a null first, and the card that arrives takes
 * that place or goes back. OnCreateInner clears what is left, sets the title, then subscribes and
 * checks each source once, so the plate is right before the first event. OnPushPoolInner drops the
 * subscriptions and gives the cards back.
 */
#include "client/features/hud/nameplates/UINameplateMonster.h"

#include <utility>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

REGISTER_KIND(UINameplateMonster, "UI/Nameplate/UINameplateMonster.prefab");

namespace {

constexpr int DayIcon = 1002;
constexpr int NightIcon = 1003;
constexpr int BossIcon = 1006;

// A null card is passed over, so callers may hand in places that are still waiting to be filled.
void ReturnToPool(Ref<UIBase> card) {
    if (UIManager* ui = UIManager::Existing(); ui && card) ui->PushPoolObject(card, card->Kind());
}

}

// A daily mission has the first word: while one runs, quest targets are not asked. Its mark is
// taken off first and put back for a kill target, so a monster that is no longer one loses it.
void UINameplateMonster::CheckQuestIconTarget() {
    int row = ZC() ? CellOf(ZC()->CharacterData, &CharacterBase::Id) : 0;
    if (const DailyMissionInfo* mission = DungeonContents::CurrentMission()) {
        HideMarkerDailyDungeon();
        if (mission->IsKillTarget(row)) ShowMarkerDailyDungeon();
        return;
    }
    eUIMarkerQuestType type = QuestManager::Instance().Targets().CheckUIMarkerQuestType(row);
    type == eUIMarkerQuestType::None ? HideMarkerQuest() : ShowMarkerQuest(type);
}

void UINameplateMonster::ShowMarkerQuest(eUIMarkerQuestType type) {
    // Stored before the lookup: if the marker is still loading, AddCard finds the key taken and
    // does nothing, and the waiting set-up reads this field on arrival, so the last type wins.
    _questType = type;
    Ref<UIMarkerBase>* present = _markerList.Find(eUIMarkerType::Quest);
    if (present && *present) {
        dynamic_cast<UIQuestMarkerMonster&>(**present).SetType(type);
        return UpdateIconAlignment();
    }
    AddCard<UIQuestMarkerMonster>(_markerList, eUIMarkerType::Quest,
                                  [this](UIQuestMarkerMonster& marker) { marker.SetType(_questType); });
}

void UINameplateMonster::CheckPartyTarget() {
    bool isShared = ZC() && ZC()->zId == PartyManager::Instance().LeaderTargetZid();
    isShared ? ShowMarkerPartyAssist() : HideMarkerPartyAssist();
}

void UINameplateMonster::ShowMarkerPartyAssist() {
    AddCard<UIMarkerAssist>(_markerList, eUIMarkerType::PartyAssist);
}

void UINameplateMonster::ShowMarkerDailyDungeon() {
    AddCard<UIMarkerDailyDungeonMonster>(_markerList, eUIMarkerType::DailyDungeon);
}

void UINameplateMonster::CreateMonsterInfoIcon(int iconId) {
    AddCard<UINameplateMonsterInfoIcon>(_infoIcons, iconId,
                                        [iconId](UINameplateMonsterInfoIcon& icon) { icon.SetIcon(iconId); });
}

void UINameplateMonster::RemoveMonsterInfoIcon(int iconId) {
    RemoveCard(_infoIcons, iconId);
}

void UINameplateMonster::OnDead() {
    UINameplateBase::OnDead();
    ClearIcons();
}

void UINameplateMonster::Init() {
    UINameplateBase::Init();
    _title = Element<Label>("txt_title");
    _secondLine = _title->Element().AnchoredPosition().y;
    _thirdLine = Element<Rectangle>("obj_iconpos")->AnchoredPosition().y;
    // Monsters show neither.
    SetActive("go_hp", false);
    SetActive("img_picking", false);
}

void UINameplateMonster::OnCreateInner(ZoneCharacter& zc) {
    if (!zc.CharacterData) return;
    const CharacterBase& row = *zc.CharacterData;
    ClearIcons();
    ClearDetailShowCondition();

    // Grades from Boss_normal upwards count as bosses, so this rests on the order of the enum.
    // Others get an empty title, which OnFullDisplay then keeps off.
    bool isBoss = row.Grade >= eGrade::Boss_normal;
    _title->SetText(isBoss ? Localization::Get(row.ActorTitle.Value()) : std::string());
    if (isBoss) CreateMonsterInfoIcon(BossIcon);
    if (row.DayNightType == eDayNightType::Night) CreateMonsterInfoIcon(NightIcon);
    if (row.DayNightType == eDayNightType::Day) CreateMonsterInfoIcon(DayIcon);

    _questChanges = QuestManager::Instance().Targets().OnChanged.Subscribe(Guarded([this](int characterBaseId) {
        if (ZC() && ZC()->CompareTableId(characterBaseId)) CheckQuestIconTarget();
    }));
    CheckQuestIconTarget();
    _leaderTarget = PartyManager::Instance().OnLeaderTargetChange.Subscribe(Guarded([this] { CheckPartyTarget(); }));
    CheckPartyTarget();
    if (zc.IsMonster() && row.DisplayNamePlate) AddDetailShowCondition(eShowCondition::displayByTable);
}

void UINameplateMonster::OnPushPoolInner() {
    _questChanges = {};
    _leaderTarget = {};
    ClearIcons();
}

void UINameplateMonster::OnFullDisplay() {
    if (!ZC()) return;
    _zcName->SetEnabled(true);
    _title->SetEnabled(!_title->Text().empty());
    // Comes after the title is switched, because the row's height depends on whether it is
    // enabled.
    UpdateIconAlignment();
}

void UINameplateMonster::OnSimpleDisplay() {
    _zcName->SetEnabled(false);
    _title->SetEnabled(false);
    UpdateIconAlignment();
}

template <class T, class Key, class Card>
void UINameplateMonster::AddCard(Cards<Key, Card>& cards, Key key, std::function<void(T&)> setUp) {
    // A key that is there, loaded or not, ends the call, so no second request is sent for it.
    if (!cards.TryAdd(key, nullptr)) return;
    auto take = [this, &cards, key, setUp](T& card) {
        // It may have been removed meanwhile, and another may have come for it.
        Ref<Card>* place = cards.Find(key);
        // Add, remove, add sends two requests: the first card to arrive fills the new place, the
        // second finds it filled and goes back to the pool.
        if (!place || *place) return ReturnToPool(&card);
        *place = &card;
        // The party mark keeps this position, since UpdateIconAlignment leaves it out.
        card.RectTransform().SetAnchoredPosition({0, _thirdLine});
        if (setUp) setUp(card);
        UpdateIconAlignment();
    };
    UIManager::Instance().PopPoolObjectAsync<T>({.parent = &Object()}, take);
}

template <class Key, class Card>
void UINameplateMonster::RemoveCard(Cards<Key, Card>& cards, Key key) {
    Ref<Card>* card = cards.Find(key);
    if (!card) return;
    ReturnToPool(*card);
    cards.Remove(key);
    UpdateIconAlignment();
}

void UINameplateMonster::ClearIcons() {
    for (const auto& [type, marker] : std::exchange(_markerList, {})) ReturnToPool(marker);
    for (const auto& [id, icon] : std::exchange(_infoIcons, {})) ReturnToPool(icon);
}

// First the marks, then the icons, in their order.
void UINameplateMonster::UpdateIconAlignment() {
    constexpr float Gap = 4;
    std::vector<std::pair<Ref<Rectangle>, float>> row;
    for (const auto& [type, marker] : _markerList) {
        if (marker && type != eUIMarkerType::PartyAssist)
            row.emplace_back(&marker->RectTransform(), marker->GetWidth());
    }
    for (const auto& [id, icon] : _infoIcons) {
        if (icon) row.emplace_back(&icon->RectTransform(), icon->GetSize());
    }
    // Starts at minus one gap because each item adds one and the last needs none. Widths 20 and 30
    // give -4 + 24 + 34 = 54, so left is -27 and the centres lie at -17 and 12.
    float total = -Gap;
    for (const auto& [item, width] : row) total += width + Gap;
    float left = -total / 2;
    for (const auto& [item, width] : row) {
        item->SetAnchoredPosition({left + width / 2, _title->IsEnabled() ? _thirdLine : _secondLine});
        left += width + Gap;
    }
}

}
