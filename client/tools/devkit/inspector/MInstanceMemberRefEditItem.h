#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "client/tools/devkit/inspector/MInstanceMemberEditItem.h"

namespace vanta {

// An editor over a getter and a setter.
template <class T>
class MInstanceMemberRefEditItem : public MInstanceMemberEditItem {
public:
    MInstanceMemberRefEditItem(std::function<T()> get, std::function<void(const T&)> set, std::string_view name)
        : _get(std::move(get)), _set(std::move(set)), _name(name) {}

    // An exception from the getter or the setter means that the value is missing from now on.
    T Value() {
        try {
            return _get();
        } catch (const std::exception&) {
            _isMissing = true;
            return T();
        }
    }
    void SetValue(const T& value) {
        try {
            _set(value);
        } catch (const std::exception&) {
            _isMissing = true;
        }
    }
    // False if the text is no such value.
    bool convertValue(std::string_view valueStr, T& value) const {
        return KindOf<T>.read && KindOf<T>.read(&value, valueStr);
    }

protected:
    bool View(const std::function<void(const Shown&)>& view) override {
        T value = Value();
        if (!_isMissing) view({.name = _name, .value = {&value, &KindOf<T>}});
        return !_isMissing;
    }
    void Change(std::string_view valueStr) override {
        T value{};
        if (convertValue(valueStr, value)) SetValue(value);
    }

private:
    std::function<T()> _get;
    std::function<void(const T&)> _set;
    std::string _name;
    bool _isMissing = false;
};

}
