#include "engine/object/ComponentKind.h"

#include <map>

#include "engine/base/TypeName.h"

namespace engine {
namespace {

std::map<std::string, const ComponentKind*, std::less<>>& Registered() {
    static auto* kinds = new std::map<std::string, const ComponentKind*, std::less<>>;
    return *kinds;
}

template <class Named>
const Named* FindNamed(const std::vector<std::unique_ptr<Named>>& list, std::string_view name) {
    for (auto& entry : list) {
        if (entry->Name() == name) return entry.get();
    }
    return nullptr;
}

}

ComponentKind::ComponentKind(const std::type_info& type, std::unique_ptr<Component> (*create)())
    : _name(ShortTypeName(type)), _type(type), _create(create) {}

const ComponentKind* ComponentKind::Find(std::string_view name) {
    auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

void ComponentKind::Register(ComponentKind& kind, std::string_view address) {
    kind._address = address;
    Registered().emplace(kind.Name(), &kind);
}

const Field* ComponentKind::FindField(std::string_view name) const {
    return FindNamed(_fields, name);
}
const Operation* ComponentKind::FindOperation(std::string_view name) const {
    return FindNamed(_operations, name);
}

}
