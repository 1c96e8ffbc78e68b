/*
 * Builds and draws the texts that set the client's values of a character against the server's.
 * SetStringData puts them together from one packet and keeps them as strings, so the drawing
 * methods can run on each GUI pass without looking at the character again. The client and server
 * texts meet at a point beside the character; the stats are three separate columns whose lines
 * must stay level with each other. Fonts follow the width of the screen, so widths are measured
 * when they are needed and not stored.
 */
#include "client/tools/cheat/CharacterDebugTexts.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "client/core/util/TroskUtil.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"

namespace vanta {
namespace {

constexpr Color ServerColor{0, 1, 1, 1};
constexpr Color SameColor{0, 1, 0, 1};
constexpr Color DifferentColor{1, 0.25f, 0.25f, 1};
// So that they can be read over any ground.
constexpr Color DebugTextShade{0, 0, 0, 0.6f};

// Of the client's values, so large that this many letters fit across the screen.
GuiStyle ClientStyle(int sizesInWidth) {
    // A whole number: a screen 1920 wide gives 27 for 70 letters and 18 for 106.
    int size = Device::Instance().screen.width / sizesInWidth;
    return {.fontSize = static_cast<float>(size), .background = DebugTextShade, .alignment = Alignment::TopLeft};
}

// Beside a character.
GuiStyle BesideStyle() {
    return ClientStyle(70);
}

GuiStyle StatsStyle() {
    constexpr float Smallest = 12;
    GuiStyle style = ClientStyle(106);
    // Takes effect below a width of 1272, where the division by 106 gives less than 12.
    style.fontSize = std::max(style.fontSize, Smallest);
    style.bold = true;
    return style;
}

GuiStyle InColor(GuiStyle style, Color color, Alignment alignment) {
    style.text = color;
    style.alignment = alignment;
    return style;
}

void AddLine(std::string& text, std::string_view line) {
    // The break goes before a line and not after it, so no text ends with an empty line that would
    // add to its measured height.
    if (!text.empty()) text += '\n';
    text += line;
}

// Of any length: a server may say anything.
std::string WholeSeconds(float seconds) {
    return Format("t:{0:F0}", std::trunc(seconds));
}

// The room that a text has, or more if it needs that.
Vector2 RoomFor(std::string_view text, const GuiStyle& style, Vector2 room) {
    Vector2 needed = Gui::Measure(text, style);
    return {std::max(needed.x, room.x), std::max(needed.y, room.y)};
}

}

void CharacterDebugTexts::SetStringData(const CharacterDebugInfo& info) {
    // All that follows may rely on battle info being there; the Add methods read it without a
    // check.
    if (!info.battle) return;
    _client = Format("client : {0}", info.packet.zId);
    _server = Format("server : {0}", info.packet.zId);
    _others = Format("PvP포인트 : {0}", info.pvpPoint);
    if (info.contribution && !info.contribution->Empty()) {
        AddLine(_others, "기여도");
        for (const auto& [attacker, amount] : *info.contribution)
            AddLine(_others, Format("ID:{0}, C:{1}]", attacker, amount));
    }
    // Cleared before the check for a character, so that no stats of an earlier packet remain when
    // the character is gone or stats are switched off. Empty columns are also what DrawStats and
    // StatsWidth take as nothing to draw.
    for (std::string* column : {&_statNames, &_clientStats, &_serverStats}) column->clear();
    _areStatsSame = true;
    if (!info.character) return;
    AddLine(_client, Format("level : {0}", info.character->Level()));
    AddLine(_server, "level : X ");
    if (showStatusEffect) AddHealth(info);
    if (showStat) AddSpeeds(info);
    if (showStatusEffect) AddBattle(info);
    AddDistance(*info.character);
    if (showStat) SetStats(info);
}

void CharacterDebugTexts::AddHealth(const CharacterDebugInfo& info) {
    const CharacterStatus& status = info.character->CharacterStatus;
    AddLine(_client, Format("HP:{0}/{1}", status.HP(), status.MaxHP()));
    // The server's lines mirror the client's, value first and name last, because they are aligned
    // to the right: the names of both meet in the middle.
    AddLine(_server, Format("{0}/{1}:HP", info.packet.HP, info.packet.maxHP));
    AddLine(_client, Format("MP:{0}/{1}", status.MP(), status.MaxMP()));
    AddLine(_server, Format("{0}/{1}:MP", info.packet.MP, info.packet.maxMP));
}

void CharacterDebugTexts::AddSpeeds(const CharacterDebugInfo& info) {
    // Goes through the server's types, so a speed that the server doesn't send is not shown for
    // the client either.
    for (const auto& [type, speed] : info.battle->battleStatValueDic) {
        AddLine(_server, Format("{0}: {1}", speed, type));
        AddLine(_client, Format("{0} :{1}", type, info.character->CharacterStatus.GetBattleSpeed(type)));
    }
}

void CharacterDebugTexts::AddBattle(const CharacterDebugInfo& info) {
    // Null for a character that doesn't fight: its state then reads false and it has no buffs on
    // the client's side.
    auto* fighter = dynamic_cast<const ZoneBattleCharacter*>(info.character.Get());
    AddLine(_client, Format("BattleState:{0}", fighter && fighter->IsBattleState()));
    AddLine(_server, Format("BattleState:{0}", info.packet.battleState == eBattleState::Battle));
    if (fighter) {
        std::vector<SkillBuffInstance> buffs = fighter->seControl.BuffList();
        // Both lists are sorted by id, so that the same buffs come in the same order on both
        // sides. The sort is stable: buffs that share an id keep the order in which they came.
        std::ranges::stable_sort(buffs, {}, &SkillBuffInstance::id);
        for (const SkillBuffInstance& buff : buffs) {
            AddLine(_client, Format("{0}] {1}", buff.id, WholeSeconds(buff.RemainTime())));
        }
    }
    // A copy, as the packet is const and can't be sorted in place.
    std::vector<BuffPacket> buffs = info.battle->buffList;
    std::ranges::stable_sort(buffs, {}, &BuffPacket::buffId);
    for (const BuffPacket& buff : buffs) {
        bool isKnown = static_cast<bool>(DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buff.buffId));
        // A buff that the client's data doesn't know has its id without a time, which tells it
        // apart from the others.
        std::string time = isKnown ? WholeSeconds(buff.remainApplyTime) : std::string();
        AddLine(_server, Format("{0}[{1}", time, buff.buffId));
    }
}

