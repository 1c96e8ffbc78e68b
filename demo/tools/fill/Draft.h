/*
 * Works out which of the wanted keys a template lacks and returns its text with a line for each of
 * them. WithKeys gathers the keys that are there, following frames and used templates, makes a
 * line for each missing key by its kind, and puts the lines into the grid. It only reads files;
 * writing the result is left to the caller.
 */
#pragma once

#include <algorithm>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/FrameExpansion.h"
#include "engine/content/KeyPrefixes.h"

namespace engine {

// Adds elements to the text of a template. They stand in a grid, and the tests fail until somebody has arranged them
// and removed it.
class Draft {
public:
    static constexpr std::string_view GridKey = "obj_draft";

    // Skips the keys that the template has, also through frames and other templates. Needs the key prefixes.
    static std::string WithKeys(std::string text, const std::string& path, const std::vector<std::string>& keys) {
        // Lines are appended at the end and counted by their line breaks, so the last one needs
        // its break too.
        if (!text.ends_with('\n')) text += '\n';
        std::set<std::string> present;
        std::set<std::string> visited;
        CollectKeys(text, path, present, visited);
        std::vector<std::string> lines;
        for (const std::string& key : keys) {
            // Inserting also marks the key as present, so a key that is asked for twice is added
            // once.
            if (present.insert(key).second) lines.push_back(LineFor(key));
        }
        // If nothing is missing, no grid is made.
        return lines.empty() ? text : WithLinesInGrid(std::move(text), path, lines);
    }

private:
    static std::optional<std::string> Read(const std::string& address) {
        const DownloadedFiles none;
        std::string path = ContentFiles(none, "demo/content", "client/resources").Find(address);
        // No path means no such file, which is an empty result and not an error.
        return path.empty() ? std::nullopt : Files::ReadText(path);
    }

    static Asset<TemplateFrame> ReadFrame(const std::string& address) {
        std::optional<std::string> text = Read(address);
        return text ? TemplateFrame::Decode(*text, address) : nullptr;
    }

    // Goes down into each used template once. `visited` keeps templates that use each other from
    // recursing forever, and one that cannot be read counts as empty.
    static void CollectKeys(std::string_view text, const std::string& address, std::set<std::string>& keys,
                            std::set<std::string>& visited) {
        for (const TemplateLine& line : ExpandFrames(ReadTemplateText(text, address), address, ReadFrame)) {
            keys.insert(line.key);
            const std::string* used = line.FindValue(TemplateLine::Use);
            // The order matters: an address gets into `visited` only after it is known to be a
            // template and not a .glb model.
            if (!used || used->ends_with(".glb") || !visited.insert(*used).second) continue;
            CollectKeys(Read(*used).value_or(""), *used, keys, visited);
        }
    }

    static std::string LineFor(std::string_view key) {
        // {0} is the key, {1} the part of it that tells it from the others.
        constexpr std::pair<std::string_view, std::string_view> LooksByKind[] = {
            {"Button", "{0} use=UI/Button.frame text=\"{1}\""},
            {"Label", "{0} style=text text=\"{1}\""},
            {"Image", "{0} style=card"},
            {"Toggle", "{0} use=UI/Tab.frame text=\"{1}\""},
            {"Slider", "{0} style=track"},
            {"InputField", "{0} use=UI/Input.frame"},
            {"ScrollView", "{0} use=UI/List.frame"},
        };
        std::vector<std::string> kinds = KeyPrefixes::Instance().KindsOf(key);
        for (auto [kind, look] : LooksByKind) {
            // The last kind of the key decides. For btn_buy the second argument is "buy"; a key
            // without an underscore is used whole, as npos + 1 is 0. Keys of no listed kind become
            // a bare line.
            if (!kinds.empty() && kinds.back() == kind) return Format(look, key, key.substr(key.find('_') + 1));
        }
        return std::string(key);
    }

    static std::string WithLinesInGrid(std::string text, const std::string& path,
                                       const std::vector<std::string>& added) {
        std::vector<TemplateLine> lines = ReadTemplateText(text, path);
        auto grid = std::ranges::find(lines, GridKey, &TemplateLine::key);
        if (grid == lines.end()) {
            text += Format("  {0} GridLayout Fitter columns=4 cellSize=240,72 spacing=16,16\n", GridKey);
            for (const std::string& line : added) text += "    " + line + "\n";
            return text;
        }
        // The first line that is no deeper than the grid ends it, so new lines follow those of
        // earlier drafts.
        auto next = std::find_if(grid + 1, lines.end(), [&](auto& line) { return line.depth <= grid->depth; });
        size_t end = 0;
        // An element may span several lines, hence its last number. If that is 3, the loop passes
        // three line breaks and `end` is the start of the fourth line. An empty grid is its own
        // last element.
        for (int number = 0; number < std::prev(next)->lastNumber; ++number) end = text.find('\n', end) + 1;
        std::string inserted;
        for (const std::string& line : added) inserted += std::string(2 * (grid->depth + 1), ' ') + line + "\n";
        return text.insert(end, inserted);
    }
};

}
