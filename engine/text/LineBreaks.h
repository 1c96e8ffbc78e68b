#pragma once

namespace engine {

bool IsBlank(char32_t letter);

// Whether a line may break between two characters: after spaces, and beside Chinese and Japanese characters unless that
// separates punctuation from its word.
bool MayBreak(char32_t before, char32_t after);

}
