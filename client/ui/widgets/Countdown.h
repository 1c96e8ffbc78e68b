#pragma once

#include <functional>
#include <string>

#include "client/Namespace.h"
#include "engine/base/DateTime.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Writes the time until a date, by the server's clock, into the label on its object. It has another colour in the last
// hour.
class Countdown : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("lastHourColor", &Countdown::lastHourColor);
        member("textWhenOver", &Countdown::textWhenOver);
    }

    std::string lastHourColor = "#CC4024";
    // A text key.
    std::string textWhenOver;

    // Replaces the one before. `onOver` runs once, also if that is over already.
    void Start(DateTime end, std::function<void()> onOver = nullptr);
    // Nothing is written any more.
    void Stop();

protected:
    virtual DateTime Now() const;
    virtual std::string ToText(TimeSpan left) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();

    // The smallest date while it is stopped.
    DateTime _end;
    std::function<void()> _onOver;
};

}
