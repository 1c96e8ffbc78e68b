#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace vanta {

struct ZoneLayout;

// What baking goes by, and where its files go; all this is known without loading the scene.
class ZoneSources {
public:
    // Raise it when the same sources give other files.
    static constexpr int Version = 3;

    // A row of the table of zones that uses the scene.
    struct Zone {
        int32_t id = 0;
        std::string meshName;
        std::string spawnerName;
        // The numbers of its areas.
        std::vector<int32_t> areas;

        // Of its files.
        std::string MeshAddress() const;
        std::string RailAddress() const;
        std::string AreaAddress() const;
        std::string LatticeAddress() const;
        std::string PictureAddress() const;
        std::string MapAddress() const;
    };

    // `content` is the folder of the content. Throws std::runtime_error or DataError for what cannot be read.
    ZoneSources(const std::string& content, const ZoneLayout& layout);

    const std::vector<Zone>& Zones() const { return _zones; }
    // As the scene names it.
    const std::string& StreamingAddress() const { return _streamingAddress; }
    // Of a light map, which lies beside it.
    std::string LightAddress(size_t index) const;
    // A text that tells what the files were baked from, and their hashes. They are given by address.
    std::string RecordOf(const std::map<std::string, std::string>& files) const;
    // The address of the first file that has changed since that text was written, or of the mesh if a source has; empty
    // if all is up to date.
    std::string FindStale(const std::string& record) const;

private:
    void ReadZones(const std::string& scene);

    std::string _content;
    std::vector<Zone> _zones;
    std::string _streamingAddress;
    // Of the layout and of all files that the scene and its props consist of.
    std::string _hash;
};

}
