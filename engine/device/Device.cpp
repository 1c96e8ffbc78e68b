#include "engine/device/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

namespace engine {

Device::Device() {
#ifdef NDEBUG
    isDevelopmentBuild = false;
#else
    isDevelopmentBuild = true;
#endif
}

std::vector<std::string> Device::HostAddresses(AddressKind kind) {
    std::vector<std::string> addresses;
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return addresses;
    int family = kind == AddressKind::V4 ? AF_INET : AF_INET6;
    for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next) {
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != family || (entry->ifa_flags & IFF_LOOPBACK)) continue;
        const void* address = &reinterpret_cast<const sockaddr_in*>(entry->ifa_addr)->sin_addr;
        if (kind == AddressKind::V6) address = &reinterpret_cast<const sockaddr_in6*>(entry->ifa_addr)->sin6_addr;
        char text[INET6_ADDRSTRLEN];
        if (inet_ntop(family, address, text, sizeof(text))) addresses.push_back(text);
    }
    freeifaddrs(interfaces);
    return addresses;
}

}
