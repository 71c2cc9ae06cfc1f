#include <gtest/gtest.h>

#include "support/allocation_counter.h"

int64_t AllocationCounter::total = 0;

#if !__has_feature(address_sanitizer)
extern "C" void* __libc_malloc(size_t size);
extern "C" void* malloc(size_t size) {
    ++AllocationCounter::total;
    return __libc_malloc(size);
}
#endif

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
