/*
 * Reads the client's sources and the interface's templates on first use and keeps them in function
 * statics, so that the tests of one run share the same lists.
 */
#include "tests/content/SampleFiles.h"

namespace vanta {
namespace {

bool IsOfInterface(const TemplateFile& file) {
    return file.address != "styles.txt" &&
           (file.address.starts_with("UI/") || file.Has("use=UI/") || file.Has("UILocalize"));
}

std::vector<TemplateFile> ReadInterfaceTemplates() {
    std::vector<TemplateFile> files;
    for (const std::string& folder : {SampleContent, ShippedContent}) {
        for (const TextFile& text : TextFile::ReadAll(folder, {".prefab", ".scene", ".txt", ".frame"})) {
            TemplateFile file{text, text.path.substr(folder.size() + 1)};
            if (IsOfInterface(file)) files.push_back(file);
        }
    }
    // This needs a second pass, since a file may be used by one that is read after it. A .frame is
    // always a part, a .txt only if some kept file has "use=" with its address.
    for (TemplateFile& file : files) {
        auto usesIt = [use = "use=" + file.address](const TemplateFile& other) { return other.Has(use); };
        file.isPart =
            file.address.ends_with(".frame") || (file.address.ends_with(".txt") && std::ranges::any_of(files, usesIt));
    }
    return files;
}

}

const std::vector<SourceFile>& ClientSources() {
    static const std::vector<SourceFile> sources = SourceFile::ReadAll("client");
    return sources;
}

const std::vector<TemplateFile>& InterfaceTemplates() {
    static const std::vector<TemplateFile> files = ReadInterfaceTemplates();
    return files;
}

}
