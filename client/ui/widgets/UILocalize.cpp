#include "client/ui/widgets/UILocalize.h"

#include "client/core/text/L10NTextManager.h"
#include "client/core/text/Localization.h"
#include "engine/object/SceneObject.h"

namespace vanta {

namespace {

const RegisteredKind<UILocalize> registered;

}

// Before its window's Init, which may write another text.
void UILocalize::OnCreated() {
    if (IsEnabled()) Write();
}

void UILocalize::OnEnabled() {
    if (_language != static_cast<int>(L10NTextManager::GetLanguage())) Write();
    _languageChanged = L10NTextManager::OnChangeLanguage().Subscribe([this] { Write(); });
}

void UILocalize::Write() {
    _language = static_cast<int>(L10NTextManager::GetLanguage());
    Object().Get<Label>()->SetText(Localization::Get(key));
}

}
