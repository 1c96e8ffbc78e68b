#pragma once

namespace vanta {

// With the first character that enters a zone. All of it stays, hidden in the lobby, until the player logs out; for the
// next character it is only refreshed.
void CreateHUDSet();
// Afterwards: the menu bar, which tells that the set exists.
void CreateHUDMenu();

// With the plates above characters. While a screen or the character sheet stands in their place, they stay hidden. A
// talk hides the HUD alone, and messages too.
void ShowHUDCanvases(bool show);

}
