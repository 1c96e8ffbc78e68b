/*
 * Leads the player through a pet draw. SetData keeps the draw and loads the stage once; Play then
 * resets the ring and starts the opening. From there the signals of the timelines and the events
 * of the ring move _phase and _rarePhase on, and these decide which buttons and gestures work. A
 * marble in front is dragged open, which plays the rare scene, and OK leads back to the ring. When
 * all pets are shown, the player may turn the ring, draw again or leave.
 */
#include "client/features/pets/draw/UIPopupPetDraw.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/draw/PetDrawRing.h"
#include "client/features/pets/draw/UIPopupPetRedraw.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "client/ui/widgets/GestureButton.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/world/Camera.h"

namespace vanta {

REGISTER_KIND(UIPopupPetDraw, "UI/PetDraw/UIPopupPetDraw.prefab");

namespace {

using enum ePetDrawPhase;

class GameOfDrawnPets : public GamePets {
public:
    // A popup that is still loading counts too, as its draw is already on the way.
    bool IsDrawShown() override {
        const UIManager& windows = UIManager::Instance();
        return windows.GetUI<UIPopupPetDraw>() || windows.IsUniqueUIAlreadyLoading<UIPopupPetDraw>();
    }
    void CloseDraws() override {
        UIManager::Instance().CloseUI<UIPopupPetRedraw>();
        UIManager::Instance().CloseUI<UIPopupPetDraw>();
    }
};
const GamePets::Provided<GameOfDrawnPets> gameOfDrawnPets;

constexpr std::string_view path_PetDrawRsrcTemplate = "UI/PetDraw/PetDrawStage.prefab";
// Outside of all zones.
constexpr Vector3 StagePlace{0, -2000, 0};

// The signals of the stage's timelines.
constexpr std::string_view FramePassedLaunch = "FramePassedLaunch";
constexpr std::string_view PrepareModelForAllResults = "PrepareModelForAllResults";
constexpr std::string_view ReachedEnd = "ReachedEnd";
constexpr std::string_view ShowRarePetModel = "ShowRarePetModel";
constexpr std::string_view ReachedRareEnd = "ReachedRareEnd";

constexpr std::string_view PromisingTracks = "ADD_HeroPET_SpaceEF01";

constexpr int MarbleOpensSound = 100083;
constexpr int RedrawSound = 100003;
// The share from which on it opens by itself.
constexpr float OpenEnough = 0.8f;
// A finger that crosses the screen turns the ring so far.
constexpr float maxDragAngle = 180;

}

void UIPopupPetDraw::Show(PetDraw draw) {
    // Ids without a row go first, because later steps use the rows of the remaining ones without a
    // test.
    std::erase_if(draw.pets, [](int32_t petId) { return !PetRow(petId); });
    if (draw.pets.empty()) return;
    // The callback owns a copy of the ids, as it may run long after this call.
    HiddenOutcome outcome([pets = draw.pets] { Tell(pets); });
    // ShowUI would drop what comes while it is loading.
    UIManager::Instance().CreateUIAsync<UIPopupPetDraw>(
        [draw, outcome](UIPopupPetDraw& popup) { popup.SetData(draw, outcome); });
}

void UIPopupPetDraw::Tell(const std::vector<int32_t>& pets) {
    std::vector<std::string> names;
    for (int32_t petId : pets) {
        Row<PetData> pet = PetRow(petId);
        if (!pet) continue;
        // Pets drawn more than once are named once.
        AddOnce(names, UIUtil::GetColoredName(pet->PetRank, PetUIData(*pet).Name()));
    }
    if (names.empty()) return;
    UIManager::Instance().ShowSystemMessage(Localization::Format("SystemMessage_2101", Join(names, ", ")));
}

void UIPopupPetDraw::Init() {
    IsUseBackButton = true;
    SetButtonClickHandler("btn_Skip", [this] { Proceed(); });
    // It shows all pets, and then leaves.
    SetButtonClickHandler("btn_OK", UIBaseFunction::OncePerDoubleTap([this] { OnClose(); }));
    // No click sound here, since OnRedraw plays its own.
    SetButtonClickHandler("btn_Redraw", [this] { OnRedraw(); }, eUISoundType::none);
    Ref<GestureButton> ring = Element<GestureButton>("btn_Revolve");
    ring->onDrag.Add([this](const PointerEvent& event) { OnDrag(event); });
    ring->onDragEnd.Add([this](const PointerEvent&) { OnEndDrag(); });
    Ref<GestureButton> marble = Element<GestureButton>("btn_Draw");
    marble->onDragBegin.Add([this](const PointerEvent&) { OnBeginDragDraw(); });
    marble->onDrag.Add([this](const PointerEvent& event) { OnDragDraw(event); });
    marble->onDragEnd.Add([this](const PointerEvent&) { OnEndDragDraw(); });
    // Hides the buttons while there is no stage yet. This phase does not ask the ring anything.
    SetCurrentPhase(Start);
}

void UIPopupPetDraw::OnShow() {
    UIManager::Instance().Messages()->AddAodDisableTarget(eAodDisableTargetType::PetDraw);
}

void UIPopupPetDraw::OnHide() {
    // The stage was made without a parent, so it does not go away with the popup and is destroyed
    // here.
    if (_stage) _stage->Object().Destroy();
    UIManager* windows = UIManager::Existing();
    Ref<MessageManager> messages = windows ? windows->Messages() : nullptr;
    if (messages) messages->RemoveAodDisableTarget(eAodDisableTargetType::PetDraw);
    if (PetContents* pets = PetContents::Existing()) pets->OnDrawSeen();
}

void UIPopupPetDraw::SetData(PetDraw draw, HiddenOutcome outcome) {
    _draw = std::move(draw);
    _outcome = std::move(outcome);
    // What the tutorial has sold is not for sale again.
    if (GameTutorial::Get().IsProcessing()) _draw.drawBMStoreId = 0;
    // It asks about the pets that were shown before.
    UIManager::Instance().CloseUI<UIPopupPetRedraw>();
    // A further draw reuses the stage and skips the opening up to the launch.
    if (_stage) return Play(false);
    UIManager::Instance().ClosePopupUI(GetID());
    StartRoutine(_loading, LoadStage());
}

Routine UIPopupPetDraw::LoadStage() {
    // Optional, so that the lock can be given up as soon as loading ends and not only at the end
    // of the routine.
    std::optional<ProgressLock> lock(std::in_place);
    Asset<Template> source = co_await Content::Instance().Load<Template>(path_PetDrawRsrcTemplate);
    lock.reset();
    // A failed load ends as null and is caught by the test below, so only a complete stage is
    // listened to.
    Ref<SceneObject> stage = source ? SceneObject::Copy(source->Root(), nullptr, StagePlace, {}) : nullptr;
    _stage = stage ? stage->Get<PetDrawDirectComponents>() : nullptr;
    if (!_stage || !_stage->IsComplete()) {
        if (stage) stage->Destroy();
        Close();
        co_return;
    }
    ListenToStage();
    // Results of another type than Draw start at the launch.
    Play(_draw.type == ePetDrawResultType::Draw);
}

void UIPopupPetDraw::ListenToStage() {
    for (const Ref<TimelinePlayer>& timeline : {_stage->pd_PetDirectingPreSelect, _stage->pd_PetDirectingPostSelect}) {
        SoundManager::Instance().RebindingTimelineAudioSource(*timeline, eSoundType::UISound);
        timeline->Signalled.Add(Guarded([this](const std::string& signal) { OnSignal(signal); }));
    }
    Ring().OnReady.Add(Guarded([this] {
        // The ring may become ready late, after OK has already shown everything; then it must not
        // turn again.
        if (_phase == PreSelect) Ring().TurnToNextMarble();
    }));
    Ring().OnTurned.Add(Guarded([this] { OnTurned(); }));
}

void UIPopupPetDraw::Play(bool isFromStart) {
    if (Ref<UITooltip> tooltip = UIManager::Find<UITooltip>()) tooltip->Close();
    HidePetName();
    SetCurrentPhase(Start);
    _stage->ShowRing();
    // The ring is emptied before the timeline starts, as the signal for the strike needs the new
    // pets in their places.
    Ring().SetPets(_draw);
    TimelinePlayer& opening = *_stage->pd_PetDirectingPreSelect;
    opening.Stop();
    opening.Mute(PromisingTracks, !_draw.IsPromising());
    isFromStart ? opening.Play() : opening.JumpTo(opening.TimeOfSignal(FramePassedLaunch));
}

// Both timelines report here: the first three signals belong to the opening, the last two to the
// rare scene.
void UIPopupPetDraw::OnSignal(const std::string& signal) {
    if (signal == FramePassedLaunch) SetCurrentPhase(PetDirect);
    if (signal == PrepareModelForAllResults) {
        SetCurrentPhase(PreSelect);
        // The strike waits for this signal, so both the normal course and the Skip button reach it
        // through the timeline.
        Ring().Strike();
        if (GameTutorial::Get().IsProcessing()) StartRoutine(_resumingTutorial, ResumeTutorial());
    }
    if (signal == ReachedEnd) _stage->pd_PetDirectingPreSelect->Pause();
    if (signal == ShowRarePetModel) {
        _stage->ShowRarePet(FrontPet());
        ShowPetName();
    }
    if (signal == ReachedRareEnd) {
        _stage->pd_PetDirectingPostSelect->Pause();
        SetCurrentPhase(DrawRare, ePetDrawPhase_Rare::End);
        // A pet from a marble is confirmed only now, when its scene has ended, so that it is not
        // given away early.
        SendPetDrawAd(FrontPet());
    }
}

void UIPopupPetDraw::SetCurrentPhase(ePetDrawPhase phase, ePetDrawPhase_Rare rare) {
    _phase = phase;
    _rarePhase = rare;
    // DrawRare covers three states: None is a closed marble in front, Start is its scene running,
    // End is that scene finished and waiting for OK.
    bool isClosed = phase == DrawRare && rare == ePetDrawPhase_Rare::None;
    bool isRevealing = rare == ePetDrawPhase_Rare::Start;
    SetActive("btn_Skip", phase == PetDirect && !GameTutorial::Get().IsProcessing());
    SetActive("btn_Draw", isClosed);
    // The phase is tested first, because CheckIsRedrawable needs the ring and thus a loaded stage.
    SetActive("btn_Redraw", phase == Revolve && CheckIsRedrawable());
    SetActive("obj_goldcash", phase == Revolve || isClosed);
    // This relies on the order of ePetDrawPhase. OK is hidden during a reveal, so that the scene
    // cannot be left halfway.
    ToggleOkButton(phase >= PreSelect && !isRevealing);
}

PetDrawRing& UIPopupPetDraw::Ring() const {
    return *_stage->trans_PetDrawRevolver;
}

// The front must hold a pet. It does, as places are filled from 0, a draw is never empty, and
// turns go only to places with a pet or back to the front.
const PetData& UIPopupPetDraw::FrontPet() const {
    return *Ring().Front().Pet();
}

void UIPopupPetDraw::OnTurned() {
    // A marble still closed is left out here; OnSignal confirms its pet after the reveal.
    if (Ring().Front().IsShown()) SendPetDrawAd(FrontPet());
    ShowFront();
}

void UIPopupPetDraw::ShowFront() {
    bool isShown = Ring().Front().IsShown();
    if (isShown) ShowPetName();
    // One closed marble is enough to hold the outcome back.
    if (Ring().IsAllShown()) _outcome.OnSeen();
    SetCurrentPhase(isShown ? Revolve : DrawRare);
}

void UIPopupPetDraw::ShowPetName() {
    const PetData& pet = FrontPet();
    SetText("txt_PetName", UIUtil::GetColoredName(pet.PetRank, Localization::Get(pet.PetName)));
    SetActive("obj_PetName", true);
}

void UIPopupPetDraw::SendPetDrawAd(const PetData& pet) const {
    if (_draw.IsAnnounced(pet)) PetContents::SendConfirmPetDraw(pet.Id);
}

// Skips the flight only: the jump leads to the strike, and the marbles still appear as usual.
void UIPopupPetDraw::Proceed() {
    TimelinePlayer& opening = *_stage->pd_PetDirectingPreSelect;
    opening.JumpTo(opening.TimeOfSignal(PrepareModelForAllResults));
}

// OK has three meanings: after a reveal it returns to the ring, in Revolve it closes, and before
// that it shows all pets. From the strike on, two presses are therefore enough to leave.
void UIPopupPetDraw::OnClose() {
    if (_rarePhase == ePetDrawPhase_Rare::End) return OnAfterReachedRareEnd();
    _phase == Revolve ? Close() : SkipToResult();
}

void UIPopupPetDraw::SkipToResult() {
    TimelinePlayer& opening = *_stage->pd_PetDirectingPreSelect;
    opening.JumpTo(opening.TimeOfSignal(ReachedEnd));
    // All must count as shown before the turn, so that OnTurned finds an open front and goes to
    // Revolve instead of waiting for a marble.
    Ring().ShowAll();
    for (int32_t petId : _draw.pets) SendPetDrawAd(*PetRow(petId));
    Ring().TurnToNearest();
}

void UIPopupPetDraw::OnAfterReachedRareEnd() {
    // The pet takes its place on the ring first; otherwise ShowFront would see a closed marble and
    // ask for it again.
    Ring().Front().ShowPet();
    _stage->ShowRing();
    ShowFront();
}

bool UIPopupPetDraw::CheckIsRedrawable() const {
    if (_draw.type != ePetDrawResultType::Draw || !Ring().IsAllShown()) return false;
    const auto& store = DataManager::Get<LoaderBMStoreData>();
    // A draw from an item can be repeated if the player has another one or the store exchanges
    // something for it. Other draws depend on the product not being sold out.
    if (_draw.drawItemId != 0) {
        return !InventoryManager::Instance().GetItemsByItemID(_draw.drawItemId).empty() ||
               store.GetBMIDFromExchangeData(_draw.drawItemId) != 0;
    }
    Row<BMStoreData> product = store.GetBMStoreData(_draw.drawBMStoreId);
    return product && !BMStoreContents::Instance().IsSoldOut(*product);
}

bool UIPopupPetDraw::IsDrawAwaited() const {
    // A draw from the store has no item id of its own, so its ticket is looked up in the exchange
    // data.
    int ticket = _draw.drawItemId != 0
                     ? _draw.drawItemId
                     : DataManager::Get<LoaderBMStoreData>().GetItemIDFromExchangeData(_draw.drawBMStoreId);
    return InventoryManager::Instance().IsInUse(ticket);
}

void UIPopupPetDraw::OnRedraw() {
    ToggleOkButton(false);
    UIBaseFunction::PlayUISound(RedrawSound);
    // An item id of 0 marks a draw from the store. The id alone does not tell which kind it is, so
    // the flag goes with it.
    bool isFromBM = _draw.drawItemId == 0;
    int fromId = isFromBM ? _draw.drawBMStoreId : _draw.drawItemId;
    UIManager::Instance().ShowUI<UIPopupPetRedraw>(
        [fromId, isFromBM](UIPopupPetRedraw& popup) { popup.SetData(fromId, isFromBM); });
}

// Its next scene points at the button that has just appeared.
Routine UIPopupPetDraw::ResumeTutorial() {
    co_await Seconds(1);
    TutorialContents::Instance().Screens().ResumeScene();
}

void UIPopupPetDraw::OnDrag(const PointerEvent& event) {
    // While marbles are left the ring does not follow the finger, and a single pet has nothing to
    // turn to.
    if (_phase != Revolve || Ring().IsTurning() || !Ring().IsAllShown() || _draw.pets.size() == 1) return;
    // Half the screen width to the right turns it by -90 degrees. Dividing by the width makes this
    // the same on each screen.
    Ring().TurnBy(-maxDragAngle * event.delta.x / Device::Instance().screen.Size().x);
    HidePetName();
}

void UIPopupPetDraw::OnEndDrag() {
    if (_phase != Revolve || Ring().IsTurning()) return;
    HidePetName();
    // With marbles left, lifting the finger is what moves the ring on to the next one.
    Ring().IsAllShown() ? Ring().TurnToNearest() : Ring().TurnToNextMarble();
}

void UIPopupPetDraw::OnBeginDragDraw() {
    _dragRate = 0;
    _marble = Ring().Front().Marble();
    if (!_marble) return;
    // Its own playing stops, so that OnDragDraw alone sets the pose. Play takes over again if the
    // finger lets go too early.
    _marble->Stop();
    SoundManager::PlaySound(MarbleOpensSound, &_marble->Object(), this);
}

void UIPopupPetDraw::OnDragDraw(const PointerEvent& event) {
    std::shared_ptr<ClipState> opens = _marble ? _marble->Find(PetDrawSlot::MarbleOpens) : nullptr;
    if (!opens) return;
    std::array<Vector3, 4> corners = Element<Rectangle>("btn_Draw")->Corners();
    // Measured from where the finger went down, so moving back closes the marble again. On a
    // button 400 high, 300 upwards gives 0.75 and falls back, while 320 gives 0.8 and opens. The
    // lower limit of 1 prevents a division by zero.
    float way = (event.position.y - event.pressPosition.y) / std::max(corners[2].y - corners[0].y, 1.0f);
    _dragRate = std::clamp(way, 0.0f, 1.0f);
    _marble->Sample(PetDrawSlot::MarbleOpens, _dragRate * opens->clip->Length());
}

void UIPopupPetDraw::OnEndDragDraw() {
    Ref<ClipPlayer> marble = std::exchange(_marble, nullptr);
    // A marble without a clip cannot show any progress, so then a drag of any length opens it.
    if (marble && _dragRate < OpenEnough) return marble->Play();
    // Another finger may have touched OK meanwhile.
    if (_phase != DrawRare || _rarePhase != ePetDrawPhase_Rare::None) return;
    // The phase changes before the scene plays, which hides the marble's button and keeps a second
    // drag from starting it again.
    SetCurrentPhase(DrawRare, ePetDrawPhase_Rare::Start);
    _stage->ShowRareScene(FrontPet().PetRank);
}

void UIPopupPetDraw::OnFrame() {
    // Placed anew in each frame while it is active, so that it stays on the marble in front.
    if (_stage && Element("btn_Draw")->IsActive()) PlaceDrawButton();
    if (Element("btn_Redraw")->IsActive()) Element<Button>("btn_Redraw")->SetInteractable(!IsDrawAwaited());
}

void UIPopupPetDraw::PlaceDrawButton() {
    Vector3 place = _stage->ringCamera->WorldToViewport(Ring().Front().Object().Position());
    float height = UIManager::Instance().UIRootSize().y;
    // The viewport runs from 0 to 1 and the anchor is taken as its middle: a y of 0.6 at a height
    // of 1000 puts the button 100 above it. Sideways it stays centred.
    Element<Rectangle>("btn_Draw")->SetAnchoredPosition({0, (place.y - 0.5f) * height});
}

}
