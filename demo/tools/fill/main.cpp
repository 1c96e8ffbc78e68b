// Adds the elements that a window's template lacks, as a draft. A template that does not exist begins as an empty
// popup.

#include <string>
#include <vector>

#include "demo/tools/fill/Draft.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/FieldValue.h"
#include "engine/ui/Interface.h"

using namespace engine;

int main(int count, char** arguments) try {
    std::string path;
    std::vector<std::string> keys;
    CommandLine line("fill", "Adds the elements that a window's template lacks.");
    line.Add("FILE", "the template, which is created if there is none", path);
    line.Add("KEY...", "the keys of the elements", keys);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    std::string text = Files::Exists(path) ? Files::ReadText(path).value_or("")
                                           : Format("{0} {0} use=UI/Popup.frame width=1100\n", AssetName(path));
    if (text.empty()) return 1;
    // The interface registers the prefixes.
    KeyPrefixes prefixes;
    Interface interface;
    return Files::Write(path, Draft::WithKeys(std::move(text), path, keys)) ? 0 : 1;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
