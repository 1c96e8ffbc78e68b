#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct ImFont;

namespace engine {

class Texture;

// The fonts of the Gui. Only the sizes and letters that have been seen are rasterised; what is new appears in the next
// frame.
class GuiFonts {
public:
    // Files of the regular and the bold font, and of one that has what they lack. The library must be running.
    GuiFonts(const std::string& regular, const std::string& bold, const std::string& fallback);
    ~GuiFonts();

    // The one of the next size, until the wanted one is there.
    ImFont* Find(float pixels, bool bold);
    void Notice(std::string_view text);
    // Rasterises what is missing. Between two frames of the library only.
    void Update();

    const std::shared_ptr<Texture>& GetTexture() const { return _texture; }

private:
    using Size = std::pair<bool, int>;

    void Add(Size size);

    std::string _regular;
    std::string _bold;
    std::string _fallback;
    std::set<Size> _sizes;
    std::map<Size, ImFont*> _fonts;
    std::set<char32_t> _letters;
    // As the library wants them.
    std::vector<unsigned short> _ranges;
    bool _isStale = true;
    std::shared_ptr<Texture> _texture;
};

}
