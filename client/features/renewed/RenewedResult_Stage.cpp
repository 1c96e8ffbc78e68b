#include "client/features/renewed/RenewedResult_Stage.h"

#include <array>

#include "client/core/sound/MusicPause.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/player/camera/CameraPause.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/zone/streaming/SceneryPause.h"
#include "engine/base/Format.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(RenewedResult_Stage);
REGISTER_KIND(RenewedResult_Event);

namespace {

constexpr std::array strItemArr{"Weapon_", "Amor_", "Ring_"};
constexpr std::array strResultArr{"Success", "Fail01", "Fail02"};

// Each of them may also be hidden for reasons of its own.
void ShowScreens(bool show) {
    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    ShowHUDCanvases(show);
    ui->HideCanvas(eUIDrawType::Screen, show);
    UITopStateBar::HideCanvas(!show);
}

}

struct RenewedResult_Stage::PutAside {
    SceneryPause scenery;
    CameraPause camera;
    MusicPause sounds{UIManager::Find<UIRenewedResult>()};

    PutAside() { ShowScreens(false); }
    ~PutAside() { ShowScreens(true); }
};

RenewedResult_Stage::RenewedResult_Stage() = default;
RenewedResult_Stage::~RenewedResult_Stage() = default;

bool RenewedResult_Stage::SetData(eRenewedItemType item, eFailureShowTime staging) {
    if (item >= eRenewedItemType::MAX || staging >= eFailureShowTime::MAX || Object().ChildCount() == 0) return false;
    std::string name =
        Format("3D_{0}{1}", strItemArr[static_cast<size_t>(item)], strResultArr[static_cast<size_t>(staging)]);
    Ref<SceneObject> piece = Object().Child(Object().ChildCount() - 1)->Child(name);
    Ref<ClipPlayer> player = piece ? piece->Find<ClipPlayer>(Search::WithInactive) : nullptr;
    if (!player) return false;
    piece->SetActive(true);
    player->Play();
    return true;
}

void RenewedResult_Stage::OnEnabled() {
    _putAside = std::make_unique<PutAside>();
}

void RenewedResult_Stage::OnDisabled() {
    _putAside = nullptr;
}

void RenewedResult_Event::PlaySoundRenewed() {
    SoundManager::PlaySound(sound, &Object(), UIManager::Find<UIRenewedResult>());
}

void RenewedResult_Event::AnimationEventSuccess() {
    RenewedContents::Instance().doneAnimation = true;
}

void RenewedResult_Event::AnimationEvnetFailureFist() {
    RenewedContents::Instance().doneAnimation = true;
}

void RenewedResult_Event::AnimationEvnetFailureSecond() {
    RenewedContents::Instance().doneAnimation = true;
}

}
