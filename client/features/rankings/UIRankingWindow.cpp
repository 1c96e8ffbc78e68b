/*
 * Shows the boards by class group and range of places, the player's own line below them, and a
 * second tab with what each range brings. Init builds the menu and the dropdown, which OnShow
 * needs when it chooses the first group. ShowGroup asks for the board, goes back to the first
 * range and ends in UpdateList, which draws whatever is held at that moment, possibly nothing.
 * When the board arrives, OnBoard draws it. What UpdateList shows depends on _currentClassMenu and
 * the value of the dropdown.
 */
#include "client/features/rankings/UIRankingWindow.h"

#include <algorithm>
#include <iterator>

#include "client/core/CharacterInfo.h"
#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/rankings/RankingContents.h"
#include "client/features/rankings/UICardRankList.h"
#include "client/net/NetworkManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/ui/widgets/WaitingSign.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIRankingWindow, "UI/Ranking/UIRankingWindow.prefab");

namespace {

constexpr int ChoiceSound = 100003;

Sheet<RankingData> Ranges() {
    return DataManager::Get<LoaderRankingData>().GetRankingDataList();
}

// Who the player is, without a place.
RankingPacket GetMyEmptyRanking() {
    RankingPacket entry{.ownerId = Client::Account().CurrentSelectCharacterID()};
    if (const CharacterInfo* character = GamePlayer::Get().Character()) {
        entry.name = character->Name;
        const GuildSummaryInfoPacket& guild = character->GetGuildInfo();
        // The same packed form that a card unpacks for any other character: a guild "Dawn" with
        // crest 12 becomes "Dawn,12,". With a guild id of 0 it stays empty, and the card shows a
        // dash.
        if (guild.id != 0) entry.packingValues = Format("{0},{1},", guild.name, guild.crestId);
    }
    return entry;
}

}

void UIRankingWindow::SetTopBar() {
    // The tab's number is taken as the category, so the order of the two titles below must follow
    // the values of eRankingCategory.
    auto onTab = [this](int tab) { OnClickCategory(eRankingCategory{tab}); };
    UITopStateBar::SetMenu(ScreenContentsType::Ranking,
                           {Localization::Get("UI_Rank_List_Grade"), Localization::Get("UI_Rank_Tab_Reward")}, this,
                           onTab, [this] { UITopStateBar::SetCurrentMenu(static_cast<int>(_currentCategory), false); });
}

void UIRankingWindow::Init() {
    IsUseBackButton = true;
    _rankScroll = Element<ReusableScrollRect>("rankScroll");
    _myRank = Element<UICardRankList>("cardMyRank");
    CreateMenu();
    CreateRanges();
}

void UIRankingWindow::OnShow() {
    SetTopBar();
    // The listeners stand before ShowGroup sends the first request.
    ListenWhileShown(RankingContents::Instance().OnChanged, [this](eClassGroup group) { OnBoard(group); });
    // A lost reply ends the waiting without a board, so the list is drawn again to show that it is
    // empty.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { UpdateList(); });
    ShowGroup(eClassGroup::None);
    StartRoutine(FollowTime());
}

// The table lists all classes first, and then each group in the order of its number.
void UIRankingWindow::CreateMenu() {
    // The handler below keeps a reference to these entries, so they must live as long as the menu.
    const auto& entries =
        DataManager::Get<LoaderUIConfig>().GetCategoryMenuDict(eCategoryContentType::Ranking)[eContentTopMenu::Ranking];
    _menu.emplace(Element("menuContents"));
    _menu->OnReloaded = [this, &entries](int index, UICardRankMenu& card) {
        eClassGroup group{index};
        card.SetData(group, Localization::Get(entries[index].menuButtonName));
        // ShowGroup marks the cards that exist when it runs; a card filled later gets its mark
        // here.
        card.SetSelect(group == _currentClassMenu);
        card.onClick = [this, group] {
            // Touching the chosen group again leaves the chosen range and the scroll position
            // alone.
            if (group != _currentClassMenu) ShowGroup(group);
        };
    };
    // The handler must be set by now, because it is what fills the cards.
    _menu->Reload(static_cast<int>(entries.size()));
}

