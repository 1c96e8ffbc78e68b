#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/BinaryForm.h"

namespace vanta {

template <class File>
std::string ToFile(const File& file) {
    ByteWriter writer;
    WriteBinary(writer, file);
    return writer.Take();
}

template <class File>
File FromFile(std::string_view bytes) {
    File file;
    ByteReader reader(bytes);
    ReadBinary(reader, file);
    return file;
}

// Any bytes are either refused or read. What is read can be written, and is read again as the same.
template <class File>
std::optional<File> ReadAnyFile(std::string_view bytes) {
    std::optional<File> file;
    try {
        file = FromFile<File>(bytes);
    } catch (const DataError&) {
        return std::nullopt;
    }
    std::string written = ToFile(*file);
    if (ToFile(FromFile<File>(written)) != written) throw std::logic_error("it is read as something else");
    return file;
}

}
