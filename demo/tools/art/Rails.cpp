/*
 * Turns the text of a layout into rails: of the children of each `rails` section, those with a
 * readable `points` value of at least two points are kept, and the others are passed over
 * silently.
 */
#include "demo/tools/art/Rails.h"

#include <stdexcept>

#include "engine/base/Files.h"
#include "engine/content/TemplateText.h"
#include "engine/object/FieldValue.h"

namespace engine::art {

Rails ReadRails(const std::string& path) {
    Rails rails;
    for (const TemplateNode& section : NestLines(ReadTemplateText(Files::ReadText(path).value_or(""), path))) {
        if (section.line.key != "rails") continue;
        for (const TemplateNode& rail : section.children) {
            const std::string* text = rail.line.FindValue("points");
            std::vector<Vector2> points;
            if (text && ReadFieldValue(*text, points) && points.size() > 1) {
                // Rails that share a key are all kept.
                rails.emplace(rail.line.key, std::move(points));
            }
        }
    }
    if (rails.empty()) throw std::runtime_error(path + " has no rails");
    return rails;
}

}
