/*
 * Finds keys of texts in the client's code, in the interface templates and in the JSON tables, and
 * reports those without a row in TextKeys. The templates are built and walked first, because the
 * names of their elements can begin like keys and the check of the code has to leave them out.
 * Each check adds to a Problems that the test then compares or expects to be empty. Other tests
 * hold the texts against the game's own loader, the Chinese font and the input fields, and feed
 * small faulty inputs to the same checks to prove that they report.
 */
#include <regex>

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/UILocalize.h"
#include "demo/tools/MissingTexts.h"
#include "engine/base/Json.h"
#include "engine/base/Unicode.h"
#include "engine/content/Template.h"
#include "engine/text/Font.h"
#include "tests/client/ui/UIWorld.h"
#include "tests/content/SampleFiles.h"
#include "tests/content/TextKeys.h"

using namespace vanta;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

constexpr std::string_view NoKeyMark = "// not a text key";

// Patterns of Sheet.Column for those that are named like a text, but hold a file, a code or an enumerator. Such a
// column is still checked when one of its cells is a key, unless it is listed without a *.
constexpr std::string_view ColumnsWithoutTexts[] = {"*.*File*",
                                                    "*.*Prefab*",
                                                    "*.*Scene*",
                                                    "*.*NavMesh*",
                                                    "*.*Spawner*",
                                                    "*.*Action*",
                                                    "*.*Portrait*",
                                                    "*.*Table*",
                                                    "*.*Data*",
                                                    "*.*Bone*",
                                                    "*.*Texture*",
                                                    "*.*[sS]ound*Name",
                                                    "*.*Color",
                                                    "AreaSettingData.AreaNotifyKey",
                                                    "CameraActiveObject.Name",
                                                    "CameraSettingData.Name",
                                                    "ItemData.ItemAdMessage",
                                                    "QuestMarkData.Description",
                                                    "SystemMessageData.MessageType"};

// The folders below the game proper show no texts, and name columns like keys.
bool ShowsTexts(const SourceFile& source) {
    return std::ranges::none_of(std::array{"client/data/", "client/protocol/", "client/wire/"},
                                [&](const char* folder) { return source.Path().starts_with(folder); });
}

// The literals that are given as keys: to Localization, or to a function with Localized in its name. Each with whether
// it is the whole key for Localization, alone or as a side of ?:.
std::map<const Token*, bool> LiteralsLookedUp(const SourceFile& source) {
    // Keyed by the token's address, so the same literal at two places is judged at each by itself.
    // The pointers hold as long as the source does.
    std::map<const Token*, bool> literals;
    for (const Token& token : source.AllTokens()) {
        if (!token.IsWord() || !(&token)[1].Is("(")) continue;
        // Two tokens back, since "::" stands between, as in Localization::Get(.
        bool isLookUp = (&token)[-2].Is("Localization");
        if (!isLookUp && token.text.find("Localized") == token.text.npos) continue;
        std::vector<Tokens> arguments = ArgumentsAt(&token + 1);
        // The first argument is the key; the others are values to fill in, and may be any words.
        if (isLookUp && !arguments.empty()) arguments.resize(1);
        for (Tokens argument : arguments) {
            for (size_t i = 0; i < argument.size(); ++i) {
                const Token* part = &argument[i];
                // In isNew ? "UI_Yes" : "ui_gone" both literals are whole keys. In kind == "a" ? x
                // : y the "a" is not, as it follows ==. The test for i == 0 comes first because
                // the token before it is outside the argument.
                bool isWhole =
                    (i == 0 || part[-1].Is("?") || part[-1].Is(":")) && (i + 1 == argument.size() || part[1].Is(":"));
                // A literal after a + is the tail of a key and cannot be looked up by itself.
                if (part->IsLiteral() && !part[-1].Is("+")) literals[part] = isLookUp && isWhole;
                // What stands in brackets belongs to another call, so Name("Mail_Box") is jumped
                // over. Format is entered, because its literal is the pattern of the key.
                if (part->toPartner > 0 && !part[-1].Is("Format")) i += part->toPartner;
            }
        }
    }
    return literals;
}

