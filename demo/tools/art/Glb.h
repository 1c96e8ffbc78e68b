#pragma once

#include <string>

namespace engine::art {

class Model;

// The model as binary glTF.
std::string WriteGlb(const Model& model);

}
