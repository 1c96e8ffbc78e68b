/*
 * Declares the full morph window, which adds grade tabs, sorting, stats and a model to the picker.
 */
#pragma once

#include <optional>

#include "client/features/morphs/UIMorphPicker.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/cards/UICardSEModule.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/widgets/GradeTabs.h"
#include "client/ui/widgets/ModelPreview.h"

namespace vanta {

class ZoneCharacterView;

// All morphs, by their grades, and all about the chosen one.
class UIMorphWindow : public UIMorphPicker, public ITopBar {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void ListMorphs() override;
    // Renews in place, so that marking a morph does not move the cards or the scroll position.
    void OnMorphsChanged() override { RenewMorphs(); }
    void ShowSelected() override;

private:
    void TurnOrder();
    void ShowName();
    void ShowStats();
    void CreateModel();

    Ref<GradeTabs> _grades;
    bool _isBestFirst = true;
    // Empty until Init, which has the element that it needs.
    std::optional<CachedCards<UICardSEModule>> _stats;
    Ref<ModelPreview> _preview;
    // Null until the first morph with a character row is shown.
    Ref<ZoneCharacterView> _model;
};

}
