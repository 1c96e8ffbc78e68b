// Frames among 200 players who walk about while a hundred lines of chat arrive each second, against the same frames in
// silence: with the chat window closed and open. Also, by how much memory has grown after ten thousand more lines. The
// graphics card's share is left out.

#include <chrono>

#include <malloc.h>

#include "client/features/chat/UIWidgetChat.h"
#include "client/protocol/Chat.h"
#include "client/ui/UIManager.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/VillageRun.h"

using namespace vanta;

namespace {

constexpr int LinesPerSecond = 100;
// Each may say a line in two seconds.
constexpr int Players = 200;
constexpr int64_t FirstPlayer = 90001;

constexpr eChattingType Channels[] = {
    eChattingType::Near, eChattingType::Zone,        eChattingType::Near, eChattingType::ServerGroup,
    eChattingType::Near, eChattingType::Zone,        eChattingType::Near, eChattingType::Whisper,
    eChattingType::Near, eChattingType::ServerGroup,
};

class Market : public bench::VillageRun {
public:
    Market() {
        SC_SyncEvent event;
        for (int i = 0; i < Players; ++i) {
            ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
            actor.profilePacket = {
                ._tableId = 1 + i % 6, .name = Format("Player {0}", i), .level = 1, .charId = FirstPlayer + i};
            actor.characterPacket = {
                .zId = static_cast<int32_t>(FirstPlayer) + i, .HP = 1000, .maxHP = 1000, .position = {PlaceOf(i), 0}};
            event.actorSyncList.push_back(actor);
        }
        Gather(event);
    }

    // Returns what two seconds of frames have taken, once all that is older has gone from the screen.
    double Listen(bool isLoud) {
        Hear(11, isLoud);
        Walk();
        _taken = {};
        Hear(2, isLoud);
        return std::chrono::duration<double>(_taken).count();
    }

    void Hear(int seconds, bool isLoud) {
        for (int frame = 0; frame < seconds * FramesPerSecond; ++frame) {
            _due += isLoud ? static_cast<double>(LinesPerSecond) / FramesPerSecond : 0;
            for (; _due >= 1; --_due) Say();
            Play(1);
        }
    }

private:
    // All to and fro, with their names.
    void Walk() {
        SC_SyncEvent event;
        _side = -_side;
        for (int i = 0; i < Players; ++i) {
            event.moveCharList.push_back(
                {static_cast<int32_t>(FirstPlayer) + i, eMoveType::Move, {PlaceOf(i) + Vector3{_side, 0, 0}, 0}});
        }
        Notify(event);
    }

    Vector3 PlaceOf(int player) const {
        return middle + Vector3{static_cast<float>(player % 20) - 10, 0, static_cast<float>(player / 20) * 1.2f - 6};
    }

    void Say() {
        int speaker = ++_said % Players;
        ChatInfoPacket line{.type = Channels[_said % std::size(Channels)],
                            .context = Format("Selling {0} potions, and a sword for whoever asks first!", _said),
                            .targetName = "Veteran",
                            .idx = _said,
                            .senderName = Format("Player {0}", speaker),
                            .senderCharId = FirstPlayer + speaker};
        if (line.type == eChattingType::Near) return Notify(SC_ChattingNear{ePacketCommonResult::Success, 0, line});
        Notify(SC_Chatting{ePacketCommonResult::Success, 0, line}, eClientSessionType::chat);
    }

    using Time = std::chrono::steady_clock;

    // A stepped run also waits between the frames until the whispers are saved, which is left out.
    Time::time_point _begin;
    Time::duration _taken{};
    Subscription _begins = FrameLoop::At(Phase::Answers).Subscribe([this] { _begin = Time::now(); });
    Subscription _ends = FrameLoop::At(Phase::Finishing).Subscribe([this] { _taken += Time::now() - _begin; });
    float _side = 4;
    double _due = 0;
    int _said = 0;
};

void Compare(const char* name, Market& market) {
    bench::Compare(name, [&] { return market.Listen(true); }, [&] { return market.Listen(false); }, 10);
}

}

int main() {
    Market market;
    Compare("chat-against-silence", market);
    UIManager::Instance().ShowUI<UIWidgetChat>();
    market.Play(60);
    Compare("open-chat-against-silence", market);

    market.Hear(20, true);
    size_t before = mallinfo2().uordblks;
    market.Hear(100, true);
    std::printf("ten thousand lines: %+.2f MB\n", (static_cast<double>(mallinfo2().uordblks) - before) / (1 << 20));
}
