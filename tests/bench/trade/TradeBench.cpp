// The suggestions of the exchange, among 20,000 names, against looking for the typed letters in one name after the
// other. Also what the names cost a player when the game is entered, and at the first search if nothing has prepared
// it.

#include <array>
#include <chrono>
#include <string>
#include <vector>

#include "client/core/text/Hangul.h"
#include "client/features/trade/Autocomplate.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "tests/bench/Comparison.h"

using namespace vanta;

namespace {

constexpr int Names = 20'000;
// Both searches stop at this number, so neither does work the other is spared.
constexpr int Suggestions = 10;

// One set of word lists and typed words. The first of `words` also serves as the first search that
// is timed by itself.
struct Language {
    const char* name;
    std::vector<const char*> origins;
    std::vector<const char*> qualities;
    std::vector<const char*> things;
    // What players type: common and rare, half typed, initials, and what no item is called.
    std::vector<const char*> words;
};

const Language Languages[] = {
    {"korean",
     {"기사단의", "폐허의", "북부", "왕실", "그림자", "용의", "설원의", "잊혀진", "상인의", "달빛"},
     {"빛나는", "낡은", "날카로운", "축복받은", "불타는", "차가운", "단단한", "가벼운", "저주받은", "정교한", "무거운",
      "깨진"},
     {"장검", "단검", "활", "지팡이", "방패", "투구", "갑옷", "장갑", "장화", "반지", "목걸이", "망토", "물약"},
     {"검", "장검", "빛나는 장거", "ㅂㄴㄴㅈㄱ", "망토", "설원의 깨진 물약", "무거운반지 19", "없는 물건"}},
    {"english",
     {"Knight's", "Ruined", "Northern", "Royal", "Shadow", "Dragon", "Snowfield", "Forgotten", "Merchant's", "Moonlit"},
     {"Shining", "Old", "Sharp", "Blessed", "Burning", "Cold", "Sturdy", "Light", "Cursed", "Fine", "Heavy", "Broken"},
     {"Longsword", "Dagger", "Bow", "Staff", "Shield", "Helmet", "Armour", "Gloves", "Boots", "Ring", "Necklace",
      "Cloak", "Potion"},
     {"S", "sword", "Shining Longs", "Cloak", "Snowfield Broken Potion", "HeavyRing 19", "Nothing"}},
};

std::vector<AutocomplateObject> MakeNames(const Language& language) {
    std::vector<AutocomplateObject> names;
    for (int i = 0; i < Names; ++i) {
        // Reads `i` like a number with mixed digits: the remainder picks a word and the quotient
        // is left for the next list. With 13 things, 12 qualities and 10 origins the words repeat
        // after 1,560 names, and the number at the end keeps the names apart.
        auto pick = [rest = i](const std::vector<const char*>& words) mutable {
            const char* word = words[rest % words.size()];
            rest /= static_cast<int>(words.size());
            return word;
        };
        // These stay separate statements because each call uses up part of `rest`; as arguments of
        // one call their order would be open. For i = 19 the English lists give Armour, Old and
        // Knight's.
        const char* thing = pick(language.things);
        const char* quality = pick(language.qualities);
        const char* origin = pick(language.origins);
        names.push_back({.name = Format("{0} {1} {2} {3}", origin, quality, thing, i), .itemId = i});
    }
    return names;
}

// Without blanks and capitals, "HeavyRing 19" becomes "heavyring19" and is found in "Ruined Heavy
// Ring 19015".
std::string Keyword(std::string_view name) {
    std::string keyword = ToLower(name);
    std::erase(keyword, ' ');
    return keyword;
}

// As plain as a search can be, with all that is known beforehand.
class OneByOne {
public:
    explicit OneByOne(const std::vector<AutocomplateObject>& names) : _names(names) {
        for (const AutocomplateObject& name : names) {
            std::string keyword = Keyword(name.name);
            // Kept in the order of `_names`, so that one index serves both.
            _forms.push_back({ToUtf16(ConsonantsVowels::GetConsonantsVowels(keyword)),
                              ToUtf16(ConsonantsVowels::GetConsonants(keyword))});
        }
    }

    void SearchWords(const char* word, std::vector<AutocomplateObject>& results) const {
        results.clear();
        std::u16string letters = ToUtf16(ConsonantsVowels::GetConsonantsVowels(Keyword(word)));
        // Ends at the tenth hit. A common word is therefore quick, while one that no name holds
        // goes through all 20,000.
        for (size_t i = 0; i < _names.size() && results.size() < Suggestions; ++i) {
            const auto& [all, consonants] = _forms[i];
            bool isFound = all.find(letters) != all.npos || consonants.find(letters) != consonants.npos;
            if (isFound) results.push_back(_names[i]);
        }
    }

private:
    // Not a copy: the vector has to outlive this object and stay unchanged.
    const std::vector<AutocomplateObject>& _names;
    std::vector<std::array<std::u16string, 2>> _forms;
};

void Measure(const Language& language) {
    std::vector<AutocomplateObject> names = MakeNames(language);
    std::vector<AutocomplateObject> results;

    Autocomplate index;
    auto add = [&] {
        index.Init();
        index.AddData(names);
    };
    // Timed right after `add`, so it includes whatever the index puts off until it is first
    // searched.
    auto search = [&] { index.SearchWords(language.words[0], results, Suggestions); };
    double added = bench::Seconds(add);
    double searched = bench::Seconds(search);
    // The names are added again before the search, or it would no longer be a first one. Of eleven
    // runs the shortest counts, as it is the least disturbed. The last run leaves the index filled
    // for the comparison below.
    for (int i = 0; i < 10; ++i) {
        added = std::min(added, bench::Seconds(add));
        searched = std::min(searched, bench::Seconds(search));
    }
    std::printf("%s: %.1f ms to add the names, %.1f ms for the first search\n", language.name, added * 1e3,
                searched * 1e3);

    // The letter forms are worked out here, outside the timed part.
    OneByOne oneByOne(names);
    bench::Compare(
        Format("suggestions-{0}", language.name).c_str(),
        [&] {
            for (const char* word : language.words) index.SearchWords(word, results, Suggestions);
        },
        [&] {
            for (const char* word : language.words) oneByOne.SearchWords(word, results);
        });
}

}

int main() {
    for (const Language& language : Languages) Measure(language);
}
