/*
 * Keeps turns and places of bones within the body and converts them to placements relative to each
 * parent, which PlacesOf chains back into matrices. A Bending starts from the places at rest; Turn
 * and Reach then overwrite a bone's entries using what its parent holds at that moment. So parents
 * are turned before their children, and Placements is read last. The skeleton's vectors are held
 * by reference and must outlive the Bending.
 */
#include "demo/tools/art/Bending.h"

#include <algorithm>

namespace engine::art {

void Skeleton::Set(int bone, const char* name, int parent, Vector3 position) {
    at[bone] = position;
    bones[bone] = {name, parent, {parent < 0 ? position : position - at[parent]}};
}

std::vector<Matrix> Skeleton::PlacesOf(const std::vector<Placement>& placements) const {
    std::vector<Matrix> places;
    for (size_t i = 0; i < bones.size(); i++) {
        const auto& [position, rotation, scale] = placements[i];
        Matrix place = Matrix::Placed(position, rotation, scale);
        // Reads the parent's finished matrix, so a parent needs a lower index than its children.
        places.push_back(bones[i].parent < 0 ? place : places[bones[i].parent] * place);
    }
    return places;
}

Bending::Bending(const Skeleton& skeleton)
    : _bones(skeleton.bones), _at(skeleton.at), _turns(skeleton.bones.size()), _places(skeleton.at) {}

void Bending::Turn(int bone, Quaternion turn, Vector3 shift) {
    int parent = _bones[bone].parent;
    _turns[bone] = turn;
    _places[bone] = (parent < 0 ? _at[bone] : Within(parent, _at[bone])) + shift;
}

void Bending::Reach(int upper, int lower, int end, Vector3 target, Vector3 pole, Vector3 restPole) {
    Vector3 start = Within(_bones[upper].parent, _at[upper]);
    float first = Distance(_at[upper], _at[lower]), second = Distance(_at[lower], _at[end]);
    Vector3 way = target - start;
    // Bones of 0.5 and 0.3 keep the length between 0.21 and 0.7984, so the limb stops just short
    // of folded or straight and a target out of range is only approached.
    float length = std::clamp(way.Length(), std::abs(first - second) + 0.01f, (first + second) * 0.998f);
    way = way.Normalized();
    // The law of cosines: sides 0.5 and 0.3 over a length of 0.6 put the joint 0.433 along the way
    // and, by the root below, 0.249 out towards the pole.
    float along = (first * first - second * second + length * length) / (2 * length);
    Vector3 out = (pole - way * Dot(pole, way)).Normalized();
    Vector3 joint = start + way * along + out * std::sqrt(std::max(first * first - along * along, 0.0f));
    Vector3 hinge = Cross(way, out);

    auto turn = [&](int from, int to, Vector3 direction) {
        Vector3 rest = _at[to] - _at[from];
        // Takes off the frame the bone has at rest, then puts on the wanted one; the hinge settles
        // the roll around the bone.
        return Quaternion::Look(direction, hinge) * Quaternion::Look(rest, Cross(rest, restPole)).Inverse();
    };
    Turn(upper, turn(upper, lower, joint - start));
    // Comes second because Turn places the lower bone by what the upper one has just been given.
    Turn(lower, turn(lower, end, start + way * length - joint));
}

std::vector<Placement> Bending::Placements() const {
    std::vector<Placement> placements;
    for (size_t i = 0; i < _bones.size(); i++) {
        const Bone& bone = _bones[i];
        if (bone.parent < 0) {
            placements.push_back({_places[i], _turns[i] * bone.rest.rotation});
            continue;
        }
        // Turns are held within the body, so the parent's is taken out of both the offset and the
        // child's own turn.
        Quaternion back = _turns[bone.parent].Inverse();
        placements.push_back({back * (_places[i] - _places[bone.parent]), back * _turns[i] * bone.rest.rotation});
    }
    return placements;
}

}
