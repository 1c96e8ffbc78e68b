/*
 * Decodes a template into a source, through the format that its address selects or else through a
 * TemplateBuilder, and builds the roots from it when linked.
 */
#include "engine/content/Template.h"

#include "engine/base/DataError.h"
#include "engine/content/TemplateBuilder.h"
#include "engine/content/TemplateFormat.h"

namespace engine {

Template::Template() = default;
Template::~Template() = default;

Asset<Template> Template::Decode(std::string text, const std::string& address) {
    auto made = std::make_shared<Template>();
    const TemplateFormat* format = TemplateFormat::Of(address);
    made->_source = format ? format->read(std::move(text), address) : std::make_unique<TemplateBuilder>(text, address);
    return made;
}

void Template::Link(AssetLinks& links) {
    _source->Build(_roots, links);
    // The source is kept while links are waiting, so that a further Link can build again.
    if (links.Waiting()) return;
    _source = nullptr;
}

}
