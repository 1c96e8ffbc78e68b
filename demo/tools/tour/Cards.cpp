// Cards that no window of the game shows, or not in every language, with entries of the kinds for which they were made.

#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/features/collections/UICardCollectInfo.h"
#include "client/features/guild/tabs/UICardGuildJoinRequest.h"
#include "client/features/inventory/detail/UICardSetItemGroup.h"
#include "client/features/rankings/UICardRankMenu.h"
#include "client/features/skills/UICardSkillUp.h"
#include "client/features/trade/popups/UICardTradeSearch.h"
#include "client/features/worldmap/places/UICardAreaRewardInfo.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardRedDot.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Shows a handful of cards side by side in one popup and fills them with fixed entries, since no
// window of the game does so here. Init runs through groups of cards, each looked up by its
// element name in the prefab, and the tour at the end only opens the popup and waits for its
// stage. Most texts and rows come from the game's tables, so the ids used here must exist there.
class CardTable : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override {
        ShowFinds();
        ShowClasses();
        ShowItemSet();
        Element<UICardTradeSearch>("card_name")
            ->UpdateItemData(ListData(AutocomplateObject{.name = Localization::Get("Item_GuardSword")}));
        Element<UICardSkillUp>("card_skill")->UpdateData(Localization::Get("Skill_ShieldMastery_Desc"), 3, 5);
        // The date is counted back from the server's time, so the request is three hours old
        // whenever the tour is played.
        Element<UICardGuildJoinRequest>("card_request")
            ->SetData({.charId = 1,
                       .charName = "한글이름",
                       .charTableId = 1,
                       .introduce = "I hunt every evening, and know the vale well.",
                       .regDate = TroskUtil::ServerTime() - TimeSpan::FromHours(3)});
    }

private:
    // One monster and one item go to two types of card. UICardAreaRewardInfo gets the monster
    // wrapped in an AreaMonster but the item as a bare row, while UICardCollectInfo takes both as
    // bare rows.
    void ShowFinds() {
        constexpr int32_t Wolf = 1001;
        constexpr int32_t CaptainBlade = 121;
        Row<CharacterBase> wolf = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(Wolf);
        Row<ItemData> blade = DataManager::Get<LoaderItemData>().GetItemData(CaptainBlade);
        Element<UICardAreaRewardInfo>("card_monster")->UpdateItemData(ListData(AreaMonster{wolf, true}));
        Element<UICardAreaRewardInfo>("card_item")->UpdateItemData(blade);
        Element<UICardCollectInfo>("card_foundmonster")->UpdateItemData(wolf);
        Element<UICardCollectInfo>("card_founditem")->UpdateItemData(blade);
    }

    // The first card stays as SetData leaves it. The second is also selected and gets a red dot,
    // so both looks can be compared.
    void ShowClasses() {
        Element<UICardRankMenuSub>("card_allclasses")->SetData(eCharacterClass::Knight);
        Ref<UICardRankMenuSub> chosen = Element<UICardRankMenuSub>("card_class");
        chosen->SetData(eCharacterClass::TempleKnight);
        chosen->SetSelect(true);
        UICardRedDot::CreateCard(&chosen->RectTransform());
    }

    void ShowItemSet() {
        constexpr int Sentinel = 1;
        const auto& sets = DataManager::Get<LoaderItemSetData>();
        // The results are dereferenced at once, so the table must have options of set 1 for both 2
        // and 5 parts. The two cards differ in the option, the number and the flag they get, so
        // that both forms of the group are seen.
        Element<UICardSetItemGroup>("card_fewparts")->Set(*sets.GetSetItemStatOption(Sentinel, 2), 1, true);
        Element<UICardSetItemGroup>("card_allparts")->Set(*sets.GetSetItemStatOption(Sentinel, 5), 4, false);
    }
};

// Ties the class to its prefab, from which ShowUI can build it by type alone.
REGISTER_KIND(CardTable, "Sample/Cards.prefab");

const Tour cards(
    "cards",
    [](Guide& guide) {
        UIManager::Instance().ShowUI<CardTable>();
        guide.Reach("cards", 1);
    },
    Tour::Begin::InZone);

}
}
