/*
 * Reads the text of a zone's layout into lists of entries, and tells from its regions and levels
 * what the ground is at a place. ZoneLayout::Read nests the lines and finds a reader by the key of
 * each section. ReadSection then makes an entry of each line below it, whose values the Read
 * overload for that type takes through a LayoutLine. Faults are reported with their line and
 * reading goes on, so one pass shows as many as possible.
 */
#include "demo/tools/bake/ZoneLayout.h"

#include <functional>
#include <map>

#include "client/navigation/AreaFile.h"
#include "client/navigation/Permissions.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/content/TemplateText.h"
#include "engine/object/FieldValue.h"

namespace vanta {
namespace {

// Permissions have a bit for each.
constexpr uint32_t LargestGate = PermissionBits - 1;

// Takes the values of one line.
class LayoutLine {
public:
    LayoutLine(const std::string& file, const TemplateLine& line) : _file(file), _line(line) {
        for (const TemplateWord& word : line.words) {
            // Reported once here; Take and CheckNames skip such words.
            if (!word.isValue) Complain(word.name + " has no value");
        }
    }

    // False if the line does not have it.
    template <class T>
    bool Take(std::string_view name, T& value) {
        bool isFound = false;
        for (const TemplateWord& word : _line.words) {
            if (!word.isValue || word.name != name) continue;
            isFound = true;
            // An unreadable value still counts as found, so Require does not also call it missing.
            if (!ReadFieldValue(word.value, value)) ReportTemplate(_file, _line.number, word);
        }
        // Noted even if the line lacks it: the names that were asked for are the ones that
        // CheckNames accepts.
        _known.emplace_back(name);
        return isFound;
    }
    template <class T>
    void Require(std::string_view name, T& value) {
        if (!Take(name, value)) Complain(Format("{0}= is missing", name));
    }
    template <class T>
    void TakeNumber(std::string_view name, T& value, uint32_t most) {
        // Read at full width, so that a number too large for T is noticed before the cast. In 16
        // bits, 70000 would turn into 4464.
        uint32_t number = value;
        Require(name, number);
        // The value stays as it was when the number is too large.
        if (number > most) return Complain(Format("{0} goes up to {1}", name, most));
        value = static_cast<T>(number);
    }
    bool TakeFigure(Figure& figure) {
        // Without a shape the rest is not asked for, so CheckNames reports a stray size= as
        // unknown.
        if (!Take("shape", figure.type)) return false;
        Take("position", figure.center);
        // A polygon is given by its points alone. Its size or rotation is not taken and is
        // therefore reported.
        if (figure.type == FigureType::Polymesh) {
            Require("points", figure.Pointers);
            if (figure.Pointers.size() < 3) Complain("a polygon has three points or more");
            return true;
        }
        Require("size", figure.scale);
        Take("rotation", figure.rotation);
        return true;
    }
    void RequireFigure(Figure& figure) {
        if (!TakeFigure(figure)) Complain("shape= is missing");
    }

