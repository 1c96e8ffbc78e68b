#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/tools/devkit/MDragableScrollView.h"
#include "client/tools/devkit/inspector/MInstanceItem.h"

namespace vanta {

// The members or entries of what an inspector shows, with their values. A touch on a single value opens an editor for
// it, where one that cannot be changed can still be read and copied, and on any other a further inspector.
class MMemberScrollView : public MDragableScrollView {
public:
    explicit MMemberScrollView(const MInstanceItem& item);

    // In each frame, as values change and lists grow.
    void Refresh();
    int EntryCount() const { return _entryCount; }
    // Of an object or a class without members, and where all are hidden.
    bool IsEmpty() const { return _lines.empty(); }

protected:
    int ItemCount() const override;
    void DrawItem(int index, Rect area) override;

private:
    enum class Touch { Ignored, Edits, Reads, Inspects };
    // A member or an entry; without a name, the heading of those that follow.
    struct Line {
        std::string name;
        std::string value;
        MObject part;
        bool isProperty = false;
        Touch touch = Touch::Ignored;
    };

    void AddMembers();
    // Of a long list only those that may be in view.
    void AddEntries(const MObject& list, int first, int end);
    static Line MakeLine(const MObject& owner, const MMember& member);
    bool IsShown(const MMember& member);
    static std::shared_ptr<Texture> TouchIcon(Touch touch);
    void Press(const Line& line);

    const MInstanceItem& _item;
    std::vector<Line> _lines;
    // The place of the first of them among all.
    int _firstLine = 0;
    int _entryCount = 0;
    // What base classes have listed; none before the first look.
    std::optional<std::set<std::string, std::less<>>> _inherited;
};

inline bool IsCollection(ObjectType type) {
    return type == ObjectType::LIST || type == ObjectType::DICTIONARY;
}

}
