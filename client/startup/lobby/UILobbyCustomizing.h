#pragma once

#include <functional>
#include <map>
#include <vector>

#include "client/core/CharacterInfo.h"
#include "client/protocol/enums/Lobby.h"
#include "client/startup/lobby/LobbyViews.h"
#include "engine/content/Template.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

// A selectable face or hairstyle.
class UICardShapeSet : public UICard {
public:
    struct Shape {
        int32_t number;
        int32_t iconId;
    };

    // With its shape's number.
    std::function<void(int32_t)> onChosen;

    Ref<Toggle> toggle() { return Element<Toggle>("toggle"); }
    // Without a shape it is hidden.
    void SetData(const Shape* shape);

protected:
    void Init() override;

private:
    int32_t _number = 0;
};

// The panel of the creation window on which the player chooses face, hair and their colours. Every choice shows on the
// class's model immediately. Its elements are those of that window.
class UILobbyCustomizing {
public:
    static constexpr int MaxColorCount = 15;

    const CustomizeInfo& info() const { return _info; }
    bool IsOpen() const { return _panel.IsShowing(); }

    void Init(UIBase& window);
    // The timeline's object is the model.
    void OpenCustomizing(int32_t baseId, Ref<TimelinePlayer> sequence);
    // Immediately. With `reset` the model reverts to its earlier looks.
    void CloseCustomize(bool reset);
    // Fades out, and keeps the choices.
    void HideCustomize() { _panel.FadeOut(1.5f); }

private:
    // One for the face and one for the hair.
    struct Page {
        eCustomMenu menu;
        // As spelled in element keys: "face", and "Face", which is also the tracks' name.
        std::string name;
        std::string title;
        int32_t CustomizeInfo::* shapeId;
        Ref<Slider> slider;
        std::vector<Ref<UICardShapeSet>> cards;
        std::vector<UICardShapeSet::Shape> shapes;
        Asset<Texture> gradient;
        int colorCount = 0;
        int defaultColor = 0;

        float PlaceOf(int color) const { return colorCount > 1 ? static_cast<float>(color) / (colorCount - 1) : 0; }
    };

    void InitPage(Page& page);
    void CreateCards(Page& page, const Template& card);
    void FindRenderers();
    void ShowShapes(Page& page);
    void ChooseShape(Page& page, int32_t number);
    void MakeColorTable(Page& page, const std::vector<Text>& names, int defaultIndex);
    void ApplyColor(Page& page);
    void SetBodyColor(Color color);
    void SetHairColor(Color color);
    void ResetHairFaceColor();
    void onClickReset();

    Ref<UIBase> _window;
    FadingPanel _panel;
    Page _face{eCustomMenu::Face, "face", "Face", &CustomizeInfo::faceId};
    Page _hair{eCustomMenu::Hair, "hair", "Hair", &CustomizeInfo::hairId};
    Ref<Slider> _hairShadeSlide;
    Ref<TimelinePlayer> _sequence;
    std::map<eCustomMenu, std::vector<Ref<SkinnedRenderer>>> _targetRenderers;
    CustomizeInfo _info;
};

}
