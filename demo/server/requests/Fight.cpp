// Skills, what the dead leave, and the return to life.

#include <optional>

#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/protocol/Battle.h"
#include "demo/server/Fighting.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Loot.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// The client may be a step ahead.
constexpr float FarthestAhead = 4;
// Measured from the body's place on the server; a drop at exactly 4 can still be picked up.
constexpr float PickupRange = 4;

// Those who see it, the player too, are told of it by the zone.
void UseSkill(Player& player, const CS_BattleEvent& request) {
    Zone& zone = player.CurrentZone();
    Actor& body = player.Body();
    if (!player.IsPlaying()) throw Refusal(Result::InvaildActorState);
    Row<SkillBaseData> skill = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(request.skillId);
    // The skill has to exist in the tables and belong to this body; both failures give the same
    // result.
    if (!skill || !body.HasSkill(request.skillId)) throw Refusal(Result::FailedSkillUseByUnknownSkillId);
    auto target = zone.actors.find(request.targetZid);
    if (target == zone.actors.end()) throw Refusal(Result::InVaildTarget);
    std::optional<Vector2> place = zone.FindGround(request.curPos.GetPosition2D());
    // Without ground at the client's position, or while dead or held by a buff, the body stays
    // where the server has it and the skill is still tried from there.
    bool canMove = place && !body.IsDead() && !IsKeptFrom(body, eBuffConfig::Move);
    // The move comes before CheckSkill, so that the check works with the new position. A client
    // 3.5 away is followed; at 4 or more it is not.
    if (canMove && (*place - body.position).Length() < FarthestAhead) body.Follow(*place, request.curPos.Angle());
    Result result = CheckSkill(zone, body, *skill, target->second);
    if (result != Result::Success) throw Refusal(result);
    // Materials are taken after the check, so a skill it refuses costs none. Skills without a list
    // skip this.
    if (auto materials = Tables::Get<LoaderUseSkillItem>().GetSkillItemUseList(skill->UseSkillitemID)) {
        Goods goods(player);
        for (const ItemUseCount& material : *materials) {
            if (!goods.TakeAny(material.itemId, material.itemCount)) throw Refusal(Result::FailedSkillUseByNeedItem);
        }
    }
    BeginSkill(zone, body, *skill, target->second);
}

// Blows that have not fallen yet do not.
SC_BattleCancel CancelSkill(Player& player, const CS_BattleCancel& request) {
    Actor& body = player.Body();
    if (!body.skill) return {Result::NotInSkillAction, request.cancelType, body.zId};
    body.skill.reset();
    return {Result::Success, request.cancelType, body.zId, body.ToCharacter().position};
}

SC_Resurrection ReturnToLife(Player& player, const CS_Resurrection&) {
    Actor& body = player.Body();
    if (!body.IsDead()) return {Result::NotDeadState};
    // Has to come before the reply, which shows the body as it is after the revival.
    Revive(player.CurrentZone(), body);
    return {Result::Success, body.ToCharacter()};
}

SC_PickupItem PickUp(Player& player, const CS_PickupItem& request) {
    Zone& zone = player.CurrentZone();
    const Actor& body = player.Body();
    auto found = zone.drops.find(request.zId);
    if (found == zone.drops.end()) return {Result::UnknownFieldObject, request.zId};
    const Drop& drop = found->second;
    if (!player.IsPlaying()) return {Result::InvaildActorState, request.zId};
    if (body.IsDead()) return {Result::CannotActionByDead, request.zId};
    if (IsKeptFrom(body, eBuffConfig::ItemLoot)) return {Result::CannotPickupByUncontrolled, request.zId};
    const Party* party = player.world.parties.Of(player);
    int64_t owner = drop.OwnerId();
    // Owner 0 leaves the drop to everyone; otherwise the id is that of a character or of a party,
    // whose members all count as owners.
    bool isOwner = owner == 0 || owner == player.place.charId || (party && owner == party->id);
    if (!isOwner) return {Result::NotPriorityCharacter, request.zId};
    if ((drop.position - body.position).Length() > PickupRange) return {Result::RangeOver, request.zId};
    Result result = TakeDrop(player, drop);
    // Erased only once taken, so a failure leaves the drop lying. After this `drop` refers to
    // nothing, hence the reply uses the request's id.
    if (result == Result::Success) zone.drops.erase(found);
    return {result, request.zId};
}

const Requests fightRequests = {
    {Stage::Zone, UseSkill, RefusedBy<SC_BattleEvent>()},
    {Stage::Zone, CancelSkill},
    {Stage::Zone, ReturnToLife},
    {Stage::Zone, PickUp},
};

}
}
