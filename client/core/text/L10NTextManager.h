#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Language.h"
#include "engine/base/Format.h"
#include "engine/base/OrderedMap.h"
#include "engine/content/Asset.h"
#include "engine/content/Loading.h"

namespace engine {
class Font;
}

namespace vanta {

struct Localization_Header;

// Holds the texts of one language. They come from tables with a column KEY and one for each language: first from the
// one that the program ships with, later from those of the content. The first text of a key wins.
class L10NTextManager : public PersistentSingleton<L10NTextManager> {
public:
    static Event<>& OnChangeLanguage();
    // GetText found no text for this, or none that fits the values. It may be a plain text that was passed as a key.
    static Event<std::string_view>& OnMissingText();

    // Reads the program's own table. False if the device's language was requested and is not supported: English is used
    // then.
    static bool Create(Language language);
    static Language GetLanguage();
    // Reloads all texts; those of the content follow in the next frames.
    static void SetLanguage(Language language);

    const Asset<Font>& CurFont() const { return _curFont; }

    // One of the content's tables, or all of them: they are read in the order of their list.
    Loading<> Load(const Localization_Header& header);
    Routine LoadAllAsync();
    // Adds what was added to the tables since they were read.
    void ReloadAll();
    void Clear() { _stringTableDictionary.Clear(); }

    // Null if the key has no text. The pointer is valid until the texts are cleared.
    const std::string* Find(std::string_view key) const;
    std::string GetText(std::string_view key) const;
    std::string GetText(std::string_view key, FormatValues values) const;

    // Logs, for the tables' authors, the system messages that have no text.
    void CheckforSystemMessages() const;

private:
    void ChangeLanguage();
    void ReadBuiltIn();
    void Read(const Asset<FileContent>& table, std::string_view address);
    void ReadRows(std::string_view table);
    void UpdateFont();

    // By the hash of the key.
    OrderedMap<int32_t, std::string> _stringTableDictionary;
    Asset<Font> _curFont;
    RoutineHandle _loadingAll;
};

}
