#include "engine/Engine.h"

#include "engine/sound/SoundDevice.h"

namespace engine {

Engine::Engine(const Settings& settings)
    : _pointerEvents(settings.makePointerEvents()),
      _preferences(settings.home.empty() ? std::string() : settings.home + "/preferences.json"),
      _content(settings.content, settings.resources),
      _fonts({_content.LoadNow<Font>("Font/NanumSquareR"), _content.LoadNow<Font>("Font/NanumBarunGothic")}),
      _sound(settings.silent ? nullptr : SoundDevice::Open()),
      _window(settings.title, settings.width, settings.height),
      _graphics(_window.OpenGraphics()) {}

}
