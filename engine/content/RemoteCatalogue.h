#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/content/Catalogue.h"
#include "engine/content/CatalogueIndex.h"
#include "engine/content/DownloadStore.h"

namespace engine {

class PackageDownload;

// Content that is downloaded from a web folder, which a CatalogueIndex describes.
class RemoteCatalogue final : public Catalogue {
public:
    // `folder` is the catalogue's local folder.
    RemoteCatalogue(std::string webFolder, std::string folder);

    Loading<> Initialize() override;
    Loading<std::vector<std::string>> CheckForUpdates() override;
    Loading<> Update(const std::vector<std::string>& keys) override;

    std::vector<std::string> Keys() const override;
    Loading<int64_t> DownloadSize(const std::vector<std::string>& keys) override;
    Loading<> Download(const std::string& key) override;
    Loading<> Repair(const std::string& address) override;

private:
    // `then` runs when all files have arrived.
    Loading<> Fetch(const std::string& request, const std::string& indexAddress, CataloguePackage files,
                    std::function<void()> then);
    std::string IndexAddress() const;
    std::vector<std::string> ChangedOnServer() const;
    CataloguePackage Missing(const std::vector<std::string>& keys) const;
    void InstallIfComplete(const std::string& key);
    void UseInstalled();
    void DeleteOutdated() const;

    const std::string _webFolder;
    const std::string _installedPath;
    const DownloadStore _store;
    // The index that the last check found, the part of it that Update has adopted, and the part of that in use.
    CatalogueIndex _onServer;
    CatalogueIndex _wanted;
    CatalogueIndex _installed;
    // The URL of the last check. `transformAddress` may be gone by the time of a repair.
    std::string _checkedAddress;
    std::weak_ptr<PackageDownload> _lastDownload;
};

}
