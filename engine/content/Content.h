#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Module.h"
#include "engine/content/Asset.h"
#include "engine/content/Catalogue.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/KeyPrefixes.h"
#include "engine/content/Loading.h"
#include "engine/content/RenderSettings.h"
#include "engine/object/Scene.h"

namespace engine {

class AssetStore;
class ContentFaults;
class LoadQueue;

template <class T>
struct NamedAsset {
    std::string address;
    Asset<T> asset;

    std::string_view Name() const { return AssetName(address); }
};

enum class SceneMode { Single, Additive };

// Loads all assets, by address:
//
//     Content::Instance().Load<Picture>("Art/Gold.png").Then([this](Asset<Picture> picture) { ... });
//
// A callback never runs inside the requesting call. A load continues after its requester is destroyed, so the callback
// must check that its owner is alive. Loads of one address each get their callback, and share the asset.
class Content : public Module<Content> {
public:
    // The paths below `folder` are the addresses of the content; files that the catalogue has downloaded take
    // precedence, and an empty `folder` leaves only those. `builtIn` is what the program ships with, addressed with or
    // without extension; it is the fallback for addresses that the content lacks.
    Content(std::string folder, std::string builtIn, std::unique_ptr<Catalogue> catalogue = nullptr);
    ~Content();

    template <class T>
    Loading<Asset<T>> Load(std::string_view address);
    // Synchronous, for what the program ships with. Returns null, and logs nothing, when there is no such asset.
    template <class T>
    Asset<T> LoadNow(std::string_view address);
    // In the order of the addresses, without those that could not be loaded.
    template <class T>
    Loading<std::vector<NamedAsset<T>>> LoadAll(const std::vector<std::string>& addresses);
    // All content below a folder, which thereby serves as a label.
    template <class T>
    Loading<std::vector<NamedAsset<T>>> LoadFolder(std::string_view folder);

    // Copies the first object of a template into the active scene or below a parent, which must still exist when the
    // template has loaded. The copy has the template's own transform,
    Loading<Ref<SceneObject>> Instantiate(std::string_view address, Ref<SceneObject> parent = {});
    // or the given world position and rotation.
    Loading<Ref<SceneObject>> Instantiate(std::string_view address, Ref<SceneObject> parent, Vector3 position,
                                          Quaternion rotation);
    // Destroys the object; true when Instantiate created it.
    bool ReleaseInstance(Ref<SceneObject> instance);

    // The program's own scenes are loaded by name, "01Login"; they are under "Scenes/". Others are loaded by address.
    // When the load ends, the scene's objects exist and have been created. A single scene replaces all others.
    Loading<Ref<Scene>> LoadScene(std::string_view nameOrAddress, SceneMode mode = SceneMode::Single);
    Loading<> UnloadScene(Ref<Scene> scene);

    // Whether there is such a file, sound or not.
    bool Has(std::string_view address) const { return !_files.Find(address).empty(); }
    // The path of what the program ships with, whatever the content has at that address. Empty if there is none.
    std::string FindBuiltIn(std::string_view address) const { return _files.FindBuiltIn(address); }

    Catalogue& GetCatalogue() { return *_catalogue; }
    ContentFaults& Faults();

private:
    using CopyTemplate = std::function<Ref<SceneObject>(Ref<SceneObject> source, Ref<SceneObject> parent)>;

    std::shared_ptr<AssetStep> Open(const AssetKind& kind, std::string_view address);
    Loading<Ref<SceneObject>> Instantiate(std::string_view address, Ref<SceneObject> parent, CopyTemplate copy);
    void RememberInstance(Ref<SceneObject> instance);

    std::unique_ptr<Catalogue> _catalogue;
    ContentFiles _files;
    std::unique_ptr<AssetStore> _assets;
    std::unique_ptr<LoadQueue> _loads;
    Subscription _downloadedChanged;
    KeyPrefixes _keyPrefixes;
    RenderSettings _renderSettings;
    std::unordered_set<Ref<SceneObject>> _instances;
    size_t _instancesToSweep = 0;
};

template <class T>
Loading<Asset<T>> Content::Load(std::string_view address) {
    std::shared_ptr<AssetStep> asset = Open(AssetKind::Of<T>(), address);
    return Loading<Asset<T>>::Start(address, {asset}, [asset] { return asset->template Take<T>(); });
}

template <class T>
Asset<T> Content::LoadNow(std::string_view address) {
    return Has(address) ? Load<T>(address).Wait() : nullptr;
}

template <class T>
Loading<std::vector<NamedAsset<T>>> Content::LoadAll(const std::vector<std::string>& addresses) {
    std::vector<std::shared_ptr<AssetStep>> assets;
    for (const std::string& address : addresses) assets.push_back(Open(AssetKind::Of<T>(), address));
    auto collect = [addresses, assets] {
        std::vector<NamedAsset<T>> loaded;
        for (size_t i = 0; i < assets.size(); ++i) {
            if (Asset<T> asset = assets[i]->template Get<T>()) loaded.push_back({addresses[i], asset});
        }
        return loaded;
    };
    std::string_view first = addresses.empty() ? std::string_view() : addresses.front();
    return Loading<std::vector<NamedAsset<T>>>::Start(first, LoadSteps(assets.begin(), assets.end()), collect);
}

template <class T>
Loading<std::vector<NamedAsset<T>>> Content::LoadFolder(std::string_view folder) {
    return LoadAll<T>(_files.List(folder));
}

}
