#pragma once
#include <cstdint>

// Counts the memory blocks that anybody asks for while it lives, libraries too. Sees nothing under the
// address sanitizer, which has its own allocator.
class AllocationCounter {
public:
    AllocationCounter() : before_(total) {}
    int64_t Count() const { return total - before_; }
    static int64_t total;  // kept by tests/main.cpp

private:
    int64_t before_;
};
