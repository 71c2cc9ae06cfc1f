#include <gtest/gtest.h>

#include "support/allocations.h"

namespace {
int64_t allocations = 0;
}
int64_t Allocations() { return allocations; }

#if !__has_feature(address_sanitizer)
extern "C" void* __libc_malloc(size_t size);
extern "C" void* malloc(size_t size) {
    ++allocations;
    return __libc_malloc(size);
}
#endif

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
