/*
 * Collects the characters around the player, sorts them by urgency and distance, and shows up to
 * ten on cards. FindNewTargets fills _searchZCList, and SetDataSearchCard deals it out to the
 * cards by index, so a change to the list has to be followed by that call. While shown, a routine
 * drops those who are gone and moves the current enemy up. The cards load asynchronously, and the
 * list may be filled before they exist.
 */
#include "client/features/hud/search/UIHUDSearch.h"

#include <algorithm>
#include <tuple>

#include "client/core/Waiters.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/hud/search/SearchPriority.h"
#include "client/features/hud/search/UIHUDSearchCard.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {

REGISTER_KIND(UIHUDSearch, "UI/HUD/UIHUDSearch.prefab");

namespace {

// Limits the list and sets the number of cards, so that everyone listed has a card.
constexpr size_t MostCards = 10;
// In seconds.
constexpr float ListUpdateTime = 0.2f;
constexpr float RadarTime = 5;

}

void UIHUDSearch::FindNewTargets() {
    // Comes before the check for the player's character, so that without one the list ends up
    // empty instead of keeping old finds.
    ClearSearchList();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;

    struct Found {
        // Worked out once per find, so that sorting does not repeat the lookups behind it.
        SearchPriority priority;
        float distance;
        Ref<ZoneCharacter> zc;
    };
    std::vector<Found> found;
    for (const auto& [zid, zc] : ZoneObjectManager::Instance().ZCCDictionary()) {
        float distance = DistanceXZ(pc->Position(), zc->Position());
        if (distance < _searchRadius && ZonePlayer::Instance().CanPicking(zc) && IsSearchedFor(*zc)) {
            found.push_back({GetSearchPriority(*zc), distance, zc});
        }
    }
    // Distance only breaks ties: a party member (5) at 30 comes before an ordinary player (8) at
    // 3.
    std::ranges::sort(found, {}, [](const Found& one) { return std::tuple(one.priority, one.distance); });
    // Cut after sorting, so that those who drop out are the least urgent and, among equals, the
    // farthest.
    if (found.size() > MostCards) found.resize(MostCards);
    for (const Found& one : found) _searchZCList.emplace_back().Set(one.zc);

    EffectManager::Instance().PlayEffect("Skill/Command/FX_RadarBottom01.prefab", pc->Object().Position(), false,
                                         RadarTime);
    SetDataSearchCard();
    // A toggle left on would mark a card that may now show someone else.
    _searchGroup->SwitchAllOff();
}

void UIHUDSearch::ClearSearchList() {
    _searchZCList.clear();
    SetDataSearchCard();
}

void UIHUDSearch::RegistButtonClear(Ref<Button> btnClear) {
    _btnClear = btnClear;
    UIBaseFunction::SetButtonClickHandler(btnClear, Guarded([this] { ClearSearchList(); }));
    ShowWhetherEmpty();
}

void UIHUDSearch::SetUpdateSearchCard() {
    for (const Ref<UIHUDSearchCard>& card : _listCards) card->UpdatePicking();
}

void UIHUDSearch::Init() {
    const ConstantConfig& distance = DataManager::Get<LoaderConstantConfig>().Expect("ObjectSearchDistance");
    _searchRadius = std::max(static_cast<float>(distance.Value1), 1.0f);
    _searchGroup = Element<ToggleGroup>("content");
    UIManager::LoadUI<UIHUDSearchCard>(Guarded([this](Asset<Template> source) {
        if (source) CreateCards(*source);
    }));
}

void UIHUDSearch::OnShow() {
    // The list outlives hiding, so whoever has gone since is dropped first. The result is not
    // needed, because OnHide has released the cards and they are filled again in either case.
    UpdateZCList();
    SetDataSearchCard();
    StartRoutine(UpdateZCCo());
}

void UIHUDSearch::OnHide() {
    for (const Ref<UIHUDSearchCard>& card : _listCards) {
        if (card) card->Release();
    }
    // The button belongs to the panel around this one and would stay visible without this.
    if (_btnClear) _btnClear->Object().SetActive(false);
}

void UIHUDSearch::CreateCards(const Template& source) {
    while (_listCards.size() < MostCards) {
        Ref<UIHUDSearchCard> card = UIManager::Instantiate<UIHUDSearchCard>(source, &_searchGroup->Object());
        if (!card) return;
        card->JoinGroup(_searchGroup);
        _listCards.push_back(card);
    }
    // A search may have been made while the template was loading; its finds appear now.
    SetDataSearchCard();
}

void UIHUDSearch::SetDataSearchCard() {
    // All at first: a character that moves to another card stays listed.
    for (const Ref<UIHUDSearchCard>& card : _listCards) card->Release();
    // Cards past the end of the list get null, which hides them: with three listed, cards 3 to 9
    // are hidden.
    for (size_t i = 0; i < _listCards.size(); ++i) {
        _listCards[i]->SetData(i < _searchZCList.size() ? _searchZCList[i].GetZC() : nullptr);
    }
    ShowWhetherEmpty();
}

void UIHUDSearch::ShowWhetherEmpty() {
    SetActive("emptyMessage", _searchZCList.empty());
    // The list can change while this panel is hidden, and the button must not turn up then.
    if (_btnClear) _btnClear->Object().SetActive(IsActive() && !_searchZCList.empty());
}

Routine UIHUDSearch::UpdateZCCo() {
    while (true) {
        co_await Waiters::Seconds(ListUpdateTime);
        if (UpdateZCList()) SetDataSearchCard();
        // In every round, as the target can change while the list stays the same.
        for (const Ref<UIHUDSearchCard>& card : _listCards) card->UpdateAttackTarget();
    }
}

bool UIHUDSearch::UpdateZCList() {
    if (_searchZCList.empty()) return false;
    auto isGone = [](const ZCCRef& zc) { return !zc.GetZC() || !ZonePlayer::Instance().CanPicking(zc.GetZC()); };
    bool hasLost = std::erase_if(_searchZCList, isGone) > 0;
    // MoveEnemyUp stands first so that a loss does not skip it. It also has to run after the
    // erasing, because it dereferences the entries it compares.
    return MoveEnemyUp() || hasLost;
}

bool UIHUDSearch::MoveEnemyUp() {
    const ZonePlayer& player = ZonePlayer::Instance();
    Ref<ZoneCharacter> enemy = player.curEnemy();
    if (!enemy || !player.Battles().IsBattleTarget(enemy->zId)) return false;
    auto at = std::ranges::find_if(_searchZCList, [&](const ZCCRef& zc) { return zc.Is(enemy); });
    auto to = _searchZCList.begin();
    // A monster stays behind the players who are a danger.
    auto isDanger = [](const ZCCRef& zc) { return GetSearchPriority(*zc.GetZC()) <= SearchPriority::EnermyGuild; };
    // A player goes to the very front. A monster goes behind the leading entries of priority 3 or
    // less: in a list with priorities 1, 2, 5, 9, an enemy at 9 moves to index 2, giving 1, 2, 9,
    // 5.
    if (!enemy->IsPC()) to = std::find_if_not(to, at, isDanger);
    // An enemy who is not listed, or already in place, counts as no change; otherwise the cards
    // would be filled again five times a second.
    if (at == _searchZCList.end() || to == at) return false;
    // Shifts those in between back by one and keeps their order.
    std::rotate(to, at, at + 1);
    return true;
}

}
