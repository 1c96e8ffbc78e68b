#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// Buttons that come and go: a hidden boss, the arena, pets, a subjugation, the pop-up store.
class UIHUDInstanceMenu : public UIBase {
public:
    DECLARE_NESTED_ENUM(MenuItem, int32_t, HiddenBoss, Arena, PetChange, Punitive, PopupStore);

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // Any of what the buttons stand for has changed.
    void RefreshButton();
    // The zone is left for the lobby: nothing is shown until the next one.
    void ResetInstanceMenu();
    void ToggleHUDInstanceMenuButton(MenuItem menuItem, bool flag);
    // Until the store closes. Empty: it says nothing.
    void SetPopupStoreRemainTime(std::string_view text);

protected:
    void Init() override;
    void OnShow() override;

private:
    static void OnBtnClick(MenuItem item);
    // While the player waits for one.
    void ShowArena();
    Routine CountDownToArena();
    // While it can be reached.
    void ShowHiddenBoss();
    Routine UpdateHiddenBoss();
    static void OnHiddenBoss();
    // Before it starts. Each alarm changes the look of the time.
    void ShowPunitive();
    Routine UpdatePunitiveWaitTime();
    static void OnPunitive();
    // While a drawn pet can be exchanged. The button fades in the last two days.
    void ShowPetChange();
    static void OnPetChange();
    // While there are offers. The time counts down in the last hour.
    Routine UpdatePopupStore();

    bool _isInZone = false;
    RoutineHandle _coUpdateArenaTime;
    RoutineHandle _coUpdateHiddenBossTime;
    RoutineHandle _coUpdatePunitiveTime;
    RoutineHandle _coUpdatePopupStore;
};

}
