#pragma once

#include <algorithm>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include <gtest/gtest.h>

#include "client/Namespace.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"

namespace vanta {

inline const std::string SampleContent = "demo/content";
inline const std::string ShippedContent = "client/resources";
inline const std::string SampleData = SampleContent + "/Assets/ResourceBundles/Data";

// A file of the repository, or one that a test has made up.
struct TextFile {
    std::string path;
    std::string text;

    static TextFile Read(const std::string& path) { return {path, Files::ReadText(path).value()}; }

    // All below a folder whose names end in one of these ways.
    static std::vector<TextFile> ReadAll(const std::string& folder, std::initializer_list<std::string_view> endings) {
        std::vector<TextFile> files;
        for (const std::string& name : Files::ListAll(folder)) {
            auto fits = [&](std::string_view ending) { return name.ends_with(ending); };
            if (std::ranges::any_of(endings, fits)) files.push_back(Read(folder + "/" + name));
        }
        return files;
    }

    bool Has(std::string_view part) const { return text.find(part) != text.npos; }

    // "path:line" of an offset into the text; the first line stands in for npos.
    std::string PlaceAt(size_t offset) const {
        std::string_view before = std::string_view(text).substr(0, offset == text.npos ? 0 : offset);
        return Format("{0}:{1}", path, 1 + std::ranges::count(before, '\n'));
    }
    std::string PlaceOf(std::string_view part) const { return PlaceAt(text.find(part)); }
};

// What a check has found, each as "path:line: what is wrong; what to do".
struct Problems {
    std::set<std::string> all;

    template <class... Values>
    void Add(const std::string& place, std::string_view message, const Values&... values) {
        all.insert(place + ": " + Format(message, values...));
    }

    void ExpectNone() const {
        for (const std::string& problem : all) ADD_FAILURE() << problem;
    }
};

}
