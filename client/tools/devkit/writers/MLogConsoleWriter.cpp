/*
 * Prefixes each message and hands it to the log function for its level; a level other than these
 * three writes nothing.
 */
#include "client/tools/devkit/writers/MLogConsoleWriter.h"

#include "engine/base/Log.h"

namespace vanta {

void MLogConsoleWriter::Write(const MLogData& data) {
    std::string text = "[VArevor] " + data.message;
    if (data.level == MLogLevel::INFO) Log::Info(text);
    if (data.level == MLogLevel::WARNING) Log::Warning(text);
    if (data.level == MLogLevel::ERROR) Log::Error(text);
}

}
