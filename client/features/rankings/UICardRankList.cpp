/*
 * Fills one row of a list with a character, a guild or a range of places. UpdateItemData chooses
 * the setter by the type of the data, and for packets by their ranking type. Rows are reused, so
 * each setter starts with ShowPart, which hides what the row showed before, and then writes the
 * fields of its part. SetMyRanking builds on SetPlayer and afterwards replaces the place it has
 * drawn.
 */
#include "client/features/rankings/UICardRankList.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/rankings/RankingPlace.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UIGuildAndClassSet.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardRankList, "UI/Ranking/UICardRankList.prefab");

namespace {

constexpr std::string_view Nothing = "-";
// Who was beyond them is new on the board.
constexpr int PlacesOfGuilds = 100;

// Only those who have are on the board of their group.
bool IsAdvanced(eCharacterClass characterClass) {
    const LoaderUseClassData& classes = DataManager::Get<LoaderUseClassData>();
    // A class is advanced if going to its group and back to the group's advanced class leads to
    // itself.
    return classes.GetAdvancedClass(classes.GetClassGroup(characterClass)) == characterClass;
}

}

std::string UICardRankList::RangeText(const RankingData& range) {
    return Localization::Format("UI_Rank_List_Group", range.RankingRangeMin, range.RankingRangeMax);
}

void UICardRankList::Init() {
    SetToggleChangeHandler("toggle", [this](bool isOn) { ToggleChange(isOn); });
}

void UICardRankList::UpdateItemData(const ListData& data) {
    // Without data the whole card is hidden, and its old contents stay unseen.
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    if (data.Is<RankingData>()) return SetBuff(*data.Get<RankingData>());
    // Whatever is not a RankingData is read as a RankingPacket, so a list may hold no third type.
    const RankingPacket& entry = *data.Get<RankingPacket>();
    entry.rankingType == static_cast<int32_t>(eRankingType::Guild) ? SetGuild(entry) : SetPlayer(entry);
}

void UICardRankList::SetPlayer(const RankingPacket& entry) {
    ShowPart("objPlayer");
    SetActive("objmyrank", entry.ownerId == Client::Account().CurrentSelectCharacterID());
    Element<RankingPlace>("objPRank")->SetData(entry.rankNo, entry.diffRank);
    // The guild's name and crest travel packed inside the entry.
    CharacterRankingValues guild = entry.UnPackingCharacterRanking();
    Element<UIGuildAndClassSet>("obj_who")->SetData(entry.characterClass, entry.name, guild.crestId, guild.guildName);
    SetText("lbl_guild", guild.guildName.empty() ? Nothing : PlainText(guild.guildName));
    // The grade follows from the former place, and only on the board of all classes.
    Row<RankingData> grade = DataManager::Get<LoaderRankingData>().GetRankingData(eRankingType{entry.rankingType},
                                                                                  entry.subType, entry.prevRankNo);
    Element<DynamicIcon>("imgPBuffIcon")->ShowIcon(CellOf(grade, &RankingData::RankingRangeIcon));
}

void UICardRankList::SetMyRanking(const RankingPacket& entry) {
    // This comes first, as it may draw a medal; ShowText below clears that and writes the place as
    // text.
    SetPlayer(entry);
    // Place 2 gives "2". Place 0 gives the text for being outside the ranking if the class is
    // advanced, and a dash if it is not, since such a character cannot be on its group's board.
    bool isOutside = entry.rankNo <= 0 && IsAdvanced(eCharacterClass{entry.characterClass});
    std::string place = entry.rankNo > 0 ? Format("{0}", entry.rankNo) : std::string(Nothing);
    Element<RankingPlace>("objPRank")->ShowText(isOutside ? Localization::Get("UI_GuildRank_RankOutside") : place);
}

void UICardRankList::SetGuild(const RankingPacket& entry, const GuildRankingValues& guild) {
    ShowPart("objGuild");
    // The test for 0 keeps a place without a guild from being marked as the player's own when the
    // player's guild id is 0 as well.
    SetActive("objmyguild", entry.ownerId != 0 && entry.ownerId == GuildManager::Instance().GetMyGuild().id);
    ShowGuildPlace(entry);
    Element<DynamicIcon>("imgGMasterClass")
        ->ShowIcon(DataManager::Get<LoaderClassData>().GetClassSymbolId(entry.characterClass));
    Element<DynamicIcon>("imgGGuildIcon")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(guild.crestId));
    // For a place that no guild holds, each of these texts becomes a dash, whatever values were
    // unpacked.
    auto show = [&](std::string_view key, const std::string& text) {
        SetText(key, entry.ownerId == 0 ? Nothing : text);
    };
    show("txtGLevel", Format("{0}", guild.guildLevel));
    show("txtGGuildName", PlainText(entry.name));
    show("txtGGuildMasterName", PlainText(guild.guildMaster));
    show("txtGGuildMemberCount", Format("{0}/{1}", guild.currentCount, guild.maxCount));
    show("txtGGuildIntro", PlainText(entry.message));
}

void UICardRankList::ShowGuildPlace(const RankingPacket& entry) {
    // The difference is the place now minus the one before, so 8 with -4 was 12. The sum is done
    // in 64 bits so that it cannot overflow.
    int64_t before = int64_t{entry.rankNo} - entry.diffRank;
    // Place 90 with -20 was 110 and counts as new; one that was exactly 100 does not.
    bool isNew = before > PlacesOfGuilds;
    // RankingPlace knows a newcomer by this constant, so it is passed in place of the real
    // difference. The dash stands beside an unchanged place.
    Element<RankingPlace>("objGRank")
        ->SetData(entry.rankNo, isNew ? VantaConst::DEFAULT_RANKING_ENTRY_DIFF : entry.diffRank, Nothing);
    bool hasMoved = entry.rankNo > 0 && entry.diffRank != 0 && !isNew;
    // The empty text also clears what a reused row showed before.
    SetText("txtGFormerRank", hasMoved ? Localization::Format("UI_GuildRank_RankInside", before) : "");
}

void UICardRankList::SetBuff(const RankingData& range) {
    ShowPart("objBuff");
    Element<DynamicIcon>("imgBRankIcon")->ShowIcon(range.RankingRangeIcon);
    SetText("txtBRank", RangeText(range));
    SetText("txtBBuffDesc", Localization::Get(range.Desc));
}

void UICardRankList::SetEmptyBuff(int32_t rank) {
    ShowPart("objBuff");
    int medal = UIUtil::GetPvpHistoryRankingIconId(rank);
    Element<DynamicIcon>("imgBRankIcon")->ShowIcon(medal);
    // A medal already tells the place, so the number is written just for places without one.
    SetText("txtBRank", medal == 0 ? Format("{0}", rank) : "");
    SetText("txtBBuffDesc", Localization::Format("UI_Featured_Rank_Effect", rank));
}

void UICardRankList::ShowPart(std::string_view part) {
    // The name must be one of these three, or all parts are hidden.
    for (std::string_view each : {"objPlayer", "objGuild", "objBuff"}) SetActive(each, each == part);
}

}
