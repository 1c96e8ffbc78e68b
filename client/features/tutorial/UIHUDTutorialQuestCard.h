#pragma once

#include <string_view>

#include "client/data/Row.h"
#include "client/data/records/Zone.h"
#include "client/features/quests/QuestCardLook.h"
#include "client/features/tutorial/InstanceTutorial.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A mission of the tutorial in the HUD. A touch has the character go there by itself, and another one ends that.
class UIHUDTutorialQuestCard : public UICard {
public:
    // Guides point at these elements.
    static constexpr std::string_view TutorialCardBG = "btn_bg";
    static constexpr std::string_view TutorialTeleport = "btn_teleport";

    const InstanceTutorial::Ptr& Tutorial() const { return _tutorial; }
    void SetData(const InstanceTutorial::Ptr& tutorial, bool isAuto);
    // It plays by itself.
    void SetUIAutoState(bool on);
    // Only that of a mission with a journey is shown.
    void SetShowTeleportButton(bool enable);
    // How much of it is done.
    void SetProgressText();
    // There is nothing left to do.
    bool IsComplitedCard() const { return !_tutorial || _tutorial->IsCompleted(); }
    // Asks whether to pay for the journey.
    void OnClickTeleport();

protected:
    void Init() override;
    void OnShow() override;

private:
    // Null if it has no journey.
    Row<TeleportLinkData> FindJourney() const;
    void ShowPrice(const TeleportLinkData& journey);
    void OnClickTutorialCard();

    InstanceTutorial::Ptr _tutorial;
    QuestCardLook _look;
};

}
