#include "client/features/trade/Autocomplate.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "client/core/text/Hangul.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

constexpr size_t LettersInHead = 4;

// What ends comes before what goes on, and the highest letter comes first.
uint16_t Order(char16_t letter) {
    return static_cast<uint16_t>(-static_cast<int>(letter));
}

// A 0 stands at the end of the letters.
uint64_t HeadOf(const char16_t* letters) {
    uint64_t head = 0;
    bool isOver = false;
    for (size_t i = 0; i < LettersInHead; ++i) {
        isOver = isOver || letters[i] == 0;
        head = head << 16 | (isOver ? 0 : Order(letters[i]));
    }
    return head;
}

std::string GetKeyword(std::string_view name) {
    std::string keyword = ToLower(name);
    std::erase_if(keyword, [](char letter) { return letter == ' ' || letter == '[' || letter == ']'; });
    return keyword;
}

}

// A suffix array: all places at which a match may begin, in the order of the letters that follow.
class Autocomplate::Index {
public:
    std::vector<AutocomplateObject> entries;

    void Build() {
        _letters.clear();
        _starts.clear();
        for (uint32_t entry = 0; entry < entries.size(); ++entry) AddStarts(entry);
        std::ranges::sort(_starts, [this](const Start& a, const Start& b) {
            if (a.head != b.head) return a.head < b.head;
            const char16_t* lettersOfA = &_letters[a.place];
            const char16_t* lettersOfB = &_letters[b.place];
            while (*lettersOfA != 0 && *lettersOfA == *lettersOfB) ++lettersOfA, ++lettersOfB;
            if (*lettersOfA != *lettersOfB) return Order(*lettersOfA) < Order(*lettersOfB);
            return a.entry < b.entry;
        });
        _lastSearch.assign(entries.size(), 0);
    }

    void Search(const std::u16string& letters, std::vector<AutocomplateObject>& results, int maxCount) {
        uint64_t head = HeadOf(letters.c_str());
        auto start = std::ranges::partition_point(_starts, [&](const Start& each) {
            return each.head != head ? each.head < head : Compare(each, letters) < 0;
        });
        ++_searches;
        for (auto last = start; start != _starts.end() && Compare(*start, letters) == 0; last = start++) {
            if (std::ssize(results) >= maxCount && !IsSame(*last, *start)) break;
            bool isNew = std::exchange(_lastSearch[start->entry], _searches) != _searches;
            if (isNew) results.push_back(entries[start->entry]);
        }
    }

private:
    struct Start {
        // Orders by the first letters, so that most comparisons need no more.
        uint64_t head;
        // Into `_letters`.
        uint32_t place;
        uint32_t entry;
    };

    // One for each syllable, followed by all letters, and one for each initial consonant, followed by the others.
    void AddStarts(uint32_t entry) {
        std::string keyword = GetKeyword(entries[entry].name);
        size_t begin = _letters.size();
        size_t firstStart = _starts.size();
        for (char16_t syllable : Utf16View(keyword)) {
            _starts.push_back({0, static_cast<uint32_t>(_letters.size()), entry});
            ConsonantsVowels::AppendLetters(_letters, syllable);
        }
        size_t end = _letters.size();
        _letters += u'\0';
        std::u16string consonants = ToUtf16(ConsonantsVowels::GetConsonants(keyword));
        if (_letters.compare(begin, end - begin, consonants) != 0) {
            for (size_t i = 0; i < consonants.size(); ++i) {
                _starts.push_back({0, static_cast<uint32_t>(_letters.size() + i), entry});
            }
            _letters += consonants;
            _letters += u'\0';
        }
        for (size_t i = firstStart; i < _starts.size(); ++i) _starts[i].head = HeadOf(&_letters[_starts[i].place]);
    }

    // How the letters at a start compare with these: 0 if they begin with them.
    int Compare(const Start& start, std::u16string_view letters) const {
        const char16_t* own = &_letters[start.place];
        for (char16_t letter : letters) {
            if (*own != letter) return Order(*own) < Order(letter) ? -1 : 1;
            ++own;
        }
        return 0;
    }

    bool IsSame(const Start& a, const Start& b) const {
        return a.head == b.head && std::u16string_view(&_letters[a.place]) == std::u16string_view(&_letters[b.place]);
    }

    // The forms of all names, each with a 0 at its end.
    std::u16string _letters;
    std::vector<Start> _starts;
    // Which search has found an entry last, so that each finds it once.
    std::vector<uint32_t> _lastSearch;
    uint32_t _searches = 0;
};

void Autocomplate::Init() {
    _index = std::make_shared<Index>();
    _preparing = {};
    _isPrepared = false;
}

void Autocomplate::AddData(const std::vector<AutocomplateObject>& entries) {
    for (const AutocomplateObject& entry : entries) AddData(entry);
}

void Autocomplate::AddData(const AutocomplateObject& entry) {
    if (std::exchange(_isPrepared, false)) _preparing.Wait();
    _index->entries.push_back(entry);
}

void Autocomplate::Prepare() {
    if (std::exchange(_isPrepared, true)) return;
    _preparing = WorkerTask::Run([index = _index] { index->Build(); });
}

bool Autocomplate::SearchWords(std::string_view word, std::vector<AutocomplateObject>& results, int maxCount) {
    Prepare();
    _preparing.Wait();
    results.clear();
    std::string keyword = GetKeyword(word);
    if (!keyword.empty()) _index->Search(ToUtf16(ConsonantsVowels::GetConsonantsVowels(keyword)), results, maxCount);
    return !results.empty();
}

bool Autocomplate::SearchWords(std::string_view word, std::vector<std::string>& results, int maxCount) {
    std::vector<AutocomplateObject> entries;
    bool hasFound = SearchWords(word, entries, maxCount);
    results.clear();
    for (AutocomplateObject& entry : entries) results.push_back(std::move(entry.name));
    return hasFound;
}

Autocomplate& AutocomplateManager::Trade() {
    static Autocomplate trade;
    return trade;
}

}