// Most keys reach the look-up through a variable or a popup's parameters, so every literal that begins like a key
// counts.
void CheckKeysInCode(const SourceFile& source, const TextKeys& keys, const std::set<std::string>& elementKeys,
                     Problems& problems) {
    // Both passes go over the tokens of the same source, which is what makes the addresses
    // comparable.
    std::map<const Token*, bool> lookedUp = LiteralsLookedUp(source);
    for (const Token& literal : source.AllTokens()) {
        if (!literal.IsLiteral()) continue;
        const Token* token = &literal;
        bool isKey =
            lookedUp.contains(token) || (keys.IsOfKnownFamily(token->text) && !elementKeys.contains(token->text));
        if (!isKey) continue;
        // The unknown parts become a *: "Tab_{0}" gives "Tab_*", and "UI_Tab" + name gives
        // "UI_Tab*", which UI_Tab_1 satisfies.
        std::string key = PatternOfFormat(token->text) + (token[1].Is("+") || token->text.ends_with('_') ? "*" : "");
        // A whole key given to Localization counts in any spelling, so "STR" is checked. One with
        // a space is taken for a plain text, and the empty one for no text at all.
        bool isWholeWord = lookedUp.contains(token) && lookedUp[token] && !key.empty() && key.find(' ') == key.npos;
        // The * is replaced by a digit so that a pattern is judged by the same rule as a finished
        // key: "Tab_*" as "Tab_0".
        if (!isWholeWord && !LooksLikeTextKey(ReplaceAll(key, "*", "0"))) continue;
        if (source.LineOf(literal).ends_with(NoKeyMark)) continue;
        keys.Require(key, source.PlaceOf(literal), problems, Format(", or end the line with {0}", NoKeyMark));

        // Counting back from the literal: the bracket, Format, "::" and Localization. A key that
        // is chosen with ?: or built by a call is not at that place, and its values are not
        // counted.
        if (!token[-4].Is("Localization") || !token[-2].Is("Format")) continue;
        // The key itself is one of the arguments, hence the - 1; a nested call such as Add(1, 2)
        // is one value. Values beyond those that the text takes are not reported. A pattern has no
        // row, so its count is 0 and nothing is compared.
        if (size_t given = ArgumentsAt(token - 1).size() - 1; given < keys.ValueCount(key)) {
            problems.Add(source.PlaceOf(literal), "the text \"{0}\" takes {1} values and gets {2}; make them agree",
                         key, keys.ValueCount(key), given);
        }
    }
}

// A column holds keys if one of its cells is a key, or if it is named like a text.
void CheckKeysInTable(const TextFile& table, const TextKeys& keys, Problems& problems) {
    static const std::regex textName("Name|Desc|Dec|Title|Key|M[ae]ssage|Text|Localization");
    const Json sheets = Json::Parse(table.text);
    for (const auto& [sheet, rows] : sheets.Members()) {
        // The cells of all rows are gathered before any is judged, since one key in a late row
        // makes its whole column a column of keys. The sets also keep a repeated cell from being
        // reported twice.
        std::map<std::string, std::set<std::string>> columns;
        for (const Json& row : rows.Items()) {
            for (const auto& [name, value] : row.Members()) {
                columns[name].insert(value.AsText());
                // A cell may be a list, whose items then count as cells of the same column.
                for (const Json& item : value.Items()) columns[name].insert(item.AsText());
            }
        }
        for (const auto& [name, cells] : columns) {
            std::string column = Format("{0}.{1}", sheet, name);
            if (Contains(ColumnsWithoutTexts, column)) continue;
            auto fits = [&](std::string_view pattern) { return FitsPattern(column, pattern); };
            // A real key among the cells outweighs a pattern with a *: such patterns only take
            // back what the name suggests. Caption is checked because it holds UI_Yes, SkillName
            // because of its "Name"; PrefabName is not, as it fits "*.*Prefab*" and has no key.
            bool holdsKeys = std::ranges::any_of(cells, [&](const std::string& cell) { return keys.Has(cell); }) ||
                             (std::regex_search(name, textName) && std::ranges::none_of(ColumnsWithoutTexts, fits));
            for (const std::string& cell : cells) {
                if (!holdsKeys || keys.Has(cell) || !LooksLikeTextKey(cell)) continue;
                // Searched with its quotes, so that the cell is not found inside a longer one.
                keys.Require(cell, table.PlaceOf('"' + cell + '"'), problems,
                             Format(", or add {0} to ColumnsWithoutTexts in tests/content/TextsTest.cpp", column));
            }
        }
    }
}

