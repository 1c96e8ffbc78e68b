// Adds the elements to a window's template that the window needs and the template lacks, one beside the other until
// somebody arranges them. What is there stays as it is; a template that is not there begins with an empty window.

#include <algorithm>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/CommandLine.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/content/TemplateText.h"
#include "engine/object/FieldValue.h"

using namespace engine;

namespace {

constexpr int RoomWidth = 1040;
constexpr int Gap = 16;
constexpr std::string_view Added = "obj_added";

// How elements look whose keys begin so; {0} is the key, {1} its place and {2} the part of it that tells them apart.
struct Look {
    std::string_view prefix;
    int width;
    int height;
    std::string_view text;
};

constexpr std::string_view Text = "{0} style=text {1} size=240,32 text=\"{2}\"\n";
constexpr std::string_view Box =
    "{0} style=box {1} check=img_check\n"
    "  img_check style=check\n";

constexpr Look Looks[] = {
    {"btn", 200, 60,
     "{0} style=button {1}\n"
     "  txt style=caption text=\"{2}\"\n"},
    {"txt", 240, 32, Text},
    {"lbl", 240, 32, Text},
    {"img", 84, 84, "{0} style=card {1} size=84,84\n"},
    {"tgl", 40, 40, Box},
    {"toggle", 40, 40, Box},
    {"tab", 200, 60,
     "{0} sprite=Art/Skin/Tab.sprite {1} size=200,60 check=img_selected\n"
     "  img_selected sprite=Art/Skin/TabSelected.sprite anchor=Fill touchable=false\n"
     "  txt style=caption text=\"{2}\"\n"},
    {"slr", 360, 44,
     "{0} style=track {1} fill=img_fill handle=img_handle\n"
     "  img_fill sprite=Art/Skin/SliderFill.sprite anchor=Fill touchable=false\n"
     "  img_handle sprite=Art/Skin/SliderHandle.sprite size=44,44\n"},
    {"inp", 360, 56,
     "{0} style=input {1}\n"
     "  txt style=text anchor=Fill margins=18,0,18,0 alignment=Left wrap=false touchable=false\n"},
    {"scroll", 400, 300,
     "{0} {1} size=400,300\n"
     "  obj_lines ColumnLayout Fitter width=false anchor=FillTop spacing=10\n"},
    {"", 100, 100, "{0} {1}\n"},
};

const Look& LookOf(std::string_view key) {
    return *std::find_if(std::begin(Looks), std::end(Looks), [&](auto& look) { return key.starts_with(look.prefix); });
}

std::string EmptyWindow(std::string_view name) {
    return Format(
        "{0} {0} Rectangle size=1100,760\n"
        "  img_frame style=window\n"
        "  img_bar style=bar\n"
        "  txt_title style=title anchor=FillTop size=0,64 text=\"{0}\"\n"
        "  btn_close style=close\n",
        name);
}

std::string Indented(std::string_view lines, int depth) {
    std::string indented;
    while (!lines.empty()) {
        size_t end = lines.find('\n') + 1;
        indented += std::string(2 * depth, ' ').append(lines.substr(0, end));
        lines.remove_prefix(end);
    }
    return indented;
}

// Below what was added before.
int FirstRow(const std::vector<TemplateLine>& lines) {
    int row = 0;
    bool added = false;
    for (const TemplateLine& line : lines) {
        if (line.depth == 1) added = line.key == Added;
        const std::string* position = line.FindValue("position");
        Vector2 place;
        if (!added || line.depth != 2 || !position || !ReadFieldValue(*position, place)) continue;
        row = std::max(row, static_cast<int>(-place.y) + LookOf(line.key).height + Gap);
    }
    return row;
}

std::string Flow(const std::vector<std::string>& keys, int y) {
    std::string lines = Format("{0} anchor=Fill margins=30,30,30,90\n", Added);
    int x = 0;
    int rowHeight = 0;
    for (const std::string& key : keys) {
        const Look& look = LookOf(key);
        if (x > 0 && x + look.width > RoomWidth) {
            x = 0;
            y += rowHeight + Gap;
            rowHeight = 0;
        }
        std::string_view name = std::string_view(key).substr(std::min(key.size(), key.find('_') + 1));
        lines += Indented(Format(look.text, key, Format("anchor=TopLeft position={0},{1}", x, -y), name), 1);
        x += look.width + Gap;
        rowHeight = std::max(rowHeight, look.height);
    }
    return Indented(lines, 1);
}

}

int main(int count, char** arguments) {
    std::string path;
    std::vector<std::string> keys;
    CommandLine line("fill", "Adds the elements that a window's template lacks.");
    line.Add("FILE", "the template, which is created if there is none", path);
    line.Add("KEY...", "the keys of the elements", keys);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    std::string text = Files::Exists(path) ? Files::ReadText(path).value_or("") : EmptyWindow(AssetName(path));
    if (text.empty()) return 1;
    if (!text.ends_with('\n')) text += '\n';
    std::vector<TemplateLine> lines = ReadTemplateText(text, path);
    std::set<std::string, std::less<>> there;
    for (const TemplateLine& element : lines) there.insert(element.key);
    std::vector<std::string> missing;
    for (const std::string& key : keys) {
        if (there.insert(key).second) missing.push_back(key);
    }
    if (!missing.empty()) text += Flow(missing, FirstRow(lines));
    return Files::Write(path, text) ? 0 : 1;
}
