/*
 * Places one label by the server's packet and compares it with the client's character, if there is
 * one. SetData does the work for each new packet, while OnLateFrame keeps the line's end on the
 * client's character in between. The label is reused, so PushClear has to undo what SetData left
 * in the target and the texts.
 */
#include "client/tools/cheat/CharacterDebugLabel.h"

#include <cmath>

#include "client/core/util/Ground.h"
#include "client/core/util/Vectors.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(CharacterDebugLabel);

namespace {

void MarkInvalid(const SceneObject& object, bool isInvalid) {
    ShaderValues& look = object.Find<Renderer>(Search::WithInactive)->overrides;
    isInvalid ? look.SetColor("_BaseColor", {1, 0, 0, 1}) : look.Clear();
}

bool LooksAlong(const ZoneCharacter& character, float angle) {
    constexpr float Tolerance = 0.1f;
    return std::abs(AngleBetween(GetAngle(character.Rotation()), angle)) <= Tolerance;
}

}

// Call this before SetData, which builds the texts by these flags.
void CharacterDebugLabel::SetFlag(bool showStatusEffect, bool showStat) {
    _texts.showStatusEffect = showStatusEffect;
    _texts.showStat = showStat;
}

void CharacterDebugLabel::SetData(const CharacterDebugInfo& info) {
    const ZoneCharacter* character = info.character.Get();
    const ZelkPositionPacket& place = info.packet.position;
    _texts.SetStringData(info);
    _target.Set(info.character);

    // The scale is a diameter: a radius of 0.5 gives 1. Without a character the radius is taken as
    // 1.
    float radius = character ? character->Radius() : 1;
    radiusObject->SetLocalScale({2 * radius, 0.25f, 2 * radius});
    MarkInvalid(*radiusObject, !character);
    forwardObject->SetLocalPosition({0, 0, radius});
    // Without a character there is no direction to compare, so the ring alone turns red.
    MarkInvalid(*forwardObject, character && !LooksAlong(*character, place.Angle()));

    Object().SetName(Format("{0} {1}", character && character->IsMyPC ? "MyPC" : "CI", info.packet.zId));
    Object().SetPosition(TroskUtil::GetGroundPosition(place.Position()));
    Object().SetRotation(Quaternion::Euler({0, place.Angle(), 0}));
}

void CharacterDebugLabel::PushClear() {
    _target.Reset();
    // This also sets both show flags back to true.
    _texts = {};
}

void CharacterDebugLabel::OnLateFrame() {
    Ref<ZoneCharacter> target = _target.GetZC();
    line->end = target ? Ref(&target->Object()) : nullptr;
}

}