// Gives the tests a world in which templates can be built, and the list that the checks of
// templates and most tests write to. The list lasts for one test, and a test that uses it must
// look at it in the end if its faults are to count.
class TextsContent : public UIWorld {
protected:
    // They are built first, since a key may be an argument of `use=`. Returns the keys of their elements.
    std::set<std::string> CheckKeysInTemplates(const std::vector<TemplateFile>& files, const TextKeys& keys) {
        std::set<std::string> elementKeys;
        for (const TemplateFile& file : files) {
            // A part is seen inside the templates that use it. A template that cannot be loaded
            // gives null and is passed over here.
            Asset<Template> built = file.isPart ? nullptr : content.Load<Template>(file.address).Wait();
            if (!built) continue;
            std::vector<Ref<SceneObject>> elements = built->Roots().Objects();
            // The list grows while it is walked, level by level, so it needs an index and a fresh
            // size() each time. The element is copied out of it, since adding the children may
            // move the list's storage.
            for (size_t i = 0; i < elements.size(); ++i) {
                Ref<SceneObject> element = elements[i];
                std::ranges::copy(element->Children(), std::back_inserter(elements));
                elementKeys.insert(element->Name());
                CheckKeyOf(*element, file, files, keys);
            }
        }
        return elementKeys;
    }

    // UI_ is the one family here, and UI_Of is the one key whose text takes values, two of them.
    // The seeded cases below count on both.
    static TextKeys SeededKeys() {
        Problems ignored;
        return {{{"a.csv",
                  "KEY,English,Korean,Chinese\nUI_Yes,Yes,예,是\nUI_Tab_1,One,하나,一\n"
                  "UI_Of,{0} of {1},{1}의 {0},{1}的{0}"}},
                ignored};
    }

    Problems problems;

private:
    void CheckKeyOf(SceneObject& element, const TemplateFile& file, const std::vector<TemplateFile>& files,
                    const TextKeys& keys) {
        Ref<UILocalize> localize = element.Get<UILocalize>();
        Ref<Label> label = element.Get<Label>();
        // At most one problem per element. A UILocalize with an empty key passes all three tests
        // without a report.
        if (localize && !localize->key.empty() && !keys.Has(localize->key)) {
            // The key may have been written in a part or handed to it, so the place is searched
            // for and not taken from the built element.
            keys.Require(localize->key, PlaceOfKey(localize->key, file, files), problems);
        } else if (localize && keys.Has(localize->key) && file.path.starts_with(ShippedContent) &&
                   !keys.IsShipped(localize->key)) {
            problems.Add(file.PlaceOf(localize->key),
                         "{0} is built before the content's texts are loaded; move \"{1}\" to {2}/Localization.csv",
                         file.address, localize->key, ShippedContent);
        } else if (!localize && label && keys.Has(label->Text())) {
            problems.Add(PlaceOfKey(label->Text(), file, files), "the label shows a key; write UILocalize key={0}",
                         label->Text());
        }
    }

    // In the template itself, or else in one that it uses.
    static std::string PlaceOfKey(const std::string& key, const TemplateFile& file,
                                  const std::vector<TemplateFile>& files) {
        // When no template has the key's letters, the place is asked of the template that was
        // being checked. With several that have them, the first in the list is named.
        auto other = std::ranges::find_if(files, [&](const TemplateFile& any) { return any.Has(key); });
        return (file.Has(key) || other == files.end() ? file : *other).PlaceOf(key);
    }
};

}

TEST_F(TextsContent, TheKeysThatCodeTemplatesAndTablesNameHaveTextsInEveryLanguage) {
    TextKeys keys(TextKeys::ReadFiles(), problems);
    std::set<std::string> elementKeys = CheckKeysInTemplates(InterfaceTemplates(), keys);
    for (const SourceFile& source : ClientSources()) {
        if (ShowsTexts(source)) CheckKeysInCode(source, keys, elementKeys, problems);
    }
    for (const TextFile& table : TextFile::ReadAll(SampleData + "/GameData", {".json"})) {
        CheckKeysInTable(table, keys, problems);
    }
    // This also covers the faults in the rows themselves, which the constructor of TextKeys put in
    // the same list.
    problems.ExpectNone();
}

