/*
 * Answers questions about the build and about the machine's network interfaces. The queries share
 * one walk, VisitAddresses, and differ in the address family they ask for and in what they keep of
 * each entry. Nothing is cached, so each call sees the interfaces as they are at that moment.
 */
#include "engine/device/Device.h"

#include <memory>
#include <string_view>

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <netpacket/packet.h>

namespace engine {
namespace {

// Visits the addresses of one family, of all interfaces but the one by which the machine reaches itself.
template <class Visit>
void VisitAddresses(int family, Visit visit) {
    ifaddrs* interfaces = nullptr;
    // On failure nothing is visited, and the callers return their empty result or
    // NetworkKind::None.
    if (getifaddrs(&interfaces) != 0) return;
    // Frees the list even if a visitor throws.
    std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> owner(interfaces, freeifaddrs);
    for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next) {
        // An entry without an address has a null ifa_addr, so that is tested first. An interface
        // with several addresses is visited once for each.
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != family || (entry->ifa_flags & IFF_LOOPBACK)) continue;
        visit(*entry);
    }
}

// By the names that the system gives them.
bool IsModem(std::string_view interface) {
    // "wwan0" is one, "wlan0" is not.
    return interface.starts_with("ww") || interface.starts_with("ppp") || interface.starts_with("rmnet");
}

// Every interface has such an address, also one that leads nowhere.
bool IsLinkLocal(const sockaddr& address) {
    return address.sa_family == AF_INET6 &&
           IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6&>(address).sin6_addr);
}

}

Device::Device() {
#ifdef NDEBUG
    isDevelopmentBuild = false;
#else
    isDevelopmentBuild = true;
#endif
}

std::vector<std::string> Device::HostAddresses(AddressKind kind) {
    std::vector<std::string> addresses;
    int family = kind == AddressKind::V4 ? AF_INET : AF_INET6;
    VisitAddresses(family, [&](const ifaddrs& found) {
        const void* address = &reinterpret_cast<const sockaddr_in*>(found.ifa_addr)->sin_addr;
        // The address lies at another offset in the IPv6 structure.
        if (kind == AddressKind::V6) address = &reinterpret_cast<const sockaddr_in6*>(found.ifa_addr)->sin6_addr;
        char text[INET6_ADDRSTRLEN];
        if (inet_ntop(family, address, text, sizeof(text))) addresses.push_back(text);
    });
    return addresses;
}

std::vector<uint8_t> Device::HardwareAddress() {
    std::vector<uint8_t> bytes;
    VisitAddresses(AF_PACKET, [&](const ifaddrs& found) {
        const auto* link = reinterpret_cast<const sockaddr_ll*>(found.ifa_addr);
        // The first hardware address counts; one of length 0 leaves `bytes` empty, so the next is
        // tried.
        if (bytes.empty()) bytes.assign(link->sll_addr, link->sll_addr + link->sll_halen);
    });
    return bytes;
}

NetworkKind Device::FindNetwork() {
    NetworkKind network = NetworkKind::None;
    auto visit = [&](const ifaddrs& found) {
        if (!(found.ifa_flags & IFF_RUNNING) || IsLinkLocal(*found.ifa_addr)) return;
        // Any other network outranks a modem in whatever order they come: it replaces Carrier, and
        // a modem found later changes nothing.
        if (!IsModem(found.ifa_name)) {
            network = NetworkKind::Local;
        } else if (network == NetworkKind::None) {
            network = NetworkKind::Carrier;
        }
    };
    VisitAddresses(AF_INET, visit);
    VisitAddresses(AF_INET6, visit);
    return network;
}

}
