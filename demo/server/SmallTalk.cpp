// What the scripted players say: a word now and then, nearby or to their party, and an answer to whoever whispers to
// them or speaks to the party.

#include <algorithm>
#include <array>
#include <string_view>

#include "client/data/loaders/social/LoaderBannedWord.h"
#include "demo/server/Actor.h"
#include "demo/server/Chat.h"
#include "demo/server/World.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// In seconds. Each player says a little less than the one before.
constexpr double ShortestSilence = 100;
constexpr double MoreSilence = 23;
constexpr double TypingTime = 2;

using Phrases = std::array<std::string_view, 8>;

constexpr Phrases EnglishRemarks = {
    "Lovely evening for a walk.",
    "Has anyone seen my other boot?",
    "The slimes by the bridge are back.",
    "One more potion, and I am off to the cave.",
    "I almost had that blade at +7. Almost.",
    "Is the captain still looking for people?",
    "My bag is full again.",
    "Watch out for the wolves after dark!",
};
constexpr Phrases KoreanRemarks = {
    "오늘은 산책하기 좋은 날이네요.", "다리 앞에 슬라임이 또 나왔어요.", "동굴에 같이 가실 분 계신가요?",
    "물약 좀 사 와야겠다.",           "강화 또 실패했어요...",           "가방이 벌써 가득 찼네.",
    "밤에는 늑대를 조심하세요!",      "대장님은 어디 계신가요?",
};
constexpr Phrases EnglishPartyRemarks = {
    "Lead the way!",
    "I am right behind you.",
    "Does anyone need a potion?",
    "That one over there is mine.",
    "This is better than walking alone.",
    "Give me a moment to catch my breath.",
    "Well fought, everyone!",
    "Where to next?",
};
constexpr Phrases KoreanPartyRemarks = {
    "앞장서 주세요!",      "바로 뒤에 있어요.",      "물약 필요하신 분 계세요?", "저쪽은 제가 맡을게요.",
    "같이 다니니 좋네요.", "잠깐만 숨 좀 돌릴게요.", "다들 잘 싸우셨어요!",      "다음은 어디로 갈까요?",
};
constexpr Phrases EnglishAnswers = {
    "Hello! How is it going?",
    "Ha, that is what I thought too.",
    "Give me a minute, I am counting my potions.",
    "Sure!",
    "Ask the captain, he knows more than I do.",
    "I would rather stay in the village today.",
    "Good luck out there!",
    "Really? Tell me more.",
};
constexpr Phrases KoreanAnswers = {
    "안녕하세요! 반가워요.",
    "저도 그렇게 생각해요.",
    "잠시만요, 물약 좀 세고 있어요.",
    "좋아요!",
    "그건 대장님께 여쭤보세요.",
    "저는 오늘 마을에 있을래요.",
    "행운을 빌어요!",
    "정말요? 더 얘기해 주세요.",
};

// The world's chat index picks the phrase: with lastChatIdx 13 and eight phrases it is number 5.
// The same run of events therefore yields the same words, and the world's random numbers stay
// untouched.
void SayAny(Player& speaker, const Phrases& phrases, eChattingType channel, const Text& partner = {}) {
    // Not at random, since what happens in a fight would change with each word.
    std::string_view phrase = phrases[speaker.world.lastChatIdx % phrases.size()];
    ChatInfoPacket line{.type = channel, .context = phrase, .targetName = partner};
    Say(speaker, line);
}

// Of those in a party only one answers.
bool IsAsked(const Player& speaker, const ChatInfoPacket& question) {
    // Whoever is whispered to answers for itself; the choice of one speaker below is for party
    // talk alone.
    if (question.type == eChattingType::Whisper) return true;
    const Party* party = speaker.world.parties.Of(speaker);
    // The party is looked up when the answer is due, not when the question came, so one who has
    // left since then stays silent.
    if (!party) return false;
    auto first = std::ranges::find_if(party->members, &Player::IsScripted, &Party::Member::player);
    // The search must find someone, since its result is read without a check. It does so because
    // the speaker is scripted itself, as smallTalk sees to, and is a member of the party that was
    // found for it.
    return first->player == &speaker;
}

// In the language in which it is asked.
void Answer(Player& speaker) {
    // The predicate does the talking too: true takes a question off the list, whether it was
    // answered or was meant for another member. Nothing called from here may change this speaker's
    // list, which is being walked.
    std::erase_if(speaker.talk.unanswered, [&](const ChatInfoPacket& question) {
        // A question stays on the list until two seconds after its date, as if the answer had to
        // be typed.
        if (speaker.world.now < question.regDate + TimeSpan::FromSeconds(TypingTime)) return false;
        if (!IsAsked(speaker, question)) return true;
        bool isKorean = LoaderBannedWord::isKoreanIncluded(ToUtf16(question.context));
        // The answer takes the channel of the question, and the sender's name leads a whisper back
        // to where it came from.
        SayAny(speaker, isKorean ? KoreanAnswers : EnglishAnswers, question.type, question.senderName);
        return true;
    });
}

// Each of them speaks one language.
void Remark(Player& speaker) {
    DateTime& next = speaker.talk.nextRemark;
    if (speaker.world.now < next) return;
    // An unset time means that this speaker has not been here before. Its first turn only sets the
    // clock, so that they do not all talk at once when they appear.
    bool isFirst = next == DateTime();
    // The silence grows as ids fall below zero: a uId of -1 waits 100 + 23 = 123 seconds, one of
    // -2 waits 146.
    next = speaker.world.now + TimeSpan::FromSeconds(ShortestSilence - MoreSilence * static_cast<double>(speaker.uId));
    if (isFirst) return;
    // This holds for negative ids too, as -3 % 2 is -1 and not 0.
    bool isKorean = speaker.uId % 2 == 0;
    if (speaker.world.parties.Of(speaker)) {
        SayAny(speaker, isKorean ? KoreanPartyRemarks : EnglishPartyRemarks, eChattingType::Party);
    } else {
        SayAny(speaker, isKorean ? KoreanRemarks : EnglishRemarks, eChattingType::Near);
    }
}

const Tick smallTalk([](World& world) {
    for (auto& [uId, player] : world.players) {
        // A dead player's questions are not dropped here: they wait until it is alive and are
        // answered then.
        if (!player.IsScripted() || !player.IsPlaying() || player.Body().IsDead()) continue;
        Answer(player);
        Remark(player);
    }
});

}
}