TEST_F(TextsContent, TheGameReadsEveryFileOfTexts) {
    for (const TextFile& file : TextKeys::ReadFiles()) {
        std::vector<std::string_view> lines = Split(file.text, "\n", EmptyPieces::Drop);
        // The first line is the header; a file with nothing below it has no key to try.
        if (lines.size() < 2) continue;
        // One key is enough to show that the file was loaded. The key is what stands before the
        // first comma.
        EXPECT_TRUE(L10NTextManager::Instance().Find(Split(lines[1], ",").front()))
            << file.path << " is not read; it has to lie in the folder itself, and a build has to list it";
    }
}

TEST_F(TextsContent, TheChineseFontHasEveryLetterOfItsTexts) {
    const TextKeys keys(TextKeys::ReadFiles(), problems);
    Asset<Font> font = content.LoadNow<Font>("Font/arudjingxiheib5_bd");
    // The font is used below, so the test has to stop here without one.
    ASSERT_TRUE(font);
    std::set<std::string> missing;
    for (const std::string& text : keys.TextsIn(Language::Chinese)) {
        // TakeLetter shortens rest by one letter, which may be several bytes long.
        for (std::string_view rest = text; !rest.empty();) {
            std::string_view letter = rest;
            if (font->Has(TakeLetter(rest))) continue;
            // The bytes that rest has lost are the letter; the set names each missing one once.
            missing.emplace(letter.substr(0, letter.size() - rest.size()));
        }
    }
    EXPECT_THAT(missing, testing::IsEmpty()) << "docs/libraries.md tells how the font is made";
}

// Input fields take Latin and Korean letters only.
TEST_F(TextsContent, WhatPlayersHaveToTypeCanBeTyped) {
    // Faults in the rows are left to the first test; this one does not look at the list.
    const TextKeys keys(TextKeys::ReadFiles(), problems);
    for (Language language : {Language::English, Language::Korean, Language::Chinese}) {
        for (const char* key : {"UI_DeleteCharacter_Text_01", "UI_LOGIN_GUEST_Delete_Typing"}) {
            // TextIn throws for a key that has no row, so a renamed key fails the test and is not
            // skipped.
            const std::string& text = keys.TextIn(language, key);
            for (std::string_view rest = text; !rest.empty();) {
                // Zero is the answer for a letter that the field would refuse.
                EXPECT_NE(UIUtil::isValidateChar(TakeLetter(rest)), U'\0') << text;
            }
        }
    }
}

TEST_F(TextsContent, FaultyRowsAreFound) {
    const TextKeys keys(
        {{"a.csv",
          "KEY,English,Korean,Chinese\nA_1,{0:N0} {{1}},{0},{0}\nA_2,Two,,二\nA_3,{0},{0},{1}\nA_4,One, two,하나,一"},
         {"b.csv", "KEY,English,Korean,Chinese\nB_1,\"Two\nlines\",둘,二\nA_1,One,하나,一"},
         {"c.csv", "KEY,English,Korean\nC_1,One,하나"}},
        problems);
    // The list is sorted by its text, not by when a problem was found.
    EXPECT_THAT(problems.all, ElementsAre(StartsWith("a.csv:3: \"A_2\" has no Korean text"),
                                          StartsWith("a.csv:4: \"A_3\" has other placeholders"),
                                          StartsWith("a.csv:5: the row has 5 cells"),
                                          StartsWith("b.csv:4: \"A_1\" is hidden by \"A_1\" at a.csv:2"),
                                          StartsWith("c.csv:1: there is no column Chinese")));
}

