/*
 * Turns addresses into loads. A request opens an asset step through the store and starts a Loading
 * on it, whose closing function takes the asset and builds the result, such as a copied object or
 * a scene. When the catalogue's downloads change, the store is told to forget.
 */
#include "engine/content/Content.h"

#include "engine/content/AssetStore.h"
#include "engine/content/LoadQueue.h"
#include "engine/content/Template.h"

namespace engine {

// Members are initialized in the order of their declaration, which matters here: the files keep a
// reference to the catalogue's map of downloads, and the store is given both the files and the
// catalogue.
Content::Content(std::string folder, std::string builtIn, std::unique_ptr<Catalogue> catalogue)
    : _catalogue(catalogue ? std::move(catalogue) : std::make_unique<LocalCatalogue>()),
      _files(_catalogue->Downloaded(), std::move(folder), std::move(builtIn)),
      _assets(std::make_unique<AssetStore>(_files, *_catalogue)),
      _loads(std::make_unique<LoadQueue>()),
      _downloadedChanged(_catalogue->DownloadedChanged.Subscribe([this] { _assets->Forget(); })) {}

Content::~Content() = default;

Loading<Ref<SceneObject>> Content::Instantiate(std::string_view address, Ref<SceneObject> parent) {
    return Instantiate(address, parent, [](Ref<SceneObject> source, Ref<SceneObject> below) {
        return SceneObject::Copy(source, below);
    });
}

Loading<Ref<SceneObject>> Content::Instantiate(std::string_view address, Ref<SceneObject> parent, Vector3 position,
                                               Quaternion rotation) {
    return Instantiate(address, parent, [=](Ref<SceneObject> source, Ref<SceneObject> below) {
        return SceneObject::Copy(source, below, position, rotation);
    });
}

Loading<Ref<SceneObject>> Content::Instantiate(std::string_view address, Ref<SceneObject> parent, CopyTemplate copy) {
    std::shared_ptr<AssetStep> asset = Open(AssetKind::Of<Template>(), address);
    // A Ref turns null when its object is destroyed. Without this flag a parent lost during the
    // load would look like no parent, and the copy would land in the active scene.
    bool hasParent = static_cast<bool>(parent);
    return Loading<Ref<SceneObject>>::Start(address, {asset}, [=, this] {
        Asset<Template> source = asset->Take<Template>();
        if (hasParent && !parent) throw DataError("the parent is gone");
        Ref<SceneObject> instance = copy(source->Root(), parent);
        RememberInstance(instance);
        return instance;
    });
}

void Content::RememberInstance(Ref<SceneObject> instance) {
    // Most instances are destroyed without being released here.
    if (_instances.size() >= _instancesToSweep) {
        std::erase_if(_instances, [](const Ref<SceneObject>& made) { return !made; });
        // Waiting for twice the survivors keeps the average cost of an insertion low. The first
        // call sets the limit to 100; if 40 of those 100 are still alive at the next sweep, the
        // limit becomes 180.
        _instancesToSweep = 2 * _instances.size() + 100;
    }
    _instances.insert(instance);
}

bool Content::ReleaseInstance(Ref<SceneObject> instance) {
    if (!instance) return false;
    bool made = _instances.erase(instance) > 0;
    instance->Destroy();
    return made;
}

Loading<Ref<Scene>> Content::LoadScene(std::string_view nameOrAddress, SceneMode mode) {
    std::string name(AssetName(nameOrAddress));
    std::string address(nameOrAddress);
    std::string ownAddress = "Scenes/" + address;
    bool isOwn = !_files.Find(ownAddress).empty();
    std::shared_ptr<AssetStep> asset = Open(AssetKind::Of<Template>(), isOwn ? ownAddress : address);
    return Loading<Ref<Scene>>::Start(address, {asset}, [=] {
        Asset<Template> source = asset->Take<Template>();
        // The template is taken first, so that a failure there leaves the current scenes standing.
        // Removal comes before Add, or it would take the new scene with it.
        if (mode == SceneMode::Single) Scenes::RemoveAll();
        Ref<Scene> scene = Scenes::Add(name, isOwn ? "" : address);
        scene->AddCopies(source->Roots().Objects());
        return scene;
    });
}

Loading<> Content::UnloadScene(Ref<Scene> scene) {
    return Loading<>::Start(scene ? scene->Name() : "", {}, [scene] { Scenes::Remove(scene); });
}

ContentFaults& Content::Faults() {
    return _loads->faults;
}

std::shared_ptr<AssetStep> Content::Open(const AssetKind& kind, std::string_view address) {
    return _assets->Open(kind, address);
}

}
