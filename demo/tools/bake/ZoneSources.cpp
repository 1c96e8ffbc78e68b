/*
 * Finds out what a zone's bake is made from, where its results belong and whether those on disk
 * still fit. The constructor looks up the streaming address and the zones that use the scene, then
 * hashes the layout, the scene and the templates they lead to. RecordOf writes that hash down with
 * a checksum for each baked file, and FindStale later compares such a record with the present
 * sources and files.
 */
#include "demo/tools/bake/ZoneSources.h"

#include <set>
#include <stdexcept>

#include "client/core/util/ClientPathUtil.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/content/TemplateText.h"

namespace vanta {
namespace {

std::string ReadSource(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(path + " cannot be read");
    return *bytes;
}

// All files that a template leads to, with their contents.
class SourceList {
public:
    SourceList(const std::string& content, std::string except) : _content(content), _except(std::move(except)) {}

    void Add(const std::string& address) {
        std::string path = _content + "/" + address;
        // An address has a folder; most other words of templates do not, and need no look at the disk.
        if (address == _except || address.find('/') == address.npos || !Files::Exists(path)) return;
        // Noted before its words are followed, so templates that name each other do not recurse
        // for ever, and a file shared by many counts once.
        if (!_known.insert(address).second) return;
        std::string bytes = ReadSource(path);
        // The address is part of the text, so a renamed file changes the hash even with the same
        // contents.
        _text += address + Md5(bytes);
        // A zero byte marks contents that are not text: they count by their checksum but are not
        // searched for addresses.
        if (bytes.find('\0') != bytes.npos) return;
        for (const TemplateLine& line : ReadTemplateText(bytes, address)) {
            for (const TemplateWord& word : line.words) Add(word.value);
        }
    }
    const std::string& Text() const { return _text; }

private:
    // Borrowed, so the string must outlive the list.
    const std::string& _content;
    std::string _except;
    std::set<std::string> _known;
    std::string _text;
};

std::string FindStreamingAddress(const std::string& content, const std::string& scene) {
    for (const TemplateLine& line : ReadTemplateText(ReadSource(content + "/" + scene), scene)) {
        if (const std::string* address = line.FindValue("streamDataAssetPath")) return *address;
    }
    // Empty if the scene names no file; BakeZone then makes neither light nor streaming records.
    return {};
}

}

std::string ZoneSources::Zone::MeshAddress() const {
    // Mesh, rails and pictures go by meshName, areas and lattice by spawnerName. Zones with the
    // same meshName therefore share the former.
    return ClientPathUtil::GetPath_NavMesh(meshName);
}
std::string ZoneSources::Zone::RailAddress() const {
    return ClientPathUtil::GetPath_LinePath(meshName);
}
std::string ZoneSources::Zone::AreaAddress() const {
    return ClientPathUtil::GetPath_Areas(spawnerName);
}
std::string ZoneSources::Zone::LatticeAddress() const {
    return Format("Assets/ResourceBundles/Data/SpawnData/{0}_areaLattice.bytes", spawnerName);
}
std::string ZoneSources::Zone::PictureAddress() const {
    return Format("Art/Icon_RuntimeLoad/MapImage/Minimap/{0}.png", meshName);
}
std::string ZoneSources::Zone::MapAddress() const {
    return Format("Art/Icon_RuntimeLoad/MapImage/Zonemap/{0}.prefab", meshName);
}

ZoneSources::ZoneSources(const std::string& content, const ZoneLayout& layout)
    : _content(content), _streamingAddress(FindStreamingAddress(content, layout.scene)) {
    ReadZones(layout.scene);
    // The streaming file is left out because the bake itself writes it: counted as a source, it
    // would make its own record stale.
    SourceList sources(content, _streamingAddress);
    sources.Add(layout.scene);
    // The scene need not mention the props of the layout, so they are added on their own.
    for (const ZoneLayout::Prop& object : layout.objects) sources.Add(ZoneLayout::AddressOf(object.name));
    for (const ZoneLayout::Wood& wood : layout.woods) {
        for (const std::string& prop : wood.props) sources.Add(ZoneLayout::AddressOf(prop));
    }
    // Version is part of the hash, so changing it makes earlier records stale even if no source
    // has changed.
    std::string text = Format("{0}", Version) + Md5(ReadSource(layout.file)) + sources.Text();
    // Only the rows that concern this scene go in; changes to other zones of the table do not
    // force a bake.
    for (const Zone& zone : _zones) {
        text += Format(" {0} {1}", zone.meshName, zone.spawnerName);
        for (int32_t area : zone.areas) text += Format(" {0}", area);
    }
    _hash = ToHex(Md5(text));
}

std::string ZoneSources::LightAddress(size_t index) const {
    std::string_view name(_streamingAddress);
    // Cuts the name at its last underscore: a_b.bytes becomes a_light0.png for index 0. Without an
    // underscore the whole name is kept.
    return Format("{0}_light{1}.png", name.substr(0, name.rfind('_')), index);
}

void ZoneSources::ReadZones(const std::string& scene) {
    Json tables = Json::Parse(ReadSource(_content + "/Assets/ResourceBundles/Data/GameData/ZoneSettingData.json"));
    for (const Json& row : tables["ZoneSettingData"].Items()) {
        if (row["SceneName"].AsText() != scene) continue;
        Zone& zone = _zones.emplace_back();
        zone.id = row["Id"].AsInt();
        zone.meshName = row["NavMeshName"].AsText();
        zone.spawnerName = row["SpawnerName"].AsText();
        for (const Json& area : tables["AreaSettingData"].Items()) {
            if (area["ZoneId"].AsInt() == zone.id) zone.areas.push_back(area["AreaId"].AsInt());
        }
    }
    // FindStale relies on there being at least one zone.
    if (_zones.empty()) throw std::runtime_error("no zone of the table ZoneSettingData uses " + scene);
}

std::string ZoneSources::RecordOf(const std::map<std::string, std::string>& files) const {
    std::string record = _hash + "\n";
    // The map is sorted by address, so the same files give the same record.
    for (const auto& [address, bytes] : files) record += ToHex(Md5(bytes)) + " " + address + "\n";
    return record;
}

std::string ZoneSources::FindStale(const std::string& record) const {
    std::vector<std::string_view> lines = Split(record, "\n");
    // Once the sources differ, everything is out of date, and the first mesh is named for all of
    // it.
    if (lines.empty() || lines[0] != _hash) return _zones[0].MeshAddress();
    for (std::string_view line : lines) {
        size_t space = line.find(' ');
        // Skips the line with the hash and the empty rest after the last line break.
        if (space == line.npos) continue;
        // Split at the first space only, so an address may contain spaces itself.
        std::string address(line.substr(space + 1));
        std::optional<std::string> bytes = Files::Read(_content + "/" + address);
        if (!bytes || ToHex(Md5(*bytes)) != line.substr(0, space)) return address;
    }
    // Empty means that all files are present and unchanged.
    return {};
}

}
