/*
 * Keeps one lock object and switches it on and off by a count of its users. Show and hide both go
 * through CreateUIAsync, so a hide that comes while the object loads still finds its show counted
 * before it.
 */
#include "client/ui/popups/LockProgressScreenForNonPacket.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(LockProgressScreenForNonPacket, "UI/Common/LockProgressScreenForNonPacket.prefab");

namespace {

using Lock = LockProgressScreenForNonPacket;

}

void LockProgressScreenForNonPacket::LoadProgressScreen() {
    // The count decides, so a preload stays invisible, and one that ends after a show does not
    // hide the lock.
    UIManager::Instance().CreateUIAsync<Lock>([](Lock& lock) { lock.Object().SetActive(lock._referenseCount > 0); });
}

// While it is on its way, these two wait for it in their order.
void LockProgressScreenForNonPacket::ShowProgressScreen(bool showSpinLogo) {
    UIManager::Instance().CreateUIAsync<Lock>([showSpinLogo](Lock& lock) { lock.ActiveProgress(showSpinLogo); });
}

void LockProgressScreenForNonPacket::HideProgressScreen() {
    UIManager* manager = UIManager::Existing();
    // Without this a hide with nothing to hide would load the lock.
    if (!manager || !(manager->GetUI<Lock>() || manager->IsUniqueUIAlreadyLoading<Lock>())) return;
    manager->CreateUIAsync<Lock>(&Lock::CloseProgress);
}

bool LockProgressScreenForNonPacket::IsActiveLock() {
    Ref<Lock> lock = UIManager::Find<Lock>();
    return lock && lock->IsActiveAndEnabled();
}

void LockProgressScreenForNonPacket::ActiveProgress(bool bSpinLogo) {
    Object().SetActive(true);
    SetActive("logo", bSpinLogo);
    ++_referenseCount;
}

void LockProgressScreenForNonPacket::CloseProgress() {
    // OnHide may have set the count to 0 already, and a late hide must not take it below. After
    // two shows, the first hide leaves 1 and the lock stays.
    if (_referenseCount > 0) --_referenseCount;
    if (_referenseCount == 0) Object().SetActive(false);
}

}
