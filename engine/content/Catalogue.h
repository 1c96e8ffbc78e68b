#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/content/Loading.h"

namespace engine {

// What content there is to download, and the way to bring it to this machine.
class Catalogue {
public:
    virtual ~Catalogue() = default;

    // Once, before anything else is asked.
    virtual Loading<> Initialize() = 0;
    // Names the parts of the catalogue that have become newer.
    virtual Loading<std::vector<std::string>> CheckForUpdates() = 0;
    virtual Loading<> Update(const std::vector<std::string>& parts) = 0;

    // The packages in which content comes.
    virtual std::vector<std::string> Keys() const = 0;
    // How many bytes of these packages are not on this machine yet.
    virtual Loading<int64_t> DownloadSize(const std::vector<std::string>& keys) = 0;
    // Its progress tells the bytes.
    virtual Loading<> Download(const std::string& key) = 0;

    // Turns an address of the catalogue into the one to fetch from. None: the catalogue's own addresses hold.
    std::function<std::string(const std::string& address)> transformAddress;
};

// Where all content lies on this machine already.
class LocalCatalogue final : public Catalogue {
public:
    Loading<> Initialize() override { return Nothing("catalogue/initialize"); }
    Loading<std::vector<std::string>> CheckForUpdates() override {
        return Loading<std::vector<std::string>>::Start("catalogue/check", {},
                                                        [] { return std::vector<std::string>(); });
    }
    Loading<> Update(const std::vector<std::string>&) override { return Nothing("catalogue/update"); }

    std::vector<std::string> Keys() const override { return {}; }
    Loading<int64_t> DownloadSize(const std::vector<std::string>&) override { return Nothing("catalogue/size"); }
    Loading<> Download(const std::string& key) override { return Nothing("catalogue/download/" + key); }

private:
    static Loading<int64_t> Nothing(const std::string& request) {
        return Loading<int64_t>::Start(request, {}, [] { return 0; });
    }
};

}
