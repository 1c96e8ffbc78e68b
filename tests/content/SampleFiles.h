#pragma once

#include <string>
#include <vector>

#include "tests/content/SourceFile.h"

namespace vanta {

// Read once.
const std::vector<SourceFile>& ClientSources();

struct TemplateFile : TextFile {
    std::string address;
    // It is only what others `use=`, and is checked as part of them.
    bool isPart = false;
};

// The sample's and the program's templates that have to do with the interface.
const std::vector<TemplateFile>& InterfaceTemplates();

}
