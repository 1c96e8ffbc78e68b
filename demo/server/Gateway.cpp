/*
 * Tells a client where the game server is and serves it the content files. The constructor lists
 * the content folder once and builds from it the catalogue's text and a map from URL path to file,
 * which Answer then looks things up in. The web server calls Answer on the network's thread, so
 * the lock guards these members and the interference.
 */
#include "demo/server/Gateway.h"

#include "client/Namespace.h"
#include "demo/server/DemoServer.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/content/CatalogueIndex.h"

namespace vanta::demo {
namespace {

constexpr int Revision = 1;
constexpr int Patch = 1;
constexpr std::string_view PatchFolder = "Live/Android/1/";
constexpr std::string_view TitleMovie = "Live/Video/VantaTitle_F";
constexpr const char* TitleMovieFile = "demo/data/movies/VantaTitle_F.mp4";

std::string PageOf(const std::optional<std::string>& body) {
    return body ? Page("200 OK", *body) : Page("404 Not Found", "");
}

}

Gateway::Gateway(Network& network, int port, int gamePort, const std::string& content)
    : _gamePort(gamePort),
      _web(network, port, [this](const std::string& path, const std::string&) { return Answer(path); }) {
    CatalogueIndex index = CatalogueIndex::OfFolder(content);
    std::lock_guard lock(_lock);
    _catalogue = index.ToText();
    for (const auto& [key, package] : index.Packages()) {
        for (const CatalogueFile& file : package) _files[ToUrlPath(file.address)] = content + "/" + file.address;
    }
}

void Gateway::Interfere(Interference interference) {
    std::lock_guard lock(_lock);
    _interference = std::move(interference);
}

// The content lies in the folder of the patch and, for a client that was told of none, above it as well.
std::string Gateway::Answer(const std::string& path) {
    std::lock_guard lock(_lock);
    // The interference runs with the lock held, so it must not call Interfere itself.
    if (std::optional<std::string> other = _interference ? _interference(path) : std::nullopt) return *other;
    if (path.starts_with("/api/Gateway/Version?")) return PageOf(Launch());

    constexpr std::string_view Root = "/content/";
    if (!path.starts_with(Root)) return PageOf({});
    // A doubled slash would spoil the prefix test and the lookup below: "Live/Android/1//x" has to
    // become "Live/Android/1/x" to end up as "x".
    std::string name = ReplaceAll(path.substr(Root.size()), "//", "/");
    if (name.starts_with(TitleMovie)) {
        std::optional<std::string> movie = Files::Read(TitleMovieFile);
        return PageOf(movie && name.ends_with(".md5") ? Md5(*movie) : movie);
    }
    if (name.starts_with(PatchFolder)) name.erase(0, PatchFolder.size());
    if (name == CatalogueIndex::FileName) return PageOf(_catalogue);
    // Only names from the catalogue reach the disk, and a file that has gone since the start gives
    // a 404.
    return PageOf(_files.contains(name) ? Files::Read(_files.at(name)) : std::nullopt);
}

// The launch data goes into "items" as a string of JSON, not as a nested object, so it has to be
// parsed a second time.
std::string Gateway::Launch() const {
    Json launch = Json::Object{{"productType", "Live"},
                               {"buildTargetType", "Android"},
                               {"revision", Revision},
                               {"patchVersion", Patch},
                               {"ip", DemoServer::Address},
                               {"port", _gamePort},
                               {"contentsBaseURL", ContentAddress() + "/"}};
    return Json(Json::Object{{"success", true}, {"resultInfo", Json::Object()}, {"items", launch.ToText()}}).ToText();
}

}
