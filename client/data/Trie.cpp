/*
 * Builds a search automaton once, in the constructor, and afterwards only reads it. Nodes live in
 * one list and their edges in one hash table; searches follow edges and fall back along `fail`
 * links when a unit has no edge.
 */
#include "client/data/Trie.h"

#include <algorithm>
#include <bit>
#include <functional>

namespace vanta {

Trie::Trie(std::vector<std::u16string> words) : _words(std::move(words)), _nodes(1) {
    size_t units = 0;
    for (const std::u16string& word : _words) units += word.size();
    // At least three slots per possible edge, so probing always meets a free one. The power of two
    // lets PlaceOf wrap with a mask.
    _edges.resize(std::bit_ceil(3 * units + 1));

    // All words grow by one unit at a time, so the shorter paths to which a new node links are complete.
    std::ranges::sort(_words, std::greater(), &std::u16string::size);
    std::vector<uint32_t> reached(_words.size(), Root);
    for (size_t depth = 0; !_words.empty() && depth < _words[0].size(); ++depth) {
        for (uint32_t i = 0; i < _words.size() && depth < _words[i].size(); ++i) {
            reached[i] = AddChild(reached[i], _words[i][depth]);
            if (depth + 1 < _words[i].size()) continue;
            Node& end = _nodes[reached[i]];
            // The word itself replaces the shorter match inherited from the fail node. A duplicate
            // reaches the same node and raises `count`.
            end = {.fail = end.fail, .match = reached[i], .word = i, .count = end.count + 1};
        }
    }
}

std::vector<std::u16string_view> Trie::Find(std::u16string_view text) const {
    std::vector<std::u16string_view> found;
    uint32_t node = Root;
    for (char16_t unit : text) {
        node = Next(node, unit);
        // With "she" and "he" listed, the node of "she" yields "she", then its fail node yields
        // "he".
        for (uint32_t end = _nodes[node].match; end != Root; end = _nodes[_nodes[end].fail].match) {
            found.insert(found.end(), _nodes[end].count, _words[_nodes[end].word]);
        }
    }
    return found;
}

bool Trie::FindsAny(std::u16string_view text) const {
    uint32_t node = Root;
    for (char16_t unit : text) {
        node = Next(node, unit);
        if (_nodes[node].match != Root) return true;
    }
    return false;
}

bool Trie::Has(std::u16string_view word) const {
    uint32_t node = Root;
    for (char16_t unit : word) {
        node = Child(node, unit);
        if (node == Root) return false;
    }
    // A mere prefix has a node but no count, as has the root for an empty text.
    return _nodes[node].count > 0;
}

uint32_t Trie::AddChild(uint32_t parent, char16_t unit) {
    Edge& edge = _edges[PlaceOf(parent, unit)];
    if (edge.to == Root) {
        // The parent's fail path is shorter, so following it cannot lead to the node being added.
        uint32_t fail = parent == Root ? Root : Next(_nodes[parent].fail, unit);
        edge = {.from = parent, .to = static_cast<uint32_t>(_nodes.size()), .unit = unit};
        _nodes.push_back({.fail = fail, .match = _nodes[fail].match});
    }
    return edge.to;
}

size_t Trie::PlaceOf(uint32_t from, char16_t unit) const {
    size_t mask = _edges.size() - 1;
    size_t at = (uint64_t{from} << 16 | unit) * 0x9E3779B97F4A7C15u >> 40 & mask;
    while (_edges[at].to != Root && (_edges[at].from != from || _edges[at].unit != unit)) at = (at + 1) & mask;
    return at;
}

uint32_t Trie::Next(uint32_t node, char16_t unit) const {
    while (true) {
        uint32_t child = Child(node, unit);
        // The root stands for "no edge", and a unit that fails there too restarts the search.
        if (child != Root || node == Root) return child;
        node = _nodes[node].fail;
    }
}

}
