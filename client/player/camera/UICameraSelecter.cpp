/*
 * Two HUD buttons: one advances the chosen camera index and applies it, the other shows the chat
 * window. Whenever this piece is shown, a routine waits for the player and then applies the stored
 * choice by the same path as a click.
 */
#include "client/player/camera/UICameraSelecter.h"

#include "client/features/chat/UIWidgetChat.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICameraSelecter, "UI/HUD/UICameraSelecter.prefab");

void UICameraSelecter::onClickCamera() {
    CameraManager::SetUserCameraIndex(CameraManager::userCameraIndex() + 1);
    ChangeCamera();
}

void UICameraSelecter::onClickChat() {
    UIManager::Instance().ShowUI<UIWidgetChat>();
}

void UICameraSelecter::Init() {
    SetButtonClickHandler("btn_camera", [this] { onClickCamera(); });
    SetButtonClickHandler("btn_chat", [this] { onClickChat(); });
}

Routine UICameraSelecter::coChangeCamera() {
    // Existence is tested anew at each check, since the player may appear only after this piece is
    // shown.
    co_await Until([] { return ZonePlayer::Existing() && ZonePlayer::Existing()->IsReadyComplited(); });
    ChangeCamera();
}

// The image whose entry in userCameraIds equals the current view is lit. Without a camera manager
// only the images change.
void UICameraSelecter::ChangeCamera() {
    eCamaraViewType view = CameraManager::CurrentCameraIndex();
    SetActive("img_camera_1", view == CameraManager::userCameraIds[0]);
    SetActive("img_camera_2", view == CameraManager::userCameraIds[1]);
    SetActive("img_camera_3", view == CameraManager::userCameraIds[2]);
    if (CameraManager* camera = CameraManager::Existing()) camera->ChangeToUserCamera();
}

}
