/*
 * Keeps the registry of component classes in two maps, by short name and by type, whose entries
 * point to the same kinds. Register fills both; Find and All read the first, Registered the
 * second. The maps hold plain pointers, so a kind has to outlive its entries, as the static ones
 * in Made do.
 */
#include "engine/object/ComponentKind.h"

#include <map>
#include <stdexcept>

#include "engine/base/TypeName.h"

namespace engine {
namespace {

// Created at the first use, since classes register before `main` from sources whose order of
// initialization is not fixed. `std::less<>` lets Find search by a string_view without building a
// string.
std::map<std::string, const ComponentKind*, std::less<>>& KindsByName() {
    static auto* kinds = new std::map<std::string, const ComponentKind*, std::less<>>;
    return *kinds;
}

std::map<std::type_index, const ComponentKind*>& KindsByType() {
    static auto* kinds = new std::map<std::type_index, const ComponentKind*>;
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
    auto found = KindsByName().find(name);
    return found == KindsByName().end() ? nullptr : found->second;
}

std::vector<const ComponentKind*> ComponentKind::All() {
    std::vector<const ComponentKind*> all;
    for (auto& [name, kind] : KindsByName()) all.push_back(kind);
    return all;
}

const ComponentKind& ComponentKind::Registered(const std::type_info& type) {
    auto found = KindsByType().find(type);
    if (found == KindsByType().end()) throw std::logic_error("REGISTER_KIND is missing for " + ShortTypeName(type));
    return *found->second;
}

void ComponentKind::Register(ComponentKind& kind, std::string_view address) {
    kind._address = address;
    // `emplace` keeps an entry that is already there, so this throws only for a different kind;
    // registering the same one again just replaces its address.
    if (KindsByName().emplace(kind.Name(), &kind).first->second != &kind) {
        throw std::logic_error("two classes are registered as " + kind.Name());
    }
    KindsByType().emplace(kind.Type(), &kind);
}

const Field* ComponentKind::FindField(std::string_view name) const {
    return FindNamed(_fields, name);
}
const Operation* ComponentKind::FindOperation(std::string_view name) const {
    return FindNamed(_operations, name);
}

}