    // After the last value was taken.
    void CheckNames() const {
        // Relies on the names that Take has gathered; called earlier, it would report good ones.
        for (const TemplateWord& word : _line.words) {
            if (word.isValue && !Contains(_known, word.name)) Complain(word.name + " is not known here");
        }
    }
    void Complain(std::string_view problem) const { ReportTemplate(_file, _line.number, problem); }

private:
    // Both are borrowed and must outlive this object, which lives no longer than the reading of
    // its line.
    const std::string& _file;
    const TemplateLine& _line;
    std::vector<std::string> _known;
};

void Read(LayoutLine& line, ZoneLayout::Prop& prop) {
    line.Require("position", prop.position);
    line.Take("rotation", prop.rotation);
    line.Take("scale", prop.scale);
}

void Read(LayoutLine& line, ZoneLayout::Wood& wood) {
    line.RequireFigure(wood.figure);
    line.Require("props", wood.props);
    line.Take("spacing", wood.spacing);
    if (wood.spacing < 0.5f) line.Complain("trees stand half a unit apart at least");
    // A spacing of 0.2 is reported and then raised to 0.5, so the bake can go on with it.
    wood.spacing = std::max(wood.spacing, 0.5f);
}

void Read(LayoutLine& line, ZoneLayout::Area& area) {
    line.RequireFigure(area.figure);
    line.TakeNumber("area", area.number, AreaIndex::MaxArea);
}

void Read(LayoutLine& line, ZoneLayout::Region& region) {
    line.RequireFigure(region.figure);
    line.TakeNumber("region", region.number, NodeFlags::MaxArea);
    line.TakeNumber("gate", region.gate, LargestGate);
    if (region.number < 2) line.Complain("regions count from 2 on; 1 is what is in none of them");
}

void Read(LayoutLine& line, ZoneLayout::Level& level) {
    Figure figure;
    // Set only if the line has a shape; left empty, the level holds everywhere in GroundAt.
    if (line.TakeFigure(figure)) level.figure = figure;
    line.TakeNumber("topography", level.topography, NodeFlags::topographySlope);
    float below = 0;
    // Goes through a local number so that an absent limit stays apart from a limit of 0.
    if (line.Take("below", below)) level.below = below;
}

void Read(LayoutLine& line, ZoneLayout::Rail& rail) {
    line.Require("points", rail.points);
    // With fewer points there is no stretch between two of them, and the rail adds no lines to the
    // network.
    if (rail.points.size() < 2) line.Complain("a rail has two points or more");
}

template <class T>
void ReadSection(const std::string& file, const TemplateNode& section, std::vector<T>& entries) {
    for (const TemplateNode& node : section.children) {
        T entry;
        // Name and line are kept in the entry so that Complain can still point to it long after
        // the text was read.
        entry.name = node.line.key;
        entry.line = node.line.number;
        LayoutLine line(file, node.line);
        // The type of the entry picks the overload. It has to run before CheckNames, which needs
        // the names it asks for.
        Read(line, entry);
        line.CheckNames();
        entries.push_back(std::move(entry));
    }
}

}

ZoneLayout ZoneLayout::Read(std::string_view text, const std::string& file) {
    ZoneLayout layout;
    layout.file = file;
    using Reader = std::function<void(const TemplateNode&)>;
    // Makes a reader that appends to one list of the layout. A section that occurs twice thus adds
    // to the same list. The readers hold references to layout and must not outlive it.
    auto into = [&](auto& entries) {
        return Reader([&](const TemplateNode& section) { ReadSection(file, section, entries); });
    };
    const std::map<std::string, Reader, std::less<>> sections{{"objects", into(layout.objects)},
                                                              {"woods", into(layout.woods)},
                                                              {"areas", into(layout.areas)},
                                                              {"regions", into(layout.regions)},
                                                              {"levels", into(layout.levels)},
                                                              {"rails", into(layout.rails)},
                                                              {"zone", [&](const TemplateNode& section) {
                                                                   // The scene stands on the line of the section
                                                                   // itself, not on one below it.
                                                                   LayoutLine line(file, section.line);
                                                                   line.Require("scene", layout.scene);
                                                                   line.CheckNames();
                                                               }}};
    for (const TemplateNode& section : NestLines(ReadTemplateText(text, file))) {
        auto found = sections.find(section.line.key);
        if (found == sections.end()) {
            ReportTemplate(file, section.line.number, Format("there is no section {0}", section.line.key));
        } else {
            found->second(section);
        }
    }
    // There may be no zone section to point to, so the first line is named.
    if (layout.scene.empty()) ReportTemplate(file, 1, "the zone has no scene");
    return layout;
}

std::string ZoneLayout::AddressOf(std::string_view prop) {
    return Format("Zone/Prop/{0}.prefab", prop);
}

NodeFlags ZoneLayout::GroundAt(Vector2 point, float height) const {
    NodeFlags ground;
    // The first region that contains the point wins, so where regions overlap, the one written
    // earlier in the file counts. Outside all of them the defaults of NodeFlags remain.
    for (const Region& region : regions) {
        if (!region.figure.IsInFigure(point)) continue;
        ground.area = region.number;
        ground.gateTrigger = region.gate;
        break;
    }
    // Chosen independently of the region, again by the first match. A level with neither figure
    // nor limit matches everything and hides those after it, so it belongs at the end.
    for (const Level& level : levels) {
        if (level.figure && !level.figure->IsInFigure(point)) continue;
        // With a limit of 2, ground at 1.9 belongs to the level and ground at 2 does not.
        if (level.below && height >= *level.below) continue;
        ground.topography = level.topography;
        break;
    }
    return ground;
}

void ZoneLayout::Complain(const Entry& entry, std::string_view problem) const {
    ReportTemplate(file, entry.line, Format("{0}: {1}", entry.name, problem));
}

}
