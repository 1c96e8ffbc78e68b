#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Lists.h"
#include "tests/content/SourceFile.h"

namespace vanta {

// The classes of some sources by name, each with its functions, whichever file holds them.
class ClassIndex {
public:
    struct Entry {
        // "path:line" of its definition.
        std::string place;
        const SourceFile::Class* definition = nullptr;
        std::vector<const SourceFile::Function*> functions;
    };

    // The sources outlive it.
    explicit ClassIndex(const std::vector<SourceFile>& sources) {
        for (const SourceFile& source : sources) {
            for (const SourceFile::Class& found : source.Classes()) {
                _byName.insert({found.name, {source.PlaceOf(found.body.data()[-1]), &found}});
            }
        }
        for (const SourceFile& source : sources) {
            for (const SourceFile::Function& function : source.Functions()) {
                if (Has(function.className)) _byName[function.className].functions.push_back(&function);
            }
        }
    }

    bool Has(const std::string& name) const { return _byName.contains(name); }
    const Entry& At(const std::string& name) const { return _byName.at(name); }

    // The class and all its bases, the nearest first. Empty if it is unknown.
    std::vector<std::string> Lineage(const std::string& name) const {
        std::vector<std::string> lineage;
        if (Has(name)) lineage.push_back(name);
        for (size_t i = 0; i < lineage.size(); ++i) {
            for (const std::string& base : At(lineage[i]).definition->bases) {
                if (Has(base)) AddOnce(lineage, base);
            }
        }
        return lineage;
    }

    bool IsWindow(const std::string& name) const { return Contains(Lineage(name), "UIBase"); }

    // The class and all that derive from it.
    std::vector<std::string> Family(const std::string& base) const {
        std::vector<std::string> family;
        for (const auto& [name, entry] : _byName) {
            if (Contains(Lineage(name), base)) family.push_back(name);
        }
        return family;
    }
    std::vector<std::string> Windows() const { return Family("UIBase"); }

private:
    std::map<std::string, Entry> _byName;
};

}
