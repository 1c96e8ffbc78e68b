/*
 * Gathers a description of the machine from uname, sysconf and small files under /proc, /sys and
 * /etc. Describe fills the struct in one expression, with helpers for the parts that need text
 * searched or hashed. A source file that does not exist gives an empty text or a fallback, so a
 * description always comes back, though some of its fields may be empty.
 */
#include <cstdint>
#include <string>
#include <string_view>
#include <thread>

#include <sys/utsname.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"

namespace engine {
namespace {

#ifdef __ANDROID__
constexpr const char* DeviceType = "Handheld";
#else
constexpr const char* DeviceType = "Desktop";
#endif

std::string FirstLine(const std::string& path) {
    // Not every machine has each of them.
    std::string text = Files::Exists(path) ? Files::ReadText(path).value_or("") : "";
    // Without a line break find returns npos, and substr then takes the whole text. Trim works on
    // a view into the local text, so the result has to be copied into a string before returning.
    return std::string(Trim(std::string_view(text).substr(0, text.find('\n'))));
}

std::string ProcessorName(const utsname& system) {
    std::string text = Files::ReadText("/proc/cpuinfo").value_or("");
    // PCs have the first of these lines, and many phones the second.
    for (std::string_view label : {"model name", "Hardware"}) {
        size_t line = text.find(label);
        if (line == text.npos) continue;
        size_t start = text.find(':', line) + 1;
        // On a last line without a line break the count is npos minus start, still far more than
        // is left, and substr cuts it to the end of the text.
        return std::string(Trim(std::string_view(text).substr(start, text.find('\n', start) - start)));
    }
    // Neither label was found, so the architecture has to do, such as "x86_64".
    return system.machine;
}

// The system's own id is for programs on this machine alone.
std::string HashedId() {
    uint64_t hash = 0xCBF29CE484222325;
    // FNV-1a over the id and a fixed suffix: the same machine id gives the same result in each
    // run. Changing the suffix or the constants would change the id of every device.
    for (char letter : FirstLine("/etc/machine-id") + "engine") {
        hash = (hash ^ static_cast<uint8_t>(letter)) * 0x100000001B3;
    }
    return Format("{0:X16}", hash);
}

}

Device::Description Device::Describe() {
    utsname system{};
    uname(&system);
    // Widened before multiplying, because a 32-bit long would overflow from 2 GiB on. The shift by
    // 20 below turns bytes into megabytes: 8 GiB gives 8192.
    int64_t bytes = static_cast<int64_t>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE);
    return {.model = FirstLine("/sys/class/dmi/id/product_name"),
            .name = system.nodename,
            .type = DeviceType,
            .uniqueId = HashedId(),
            .system = Format("{0} {1}", std::string_view(system.sysname), std::string_view(system.release)),
            .processorCount = static_cast<int>(std::thread::hardware_concurrency()),
            .processor = ProcessorName(system),
            .megabytes = static_cast<int>(bytes >> 20)};
}

}
