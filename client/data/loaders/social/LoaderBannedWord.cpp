/*
 * Tests names and chat against lists of banned words, masks such words in chat, and checks the
 * form of names. The lists are loaded as files first, then read into tries in lower case, so text
 * is brought to lower case before a search. Chat also has a white list, whose words are swapped
 * for a placeholder while banned words are looked for. Masks and placeholders are as long as what
 * they replace, and the chat filter relies on that to match positions with the original text.
 */
#include "client/data/loaders/social/LoaderBannedWord.h"

#include <algorithm>
#include <functional>

#include "client/data/CommonSyllables.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

constexpr std::string_view NameList = "/BannedWord/BannedWordForName.csv";
constexpr std::string_view ChatList = "/BannedWord/BannedWordForChat.csv";
constexpr std::string_view WhiteList = "/BannedWord/WhiteWordForChat.csv";

// Stands for each letter of a harmless word while banned ones are looked for. It is for private use, so no list has it.
constexpr char16_t Harmless = 0xE000;

bool IsLatinOrDigit(char16_t unit) {
    return (unit >= '0' && unit <= '9') || (unit >= 'A' && unit <= 'Z') || (unit >= 'a' && unit <= 'z');
}

// The six signs between the capitals and the small letters belong to a run too.
bool IsOfLatinRun(char16_t unit) {
    return unit >= 'A' && unit <= 'z';
}

// "B a D" becomes "bad", the form that the lists are in.
std::u16string Squeezed(std::string_view text) {
    std::u16string units = ToUtf16(text);
    std::erase(units, u' ');
    for (char16_t& unit : units) unit = ToLower(unit);
    return units;
}

// One asterisk for each UTF-16 unit, so that later positions do not shift.
std::u16string Mask(std::u16string_view word) {
    return std::u16string(word.size(), u'*');
}

void Replace(std::u16string& text, std::u16string_view part, std::u16string_view replacement) {
    // The search goes on behind the replacement, so what was just put in is not searched again.
    for (size_t at = text.find(part); at != text.npos; at = text.find(part, at + replacement.size())) {
        text.replace(at, part.size(), replacement);
    }
}

// Each once, the longest first.
std::vector<std::u16string_view> WordsIn(const Trie& list, std::u16string_view text) {
    std::vector<std::u16string_view> words;
    for (std::u16string_view word : list.Find(text)) {
        if (Contains(words, word)) continue;
        // Longest first, or a short word would break up a longer one: with "ab" and "abc" listed,
        // masking "ab" first would leave "**c". Words of equal length keep the order in which they
        // were found.
        words.insert(std::ranges::upper_bound(words, word.size(), std::greater(), &std::u16string_view::size), word);
    }
    return words;
}

}

bool LoaderBannedWord::HasNameBannedWord(std::string_view str) const {
    return _nameFilter.FindsAny(Squeezed(str));
}

bool LoaderBannedWord::HasChatBannedWord(std::string_view str) const {
    // Spaces go first, so a white-list word is also recognised when it is written with spaces.
    return _chatFilter.FindsAny(WithoutHarmless(Squeezed(str)));
}

std::string LoaderBannedWord::ChatBannedWordFilter(std::string_view sentence) const {
    const std::u16string original = ToUtf16(sentence);
    std::u16string text = original;
    // Works unit by unit, so the text stays as long as the original.
    for (char16_t& unit : text) unit = IsSurrogate(unit) ? u' ' : ToLower(unit);

    for (size_t start = 0; start < text.size();) {
        // For the last word find gives npos, and substr cuts the count to what is left.
        std::u16string_view word = std::u16string_view(text).substr(start, text.find(u' ', start) - start);
        // The word is a view into text, so its length is kept apart before the replacement changes
        // text.
        size_t length = word.size();
        // The white list is not asked yet; WordMaskingByLike does that. A word without Hangul is
        // masked just when the whole of it is listed, so "xbad" stays as it is if the list has
        // "bad" alone.
        if (_chatFilter.FindsAny(word)) {
            std::u16string masked =
                isKoreanIncluded(word) ? WordMaskingByLike(FilterEngAndMasking(word)) : WordMaskingByMatch(word);
            text.replace(start, length, masked);
            length = masked.size();
        }
        start += length + 1;
    }

    // Gives back the capitals that were lowered for the search: with "bad" listed, "Hi BAD" is "hi
    // ***" by now and ends as "Hi ***".
    for (size_t i = 0; i < std::min(text.size(), original.size()); ++i) {
        if (text[i] != original[i] && IsUpper(original[i])) text[i] = ToUpper(text[i]);
    }
    return ToUtf8(text);
}

