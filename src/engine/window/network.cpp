#include "engine/window/network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace engine {

bool IsNetworkReachable() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool reachable = false;
    for (const ifaddrs* each = all; each && !reachable; each = each->ifa_next) {
        const bool works = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
        const int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
        reachable = works && (family == AF_INET || family == AF_INET6);
    }
    freeifaddrs(all);
    return reachable;
}

}  // namespace engine
