/*
 * Opens the shared keypad in its plain number mode, with the password limit as the largest entry,
 * and moves the caller's callback into it, so nothing is kept here.
 */
#include "client/features/guild/joining/AskPassword.h"

#include "client/core/text/Localization.h"
#include "client/data/VantaConst.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

void AskPassword(std::function<void(int)> onPassword) {
    UIKeyPadPopup::ShowPad({.title = Localization::Get("UI_GuildFound_password"),
                            .maxNumber = VantaConst::MAX_GUILD_PASSWORD,
                            .fn = std::move(onPassword),
                            .mode = UIKeyPadPopup::eKeyPadMode::SimpleInt,
                            .isBackBlock = true});
}

}
