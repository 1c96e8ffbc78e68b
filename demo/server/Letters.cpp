/*
 * Writes the letters that the server itself puts into a character's mailbox. Their contents are
 * constants, with times given relative to now, and Send turns them into real dates and hands them
 * to Mailbox. SendWelcome delivers the one greeting, SendSampleMails the whole table of examples.
 */
#include "demo/server/Letters.h"

#include <string_view>

#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Mail.h"
#include "demo/server/Goods.h"
#include "demo/server/Mailbox.h"
#include "demo/server/World.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {
namespace {

using enum eMailType;
using enum eMailState;

// The fields are set by name in the constants below, and C++ wants those names in the order of
// this declaration, so moving a field means reordering the letters too. The string views only
// point to their text, which is fine for literals, as these last as long as the program.
struct Letter {
    eMailType type{};
    std::string_view from;
    std::string_view title;
    std::string_view message;
    eMailState state{};
    int32_t itemId = 0;
    int64_t count = 0;
    eCharacterClass fromClass{};
    std::string_view fromGuild;
    // How long ago it came, and how long it has left. Without them it comes now and is kept as long as others.
    double hoursAgo = 0;
    // 0 means no date of its own, not that the letter has run out. Send passes on an empty
    // DateTime for it.
    double hoursLeft = 0;
};

// The server does not know its players' languages, so what it writes itself is in both.
constexpr Letter Welcome{.type = System,
                         .from = "촌장 · The Elder",
                         .title = "환영합니다 · Welcome",
                         .message =
                             "오리나무 마을에 오신 것을 환영합니다. 먼 길에 필요할 물약을 함께 보냅니다.\n\n"
                             "Welcome to Alder Crossing. Take these potions, the roads are long.",
                         .itemId = HealingPotion,
                         .count = 20};

// The examples differ on purpose in sender, state, attachment and age. In those of type User and
// Guild the two times add up to 168 hours, a week in all, as in 161 + 7. The prize from the arena
// still names its item, and only its state tells that it has been collected.
constexpr Letter Samples[] = {
    {.type = System,
     .from = "마을 상인 · The Merchant",
     .title = "두고 간 상자 · Your box",
     .message = "계산대에 있던 상자입니다. 확인해 보세요.\n\nIt stood on the counter. Have a look.",
     .state = Read,
     .itemId = 403,
     .count = 2,
     .hoursAgo = 50,
     .hoursLeft = 500},
    {.type = System,
     .from = "축제 위원회 · The Festival",
     .title = "마지막 등불 · Last lantern",
     .message = "곧 꺼집니다.\n\nIt goes out soon.",
     .itemId = 423,
     .count = 1,
     .hoursAgo = 700,
     .hoursLeft = 0.8},
    {.type = System,
     .from = "투기장 · The Arena",
     .title = "지난주 상금 · Your prize",
     .message = "축하합니다!\n\nWell fought!",
     .state = ReceivedAttachItem,
     .itemId = 1,
     .count = 5000,
     .hoursAgo = 150,
     .hoursLeft = 570},
    {.type = System,
     .from = "마을 경비대 · The Watch",
     .title = "밤길 조심 · Night roads",
     .message =
         "늑대가 다시 초원까지 내려왔습니다. 해가 진 뒤에는 큰길로만 다니고, 되도록 둘 이상 함께 움직이세요. 동굴 앞 "
         "다리는 고칠 때까지 막아 두었습니다. 수상한 것을 보면 혼자 맞서지 말고 경비병에게 알려 주세요.\n\n"
         "The wolves have come down to the meadow again. After sunset keep to the main road, and walk in company if "
         "you can. The bridge at the cave is closed until it is mended. Whatever you see, tell a guard, and do not "
         "face it alone.",
     .hoursAgo = 5,
     .hoursLeft = 715},
    {.type = GM,
     .from = "GM Aurel",
     .title = "찾은 반지 · Your ring",
     .message = "문의하신 반지를 찾아 드렸습니다.\n\nWe have found the ring that you asked about.",
     .itemId = 301,
     .count = 1,
     .hoursAgo = 20,
     .hoursLeft = 320},
    {.type = User,
     .from = "Odile",
     .title = "Tomorrow at the lake?",
     .message = "Bring arrows. I will bring the rest.",
     .fromClass = eCharacterClass::Archer,
     .hoursAgo = 1,
     .hoursLeft = 167},
    {.type = User,
     .from = "Corvin",
     .title = "50% off potions",
     .message = "Nobody sells cheaper than I do!",
     .fromClass = eCharacterClass::Assassin,
     .fromGuild = "Night Market",
     .hoursAgo = 3,
     .hoursLeft = 165},
    {.type = User,
     .from = "Alaric",
     .title = "어제 고마웠어요",
     .message = "덕분에 살았습니다. 다음에는 제가 앞에 설게요.",
     .state = Read,
     .fromClass = eCharacterClass::Wizard,
     .hoursAgo = 161,
     .hoursLeft = 7},
    {.type = Guild,
     .from = "Brannon",
     .title = "이번 주 공성전 안내",
     .message = "토요일 저녁 아홉 시, 다리 앞에서 모입니다. 물약은 넉넉히 챙기세요.",
     .fromClass = eCharacterClass::Warrior,
     .fromGuild = "Iron Oath",
     .hoursAgo = 9,
     .hoursLeft = 159},
};

void Send(World& world, CharacterRecord& character, const Letter& letter) {
    // Goes over to minutes before the fraction is cut off. The lantern's 0.8 hours become 48
    // minutes, while whole hours would leave 0 and the letter would expire on arrival. Anything
    // finer than a minute is lost.
    auto hours = [](double count) { return TimeSpan::FromMinutes(static_cast<int64_t>(count * 60)); };
    // The class of the sender travels as fromTableId. Letters that name none carry the zero value
    // of the enum there. State and type are likewise passed as plain numbers, so their enums have
    // to keep the values that the mail protocol uses.
    Mailbox(world, character)
        .Add({.fromCharName = letter.from,
              .fromTableId = static_cast<int32_t>(letter.fromClass),
              .fromGuildName = letter.fromGuild,
              .state = static_cast<int32_t>(letter.state),
              .title = letter.title,
              .message = letter.message,
              .attachedItemId = letter.itemId,
              .attachedItemCount = letter.count,
              .mailType = static_cast<int32_t>(letter.type),
              .regDate = world.now - hours(letter.hoursAgo),
              .expireDate = letter.hoursLeft > 0 ? world.now + hours(letter.hoursLeft) : DateTime()});
}

}

// The letter has no times of its own, so it is dated now and gets an empty expiry date.
void SendWelcome(World& world, CharacterRecord& character) {
    Send(world, character, Welcome);
}

// The ages count from the moment of the call, so the letter with 48 minutes left has just that
// long whenever the samples are sent.
void SendSampleMails(World& world, CharacterRecord& character) {
    for (const Letter& letter : Samples) Send(world, character, letter);
}

}
