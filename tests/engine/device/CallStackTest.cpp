#include <gtest/gtest.h>

#include "engine/device/CallStack.h"

using namespace engine;

namespace {

struct Caller {
    static constexpr int Line = __LINE__ + 2;
    [[gnu::noinline]] std::vector<const StackFrame*> Call() const {
        std::vector<const StackFrame*> frames = CaptureCallStack();
        frames.push_back(nullptr);
        return frames;
    }
};

}

TEST(CallStackTest, BeginsWithTheCaller) {
    std::vector<const StackFrame*> frames = Caller().Call();
    ASSERT_GT(frames.size(), 3);
    EXPECT_EQ(frames[0]->function, "Caller::Call");
    EXPECT_EQ(frames[0]->file, "tests/engine/device/CallStackTest.cpp");
    EXPECT_EQ(frames[0]->line, Caller::Line);
    EXPECT_EQ(frames[1]->function, "CallStackTest_BeginsWithTheCaller_Test::TestBody");
}

TEST(CallStackTest, NamesAreCutOutOfSignatures) {
    const char* cases[][2] = {
        {"main", "main"},
        {"void vanta::Mail::Send(int) const", "vanta::Mail::Send"},
        {"std::function<void (int)> a::b()", "a::b"},
        {"int (anonymous namespace)::F(int) (.resume)", "F"},
        {"std::_Function_handler<void (int, A&), a::B::C(int)::$_0>::_M_invoke(std::_Any_data const&)", "a::B::C"},
        {"std::_Function_handler<void (), (anonymous namespace)::$_7>::_M_invoke(std::_Any_data const&)", "lambda"},
        {"const char *a::b()", "a::b"},
        {"a::C &a::C::operator[](int)", "a::C::operator[]"},
        {"bool a::C::operator<(const C &) const", "a::C::operator<"},
        {"a::C::operator bool() const", "a::C::operator bool"},
        {"auto a::Do<void (int)>::operator()(int)::$_0::operator()() const", "a::Do<void (int)>::operator()"},
    };
    for (auto [signature, name] : cases) EXPECT_EQ(FunctionName(signature), name);
}
