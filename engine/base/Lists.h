#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <functional>
#include <type_traits>
#include <vector>

// Searches here are linear: they are meant for short lists, or few distinct values.
namespace engine {

// The first item for which a member or function has that value; null if there is none.
//     const Member* me = FindBy(members, myId, &Member::charId);
template <class List, class Value, class Pick>
auto* FindBy(List& list, const Value& value, Pick pick) {
    auto found = std::ranges::find(list, value, pick);
    return found == std::end(list) ? nullptr : &*found;
}

// The first item that passes the test; null if there is none.
template <class List, class Test>
auto* FindIf(List& list, Test test) {
    auto found = std::ranges::find_if(list, test);
    return found == std::end(list) ? nullptr : &*found;
}

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

// False if it is there already.
template <class Value>
bool AddOnce(std::vector<Value>& list, const std::type_identity_t<Value>& value) {
    if (Contains(list, value)) return false;
    list.push_back(value);
    return true;
}

// The queue must not be empty.
template <class T>
T TakeFirst(std::deque<T>& queue) {
    T first = std::move(queue.front());
    queue.pop_front();
    return first;
}

// The distinct values of a member or function over the items, in the order in which each first appears.
template <class List, class Pick>
auto Distinct(const List& list, Pick pick) {
    std::vector<std::remove_cvref_t<decltype(std::invoke(pick, *std::begin(list)))>> values;
    for (const auto& item : list) AddOnce(values, std::invoke(pick, item));
    return values;
}

// Sums integers in 64 bits.
template <class List, class Pick = std::identity>
int64_t Sum(const List& list, Pick pick = {}) {
    int64_t sum = 0;
    for (const auto& item : list) sum += std::invoke(pick, item);
    return sum;
}

}
