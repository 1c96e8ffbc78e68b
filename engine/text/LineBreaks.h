#pragma once

namespace engine {

bool IsBlank(char32_t letter);

// Whether a line may end between two letters: behind blanks, and beside Korean, Chinese and Japanese letters unless
// that parts punctuation from its word.
bool MayBreak(char32_t before, char32_t after);

}
