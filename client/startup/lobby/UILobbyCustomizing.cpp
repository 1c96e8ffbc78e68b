/*
 * Turns the player's picks on cards, swatches and sliders into the numbers and colours of _info,
 * and puts the same values on the model. Init binds the elements and requests the cards, which may
 * arrive later; OpenCustomizing then fills both pages for one class. Colours go by way of a
 * slider: a swatch moves its page's slider, and ApplyColor reads the colour at that place from a
 * gradient texture. Shapes go through ChooseShape. FindRenderers must have run before a colour can
 * reach the model.
 */
#include "client/startup/lobby/UILobbyCustomizing.h"

#include "client/core/sound/SoundManager.h"
#include "client/core/util/Colors.h"
#include "client/core/util/Looks.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterFace.h"
#include "client/data/loaders/character/LoaderCharacterHair.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderHairFaceColorData.h"
#include "client/startup/lobby/ClassSequence.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/NestedScrollRect.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Unicode.h"
#include "engine/content/Template.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

REGISTER_KIND(UICardShapeSet, "UI/Lobby/UICardShapeSet.prefab");

namespace {

// Of a gradient, from one colour to the next.
constexpr int PixelsPerColor = 10;

std::vector<UICardShapeSet::Shape> ShapesOf(eCustomMenu menu, int32_t baseId) {
    std::vector<UICardShapeSet::Shape> shapes;
    auto add = [&](const auto& rows) {
        for (auto row : rows) shapes.push_back({row->NumList, row->IconDataId});
    };
    menu == eCustomMenu::Face ? add(DataManager::Get<LoaderCharacterFace>().GetCharacterFaceDataList(baseId))
                              : add(DataManager::Get<LoaderCharacterHair>().GetCharacterHairDataList(baseId));
    return shapes;
}

// Each step between neighbouring colours takes ten pixels, so five colours make 40, and pixel 23
// lies three tenths of the way from the third to the fourth. Shorter lists are padded to two,
// since each pixel also reads the colour after its own; a single colour gives ten equal pixels.
Asset<Texture> MakeGradient(std::vector<Color> colors) {
    while (colors.size() < 2) colors.push_back(colors.empty() ? Color() : colors.back());
    Picture picture(PixelsPerColor * static_cast<int>(colors.size() - 1), 1);
    for (int x = 0; x < picture.Width(); ++x) {
        float share = static_cast<float>(x % PixelsPerColor) / PixelsPerColor;
        picture.At(x, 0) = Lerp(colors[x / PixelsPerColor], colors[x / PixelsPerColor + 1], share);
    }
    return std::make_shared<Texture>(picture);
}

int SkinMaterialOf(eCustomMenu part, const Renderer& renderer) {
    return part == eCustomMenu::Face ? TroskUtil::GetCustomizingFaceMaterialIndex(renderer)
                                     : TroskUtil::GetCustomizingBodyMaterialIndex(renderer);
}

}

void UICardShapeSet::SetData(const Shape* shape) {
    Object().SetActive(shape != nullptr);
    if (!shape) return;
    _number = shape->number;
    UIManager::Instance().LoadIconSpriteAsync(shape->iconId, Element<Image>("icon"));
}

void UICardShapeSet::Init() {
    SetToggleChangeHandler("toggle", [this](bool on) {
        if (on && onChosen) onChosen(_number);
    });
}

// Comes before OpenCustomizing. The handlers keep pointers to this object and its pages, so it
// must stay in place while the window can call them. If the cards arrive after a class was opened,
// CreateCards still fills them, as it ends with ShowShapes.
void UILobbyCustomizing::Init(UIBase& window) {
    _window = &window;
    _panel = {window, "customgroup", "_CustomBG"};
    _hairShadeSlide = window.Element<Slider>("hairShadeSlide");
    _hairShadeSlide->Changed.Add([this](float) { ApplyColor(_hair); });
    window.SetButtonClickHandler("btnCustomReset", [this] { onClickReset(); });
    InitPage(_face);
    InitPage(_hair);
    UIManager::LoadUI<UICardShapeSet>(window.Guarded([this](Asset<Template> card) {
        if (!card) return;
        CreateCards(_face, *card);
        CreateCards(_hair, *card);
    }));
}

