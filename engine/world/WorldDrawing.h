#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/graphics/Texture.h"
#include "engine/object/Ref.h"

namespace engine {

class Bloom;
class Camera;
class CameraView;
class PostVolume;
class Renderer;
class RenderTexture;
class Sun;
class WorldPicture;

// Draws the world each frame, as its cameras see it: those with a target texture first, then those of the screen. The
// UI is drawn on top, so this is constructed before the module that draws the UI.
class WorldDrawing : public Module<WorldDrawing> {
public:
    WorldDrawing();
    ~WorldDrawing();

    // The resolution of the world on the screen, as a share of the screen's. The UI keeps the full one.
    float renderScale = 1;
    // From 0 to 3: how far small things are seen, and how fine shadows are.
    int quality = 2;
    // Colours brighter than white are kept for the post effects.
    bool highDynamicRange = false;
    // The baked light of the scene, by Renderer::lightMap.
    std::vector<std::shared_ptr<Texture>> lightMaps;

private:
    // They register and unregister themselves, and are kept in order of registration.
    friend class Camera;
    friend class CameraView;
    friend class PostVolume;
    friend class Renderer;
    friend class Sun;

    void DrawFrame();
    void Draw(const Camera& camera);
    // All that a camera without layers shows.
    static void DrawBackground(const Camera& camera);
    // What the UI has been drawn on gets the effects of overlay cameras.
    void FinishFrame();
    // Null if there is none with an effect.
    const PostVolume* VolumeFor(const Camera& camera) const;
    // Whose effects are for all that the screen shows, the world included.
    const PostVolume* VolumeOfOverlays() const;
    void AddEffects(const PostVolume& volume, RenderTexture* picture);
    // What the screen's world is drawn on before it goes there; null if that is the screen itself.
    RenderTexture* ScaledScreen(bool hasEffects);
    // Of pictures that get effects.
    TextureFormat EffectsFormat() const;

    std::vector<Camera*> _cameras;
    std::vector<CameraView*> _views;
    std::vector<Sun*> _suns;
    std::vector<PostVolume*> _postVolumes;
    // Disabled and destroyed ones are removed at the next drawing.
    std::vector<Ref<Renderer>> _renderers;
    std::unique_ptr<WorldPicture> _picture;
    std::unique_ptr<RenderTexture> _scaledScreen;
    std::unique_ptr<Bloom> _bloom;
    int64_t _drawnFrames = 0;
    Subscription _drawing;
    Subscription _finishing;
};

}
