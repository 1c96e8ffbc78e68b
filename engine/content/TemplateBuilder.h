/*
 * Declares the builder that holds a template's parsed lines and unfinished fields from one call of
 * Build to the next. It has two roles: it is driven as a TemplateSource, and while it parses
 * values it passes itself on as FieldReferences, through which they can look up elements and
 * assets.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Elements.h"
#include "engine/content/StyleSheet.h"
#include "engine/content/TemplateFormat.h"
#include "engine/content/TemplateText.h"
#include "engine/object/Scene.h"

namespace engine {

// Builds the objects of a template from its text. Invalid parts are logged and skipped.
class TemplateBuilder final : public TemplateSource, public FieldReferences {
public:
    TemplateBuilder(std::string_view text, const std::string& address);

    void Build(ObjectRoots& roots, AssetLinks& links) override;

private:
    // A field whose parsing is deferred until all that it may refer to exists.
    struct FieldText {
        Ref<Component> component;
        const Field* field;
        std::string text;
        // Points into _lines, which therefore must not change once fields are collected.
        const TemplateLine* line;
    };

    Ref<SceneObject> Find(std::string_view path) const override;
    std::shared_ptr<void> FindAsset(const AssetKind& kind, std::string_view address) const override;

    bool TryExpandFrames();
    void AskForParts();
    void MakeObjects(ObjectRoots& roots);
    Ref<SceneObject> MakeObject(const TemplateLine& line, ObjectRoots& roots, Ref<SceneObject> parent);
    Ref<SceneObject> CopyTemplate(const TemplateLine& line, ObjectRoots& roots, Ref<SceneObject> parent);
    void AddKindsAndValues(const TemplateLine& line, const std::vector<TemplateWord>& words, SceneObject& object);
    void AddKind(const TemplateLine& line, SceneObject& object, const std::string& name);
    bool AddField(const TemplateLine& line, const std::vector<Ref<Component>>& components, size_t before,
                  const TemplateWord& word);
    bool SetOwnValue(SceneObject& object, Ref<Component> component, const TemplateWord& word);
    void ReadFields();
    void Report(const TemplateLine& line, const std::string& problem) const;

    std::string _address;
    // As written at first, and with the frames expanded once _expanded is set.
    std::vector<TemplateLine> _lines;
    Asset<StyleSheet> _styles;
    std::vector<FieldText> _fields;
    Elements _elements;
    // The element whose field is being read.
    Ref<SceneObject> _reader;
    // Belongs to the caller of Build and is set anew at each call.
    AssetLinks* _links = nullptr;
    // Runs over the whole template, not one line, and is checked against MostCopiedObjects.
    size_t _copiedObjects = 0;
    size_t _styledBytes = 0;
    bool _expanded = false;
    bool _made = false;
};

}