// The order counts: the renderers are looked up first because MakeColorTable already paints them,
// and the shade is set silently because its handler would otherwise paint the hair from an earlier
// class's gradient.
void UILobbyCustomizing::OpenCustomizing(int32_t baseId, Ref<TimelinePlayer> sequence) {
    _info = {};
    _sequence = sequence;
    FindRenderers();
    _panel.FadeIn(1);
    _hairShadeSlide->SetValueSilently(1);

    const auto& colors = DataManager::Get<LoaderHairFaceColorData>();
    Row<FaceColorData> skin = colors.GetFaceColorData(baseId);
    Row<HairColorData> hair = colors.GetHairColorData(baseId);
    MakeColorTable(_face, CellOf(skin, &FaceColorData::ColorList), CellOf(skin, &FaceColorData::DefaultIndex));
    MakeColorTable(_hair, CellOf(hair, &HairColorData::ColorList), CellOf(hair, &HairColorData::DefaultIndex));
    for (Page* page : {&_face, &_hair}) {
        page->shapes = ShapesOf(page->menu, baseId);
        ShowShapes(*page);
    }
    // The skin begins with its default colour; the hair with its first, and only a reset gives it the default.
    _window->Element<Toggle>("toggle_hair_0")->SetOn(true);
    _window->Element<Toggle>("toggleFace")->SetOn(true);
}

// Without a reset the choices and the renderers stay as they are, so info() still holds what the
// player picked.
void UILobbyCustomizing::CloseCustomize(bool reset) {
    _panel.Hide();
    if (!reset) return;
    for (const Page* page : {&_face, &_hair}) ClassSequence(_sequence).ShowVariant(page->title, 0);
    ResetHairFaceColor();
}

void UILobbyCustomizing::InitPage(Page& page) {
    page.slider = _window->Element<Slider>(page.name + "ColorSlide");
    page.slider->Changed.Add([this, &page](float) { ApplyColor(page); });
    _window->SetActive(page.name + "Object", page.menu == eCustomMenu::Face);
    _window->SetToggleChangeHandler("toggle" + page.title, [this, &page](bool on) {
        if (!on) return;
        _window->SetActive("faceObject", page.menu == eCustomMenu::Face);
        _window->SetActive("hairObject", page.menu == eCustomMenu::Hair);
    });
    // All swatches are bound once, whichever class is opened later. PlaceOf is worked out at the
    // touch, so it uses the current colour count. The slider is not moved silently, because its
    // Changed handler does the painting.
    for (int color = 0; color < MaxColorCount; ++color) {
        _window->SetToggleChangeHandler(Format("toggle_{0}_{1}", page.name, color), [&page, color](bool on) {
            if (on) page.slider->SetValue(page.PlaceOf(color));
        });
    }
}

// As many as the class with the most shapes needs.
void UILobbyCustomizing::CreateCards(Page& page, const Template& card) {
    Ref<ToggleGroup> grid = _window->Element<ToggleGroup>("grid" + page.title);
    for (int32_t baseId : DataManager::Get<LoaderClassData>().GetBaseClassIdList()) {
        // The list only grows: for classes with 4, 6 and 5 shapes it makes four cards, then two
        // more, then none.
        for (size_t count = ShapesOf(page.menu, baseId).size(); page.cards.size() < count;) {
            Ref<UICardShapeSet> made = UIManager::Instantiate<UICardShapeSet>(card, &grid->Object());
            made->toggle()->SetGroup(grid);
            made->onChosen = [this, &page](int32_t number) {
                SoundManager::PlaySound(LobbyChoiceSound);
                ChooseShape(page, number);
            };
            page.cards.push_back(made);
        }
    }
    ShowShapes(page);
}

// Sorts the model's children by name, regardless of case. Hair is tried first and a match ends the
// search, so a child whose name holds both "hair" and "face" is painted as hair alone. Children
// without a skinned renderer are passed over.
void UILobbyCustomizing::FindRenderers() {
    _targetRenderers.clear();
    for (const Ref<SceneObject>& child : _sequence->Object().Children()) {
        Ref<SkinnedRenderer> renderer = child->Get<SkinnedRenderer>();
        for (eCustomMenu part : {eCustomMenu::Hair, eCustomMenu::Face, eCustomMenu::Body}) {
            if (!renderer || ToLower(child->Name()).find(ToLower(EnumName(part))) == std::string::npos) continue;
            _targetRenderers[part].push_back(renderer);
            break;
        }
    }
}

// The first is chosen.
void UILobbyCustomizing::ShowShapes(Page& page) {
    // With six cards and four shapes the last two are hidden. The toggles change silently, or the
    // card's handler would play the choice sound.
    for (size_t i = 0; i < page.cards.size(); ++i) {
        page.cards[i]->SetData(i < page.shapes.size() ? &page.shapes[i] : nullptr);
        page.cards[i]->toggle()->SetOnSilently(i == 0);
    }
    if (!page.shapes.empty()) ChooseShape(page, page.shapes.front().number);
}

void UILobbyCustomizing::ChooseShape(Page& page, int32_t number) {
    // The member pointer says which field of _info belongs to the page, faceId or hairId, so one
    // method serves both.
    _info.*page.shapeId = number;
    ClassSequence(_sequence).ShowVariant(page.title, number);
}

