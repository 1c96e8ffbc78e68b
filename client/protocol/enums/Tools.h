/*
 * Numbers the states and choices of the developers' tools: coroutines, logging, and the inspection
 * of objects and their variables.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(COROUTINE_STATE, int32_t, NONE = 0, PROCESSING = 1, DONE = 2, STOP = 3);

DECLARE_ENUM(InstanceItemType, int32_t, INSTNCE = 0, INSTNCE_WITH_INDEX = 1, INSTNCE_WITH_KEY = 2, HANDLE_FIELD = 10,
             HANDLE_PROPERTY_READ_ONLY = 20, HANDLE_PROPERTY_EDITABLE = 21);

/* Each value is a single bit, so categories can be combined: Debug | InGame is 4 | 8 = 12. */
DECLARE_ENUM(LogCategory, int32_t, Default = 2, Debug = 4, InGame = 8);

DECLARE_ENUM(LogFileType, int32_t, JSON = 0, XML = 1);

DECLARE_ENUM(LogViewType, int32_t, LOG_LIST = 0, LOG_DETAIL = 1);

/* These are not bits, though some look so: ERROR, 10, contains the 2 of READY. Compare whole
   values. */
DECLARE_ENUM(LogWriterState, int32_t, NONE = 0, INITIALIZING = 1, READY = 2, WRITING = 4, ERROR = 10);

DECLARE_ENUM(MLogLevel, int32_t, INFO = 1, WARNING = 2, ERROR = 4);

DECLARE_ENUM(ObjectType, int32_t, OBJECT = 0, SCENE_OBJECT = 1, COMPONENT = 2, CLASS = 3, ARRAY = 4, LIST = 5,
             DICTIONARY = 6);

DECLARE_ENUM(VariableType, int32_t, FIELD = 0, PROPERTY = 1, NOT_FOUND = 2);

DECLARE_ENUM(WatchType, int32_t, NONE = 0, ONCE = 1, CONTINUE = 2, INSTANCE = 3);

DECLARE_ENUM(eLogType, int32_t, Unknown = 0, System = 1, Debug = 2, Info = 3, Warning = 4, Error = 5);

}
