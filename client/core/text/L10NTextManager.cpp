/*
 * Holds the texts of one language, stored under the hash of their key, and the font that goes with
 * it. The built-in table is read first and the tables of the bundles follow asynchronously; as a
 * text is only added where its key is new, the earlier table wins. Changing the language therefore
 * has to clear the texts before anything is read again. Lookups that fail are announced through
 * OnMissingText and show the key instead.
 */
#include "client/core/text/L10NTextManager.h"

#include <algorithm>

#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/presentation/LoaderLocalization.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "engine/base/Csv.h"
#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/text/FallbackFonts.h"
#include "engine/text/Font.h"

namespace vanta {
namespace {

constexpr std::string_view DefaultFilePath = "Localization";
constexpr std::string_view DataFilePathFormat = "Assets/ResourceBundles/Data/Localization/{0}.csv";

// In the order of Language. Where the program does not ship with one, the font with the most letters stands in.
constexpr std::string_view Fonts[] = {"Arial", "Font/NanumSquareB", "Font/arudjingxiheib5_bd"};
constexpr std::string_view StandInFont = "Font/NanumBarunGothic";

// Kept outside the instance, so that the language can be asked for and set before there is one.
Language currentLanguage = Language::English;

// What Unknown stands for; none if that is not one of ours.
std::optional<Language> Resolve(Language language) {
    if (language != Language::Unknown) return language;
    std::optional<Language> ofDevice = FindEnum<Language>(Device::Instance().language);
    // An Unknown from the device must not pass as a result, or the callers' fallback to English
    // would not apply.
    return ofDevice == Language::Unknown ? std::nullopt : ofDevice;
}

std::string AddressOf(const Localization_Header& header) {
    return Format(DataFilePathFormat, header.LocalizationTableName);
}

std::string WithLineBreaks(std::string_view text) {
    return ReplaceAll(text, "\\n", "\n");
}

// The exception ends the reading of the whole table; Read catches and logs it.
size_t ColumnOf(const std::vector<std::string>& header, std::string_view name) {
    auto found = std::ranges::find(header, name);
    if (found == header.end()) throw DataError(Format("there is no column {0}", name));
    return static_cast<size_t>(found - header.begin());
}

}

Event<>& L10NTextManager::OnChangeLanguage() {
    static Event<> changed;
    return changed;
}

Event<std::string_view>& L10NTextManager::OnMissingText() {
    static Event<std::string_view> missing;
    return missing;
}

// False means that English had to stand in. Texts already loaded survive a call that leaves the
// language as it was. Neither the bundles' tables are requested here nor the listeners told.
bool L10NTextManager::Create(Language language) {
    L10NTextManager& texts = Instance();
    std::optional<Language> resolved = Resolve(language);
    Language former = std::exchange(currentLanguage, resolved.value_or(Language::English));
    if (former != currentLanguage) texts.Clear();
    texts.ReadBuiltIn();
    texts.UpdateFont();
    return resolved.has_value();
}

Language L10NTextManager::GetLanguage() {
    return currentLanguage;
}

void L10NTextManager::SetLanguage(Language language) {
    Language former = std::exchange(currentLanguage, Resolve(language).value_or(Language::English));
    // Compares resolved languages: Unknown on a Korean device changes nothing while Korean is
    // current.
    if (former != currentLanguage && IsExistInstance()) Instance().ChangeLanguage();
}

Loading<> L10NTextManager::Load(const Localization_Header& header) {
    std::string address = AddressOf(header);
    Loading<Asset<FileContent>> loading = Content::Instance().Load<FileContent>(address);
    // The column is chosen when the file arrives, not when it is requested, so the rows fit the
    // language that is current by then.
    loading.Then(Guarded([this, address](Asset<FileContent> table) { Read(table, address); }));
    return loading;
}

// The files come together, since each wait for one would take a frame or two.
Routine L10NTextManager::LoadAllAsync() {
    std::vector<std::string> addresses;
    for (const auto& [id, header] : DataManager::Get<LoaderLocalization>().GetLocalizationDataDic()) {
        if (id != 0) addresses.push_back(AddressOf(*header));
    }
    auto tables = co_await Content::Instance().LoadAll<FileContent>(addresses);
    // Where two tables share a key, the one read first keeps it.
    for (const auto& [address, table] : tables) Read(table, address);
}

void L10NTextManager::ReloadAll() {
    // Comes first so that the built-in texts are available at once and take precedence over those
    // that arrive later.
    ReadBuiltIn();
    StartRoutine(_loadingAll, LoadAllAsync());
}

// The pointer leads into the dictionary and does not outlast a Clear.
const std::string* L10NTextManager::Find(std::string_view key) const {
    return VantaCommon::IsValidDataAssetString(key) ? _stringTableDictionary.Find(TroskUtil::GetCrcHashCode(key))
                                                    : nullptr;
}

// An invalid key gives an empty text and is not reported. A valid one without a text is reported
// and returned itself, so that it can be seen on screen.
std::string L10NTextManager::GetText(std::string_view key) const {
    if (const std::string* text = Find(key)) return *text;
    if (!VantaCommon::IsValidDataAssetString(key)) return {};
    OnMissingText()(key);
    return WithLineBreaks(key);
}

std::string L10NTextManager::GetText(std::string_view key, FormatValues values) const {
    const std::string* pattern = Find(key);
    std::string text;
    // Without a pattern the key serves as one: a missing "{0} items" with the value 3 still gives
    // "3 items". GetText has then reported the key, which is why the next line reports only
    // patterns that were found but could not be formatted.
    bool isFormatted = pattern ? TryFormat(text, *pattern, values) : TryFormat(text, GetText(key), values);
    if (pattern && !isFormatted) OnMissingText()(key);
    return isFormatted ? text : std::string(key);
}

void L10NTextManager::CheckforSystemMessages() const {
    const auto& stream = DataManager::Instance().GetStream();
    // The check runs only with a stream whose environment asks for it.
    if (!stream || !ChecksTables(stream->GetEnviorment())) return;
    const auto& table = DataManager::Get<LoaderSystemMessage>();
    for (const SystemMessageData& message : table.GetAllSystemMessageData()) {
        const std::string& key = message.ExpressMessage;
        if (key.empty()) {
            table.PrintLogError(
                Format("SystemMessage 데이터 ExpressMessage 없음 Id:{0}, ExpressMessage:{1}", message.Id, key));
        } else if (GetText(key) == key) {
            table.PrintLogError(
                Format("SystemMessage 데이터 Localization 없음 SystemMessageData Id:{0}, ExpressMessage:{1}",
                       message.Id, key));
        }
    }
}

// The order matters. Old texts have to go first, since reading does not overwrite them, and the
// font is set before listeners refresh what they show. The bundles' tables may still be loading
// when the listeners are called.
void L10NTextManager::ChangeLanguage() {
    Clear();
    ReloadAll();
    UpdateFont();
    OnChangeLanguage()();
}

void L10NTextManager::ReadBuiltIn() {
    Read(Content::Instance().LoadNow<FileContent>(DefaultFilePath), DefaultFilePath);
}

void L10NTextManager::Read(const Asset<FileContent>& table, std::string_view address) {
    try {
        // A missing file is passed over without a message. A corrupt one keeps the rows that were
        // read before the error.
        if (table) ReadRows(table->Text());
    } catch (const DataError& failure) {
        Log::Error(Format("{0}: {1}", address, failure.what()));
    }
}

void L10NTextManager::ReadRows(std::string_view table) {
    CsvReader csv(table);
    std::vector<std::string> row;
    if (!csv.Next(row)) return;
    size_t key = ColumnOf(row, "KEY");
    // Columns are found by name, so their order in the file is free, and the language's enum name
    // must match its heading.
    size_t text = ColumnOf(row, EnumName(currentLanguage));
    while (csv.Next(row)) {
        // Both columns are read below, so the row has to reach the further one: with KEY at 0 and
        // the text at 3, it needs four cells.
        if (row.size() <= std::max(key, text)) throw DataError(Format("the row of {0} is too short", row.front()));
        _stringTableDictionary.TryAdd(TroskUtil::GetCrcHashCode(row[key]), WithLineBreaks(row[text]));
    }
}

void L10NTextManager::UpdateFont() {
    auto language = static_cast<size_t>(currentLanguage);
    // The language's value is the index into Fonts; one beyond the list leaves the current font in
    // place.
    if (language >= std::size(Fonts)) return;
    Asset<Font> font = Content::Instance().LoadNow<Font>(Fonts[language]);
    _curFont = font ? font : Content::Instance().LoadNow<Font>(StandInFont);
    // Texts outside of windows keep their own font, which lacks Chinese letters.
    if (auto* fallbacks = FallbackFonts::Existing()) {
        // For the other languages, null withdraws the preference that Chinese may have set.
        fallbacks->Prefer(currentLanguage == Language::Chinese ? _curFont : nullptr);
    }
}

}
