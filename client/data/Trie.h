#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace vanta {

// Finds all words of a list in one pass over a text (Aho-Corasick). UTF-16 units are compared exactly. Any number of
// threads may search at once.
class Trie {
public:
    // The empty word is never found.
    explicit Trie(std::vector<std::u16string> words = {});

    // Every occurrence, by where it ends; of those that end together, the longest first. A word that is listed twice is
    // found twice. The results are views into the trie.
    std::vector<std::u16string_view> Find(std::u16string_view text) const;
    // Stops at the first one.
    bool FindsAny(std::u16string_view text) const;
    // Whether the text as a whole is one of the words.
    bool Has(std::u16string_view word) const;

private:
    // Nodes are identified by their index in the list.
    static constexpr uint32_t Root = 0;
    struct Node {
        // The longest proper suffix of its path that is a path too.
        uint32_t fail = Root;
        // The longest suffix that is a word, its own path included; or the root.
        uint32_t match = Root;
        // The word that ends here, and how often it is listed.
        uint32_t word = 0;
        uint32_t count = 0;
    };
    struct Edge {
        uint32_t from = 0;
        uint32_t to = Root;
        char16_t unit = 0;
    };

    uint32_t AddChild(uint32_t parent, char16_t unit);
    // The slot of the edge, or where it would go.
    size_t PlaceOf(uint32_t from, char16_t unit) const;
    uint32_t Child(uint32_t node, char16_t unit) const { return _edges[PlaceOf(node, unit)].to; }
    uint32_t Next(uint32_t node, char16_t unit) const;

    std::vector<std::u16string> _words;
    std::vector<Node> _nodes;
    // The edges of all nodes, in a hash table. A free slot leads to the root.
    std::vector<Edge> _edges;
};

}
