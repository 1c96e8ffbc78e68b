/*
 * Reads, parses and hands over a stored file, and turns a DataError from any of these steps into a
 * log entry and a renamed file, so that the caller goes on with its defaults.
 */
#include "engine/device/StoredJson.h"

#include <filesystem>
#include <optional>
#include <system_error>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

void LoadStoredJson(const std::string& path, const std::function<void(const Json&)>& take) {
    if (!Files::Exists(path)) return;
    try {
        std::optional<std::string> text = Files::ReadText(path);
        if (!text) throw DataError("not readable");
        take(Json::Parse(*text));
    } catch (const DataError& failure) {
        std::string aside = path + ".damaged";
        Log::Error(path + ": " + failure.what() + "; kept as " + aside);
        std::error_code ignored;
        // With an error code a failed rename does not throw; the file then stays where it is.
        std::filesystem::rename(path, aside, ignored);
    }
}

}
