/*
 * Makes a log writer from the class name found in the settings. This is the one place here that
 * knows the concrete writer classes, so a new one needs its include and its own branch.
 */
#include "client/tools/devkit/MLogWriter.h"

#include <string>

#include "client/tools/devkit/writers/MLogConsoleWriter.h"
#include "client/tools/devkit/writers/MLogFileWriter.h"
#include "client/tools/devkit/writers/MLogGUIWriter.h"
#include "client/tools/devkit/writers/MLogPopupWriter.h"
#include "client/tools/devkit/writers/MLogSocketWriter.h"
#include "client/tools/devkit/writers/MLogSpreadsheetWriter.h"
#include "engine/base/DataError.h"

namespace vanta {

// The match is exact, including case. The result is never null: an unknown name throws, with the
// name in the message.
std::unique_ptr<MLogWriter> MLogWriter::Create(std::string_view className) {
    if (className == "MLogConsoleWriter") return std::make_unique<MLogConsoleWriter>();
    if (className == "MLogFileWriter") return std::make_unique<MLogFileWriter>();
    if (className == "MLogGUIWriter") return std::make_unique<MLogGUIWriter>();
    if (className == "MLogPopupWriter") return std::make_unique<MLogPopupWriter>();
    if (className == "MLogSocketWriter") return std::make_unique<MLogSocketWriter>();
    if (className == "MLogSpreadsheetWriter") return std::make_unique<MLogSpreadsheetWriter>();
    throw DataError("there is no writer \"" + std::string(className) + "\"");
}

}