// Names beyond MaxColorCount are dropped. One that cannot be parsed becomes the default Color
// instead of being left out, which keeps swatch, gradient and PlaceOf on the same index.
void UILobbyCustomizing::MakeColorTable(Page& page, const std::vector<Text>& names, int defaultIndex) {
    page.colorCount = std::min(static_cast<int>(names.size()), MaxColorCount);
    page.defaultColor = defaultIndex;
    std::vector<Color> colors;
    for (int i = 0; i < MaxColorCount; ++i) {
        Ref<Toggle> swatch = _window->Element<Toggle>(Format("toggle_{0}_{1}", page.name, i));
        swatch->Object().SetActive(i < page.colorCount);
        if (i >= page.colorCount) continue;
        colors.push_back(Color::Parse(names[i]).value_or(Color()));
        for (auto key : {"color_{0}_{1}", "color_{0}_focus_{1}"}) {
            _window->SetImageColor(Format(key, page.name, i), colors.back());
        }
        if (i == defaultIndex) swatch->SetOnSilently(true);
    }
    page.gradient = MakeGradient(std::move(colors));
    _window->SetImage(page.name + "Color", std::make_shared<Sprite>(page.gradient));
    _window->Element<NestedScrollRect>(page.name + "ScrollRect")->PrepareContentsSpaceSize(page.colorCount);
    // Silently, as ApplyColor follows anyway. Both colorCount and the gradient must be set by now,
    // for the place and the colour depend on them.
    page.slider->SetValueSilently(page.PlaceOf(defaultIndex));
    ApplyColor(page);
}

// With five colours the gradient is 40 wide: the slider at 0.5 reads pixel 20, exactly the third
// colour, and PlaceOf(2) gives that same 0.5. Until MakeColorTable has run there is no gradient,
// and moving a slider changes nothing.
void UILobbyCustomizing::ApplyColor(Page& page) {
    if (!page.gradient) return;
    Color color = page.gradient->Pixel(static_cast<int>(page.gradient->Width() * page.slider->Value()), 0);
    page.menu == eCustomMenu::Face ? SetBodyColor(color) : SetHairColor(color);
}

void UILobbyCustomizing::SetBodyColor(Color color) {
    // Written first, because SetSkinColor receives the whole _info and not a colour.
    _info.faceColor = ColorToInt(color);
    _window->SetImageColor("img_facehandle", color);
    for (eCustomMenu part : {eCustomMenu::Face, eCustomMenu::Body}) {
        for (const auto& renderer : _targetRenderers[part]) {
            ModelBase::SetSkinColor(*renderer, SkinMaterialOf(part, *renderer), _info);
        }
    }
}

// The shade is its contrast: at 0 all hair is grey.
void UILobbyCustomizing::SetHairColor(Color color) {
    _window->SetImageColor("img_hairhandle1", color);
    // Moves each part towards 0.5 as the slider falls: at 0.5, a part of 0.9 becomes 0.7 and one
    // of 0.1 becomes 0.3; at 1 the colour stays as chosen.
    auto shade = [bright = _hairShadeSlide->Value()](float part) {
        return std::clamp((part - 0.5f) * bright + 0.5f, 0.0f, 1.0f);
    };
    Color shaded{shade(color.r), shade(color.g), shade(color.b), 1};
    _info.hairColor = ColorToInt(shaded);
    for (const auto& renderer : _targetRenderers[eCustomMenu::Hair]) renderer->overrides.SetColor("_BaseColor", shaded);
}

// Taking the map out leaves it empty, so colours no longer reach the model until FindRenderers
// runs again. Hair loses all its overrides, face and body only those of the skin material, where
// its index is not negative.
void UILobbyCustomizing::ResetHairFaceColor() {
    for (const auto& [part, renderers] : std::exchange(_targetRenderers, {})) {
        for (const auto& renderer : renderers) {
            int skin = SkinMaterialOf(part, *renderer);
            if (part == eCustomMenu::Hair) renderer->overrides.Clear();
            if (part != eCustomMenu::Hair && skin >= 0) renderer->PartOverrides(skin).Clear();
        }
    }
}

// The model goes on showing the colours that would be sent.
void UILobbyCustomizing::onClickReset() {
    _hairShadeSlide->SetValue(1);
    for (Page* page : {&_face, &_hair}) {
        if (auto swatch = _window->GetUIEventObject<Toggle>(Format("toggle_{0}_{1}", page->name, page->defaultColor))) {
            swatch->SetOnSilently(true);
        }
        // This one is not silent, since its handler repaints the model. The swatch above is, so
        // that it does not move the slider as well.
        page->slider->SetValue(page->PlaceOf(page->defaultColor));
        ShowShapes(*page);
    }
}

}
