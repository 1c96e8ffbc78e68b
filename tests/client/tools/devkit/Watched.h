/*
 * Declares the objects that the watch tests look into. Each class hands its members to a visitor,
 * by name and pointer or by name, getter and setter, and the kit reads and changes them through
 * that.
 */
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/base/Members.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// Reverse is third but has the value 7, so mixing up position and value shows.
DECLARE_ENUM(eGear, int32_t, Neutral = 0, First = 1, Reverse = 7);

struct Passenger {
    std::string name;
    int32_t age = 0;
    std::string token;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "name", &Passenger::name);
        member(2, "age", &Passenger::age);
        member(3, "token", &Passenger::token);
    }
};

// Templates cannot list them.
inline bool ReadFieldValue(std::string_view, Passenger&, const FieldReferences&) {
    // Refuses any text, so a Passenger cannot be read as a whole, though its members can be
    // changed one by one.
    return false;
}

class Vehicle : public Component {
public:
    float fuel = 0.5f;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fuel", &Vehicle::fuel);
    }
};

// Has a member of each kind that the developer kit treats apart.
class Coach : public Vehicle {
public:
    std::string line = "North";
    int32_t seats = 40;
    bool isFull = false;
    eGear gear = eGear::First;
    std::vector<Passenger> passengers{{"Sun", 30, "1234"}, {"Moon", 28, "5678"}};
    Ref<SceneObject> trailer;
    // Not listed in Members; the tests read it to see the calls of SetSpeed. Setting 50 adds "50
    // ".
    std::string log;

    int32_t Speed() const { return _speed; }
    void SetSpeed(int32_t speed) {
        _speed = speed;
        log += std::to_string(speed) + " ";
    }

    // Nobody drives it.
    std::string Driver() const { throw std::runtime_error("no driver"); }
    // Does nothing, but gives the driver a setter beside the getter that throws.
    void SetDriver(const std::string& /*name*/) {}

    template <class Visitor>
    static void Members(Visitor&& member) {
        // The base class comes first, so a visitor meets fuel before line. The visitor is passed
        // on without being moved, as it is still needed below.
        Vehicle::Members(member);
        member("line", &Coach::line);
        member("seats", &Coach::seats);
        member("isFull", &Coach::isFull);
        member("gear", &Coach::gear);
        member("passengers", &Coach::passengers);
        member("trailer", &Coach::trailer);
        member("driver", &Coach::Driver, &Coach::SetDriver);
        member("speed", &Coach::Speed, &Coach::SetSpeed);
    }

private:
    int32_t _speed = 0;
};

}