void UIRankingWindow::CreateRanges() {
    std::vector<std::string> names;
    // The names follow the order of the table, so an index of the dropdown is also an index into
    // Ranges(). ShowRange and UpdateList rely on this.
    for (const RankingData& range : Ranges()) names.push_back(UICardRankList::RangeText(range));
    _dropdown = Element<Dropdown>("Dropdown");
    _dropdown->SetEntries(std::move(names));
    _dropdown->onShowEntry = [](SceneObject& entry, int index) {
        entry.Find<DynamicIcon>(Search::WithInactive)
            ->ShowIcon(CellOf(Ranges().At(index), &RankingData::RankingRangeIcon));
    };
    _dropdown->Changed.Add([this](int index) {
        // Played for a choice in the dropdown, but not when ShowGroup resets it silently.
        SoundManager::PlaySound(ChoiceSound);
        ShowRange(index);
    });
    std::vector<Row<RankingData>> rows;
    for (const RankingData& range : Ranges()) rows.emplace_back(&range);
    Element<ReusableScrollRect>("benefitScroll")->SetData(rows);
    SetActive("objEmptyBenefit", rows.empty());
}

void UIRankingWindow::OnClickCategory(eRankingCategory category) {
    if (category == _currentCategory) return;
    _currentCategory = category;
    SetActive("objRankList", category == eRankingCategory::All);
    SetActive("objBenefit", category == eRankingCategory::Reward);
    // Coming back to the list starts again with all classes and the first range.
    if (category == eRankingCategory::All) ShowGroup(eClassGroup::None);
}

void UIRankingWindow::ShowGroup(eClassGroup group) {
    _currentClassMenu = group;
    for (const Ref<UICardRankMenu>& card : _menu->Cards()) card->SetSelect(card->Group() == group);
    SetActive("obj_benefitcolumn", group == eClassGroup::None);
    // Asked for before the list is drawn, so that UpdateList finds the board awaited and shows the
    // waiting sign instead of the empty one.
    RankingContents::Instance().ReqClassGroupRanking(group);
    // Silent, or the handler would play its sound and draw the list once more; ShowRange is called
    // directly instead.
    _dropdown->SetValueSilently(0);
    ShowRange(0);
}

void UIRankingWindow::ShowRange(int index) {
    Element<DynamicIcon>("img_range")->ShowIcon(CellOf(Ranges().At(index), &RankingData::RankingRangeIcon));
    UpdateList();
}

void UIRankingWindow::OnBoard(eClassGroup group) {
    if (group == _currentClassMenu) return UpdateList();
    // The board that is shown may have been dropped.
    if (group == eClassGroup::None) RankingContents::Instance().ReqClassGroupRanking(_currentClassMenu);
}

void UIRankingWindow::UpdateList() {
    std::vector<RankingPacket> entries;
    // An index without a range leaves the list empty.
    if (Row<RankingData> range = Ranges().At(_dropdown->Value())) {
        // Both ends belong to the range: 2 to 10 keeps nine places. A board that is not held yet
        // yields no entries.
        std::ranges::copy_if(RankingContents::Instance().GetBoard(_currentClassMenu), std::back_inserter(entries),
                             [&](const RankingPacket& entry) {
                                 return range->RankingRangeMin <= entry.rankNo &&
                                        entry.rankNo <= range->RankingRangeMax;
                             });
    }
    _rankScroll->SetData(entries);
    _rankScroll->MoveToScroll(0);
    auto isAwaited = [this] { return RankingContents::Instance().IsAwaited(_currentClassMenu); };
    // Empty means that no entry is there and none is on its way.
    SetActive("objEmptyRankList", entries.empty() && !isAwaited());
    // It gets the condition itself, not its present value, so it can test it again later.
    Element<WaitingSign>("waiting")->ShowWhile(isAwaited);
    // The player's own line is hidden along with an empty list, even if a place is known.
    ShowMyRanking(!entries.empty());
}

// Only on the boards on which the player can be.
void UIRankingWindow::ShowMyRanking(bool isShown) {
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    bool isOfAll = _currentClassMenu == eClassGroup::None;
    bool isOnBoard = isOfAll || DataManager::Get<LoaderUseClassData>().GetClassGroup(own) == _currentClassMenu;
    SetActive("objMyRanking", isShown && isOnBoard);
    if (!isShown || !isOnBoard) return;
    // None is the key for the board of all classes; on a group's board the place is looked up by
    // the player's class.
    const RankingPacket* held = RankingContents::Instance().GetMyRanking(isOfAll ? eCharacterClass::None : own);
    // A copy, because the class is overwritten next and the held entry must stay as it was sent.
    RankingPacket entry = held ? *held : GetMyEmptyRanking();
    // SetMyRanking judges by this class whether a missing place reads as outside the ranking or as
    // a dash, and the empty entry comes without one.
    entry.characterClass = static_cast<int32_t>(own);
    _myRank->SetMyRanking(entry);
}

Routine UIRankingWindow::FollowTime() {
    while (true) {
        // The time is read anew each second, so one set by a later reply shows at the next turn.
        SetText("tariffText", RankingContents::TimeLeftText(RankingContents::Instance().NextRankingUpdateTime()));
        co_await RealSeconds(1);
    }
}

}