// The sound cases matter as much as the faulty ones: "UI_No" stands in a comment, "Card_Box"
// begins like no known key, "UI_Root" is the name of an element, and "Plain words" is a text shown
// as it is. In the faulty ones "MailFull" has no underscore and is found only through the name of
// the function that takes it.
TEST_F(TextsContent, MissingKeysInCodeAreFound) {
    // Each with how the one problem begins, or with nothing if it is sound.
    const std::pair<std::string, std::string> cases[] = {
        {R"(Localization::Get("UI_Yes"); Localization::Get("Plain words"); Load("Card_Box"); // "UI_No")", ""},
        {R"(Ask({.yes = "UI_Yes", .no = "UI_No"});)", "there is no text \"UI_No\"; add it to"},
        {R"(Localization::Get(isNew ? "Mail_New" : Name("Mail_Box"));)", "there is no text \"Mail_New\""},
        {R"(Localization::Get("STR");)", "there is no text \"STR\""},
        {R"(Localization::Format(isNew ? "UI_Yes" : "ui_gone", 1);)", "there is no text \"ui_gone\""},
        {R"(Localization::Get(kind == "a" ? "" : Format("b{0}", i)); Localization::Format("UI_Of", "c", "d");)", ""},
        {R"(ShowSystemMessageLocalized("MailFull");)", "there is no text \"MailFull\""},
        {R"(Format("UI_Tab_{0}", i); "UI_Tab" + name;)", ""},
        {R"(Localization::Get(Format("Tab_{0}", i));)", "there is no text \"Tab_*\""},
        {R"(Element("UI_Root");)", ""},
        {R"(Play("UI_Open"); // not a text key)", ""},
        {R"(Localization::Format("UI_Of", Add(1, 2), 3);)", ""},
        {R"(Localization::Format("UI_Of", Add(1, 2));)", "the text \"UI_Of\" takes 2 values and gets 1"},
    };
    for (const auto& [code, expected] : cases) {
        Problems found;
        CheckKeysInCode(SourceFile({"a.cpp", "\n" + code}), SeededKeys(), {"UI_Root"}, found);
        EXPECT_EQ(found.all.size(), expected.empty() ? 0 : 1) << code;
        EXPECT_THAT(found.all, testing::Each(StartsWith("a.cpp:2: " + expected)));
    }
}

TEST_F(TextsContent, MissingKeysInTemplatesAndTablesAreFound) {
    const std::vector<TemplateFile> files = {
        {{"Part.txt", "Part\n  txt_a UILocalize key=UI_Yes\n  txt_b UILocalize key=Gone"}, "Test/Part.txt", true},
        {{"Whole.prefab", "Whole Rectangle\n  part use=Test/Part.txt active=false\n  txt_c text=UI_Of"}, "Test/Whole"},
    };
    // All are written before the first is built, because the second uses the first.
    for (const TemplateFile& file : files) Write(file.address, file.text);
    CheckKeysInTemplates(files, SeededKeys());
    CheckKeysInTable({"a.json", R"({"Sheet": [
        {"Caption": "UI_Yes", "SkillName": "Skill_Slash", "PrefabName": "Slash_01", "Kind": "Kind_Active"},
        {"Caption": "UI_No", "SkillName": "Plain words", "BoneName": "Bip_Head", "soundName": "Hit_01"}],
        "CameraSettingData": [{"Name": "Camera_Near"}]})"},
                     SeededKeys(), problems);
    // "Gone" is reported where it was written, in the part, though it was met in the template that
    // uses it. Camera_Near looks like a key but its column is listed by its full name, and "Plain
    // words" does not look like one.
    EXPECT_THAT(problems.all,
                ElementsAre(StartsWith("Part.txt:3: there is no text \"Gone\""),
                            StartsWith("Whole.prefab:3: the label shows a key"),
                            testing::MatchesRegex(
                                "a.json:2: there is no text \"Skill_Slash\".*Sheet.SkillName to ColumnsWithoutTexts.*"),
                            StartsWith("a.json:3: there is no text \"UI_No\"")));
}

TEST_F(TextsContent, AKeyWithoutATextIsAnErrorInTours) {
    MissingTexts missing;
    for (const char* sound : {"UI_Btn_Confirm", "", "null", "Rowan", "Two_words here", "확인", "1,500"}) {
        Localization::Get(sound);
    }
    Localization::Format("{0} left", 1);
    // Looked at before the faulty calls, so that a line caused by a sound one cannot be taken for
    // theirs.
    EXPECT_EQ(Logged(), "");

    EXPECT_EQ(Localization::Get("UI_Gone"), "UI_Gone");
    Localization::Get("UI_Gone");
    Localization::Format("MailFull", 1);
    EXPECT_EQ(Localization::Format("SystemMessage_2139", "one value of two"), "SystemMessage_2139");
    // Four faulty calls, three lines: the second look-up of UI_Gone adds none. The expression has
    // to match the whole log, so a fourth line would fail it.
    EXPECT_THAT(Logged(), testing::MatchesRegex("[^\n]*UI_Gone[^\n]*\n[^\n]*MailFull[^\n]*\n[^\n]*_2139[^\n]*"));
}
