// What the scripted players say: a word nearby now and then, and an answer to each whisper.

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
    "The slimes by the gate are back.",
    "One more potion, and I am off to the cave.",
    "I almost had that blade at +7. Almost.",
    "Is the captain still looking for people?",
    "My bag is full again.",
    "Watch out for the wolves after dark!",
};
constexpr Phrases KoreanRemarks = {
    "오늘은 산책하기 좋은 날이네요.", "성문 앞에 슬라임이 또 나왔어요.", "동굴에 같이 가실 분 계신가요?",
    "물약 좀 사 와야겠다.",           "강화 또 실패했어요...",           "가방이 벌써 가득 찼네.",
    "밤에는 늑대를 조심하세요!",      "대장님은 어디 계신가요?",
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

void SayAny(Player& speaker, const Phrases& phrases, eChattingType channel, const Text& partner = {}) {
    // Not at random, since what happens in a fight would change with each word.
    std::string_view phrase = phrases[speaker.world.lastChatIdx % phrases.size()];
    ChatInfoPacket line{.type = channel, .context = phrase, .targetName = partner};
    Say(speaker, line);
}

// In the language in which it is asked.
void Answer(Player& speaker) {
    std::erase_if(speaker.talk.unanswered, [&](const ChatInfoPacket& question) {
        if (speaker.world.now < question.regDate + TimeSpan::FromSeconds(TypingTime)) return false;
        bool isKorean = LoaderBannedWord::isKoreanIncluded(ToUtf16(question.context));
        SayAny(speaker, isKorean ? KoreanAnswers : EnglishAnswers, eChattingType::Whisper, question.senderName);
        return true;
    });
}

// Each of them speaks one language.
void Remark(Player& speaker) {
    DateTime& next = speaker.talk.nextRemark;
    if (speaker.world.now < next) return;
    bool isFirst = next == DateTime();
    next = speaker.world.now + TimeSpan::FromSeconds(ShortestSilence - MoreSilence * static_cast<double>(speaker.uId));
    if (!isFirst) SayAny(speaker, speaker.uId % 2 == 0 ? KoreanRemarks : EnglishRemarks, eChattingType::Near);
}

const Tick smallTalk([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (!player.IsScripted() || !player.IsPlaying() || player.Body().IsDead()) continue;
        Answer(player);
        Remark(player);
    }
});

}
}
