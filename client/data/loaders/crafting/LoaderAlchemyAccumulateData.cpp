/*
 * Keys the reward rows by step and admits to the track those that pass three tests in turn: step,
 * points and number of reward items.
 */
#include "client/data/loaders/crafting/LoaderAlchemyAccumulateData.h"

namespace vanta {

void LoaderAlchemyAccumulateData::ReadStream() {
    _byStep = KeyRows(GetDataObjects<AlchemyAccumulateData>(), &AlchemyAccumulateData::RewardStep);
    int lastStep = 0, lastPoint = 0;
    for (const auto& [step, row] : _byStep) {
        if (step != lastStep + 1) {
            Report(*row, "Id[{0}], RewardStep 단계 오류 : {1}", row->Id, step);
            continue;
        }
        // Advances before the other tests, so bad points do not break the chain, but a gap does:
        // of steps 1, 2, 4 and 5, both 4 and 5 are reported and left out.
        lastStep = step;
        if (row->AlchemyAcummulatePoint <= lastPoint) {
            Report(*row, "Id[{0}], AlchemyAcummulatePoint 오류 : {1}", row->Id, row->AlchemyAcummulatePoint);
            continue;
        }
        lastPoint = row->AlchemyAcummulatePoint;
        if (row->RewardItemId.size() != 2) {
            Report(*row, "Id[{0}], RewardItemId[] 갯수 오류 : lenght({1})", row->Id, row->RewardItemId.size());
            continue;
        }
        _track.push_back(row);
    }
}

}
