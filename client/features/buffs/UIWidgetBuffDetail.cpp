/*
 * Fills the detail window of one buff: the base class shows the summary, SetData adds the
 * description and a list of lines made from two lists of the buff.
 */
#include "client/features/buffs/UIWidgetBuffDetail.h"

#include "client/core/text/Localization.h"
#include "client/features/buffs/IntegratedBuff.h"

namespace vanta {

REGISTER_KIND(UIWidgetBuffDetail, "UI/Buff/UIWidgetBuffDetail.prefab");

void UIWidgetBuffDetail::SetData(const Buff& buff) {
    Show(buff);
    if (!buff) return;
    SetText("lbl_description", Localization::Get(buff->desc));
    // The handler has to be in place before Reload asks for lines. It holds the buff itself, so
    // the data outlives the call. With 3 stats and 2 ailments, index 2 is the last stat and index
    // 3 is ailment 0.
    _lines->OnReloaded = [buff](int index, UICardBuffDetailStat& line) {
        size_t stats = buff->stat.size();
        size_t at = static_cast<size_t>(index);
        at < stats ? line.SetData(buff->stat[at]) : line.SetData(buff->ailmentDesc.at(at - stats));
    };
    _lines->Reload(static_cast<int>(buff->stat.size() + buff->ailmentDesc.size()));
}

void UIWidgetBuffDetail::Init() {
    UIBuffSummary::Init();
    SetCloseButton("btn_close");
    _lines.emplace(Element("gridContents"));
}

void UIWidgetBuffDetail::OnDelete() {
    _lines.reset();
}

}
