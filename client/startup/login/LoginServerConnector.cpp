/*
 * Splits one typed line into id, address and port, filling in defaults.
 */
#include "client/startup/login/LoginServerConnector.h"

namespace vanta {

LoginInfo LoginServerConnector::MakeLoginInfo(std::string_view input) {
    size_t at = input.find('@');
    size_t colon = input.find(':');
    std::string_view ip = at == input.npos ? "" : input.substr(at + 1);
    ip = ip.substr(0, ip.find(':'));
    std::string_view port = colon == input.npos ? "" : input.substr(colon + 1);
    // "dev@host:99" gives at 3 and colon 8, hence "dev", "host" and "99". "dev" alone gets both
    // defaults.
    return {.ip = std::string(ip.empty() ? DEFAULT_IP : ip),
            .id = std::string(input.substr(0, at == input.npos ? colon : at)),
            .port = std::string(port.empty() ? DEFAULT_PORT : port)};
}

}