void CharacterDebugTexts::AddDistance(const ZoneCharacter& character) {
    ZonePlayer* player = ZonePlayer::Existing();
    // Just the player's own character has a distance, to the player's current enemy.
    Ref<ZoneCharacter> enemy = character.IsMyPC && player ? player->curEnemy() : nullptr;
    if (!enemy) return;
    float distance = DistanceXZ(character.Position(), enemy->Position());
    AddLine(_client, Format("Distance : {0:F3}m", distance));
    // From edge to edge: 5 m between centres with radii of 0.5 and 1 leave 3.5 m. Characters that
    // overlap have 0, not a negative value.
    AddLine(_client, Format("Spacing : {0:F3}m", std::max(0.0f, distance - character.Radius() - enemy->Radius())));
}

// Adds one line to each of the three columns at a time, here and in the loop. A line added to one
// alone would shift all values below it against their names.
void CharacterDebugTexts::SetStats(const CharacterDebugInfo& info) {
    AddLine(_statNames, "C/S : ");
    AddLine(_clientStats, "client");
    AddLine(_serverStats, "server");
    for (eStatType stat : EnumValues<eStatType>()) {
        if (stat == eStatType::None) continue;
        // A stat that the server leaves out counts as 0.
        const float* found = info.battle->statValueDic.Find(stat);
        float server = found ? *found : 0;
        // Of others it knows none.
        float client = info.character->IsMyPC ? info.character->CharacterStatus.GetStatValue(stat) : server;
        // Stats that are 0 on both sides would only lengthen the columns.
        if (TroskUtil::FloatApproximately(client, 0) && TroskUtil::FloatApproximately(server, 0)) continue;
        bool isSame = TroskUtil::FloatApproximately(client, server);
        // One difference is enough to turn the whole column of names red in DrawStats; the arrow
        // marks the line where it is.
        _areStatsSame &= isSame;
        AddLine(_statNames, Format("{0}{1} : ", isSame ? "" : ">>-------▶ ", stat));
        AddLine(_clientStats, Format("{0:F4}", client));
        AddLine(_serverStats, Format("{0:F4}", server));
    }
}

// `place` is where the two texts meet: the client's begins there and goes right, the server's ends
// there. The others stand right of the client's, by 270 or by its width if that is more, so they
// don't overlap.
void CharacterDebugTexts::Draw(Vector2 place) const {
    constexpr Vector2 Room{170, 130};
    constexpr float OthersOffset = 270;
    GuiStyle clientStyle = BesideStyle();
    GuiStyle serverStyle = InColor(clientStyle, ServerColor, Alignment::TopRight);
    Vector2 clientRoom = RoomFor(_client, clientStyle, Room);
    Vector2 serverRoom = RoomFor(_server, serverStyle, Room);
    // Many buffs or attackers would go on below the screen.
    float bottom = Device::Instance().screen.Size().y;
    float height = std::max({clientRoom.y, serverRoom.y, Gui::Measure(_others, clientStyle).y});
    // Moves the texts up until they fit: with a bottom of 1080 and a height of 300, a place at 900
    // becomes 780. Texts taller than the screen start at its top. A place that is already below
    // the screen is left there, so that a character out of view doesn't bring its texts into view.
    if (place.y < bottom) place.y = std::max(0.0f, std::min(place.y, bottom - height));
    Gui::MoveTo({place.x + std::max(OthersOffset, clientRoom.x), place.y});
    Gui::Label(_others, clientStyle);
    Gui::MoveTo(place);
    Gui::Label(_client, clientStyle, clientRoom);
    Gui::MoveTo({place.x - serverRoom.x, place.y});
    Gui::Label(_server, serverStyle, serverRoom);
}

void CharacterDebugTexts::DrawStats(Vector2 corner) const {
    if (_statNames.empty()) return;
    // Moves `corner`, the method's own copy, right by the width of each column, so the order of
    // the calls is the order on the screen.
    auto draw = [&](const std::string& column, const GuiStyle& style) {
        Gui::MoveTo(corner);
        Gui::Label(column, style);
        corner.x += Gui::Measure(column, style).x;
    };
    GuiStyle style = StatsStyle();
    draw(_statNames, InColor(style, _areStatsSame ? SameColor : DifferentColor, Alignment::TopRight));
    draw(_clientStats, style);
    draw(_serverStats, InColor(style, ServerColor, Alignment::TopLeft));
}

// Must measure the same columns in the same font as DrawStats, since CharacterInfoManager places
// the stats of the next character by this width.
float CharacterDebugTexts::StatsWidth() const {
    if (_statNames.empty()) return 0;
    float width = 0;
    for (const std::string* column : {&_statNames, &_clientStats, &_serverStats}) {
        width += Gui::Measure(*column, StatsStyle()).x;
    }
    return width;
}

}
