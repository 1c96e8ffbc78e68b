/*
 * Turns the settings document into loggers with their writers, and log categories. Parse checks
 * the root's name, then hands each listed element to ReadLogger or ReadCategory, which start from
 * default values and overwrite what the element gives. A DataError from any step leaves Parse, so
 * the caller gets complete settings or none.
 */
#include "client/tools/devkit/MLogSettingData.h"

#include <optional>
#include <string>

#include "client/tools/devkit/SettingField.h"

namespace vanta {
namespace {

// The elements of a list; none if the list is missing.
std::vector<const XmlElement*> SettingEntries(const XmlElement& element, std::string_view list,
                                              std::string_view entry) {
    // The pointers lead into the parsed tree, so they are used while Parse still holds its root.
    const XmlElement* found = element.Child(list);
    return found ? found->Children(entry) : std::vector<const XmlElement*>();
}

std::shared_ptr<MLogger> ReadLogger(const XmlElement& element) {
    auto logger = std::make_shared<MLogger>();
    ReadSettingField(element, "isActive", logger->isActive);
    ReadSettingField(element, "name", logger->name);
    ReadSettingField(element, "loggerType", logger->loggerType);
    ReadSettingField(element, "isInfoEnable", logger->isInfoEnable);
    ReadSettingField(element, "isWarnningEnable", logger->isWarnningEnable);
    ReadSettingField(element, "isErrorEnable", logger->isErrorEnable);
    for (const XmlElement* category : SettingEntries(element, "categoryStringList", "string")) {
        logger->categoryStringList.push_back(category->text);
    }
    for (const XmlElement* setting : SettingEntries(element, "writerList", "writer")) {
        const std::string* className = setting->attributes.Find("class");
        // Create throws for a name it does not know, so the writer is used without a null check.
        std::unique_ptr<MLogWriter> writer = MLogWriter::Create(className ? *className : "");
        // Defaults come first because ReadSetting leaves missing values alone; the other way round
        // they would overwrite what was read.
        writer->SetDefault();
        writer->ReadSetting(*setting);
        logger->writerList.push_back(std::move(writer));
    }
    return logger;
}

LogCategoryItem ReadCategory(const XmlElement& element) {
    LogCategoryItem item;
    ReadSettingField(element, "name", item.name);
    ReadSettingField(element, "isDefault", item.isDefault);
    // Starting from the text of the default colour lets a missing element pass through the same
    // parse as a given one.
    std::string colorText = item.color.ToText();
    ReadSettingField(element, "color", colorText);
    std::optional<Color> color = Color::Parse(colorText);
    if (!color) throw DataError(Format("color cannot be \"{0}\"", colorText));
    item.color = *color;
    return item;
}

}

MLogSettingData MLogSettingData::Parse(std::string_view document) {
    XmlElement root = XmlElement::Parse(document);
    if (root.name != "MLogSettingData") throw DataError("these are other settings: " + root.name);
    MLogSettingData data;
    for (const XmlElement* logger : SettingEntries(root, "loggerList", "MLogger")) {
        data.loggerList.push_back(ReadLogger(*logger));
    }
    // Without this element the categories stay as MLogCategoryData constructs them.
    if (const XmlElement* categories = root.Child("logCategory")) {
        for (const XmlElement* category : SettingEntries(*categories, "categoryItemList", "LogCategoryItem")) {
            data.logCategory.categoryItemList.push_back(ReadCategory(*category));
        }
    }
    return data;
}

}
