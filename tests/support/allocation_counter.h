#pragma once
#include <cstdint>

// Counts the memory blocks that this thread asks for while it lives, its libraries too. The graphics driver's
// own threads still work when a picture is long done. Sees nothing under the address sanitizer, which has its
// own allocator.
class AllocationCounter {
public:
    AllocationCounter() : before_(total) {}
    int64_t Count() const { return total - before_; }
    static constinit thread_local int64_t total;  // kept by tests/main.cpp

private:
    int64_t before_;
};
