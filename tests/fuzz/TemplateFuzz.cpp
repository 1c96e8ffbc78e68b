/*
 * Reads any bytes as a template, copies its objects into a world that lasts for the whole run, and
 * lets that world step. Whatever the template refers to is decoded from the same bytes, so one
 * input reaches the readers of other assets too. The sound inputs are the sample's files and
 * templates generated from the fields of every component kind.
 */
#include <map>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/ObjectRun.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/text/FallbackFonts.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/world/Camera.h"
#include "engine/world/WorldDrawing.h"
#include "tests/fuzz/Fuzzing.h"

using namespace engine;

namespace {

// Whatever a template refers to has the same bytes.
class SameBytes final : public AssetLinks {
public:
    explicit SameBytes(std::string_view bytes) : _bytes(bytes) {}

    // Decodes each kind at most once per depth, whatever the address. The template itself is read
    // at depth 0 and what it refers to at depth 1; links from there get null. This ends circles,
    // such as a template that refers to itself.
    std::shared_ptr<void> Get(const AssetKind& kind, std::string_view address) override {
        if (_depth == 2) return nullptr;
        auto [asset, isNew] = _assets[_depth].try_emplace(&kind);
        // A new entry is null and stays so when decoding or linking fails, so a refused kind is
        // not tried again at this depth.
        if (!isNew) return asset->second;
        ++_depth;
        try {
            std::shared_ptr<void> read = kind.decode(_bytes, std::string(address));
            kind.link(read.get(), *this);
            // Kept only after linking, so an asset whose links were refused is not handed out.
            asset->second = read;
        } catch (const DataError&) {
        }
        // Also reached after a DataError, which is caught above. Otherwise later requests would
        // count as deeper than they are and soon get null.
        --_depth;
        return asset->second;
    }
    // When this throws while an asset is being linked, the Get that links it catches the error and
    // returns null for that asset as well.
    std::shared_ptr<void> Require(const AssetKind& kind, std::string_view address) override {
        if (std::shared_ptr<void> asset = Get(kind, address)) return asset;
        throw DataError("there is none");
    }
    bool Waiting() const override { return false; }

private:
    std::string _bytes;
    // Those that are referred to, and those that they refer to.
    std::map<const AssetKind*, std::shared_ptr<void>> _assets[2];
    int _depth = 0;
};

struct World {
    Content content{"", "client/resources"};
    // Members are made in the order they are declared, so the content must stand above the fonts
    // that load from it.
    FallbackFonts fonts{{content.LoadNow<Font>("Font/NanumSquareR")}};
    Device device;
    Input input;
    PointerEvents pointers;
    Physics physics;
    Motion motion;
    Sound sound;
    CountingDevice graphics;
    WorldDrawing drawing;
    Interface interface;
    SteppedRun run;
    Ref<Camera> camera = SceneObject::Create("camera")->Add<Camera>();
    Ref<ScreenCanvas> screen = SceneObject::Create("screen")->Add<ScreenCanvas>();
};

}

// Elements with the same component: a usual one, one that stands elsewhere, and one with this number in all fields.
static std::string Filled(const ComponentKind& kind, const std::string& number) {
    std::string element = "\n  element " + kind.Name();
    std::string text = "window" + element + element + " position=" + number + ",0," + number + element;
    for (const std::unique_ptr<Field>& field : kind.Fields()) {
        std::string value = number;
        // Writes each field with one to four parts, without asking how many it takes. For -3 and a
        // field named size this gives size=-3, size=-3,-3 and so on up to four.
        for (int parts = 1; parts <= 4; ++parts, value += "," + number) text += " " + field->Name() + "=" + value;
    }
    return text;
}

std::vector<std::string> vanta::SoundInputs() {
    std::vector<std::string> inputs;
    for (const ComponentKind* kind : ComponentKind::All()) {
        // A fraction, a negative number, one that still fits in 32 bits, and one beyond the range
        // of 64-bit integers.
        for (const char* number : {"0.1", "-3", "1000000000", "1e20"}) inputs.push_back(Filled(*kind, number));
    }
    for (const char* extension : {".prefab", ".frame", ".scene", ".anim", ".mat", ".timeline"}) {
        std::vector<std::string> files = SampleFiles(extension);
        inputs.insert(inputs.end(), files.begin(), files.end());
    }
    return inputs;
}

void vanta::ReadInput(std::string_view bytes) {
    static World world;
    Log::PrintFrom(LogKind::Exception);
    // Made anew for each input, since what it remembers belongs to these bytes.
    std::shared_ptr<void> read = SameBytes(bytes).Get(AssetKind::Of<Template>(), "Window.prefab");
    if (!read) return;
    Ref<SceneObject> object = SceneObject::Copy(static_cast<Template*>(read.get())->Root(), &world.screen->Object());
    world.run.Step();
    // Looks straight down from a height of 9 between the two steps, while the copied objects are
    // in the world.
    world.physics.AllHits({{0, 9, 0}, {0, -1, 0}});
    world.run.Step();
    // The world is kept for the next input, so the copy must go, or objects would pile up and one
    // input would affect another.
    if (object) object->Destroy();
}
