#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "client/features/pets/popups/UICardPetSlotEx.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/Pet.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/lists/CachedCards.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

// What has become of pets, or a choice among them. Only its buttons close it.
class UIPopupPetResult : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // In a message.
    static void TellAwakening(int32_t petId, bool success);
    // Opens it. The outcome waits for a touch.
    static void ShowAwakening(int32_t petId, bool success);
    void SetAwakenResult(int32_t petId, bool success, HiddenOutcome outcome = {});
    // The skill that a pet has now.
    void SetSkillResult(int32_t petId);
    // What has come of combined pets of that rank, face down.
    void SetCombineResult(const std::vector<PetPacket>& lstReward, const std::vector<PetChangePacket>& highReward,
                          eItemRank rank);
    // Lets the player leave some out of the next draw.
    void SetChangeSelectResult(const PetChangePacket& change);
    // In place of an exchange.
    static constexpr int64_t ForCombinations = -1;
    // Lets the player choose the candidates for an exchange of that rank, or for the combinations of pets of that rank.
    void SetSpecialChangePetSelectResult(eItemRank rank, int64_t petIdx);

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override { back = {false, false}; }

private:
    // The player picks some pets, and sends them.
    struct Choice {
        std::string_view heading;
        // With the number that is still to be picked.
        std::string_view guide;
        bool isExclusion = false;
        std::vector<int32_t> petIds;
        int32_t count = 0;
        // In diamonds.
        int32_t price = 0;
        std::function<AwaitedReply(std::vector<int32_t>)> send;
    };

    // With the buttons that it begins with; all others are hidden.
    void ShowPart(std::string_view part, std::string_view title, const std::vector<std::string_view>& buttons);
    void Reveal();
    void ShowSkills(const PetData& row);

    void ShowChoice(std::string_view title, Choice choice);
    void ShowPicks();
    void ShowPrice();
    void OnClickRedraw();
    void CloseOnceAnswered();

    void MakePages();
    void ShowCards(const std::vector<int32_t>& petIds);
    void SetUpCard(UICardPetSlotEx& card, const PetData& pet);
    std::vector<Ref<UICardPetSlotEx>> Cards() const;
    void OnClickCard(UICardPetSlotEx& card);
    void OnClickAllOk();
    // All reels have stopped.
    void EndResult();
    void OnChangedPage(int page);

    std::function<void()> _reveal;
    HiddenOutcome _outcome;
    // Empty while results are shown.
    Choice _choice;
    std::vector<int32_t> _picked;
    // To the choice, or to one that was sent before the popup was opened. Until it has come nothing can be picked.
    AwaitedReply _reply;
    // Of the pets that have been combined.
    eItemRank _baseRank{};
    std::vector<Row<PetData>> _pets;
    std::deque<CachedCards<UICardPetSlotEx>> _pages;
    Ref<PageSnap> _snap;
};

}
