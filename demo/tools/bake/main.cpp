// Bakes the files of the zones from their scenes and layouts.

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "client/features/worldmap/MapValues.h"
#include "demo/tools/Complaints.h"
#include "demo/tools/MapDrawing.h"
#include "demo/tools/bake/MapPicture.h"
#include "demo/tools/bake/ZoneBaking.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "demo/tools/bake/ZoneSources.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/object/ObjectRun.h"

using namespace vanta;

namespace {

// Both paths are relative, so the tool has to run from the folder that holds demo.
const std::string Layouts = "demo/zones";
const std::string ContentFolder = "demo/content";

std::string LayoutFile(const std::string& zone) {
    return Format("{0}/{1}.txt", Layouts, zone);
}
std::string RecordFile(const std::string& zone) {
    return Format("{0}/{1}.baked", Layouts, zone);
}

struct BakeOptions {
    std::vector<std::string> zones;
    bool check = false;
    // Empty means that no picture of the mesh is asked for.
    std::string picture;
};

ZoneLayout ReadLayout(const std::string& zone) {
    std::string file = LayoutFile(zone);
    std::optional<std::string> text = Files::ReadText(file);
    if (!text) throw std::runtime_error("there is no zone " + zone);
    return ZoneLayout::Read(*text, file);
}

std::string ReadRecord(const std::string& zone) {
    // A zone that was never baked has no record. It reads as an empty text, so CheckZone needs no
    // case for it.
    return Files::ReadText(RecordFile(zone)).value_or("");
}

// A stale zone is logged, not thrown, so the zones after it are still checked.
void CheckZone(const std::string& zone) {
    std::string stale = ZoneSources(ContentFolder, ReadLayout(zone)).FindStale(ReadRecord(zone));
    if (!stale.empty()) Log::Error(Format("{0} is out of date: run demo/bake {1}", stale, zone));
}

void Write(const std::string& path, const std::string& bytes) {
    size_t folder = path.rfind('/');
    // The folder comes first, and if it fails the file is not tried.
    if (!Files::CreateFolder(path.substr(0, folder)) || !Files::Replace(path, bytes)) {
        throw std::runtime_error(path + " cannot be written");
    }
}

// The template of the zone's map, by which the world map places things on the picture, which is a square.
std::string MapTemplate(const ZoneSources::Zone& zone, const NavMeshFile& mesh) {
    // mapSizeX stands for both sides because the picture is square. A size of 25 with offsets -10
    // and 40 gives the centre 2.5,52.5; as floats the halves are kept.
    auto side = static_cast<float>(mesh.mapSizeX);
    return Format("{0} ZoneMapPositionValue mapImage={1} scale={2} mapCenter={3},{4}\n", zone.meshName,
                  zone.PictureAddress(), ZoneMapPositionValue::Width / side,
                  static_cast<float>(mesh.mapOffsetX) + side / 2, static_cast<float>(mesh.mapOffsetY) + side / 2);
}

// Gathers all files in memory and writes them to the content only when nothing has complained, so
// a failed bake leaves the content as it was.
void Bake(const std::string& zone, const BakeOptions& options, SteppedRun& run) {
    Complaints complaints;
    ZoneLayout layout = ReadLayout(zone);
    ZoneSources sources(ContentFolder, layout);
    BakedZone baked = BakeZone(layout, sources);
    Picture picture = TakeMapPicture(run, baked.mesh);
    // Encoded before MapDrawing draws the mesh on the same picture; otherwise the map in the game
    // would show the mesh too.
    std::string map = picture.ToPng();
    // Zones that share the scene get the same picture, each at its own address, with a template
    // that has its own name.
    for (const ZoneSources::Zone& user : sources.Zones()) {
        baked.files[user.PictureAddress()] = map;
        baked.files[user.MapAddress()] = MapTemplate(user, baked.mesh);
    }
    // Written before the complaints are looked at, so the drawing is there to look at even when
    // the bake then fails.
    if (!options.picture.empty()) {
        MapDrawing(picture, baked.mesh).DrawMesh(baked.mesh);
        Write(options.picture, picture.ToPng());
    }
    Log::Deliver();
    if (complaints.ExitCode() != 0) throw std::runtime_error(zone + " has not been baked");
    for (const auto& [address, bytes] : baked.files) Write(Format("{0}/{1}", ContentFolder, address), bytes);
    // The record goes last. If a write before it throws, the old record stays and does not vouch
    // for files that were never written.
    Write(RecordFile(zone), sources.RecordOf(baked.files));
    std::printf("%s: %zu triangles\n", zone.c_str(), baked.mesh.nodes.size());
}

}

int main(int count, char** arguments) try {
    BakeOptions options;
    CommandLine line("bake", "Bakes the files of zones from their scenes and layouts.");
    line.Add("--check", "only tells which files are out of date", options.check);
    line.Add("--picture FILE.png", "also writes the mesh drawn over the zone", options.picture);
    line.Add("[ZONE...]", "their names below demo/zones; all of them by default", options.zones);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    if (options.zones.empty()) {
        for (const std::string& file : Files::List(Layouts)) {
            // The records lie in the same folder and end with .baked, so they are passed over.
            if (file.ends_with(".txt")) options.zones.emplace_back(AssetName(file));
        }
    }
    if (!options.picture.empty() && options.zones.size() != 1) {
        throw std::runtime_error("--picture is for one zone: name it");
    }
    Complaints complaints;
    // Checking needs no picture, so it returns before an engine is made.
    if (options.check) {
        for (const std::string& zone : options.zones) CheckZone(zone);
        return complaints.ExitCode();
    }
    // Has to be set before the engine starts. The 0 keeps a driver that the environment already
    // names.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "Bake", .width = 64, .height = 64, .silent = true});
    SteppedRun run;
    for (const std::string& zone : options.zones) Bake(zone, options, run);
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
