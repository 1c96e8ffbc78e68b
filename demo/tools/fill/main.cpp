// Adds the elements that a window's template lacks, as a draft: they stand in a grid named obj_draft, and the tests
// fail until somebody has arranged them and removed it. A template that does not exist begins as an empty popup.

#include <algorithm>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/FrameExpansion.h"
#include "engine/object/FieldValue.h"

using namespace engine;

namespace {

constexpr std::string_view DraftGrid = "  obj_draft GridLayout Fitter columns=4 cellSize=240,72 spacing=16,16\n";

// The line for a key with this prefix; {0} is the key, {1} the part of it that tells it from the others.
struct Look {
    std::string_view prefix;
    std::string_view line;
};

constexpr Look Looks[] = {
    {"btn", "{0} use=UI/Button.frame text=\"{1}\""},
    {"txt", "{0} style=text text=\"{1}\""},
    {"lbl", "{0} style=text text=\"{1}\""},
    {"img", "{0} style=card"},
    {"tgl", "{0} use=UI/CheckBox.frame"},
    {"toggle", "{0} use=UI/CheckBox.frame"},
    {"tab", "{0} use=UI/Tab.frame text=\"{1}\""},
    {"tap", "{0} use=UI/Tab.frame text=\"{1}\""},
    {"slr", "{0} style=track"},
    {"inp", "{0} use=UI/Input.frame"},
    {"scroll", "{0} use=UI/List.frame"},
    {"", "{0}"},
};

std::string DraftLine(std::string_view key) {
    const Look& look = *std::ranges::find_if(Looks, [&](const Look& any) { return key.starts_with(any.prefix); });
    return "    " + Format(look.line, key, key.substr(key.find('_') + 1)) + "\n";
}

Asset<TemplateFrame> ReadFrame(const std::string& address) {
    const DownloadedFiles none;
    std::string path = ContentFiles(none, "demo/content", "client/resources").Find(address);
    std::optional<std::string> text = path.empty() ? std::nullopt : Files::ReadText(path);
    return text ? TemplateFrame::Decode(*text, address) : nullptr;
}

// With those that its frames bring.
std::set<std::string> KeysOf(std::string_view text, const std::string& path) {
    std::set<std::string> keys;
    for (const TemplateLine& line : ExpandFrames(ReadTemplateText(text, path), path, ReadFrame)) keys.insert(line.key);
    return keys;
}

}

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
    if (!text.ends_with('\n')) text += '\n';
    std::set<std::string> present = KeysOf(text, path);
    std::string draft;
    for (const std::string& key : keys) {
        if (present.insert(key).second) draft += DraftLine(key);
    }
    if (!draft.empty()) text.append(DraftGrid).append(draft);
    return Files::Write(path, text) ? 0 : 1;
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
