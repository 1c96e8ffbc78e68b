/*
 * Reads the two setting fields, ip and port, into the members of those names.
 */
#include "client/tools/devkit/writers/MLogSocketWriter.h"

#include "client/tools/devkit/SettingField.h"

namespace vanta {

void MLogSocketWriter::ReadSetting(const XmlElement& setting) {
    ReadSettingField(setting, "ip", ip);
    ReadSettingField(setting, "port", port);
}

}
