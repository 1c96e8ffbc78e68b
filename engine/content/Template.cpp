#include "engine/content/Template.h"

#include "engine/base/DataError.h"
#include "engine/content/TemplateBuilder.h"

namespace engine {

Template::Template() = default;
Template::~Template() = default;

Asset<Template> Template::Decode(std::string text, const std::string& address) {
    auto made = std::make_shared<Template>();
    made->_builder = std::make_unique<TemplateBuilder>(text, address);
    return made;
}

void Template::Link(AssetLinks& links) {
    _builder->Build(_roots, links);
    if (links.Waiting()) return;
    _builder = nullptr;
}

}