// An empty name passes here; CheckNameLength is what turns it down. Spaces and surrogates fail.
bool LoaderBannedWord::CheckValidForName(std::string_view name) {
    for (char16_t unit : Utf16View(name)) {
        if (!IsLatinOrDigit(unit) && !CheckKSC5601(unit)) return false;
    }
    return !HasLetterThriceInARow(name);
}

bool LoaderBannedWord::HasLetterThriceInARow(std::string_view name) {
    char16_t last = 0;
    int run = 0;
    for (char16_t unit : Utf16View(name)) {
        // Units are compared as they are, so "aaa" is found at its third letter, while "aAa" is
        // not.
        run = unit == last ? run + 1 : 1;
        last = unit;
        if (run == 3) return true;
    }
    return false;
}

bool LoaderBannedWord::CheckNameLength(std::string_view str) {
    size_t width = 0;
    // With weights of 2 and 3, one Latin letter (2) is too short and one syllable (3) is enough.
    // Six Latin letters and four syllables make 12 + 12 = 24, which just fits.
    for (char16_t unit : Utf16View(str)) width += IsLatinOrDigit(unit) ? 2 : 3;
    return width >= 3 && width <= 24;
}

bool LoaderBannedWord::CheckKSC5601(char16_t c) {
    // The binary search needs CommonSyllables to be sorted in ascending order.
    return std::ranges::binary_search(CommonSyllables, c);
}

bool LoaderBannedWord::CheckKSC5601(std::string_view data) {
    return std::ranges::all_of(ToUtf16(data), [](char16_t unit) { return CheckKSC5601(unit); });
}

bool LoaderBannedWord::isKoreanIncluded(std::u16string_view text) {
    // Counts single consonants and whole syllables; a vowel on its own does not count.
    return std::ranges::any_of(
        text, [](char16_t unit) { return (unit >= u'ㄱ' && unit <= u'ㅎ') || (unit >= u'가' && unit <= u'힣'); });
}

void LoaderBannedWord::ReadStreamBefore() {
    // ReadList takes the bytes of these files later, so all three are requested ahead of
    // ReadStream.
    for (std::string_view path : {NameList, ChatList, WhiteList}) LoadMemoryStreamFromFilePath(path);
}

void LoaderBannedWord::ReadStream() {
    _nameFilter = ReadList(NameList);
    _chatFilter = ReadList(ChatList);
    _whiteFilter = ReadList(WhiteList);
}

Trie LoaderBannedWord::ReadList(std::string_view path) const {
    const std::string* text = GetBytesFromFile(path);
    if (!text) return Trie();
    std::vector<std::u16string> words;
    for (std::string_view line : Split(WithoutByteOrderMark(*text), "\r\n")) words.push_back(ToUtf16(ToLower(line)));
    return Trie(std::move(words));
}

std::u16string LoaderBannedWord::WordMaskingByMatch(std::u16string_view word) const {
    return _chatFilter.Has(word) ? Mask(word) : std::u16string(word);
}

std::u16string LoaderBannedWord::FilterEngAndMasking(std::u16string_view word) const {
    std::u16string masked(word);
    for (auto end = word.begin(); end != word.end();) {
        auto begin = std::find_if(end, word.end(), IsOfLatinRun);
        end = std::find_if_not(begin, word.end(), IsOfLatinRun);
        std::u16string_view run(begin, end);
        // Runs are cut from the untouched word, so masking one does not move the next. Replace
        // masks the run wherever it occurs in the word.
        if (_chatFilter.Has(run)) Replace(masked, run, Mask(run));
    }
    return masked;
}

std::u16string LoaderBannedWord::WordMaskingByLike(std::u16string_view word) const {
    // Harmless words are hidden first, so a banned word inside one is not found.
    std::u16string masked = WithoutHarmless(std::u16string(word));
    for (std::u16string_view banned : WordsIn(_chatFilter, masked)) Replace(masked, banned, Mask(banned));
    for (size_t i = 0; i < word.size(); ++i) {
        // The placeholder's position is also that of the hidden letter, as no step changes the
        // length.
        if (masked[i] == Harmless) masked[i] = word[i];
    }
    return masked;
}

std::u16string LoaderBannedWord::WithoutHarmless(std::u16string text) const {
    for (std::u16string_view word : WordsIn(_whiteFilter, text)) {
        Replace(text, word, std::u16string(word.size(), Harmless));
    }
    return text;
}

}
