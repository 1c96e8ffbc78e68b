/*
 * Turns action scripts from XML or bytes into ActionData, and back into bytes, so that tests can
 * write a script as short text and store it in the form the game loads.
 */
#pragma once

#include <memory>
#include <string>

#include "client/combat/action/ActionData.h"
#include "client/core/util/StringHash.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Xml.h"

namespace vanta {

/* Adds the root and an empty ActionDataInfo, so callers pass only Action elements, or nothing for
   a script without actions. */
inline std::shared_ptr<ActionData> FromXML(std::string_view actions, bool isServer = false) {
    auto script = std::make_shared<ActionData>();
    script->LoadXML(XmlElement::Parse("<Script><ActionDataInfo/>" + std::string(actions) + "</Script>"), isServer);
    return script;
}

inline std::shared_ptr<ActionData> FromBytes(std::string_view bytes, bool isServer = false) {
    auto script = std::make_shared<ActionData>();
    ByteReader reader(bytes);
    script->LoadBin(reader, isServer);
    return script;
}

inline std::string ToBytes(const ActionData& script) {
    ByteWriter writer;
    script.SaveBin(writer);
    return writer.Take();
}

inline int32_t Code(std::string_view action) {
    return TroskUtil::GetCrcHashCode(action);
}

}
