/*
 * Builds the engine's modules from one settings object. Members are built in the order of their
 * declaration, and some need earlier ones: the fonts are loaded through the content, and the
 * graphics device comes from the window.
 */
#include "engine/Engine.h"

#include "engine/content/RemoteCatalogue.h"
#include "engine/sound/SoundDevice.h"

namespace engine {

// Null without a base URL, which leaves the content without a remote source.
static std::unique_ptr<Catalogue> OpenCatalogue(const Engine::Settings& settings) {
    if (settings.webContent.empty()) return nullptr;
    return std::make_unique<RemoteCatalogue>(settings.webContent, settings.home + "/content");
}

Engine::Engine(const Settings& settings)
    : _preferences(settings.home.empty() ? std::string() : settings.home + "/preferences.json"),
      _content(settings.content, settings.resources, OpenCatalogue(settings)),
      _fonts({_content.LoadNow<Font>("Font/NanumSquareR"), _content.LoadNow<Font>("Font/NanumBarunGothic")}),
      _sound(settings.silent ? nullptr : SoundDevice::Open()),
      _window(settings.title, settings.width, settings.height),
      _graphics(_window.OpenGraphics()) {}

}
