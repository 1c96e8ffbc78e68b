/*
 * Opens the edit window around an editor and hands that editor the means to close it.
 */
#include "client/tools/devkit/inspector/MEditWindow.h"

#include <utility>

namespace vanta {

void MEditWindow::ShowWindow(std::unique_ptr<MInstanceMemberEditItem> editor) {
    auto& window = Open<MEditWindow>("[VArevor EditWindow]");
    window._editor = std::move(editor);
    window._editor->CloseAction = [&window] { window.Close(); };
}

}
