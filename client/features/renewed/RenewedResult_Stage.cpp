/*
 * Plays the set piece for one kind of item and outcome, and holds the zone paused while the stage
 * is enabled. SetData finds the piece by name and starts its clip. The clip's events land in
 * RenewedResult_Event, which sets doneAnimation in RenewedContents, and UIRenewedResult waits for
 * that flag.
 */
#include "client/features/renewed/RenewedResult_Stage.h"

#include <array>

#include "client/features/hud/ZonePause.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/features/renewed/UIRenewedResult.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(RenewedResult_Stage);
REGISTER_KIND(RenewedResult_Event);

namespace {

// Indexed by the enums' values, so the order has to follow theirs: the second entry with FIRST
// gives 3D_Amor_Fail01. The names have to match the children in the prefab.
constexpr std::array strItemArr{"Weapon_", "Amor_", "Ring_"};
constexpr std::array strResultArr{"Success", "Fail01", "Fail02"};

}

// Defined here because the unique_ptr needs the full type of ZonePause.
RenewedResult_Stage::RenewedResult_Stage() = default;
RenewedResult_Stage::~RenewedResult_Stage() = default;

bool RenewedResult_Stage::SetData(eRenewedItemType item, eFailureShowTime staging) {
    if (item >= eRenewedItemType::MAX || staging >= eFailureShowTime::MAX || Object().ChildCount() == 0) return false;
    std::string name =
        Format("3D_{0}{1}", strItemArr[static_cast<size_t>(item)], strResultArr[static_cast<size_t>(staging)]);
    Ref<SceneObject> piece = Object().Child(Object().ChildCount() - 1)->Child(name);
    // Inactive objects are searched too, since the piece is switched on only after its player is
    // found.
    Ref<ClipPlayer> player = piece ? piece->Find<ClipPlayer>(Search::WithInactive) : nullptr;
    if (!player) return false;
    piece->SetActive(true);
    player->Play();
    return true;
}

void RenewedResult_Stage::OnEnabled() {
    _zonePause = std::make_unique<ZonePause>(UIManager::Find<UIRenewedResult>());
}

void RenewedResult_Stage::OnDisabled() {
    _zonePause = nullptr;
}

void RenewedResult_Event::PlaySoundRenewed() {
    SoundManager::PlaySound(sound, &Object(), UIManager::Find<UIRenewedResult>());
}

// The three endings set one flag; the window that waits already knows the outcome.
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
