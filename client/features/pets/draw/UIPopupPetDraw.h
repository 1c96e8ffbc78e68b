#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/features/pets/PetDraw.h"
#include "client/features/pets/draw/PetDrawDirectComponents.h"
#include "client/protocol/enums/Pet.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIBase.h"

namespace engine {
class ClipPlayer;
class PointerEvent;
}

namespace vanta {

struct PetData;

// The stage on which the player's new pets appear. Lightning strikes their places on a ring; the player opens the
// marbles of rare ones, and may then turn the ring, draw again, or leave. While it stands, it is all that the player
// sees and hears.
class UIPopupPetDraw : public UIBase, public IExcudeCloseUI, public IFiresCloseEvent {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Opens it, or begins anew if it is open. Pets that no table knows are left out.
    static void Show(PetDraw draw);
    // In its place, by a message.
    static void Tell(const std::vector<int32_t>& pets);

    void ToggleOkButton(bool flag) { SetActive("btn_OK", flag); }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    // The key closes neither the stage nor what is behind it.
    void OnStackBackBtn(BackButton& back) override { back = {false, false}; }
    void OnFrame() override;

private:
    void SetData(PetDraw draw, HiddenOutcome outcome);
    Routine LoadStage();
    void ListenToStage();
    void Play(bool isFromStart);
    void OnSignal(const std::string& signal);
    // Also decides what the player can use now.
    void SetCurrentPhase(ePetDrawPhase phase, ePetDrawPhase_Rare rare = ePetDrawPhase_Rare::None);

    PetDrawRing& Ring() const;
    const PetData& FrontPet() const;
    void OnTurned();
    // With its name, or with a button to open its marble.
    void ShowFront();
    void HidePetName() { SetActive("obj_PetName", false); }
    void ShowPetName();
    void SendPetDrawAd(const PetData& pet) const;

    void Proceed();
    void OnClose();
    void SkipToResult();
    void OnAfterReachedRareEnd();
    bool CheckIsRedrawable() const;
    // With a ticket. In the store the screen is locked meanwhile.
    bool IsDrawAwaited() const;
    void OnRedraw();
    Routine ResumeTutorial();

    void OnDrag(const PointerEvent& event);
    void OnEndDrag();
    void OnBeginDragDraw();
    void OnDragDraw(const PointerEvent& event);
    void OnEndDragDraw();
    // Over the marble in front.
    void PlaceDrawButton();

    PetDraw _draw;
    HiddenOutcome _outcome;
    Ref<PetDrawDirectComponents> _stage;
    RoutineHandle _loading;
    RoutineHandle _resumingTutorial;
    ePetDrawPhase _phase{};
    ePetDrawPhase_Rare _rarePhase{};
    // The marble that the player is opening, and how far it is open.
    Ref<ClipPlayer> _marble;
    float _dragRate = 0;
};

}
