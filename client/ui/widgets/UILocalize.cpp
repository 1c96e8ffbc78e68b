#include "client/ui/widgets/UILocalize.h"

#include <utility>

#include "client/core/ClientSettings.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/text/Localization.h"

namespace vanta {

REGISTER_KIND(UILocalize);

void UILocalize::Apply() {
    if (std::exchange(_isApplied, true) || !IsEnabled() || key.empty()) return;
    // The labels of the first login scene are created before its manager starts and reads the program's own texts.
    if (!L10NTextManager::Existing()) L10NTextManager::Create(ClientSettings::Instance().language);
    Object().Get<Label>()->SetText(Localization::Get(key));
}

}
