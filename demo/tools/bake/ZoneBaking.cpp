/*
 * Runs the bake of a zone from the loaded scene to the bytes of its files. The props are placed
 * first, the navigation mesh is made from the colliders that then stand in the scene, and light,
 * streaming records and rails follow. The results are collected by address in BakedZone; nothing
 * is written to disk here.
 */
#include "demo/tools/bake/ZoneBaking.h"

#include <stdexcept>

#include "demo/tools/bake/GroundCells.h"
#include "demo/tools/bake/GroundMesh.h"
#include "demo/tools/bake/LightBaking.h"
#include "demo/tools/bake/Props.h"
#include "demo/tools/bake/ZoneFiles.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "demo/tools/bake/ZoneSources.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

constexpr const char* Creator = "demo/bake";

template <class File>
std::string ToBytes(const File& file) {
    ByteWriter writer;
    WriteBinary(writer, file);
    return writer.Take();
}

}

BakedZone BakeZone(const ZoneLayout& layout, const ZoneSources& sources) {
    if (!Content::Instance().LoadScene(layout.scene).Wait()) {
        throw std::runtime_error(layout.scene + " cannot be loaded");
    }
    std::vector<PlacedProp> props = PlaceProps(layout);
    // Reads the colliders as they are at this moment, so the props have to stand in the scene
    // already.
    GroundCells cells(SolidTriangles::OfScene(), layout);
    BakedZone baked;
    baked.mesh = MakeNavMesh(GroundMesh::Of(cells), cells, layout);
    baked.mesh.creator = Creator;
    if (!sources.StreamingAddress().empty()) {
        BakedLight light = BakeLight(props);
        StreamingData streaming = MakeStreaming(props, light);
        for (size_t i = 0; i < light.maps.size(); ++i) {
            // Keeps the order of light.maps, because the records refer to a map by its index.
            streaming.lightmaps.push_back(sources.LightAddress(i));
            baked.files[streaming.lightmaps.back()] = light.maps[i].ToPng();
        }
        streaming.productor = Creator;
        streaming.representName = AssetName(layout.scene);
        // Turned into bytes only now that the light maps and names are filled in; later changes to
        // streaming would be lost.
        baked.files[sources.StreamingAddress()] = ToBytes(streaming);
    } else if (!props.empty()) {
        Log::Warning(layout.scene + " has no ZoneStreaming that names a file for its props");
    }
    // Needs the finished mesh. Made once for all zones, so faults of the rails are also reported
    // only once.
    std::string rails = ToBytes(MakeRails(baked.mesh, layout));
    for (const ZoneSources::Zone& zone : sources.Zones()) {
        // The zones share mesh and rails and differ in their areas, from which the lattice is made
        // too.
        AreaFile areas = MakeAreas(layout, zone.areas);
        ByteWriter lattice;
        MakeLattice(areas, cells.Square()).Write(lattice);
        baked.files[zone.MeshAddress()] = ToBytes(baked.mesh);
        baked.files[zone.RailAddress()] = rails;
        baked.files[zone.AreaAddress()] = ToBytes(areas);
        baked.files[zone.LatticeAddress()] = lattice.Take();
    }
    return baked;
}

}
