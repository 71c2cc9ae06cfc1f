#pragma once
#include <cstdint>

// Counts the memory blocks that this thread allocates during the counter's lifetime, also inside of
// libraries. Other threads don't count, as those of the graphics driver still work long after a frame. Under
// the address sanitizer, which has its own allocator, the count stays 0.
class AllocationCounter {
public:
    AllocationCounter() : before_(total) {}
    int64_t Count() const { return total - before_; }
    static constinit thread_local int64_t total;  // counted up in tests/main.cpp

private:
    int64_t before_;
};
