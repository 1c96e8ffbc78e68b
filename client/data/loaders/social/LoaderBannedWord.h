#pragma once

#include <string>
#include <string_view>

#include "client/data/BaseLoader.h"
#include "client/data/Trie.h"

namespace vanta {

// What may be said and what a name may be. A list that is missing bans nothing.
class LoaderBannedWord : public BaseLoader {
public:
    // Spaces and letter case do not hide a word.
    bool HasNameBannedWord(std::string_view str) const;
    // Likewise; but a word within one of the white list does not count.
    bool HasChatBannedWord(std::string_view str) const;
    // Banned words become asterisks, and an emoji two spaces. Within a word that has Hangul any part is masked; other
    // words only as a whole.
    std::string ChatBannedWordFilter(std::string_view sentence) const;

    // Digits, Latin letters and common syllables, none three times in a row.
    static bool CheckValidForName(std::string_view name);
    static bool HasLetterThriceInARow(std::string_view name);
    // From 2 to 12 Latin letters or digits, 1 to 8 other letters, or a mix of that width.
    static bool CheckNameLength(std::string_view str);
    // The 2,350 syllables of KS X 1001.
    static bool CheckKSC5601(char16_t c);
    static bool CheckKSC5601(std::string_view data);
    static bool isKoreanIncluded(std::u16string_view text);

private:
    void ReadStreamBefore() override;
    void ReadStream() override;
    Trie ReadList(std::string_view path) const;

    std::u16string WordMaskingByMatch(std::u16string_view word) const;
    std::u16string FilterEngAndMasking(std::u16string_view word) const;
    std::u16string WordMaskingByLike(std::u16string_view word) const;
    std::u16string WithoutHarmless(std::u16string text) const;

    Trie _nameFilter;
    Trie _chatFilter;
    Trie _whiteFilter;
};

}
